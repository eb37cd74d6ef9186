/*
 * Plays touches on a small interface and checks where scroll views and related widgets end up.
 * Layouts are built from JSON text, fingers are pressed, moved and released in pixels, and the
 * world is stepped a frame at a time, since most movement shows after a step. Positions are in
 * units with the origin in the middle of the screen, so the expected values can be worked out from
 * the sizes in the layouts. Later tests cover grids, a carousel, draggable items, a map camera and
 * anchors.
 */
#include <gtest/gtest.h>

#include "engine/layouts/template.h"
#include "engine/widgets/anchor.h"
#include "engine/widgets/basic_widgets.h"
#include "engine/widgets/drag_item.h"
#include "engine/widgets/grid.h"
#include "engine/widgets/map_camera.h"
#include "engine/widgets/scroll_view.h"

namespace {

using namespace engine;

class ScrollTest : public testing::Test {
protected:
    ScrollTest() {
        world.make("Camera")->add<Camera>();
        root = world.make("UI Root");
        root->add<UIRoot>();
    }

    // In the middle of the screen, where a unit is a pixel and y points up.
    Ref<Object> make(std::string layout, Ref<Object> parent = {}) {
        Asset asset;
        asset.name = asset.file = "layout";
        asset.bytes = std::move(layout);
        return instantiate(*Template::read(asset), parent ? parent : root);
    }
    // A view of 400 x 300 units on rows of 400 x 60, the first of them at its upper edge.
    Ref<ScrollView> list(int rows) {
        const Ref<Object> both = make(R"({"children": [{"name": "Bar", "at": [210, 0], "ScrollBar": {}},
            {"name": "List", "Panel": {"clips": true, "clipSize": [400, 300]},
             "ScrollView": {"verticalBar": "Bar"}}]})");
        bar = both->find("Bar")->get<ScrollBar>();
        const Ref<Object> object = both->find("List");
        for (int i = 0; i < rows; ++i) {
            const Ref<Object> row = world.make(std::to_string(i), object);
            // Rows are placed by their middle: row 0 at 120 reaches from 150, the upper edge of
            // the 300 unit view, down to 90.
            row->setPosition({0, 120 - 60.f * static_cast<float>(i), 0});
            row->add<Sprite>()->setSize(400, 60);
            onClick(row->add<Button>(), [this, i] { clicked = i; });
        }
        const Ref<ScrollView> view = object->get<ScrollView>();
        // The rows were added after the view was made, so it has to measure its content again.
        view->recompute();
        frames(1);
        return view;
    }

    // Turns units into pixels of a 1280 x 720 screen, whose y points down: (0, 100) becomes (640,
    // 260).
    static Vec2 pixel(Vec2 at) { return {640 + at.x, 360 - at.y}; }
    void frames(int count) {
        for (int i = 0; i < count; ++i) world.step(1 / 60.f);
    }
    // The finger goes down, moves by `way` in each of `count` frames, and lets go.
    void drag(Vec2 from, Vec2 way, int count, int rest = 0) {
        touches().press(pixel(from));
        frames(1);
        for (int i = 0; i < count; ++i) {
            touches().move(pixel(from = from + way));
            frames(1);
        }
        // Frames at rest take the speed out of the finger, so that letting go does not become a
        // flick.
        frames(rest);
        touches().release(pixel(from));
        frames(1);
    }
    void click(Vec2 at) {
        touches().press(pixel(at));
        frames(1);
        touches().release(pixel(at));
        frames(1);
    }
    // Scrolling moves the view's own object. The value grows as the content goes up and later rows
    // come into view.
    static float scrolled(const Ref<ScrollView>& view) { return view->object().position().y; }

    World world;
    Ref<Object> root;
    Ref<ScrollBar> bar;  // of the newest list
    int clicked = -1;
};

