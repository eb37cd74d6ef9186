/*
 * Draws small scenes on a 100 by 100 canvas, saves the frame as a PNG and compares chosen pixels
 * as a string of letters. A scene runs from begin to end, and seen() is called in between, while
 * the frame is open. seen() and twoColours() write to the same path, so a picture is loaded before
 * the next frame is saved over it.
 */
#include "engine/window/canvas.h"

#include <SDL_image.h>
#include <gtest/gtest.h>

#include <cstdio>
#include <filesystem>

#include "engine/widgets/pictures.h"
#include "engine/window/picture.h"

namespace {

using engine::Canvas;
using engine::Colour;
using engine::Picture;
using engine::Rect;
using engine::Vec2;

constexpr Colour black{0, 0, 0, 1}, red{1, 0, 0, 1}, green{0, 1, 0, 1}, blue{0, 0, 1, 1};

struct CanvasTest : testing::Test {
    ~CanvasTest() override { std::filesystem::remove(path); }

    // The frame drawn so far as one letter for each pixel asked for: r, g, b, . for black and + for a mixture.
    std::string seen(std::initializer_list<Vec2> points) {
        EXPECT_TRUE(canvas.savePng(path));
        SDL_Surface* frame = IMG_Load(path.c_str());
        std::string letters;
        for (const Vec2 point : points) {
            // pitch is the length of a row in bytes and may include padding, so rows are found by
            // it and not by width times pixel size.
            const uint8_t* pixel = static_cast<uint8_t*>(frame->pixels) + static_cast<int>(point.y) * frame->pitch +
                                   static_cast<int>(point.x) * frame->format->BytesPerPixel;
            const int lit = (pixel[0] == 255) + (pixel[1] == 255) + (pixel[2] == 255);
            const int dark = (pixel[0] == 0) + (pixel[1] == 0) + (pixel[2] == 0);
            // A pure colour has one channel at 255 and two at 0. 255,0,0 gives r, while 128,0,0
            // has no lit channel and white has three, so both give +.
            letters += dark == 3 ? '.' : lit != 1 || dark != 2 ? '+' : pixel[0] ? 'r' : pixel[1] ? 'g' : 'b';
        }
        SDL_FreeSurface(frame);
        return letters;
    }
    // Red on the left, green on the right.
    std::shared_ptr<Picture> twoColours() {
        Canvas small(8, 8);
        small.begin(red);
        // The rectangle is x, y, width and height, so green covers columns 4 to 7 and red keeps 0
        // to 3.
        small.rect({4, 0, 4, 8}, green);
        small.savePng(path);
        small.end();
        return Picture::load(path);
    }

