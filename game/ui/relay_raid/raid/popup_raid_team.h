/*
 * Declares the raid's team popup and the notice that it shows before a start with empty places.
 * PopupRaidTeam fills in the hooks of PopupTeamEditor, which does the editing, and adds the stage,
 * enemies, rewards, team skill and start. SetData has to run before the teams are used, because it
 * chooses the stage and rank that the rest depends on.
 */
#pragma once

#include "game/ui/relay_raid/popup_team_editor.h"
#include "game/ui/widgets/forms/popup_confirm.h"

namespace zorvane {

class RewardRow;

// Warns that places are empty before a raid begins.
class PopupRaidStartConfirm : public PopupConfirm {
    FIELDS(PopupRaidStartConfirm, PopupConfirm, m_lblTitle, m_lblDesc_Main, m_lblDesc_Sub)

public:
    // Takes ids of texts, not the texts themselves. confirm is what runs once the player agrees.
    void SetData(std::string_view titleId, std::string_view mainId, std::string_view subId, engine::Action<> confirm);

private:
    engine::Ref<engine::Label> m_lblTitle, m_lblDesc_Main, m_lblDesc_Sub;
};

// Builds the one or three teams for a raid stage at one rank, and starts the match or a series.
class PopupRaidTeam : public PopupTeamEditor {
    FIELDS(PopupRaidTeam, PopupTeamEditor, m_lblStadiumName, m_lblRank, m_TeamNormalView, m_TeamButtons, m_EnemyBoss,
           m_listEnemy, m_btnChangeTeamSkill, m_TeamSkill_Thumb, m_TeamSkill_Name, m_Rewards, m_lblStartShoes,
           m_BtnNextTeam, m_BtnBeforeTeam, m_BtnRepeat)

public:
    void Init() override;
    void SetData(int stageId, int rank);

    engine::Action<> ACT_RaidUpdate;  // the server's stadiums are not the shown ones any more

private:
    // Builds new drafts on each call, so changing a result does nothing to the account until store
    // is called.
    std::vector<TeamDraft> teams() const override;
    void store(const TeamDraft& team) override;
    void RefreshTeamMember() override;
    int battlePower() const override;
    int teamMark() const override;
    bool mayJoin(const JCharacterData& character) const override;
    std::string_view tagTextId() const override;
    void UpdateStartButton() override;
    void OnClickStart() override;

    void UpdateTeamSkill();
    void OnClickChangeTeamSkill();
    // The tabs show for reinforced raids only. With a single team, 1 or 2 would be out of range
    // and draft() would throw.
    void OnClickTeam_1() { SetTeam(0); }
    void OnClickTeam_2() { SetTeam(1); }
    void OnClickTeam_3() { SetTeam(2); }
    void OnClickTeam_Next();
    void OnClickTeam_Before();
    void OnClickRepeatBattle();
    bool hasEveryTeamMembers() const;
    void whenReady(const engine::Action<>& go);
    void SetPopupRepeatBattle();
    void ReequestRaidBattle();
    void tellRefusal(int result);

    engine::Ref<engine::Label> m_lblStadiumName, m_lblRank, m_TeamSkill_Name, m_lblStartShoes;
    // There is one boss mark, which SetData moves onto the card of the boss.
    engine::Ref<engine::Object> m_TeamNormalView, m_EnemyBoss;
    std::vector<engine::Ref<engine::Button>> m_TeamButtons;
    std::vector<engine::Ref<PlayerThumbnail>> m_listEnemy;
    engine::Ref<engine::Button> m_btnChangeTeamSkill, m_BtnNextTeam, m_BtnBeforeTeam, m_BtnRepeat;
    engine::Ref<engine::Texture> m_TeamSkill_Thumb;
    engine::Ref<RewardRow> m_Rewards;
};

}  // namespace zorvane
