/*
 * Draws sparks without storing any: each one's birth, angle and distance follow from its number
 * and the three times that `play`, `stop` and `clear` set. `draw` therefore changes nothing.
 */
#include "engine/motion/particles.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace engine {

COMPONENT(Particles)

template <class Call>
void Particles::each(Whom whom, const Call& call) {
    if (whom == Alone) return call(*this, gameTime());
    for (const Ref<Particles>& particles : object().allBelow<Particles>()) call(*particles, gameTime());
}

float Particles::life() const { return std::min(duration / 2, 0.5f); }

// The last births come one life before the end: with a duration of 1 and a life of 0.5, they stop
// at 0.5 and all is dark at 1.
double Particles::until() const { return loops ? m_stopped : std::min(m_stopped, m_began + duration - life()); }

void Particles::play(Whom whom) {
    each(whom, [](Particles& p, double now) {
        if (now < p.until()) return;
        p.m_began = now + p.startDelay;
        p.m_stopped = std::numeric_limits<double>::max();
    });
}

void Particles::stop(Whom whom) {
    each(whom, [](Particles& p, double now) { p.m_stopped = std::min(p.m_stopped, now); });
}

void Particles::clear(Whom whom) {
    each(whom, [](Particles& p, double now) { p.m_cleared = now; });
}

bool Particles::isPlaying() const {
    return isActive() && std::max(m_began, m_cleared) < until() && gameTime() < until() + life();
}

void Particles::enabled() {
    // Puts `until` in the past, so that `play` does not take the effect for running.
    m_stopped = 0;
    if (!waits) play(Alone);
}

void Particles::draw(Canvas& canvas, const Seen& seen) {
    constexpr double interval = 0.04;
    constexpr float turn = 2.4f;  // the golden angle spreads them evenly
    const double now = gameTime(), oldest = std::max({m_began, m_cleared, now - life()});
    canvas.place(seen.placement({0, 0}, 1, 1));
    // Skips sparks already burnt out: begun at 10, with a life of 0.5, at time 11 it starts from
    // number 13, born at 10.52.
    for (auto spark = static_cast<int64_t>(std::ceil((oldest - m_began) / interval));; ++spark) {
        const double born = m_began + spark * interval;
        if (born > now || born >= until()) return;
        const float age = static_cast<float>(now - born) / life(), left = 1 - age;
        // The remainder keeps the angle small enough for a float's precision in long streams.
        const float angle = spark % 1000 * turn, way = reach * (1 - left * left);
        canvas.disc({0.5f + std::cos(angle) * way, 0.5f + std::sin(angle) * way}, size / 2 * left,
                    {colour.r, colour.g, colour.b, colour.a * seen.alpha * left});
    }
}

}  // namespace engine
