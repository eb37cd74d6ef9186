/*
 * Checks two families of recycling lists in a running game: CUIListView, and ListView with its
 * grid and stacked kinds. The first fixture fills rows through a callback that counts its calls;
 * the second reads back which data indexes sit on active items. Tests set data, move the list by
 * finger, bar or jump, let time run until it rests, then compare distances and positions with sums
 * that follow from the cell sizes. Moving on makes the distance negative in CUIListView and
 * positive in the other lists.
 */
#include <numeric>

#include "engine/widgets/scroll_view.h"
#include "game/ui/widgets/lists/list_view.h"
#include "game/ui/widgets/lists/ui_list_view.h"
#include "tests/ui/widgets/widgets_fixture.h"

namespace zorvane {
namespace {

using engine::Button;
using engine::Object;
using engine::Ref;
using engine::Vec3;

std::vector<int> numbers(int count) {
    std::vector<int> all(count);
    std::iota(all.begin(), all.end(), 0);
    return all;
}

// 600 x 400, with three rows of 200 x 100 to a line.
class RecyclingList : public WidgetsTest {
protected:
    RecyclingList() {
        frame->width = 600;
        // The cell is item plus gap: 180 + 20 across and 90 + 10 down.
        frame->gap = {20, 10};
        frame->item = {180, 90};
        frame->created();
        list.m_ItemList = &frame->object();
    }

    void show(int count, CUIListView::Scroll scroll = CUIListView::Scroll::ToStart) {
        const auto fill = [this](Button& row, int number) {
            // A row must be switched on before it is filled. Each call is counted, so a test can
            // tell how many rows were written anew.
            EXPECT_TRUE(row.object().activeInScene());
            ++fills;
            setCaption(&row, "row " + std::to_string(number));
            // The number is captured by value, because the same row object later carries other
            // entries.
            row.onClick.set([this, number] { clicked(number); });
        };
        list.Show<Button>("UI/SmallButton", numbers(count), fill, scroll);
    }

    // Every entry whose line is in the view has an object that says so.
    void expectFilledView(int count) {
        const int firstLine = std::max(0, static_cast<int>(-list.GetDistance() / 100));
        for (int i = firstLine * 3; i < std::min(count, (firstLine + 5) * 3); ++i) {
            ASSERT_TRUE(list.GetItem(i)) << i;
            EXPECT_EQ(list.GetItem(i)->position(), (Vec3{(i % 3 - 1) * 200.f, 150 - 100.f * (i / 3), 0}));
            EXPECT_EQ(player.textOf("View/" + std::to_string(i)), "row " + std::to_string(i));
        }
    }

