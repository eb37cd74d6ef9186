#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/objects/callbacks.h"
#include "engine/objects/object.h"

namespace engine {
class Label;
class Panel;
class ScrollBar;
class ScrollView;
}  // namespace engine

namespace zorvane {

// The place of a list in a layout; the template "UI/List" carries it. It sizes the view and puts the bar beside it.
class ListFrame : public engine::Component {
    FIELDS(ListFrame, engine::Component, width, height, horizontal, gap, item, centres, ifEmpty, View, Bar,
           NothingListed)
public:
    void created() override;
    void tellEmptiness(bool isEmpty);

    float width = 400;
    float height = 400;
    bool horizontal = false;
    engine::Vec2 gap{8, 8};  // between rows
    engine::Vec2 item;       // the size of a row; zero: as large as its template
    bool centres = false;    // rows that need no scrolling stand in the middle
    std::string ifEmpty;     // the key of the text that stands in the place of rows
    engine::Ref<engine::ScrollView> View;
    engine::Ref<engine::ScrollBar> Bar;
    engine::Ref<engine::Label> NothingListed;
};

struct CListViewItem {
    int m_Index = 0;
    engine::Ref<engine::Object> m_GameObject;
};

// Any number of entries on a handful of objects: a line that scrolls out on one side comes back on the other, filled
// anew. It is a field of its screen, and finds the object of the layout that bears the field's name.
//
//     _ListView.Show<MailRow>("MailRow", mails, [this](MailRow& row, const UserPost& mail) { row.SetData(mail); });
class CUIListView {
    FIELDS(CUIListView, void, m_ItemList, m_Item, m_AddRowORColumn, m_ItemPadding, m_Scrollbar, m_ItemSize)
public:
    enum class Scroll { ToStart, Stay };

    CUIListView() = default;
    CUIListView(const CUIListView&) = delete;
    CUIListView& operator=(const CUIListView&) = delete;

    // Shows the items, each on the component `Row` of a copy of the template. `fill` takes the row, the item and, if it
    // likes, the index. The list keeps the items; its objects stay as long as template and view are the same.
    template <class Row, class Item, class Fill>
    void Show(std::string_view rowTemplate, std::vector<Item> items, Fill fill, Scroll scroll = Scroll::ToStart) {
        OnGetItemCount = [count = static_cast<int>(items.size())] { return count; };
        OnUpdateItem = [items = std::move(items), fill = std::move(fill)](int index, engine::Ref<engine::Object> slot) {
            const engine::Ref<Row> row = slot->get<Row>();
            if constexpr (std::is_invocable_v<const Fill&, Row&, const Item&, int>)
                fill(*row, items.at(index), index);
            else
                fill(*row, items.at(index));
        };
        showOn(rowTemplate, scroll);
    }

    engine::Ref<engine::Object> m_ItemList;  // the scroll view is on it or below it
    engine::Ref<engine::Object> m_Item;      // copied inside `Init`
    int m_AddRowORColumn = 2;                // lines beyond those in sight
    engine::Vec2 m_ItemPadding;              // these three may come from the list's frame
    engine::Ref<engine::ScrollBar> m_Scrollbar;
    engine::Vec2 m_ItemSize;  // zero: the template is measured

    engine::Action<int, engine::Ref<engine::Object>> OnUpdateItem;  // the object is active by then
    std::function<int()> OnGetItemCount;
    engine::Action<> OnScrollMoveEnd;                                          // of a focus with a spring
    engine::Action<CListViewItem&, engine::Ref<engine::Object>> OnCreateItem;  // in place of the copy; with the parent
    engine::Action<CListViewItem&> OnDestoryItem;

    void Init();
    void Clear();
    void Reset();  // filled anew, at the start
    // Filled anew where it stands, or at the end of what is left. With `_emptyMoveRect`, what fits cannot be dragged.
    void Refresh(bool _emptyMoveRect = true);
    int AutoSetPanelDepth();

    // Brings the beginning of the entry's line to the middle of the view, as far as the content allows.
    void SetFocus(int index, bool isSpring);
    void SetDistance(float _distance);
    float GetDistance() const;
    void RepositionScrollView();
    void ResetClipingPosition() { RepositionScrollView(); }
    float GetContentsSize() const;

    const std::deque<CListViewItem>& GetList() const { return m_listItem; }  // the first entry first
    engine::Ref<engine::Object> GetItem(int index) const;                    // none while no object shows it
    int GetViewLastIndex() const { return m_listItem.empty() ? 0 : m_listItem.back().m_Index; }
    engine::Ref<engine::Object> GetViewLastData() const;

    void IsEnableScrollViewMove(bool isEnable);
    void OnScrollViewChange(engine::Action<> _msg);  // the finger has let go
    void OnScrollItemEnd(engine::Action<> _msg);     // the list has come to rest
    void SetUIScrollView(engine::Ref<engine::ScrollView> inScrollView) { m_ScrollView = inScrollView; }
    engine::Ref<engine::Object> PANEL() const;
    float OFFSET_Y() const;
    float TOTAL_ITEM_WIDTH() const { return m_TotalItemSize.x; }
    float TOTAL_ITEM_HEIGHT() const { return m_TotalItemSize.y; }

private:
    void showOn(std::string_view rowTemplate, Scroll scroll);
    bool findView();
    void measure();

    // Lengths along the way that the list scrolls count from the start of the content.
    int count() const { return OnGetItemCount ? OnGetItemCount() : 0; }
    int perLine() const { return m_bHorizontal ? m_rowCount : m_columnCount; }
    int slotLines() const { return m_bHorizontal ? m_columnCount : m_rowCount; }
    int lineCount() const { return (count() + perLine() - 1) / perLine(); }
    float along(engine::Vec2 size) const { return m_bHorizontal ? size.x : size.y; }
    float pitch() const { return along(m_TotalItemSize); }
    float farthest() const;
    float scrolled() const { return m_bHorizontal ? GetDistance() : -GetDistance(); }
    engine::Vec2 panelPlaceAt(float scrolled) const;
    engine::Vec3 placeOf(int index) const;
    int firstLineInReach() const;

    void tellContent();
    void recycle();
    void fillFrom(int firstLine);
    void fill(size_t slot, int index);

    engine::Ref<engine::ScrollView> m_ScrollView;
    engine::Ref<engine::Panel> m_Panel;
    std::deque<CListViewItem> m_listItem;
    engine::Vec2 m_TotalItemSize{1, 1};
    engine::Rect m_view;                    // when the list stands at its start
    int m_rowCount = 1, m_columnCount = 1;  // of objects, with the lines beyond those in sight
    int m_MaxItemCount = 0;
    bool m_bHorizontal = false;
    bool m_centres = false;
    bool m_isMeasured = false;  // `m_ItemSize` is that of the last template
    bool m_isJumping = false;   // all objects are filled afterwards
    std::string m_rowTemplate;
    std::shared_ptr<CUIListView*> m_self;  // lets the panel's calls end with the list
};

}  // namespace zorvane
