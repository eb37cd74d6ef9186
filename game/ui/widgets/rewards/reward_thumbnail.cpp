/*
 * Draws one reward on a card and answers taps and holds on it. The UpdateView overloads for a
 * reward end in the one with a count and no index, which looks the reward up, sets the parts that
 * its type needs and asks for the icon last. The overload for an owned character draws from that
 * character instead. _rewardInfo is set only for a reward that could be drawn, and click and
 * tooltip both depend on it, so an emptied card does not react.
 */
#include "game/ui/widgets/rewards/reward_thumbnail.h"

#include "engine/base/format.h"
#include "engine/widgets/touch.h"
#include "game/account/models/user_character_info.h"
#include "game/app/common/constants.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/kind_looks.h"
#include "game/ui/widgets/rewards/reward_lists.h"
#include "game/ui/widgets/tooltips/tool_tip_reward.h"

namespace zorvane {

COMPONENT(RewardThumbnail)

namespace {

constexpr float kPortraitSize = 104;
constexpr float kIconSize = 80;
constexpr float kIconLift = 5;
constexpr engine::Vec2 kCountPlace{46, -38};
constexpr float kStarsHeight = 18;

}  // namespace

// Bound once for the life of the card; later updates only exchange m_actClick, which the handler
// reads at each click.
void RewardThumbnail::created() { onClick(object().get<engine::Button>(), this, &RewardThumbnail::OnClickThumb); }

// Index, click action and selection flag outlast this, so a selected card shows its mark again at
// the next draw.
void RewardThumbnail::Init() {
    _rewardInfo.reset();
    // Forgotten together with the picture, or showIcon() would take the same icon for one already
    // shown and leave the card blank.
    m_ThumbTextureName.clear();
    clearPicture(m_Thumb);
    setText(m_lblCount, "");
    showPlainFrame();
    hideCharacterMarks();
    hide(m_EquipGrade);
    hide(m_Event);
    hide(m_Select);
}

void RewardThumbnail::showPlainFrame() {
    setSprite(m_BG, kPlainCardGround);
    setSprite(m_Edge, kPlainCardEdge);
}

void RewardThumbnail::hideCharacterMarks() {
    for (const auto& icon : {m_CharacterGrade, m_sprElemetal, m_sprAttribute}) hide(icon);
    hide(m_Exp);
    hide(m_Level);
    fitIcon(false);
}

// A portrait fills the card, and its stars stand where the count would.
void RewardThumbnail::fitIcon(bool isPortrait) {
    const float size = isPortrait ? kPortraitSize : kIconSize;
    m_Thumb->setSize(size, size);
    m_Thumb->object().setPosition({0, isPortrait ? 0 : kIconLift, 0});
    // The count stands at y = -38 below an icon, and at -38 + 18 = -20 with a portrait.
    m_lblCount->object().setPosition({kCountPlace.x, kCountPlace.y + (isPortrait ? kStarsHeight : 0), 0});
}

void RewardThumbnail::UpdateView(const Reward& inData, bool inDoInit) {
    UpdateView(inData, inData ? inData->count : 0, inDoInit);
}

void RewardThumbnail::UpdateView(const Reward& inData, int count, bool inDoInit) {
    if (!object().activeInScene()) return;
    const Reward reward = inData;  // may be the card's own
    if (inDoInit) Init();
    if (!reward) return;
    initObjectEnable(*reward);
    const std::optional<RewardLook> look = rewardLook(reward->type, reward->id);
    if (!look) return;

    // Without inDoInit the card still wears the frame and marks of its last reward, so both go
    // back to plain before the type adds its own.
    showPlainFrame();
    hideCharacterMarks();
    if (reward->type == ProductType::CHARACTER) UpdateCharacterView(*tables().GetCharacterData(reward->id));
    if (reward->type == ProductType::EQUIP_ITEM) {
        const Row<JItem_EquipData> item = tables().GetItemEquipData(reward->id);
        UpdateEquipView(item->Grade, item->Rarity);
    }
    _rewardInfo = reward;
    show(m_Select, m_isSelect);
    show(m_Event, reward->isEvent);
    count < 1 ? setText(m_lblCount, "") : UpdateItemCount(count);
    showLevel(*reward);
    // Last, because with immediate loading the finish action runs inside this call and should find
    // the card complete.
    showIcon(look->icon);
}

void RewardThumbnail::UpdateView(int inIndex, const Reward& inData, Click _actClick, engine::Action<> inFinishAction,
                                 bool inDoInit) {
    UpdateView(inIndex, inData, inData ? inData->count : 0, std::move(_actClick), std::move(inFinishAction), inDoInit);
}

void RewardThumbnail::UpdateView(int inIndex, const Reward& inData, int count, Click _actClick,
                                 engine::Action<> inFinishAction, bool inDoInit) {
    if (!object().activeInScene()) return;
    // Without a reward the card is emptied even if inDoInit is false, and the stored index and
    // actions stay.
    if (!inData) return Init();
    m_Index = inIndex;
    if (_actClick) m_actClick = std::move(_actClick);
    // Unlike the click action, this one is replaced even by an empty one. It must be stored before
    // the update, which may already run it.
    m_actThumbLoadFinish = std::move(inFinishAction);
    UpdateView(inData, count, inDoInit);
}

void RewardThumbnail::UpdateView(const UserCharacterPtr& inData) {
    if (!inData || !inData->m_refCharacterTableData) return;
    const JCharacterData& row = *inData->m_refCharacterTableData;
    UpdateCharacterView(row);
    // Replaces the stars that UpdateCharacterView() has just drawn from the table's grade alone.
    showStars(m_CharacterGrade, row.Grade, inData->TranscendGrade, inData->GetAwakenGrade());
    show(m_Level);
    setText(m_Level, engine::format("Lv.{0}", inData->Level));
    UpdateItemCount(1);
    _rewardInfo = RewardInfo(ProductType::CHARACTER, row.Id, 1);
    showIcon(row.CharCardThumbResource);
}

// Also brings back a hidden count, so a caller that wants none must call ActiveCount(false) after
// the update.
void RewardThumbnail::UpdateItemCount(int inCount) {
    ActiveCount(true);
    setText(m_lblCount, engine::toText(inCount, "N0"));
}

void RewardThumbnail::UpdateCharacterView(const JCharacterData& charData) {
    showStars(m_CharacterGrade, charData.Grade);
    showRarity(m_BG, m_Edge, charData.Rarity);
    UpdateCharacterElement(charData);
    fitIcon(true);
}

void RewardThumbnail::UpdateCharacterElement(const JCharacterData& data) {
    showElement(m_sprElemetal, data.ElementalType);
    show(m_Exp, data.IsTrainer);
    showAttribute(m_sprAttribute, data);
}

void RewardThumbnail::UpdateEquipView(int inGrade, int inRarity) {
    showRarity(m_BG, m_Edge, inRarity);
    setSprite(m_EquipGrade, ZorvaneUtil::GetEquipGradeName(inGrade));
}

void RewardThumbnail::initObjectEnable(const RewardInfo& inData) {
    show(m_EquipGrade, inData.type == ProductType::EQUIP_ITEM);
    show(m_CharacterGrade, inData.type == ProductType::CHARACTER);
}

void RewardThumbnail::showIcon(const std::string& name) {
    // The same icon is not loaded again, and the finish action does not run for it. The name is
    // noted when loading begins, so a repeated request during the load is skipped too.
    if (name == m_ThumbTextureName) return;
    m_ThumbTextureName = name;
    if (IS_ASYNC_LOAD) return replacePicture(m_Thumb, name, engine::bound(this, [this] { m_actThumbLoadFinish(); }));
    setPictureNow(m_Thumb, name);
    m_actThumbLoadFinish();
}

void RewardThumbnail::OnClickThumb() {
    // The copy keeps the reward valid while the action runs, even if the action empties or redraws
    // this card.
    if (const Reward reward = _rewardInfo) m_actClick(m_Index, *reward);
}

// A plain tap lasts as long as the short hold, so that one keeps its click.
void RewardThumbnail::OnPress(bool isPress) {
    ACT_PRESS(isPress);
    const float seconds = isTapped() ? Constants::LONG_PRESS_INTERVAL_LONG : Constants::LONG_PRESS_INTERVAL;
    m_hold.press(*this, isPress, seconds, [this] {
        showToolTip();
        if (isTapped()) engine::touches().cancelClick();
    });
    if (!isPress) m_ToolTipReward.close();
}

void RewardThumbnail::showToolTip() {
    if (!_rewardInfo) return;
    // Opened into the member so that OnPress() can close it on release; if no tooltip opens, there
    // is nothing to fill.
    if (const auto tip = openToolTip<ToolTipReward>(m_ToolTipReward))
        tip->SetData(*_rewardInfo, object().worldPosition());
}

}  // namespace zorvane
