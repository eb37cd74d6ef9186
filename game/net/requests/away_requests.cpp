/*
 * Carries a player through away games: collecting, selling and exchanging tickets, looking at the
 * opponent, then playing a match on one ticket. Replies are applied to the shared account state,
 * where tickets are added one by one and removed by serial number. A match goes through battle-in,
 * start and end in that order: the start sets the rule for the running match, and the end uses up
 * the current ticket.
 */
#include "game/net/requests/away_requests.h"

#include "game/account/account_steps.h"
#include "game/account/models/user_invitation_info_data.h"
#include "game/net/protocol/away_operations.h"
#include "game/net/requests/battle_counts.h"
#include "game/net/requests/request.h"
#include "game/ui/framework/window_manager/window_manager.h"

namespace zorvane::testPhotonServer {

using engine::Action;
using namespace steps;

namespace {

void addTickets(const ResAwayGameTicketList& reply) {
    for (const AwayGameTicket& ticket : reply.ticketList) owned().CrateInvitation(ticket);
}

void removeTickets(const std::vector<int64_t>& serials) { owned().DeleteEquipItemList(serials); }

}  // namespace

void RequestAwayGameTicketList(OnStatusAndReply<ResAwayGameTicketList> done) {
    ask<Protocol::AwayGameTicketList>({}, done, addTickets);
}

void RequestAwayGameTicketAppendList(int shouldRequestIndex, OnValue<ResAwayGameTicketList> done) {
    ask<Protocol::AwayGameTicketAppendList>({.shouldRequestIndex = shouldRequestIndex}, done, addTickets);
}

void RequestAwayGameTicketSell(std::vector<int64_t> ticketSnList, OnGains done) {
    const ReqAwayGameTicketSell request{.sellTicketSnList = std::move(ticketSnList)};
    // The server's list of sold serials decides what is removed, not the list that was asked for,
    // so a ticket it leaves out stays held.
    askForValue<Protocol::AwayGameTicketSell>(request, done, [](ResAwayGameTicketSell& reply) {
        removeTickets(reply.sellTicketSnList);
        return takeGains(reply.rewardDatabase);
    });
}

void RequestAwayGameTicketExchange(std::vector<int64_t> ticketSnList,
                                   Action<int, const std::string&, const AwayGameTicket*> done) {
    // This handler reads the body itself because the caller wants the raw text along with the
    // ticket. A bad result or an unreadable body ends it early, with no ticket and no change to
    // the account.
    const auto onReply = [done](int result, int, const std::string& body) {
        const auto reply = readReply<Protocol::AwayGameTicketExchange>(body);
        if (!checkResult(result) || !reply) return done(result, body, nullptr);
        if (reply->ticket) owned().CrateInvitation(*reply->ticket);
        replaceGoods(reply->updateGoods);
        removeTickets(reply->removeTicketSnList);
        // The ticket pointer leads into the reply, which is local to this handler, so the callback
        // must copy what it wants to keep.
        done(result, body, present(reply->ticket));
    };
    sendUnchecked<Protocol::AwayGameTicketExchange>({.ticketSnList = std::move(ticketSnList)}, onReply);
}

void RequestAwayGameTicketSlotExpand(OnStatus done) {
    ask<Protocol::AwayGameTicketSlotExpand>(
        {}, done, [](const ResSlotExpand& reply) { expandSlots(reply, &TeamInfoData::UpdateExpandInvitationSlot); });
}

void RequestAwayGameScouterInfo(OnValue<ResAwayGameScouterInfo> done) {
    askForBody<Protocol::AwayGameScouterInfo>({}, done);
}

void RequestAwayGameEnemyInfo(int64_t ticketSn, OnValue<ResAwayGameEnemyInfo> done) {
    askForBody<Protocol::AwayGameEnemyInfo>({.ticketSn = ticketSn}, done, [](const ResAwayGameEnemyInfo& reply) {
        owned().targetTeamInfoData.ConvertTeamCharacterInfoData(reply);
    });
}

void RequestAwayGameBattleIn(int64_t ticketSn, int teamNo, OnSuccess done) {
    askForBody<Protocol::AwayGameBattleIn>({.selectTeamNo = teamNo, .ticketSn = ticketSn}, done);
}

void RequestAwayGameBattleStart(OnSuccess done) {
    // The rule and the achievement count belong to the reply step, so that merely sending the
    // request changes neither.
    askForBody<Protocol::AwayGameBattleStart>({}, done, [](const ResEmpty&) {
        game().currentInGameRule = eInGameRule::INGAME_AWAYGAME;
        countAchievement(MissionConditionType::AwayGame_Play);
    });
}

void RequestAwayGameBattleEnd(int64_t ticketSn, BattleResult battleResult, const BattleCountMap& counts,
                              Action<int, const std::string&> done) {
    const auto end = withOutcome(ReqAwayGameBattleEnd{.ticketSn = ticketSn}, battleResult, counts);
    const auto handOn = [done](int result, int, const std::string& body) { done(result, body); };
    askAndHandOn<Protocol::AwayGameBattleEnd>(end, handOn, [](const ResAwayGameBattleEnd& reply) {
        // The exchange clears the current ticket and hands back its old value in one step, so a
        // second report finds none and removes nothing. The serial comes from that held ticket,
        // not from the argument.
        if (const UserInvitationPtr played = std::exchange(owned().curAwayGameTicketData, nullptr))
            removeTickets({played->ticketSn});
        header().SetShoesUpdate(reply.shoesCount, reply.shoesUpTime);
    });
}

}  // namespace zorvane::testPhotonServer
