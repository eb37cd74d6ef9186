/*
 * Checks what the chat lets through on a club's channel. Two users send packets straight to the
 * server's chat, and each collects what comes back in a list of lines: texts published, and notes
 * on being put out. The tests change club and grade behind the chat's back and then compare those
 * lists, so the order of the messages sent is part of each test.
 */
#include "tests/server/server_fixture.h"

namespace server {
namespace {

using engine::ChatCode;
using engine::ChatPacket;
using Lines = std::vector<std::string>;

// Ann and Bob are in one club, and on its channel.
class ChatTest : public ServerTest {
protected:
    static constexpr const char* kClub = "club_7";
    struct User {
        engine::ConnectionId connection;
        int64_t serial = 0;
        Lines heard = {};
    };

    ChatTest() {
        enter(ann, "Ann");
        enter(bob, "Bob");
    }
    // The fixture's connection and token belong to whoever was created last, so both are used up
    // here before the next user comes. The club must be set before subscribing, as the channel is
    // for members.
    void enter(User& user, const char* name) {
        create(name);
        const std::string code = game->playerOn(connection)->info.friendCode;
        user.serial = game->playerOn(connection)->serial;
        setClub(user, "7");
        take(user, {.code = ChatCode::Enter, .user = code, .text = token});
        take(user, {ChatCode::Subscribe, kClub});
    }
    void setGrade(const User& user, GuildMemberLevel grade) {
        game->amend(user.serial, [&](Call& call) {
            call.player.clubs.founded = {{.code = "7", .members = {{user.serial, grade}}}};
        });
    }
    void setClub(const User& user, const char* code) {
        game->amend(user.serial, [&](Call& call) { call.player.clubTag.code = code; });
    }
    // Turns the chat's answers into lines. A Subscribe or Enter that comes back with number 0
    // means the user is out of the channel or of the chat. The callback keeps a reference to the
    // user and may run later, when somebody else speaks.
    void take(User& user, const ChatPacket& packet) {
        game->chat().take(user.connection, packet.as<engine::PeerRequest>(), [&user](const engine::PeerEvent& event) {
            const ChatPacket told = ChatPacket::read(event.code, event.table);
            if (told.code == ChatCode::Publish) user.heard.push_back(told.text);
            if (told.code == ChatCode::Subscribe && !told.number) user.heard.push_back("out of " + told.channel);
            if (told.code == ChatCode::Enter && !told.number) user.heard.push_back("out");
        });
    }
    void say(User& user, const std::string& text) {
        take(user, {.code = ChatCode::Publish, .channel = kClub, .text = text});
    }
    static std::string banOf(const User& user) {
        return R"({"m_ChatType":7,"m_NickName":"","m_Text":"BAN-)" + std::to_string(user.serial) + "\"}";
    }

    User ann{101}, bob{102};
};

TEST_F(ChatTest, NobodyBearsAnothersNameOrBansAMember) {
    setGrade(ann, GuildMemberLevel::OWNER);
    const std::string honest = R"({"m_ChatType":3,"m_NickName":"Ann","m_Text":"hello"})";
    // The honest message goes last, so finding it alone in Bob's list shows that the four before
    // it were dropped: a false name in either case of letters, broken JSON, and a ban on someone
    // still in the club.
    for (const std::string& text :
         Lines{R"({"m_NickName":"Bob"})", R"({"M_NICKNAME":"Bob"})", "[[[", banOf(bob), honest})
        say(ann, text);
    EXPECT_EQ(bob.heard, Lines{honest});
}

TEST_F(ChatTest, OnlyALeaderTellsOfABan) {
    // Bob has really left, so only Ann's low grade can stop the message.
    setClub(bob, "");
    setGrade(ann, GuildMemberLevel::NORMAL);
    say(ann, banOf(bob));
    EXPECT_EQ(bob.heard, Lines{});
}

TEST_F(ChatTest, AFormerMemberIsOutWithTheNextMessageAndHearsNone) {
    setGrade(ann, GuildMemberLevel::SUB_OWNER);
    setClub(bob, "");
    say(bob, R"({"m_Text":"let me back"})");
    say(ann, banOf(bob));
    say(ann, R"({"m_Text":"a secret"})");
    EXPECT_EQ(bob.heard, Lines{"out of club_7"});
    take(bob, {.code = ChatCode::Subscribe, .channel = kClub, .number = 20});
    // The second line is the refusal of his new subscription. Ann's two are her own messages,
    // which come back to her; Bob's never reached her.
    EXPECT_EQ(bob.heard.size(), 2);
    EXPECT_EQ(ann.heard.size(), 2);
}

TEST_F(ChatTest, ALogInElsewhereEndsTheChatOfTheFirst) {
    // The key is still Bob's, so this is his login from a second connection.
    connection = 2;
    logIn();  // Bob, who was the last to enter
    say(ann, R"({"m_Text":"hello"})");
    EXPECT_EQ(bob.heard, Lines{"out"});
}

}  // namespace
}  // namespace server