TEST_F(ScrollTest, TheContentFollowsTheFingerAndGlidesOnWhenItIsFlicked) {
    const Ref<ScrollView> view = list(100);
    int starts = 0, ends = 0, stops = 0;
    view->onDragStart.set([&] { ++starts; });
    view->onDragEnd.set([&] { ++ends; });
    view->onStop.set([&] { ++stops; });

    // 20 frames of 10 units make 200, and the rest at the end keeps the list from gliding on.
    drag({0, -100}, {0, 10}, 20, 10);  // a finger that rests before it lets go
    EXPECT_FLOAT_EQ(scrolled(view), 200);
    EXPECT_FLOAT_EQ(view->panel()->clipOffset().y, -200);
    EXPECT_EQ(clicked, -1);
    frames(2);
    EXPECT_FLOAT_EQ(scrolled(view), 200);
    // Packs three counters into one number: 111 means one start, one end and one stop, and 222
    // below means two of each.
    EXPECT_EQ(starts * 100 + ends * 10 + stops, 111);

    drag({0, -100}, {0, 10}, 10);
    const float released = scrolled(view);
    EXPECT_GE(released, 300);
    frames(120);
    // 10 units a frame are 600 a second, and the glide covers about that speed times kSlideTime.
    EXPECT_NEAR(scrolled(view), released + 600 * kSlideTime, 30);  // 10 units a frame
    EXPECT_EQ(starts * 100 + ends * 10 + stops, 222);
    click({0, 0});
    // The middle of the screen lies 150 + scrolled units below the top of the content. Scrolled by
    // 300 that is 450 / 60 = 7.5, so row 7 is hit.
    EXPECT_EQ(clicked, static_cast<int>((scrolled(view) * -1 - 150) / -60));
}

TEST_F(ScrollTest, BeyondItsEndsTheContentGivesWayLessAndLessAndComesBackExactly) {
    const Ref<ScrollView> view = list(20);
    touches().press(pixel({0, 100}));
    float before = 0, step = 100;
    // Pulls the list down past its beginning. The finger goes 40 units each time, while the
    // content has to move less than the time before, though still a little.
    for (int i = 1; i <= 5; ++i) {
        touches().move(pixel({0, 100 - 40.f * static_cast<float>(i)}));
        frames(1);
        EXPECT_LT(before - scrolled(view), step);
        step = before - scrolled(view);
        EXPECT_GT(step, 0);
        before = scrolled(view);
    }
    touches().move(pixel({0, 100}));  // the finger comes back, and the content with it
    frames(1);
    EXPECT_NEAR(scrolled(view), 0, 0.1f);
    touches().move(pixel({0, -100}));
    frames(1);
    touches().release(pixel({0, -100}));
    frames(90);
    EXPECT_NEAR(scrolled(view), 0, 0.01f);

    view->setShare({0, 1});
    // 20 rows of 60 make 1200 units. With 300 of them in view, the end lies at 900.
    EXPECT_FLOAT_EQ(scrolled(view), 900);
    float furthest = 0;
    // Press, move and release come without a frame between them, so the flick has to work from
    // touches that arrive together. It overshoots the end and then returns to it.
    touches().press(pixel({0, -100}));
    touches().move(pixel({0, 0}));
    touches().release(pixel({0, 100}));
    for (int i = 0; i < 120; ++i) {
        frames(1);
        furthest = std::max(furthest, scrolled(view));
    }
    EXPECT_GT(furthest, 920);
    EXPECT_LT(furthest, 1200);
    EXPECT_NEAR(scrolled(view), 900, 0.01f);
}

TEST_F(ScrollTest, ItMovesNoFurtherThanItTakesToShowARow) {
    const Ref<ScrollView> view = list(20);
    // Row 9 ends 600 units from the top, so 300 brings its lower edge into view. Row 6, from 360
    // to 420, is then visible already and moves nothing. Row 2 begins at 120 and row 0 at 0, which
    // are reached by their upper edges.
    for (const auto& [row, way] : {std::pair("9", 300.f), {"6", 300.f}, {"2", 120.f}, {"0", 0.f}}) {
        view->reveal(*view->object().find(row));
        EXPECT_FLOAT_EQ(scrolled(view), way) << row;
    }
}

