#pragma once

#include "game/account/owned.h"
#include "game/tables/equipment_rules.h"
#include "game/tables/item_records.h"
#include "game/tables/row.h"
#include "game/ui/equipment/node_map/equip_node_map_camera.h"

namespace zorvane {

class EquipNodeMapGradeLimit;
class EquipNodeMapLine;
class EquipNodeMapPoint;

// The map of a ring: its nodes in their states, the lines between them, the gates between the grades, and what plays
// when a node or a gate opens.
class EquipNodeMapPreset : public EquipNodeMapCamera {
    FIELDS(EquipNodeMapPreset, EquipNodeMapCamera, m_LineParent, m_MapLine_Normal_1, m_MapLine_Normal_2,
           m_MapLine_Condition, m_listGradeLimit)

public:
    using Point = engine::Ref<EquipNodeMapPoint>;

    void SetData(UserEquipmentPtr item);
    void UpdateView();
    void UpdateMap();
    void OnRefreshState();
    void RefreshAllNodeState();
    void RefreshPartNodeState(const std::vector<Point>& points);
    void OnClickNode(Point point);
    void SetNodeSelect(int num);  // 0: none
    // After the server has opened it. `started` does not wait for the lines and the nodes beyond.
    void SetNodeOpen(int nodeId, engine::Action<> started);
    void ResultUpgrade(int64_t serial);

    engine::Action<int, eEquipNodeMapNodeState> ACT_CLICK_NODE, ACT_REFRESH_NODEVIEW;  // with the node's id
    engine::Action<int64_t> ACT_UPGRADE;
    engine::Action<> ACT_REFRESH;

private:
    using Line = engine::Ref<EquipNodeMapLine>;
    using Lines = std::map<std::pair<int, int>, Line>;  // by the numbers that they lead from and to

    Point pointOf(int num) const;
    std::function<bool(int)> isOpened() const;
    void UpdateTable();
    void UpdateMapPoint();
    void UpdateMapLine();
    void UpdateGradeLimit();
    eEquipNodeMapNodeState stateOf(const Point& point) const;
    void UpdateNodeState(const Point& point);
    Line lineBetween(Lines& lines, const Line& original, std::string_view prefix, const Point& from, const Point& to);
    Point SearchConditionTargetNode(int num) const;
    void spreadFrom(const Point& point);
    engine::Routine coCelebrate(Point point);
    void unlock(const Point& point);
    void OnClickGradeLimit();
    void openGrade(bool isAnnounced);

    engine::Ref<engine::Object> m_LineParent;
    Line m_MapLine_Normal_1, m_MapLine_Normal_2, m_MapLine_Condition;
    std::vector<engine::Ref<EquipNodeMapGradeLimit>> m_listGradeLimit;

    UserEquipmentPtr m_EquipData;
    Rows<JEquipNodeMapData> m_listTableData;
    std::map<int, Point> m_dicPoint;  // those that have a row, by number
    Lines m_dicLine, m_dicLine_Condtion;
    int m_SelectNode = 0;
};

}  // namespace zorvane
