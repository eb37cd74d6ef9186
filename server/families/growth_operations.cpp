/*
 * These handlers spend a player's goods and other characters to make one character stronger, and
 * register themselves at the end for dispatch by protocol. They share one pattern: find the
 * character, check the conditions, take the materials and the price, change the character, then
 * copy it or its new values into the reply. Raising the grade, breaking the limit and awakening
 * need a character at its level cap and drop its experience back to the start of the level. Steps
 * that use up other characters look their own character up again afterwards. The skill handlers
 * work through one table of member pointers, so that raising and resetting agree on fields and
 * prices.
 */
#include "engine/base/lists.h"
#include "game/net/protocol/character_operations.h"
#include "game/tables/growth_rules.h"
#include "game/tables/shop_records.h"
#include "server/rules/characters.h"
#include "server/rules/global_buffs.h"
#include "server/rules/goods.h"
#include "server/rules/rewards.h"
#include "server/rules/rows.h"

namespace server {

namespace {

using enum ResponseResult;

constexpr int kSkillPoints = static_cast<int>(GoodsId::SKILL_POINT);

// A character whose id has no row gets a blank one. The reference is to table data and not to the
// player, so it stays usable after characters have been removed.
const JCharacterData& rowOf(Call& call, const UserCharacter& character) {
    return orBlank(call.tables.find<T::JCharacter>(character.characterId));
}

// The cap comes from the row and from the character's own state, so it has to be asked again after
// either has changed.
bool isAtCap(Call& call, const UserCharacter& character) {
    return character.level >= levelCapOf(rowOf(call, character), character);
}

// Experience beyond the highest level is lost, and the next grade counts by other rows.
void beginLevel(Call& call, UserCharacter& character) {
    // The experience is built up again from zero out of the steps that expSteps gives for the
    // current row and level. The row is found by characterId, so a new id has to be set before
    // this is called.
    character.exp = 0;
    for (const JCharacterExpData& step : expSteps(call.tables, rowOf(call, character), character.level))
        character.exp += step.RequireExp;
}

// By the table's row, whatever the request says that it costs.
template <class Price, class Reply>
ResponseResult payStep(Call& call, const Price& price, const ProductAmounts& items, BuffType discount, Reply& reply) {
    // Only a price in gold is lowered by the discount. A price in other goods is charged in full.
    const int cost = price.GoodsId == kGold ? lowered(call, price.GoodsCost, discount) : price.GoodsCost;
    // The goods go first, so a purse that is too small ends the step before payMaterials is
    // reached.
    if (const ResponseResult paid = pay(call, price.GoodsId, cost, reply.updateGoods); paid != OK) return paid;
    return payMaterials(call, items, reply.updateSubItemList, reply.delSubItemList);
}

// Takes a character from the player, which voids all pointers to the others.
ResponseResult useUp(Player& player, int64_t sn, UserCharacter& material) {
    const UserCharacter* owned = player.character(sn);
    if (!owned) return NOT_FOUND_CHARACTER;
    // Equipment points at its wearer by serial number, so a character that still wears something
    // is refused. Otherwise the items would name a character who is gone.
    if (findBy(player.equipment, &UserEquipItem::equipCharacterSn, sn)) return IS_EQUIPPED;
    // The copy has to be made before dismiss, which voids the owned pointer. Callers read the id
    // and experience of the material from this copy.
    material = *owned;
    return dismiss(player, sn);
}

// The materials are removed one by one while their experience and gold cost are added up. The gold
// is then paid in one sum and the experience given at the end.
ResponseResult levelUp(Call& call, const ReqCharacterLevelUp& request, ResCharacterLevelUp& reply) {
    const std::vector<int64_t>& serials = request.materialSnList;
    UserCharacter* character = call.player.character(request.characterSn);
    if (!character) return NOT_FOUND_CHARACTER;
    if (isAtCap(call, *character)) return ALREADY_MAX_LEVEL;
    // The character cannot be its own material: the loop would remove it, and the second lookup
    // below would find nothing.
    if (serials.empty() || engine::contains(serials, character->sn)) return NOT_ENOUGH_MATERIAL;
    if (std::ssize(serials) > kMostLevelUpMaterials) return TOO_MANY_MATERIAL_CHARACTER;

    // The row is kept across the loop because it lies in the tables. The character pointer does
    // not survive the loop.
    const JCharacterData& row = rowOf(call, *character);
    const auto& rules = globalRules(call.tables);
    int64_t exp = 0;
    int gold = 0;
    for (const int64_t sn : serials) {
        UserCharacter material;
        // A serial number that is listed twice fails the second time with NOT_FOUND_CHARACTER,
        // because the first pass has removed that character.
        if (const ResponseResult taken = useUp(call.player, sn, material); taken != OK) return taken;
        const JCharacterData& materialRow = rowOf(call, material);
        if (materialRow.IsTranscendUp) return INVALID_ITEM_TYPE;
        exp += materialExp(rules, materialRow, material.exp, row);
        gold += materialRow.LevelupGoldCost;
    }
    // The discount is applied once to the whole sum and not to each material, so any rounding
    // happens once.
    gold = lowered(call, gold, BuffType::Gold_Reduce_Character_LevelUp);
    if (const ResponseResult paid = pay(call, kGold, gold, reply.updateGoodsList); paid != OK) return paid;

    // Each useUp has voided the earlier pointer, so the character is looked up again before it is
    // changed.
    character = call.player.character(request.characterSn);
    giveCharacterExp(call, *character, exp);
    // The cap is asked after the experience was given. A character that has just reached it keeps
    // what the level begins with and no surplus.
    if (isAtCap(call, *character)) beginLevel(call, *character);
    call.did("Character_Count_LevelUp");
    reply.delCharacterList = serials;
    reply.updateCharacter = *character;
    return OK;
}

// A new grade is a different character id: the row's UpgradeId replaces characterId, while the
// serial number and the level stay as they are.
ResponseResult raiseGrade(Call& call, const ReqCharacterUpgrade& request, ResCharacterUpgrade& reply) {
    UserCharacter* character = call.player.character(request.characterSn);
    if (!character) return NOT_FOUND_CHARACTER;
    const JCharacterData& row = rowOf(call, *character);
    // An UpgradeId of 0 marks the last grade.
    if (row.UpgradeId == 0) return MAX_GRADE_CHARACTER;
    if (!isAtCap(call, *character)) return NOT_ENOUGH_CHARACTER_LEVEL;
    const auto* price = firstRow<T::JCharacterUpGrade>(call.tables, [&](const auto& step) {
        return step.Rarity == row.Rarity && step.Grade == row.Grade && step.ElementalType == row.ElementalType;
    });
    // The row of the next grade is checked before anything is paid, so that the character cannot
    // end up with an id that the tables do not know.
    if (!price || !call.tables.find<T::JCharacter>(row.UpgradeId)) return TABLE_ERROR;
    const ResponseResult paid =
        payStep(call, *price, materialsOf(*price), BuffType::Gold_Reduce_Character_Grade, reply);
    if (paid != OK) return paid;

    // The id changes first because beginLevel counts by the row of the new id. The local row still
    // refers to the old grade, so row.UpgradeId remains the new id in the lines below.
    character->characterId = row.UpgradeId;
    beginLevel(call, *character);
    engine::addOnce(call.player.collected, row.UpgradeId);
    call.did("Character_Count_GradeUp");
    reply.updateCharacter = *character;
    return OK;
}

// Uses up one fitting character to raise transcendGrade by one. The price row is chosen by the
// grade that is to be reached and not by the present one.
ResponseResult breakLimit(Call& call, const ReqCharacterTranscend& request, ResCharacterTranscend& reply) {
    UserCharacter* character = call.player.character(request.characterSn);
    if (!character) return NOT_FOUND_CHARACTER;
    const JCharacterData& row = rowOf(call, *character);
    // With transcendGrade 2 and MaxTranscendGrade 3, next is 3 and is allowed. From 3 it would be
    // 4, which is refused.
    const int next = character->transcendGrade + 1;
    if (row.Grade < kTopGrade) return NOT_ENOUGH_CHARACTER_GRADE;
    if (next > row.MaxTranscendGrade) return MAX_TRANSCEND_GRADE;
    if (!isAtCap(call, *character)) return NOT_ENOUGH_CHARACTER_LEVEL;
    const auto* price = firstRow<T::JCharacterTranscendUp>(call.tables, [&](const auto& step) {
        return step.Rarity == row.Rarity && step.TranscendGrade == next && step.ElementalType == row.ElementalType;
    });
    if (!price) return TRANSCEND_TABLE_ERROR;

    // Without this check useUp could remove the very character that is to be improved, and the
    // lookup after the payment would give null.
    if (request.materialSn == request.characterSn) return NOT_ENOUGH_MATERIAL;
    UserCharacter material;
    if (const ResponseResult taken = useUp(call.player, request.materialSn, material); taken != OK) return taken;
    // The test reads the copy that useUp filled in, as the material itself has left the player by
    // now.
    if (!fitsLimitBreak(rowOf(call, material), row)) return INVALID_PERSONAL_ID;
    const ResponseResult paid =
        payStep(call, *price, materialsOf(*price), BuffType::Gold_Reduce_Character_Transcend, reply);
    if (paid != OK) return paid;

    // Looked up again because useUp voided the pointer. It is still there, since the material had
    // another serial number.
    character = call.player.character(request.characterSn);
    character->transcendGrade = next;
    beginLevel(call, *character);
    call.did("Character_Count_Transcendental");
    reply.delCharacterSn = request.materialSn;
    reply.updateCharacter = *character;
    return OK;
}

// Fills one awakening slot. The character must have reached its highest transcendGrade and its
// level cap, and the slot must still be free.
ResponseResult awaken(Call& call, const ReqCharacterAwaken& request, ResCharacterAwaken& reply) {
    UserCharacter* character = call.player.character(request.characterSn);
    if (!character) return NOT_FOUND_CHARACTER;
    const JCharacterData& row = rowOf(call, *character);
    const auto* slot = firstRow<T::JCharacterAwaken>(call.tables, [&](const auto& step) {
        return step.Rarity == row.Rarity && step.AttributeType == row.AttributeType &&
               step.ElementalType == row.ElementalType && step.AwakenSlot == request.awakenSlot;
    });
    // Slots count from 1 to MaxAwakenGrade. The write into the list below relies on this range.
    if (!slot || request.awakenSlot < 1 || request.awakenSlot > row.MaxAwakenGrade)
        return INVALID_CHARACTER_AWAKEN_SLOT;
    // The list holds the ids of slot rows, so finding this row's id means that the slot is already
    // filled.
    if (engine::contains(character->awaken, slot->Id)) return INVALID_CHARACTER_AWAKEN_SLOT;
    if (character->transcendGrade < row.MaxTranscendGrade) return NOT_ENOUGH_TRANSCEND_GRADE;
    if (!isAtCap(call, *character)) return NOT_ENOUGH_CHARACTER_LEVEL;
    const ResponseResult paid =
        payStep(call, *slot, awakeningMaterials(*slot, row), BuffType::Gold_Reduce_Character_Transcend, reply);
    if (paid != OK) return paid;

    // The list gets one place for each slot, so that slots can be filled in any order. With a
    // MaxAwakenGrade of 5, slot 3 is written to index 2 and the places not yet filled hold their
    // default value.
    character->awaken.resize(row.MaxAwakenGrade);
    character->awaken[request.awakenSlot - 1] = slot->Id;
    beginLevel(call, *character);
    reply.updateCharacter = *character;
    return OK;
}

// Ties the skill type of a request to the level field it changes, the ladder that prices it and
// the level it starts from. raiseSkill and resetSkills both go by these entries.
struct Skill {
    int type;  // an eSkillType
    int UserCharacter::*level;
    SkillLadder SkillLadders::*ladder;
    // A reset goes back to this level, and a skill above it counts as raised. One entry of the
    // table starts at 0, the others at 1.
    int firstLevel;
};
constexpr Skill kSkills[] = {{1, &UserCharacter::offenceSkillLevel, &SkillLadders::special, 1},
                             {7, &UserCharacter::powerShootLevel, &SkillLadders::power, 1},
                             {2, &UserCharacter::defenceSkillLevel, &SkillLadders::defence, 1},
                             {3, &UserCharacter::transcendSkillLevel, &SkillLadders::transcend, 0}};

// One row is chosen by rarity alone, the other also by transcendGrade, so the second may change
// after a limit break. Levels play no part in the choice. Where no row fits, a blank one is used.
SkillLadders laddersOf(Call& call, const UserCharacter& character) {
    const int rarity = rowOf(call, character).Rarity;
    const auto isOwn = [&](const auto& row) { return row.Rarity == rarity; };
    const auto isOwnGrade = [&](const auto& row) { return isOwn(row) && row.Transcend == character.transcendGrade; };
    return {orBlank(firstRow<T::JSkill_GrowInfo>(call.tables, isOwn)),
            orBlank(firstRow<T::JSkill_TranscendGrowInfo>(call.tables, isOwnGrade))};
}

ResponseResult raiseSkill(Call& call, const ReqCharacterSkillReinforce& request, ResCharacterSkillReinforce& reply) {
    UserCharacter* character = call.player.character(request.characterSn);
    if (!character) return NOT_FOUND_CHARACTER;
    const auto skill = std::ranges::find(kSkills, request.skillType, &Skill::type);
    if (skill == std::end(kSkills)) return INVALID_SKILL_TYPE;
    // This is a reference into the character, so the increment after the payment changes the
    // player's own data.
    int& level = character->*skill->level;
    // No price means that the ladder has no step beyond this level, which is answered as
    // MAX_SKILL.
    const std::optional<int> price = (laddersOf(call, *character).*skill->ladder).priceAt(level);
    if (!price) return MAX_SKILL;
    if (const ResponseResult paid = pay(call, kSkillPoints, *price, reply.updateGoods); paid != OK) return paid;

    ++level;
    call.did("Character_Count_SkillUp");
    reply.characterSn = character->sn;
    reply.offenceSkillLevel = character->offenceSkillLevel;
    reply.powerShootLevel = character->powerShootLevel;
    reply.defenceSkillLevel = character->defenceSkillLevel;
    reply.trenscendSkillLevel = character->transcendSkillLevel;
    return OK;
}

// Puts all skills back to their first levels, takes gems for it and gives skill points back. One
// number, worked out by skillRefund from what was spent, serves as both the price and the refund.
ResponseResult resetSkills(Call& call, const ReqCharacterSkillInitialization& request,
                           ResCharacterSkillInitialization& reply) {
    UserCharacter* character = call.player.character(request.characterSn);
    if (!character) return NOT_FOUND_CHARACTER;
    // A reset with nothing raised is refused before anything is charged.
    if (std::ranges::none_of(kSkills, [&](const Skill& skill) { return character->*skill.level > skill.firstLevel; }))
        return INVALID_SKILL_LEVEL;

    const SkillLadders ladders = laddersOf(call, *character);
    int spent = 0;
    // The exchange sets the first level and hands the old one to spentUpTo. A skill at level 4
    // that starts at 1 becomes 1, while spentUpTo is asked about 4.
    for (const Skill& skill : kSkills)
        spent += (ladders.*skill.ladder).spentUpTo(std::exchange(character->*skill.level, skill.firstLevel));
    const int refund = skillRefund(spent);
    const ResponseResult paid = pay(call, static_cast<int>(GoodsId::BLUE_GEM), refund, reply.updateGoods);
    if (paid != OK) return paid;
    RewardDatabase given;
    give(call, {ProductType::GOODS, kSkillPoints, refund}, given);
    // give writes to a local bundle that is not sent, so the new amount of skill points is put
    // into the reply here, beside the gems.
    report(call.player.purse(kSkillPoints), reply.updateGoods);
    return OK;
}

}  // namespace

void addGrowthOperations(Operations& operations) {
    operations.add<Protocol::CharacterLevelUp>(levelUp);
    operations.add<Protocol::CharacterUpgrade>(raiseGrade);
    operations.add<Protocol::CharacterTrencend>(breakLimit);
    operations.add<Protocol::CharacterAwaken>(awaken);
    operations.add<Protocol::CharacterSkillReinforce>(raiseSkill);
    operations.add<Protocol::CharacterSkillInitialization>(resetSkills);
}

}  // namespace server