TEST_F(ScrollTest, ItMovesTheSameAtEveryFrameRateAndWhileTheMatchStandsStill) {
    // Scrolling has to run on real time, as the scaled time stands still here.
    world.setTimeScale(0);
    const Ref<ScrollView> view = list(100);
    float way[2];
    for (const int rate : {30, 120}) {
        view->reset();
        touches().press(pixel({0, -100}));
        world.step(1.f / rate);
        // The finger moves at 1000 units a second for a fifth of a second, 200 units at either
        // rate: 6 steps at 30 frames, 24 at 120.
        for (int i = 1; i <= rate / 5; ++i) {
            touches().move(pixel({0, -100 + 1000.f * i / rate}));
            world.step(1.f / rate);
        }
        touches().release(pixel({0, 100}));
        for (int i = 0; i < 2 * rate; ++i) world.step(1.f / rate);
        // Index 0 holds the distance at 30 frames a second and index 1 the one at 120.
        way[rate == 120] = scrolled(view);
    }
    EXPECT_GT(way[0], 450);
    EXPECT_NEAR(way[0], way[1], 0.1f * way[0]);
}

TEST_F(ScrollTest, ATouchStopsAGlidingListAndClicksNothing) {
    const Ref<ScrollView> view = list(100);
    drag({0, -100}, {0, 20}, 8);
    frames(3);
    // This touch lands on a row but serves to stop the glide, so letting go neither clicks nor
    // sets the list moving again. The next click counts as usual.
    touches().press(pixel({0, 0}));
    frames(1);
    const float stopped = scrolled(view);
    frames(10);
    EXPECT_FLOAT_EQ(scrolled(view), stopped);
    touches().release(pixel({0, 0}));
    frames(30);
    EXPECT_FLOAT_EQ(scrolled(view), stopped);
    EXPECT_EQ(clicked, -1);
    click({0, 0});
    EXPECT_NE(clicked, -1);
}

TEST_F(ScrollTest, WhatFitsOrIsSwitchedOffStaysAndCanBeClicked) {
    const Ref<ScrollView> few = list(3);
    // Three rows are 180 units high and fit into 300. The finger goes from 130 to 110, stays on
    // row 0 and does not scroll, so letting go is a click.
    drag({0, 130}, {0, -5}, 4);
    EXPECT_FLOAT_EQ(scrolled(few), 0);
    EXPECT_EQ(clicked, 0);
    few->object().destroyNow();

    const Ref<ScrollView> many = list(30);
    many->setEnabled(false);
    drag({0, 100}, {0, -5}, 4);
    EXPECT_FLOAT_EQ(scrolled(many), 0);
    many->setEnabled(true);
    // A disabled DragScroll on a row keeps drags that begin there from the view. The drag from 60
    // begins on row 1, which has none, and scrolls.
    many->object().find("0")->add<DragScroll>()->setEnabled(false);
    drag({0, 120}, {0, 5}, 4);
    EXPECT_FLOAT_EQ(scrolled(many), 0);
    drag({0, 60}, {0, 5}, 4);
    EXPECT_GT(scrolled(many), 0);
}

TEST_F(ScrollTest, CodeMovesItExactly) {
    const Ref<ScrollView> view = list(20);
    int moves = 0, ended = 0;
    view->panel()->clipMoved.connect([&] { ++moves; });
    view->moveBy({0, 35});
    EXPECT_FLOAT_EQ(scrolled(view), 35);
    EXPECT_EQ(moves, 1);
    view->springTo({0, 400}, 8, [&] { ++ended; });
    frames(5);
    EXPECT_GT(scrolled(view), 35);
    EXPECT_EQ(ended, 0);
    frames(60);
    // Compared without tolerance: the spring has to land on its target, not just near it, before
    // it reports its end.
    EXPECT_EQ(scrolled(view), 400);
    EXPECT_FLOAT_EQ(view->panel()->clipOffset().y, -400);
    EXPECT_EQ(ended, 1);

    view->springTo({0, 0}, 8, [&] { ++ended; });
    frames(3);
    // A touch cancels the spring. The list stays well short of the top, and the callback is not
    // called for a move that did not finish.
    drag({0, -50}, {0, 5}, 5, 10);  // the player takes over
    frames(60);
    EXPECT_GT(scrolled(view), 100);
    EXPECT_EQ(ended, 1);
    view->reset();
    EXPECT_FLOAT_EQ(scrolled(view), 0);
}

