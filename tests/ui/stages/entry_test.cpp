/*
 * Checks the popup that stands before a match, from choosing a supporter and a team to the request
 * that starts the stage, together with the scouter and the slots it is built of. The tests open it
 * with rows from the tables or with rows made on the spot, touch it and compare its labels with
 * the account and with the server's own player. Refusals are scripted for one protocol by name, so
 * an error on the screen also proves which request was sent. Time is moved by holding the device's
 * clock.
 */
#include "engine/app/looks.h"
#include "engine/device/device.h"
#include "engine/layouts/template.h"
#include "engine/widgets/press_listener.h"
#include "game/account/areas/zv_user_data_friend.h"
#include "game/account/areas/zv_user_data_story.h"
#include "game/account/models/user_invitation_info_data.h"
#include "game/account/zv_user_data.h"
#include "game/app/common/products.h"
#include "game/app/state/user_info.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/net/protocol/friend_records.h"
#include "game/ui/community/profile/player_texts.h"
#include "game/ui/stages/entry/neighbour_stages.h"
#include "game/ui/stages/entry/popup_stage_info/popup_stage_info.h"
#include "game/ui/stages/entry/scouter.h"
#include "game/ui/stages/entry/stage_details.h"
#include "game/ui/widgets/team_player_slot.h"
#include "game/ui/widgets/ui_icon_title_value_pattern_object.h"
#include "server/local_server.h"
#include "tests/app/game_fixture.h"

namespace zorvane {
namespace {

using engine::Ref;

// The veteran's lobby. Whatever is logged as an error fails the test.
class Entry : public GameTest {
protected:
    static constexpr int kFirstStage = 1011001;
    static inline const std::vector<int> kEnemies{10110011, 10110012, 10110013};

    void SetUp() override {
        ASSERT_TRUE(local.enterAs(LocalGame::Sample::Veteran));
        // Set after entering, so errors logged on the way into the lobby do not count. The former
        // sink is kept, because this one would go on failing tests that follow.
        m_formerSink = engine::setLogSink([](engine::LogLevel level, std::string_view text) {
            if (level == engine::LogLevel::Error) ADD_FAILURE() << text;
        });
    }
    void TearDown() override { engine::setLogSink(m_formerSink); }

    static TeamInfoData& header() { return account().userData.teamInfoData; }
    // Jumps the clock and then lets half a second of frames run, in which timers and labels notice
    // the new time.
    void pass(engine::TimeSpan time) {
        game.app.device.clock.hold(game.app.device.clock.utc() + time);
        player.seconds(0.5f);
    }
    // The next requests of this protocol, as many as times says, are answered with 902, which the
    // client shows as SERVER_ERROR_0902. Later ones go through as usual.
    void refuse(std::string protocol, int times = 1) {
        local.server().game.add({.protocol = std::move(protocol), .times = times, .result = 902});
    }
    void touch(std::string_view path) {
        ASSERT_TRUE(player.shown(path)) << path;
        // A widget can be visible and still lie under another one that would take the touch; this
        // names the one in the way.
        EXPECT_EQ(engine::Driver::obstacle(*player.aim(path)), "") << path;
        player.touch(path);
        player.seconds(0.3f);
    }

    template <class... Stage>
    void open(const Stage&... stage) {
        // Popups from the step before would still be found by their paths and give wrong texts.
        windows().CloseAllPopup(true);
        popup = windows().ShowPopup<PopupStageInfo>();
        popup->SetStageInfo(stage...);
        player.seconds(0.3f);
    }
    void openStory(int id) {
        popup = windows().ShowPopup<PopupStageInfo>();
        // The supporters are fetched first, and the stage is set when they have come, which is why
        // half a second has to pass before the popup can be read.
        popup->SetSupporterData([this, id] { popup->SetStageInfo(tables().GetStoryStageData(id)); });
        player.seconds(0.5f);
    }
    static FriendInfo supporter(std::string name, int level, std::optional<int> usedMinutesAgo = {}) {
        // Without a time the stamp is 0, which stands for a supporter who was not used yet.
        const engine::Ticks used = serverNow() - engine::oneMinute * usedMinutesAgo.value_or(0);
        return {.friendCode = name,
                .name = name,
                .level = level,
                .mainCharacterID = 1010133,
                .lastSupportTime = usedMinutesAgo ? used.count : 0};
    }

