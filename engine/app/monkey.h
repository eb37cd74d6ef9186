#pragma once

#include "engine/app/driver.h"
#include "engine/base/random.h"

namespace engine {

// Does random things to whatever can be touched, the same ones for the same seed.
class Monkey {
public:
    explicit Monkey(uint32_t seed) : m_random(seed) {}

    // One touch, hold, drag, text or back key, and a short wait. Gives what it did, as a script would say it.
    std::string act(Driver& driver, const std::vector<Ref<Object>>& touchables);

private:
    template <class List>
    const auto& oneOf(const List& list) {
        return list[m_random.whole(0, static_cast<int>(std::size(list)))];
    }
    std::string useFinger(Driver& driver, const Object& object);

    Random m_random;
};

}  // namespace engine
