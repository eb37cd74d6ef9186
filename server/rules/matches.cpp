/*
 * Keeps the order in which a match is reserved, begun and ended, and pays its reward. The state is
 * `player.match`: reserving overwrites it, beginning marks it, ending clears all but stage and
 * team. Beginning or ending out of turn gets INVALID_BATTLE_SEQUENCE. The payout finds its team in
 * what the ended match has left there.
 */
#include "server/rules/matches.h"

#include "game/tables/item_records.h"
#include "server/rules/global_buffs.h"
#include "server/rules/goods.h"
#include "server/rules/rewards.h"

namespace server {

using enum ResponseResult;

namespace {

// Ties the operation that reserves a match to the buffs of its mode. A mode without an entry gets
// its amounts unchanged.
struct Boosts {
    Protocol in;
    BuffType gold, accountExp, characterExp;
};
constexpr Boosts kBoosts[] = {{Protocol::StoryStageBattleIn, BuffType::Gold_Get_Story, BuffType::AccountExp_Get_Story,
                               BuffType::CharacterExp_Get_Story},
                              {Protocol::ChallengeTowerBattleIn, BuffType::Gold_Get_ChallengeTower,
                               BuffType::AccountExp_Get_ChallengeTower, BuffType::CharacterExp_Get_ChallengeTower},
                              {Protocol::WeeklyGameBattleIn, BuffType::Gold_Get_WeeklyGame,
                               BuffType::AccountExp_Get_WeeklyGame, BuffType::CharacterExp_Get_WeeklyGame}};

}  // namespace

ResponseResult reserveMatch(Call& call, Protocol in, int stageId, int teamNo) {
    if (!call.player.team(teamNo)) return INVALID_TEAM_NUMBER;
    // Replaces whatever match was there, begun or not, so one that was broken off does not block
    // the next.
    call.player.match = {static_cast<int>(in), stageId, teamNo};
    return OK;
}

ResponseResult beginMatch(Call& call, Protocol in) {
    Match& match = call.player.match;
    if (match.protocol != static_cast<int>(in) || match.begun) return INVALID_BATTLE_SEQUENCE;
    match.begun = true;
    return OK;
}

ResponseResult endMatch(Call& call, Protocol in, int stageId, const ReqBattleEnd& report) {
    Match& match = call.player.match;
    if (match.protocol != static_cast<int>(in) || !match.begun || match.stageId != stageId)
        return INVALID_BATTLE_SEQUENCE;
    // A single negative count refuses the whole report, and the match stays begun.
    if (std::ranges::min(report.battleCount) < 0) return INVALID_PACKET_DATA;
    // Losing the operation and the mark is what stops a second end; the team is kept because
    // `giveMatchExp` looks it up later.
    match = {.stageId = match.stageId, .teamNo = match.teamNo};
    return OK;
}

void rewardMatch(Call& call, Protocol in, int rewardId, ResBattleEnd& reply) {
    const auto* reward = call.tables.find<T::JReward>(rewardId);
    if (!reward) return;
    const auto boosts = std::ranges::find(kBoosts, in, &Boosts::in);
    const auto boosted = [&](int amount, BuffType Boosts::*type) {
        return boosts == std::end(kBoosts) ? amount : raised(call, amount, boosts->*type);
    };
    // `grant` draws the amount by lot, so the gold is measured as the difference that it makes in
    // the purse.
    const int before = call.player.purse(kGold).goodsCount;
    grant(call, rewardId, reply.rewardDatabase);
    const int gold = call.player.purse(kGold).goodsCount - before;
    // Only the buffs' share is added here: if 200 gold came in and the buffs make 240 of it, 40
    // more are given. Without a buff the difference is 0, which `give` passes over.
    give(call, {ProductType::GOODS, kGold, boosted(gold, &Boosts::gold) - gold}, reply.rewardDatabase);
    giveMatchExp(call, boosted(reward->CharacterEXP, &Boosts::characterExp),
                 boosted(reward->AccountEXP, &Boosts::accountExp), reply);
}

// Each member gets the full amount, not a share of it. Serials without a character are skipped,
// and the account gets its part even without a team. It comes last, since a new account level
// merges its rewards into the bundle already filled.
void giveMatchExp(Call& call, int characterExp, int accountExp, ResBattleEnd& reply) {
    if (const UserTeam* team = call.player.team(call.player.match.teamNo))
        for (const int64_t sn : members(*team))
            if (UserCharacter* character = call.player.character(sn))
                reply.characterExp.push_back(giveCharacterExp(call, *character, characterExp));
    giveAccountExp(call, accountExp, reply);
}

}  // namespace server
