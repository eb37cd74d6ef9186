/*
 * Fills the invitation card for an away game and guards its confirmation. SetInfo writes the texts
 * and pictures, then starts a routine that blocks the button and the back key until the entrance
 * animation is over. Both ways of confirming end in OnClickConfirm, which removes the card and
 * runs the caller's m_ONCLICK.
 */
#include "game/match/hud/zv_in_game_ui_away_ticket.h"

#include "engine/widgets/touch.h"
#include "engine/window/text_layout.h"
#include "game/app/state/game_manager.h"
#include "game/match/hud/hud_parts.h"
#include "game/net/protocol/payload_records.h"
#include "game/tables/item_records.h"
#include "game/tables/settings_records.h"
#include "game/tables/stage_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/widgets/ticket_texts.h"

namespace zorvane {

COMPONENT(ZVInGameUIAwayTicket)

void ZVInGameUIAwayTicket::SetInfo(const AwayGameTicket& ticket) {
    static constexpr std::string_view scouts[] = {"AwayGame_Euro_Scouter", "AwayGame_Asia_Scouter",
                                                  "AwayGame_America_Scouter", "AwayGame_SouthAmerica_Scouter"};
    const std::string team = engine::format(GetUIText("Commodity_Team"), opponentName(ticket));
    setText(m_LbName, team);
    // The table text holds a backslash and an n as two characters; they become a real line break
    // before the team name is put in.
    setText(m_LbSpeechBubble, engine::format(engine::replaceAll(GetUIText("AwayGame_ScouterMsg"), "\\n", "\n"), team));

    const Row<JItem_AwayGameData> row = tables().GetItemAwayGameData(ticket.ticketId);
    setText(m_LbStadiumName, row ? GetStadiumName(*row) : "");
    loadInto(m_TxScouter, spriteOf(scouts, row->Zone));
    loadInto(m_TxTicket, row->ItemIcon);
    run(BoxColliderEnabled());
}

std::string ZVInGameUIAwayTicket::GetStadiumName(const JItem_AwayGameData& row) {
    const Row<JStadiumData> stadium = tables().GetStadiumData(row.StadiumId);
    // An unknown stadium leaves just the brackets, "<>".
    return "<" + (stadium ? GetUIText(stadium->NameId) : "") + ">";
}

engine::Routine ZVInGameUIAwayTicket::BoxColliderEnabled() {
    const engine::Ref<engine::BoxCollider> gate = m_BtnClick->object().get<engine::BoxCollider>();
    gate->setEnabled(false);
    // Without an animator the wait is 0 seconds.
    co_await engine::seconds(m_Animator ? m_Animator->length() : 0);
    gate->setEnabled(true);
    isBackBtnEnable = true;
}

void ZVInGameUIAwayTicket::OnClickConfirm() {
    object().destroy();
    // The callback is taken out of the member before it runs, so a second confirmation cannot run
    // it again.
    std::exchange(m_ONCLICK, {})();
}

void ZVInGameUIAwayTicket::OnClickBackKey() {
    // During repeated battles the back key does nothing; the button still works.
    if (isBackBtnEnable && !GameManager::ins()->isRepeatBattle) OnClickConfirm();
}

}  // namespace zorvane