TEST_F(ScrollTest, TheWheelScrollsTheNearestViewThatCanAndStopsAtTheEnd) {
    const Ref<ScrollView> view = list(20);
    touches().scroll(pixel({0, 0}), -1);
    frames(120);
    // One notch is a quarter of the 300 units in view, 75.
    EXPECT_NEAR(scrolled(view), 75, 4);  // a quarter of the view
    float lowest = 0;
    // Five notches back are far more than the 75 units available. The view must stop at the
    // beginning without the overshoot that a finger gets, hence the lowest position is tracked.
    touches().scroll(pixel({0, 0}), 5);
    for (int i = 0; i < 60; ++i) {
        frames(1);
        lowest = std::min(lowest, scrolled(view));
    }
    EXPECT_NEAR(lowest, 0, 0.1f);
}

TEST_F(ScrollTest, ADragGoesToTheViewThatMovesItsWay) {
    const Ref<ScrollView> outer = list(20);
    const Ref<Object> strip = make(R"({"at": [0, 60], "Panel": {"clips": true, "clipSize": [400, 60]},
        "ScrollView": {"direction": "Horizontal"},
        "children": [{"at": [400, 0], "Sprite": {"name": "a", "width": 1200}, "Button": {}}]})",
                                   &outer->object());
    // Starts on the strip, which lies within the outer list. The mostly sideways movement belongs
    // to the strip, the mostly upright one below to the list.
    drag({0, 60}, {-10, 1}, 10, 10);
    EXPECT_LT(strip->position().x, -50);
    EXPECT_FLOAT_EQ(scrolled(outer), 0);
    const float across = strip->position().x;
    drag({0, 60}, {1, 10}, 10, 10);
    EXPECT_FLOAT_EQ(strip->position().x, across);
    EXPECT_GT(scrolled(outer), 50);
}

TEST_F(ScrollTest, AnotherObjectHandsItsDragsToTheView) {
    const Ref<ScrollView> view = list(100);
    // Lies outside the view, which is 400 wide and so ends at -200. Without a scrollView its drags
    // move nothing. With one set, they scroll, glide and stop the view as a touch on the view
    // would.
    const Ref<Object> handle = make(R"({"at": [-400, 0], "BoxCollider": {}, "DragScroll": {}})");
    drag({-400, 0}, {0, 5}, 6, 10);
    EXPECT_FLOAT_EQ(scrolled(view), 0);
    handle->get<DragScroll>()->scrollView = view;
    drag({-400, 0}, {0, 10}, 10);
    const float released = scrolled(view);
    EXPECT_GE(released, 100);
    frames(10);
    EXPECT_GT(scrolled(view), released);
    touches().press(pixel({-400, 0}));  // and stops it, too
    frames(1);
    const float stopped = scrolled(view);
    frames(10);
    EXPECT_FLOAT_EQ(scrolled(view), stopped);
}

TEST_F(ScrollTest, AViewHiddenInTheMiddleOfADragComesBackToItsEnd) {
    const Ref<ScrollView> view = list(20);
    touches().press(pixel({0, 100}));
    touches().move(pixel({0, 0}));
    frames(1);
    EXPECT_LT(scrolled(view), -20);
    view->object().setActive(false);
    // The finger lets go while the view is hidden. The view still has to return from beyond its
    // end once it is shown again.
    touches().release(pixel({0, 0}));
    frames(1);
    view->object().setActive(true);
    frames(60);
    EXPECT_NEAR(scrolled(view), 0, 0.01f);
}

