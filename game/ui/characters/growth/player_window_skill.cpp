/*
 * Fills four skill slots and a leader panel for one character, and opens the popups that raise one
 * skill or clear the raised ones. Each slot gets a skill's description and works out row, level
 * and price from it and the character. A raise goes from the slot's button through offerLevelUp
 * and the popup to ShowSkillLevelUpEffect, which redraws the slots and holds the scroll view until
 * the effect ends. The duo flag is shared by the slots and the level up popup, so both show the
 * same form.
 */
#include "game/ui/characters/growth/player_window_skill.h"

#include "engine/base/format.h"
#include "engine/widgets/grid.h"
#include "engine/widgets/scroll_view.h"
#include "game/account/zv_user_data.h"
#include "game/app/common/constants.h"
#include "game/app/state/user_info.h"
#include "game/match/skills/skill_descriptions.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/characters/growth/levelled_skills.h"
#include "game/ui/characters/growth/skill_popups.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/cards/skill_thumbnail.h"
#include "game/ui/widgets/forms/growth_cost.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {

using engine::bound;

COMPONENT(SkillTabSlot)
COMPONENT(PlayerWindow_Skill)

namespace {

constexpr std::string_view COLOR_SKILL_DESC_STAT = "[006FFF]";

std::string descriptionOf(const JSkill_CommonData& skill, int level) {
    return engine::format(Constants::COLOR_TEXT_BLACK_CODE,
                          ZorvaneUtil::ParserSkillDesc(skill.DescripionId, level, COLOR_SKILL_DESC_STAT));
}

// An empty price means there is nothing to buy, and counts as not payable. A balance equal to the
// price is enough: 30 points pay a price of 30.
bool canPay(std::optional<int> price) {
    return price && account().userData.teamInfoData.GetGoodsCount(GoodsId::SKILL_POINT) >= *price;
}

}  // namespace

void SkillTabSlot::Show(const LevelledSkill& skill, const UserCharacterInfo& character, bool isDuoShown) {
    const Row<JSkill_CommonData> row = skill.rowOf(character, isDuoShown);
    // The object is hidden when the character has no row for this skill, and the return keeps the
    // lines below from reading an empty row.
    object().setActive(bool(row));
    if (!row) return;
    const bool isSpecial = skill.type == eSkillType::SpecialSkill;
    const bool isDuo = isSpecial && character.IsDuoSkill();
    const int level = skill.levelOf(character);
    // The duo kind needs three things at once: a special skill, a character with a duo skill, and
    // a caller asking for that form. Level and price come from the same skill in either form.
    const SkillKind& kind = *skillKind(isDuo && isDuoShown ? eSkillKind::SPECIAL_SHOT_DUO : skill.kind);
    kind.showOn(*m_thumb, character);
    // A special skill is named by its own row, the others by the title of their kind.
    setText(m_lblName, GetUIText(isSpecial ? std::string_view(row->SkillNameId) : kind.titleId));
    setText(m_lblLevel, levelText(level));
    setText(m_lblDesc, descriptionOf(*row, level));
    // The help text belongs to a transcend skill still at level 0 and goes away from level 1 on.
    show(m_lblMesageHelp, skill.type == eSkillType::TranscendSkill && level == 0);
    show(m_btnDuoSkill, isDuo);
    setSprite(m_icon, duoSwitchSprite(isDuoShown));
    showPrice(skill, character);
}

void SkillTabSlot::showPrice(const LevelledSkill& skill, const UserCharacterInfo& character) {
    const SkillLadder ladder = skill.ladderOf(character);
    const int level = skill.levelOf(character);
    const std::optional<int> price = ladder.priceAt(level);
    replacePicture(m_txtSource, tables().GetGoodsData(static_cast<int>(GoodsId::SKILL_POINT))->ItemIcon);
    // Three cases: a price for the next level, the text for the top of the ladder, or the skill's
    // own text when it has no ladder. The test for maxLevel above 0 matters, since level 0 of a
    // ladder with maxLevel 0 would otherwise count as the top.
    if (price)
        showCost(m_lblSource_Count, engine::toText(*price, "N0"), !canPay(price));
    else if (ladder.maxLevel > 0 && level >= ladder.maxLevel)
        showCost(m_lblSource_Count, GetUIText("Commodity_Max"), false);
    else
        showCost(m_lblSource_Count, skill.priceWithoutLadder, false);
    ZorvaneUtil::SetButtonEnable(m_btnLevelUp, canPay(price));
}

