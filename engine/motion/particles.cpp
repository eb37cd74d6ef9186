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

void Particles::play(Whom whom) {
    each(whom, [](Particles& p, double now) {
        if (now < p.m_until) return;
        p.m_from = now + p.startDelay;
        p.m_until = p.loops ? std::numeric_limits<double>::max() : p.m_from + p.duration - p.life();
    });
}

void Particles::stop(Whom whom) {
    each(whom, [](Particles& p, double now) { p.m_until = std::min(p.m_until, now); });
}

void Particles::clear(Whom whom) {
    each(whom, [](Particles& p, double now) { p.m_from = std::max(p.m_from, now); });
}

bool Particles::isPlaying() const { return isActive() && m_from < m_until && gameTime() < m_until + life(); }

void Particles::enabled() {
    m_from = m_until = 0;
    if (!waits) play(Alone);
}

void Particles::draw(Canvas& canvas, const Seen& seen) {
    constexpr double interval = 0.04;
    constexpr float turn = 2.4f;  // the golden angle spreads them evenly
    const double now = gameTime(), oldest = std::max(0., (now - life() - m_from) / interval);
    canvas.place(seen.placement({0, 0}, 1, 1));
    for (auto spark = static_cast<int64_t>(std::ceil(oldest));; ++spark) {
        const double born = m_from + spark * interval;
        if (born > now || born >= m_until) return;
        const float age = static_cast<float>(now - born) / life(), left = 1 - age;
        const float angle = spark % 1000 * turn, way = reach * (1 - left * left);
        canvas.disc({0.5f + std::cos(angle) * way, 0.5f + std::sin(angle) * way}, size / 2 * left,
                    {colour.r, colour.g, colour.b, colour.a * seen.alpha * left});
    }
}

}  // namespace engine
