/*
 * Plays a client against a game server in the same process and checks result codes, replies and
 * the saved files. ask() returns the result code and can fill a reply, get() returns the reply
 * itself, send() takes a raw body, and game->answer() shows the whole answer with its messages for
 * other connections. Shared fields steer them: token and key say who asks, connection says from
 * where, and now is the server's clock. create() replaces token and key, so a test that needs the
 * earlier ones copies them first. start() brings up a new server over the same folder.
 */
#include "tests/server/server_fixture.h"

namespace server {
namespace {

// A token counts only together with the connection that logged in. Connection 2 fails with the
// first token both before it has an account of its own and after.
TEST_F(ServerTest, AnswersNobodyWithoutTokenAndProvedKey) {
    create("first");
    const std::string firstToken = token;
    connection = 2;
    EXPECT_EQ(ask<Protocol::UserInfo>({}), ResponseResult::INVALID_USER_TOKEN);  // the token alone is not enough
    create("second");
    token = firstToken;
    EXPECT_EQ(ask<Protocol::UserInfo>({}), ResponseResult::INVALID_USER_TOKEN);
    token = "";
    EXPECT_EQ(send(Protocol::UserInfo, "{}"), ResponseResult::INVALID_USER_TOKEN);

    // The second account's key gets the number of the first in front. The rest of it does not
    // belong to that number, so the mixture has to fail like an unknown key.
    EXPECT_EQ(ask<Protocol::AccountLogin>({.userKey = "1." + key.substr(2)}), ResponseResult::NOT_FOUND_USER_KEY);
    EXPECT_EQ(ask<Protocol::PlugLogIn>({.userKey = ""}), ResponseResult::NOT_FOUND_USER_KEY);

    // A new log-in ends the one before.
    connection = 1;
    // The refused tries on connection 2 must not have harmed the first log-in, which still works
    // from connection 1.
    token = firstToken;
    EXPECT_EQ(ask<Protocol::UserInfo>({}), ResponseResult::OK);
    key = "";
    ReqAccountCheck check;
    check.accountType = static_cast<int>(AccountType::DEVELOPER);
    check.userId = "99.nonsense";
    EXPECT_EQ(ask<Protocol::AccountCheck>(check), ResponseResult::NOT_FOUND_USER_KEY);
}

// Uses game->answer() directly, because the message to the other device is in the answer's
// elsewhere list and not in the reply that ask() hands out.
TEST_F(ServerTest, ALogInOnAnotherDeviceEndsTheFirstAndTellsIt) {
    create("name");
    connection = 2;
    const auto request = requestOf(Protocol::AccountLogin, R"({"userKey":")" + key + "\"}");
    const GameServer::Answer answer = game->answer(connection, request);
    // Stops the test here on a wrong count, since front() on an empty list is undefined.
    ASSERT_EQ(answer.elsewhere.size(), 1u);
    const auto& [told, event] = answer.elsewhere.front();
    EXPECT_EQ(told, 1u);
    EXPECT_EQ(EventCode(*parameter<int32_t>(event.table, ParameterCode::EventCode)), EventCode::InformForceLogout);
    EXPECT_FALSE(game->playerOn(1));
    // The same request again from connection 2 finds the account already on that connection, so
    // there is nobody else to tell.
    EXPECT_TRUE(game->answer(connection, request).elsewhere.empty());

    // The same for a device that was not connected then.
    const std::string again = R"({"userKey":")" + key + R"(","userToken":")" + token + "\"}";
    // Connection 3 shows the token that create() got on connection 1, which the log-in on
    // connection 2 has outdated. It gets the notice late and is not logged in.
    EXPECT_EQ(game->answer(3, requestOf(Protocol::PlugLogIn, again)).elsewhere.size(), 1u);
    EXPECT_FALSE(game->playerOn(3));
    const std::string first = R"({"userKey":")" + key + R"(","userToken":""})";
    EXPECT_TRUE(game->answer(4, requestOf(Protocol::PlugLogIn, first)).elsewhere.empty());
}

// A wiped player folder makes the server count accounts from 1 again. The old key then names a
// number that exists but belongs to somebody else, and must still be refused.
TEST_F(ServerTest, AnOldKeyOpensNobodyElsesAccountAfterARestoredBackup) {
    create("first");
    const std::string firstKey = key;
    // The old server goes before its files do, and the new one starts only after they are gone.
    // remove_all() deletes the directory itself too, so it is put back empty.
    game.reset();
    std::filesystem::remove_all(folder / "kept" / "players");
    std::filesystem::create_directory(folder / "kept" / "players");
    start();
    create("second");
    // Makes sure that the number really was given out twice. With another serial the refusal below
    // would not test the clash.
    EXPECT_EQ(game->playerOn(connection)->serial, 1);
    EXPECT_EQ(ask<Protocol::AccountLogin>({.userKey = firstKey}), ResponseResult::NOT_FOUND_USER_KEY);
}