void PlayerWindow_Skill::Init() {
    onClick(m_BtnSkillClear, this, &PlayerWindow_Skill::OnClickSkillClear);
    // The slots only hold their buttons; the window ties each one to the skill type it stands for.
    onClick(m_Special->m_btnDuoSkill, this, &PlayerWindow_Skill::OnClickDuoSkill);
    onClick(m_Special->m_btnLevelUp, this, &PlayerWindow_Skill::OnClickSpecialLevelUp);
    onClick(m_PowerShot->m_btnLevelUp, this, &PlayerWindow_Skill::OnClickPowerShotLevelUp);
    onClick(m_Defence->m_btnLevelUp, this, &PlayerWindow_Skill::OnClickDefenceLevelUp);
    onClick(m_Transcend->m_btnLevelUp, this, &PlayerWindow_Skill::OnClickTranscendLevelUp);
}

engine::Ref<SkillTabSlot> PlayerWindow_Skill::slotOf(eSkillType type) const {
    switch (type) {
        case eSkillType::SpecialSkill:
            return m_Special;
        case eSkillType::PowerSkill:
            return m_PowerShot;
        case eSkillType::DefenceSkill:
            return m_Defence;
        // Any type not named above falls to the transcend slot, so a new skill type needs its own
        // case here.
        default:
            return m_Transcend;
    }
}

void PlayerWindow_Skill::SetData(UserCharacterPtr character, const std::string& arg0) {
    // Worked out first because the next line moves the character away and hands it to the base
    // class. With no character before or now, it counts as another.
    const bool isAnother = !character || !m_PlayerData || character->Sn != m_PlayerData->Sn;
    BasePlayerSubView::SetData(std::move(character), arg0);
    if (!m_PlayerData) return;
    SetLeaderPassive();
    showSkills();
    // A refresh of the same character ends here, which keeps the scroll position and lets a
    // running effect finish.
    if (!isAnother) return;
    FinishSkillLevelUpEffect();  // its slot may be out of sight now, and never tell of its end
    m_ScrollView->reset();
}

void PlayerWindow_Skill::showSkills() {
    SetSpecialSkill();
    SetPowerShotSkill();
    SetDefenceSkill();
    SetTranscendSkill();
    UpdateSkillClearButton();
    // The grid comes last, since slots may have been shown or hidden above.
    RefreshGrid();
}

void PlayerWindow_Skill::showSkill(eSkillType type) {
    slotOf(type)->Show(levelledSkill(type), *m_PlayerData, m_isDuoSkillClickAble);
}

void PlayerWindow_Skill::SetLeaderPassive() {
    const Row<JSkill_LeaderData> row = m_PlayerData->SKILL_LEADER();
    // SetLeaderSkill fills the thumbnail, and its result decides whether the panel is shown.
    show(m_Leader, m_LeaderThumb->SetLeaderSkill(row));
    if (row) setText(m_lblLeaderDesc, descriptionOf(*row, m_PlayerData->LeaderSkillLevel));
}

void PlayerWindow_Skill::UpdateSkillClearButton() {
    ZorvaneUtil::SetButtonEnable(m_BtnSkillClear, hasRaisedSkill(*m_PlayerData));
}

void PlayerWindow_Skill::RefreshGrid() {
    m_Grid->arrange();
    m_ScrollView->recompute();
}

void PlayerWindow_Skill::offerLevelUp(eSkillType type) {
    const LevelledSkill& skill = levelledSkill(type);
    // The price is worked out afresh at the click, from the level the character has now; without
    // enough points no popup opens.
    if (!canPay(skill.ladderOf(*m_PlayerData).priceAt(skill.levelOf(*m_PlayerData)))) return;
    const auto popup = windows().ShowPopup<PopupSkillLevelUp>();
    if (!popup) return;
    popup->SetData(m_PlayerData, skill, m_isDuoSkillClickAble);
    popup->ACT_LEVELUP = bound(this, &PlayerWindow_Skill::ShowSkillLevelUpEffect);
}

void PlayerWindow_Skill::ShowSkillLevelUpEffect(eSkillType type) {
    // Scrolling stays off until the thumbnail reports the end of its effect. The slots are redrawn
    // before it starts, so it plays over the current values.
    m_ScrollView->setEnabled(false);
    showSkills();
    slotOf(type)->m_thumb->ShowEffect(bound(this, &PlayerWindow_Skill::FinishSkillLevelUpEffect));
}

void PlayerWindow_Skill::FinishSkillLevelUpEffect() { m_ScrollView->setEnabled(true); }

void PlayerWindow_Skill::OnClickSkillClear() {
    const auto popup = windows().ShowPopup<PopupSkillLevelClear>();
    if (!popup) return;
    popup->SetData(m_PlayerData);
    // Clearing can touch more than one skill, so the callback redraws all slots and the clear
    // button.
    popup->ACT_CLEAR = bound(this, &PlayerWindow_Skill::showSkills);
}

void PlayerWindow_Skill::OnClickDuoSkill() {
    m_isDuoSkillClickAble = !m_isDuoSkillClickAble;
    // Only the special slot is redrawn. The listener then gets the flag as it is after the flip.
    SetSpecialSkill();
    ACT_DuoSkillClickAble(m_isDuoSkillClickAble);
}

}  // namespace zorvane
