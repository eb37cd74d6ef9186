#pragma once

#include <algorithm>

#include "engine/objects/world.h"

namespace engine {

// A look that passes between off (0) and on (1) in a moment, also while the match stands still.
class Glide {
public:
    explicit Glide(float seconds) : m_seconds(seconds) {}

    void turn(bool on) {
        if (on == m_on) return;
        m_from = value();
        m_since = realTime();
        m_on = on;
    }
    void jump(bool on) {
        m_from = m_on = on;
        m_since = -1;
    }
    float value() const {
        if (m_since < 0) return m_on;
        const float left = 1 - std::min(1.f, static_cast<float>(realTime() - m_since) / m_seconds);
        return lerp(static_cast<float>(m_on), m_from, left * left);
    }

private:
    float m_seconds;
    float m_from = 0;
    double m_since = -1;
    bool m_on = false;
};

}  // namespace engine
