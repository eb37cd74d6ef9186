/*
 * Draws numbers for a match from one seeded generator and counts the draws. A seed has to be set
 * before anything is drawn, and the static overloads use an instance only when they are given one.
 */
#include "game/match/lifecycle/zv_random.h"

#include "engine/base/numbers.h"
#include "engine/device/device.h"

namespace zorvane {

ZVRandom::ZVRandom() {
    constexpr int64_t oneMillisecond = engine::oneSecond.count / 1000;
    // `luck` moves on by one with each use, so sources made in a row get successive seeds. By the
    // clock, a time that ends in 567 ms gives 568.
    SetRandomSeed(luck ? (*luck)++ : static_cast<int>(engine::device().clock.utc().count / oneMillisecond % 1000) + 1);
}

void ZVRandom::SetRandomSeed(int inSeed) {
    rd.emplace(static_cast<uint32_t>(inSeed));
    randomSeed = inSeed;
    randomUsdCount = 0;
    name = "[" + std::to_string(inSeed) + "]";
}

void ZVRandom::Clear() {
    rd.reset();
    randomSeed = 0;
    randomUsdCount = 0;
}

int ZVRandom::GetRandom(int min, int max, int /*frameIndex*/) {
    ++randomUsdCount;
    // Throws std::bad_optional_access after Clear().
    return rd.value().whole(min, max);
}

float ZVRandom::GetRandomByFloat(float min, float max, int /*frameIndex*/) {
    ++randomUsdCount;
    const int whole = rd.value().whole(engine::toInt(min), engine::toInt(max));
    return static_cast<float>(whole) + rd->fraction();
}

void ZVRandom::AddRandomUseCount(float /*value*/, int /*frameIndex*/) { ++randomUsdCount; }

int ZVRandom::GetRandom(int inMin, int inMax, const RandomPtr& source, int frameIndex) {
    return source ? source->GetRandom(inMin, inMax, frameIndex) : engine::globalRandom().whole(inMin, inMax);
}

float ZVRandom::GetRandom(float inMin, float inMax, const RandomPtr& source, int frameIndex) {
    return source ? source->GetRandomByFloat(inMin, inMax, frameIndex) : engine::globalRandom().between(inMin, inMax);
}

}  // namespace zorvane
