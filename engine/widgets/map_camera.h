#pragma once

#include "engine/widgets/flick.h"
#include "engine/widgets/touch.h"

namespace engine {

// Pans the orthographic camera on its object over a map, which it never leaves.
class MapCamera : public Component {
    FIELDS(MapCamera, Component, scale, map)
public:
    Vec2 scale{1, 1};  // how far it moves for a UI unit of the finger: the camera's size
    Ref<Object> map;   // whose widgets are the map's bounds; without one it may go anywhere

    // As long as it is pressed it does not move by itself.
    void press(bool down);
    void drag(Vec2 delta);
    // Back within the bounds, at once. A map that is smaller than the view lies in its middle.
    void constrain();

    void created() override;
    void update() override;

private:
    void moveBy(Vec2 way);

    Flick m_flick;
    bool m_pressed = false;
};

// Hands the drags on its object, such as a point of the map, to the camera.
class MapDrag : public Component, public TouchTarget {
    FIELDS(MapDrag, Component, camera)
public:
    Ref<MapCamera> camera;

    void created() override;
    void pressed(Touch& touch, bool down) override;
    bool dragStarted(Touch& touch) override;
    void dragged(Touch& touch, Vec2 delta) override;
};

}  // namespace engine
