/*
 * Shows one node of a ring's map and the progress of the whole ring. Neither view talks to the
 * server or to the other one: the node view raises actions for its owner to handle, while the
 * progress view answers its own fold buttons. Data is pushed in through SetData and UpdateData,
 * and created ties the buttons to their handlers.
 */
#pragma once

#include "engine/objects/world.h"
#include "engine/widgets/basic_widgets.h"
#include "engine/widgets/panel.h"
#include "game/account/models/user_equipment_info_data.h"
#include "game/account/owned.h"
#include "game/tables/equipment_rules.h"
#include "game/tables/item_records.h"
#include "game/tables/row.h"

namespace zorvane {

class EquipMaterialSlot;
class EquipThumbnail;
class UserEquipmentInfoData;

// What a node gives, and what it takes to open it.
class EquipNodeMapPointView : public engine::Component {
    FIELDS(EquipNodeMapPointView, engine::Component, m_Frame, m_btnClose, m_lblStatName, m_lblStatValue, m_SourceView,
           m_listSourceItem, m_btnOpen, m_btnOpenValue, m_lblMessage_NotEnought, m_lblMessage_CLOSE,
           m_lblMessage_COMPLETE, m_Frame_FullHeight, m_Frame_SmallHeight)
public:
    void SetData(int nodeId, eEquipNodeMapNodeState state);  // an unknown node changes nothing
    // Keeps the state last given and reads gold and materials again, so it suits a change in the
    // account but not a change of the node itself.
    void RefreshData() { SetData(m_NodeData->Id, m_eNodeState); }
    const Row<JEquipNodeMapData>& TABLE() const { return m_NodeData; }
    // Only passes on the wish to open; the state shown here changes when the owner calls SetData
    // again.
    void OnClickNodeOpen() { ACT_NODE_OPEN(m_NodeData->Id); }
    void OnClickClose() { ACT_CLOSE(); }

    engine::Action<> ACT_CLOSE;
    engine::Action<int> ACT_NODE_OPEN;

    void created() override;

private:
    float m_Frame_FullHeight = 527;
    float m_Frame_SmallHeight = 190;  // of a node that is open
    engine::Ref<engine::Sprite> m_Frame;
    engine::Ref<engine::Button> m_btnClose, m_btnOpen;
    engine::Ref<engine::Label> m_lblStatName, m_lblStatValue, m_btnOpenValue, m_lblMessage_NotEnought,
        m_lblMessage_CLOSE, m_lblMessage_COMPLETE;
    engine::Ref<engine::Object> m_SourceView;
    std::vector<engine::Ref<EquipMaterialSlot>> m_listSourceItem;
    // Set together with m_eNodeState, so the two describe the same node.
    Row<JEquipNodeMapData> m_NodeData;
    eEquipNodeMapNodeState m_eNodeState{};
};

// The ring, how many of its nodes are open, and a list that unfolds with all that they give.
class EquipNodeMapProcessView : public engine::Component {
    FIELDS(EquipNodeMapProcessView, engine::Component, m_Thumb, m_lblName, m_Progress, m_Progress_Value,
           m_btnExpandDown, m_btnExpandUp, m_ScrollView, m_ScrollPanel, m_lblStat_Name, m_lblStat_Value, m_sprIcon,
           m_lblType)

public:
    void UpdateData(const UserEquipmentPtr& item);
    // Just one of the two expand buttons shows at a time: down while folded, up while the list is
    // open.
    void ChangeFrame(bool small);
    void OnClickExpandDown() { ChangeFrame(false); }
    void OnClickExpandUp() { ChangeFrame(true); }

    void created() override;

private:
    void UpdateStat(UserEquipmentInfoData& item);
    void UpdateType(const UserEquipmentInfoData& item);
    // Takes the number of stats, not of nodes, as each stat fills one line.
    void fitList(size_t lines);

    engine::Ref<EquipThumbnail> m_Thumb;
    engine::Ref<engine::Label> m_lblName, m_Progress_Value, m_lblStat_Name, m_lblStat_Value, m_lblType;
    engine::Ref<engine::Progress> m_Progress;
    engine::Ref<engine::Button> m_btnExpandDown, m_btnExpandUp;
    engine::Ref<engine::Sprite> m_ScrollView, m_sprIcon;
    engine::Ref<engine::Panel> m_ScrollPanel;
};

}  // namespace zorvane
