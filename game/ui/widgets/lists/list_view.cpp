/*
 * Shows many records on a fixed set of row objects that are reused while the list scrolls. create
 * copies the rows and fills them from the first records. From then on update turns touches into a
 * speed, which moves totalDistance and topPos together, and recycle carries rows from one end to
 * the other. The first row's record tells which part is on view, so listItems has to stay in the
 * order of the records. The grid and the stack replace the placing and measuring, for several
 * records in a line or rows of differing sizes.
 */
#include "game/ui/widgets/lists/list_view.h"

#include <numeric>

#include "engine/layouts/template.h"
#include "engine/widgets/basic_widgets.h"
#include "engine/widgets/scroll_bar.h"
#include "engine/widgets/taken_clicks.h"

namespace zorvane {

using engine::Object;
using engine::Ref;

COMPONENT(ListItem)
COMPONENT(ListView)
COMPONENT(GridListView)
COMPONENT(StackListView)

namespace {

// In UI units; a finger that moves no further than this still taps.
constexpr float kDragStart = 5;
// Both the speed at which a glide ends and the distance from an end at which the list snaps to it.
constexpr float kAtRest = 0.1f;
// Slightly above kAtRest, so that glide does not take a list moved by MoveToDistance for one at
// rest.
constexpr float kJustMoving = 0.11f;
constexpr float kSoftEdge = 4;

}  // namespace

void ListItem::OnItemAdd(ListItemDataPtr inData, Ref<ListView> inListView) {
    listView = inListView;
    // A spare row holds no record, so GetItem passes it over.
    if (inData)
        OnItemUpdate(std::move(inData));
    else
        data.reset();
}

void ListItem::OnItemUpdate(ListItemDataPtr inData) {
    data = std::move(inData);
    // The name follows the record, so it changes whenever the row is reused.
    if (data) object().setName("ListItem" + std::to_string(data->index));
}

void ListItem::OnPress(bool isPress) {
    if (listView) listView->OnItemPress(isPress, this);
}

void ListItem::OnClick() {
    if (listView) listView->OnItemClick(this);
}

// Rows and records

void ListView::showOn(std::string_view rowTemplate, RowOn rowOn, const ListProperties& properties, ListItemDatas datas,
                      Ref<engine::ScrollBar> bar) {
    // The same row and properties keep the row objects and the scroll position; rowOn and bar are
    // then not used.
    if (rowTemplate == m_rowTemplate && properties == property) return RefreshDatas(std::move(datas));
    const engine::TemplatePtr original = engine::world().part<engine::Templates>().find(rowTemplate);
    if (!original) return engine::logError("There is no row called " + std::string(rowTemplate));
    create(original->root(), rowOn, properties, std::move(datas), bar);
    // Set last, because create empties it through RemoveAllChild.
    m_rowTemplate = rowTemplate;
}

void ListView::create(const Object& original, RowOn rowOn, const ListProperties& properties, ListItemDatas datas,
                      Ref<engine::ScrollBar> bar) {
    RemoveAllChild();
    // Properties come before records, since SetItemDatas measures the scroll limit with them.
    SetListProperties(properties);
    SetItemDatas(std::move(datas));
    returnToStart();
    // The number of rows depends on the properties and not on the records: 8 lines of 3 make 24
    // rows, of which 10 records leave 14 hidden.
    for (int i = 0; i < property.max_lineCount * rowsInLine(); ++i) {
        const Item item = rowOn(*engine::world().copy(original, &object()));
        listItems.push_back(item);
        show(item, i < dataCount());
        item->OnItemAdd(GetItemData(i), this);
        if (i < dataCount()) onItemAdded(item);
    }
    UpdateItemPosition();
    uiScrollbar = bar;
    showOnBar();
}

void ListView::RemoveAllChild() {
    m_rowTemplate.clear();
    // The list is emptied before the rows go, so nothing called meanwhile finds an outgoing row in
    // it.
    for (const Item& item : std::exchange(listItems, {})) {
        if (!item) continue;
        item->object().setName(item->object().name() + "_Deleted");
        item->object().destroy();
        hide(item);
    }
}

void ListView::SetListProperties(const ListProperties& properties) {
    property = properties;
    property.max_gridCount = std::max(1, property.max_gridCount);
}

void ListView::SetItemDatas(ListItemDatas datas) {
    itemDatas = std::move(datas);
    // Nulls go before the numbering, so that each index equals the record's place.
    std::erase(itemDatas, nullptr);
    for (int i = 0; i < dataCount(); ++i) itemDatas[i]->index = i;
    CalcLimitDistance();
}

void ListView::SetItemData(ListItemDataPtr data) {
    if (!data) return;
    // Only numbers and stores the record. The limit and the rows stay as they were, and the caller
    // has to bring them up to date, as StackListView::Append does.
    data->index = dataCount();
    itemDatas.push_back(std::move(data));
}

ListItemDataPtr ListView::GetItemData(int index) const {
    return index >= 0 && index < dataCount() ? itemDatas[index] : nullptr;
}

ListView::Item ListView::GetItem(int index) const {
    // Finds only records that are on a row now; one scrolled out of reach gives null.
    for (const Item& item : listItems)
        if (item->GetData() && item->GetData()->index == index) return item;
    return nullptr;
}

void ListView::RefreshDatas(ListItemDatas datas) {
    SetItemDatas(std::move(datas));
    Redraw();
}

void ListView::RemoveItemDataAt(int index) {
    if (!GetItemData(index)) return;
    itemDatas.erase(itemDatas.begin() + index);
    // The refresh renumbers the later records and measures the limit again: without record 2, the
    // former 3 becomes 2.
    RefreshDatas(std::move(itemDatas));
}

void ListView::Redraw() {
    object().setActive(true);
    // Forgets a press in progress, so that it cannot end as a click on a row that now shows
    // another record.
    enabled();
    CalcLimitDistance();
    const float before = totalDistance;
    returnToStart();
    for (size_t i = 0; i < listItems.size(); ++i) fill(listItems[i], static_cast<int>(i));
    // The rows were filled from record 0, so the list travels back to its former distance and
    // recycles on the way. The sign of onward() cancels the one in CalcTotalDistance.
    MoveToDistance(onward() * (before - totalDistance));
}

void ListView::returnToStart() {
    // topPos is where the first row stands and totalDistance how far the list has scrolled. Set
    // one without the other and the rows no longer match the scroll bar and the limits.
    topPos = property.itemTopPosition - property.distanceOffset;
    totalDistance = -property.distanceOffset;
}

void ListView::fill(Item item, int index) {
    const ListItemDataPtr record = GetItemData(index);
    show(item, record != nullptr);
    // Dropping the record keeps GetItem from finding the hidden row under an old index.
    if (!record) return item->SetData(nullptr);
    item->OnItemUpdate(record);
    onItemUpdated(item);
}

// Below 0 when nothing is shown.
int ListView::firstIndex() const {
    return !listItems.empty() && listItems.front()->GetData() ? listItems.front()->GetData()->index : -1;
}

float ListView::stepAfter(int) const { return property.isVertical ? property.itemHeight : property.itemWidth; }

void ListView::CalcLimitDistance() {
    // Rounds up: 10 records at 3 in a line make (10 + 2) / 3 = 4 lines.
    const int lines = (dataCount() + rowsInLine() - 1) / rowsInLine();
    // Four lines of 100 in a view of 250 can scroll 150; a list that fits gets 0.
    limitDistance = std::max(0.f, stepAfter(0) * static_cast<float>(lines) - viewLength());
}

void ListView::place(const Item& item, float along, float across) const {
    item->object().setPosition(property.isVertical ? engine::Vec3{across, along, property.itemPosZ}
                                                   : engine::Vec3{along, across, property.itemPosZ});
}

void ListView::UpdateItemPosition() {
    float at = topPos;
    int index = std::max(0, firstIndex());
    for (const Item& item : listItems) {
        place(item, at, 0);
        at -= onward() * stepAfter(index++);
    }
}

bool ListView::RenewItem(bool _flickForward, float _itemDitance) {
    // Eight rows from record 4 have 12 as their next. Without a further record on that side
    // nothing moves.
    const int first = firstIndex(), next = first + static_cast<int>(listItems.size());
    if (first < 0 || (_flickForward ? next >= dataCount() : first == 0)) return false;
    // Makes up for the row that changes ends, so that the others keep their places on the screen.
    topPos += _flickForward ? -_itemDitance : _itemDitance;
    for (int i = 0; i < rowsInLine() && !listItems.empty(); ++i) {
        std::ranges::rotate(listItems, _flickForward ? listItems.begin() + 1 : listItems.end() - 1);
        // Going back from record 6 in lines of 3, the front takes 5, 4 and 3 in turn, which leaves
        // them in order. Going forward, places past the last record are hidden.
        fill(_flickForward ? listItems.back() : listItems.front(), _flickForward ? next + i : first - 1 - i);
    }
    return true;
}

// Touches

void ListView::enabled() { isPress = isMouseMove = sendItemClick = false; }

void ListView::OnItemPress(bool down, Item item) {
    OnPressProcess(down, item);
    onItemPressed(down, item);
}

void ListView::OnItemClick(Item item) {
    // Set by the press and cleared by a drag, or by a long press that somebody listens for.
    if (!sendItemClick) return;
    if (onItemClicked) engine::world().part<engine::TakenClicks>().taken(item->object());
    item->OnItemClick();
    // Asked again because the row's own handler may have removed it.
    if (item) onItemClicked(item);
}

void ListView::OnPressProcess(bool down, Item item) {
    pressedItem = down ? item : nullptr;
    isPress = sendLongpressStart = down;
    isMouseMove = false;
    // The end value on release stops watchLongPress from counting on.
    longpressTime = down ? 0 : LONGPRESS_TIME_END;
    if (down) {
        m_finger = engine::touches().current().id;
        pressedPos = pointer();
        speedAvg = 0;
        sendItemClick = true;
        isTraking = false;
    } else if (!tracker.empty()) {
        // The release speed is the mean of the last steps of the drag: 10, 20 and 30 go on at 20.
        speedAvg = std::accumulate(tracker.begin(), tracker.end(), 0.f) / static_cast<float>(tracker.size());
        isTraking = true;
    } else if (totalDistance < 0 || totalDistance > limitDistance) {
        // The press stopped the spring, so a list let go beyond its ends without a drag has to
        // start it again.
        isTraking = true;
    }
    tracker.clear();
}

// Along the list, in UI units with y up.
float ListView::pointer() const {
    const std::vector<engine::Touch>& all = engine::touches().all();
    const auto finger = std::ranges::find(all, m_finger, &engine::Touch::id);
    // A finger that is no longer among the touches counts as unmoved, so the list does not leap.
    if (finger == all.end()) return pressedPos;
    const Ref<engine::UIRoot> root = object().getAbove<engine::UIRoot>();
    return (property.isVertical ? -finger->position.y : finger->position.x) * (root ? root->unitsPerPixel() : 1);
}

void ListView::update() {
    deltaTime = engine::unscaledFrameTime();
    if (hold) return;
    watchLongPress();
    watchDragStart();
    Jump();
}

void ListView::watchLongPress() {
    if (!isPress || longpressTime >= LONGPRESS_TIME_END) return;
    longpressTime += deltaTime;
    if (sendLongpressStart && longpressTime > LONGPRESS_TIME_START) {
        sendLongpressStart = false;
        // Where nobody listens for long presses, a long one still ends as a click.
        if (onItemLongPressStart || onItemLongPressed) sendItemClick = false;
        if (pressedItem) onItemLongPressStart(pressedItem);
    }
    // Comes once for a press, since the time has now reached the value at which the method returns
    // at its start.
    if (longpressTime >= LONGPRESS_TIME_END && pressedItem) onItemLongPressed(pressedItem);
}

void ListView::watchDragStart() {
    if (!isPress || isMouseMove || std::abs(pointer() - pressedPos) <= kDragStart) return;
    // From here on the press is a drag and can end neither as a click nor as a long press.
    sendItemClick = sendLongpressStart = false;
    isMouseMove = true;
    longpressTime = LONGPRESS_TIME_END;
    engine::touches().cancelClick();
    if (pressedItem) onItemUpdated(pressedItem);
    onMoveStart(totalDistance);
}

// Motion

void ListView::MoveToDistance(float distance) {
    // The distance is a step from the present place, passed as the speed of a single frame. The
    // small speed after it lets Jump recycle and place the rows.
    speedAvg = distance;
    CalcTotalDistance();
    speedAvg = onward() * kJustMoving;
    isTraking = true;
    Jump();
}

void ListView::Jump() {
    if (isMouseMove)
        followFinger();
    else if (!glide())
        return;
    // Recycling changes topPos and the order of the rows, so it comes before the placing.
    recycle();
    UpdateItemPosition();
    showOnBar();
    if (topCue && botCue) SetCueAlpha();
}

void ListView::followFinger() {
    const float now = pointer();
    // The step since the last frame. The first one includes the way covered before the drag was
    // recognised, as pressedPos still holds the place of the press.
    speedAvg = now - std::exchange(pressedPos, now);
    tracker.push_back(speedAvg);
    if (tracker.size() > COUNT_TRACKER) tracker.pop_front();
    CalcTotalDistance();
}

// False while the list rests.
bool ListView::glide() {
    const bool isWithin = totalDistance >= 0 && totalDistance <= limitDistance;
    // Beyond the ends the motion goes on even at no speed, so that the spring can bring the list
    // back.
    if (std::abs(speedAvg) <= kAtRest && isWithin) isTraking = false;
    if (!isTraking) return false;

    // The ratio is at most 1 and falls as frames grow longer: at twice DELTATIME_MIN the factor is
    // FLICKTION / 2 + 0.5.
    speedAvg *= DELTATIME_MIN / std::max(deltaTime, DELTATIME_MIN) * FLICKTION + 0.5f;
    CalcTotalDistance();
    const float beyond = totalDistance - std::clamp(totalDistance, 0.f, limitDistance);
    // The spring covers only a part of the gap in each frame, so the last bit is closed here: with
    // a limit of 300, 300.05 becomes 300.
    if (beyond != 0 && std::abs(beyond) < kAtRest) {
        topPos -= onward() * beyond;
        totalDistance = beyond < 0 ? 0 : limitDistance;
        isTraking = false;
    }
    return true;
}

// Beyond its ends the list follows the finger half-way, and springs back when it is let go.
void ListView::CalcTotalDistance() {
    float way = onward() * speedAvg;
    const float start = -property.distanceOffset, reached = totalDistance + way;
    if (reached < start || reached > limitDistance) {
        const float tension = std::clamp(deltaTime / DELTATIME_MIN * TENSION, TENSION, 0.5f);
        // Under the finger a step of 10 becomes 5. Let go at 340 with a limit of 300 and a tension
        // of 0.5, a still list moves back 20.
        way += isMouseMove ? -way / 2 : tension * ((reached < start ? start : limitDistance) - reached);
    }
    totalDistance += way;
    topPos += onward() * way;
}

void ListView::recycle() {
    // How far the first row has left its starting place. With steps of 100, 250 sends two rows to
    // the end and leaves 50; below 0, rows come back to the front.
    const auto past = [this] { return onward() * (topPos - property.itemTopPosition); };
    while (past() > stepAfter(firstIndex()) && RenewItem(true, onward() * stepAfter(firstIndex()))) continue;
    while (past() < 0 && RenewItem(false, onward() * stepAfter(firstIndex() - 1))) continue;
}

void ListView::showOnBar() const {
    if (!uiScrollbar || viewLength() <= 0) return;
    const float within = std::clamp(totalDistance, 0.f, limitDistance);
    // A view of 300 with 900 to scroll gives a bar of 0.25. Pulled 30 beyond an end, it shrinks by
    // a tenth to 0.225.
    const float size = std::max(SCROLLBAR_SIZE_MIN, viewLength() / (viewLength() + limitDistance));
    uiScrollbar->setBarSize(size * (1 - std::abs(totalDistance - within) / viewLength()));
    uiScrollbar->setValue(limitDistance > 0 ? within / limitDistance : totalDistance > 0);
}

// Looks

void ListView::CreateCue(Ref<Object> top, engine::Vec3 topPosition, Ref<Object> bottom, engine::Vec3 bottomPosition,
                         Ref<Object> parent) {
    RemoveCue();
    topCue = engine::world().copy(*top, parent ? parent : &object());
    botCue = engine::world().copy(*bottom, parent ? parent : &object());
    topCue->setPosition(topPosition);
    botCue->setPosition(bottomPosition);
    SetCueAlpha();
}

void ListView::RemoveCue() {
    for (const Ref<Object>& cue : {topCue, botCue})
        if (cue) cue->destroyNow();
}

void ListView::SetCueAlpha() {
    const auto fade = [this](const Ref<Object>& cue, float room) {
        if (limitDistance <= 0) return engine::hide(cue);
        // A cue fades over the last row's height before its end: 25 away with rows of 100 gives
        // 0.25.
        ChangeAlpha(cue, room < property.itemHeight ? room / std::max(1.f, property.itemHeight) : 1, true, true);
    };
    fade(topCue, totalDistance);
    fade(botCue, limitDistance - totalDistance);
}

void ListView::ChangeClippingArea(engine::Vec2 centre, engine::Vec2 size, int depth) {
    const Ref<engine::Panel> panel = object().getOrAdd<engine::Panel>();
    panel->setClip(centre, size);
    panel->setSoftness({kSoftEdge, kSoftEdge});
    panel->setDepth(depth);
}

void ListView::ChangeAlpha(Ref<Object> target, float alpha, bool images, bool labels) {
    if (!target) return;
    // Any widget that is not a label counts as an image.
    for (const Ref<engine::Widget>& widget : target->allBelow<engine::Widget>(engine::Search::ActiveOnly))
        if (dynamic_cast<engine::Label*>(widget.get()) ? labels : images) widget->setAlpha(alpha);
}

bool ListView::Active(Ref<Object> target, bool active) {
    // True only when the state has changed, so a caller can act on the change alone.
    if (!target || target->activeSelf() == active) return false;
    target->setActive(active);
    return true;
}

// The other kinds

void GridListView::returnToStart() {
    topPos = property.itemTopPosition;
    totalDistance = 0;
}

void GridListView::UpdateItemPosition() {
    // Columns run to the right in a vertical list and downwards in a horizontal one, hence the
    // minus.
    const float across = property.isVertical ? property.itemWidth : -property.itemHeight;
    for (int i = 0; i < static_cast<int>(listItems.size()); ++i) {
        const auto line = static_cast<float>(i / rowsInLine()), column = static_cast<float>(i % rowsInLine());
        place(listItems[i], topPos - onward() * stepAfter(i) * line, property.offset_gridPosition + across * column);
    }
}

void StackListView::CalcLimitDistance() {
    float total = 0;
    sizeSumArray.clear();
    // Stores where each record begins: sizes 50, 80 and 40 give 0, 50 and 130, with a total of
    // 170.
    for (const ListItemDataPtr& record : itemDatas) sizeSumArray.push_back(std::exchange(total, total + record->size));
    FindTopIndex();
    limitDistance = std::max(0.f, total - viewLength());
}

void StackListView::Append(ListItemDataPtr record) {
    const int index = dataCount(), row = index - std::max(0, firstIndex());
    // Worked out before the record is stored, while itemDatas.back() is still the one before it.
    // The record must not be null, as its size is read here.
    sizeSumArray.push_back(index == 0 ? 0 : sizeSumArray.back() + itemDatas.back()->size);
    limitDistance = std::max(0.f, sizeSumArray.back() + record->size - viewLength());
    SetItemData(std::move(record));
    // With record 4 on the first row, record 11 belongs on row 7. If there is no such row,
    // recycling brings it later.
    if (row < std::ssize(listItems)) fill(listItems[row], index);
    UpdateItemPosition();
}

void StackListView::Resize(ListItemData& record, float size) {
    const float growth = size - std::exchange(record.size, size);
    if (growth == 0 || record.index >= std::ssize(sizeSumArray)) return;
    // Only the records after it begin elsewhere: growing the first from 50 to 70 turns 0, 50, 130
    // into 0, 70, 150.
    for (size_t later = record.index + 1; later < sizeSumArray.size(); ++later) sizeSumArray[later] += growth;
    limitDistance = std::max(0.f, sizeSumArray.back() + itemDatas.back()->size - viewLength());
    if (totalDistance > limitDistance) isTraking = true;  // back to the end
}

void StackListView::FindTopIndex() {
    if (sizeSumArray.empty()) return;
    // With starts at 0, 50 and 130, a distance of 60 finds 130 and gives index 1. Past the last
    // start topIndex stays as it was.
    const auto next = std::lower_bound(sizeSumArray.begin() + 1, sizeSumArray.end(), totalDistance);
    if (next != sizeSumArray.end()) topIndex = static_cast<int>(next - sizeSumArray.begin()) - 1;
}

// Rows are placed by their middles.
float StackListView::stepAfter(int index) const {
    const ListItemDataPtr record = GetItemData(index), next = GetItemData(index + 1);
    // Half of each neighbour: sizes 50 and 80 lie 65 apart. Without a neighbour the step is 0.
    return record && next ? (record->size + next->size) / 2 : 0;
}

bool StackListView::RenewItem(bool _flickForward, float _itemDitance) {
    // topIndex may move only when a row did, or it would run past the ends of the records.
    if (!ListView::RenewItem(_flickForward, _itemDitance)) return false;
    _flickForward ? IncreaseTopIndex() : DecreaseTopIndex();
    return true;
}

void StackListView::returnToStart() {
    ListView::returnToStart();
    topIndex = 0;
}

}  // namespace zorvane