TEST_F(ServerTest, ASignInIsProvedByItsKey) {
    ReqAccountCreate request;
    request.accountType = static_cast<int>(AccountType::LUDOVIA);
    request.userId = "player";
    request.ludoviaKey = "hush-hush";
    request.name = "name";
    ResAccountCreate created;
    ASSERT_EQ(ask<Protocol::AccountCreate>(request, &created), ResponseResult::OK);
    // The same sign-in cannot make a second account.
    EXPECT_EQ(ask<Protocol::AccountCreate>(request), ResponseResult::ALREADY_LINK_SAME_ACCOUNT);

    ReqAccountCheck check;
    // Moves the valid kind into check and leaves 99, which is no known kind, in request. One line
    // thus prepares both the refusal below and the checks after it.
    check.accountType = std::exchange(request.accountType, 99);
    EXPECT_EQ(ask<Protocol::AccountCreate>(request), ResponseResult::INVALID_PACKET_DATA);
    check.userId = "player";
    check.ludoviaKey = "guess";
    // A known userId with the wrong key gets UNKNOWN_ACCOUNT. With the right key the same check
    // hands back the account's userKey.
    EXPECT_EQ(ask<Protocol::AccountCheck>(check), ResponseResult::UNKNOWN_ACCOUNT);
    check.ludoviaKey = "hush-hush";
    ResAccountCheck found;
    EXPECT_EQ(ask<Protocol::AccountCheck>(check, &found), ResponseResult::OK);
    EXPECT_EQ(found.userKey, created.userKey);

    // Reading up to a zero character takes in a whole text file at once. Each pass overwrites
    // kept, which is enough because just one account was created here.
    std::string kept;
    for (const auto& file : std::filesystem::directory_iterator(folder / "kept" / "players"))
        std::getline(std::ifstream(file.path()), kept, '\0');
    // Finding the userId proves that the right file was read. Without this the two searches below
    // would also pass on an empty string.
    EXPECT_NE(kept.find("player"), std::string::npos);
    EXPECT_EQ(kept.find("hush-hush"), std::string::npos);
    EXPECT_EQ(kept.find(created.userKey), std::string::npos);
}

// A sign-in that no account knows is refused at first. Once logIn() has shown the account's key on
// the same connection, that sign-in opens the account.
TEST_F(ServerTest, ADeviceThatShowsTheAccountsKeyIsKnownFromThenOn) {
    constexpr int type = static_cast<int>(AccountType::LUDOVIA);
    // The key sent is "new" each time, so the tries differ only in id and kind.
    const auto signIn = [&](const std::string& id, int kind = type) {
        return ask<Protocol::AccountCheck>({.accountType = kind, .ludoviaKey = "new", .userId = id});
    };
    create("one");
    EXPECT_EQ(signIn("device"), ResponseResult::NOT_FOUND_USER_KEY);
    logIn();
    EXPECT_EQ(signIn("device"), ResponseResult::OK);
    EXPECT_EQ(signIn("device", 99), ResponseResult::NOT_FOUND_USER_KEY);
    logIn();
    EXPECT_EQ(signIn("device", 99), ResponseResult::NOT_FOUND_USER_KEY) << "there is no such kind";

    // This sign-in is made with the key "old", while signIn() sends "new". It exists but does not
    // match, hence UNKNOWN_ACCOUNT instead of NOT_FOUND_USER_KEY, and a log-in must not take it
    // over.
    ASSERT_EQ(
        ask<Protocol::AccountCreate>({.accountType = type, .ludoviaKey = "old", .userId = "other", .name = "two"}),
        ResponseResult::OK);
    EXPECT_EQ(signIn("other"), ResponseResult::UNKNOWN_ACCOUNT);
    logIn();
    EXPECT_EQ(signIn("other"), ResponseResult::UNKNOWN_ACCOUNT) << "it is somebody else's";
}

