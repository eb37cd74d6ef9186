/*
 * Draws from two sources: Shuffle and both PickRandom functions use the engine's global generator,
 * while zvRandomGenerator keeps one of its own with a fixed seed, shared through ins by all who
 * ask.
 */
#pragma once

#include <stdexcept>
#include <utility>
#include <vector>

#include "engine/base/numbers.h"
#include "engine/base/random.h"

namespace zorvane {

namespace EnumerableExtension {

template <class T>
std::vector<T> Shuffle(std::vector<T> values) {
    // Swaps a random place among those still open to the end. The upper limit of whole is left
    // out, so with three values the index is 0 to 2, then 0 to 1.
    for (size_t left = values.size(); left > 1; --left)
        std::swap(values[left - 1], values[engine::globalRandom().whole(0, static_cast<int>(left))]);
    return values;
}

// As many as there are, at most.
template <class T>
std::vector<T> PickRandom(std::vector<T> values, size_t count) {
    values = Shuffle(std::move(values));
    if (values.size() > count) values.erase(values.begin() + static_cast<std::ptrdiff_t>(count), values.end());
    return values;
}

template <class T>
T PickRandom(const std::vector<T>& values) {
    if (values.empty()) throw std::invalid_argument("there is nothing to pick from");
    return values[engine::globalRandom().whole(0, static_cast<int>(values.size()))];
}

}  // namespace EnumerableExtension

// The same numbers in every run.
class zvRandomGenerator {
public:
    static zvRandomGenerator& ins() {
        static zvRandomGenerator generator;
        return generator;
    }
    // Both ends are possible.
    int GetRandom(int min, int max) { return max == INT_MAX ? m_random.whole(min, max) : m_random.whole(min, max + 1); }
    float GetRandomByFloat(float min, float max) {
        return static_cast<float>(GetRandom(engine::toInt(min), engine::toInt(max))) + m_random.fraction();
    }

private:
    // Each draw moves the shared sequence on, so one more call anywhere shifts the numbers after
    // it.
    engine::Random m_random{1};
};

}  // namespace zorvane