    // With ENTRY_PICTURES=1 it leaves its picture in build/pictures/.
    void look(const std::string& name) {
        // Flaws elsewhere on the screen are passed over; those that mention this popup fail the
        // test.
        for (const std::string& flaw : engine::flawsInSight())
            EXPECT_EQ(flaw.find("PopupStageInfo"), std::string::npos) << name << ": " << flaw;
        if (!std::getenv("ENTRY_PICTURES")) return;
        std::filesystem::create_directories("build/pictures");
        game.app.savePicture("build/pictures/entry_" + name + ".png");
    }

    // Turns empty when the popup is destroyed, which several tests use to see that it closed.
    Ref<PopupStageInfo> popup;

private:
    engine::LogSink m_formerSink;
};

TEST_F(Entry, ARefusedStartLeavesNothingBehindAndTheNextOneEntersWithTeamAndSupporter) {
    openStory(kFirstStage);
    touch("m_BtnSelect");
    touch("m_BtnTeamSelect");
    touch("TeamTab2");
    touch("m_BtnReplayStory");
    touch("m_BtnNextStage");
    look("story");

    // After the refusal the chosen supporter must not be left in the account, and nothing may go
    // on covering the screen.
    refuse("StoryStageBattleStart");
    touch("btnStart");
    EXPECT_FALSE(header().SupporterInfo);
    EXPECT_FALSE(player.shown("m_BoxObj"));

    touch("m_BtnPrevStage");
    // The account says team 1 while the popup shows team 2. The start has to send the popup's
    // choice and write it back to the account, as the checks below expect.
    account().userData.currentTeamIndex = 1;  // as the team window may leave it
    // Exactly the energy that the stage costs, so a comparison that asked for more than the price
    // would refuse the start.
    header().SetShoesUpdate(tables().GetStoryStageData(kFirstStage)->EnergyCount, serverNow().count);
    // The late answer leaves a gap in which the back key is pressed; the start must survive it and
    // still lead into the match.
    local.server().game.add({.protocol = "StoryStageBattleStart", .late = 1});
    player.touch("btnStart");
    player.seconds(0.3f);
    player.key("Escape");
    ASSERT_TRUE(player.waitFor([] { return ZorvaneScene::CurrentScene() == ZorvaneScene::SceneName_InGame; }));
    const server::Player& kept = *local.server().player();
    EXPECT_EQ(kept.match.stageId, kFirstStage);
    EXPECT_EQ(kept.match.teamNo, 2);
    ASSERT_EQ(kept.supports.size(), 1u);
    EXPECT_EQ(kept.supports[0].serial, header().SupporterInfo->userSN);
    EXPECT_EQ(account().userData.currentTeamIndex, 2);
    EXPECT_EQ(account().userData.GetContentsTeamIndex(ContentMode::STORY_MODE), 2);
    // The replay choice was made before the refused start and has to last until the one that
    // succeeds.
    EXPECT_TRUE(ZorvaneApplication::Instance()->isRepeatDialog);
}

TEST_F(Entry, SupportersStandInOrderAndRestUntilTheirTimeIsOver) {
    // Friends who are ready come first, by level: Fresh with 9, then Rested with 5. The stranger
    // follows in spite of level 99, and Tired is last in spite of 90, having been used ten minutes
    // ago.
    account().friendData.SetFriendList(
        {supporter("Tired", 90, 10), supporter("Rested", 5, 200), supporter("Fresh", 9)});
    FriendInfo stranger = supporter("Stranger", 99);
    stranger.loginTime = (serverNow() - engine::oneHour * 29).count;
    account().friendData.SetRecommendList({stranger});
    std::string order;
    for (const FriendPtr& one :
         supporterOrder(account().friendData.FriendList(), std::make_shared<FriendInfo>(stranger)))
        order += one->name + " ";
    EXPECT_EQ(order, "Fresh Rested Stranger Tired ");

    openStory(kFirstStage);
    EXPECT_FALSE(player.shown("btnStart"));
    EXPECT_EQ(player.textOf("m_ConnectLabel"), engine::format(GetUIText("Commodity_HoursAgo"), 29));
    // The rest lasts an hour. Ten minutes of it are over, and the frames since then take it just
    // below 50 minutes.
    EXPECT_TRUE(player.textOf("m_TimeLabel").starts_with("0:49:5"));
    // The place is kept, not the widget, so that the same spot can be pressed again when the lock
    // is gone.
    const engine::Vec2 tired = *engine::Driver::placeOf(*player.find("m_LockObj"));
    player.holdAt(tired, 0.05f);
    EXPECT_FALSE(player.shown("m_SelectObj"));
    touch("m_BtnSelect");
    look("supporters");
    // A second touch takes the choice back.
    touch("m_BtnSelect");
    EXPECT_FALSE(player.shown("m_SelectObj"));

    const auto friendTags = [this] { return player.findAll("\"" + GetUIText("Entry_Friend") + "\"").size(); };
    // The resting friend shows the remaining time in place of the tag. Fifty minutes later the
    // rest is over, and the third tag appears while the popup stays open.
    EXPECT_EQ(friendTags(), 2u);
    pass(engine::oneMinute * 50);
    EXPECT_EQ(friendTags(), 3u);
    player.holdAt(tired, 0.05f);
    EXPECT_TRUE(player.shown("m_SelectObj"));
}

TEST_F(Entry, WhatTheServerStampsIsReadByItsClockWhereverTheDeviceIs) {
    // Server and device are set hours apart. Reading a stamp against the device's own clock would
    // end the rest at once and show a wrong number of hours.
    ZorvaneTimeManager::Instance()->SetServerNowTime(engine::device().clock.local() - engine::oneHour * 9);
    EXPECT_TRUE(isResting({.lastSupportTime = serverNow().count}));
    const Ref<engine::Label> lastSeen = engine::world().make("LastSeen", windows().mUIRoot())->add<engine::Label>();
    showLastSeen(lastSeen, (serverNow() - engine::oneHour * 2).count);
    EXPECT_EQ(lastSeen->text(), engine::format(GetUIText("Commodity_HoursAgo"), 2));
}

TEST_F(Entry, WithoutARecommendationTheListIsFetchedOnceMoreAndTheFriendsStandAlone) {
    account().friendData.SetFriendList({supporter("Fresh", 9)});
    // Two refusals use up the first request and its repetition, so the friend stands alone. With
    // one refusal, further down, the repetition brings the recommended player.
    refuse("FriendRecommendList", 2);
    openStory(kFirstStage);
    EXPECT_EQ(player.findAll("m_BtnSelect").size(), 1u);
    EXPECT_FALSE(player.shown("m_RecommondObj"));

    popup->OnClickClose();
    refuse("FriendRecommendList", 1);
    openStory(kFirstStage);
    EXPECT_TRUE(player.shown("m_RecommondObj"));
}

// The search for a friend's code leaves it among the recommended.
TEST_F(Entry, AFriendIsNotRecommendedAsWell) {
    account().friendData.SetFriendList({supporter("Fresh", 9)});
    account().friendData.SetRecommendList({supporter("Fresh", 9)});
    // The refusal keeps the server's list from replacing the one prepared here, so the same player
    // is in both lists and must still give a single entry.
    refuse("FriendRecommendList");
    openStory(kFirstStage);
    EXPECT_EQ(player.findAll("m_BtnSelect").size(), 1u);
}

TEST_F(Entry, APopupClosedBeforeTheSupportersComeIsLeftAlone) {
    bool wasSetUp = false;
    popup = windows().ShowPopup<PopupStageInfo>();
    // The popup closes while the request is on its way. The setup must not run on it, but the list
    // that arrives is still stored in the account.
    popup->SetSupporterData([&] { wasSetUp = true; });
    popup->OnClickClose();
    player.seconds(0.5f);
    EXPECT_FALSE(wasSetUp);
    EXPECT_FALSE(account().friendData.RecommendList().empty());
}

TEST_F(Entry, TheBackKeyTellsTheWindowBehindLikeTheCloseButton) {
    openStory(kFirstStage);
    int closes = 0;
    popup->ACT_STAGE_POPUP_CLOSE = [&] { ++closes; };
    player.key("Escape");
    player.seconds(0.3f);
    EXPECT_FALSE(popup);
    // Counting tells more than a flag: the window behind must hear of the closing exactly once.
    EXPECT_EQ(closes, 1);
}

TEST_F(Entry, MembersSwapPlacesAndTheCourtCancelsASwap) {
    open(tables().GetStoryStageData(kFirstStage));
    touch("m_BtnTeamSelect");
    const TeamPtr team = account().userData.GetUserTeamInfo(1);
    std::vector<int64_t> places = team->m_PlaceSnNo();
    touch("Place1/m_Thumb");
    look("swap");
    // The first touch marks a member for a swap. Pressing a free part of the court, 90 beside the
    // middle of the stadium, drops the mark, so the next touch starts a new swap instead of ending
    // this one.
    player.holdAt(*engine::Driver::placeOf(*player.find("stadium")) + engine::Vec2{0, 90}, 0.05f);
    EXPECT_FALSE(player.shown("m_Change"));
    touch("Place1/m_Thumb");
    touch("Place3/m_Thumb");
    // The expected order is made by hand from the copy taken before: places 1 and 3 change and the
    // others stay.
    std::swap(places[0], places[2]);
    EXPECT_EQ(team->m_PlaceSnNo(), places);
    EXPECT_TRUE(player.shown("Place3/m_Leader"));
}

TEST_F(Entry, AStageShowsTheStarsThatWereEarnedAndThePowerThatAMemberHasGained) {
    const Row<JStoryStageData> stage = tables().GetStoryStageData(kFirstStage);
    // Emptied first, so that the stars come from the three conditions set here: 101 and 301 are
    // met, and the 0 between them leaves the second star dark.
    account().storyData = {};
    account().storyData.SetStoryStageClearStar(stage, {101, 0, 301});
    open(stage);
    std::vector<bool> isEarned;
    for (const char* star : {"Star1", "Star2", "Star3"})
        isEarned.push_back(player.find(star)->get<UIIconTitleValuePatternObject>()->IconName() ==
                           "Story_ModeStageStar_JP");
    EXPECT_EQ(isEarned, (std::vector{true, false, true}));

    const TeamPtr team = account().userData.GetUserTeamInfo(1);
    const int power = team->TeamSnumPowerData.battlePower;
    // The level is changed behind the team's back. The power is reckoned anew when the popup
    // opens, which is what the second open is for.
    team->GetCharacterInfoByPosition(0)->Level += 5;
    open(stage);
    EXPECT_GT(team->TeamSnumPowerData.battlePower, power);
    touch("m_BtnTeamSelect");
    EXPECT_EQ(player.textOf("m_lblPowerHome"), engine::toText(team->TeamSnumPowerData.battlePower, "N0"));
}

TEST_F(Entry, ALockedStageCannotBeStartedAndABossDoesNotLead) {
    // A copy of the row, so the changes below do not reach the tables. With the story progress
    // emptied, this later stage is locked.
    JStoryStageData stage = *tables().GetStoryStageData(1011010);
    account().storyData = {};
    // With a single condition left there is a single star to show.
    stage.StarclearConditionId.resize(1);
    // The boss stands in the first place, where the leader's mark would otherwise be; it gets its
    // own mark and no other enemy takes over the lead.
    stage.EnemyIdList = {tables().first<TABLEDATA::JEnemy>("RankType", 3)->Id, kEnemies[0]};
    open(Row(stage));
    touch("m_BtnTeamSelect");
    touch("awayTeamBtn");
    look("locked");
    EXPECT_TRUE(player.shown("Place1/m_Boss"));
    EXPECT_FALSE(player.shown("m_Leader"));
    EXPECT_FALSE(player.shown("Star2"));
    EXPECT_FALSE(player.shown("m_BtnNextStage"));
    EXPECT_FALSE(player.find("btnStart")->get<engine::Button>()->takesClicks());
}

TEST_F(Entry, EachTrialTellsItsCostAndSendsItsOwnRequest) {
    const std::string tip = "Entry_SupporterHelp";
    // The refusal answers this protocol alone. Seeing its text means that the button sent the
    // right request, and that nothing in the client held it back.
    const auto isRefusedByServer = [&](const char* start, const char* protocol) {
        refuse(protocol);
        touch(start);
        return player.shown("\"" + GetUIText("SERVER_ERROR_0902") + "\"");
    };
    // With these at 0 the costs below are known exactly, whatever the sample player owned.
    for (const GoodsId goods : {GoodsId::WEEKLY_TICKET, GoodsId::TOWER_TICKET, GoodsId::FREE_CHALLENGE_TICKET})
        header().SetGoodsData(goods, 0);
    header().SetGoodsData(GoodsId::CHALLENGE_TICKET, 2);
    header().SetShoesUpdate(3, serverNow().count);

    open(Row(JWeeklyGameStageData{.Id = 1,
                                  .Difficulty = 2,
                                  .TipMessageTextId = tip,
                                  .EnemyIdList = kEnemies,
                                  .StadiumId = 2,
                                  .StageRewardId = kFirstStage}));
    look("weekly");
    EXPECT_EQ(player.textOf("cost"), "1 / [FF4E59]0[-]");
    // The weekly game is stopped in the client, with its own text and without asking the server.
    // The tower below does send its request with no ticket left.
    touch("btnWeeklyStart");
    EXPECT_TRUE(player.shown("\"" + GetUIText("Challenge_WeeklyDiffiuclt_NotEnoughPlayCount") + "\""));

    open(Row(JChallengeTowerData{.Id = 1, .FloorNum = 4, .StadiumId = 5, .EnemyIdList = kEnemies}));
    EXPECT_EQ(player.textOf("cost"), "[FF4E59]1[-] / 0");
    EXPECT_TRUE(isRefusedByServer("btnChallengeStart", "ChallengeTowerBattleIn"));
    // The error text has to fade first, or the next check would find this one and pass for the
    // wrong reason.
    player.seconds(4);

    open(Row(JTeamChallengeData{.Id = 1, .StadiumId = 3, .EnemyIdList = kEnemies}));
    touch("m_BtnTeamChallengeTeamSelect");
    EXPECT_EQ(player.textOf("cost"), "1 / 2");
    EXPECT_TRUE(isRefusedByServer("m_BtnTeamChallengeStart", "TeamChallengeStageIn"));
    // The free tickets are at 0, so the two paid ones are shown and the start notes that one of
    // those is used.
    EXPECT_TRUE(GameManager::ins()->isUsePaidTicket);
    player.seconds(4);

    open(Row(JUndergroundStadiumData{.Id = 1, .StadiumId = 4, .EnergyCount = 5, .EnemyIdList = kEnemies}));
    EXPECT_EQ(player.textOf("cost"), "[FF4E59]5[-] / 3");
    // Five is just enough, so the red mark goes. The popup reads the new amount on Refresh.
    header().SetShoesUpdate(5, serverNow().count);
    popup->Refresh();
    EXPECT_EQ(player.textOf("cost"), "5 / 5");
    EXPECT_TRUE(isRefusedByServer("btnMonthlyStart", "UnderGroundStadiumIn"));
    // A refused start of this trial closes the popup.
    EXPECT_TRUE(player.waitFor([&] { return !popup; }, 2));
}

TEST_F(Entry, ShowsTheTicketsThatMidnightBrings) {
    header().SetGoodsData(GoodsId::TOWER_TICKET, 0);
    open(Row(JChallengeTowerData{.Id = 1, .FloorNum = 4, .StadiumId = 5, .EnemyIdList = kEnemies}));
    EXPECT_EQ(player.textOf("cost"), "[FF4E59]1[-] / 0");
    // A full day passes a midnight from any hour, and the open popup has to notice it without
    // being opened again.
    pass(engine::oneDay);
    EXPECT_EQ(player.textOf("cost"), "1 / 10");
}

TEST_F(Entry, AnAwayGameShowsItsTicketAndNeedsNoRoomForAnother) {
    tables().SetTableJsonData(TABLEDATA::JAwayGameBuff, R"({"array":[{"Id":1,"BuffText":"Goods_Count_1"}]})");
    const auto ticket = std::make_shared<UserInvitationInfoData>(AwayGameTicket{.ticketSn = 7,
                                                                                .name = "Owlets",
                                                                                .battlePower = 12345,
                                                                                .goodBuffId = {1},
                                                                                .goodBuffValue = {3},
                                                                                .badBuffId = {1, 1},
                                                                                .badBuffValue = {2.5f, 1}});
    open(ticket, nullptr);
    look("away");
    touch("awayTeamBtn");
    EXPECT_EQ(player.textOf("m_lblPowerAway"), "12,345");
    touch("homeTeamBtn");
    EXPECT_EQ(player.textOf("m_LbTeamName"), "Team Owlets");
    // Values of bad buffs are given as positive numbers and shown with a minus and one decimal,
    // one line for each.
    EXPECT_EQ(player.textOf("m_LbDeff"), "  ×-2.5\n  ×-1.0");
    EXPECT_EQ(player.textOf("m_lblRecommandPower"), "12,345");

    // Without a free slot a new ticket could not be taken in. Playing one that is already held
    // must still reach the server.
    header().CurrentInvitationSlot = 0;
    refuse("AwayGameBattleIn");
    touch("m_BtnAwayGameStart");
    EXPECT_TRUE(player.shown("\"" + GetUIText("SERVER_ERROR_0902") + "\""));
    // This fixture does not set the tables up again, so the rows replaced above are loaded back
    // here.
    tables().LoadTable(TABLEDATA::JAwayGameBuff, false);
}

TEST_F(Entry, AFullBagOffersMoreRoomAsLongAsSomeCanBeBought) {
    const Row<JGlobalDataData> rules = tables().GetGlobalData();
    const auto offers = [&](void (WindowManager::*tell)()) {
        windows().CloseAllPopup(true);
        (windows().*tell)();
        return player.shown("m_btnYes");
    };
    struct Case {
        void (WindowManager::*tell)();
        // A reference into the account, so writing to it in the loop changes what the next popup
        // reads.
        int& expansions;
        int most;
    };
    for (const Case& c : {Case{&WindowManager::ShowNotEnoughCharSlotMessagePopup, header().characterSlotExpandCount,
                               rules->MaxCharSlotExpandCount},
                          Case{&WindowManager::ShowNotEnoughEquipSlotMessagePopup, header().inventorySlotExpandCount,
                               rules->MaxEquipSlotExpandCount},
                          Case{&WindowManager::ShowNotEnoughTicketSlotMessagePopup, header().ticketSlotExpandCount,
                               rules->MaxAwayGameSlotExpandCount}}) {
        EXPECT_TRUE(offers(c.tell)) << c.most;
        c.expansions = c.most;
        EXPECT_FALSE(offers(c.tell)) << c.most;
    }
    windows().CloseAllPopup(true);
    header().CurrentInvitationSlot = 0;
    // The question itself opens a popup. The loop has already used up the ticket expansions, so it
    // offers to open the bag and not to buy more room.
    EXPECT_TRUE(IsFullInvitationTicketInventory());
    EXPECT_TRUE(player.shown("\"Open the bag\""));
}

TEST_F(Entry, TheArrowsOfASideStoryLeadThroughItsDifficulties) {
    tables().SetTableJsonData(TABLEDATA::JSubStoryStage, R"({"array":[
        {"Id":1,"ChapterId":9,"StageType":"Normal","StageNum":1,"StadiumId":3},
        {"Id":2,"ChapterId":9,"StageType":"Difficulty","StageNum":2,"Difficulty":1,"PrevStoryId":1},
        {"Id":3,"ChapterId":9,"StageType":"Difficulty","StageNum":2,"Difficulty":2,"PrevStoryId":2},
        {"Id":4,"ChapterId":9,"StageType":"Difficulty","StageNum":2,"Difficulty":3,"PrevStoryId":3}]})");
    // Assigns to the base part alone, which clears the side story progress and leaves the rest of
    // the manager as it is.
    static_cast<SubStoryProgress&>(*GameManager::ins()) = {};
    // Difficulty 1 of stage 2 is cleared, so the arrow from stage 1 leads to difficulty 2, the
    // first that is not. Difficulty 3 can be looked at but not started, because row 3 before it is
    // still open.
    GameManager::ins()->SetSubStoryClear(2, {1, 0, 0});
    open(GameManager::ins()->GetSubStoryInfo(1));
    touch("m_BtnTeamSelect");
    touch("m_BtnNextStage");
    look("side_story");
    EXPECT_EQ(player.textOf("difficultLabel"), inDifficultyColour(2, "NORMAL"));
    EXPECT_TRUE(player.find("btnStart")->get<engine::Button>()->takesClicks());
    touch("SubStoryDifficult_Right");
    EXPECT_EQ(player.textOf("difficultLabel"), inDifficultyColour(3, "HARD"));
    EXPECT_FALSE(player.shown("SubStoryDifficult_Right"));
    EXPECT_TRUE(player.shown("SubStoryDifficult_Left"));
    EXPECT_FALSE(player.find("btnStart")->get<engine::Button>()->takesClicks());
    tables().LoadTable(TABLEDATA::JSubStoryStage, false);
}