// Each case is sent as a raw body, since the typed helpers could not produce most of them.
TEST_F(ServerTest, RefusesWhatIsNoRequest) {
    create("name");
    // A valid token, so that the cases which carry it fail for their own fault and not for a
    // missing log-in.
    const std::string proof = R"("userToken":")" + token + "\"";
    struct Case {
        Protocol protocol;
        std::string body;
        ResponseResult result;
    };
    // The first two cases carry no token and still get INVALID_PACKET_DATA, so the form of the
    // body is judged before the sender. The version check is answered without a token as well. The
    // output is cut to 80 characters because one body holds 70,000.
    for (const Case& c :
         {Case{Protocol::GoodsInfo, "", ResponseResult::INVALID_PACKET_DATA},
          Case{Protocol::GoodsInfo, "[1]", ResponseResult::INVALID_PACKET_DATA},
          Case{Protocol::TeamEdit, "{" + proof + R"(,"teamCharacterSnList":{}})", ResponseResult::INVALID_PACKET_DATA},
          Case{Protocol::GoodsInfo, "{" + proof + ",\"x\":\"" + std::string(70'000, 'x') + "\"}",
               ResponseResult::INVALID_PACKET_DATA},
          Case{static_cast<Protocol>(77), "{" + proof + "}", ResponseResult::INVALID_PROTOCOL},
          Case{Protocol::ChatLog, "{" + proof + "}", ResponseResult::INVALID_OPERATION},
          Case{Protocol::CheckVersion, R"({"protocolVersion":"old"})", ResponseResult::MISMATCH_PROTOCOL_VERSION}})
        EXPECT_EQ(send(c.protocol, c.body), c.result) << c.body.substr(0, 80);
    // This message is put together by hand without requestOf(). It is expected to end the
    // connection instead of getting a result code.
    EXPECT_TRUE(game->answer(connection, {1, {{3, "{}"}}}).hangUp);
}

// Links a second kind of sign-in and removes it again. The account keeps its key, and after a new
// log-in the list holds just the kind that create() used.
TEST_F(ServerTest, UnlinkingLeavesTheSignInThatMadeTheAccount) {
    create("name");
    get<Protocol::AccountLink>({.accountType = static_cast<int>(AccountType::FACEBOOK)});
    EXPECT_EQ(get<Protocol::AccountUnlink>().userKey, key);
    logIn();
    EXPECT_EQ(get<Protocol::AccountLinkList>().linkedAccountTypes,
              std::vector{static_cast<int>(AccountType::DEVELOPER)});
}