// A list that shows any number of entries with a few rows: it moves rows that have left to the other end.
TEST_F(ScrollTest, AListThatRecyclesItsRowsScrollsAsIfAllOfThemWereThere) {
    const Ref<ScrollView> view = list(7);
    std::vector<Ref<Object>> rows;
    for (int i = 0; i < 7; ++i) rows.push_back(view->object().find(std::to_string(i)));
    int first = 0;
    // Entry n is shown by row n % 7, so entry first + 7 takes over the row of entry first. A row
    // moves down once its top is over 90 above the visible edge, and back up once the first top is
    // less than 30 above it. Seven rows are 420 units for a view of 300, which leaves 30 to 90
    // units to spare at either end.
    view->panel()->clipMoved.connect([&] {
        const auto top = [&](int index) { return 150 - 60.f * static_cast<float>(index); };
        const float shown = view->panel()->clipArea().top();
        const auto put = [&](int index) {
            rows[index % 7]->setPosition({0, top(index) - 30, 0});
            // The content's extent moved with the row, so the view has to measure again or it
            // would hold the finger back at the old end.
            view->recompute();
        };
        for (; first + 7 < 1000 && top(first) > shown + 90; ++first) put(first + 7);
        for (; first > 0 && top(first) < shown + 30; --first) put(first - 1);
    });
    drag({0, -100}, {0, 100}, 3, 10);
    EXPECT_FLOAT_EQ(scrolled(view), 300);
    // 220 drags of 280 units are 61600, more than the 59700 there are, so the list surely reaches
    // its end.
    for (int i = 0; i < 220; ++i) drag({0, -140}, {0, 140}, 2);
    frames(120);
    // The last seven of 1000 entries begin at 993.
    EXPECT_EQ(first, 993);
    EXPECT_NEAR(scrolled(view), 60 * 1000 - 300, 0.1f);
}

TEST_F(ScrollTest, AScrollBarShowsTheViewAndMovesIt) {
    const Ref<ScrollView> view = list(20);
    EXPECT_FLOAT_EQ(bar->barSize(), 0.25f);
    EXPECT_FLOAT_EQ(bar->value(), 0);
    view->setShare({0, 0.5f});
    EXPECT_NEAR(bar->value(), 0.5f, 0.001f);
    view->reset();
    // The thumb is 80 of 320 units long.
    drag({210, 140}, {0, -12}, 10);
    // The thumb can travel 320 - 80 = 240 units. Ten steps of 12 are half of that, and half of the
    // 900 units to scroll is 450.
    EXPECT_NEAR(scrolled(view), 450, 1);
    // The three rows left fit into the view, so the bar fills its whole length.
    for (int i = 3; i < 20; ++i) view->object().find(std::to_string(i))->setActive(false);
    view->reset();
    EXPECT_FLOAT_EQ(bar->barSize(), 1);
}

TEST_F(ScrollTest, ACarouselWrapsRoundAndComesToRestOnAChild) {
    const Ref<Object> strip = make(R"({"Panel": {"clips": true, "clipSize": [400, 200]},
        "ScrollView": {"direction": "Horizontal"}, "children": [
        {"name": "Items", "WrapGrid": {"itemSize": 400}, "CentreOnChild": {}, "children": [
            {"name": "0", "Sprite": {"width": 400}}, {"name": "1", "Sprite": {"width": 400}},
            {"name": "2", "Sprite": {"width": 400}}]}]})");
    const Ref<CentreOnChild> centre = strip->find("Items")->get<CentreOnChild>();
    std::string rests;
    centre->onCentred.set([&] { rests += centre->centred()->name(); });
    const auto inTheMiddle = [&](const char* name) {
        // Multiplying by 360 turns a world position into units, so the tolerance is a hundredth of
        // a unit.
        return std::abs(strip->find(std::string("Items/") + name)->worldPosition().x * 360) < 0.01f;
    };
    frames(1);
    EXPECT_TRUE(inTheMiddle("0"));
    // Going from "2" on to "0" makes the grid wrap round.
    for (const char* next : {"1", "2", "0"}) {
        centre->centreOn(strip->find(std::string("Items/") + next));
        frames(90);
        EXPECT_TRUE(inTheMiddle(next));
    }
    drag({0, 0}, {20, 0}, 8);  // a flick to the right brings the one before the first
    frames(90);
    EXPECT_TRUE(inTheMiddle("2"));
    // 40 units followed by a rest are too little to change the page. "2" is centred once more and
    // reported again, hence the double 2 in "12022".
    drag({0, 0}, {-5, 0}, 8, 10);  // a small push falls back
    frames(90);
    EXPECT_EQ(rests, "12022");
}

