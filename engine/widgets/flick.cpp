/*
 * Turns the last moves of a finger into a speed and lets that speed run out. Flick records the
 * moves from grab to release; slide and springBack then carry the motion on step by step, and each
 * updates the speed it is given.
 */
#include "engine/widgets/flick.h"

#include <algorithm>
#include <cmath>

#include "engine/objects/world.h"

namespace engine {

namespace {

constexpr double kMoment = 0.1;  // seconds before the release that tell the speed
constexpr double kRest = 0.05;   // a finger that has rested so long leaves nothing behind
constexpr float kFastest = 8000;
constexpr float kSpring = 12;  // higher is quicker; it never swings

}  // namespace

void Flick::grab() {
    speed = {};
    m_moves.clear();
}

void Flick::move(Vec2 way) { m_moves.push_back({realTime(), way}); }

void Flick::release() {
    speed = {};
    const std::vector<Move> moves = std::exchange(m_moves, {});
    if (moves.empty() || realTime() - moves.back().at > kRest) return;
    const double last = moves.back().at;
    double first = last;
    for (auto move = moves.rbegin(); move != moves.rend() && last - move->at < kMoment; ++move) {
        speed = speed + move->way;
        first = move->at;
    }
    // The oldest move took a frame too, so one is added to the time: three moves of 10 units, 0.02
    // s apart, make 30 / (0.04 + 0.02) = 500. It also keeps a single move from dividing by zero.
    speed = speed * (1 / (static_cast<float>(last - first) + std::max(unscaledFrameTime(), 0.001f)));
    speed = speed * std::min(1.f, kFastest / std::max(speed.length(), 1.f));
}

float slide(float& speed, float time) {
    const float rest = std::exp(-time / kSlideTime), way = speed * kSlideTime * (1 - rest);
    speed *= rest;
    return way;
}

float springBack(float out, float& speed, float time) {
    // This is the exact course of a critically damped spring, so the length of the steps does not
    // matter: 100 out at rest becomes about 66 after 0.1 s.
    const float pull = speed + kSpring * out, rest = std::exp(-kSpring * time);
    speed = (speed - kSpring * pull * time) * rest;
    return (out + pull * time) * rest;
}

}  // namespace engine
