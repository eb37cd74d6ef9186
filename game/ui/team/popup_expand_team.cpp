/*
 * Offers one more team slot at the price from the global table and passes the number of the new
 * team to the opener.
 */
#include "game/ui/team/popup_expand_team.h"

#include "engine/base/format.h"
#include "game/account/zv_user_data.h"
#include "game/app/common/constants.h"
#include "game/app/state/user_info.h"
#include "game/net/requests/team_requests.h"
#include "game/tables/settings_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/widgets/forms/cost_line.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {

COMPONENT(PopupExpandTeam)

void PopupExpandTeam::Init() {
    PopupConfirm::Init();
    const zvUserData& user = account().userData;
    // Names the team that would be added: with three teams the message says 4.
    const std::string number = engine::format(Constants::COLOR_TEXT_BLUE_CODE, user.GetUserTeamCount() + 1);
    setText(m_lblMessage, engine::format(GetUIText("Commodity_PopupText_BuyTeamSlotMessage"), number));

    const Row<JGlobalDataData> rules = tables().GetGlobalData();
    const bool canPay = m_Cost->Show(ProductType::GOODS, rules->TeamSlotPriceGoodsId, rules->TeamSlotPrice);
    // Needs both the means to pay and expansions left; at a limit of 5, a count of 4 still passes
    // and 5 does not.
    ZorvaneUtil::SetButtonEnable(m_btnConfirm,
                                 canPay && user.teamInfoData.teamSlotExpandCount < rules->TeamSlotExpandCount);
}

void PopupExpandTeam::OnClickConfirm() {
    // Only the number is passed on, as it already tells a refusal.
    testPhotonServer::RequestTeamSlotExpand(bound(this, [this](bool, int teamNo) { ResultTeamExpand(teamNo); }));
}

}  // namespace zorvane
