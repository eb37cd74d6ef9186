#pragma once

#include <unordered_map>

#include "engine/app/driver.h"
#include "engine/app/looks.h"
#include "engine/base/random.h"

namespace engine {

// Does random things to whatever can be touched, the same ones for the same seed. It is curious: it prefers what it
// has seldom tried, and what has led to such things before.
class Monkey {
public:
    explicit Monkey(uint32_t seed) : m_random(seed) {}

    // One touch, hold, drag, text or back key, and a short wait. Gives what it did, as a script would say it.
    std::string act(Driver& driver, const std::vector<Touchable>& touchables);

    // It has seen enough: it tries everything alike, and the back key often, but fills in forms that stand in its way.
    bool wantsOut = false;

private:
    // Of all objects whose paths differ only in numbers, as the rows of a list do.
    struct Memory {
        int tries = 0;
        float promise = 0;  // the appeal of what it has brought into sight
        float appeal() const;
    };

    template <class List>
    const auto& oneOf(const List& list) {
        return list[m_random.whole(0, static_cast<int>(std::size(list)))];
    }
    std::vector<Memory*> recall(const std::vector<Touchable>& touchables);
    size_t choose(const std::vector<Memory*>& memories);
    std::string useFinger(Driver& driver, const Touchable& touchable);

    Random m_random;
    std::unordered_map<std::string, Memory> m_memories;
    std::unordered_map<Memory*, int> m_inSight;  // with the number of objects for each
    Memory* m_lastTried = nullptr;
    bool m_mayType = true;  // never twice in a row, or no field would hold a fitting text
};

}  // namespace engine