TEST_F(Entry, TheTutorialStageStartsWithoutTheServer) {
    header().tutorialStep = 0;
    open(Row<JStoryStageData>());
    touch("m_BtnTeamSelect");
    look("tutorial");
    player.touch("btnStart");
    // A single frame leaves no time for a server's answer, so the change of scene has to come from
    // the client alone. The server's match stays at 0.
    player.frames(1);
    EXPECT_EQ(ZorvaneScene::CurrentScene(), ZorvaneScene::SceneName_InGame);
    EXPECT_EQ(local.server().player()->match.stageId, 0);
}

TEST_F(Entry, TheScouterMovesOnAndWaitsAMinuteAfterAFailure) {
    const auto scouter = engine::instantiate("Scouter", windows().mWindowParent())->get<Scouter>();
    std::vector<int> renewals;
    scouter->SetInfo({});
    scouter->m_ACTIONRENEWAL = [&](int stageId) { renewals.push_back(stageId); };
    scouter->ReqScouterInfo({});
    player.seconds(0.5f);
    EXPECT_TRUE(player.shown("m_BtnScouter"));
    EXPECT_TRUE(tables().GetStoryStageData(scouter->GetStageId()));

    refuse("AwayGameScouterInfo");
    // Just past three hours the found stage runs out and a new one is asked for. The refusal is
    // reported as stage 0 and hides the button; after a minute the next attempt brings the
    // server's stage.
    pass(engine::oneHour * 3.01);
    EXPECT_EQ(renewals, std::vector{0});
    EXPECT_FALSE(player.shown("m_BtnScouter"));
    pass(engine::oneMinute);
    EXPECT_EQ(renewals, (std::vector{0, local.server().player()->scouter.scouterStageId}));
}

