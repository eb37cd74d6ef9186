/*
 * Builds the node map of a ring and keeps it in step as nodes open and the ring is promoted.
 * UpdateMap goes from table rows to points, then lines and covers; points need the rows, and lines
 * need the points with their states. SetNodeOpen and ResultUpgrade change only the part concerned,
 * each step starting when the effect before it ends. Clicks, unlocked nodes and promotions are
 * reported to the owner through actions.
 */
#include "game/ui/equipment/node_map/equip_node_map_preset.h"

#include "engine/base/format.h"
#include "engine/base/lists.h"
#include "game/account/models/user_equipment_info_data.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/equipment/equip_parts.h"
#include "game/ui/equipment/growth/popup_equip_upgrade.h"
#include "game/ui/equipment/node_map/equip_node_map_parts.h"
#include "game/ui/framework/window_manager/window_manager.h"

namespace zorvane {

using engine::bound;
using engine::format;
using engine::Ref;

COMPONENT(EquipNodeMapPreset)

using enum eEquipNodeMapNodeState;

namespace {

constexpr float kFarOut = 0.2f;  // up to this zoom rate a click brings the node closer first

}  // namespace

void EquipNodeMapPreset::SetData(UserEquipmentPtr item) {
    m_EquipData = std::move(item);
    UpdateView();
}

void EquipNodeMapPreset::OnRefreshState() {
    // The map is redrawn before the owner is told, so the owner finds it up to date.
    UpdateView();
    ACT_REFRESH();
}

void EquipNodeMapPreset::UpdateView() {
    onClick(m_btnBack, this, &EquipNodeMapPreset::OnClickBackground);
    UpdateMap();
}

void EquipNodeMapPreset::UpdateMap() {
    if (!m_EquipData) return;
    UpdateTable();
    UpdateMapPoint();
    UpdateMapLine();
    UpdateGradeLimit();
}

// Gives none for a number without a point on this map, such as 0.
EquipNodeMapPreset::Point EquipNodeMapPreset::pointOf(int num) const {
    const auto found = m_dicPoint.find(num);
    return found == m_dicPoint.end() ? nullptr : found->second;
}

std::function<bool(int)> EquipNodeMapPreset::isOpened() const {
    // Node numbers start at 1 and the ring's flags at 0, so node 5 asks for flag 4. The ring's
    // pointer is captured, so the test stays with that ring if m_EquipData is replaced.
    return [ring = m_EquipData](int num) { return ring->GetNodeSelect(num - 1); };
}

void EquipNodeMapPreset::UpdateTable() {
    m_listTableData = tables().GetEquipNodeMapDataList(m_EquipData->TABLE().NODE_TYPE());
}

void EquipNodeMapPreset::UpdateMapPoint() {
    m_dicPoint.clear();
    for (const Point& point : object().allBelow<EquipNodeMapPoint>()) {
        const auto row = std::ranges::find(m_listTableData, point->NUM(), [](const auto& node) { return node->Num; });
        // A point without a row stays out of m_dicPoint, so states, lines and selection pass it
        // by.
        if (row == m_listTableData.end()) continue;
        point->SetData(*row, m_EquipData->GetNodeInfo()->NodeMapResource);
        point->ACT_CLICK = bound(this, &EquipNodeMapPreset::OnClickNode);
        m_dicPoint[point->NUM()] = point;
    }
    // Waits until every point has its row, and comes before the lines, which read the states.
    RefreshAllNodeState();
}

void EquipNodeMapPreset::RefreshAllNodeState() {
    for (const auto& [num, point] : m_dicPoint) UpdateNodeState(point);
}

void EquipNodeMapPreset::RefreshPartNodeState(const std::vector<Point>& points) {
    for (const Point& point : points) UpdateNodeState(point);
}

eEquipNodeMapNodeState EquipNodeMapPreset::stateOf(const Point& point) const {
    // Worked out from the ring's data, not from what the point shows, which may lag behind while
    // an effect plays.
    return nodeStateOf(*point->DATA(), m_listTableData, *m_EquipData->TABLE().row(), isOpened());
}

void EquipNodeMapPreset::UpdateNodeState(const Point& point) { point->SetState(stateOf(point)); }

void EquipNodeMapPreset::UpdateMapLine() {
    for (const auto& [num, point] : m_dicPoint) {
        const JEquipNodeMapData& node = *point->DATA();
        const Line& plain =
            ePARTS_RARITY(node.Rarity) == ePARTS_RARITY::LEGEND ? m_MapLine_Normal_2 : m_MapLine_Normal_1;
        // Where two nodes name each other, the link is drawn once, from the lower number: 3 and 5
        // share the line {3, 5}. It is lit when neither end is closed.
        for (const int next : node.OpenNum)
            if (const Point end = pointOf(next); end && next >= num)
                lineBetween(m_dicLine, plain, "", point, end)
                    ->ActiveLine(point->STATE() != CLOSE && end->STATE() != CLOSE);
        // These lines are keyed by the waiting node first and the needed one second, whichever
        // number is lower. They light up once the needed node is complete.
        for (const int needed : node.ConditionNum)
            if (const Point end = pointOf(needed))
                lineBetween(m_dicLine_Condtion, m_MapLine_Condition, "Condtion_", point, end)
                    ->ActiveLine(end->STATE() == COMPLETE);
    }
}

EquipNodeMapPreset::Line EquipNodeMapPreset::lineBetween(Lines& lines, const Line& original, std::string_view prefix,
                                                         const Point& from, const Point& to) {
    // The lookup adds an empty entry for a new pair, which is filled below. A pair that has its
    // line gets it back, so repeated updates make no second copy.
    Line& line = lines[{from->NUM(), to->NUM()}];
    if (line) return line;
    const Ref<engine::Object> made = engine::world().copy(original->object(), m_LineParent);
    made->setName(format("{0}{1}-{2}", prefix, from->NUM(), to->NUM()));
    // Must come before SetLook, which measures from the line's own position.
    made->setPosition(from->object().position());
    made->setActive(true);
    line = made->get<EquipNodeMapLine>();
    line->SetLook(from->NUM(), to->NUM(), to->object());
    return line;
}

void EquipNodeMapPreset::OnClickNode(Point point) {
    if (point->NUM() == m_SelectNode) return;
    SetNodeSelect(point->NUM());
    // The point itself follows only after its effect.
    const auto tell = bound(this, [this, point] { ACT_CLICK_NODE(point->DATA()->Id, stateOf(point)); });
    // A rate of 0.2 is a size of about 2.7. Further out than that, the camera first closes in on
    // the node and the click is reported on arrival.
    if (ZOOM_RATE() > kFarOut) return tell();
    UpdateCameraMoveAndZoom(point->object().position(), ZOOM_RATE_MIN, tell);
}

void EquipNodeMapPreset::SetNodeSelect(int num) {
    // The number is stored even if it has no point. Passing 0 therefore clears the selection, and
    // the same node can be clicked again.
    if (const Point former = pointOf(std::exchange(m_SelectNode, num))) former->SetSelect(false);
    if (const Point point = pointOf(num)) point->SetSelect(true);
}

// Takes the table's id, not the node's number. The action runs once the light has begun to spread,
// not when it has arrived.
void EquipNodeMapPreset::SetNodeOpen(int nodeId, engine::Action<> started) {
    SetNodeSelect(0);
    const Point point = pointOf(tables().GetEquipNodeMapData(nodeId)->Num);
    if (!point) return;
    point->ShowEffct_Complete(bound(this, [this, point, started] {
        point->SetState(COMPLETE);
        spreadFrom(point);
        started();
    }));
}

void EquipNodeMapPreset::spreadFrom(const Point& point) {
    const JEquipNodeMapData& node = *point->DATA();
    if (atLevel(node.OpenNum, 1) == 0 || hasCondition(node)) run(coCelebrate(point));

    // Lines are keyed with the lower number first, hence minmax: node 7 opening towards 4 finds
    // {4, 7} and lights it from its own end. A line that is already lit does not run its action,
    // so nothing is unlocked again through it.
    for (const int next : node.OpenNum)
        if (const auto line = m_dicLine.find(std::minmax(node.Num, next)); line != m_dicLine.end())
            line->second->StartAnimation(node.Num, next, bound(this, [this, next] { unlock(pointOf(next)); }));

    const Point target = SearchConditionTargetNode(node.Num);
    if (!target) return;
    // The entry exists because UpdateMapLine makes a line for each condition between two points of
    // the map; at() would throw without it.
    m_dicLine_Condtion.at({target->NUM(), node.Num})
        ->StartAnimation(node.Num, target->NUM(), bound(this, [this, target] {
                             // A node may need several others. If it needs 3 and 8, opening 3
                             // lights that line, but the node stays closed until 8 is open too.
                             if (CheckNodeDataOpenCondition(*target->DATA(), isOpened())) unlock(target);
                         }));
}

EquipNodeMapPreset::Point EquipNodeMapPreset::SearchConditionTargetNode(int num) const {
    for (const auto& [other, point] : m_dicPoint)
        if (engine::contains(point->DATA()->ConditionNum, num)) return point;
    return nullptr;
}

engine::Routine EquipNodeMapPreset::coCelebrate(Point point) {
    // By the end of this wait the completion effect's routine, which led here, is over, and
    // ShowEffct_Open can take its slot.
    co_await engine::realSeconds(0.2f);
    point->ShowEffct_Open({});
}

void EquipNodeMapPreset::unlock(const Point& point) {
    // Several lines can lead to one node, so one that is already active or complete is left alone.
    if (point->STATE() != CLOSE) return;
    point->ShowEffct_Open(bound(this, [this, point] {
        point->SetState(ACTIVE);
        ACT_REFRESH_NODEVIEW(point->DATA()->Id, ACTIVE);
    }));
}

void EquipNodeMapPreset::UpdateGradeLimit() {
    for (const auto& gate : m_listGradeLimit) {
        gate->SetData(m_EquipData);
        gate->ACT_UPGRADE = bound(this, &EquipNodeMapPreset::OnClickGradeLimit);
    }
}

void EquipNodeMapPreset::OnClickGradeLimit() {
    const auto popup = windows().ShowPopup<PopupEquipUpgrade>();
    if (!popup) return;
    popup->ACT_UPGRADE = bound(this, &EquipNodeMapPreset::ResultUpgrade);
    popup->SetEquipData(m_EquipData);
}

void EquipNodeMapPreset::ResultUpgrade(int64_t serial) {
    // Fetches the ring again by its serial, so that the map works with the account's present item.
    const UserEquipmentPtr ring = ownedItem(serial);
    if (!ring) return;
    m_EquipData = ring;
    // The cover for the rarity and grade just reached plays its effect before the nodes open.
    // Without such a cover they open at once and no message is shown.
    for (const auto& gate : m_listGradeLimit)
        if (gate->RARE() == ring->TABLE().RARITY() && gate->GRADE() == ring->TABLE().GRADE())
            return gate->ShowOpenEffect(bound(this, [this] { openGrade(true); }));
    openGrade(false);
}

void EquipNodeMapPreset::openGrade(bool isAnnounced) {
    ACT_UPGRADE(m_EquipData->Sn);
    UpdateGradeLimit();
    const JItem_EquipData& ring = *m_EquipData->TABLE().row();
    std::vector<Point> reached;
    // Only the nodes of the new rarity and grade are refreshed.
    for (const auto& [num, point] : m_dicPoint)
        if (point->DATA()->Rarity == ring.Rarity && point->DATA()->Grade == ring.Grade) reached.push_back(point);

    const auto finish = bound(this, [this, reached, isAnnounced] {
        RefreshPartNodeState(reached);
        if (isAnnounced)
            windows().ShowPopupConfirmMessage(GetUIText("Commodity_PopupTop_Notice"),
                                              GetUIText("PrivateEquip_Promotion_Popup_Success"));
    });
    // A node with a StartNum plays its effect first, and the new states and the message wait for
    // it. Without one, finish runs straight away.
    const auto start = std::ranges::find_if(reached, [](const Point& point) { return point->DATA()->StartNum; });
    if (!isAnnounced || start == reached.end()) return finish();
    (*start)->ShowEffct_Open(finish);
}

}  // namespace zorvane
