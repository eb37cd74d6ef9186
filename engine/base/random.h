#pragma once

#include <cstdint>
#include <string>

#include "engine/base/math.h"

namespace engine {

// A source of random numbers whose draws depend on its seed alone, on every machine. A copy goes on with the same
// draws as the original.
class Random {
public:
    explicit Random(uint32_t seed);

    int whole(int from, int below);       // without `below`; `from` when nothing lies between
    float between(float from, float to);  // both ends possible
    float fraction();                     // from 0, without 1
    Vec3 inSphere();                      // a point at most 1 away from the centre

private:
    uint32_t next();

    uint64_t m_state;
};

// The source for whatever has none of its own, such as cosmetic effects. It differs from run to run; assign a seeded
// one to repeat a run.
Random& globalRandom();

// Bytes from the system's own source, for what nobody may guess.
std::string secretBytes(size_t count);

}  // namespace engine