TEST_F(Entry, ATeamSlotTellsAClickFromALongPress) {
    const auto slot = engine::instantiate("UI/TeamPlayerSlot", windows().popupParent())->get<TeamPlayerSlot>();
    slot->object().add<engine::Panel>()->setDepth(WindowManager::DEPTH_POPUP);
    std::string heard;
    slot->ACT_CLICK = [&](int index, TeamPlayerSlot::eState, UserCharacterPtr) { heard += std::to_string(index); };
    slot->ACT_LONG_PRESS = [&](UserCharacterPtr) { heard += "long"; };
    const engine::Vec2 place = *engine::Driver::placeOf(slot->object());
    // An empty slot has nobody to show on a long press, so 0.7 seconds still count as a click.
    // With a character, 0.2 seconds click and 1.2 seconds call the long press without a click
    // after it.
    slot->SetStart(2, nullptr);
    player.holdAt(place, 0.7f);
    slot->SetStart(3, account().userData.GetUserCharacterList().front());
    player.holdAt(place, 0.2f);
    player.holdAt(place, 1.2f);
    EXPECT_EQ(heard, "23long");
}

TEST_F(Entry, AnItemBlockCountsAChosenItemOutAndHearsOnlyALastingPress) {
    const auto block = engine::world().make("Block")->add<zvItemBlock>();
    block->DisplayItemInfo(0, 0, std::make_shared<UserItemData>(UserItemData{.Count = 1}), 0);
    block->SetItemSelect(true);
    // The chosen item is taken off the shown count, here 1 - 1.
    EXPECT_EQ(block->GetItemCount(), 0);

    int calls = 0;
    block->SetOnPressListener([&] { ++calls; }, 0.5f);
    for (const float time : {0.2f, 1.5f}) {
        block->object().get<engine::PressListener>()->OnPress(true);
        player.seconds(time);
        block->object().get<engine::PressListener>()->OnPress(false);
        // Waiting on after the release shows that the short press does not fire late and that the
        // long one does not fire again.
        player.seconds(1);
    }
    EXPECT_EQ(calls, 1);
}

TEST(EntryRules, TeamChallengeArrowsPassOverUnusedStages) {
    Rows<JTeamChallengeData> all;
    // Stage 4 is not in use, so the arrow from 3 leads to 5 and the one from 5 back to 3. Past the
    // last stage the answer is an empty row.
    for (const int number : {3, 4, 5}) all.emplace_back(JTeamChallengeData{.StageNum = number, .IsUse = number != 4});
    EXPECT_EQ(neighbourStage(all, 3, +1), all[2]);
    EXPECT_EQ(neighbourStage(all, 5, -1), all[0]);
    EXPECT_FALSE(neighbourStage(all, 5, +1));
}

TEST(EntryRules, AWeakerTeamNeverGetsAMilderVerdict) {
    using enum StageDifficulty;
    // Power equal to the recommended 1,000 already counts as hard, and 900, nine tenths of it, is
    // the last value before very hard.
    for (const auto& [power, verdict] : {std::pair{1001.f, NORMAL}, {1000, HARD}, {900, HARD}, {899, VERYHARD}})
        EXPECT_EQ(zvStageInfo::GetDiff(power, 1000), verdict) << power;
}

}  // namespace
}  // namespace zorvane
