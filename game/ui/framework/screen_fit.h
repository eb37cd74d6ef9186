#pragma once

#include <numeric>

#include "engine/objects/object.h"

namespace engine {
class Panel;
class SortedVisual;
}  // namespace engine

namespace zorvane {

// Keeps the widget on its object as large as the screen: for grounds and blockers.
class FullScreen : public engine::Component {
    FIELDS(FullScreen, engine::Component)
public:
    void created() override;

private:
    void fit();
};

// Keeps its object at an edge of the screen, clear of notches: as far from there as the layout places it from the
// middle.
class ScreenEdge : public engine::Component {
    FIELDS(ScreenEdge, engine::Component, x, y)
public:
    void created() override;

private:
    void fit();

    float x = 0;  // -1 left, 1 right
    float y = 0;  // -1 below, 1 above
    engine::Vec3 m_offset;
};

// Widens its object on screens that are wider than the reference.
class ZVScreenRateAutoScale : public engine::Component {
    FIELDS(ZVScreenRateAutoScale, engine::Component, isUsed, isCustomRateScale, checkScreentSize, checkScreenRate,
           customRateScale)
public:
    void created() override { originScale = object().scale(); }
    void enabled() override { DoApply(); }
    void DoApply();
    static int GCD(int a, int b) { return std::gcd(a, b); }
    static float LCM(int a, int b) { return static_cast<float>(std::lcm(a, b)); }

private:
    bool isUsed = true;
    bool isCustomRateScale = false;
    engine::Vec2 checkScreentSize{1560, 720};  // no wider screen is scaled
    engine::Vec2 checkScreenRate{18.5f, 9};    // a wider one grows as far as it exceeds this shape
    engine::Vec3 customRateScale{1, 1, 1};
    engine::Vec3 originScale{1, 1, 1};
};

// Sorts what its object shows in the match's own space.
class ZorvaneSortingLayer : public engine::Component {
    FIELDS(ZorvaneSortingLayer, engine::Component, SortingLayerName, SortingLayerOrder)
public:
    void started() override;

private:
    std::string SortingLayerName;
    int SortingLayerOrder = 0;
};

// Keeps a panel just above the one around it.
class AutoPanelDepthFinder : public engine::Component {
    FIELDS(AutoPanelDepthFinder, engine::Component, IncreaseCount, m_Panel)
public:
    // Again after the object has got another parent.
    void init();
    void enabled() override { init(); }
    void started() override { init(); }  // the popup around it has its depth only now
    void AutoSetPanelDepth();

private:
    int IncreaseCount = 1;
    engine::Ref<engine::Panel> m_Panel;
};

}  // namespace zorvane
