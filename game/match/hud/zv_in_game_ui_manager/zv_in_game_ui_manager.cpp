/*
 * Builds the HUD of a match and moves its panels in and out. `created` binds the panel roots from
 * `initParams`; `InitUI` then looks up the widgets below them and picks the score board, damage
 * list and raid labels by `rule()`, so `info.gameMgr` has to be set before it runs. `OnGameOpen`
 * hides the panels, `DoShowAnimationGamePlayingTopMenu` slides them in or out, and `ResetGame`
 * prepares the same widgets for another match. `Clear` goes further: it drops the managers held in
 * `info` and destroys the popups registered there.
 */
#include "game/match/hud/zv_in_game_ui_manager/zv_in_game_ui_manager.h"

#include "engine/motion/tween.h"
#include "engine/widgets/anchor.h"
#include "engine/widgets/view.h"
#include "game/account/areas/zv_user_data_competition.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/match/hud/hud_parts.h"
#include "game/match/hud/hud_rules.h"
#include "game/match/hud/popup_game_pause.h"
#include "game/match/hud/zv_in_game_ui_character_status.h"
#include "game/match/hud/zv_in_game_ui_damage_status.h"
#include "game/match/hud/zv_in_game_ui_skill_tool_tip.h"
#include "game/match/lifecycle/zv_in_game_manager/zv_in_game_manager.h"
#include "game/match/results/common/zv_in_game_ui_result_popup_object_4.h"
#include "game/match/results/series/popup_repeat_battle_ready.h"
#include "game/match/results/zv_in_game_ui_result_popup_object_story.h"
#include "game/match/teams/zv_in_game_team_controller/zv_in_game_team_controller.h"
#include "game/match/teams/zv_in_game_team_manager.h"
#include "game/match/timing/delays.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/widgets/ui_icon_title_value_pattern_object.h"

