#pragma once

#include <vector>

#include "engine/widgets/basic_widgets.h"
#include "game/account/owned.h"

namespace zorvane {

// The portrait beside the tabs of the character window, with name, battle power, team, element, type and stars.
class Panel_PlayerInfo : public engine::Component {
    FIELDS(Panel_PlayerInfo, engine::Component, m_SpecialChar, m_tBackground, m_lblName, m_lblBattlePower,
           m_txtTeamIcon, m_sprElementFrame, m_sprElementIcon, m_listStar)
public:
    void SetData(const UserCharacterPtr& character);  // not while it is out of sight; none empties it
    void init();

private:
    engine::Ref<engine::Texture> m_SpecialChar, m_tBackground, m_txtTeamIcon;
    engine::Ref<engine::Label> m_lblName, m_lblBattlePower;
    engine::Ref<engine::Sprite> m_sprElementFrame, m_sprElementIcon;
    std::vector<engine::Ref<engine::Object>> m_listStar;
};

}  // namespace zorvane
