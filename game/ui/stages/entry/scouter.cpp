/*
 * Keeps the shortcut button in step with the stage that the server names. SetInfo comes first: it
 * reads the levels that decide whether to ask at all and clears the last state. ReqScouterInfo
 * then asks and answers a stage id or 0, and update asks again once the renewal time has passed.
 */
#include "game/ui/stages/entry/scouter.h"

#include "engine/widgets/basic_widgets.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/net/protocol/away_records.h"
#include "game/net/requests/away_requests.h"
#include "game/tables/settings_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

COMPONENT(Scouter)

void Scouter::SetInfo(engine::Action<int> onClickStage) {
    m_actionClick = std::move(onClickStage);
    setText(m_LbShortCut, GetUIText("AwayGame_ShortCut") + " ▶");
    userLevel = account().userData.GetTeamLevel();
    openLevel = tables().first<TABLEDATA::JOpenContents>("ContentsType", "AwayGame")->Value;
    account().userData.curAwayGameScouterInfo = {};
    // With no time set, update stays idle until a first reply has come.
    m_renewal.reset();
    engine::hide(m_BtnScouter);
    onClick(m_BtnScouter, this, &Scouter::OnClickScouter);
}

void Scouter::ReqScouterInfo(engine::Action<int> inOnFinish) {
    if (userLevel < openLevel) {
        engine::hide(m_BtnScouter);
        return inOnFinish(0);
    }
    // Keeps update from sending another request while this one is open.
    IsReqScouter = true;
    const OnReply<ResAwayGameScouterInfo> answered =
        bound(this, [this, inOnFinish](const ResAwayGameScouterInfo* reply) {
            IsReqScouter = false;
            // After a failure the next try is at least a minute away. If the time was 12:00:00 and
            // the request fails at 12:00:05, it becomes 12:01:05; a later time already set is
            // kept.
            if (!reply && m_renewal) m_renewal = std::max(*m_renewal, serverNow() + engine::oneMinute);
            const int stageId = reply ? take(*reply) : 0;
            show(m_BtnScouter, stageId != 0);
            inOnFinish(stageId);
        });
    testPhotonServer::RequestAwayGameScouterInfo([answered](bool ok, const ResAwayGameScouterInfo* reply) {
        if (ok && reply) account().userData.curAwayGameScouterInfo = std::make_shared<ResAwayGameScouterInfo>(*reply);
        answered(ok ? reply : nullptr);
    });
}

int Scouter::take(const ResAwayGameScouterInfo& reply) {
    isClear = reply.isClear;
    m_ScouterStageId = reply.scouterStageId;
    m_renewal = engine::Ticks(reply.scouterCoolTime);
    // A renewal time already past would make update ask again at once, over and over. It is taken
    // as a wrong device clock instead, which ends the renewals and shows no stage.
    if (*m_renewal > serverNow()) return GetStageId();
    IsDeviceTimeError = true;
    return 0;
}

void Scouter::update() {
    if (IsDeviceTimeError || IsReqScouter || !m_renewal || serverNow() < *m_renewal) return;
    ReqScouterInfo([this](int stageId) { m_ACTIONRENEWAL(stageId); });
}

}  // namespace zorvane