namespace zorvane {

using engine::Object;
using engine::Ref;
using engine::Vec3;

COMPONENT(ZVInGameUIManager)

namespace {

// Makes a child on the parent's layer and pins it to one side. `place` comes after `side` is set,
// since it positions the corner by that side.
Ref<Object> makeCorner(Object& parent, std::string name, engine::Pivot side) {
    const Ref<Object> corner = parent.addChild(std::move(name));
    corner->setLayer(parent.layer());
    const auto anchor = corner->add<engine::Anchor>();
    anchor->side = side;
    anchor->place();
    return corner;
}

// A group of widgets that slides in from beyond the screen's edge.
Ref<ZVInGameUIObject> makeFrame(const Ref<Object>& panel, std::string_view name, Vec3 hidden, Vec3 shown = {}) {
    // A missing child or component gives a null frame, which is why the callers that show or
    // animate frames test each one first.
    const auto frame = ZVInGameUIObject::GetComponent(childOf(panel, name));
    if (!frame) return nullptr;
    // The two animations mirror each other: hiding starts where showing ended. Changing one end
    // means changing it in both.
    frame->showAnimationInfo = {.vecMoveStart = hidden, .vecMoveEnd = shown, .time = 1};
    frame->hideAnimationInfo = {.vecMoveStart = shown, .vecMoveEnd = hidden, .time = 1};
    return frame;
}

// Slides a panel between two heights, with `hiddenY` the upper one. Sliding out only moves the
// panel and leaves it active; the `DoShow...` methods are what switch it off.
void slideFromAbove(const Ref<Object>& panel, bool in, float time, float hiddenY, float shownY) {
    // A panel that is already inactive is not slid out, because the steps below would activate it
    // and show it leaving.
    if (!panel || (!in && !panel->activeInScene())) return;
    engine::stopTweens(panel, "moveto");
    // Starts from the proper end even if the tween just stopped had left the panel halfway.
    panel->setPosition({0, in ? hiddenY : shownY, 0});
    panel->setActive(true);
    engine::moveTo(panel, {0, in ? shownY : hiddenY, 0}, {.time = time, .ease = engine::Ease::InSine});
}

// True only for a raid of the REINFORCE type; other raids show no team counter.
bool hasRaidTeams(eInGameRule rule) {
    return rule == eInGameRule::INGAME_RAID && account().userData.RaidGameTeam.RAID_TYPE() == eRaidType::REINFORCE;
}

// Takes null, so `ResetGame` can pass pages and supporters that were never made.
void discard(const Ref<Object>& page) {
    engine::hide(page);
    if (page) page->destroy();
}

}  // namespace

// Gives NONE while no game manager is set, which is again the case after `Clear`.
eInGameRule ZVInGameUIManager::rule() const {
    return info.gameMgr ? info.gameMgr->info.curGameRuleType : eInGameRule::NONE;
}

void ZVInGameUIManager::created() {
    // An unused manager returns before the base class's set-up too, so none of its roots are
    // bound.
    if (!isUsed) return;
    MonoSingletonForOneScene::created();
    uiInfo.UIRootObject = initParams.UIRootObject;
    uiInfo.UIPopupParentObject = initParams.UIPopupParentObject;
    // The scene is searched by name only when `initParams` leaves the play root empty.
    const Ref<Object> play = uiInfo.UIGamePlayParentObject =
        initParams.UIGamePlayParentObject ? initParams.UIGamePlayParentObject : engine::world().find("InGameUI");
    // Without a play root the rest is skipped, including the two popup corners.
    if (!play) return;
    uiInfo.UIGamePlayTopParentObject = play->find("PanelTop");
    uiInfo.UIGamePlayTopRightParentObject = play->find("PanelTopRight");
    uiInfo.UIGamePlayTopLeftParentObject = play->find("PanelTopLeft");
    uiInfo.UIGamePlayBottomParentObject = play->find("PanelBottom");
    if (const Ref<Object> popups = uiInfo.UIPopupParentObject) {
        uiInfo.UIPopupParent_LB = makeCorner(*popups, "LB", engine::Pivot::BottomLeft);
        uiInfo.UIPopupParent_RB = makeCorner(*popups, "RB", engine::Pivot::BottomRight);
    }
    info.noUseSwitch.isNoShowExit = true;
}

void ZVInGameUIManager::destroyed() {
    // Asks for a window manager that already exists and accepts that there may be none by the time
    // the HUD is destroyed.
    if (const auto manager = WindowManager::existing(); manager && popupPause)
        manager->ClosePopup(objectOf(popupPause));
}

// Order matters here: `InitSkillToolTip` searches below the frame that `InitBottomGroup` finds, so
// it must come later.
void ZVInGameUIManager::InitUI() {
    InitStartBattleInfo();
    InitScoreBoard();
    InitRightTopButtonGroup();
    InitTopLeftSpecialBlockGroup();
    InitTopLeftCharacterStatus();
    InitTopDamageStatus();
    InitBottomGroup();
    InitGaugeSkillButton();
    InitAutoBattleProgressObject();
    InitSkillToolTip();
    InitToggle_Pause();
    InitToggle_AutoPlay();
    InitToggle_GameSpeed();
    InitToggle_Exit();
    InitButtonGameChat();
    InitTopBordGruop_Guild_Damage();
    windows().InitInGame(initParams.UIPopupParentObject);
}

void ZVInGameUIManager::InitStartBattleInfo() {
    uiInfo.UIGameStartBattleInfo = childOf(uiInfo.UIRootObject, "PanelBattleInfo");
    DoShowStartBattleInfo(false);
}

void ZVInGameUIManager::InitScoreBoard() {
    const Ref<Object> frame = UIScoreBoardParentObject =
        childOf(uiInfo.UIGamePlayTopParentObject, "ZVInGameUITopScoreBoardFrame");
    if (!frame) return;
    const HudRule& row = hudRule(rule());
    // The four boards share one frame, and only the one named by the rule's row stays visible.
    // With "RaidInfo" in the row, the other three are hidden.
    for (const std::string_view name : {"NormalInfo", "RaidInfo", "BossInfo", "AthleticInfo"})
        engine::show(frame->find(name), name == row.board);
    bossInfoParent = frame->find("BossInfo");
    athleticInfoParent = frame->find("AthleticInfo");

    // Time label and team patterns are taken from the chosen board alone, so a change of rule
    // needs this method to run again before they point at the new board.
    const Ref<Object> board = frame->find(row.board);
    UIGamePlayingTimeLabel = partOf<engine::Label>(board, "LabelTime");
    UIScoreBoardTeamInfoList = {patternOf(board, "(Parent)Left"), patternOf(board, "(Parent)Right")};
    // Rules without supporters stop here and leave the supporter list unfilled.
    if (row.supporters == HudRule::Supporters::None) return;
    UISupporterList = {childOf(board, "Supporter/Team1"), childOf(board, "Supporter/Team2")};
    for (const Ref<Object>& supporter : UISupporterList) engine::hide(supporter);
    supportCheerDataList = {};
}

void ZVInGameUIManager::InitRightTopButtonGroup() {
    UITopRightButtonGroupObject =
        makeFrame(uiInfo.UIGamePlayTopRightParentObject, "ZVInGameUITopRightButtonGroup", {500, 0, 0});
}

void ZVInGameUIManager::InitTopLeftSpecialBlockGroup() {
    UITopLeftSpecialBlockGroupObject =
        makeFrame(uiInfo.UIGamePlayTopLeftParentObject, "ZVInGameUISpecialBlockFrame", {-500, 0, 0});
    const Ref<Object> frame = objectOf(UITopLeftSpecialBlockGroupObject);
    const bool countsTeams = hasRaidTeams(rule());
    // With the team counter shown, the stage name moves 60 units to the right, from 115 to 175.
    placeAt(childOf(frame, "StageName"), {countsTeams ? 175.f : 115.f, -35, 0});
    UIStageNameLabel = partOf<engine::Label>(frame, "StageName/title");
    engine::show(childOf(frame, "TeamIndex"), countsTeams);
    UITeamIndexLabel = partOf<engine::Label>(frame, "TeamIndex/labelIndex");
    UITeamCountLabel = partOf<engine::Label>(frame, "TeamIndex/labelCount");
}

void ZVInGameUIManager::InitTopLeftCharacterStatus() {
    constexpr std::string_view name = "ZVInGameUICharacterStatus";
    const Ref<Object> panel = uiInfo.UIGamePlayTopLeftParentObject;
    // Both ends share the height -70, so the frame moves only sideways.
    UITopLeftCharacterStatusObject = makeFrame(panel, name, {-500, -70, 0}, {0, -70, 0});
    UICharacterStatus = partOf<ZVInGameUICharacterStatus>(panel, name);
}

void ZVInGameUIManager::InitTopDamageStatus() {
    const auto list = partOf<ZVInGameUIDamageStatus>(uiInfo.UIGamePlayTopParentObject, "ZVInGameUIDamageStatus");
    // `UIDamageStatus` is kept only for the athletic rule. Under other rules it is not assigned
    // here and the list is hidden, so the later slide finds no panel to move.
    if (rule() == eInGameRule::INGAME_ATHLETIC)
        UIDamageStatus = list;
    else
        engine::hide(list);
}

void ZVInGameUIManager::InitBottomGroup() {
    UIBottomGroup = makeFrame(uiInfo.UIGamePlayBottomParentObject, "Bottom", {0, -400, 0});
}

void ZVInGameUIManager::InitGaugeSkillButton() { DoActionGaugeSkillButton_Clear(eGaugeSkillButtonType::TeamPassSkill); }

void ZVInGameUIManager::InitSkillToolTip() {
    skillToolTip = partOf<ZVInGameUISkillToolTip>(objectOf(UIBottomGroup), "ZVInGameUISkillToolTip");
}

void ZVInGameUIManager::InitTopBordGruop_Guild_Damage() {
    UITopBoardGroupParent = childOf(uiInfo.UIGamePlayTopParentObject, "ZVInGameGuildDamageUITopBoard");
    if (!UITopBoardGroupParent) return;
    UIBossHPBar = patternOf(UITopBoardGroupParent, "BossHPBar");
    // The meter is reset before it receives the bar, so no state from an earlier set-up carries
    // over.
    UIGuildDamageMeter = {};
    UIGuildDamageMeter.SetUIObject(UIBossHPBar);
    UIGameTime = patternOf(UITopBoardGroupParent, "GameTime");
    SetGamePlayingTime(0);
}

void ZVInGameUIManager::OnGameOpen() {
    DoShowStartBattleInfo(false);
    DoShowScoreBoard(false);
    DoShowDamageStatus(false);
    DoShowTopBordGruop_Guild_Damage(false);
    for (const FrameRef& frame :
         {UITopRightButtonGroupObject, UITopLeftSpecialBlockGroupObject, UITopLeftCharacterStatusObject, UIBottomGroup})
        if (frame) frame->DoShow(false);
    UpdateViewTopLeftStageName();
    UpdateViewAutoBattle();
    UpdateLeagueAutoMode();
    DoActionGaugeSkillButton_Clear(eGaugeSkillButtonType::TeamPassSkill);
    DoActionGaugeSkillButton_Status(eGaugeSkillButtonType::TeamPassSkill, GaugeStatus::None);
    SetTeamPassSkillGauge(0, GaugeStatus::None);
}

// Members that refer to discarded objects are emptied with `std::exchange` as they are read, so
// none still points at a destroyed page. The managers in `info` are kept, because the updates
// below read the match through them.
void ZVInGameUIManager::ResetGame() {
    removeShows();
    for (const Ref<Object>& supporter : std::exchange(UISupporterList, {})) discard(supporter);
    ResetTeamPassSkillGauge();
    discard(objectOf(std::exchange(gameResultPopup, {})));
    discard(objectOf(std::exchange(gameClearPopup, {})));
    windows().ClosePopup(objectOf(UIRepeatBattlePopup));
    UpdateViewAutoBattle();
    UpdateCharacterStatus();
    UpdateViewTopLeftTeamIndex();
    SetBossInfo();
    SetBossAIMarkTurn();
    SetAthleticBossInfo();
    DoShowScoreBoard(false);
}

void ZVInGameUIManager::Clear() {
    removeShows();
    // `info` is already empty when the loop starts, so a popup that unregisters itself while being
    // destroyed cannot disturb the iteration. The old value lives until the loop ends, because the
    // range refers to one of its members.
    for (const PopupObjStruct& entry : std::exchange(info, {}).popupObjList) {
        engine::stopTweens(entry.popupObject);
        if (entry.popupObject) entry.popupObject->destroy();
    }
}

void ZVInGameUIManager::DoShowAnimationGamePlayingTopMenu(bool inBool, float inTime) {
    // Without the top panel nothing moves, the bottom group included.
    if (!uiInfo.UIGamePlayTopParentObject) return;
    DoShowAnimationScoreBoard(inBool, inTime);
    DoShowAnimationDamageStatus(inBool, inTime);
    DoShowAnimationTopBordGruop_Guild_Damage(inBool, inTime);
    // On the way in, the corner frames wait for half the time: with `inTime` 0.4 they start at
    // 0.2, after the top panels and the bottom group. On the way out the delay is 0.
    delay(this, inBool ? inTime * 0.5f : 0, [this, inBool, inTime] {
        for (const FrameRef& frame :
             {UITopRightButtonGroupObject, UITopLeftSpecialBlockGroupObject, UITopLeftCharacterStatusObject})
            if (frame) frame->DoShowAnimation(inBool, inTime);
    });
    if (UIBottomGroup) UIBottomGroup->DoShowAnimation(inBool, inTime);
}

void ZVInGameUIManager::DoShowAnimationScoreBoard(bool inBool, float inTime) {
    // The athletic board starts 30 units higher than the others; all of them come to rest at -30.
    slideFromAbove(UIScoreBoardParentObject, inBool, inTime, rule() == eInGameRule::INGAME_ATHLETIC ? 110 : 80, -30);
}

void ZVInGameUIManager::DoShowAnimationDamageStatus(bool inBool, float inTime) {
    slideFromAbove(objectOf(UIDamageStatus), inBool, inTime, 110, 0);
}

void ZVInGameUIManager::DoShowAnimationTopBordGruop_Guild_Damage(bool inBool, float inTime) {
    slideFromAbove(UITopBoardGroupParent, inBool, inTime, 80, 0);
}

void ZVInGameUIManager::DoShowDamageStatus(bool inBool) { engine::show(UIDamageStatus, inBool); }

Vec3 ZVInGameUIManager::GetModifiedPositionByWidth(Vec3 position) {
    const auto& screen = engine::world().part<engine::Screen>();
    // The ratio of the screen's aspect to 16:9. At 1.2 the extra width is 0.2 * 1280 = 256, half
    // of it on each side, so x = 300 becomes 428 and x = -300 becomes -428. Centred places (x = 0)
    // and screens no wider than 16:9 are left as they are.
    const float widening = screen.width() / screen.height() / (STANDARD_WIDTH / STANDARD_HEIGHT);
    if (widening > 1 && position.x != 0) position.x += std::copysign((widening - 1) * STANDARD_WIDTH / 2, position.x);
    return position;
}

void ZVInGameUIManager::UpdateViewTopLeftStageName() {
    if (info.gameMgr) setText(UIStageNameLabel, info.gameMgr->info.curStageName);
}

void ZVInGameUIManager::UpdateViewTopLeftTeamIndex() {
    // Returning here also protects the next lines, which use `teamMgr` and the player's team
    // without testing them.
    if (!hasRaidTeams(rule())) return;
    // The index counts from zero: index 0 of three teams reads "1" and "/3".
    setText(UITeamIndexLabel, std::to_string(info.teamMgr->info.playerTeamCtr->info.raidTeamIndex + 1));
    setText(UITeamCountLabel, engine::format("/{0}", account().userData.RaidGameTeam.TeamMemberData().size()));
}

void ZVInGameUIManager::UpdateLeagueAutoMode() {
    using enum eInGameRule;
    // In the main league the mark follows the account's auto setting; in club and athletic battles
    // it is shown regardless, and elsewhere it is hidden.
    engine::show(m_LeagueAutoModeObj, rule() == INGAME_MAINLEAGUE
                                          ? account().competitionData.LeagueData.IsAutoMode
                                          : rule() == INGAME_CLUBBATTLE || rule() == INGAME_ATHLETIC);
}

void ZVInGameUIManager::AddPopupObj(const ObjectRef& obj) {
    // Removing the object first keeps it in the list once, so `Clear` does not destroy it twice.
    // Adding it again moves it to the end.
    SubPopupObj(obj);
    if (obj) info.popupObjList.push_back({obj});
}

// Only takes the object off the list. It is not destroyed, and `Clear` will no longer do so.
void ZVInGameUIManager::SubPopupObj(const ObjectRef& obj) {
    if (obj) std::erase_if(info.popupObjList, [&](const PopupObjStruct& entry) { return entry.popupObject == obj; });
}

void ZVInGameUIManager::SetViewLoadingBG(std::string_view inName) {
    if (!UILoadingBg || loadingBGResourceName.find(inName) != std::string::npos) return;
    loadInto(UILoadingBg, loadingBGResourceName = inName);
}

void ZVInGameUIManager::DoShowLoadingProgressText(std::string_view inText) {
    engine::show(UILoadingText);
    setText(UILoadingText, inText);
}

void ZVInGameUIManager::DoShowLoadingProgressPercent(int inValue, int inValueMax) {
    if (UILoadingSlider)
        UILoadingSlider->setValue(filledShare(static_cast<float>(inValue), static_cast<float>(inValueMax)));
}

void ZVInGameUIManager::DoRemoveLoadingBG() {
    if (UILoadingBg) UILoadingBg->clear();
}

}  // namespace zorvane
