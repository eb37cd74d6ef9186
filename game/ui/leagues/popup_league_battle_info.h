#pragma once

#include <optional>
#include <vector>

#include "engine/widgets/basic_widgets.h"
#include "game/account/content_mode.h"
#include "game/account/models/team_character_info_data_pvp.h"
#include "game/net/protocol/club_battle_records.h"
#include "game/ui/stages/entry/popup_match_entry.h"

namespace zorvane {

class TeamMarkThumbnail;
struct ResMainLeagueBattleIn;

// One of a player's attacks in a club battle, made or still open.
class ClubBattleAttackRow : public engine::Component {
    FIELDS(ClubBattleAttackRow, engine::Component, m_AttackObj, m_ResultSprite, m_TargetLabel, m_NonAttackObj,
           m_StarList)
public:
    void Init();
    void UpdateView(const UserGuildBattleAttackHistory& attack);

private:
    void showStars(int count);

    engine::Ref<engine::Object> m_AttackObj, m_NonAttackObj;
    engine::Ref<engine::Sprite> m_ResultSprite;
    engine::Ref<engine::Label> m_TargetLabel;
    std::vector<engine::Ref<engine::Sprite>> m_StarList;
};

// A player's attacks in a club battle, and what they have earned.
class ClubBattleMemberInfo : public engine::Component {
    FIELDS(ClubBattleMemberInfo, engine::Component, m_AttackSpriteList, m_StarLabel, m_PointLabel, m_BattleInfo)
public:
    void Init();
    void UpdateView(const std::vector<UserGuildBattleAttackHistory>& attacks);

private:
    std::vector<engine::Ref<engine::Sprite>> m_AttackSpriteList;
    engine::Ref<engine::Label> m_StarLabel, m_PointLabel;
    std::vector<engine::Ref<ClubBattleAttackRow>> m_BattleInfo;
};

// The last screen before a match against another player's team: in the league, between friends or in a club battle.
// The opener calls one of the three views, once.
class PopupLeagueBattleInfo : public PopupMatchEntry {
    FIELDS(PopupLeagueBattleInfo, PopupMatchEntry, m_lblPowerHome, awayPlayerList, m_UserGradeSprite, m_UserTeamMark,
           m_UserLevelLabel, m_UserNameLabel, m_TargetGradeSprite, m_TargetTeamMark, m_TargetLevelLabel,
           m_TargetNameLabel, m_TargetSupportObj, m_TargetPowerObj, m_TargetPowerLabel, m_TeamPassiveView,
           m_TeamLeaderPassive_Desc, m_ObjList, m_BtnStart, m_TicketLabel, m_BtnAutoStart, m_AutoTieckLabel,
           m_SupportThumbnail, m_BtnFriendMatch, m_ClubBattleObj, m_ClubBattleInfo, m_TargetBattleInfo, m_CLubIcon,
           m_TargetClubIcon)
public:
    void Init() override;
    void Refresh() override;

    void UpdateView(const ResMainLeagueBattleIn& inData);
    void UpdateFriendMatchView(const TeamCharacterInfoData_PVP& inTeamInfo);
    void UpdateClubBattleView(const TeamCharacterInfoData_PVP& inData, const ResGuildBattleIn& inBattleData);

    engine::Action<> ACT_STAGE_BATTLE_START;        // of a league match, before the popup closes
    engine::Action<std::string> ACT_FRIEND_REMOVE;  // the one with this code is no friend any more

    void OnClickTeamSelect(int teamNo) override;
    void OnClickGameStart(bool autoMode);
    void OnClickAutoStart();
    void OnClickFriendlyBattle();

private:
    void meet(ContentMode mode, const TeamCharacterInfoData_PVP& rival);
    void SetFriendMatchView();
    void UpdateMatchView();
    void UpdateInfoView();
    void UpdateTicket();
    void UpdateHomeTeam();
    void UpdatePassiveInfo();

    void startLeagueMatch(bool autoMode);
    void startFriendlyMatch();
    void CheckClubBattle();
    void startClubBattle();

    engine::Ref<engine::Button> m_BtnStart, m_BtnAutoStart, m_BtnFriendMatch;
    std::vector<engine::Ref<PlayerState>> awayPlayerList;
    engine::Ref<engine::Sprite> m_UserGradeSprite, m_TargetGradeSprite;
    engine::Ref<TeamMarkThumbnail> m_UserTeamMark, m_TargetTeamMark;
    engine::Ref<engine::Label> m_UserLevelLabel, m_UserNameLabel, m_TargetLevelLabel, m_TargetNameLabel;
    engine::Ref<engine::Label> m_lblPowerHome, m_TargetPowerLabel, m_TeamLeaderPassive_Desc, m_TicketLabel,
        m_AutoTieckLabel;
    engine::Ref<engine::Object> m_TargetSupportObj, m_TargetPowerObj, m_TeamPassiveView, m_ClubBattleObj;
    std::vector<engine::Ref<engine::Object>> m_ObjList;  // what makes room for the attacks of a club battle
    engine::Ref<engine::Texture> m_SupportThumbnail, m_CLubIcon, m_TargetClubIcon;
    engine::Ref<ClubBattleMemberInfo> m_ClubBattleInfo, m_TargetBattleInfo;

    ContentMode m_CurContentMode = ContentMode::MAINLEAGUE_MODE;
    TeamCharacterInfoData_PVP enemyData;
    ResGuildBattleIn guildBattleData;
};

}  // namespace zorvane
