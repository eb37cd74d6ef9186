#pragma once

#include <vector>

#include "engine/base/math.h"

namespace engine {

// The motion that a finger leaves behind when it lets go. Times are real, so that lists also move while the match
// stands still.
class Flick {
public:
    Vec2 speed;  // units per second

    // The finger holds what moved.
    void grab();
    void move(Vec2 way);
    // Goes on at the pace of the finger's last moment.
    void release();

private:
    struct Move {
        double at;
        Vec2 way;
    };
    std::vector<Move> m_moves;
};

// How long a flick would last at its first speed: its whole way is this times the speed.
inline constexpr float kSlideTime = 0.35f;

// The way of the next `time` seconds, in which the speed fades.
float slide(float& speed, float time);
// The same for what was moved too far by `out` and is drawn back: how far it is out afterwards.
float springBack(float out, float& speed, float time);

}  // namespace engine
