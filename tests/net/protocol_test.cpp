/*
 * Checks the wire format of the game's requests and replies without a network. Requests are built
 * through the Operation of their protocol id and compared as whole JSON strings, so the order of
 * members counts as much as their values. Replies go the other way, from JSON text through
 * received() into records, with keys left out, null, unknown or in another case. The tests share
 * the global sessionToken, which new requests copy, and expect it to be unset when they begin. The
 * last two cover the text forms of codes and flags in GameCommon.
 */
#include <gtest/gtest.h>

#include "engine/base/json.h"
#include "game/net/protocol/enums.h"
#include "game/net/protocol/game_common.h"
#include "game/net/protocol/operations.h"
#include "game/net/unused_records.h"

using namespace zorvane;

namespace {

// Going through Operation makes the tests depend on the pairing of protocol id and record too, and
// not just on the record's own members.
template <Protocol id>
using Request = typename Operation<id>::Request;
template <Protocol id>
using Response = typename Operation<id>::Response;

// Parses a reply the tolerant way, ignoring the case of keys. A body that cannot be read fails the
// test with the parser's reason, and a default record is returned so that the caller's remaining
// checks can run without touching an empty optional.
template <class Record>
Record received(std::string_view body) {
    std::string why;
    auto record = engine::fromJson<Record>(body, engine::Keys::IgnoreCase, &why);
    EXPECT_TRUE(record) << body << ": " << why;
    return record.value_or(Record());
}

}  // namespace

TEST(Protocol, namesAndNumbersBelongTogether) {
    EXPECT_EQ(engine::enumName(Protocol::ChracterLock), "ChracterLock");
    EXPECT_EQ(engine::enumName(ResponseResult{2400}), "MAINLEAGUE_NOT_OPEN");
    // The sizes are pinned, so adding or removing an enumerator means changing the number here as
    // well.
    EXPECT_EQ(engine::enumList<Protocol>().members.size(), 277u);
    EXPECT_EQ(engine::enumList<ResponseResult>().members.size(), 262u);
}

// What a request sends when its sender set nothing.
TEST(Protocol, newRequestsCarryTheirCreationValues) {
    // The left side owns its string because toJson() returns a temporary; the right side may be a
    // view since it points at literals. The userToken is null in these bodies because sessionToken
    // is unset while the requests are made.
    const auto bodies = std::to_array<std::pair<std::string, std::string_view>>({
        {engine::toJson(Request<Protocol::UserInfo>()), R"({"userToken":null})"},
        {engine::toJson(Request<Protocol::CheckVersion>()), R"({"userToken":null,"protocolVersion":""})"},
        {engine::toJson(Request<Protocol::AccountLogin>()), R"({"userToken":null,"userKey":"","deviceId":""})"},
        {engine::toJson(Request<Protocol::RewardGuide>()),
         R"({"userToken":null,"guideLevelId":1,"day":1,"guideMissionId":0})"},
        {engine::toJson(Request<Protocol::CharacterUpgrade>()),
         R"({"userToken":null,"characterSn":0,"goodsList":{"goodsId":0,"goodsCount":0,"lastUpdateTime":0},)"
         R"("subItemList":[]})"},
        {engine::toJson(Request<Protocol::SaveDropLockOption>()),
         R"({"userToken":null,"characterLock":true,"equipLock":true})"},
        {engine::toJson(Request<Protocol::CombineItem>()), R"({"userToken":null,"useItemId":0,"makeItemCount":1})"},
        {engine::toJson(Request<Protocol::PreSetTapExpand>()), R"({"userToken":null,"tabId":1})"},
        {engine::toJson(Request<Protocol::StoryStageBattleEnd>()),
         R"({"userToken":null,"battleResult":0,"battleCount":[0,0,0,0,0,0],)"
         R"("stageId":0,"conditionId":[0,0,0],"conditionValue":[0,0,0]})"},
        {engine::toJson(Request<Protocol::TeamChallengeStageStart>()), R"({"userToken":null,"usePaidTicket":true})"},
        {engine::toJson(Request<Protocol::RaidBattleIn>()), R"({"userToken":null,"stage":{"stageId":0,"rank":0}})"},
        {engine::toJson(Request<Protocol::GuildBattleHistory>()), R"({"userToken":null,"page":1})"},
        {engine::toJson(Request<Protocol::GuildMemoSend>()),
         R"({"userToken":null,"targetUserSnList":[],"message":""})"},
        {engine::toJson(Request<Protocol::ShopBuyItem>()),
         R"({"userToken":null,"providerType":0,"shopType":0,"shopId":0,"itemCount":1})"},
        {engine::toJson(Request<Protocol::SecretShopBuyItem>()), R"({"userToken":null,"shopIndex":-1})"},
        {engine::toJson(Request<Protocol::GachaTutorialRolling>()),
         R"({"userToken":null,"gatchaId":0,"gatchaCount":0})"},
        {engine::toJson(Request<Protocol::FriendSearch>()), R"({"userToken":null,"friendCode":""})"},
    });
    for (const auto& [body, expected] : bodies) EXPECT_EQ(body, expected);
}

