#pragma once

#include "engine/objects/world.h"

namespace engine {

// The screen's size in pixels, and the part of it that no notch or rounded corner covers.
class Screen {
public:
    explicit Screen(World&) {}

    float width() const { return m_width; }
    float height() const { return m_height; }
    // The safe area keeps its share of the screen.
    void setSize(float width, float height);
    Rect safeArea() const { return m_safeArea; }  // pixels, y down
    void setSafeArea(Rect area);

    Signal<> changed;

private:
    float m_width = 1280;
    float m_height = 720;
    Rect m_safeArea{0, 0, 1280, 720};
};

// Shows the objects of its layers. Cameras draw from the lowest depth to the highest; touches ask the highest first.
class Camera : public Component {
    FIELDS(Camera, Component, depth, orthographic, size, fieldOfView, layers)
public:
    float depth = 0;
    bool orthographic = true;
    float size = 1;                   // orthographic: half the height it shows, in world units
    float fieldOfView = 60;           // perspective: from the lower edge to the upper one, in degrees
    std::vector<std::string> layers;  // by name; none listed shows all

    bool sees(int layer) const;
    uint64_t layerMask() const;
    void setLayerMask(uint64_t mask);

    // Pixels with y down; z is the distance in front of the camera.
    Vec3 toScreen(Vec3 world) const;
    Vec3 toWorld(Vec3 screen) const;
    // From 0 at the lower left corner to 1 at the upper right one.
    Vec3 toViewport(Vec3 world) const;
    Vec3 fromViewport(Vec3 viewport) const;

    // The view of one frame, for callers that ask about many points.
    struct View {
        Affine fromWorld;
        Vec2 centre;
        float pixelsPerUnit;  // at distance 1 for a perspective camera
        bool orthographic;

        Vec3 toScreen(Vec3 world) const;
    };
    View view() const;

private:
    Affine place() const;

    mutable std::vector<std::string> m_maskedNames;
    mutable uint64_t m_mask = ~0ull;
};

// The root of all widgets: 1280 x 720 units that widen with a wider screen and heighten with a narrower one.
class UIRoot : public Component {
    FIELDS(UIRoot, Component)
public:
    static constexpr float kWidth = 1280;
    static constexpr float kHeight = 720;

    void created() override;

    float activeWidth() const;
    float activeHeight() const;
    float unitsPerPixel() const;

private:
    void fit();
};

}  // namespace engine
