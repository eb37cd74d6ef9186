#pragma once

#include "engine/base/dates.h"
#include "engine/objects/world.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace zorvane {

struct ResAwayGameScouterInfo;

// The story window's shortcut to the stage that the away games' scouter watches. It asks the server again when the
// scouter's time there is over. Template "Scouter".
class Scouter : public engine::Component {
    FIELDS(Scouter, engine::Component, m_BtnScouter, m_LbShortCut)
public:
    // Each action is told a story stage; 0 is none.
    void SetInfo(engine::Action<int> onClickStage);
    void ReqScouterInfo(engine::Action<int> inOnFinish);
    engine::Action<int> m_ACTIONRENEWAL;
    int GetStageId() const { return isClear ? 0 : m_ScouterStageId; }

    void update() override;

private:
    void OnClickScouter() { m_actionClick(m_ScouterStageId); }
    // Answers the stage to show.
    int take(const ResAwayGameScouterInfo& reply);

    engine::Ref<engine::Button> m_BtnScouter;
    engine::Ref<engine::Label> m_LbShortCut;
    engine::Action<int> m_actionClick;
    bool isClear = false;
    int m_ScouterStageId = 0;
    std::optional<engine::Ticks> m_renewal;  // none until the server has named a time
    int userLevel = 0;
    int openLevel = 0;
    bool IsReqScouter = false;
    bool IsDeviceTimeError = false;  // stops the renewals for good
};

}  // namespace zorvane