TEST_F(ScrollTest, AGridLaysOutWhatIsShown) {
    const Ref<Object> grid = make(R"({"Grid": {"cell": [50, 40], "perRow": 2, "pivot": "Top"}, "children": [
        {"name": "a"}, {"name": "b"}, {"name": "c"}, {"name": "d"}]})");
    const auto places = [&] {
        std::string out;
        for (const Ref<Object>& child : grid->children())
            if (child->activeSelf())
                out += child->name() + std::to_string(static_cast<int>(child->position().x)) + "," +
                       std::to_string(static_cast<int>(child->position().y)) + " ";
        return out;
    };
    // Two cells of 50 to a row, centred below the pivot, put the columns at -25 and 25. The second
    // row lies 40 lower.
    EXPECT_EQ(places(), "a-25,0 b25,0 c-25,-40 d25,-40 ");
    grid->find("a")->destroy();  // counts no more, though it lives until the end of the frame
    grid->find("b")->setActive(false);
    grid->get<Grid>()->arrange();
    // Searched for as a part of the text, because "a" is still among the children and would be
    // listed before them.
    EXPECT_NE(places().find("c-25,0 d25,0 "), std::string::npos);
    grid->setActive(false);
    // Shown while the grid is hidden, so the grid has to arrange itself again when it comes back.
    grid->find("b")->setActive(true);
    grid->setActive(true);
    frames(1);
    EXPECT_EQ(places(), "b-25,0 c25,0 d-25,-40 ");
}

class Card : public DragItem {
    FIELDS(Card, DragItem)
public:
    void OnDragDropStart() override { steps += "start "; }
    // Hands on the sideways part alone, so the card keeps its height whatever the finger does.
    void OnDragDropMove(Vec2 delta) override { DragItem::OnDragDropMove({delta.x, 0}); }
    void OnDragDropEnd(Ref<Object>) override { steps += "end "; }
    std::string steps;
};
COMPONENT(Card)

TEST_F(ScrollTest, ADraggedItemFollowsOneFingerThroughItsSteps) {
    const Ref<Card> card = make(R"({"Sprite": {"width": 80}, "BoxCollider": {}, "Card": {}})")->get<Card>();
    const Ref<Object> slot = world.make("slot", root);
    slot->setPosition({150, 0, 0});
    slot->add<BoxCollider>();
    std::string met;
    card->onOverlap = [&](Ref<Object> other) {
        // Notes a name just when it differs from the last one, so repeated reports of the same
        // overlap count once.
        if (!met.ends_with(other->name())) met += other->name();
    };
    touches().press(pixel({0, 0}));
    frames(2);
    EXPECT_TRUE(card->isPressed());
    // A second finger on the card must neither start a drag nor move it while the first one holds
    // it.
    touches().press(pixel({10, 0}), 1);
    touches().move(pixel({0, 80}), 1);
    frames(2);
    EXPECT_FALSE(card->isDragging());
    touches().move(pixel({50, 30}));
    frames(2);
    EXPECT_EQ(card->object().position(), (Vec3{50, 0, 0}));
    EXPECT_EQ(met, "");
    touches().move(pixel({70, 30}));
    frames(2);
    EXPECT_EQ(met, "slot");
    touches().release(pixel({70, 30}));
    frames(1);
    EXPECT_EQ(card->steps, "start end ");

    touches().press(pixel({70, 0}));
    touches().move(pixel({90, 0}));
    frames(1);
    // Ends the drag while the finger is still down. The card stays at 90 although the finger goes
    // on to 200, and letting go adds no second "end".
    card->stopDragging();
    touches().move(pixel({200, 0}));
    frames(1);
    EXPECT_EQ(card->object().position().x, 90);
    touches().release(pixel({200, 0}));
    frames(1);
    EXPECT_EQ(card->steps, "start end start end ");

    touches().press(pixel({90, 0}));
    touches().move(pixel({110, 0}));
    frames(1);
    // Hiding the card in the middle of a drag ends it properly, before any further frame.
    hide(card);
    EXPECT_EQ(card->steps, "start end start end start end ");
}

