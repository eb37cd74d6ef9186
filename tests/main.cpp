#include <gtest/gtest.h>

#include "engine/base/random.h"

int main(int count, char** words) {
    testing::InitGoogleTest(&count, words);
    engine::globalRandom() = engine::Random(7);
    return RUN_ALL_TESTS();
}
