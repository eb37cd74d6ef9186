/*
 * Fills two confirmation popups for a character's skills and sends the request once the player
 * confirms. SetData must come first, as it stores the character whose serial the request needs. On
 * success the reply goes on through Answer with the popup's own action; on failure OnClickClose
 * ends it. The character is only read here, so showing a new level is left to whoever listens to
 * that action.
 */
#include "game/ui/characters/growth/skill_popups.h"

#include "engine/base/format.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/net/requests/character_requests.h"
#include "game/tables/ui_text.h"
#include "game/ui/characters/growth/levelled_skills.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/forms/growth_cost.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {

using engine::bound;

COMPONENT(PopupSkillLevelUp)
COMPONENT(PopupSkillLevelClear)

void PopupSkillLevelUp::Init() {
    PopupConfirm::Init();
    onClick(m_btnDuoSkill, this, &PopupSkillLevelUp::OnClickDuoSkill);
}

void PopupSkillLevelUp::SetData(UserCharacterPtr character, const LevelledSkill& skill, bool isDuoShown) {
    m_PlayerData = std::move(character);
    // Only the address is kept, so the LevelledSkill must live as long as the popup may use it:
    // the duo button and the reply both read it again.
    m_skill = &skill;
    m_isDuoSkillClickAble = isDuoShown;
    show(m_btnDuoSkill, skill.type == eSkillType::SpecialSkill && m_PlayerData->IsDuoSkill());
    setSprite(m_ChangeIcon, duoSwitchSprite(isDuoShown));

    // The row follows the duo choice, while ladder and level do not, so a switch can change
    // picture and name but leaves the levels and the price alone.
    const Row<JSkill_CommonData> row = skill.rowOf(*m_PlayerData, isDuoShown);
    const SkillLadder ladder = skill.ladderOf(*m_PlayerData);
    const int level = skill.levelOf(*m_PlayerData);
    replacePicture(m_txtSkill, row->SkillIcon);
    setText(m_lblSkillName, GetUIText(row->SkillNameId));
    setText(m_lblSkillLevel_Before, levelText(level));
    // At the top of the ladder both labels show the same level: with a maxLevel of 10, level 9
    // gives 9 and 10, level 10 gives 10 twice.
    setText(m_lblSkillLevel_After, levelText(level < ladder.maxLevel ? level + 1 : level));
    setText(m_lblSkill_Source_Count, engine::toText(ladder.priceAt(level).value_or(0), "N0"));
}

void PopupSkillLevelUp::RequestCharSkillLevelUp() {
    if (!m_skill) return;
    testPhotonServer::RequestCharacterSKillReinforce(m_PlayerData->Sn, m_skill->type,
                                                     bound(this, &PopupSkillLevelUp::ResultCharSkillLevelUp));
}

void PopupSkillLevelUp::ResultCharSkillLevelUp(bool isSuccess) {
    if (!isSuccess) return OnClickClose();
    Answer(ACT_LEVELUP, m_skill->type);
}

void PopupSkillLevelClear::SetData(UserCharacterPtr character) {
    m_PlayerData = std::move(character);
    UpdateReturnSp();
}

void PopupSkillLevelClear::UpdateReturnSp() {
    if (!m_PlayerData) return;
    const int refund = skillRefundOf(*m_PlayerData);
    // One figure serves as the points returned and as the cost: at 120, a total of 119 disables
    // the button and 120 enables it.
    const bool isShort = account().userData.teamInfoData.GetBlueCoinTotal() < refund;
    setText(m_lblReturnSpPoint, engine::format(GetUIText("Commodity_CheckNumber"), engine::toText(refund, "N0")));
    showCost(m_lblClearBlueJam, engine::toText(refund, "N0"), isShort);
    ZorvaneUtil::SetButtonEnable(m_btnConfirm, !isShort);
}

void PopupSkillLevelClear::RequestCharSkillClear() {
    if (!m_PlayerData) return;
    testPhotonServer::RequestCharacterSKillClear(
        m_PlayerData->Sn, bound(this, [this](bool ok) { ok ? Answer(ACT_CLEAR) : OnClickClose(); }));
}

}  // namespace zorvane
