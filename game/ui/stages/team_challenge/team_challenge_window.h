#pragma once

#include "engine/widgets/basic_widgets.h"
#include "engine/widgets/map_camera.h"
#include "game/tables/row.h"
#include "game/ui/framework/base_main_window.h"
#include "game/ui/framework/renewed_daily.h"

namespace zorvane {

struct JTeamChallengeData;

// A rival team on the map. One that is not in use yet is grey and locked.
class TeamChallengeMapPoint : public engine::Component {
    FIELDS(TeamChallengeMapPoint, engine::Component, m_BtnMapPoint, m_LbName, m_SpIcon, m_SpThumbnail, m_SpFrame,
           m_ObjLock)
public:
    void SetInfo(const Row<JTeamChallengeData>& data);

private:
    void OnClickMapPoint();

    engine::Ref<engine::Button> m_BtnMapPoint;
    engine::Ref<engine::Label> m_LbName;
    engine::Ref<engine::Sprite> m_SpIcon, m_SpThumbnail, m_SpFrame;
    engine::Ref<engine::Object> m_ObjLock;
    Row<JTeamChallengeData> m_TeamChallengeData;
};

// A map of the teams that can be challenged, in any order, with the player's tickets for it.
class TeamChallengeWindow : public BaseMainWindow, public RenewedDaily {
    FIELDS(TeamChallengeWindow, BaseMainWindow, m_txtBackground, m_Cam, m_Point, m_MapPoint, m_LbFreeTicket, m_LbTicket)
public:
    void Init() override;
    void OnEnterWindow() override;
    void OnStartWindow() override;
    void OnDayChange() override { OnStartWindow(); }

private:
    void lookAtLowerLeftCorner();

    engine::Ref<engine::Texture> m_txtBackground;
    engine::Ref<engine::MapCamera> m_Cam;
    engine::Ref<engine::Object> m_Point, m_MapPoint;
    engine::Ref<engine::Label> m_LbFreeTicket, m_LbTicket;
};

}  // namespace zorvane
