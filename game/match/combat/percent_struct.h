#pragma once

#include <string>

#include "engine/base/format.h"

namespace zorvane {

// One draw against a chance, written out for a developer to inspect.
struct PercentStruct {
    void SetInfo(std::string inRandomName, float inAdd, float inSub, float inApply, float inRandom) {
        randomName = std::move(inRandomName);
        addValue = inAdd;
        subValue = inSub;
        applyValue = inApply;
        randomValue = inRandom;
        name = engine::format("[{0}]({1}<{2})_{3}_{4}", randomName, randomValue, applyValue, addValue, subValue);
    }

    std::string name, randomName;
    float addValue = 0, subValue = 0, applyValue = 0, randomValue = 0;
};

}  // namespace zorvane