    Ref<ListFrame> frame = place<ListFrame>("UI/List");
    CUIListView list;
    int fills = 0;
    engine::Action<int> clicked;
};

TEST_F(RecyclingList, WhatFitsStandsStill) {
    show(7);
    // Four lines fill the view and two more are in reserve: 6 x 3 = 18 objects, of which 7 have
    // data.
    EXPECT_EQ(list.GetList().size(), 18u);
    EXPECT_EQ(fills, 7);
    EXPECT_FALSE(list.GetItem(7)->activeSelf());
    EXPECT_EQ(list.GetContentsSize(), 290);
    // The contents of 290 are lower than the view's 400, so neither the focus nor the drag may
    // move them.
    list.SetFocus(6, false);
    player.drag("View/4", {0, 150});
    EXPECT_EQ(list.GetDistance(), 0);
    expectFilledView(7);
    list.Refresh(true);
    EXPECT_FALSE(frame->View->isEnabled());
}

TEST_F(RecyclingList, DragsJumpsAndTheBarMakeNoObject) {
    show(10'000);
    const size_t objects = engine::world().objectCount();
    player.drag("View/10", {0, 300});
    player.seconds(3);
    EXPECT_LT(list.GetDistance(), -300);
    expectFilledView(10'000);

    fills = 0;
    list.SetFocus(9'999, false);
    // 10,000 entries make 3334 lines. The six lines of objects now cover 3328 to 3333, that is
    // entries 9984 to 9999, so the jump fills 16 rows and none of those it passes. The distance is
    // 333,400 less the view's 400.
    EXPECT_EQ(fills, 16);
    EXPECT_EQ(list.GetDistance(), -333'000);
    EXPECT_FLOAT_EQ(frame->Bar->value(), 1);
    expectFilledView(10'000);
    player.drag("View/9993", {0, -300});
    player.seconds(3);
    expectFilledView(10'000);

    player.touch("List/Bar");
    // A touch in the middle of the bar goes to half of 333,000. One pixel of the bar stands for
    // hundreds of units, so the match is loose.
    EXPECT_NEAR(list.GetDistance(), -166'500, 2000);
    expectFilledView(10'000);
    EXPECT_EQ(engine::world().objectCount(), objects);
}

TEST_F(RecyclingList, ASpringEndsWithTheLineInTheMiddle) {
    show(300);
    int ends = 0;
    list.OnScrollMoveEnd = [&] { ++ends; };
    list.SetFocus(150, true);
    player.seconds(3);
    EXPECT_NEAR(list.GetDistance(), -4800, 0.1);
    EXPECT_EQ(ends, 1);
}

TEST_F(RecyclingList, ShrunkDataShowWhatIsLeftOnTheSameObjects) {
    show(300);
    const Ref<Object> row = list.GetItem(0);
    list.SetFocus(250, false);
    show(30, CUIListView::Scroll::Stay);
    // Thirty entries make 10 lines, so the old place is cut back to the new end: 1000 - 400 = 600.
    EXPECT_EQ(list.GetDistance(), -600);
    expectFilledView(30);
    show(4);
    expectFilledView(4);
    EXPECT_TRUE(row);
    show(0);
    EXPECT_FALSE(player.shown("View/0"));
}

TEST_F(RecyclingList, ATapMayRebuildTheList) {
    show(30);
    // This runs inside the click of a row that belongs to the list being cleared, so the rebuild
    // happens while that row's handler is still at work.
    clicked = [this](int number) {
        list.Clear();
        show(number);
    };
    player.touch("View/5");
    expectFilledView(5);
    EXPECT_FALSE(player.shown("View/5"));
}

TEST_F(RecyclingList, AMeasuredTemplateMayBeLargerThanTheViewAndGoAtOnce) {
    // Without a given size the template's sprite is measured. One item of 2000 more than fills the
    // view, so a line holds one, and one line plus two in reserve make 3 objects.
    frame->item = {};
    list.m_Item = engine::instantiate("UI/SmallButton", &frame->object());
    list.m_Item->get<engine::Sprite>()->setSize(2000, 2000);
    list.OnGetItemCount = [] { return 9; };
    list.Init();
    list.m_Item->destroyNow();
    EXPECT_EQ(list.GetList().size(), 3u);
    EXPECT_TRUE(list.GetItem(0)->activeSelf());
}

class OwnList : public WidgetsTest {
protected:
    static constexpr ListProperties kColumn{
        .max_lineCount = 5, .listHeight = 300, .itemWidth = 170, .itemHeight = 100, .itemTopPosition = 100};

    template <class Kind>
    Ref<Kind> make(const ListProperties& properties, std::vector<ListItemData> records) {
        const Ref<Kind> list = windows().mWindowParent()->addChild("Own")->add<Kind>();
        // The word template is needed because the type of list depends on Kind.
        list->template Show<ListItem>("UI/SmallButton", properties, std::move(records));
        return list;
    }
    static std::vector<ListItemData> records(int count) { return std::vector<ListItemData>(count); }
    static std::vector<int> shown(const ListView& list) {
        std::vector<int> indexes;
        // Items out of use are switched off but stay in the list, so they are left out here.
        for (const auto& item : list.GetItems())
            if (item->object().activeSelf()) indexes.push_back(item->GetData()->index);
        return indexes;
    }
};

TEST_F(OwnList, TellsATapFromAHoldAndADrag) {
    const auto list = make<ListView>(kColumn, records(20));
    std::string told;
    list->onItemClicked = [&](auto item) { told += "click " + std::to_string(item->GetData()->index) + ";"; };
    list->onItemLongPressStart = [&](auto) { told += "start;"; };
    list->onItemLongPressed = [&](auto) { told += "long;"; };
    list->onMoveStart = [&](float) { told += "move;"; };
    player.touch("ListItem1");
    player.hold("ListItem1", 0.3f);
    player.hold("ListItem1", 1.5f);
    player.drag("ListItem1", {0, 20});
    // The tap gives only a click. Both holds give a start, only the one of 1.5 seconds goes on to
    // a long press, and neither ends in a click.
    EXPECT_EQ(told, "click 1;start;start;long;move;");
}

TEST_F(OwnList, SpringsBackToItsEnds) {
    const auto list = make<ListView>(kColumn, records(20));
    player.drag("ListItem0", {0, -100});
    EXPECT_LT(list->GetTotalDistance(), -20);
    player.seconds(3);
    EXPECT_EQ(list->GetTotalDistance(), 0);
    list->MoveToDistance(5000);
    player.seconds(3);
    // The end is 20 x 100 less the height of 300. Row 19 then stands at 100 - 1900 + 1700 = -100.
    EXPECT_EQ(list->GetTotalDistance(), 1700);
    EXPECT_EQ(shown(*list), (std::vector{15, 16, 17, 18, 19}));
    EXPECT_NEAR(list->GetItem(19)->object().position().y, -100, 0.1);
}

TEST_F(OwnList, RemovingRenumbersAndKeepsThePlaceAlsoSideways) {
    const auto list =
        make<ListView>({.isVertical = false, .max_lineCount = 4, .listWidth = 300, .itemWidth = 100}, records(20));
    list->MoveToDistance(-550);
    const ListItemDataPtr seventh = list->GetItemData(7);
    list->RemoveItemDataAt(2);
    player.seconds(1);
    EXPECT_NEAR(list->GetTotalDistance(), 550, 1);
    // 19 entries are left: 1900 - 300 = 1600. The data object that was number 7 is now number 6.
    EXPECT_EQ(list->GetLimitDistance(), 1600);
    EXPECT_EQ(shown(*list), (std::vector{5, 6, 7, 8}));
    EXPECT_EQ(list->GetItem(6)->GetData(), seventh);
}

TEST_F(OwnList, AGridRecyclesWholeLines) {
    const auto list = make<GridListView>(
        {.max_lineCount = 3, .listHeight = 150, .itemWidth = 170, .itemHeight = 100, .max_gridCount = 4}, records(14));
    list->MoveToDistance(250);
    player.seconds(1);
    EXPECT_EQ(shown(*list), (std::vector{4, 5, 6, 7, 8, 9, 10, 11, 12, 13}));
    EXPECT_EQ(list->GetItem(13)->object().position().x, 170);
    player.drag("ListItem8", {0, -300});
    player.seconds(3);
    EXPECT_EQ(shown(*list), numbers(12));
    EXPECT_EQ(list->GetItem(3)->object().position().x, 510);
}

TEST_F(OwnList, StackedRowsStayEdgeToEdgeWhileTheyAreRecycled) {
    std::vector<ListItemData> sized = records(30);
    for (size_t i = 0; i < sized.size(); ++i) sized[i].size = std::array{40.f, 60.f, 100.f}[i % 3];
    const auto list = make<StackListView>({.max_lineCount = 6, .listHeight = 120}, sized);
    // Each three rows take 40 + 60 + 100 = 200, so 30 rows take 2000, less the height of 120.
    EXPECT_EQ(list->GetLimitDistance(), 1880);
    list->MoveToDistance(500);
    // Row 7 spans 440 to 500 and still counts as the top one when its lower edge is exactly at the
    // distance.
    EXPECT_EQ(list->topIndex, 7);
    EXPECT_NEAR(list->GetItem(9)->object().position().y, -100, 0.2);  // 600 below the first row
    list->RefreshDatas({});
    player.seconds(1);
    EXPECT_TRUE(shown(*list).empty());
}

}  // namespace
}  // namespace zorvane
