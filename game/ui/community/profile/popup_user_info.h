#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/account/models/team_character_info_data_pvp.h"
#include "game/ui/framework/popup_base.h"

namespace zorvane {

class PlayerThumbnail;
struct ResFriendlyBattleTeamInfo;

enum class Relationship { None = 0, Asked = 1, Friends = 2 };

// Another player's profile and team, from where they can be asked to be friends.
class PopupUserInfo : public PopupBase {
    FIELDS(PopupUserInfo, PopupBase, m_Thumbnail, m_Name, m_FriendCode, m_ClubName, m_Power, m_LastLogin, m_ClubIcon,
           m_TeamThumbnailList, m_LeaderObj, m_BtnMatch, m_BtnFriend)
public:
    void Init() override;
    void UpdateView(const ResFriendlyBattleTeamInfo* reply);  // closes without one
    void OnClickMatch();
    void OnClickFriendRequest();

    engine::Action<> ACT_Request;  // the request has gone out

    void enabled() override;

private:
    void showTeam();
    void showClubIcon();
    void showRelationship(Relationship relationship);

    engine::Ref<PlayerThumbnail> m_Thumbnail;
    engine::Ref<engine::Label> m_Name, m_FriendCode, m_ClubName, m_Power, m_LastLogin;
    engine::Ref<engine::Texture> m_ClubIcon;
    std::vector<engine::Ref<PlayerThumbnail>> m_TeamThumbnailList;
    std::vector<engine::Ref<engine::Object>> m_LeaderObj;
    engine::Ref<engine::Button> m_BtnMatch, m_BtnFriend;

    TeamCharacterInfoData_PVP m_UserTeamInfo;
    std::string m_code;
    int m_clubMark = 0;
};

// Asks the server for that player, and opens the popup when they are known.
void ShowUserInfo(std::string friendCode);

}  // namespace zorvane
