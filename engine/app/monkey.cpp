#include "engine/app/monkey.h"

#include "engine/widgets/touch.h"

namespace engine {

namespace {

constexpr const char* kTexts[] = {
    "Ann", "0", "-1", " ", "[FF0000]red", "ドッジボール", "A name that is far too long to fit"};
constexpr float kPauses[] = {0, 0, 0.1f, 0.3f, 0.3f, 1};
constexpr float kHold = 0.7f;
constexpr float kFarthestDrag = 400;

}  // namespace

std::string Monkey::act(Driver& driver, const std::vector<Ref<Object>>& touchables) {
    std::string deed;
    if (touches().focus() && m_random.fraction() < 0.5f) {
        const std::string text = oneOf(kTexts);
        deed = "type " + text;
        driver.type(text);
    } else if (touchables.empty() || m_random.fraction() < 0.08f) {
        deed = "key Escape";
        driver.key("Escape");
    } else {
        deed = useFinger(driver, *oneOf(touchables));
    }
    driver.seconds(oneOf(kPauses));
    return deed;
}

std::string Monkey::useFinger(Driver& driver, const Object& object) {
    const std::string path = object.path();
    const Vec2 at = Driver::placeOf(object).value_or(Vec2{});
    const float choice = m_random.fraction();
    if (choice < 0.8f) return driver.holdAt(at, Driver::kFrame), "touch " + path;
    if (choice < 0.9f) return driver.holdAt(at, kHold), "hold " + path;
    const Vec3 way = m_random.inSphere() * kFarthestDrag;
    driver.dragBetween(at, at + Vec2{way.x, way.y}, 0.2f);
    return "drag " + path;
}

}  // namespace engine
