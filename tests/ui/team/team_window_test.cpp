/*
 * Plays the team editing window with simulated touches on the veteran's account and compares the
 * stored teams with what the screen shows. Each test opens the window in league, normal or club
 * battle mode, touches widgets by their paths and then reads the team back from the account. The
 * fixture starts with an empty league team, so the window's own filling can be observed, and its
 * log sink counts the league's saves while it turns logged errors into failures. Both have to be
 * in place before the window is opened.
 */
#include "game/ui/team/team_window.h"

#include "engine/app/looks.h"
#include "game/account/areas/club_battle_info.h"
#include "game/account/models/user_character_info.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/net/requests/character_requests.h"
#include "game/tables/ui_text.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "server/local_server.h"
#include "tests/app/game_fixture.h"

namespace zorvane {
namespace {

using Mode = TeamWindow::eMode;

// The veteran's editor. Whatever is logged as an error fails the test.
class TeamEditor : public GameTest {
protected:
    void SetUp() override {
        ASSERT_TRUE(local.enterAs(LocalGame::Sample::Veteran));
        user().SetLeagueTeamInfo(std::make_shared<TeamCharacterInfoData>());  // as before the first visit
        // The comparison yields a bool, so a line that starts with the given words adds 1 to the
        // count and any other line adds 0. The sink holds a pointer to this fixture and must not
        // outlive it.
        m_formerSink = engine::setLogSink([this](engine::LogLevel level, std::string_view text) {
            if (level == engine::LogLevel::Error) ADD_FAILURE() << text;
            saves += text.starts_with("SaveLeagueDefTeam sent");
        });
    }
    // Puts back the sink that SetUp replaced, because the test's own one writes into this object.
    void TearDown() override { engine::setLogSink(m_formerSink); }

    static zvUserData& user() { return account().userData; }
    // The second that passes lets the window settle, so tests can touch it right after this call.
    void open(Mode mode) {
        windows().PushWindow<TeamWindow>()->SetWindow(mode, 1);
        player.seconds(1);
    }
    // Checks before each touch that the widget is shown and that nothing lies over it, so a
    // blocked touch fails with its path instead of doing nothing. A failed ASSERT leaves only this
    // helper: the remaining paths are skipped, but the calling test goes on.
    void touch(std::initializer_list<std::string_view> paths) {
        for (const std::string_view path : paths) {
            ASSERT_TRUE(player.shown(path)) << path;
            ASSERT_EQ(engine::Driver::obstacle(*player.aim(path)), "") << path;
            player.touch(path);
            player.seconds(0.5f);
        }
    }
    // The index counts cards in the list's present order, which changes with edits. Read it again
    // after each touch instead of keeping the index.
    int64_t listed(int index) { return cardAt("_ListView/View/" + std::to_string(index))->characterInfo()->Sn; }
    engine::Ref<PlayerThumbnail> cardAt(const std::string& path) { return player.find(path)->get<PlayerThumbnail>(); }
    // The check for flaws runs each time, while the picture is written only if WIDGET_PICTURES is
    // set. Comparing with an empty vector prints the flaws when it fails.
    void look(const std::string& name) {
        EXPECT_EQ(engine::flawsInSight(), std::vector<std::string>()) << name;
        if (std::getenv("WIDGET_PICTURES")) game.app.savePicture("build/pictures/" + name + ".png");
    }

