/*
 * Compares two copies of one account by turning each into a map from a thing, such as "team 2", to
 * a line of text about it. The two factsOf functions read different types but write through the
 * same formats and helpers, so equal accounts give equal text. accountDifferences then joins the
 * maps and reports each thing whose texts differ. A new field has to be added to the shared format
 * and to both functions, at the same place.
 */
#include "game/program/account_check.h"

#include "engine/base/format.h"
#include "game/account/models/user_character_info.h"
#include "game/account/models/user_equipment_info_data.h"
#include "game/account/models/user_invitation_info_data.h"
#include "game/account/zv_user_data.h"
#include "game/net/protocol/game_common.h"
#include "server/players/player.h"

namespace zorvane {

using engine::format;

namespace {

// Client and server write the same flags at different lengths.
std::string openNodes(std::string_view nodeMap) {
    // A map that cannot be decoded counts as one without flags, so it equals an empty one and
    // shows no open nodes.
    const std::vector<bool> flags = GameCommon::FromBase64String(nodeMap).value_or(std::vector<bool>());
    std::string numbers;
    // Only set flags are written, with numbers from 1, so unset flags at the end make no
    // difference: 1 0 1 and 1 0 1 0 0 both become "1 3 ".
    for (size_t i = 0; i < flags.size(); ++i)
        if (flags[i]) numbers += std::to_string(i + 1) + " ";
    return numbers;
}

// An account as things and what is true of them.
using Facts = std::map<std::string, std::string>;

// The arguments are matched by position alone. Both factsOf functions must pass them in this
// order, with the worn pieces from headband to belt, or equal characters would be reported as
// different.
constexpr const char* kCharacter =
    "id {0}, level {1}, exp {2}, skills {3} {4} {5} {6}, limit {7}, awakened {8}, locked {9}, captain {10}, wears {11} "
    "{12} {13} {14} {15} {16}";
constexpr const char* kEquipment = "id {0}, level {1}, exp {2}, +{3}, locked {4}, options {5}, nodes {6}, presets {7}";
constexpr const char* kRoom = "characters {0}, items {1}, tickets {2}, teams {3}, locker {4} {5}";

void addGoods(Facts& facts, GoodsId goods, int count) {
    // Zero leaves no fact, so a side that keeps an entry with none left equals a side that has no
    // entry at all.
    if (count != 0) facts[format("goods {0}", engine::enumName(goods))] = std::to_string(count);
}

void addSubItem(Facts& facts, int itemId, int count) {
    if (count != 0) facts[format("sub item {0}", itemId)] = std::to_string(count);
}

// Takes the places by value because it may sort them. With TeamOrder::Any the places 7, 0, 5
// become 0, 5, 7 and the text "5 7 led by 7" when 7 leads; with Kept it is "7 5 led by 7".
void addTeam(Facts& facts, int number, std::vector<int64_t> places, int64_t leader, TeamOrder order) {
    if (order == TeamOrder::Any) std::ranges::sort(places);
    std::string members;
    for (const int64_t serial : places)
        if (serial != 0) members += format("{0} ", serial);
    // A team without members leaves no fact, whoever its leader is, so an empty team on one side
    // equals a missing one on the other.
    if (!members.empty()) facts[format("team {0}", number)] = format("{0}led by {1}", members, leader);
}

Facts factsOf(const zvUserData& account, TeamOrder order) {
    Facts facts;
    const TeamInfoData& header = account.teamInfoData;
    facts["player"] = format("{0}, level {1}", header.Name, header.Level);
    facts["room bought"] =
        format(kRoom, header.characterSlotExpandCount, header.inventorySlotExpandCount, header.ticketSlotExpandCount,
               header.teamSlotExpandCount, header.lockerCharSlotExpandCount, header.lockerEquipSlotExpandCount);
    for (const auto& [goods, held] : header.DicGoods) addGoods(facts, goods, held.goodsCount);
    for (const UserCharacterPtr& one : account.GetUserCharacterList()) {
        const auto wears = [&](PARTS part) { return one->GetUserEquipmentInfoSn(part); };
        // The serial is in the key and the rest in the text, so a character that differs is
        // reported once with both versions, not as one lost and one gained.
        facts[format("character {0}", one->Sn)] =
            format(kCharacter, one->CharacterId, one->Level, one->TotalExp, one->SpecialSkillLevel,
                   one->PowerSkillLevel, one->DefenceSkillLevel, one->TranscendSkillLevel, one->TranscendGrade,
                   one->GetAwakenGrade(), one->IsLock, one->IsMain, wears(PARTS::HAIRBAND), wears(PARTS::ARMOR),
                   wears(PARTS::SHOES), wears(PARTS::GLOVES), wears(PARTS::RING), wears(PARTS::WAISTBAND));
    }
    for (const UserEquipmentPtr& one : account.GetUserEquipmentItemList())
        facts[format("equipment {0}", one->Sn)] =
            format(kEquipment, one->ItemId, one->level, one->exp, one->reinforceValue, one->IsLock, one->equipOptionId,
                   openNodes(one->nodeMap), one->presetCount);
    for (const UserInvitationPtr& one : account.GetUserInvitationList())
        facts[format("ticket {0}", one->ticketSn)] = std::to_string(one->ticketId);
    for (const UserItemPtr& one : account.GetUserItemList()) addSubItem(facts, one->ItemId, one->Count);
    for (const TeamPtr& team : account.UserCharacterTeamInfoList())
        addTeam(facts, team->TeamNo, team->m_PlaceSnNo(), team->LeaderSn, order);
    return facts;
}

Facts factsOf(const server::Player& player, TeamOrder order) {
    Facts facts;
    const ResUserInfo& info = player.info;
    facts["player"] = format("{0}, level {1}", info.name, info.level);
    facts["room bought"] =
        format(kRoom, info.characterSlotExpandCount, info.inventorySlotExpandCount, info.ticketSlotExpandCount,
               info.teamslotExpandCount, info.characterLockerSlotExpandCount, info.equipLockerSlotExpandCount);
    for (const UserGoods& held : player.goods) addGoods(facts, static_cast<GoodsId>(held.goodsId), held.goodsCount);
    // The server keeps awakenings as a list where zero is an empty place, while the client has a
    // grade. Size minus zeros gives the same number: 3, 0, 2, 0 counts as 2.
    for (const UserCharacter& one : player.characters)
        facts[format("character {0}", one.sn)] =
            format(kCharacter, one.characterId, one.level, one.exp, one.offenceSkillLevel, one.powerShootLevel,
                   one.defenceSkillLevel, one.transcendSkillLevel, one.transcendGrade,
                   std::ssize(one.awaken) - std::ranges::count(one.awaken, 0), one.isLock, one.isMain, one.headbandSn,
                   one.armorSn, one.shoesSn, one.gloveSn, one.ringSn, one.beltSn);
    for (const UserEquipItem& one : player.equipment)
        facts[format("equipment {0}", one.sn)] =
            format(kEquipment, one.itemId, one.level, one.exp, one.reinforceValue, one.isLock, one.equipOptionId,
                   openNodes(one.nodeMap), one.preSetCount);
    for (const AwayGameTicket& one : player.tickets)
        facts[format("ticket {0}", one.ticketSn)] = std::to_string(one.ticketId);
    for (const UserSubItem& one : player.subItems) addSubItem(facts, one.itemId, one.itemCount);
    for (const UserTeam& team : player.teams) addTeam(facts, team.teamNo, placesOf(team), team.leaderSn, order);
    return facts;
}

}  // namespace

std::vector<std::string> accountDifferences(const zvUserData& client, const server::Player& kept, TeamOrder order) {
    // The client's text is first and the server's second. A thing that only one side has keeps an
    // empty text for the other, so it is reported with empty brackets there.
    std::map<std::string, std::pair<std::string, std::string>> both;
    for (const auto& [thing, fact] : factsOf(client, order)) both[thing].first = fact;
    for (const auto& [thing, fact] : factsOf(kept, order)) both[thing].second = fact;
    std::vector<std::string> differences;
    // The map sorts its keys as text, so "character 10" comes before "character 9"; the order of
    // the report is the same on each run.
    for (const auto& [thing, facts] : both)
        if (facts.first != facts.second)
            differences.push_back(
                format("{0}: the client has [{1}], the server [{2}]", thing, facts.first, facts.second));
    return differences;
}

}  // namespace zorvane
