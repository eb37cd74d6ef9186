/*
 * Checks the state that screens share through GameManager and the account: goods that refill,
 * events, passes, the collection book, mail, offers and friends, and with them the name check,
 * product texts and reported milestones. Tests fill tables and fields, move the held clock and
 * then read the answer, after a fixed step where the state changes by itself. Many cases sit
 * exactly on a limit, to show whether the limit itself still belongs to the period.
 */
#include "game/account/areas/uset_data_time_package.h"
#include "game/account/areas/zv_user_data_friend.h"
#include "game/account/models/user_character_info.h"
#include "game/account/reward_info.h"
#include "game/account/zv_user_data.h"
#include "game/app/common/check_string_filter.h"
#include "game/app/common/products.h"
#include "game/app/phone/attribution.h"
#include "game/net/protocol/account_records.h"
#include "game/net/protocol/character_records.h"
#include "game/net/protocol/friend_records.h"
#include "game/net/protocol/league_records.h"
#include "game/net/protocol/mission_records.h"
#include "game/net/protocol/shop_records.h"
#include "game/tables/shop_records.h"
#include "game/tables/stage_records.h"
#include "game/ui/shop/goldenpass/golden_pass_claims.h"
#include "tests/account/area_fixture.h"

namespace zorvane {
namespace {

using engine::oneHour;
using engine::oneMinute;
using engine::oneSecond;
using engine::Ticks;
using engine::TimeSpan;
using T = TABLEDATA;

// The reference leads to the one shared instance, so a test writes to the same object that the
// tested code reads.
struct StateTest : AreaTest {
    GameManager& game = *GameManager::ins();
};

TEST_F(StateTest, GoodsComeBackOverAnAbsenceButNotPastTheirLimit) {
    GoodsRefill refill;
    UserGoodsData goods{GoodsId::SHOES, 7, 0};
    EXPECT_FALSE(refill.step(&goods, noon));  // not set up
    // At most 10, with 2 more for every five minutes.
    refill.setUp(10, 2, oneMinute * 5);
    EXPECT_FALSE(refill.step(nullptr, noon));
    // A lastUpdateTime of 0 means that no period has begun: the first step only stores the present
    // time and adds nothing.
    EXPECT_FALSE(refill.step(&goods, noon));
    EXPECT_EQ(goods.lastUpdateTime, noon.count);
    EXPECT_FALSE(refill.step(&goods, noon + oneSecond * 270));
    // Of the 300 seconds, 270 are over, which leaves 30. Three goods are missing and come two at a
    // time, so being full takes one more whole period: 30 + 300 = 330.
    EXPECT_EQ(refill.untilNext, oneSecond * 30);
    EXPECT_EQ(refill.untilFull, oneSecond * 330);

    const Ticks later = noon + oneHour;
    // An hour holds twelve periods, but each step adds only one: 7 becomes 9, then 10 instead of
    // 11, and then the step reports no change.
    EXPECT_TRUE(refill.step(&goods, later));
    EXPECT_EQ(goods.goodsCount, 9);
    EXPECT_TRUE(refill.step(&goods, later));
    EXPECT_EQ(goods.goodsCount, 10);
    EXPECT_FALSE(refill.step(&goods, later));
    EXPECT_EQ(refill.untilFull, TimeSpan());
    // The time moves on by the two periods used, not to the present moment.
    EXPECT_EQ(goods.lastUpdateTime, (noon + oneMinute * 10).count);
}

TEST_F(StateTest, StaminaAndTicketsRefillAtEachFixedStep) {
    setTable(T::JGlobalData, R"({"ShoesRecoveryCount":1,"ShoesRecoveryTime":60})");
    setTable(T::JMainLeague, R"({"Id":1,"MaxTicketCount":5,"TicketRecoveryTime":600})");
    TeamInfoData& header = account().userData.teamInfoData;
    header.MaxShoes = 20;
    // Four minutes at one per minute make 3 into 7. The ticket has waited one of its ten minutes,
    // so it stays at 4 with nine left.
    header.DicGoods[GoodsId::SHOES] = {GoodsId::SHOES, 3, (noon - oneMinute * 4).count};
    header.DicGoods[GoodsId::LEAGUE_TICKET] = {GoodsId::LEAGUE_TICKET, 4, (noon - oneMinute).count};
    game.SetShoesTimer();
    game.SetLeagueTiecketTimer();
    // One step adds one unit at most, so four periods need several steps; the extra ones change
    // nothing.
    for (int i = 0; i < 10; ++i) game.fixedUpdate();
    EXPECT_EQ(header.GetGoodsCount(GoodsId::SHOES), 7);
    EXPECT_EQ(header.GetGoodsCount(GoodsId::LEAGUE_TICKET), 4);
    EXPECT_EQ(game.SHOES_REMAINDER_DATE(), oneMinute);
    EXPECT_EQ(game.TICKET_REMAINDER_DATE_TOTAL(), oneMinute * 9);
}

TEST_F(StateTest, ADropEventBeginsAndEnds) {
    int told = 0;
    game.onGlobalDropEventChanged.connect([&] { ++told; });
    game.SetGlobalDropEventInfo({(noon + oneMinute).count, (noon + oneHour).count, 1, 0});
    EXPECT_FALSE(game.isRunningGlobalDropEvent);
    device.clock.hold(noon + oneMinute * 2);
    game.fixedUpdate();
    // The second step finds the event already running and must not tell of it again: the count at
    // the end is 2, once for the beginning and once for the end.
    game.fixedUpdate();
    EXPECT_TRUE(game.isRunningGlobalDropEvent);
    // The end time itself no longer belongs to the event.
    device.clock.hold(noon + oneHour);
    game.fixedUpdate();
    EXPECT_FALSE(game.isRunningGlobalDropEvent);
    EXPECT_EQ(told, 2);
}

TEST_F(StateTest, ThePassOfTheNextSeasonIsDueWhenItBegins) {
    setTable(T::JGoldenPass, R"({"Id":1,"StartTime":"2020-01-01 00:00:00","EndTime":"2020-02-01 00:00:00"},
        {"Id":2,"StartTime":"2020-02-02 00:00:00","EndTime":"2020-03-01 00:00:00"})");
    const auto isDueAt = [&](int month, int day) {
        device.clock.hold(engine::moment(2020, month, day, 12));
        return isNewPassDue();
    };
    game.GoldenPassData = std::make_shared<GoldenPass>(GoldenPass{.id = 1});
    // At noon on 1 February the first season is over and the second has not begun, so no pass is
    // due. On the 2nd one is, until the held pass has the id of the new season.
    EXPECT_FALSE(isDueAt(1, 31));
    EXPECT_FALSE(isDueAt(2, 1));
    EXPECT_TRUE(isDueAt(2, 2));
    game.GoldenPassData->id = 2;
    EXPECT_FALSE(isDueAt(2, 2));
    game.GoldenPassData = nullptr;
}

TEST_F(StateTest, TheCollectionBookKnowsWhoWasOwned) {
    setTable(T::JCollectionTeam, R"({"Id":7,"CollectionStar":9},{"Id":8,"CollectionStar":5})");
    setTable(T::JCollectionData, R"({"Id":1,"Rarity":3,"TeamId":7},{"Id":2,"Rarity":5,"TeamId":7},
        {"Id":3,"Rarity":5,"TeamId":9})");
    setTable(T::JCharacter, R"({"Id":102,"TeamId":7,"Grade":4})");
    // The three texts are parallel lists: characters, owned marks and rewarded marks. On page 1,
    // 101 is owned and not rewarded, 102 is not owned, and 103 is both. The unreadable x, the
    // trailing commas and the marks missing on page 2 have to be borne.
    game.CollectionDataUpdate(
        {{7, 2, 0}}, {{1, "101,x,102,103,", "1,1,0,1,", "0,0,0,1,"}, {2, "102,104", "0", ""}, {3, "1", "1", "0"}});
    EXPECT_EQ(game.CollectionData().at(0).listChar.size(), 2u);
    // Page 2 comes first, with rarity 5 against 3.
    EXPECT_EQ(game.CollectionData().at(0).listChar[0]->collectionId, 2);
    EXPECT_TRUE(game.isCollectionReward());
    ASSERT_EQ(game.CollectionRewardCharList().size(), 1u);
    EXPECT_EQ(game.CollectionRewardCharList()[0].characterId, std::vector{101});

    game.CollectCharRewardUpdate(101);  // no such character in the table
    const auto gained = std::make_shared<UserCharacterInfo>();
    gained->ConvertUserCharacterData(UserCharacter{.sn = 1, .characterId = 102});
    account().userData.SetUserCharacterData(gained);
    // Character 102 has Grade 4 and stands on pages 1 and 2, so the team's 2 stars grow by 4
    // twice, to 10. Both pages now have something to claim.
    game.CollectCharHasUpdate(102);
    EXPECT_EQ(game.getCollectionTeamData(7)->collectionStar, 10);  // on two pages
    EXPECT_EQ(game.CollectionRewardCharList().size(), 2u);
    // Claiming 102 clears it on both pages. Page 1 stays in the list because 101 is still
    // unclaimed there, the earlier call for it having changed nothing.
    game.CollectCharRewardUpdate(102);
    EXPECT_EQ(game.CollectionRewardCharList().size(), 1u);
}

TEST_F(StateTest, TheSideStoryGoesOnWithWhatIsNotCleared) {
    // The rows are out of order on purpose for the search below: stage 2 exists in two
    // difficulties, with the harder one listed first. The type name Odd matches no type and
    // becomes NONE.
    setTable(T::JSubStoryStage, R"({"Id":3,"ChapterId":1,"StageNum":2,"Difficulty":2,"StageType":"Difficulty"},
        {"Id":1,"ChapterId":1,"StageNum":1,"StageType":"Normal"},
        {"Id":2,"ChapterId":1,"StageNum":2,"Difficulty":1,"StageType":"Odd"},{"Id":4,"ChapterId":1,"StageNum":3})");
    game.InitSubStoryClearData();
    // Id 99 has no row, so its stars are dropped both here and in SetSubStoryClear(). The stars of
    // stage 1 are merged: {1, 0} and {0, 1, 0} give {1, 1, 0}.
    game.UpdateSubStoryClearData({{1, {1, 0}}, {99, {1, 1, 1}}});
    game.SetSubStoryClear(1, {0, 1, 0});
    game.SetSubStoryClear(99, {1, 1, 1});
    EXPECT_EQ(game.GetSubStoryClearStar(1), (StageStars{1, 1, 0}));
    EXPECT_FALSE(game.GetSubStoryInfo(99));
    EXPECT_EQ(game.GetSubStoryInfo(2)->m_Type, eSubStoryStageType::NONE);
    EXPECT_EQ(game.GetCurrentSubStoryClear(), StageStars{});

    // Sets the current stage and asks for the one after it. The result is dereferenced each time,
    // so an entry with Id 0 stands for having no next stage.
    const auto next = [&](int from) {
        game.curSubStoryData = tables().GetSubStoryStageData(from);
        return game.nextSubStoryData()->Id;
    };
    // Of the two difficulties of stage 2 the easier comes first, and the harder follows once that
    // is cleared. With both cleared, the answer from stage 1 is 0, even though stage 3 is still
    // open.
    EXPECT_EQ(next(1), 2);
    game.SetSubStoryClear(2, {1, 0, 0});
    EXPECT_EQ(next(1), 3);
    game.SetSubStoryClear(3, {1, 0, 0});
    EXPECT_EQ(next(1), 0);
    game.SetSubStoryClear(4, {1, 0, 0});
    // Stage 3 has a single row, which is given even though it is already cleared.
    EXPECT_EQ(next(2), 4);
    EXPECT_EQ(next(4), 0);
}

struct PassTest : StateTest {
    PassTest() {
        setPass(100);
        setTable(T::JGoldenPassReward, R"({"Id":1,"RewardGroupId":4,"RewardLevel":1},
            {"Id":2,"RewardGroupId":4,"RewardLevel":30})");
        setTable(T::JGoldenPassMission, R"({"Id":5,"Count":3})");
        game.GoldenPassData = std::make_shared<GoldenPass>(GoldenPass{.id = 1});
    }
    // Writes the pass row anew, so a test can change the experience needed for a level. The season
    // ends exactly at noon.
    static void setPass(int step) {
        setTable(T::JGoldenPass, R"({"Id":1,"RewardGroupId":4,"StartTime":"2024-05-01","EndTime":"2024-05-10 12:00:00",
            "GoldenPassExp":)" + std::to_string(step) +
                                     "}");
    }
    GoldenPass& pass() { return *game.GoldenPassData; }
};

TEST_F(PassTest, ExperienceRaisesTheLevel) {
    // The level is 1 plus one for each full 100 experience: 250 gives 3. The highest RewardLevel,
    // 30, is the limit, so 5000 does not give 51.
    for (const auto& [exp, level] : {std::pair{0, 1}, {99, 1}, {100, 2}, {250, 3}, {5000, 30}}) {
        pass().exp = exp;
        EXPECT_EQ(game.GoldenPassLevel(), level) << exp;
    }
    // With no experience per level there is nothing to divide by, and the level is 1 even at 5000
    // experience.
    setPass(0);
    EXPECT_EQ(game.GoldenPassLevel(), 1);
    EXPECT_TRUE(game.isOpenGoldenPass());
    // Noon itself is still open; a single tick later the pass is closed.
    device.clock.hold(noon + TimeSpan(1));
    EXPECT_FALSE(game.isOpenGoldenPass());
}

TEST_F(PassTest, MarksShowWhatCanBeClaimed) {
    // At level 1 only the first reward is in reach, and its ordinary part is taken. Its high part
    // counts once the high rewards are open. The second one needs level 30.
    pass().goldenPassRewards = {{1, 1, true, false}, {2, 2, false, false}};
    EXPECT_FALSE(game.IsGoldenPassNewReward());
    pass().isOpenHighReward = true;
    EXPECT_TRUE(game.IsGoldenPassNewReward());
    game.UpdateGoldenPassMissionData({{1, 5, 1, 2, false}});
    EXPECT_FALSE(game.IsGoldenPassMissionReward());
    // The same mission replaces its entry, and 3 of 3 can be claimed.
    game.UpdateGoldenPassMissionData({{1, 5, 1, 3, false}});
    EXPECT_EQ(pass().goldenPassMissions.size(), 1u);
    EXPECT_TRUE(game.IsGoldenPassMissionReward());
    // At the highest level more experience has no use, so the mission is no longer marked.
    pass().exp = 5000;
    EXPECT_FALSE(game.IsGoldenPassMissionReward());
}

TEST_F(StateTest, AChosenPresentIsNotAnnouncedAgain) {
    // A lastRewardId left at 0 means nothing was chosen yet, so the first entry asks for attention
    // and the second does not.
    game.ChoiceAttendanceInfo = {{.attendanceId = 1}, {.attendanceId = 2, .lastRewardId = 5}};
    EXPECT_TRUE(game.IsChoiceAttendanceReward());
    game.UpdateChoiceAttendanceData({.attendanceId = 1, .lastRewardId = 4});
    EXPECT_FALSE(game.IsChoiceAttendanceReward());
}

TEST_F(StateTest, MailExpiresAndGoesWithItsAccount) {
    UserPost post;
    std::vector<UserPost> posts;
    // Given out of order, to show that the mail is sorted with the latest first.
    for (const int minute : {1, 3, 2}) {
        post.postSn = minute;
        post.updateTime = post.expireTime = (noon + oneMinute * minute).count;
        posts.push_back(post);
    }
    game.SetPosts(posts);
    ASSERT_EQ(game.Posts().size(), 3u);
    EXPECT_EQ(game.Posts()[0].postSn, 3);
    // At 150 seconds the mail of minutes 1 and 2 has expired, and the one of minute 3 remains.
    device.clock.hold(noon + oneSecond * 150);
    EXPECT_EQ(game.Posts().size(), 1u);
    game.ForgetAccount();
    EXPECT_TRUE(game.Posts().empty());
}

TEST_F(StateTest, ASeasonIsOpenBetweenItsEnds) {
    // No status has been received yet, which counts as closed.
    EXPECT_FALSE(game.IsAthleticOpen());
    const auto open = [&](bool active, Ticks start, Ticks end) {
        game.AthleticStatus = std::make_shared<ResAthleticStatus>(ResAthleticStatus{1, active, start.count, end.count});
        return game.IsAthleticOpen();
    };
    EXPECT_TRUE(open(true, noon - oneHour, noon + oneHour));
    EXPECT_FALSE(open(false, noon - oneHour, noon + oneHour));
    // Both ends are outside the season: starting now is not open yet, and ending now is already
    // closed.
    EXPECT_FALSE(open(true, noon, noon + oneHour));
    EXPECT_FALSE(open(true, noon - oneHour, noon));
    EXPECT_TRUE(game.IsNewSecretShop());
    game.SecretShopResetTime = noon;
    EXPECT_FALSE(game.IsNewSecretShop());
}

TEST_F(StateTest, MilestonesAreToldByName) {
    SendAFUnique(eAppsFlyerUnique::TenGacha_Done);
    SendAFBeginnerQuest(3);
    SendAFBeginnerQuest(0);
    SendAFStageClear(2, 7);
    SendAFLevel(9);
    SendAFPurchase(1234.5, "qx_12qx_3", "qx_ball");
    std::vector<std::string> names;
    for (const auto& event : device.services.appsFlyer.events()) names.push_back(event.name);
    // Numbers are padded to two digits, but the first number of a stage is not. Beginner quest 0
    // is told as 20.
    EXPECT_EQ(names, (std::vector<std::string>{"06_TenGacha_Done", "Beginner_03", "Beginner_20", "Stage_2_07",
                                               "Level_09", "qx_ball"}));
    const auto& purchase = device.services.appsFlyer.events().back().values;
    // The digits of the second argument are drawn together: qx_12qx_3 gives 123.
    EXPECT_EQ(purchase[1].second, "123");
    EXPECT_EQ(purchase[3].second, "1234.5");
}

TEST(NameCheck, WeighsTheLetters) {
    // The limits are 2 to 12. With multi a Korean letter weighs 2, so six make 12 and seven are
    // too many; without it each weighs 1. The Chinese letter weighs 2 even without multi, so one
    // is enough and five make 10, but with multi five go past 12. Spaces, hyphens and emoji are
    // refused.
    const struct {
        std::string_view name;
        bool multi, allowed;
    } cases[] = {{"ab", false, true},
                 {"a", false, false},
                 {"a b", false, false},
                 {"a-b", false, false},
                 {"ab😀", false, false},
                 {"가나다라마바", true, true},
                 {"가나다라마바사", true, false},
                 {"가나다라마바사", false, true},
                 {"漢", false, true},
                 {"漢漢漢漢漢", true, false},
                 {"漢漢漢漢漢", false, true}};
    for (const auto& [name, multi, allowed] : cases)
        EXPECT_EQ(CCheckStringFilter::checkLengthAndSpecialChar(name, 2, 12, multi), allowed) << name << multi;
    using enum CCheckStringFilter::eNOTY_ERROR_TYPE;
    const auto notice = [](std::string_view text) {
        return CCheckStringFilter::checkLengthAndSpecialCharForNoty(text, 1, 4);
    };
    // The text is also too long, so the check for its signs comes before the one for its length.
    EXPECT_EQ(notice("a far too long @"), DB_STRING_DETECTION);
    EXPECT_EQ(notice("  "), LENGTH_ERROR);
    // Spaces are allowed inside a notice, though they do not make one by themselves. This text
    // fits the limit of 4, and one more sign does not.
    EXPECT_EQ(notice("가 ㄱ"), OK);
    EXPECT_EQ(notice("가 ㄱ!"), LENGTH_ERROR);
}

TEST_F(StateTest, ProductsHaveNamesAndKinds) {
    setTable(T::JItem_Sub, R"({"Id":1,"UseType":"Badge","ItemIcon":"icon"},{"Id":2,"UseType":"ChoiceItem"})");
    setTable(T::JCharacter, R"({"Id":1,"IsTrainer":true,"CharCardThumbResource":"face"})");
    EXPECT_EQ(GetProductIconName(ProductType::SUB_ITEM, 1), "icon");
    EXPECT_EQ(GetProductIconName(ProductType::CHARACTER, 1), "face");
    EXPECT_EQ(GetProductIconName(ProductType::GOODS, 1), "");
    EXPECT_EQ(GetProductTypeText(ProductType::SUB_ITEM, 2), "");
    EXPECT_EQ(GetProductName(ProductType::USER_BUFF, 5), "");
    // A ticket fills in its serial number but has no amount, so the count stays 0.
    const RewardInfo ticket(AwayGameTicket{.ticketSn = 8, .ticketId = 3});
    EXPECT_EQ(ticket.count, 0);
    EXPECT_EQ(ticket.sn, 8);
    EXPECT_EQ(RewardInfo(UserSubItem{7, 3}).type, ProductType::SUB_ITEM);
}

struct OfferTest : StateTest {
    OfferTest() {
        // Package 100 needs a count of 3. Package 200 has a Count of 0 and comes with other counts
        // too. Package 300 was already bought as often as allowed and must not appear, and group
        // 11 has no achievement.
        setTable(T::JTimePackage, R"({"Id":1,"AchievementGroupId":10,"Count":3,"PackageID":100,"BuyTime":60},
            {"Id":2,"AchievementGroupId":10,"Count":0,"PackageID":200,"BuyTime":60},
            {"Id":3,"AchievementGroupId":10,"PackageID":300},{"Id":4,"AchievementGroupId":11,"PackageID":200})");
        setTable(T::JPackage, R"({"Id":100,"BuyMaxCount":1},{"Id":200,"BuyMaxCount":2},{"Id":300,"BuyMaxCount":1})");
        setTable(T::JAchievement, R"({"Id":10,"AchievementGroup":10,"ConditionType":"Story_Clear"})");
        offers.SetPackage({.shopList = {{11, 100, 0}, {13, 200, 0}, {11, 300, 1}, {1, 300, 0}}});
    }
    // Reports one achievement and tells how many packages are then on sale. Offers made by earlier
    // calls stay in the list.
    size_t after(int group, int count) {
        offers.SetData({{group, count, 0}});
        return offers.GetTimePackageList().size();
    }
    UsetData_TimePackage& offers = account().timePackageData;
};

TEST_F(OfferTest, AnAchievementPutsAPackageOnSaleForAWhile) {
    EXPECT_EQ(after(11, 1), 0u);  // no achievement has that number
    EXPECT_EQ(after(10, 1), 1u);
    // A count of 4 does not bring package 100: its target of 3 has to be hit exactly. Reporting 3
    // twice adds it only once.
    EXPECT_EQ(after(10, 4), 1u);
    EXPECT_EQ(after(10, 3), 2u);
    EXPECT_EQ(after(10, 3), 2u);
    const auto package = offers.GetTimePackageList()[0];
    EXPECT_EQ(package->Type, 1000);
    package->TimeStart(60);
    // The offer is over at exactly 60 seconds. The other one was not started and stays.
    device.clock.hold(noon + oneSecond * 60);
    EXPECT_EQ(offers.GetTimePackageList().size(), 1u);
    // A count of 1 can only bring back package 200, so that was the one that ran out.
    EXPECT_EQ(after(10, 1), 2u);  // again
    for (const auto& offer : offers.GetTimePackageList())
        if (offer->PackageID == 100) offers.AddBuycount(*offer);
    // Package 100 may be bought once and has been, so hitting its count again does not return it.
    EXPECT_EQ(after(10, 3), 1u);  // sold out
}

TEST_F(OfferTest, AnotherAccountStartsWithoutOffers) {
    device.credentials.setText("userKey", "one");
    // Init() goes by the stored userKey: it answers true and starts empty when the key has
    // changed, and false when it is the same. The key must therefore be set first.
    EXPECT_TRUE(offers.Init());
    EXPECT_EQ(after(10, 3), 2u);
    EXPECT_FALSE(offers.Init());
    device.credentials.setText("userKey", "two");
    EXPECT_TRUE(offers.Init());
    EXPECT_TRUE(offers.GetTimePackageList().empty());
    // Now two offers are listed although no achievement was reported for this account.
    game.isReviewServerConnected = true;
    EXPECT_EQ(offers.GetTimePackageList().size(), 2u);
}

TEST_F(StateTest, FriendsAreKnownByTheirCode) {
    zvUserData_Friend& friends = account().friendData;
    friends.SetFriendList({{.friendCode = "A"}, {.friendCode = "B", .canReceivePoint = true}});
    friends.SetRecommendList({{.friendCode = "C"}, {.friendCode = "D"}});
    EXPECT_TRUE(friends.IsNewFriendPoint());
    friends.UpdateFriendPointReceive();
    EXPECT_FALSE(friends.IsNewFriendPoint());
    EXPECT_TRUE(friends.IsFriendCondition({.friendCode = "A"}));
    friends.RemoveRecommendData({.friendCode = "C"});
    // Removing a code that is already gone changes nothing, so D remains.
    friends.RemoveRecommendData({.friendCode = "C"});
    EXPECT_EQ(friends.RecommendList().size(), 1u);
}

}  // namespace
}  // namespace zorvane
