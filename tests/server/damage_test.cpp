/*
 * Feeds damaged input to the places that read it: request bodies to a server, the same bodies to
 * the client's reply parsing, and frames to the frame reader. Each test starts from well-formed
 * text, has damaged() spoil it, and repeats that through forAWhile(). What came of a damaged input
 * is not checked; the run has to get through it without crashing or hanging. Each test ends with
 * undamaged input that must still work.
 */
#include <gtest/gtest.h>

#include <chrono>
#include <cstdlib>
#include <filesystem>

#include "engine/base/log.h"
#include "engine/peer/frames.h"
#include "game/net/protocol/operations.h"
#include "game/net/protocol/parameters.h"
#include "server/game_server.h"

namespace server {
namespace {

// Bodies and frames with random damage. `DAMAGE_SECONDS=300 build/test_server --gtest_filter='Damage*'` looks for new
// cases for long.
class Damage : public testing::Test {
protected:
    // Takes its text by value, so the well-formed original is there for the next round. Upper
    // bounds of random.whole are exclusive, so this does one to three changes, each on the result
    // of the one before. It also works once the text has become empty.
    std::string damaged(std::string text) {
        static constexpr std::string_view pieces[] = {"{",
                                                      "}",
                                                      "[",
                                                      "]",
                                                      "\"",
                                                      "\\",
                                                      "\\u",
                                                      ",",
                                                      ":",
                                                      "null",
                                                      "true",
                                                      "1e999",
                                                      "-",
                                                      "0.1",
                                                      "\0",
                                                      "\xFF",
                                                      "[[",
                                                      "{\"",
                                                      "99999999999999999999"};
        for (int count = random.whole(1, 4); count > 0; --count) {
            // The extra 1 allows the place right behind the last character, where insert, erase
            // and substr still accept a position.
            const auto at = static_cast<size_t>(random.whole(0, static_cast<int>(text.size()) + 1));
            const auto length = static_cast<size_t>(random.whole(0, 12));
            switch (random.whole(0, 5)) {
                case 0:
                    text.insert(at, pieces[static_cast<size_t>(random.whole(0, std::size(pieces)))]);
                    break;
                case 1:
                    text.erase(at, length);
                    break;
                case 2:
                    // Repeats a piece of up to 88 characters from the first half of the way to the
                    // place. substr returns a copy, so the text can be inserted into itself.
                    text.insert(at, text.substr(at / 2, length * 8));
                    break;
                case 3:
                    // The place behind the end has no character to replace.
                    if (at < text.size()) text[at] = static_cast<char>(random.whole(0, 256));
                    break;
                default:
                    // The place is at most the size, so this cuts the text off and cannot lengthen
                    // it.
                    text.resize(at);
            }
        }
        return text;
    }
    // Runs the step for 0.3 seconds unless the environment asks for another length. The time is
    // checked between steps, so a step that hangs is not cut short. A value atof cannot read
    // counts as 0, and no step is run.
    void forAWhile(const std::function<void()>& step) {
        const char* asked = std::getenv("DAMAGE_SECONDS");
        const std::chrono::duration<double> length(asked ? std::atof(asked) : 0.3);
        const auto end = std::chrono::steady_clock::now() + length;
        while (std::chrono::steady_clock::now() < end) step();
    }

