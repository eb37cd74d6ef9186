/*
 * Fills the banner that opens a match. DoShowNotice makes the layout that the rule names, adds the
 * variant, hands it the match's info and calls UpdateView. The base class writes the stage's title
 * through UpdateViewTitle, which variants override to choose other texts; the team banners go on
 * to show both sides and leave the emblem to showEmblem. All of them read the shared info, so it
 * must be set before the update.
 */
#include "game/match/hud/shows/zv_in_game_ui_intro_object.h"

#include "engine/window/text_layout.h"
#include "game/account/areas/club_battle_info.h"
#include "game/account/areas/zv_user_data_competition.h"
#include "game/app/state/user_info.h"
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/combat/zv_in_game_character_data.h"
#include "game/match/effects/effects.h"
#include "game/match/hud/hud_parts.h"
#include "game/match/hud/hud_rules.h"
#include "game/match/lifecycle/zv_in_game_stage_data.h"
#include "game/match/teams/zv_in_game_team_controller/zv_in_game_team_controller.h"
#include "game/tables/league_records.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/widgets/club_mark.h"
#include "game/ui/widgets/ui_icon_title_value_pattern_object.h"

namespace zorvane {

using engine::Ref;
using Pattern = UIIconTitleValuePatternObject;

COMPONENT(ZVInGameUIIntro_Story)
COMPONENT(ZVInGameUIIntro_SubStory)
COMPONENT(ZVInGameUIIntro_Challenge)
COMPONENT(ZVInGameUIIntro_Raid)
COMPONENT(ZVInGameUIIntro_Athletic)
COMPONENT(ZVInGameUIIntro_VS)
COMPONENT(ZVInGameUIIntro_Club)

Ref<engine::Object> ZVInGameUIIntroObject::makeBanner(eInGameRule rule, const ObjectRef& parent) {
    // A rule with an empty layout name has no banner, and DoShowNotice then answers null.
    const std::string_view layout = hudRule(rule).intro.layout;
    return layout.empty() ? nullptr : makeFx(engine::format("InGame/IngameMain/UI/{0}", layout), {.parent = parent});
}

// Sets the rule and stage and keeps the teams already in info.
void ZVInGameUIIntroObject::SetInfo(eInGameRule rule, std::shared_ptr<const ZVInGameStageData> stage) {
    info.curGameRuleType = rule;
    info.curStageData = std::move(stage);
}

void ZVInGameUIIntroObject::InitViewInfo() { titlePattern = patternOf(&object(), "Title"); }

void ZVInGameUIIntroObject::UpdateView() {
    // Either may be missing: a layout without a Title, or info without a stage. The title then
    // stays as the layout has it.
    if (titlePattern && info.curStageData) UpdateViewTitle(*titlePattern, *info.curStageData);
}

void ZVInGameUIIntroObject::UpdateViewTitle(Pattern& title, const ZVInGameStageData& stage) const {
    title.SetTitle(stage.name);
    title.SetValue(stage.subName);
}

void ZVInGameUIIntro_Story::UpdateViewTitle(Pattern& title, const ZVInGameStageData& stage) const {
    title.SetTitle(stage.areaName);
    title.SetValue(stage.subName);
}

void ZVInGameUIIntro_Challenge::UpdateViewTitle(Pattern& title, const ZVInGameStageData& stage) const {
    // With subName "A" and areaName "B", a daily battle shows "A" as title and "B" as value; the
    // others show "A B" and an empty value.
    const bool isDaily = info.curGameRuleType == eInGameRule::INGAME_CHALLENGE_DailyBattle;
    title.SetIconName("WeeklyMatch_ingame_icon");
    title.SetTitle(isDaily ? stage.subName : engine::format("{0} {1}", stage.subName, stage.areaName));
    title.SetValue(isDaily ? stage.areaName : "");
}

// The teams come after the title and don't depend on it, so they show even without a stage.
void ZVInGameUIIntro_VS::UpdateView() {
    ZVInGameUIIntroObject::UpdateView();
    showTeam(teamView_1, info.teamCtr_1);
    showTeam(teamView_2, info.teamCtr_2);
}

// A side without its pattern or its team is left untouched. Init comes before the pattern's parts
// are filled. The name is escaped, as the label would read markup in it.
void ZVInGameUIIntro_VS::showTeam(const TeamInfoView& view, const Ref<ZVInGameTeamController>& team) const {
    if (!view.myUIPattern || !team) return;
    view.myUIPattern->Init();
    view.myUIPattern->SetTitle(engine::escapeMarkup(team->info.teamName));
    if (const CharacterRef captain = team->info.captainCharCtr)
        loadInto(view.m_CharTexture, captain->info.charData->shotCutSceneResourceName);
    // Team type 1 counts as the player's side, whichever of the two views it stands in.
    showEmblem(view, team->info.teamTypeNo == 1);
}

// Only the main league has a grade icon. The player's tier comes from the account's own league
// record, the other side's from the chosen opponent. A tier that isn't in the table leaves the
// icon as it was.
void ZVInGameUIIntro_VS::showEmblem(const TeamInfoView& view, bool isPlayers) const {
    const bool isLeague = info.curGameRuleType == eInGameRule::INGAME_MAINLEAGUE;
    engine::show(view.myUIPattern->classInfo.iconSprite, isLeague);
    if (!isLeague) return;
    const auto& league = account().competitionData.LeagueData;
    const auto tier =
        tables().GetMainLeagueTierData(isPlayers ? league.UserInfo.currentTierId : league.targetTeamInfoData.tierId);
    if (tier) view.myUIPattern->SetIconName(tables().GetMainLeagueGradeData(tier->LeagueGrade)->LeagueIcon);
}

// Replaces the league emblem altogether and doesn't call it, so the icon sprite isn't switched
// here. HOME is the player's club and AWAY the other.
void ZVInGameUIIntro_Club::showEmblem(const TeamInfoView& view, bool isPlayers) const {
    const ClubBattleInfo& battle = account().CLUB_BATTLE;
    const GuildMatchGuildInfo& club = (isPlayers ? battle.HOME : battle.AWAY).m_ClubInfo;
    view.myUIPattern->SetValue(engine::escapeMarkup(club.guildName));
    showClubMark(view.m_ClubTexture, club.guildMark);
}

}  // namespace zorvane
