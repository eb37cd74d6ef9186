/*
 * Changes what a player owns: gives back stamina for the time passed, takes payments from a purse
 * and pays out rows of the reward table. It works on the player in the call and leaves saving to
 * whoever made the call. recoveredShoes() should run before the stamina is read or spent, since
 * the stored count is only right for lastUpdateTime.
 */
#include "server/goods.h"

#include "game/net/protocol/game_common.h"
#include "game/tables/item_records.h"
#include "game/tables/settings_records.h"

namespace server {

UserGoods& recoveredShoes(Call& call) {
    const auto& rules = call.tables.only<JGlobalDataData>("JGlobalData");
    UserGoods& shoes = call.player.purse(static_cast<int>(GoodsId::SHOES));
    const int64_t step = rules.ShoesRecoveryTime * engine::oneSecond.count;
    const int missing = call.player.info.maxShoes - shoes.goodsCount;
    if (missing <= 0 || step <= 0 || rules.ShoesRecoveryCount <= 0) {
        // A full purse moves its clock along, so that time spent full is not paid out after the
        // next spending.
        if (missing <= 0) shoes.lastUpdateTime = call.now;
        return shoes;
    }
    const int64_t steps = (call.now - shoes.lastUpdateTime) / step;
    // Rounded up: with 5 missing and 2 given per step, (5 + 2 - 1) / 2 = 3 steps fill the purse,
    // and the last gives only 1.
    const int64_t needed = (missing + rules.ShoesRecoveryCount - 1) / rules.ShoesRecoveryCount;
    if (steps >= needed) {
        shoes.goodsCount = call.player.info.maxShoes;
        shoes.lastUpdateTime = call.now;
    } else if (steps > 0) {
        shoes.goodsCount += static_cast<int>(steps) * rules.ShoesRecoveryCount;
        // Moves on by whole steps only, so the part of a step already waited counts next time:
        // after 2.5 steps, half a step is left.
        shoes.lastUpdateTime += steps * step;
    }
    return shoes;
}

bool spend(UserGoods& purse, int count) {
    if (purse.goodsCount < count) return false;
    purse.goodsCount -= count;
    return true;
}

void grant(Call& call, int rewardId, RewardDatabase& bundle) {
    const auto* row = call.tables.find<JRewardData>("JReward", rewardId);
    if (!row) return;
    // 0 when the draw gives none.
    const auto draw = [&](int id, int least, int most, int rate) {
        // An id of 0 or less gives nothing and takes no random number.
        if (id <= 0 || call.random.whole(0, GameCommon::REWARD_MAX_RATE) >= rate) return 0;
        return call.random.whole(least, most + 1);
    };
    const auto goods = [&](int id, int least, int most) {
        // Goods are drawn without a rate from the row, so they pass the highest one.
        const int count = draw(id, least, most, GameCommon::REWARD_MAX_RATE);
        if (count <= 0) return;
        UserGoods& purse = call.player.purse(id);
        purse.goodsCount += count;
        // The purse as it is after adding: with 100 in it and 20 drawn, the bundle says 120.
        bundle.goodsList.push_back(purse);
    };
    const auto characters = [&](int id, int least, int most, int rate) {
        for (int count = draw(id, least, most, rate); count > 0; --count) {
            const UserCharacter& character = call.player.addCharacter(id);
            bundle.characterList.push_back({character.sn, character.characterId, character.level});
        }
    };
    const auto equipment = [&](int id, int least, int most, int rate) {
        for (int count = draw(id, least, most, rate); count > 0; --count)
            bundle.equipItemList.push_back(call.player.addEquipItem(id));
    };
    const auto subItems = [&](int id, int least, int most, int rate) {
        const int count = draw(id, least, most, rate);
        if (count <= 0) return;
        UserSubItem& item = call.player.subItem(id);
        item.itemCount += count;
        bundle.subItemList.push_back(item);
    };
    // With a fixed seed the order of these calls decides the rewards, since the draws share one
    // sequence of random numbers.
    goods(row->GoodsId1, row->GoodsCount1Min, row->GoodsCount1Max);
    goods(row->GoodsId2, row->GoodsCount2Min, row->GoodsCount2Max);
    goods(row->GoodsId3, row->GoodsCount3Min, row->GoodsCount3Max);
    characters(row->CharItemId1, row->CharCount1Min, row->CharCount1Max, row->CharRate1);
    characters(row->CharItemId2, row->CharCount2Min, row->CharCount2Max, row->CharRate2);
    characters(row->CharItemId3, row->CharCount3Min, row->CharCount3Max, row->CharRate3);
    equipment(row->EquipItemId1, row->EquipCount1Min, row->EquipCount1Max, row->EquipRate1);
    equipment(row->EquipItemId2, row->EquipCount2Min, row->EquipCount2Max, row->EquipRate2);
    equipment(row->EquipItemId3, row->EquipCount3Min, row->EquipCount3Max, row->EquipRate3);
    subItems(row->SubtemId1, row->SubCount1Min, row->SubCount1Max, row->SubRate1);
    subItems(row->SubtemId2, row->SubCount2Min, row->SubCount2Max, row->SubRate2);
    subItems(row->SubtemId3, row->SubCount3Min, row->SubCount3Max, row->SubRate3);
}

}  // namespace server