    int saves = 0;

private:
    engine::LogSink m_formerSink;
};

// Opening the window on the empty team is enough to put in five members and to send one save.
TEST_F(TeamEditor, TheLeaguesTeamFillsItselfAndTakesASupporter) {
    open(Mode::LEAGUE);
    EXPECT_EQ(saves, 1);
    EXPECT_EQ(user().GetLeagueTeamInfo()->GetTeamCharacterCount(), 5);
    look("team_league");
    touch({"Place2"});
    EXPECT_FALSE(player.shown("m_StateRemove"));
    touch({"m_SupportSlot"});
    look("team_supporter");
    // While a supporter is being chosen, the places of the team are covered, so here an obstacle
    // is what the test wants.
    EXPECT_NE(engine::Driver::obstacle(*player.find("Place1")), "");
    const int64_t first = listed(0);
    touch({"_ListView/View/0"});
    EXPECT_EQ(user().GetLeagueTeamInfo()->SupportSn, first);
    EXPECT_EQ(player.textOf("m_Support_Passive_Desc"), user().GetUserCharacter(first)->SKILL_LEADER_DESC());
    // The chosen supporter no longer heads the list, which is why the same path picks somebody
    // else below.
    EXPECT_NE(listed(0), first);

    const int64_t second = listed(0);
    // One touch of the slot after the choice keeps the supporter and makes the places reachable
    // again. Two further touches empty the slot, which is stored as 0.
    touch({"_ListView/View/0", "m_SupportSlot", "Place1", "Place2"});
    EXPECT_EQ(user().GetLeagueTeamInfo()->SupportSn, second);
    touch({"m_SupportSlot", "m_SupportSlot"});
    EXPECT_EQ(user().GetLeagueTeamInfo()->SupportSn, 0);

    // The choice does not outlast the window.
    touch({"m_SupportSlot"});
    // The window is closed in the middle of a choice. If that state survived, Place1 would not
    // offer to remove its member in the next window.
    player.key("Escape");
    open(Mode::NORMAL);
    touch({"Place1"});
    EXPECT_TRUE(player.shown("Place1/m_StateRemove"));
}

TEST_F(TeamEditor, AFilterThatIsLeftOnDoesNotThinTheLeaguesTeam) {
    open(Mode::NORMAL);
    touch({"m_BtnFilter", "m_listFilterGrade/Grade5", "m_listFilterElement/Passion", "m_listFilterRarity/Normal",
           "PopupFilterSelect/m_btnConfirm"});
    // Indices start at 0, so a missing card 4 means that the filter leaves fewer than five, too
    // few for a whole team. The league's window must look past it.
    EXPECT_FALSE(player.shown("_ListView/View/4"));
    open(Mode::LEAGUE);
    EXPECT_FALSE(player.shown("_ListView/View/4"));
    EXPECT_EQ(user().GetLeagueTeamInfo()->GetTeamCharacterCount(), 5);
}

TEST_F(TeamEditor, TheLeaguesFillKeepsTheSupporterAndNeedsFivePersons) {
    const int64_t supporter = user().GetUserCharacterList().front()->Sn;
    // The supporter is set before the first opening, so the fill has to leave this character out
    // of the five places.
    user().GetLeagueTeamInfo()->SupportSn = supporter;
    open(Mode::LEAGUE);
    EXPECT_EQ(user().GetLeagueTeamInfo()->SupportSn, supporter);
    EXPECT_FALSE(user().GetLeagueTeamInfo()->hasMember(supporter));

    // This is a copy, so its iterators stay valid while the account's own list shrinks. Everybody
    // from the fifth on goes, and four remain.
    const UserCharacters all = user().GetUserCharacterList();
    user().DeleteUserCharacterList({all.begin() + 4, all.end()});
    user().SetLeagueTeamInfo(std::make_shared<TeamCharacterInfoData>());
    // Forgets the save from the first opening, so that the count below covers only the short team.
    saves = 0;
    open(Mode::LEAGUE);
    EXPECT_FALSE(player.shown("Place1/m_Thumb"));
    // A member and a supporter are chosen by hand, but with fewer than five persons nothing is
    // sent.
    touch({"_ListView/View/0", "m_SupportSlot", "_ListView/View/1"});
    EXPECT_EQ(saves, 0);

    // The quotes make the path look for the text on screen instead of a widget's name.
    const std::string title = '"' + GetUIText("Commodity_TopBar_DefenceTeam") + '"';
    // Holding a card leads away from the editor, so its title disappears, and the back key must
    // return to it.
    player.hold("_ListView/View/0", 0.8f);
    ASSERT_FALSE(player.shown(title));
    player.seconds(1);
    player.key("Escape");
    player.seconds(1);
    EXPECT_TRUE(player.shown(title));
}

TEST_F(TeamEditor, TheClubsTeamIsItsOwn) {
    // Kept by value, so that later edits to the player's first team would show up in the last
    // comparison.
    const std::vector<int64_t> first = user().GetUserTeamInfo(1)->m_PlaceSnNo();
    open(Mode::CLUB_BATTLE);
    touch({"m_btnAutoJoin"});
    look("team_club");
    EXPECT_EQ(account().CLUB_BATTLE.GetDefTeam()->GetTeamCharacterCount(), 5);
    touch({"m_btnAllRemove"});
    EXPECT_EQ(account().CLUB_BATTLE.GetDefTeam()->GetTeamCharacterCount(), 0);
    EXPECT_EQ(user().GetUserTeamInfo(1)->m_PlaceSnNo(), first);
}

TEST_F(TeamEditor, TheClubsTeamCanBeEditedAfterItsLeaderWasPutAway) {
    open(Mode::CLUB_BATTLE);
    // The first card is touched three times, and each time another character stands there, so
    // three places are filled.
    touch({"m_BtnOrder", "m_btnGrade", "_ListView/View/0", "_ListView/View/0", "_ListView/View/0"});
    const std::vector<int64_t> before = account().CLUB_BATTLE.GetDefTeam()->m_PlaceSnNo();
    // The leader leaves the account behind the window's back, while the stored club team was made
    // with him.
    testPhotonServer::RequestLockerCharIn(before[0], {});
    player.seconds(1);
    ASSERT_FALSE(user().GetUserCharacter(before[0]));

    open(Mode::CLUB_BATTLE);
    touch({"Place1", "Place2"});
    const TeamPtr team = account().CLUB_BATTLE.GetDefTeam();
    // From a, b, c with a gone, the two touches must end in c, b and three empty places, and the
    // leader must be a character who still exists.
    EXPECT_EQ(team->m_PlaceSnNo(), (std::vector<int64_t>{before[2], before[1], 0, 0, 0}));
    EXPECT_EQ(team->LeaderSn, before[2]);
}

TEST_F(TeamEditor, AMembersOwnPersonCanOnlyReplaceThatMember) {
    open(Mode::NORMAL);
    touch({"m_BtnOrder", "m_btnRare"});
    const int64_t twin = listed(0);
    // The card has its own serial number but shows a person who is already in the team. The place
    // counts from 0 and the widgets from 1: place 4 gives own = Place5 and other = Place1, as the
    // remainder wraps round.
    const int place = TeamDraft::of(*user().GetUserTeamInfo(1)).placeOfPerson(twin);
    ASSERT_NE(place, TeamDraft::kNowhere);
    const std::string own = "Place" + std::to_string(place + 1), other = "Place" + std::to_string((place + 1) % 5 + 1);
    touch({other, "_ListView/View/0"});
    EXPECT_TRUE(player.shown("PopupSystemToast"));
    touch({own, "_ListView/View/0"});
    // Just one place offers the exchange, since the same person may not stand in the team twice.
    EXPECT_EQ(player.findAll("m_StateChange").size(), 1u);
    touch({own});
    EXPECT_FALSE(player.shown("m_StateChange"));
    EXPECT_FALSE(user().GetUserTeamInfo(1)->hasMember(twin));
    touch({"_ListView/View/0", other});
    EXPECT_TRUE(user().GetUserTeamInfo(1)->hasMember(twin));
}

TEST_F(TeamEditor, TheListStaysWhereItIsAfterAnEdit) {
    open(Mode::NORMAL);
    // The first touch selects the member and the second takes him out, so the automatic fill below
    // has a place to fill.
    touch({"Place5", "Place5"});
    player.drag("_ListView/View/12", {0, 400}, 1);
    // The list must have come to rest, because the positions are compared exactly.
    player.seconds(2);
    const float scrolled = player.find("_ListView/View")->position().y;
    ASSERT_GT(scrolled, 300);
    touch({"m_btnAutoJoin"});
    EXPECT_TRUE(player.shown("Place5/m_Thumb"));
    EXPECT_EQ(player.find("_ListView/View")->position().y, scrolled);
}

TEST_F(TeamEditor, AHeldBuffLightsThoseWhoBringIt) {
    open(Mode::NORMAL);
    // The leader's icon is the last child of the panel, which the comparison with the leader's
    // passive text confirms.
    const engine::Vec2 leaderIcon = *engine::Driver::placeOf(*player.find("m_TeamBuffPanel")->children().back());
    engine::touches().press(leaderIcon);
    player.seconds(0.3f);
    look("team_buff_held");
    EXPECT_EQ(player.textOf("ToolTipSkill/m_lblDesc"), player.textOf("m_lblLeaderPassive"));
    // Equal results mean that no place but the first is lit. The next check rules out that both
    // are merely empty.
    EXPECT_EQ(player.findAll("m_BuffEffect"), player.findAll("Place1/m_BuffEffect"));
    EXPECT_TRUE(player.shown("m_BuffEffect"));
    engine::touches().release(leaderIcon);
    player.frames(2);
    EXPECT_FALSE(player.shown("ToolTipSkill") || player.shown("m_BuffEffect"));
}

}  // namespace
}  // namespace zorvane
