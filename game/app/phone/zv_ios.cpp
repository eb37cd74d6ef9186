/*
 * Classifies the screen by its size in pixels and derives a layout scale, a safe area and anchors
 * from that. SetInfo() stores the size and recognises a phone by it. The ratio methods use the
 * stored size, while the safe area and the anchors also read the live screen, so SetInfo() has to
 * run again after a change of size to keep them in step. ApplySafeArea() turns pixels into canvas
 * units.
 */
#include "game/app/phone/zv_ios.h"

#include "engine/base/format.h"
#include "engine/widgets/view.h"
#include "engine/widgets/widget.h"

namespace zorvane {

namespace {

struct Phone {
    eDeviceType type;
    float width, height;          // pixels
    float safeWidth, safeHeight;  // without the notch and the bar
};
constexpr Phone phones[] = {{eDeviceType::iPhoneX_XS, 2436, 1125, 2172, 1062},
                            {eDeviceType::iPhoneXR, 1792, 828, 1616, 786},
                            {eDeviceType::iPhoneXS_Max, 2688, 1242, 2424, 1179}};

// Null for NONE, which the callers take as a phone that is not known.
const Phone* phone(eDeviceType type) {
    for (const Phone& known : phones)
        if (known.type == type) return &known;
    return nullptr;
}

// The ratio is compared as text with two decimals, so near values need rows of their own. 2688 by
// 1242 is 2.164 and matches "2.16".
constexpr struct {
    std::string_view ratio;  // width by height
    eScreenRatio type;
} ratios[] = {{"1.33", eScreenRatio::RATIO_4_3},    {"1.77", eScreenRatio::RATIO_16_9},
              {"2.00", eScreenRatio::RATIO_18_9},   {"2.05", eScreenRatio::RATIO_18_5_9},
              {"2.06", eScreenRatio::RATIO_18_5_9}, {"2.16", eScreenRatio::RATIO_19_5_9},
              {"2.17", eScreenRatio::RATIO_19_5_9}};

constexpr float SCREENRATIO_16_9 = 1, SCREENRATIO_18_9 = 0.9f, SCREENRATIO_18_5_9 = 0.85f, SCRRENRATIO_19_5_9 = 0.85f;

const engine::Screen& screen() { return engine::world().part<engine::Screen>(); }

}  // namespace

void ZViOS::SetInfo() {
    m_ScreenWidth = static_cast<int>(screen().width());
    m_ScreenHeight = static_cast<int>(screen().height());
    // The width alone decides, and it is the long side: 2436 is recognised, 1125 is not.
    for (const Phone& known : phones)
        if (static_cast<int>(known.width) == m_ScreenWidth) DeviceType = known.type;
}

eScreenRatio ZViOS::GetScreenRatioType() const {
    // A height of 0 would make the ratio infinite or not a number.
    if (m_ScreenHeight == 0) return eScreenRatio::RATIO_16_9;
    const std::string text = engine::toText(GetScreenRatio(), "F2");
    for (const auto& known : ratios)
        if (text == known.ratio) return known.type;
    // A ratio without a row counts as 16:9, however far from it.
    return eScreenRatio::RATIO_16_9;
}

float ZViOS::GetFixedScreenRatio() const {
    switch (GetScreenRatioType()) {
        case eScreenRatio::RATIO_18_9:
            return SCREENRATIO_18_9;
        case eScreenRatio::RATIO_18_5_9:
            return SCREENRATIO_18_5_9;
        case eScreenRatio::RATIO_19_5_9:
            return SCRRENRATIO_19_5_9;
        default:
            return SCREENRATIO_16_9;
    }
}

engine::Rect ZViOS::GetSafeArea() const {
    // The area starts at 0, 0 even on a notched phone; the anchors below tell how far it is to be
    // moved.
    if (const Phone* known = phone(DeviceType)) return {0, 0, known->safeWidth, known->safeHeight};
    return {0, 0, screen().width(), screen().height()};
}

// X halves the lost width, as a margin for each side; Y keeps all of the lost height. On a 2436 by
// 1125 screen with a safe area of 2172 by 1062, X is 264 / 2 = 132 and Y is 63.
float ZViOS::GetAnchorScreenX() const { return (screen().width() - GetSafeArea().width) * 0.5f; }
float ZViOS::GetAnchorScreenY() const { return screen().height() - GetSafeArea().height; }

float ZViOS::GetScreenWidth() const {
    const Phone* known = phone(DeviceType);
    return known ? known->width : 0;
}

float ZViOS::GetScreenHeight() const {
    const Phone* known = phone(DeviceType);
    return known ? known->height : 0;
}

void ZViOS::ApplySafeArea(engine::Rect area) {
    // Remembered even when there is no canvas or panel to apply it to.
    lastSafeArea = area;
    engine::show(canvas);
    if (!canvas || !panel) return;
    const engine::Rect whole = canvas->area();
    // Canvas units per pixel: a canvas 1218 wide on a 2436 screen gives 0.5, so an area 2172 wide
    // makes the panel 1086 wide.
    const float perX = whole.width / screen().width(), perY = whole.height / screen().height();
    // The position set below is the area's centre, so the pivot has to be the panel's centre.
    panel->setPivot(engine::Pivot::Center);
    panel->setSize(area.width * perX, area.height * perY);
    panel->object().setPosition({whole.x + area.centre().x * perX, whole.y + area.centre().y * perY, 0});
}

}  // namespace zorvane
