#pragma once

#include "game/account/owned.h"
#include "game/ui/widgets/ui_icon_title_value_pattern_object.h"

namespace zorvane {

enum class UserTeamType { Normal = 0, Challenge = 1, Competition = 2, Guild = 3 };

// A row of buttons that choose the account's current team, with its battle power, in the colours of a kind of match.
class TeamThumbnail : public engine::Component {
    FIELDS(TeamThumbnail, engine::Component, SelectTeamBtn, btnTeamCharacterChange)
public:
    void InitView(UserTeamType type, engine::Action<> inOnFinish = {});
    void SetUI();
    void OnClickTeamButton(int index);  // from 1
    void UpdateSelectTeamInfo(int teameNumber);
    void SetTeamBattleValue(int selectTeam);
    static int GetTeamTypeNumber(UserTeamType) { return 1; }
    static std::string_view GetSpriteName(UserTeamType type);  // what the names of its sprites begin with

    UserCharacters UserTeamCharacterList;  // by place
    engine::Action<int> OnClickTeamSlotListener;

private:
    void showButton(const engine::Ref<engine::Button>& button, bool isOn) const;

    std::vector<engine::Ref<engine::Button>> SelectTeamBtn;
    engine::Ref<engine::Button> btnTeamCharacterChange;
    engine::Ref<UIIconTitleValuePatternObject> backSprite, teamBattlePoint;

    UserTeamType teamType = UserTeamType::Normal;
    int selectTeamIndex = 0;
};

}  // namespace zorvane
