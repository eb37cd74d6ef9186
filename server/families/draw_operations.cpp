/*
 * Carries out paid draws of characters or items, and the free tutorial draws that a player may
 * repeat before keeping one. A paid draw is checked, paid for, drawn by weight and given at once,
 * and then counts towards a present. A tutorial draw is only held on the player: drawing again
 * replaces it, and the characters are given when it is kept. Both kinds pick characters through
 * the same routine, in which the id 0 means that none was found.
 */
#include "engine/base/lists.h"
#include "game/net/protocol/shop_operations.h"
#include "game/tables/character_records.h"
#include "game/tables/offer_rules.h"
#include "server/operations.h"
#include "server/rules/goods.h"
#include "server/rules/periods.h"
#include "server/rules/rewards.h"
#include "server/rules/rows.h"

namespace server {
namespace {

using enum ResponseResult;

int anyOf(Call& call, const std::vector<int>& ids) {
    return ids.empty() ? 0 : ids[call.random.whole(0, static_cast<int>(ids.size()))];
}

// Rarity and grade are drawn by the rates; within them, every character of the draws is as likely. 0 when there is
// none.
template <class Rate, class Weight>
int drawCharacter(Call& call, const std::vector<Rate>& rates, Weight weight) {
    // The rate row is drawn first, so the number of characters that match it does not change its
    // odds. If a row has a 10% chance and four characters match, each comes up in 2.5% of the
    // draws. Without a row no id is gathered and the result is 0.
    const Rate* rate = drawRowBy(call.random, rates, weight);
    std::vector<int> ids;
    for (const JCharacterData& row : call.tables.rows<T::JCharacter>())
        if (rate && row.UseGaCha && row.Rarity == rate->Rarity && row.Grade == rate->Grade) ids.push_back(row.Id);
    return anyOf(call, ids);
}

bool giveDrawnCharacter(Call& call, const JGacha_ConfigData& config, ResGatchaRolling& reply) {
    // All groups share one table, so rows of other groups get the weight 0.
    const int id = drawCharacter(call, call.tables.rows<T::JGacha_Prob>(),
                                 [&](const auto& rate) { return rate.GachaGroupId == config.ProbId ? rate.Prob : 0; });
    give(call, {ProductType::CHARACTER, id, 1}, reply.rewardDatabase);
    return id != 0;
}

bool giveDrawnItem(Call& call, const JGacha_ConfigData& config, ResGatchaRolling& reply) {
    const auto* item = drawRowBy(call.random, call.tables.rows<T::JGacha_Item>(),
                                 [&](const auto& row) { return row.ProbId == config.ProbId ? row.Ratio : 0; });
    if (!item) return false;
    give(call, {ProductType(item->ProductType), item->ItemId, item->ItemCount}, reply.rewardDatabase);
    // This is the id of the drawn table row, not of the item given.
    reply.resultIds.push_back(item->Id);
    return true;
}

// The present comes after all that was drawn.
void countMileage(Call& call, const JGacha_ConfigData& config, int draws, ResGatchaRolling& reply) {
    // A count of zero means no presents, and must stop here: the loop below would never end on it.
    if (config.MileageCount <= 0) return;
    Gatcha& mileage = findOrAdd(call.player.draws.mileage, &Gatcha::gatchaGroupId, config.Id);
    // At 95 of 100, ten draws worth 1 each make 105: one present is given and 5 stay for the next
    // time. A larger sum can give several presents at once.
    mileage.mileageCount += draws * config.AddMileage;
    for (; mileage.mileageCount >= config.MileageCount; mileage.mileageCount -= config.MileageCount)
        give(call, {ProductType::CHARACTER, anyOf(call, config.PickupList), 1}, reply.rewardDatabase);
    reply.gatchaInfo = mileage;
}

ResponseResult mileages(const Player& player, const ReqGatchaList&, ResGatchaList& reply) {
    reply.gatchaList = player.draws.mileage;
    return OK;
}

ResponseResult draw(Call& call, const ReqGatchaRolling& request, ResGatchaRolling& reply) {
    const auto* config = call.tables.find<T::JGacha_Config>(request.gatchaId);
    const int count = request.gatchaCount;
    if (!config || (count != 1 && count != kTenDraw)) return INVALID_PACKET_DATA;
    if (!isRunning(*config, call.now)) return CANT_BUY_SHOPTIME;
    const int room = mostCharacters(globalRules(call.tables));
    // Only characters take up slots. With room for 100, a player who has 91 can draw one but not
    // ten.
    if (!drawsItems(*config) && std::ssize(call.player.characters) + count > room) return MAX_CHARACTER_SLOT;
    const DrawPrice price = priceOf(*config, count);
    // Payment follows the checks on request, time and room, so a refusal by those costs nothing.
    if (const auto result = pay(call, price.goodsId, price.count, reply.updateGoodsList); result != OK) return result;

    const auto giveDrawn = drawsItems(*config) ? giveDrawnItem : giveDrawnCharacter;
    for (int i = 0; i < count; ++i)
        if (!giveDrawn(call, *config, reply)) return TABLE_ERROR;
    countMileage(call, *config, count, reply);
    call.did("UseGatcha_Count", config->GachaType, count);
    return OK;
}

ResponseResult tutorialDraw(const Player& player, const ReqGachaTutorialInfo&, ResGachaTutorialInfo& reply) {
    reply = player.draws.tutorial;
    return OK;
}

// The rows of JGacha_TutorialChar are certain; the rest of the ten is left to chance.
ResponseResult drawForTutorial(Call& call, const ReqGatchaRolling&, ResGachaTutorialRolling& reply) {
    ResGachaTutorialInfo& held = call.player.draws.tutorial;
    if (held.ResetCount >= globalRules(call.tables).GachaTutorialCount) return NOT_ENOUGH_GACHA_COUNT;
    const auto& certain = call.tables.rows<T::JGacha_TutorialChar>();
    const auto& rates = call.tables.rows<T::JGacha_TutorialProb>();
    // Replaces the whole record, so the characters of the draw before are dropped and only the
    // count lives on. With a GachaTutorialCount of 3, draws pass at counts 0, 1 and 2.
    held = {.ResetCount = held.ResetCount + 1};
    while (std::ssize(held.CharacterId) + std::ssize(certain) < kTenDraw)
        held.CharacterId.push_back(drawCharacter(call, rates, &JGacha_TutorialProbData::Prob));
    // A list of one row with weight 1 fixes rarity and grade; which character of that kind comes
    // is still chance. These stand after the random ones.
    for (const JGacha_TutorialCharData& row : certain)
        held.CharacterId.push_back(drawCharacter(call, std::vector{row}, [](const auto&) { return 1; }));
    reply = held;
    return engine::contains(held.CharacterId, 0) ? TABLE_ERROR : OK;
}

// Keeping a draw uses up those that were left.
ResponseResult keepTutorialDraw(Call& call, const ReqGachaTutorialConfirm&, ResGachaTutorialConfirm& reply) {
    ResGachaTutorialInfo& held = call.player.draws.tutorial;
    if (held.CharacterId.empty()) return NOT_ENOUGH_GACHA_COUNT;
    for (const int id : held.CharacterId) give(call, {ProductType::CHARACTER, id, 1}, reply.rewardDatabase);
    // Sets the count to its limit and empties the list, so neither another draw nor a second
    // keeping gets through.
    held = {.ResetCount = globalRules(call.tables).GachaTutorialCount};
    return OK;
}

}  // namespace

// The two handlers added as readers take a const Player and only copy from it.
void addDrawOperations(Operations& operations) {
    operations.addReader<Protocol::GatchaList>(mileages);
    operations.add<Protocol::GatchaRolling>(draw);
    operations.addReader<Protocol::GachaTutorialInfo>(tutorialDraw);
    operations.add<Protocol::GachaTutorialRolling>(drawForTutorial);
    operations.add<Protocol::GachaTutorialConfirm>(keepTutorialDraw);
}

}  // namespace server
