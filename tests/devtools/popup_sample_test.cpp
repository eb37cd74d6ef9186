#include <gtest/gtest.h>

#include "engine/app/driver.h"
#include "engine/widgets/touch.h"

namespace {

using namespace engine;

TEST(PopupSample, AThousandRowsTakeAScreenfulOfObjects) {
    App app({.headless = true, .settings = testing::TempDir()});
    ASSERT_TRUE(app.open("Popup_Sample"));
    app.frame(0.01f);
    const size_t objects = app.world.objectCount();
    EXPECT_LT(objects, 100u);
    const auto isRow = [](float y) {
        const Ref<Object> there = touches().objectAt({340, y});
        return there && std::isdigit(there->name()[0]);
    };
    Driver driver(app);
    for (int i = 0; i < 20; ++i) {
        driver.drag("List", {0, 280}, 0.05f);
        // Wherever the list stands, rows fill its view; the gaps between them are narrower than ten units.
        for (const float y : {110.f, 390.f, 660.f}) EXPECT_TRUE(isRow(y) || isRow(y + 10)) << i << " " << y;
    }
    EXPECT_FALSE(driver.shown("Players/10"));
    EXPECT_EQ(app.world.objectCount(), objects);
}

}  // namespace
