#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/account/owned.h"
#include "game/net/protocol/club_records.h"
#include "game/ui/widgets/lists/ui_list_view.h"
#include "game/ui/widgets/visit.h"

namespace zorvane {

class ClubBattleInfo;
class PlayerThumbnail;

struct ClubBattleDefMemberItemData {
    GuildMemberInfo m_Info;
    int m_area = 0, m_areaIdx = 0;  // the zone and the place in it, both from 1

    bool IsNotDefTeam() const { return m_area == 0; }
};

// The strongest first.
std::vector<ClubBattleDefMemberItemData> LoadMemberListData(std::vector<GuildMemberInfo> members);

// What the application's button says. Without a state there is no battle in sight for the club.
struct BattleEntry {
    std::string_view stateId;
    std::string match;
    bool isOpen = false;
};
BattleEntry battleEntry();

// A member with their place in the club's defence.
class ClubBattleDefMemberItem : public engine::Component {
    FIELDS(ClubBattleDefMemberItem, engine::Component, m_Thumb, m_Frame_Deco, m_lblAreaName, m_lblAreaIndex,
           m_lblMemberLevel, m_lblMemberName, m_lblMemberBattlePoint, m_LevelLabel, m_LevelSprite, m_LoginLabel,
           m_lblPoint, m_btnMemberInfo)
public:
    void OnItemUpdate(const ClubBattleDefMemberItemData& data);
    const ClubBattleDefMemberItemData& INFO() const { return m_Data; }
    void OnClickInfo() { ACT_CLICK_INFO(); }
    engine::Action<> ACT_CLICK_INFO;

private:
    engine::Ref<PlayerThumbnail> m_Thumb;
    engine::Ref<engine::Sprite> m_Frame_Deco, m_LevelSprite;
    engine::Ref<engine::Label> m_lblAreaName, m_lblAreaIndex, m_lblMemberLevel, m_lblMemberName, m_lblMemberBattlePoint,
        m_LevelLabel, m_LoginLabel, m_lblPoint;
    engine::Ref<engine::Button> m_btnMemberInfo;
    ClubBattleDefMemberItemData m_Data;
};

// The club between its battles: its record, the application, the player's defence team, and who defends where.
class ClubBattleView_Ready : public engine::Component {
    FIELDS(ClubBattleView_Ready, engine::Component, m_txtClubMark, m_lblClubName, m_lblClubRank, m_lblClubHistory_Win,
           m_lblClubHistory_Lose, m_lblClubBattlePower, m_btnBattleEntry, m_lblBattleEntry_Match,
           m_lblBattleEntry_State, m_lblBattleEntry_NoSchedule, m_ScrollView, m_listDefTeamSlot, m_btnDefTeamEdit,
           m_DefTeamView_Empty, m_DefTeamView_BP, m_DefTeamView_BP_Value)
public:
    void InitView();  // the next `UpdateView` asks for the defence team again
    void UpdateView();
    void RefreshScrollList() { LoadScrollList(); }

    void created() override;
    void disabled() override { m_visit.end(); }

private:
    void UpdateClubInfo(const GuildInfo& club);
    void LoadScrollList();
    void LoadDefTeam();
    void UpdateDefTeamSlot();
    UserCharacterPtr defender(int64_t sn) const;
    void UpdateBattleEntryButton();
    void UpdateDefTeamEditButton();

    void OnClickBattleEntry();
    void OnClickDefTeamEdit();
    void OnClickMemberInfo(int index);

    engine::Ref<engine::Texture> m_txtClubMark;
    engine::Ref<engine::Label> m_lblClubName, m_lblClubRank, m_lblClubHistory_Win, m_lblClubHistory_Lose,
        m_lblClubBattlePower, m_lblBattleEntry_Match, m_lblBattleEntry_State, m_lblBattleEntry_NoSchedule,
        m_DefTeamView_BP_Value;
    engine::Ref<engine::Button> m_btnBattleEntry, m_btnDefTeamEdit;
    CUIListView m_ScrollView;
    std::vector<engine::Ref<PlayerThumbnail>> m_listDefTeamSlot;
    engine::Ref<engine::Object> m_DefTeamView_Empty, m_DefTeamView_BP;

    std::vector<ClubBattleDefMemberItemData> m_listMemberItem;
    TeamPtr m_DefTeam;
    std::vector<UserCharacter> m_listDefTeamInServer;
    Visit m_visit;
};

}  // namespace zorvane