TEST_F(ScrollTest, ADragItemMindsItsRestriction) {
    const Ref<Card> card = make(R"({"BoxCollider": {}, "Card": {"holdTime": 0.3}})")->get<Card>();
    // Makes one try from a fresh position and tells whether the drag had begun before the finger
    // let go. The restriction is set first, as it is judged during the touch.
    const auto begins = [&](DragRestriction restriction, Vec2 way, int wait = 0) {
        card->restriction = restriction;
        card->object().setPosition({});
        touches().press(pixel({0, 0}));
        frames(1 + wait);
        touches().move(pixel(way));
        frames(1);
        const bool dragging = card->isDragging();
        touches().release(pixel(way));
        frames(1);
        EXPECT_FALSE(card->isDragging());
        return dragging;
    };
    EXPECT_TRUE(begins(DragRestriction::Horizontal, {30, 10}));
    EXPECT_FALSE(begins(DragRestriction::Horizontal, {10, 30}));
    EXPECT_TRUE(begins(DragRestriction::Vertical, {10, 30}));
    EXPECT_FALSE(begins(DragRestriction::PressAndHold, {30, 0}));
    // 20 more frames are a third of a second, longer than the 0.3 that holdTime asks for. The last
    // case shows that holding is enough without any movement.
    EXPECT_TRUE(begins(DragRestriction::PressAndHold, {30, 0}, 20));
    EXPECT_TRUE(begins(DragRestriction::PressAndHold, {}, 20));
}

TEST_F(ScrollTest, AMapCameraStaysOverItsMap) {
    const Ref<Object> camera = world.make("MapCamera", root);
    camera->add<Camera>()->size = 1;
    camera->get<Camera>()->depth = 1;
    const Ref<MapCamera> drags = camera->add<MapCamera>();
    const Ref<Object> map = make(R"({"Sprite": {"width": 2280, "height": 1000}, "BoxCollider": {}, "MapDrag": {}})");
    map->get<MapDrag>()->camera = drags;
    drags->map = map;
    drag({0, 0}, {-10, 5}, 10, 10);
    // The camera goes against the finger, so that the map seems to follow it: -100 and 50 become
    // 100 and -50.
    EXPECT_EQ(camera->position(), (Vec3{100, -50, 0}));
    drag({0, 0}, {-50, 0}, 10, 10);
    // The camera shows 1280 of the map's 2280 units, so it may go (2280 - 1280) / 2 = 500 from the
    // middle. The drag asks for 600.
    EXPECT_NEAR(camera->position().x, 500, 0.01f);
    drag({0, 0}, {10, 0}, 10);
    const float released = camera->position().x;
    frames(60);
    EXPECT_LT(camera->position().x, released - 50);
    // Twice the size shows 2560 units, more than the map is wide, so the camera is put in the
    // middle.
    camera->get<Camera>()->size = 2;  // it shows more than there is
    drags->constrain();
    EXPECT_NEAR(camera->position().x, 0, 0.01f);
}

TEST_F(ScrollTest, AnAnchorKeepsToTheEdgeOfEveryScreen) {
    const Ref<Object> back = make(R"({"Anchor": {"side": "TopLeft", "offset": [40, -30]}})");
    EXPECT_NEAR(back->position().x, -600, 0.01f);
    world.part<Screen>().setSize(1600, 720);
    // The left edge moves from -640 to -800 and the offset of 40 stays, which gives -760. No frame
    // is stepped, so the anchor follows the change of size at once.
    EXPECT_NEAR(back->position().x, -760, 0.01f);
    EXPECT_NEAR(back->position().y, 330, 0.01f);
}

}  // namespace
