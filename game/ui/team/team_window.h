/*
 * The team editor works on one team at a time, chosen by mode: a numbered team, the league's or
 * the club battle's. SetWindow takes the mode and number, and UpdateTeamInfo loads that team into
 * m_TeamInfo, m_listPlayer and m_SupportPlayer and draws from them. An edit goes the other way: a
 * Request helper builds a changed draft from the current team and hands it to RequestTeamEdit. The
 * list below the team is rebuilt from the same state, so it depends on the members and support
 * being loaded first.
 */
#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/ui/framework/base_main_window.h"
#include "game/ui/team/team_draft.h"
#include "game/ui/widgets/cards/player_thumbnail.h"
#include "game/ui/widgets/lists/ui_list_view.h"
#include "game/ui/widgets/scopes.h"
#include "game/ui/widgets/strips/strip_order.h"
#include "game/ui/widgets/team_player_slot.h"

namespace zorvane {

class SkillTeamInfo;
struct TeamBuff;

// The team editor. Each edit is saved at once, and the window then shows what the account holds: it has nothing
// unsaved.
class TeamWindow : public BaseMainWindow {
    FIELDS(TeamWindow, BaseMainWindow, m_BtnBackPanel, m_TeamBluePrint, m_Board, m_btnAutoJoin, m_btnAllRemove,
           m_btnChangeTeamSkill, m_btnChangeLeader, m_lblBattlePower, m_lblLeaderPassive, m_lblClubBattleDefTeamMessage,
           m_TeamButton_View, m_TeamScrollView, m_ButtonTeamAdd, m_ButtonTeamName, m_listPlayerSlot, m_TeamBuffPanel,
           m_ToolTipSlot, m_TeamSkill_View, m_TeamSkill_Thumb, m_TeamSkill_Name, m_TeamSkill_Desc, m_Support_View,
           m_SupportSlot, m_Support_Player_Name, m_Support_Passive_Desc, m_Support_Finger, m_Support_Back_Panel,
           m_Support_Back_Button, m_Support_Info_Button, m_Support_Info_Panel, _ListView, m_BtnFilter,
           m_BtnPlayerThumbMode, m_BtnOrder)
public:
    // The numbers matter: UpdateTeamBluePrint takes a mode's value minus one as its row in
    // kModeLooks. A new mode needs the next number and a row of its own there; NONE has none.
    enum class eMode { NONE = 0, NORMAL = 1, LEAGUE = 2, CLUB_BATTLE = 3 };

    void Init() override;
    using BaseMainWindow::SetEnterState;
    // The three strings are ignored and team 1 opens. The using-declaration above keeps the base's
    // other overloads visible, which this override would otherwise hide.
    void SetEnterState(const std::string&, const std::string&, const std::string&) override { SetTeam(1); }
    void OnStartWindow() override;
    void OnExitWindow() override;

    void SetWindow(eMode inEMode, int inTeamNo);  // only numbered teams have a number
    void SetTeam(int teamNo) { SetWindow(eMode::NORMAL, teamNo); }
    // The 0 here and below only fills the parameter: these modes have one team each, and teamOf
    // does not look at the number for them.
    void SetTeaminLeague() { SetWindow(eMode::LEAGUE, 0); }
    void SetTeaminClubBattle() { SetWindow(eMode::CLUB_BATTLE, 0); }

    void UpdateCharInv(UserCharacterPtr character);  // selects it in the list
    void InitPlayerSlotState();

    bool IS_ENTER_STAGE_POPUP = false;
    engine::Action<> ACT_CLOSE;

private:
    using eState = TeamPlayerSlot::eState;
    using Scroll = CUIListView::Scroll;
    static constexpr int kNowhere = TeamDraft::kNowhere;

    // Selecting
    void OnClickTeamPlayerSlot(int place, eState state, UserCharacterPtr character);
    void OnClickScrollViewItem(UserCharacterPtr character);
    void OnClickSupportPlayerSlot(eState state);
    static void OnLongPressTeamPlayerSlot(UserCharacterPtr character);
    static void OnLongPressScrollViewItem(UserCharacterPtr character);
    void selectPlace(int place);
    void selectListed(UserCharacterPtr character);
    void ChangeLeaderState();
    void SetSupportChangeMode(bool isOn);
    void SetChangeStatePlayerSlot(eState state, int exceptPlace = kNowhere);
    void clearPlaceSelection();
    void ResetSelectState();
    // Answers with a place, not with yes or no. Compare it with a place value: as a bool, place 0
    // would read as false.
    int CheckJoinAble(int64_t serial) const { return draft().placeOfPerson(serial); }

