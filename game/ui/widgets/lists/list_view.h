#pragma once

#include <deque>
#include <memory>
#include <string>
#include <vector>

#include "engine/objects/callbacks.h"
#include "engine/objects/object.h"

namespace engine {
class ScrollBar;
}

namespace zorvane {

class ListView;

// How a list lays out its rows, in its object's units.
struct ListProperties {
    bool isVertical = true;
    int max_lineCount = 0;  // lines that have objects
    float listWidth = 0;    // in sight
    float listHeight = 0;
    float itemWidth = 0;
    float itemHeight = 0;
    float itemPosZ = 0;
    float itemTopPosition = 0;  // of the first line at rest
    float distanceOffset = 0;   // the list rests so far before its start
    int max_gridCount = 1;      // rows in a line
    float offset_gridPosition = 0;

    bool operator==(const ListProperties&) const = default;
};

// The base of what a row shows.
struct ListItemData {
    virtual ~ListItemData() = default;

    int index = 0;   // its place in the list, which the list sets
    float size = 0;  // of its row in a stacked list
};
using ListItemDataPtr = std::shared_ptr<ListItemData>;
using ListItemDatas = std::vector<ListItemDataPtr>;

// Records of a screen's own kind as a list takes them.
template <class Data>
ListItemDatas listItemDatas(std::vector<Data> records) {
    ListItemDatas shared;
    for (Data& record : records) shared.push_back(std::make_shared<Data>(std::move(record)));
    return shared;
}

// The base of a row. Screens draw in `OnItemUpdate`, after the base's.
class ListItem : public engine::Component {
    FIELDS(ListItem, engine::Component)
    HANDLERS(OnPress, OnClick)
public:
    virtual void OnItemAdd(ListItemDataPtr inData, engine::Ref<ListView> inListView);
    virtual void OnItemUpdate(ListItemDataPtr inData);
    virtual void OnItemClick() {}

    const ListItemDataPtr& GetData() const { return data; }  // none while the row is hidden
    void SetData(ListItemDataPtr inData) { data = std::move(inData); }
    template <class Data>
    std::shared_ptr<Data> dataAs() const {
        return std::dynamic_pointer_cast<Data>(data);
    }

    void OnPress(bool isPress);
    void OnClick();

protected:
    engine::Ref<ListView> listView;
    ListItemDataPtr data;
};

// A list that follows the finger by itself, without a scroll view: a fixed number of rows, one to a line, of which the
// first becomes the last while it scrolls.
class ListView : public engine::Component {
    FIELDS(ListView, engine::Component, hold)
    HANDLERS(OnPress)
public:
    using Item = engine::Ref<ListItem>;

    static constexpr float FLICKTION = 0.35f;
    static constexpr float TENSION = 0.15f;
    static constexpr float DELTATIME_MIN = 0.0167f;
    static constexpr float SCROLLBAR_SIZE_MIN = 0.1f;
    static constexpr float LONGPRESS_TIME_START = 0.2f;
    static constexpr float LONGPRESS_TIME_END = 1;
    static constexpr size_t COUNT_TRACKER = 10;

    // Shows the records on copies of the template, which carry the component `Row`. Called again with the same template
    // and properties it keeps its rows and its place.
    template <class Row, class Data>
    void Show(std::string_view rowTemplate, const ListProperties& properties, std::vector<Data> records,
              engine::Ref<engine::ScrollBar> bar = {}) {
        showOn(rowTemplate, &rowOn<Row>, properties, listItemDatas(std::move(records)), bar);
    }

    template <class Row>
    void CreateList(engine::Ref<engine::Object> _resPrefab, const ListProperties& _listProperties,
                    ListItemDatas _itemDatas, engine::Ref<engine::ScrollBar> _uiScrollbar = {}) {
        create(*_resPrefab, &rowOn<Row>, _listProperties, std::move(_itemDatas), _uiScrollbar);
    }
    void RemoveAllChild();

    void SetListProperties(const ListProperties& properties);
    const ListProperties& GetListProperty() const { return property; }

    // These two draw nothing.
    void SetItemDatas(ListItemDatas datas);
    void SetItemData(ListItemDataPtr data);
    const ListItemDatas& GetItemDatas() const { return itemDatas; }
    ListItemDataPtr GetItemData(int index) const;
    const std::deque<Item>& GetItems() const { return listItems; }  // in the order they are shown
    Item GetItem(int index) const;                                  // the row that shows this record

    void RefreshDatas(ListItemDatas datas);
    void RemoveItemDataAt(int index);
    virtual void Redraw();  // keeps its place

    // As a finger would: a vertical list goes on with a positive distance, a horizontal one with a negative one.
    void MoveToDistance(float distance);
    float GetTotalDistance() const { return totalDistance; }
    float GetLimitDistance() const { return limitDistance; }
    void SetTotalDistance(float distance) { totalDistance = distance; }  // moves nothing