TEST(Protocol, requestsKeepTheTokenTheyWereMadeWith) {
    // The token is taken when the request is constructed, not when it is written out: this one is
    // made before there is a token and stays at null, and the next keeps "first" although "second"
    // is set before it is serialized.
    ReqEquipItemLock early;
    sessionToken = std::string("first");
    ReqEquipItemLock late;
    sessionToken = std::string("second");
    // This is 2^53 + 1, the first whole number a double cannot hold, so a detour through floating
    // point would change its last digit.
    late.sn = 9'007'199'254'740'993;
    late.isLock = true;
    EXPECT_EQ(engine::toJson(early), R"({"userToken":null,"sn":0,"isLock":false})");
    EXPECT_EQ(engine::toJson(late), R"({"userToken":"first","sn":9007199254740993,"isLock":true})");
    // The token is global and would otherwise show up in the requests of tests that run later in
    // this process.
    sessionToken.reset();
}

// What a reply means when the server left keys out.
TEST(Protocol, missingKeysKeepTheCreationValue) {
    const auto attendance = received<AttendanceInfo>("{}");
    EXPECT_EQ(attendance.preRewardId, -1);
    EXPECT_EQ(attendance.rewardId, -1);
    EXPECT_FALSE(received<Response<Protocol::PlugLogIn>>("{}").serverNowTime);
    EXPECT_TRUE(received<FriendInfo>("{}").canSendPoint);
    EXPECT_FALSE(received<FriendInfo>("{}").canReceivePoint);

    const auto battle = received<Response<Protocol::GuildBattleIn>>("{}");
    EXPECT_EQ(battle.myStarCount, 3);
    EXPECT_EQ(battle.targetStarCount, 3);

    // Two cases in one reply: Winner is left out and RankList is null. A missing nested record
    // tests false but can still be read through the arrow, which yields its creation values, here
    // level 1. A null list reads as an empty one.
    const auto ranks = received<Response<Protocol::GuildMatchLastWeekRankList>>(R"({"RankList":null})");
    EXPECT_FALSE(ranks.Winner);
    EXPECT_EQ(ranks.Winner->GuildLevel, 1);
    EXPECT_TRUE(ranks.RankList.empty());

    const auto bought = received<Response<Protocol::SecretShopBuyItem>>(R"({"rewardDatabase":null})");
    EXPECT_EQ(bought.shopInfo->shopIndex, -1);
    EXPECT_TRUE(bought.rewardDatabase.goodsList.empty());
}

TEST(Protocol, nestedRecordsTellWhetherTheyWereThere) {
    // Presence is kept apart from content: an empty object counts as there, while null counts as
    // absent, just like a key that was left out.
    const auto crafted = received<Response<Protocol::EquipItemProduction>>(
        R"({"updateGoods":{},"productionEquipItem":null,"delSubItemList":[5]})");
    EXPECT_TRUE(crafted.updateGoods);
    EXPECT_FALSE(crafted.productionEquipItem);
    EXPECT_EQ(crafted.deleteEquipItemSn, 0);
    EXPECT_EQ(crafted.delSubItemList, std::vector{5});

    EXPECT_FALSE(received<Response<Protocol::GuildInfo>>(R"({"guildInfo":null})").guildInfo);
    EXPECT_EQ(received<Response<Protocol::GuildInfo>>("{}").guildInfo->memberCount, 0);
}

// One member name, several types: each family has its own.
TEST(Protocol, equalNamesMayHoldDifferentThings) {
    // Here updateGoods is a list, and its second entry leaves out goodsCount. The next check reads
    // the same key as a single record, so the two replies cannot share one type.
    EXPECT_EQ(received<Response<Protocol::CharacterSkillInitialization>>(
                  R"({"updateGoods":[{"goodsId":1,"goodsCount":7},{"goodsId":13}]})")
                  .updateGoods.size(),
              2u);
    EXPECT_EQ(received<Response<Protocol::CharacterAwaken>>(R"({"updateGoods":{"goodsId":1,"goodsCount":7}})")
                  .updateGoods->goodsCount,
              7);
    EXPECT_EQ(received<Response<Protocol::SubItemCombineBadge>>(R"({"delSubItemList":[{"itemId":4}]})")
                  .delSubItemList.at(0)
                  .itemId,
              4);
    ReqArbeitReward finished;
    finished.index = {0, 2};
    EXPECT_EQ(engine::toJson(finished), R"({"userToken":null,"index":[0,2]})");
}

