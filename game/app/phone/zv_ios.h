#pragma once

#include "engine/base/math.h"
#include "engine/objects/ref.h"

namespace engine {
class Widget;
}  // namespace engine

namespace zorvane {

ENUM(eDeviceType, NONE = 0, iPhoneX_XS = 1, iPhoneXR = 2, iPhoneXS_Max = 3)
ENUM(eScreenRatio, RATIO_4_3 = 0, RATIO_16_9 = 1, RATIO_18_9 = 2, RATIO_18_5_9 = 3, RATIO_19_5_9 = 4)

// The shape of the screen: how long it is, and the notch of three known phones.
class ZViOS {
public:
    ZViOS() { SetInfo(); }

    // Takes the screen's size. A phone that was recognised stays so.
    void SetInfo();

    eDeviceType GetDeviceType() const { return DeviceType; }
    float GetScreenRatio() const { return static_cast<float>(m_ScreenWidth) / m_ScreenHeight; }
    eScreenRatio GetScreenRatioType() const;
    float GetFixedScreenRatio() const;  // a scale for layouts
    bool IsiPhoneX() const { return GetScreenRatioType() == eScreenRatio::RATIO_19_5_9; }

    engine::Rect GetSafeArea() const;
    float GetAnchorScreenX() const;
    float GetAnchorScreenY() const;
    // Of the recognised phone; 0 for any other.
    float GetScreenWidth() const;
    float GetScreenHeight() const;

    // Shows `canvas`, and lets `panel` cover as much of it as `area`, in pixels, covers of the screen.
    void ApplySafeArea(engine::Rect area);
    void Init() { lastSafeArea = {}; }
    engine::Ref<engine::Widget> canvas, panel;
    engine::Rect lastSafeArea;

private:
    eDeviceType DeviceType = eDeviceType::NONE;
    int m_ScreenWidth = 0;
    int m_ScreenHeight = 0;
};

}  // namespace zorvane