// Walks through the order In, Start, End and tries each step once at the wrong time. A refused
// step must leave the sequence where it was, because the right step follows directly.
TEST_F(ServerTest, AStageIsEnteredPaidAndRewarded) {
    create("name");
    const ReqStoryStageBattleIn in{.selectTeamNo = 1, .stageId = 11};
    ReqStoryStageBattleEnd end;
    end.stageId = 11;
    end.battleResult = static_cast<int>(BattleResult::WIN);
    // One value for each of the three stars. The second value 2 misses its star and the third
    // value 2 earns its own, giving {101, 0, 401}. The test below sends 1, 1, 1 and gets {101,
    // 201, 0}.
    end.conditionValue = {1, 2, 2};

    EXPECT_EQ(ask<Protocol::StoryStageBattleIn>({.selectTeamNo = 1, .stageId = 12}),
              ResponseResult::PRESTAGE_CLEARINFO_ERROR);
    EXPECT_EQ(ask<Protocol::StoryStageBattleStart>({}), ResponseResult::INVALID_BATTLE_SEQUENCE);
    EXPECT_EQ(ask<Protocol::StoryStageBattleIn>(in), ResponseResult::OK);
    EXPECT_EQ(ask<Protocol::StoryStageBattleEnd>(end), ResponseResult::INVALID_BATTLE_SEQUENCE);
    ResStoryStageBattleStart started;
    EXPECT_EQ(ask<Protocol::StoryStageBattleStart>({}, &started), ResponseResult::OK);
    EXPECT_EQ(started.shoesCount, 14);
    EXPECT_EQ(ask<Protocol::StoryStageBattleStart>({}), ResponseResult::INVALID_BATTLE_SEQUENCE);

    now += 90 * engine::oneSecond.count;
    ResStoryStageBattleEnd ended;
    ASSERT_EQ(ask<Protocol::StoryStageBattleEnd>(end, &ended), ResponseResult::OK);
    EXPECT_EQ(ended.starClearId, (std::array{101, 0, 401}));
    EXPECT_EQ(ended.shoesCount, 15);
    EXPECT_EQ(ended.userAccountExp->level, 2);
    // The list is indexed next, so a wrong size has to stop the test.
    ASSERT_EQ(ended.characterExp.size(), 3u);
    EXPECT_EQ(ended.characterExp[0].level, 3);  // the character's last one
    EXPECT_EQ(ended.rewardDatabase.goodsList.back().goodsCount, 10'100);
    EXPECT_EQ(ended.rewardDatabase.equipItemList.size(), 1u);
    EXPECT_TRUE(ended.rewardDatabase.subItemList.empty());
    // A second End finds no running battle, so the reward cannot be fetched twice.
    EXPECT_EQ(ask<Protocol::StoryStageBattleEnd>(end), ResponseResult::INVALID_BATTLE_SEQUENCE);
    // Refused with PRESTAGE_CLEARINFO_ERROR at the top of the test, and open now that stage 11 is
    // won.
    EXPECT_EQ(ask<Protocol::StoryStageBattleIn>({.selectTeamNo = 1, .stageId = 12}), ResponseResult::OK);

    EXPECT_EQ(goods(GoodsId::FREE_BLUE_GEM), 1010);
    // Stage 11 brought two stars, so 9 is too many and 1 is enough. The reward of 20 gems arrives
    // once, 1010 + 20 = 1030, although it is asked for twice.
    EXPECT_EQ(ask<Protocol::StoryWorldReward>({.worldId = 1, .rewardStarCount = 9}),
              ResponseResult::NOT_ENOUGH_WORLD_STAR_COUNT);
    EXPECT_EQ(ask<Protocol::StoryWorldReward>({.worldId = 1, .rewardStarCount = 1}), ResponseResult::OK);
    EXPECT_EQ(ask<Protocol::StoryWorldReward>({.worldId = 1, .rewardStarCount = 1}),
              ResponseResult::ALREADY_RECEIVE_WORLD_REWARD);
    EXPECT_EQ(goods(GoodsId::FREE_BLUE_GEM), 1030);
}

TEST_F(ServerTest, AStarForFewPlayersOutIsEarnedAtItsVeryLimit) {
    create("name");
    ReqStoryStageBattleEnd end;
    end.stageId = 11;
    end.battleResult = static_cast<int>(BattleResult::WIN);
    // The counterpart to {1, 2, 2} above: a second value of exactly 1 still earns star 201, while
    // 2 was too many.
    end.conditionValue = {1, 1, 1};
    get<Protocol::StoryStageBattleIn>({.selectTeamNo = 1, .stageId = 11});
    get<Protocol::StoryStageBattleStart>();
    now += 90 * engine::oneSecond.count;
    EXPECT_EQ(get<Protocol::StoryStageBattleEnd>(end).starClearId, (std::array{101, 201, 0}));
}

TEST_F(ServerTest, KeepsWhatItAnswersOverARestart) {
    create("name");
    ResCharacterList mine;
    ask<Protocol::CharacterList>({}, &mine);
    // The serials are copied because mine is filled again after the restart.
    const int64_t first = mine.characterList[0].sn, second = mine.characterList[1].sn, third = mine.characterList[2].sn;
    EXPECT_EQ(ask<Protocol::CharacterSell>({.sellCharacterSnList = {second}}), ResponseResult::IS_TEAM_MEMBER);
    EXPECT_EQ(ask<Protocol::TeamEdit>({.teamNo = 1, .leaderSn = first, .teamCharacterSnList = {first, third, 0, 0, 0}}),
              ResponseResult::INVALID_TEAM_MEMBER);  // both show the same person
    // Zeros are empty places. This team leaves out the second character, which makes it free to be
    // sold.
    EXPECT_EQ(ask<Protocol::TeamEdit>({.teamNo = 1, .leaderSn = first, .teamCharacterSnList = {0, first, 0, 0, 0}}),
              ResponseResult::OK);
    // An error in the middle takes nothing.
    EXPECT_EQ(ask<Protocol::CharacterSell>({.sellCharacterSnList = {second, first}}), ResponseResult::IS_MAIN);
    // The list before named this character first and failed at the next one. That it can still be
    // sold shows that nothing was taken then.
    EXPECT_EQ(ask<Protocol::CharacterSell>({.sellCharacterSnList = {second}}), ResponseResult::OK);

    // The new server does not know the old token, but the account's key still opens the account.
    // Three characters less the sold one make two, and the gold has been kept as well.
    start();
    EXPECT_EQ(ask<Protocol::CharacterList>({}), ResponseResult::INVALID_USER_TOKEN);
    EXPECT_EQ(ask<Protocol::PlugLogIn>({.userKey = key}), ResponseResult::OK);
    ask<Protocol::CharacterList>({}, &mine);
    EXPECT_EQ(mine.characterList.size(), 2u);
    EXPECT_EQ(goods(GoodsId::GOLD), 10'070);
}

// Two wins on stage 11 bring one item each, both for the same part, so they compete for one place.
TEST_F(ServerTest, AnItemIsWornByOneCharacterOnOnePart) {
    create("name");
    for (int i = 0; i < 2; ++i) {
        ask<Protocol::StoryStageBattleIn>({.selectTeamNo = 1, .stageId = 11});
        ask<Protocol::StoryStageBattleStart>({});
        ReqStoryStageBattleEnd end;
        end.stageId = 11;
        end.battleResult = static_cast<int>(BattleResult::WIN);
        ask<Protocol::StoryStageBattleEnd>(end);
    }
    ResEquipItemList items;
    ask<Protocol::EquipItemList>({}, &items);
    ASSERT_EQ(items.equipItemList.size(), 2u);
    const int64_t a = items.equipItemList[0].sn, b = items.equipItemList[1].sn;

    EXPECT_EQ(ask<Protocol::EquipItemEquip>({.characterSn = 1, .itemSn = a, .equipParts = 1}),
              ResponseResult::INVALID_EQUIP_PARTS);
    EXPECT_EQ(ask<Protocol::EquipItemEquip>({.characterSn = 1, .itemSn = a, .equipParts = 2}), ResponseResult::OK);
    ResEquipItemEquip changed;
    EXPECT_EQ(ask<Protocol::EquipItemEquip>({.characterSn = 1, .itemSn = b, .equipParts = 2}, &changed),
              ResponseResult::OK);
    // Both items change: b is put on and comes first, a is taken off and comes second with wearer
    // 0.
    ASSERT_EQ(changed.updateEquipItemList.size(), 2u);
    EXPECT_EQ(changed.updateEquipItemList[1].equipCharacterSn, 0);
    EXPECT_EQ(changed.updateCharacter->gloveSn, b);
    // Two items for one part in a single request contradict each other.
    EXPECT_EQ(ask<Protocol::EquipItemMultiEquip>({.characterSn = 2, .equipItemSns = {a, b}}),
              ResponseResult::INVALID_EQUIP_PARTS);
    ResEquipItemMultiEquip moved;
    EXPECT_EQ(ask<Protocol::EquipItemMultiEquip>({.characterSn = 2, .equipItemSns = {b}}, &moved), ResponseResult::OK);
    // Character 1 wore b, so giving it to character 2 changes both. The one who lost it comes
    // first in the list, without a glove.
    ASSERT_EQ(moved.updateCharacterList.size(), 2u);
    EXPECT_EQ(moved.updateCharacterList[0].gloveSn, 0);
    EXPECT_EQ(ask<Protocol::EquipItemSell>({.snList = {b}}), ResponseResult::IS_EQUIPPED);
    EXPECT_EQ(ask<Protocol::EquipItemSell>({.snList = {a}}), ResponseResult::OK);
}

// Trouble is spent as it strikes. times = 2 spoils two GoodsInfo requests and lets the third
// through, while UserInfo is not touched because the entry names another protocol.
TEST_F(ServerTest, TroubleComesOnDemand) {
    create("name");
    game->add({.protocol = "GoodsInfo", .times = 2, .result = 509});
    EXPECT_EQ(ask<Protocol::UserInfo>({}), ResponseResult::OK);
    EXPECT_EQ(ask<Protocol::GoodsInfo>({}), ResponseResult::NOT_ENOUGH_SHOES);
    EXPECT_EQ(ask<Protocol::GoodsInfo>({}), ResponseResult::NOT_ENOUGH_SHOES);
    EXPECT_EQ(ask<Protocol::GoodsInfo>({}), ResponseResult::OK);
    // Without a protocol it strikes the next request, whichever that is, and ask() comes back with
    // END.
    game->add({.silent = true});
    EXPECT_EQ(ask<Protocol::GoodsInfo>({}), ResponseResult::END);
    game->add({.protocol = "PlugLogIn", .banReason = 1});
    ResPlugLogIn reply;
    // The ban travels inside the reply, so the result code is still OK.
    EXPECT_EQ(ask<Protocol::PlugLogIn>({.userKey = key}, &reply), ResponseResult::OK);
    EXPECT_EQ(reply.banReason, 1);
}

}  // namespace
}  // namespace server
