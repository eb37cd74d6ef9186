/*
 * Declares a popup and a view that each draw their own copy of a club and report back through an
 * action their owner sets.
 */
#pragma once

// Asking to join a club, and waiting for its answer.

#include "engine/widgets/basic_widgets.h"
#include "game/net/protocol/club_records.h"
#include "game/ui/framework/popup_base.h"

namespace zorvane {

// Declared with its base type, so that ACT_JOIN can name it without the header that defines its
// values.
enum class ResponseResult : int;

class PopupClubJoin : public PopupBase {
    FIELDS(PopupClubJoin, PopupBase, m_txtMark, m_Club_Name, m_Club_ID, m_Club_Condition, m_Club_Desc, m_Club_Level,
           m_btnCancel, m_btnConfirm)
public:
    void Init() override;
    void SetData(const GuildInfo& club);
    void OnClickConfirm() { RequestClubJoin(); }

    // Raised for refusals as well as for success, with the code as the server sent it.
    engine::Action<ResponseResult> ACT_JOIN;

private:
    void UpdateInfo();
    void UpdateMark();
    void RequestClubJoin();

    engine::Ref<engine::Texture> m_txtMark;
    engine::Ref<engine::Label> m_Club_Name, m_Club_ID, m_Club_Condition, m_Club_Desc, m_Club_Level;
    engine::Ref<engine::Button> m_btnCancel, m_btnConfirm;
    GuildInfo m_ClubInfo;
};

class ClubJoinWaiting : public engine::Component {
    FIELDS(ClubJoinWaiting, engine::Component, m_ViewAceeptWait_Mark, m_ViewAceeptWait_Name, m_ViewAceeptWait_ID,
           m_ViewAceeptWait_Leader, m_ViewAceeptWait_Member, m_ViewAceeptWait_Desc, m_ViewAceeptWait_Cancel, m_LbLevel)
public:
    // Can be called again for another club; it replaces the copy and redraws the whole view.
    void SetData(const GuildInfo& club);
    void OnClickAcceptWaitCancel();

    // Carries no result, so its receiver cannot tell a cancelled request from a refused one.
    engine::Action<> ACT_REFRESH;

    void started() override;

private:
    void UpdateJoinRequestWait();

    engine::Ref<engine::Texture> m_ViewAceeptWait_Mark;
    engine::Ref<engine::Label> m_ViewAceeptWait_Name, m_ViewAceeptWait_ID, m_ViewAceeptWait_Leader,
        m_ViewAceeptWait_Member, m_ViewAceeptWait_Desc, m_LbLevel;
    engine::Ref<engine::Button> m_ViewAceeptWait_Cancel;
    // Used for drawing alone; the request to cancel names no club.
    GuildInfo m_RequestGuild;
};

}  // namespace zorvane
