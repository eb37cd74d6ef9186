#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/account/owned.h"
#include "game/ui/widgets/forms/popup_confirm.h"

namespace zorvane {

// The key of the text that tells why the team cannot take this name; empty when it can.
std::string_view whyTeamNameIsRefused(std::string_view name, const TeamCharacterInfoData& team);

// Renames a numbered team, on this device.
class PopupChangeTeamName : public PopupConfirm {
    FIELDS(PopupChangeTeamName, PopupConfirm, m_CurNameLabel, m_inputChangeName)
public:
    void Init() override;
    void SetData(TeamPtr team);  // none closes it
    void OnClickConfirm() override;

private:
    void OnChangeName();

    engine::Ref<engine::Label> m_CurNameLabel;
    engine::Ref<engine::Input> m_inputChangeName;
    TeamPtr m_TeamInfo;
};

}  // namespace zorvane
