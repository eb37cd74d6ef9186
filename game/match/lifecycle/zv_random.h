#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/base/random.h"

namespace zorvane {

class ZVRandom;
using RandomPtr = std::shared_ptr<ZVRandom>;

// The match's random source. Equal seeds give equal draws, and it counts them. The frame index names the caller's
// moment and changes nothing.
class ZVRandom {
public:
    ZVRandom();  // a seed from 1 to 1000, by the clock or by `luck`
    explicit ZVRandom(int inSeed) { SetRandomSeed(inSeed); }

    void SetRandomSeed(int inSeed);
    // Nothing can be drawn until it has a seed again.
    void Clear();

    // Without `max`; `min` when they are equal.
    int GetRandom(int min, int max, int frameIndex = 0);
    // A whole number between the bounds and a fraction: one draw for the count.
    float GetRandomByFloat(float min, float max, int frameIndex = 0);
    void AddRandomUseCount(float value, int frameIndex = 0);

    // From the source, or from the game's own when there is none.
    static int GetRandom(int inMin, int inMax, const RandomPtr& source, int frameIndex = 0);
    static float GetRandom(float inMin, float inMax, const RandomPtr& source, int frameIndex = 0);

    // Where it is set, the next seed: matches then do not depend on the moment in which they begin.
    inline static std::optional<int> luck;

    std::string name;
    std::optional<engine::Random> rd;
    int randomSeed = 0;
    int randomUsdCount = 0;
};

}  // namespace zorvane
