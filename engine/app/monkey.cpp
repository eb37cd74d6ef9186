/*
 * Carries out one random deed for each call of act. First recall sorts the touchables into kinds
 * and credits the previous deed; then the dice pick typing, Escape or a finger, and for the finger
 * choose draws an object by weight. The weights divide by the counts that recall leaves in
 * m_inSight, so choose needs a recall of the same list before it.
 */
#include "engine/app/monkey.h"

#include "engine/base/format.h"
#include "engine/widgets/touch.h"

namespace engine {

namespace {

constexpr const char* kTexts[] = {"0", "-1", " ", "[FF0000]red", "ドッジボール", "A name that is far too long to fit"};
constexpr float kPauses[] = {0, 0, 0.1f, 0.3f, 0.5f, 1};
constexpr float kHold = 0.7f;
constexpr float kFarthestDrag = 900;
constexpr float kPromiseKept = 0.3f;  // by each step on the way to something new

}  // namespace

// Falls quickly with use: 1 when untried, 1/4 after one try, 1/9 after two, plus the promise.
float Monkey::Memory::appeal() const { return 1.f / static_cast<float>((1 + tries) * (1 + tries)) + promise; }

std::string Monkey::act(Driver& driver, const std::vector<Touchable>& touchables) {
    const std::vector<Memory*> memories = recall(touchables);
    std::string deed;
    // Typing bars only the next act, which then does not press Escape at the raised odds either.
    const bool mayType = std::exchange(m_mayType, true);
    if (mayType && touches().focus() && m_random.fraction() < 0.8f) {
        m_mayType = false;
        const bool fits = wantsOut || m_random.fraction() < 0.5f;
        const std::string text = fits ? format("Ann{0}", m_random.whole(0, 1000)) : oneOf(kTexts);
        deed = "type " + text;
        driver.type(text);
    } else if (touchables.empty() || m_random.fraction() < (wantsOut && mayType ? 0.25f : 0.03f)) {
        deed = "key Escape";
        driver.key("Escape");
    } else {
        const size_t chosen = choose(memories);
        m_lastTried = memories[chosen];
        ++m_lastTried->tries;
        deed = useFinger(driver, touchables[chosen]);
    }
    driver.hurry(oneOf(kPauses));
    return deed;
}

// Also credits the last deed with what has come into sight.
std::vector<Monkey::Memory*> Monkey::recall(const std::vector<Touchable>& touchables) {
    const auto before = std::exchange(m_inSight, {});
    std::vector<Memory*> memories;
    float bestNews = 0;
    for (const Touchable& touchable : touchables) {
        std::string kind = touchable.object->path();
        // "Row3/Buy" and "Row12/Buy" both become "Row/Buy" and share one memory.
        std::erase_if(kind, [](char letter) { return letter >= '0' && letter <= '9'; });
        // The map never moves its values as it grows, so these pointers stay good between calls.
        Memory* const memory = memories.emplace_back(&m_memories[kind]);
        ++m_inSight[memory];
        if (!before.contains(memory)) bestNews = std::max(bestNews, memory->appeal());
    }
    // Replaces the old promise: 0.3 after an untried kind came up, 0 after nothing new. Clearing
    // m_lastTried keeps typing and Escape from being credited.
    if (m_lastTried) std::exchange(m_lastTried, nullptr)->promise = kPromiseKept * bestNews;
    return memories;
}

// A list of many rows draws it more than one button, but not by their number.
size_t Monkey::choose(const std::vector<Memory*>& memories) {
    std::vector<float> sums;
    float sum = 0;
    for (Memory* memory : memories)
        sums.push_back(sum += (wantsOut ? 1 : memory->appeal()) / std::sqrt(static_cast<float>(m_inSight[memory])));
    // Nine untried rows of one kind weigh 1/3 each, 3 together, against 1 for a lone button.
    return std::ranges::lower_bound(sums, m_random.fraction() * sum) - sums.begin();
}

std::string Monkey::useFinger(Driver& driver, const Touchable& touchable) {
    const std::string path = touchable.object->path();
    const Vec2 at = touchable.pixel;
    const float choice = m_random.fraction();
    if (choice < 0.86f) return driver.holdAt(at, Driver::kFrame), "touch " + path;
    if (choice < 0.91f) {
        touches().press(at);
        driver.hurry(kHold);
        touches().release(at);
        driver.frames(1);
        return "hold " + path;
    }
    const Vec3 way = m_random.inSphere() * kFarthestDrag;
    driver.dragBetween(at, at + Vec2{way.x, way.y}, 0.1f);
    return "drag " + path;
}

}  // namespace engine