    // Marks that fade in where there is more to see.
    void CreateCue(engine::Ref<engine::Object> top, engine::Vec3 topPosition, engine::Ref<engine::Object> bottom,
                   engine::Vec3 bottomPosition, engine::Ref<engine::Object> parent = {});
    void RemoveCue();
    void SetCueAlpha();

    void ChangeClippingArea(engine::Vec2 centre, engine::Vec2 size, int depth);
    static void ChangeAlpha(engine::Ref<engine::Object> target, float alpha, bool images, bool labels);
    static bool Active(engine::Ref<engine::Object> target, bool active);  // true when that changed it

    engine::Action<float> onMoveStart;
    engine::Action<Item> onItemAdded;
    engine::Action<Item> onItemUpdated;  // also when its press has become a drag
    engine::Action<Item> onItemClicked;
    engine::Action<bool, Item> onItemPressed;
    engine::Action<Item> onItemLongPressStart;
    engine::Action<Item> onItemLongPressed;
    bool hold = false;  // nothing moves

    void OnPress(bool down) { OnPressProcess(down, nullptr); }
    void OnItemPress(bool down, Item item);
    void OnItemClick(Item item);

    void enabled() override;
    void update() override;

protected:
    virtual void CalcLimitDistance();
    virtual void Jump();
    // Takes a line from one end to the other. False at the end of the records.
    virtual bool RenewItem(bool _flickForward, float _itemDitance);
    virtual void UpdateItemPosition();

    virtual int rowsInLine() const { return 1; }
    // From the line of this record to the next one.
    virtual float stepAfter(int index) const;
    virtual void returnToStart();

    int dataCount() const { return static_cast<int>(itemDatas.size()); }
    float viewLength() const { return property.isVertical ? property.listHeight : property.listWidth; }
    // The sign of a move that scrolls on.
    float onward() const { return property.isVertical ? 1.f : -1.f; }
    void place(const Item& item, float along, float across) const;
    void fill(Item item, int index);
    int firstIndex() const;

    ListProperties property;
    ListItemDatas itemDatas;
    std::deque<Item> listItems;
    float topPos = 0;         // of the first row
    float totalDistance = 0;  // beyond 0 and the limit while it is stretched
    float limitDistance = 0;
    bool isTraking = false;  // it moves by itself

private:
    using RowOn = Item (*)(engine::Object&);
    template <class Row>
    static Item rowOn(engine::Object& object) {
        return object.getOrAdd<Row>();
    }
    void showOn(std::string_view rowTemplate, RowOn rowOn, const ListProperties& properties, ListItemDatas datas,
                engine::Ref<engine::ScrollBar> bar);
    void create(const engine::Object& original, RowOn rowOn, const ListProperties& properties, ListItemDatas datas,
                engine::Ref<engine::ScrollBar> bar);

    void OnPressProcess(bool down, Item item);
    float pointer() const;
    void watchLongPress();
    void watchDragStart();
    void followFinger();
    bool glide();
    void CalcTotalDistance();
    void recycle();
    void showOnBar() const;

    engine::Ref<engine::ScrollBar> uiScrollbar;
    engine::Ref<engine::Object> topCue, botCue;
    std::string m_rowTemplate;

    Item pressedItem;
    int m_finger = 0;
    bool isPress = false;
    bool isMouseMove = false;
    bool sendItemClick = false;
    bool sendLongpressStart = false;
    float pressedPos = 0;  // of the finger at the last step
    float speedAvg = 0;    // the move of this frame
    float longpressTime = 0;
    float deltaTime = DELTATIME_MIN;
    std::deque<float> tracker;  // the last moves of a drag
};

// With `max_gridCount` rows to a line.
class GridListView : public ListView {
    FIELDS(GridListView, ListView)
protected:
    int rowsInLine() const override { return property.max_gridCount; }
    void returnToStart() override;
    void UpdateItemPosition() override;
};

// With rows that are as long as their records say, edge to edge.
class StackListView : public ListView {
    FIELDS(StackListView, ListView)
public:
    int topIndex = 0;  // the record on the first row
    // These two take no longer in a long list than in a short one, near its end.
    void Append(ListItemDataPtr record);
    void Resize(ListItemData& record, float size);

    void FindTopIndex();
    void IncreaseTopIndex() { topIndex = std::max(0, std::min(topIndex + 1, dataCount() - 1)); }
    void DecreaseTopIndex() { topIndex = std::max(0, topIndex - 1); }

protected:
    void CalcLimitDistance() override;
    bool RenewItem(bool _flickForward, float _itemDitance) override;
    float stepAfter(int index) const override;
    void returnToStart() override;

private:
    std::vector<float> sizeSumArray;  // of the records before each
};

}  // namespace zorvane
