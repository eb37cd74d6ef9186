#pragma once

#include <optional>
#include <vector>

#include "engine/widgets/basic_widgets.h"
#include "engine/widgets/scroll_view.h"
#include "game/account/models/skill_team_info.h"
#include "game/account/owned.h"
#include "game/ui/framework/popup_base.h"

namespace zorvane {

class ButtonTeamTab;
class PlayerThumbnail;

// A place on the court of a popup before a match: a card with its marks.
class PlayerState : public engine::Component {
    FIELDS(PlayerState, engine::Component, m_Thumb, m_Leader, m_Change, m_Boss)
public:
    engine::Ref<PlayerThumbnail> m_Thumb;
    engine::Ref<engine::Object> m_Leader, m_Change, m_Boss;
};

// The base of the popups that send one of the player's teams into a match. Here the team is chosen by its tab, its
// places are swapped and its skill is changed; rivals, costs and the start are the mode's.
class PopupMatchEntry : public PopupBase {
    FIELDS(PopupMatchEntry, PopupBase, m_TeamButton, m_TeamScrollView, m_ButtonTeamEdit, m_btnBufflist_Home,
           m_btnTeamSkill, m_TeamSkill_Thumb, m_TeamSkill_Name, bgButton, homePlayerList, m_BoxObj)
public:
    void Init() override;
    void OnClickClose() override;

    virtual void OnClickTeamSelect(int teamNo) = 0;
    void OnClickCharacterThumb(int place, UserCharacterPtr character);
    void OnClickCancelSelectedCharacter() { ResetCharacterPositionChangeState(); }
    void OnClickTeamSkill();
    virtual void OnClickTeamEdit();
    void OnClickBuffList_Home();

    engine::Action<> ACT_STAGE_POPUP_CLOSE;

protected:
    void chooseTeam(int teamNo);        // as the account's current one, too
    void UpdateTeamButton(int teamNo);  // 0 lights no tab
    void showHomePlayers();
    void UpdateTeamSkill();
    // The back key waits too: a match that is paid for must not lose the popup that enters it.
    void waitForServer(bool waits);

    engine::Ref<engine::Button> m_btnTeamSkill;
    engine::Ref<engine::Object> m_BoxObj;  // swallows a second press while the server is asked
    int teamSelectIndex = 1;
    TeamPtr m_TeamInfo;

private:
    void ResetCharacterPositionChangeState();
    void SetTeamSkill(const SkillTeamInfo& skill);

    engine::Ref<engine::Object> m_TeamButton;
    engine::Ref<engine::ScrollView> m_TeamScrollView;
    engine::Ref<engine::Texture> m_TeamSkill_Thumb;
    engine::Ref<engine::Label> m_TeamSkill_Name;
    engine::Ref<engine::Button> m_ButtonTeamEdit, m_btnBufflist_Home, bgButton;
    std::vector<engine::Ref<PlayerState>> homePlayerList;
    std::vector<engine::Ref<ButtonTeamTab>> m_listTeamButton;
    std::optional<int> _selectedPosition;  // while a swap waits for its second place
};

}  // namespace zorvane
