/*
 * Turns rewards, from a single product to a whole row of the tables, into changes of the player
 * and entries in a reply's bundle. `grant` rolls the places of a row, `grantGroup` draws from a
 * group, and both end in `give`, which changes the player according to the product's type. Goods
 * and sub items are listed as new totals, characters, equipment and tickets piece by piece.
 * Experience for the account leads back to `grant`, once for every level gained, and those rewards
 * are merged into the same reply.
 */
#include "server/rules/rewards.h"
#include "engine/base/lists.h"
#include "server/rules/characters.h"

#include "engine/base/numbers.h"
#include "game/net/protocol/game_common.h"
#include "game/tables/character_records.h"
#include "game/tables/item_records.h"
#include "game/tables/settings_records.h"
#include "server/rules/equipment_options.h"
#include "server/rules/goods.h"
#include "server/rules/leagues.h"
#include "server/rules/rows.h"

namespace server {

namespace {

using enum ProductType;

// The sum is formed as a double, where two ints cannot overflow, before `toInt` makes it an int
// again.
void raise(int& total, int count) { total = engine::toInt(static_cast<double>(total) + count); }

// What the player's options may lock as it is found.
bool isRareCharacter(Tables& tables, int characterId) {
    const auto& rules = globalRules(tables);
    const auto* row = tables.find<T::JCharacter>(characterId);
    // Rarity and grade must both reach their limits; an id without a row is not rare.
    return row && row->Rarity >= rules.ItemAutoLockCharacterRarity && row->Grade >= rules.ItemAutoLockCharacterGrade;
}

bool isRareEquipment(Tables& tables, int itemId) {
    const auto& rules = globalRules(tables);
    const auto* row = tables.find<T::JItem_Equip>(itemId);
    return row && row->Rarity >= rules.ItemAutoLockEquipRarity && row->Grade >= rules.ItemAutoLockEquipGrade;
}

void giveEquipment(Call& call, int itemId, RewardDatabase& bundle) {
    UserEquipItem& item = call.player.addEquipItem(itemId);
    rollOptions(call, item);
    item.isLock = call.player.info.equipLock && isRareEquipment(call.tables, itemId);
    // The list takes a copy, so this has to follow the options and the lock.
    bundle.equipItemList.push_back(item);
}

void giveCharacter(Call& call, int characterId, RewardDatabase& bundle) {
    UserCharacter& character = call.player.addCharacter(characterId);
    character.isLock = call.player.info.characterLock && isRareCharacter(call.tables, characterId);
    bundle.characterList.push_back({character.sn, character.characterId, character.level, 0, character.isLock});
    // Counted under its id in any case, and under rarity, grade and team only if the table knows
    // the character.
    call.did("Character_Get", characterId);
    if (const auto* row = call.tables.find<T::JCharacter>(characterId)) {
        call.did("Character_Get_Rarity", row->Rarity);
        call.did("Character_Get_Grade", row->Grade);
        call.did("Character_Get_Team", row->TeamId);
    }
}

// One that still runs is lengthened.
const UserBuffInfo& giveBuff(Call& call, int buffId, int days) {
    UserBuffInfo& buff = findOrAdd(call.player.buffs, &UserBuffInfo::buffId, buffId);
    // A buff that has run out starts over from now. For one that still runs the start stays, and
    // the days are added to its end: 2 days left and 3 new ones make 5.
    if (buff.endTime < call.now) buff.startTime = buff.endTime = call.now;
    buff.endTime = (engine::Ticks(buff.endTime) + engine::oneDay * days).count;
    return buff;
}

// Trainers and other materials are given by name alone.
bool isDrawn(const JCharacterData& row) { return !row.IsTrainer && !row.IsTranscendUp; }
// Equipment has no such marks; this overload lets `drawRow` treat both tables alike.
bool isDrawn(const JItem_EquipData&) { return true; }

// 0 when the table has none of that rarity and grade.
template <T table>
int drawRow(Call& call, int rarity, int grade) {
    std::vector<int> ids;
    for (const auto& row : call.tables.rows<table>())
        if (row.Rarity == rarity && row.Grade == grade && isDrawn(row)) ids.push_back(row.Id);
    // The upper bound of `whole` is exclusive, so the size itself is not drawn, and all matching
    // rows have the same chance.
    return ids.empty() ? 0 : ids[call.random.whole(0, static_cast<int>(ids.size()))];
}

// Draws twice: first a rarity, then a grade by the weights that belong to that rarity. The result
// is the id of a matching row, or 0 when one of the draws or the search finds nothing.
int drawByRarity(Call& call, const JRewardGroupData& group) {
    const std::array grades{&group.NormalGrade, &group.HighGrade, &group.HeroicGrade, &group.LegendGrade};
    const auto rarity = drawByWeight(call.random, group.ClassRarity);
    // `ClassRarity` may hold more weights than there are lists of grades; a place beyond them
    // counts as no draw.
    const auto grade = rarity && *rarity < grades.size() ? drawByWeight(call.random, *grades[*rarity]) : std::nullopt;
    if (!grade) return 0;
    // Places count from 0, the tables from 1: place 2 takes its weights from `HeroicGrade` and
    // looks for rarity 3.
    const int rarityNo = static_cast<int>(*rarity) + 1, gradeNo = static_cast<int>(*grade) + 1;
    switch (ProductType(group.ProductType)) {
        case CHARACTER:
            return drawRow<T::JCharacter>(call, rarityNo, gradeNo);
        case EQUIP_ITEM:
            return drawRow<T::JItem_Equip>(call, rarityNo, gradeNo);
        default:
            return 0;
    }
}

// One place of a JReward row; without a type its id names a group.
struct Chance {
    ProductType type;
    int id, least, most;
    // The roll in `grant` stays below this number, so a place without a rate of its own, as the
    // goods are, always succeeds.
    int rate = GameCommon::REWARD_MAX_RATE;
};

// The order here is the order of the rolls, and so of the entries in the bundle.
std::vector<Chance> chancesOf(const JRewardData& row) {
    return {{GOODS, row.GoodsId1, row.GoodsCount1Min, row.GoodsCount1Max},
            {GOODS, row.GoodsId2, row.GoodsCount2Min, row.GoodsCount2Max},
            {GOODS, row.GoodsId3, row.GoodsCount3Min, row.GoodsCount3Max},
            {NONE, row.RewardGroup1, row.ItemCount1Min, row.ItemCount1Max, row.ItemRate1},
            {NONE, row.RewardGroup2, row.ItemCount2Min, row.ItemCount2Max, row.ItemRate2},
            {NONE, row.RewardGroup3, row.ItemCount3Min, row.ItemCount3Max, row.ItemRate3},
            {CHARACTER, row.CharItemId1, row.CharCount1Min, row.CharCount1Max, row.CharRate1},
            {CHARACTER, row.CharItemId2, row.CharCount2Min, row.CharCount2Max, row.CharRate2},
            {CHARACTER, row.CharItemId3, row.CharCount3Min, row.CharCount3Max, row.CharRate3},
            {EQUIP_ITEM, row.EquipItemId1, row.EquipCount1Min, row.EquipCount1Max, row.EquipRate1},
            {EQUIP_ITEM, row.EquipItemId2, row.EquipCount2Min, row.EquipCount2Max, row.EquipRate2},
            {EQUIP_ITEM, row.EquipItemId3, row.EquipCount3Min, row.EquipCount3Max, row.EquipRate3},
            {SUB_ITEM, row.SubtemId1, row.SubCount1Min, row.SubCount1Max, row.SubRate1},
            {SUB_ITEM, row.SubtemId2, row.SubCount2Min, row.SubCount2Max, row.SubRate2},
            {SUB_ITEM, row.SubtemId3, row.SubCount3Min, row.SubCount3Max, row.SubRate3}};
}

// Tells the rewards of new levels twice: merged into the match's bundle, and by themselves as
// amounts. It must run after the match's own rewards are listed, because the later totals replace
// those of the same goods.
void reportLevelRewards(const RewardDatabase& totals, Player& before, ResBattleEnd& reply) {
    RewardDatabase& all = reply.rewardDatabase;
    for (const UserGoods& total : totals.goodsList) report(total, all.goodsList);
    for (const UserSubItem& total : totals.subItemList) report(total, all.subItemList);
    std::ranges::copy(totals.characterList, std::back_inserter(all.characterList));
    std::ranges::copy(totals.equipItemList, std::back_inserter(all.equipItemList));

    RewardDatabase& amounts = reply.accountRewardDatabase = totals;
    // Turns totals into gains: 500 gold before and 800 now are told as 300.
    for (UserGoods& goods : amounts.goodsList) goods.goodsCount -= before.purse(goods.goodsId).goodsCount;
    for (UserSubItem& item : amounts.subItemList) item.itemCount -= before.subItem(item.itemId).itemCount;
}

}  // namespace

void give(Call& call, const ProductAmount& product, RewardDatabase& bundle) {
    Player& player = call.player;
    const auto [type, id, count] = product;
    // Callers count on this: a draw that found no row arrives with id 0, and a match without buffs
    // with a count of 0. Experience for the pass is the one product that needs no id.
    if (count <= 0 || (id <= 0 && type != GOLDENPASS_EXP)) return;
    switch (type) {
        case GOODS:
            // What has come back by itself is credited before the gain. With a limit of 10, a
            // purse of 8 with 3 due goes to 10 and a gain of 5 makes 15; the other way round it
            // would stop at 13, as a purse over its limit regains nothing.
            raise(recovered(call, id).goodsCount, count);
            return report(player.purse(id), bundle.goodsList);
        case SUB_ITEM:
            raise(player.subItem(id).itemCount, count);
            return report(player.subItem(id), bundle.subItemList);
        case EQUIP_ITEM:
            // Every piece is added separately, because each has its own options, lock and entry in
            // the bundle.
            for (int i = 0; i < count; ++i) giveEquipment(call, id, bundle);
            return;
        case CHARACTER:
            for (int i = 0; i < count; ++i) giveCharacter(call, id, bundle);
            return;
        case AWAY_GAME_TICKET:
            for (int i = 0; i < count; ++i) bundle.ticketList.push_back(issueTicket(call, id));
            return;
        case USER_BUFF:
            // For a buff the count is a number of days.
            return bundle.userBuffList.push_back(giveBuff(call, id, count));
        case GOLDENPASS_EXP:
            // The pass's experience goes to the player only; the bundle gets no entry for it.
            return raise(player.tasks.goldenPass.exp, count);
        case NONE:
            return;
    }
}

void give(Call& call, const ProductAmounts& products, RewardDatabase& bundle) {
    for (const ProductAmount& product : products) give(call, product, bundle);
}

// Every place is rolled independently, so one row may give several things or none. An id without a
// row gives nothing.
void grant(Call& call, int rewardId, RewardDatabase& bundle) {
    const auto* row = call.tables.find<T::JReward>(rewardId);
    if (!row) return;
    for (const Chance& chance : chancesOf(*row)) {
        // An empty place is skipped before the roll and uses up no random number.
        if (chance.id <= 0 || call.random.whole(0, GameCommon::REWARD_MAX_RATE) >= chance.rate) continue;
        // The bound is exclusive, hence the 1: from 2 to 4 gives 2, 3 or 4.
        const int count = call.random.whole(chance.least, chance.most + 1);
        // A place without a type names a group, which is drawn afresh for each count, so a count
        // of 3 can bring three different things.
        if (chance.type != NONE)
            give(call, {chance.type, chance.id, count}, bundle);
        else
            for (int i = 0; i < count; ++i) grantGroup(call, chance.id, bundle);
    }
}

// A group has three sources, which add up: one draw by rarity and grade, one from the weighted
// list, and all of the fixed items. They share the group's one product type.
void grantGroup(Call& call, int groupId, RewardDatabase& bundle) {
    const auto* group = call.tables.find<T::JRewardGroup>(groupId);
    if (!group) return;
    const auto type = ProductType(group->ProductType);
    give(call, {type, drawByRarity(call, *group), 1}, bundle);
    // The drawn place is an index into the lists of ids and counts, which run parallel to the
    // weights.
    if (const auto place = drawByWeight(call.random, group->RandomItemRatio))
        give(call,
             {type, engine::valueAt(group->RandomItemId, *place), engine::valueAt(group->RandomItemCount, *place)},
             bundle);
    for (size_t place = 0; place < group->FixItemId.size(); ++place)
        give(call, {type, group->FixItemId[place], engine::valueAt(group->FixitemCount, place)}, bundle);
}

// Only puts the product into the waiting mail; the player's goods do not change here. The expiry
// is counted from now, so a setting of 48 hours means two days.
void mail(Call& call, ActionType reason, std::string title, const ProductAmount& product) {
    const int hours = globalRules(call.tables).PostExpiryHour;
    call.player.mailbox.waiting.push_back({.postSn = call.player.nextSerial(),
                                           .actionType = static_cast<int>(reason),
                                           .messageTitle = std::move(title),
                                           .productType = static_cast<int>(product.type),
                                           .productId = product.id,
                                           .productCount = product.count,
                                           .expireTime = call.now + hours * engine::oneHour.count,
                                           .updateTime = call.now});
}

void giveAccountExp(Call& call, int exp, ResBattleEnd& reply) {
    ResUserInfo& info = call.player.info;
    const int formerLevel = info.level;
    const auto& levels = call.tables.rows<T::JAccountInfo>();
    raise(info.exp, exp);
    // The level does not fall, even if the table now asks more for it than the account has.
    info.level = std::max(formerLevel, levelOf(levels, info.exp));
    // Set before the early return, so that experience without a new level is told too.
    reply.userAccountExp = UserAccountExp{info.level, info.exp};
    if (info.level == formerLevel) return;
    // What has come back so far did so under the former limit.
    recovered(call, GoodsId::SHOES);
    // Copied after the recovery and before the first reward, so the differences told later hold
    // the rewards alone and not stamina that came back by itself.
    Player before = call.player;
    RewardDatabase totals;
    for (const JAccountInfoData& level : levels) {
        // Every level passed is rewarded, not just the last: from 4 to 7 the rows of 5, 6 and 7
        // are granted.
        if (level.CurrentLv <= formerLevel || level.CurrentLv > info.level) continue;
        info.maxShoes = level.MaxShoes;
        info.maxFriend = level.MaxFriend;
        grant(call, level.RewardId, totals);
    }
    reportLevelRewards(totals, before, reply);
}

// The cap limits the steps that are looked up and not the experience, which goes on growing.
// Without a row in the table the character gains experience but no level.
UserCharacterExp giveCharacterExp(Call& call, UserCharacter& character, int64_t exp) {
    character.exp += exp;
    if (const auto* row = call.tables.find<T::JCharacter>(character.characterId)) {
        const auto steps = expSteps(call.tables, *row, levelCapOf(*row, character));
        character.level = std::max(character.level, levelOf(steps, character.exp));
    }
    return {character.sn, character.characterId, character.level, character.exp, character.isLock};
}

// Returns a place with a chance in proportion to its weight. Weights below 0 count as 0, and a
// list that is empty or adds up to 0 gives no place.
std::optional<size_t> drawByWeight(engine::Random& random, const std::vector<int>& weights) {
    int total = 0;
    for (const int weight : weights) total += std::max(weight, 0);
    if (total == 0) return std::nullopt;
    size_t place = 0;
    // With weights 5, 0 and 3, a draw of 6 leaves 1 after the first place, still 1 after the
    // second, and falls below 0 at the third, so place 2 is returned. A weight of 0 cannot be hit.
    // Since the draw is less than the total, the loop stops before the list ends.
    for (int drawn = random.whole(0, total); (drawn -= std::max(weights[place], 0)) >= 0;) ++place;
    return place;
}

}  // namespace server
