/*
 * Lists records of any number on a fixed set of row objects inside a scroll view. Showing a
 * template finds the view, measures the rows, makes enough of them to cover the view, and fills
 * them from the first record. When the panel moves, rows that have left at one end are filled
 * again for the other. Slots stand in record order, one index apart, and recycling and lookup rely
 * on that. Places are computed from the view as it lies unscrolled. The frame component sizes the
 * view and its bar and supplies sizes the list was not given.
 */
#include "game/ui/widgets/lists/ui_list_view.h"

#include "engine/base/numbers.h"
#include "engine/layouts/template.h"
#include "engine/widgets/label.h"
#include "engine/widgets/scroll_view.h"
#include "game/tables/ui_text.h"

namespace zorvane {

using engine::Object;
using engine::Rect;
using engine::Ref;
using engine::Vec2;

COMPONENT(ListFrame)

namespace {

constexpr float kBarThickness = 10;
constexpr float kSoftEdge = 4;
constexpr float kMessageMargin = 16, kMessageHeight = 64;
constexpr float kSpringStrength = 8;

// At least 1, so a row larger than the room still gets a line. It rounds to the nearest: 500 of
// room at a pitch of 120 is 4.17, so 4.
int fitting(float room, float pitch) { return std::max(1, engine::toInt(std::round(room / pitch))); }

// Taking the clip offset away gives the same area wherever the list is scrolled. Rounding lets
// `showOn` compare it exactly with the one kept from `measure`.
Rect viewAtStart(const engine::Panel& panel) {
    const Rect clip = panel.clipArea();
    return {std::round(clip.x - panel.clipOffset().x), std::round(clip.y - panel.clipOffset().y), clip.width,
            clip.height};
}

}  // namespace

void ListFrame::created() {
    View->setDirection(horizontal ? engine::ScrollDirection::Horizontal : engine::ScrollDirection::Vertical);
    View->panel()->setClip({}, {width, height});
    View->panel()->setSoftness(horizontal ? Vec2{kSoftEdge, 0} : Vec2{0, kSoftEdge});
    if (NothingListed) NothingListed->setSize(width - 2 * kMessageMargin, kMessageHeight);
    if (!Bar) return;
    Bar->setSize(horizontal ? width : kBarThickness, horizontal ? kBarThickness : height);
    // The bar touches the edge from outside: with a width of 400 its centre is at 205 and it
    // covers 200 to 210.
    Bar->object().setPosition(horizontal ? engine::Vec3{0, -(height + kBarThickness) / 2, 0}
                                         : engine::Vec3{(width + kBarThickness) / 2, 0, 0});
}

void ListFrame::tellEmptiness(bool isEmpty) {
    setText(NothingListed, isEmpty && !ifEmpty.empty() ? GetUIText(ifEmpty) : "");
}

// Rows are kept while the template and the view are the same. Anything else builds them anew, from
// an instance that lives just long enough to be copied.
void CUIListView::showOn(std::string_view rowTemplate, Scroll scroll) {
    const bool hasRows = !m_listItem.empty() && m_listItem.front().m_GameObject;
    if (hasRows && rowTemplate == m_rowTemplate && m_view == viewAtStart(*m_Panel)) {
        AutoSetPanelDepth();
        IsEnableScrollViewMove(true);
        return scroll == Scroll::Stay ? Refresh(false) : Reset();
    }
    if (!m_ItemList) return;
    // A size measured from the last template must not be used for this one; a size that was set
    // stays.
    if (std::exchange(m_isMeasured, false)) m_ItemSize = {};
    m_Item = engine::instantiate(rowTemplate, m_ItemList);
    if (!m_Item) engine::logError("There is no row called " + std::string(rowTemplate));
    Init();
    // Set after `Init`, whose `Clear` empties it.
    m_rowTemplate = rowTemplate;
    if (m_Item) m_Item->destroyNow();
}

void CUIListView::Init() {
    Clear();
    if (!m_Item || !findView()) return;
    measure();
    for (int i = 0; i < m_MaxItemCount; ++i) {
        CListViewItem slot{i};
        if (OnCreateItem)
            OnCreateItem(slot, PANEL());
        else
            slot.m_GameObject = engine::world().copy(*m_Item, PANEL());
        m_listItem.push_back(slot);
    }
    Reset();
    AutoSetPanelDepth();
}

bool CUIListView::findView() {
    m_ScrollView = m_ItemList ? m_ItemList->getBelow<engine::ScrollView>() : nullptr;
    if (!m_ScrollView) return false;
    if (const Ref<ListFrame> frame = m_ItemList->get<ListFrame>()) {
        // The frame's values fill in what is still zero, so those set on the list win.
        if (m_ItemPadding == Vec2{}) m_ItemPadding = frame->gap;
        if (m_ItemSize == Vec2{}) m_ItemSize = frame->item;
        if (!m_Scrollbar) m_Scrollbar = frame->Bar;
        m_centres = frame->centres;
    }
    m_ScrollView->setBar(m_Scrollbar);
    // Already connected to this panel; connecting again would recycle twice for one move.
    if (m_Panel == m_ScrollView->panel()) return true;

    m_Panel = m_ScrollView->panel();
    // The handler holds this weakly, so it does nothing once the list is gone. A new pointer for a
    // new panel also silences the handler on the previous one.
    m_self = std::make_shared<CUIListView*>(this);
    m_Panel->clipMoved.connect([self = std::weak_ptr(m_self)] {
        if (const auto list = self.lock()) (*list)->recycle();
    });
    return true;
}

void CUIListView::measure() {
    if (m_ItemSize == Vec2{}) {
        m_Item->setActive(false);
        const Rect bounds = boundsBelow(*m_Item, *m_Item);
        m_ItemSize = {bounds.width, bounds.height};
        m_isMeasured = true;
    }
    m_view = viewAtStart(*m_Panel);
    // A row without a size takes the whole view.
    const Vec2 whole{std::max(1.f, m_view.width), std::max(1.f, m_view.height)};
    const Vec2 padded = m_ItemSize + m_ItemPadding;
    // A pitch below 1 would ask for a huge number of rows, or divide by zero.
    const bool hasSize = m_ItemSize != Vec2{} && padded.x >= 1 && padded.y >= 1;
    m_TotalItemSize = hasSize ? padded : whole;

    // A view of 300 by 500 with a pitch of 100 by 120 gives 3 columns and 4 rows. With 2 extra
    // lines a vertical list has 6 rows, so 18 slots.
    m_columnCount = fitting(m_view.width, m_TotalItemSize.x);
    m_rowCount = fitting(m_view.height, m_TotalItemSize.y);
    m_bHorizontal = m_ScrollView->direction() == engine::ScrollDirection::Horizontal;
    (m_bHorizontal ? m_columnCount : m_rowCount) += std::max(0, m_AddRowORColumn);
    m_MaxItemCount = m_rowCount * m_columnCount;
}

void CUIListView::Clear() {
    // Whether there is nothing to list shows when it is filled again.
    if (const Ref<ListFrame> frame = m_ItemList ? m_ItemList->get<ListFrame>() : nullptr) frame->tellEmptiness(false);
    m_rowTemplate.clear();
    // The slots are taken out first, so a recycle during the destruction finds an empty list. With
    // `OnDestoryItem` set, destroying the object is left to it.
    for (CListViewItem& slot : std::exchange(m_listItem, {})) {
        if (OnDestoryItem)
            OnDestoryItem(slot);
        else if (slot.m_GameObject)
            slot.m_GameObject->destroyNow();
    }
}

void CUIListView::Reset() {
    if (!m_Panel) return;
    // Keeps `recycle` out during the jump, as `fillFrom` fills every slot afterwards.
    m_isJumping = true;
    RepositionScrollView();
    m_isJumping = false;
    tellContent();
    fillFrom(0);
}

void CUIListView::Refresh(bool _emptyMoveRect) {
    if (!m_Panel) return;
    tellContent();
    // The list may have become shorter. At a pitch of 100 in a view of 400, going from 10 lines to
    // 5 moves the end from 600 to 100.
    if (scrolled() > farthest()) {
        m_ScrollView->stop();
        m_isJumping = true;
        m_Panel->scrollTo(panelPlaceAt(farthest()));
        m_isJumping = false;
    }
    if (_emptyMoveRect) IsEnableScrollViewMove(GetContentsSize() >= along({m_view.width, m_view.height}));
    fillFrom(firstLineInReach());
}

int CUIListView::AutoSetPanelDepth() {
    const Ref<engine::Panel> own = m_ItemList ? m_ItemList->getBelow<engine::Panel>() : nullptr;
    const Ref<Object> parent = own ? own->object().parent() : nullptr;
    const Ref<engine::Panel> around = parent ? parent->getAbove<engine::Panel>() : nullptr;
    if (!around) return 0;
    own->setDepth(around->depth() + 1);
    return own->depth();
}

// Where things are

float CUIListView::GetContentsSize() const {
    // A vertical list leaves out the gap after its last line; a horizontal one counts it, as
    // `farthest` does for both.
    return pitch() * static_cast<float>(lineCount()) - (m_bHorizontal ? 0 : m_ItemPadding.y);
}

float CUIListView::farthest() const {
    return std::max(0.f, pitch() * static_cast<float>(lineCount()) - along({m_view.width, m_view.height}));
}

// Position and clip offset move against each other, so their sum is the place at rest. From there
// the panel goes up, or left, by the distance scrolled.
Vec2 CUIListView::panelPlaceAt(float scrolled) const {
    const engine::Vec3 now = m_Panel->object().position();
    return Vec2{now.x, now.y} + m_Panel->clipOffset() + (m_bHorizontal ? Vec2{-scrolled, 0} : Vec2{0, scrolled});
}

engine::Vec3 CUIListView::placeOf(int index) const {
    const int inLine = m_centres && lineCount() == 1 ? count() : perLine();
    const float across = static_cast<float>(index % perLine()) - static_cast<float>(inLine - 1) / 2;
    const float spare = along({m_view.width, m_view.height}) - pitch() * static_cast<float>(lineCount());
    const float way =
        (static_cast<float>(index / perLine()) + 0.5f) * pitch() + (m_centres && spare > 0 ? spare / 2 : 0);
    if (m_bHorizontal) return {m_view.x + way, m_view.centre().y - across * m_TotalItemSize.y, 0};
    return {m_view.centre().x + across * m_TotalItemSize.x, m_view.top() - way, 0};
}

// The objects stay around the middle of the view.
int CUIListView::firstLineInReach() const {
    const float middle = scrolled() + along({m_view.width, m_view.height}) / 2;
    const int line = engine::toInt(std::round(middle / pitch() - static_cast<float>(slotLines()) / 2));
    return std::clamp(line, 0, std::max(0, lineCount() - slotLines()));
}

// A scroll view keeps its content clear of its soft edges; those of a list lie in the gaps around its rows.
void CUIListView::tellContent() {
    if (const Ref<ListFrame> frame = m_ItemList->get<ListFrame>()) frame->tellEmptiness(count() == 0);
    const Vec2 soft = m_Panel->softness();
    Rect content{m_view.x + soft.x, m_view.y + soft.y, m_view.width - 2 * soft.x, m_view.height - 2 * soft.y};
    (m_bHorizontal ? content.width : content.height) += farthest();
    // Lowered by what the height gained, so the content grows downwards and its top stays.
    if (!m_bHorizontal) content.y -= farthest();
    m_ScrollView->setContent(content);
}

// Filling

void CUIListView::recycle() {
    if (m_listItem.empty() || m_isJumping) return;
    const int firstLine = firstLineInReach(), first = firstLine * perLine();
    const int slots = static_cast<int>(m_listItem.size());
    const int way = first - m_listItem.front().m_Index;
    if (way == 0) return;
    if (std::abs(way) >= slots) return fillFrom(firstLine);

    // With 18 slots and 3 to a line, going from record 0 to 3 turns the first 3 slots to the back,
    // and slots 15 to 17 get records 18 to 20. Going back, the last 3 come to the front and get 0
    // to 2.
    std::ranges::rotate(m_listItem, m_listItem.begin() + (way + slots) % slots);
    const int firstMoved = way > 0 ? slots - way : 0;
    for (int slot = firstMoved; slot < firstMoved + std::abs(way); ++slot) fill(slot, first + slot);
}

void CUIListView::fillFrom(int firstLine) {
    for (size_t slot = 0; slot < m_listItem.size(); ++slot) fill(slot, firstLine * perLine() + static_cast<int>(slot));
}

// Cards ignore what they are told while they are hidden, so a row is shown first.
void CUIListView::fill(size_t slot, int index) {
    if (slot >= m_listItem.size()) return;
    m_listItem[slot].m_Index = index;
    const Ref<Object> row = m_listItem[slot].m_GameObject;
    if (!row) return;
    row->setName(std::to_string(index));
    row->setPosition(placeOf(index));
    // Slots past the last record keep their index but are hidden and not updated.
    row->setActive(index < count());
    if (row && index < count()) engine::guarded(row.get(), [&] { OnUpdateItem(index, row); });
}

// Scrolling

void CUIListView::SetFocus(int index, bool isSpring) {
    const float view = along({m_view.width, m_view.height});
    if (!m_Panel || index >= count() || GetContentsSize() < view) return;
    const float lineStart = pitch() * static_cast<float>(index / perLine());
    const Vec2 place = panelPlaceAt(std::clamp(lineStart - view / 2, 0.f, farthest()));
    if (isSpring) {
        return m_ScrollView->springTo(place, kSpringStrength, [self = std::weak_ptr(m_self)] {
            if (const auto list = self.lock()) (*list)->OnScrollMoveEnd();
        });
    }
    m_ScrollView->stop();
    m_Panel->scrollTo(place);
}

void CUIListView::SetDistance(float _distance) {
    if (!m_Panel) return;
    m_ScrollView->stop();
    // Distances have the sign of the clip offset, as in `GetDistance`: a vertical list scrolled by
    // 200 is at -200. Nothing is clamped here.
    m_Panel->scrollTo(panelPlaceAt(m_bHorizontal ? _distance : -_distance));
}

float CUIListView::GetDistance() const { return m_Panel ? along(m_Panel->clipOffset()) : 0; }

void CUIListView::RepositionScrollView() {
    SetDistance(0);
    IsEnableScrollViewMove(true);
}

// Null for a record that no slot holds at the moment.
Ref<Object> CUIListView::GetItem(int index) const {
    const auto slot = std::ranges::find(m_listItem, index, &CListViewItem::m_Index);
    return slot == m_listItem.end() ? nullptr : slot->m_GameObject;
}

// The last slot, which may lie outside the view or be hidden when there are fewer records than
// slots.
Ref<Object> CUIListView::GetViewLastData() const {
    return m_listItem.empty() ? nullptr : m_listItem.back().m_GameObject;
}

void CUIListView::IsEnableScrollViewMove(bool isEnable) {
    if (m_ScrollView) m_ScrollView->setEnabled(isEnable);
}

// Before `Init` has found a scroll view the action is dropped, not kept for later; the same holds
// for `OnScrollItemEnd`.
void CUIListView::OnScrollViewChange(engine::Action<> _msg) {
    if (m_ScrollView) m_ScrollView->onDragEnd.set(std::move(_msg));
}

void CUIListView::OnScrollItemEnd(engine::Action<> _msg) {
    if (m_ScrollView) m_ScrollView->onStop.set(std::move(_msg));
}

Ref<Object> CUIListView::PANEL() const { return m_ScrollView ? &m_ScrollView->object() : nullptr; }

float CUIListView::OFFSET_Y() const { return m_Panel ? m_Panel->clipOffset().y : 0; }

}  // namespace zorvane