TEST(Protocol, repliesAreReadWholeWhateverTheCaseOfTheirKeys) {
    // Three keys differ from their members in case, and the unknown "extra" has to be skipped
    // together with its nested content. The serial number is the largest int64_t and exp is beyond
    // 32 bits, so either would be damaged by a narrower type.
    const auto characters = received<Response<Protocol::CharacterAppendList>>(
        R"({"ShouldRequestIndex":3,"extra":{"a":[1]},"characterlist":[)"
        R"({"SN":9223372036854775807,"exp":5000000000,"awaken":null,"isMain":true}]})");
    EXPECT_EQ(characters.shouldRequestIndex, 3);
    ASSERT_EQ(characters.characterList.size(), 1u);
    EXPECT_EQ(characters.characterList[0].sn, INT64_MAX);
    EXPECT_EQ(characters.characterList[0].exp, 5'000'000'000);
    EXPECT_TRUE(characters.characterList[0].awaken.empty());

    const auto end = received<Response<Protocol::StoryStageBattleEnd>>(
        R"({"stageId":1011001,"starClearId":[1,0,1],"userAccountExp":{"level":4,"exp":120},)"
        R"("rewardDatabase":{"goodsList":[{"goodsId":1,"goodsCount":900}]},"ticket":{"ticketSn":8}})");
    EXPECT_EQ(end.starClearId[2], 1);
    EXPECT_EQ(end.userAccountExp->level, 4);
    EXPECT_EQ(end.rewardDatabase.goodsList.at(0).goodsCount, 900);
    EXPECT_EQ(end.ticket->ticketSn, 8);
    EXPECT_FALSE(end.globalDropGoods);
}

TEST(Protocol, codesArePaddedAndWrapAround) {
    EXPECT_EQ(GameCommon::GetFriendCode(0), "000000000");
    // The modulus leaves a remainder of 0, so this number gets the same code as 0; the zeros come
    // from padding to nine digits.
    EXPECT_EQ(GameCommon::GetFriendCode(GameCommon::FRIEND_CODE_MODULAR), "000000000");
    EXPECT_EQ(GameCommon::GetFriendCode(1), "387420489");
    EXPECT_EQ(GameCommon::GetGuildCode(10'000), "9690000");
    // Both guild codes fit a factor ending in 969 with the last seven digits kept: 7,000,000 times
    // 969 is 6,783,000,000, which ends in 3000000.
    EXPECT_EQ(GameCommon::GetGuildCode(7'000'000), "3000000");
    // 2^62 times an odd factor wraps to a multiple of 2^62 with its sign.
    EXPECT_EQ(GameCommon::GetFriendCode(int64_t{1} << 62), "427387904");
    // The lowest value is -2^63, which an odd factor wraps back to itself. It ends in 854775808
    // and the remainder keeps the minus sign, so this code is ten characters long.
    EXPECT_EQ(GameCommon::GetFriendCode(INT64_MIN), "-854775808");
}

TEST(Protocol, flagsTravelAsBase64) {
    const auto flags = GameCommon::FromBase64String("AYA=");  // 0x01 0x80
    ASSERT_TRUE(flags);
    // The result has 128 flags however short the text is. Bits count from the lowest of each byte:
    // 0x01 sets flag 0, and 0x80 in the second byte sets flag 8 + 7 = 15.
    ASSERT_EQ(flags->size(), 128u);
    EXPECT_EQ(std::count(flags->begin(), flags->end(), true), 2);
    EXPECT_TRUE((*flags)[0] && (*flags)[15]);
    EXPECT_EQ(GameCommon::FromBase64String(GameCommon::ToBase64String(*flags)), flags);

    EXPECT_EQ(GameCommon::ToBase64String({}), "");
    // Nine flags need two bytes, 0xFF and 0x01, with the unused bits left at zero.
    EXPECT_EQ(GameCommon::ToBase64String(std::vector<bool>(9, true)), "/wE=");
    // Empty text is valid and means that no flag is set, whereas 17 bytes exceed the 16 that 128
    // flags fill and are refused.
    EXPECT_EQ(GameCommon::FromBase64String(""), std::vector<bool>(128));
    EXPECT_FALSE(GameCommon::FromBase64String("AAAAAAAAAAAAAAAAAAAAAAA="));  // 17 bytes
    EXPECT_FALSE(GameCommon::FromBase64String("not base64"));
}
