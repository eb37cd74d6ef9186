/*
 * Takes the popup's start buttons through to the match itself. Each path checks the teams, in some
 * cases asks the player to confirm, and then sends its request; the answer leads to enterMatch,
 * which changes the scene. Callbacks that need the popup are wrapped in bound(), which ties them
 * to its life. Only the league start keeps a part outside of it.
 */
#include "game/ui/leagues/popup_league_battle_info.h"

#include "engine/base/format.h"
#include "game/account/areas/club_battle_info.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/app/zorvane_scene.h"
#include "game/net/protocol/game_common.h"
#include "game/net/requests/club_battle_requests.h"
#include "game/net/requests/friend_requests.h"
#include "game/net/requests/league_requests.h"
#include "game/net/requests/request.h"
#include "game/ui/framework/popup_message.h"
#include "game/ui/leagues/league_standing.h"
#include "game/ui/stages/entry/start_checks.h"

namespace zorvane {

using engine::bound;
using engine::format;

namespace {

constexpr size_t kClubAttacks = 2;  // of each member

// A match against nobody would never end.
StartCheck hasRivals(const TeamCharacterInfoData_PVP& rival) {
    // The team is captured by reference, so the check must not outlive it; both callers pass the
    // popup's own enemyData.
    return {[&rival] { return rival.GetTeamCharacterCount() > 0; }, [] { toast("ToastMsg_NoEnemyMember"); }};
}

void enterMatch(eInGameRule rule, ContentMode mode, int teamNo) {
    // The rule and the team index are set before the scene changes, so that the match finds them
    // in place.
    GameManager::ins()->currentInGameRule = rule;
    account().userData.SaveContentsTeamIndex(mode, teamNo);
    ZorvaneScene::ChangeScene(ZorvaneScene::SceneName_InGame);
}

}  // namespace

void PopupLeagueBattleInfo::OnClickAutoStart() {
    // Once the flag is set, a tap starts without the notice. The flag comes from the notice's own
    // answer, which agreed stores before it starts the match.
    if (mainLeague().IsAutoModeNotice) return OnClickGameStart(true);
    const auto notice = windows().ShowPopup<Popup_CheckBox>();
    if (!notice) return;
    const int bonus = tables().GetMainLeagueData(1)->AutoModeWinningMatchPointBonus;
    const auto agreed = [this](bool isLastNotice) {
        mainLeague().IsAutoModeNotice = isLastNotice;
        OnClickGameStart(true);
    };
    notice->SetData(GetUIText("Commodity_PopupTop_MatchAutoMode"),
                    GetUIText("Commodity_PopupText_MatchAutoMode_1") + "\n\n" +
                        format(GetUIText("Commodity_PopupText_MatchAutoMode_2"), bonus),
                    false, bound(this, agreed), {});
}

void PopupLeagueBattleInfo::OnClickGameStart(bool autoMode) {
    // These checks come before the question below, so nobody is asked to confirm a match that
    // cannot start, and m_TeamInfo is not read before hasMembers has passed.
    if (!passes({hasMembers(m_TeamInfo), hasRivals(enemyData), hasCharacterRoom(), hasEquipmentRoom()})) return;
    // A full team starts at once. With 4 members on 5 places the counts differ, and the player has
    // to confirm first.
    if (m_TeamInfo->GetTeamCharacterCount() == std::ssize(m_TeamInfo->m_PlaceSnNo())) return startLeagueMatch(autoMode);
    windows().ShowPopupConfirmMessage(GetUIText("Commodity_Msg_Notice"), GetUIText("Commodity_PopupText_ContinueMatch"),
                                      bound(this, [this, autoMode] { startLeagueMatch(autoMode); }), {});
}

// The ticket is paid for, so the match begins even when the popup has gone meanwhile.
void PopupLeagueBattleInfo::startLeagueMatch(bool autoMode) {
    // Only this part depends on the popup. The callback below carries its own copies of the mode
    // and the team number, so it can do the rest alone.
    const engine::Action<> leave = bound(this, [this] {
        ACT_STAGE_BATTLE_START();
        OnClickClose();
    });
    const auto begun = [leave, autoMode, teamNo = teamSelectIndex](const ResMainLeagueBattleStart*) {
        leave();
        mainLeague().IsAutoMode = autoMode;
        enterMatch(eInGameRule::INGAME_MAINLEAGUE, ContentMode::MAINLEAGUE_MODE, teamNo);
    };
    testPhotonServer::RequestMainLeagueBatleStart(teamSelectIndex, enemyData.userSn, autoMode, begun);
}

void PopupLeagueBattleInfo::OnClickFriendlyBattle() {
    m_CurContentMode == ContentMode::GUILD_MATCH_MODE ? CheckClubBattle() : startFriendlyMatch();
}

void PopupLeagueBattleInfo::startFriendlyMatch() {
    if (!hasMembers(m_TeamInfo).test() || enemyData.GetTeamCharacterCount() == 0)
        return toast("ToastMsg_NoEnemyMember");
    const OnSuccess started = bound(this, [this](bool ok) {
        waitForServer(false);
        if (ok) enterMatch(eInGameRule::INGAME_FRIENDBATTLE, m_CurContentMode, teamSelectIndex);
    });
    const std::string friendCode = GameCommon::GetFriendCode(enemyData.userSn);
    // Two requests run under one wait: a result of 0 sends the second, whose answer lifts the wait
    // in started, while any other result lifts it here. When the rival is no longer a friend, the
    // listener also gets the code to remove.
    const auto entered = [this, started, friendCode](int result) {
        if (result == 0) return testPhotonServer::RequestFriendlyBattleStart(started);
        waitForServer(false);
        if (result == ResponseResult::NOT_FRIEND) ACT_FRIEND_REMOVE(friendCode);
    };
    // The wait begins before the request goes out, so that the answer is what ends it.
    waitForServer(true);
    testPhotonServer::RequestFriendlyBattleIn(friendCode, bound(this, entered));
}

void PopupLeagueBattleInfo::CheckClubBattle() {
    if (!passes({hasMembers(m_TeamInfo), hasRivals(enemyData)})) return;
    // With two attacks in the history, 2 >= 2 holds and no further one is started.
    if (guildBattleData.myAttackHistory.size() >= kClubAttacks) return toast("SERVER_ERROR_2624");
    if (guildBattleData.isFighting) return toast("ToastMsg_DuringClubBattle");
    // A count of 0 leads to the question below; any other starts the battle directly.
    if (guildBattleData.targetStarCount != 0) return startClubBattle();
    windows().ShowPopupConfirmMessage(GetUIText("Commodity_PopupTop_Notice"),
                                      GetUIText("Commodity_PopupText_AlreadyGet3Star"),
                                      bound(this, &PopupLeagueBattleInfo::startClubBattle), {});
}

void PopupLeagueBattleInfo::startClubBattle() {
    // The team number is copied when the request is made, so a later choice in the popup does not
    // change which team is saved for the match.
    const auto answered = [this, teamNo = teamSelectIndex](int result) {
        waitForServer(false);
        if (result == ResponseResult::GUILD_BATTLE_DEFTEAM_IS_EMPTY) {
            windows().ShowPopupConfirmMessage(GetUIText("Commodity_PopupTop_Notice"),
                                              GetUIText("Commodity_PopupText_NoEnterClubBattle"));
        } else if (result != 0) {
            // The result is padded to four digits to form the text's key: 57 gives
            // SERVER_ERROR_0057.
            toast(format("SERVER_ERROR_{0:D4}", result));
        } else {
            windows().CloseAllPopup(false);
            enterMatch(eInGameRule::INGAME_CLUBBATTLE, ContentMode::GUILD_MATCH_MODE, teamNo);
        }
    };
    // The request names its target from the account's club battle data, not from enemyData.
    const ClubBattleInfo& battle = account().CLUB_BATTLE;
    waitForServer(true);
    testPhotonServer::RequestClubBattleStart(battle.AWAY.m_ClubInfo.guildCode, battle.TargetTeamInfo.userSn,
                                             bound(this, answered));
}

}  // namespace zorvane
