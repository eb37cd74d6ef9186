#pragma once

// What opens over the club battle's window: a zone, a club mate, the schedule and the attacks so far.

#include "engine/widgets/basic_widgets.h"
#include "game/account/areas/club_battle_info.h"
#include "game/ui/framework/popup_base.h"
#include "game/ui/widgets/lists/ui_list_view.h"

namespace zorvane {

class ClubBattleView_Play_Info;
class PlayerThumbnail;
struct GuildMemberInfo;

// None when the records have nobody with that serial.
UserCharacterPtr characterAmong(const std::vector<UserCharacter>& records, int64_t sn);

// A defender's card. A touch on an opponent leads to the attack, one on a club mate to their team.
class ClubBattleAreaInfoSlot : public engine::Component {
    FIELDS(ClubBattleAreaInfoSlot, engine::Component, m_View_Active, m_View_Deactive, m_lblLevel, m_lblName,
           m_lblBattlePoint, m_Thumb, m_listAttackBall, m_listStar, m_Fighting, m_sprTopFrame, m_sprBottomFrame)
public:
    void Init();
    void SetData(const ClubBattleTeamInfo& _data, const GuildMatchGuildInfo& _clubInfo);

private:
    void UpdateLabel();
    void UpdateDeco();
    void UpdateAttack();
    void UpdateStar();
    void UpdateFighting() { show(m_Fighting, m_data->isFight); }
    void ShowMemberInfoPopup();
    void ShowPopupMemberInfo();
    void RequestClubBattleIn(std::string inGuildCode, int64_t inTargetSn);

    engine::Ref<engine::Object> m_View_Active, m_View_Deactive, m_Fighting;
    engine::Ref<engine::Label> m_lblLevel, m_lblName, m_lblBattlePoint;
    engine::Ref<PlayerThumbnail> m_Thumb;
    std::vector<engine::Ref<engine::Sprite>> m_listAttackBall, m_listStar;
    engine::Ref<engine::Sprite> m_sprTopFrame, m_sprBottomFrame;

    std::optional<ClubBattleTeamInfo> m_data;
    GuildMatchGuildInfo m_ClubInfo;
};

// The defenders of one zone of either club.
class PopupClubBattleAreaInfo : public PopupBase {
    FIELDS(PopupClubBattleAreaInfo, PopupBase, m_lblTitle, m_listSlot, m_FrameBG_Home, m_FrameBG_Away, m_Message_Home,
           m_Message_Away)
public:
    void SetData(const ClubBattleClubInfo& _ClubInfo, int _areaNo);
    void Refresh() override;

private:
    void load();
    void RefreshHomeData(engine::Action<> done);
    void RefreshAwayData(engine::Action<> done);
    void UpdateView();
    void UpdateBottomMessage();

    engine::Ref<engine::Label> m_lblTitle, m_Message_Home, m_Message_Away;
    std::vector<engine::Ref<ClubBattleAreaInfoSlot>> m_listSlot;
    engine::Ref<engine::Object> m_FrameBG_Home, m_FrameBG_Away;

    int m_AreaNo = 0;              // from 0
    std::optional<bool> m_isHome;  // none until it is filled
};

// A club mate and their defence team: the one of the running battle, or the one that is saved.
class PopupClubBattleTeamMemberInfo : public PopupBase {
    FIELDS(PopupClubBattleTeamMemberInfo, PopupBase, m_MainCharThumbnail, m_UserNameLabel, m_ClubIcon, m_ClubNameLabel,
           m_LevelLabel, m_LevelSprite, m_PowerLabel, m_TeamThumbnailList, m_LeaderObj, m_LoginTimeLabel)
public:
    void UpdateView(const GuildMemberInfo& _info, bool isBattle);
    void UpdateView(const ClubBattleTeamInfo& _info, bool _isBattle);  // closes for one who has left the club

private:
    void RequestGetDetTeamData(int64_t userSn, bool isBattle);
    void UpdateTeamMember(const TeamInfo& team);

    engine::Ref<PlayerThumbnail> m_MainCharThumbnail;
    engine::Ref<engine::Label> m_UserNameLabel, m_ClubNameLabel, m_LevelLabel, m_PowerLabel, m_LoginTimeLabel;
    engine::Ref<engine::Texture> m_ClubIcon;
    engine::Ref<engine::Sprite> m_LevelSprite;
    std::vector<engine::Ref<PlayerThumbnail>> m_TeamThumbnailList;
    std::vector<engine::Ref<engine::Object>> m_LeaderObj;
};

// The week's schedule, which stands in its layout.
class PopupClubBattleInfo : public PopupBase {
    FIELDS(PopupClubBattleInfo, PopupBase)
};

// One of the two players of an attack. Only the attacker has points and a result.
class BattleInfo : public engine::Component {
    FIELDS(BattleInfo, engine::Component, m_AttackObj, m_LevelLabel, m_NameLabel, m_PointLabel, m_Result)
public:
    void SetData(const BattleMember& inData, bool isAttack, int inResult, int inBattlePoint);

private:
    engine::Ref<engine::Object> m_AttackObj;
    engine::Ref<engine::Label> m_LevelLabel, m_NameLabel, m_PointLabel;
    engine::Ref<engine::Sprite> m_Result;
};

class ClubBattleHistoryItem : public engine::Component {
    FIELDS(ClubBattleHistoryItem, engine::Component, m_StarList, m_TimeLabel, m_Member, m_TargetMember)
public:
    void UpdateView(const GuildBattleHistory& inData);

private:
    std::vector<engine::Ref<engine::Sprite>> m_StarList;
    engine::Ref<engine::Label> m_TimeLabel;
    engine::Ref<BattleInfo> m_Member, m_TargetMember;
};

// The attacks of the running battle, page by page.
class PopupClubBattleHistory : public PopupBase {
    FIELDS(PopupClubBattleHistory, PopupBase, m_Clubs, m_BtnPrev, m_BtnNext, m_PageLabel, m_ScrollView)
public:
    void Init() override;
    void OnClickPrevPage();
    void OnClickNextPage();

private:
    void load(int page);
    void SetCLubData();
    void SetPage(int64_t inTotalCount, int inPageCount);
    void UpdateButtonView();

    engine::Ref<ClubBattleView_Play_Info> m_Clubs;
    engine::Ref<engine::Button> m_BtnPrev, m_BtnNext;
    engine::Ref<engine::Label> m_PageLabel;
    CUIListView m_ScrollView;

    int m_Page = 1;
    int64_t m_MaxPage = 0;
    bool m_isLoading = false;
};

}  // namespace zorvane
