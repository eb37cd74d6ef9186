/*
 * Checks a new team name and writes it into the team held in m_TeamInfo. Typing only switches the
 * look of the button; the full check runs on confirming, and the popup closes once the name is
 * set.
 */
#include "game/ui/team/popup_change_team_name.h"

#include "engine/base/format.h"
#include "game/account/zv_user_data.h"
#include "game/app/common/check_string_filter.h"
#include "game/app/common/constants.h"
#include "game/app/state/user_info.h"
#include "game/tables/forbidden_words.h"
#include "game/tables/ui_text.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {

using Constants::MAX_TEAM_NAME_LENGTH;
using Constants::MIN_TEAM_NAME_LENGTH;

COMPONENT(PopupChangeTeamName)

std::string_view whyTeamNameIsRefused(std::string_view name, const TeamCharacterInfoData& team) {
    // The tests run in order and the first failure names the text. The team's own name is tested
    // before the loop over the teams, so it gets the "same name" text and not the one for a name
    // that is taken.
    if (name.empty()) return "Team_TeamName_Change_ToastMsg_Need_Message";
    if (!CCheckStringFilter::checkLengthAndSpecialChar(name, MIN_TEAM_NAME_LENGTH, MAX_TEAM_NAME_LENGTH, false))
        return "LogIn_Nickname_Impossible";
    if (ZorvaneUtil::TextFilterCheck(name)) return "Team_TeamName_Change_ToastMsg_NotAvailable";
    if (name == team.GetTeamName()) return "Team_TeamName_Change_ToastMsg_SameName";
    for (const TeamPtr& other : account().userData.UserCharacterTeamInfoList())
        if (name == other->GetTeamName()) return "Team_TeamName_Change_ToastMsg_NotAvailable";
    return {};
}

void PopupChangeTeamName::Init() {
    PopupConfirm::Init();
    m_inputChangeName->onChange.set(this, &PopupChangeTeamName::OnChangeName);
}

void PopupChangeTeamName::SetData(TeamPtr team) {
    m_TeamInfo = std::move(team);
    // Leaves before the team is read below; OnClickConfirm also relies on there being one.
    if (!m_TeamInfo) return OnClickClose();
    setText(m_CurNameLabel,
            engine::format(GetUIText("Team_TeamName_Change_Popup_CurrentName"), m_TeamInfo->GetTeamName()));
    // Sets the button for what the field holds now, before any typing.
    OnChangeName();
}

// The grey button still answers, and tells what is wrong.
void PopupChangeTeamName::OnChangeName() {
    // Looks at the minimum length alone.
    ZorvaneUtil::SetButtonEnable(m_btnConfirm, m_inputChangeName->length() >= MIN_TEAM_NAME_LENGTH, true);
}

void PopupChangeTeamName::OnClickConfirm() {
    const std::string name = m_inputChangeName->value();
    if (const std::string_view why = whyTeamNameIsRefused(name, *m_TeamInfo); !why.empty()) {
        // A refused name is wiped and the popup stays open for another try.
        setText(m_inputChangeName, "");
        return toast(why);
    }
    m_TeamInfo->SetTeamName(name);
    toast("Team_TeamName_Change_ToastMsg_Complete");
    OnClickClose();
}

}  // namespace zorvane
