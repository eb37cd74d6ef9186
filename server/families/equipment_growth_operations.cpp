/*
 * Grows a player's equipment: it feeds items into others for exp, reinforces them, crafts and
 * composes new ones, opens nodes on a ring and turns a ring into its upgraded form. The handlers
 * share the player's equipment list, and those that consume items go through useUp, which hands
 * back a copy of what it removed. Since a removal voids pointers into that list, the item being
 * grown is looked up after the last removal. Table rows decide what is allowed and what it costs.
 * The payment comes last, and its result is the answer of the handler.
 */
#include "engine/base/lists.h"
#include "game/net/protocol/equipment_operations.h"
#include "game/net/protocol/game_common.h"
#include "game/tables/equipment_rules.h"
#include "server/operations.h"
#include "server/rules/equipment_levels.h"
#include "server/rules/equipment_options.h"
#include "server/rules/global_buffs.h"
#include "server/rules/goods.h"
#include "server/rules/rewards.h"
#include "server/rules/rows.h"

namespace server {
namespace {

using enum ResponseResult;

// Node numbers start at 1, so a ring's bit list of this length holds nodes 1 to 128 at indexes 0
// to 127.
constexpr size_t kMostNodes = 128;

// Callers use the row without a null check, because orBlank stands in when the table has no such
// item.
const JItem_EquipData& rowOf(Call& call, const UserEquipItem& item) {
    return orBlank(call.tables.find<T::JItem_Equip>(item.itemId));
}

// The pointer from find turns into the answer: null means that the table has no such item.
bool exists(Call& call, int itemId) { return call.tables.find<T::JItem_Equip>(itemId); }

// Takes a free item from the player, which voids all pointers to the others.
ResponseResult useUp(Call& call, int64_t sn, UserEquipItem& used) {
    const UserEquipItem* item = call.player.equipItem(sn);
    if (!item) return NOT_FOUND_EQUIP_ITEM;
    if (item->isLock) return IS_LOCKED;
    if (item->equipCharacterSn != 0) return IS_EQUIPPED;
    if (item->preSetCount > 0) return IS_PRESET;
    // The copy has to precede the erase, as callers still need the serial, item id, level or exp
    // of the item that is gone.
    used = *item;
    std::erase_if(call.player.equipment, [sn](const UserEquipItem& owned) { return owned.sn == sn; });
    return OK;
}

// The item is created through give, which records it in a local RewardDatabase, and the record is
// returned. An empty record makes at(0) throw, so produce checks beforehand that the item id
// exists.
UserEquipItem make(Call& call, int itemId) {
    RewardDatabase made;
    give(call, {ProductType::EQUIP_ITEM, itemId, 1}, made);
    return made.equipItemList.at(0);
}

// Takes the goods first and the materials only if that succeeded, so OK means both were paid.
// Price may be a row type that materialsOf accepts, and Reply needs the two sub item lists.
template <class Price, class Reply>
ResponseResult payWithMaterials(Call& call, const Price& price, int goodsId, int cost, auto& goodsTotal, Reply& reply) {
    if (const ResponseResult paid = pay(call, goodsId, cost, goodsTotal); paid != OK) return paid;
    return payMaterials(call, materialsOf(price), reply.updateSubItemList, reply.delSubItemList);
}

ResponseResult levelUp(Call& call, const ReqEquipItemLevelUp& request, ResEquipItemLevelUp& reply) {
    UserEquipItem* item = call.player.equipItem(request.sn);
    if (!item) return NOT_FOUND_EQUIP_ITEM;
    const JItem_EquipData& row = rowOf(call, *item);
    if (!row.AbleToGrow) return UNABLE_GROW_EQUIP_ITEM;
    if (item->level >= globalRules(call.tables).EquipMaxLevel) return ALREADY_MAX_LEVEL;
    if (request.materialSnList.empty()) return NOT_ENOUGH_MATERIAL;
    if (request.materialSnList.size() > kMostEquipMaterials) return TOO_MANY_MATERIAL_EQUIP_ITEM;

    // Summed in 64 bits from a copy, because item is void once the first material is used up. The
    // row lives in the tables and stays usable throughout.
    int64_t exp = item->exp;
    int gold = 0;
    for (const int64_t sn : request.materialSnList) {
        UserEquipItem material;
        // The item cannot feed itself: it would be erased, and the lookup after the loop would
        // find nothing. A material listed twice fails in useUp, since the first round has already
        // removed it.
        if (sn == request.sn) return INVALID_PACKET_DATA;
        if (const ResponseResult used = useUp(call, sn, material); used != OK) return used;
        exp += equipMaterialExp(globalRules(call.tables), rowOf(call, material), material.exp, row);
        gold += rowOf(call, material).LevelUpGoldCost;
    }
    // Looked up anew because the removals above voided the earlier pointer.
    item = call.player.equipItem(request.sn);
    item->exp = engine::toInt(static_cast<double>(exp));
    // The level follows from the total exp, and max keeps it from falling when the table yields
    // less than the item already has.
    item->level = std::max(item->level, levelReached(call, row, item->exp));
    reply.updateEquipItem = *item;
    reply.delEquipItemList = request.materialSnList;
    // Each material adds the cost from its own row, and the reduction is applied once to the sum.
    return pay(call, kGold, lowered(call, gold, BuffType::Gold_Reduce_Equip_LevelUp), reply.updateGoodsList);
}

ResponseResult reinforce(Call& call, const ReqEquipItemReinforce& request, ResEquipItemReinforce& reply) {
    UserEquipItem* item = call.player.equipItem(request.sn);
    if (!item) return NOT_FOUND_EQUIP_ITEM;
    const JItem_EquipData& row = rowOf(call, *item);
    if (!row.AbleToGrow) return UNABLE_GROW_EQUIP_ITEM;
    // Rows describe the step towards a value, so an item at reinforceValue 2 needs the row with
    // Reinforce 3 for its rarity and grade.
    const auto* step = firstRow<T::JEquipReinforce>(call.tables, [&](const JEquipReinforceData& one) {
        return one.Rarity == row.Rarity && one.Grade == row.Grade && one.Reinforce == item->reinforceValue + 1;
    });
    // The end is reached when either the table has no further step or the global limit is met.
    // This also guards the use of step below.
    if (!step || item->reinforceValue >= globalRules(call.tables).EquipMaxReinforce) return ALREADY_MAX_REINFORCE;

    // The roll must be below the chance: with ReinforceProb 30 a roll of 29 succeeds and a roll of
    // 30 fails.
    reply.success = call.random.whole(0, 100) < step->ReinforceProb;
    if (reply.success) {
        ++item->reinforceValue;
        raiseOption(call, *item);
    }
    // From here on success no longer matters: a failed attempt returns the unchanged item, is
    // reported to did and costs the same.
    reply.updateEquipItem = *item;
    call.did("Equip_Count_Reinforcement");
    const int gold = lowered(call, step->GoodsCost, BuffType::Gold_Reduce_Equip_ReinForce);
    return payWithMaterials(call, *step, kGold, gold, reply.updateGoodsList, reply);
}

ResponseResult produce(Call& call, const ReqEquipItemProduction& request, ResEquipItemProduction& reply) {
    const auto* recipe = call.tables.find<T::JEquipProduction>(request.productionId);
    if (!recipe) return INVALID_PACKET_DATA;
    // Checked before the material is taken, because make relies on the item being in the table.
    if (!exists(call, recipe->ResultEquipmentId)) return TABLE_ERROR;
    UserEquipItem material;
    if (const ResponseResult used = useUp(call, request.materialEquipItemSn, material); used != OK) return used;
    // The recipe is tested against the copy, as the material has already left the player's list.
    if (!fitsRecipe(*recipe, rowOf(call, material), material.level, material.reinforceValue))
        return NOT_ENOUGH_MATERIAL;
    reply.deleteEquipItemSn = material.sn;
    reply.productionEquipItem = make(call, recipe->ResultEquipmentId);
    call.did("Equip_Count_Production");
    return payWithMaterials(call, *recipe, recipe->GoodsId, recipe->GoodsCost, reply.updateGoods, reply);
}

ResponseResult compose(Call& call, const ReqEquipItemCompose& request, ResEquipItemCompose& reply) {
    std::array<UserEquipItem, 2> sources;
    // Exactly two serials are needed to fill the array. Naming one item twice fails in the loop,
    // where the second useUp no longer finds it.
    if (request.equipSnList.size() != sources.size()) return INVALID_EQUIPITEM_COMPOSE;
    for (size_t i = 0; i < sources.size(); ++i)
        if (const ResponseResult used = useUp(call, request.equipSnList[i], sources[i]); used != OK) return used;
    const JItem_EquipData& row = rowOf(call, sources[0]);
    // Both sources must be the same item, and a compose cost of 0 marks an item that cannot be
    // composed. The result is a fresh item with that same id.
    if (sources[1].itemId != row.Id || row.ComposeGoldCost == 0 || row.IsGrowStone) return INVALID_EQUIPITEM_COMPOSE;
    reply.delEquipItemSnList = request.equipSnList;
    reply.updateEquipItem = make(call, row.Id);
    call.did("Equip_Count_Compose");
    return pay(call, kGold, row.ComposeGoldCost, reply.updateGoods);
}

ResponseResult openNode(Call& call, const ReqEquipNodeChoice& request, ResEquipNodeChoice& reply) {
    UserEquipItem* ring = call.player.equipItem(request.equipSn);
    if (!ring) return NOT_FOUND_EQUIP_ITEM;
    const JItem_EquipData& row = rowOf(call, *ring);
    const auto* node = call.tables.find<T::JEquipNodeMap>(request.nodeId);
    if (!node || node->NodeType != row.NodeType) return INVALID_NODE_TYPE;

    std::vector<const JEquipNodeMapData*> map;
    // nodeStateOf judges a node in the context of its map, so the nodes sharing the ring's
    // NodeType are gathered first.
    for (const JEquipNodeMapData& other : call.tables.rows<T::JEquipNodeMap>())
        if (other.NodeType == row.NodeType) map.push_back(&other);
    // A node map that does not decode counts as having no node opened.
    std::vector<bool> opened = GameCommon::FromBase64String(ring->nodeMap).value_or(std::vector<bool>());
    // Pads a shorter list with closed nodes, so that a ring with an empty map can be read and
    // written by index.
    opened.resize(kMostNodes);
    // Numbers are shifted down by one to reach their bit, and at throws for a number outside 1 to
    // 128.
    const auto state = nodeStateOf(*node, map, row, [&](int number) { return opened.at(number - 1); });
    if (state == eEquipNodeMapNodeState::COMPLETE) return ALREADY_CHOICE_NODE;
    if (state == eEquipNodeMapNodeState::CLOSE) return INVALID_NODE_TYPE;

    opened[node->Num - 1] = true;
    ring->nodeMap = GameCommon::ToBase64String(opened);
    reply.equipSn = ring->sn;
    reply.nodeId = node->Id;
    return payWithMaterials(call, *node, kGold, node->GoldCost, reply.updateGoods, reply);
}

// The ring keeps its serial, its options and its nodes.
ResponseResult upgrade(Call& call, const ReqEquipUpgrade& request, ResEquipUpgrade& reply) {
    // The material goes first because its removal would void the ring pointer. If both serials are
    // the same, the ring is then not found.
    UserEquipItem material;
    if (const ResponseResult used = useUp(call, request.materialSn, material); used != OK) return used;
    UserEquipItem* ring = call.player.equipItem(request.equipSn);
    if (!ring) return NOT_FOUND_EQUIP_ITEM;
    // UpgradeId leads to the price row, and the Id of that row doubles as the item id that the
    // ring takes on.
    const auto* price = call.tables.find<T::JEquipUpgrade>(rowOf(call, *ring).UpgradeId);
    if (!price) return CAN_NOT_BE_UPGRADE_EQUIP_ITEM;
    if (!exists(call, price->Id)) return TABLE_ERROR;
    if (!engine::contains(price->NeedEquipItem, material.itemId)) return NOT_ENOUGH_MATERIAL;
    ring->itemId = price->Id;
    reply.delEquipItemSn = material.sn;
    reply.updateEquipItem = *ring;
    return payWithMaterials(call, *price, kGold, price->GoldCost, reply.updateGoods, reply);
}

}  // namespace

void addEquipmentGrowthOperations(Operations& operations) {
    operations.add<Protocol::EquipItemLevelUp>(levelUp);
    operations.add<Protocol::EquipItemReinforce>(reinforce);
    operations.add<Protocol::EquipItemProduction>(produce);
    operations.add<Protocol::EquipItemCompose>(compose);
    operations.add<Protocol::EquipNodeChoice>(openNode);
    operations.add<Protocol::EquipUpgrade>(upgrade);
}

}  // namespace server
