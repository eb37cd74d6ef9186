/*
 * Turns the data of an away game ticket into label texts for the opponent, the stadium and the
 * buffs.
 */
#include "game/ui/widgets/ticket_texts.h"

#include "engine/base/format.h"
#include "engine/base/text.h"
#include "game/tables/stage_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

using engine::format;

namespace {

// Ids and values are paired by index, and the shorter list sets the number of lines. With sign -1,
// a stored -5 is written as 5.
std::string buffLines(const std::vector<int>& ids, const std::vector<float>& values, float sign) {
    std::string lines;
    for (size_t i = 0; i < std::min(ids.size(), values.size()); ++i)
        lines += (i == 0 ? "  " : "\n  ") + format(GetUIText(tables().GetAwayGameBuffData(ids[i])->BuffText),
                                                   engine::toText(sign * values[i], "F1"));
    return lines;
}

}  // namespace

std::string opponentName(const AwayGameTicket& ticket) {
    // The name of a bot is a key into the UI texts, while another opponent's name is shown
    // literally, with its markup escaped.
    return ticket.isBot == 1 ? GetUIText(ticket.name) : engine::escapeMarkup(ticket.name);
}

std::string stadiumName(const UserInvitationInfoData& ticket) {
    const Row<JStadiumData> stadium = tables().GetStadiumData(ticket.m_refTableData->StadiumId);
    return stadium ? GetUIText(stadium->NameId) : "";
}

std::string goodBuffLines(const AwayGameTicket& ticket) {
    return buffLines(ticket.goodBuffId, ticket.goodBuffValue, 1);
}

std::string badBuffLines(const AwayGameTicket& ticket) { return buffLines(ticket.badBuffId, ticket.badBuffValue, -1); }

}  // namespace zorvane