    // Editing; a refused edit answers false.
    TeamDraft draft() const { return TeamDraft::of(team()); }
    // This helper and those below start from a new draft of the team as it stands, so nothing
    // carries over from an earlier edit that was refused.
    bool RequestTeamChangeSlot(int place, int other) { return RequestTeamEdit(draft().swapped(place, other)); }
    bool RequestTeamJoin(int place, int64_t serial) { return RequestTeamEdit(draft().joined(place, serial)); }
    bool RequestTeamJoin(int64_t serial) { return RequestTeamEdit(draft().joined(serial)); }
    bool RequestTeamRemove(int64_t serial) { return RequestTeamEdit(draft().without(serial)); }
    bool RequestTeamLeader(int64_t serial) { return RequestTeamEdit(draft().ledBy(serial)); }
    bool RequestTeamSupport(int64_t serial) { return RequestTeamEdit(draft().supportedBy(serial)); }
    // Starts from an empty draft instead of the current one, so the whole team goes in one edit.
    void OnClickAllRemove() { RequestTeamEdit(TeamDraft()); }
    // The candidates are the characters in the list as now shown, so one hidden by the filter is
    // not offered to the draft.
    void RequestTeamAutoJoin() { RequestTeamEdit(draft().filledFrom(viewUcDataList)); }
    void RequestTeamAutoJoininMainLeague();
    bool RequestTeamEdit(std::optional<TeamDraft> edited);
    void ReceiveTeamEdit(bool isSuccess, TeamPtr team);
    void ReceiveTeamEdit_ClubBattle(bool isSuccess);

    // Drawing
    const TeamCharacterInfoData& team() const;
    void UpdateTeamInfo(int teamNo, Scroll scroll = Scroll::ToStart);
    void UpdateTeamBluePrint();
    void UpdateTeamButton(int teamNo);
    void UpdateTeamExpand();
    void updatePlaces();
    void UpdateLeaderPassive();
    void UpdateTeamSkill();
    void SetTeamSkill(const SkillTeamInfo& skill);
    void UpdateSupport();
    void UpdateTeamBuff();
    void explainBuff(const TeamBuff& buff, bool isPressed);
    // Only fills viewUcDataList; InitScrollView calls it and then shows the result.
    void UpdateCharacterList();
    void InitScrollView(Scroll scroll = Scroll::ToStart);
    void UpdateCharThumbSlot(PlayerThumbnail& card, const UserCharacterPtr& character, int index);
    void UpdateButtonChangeThumbMode();

    // The buttons around the team and the list
    void OnClickTeamAdd();
    void ShowPopupChangeTeamName();
    void OnClickChangeTeamSkill();
    void OnClickOrder();
    void OnClickOrderView(eSORT kind);
    void SetOrderButtonState();
    void CloseViewOrder();
    void OnClickFilter();
    void OnClickPlayerThumbModeChange();

    engine::Ref<engine::Button> m_BtnBackPanel, m_btnAutoJoin, m_btnAllRemove, m_btnChangeTeamSkill, m_btnChangeLeader,
        m_ButtonTeamAdd, m_ButtonTeamName, m_Support_Back_Button, m_BtnFilter, m_BtnPlayerThumbMode, m_BtnOrder;
    engine::Ref<engine::Label> m_lblBattlePower, m_lblLeaderPassive, m_lblClubBattleDefTeamMessage, m_TeamSkill_Name,
        m_TeamSkill_Desc, m_Support_Player_Name, m_Support_Passive_Desc;
    engine::Ref<engine::Object> m_Board, m_TeamButton_View, m_TeamBuffPanel, m_ToolTipSlot, m_TeamSkill_View,
        m_Support_View, m_Support_Finger, m_Support_Back_Panel, m_Support_Info_Button, m_Support_Info_Panel;
    engine::Ref<engine::Sprite> m_TeamBluePrint;
    engine::Ref<engine::Texture> m_TeamSkill_Thumb;
    std::vector<engine::Ref<TeamPlayerSlot>> m_listPlayerSlot;
    engine::Ref<TeamPlayerSlot> m_SupportSlot;
    CUIListView m_TeamScrollView, _ListView;
    // The object of the sort menu, kept so that CloseViewOrder can destroy it. It is made when the
    // menu opens, so it is not among the FIELDS.
    engine::Ref<engine::Object> m_ViewOrder;
    ScopedObject m_ToolTipSkill;

    eMode m_eMode = eMode::NORMAL;
    TeamPtr m_TeamInfo;           // none while the league's team cannot be filled: `team()` is an empty one then
    // The index is the place. An entry may be null, and the list may be shorter than
    // m_listPlayerSlot, so check both before use.
    UserCharacters m_listPlayer;  // by place
    // UpdateLeaderPassive sets the leader. The support is looked up in LEAGUE mode only and is
    // null in the others.
    UserCharacterPtr m_TeamLeader, m_SupportPlayer;

    // At most one of the first three at a time.
    UserCharacterPtr m_CurSelectInvenUcData;
    int m_CurSelectSlot = kNowhere;
    bool m_isCaptainChange = false;
    bool m_isChangeSupport = false;

    // What is left of the owned characters after the team's members, the support and materials are
    // taken out and the filter and sort applied. Auto join draws on it too.
    UserCharacters viewUcDataList;
    SortChoice m_sort{eSORT::GRADE};
    // Without a value, the list is not filtered.
    std::optional<FilterInfo> m_Filter;
    // Shared by the team's slots, the support slot and the cards of the list, so that they change
    // together.
    PlayerThumbnail::eShowMode m_ePlayerThumbMode = PlayerThumbnail::eShowMode::ELEMENT;
};

}  // namespace zorvane
