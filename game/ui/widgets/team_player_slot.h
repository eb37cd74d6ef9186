#pragma once

#include "game/account/owned.h"
#include "game/ui/framework/button_change_state.h"
#include "game/ui/widgets/hold.h"

namespace engine {
class Label;
}

namespace zorvane {

class PlayerThumbnail;

// One place of a team: it draws what its owner gives it and reports what the player does. Template "UI/TeamPlayerSlot".
class TeamPlayerSlot : public engine::Component {
    FIELDS(TeamPlayerSlot, engine::Component, m_button, m_LeaderFrame, m_StateChange, m_StateRemove, m_StateSelect,
           m_Thumb)
    HANDLERS(OnPress)
public:
    enum class eState { NONE = 0, CHANGE = 1, CHANGE_SINGLE = 2, REMOVE = 3, SELECT = 4, LEADER_CHANGE = 5 };

    void SetStart(int index, UserCharacterPtr info);
    void SetData(UserCharacterPtr info, bool isEffect = false);  // none empties the place
    void SetLeader(bool isLeader);
    void SetState(eState state);
    void init();  // looks empty, but keeps index and character

    int INDEX() const { return m_index; }
    const UserCharacterPtr& INFO() const { return m_info; }
    eState STATE() const { return m_eState; }
    engine::Ref<PlayerThumbnail> THUMB() const { return m_Thumb; }
    bool IS_SHOW_LOCK = true;

    engine::Action<int, eState, UserCharacterPtr> ACT_CLICK;  // of empty places too
    engine::Action<bool> ACT_PRESS;
    engine::Action<UserCharacterPtr> ACT_LONG_PRESS;  // takes the place of the click

    void OnClickThumb() { ACT_CLICK(m_index, m_eState, m_info); }
    void OnPress(bool isPress);
    void created() override;

private:
    engine::Ref<engine::Button> m_button;
    engine::Ref<engine::Object> m_LeaderFrame, m_StateChange, m_StateRemove, m_StateSelect;
    engine::Ref<PlayerThumbnail> m_Thumb;
    int m_index = -1;
    UserCharacterPtr m_info;
    eState m_eState = eState::NONE;
    Hold m_hold;
};

// The tab of one of the account's teams. Template "UI/ButtonTeamTab", which leaves its look to the owner.
class ButtonTeamTab : public Button_ChangeState {
    FIELDS(ButtonTeamTab, Button_ChangeState, m_listTeamName)
public:
    void SetData(int teamNo);
    void OnClick() override;

    engine::Action<int> ACT_CLICK_TEAM;

private:
    std::vector<engine::Ref<engine::Label>> m_listTeamName;
    int m_TeamNo = 0;
};

}  // namespace zorvane
