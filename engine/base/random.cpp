/*
 * Turns a 64-bit state into repeatable draws: next() advances the state once and gives 32 bits,
 * and the other draws scale those bits to their range. The secret bytes bypass that state and come
 * from the operating system.
 */
#include "engine/base/random.h"

#include <unistd.h>

#include <algorithm>
#include <random>
#include <stdexcept>

namespace engine {

// PCG32: a 64-bit linear congruential step whose high bits are mixed into 32 bits of output.
Random::Random(uint32_t seed) : m_state(seed) {
    next();
    m_state += 0x853C49E6748FEA9B;
    next();
}

uint32_t Random::next() {
    const uint64_t old = m_state;
    m_state = old * 6364136223846793005 + 1442695040888963407;
    const auto mixed = static_cast<uint32_t>((old >> 18 ^ old) >> 27);
    const auto turn = static_cast<uint32_t>(old >> 59);
    // A rotation to the right. The mask turns a left shift of 32, undefined for this type, into 0
    // when `turn` is 0.
    return mixed >> turn | mixed << (-turn & 31);
}

int Random::whole(int from, int below) {
    if (below <= from) return from;
    const uint64_t size = static_cast<uint32_t>(below) - static_cast<uint32_t>(from);
    // The upper half of the product stays below `size`: with size 6, a draw of 0x80000000 gives 3.
    return static_cast<int>(static_cast<uint32_t>(from) + static_cast<uint32_t>(next() * size >> 32));
}

float Random::between(float from, float to) {
    constexpr double last = (1 << 24) - 1;
    return static_cast<float>(from + (static_cast<double>(to) - from) * ((next() >> 8) / last));
}

float Random::fraction() { return static_cast<float>(next() >> 8) / (1 << 24); }

Vec3 Random::inSphere() {
    while (true) {
        const Vec3 point{between(-1, 1), between(-1, 1), between(-1, 1)};
        if (point.length() <= 1) return point;
    }
}

Random& globalRandom() {
    static Random source{std::random_device{}()};
    return source;
}

std::string secretBytes(size_t count) {
    std::string bytes(count, '\0');
    // getentropy refuses more than 256 bytes in one call, so a larger count throws.
    if (getentropy(bytes.data(), count) != 0) throw std::runtime_error("the system gives no random bytes");
    return bytes;
}

}  // namespace engine
