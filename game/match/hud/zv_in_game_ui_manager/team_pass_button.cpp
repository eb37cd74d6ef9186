/*
 * Drives the team pass button: finds its widget, gives it skill data and gauge values, and decides
 * whether the team can use it at present. The general methods take a button type, but
 * GetGaugeSkillButton knows just the team pass, so other types do nothing. Changes to gauge and
 * status are dropped while the skill is unusable, whereas the maximum, clearing, redrawing and
 * resetting go through whenever the widget exists. The wrappers at the end fix the type to
 * kTeamPass.
 */
#include "game/match/hud/hud_parts.h"
#include "game/match/hud/zv_in_game_ui_manager/zv_in_game_ui_manager.h"
#include "game/match/skills/zv_in_game_skill_manager.h"
#include "game/match/skills/zv_skill_table_data.h"
#include "game/match/teams/zv_in_game_team_controller/zv_in_game_team_controller.h"
#include "game/match/turns/turn_rules.h"
#include "game/match/turns/zv_in_game_playing_manager/zv_in_game_playing_manager.h"

namespace zorvane {

constexpr auto kTeamPass = eGaugeSkillButtonType::TeamPassSkill;

ZVInGameUIManager::GaugeRef ZVInGameUIManager::UITeamPassSkillGaugeSkillObject() {
    // Looked up on first use and kept; while the widget is not found, each call tries again.
    if (!_UITeamPassSkillGaugeSkillObject)
        _UITeamPassSkillGaugeSkillObject =
            partOf<ZVInGameUIGaugeSkillObject>(objectOf(UIBottomGroup), "ZVInGameUIGaugeSkill_TeamPass");
    return _UITeamPassSkillGaugeSkillObject;
}

ZVInGameUIManager::GaugeRef ZVInGameUIManager::GetGaugeSkillButton(eGaugeSkillButtonType type) {
    return type == kTeamPass ? UITeamPassSkillGaugeSkillObject() : nullptr;
}

// The turn rules decide what counts. WholeTeam takes the list's length and also needs a skill
// group; OnCourt counts the characters inside and outside together, so 3 and 2 are enough but 3
// and 1 are not.
bool ZVInGameUIManager::IsTeamPassSkillUsable() const {
    constexpr int kPassers = 5;
    if (!info.playingMgr || !info.playingMgr->info.playerTeamCtr) return false;
    const ZVInGameTeamController::ControllerInfo& team = info.playingMgr->info.playerTeamCtr->info;
    const auto present = [](const auto& list) {
        // Empty places in the lists are skipped, so a list's length alone does not make the team
        // large enough.
        return std::ranges::count_if(list, [](const CharacterRef& character) { return bool(character); });
    };
    switch (turnRulesOf(rule()).teamPass) {
        case TurnRules::TeamPass::WholeTeam:
            return std::ssize(team.charCtrList) >= kPassers && team.teamPassSkillGroupId > 0;
        case TurnRules::TeamPass::OnCourt:
            return present(team.insideCharCtrList) + present(team.outsideCharCtrList) >= kPassers;
        default:
            return false;
    }
}

bool ZVInGameUIManager::CheckAbleGaugeSkillButton(eGaugeSkillButtonType type) const {
    return type == kTeamPass && IsTeamPassSkillUsable();
}

void ZVInGameUIManager::SetGaugeSkillData(eGaugeSkillButtonType type) {
    const GaugeRef button = GetGaugeSkillButton(type);
    if (!button || !info.playingMgr || !info.playingMgr->info.playerTeamCtr) return;
    const int group = info.playingMgr->info.playerTeamCtr->info.teamPassSkillGroupId;
    // Of the whole group, the button takes the row with pattern number 1; if none matches, its
    // data stays as it was.
    for (const SkillPtr& skill : ZVInGameSkillManager::ins()->GetSkillGroupTableDataList(group))
        if (skill->SkillPattenNumberId == 1) button->SetSkillTableData(*skill);
}

void ZVInGameUIManager::SetGaugeSkillButton_GaugeMax(eGaugeSkillButtonType type, int value) {
    if (const GaugeRef button = GetGaugeSkillButton(type)) button->info.gaugeMax = static_cast<float>(value);
}

void ZVInGameUIManager::SetGaugeSkillButton_Gauge(eGaugeSkillButtonType type, int value, GaugeStatus) {
    const GaugeRef button = GetGaugeSkillButton(type);
    // An unusable skill ignores the value instead of storing it for later, so it has to be sent
    // again once the team qualifies.
    if (button && CheckAbleGaugeSkillButton(type)) button->SetGauge(static_cast<float>(value));
}

void ZVInGameUIManager::AddGaugeSkillButton_Gauge(eGaugeSkillButtonType type, int amount) {
    const GaugeRef button = GetGaugeSkillButton(type);
    if (button && CheckAbleGaugeSkillButton(type)) button->AddGauge(static_cast<float>(amount));
}

void ZVInGameUIManager::DoActionGaugeSkillButton_Status(eGaugeSkillButtonType type, GaugeStatus status) {
    const GaugeRef button = GetGaugeSkillButton(type);
    if (button && CheckAbleGaugeSkillButton(type)) button->SetStatus(status);
}

void ZVInGameUIManager::DoActionGaugeSkillButton_Clear(eGaugeSkillButtonType type) {
    // No check for usability here, so a gauge can still be emptied after the team has dropped
    // below five.
    if (const GaugeRef button = GetGaugeSkillButton(type)) button->Clear();
}

void ZVInGameUIManager::UpdateGaugeSkillButton(eGaugeSkillButtonType type) {
    if (const GaugeRef button = GetGaugeSkillButton(type)) button->UpdateView();
}

void ZVInGameUIManager::SetTeamPassSkillGaugeMax(int value) { SetGaugeSkillButton_GaugeMax(kTeamPass, value); }

void ZVInGameUIManager::SetTeamPassSkillGauge(int value, GaugeStatus status) {
    SetGaugeSkillButton_Gauge(kTeamPass, value, status);
}

// Switching off goes through at any time, but switching on depends on the team: a request for true
// with four characters on court reaches the button as false.
void ZVInGameUIManager::DoActiveTeamPassSkillGauge(bool active) {
    if (const GaugeRef button = GetGaugeSkillButton(kTeamPass))
        button->DoActionActive(active && IsTeamPassSkillUsable());
}

void ZVInGameUIManager::ResetTeamPassSkillGauge() {
    if (const GaugeRef button = GetGaugeSkillButton(kTeamPass)) button->ResetGame();
}

}  // namespace zorvane