    // The fixed seed gives the same damage in the same order each time, so a failure comes back
    // when the test is run again for long enough.
    engine::Random random{5};
    // Keeps refusals of damaged input out of the log. The sink is global, so the destructor has to
    // put the former one back for the tests that follow.
    engine::LogSink former = engine::setLogSink([](engine::LogLevel, std::string_view) {});
    ~Damage() override { engine::setLogSink(former); }
};

// Parses the body once as the reply of each protocol and drops the results, as a failed parse is a
// fine outcome here.
template <Protocol... protocols>
void readReplies(const std::string& body) {
    (void(engine::fromJson<typename Operation<protocols>::Response>(body, engine::Keys::IgnoreCase)), ...);
}

TEST_F(Damage, BodiesHarmNeitherServerNorClient) {
    const auto folder = std::filesystem::path(testing::TempDir()) / "damage_test";
    // An earlier run may have left its account here.
    std::filesystem::remove_all(folder);
    GameServer game({.folder = folder.string(), .tables = "data/tables", .seed = 3});
    const auto ask = [&](Protocol protocol, std::string body) {
        const auto answer = game.answer(1, requestOf(protocol, std::move(body)));
        // A request without a response yields an empty body instead of a failure, since damaged
        // requests may end that way.
        return answer.response ? *parameter<std::string>(answer.response->table, ParameterCode::ProtocolBody) : "";
    };
    const std::string created = ask(Protocol::AccountCreate, R"({"accountType":1,"name":"name"})");
    const auto account = engine::fromJson<ResAccountCreate>(created);
    ASSERT_TRUE(account);
    const auto session =
        engine::fromJson<ResAccountLogin>(ask(Protocol::AccountLogin, R"({"userKey":")" + account->userKey + "\"}"));
    ASSERT_TRUE(session);
    // Leaves the object open behind a comma, so each use has to add at least one field and the
    // closing brace.
    const std::string start = R"({"userToken":")" + session->userToken + "\",";
    // Each body mixes the fields of several requests, so that one text can get far into many of
    // them. The last has no token and is shaped like replies, for the client's side.
    const std::string bodies[] = {
        start + R"("teamNo":1,"leaderSn":1,"teamCharacterSnList":[1,2,3,4,5]})",
        start + R"("selectTeamNo":1,"stageId":1011001,"battleResult":1,"battleCount":[0,0,0,0,1,0],)"
                R"("conditionId":[1,2,3],"conditionValue":[1,2,3]})",
        start +
            R"("sellCharacterSnList":[1,2],"snList":[1],"characterSn":1,"equipItemSns":[1],"shouldRequestIndex":-5})",
        R"({"userAccountExp":{"level":1,"exp":5},"characterExp":[{"sn":1,"isLock":true}],"rewardDatabase":{"goodsList":)"
        R"([{"goodsId":1}],"ticketList":[{"goodBuffValue":[1.5,2]}]},"ticket":null,"buffApplyPosition":[true,false]})"};
    const auto& protocols = engine::enumList<Protocol>().members;
    forAWhile([&] {
        const std::string body = damaged(bodies[static_cast<size_t>(random.whole(0, std::size(bodies)))]);
        const auto place = static_cast<size_t>(random.whole(0, static_cast<int>(protocols.size())));
        ask(static_cast<Protocol>(protocols[place].value), body);
        // Editing a team gets each body as well, beside the protocol drawn by chance.
        ask(Protocol::TeamEdit, body);
        readReplies<Protocol::StoryStageBattleEnd, Protocol::AccountLogin, Protocol::CharacterList,
                    Protocol::EquipItemList, Protocol::ShopList, Protocol::AwayGameTicketList, Protocol::GuildMatchInfo,
                    Protocol::RelayGameTeamInfo>(body);
    });
    // After all the damage, the server still knows the session, and a field it has no use for does
    // no harm.
    EXPECT_EQ(ask(Protocol::AdvIdUpdate, start + "\"x\":0}"), "{}");
}

TEST_F(Damage, FramesEndInAMessageOrAMark) {
    const std::string good =
        engine::frameOf({engine::MessageType::Request, 1, 0, {{2, 400}, {3, R"({"userToken":null})"}}});
    // A new reader for each round, so that damage does not carry over. The bytes arrive in pieces
    // of 1 to 39, which splits frames at odd places, and two frames in a row let damage in the
    // first reach the second.
    forAWhile([&] {
        engine::FrameReader reader;
        const std::string wire = damaged(good + good);
        for (size_t at = 0; at < wire.size();) {
            const auto size = static_cast<size_t>(random.whole(1, 40));
            reader.append(std::string_view(wire).substr(at, size));
            at += size;
            // Takes out what is complete after each piece. This ends only if next() gives nothing
            // once the reader is stuck on damage.
            while (reader.next()) {
            }
        }
    });
    engine::FrameReader reader;
    reader.append(good);
    EXPECT_TRUE(reader.next());
}

}  // namespace
}  // namespace server
