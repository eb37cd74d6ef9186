/*
 * Makes the account that a new player starts with, and a repeatable cast of sample players. Each
 * sample begins as a new player; the veteran then gets nearly everything the tables offer, and the
 * rivals get random teams that grow stronger down the list of names. Serials follow the order of
 * creation, so a sample's place in the vector is its serial less kFirstSampleSerial. Friendships
 * and clubs come last, because they link players by position from the end of the finished vector
 * and copy the league teams made before.
 */
#include "server/players/sample_players.h"

#include "game/net/protocol/game_common.h"
#include "game/net/protocol/stage_records.h"
#include "game/tables/character_records.h"
#include "game/tables/item_records.h"
#include "game/tables/settings_records.h"
#include "game/tables/shop_records.h"
#include "game/tables/stage_records.h"
#include "server/rules/clubs.h"
#include "server/rules/leagues.h"
#include "server/rules/rewards.h"
#include "server/rules/rows.h"
#include "server/rules/slots.h"

namespace server {

namespace {

constexpr int kFirstGold = 10000;
constexpr int kFirstGems = 1000;
constexpr int kVeteranPower = 18031;  // as the veteran's client works it out
constexpr int kVeteranScore = 1290;   // one win below a promotion
constexpr size_t kTeamSize = 5;
constexpr int kWeakest = 3;     // the lowest level of a rival
constexpr int kTeamAhead = 10;  // a team is so many levels ahead of its account

// The order sets the strength, from level 3 for the first name to 55 for the last of the 36, and
// also the serials, from 900003 on. foundClubs needs at least 34 names, or the two applicants
// would already be in a club.
constexpr const char* kOthers[] = {
    "Comets",  "RedFoxes",  "Marigold",  "Thunder",   "Owlets",   "SeaBreeze", "Pepper",  "Granite",  "Juniper",
    "Rockets", "Dandelion", "NightOwls", "Tangerine", "Blizzard", "Acorns",    "Firefly", "Harbour",  "Mustang",
    "Pebbles", "Saffron",   "Tornado",   "Walnut",    "Zephyr",   "Bramble",   "Cinder",  "Dolphins", "Ember",
    "Falcons", "Glacier",   "Hazel",     "IronOaks",  "Jackdaws", "Kestrel",   "Lantern", "Meteors",  "Nutmeg"};

// Missing members become 0 and those beyond the fifth are dropped. Teams are numbered from 1, and
// the last field repeats the first serial.
void addTeam(Player& player, std::vector<int64_t> serials) {
    serials.resize(kTeamSize);
    const int number = static_cast<int>(player.teams.size()) + 1;
    player.teams.push_back({number, serials[0], serials[1], serials[2], serials[3], serials[4], serials[0]});
}

// Adds up the experience of all rows up to the level, so the table must be in ascending order. It
// adds to what the player already has; a second call would count the lower rows twice.
void reachLevel(Call& call, int level) {
    for (const JAccountInfoData& row : call.tables.rows<T::JAccountInfo>()) {
        if (row.CurrentLv > level) break;
        ResUserInfo& info = call.player.info;
        info.exp += row.RequireExp;
        info.level = row.CurrentLv;
        info.maxShoes = row.MaxShoes;
        info.maxFriend = row.MaxFriend;
    }
}

// Gives the character as a reward and then raises it with the summed experience of its rarity and
// grade. A level above the row's MaxLv is cut to that. The result is the serial number that
// addTeam takes.
int64_t addCharacter(Call& call, const JCharacterData& row, int level) {
    RewardDatabase given;
    give(call, {ProductType::CHARACTER, row.Id, 1}, given);
    UserCharacter& character = call.player.characters.back();
    character.isLock = false;
    int64_t exp = 0;
    for (const JCharacterExpData& step : call.tables.rows<T::JCharacterExp>())
        if (step.Rarity == row.Rarity && step.Grade == row.Grade && step.CurrentLv <= std::min(level, row.MaxLv))
            exp += step.RequireExp;
    return giveCharacterExp(call, character, exp).sn;
}

// For each person who can play, the rows from the lowest grade to the highest.
std::vector<std::vector<const JCharacterData*>> persons(Tables& tables) {
    std::map<int, std::vector<const JCharacterData*>> byPerson;
    // Below grade 5 a row needs an upgrade to count; from grade 5 on it needs a lower row of the
    // same person already taken. So the table has to list lower grades first. No list comes out
    // empty, which lets callers use front and back freely, and the map keeps the persons in the
    // same order each time.
    for (const JCharacterData& row : tables.rows<T::JCharacter>())
        if (row.Grade < 5 ? row.UpgradeId != 0 : byPerson.contains(row.CharPersonId))
            byPerson[row.CharPersonId].push_back(&row);
    std::vector<std::vector<const JCharacterData*>> all;
    for (auto& [person, grades] : byPerson) all.push_back(std::move(grades));
    return all;
}

// An estimate: only a client can work out a team's power.
int powerAt(int teamLevel) { return 3000 + 110 * teamLevel + 3 * teamLevel * teamLevel / 2; }

// A team of five persons, the stronger the higher the level. The league's newcomers meet the weakest first.
void makeRival(Call& call, int level) {
    reachLevel(call, level);
    const int teamLevel = level + kTeamAhead;
    auto left = persons(call.tables);
    std::vector<int64_t> team;
    // The starting characters and their team go, so that the new team gets number 1.
    call.player.characters.clear();
    call.player.teams.clear();
    while (team.size() < kTeamSize && !left.empty()) {
        const auto person = left.begin() + call.random.whole(0, static_cast<int>(left.size()));
        // The grade rises by one for every twelve team levels: the weakest rival, at team level
        // 13, gets the second row, and the strongest, at 65, would get the sixth but takes the
        // person's last if there are fewer.
        team.push_back(addCharacter(call, *(*person)[std::min<size_t>(teamLevel / 12, person->size() - 1)], teamLevel));
        // Nobody can be drawn twice for one team.
        left.erase(person);
    }
    if (team.empty()) return;
    call.player.characters.front().isMain = true;
    addTeam(call.player, team);
    // Scores run from 1000 at level 3 to 2300 at level 55.
    joinLeague(call, 1000 + (level - kWeakest) * 25);
    // Team level 13 gives 3000 + 1430 + 253 = 4683, and team level 65 gives 16487, still below the
    // veteran's.
    call.player.leagueTeam.battlePower = powerAt(teamLevel);
    call.player.athletic = {
        .eventId = 1, .bestDamage = 47 * level * level, .leaderId = call.player.characters.front().characterId};
}

// Each person three times: at the top, ready for the next grade, and as found; and some to feed the others with.
void giveVeteranCharacters(Call& call) {
    call.player.characters.clear();
    call.player.teams.clear();
    auto all = persons(call.tables);
    // The rarest come first, and equals keep their order, so the teams made from the front are the
    // same on each run.
    std::ranges::stable_sort(all, std::greater(), [](const auto& grades) { return grades.front()->Rarity; });
    std::vector<int64_t> best;
    // These have to be added before the others: the first character of all becomes the main one
    // below, and should be one of the best.
    for (const auto& grades : all) best.push_back(addCharacter(call, *grades.back(), grades.back()->MaxLv));
    for (const auto& grades : all) addCharacter(call, *grades.front(), grades.front()->MaxLv);
    for (const auto& grades : all) addCharacter(call, *grades.front(), 1);
    // Whoever is not among the persons above has no use in a team here and comes in three copies
    // at level 1.
    for (const JCharacterData& row : call.tables.rows<T::JCharacter>())
        if (std::ranges::none_of(all,
                                 [&](const auto& grades) { return grades.front()->CharPersonId == row.CharPersonId; }))
            for (int copy = 0; copy < 3; ++copy) addCharacter(call, row, 1);
    // Makes up to two full teams from the best: twelve persons give two, seven give one, and four
    // give none.
    for (size_t first = 0; first + kTeamSize <= std::min(best.size(), 2 * kTeamSize); first += kTeamSize)
        addTeam(call.player, {best.begin() + first, best.begin() + first + kTeamSize});
    if (!best.empty()) call.player.characters.front().isMain = true;
}

void makeVeteran(Call& call) {
    Player& player = call.player;
    reachLevel(call, 50);
    player.info.characterSlotExpandCount = player.info.inventorySlotExpandCount = 14;
    giveVeteranCharacters(call);
    joinLeague(call, kVeteranScore);
    call.player.leagueTeam.battlePower = kVeteranPower;
    for (const int ticket : {101, 101, 201, 301, 401, 102, 202, 103, 303, 404, 105, 205, 306})
        issueTicket(call, ticket);
    player.marks.insert(player.marks.end(), {2, 3});
    player.draws.mileage = {{.gatchaGroupId = 1, .mileageCount = 25}};
    // Every kind of goods gets 5000 first; the list after it then overwrites the ones that need
    // another amount, so the two must stay in this order.
    for (const JGoodsData& goods : call.tables.rows<T::JGoods>()) player.purse(goods.Id).goodsCount = 5000;
    for (const auto& [goods, count] : {std::pair{GoodsId::GOLD, 5'000'000},
                                       {GoodsId::BLUE_GEM, 20'000},
                                       {GoodsId::FREE_BLUE_GEM, 30'000},
                                       {GoodsId::SHOES, 500},
                                       {GoodsId::WEEKLY_TICKET, 10},
                                       {GoodsId::TOWER_TICKET, 10},
                                       {GoodsId::FREE_CHALLENGE_TICKET, 3},
                                       {GoodsId::LEAGUE_TICKET, 10}})
        player.purse(static_cast<int>(goods)).goodsCount = count;
    RewardDatabase given;
    for (const JItem_EquipData& item : call.tables.rows<T::JItem_Equip>())
        give(call, {ProductType::EQUIP_ITEM, item.Id, 2}, given);
    for (const JItem_SubData& item : call.tables.rows<T::JItem_Sub>())
        give(call, {ProductType::SUB_ITEM, item.Id, 200}, given);
    for (const JStoryStageData& stage : call.tables.rows<T::JStoryStage>())
        player.stages.push_back({stage.Id, {1, 1, 1}});
    for (const JTimePackage& offer : call.tables.rows<T::JTimePackage>())
        player.shop.offers.push_back({offer.Id, call.now});
}

void giveVeteranMail(Call& call) {
    for (const auto& [goods, count] :
         {std::pair{GoodsId::GOLD, 5000}, {GoodsId::FREE_BLUE_GEM, 50}, {GoodsId::SHOES, 20}})
        mail(call, ActionType::GM_COMMAND, "GM_COMMAND", {ProductType::GOODS, static_cast<int>(goods), count});
    // Only the last of the three letters, the one with shoes, is made to run out, five hours from
    // now.
    call.player.mailbox.waiting.back().expireTime = call.now + 5 * engine::oneHour.count;
}

// The last of the others are the veteran's friends, and those before them have asked to be.
void befriend(Player& veteran, std::vector<Player>& players) {
    constexpr int kFriends = 4, kRequests = 3;
    // Walks backwards from the strongest: 900038 to 900035 become friends, entered on both sides,
    // and 900034 to 900032 are entered as requests with the veteran alone. At least seven others
    // are needed.
    auto other = players.rbegin();
    for (int i = 0; i < kFriends; ++i, ++other) {
        veteran.friends.list.push_back({.serial = other->serial});
        other->friends.list.push_back({.serial = veteran.serial});
    }
    for (int i = 0; i < kRequests; ++i, ++other) veteran.friends.requests.push_back(other->serial);
}

// Five clubs of five, strong and weak alike in each, the first of them the veteran's. The weakest of all stay without
// one, and two of those have asked the veteran.
void foundClubs(Tables& tables, std::vector<Player>& players, int64_t now) {
    using enum GuildMemberLevel;
    constexpr const char* kNames[] = {"Evergreen", "Northwind", "Sunrise", "Riverside", "Starlight"};
    constexpr const char* kIntros[] = {"We play every day, and we play fair.", "Cold hands, hard throws.",
                                       "Training begins before breakfast.", "Beginners are welcome on our bank.",
                                       "For those who play after dark."};
    constexpr GuildMemberLevel kGrades[] = {OWNER, SUB_OWNER, NORMAL, NORMAL, NORMAL};
    constexpr int kClubs = std::size(kNames), kStep = 7;  // between the strength of club mates
    constexpr int kExp = 280;                             // one mission below level 3
    Player& veteran = players[kVeteranSerial - kFirstSampleSerial];
    for (int number = 0; number < kClubs; ++number) {
        // The veteran leads club 0; the other places count from the end of the vector in steps of
        // seven. Club 0 continues with positions 6, 13, 20 and 27, while club 4 takes 3, 10, 17,
        // 24 and 31. No position comes up twice, and the four weakest, at 32 to 35, are never
        // reached.
        const auto member = [&](int place) -> Player& {
            return number + place == 0 ? veteran : players.rbegin()[place * kStep + number - 1];
        };
        Club& club = member(0).clubs.founded.emplace_back(Club{.code = std::to_string(1'000'001 + number),
                                                               .name = kNames[number],
                                                               .intro = kIntros[number],
                                                               .notice = "Set your defence before the battle!",
                                                               .joinType = number % 2 == 0,
                                                               .mark = number + 1,
                                                               .level = 2,
                                                               .exp = kExp});
        for (int place = 0; const GuildMemberLevel grade : kGrades) {
            Player& player = member(place++);
            // The place has already been raised here, so the leader joined nine days ago and the
            // last member five. The order of the grades makes the owner the first to be admitted.
            admit(tables, club, player, grade, now - (10 - place) * 24 * engine::oneHour.count);
            player.clubTeam = player.leagueTeam;
        }
    }
    Club& own = veteran.clubs.founded.front();
    // These are the two weakest rivals, 900003 and 900004, who are in no club.
    own.applicants = {kVeteranSerial + 1, kVeteranSerial + 2};
    if (!veteran.tasks.clubMissions.empty()) veteran.tasks.clubMissions.front().count = 1;
    // Relies on the members standing in the order in which they were admitted, with the deputy
    // second.
    const Player& deputy = players[own.members[1].serial - kFirstSampleSerial];
    veteran.clubs.memos = {{++veteran.clubs.lastMemo, deputy.serial, deputy.info.name, static_cast<int>(SUB_OWNER),
                            "Two players have asked to join. Shall we take them?", now - engine::oneHour.count}};
}

}  // namespace

bool answersByItself(const Call& call, int64_t serial) {
    // Rivals answer whether or not somebody plays them; the newcomer and the veteran only while
    // nobody does. Real players have lower serials and never answer by themselves.
    return playsByItself(serial) || (serial >= kFirstSampleSerial && !call.isPlayed(serial));
}

Player newPlayer(Tables& tables, int64_t serial, std::string name) {
    const auto& rules = globalRules(tables);
    Player player{.serial = serial};
    player.info.name = std::move(name);
    player.info.friendCode = GameCommon::GetFriendCode(serial);
    player.info.level = 1;
    // The mark is at least 1 even if the rules say less, and it is also the first one owned.
    player.info.teamMark = std::max(rules.DefaultTeamMark, 1);
    player.marks = {player.info.teamMark};
    player.info.maxFriend = rules.DefaultMaxFriend;
    player.info.maxShoes = rules.DefaultMaxShoes;
    player.info.selectTeam = 1;
    // The client takes totals only for goods that it has heard of.
    for (const engine::EnumMember& goods : engine::enumList<GoodsId>().members)
        if (goods.value != 0) player.purse(goods.value);
    player.purse(static_cast<int>(GoodsId::GOLD)).goodsCount = kFirstGold;
    player.purse(static_cast<int>(GoodsId::FREE_BLUE_GEM)).goodsCount = kFirstGems;
    player.purse(static_cast<int>(GoodsId::SHOES)).goodsCount = player.info.maxShoes;

    std::vector<int64_t> team;
    for (const int characterId : rules.StartCharacter) team.push_back(player.addCharacter(characterId).sn);
    // Without starting characters in the rules the account is still returned, with its purse but
    // with neither a main character nor a team.
    if (team.empty()) return player;
    player.characters.front().isMain = true;
    addTeam(player, team);
    return player;
}

// With 100 slots and 3 places to leave, it fills up to 97 pieces, all of the table's first item. A
// bag that is already fuller stays as it is, since nothing is taken out.
void crowdBag(Call& call, int placesLeft) {
    const int itemId = call.tables.rows<T::JItem_Equip>().front().Id;
    while (std::ssize(call.player.equipment) < equipmentSlots(call) - placesLeft) call.player.addEquipItem(itemId);
}

std::vector<Player> samplePlayers(Tables& tables, int64_t now) {
    // The fixed seed makes the rivals' random teams come out the same on every run.
    engine::Random random(1);
    std::vector<Player> players;
    // The returned call works on the player inside the vector. The next add may move the players
    // elsewhere, so each one has to be finished before another is added.
    const auto add = [&](std::string name) {
        const int64_t serial = kFirstSampleSerial + std::ssize(players);
        Player& player = players.emplace_back(newPlayer(tables, serial, std::move(name)));
        player.attendance.checked = now;  // no board greets them before tomorrow
        player.info.tutorialStep = tables.rows<T::JTutorial>().back().GroupId;
        return Call{player, tables, random, now};
    };
    add("Newcomer");
    Call veteran = add("Veteran");
    makeVeteran(veteran);
    giveVeteranMail(veteran);
    for (int place = 0; const char* name : kOthers) {
        Call rival = add(name);
        // Levels go 3, 4, 6, 7, 9 and so on, by three for every two names.
        makeRival(rival, kWeakest + place * 3 / 2);
        // The time away grows with the square of the place: none for the first, 700 minutes for
        // the eleventh, and almost six days for the last.
        rival.player.info.loginTime = rival.player.info.logoutTime = now - place * place * 7 * engine::oneMinute.count;
        ++place;
    }
    befriend(players[kVeteranSerial - kFirstSampleSerial], players);
    foundClubs(tables, players, now);
    return players;
}

}  // namespace server