    // The process id keeps test processes running side by side from overwriting each other's
    // frames.
    std::string path = testing::TempDir() + "canvas_test_" + std::to_string(getpid()) + ".png";
    Canvas canvas{100, 100};
};

TEST_F(CanvasTest, DrawsInTheOrderCalledInsideAllClips) {
    canvas.begin(black);
    canvas.rect({0, 0, 100, 100}, red);
    canvas.clip({10, 10, 50, 50});
    canvas.clip({40, 0, 60, 30});
    canvas.rect({0, 0, 100, 100}, green);
    canvas.unclip();
    canvas.rect({0, 40, 100, 100}, blue, 5);
    canvas.unclip();
    // The two clips meet in x 40 to 60, y 10 to 30, and only there is green drawn. After one
    // unclip the first clip still holds, so blue fills y 40 to 60 and the pixel at y 65 stays red.
    EXPECT_EQ(seen({{5, 5}, {20, 20}, {50, 20}, {65, 20}, {50, 35}, {30, 50}, {30, 65}}), "rrgrrbr");
    canvas.end();
}

TEST_F(CanvasTest, FadesTowardsSoftEdges) {
    canvas.begin(black);
    // The second argument is the width of the soft edge on each axis. Rows 20 to 40 fade in and 60
    // to 80 fade out, so y 30 and 70 are mixtures and y 50 is full red.
    canvas.clip({0, 20, 100, 60}, {0, 20});
    canvas.rect({0, 0, 100, 100}, red);
    canvas.unclip();
    EXPECT_EQ(seen({{50, 10}, {50, 30}, {50, 50}, {50, 70}, {50, 90}}), ".+r+.");
    canvas.end();
}

TEST_F(CanvasTest, TurnsMirrorsAndCutsPictures) {
    const std::shared_ptr<Picture> picture = twoColours();
    ASSERT_TRUE(picture);
    EXPECT_EQ(picture->width(), 8);
    canvas.begin(black);
    canvas.picture(*picture, Rect{0, 0, 20, 20});
    // The last argument picks the part of the picture to draw, in shares of its size. Starting at
    // 1 with width -1 mirrors it, and starting at 0.5 with width 0.5 below leaves only the green
    // half.
    canvas.picture(*picture, Rect{20, 0, 20, 20}, {1, 0, -1, 1});
    canvas.picture(*picture, Rect{40, 0, 20, 20}, {0.5f, 0, 0.5f, 1});
    // The corners run clockwise from the picture's top left, so its red left edge lands on y 40
    // and its green right edge on y 60.
    canvas.picture(*picture, {Vec2{20, 40}, {20, 60}, {0, 60}, {0, 40}});  // a quarter turn
    // An origin and two axes of length 2: the 20 by 20 rectangle now covers x 60 to 100 and y 40
    // to 80.
    canvas.place({{60, 40}, {2, 0}, {0, 2}});
    canvas.picture(*picture, Rect{0, 0, 20, 20});
    EXPECT_EQ(seen({{3, 10}, {17, 10}, {23, 10}, {37, 10}, {43, 10}, {57, 10}, {10, 43}, {10, 57}, {63, 75}, {97, 75}}),
              "rggrggrgrg");
    canvas.end();
}

TEST_F(CanvasTest, SharesAPictureBetweenCanvasesAndOutlivesThem) {
    const std::shared_ptr<Picture> picture = twoColours();
    {
        // This canvas is gone before the fixture's canvas draws, so the picture must not depend on
        // anything that died with the first canvas to use it.
        Canvas other(10, 10);
        other.begin(black);
        other.picture(*picture, Rect{0, 0, 10, 10});
        other.end();
    }
    canvas.begin(black);
    canvas.picture(*picture, Rect{0, 0, 10, 10});
    EXPECT_EQ(seen({{2, 5}, {8, 5}}), "rg");
    canvas.end();
}

TEST_F(CanvasTest, AStretchedPlateKeepsItsCorners) {
    const auto drawn = [this](const std::string& attribute) {
        const auto file = std::make_shared<engine::Asset>();
        file->bytes = R"(<svg width="30" height="30" )" + attribute + R"(><rect width="30" height="30" fill="#00FF00"/>
                         <rect width="8" height="8" fill="#FF0000"/></svg>)";
        canvas.begin(black);
        engine::Art("Plate", file).draw(canvas, {0, 0, 90, 90}, {});
        const std::string letters = seen({{4, 4}, {16, 4}, {4, 16}, {45, 45}, {86, 86}, {95, 45}});
        canvas.end();
        return letters;
    };
    // With a corner of 10 the red 8 by 8 square keeps its size, so x 16 is already green. Without
    // the attribute everything grows threefold, red reaches 24, and x 16 is red. x 95 lies outside
    // the plate.
    EXPECT_EQ(drawn(R"(data-corner="10")"), "rgggg.");
    EXPECT_EQ(drawn(""), "rrrgg.");
}

TEST_F(CanvasTest, DrawsTextWhereItWasMeasured) {
    engine::TextLayout text;
    // The first square takes its colour from the markup, and [-] goes back to the colour passed to
    // text(), here green.
    text.set("[0000FF]■[-]■", {.size = 40});
    canvas.begin(black);
    canvas.text(text, {0, 0}, green);
    EXPECT_EQ(seen({{20, 25}, {60, 25}, {20, 70}}), "bg.");
    canvas.end();
}

TEST(Pictures, ThatCannotBeReadAreNone) {
    EXPECT_FALSE(Picture::load("/none.png"));
    EXPECT_FALSE(Picture::read("no picture", "broken"));
    EXPECT_FALSE(Picture::read({}, "empty"));
}

}  // namespace
