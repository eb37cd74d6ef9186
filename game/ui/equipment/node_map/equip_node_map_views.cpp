/*
 * Fills the two views beside a ring's node map. One shows a single node and chooses, from its
 * state and the materials at hand, between a message and the open button, whose click leaves
 * through an action. The other folds its list on each update, sets the opened nodes against those
 * counted for the ring's type, rarity and grade, and adds up what the opened ones give.
 */
#include "game/ui/equipment/node_map/equip_node_map_views.h"

#include "engine/base/format.h"
#include "game/account/models/user_equipment_info_data.h"
#include "game/app/common/constants.h"
#include "game/app/common/zorvane_util.h"
#include "game/tables/numbered_fields.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/equipment/equip_parts.h"
#include "game/ui/widgets/cards/equip_thumbnail.h"
#include "game/ui/widgets/price_texts.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {

using engine::format;
using engine::toText;

COMPONENT(EquipNodeMapPointView)
COMPONENT(EquipNodeMapProcessView)

namespace {

constexpr float kLineHeight = 26, kLongestList = 400;

eCharacterStat statOf(const JEquipNodeMapData& node) { return ZorvaneUtil::EnumParse<eCharacterStat>(node.StatName); }

}  // namespace

void EquipNodeMapPointView::created() {
    onClick(m_btnClose, this, &EquipNodeMapPointView::OnClickClose);
    onClick(m_btnOpen, this, &EquipNodeMapPointView::OnClickNodeOpen);
}

// COMPLETE shrinks the frame and hides the materials. For ACTIVE, hasItems decides between the
// open button and the message that something is lacking. Missing gold does not bring up that
// message: the button stays in view, disabled and with its price in red.
void EquipNodeMapPointView::SetData(int nodeId, eEquipNodeMapNodeState state) {
    using enum eEquipNodeMapNodeState;
    const Row<JEquipNodeMapData> node = tables().GetEquipNodeMapData(nodeId);
    if (!node) return;
    m_NodeData = node;
    m_eNodeState = state;
    setText(m_lblStatName, GetUIText(node->StatName));
    setText(m_lblStatValue, gainText(statOf(*node), node->StatValue));
    m_Frame->setSize(m_Frame->width(), state == COMPLETE ? m_Frame_SmallHeight : m_Frame_FullHeight);
    show(m_SourceView, state != COMPLETE);

    // Fills the slots and answers for them in one call, so it has to come before the message and
    // the button are chosen.
    const bool hasItems =
        EquipMaterialSlot::ShowAll(m_listSourceItem, materialsOf(*node), EquipMaterialSlot::Price::Node);
    show(m_lblMessage_COMPLETE, state == COMPLETE);
    show(m_lblMessage_CLOSE, state == CLOSE);
    show(m_lblMessage_NotEnought, state == ACTIVE && !hasItems);
    show(m_btnOpen, state == ACTIVE && hasItems);
    setText(m_btnOpenValue, redIf(!hasGold(node->GoldCost), toText(node->GoldCost, "N0")));
    ZorvaneUtil::SetButtonEnable(m_btnOpen, hasGold(node->GoldCost));
}

void EquipNodeMapProcessView::created() {
    onClick(m_btnExpandDown, this, &EquipNodeMapProcessView::OnClickExpandDown);
    onClick(m_btnExpandUp, this, &EquipNodeMapProcessView::OnClickExpandUp);
}

void EquipNodeMapProcessView::UpdateData(const UserEquipmentPtr& item) {
    m_Thumb->UpdateView(item);
    // Comes before the check for an item, so that the list folds even when there is none.
    ChangeFrame(true);
    if (!item) return;
    const JItem_EquipData& row = *item->TABLE().row();
    const int opened = item->NodeMapCount(),
              reachable = tables().GetEquipNodeMapCount(row.NodeType, row.Rarity, row.Grade);
    setText(m_lblName, item->TABLE().NAME());
    setText(m_Progress_Value, format(GetUIText("PrivateEquip_OpenAbility_UseCount"), opened, reachable));
    // With 6 of 24 nodes open the bar stands at 0.25; with none reachable it stays at 0 instead of
    // dividing by zero.
    setValue(m_Progress, reachable > 0 ? static_cast<float>(opened) / static_cast<float>(reachable) : 0);
    UpdateStat(*item);
    UpdateType(*item);
}

void EquipNodeMapProcessView::ChangeFrame(bool small) {
    show(m_ScrollView, !small);
    show(m_btnExpandUp, !small);
    show(m_btnExpandDown, small);
}

void EquipNodeMapProcessView::UpdateStat(UserEquipmentInfoData& item) {
    std::map<eCharacterStat, float> sums;
    // Node numbers count from 1 and the ring's selection from 0, so node 5 is looked up at 4.
    // Nodes with the same stat share one entry: 10 and 15 become 25.
    for (const auto& node : tables().GetEquipNodeMapDataList(item.TABLE().NODE_TYPE()))
        if (item.GetNodeSelect(node->Num - 1)) sums[statOf(*node)] += node->StatValue;

    std::string names, values;
    // Both texts grow in the same pass, which keeps each value level with its name.
    for (const auto& [stat, sum] : sums) {
        names += GetUIText(engine::enumName(stat)) + "\n";
        values += gainText(stat, sum) + "\n";
    }
    setText(m_lblStat_Name, names);
    setText(m_lblStat_Value, values);
    fitList(sums.size());
    ZorvaneUtil::SetButtonEnable(m_btnExpandDown, !sums.empty());
}

void EquipNodeMapProcessView::fitList(size_t lines) {
    // Three stats give 4 * 26 + 22 = 126, with 100 of it inside the clip. From 14 stats on, where
    // the sum would be 412, the height stays at 400 and the rest is scrolled to.
    const float height = std::min(static_cast<float>(lines + 1) * kLineHeight + 22, kLongestList);
    const float inner = height - kLineHeight;
    m_ScrollView->setSize(m_ScrollView->width(), height);
    m_ScrollPanel->scrollTo({0, 0});
    m_ScrollPanel->setClip({0, -height / 2}, {m_ScrollView->width(), inner});
}

void EquipNodeMapProcessView::UpdateType(const UserEquipmentInfoData& item) {
    const auto map = item.GetNodeInfo();
    setSprite(m_sprIcon, map->NodeTitleIcon);
    setText(m_lblType, map ? GetUIText(map->NodeTitleName) : "");
}

}  // namespace zorvane
