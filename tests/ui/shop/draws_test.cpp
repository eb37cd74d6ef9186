/*
 * Checks draws, the golden pass and the secret shop at three depths: as plain functions on
 * hand-made rows, as requests given straight to the server's operations, and as touches in a
 * running game. The direct requests work on a copy of the sample player, so a hundred thousand
 * draws leave the player that the client knows as it was. The rates counted there are then
 * compared with the texts of the popups. Some tests replace whole tables, which has to happen
 * before the window that reads them opens; the fixture sets the tables up again afterwards.
 */
#include "engine/device/device.h"
#include "engine/motion/sprite_renderer.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/game_manager.h"
#include "game/app/state/user_info.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/net/protocol/shop_operations.h"
#include "game/ui/community/chat/zv_chat_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/shop/gacha/effect_gacha_sprites.h"
#include "game/ui/shop/gacha/gacha_result_window.h"
#include "game/ui/shop/gacha/gacha_rules.h"
#include "game/ui/shop/gacha/gacha_shows.h"
#include "game/ui/shop/gacha/gacha_window.h"
#include "game/ui/shop/gacha/popup_gacha_ratio.h"
#include "game/ui/shop/goldenpass/golden_pass_claims.h"
#include "game/ui/shop/goldenpass/golden_pass_window.h"
#include "game/ui/shop/secretshop/secret_shop_window.h"
#include "game/ui/widgets/rewards/reward_lists.h"
#include "server/local_server.h"
#include "tests/app/game_fixture.h"

namespace zorvane {
namespace {

using engine::format;
using engine::Ref;
using enum ResponseResult;

TEST(DrawRules, BothEndsOfItsTimeBelongToADraw) {
    ZVTableJsonData store;
    // The expected order comes from GachaSortNum, not from the order of the rows: 3 sorts first
    // with 1, then 1 with 2, then 2 with 3. "None" and missing times both leave a draw open at any
    // moment tested here.
    store.SetTableJsonData(TABLEDATA::JGacha_Config, R"({"array":[
        {"Id":1,"GachaSortNum":2,"StartTime":"2024-05-01 00:00:00","EndTime":"2024-05-02 00:00:00"},
        {"Id":2,"GachaSortNum":3,"StartTime":"None","EndTime":"None"}, {"Id":3,"GachaSortNum":1}]})");
    const auto openAt = [&](int64_t ticks) {
        std::vector<int> ids;
        for (const auto& row : openDraws(store.GetTableData<TABLEDATA::JGacha_Config>(), engine::Ticks(ticks)))
            ids.push_back(row->Id);
        return ids;
    };
    // Both moments are in ticks, so start - 1 and end + 1 miss the period by the smallest step
    // there is. A comparison that left out either end would fail for the moment itself.
    const int64_t start = engine::moment(2024, 5, 1).count, end = engine::moment(2024, 5, 2).count;
    for (const int64_t inside : {start, end}) EXPECT_EQ(openAt(inside), (std::vector{3, 1, 2}));
    for (const int64_t outside : {start - 1, end + 1}) EXPECT_EQ(openAt(outside), (std::vector{3, 2}));
}

TEST(PassRules, CollectingAllStopsAtTheFirstLevelOutOfReach) {
    // Reward 14 needs level 4 and stands before 13, which needs level 3. At level 3 the walk ends
    // at 14, so 13 is not collected although it is within reach. The true flag marks the normal
    // part of 11 as taken, which leaves its high part still waiting once the high rewards are
    // open.
    GoldenPass pass{.goldenPassRewards = {{11, 1, true}, {12, 2}, {14, 4}, {13, 3}}};
    EXPECT_EQ(waitingPassRewards(pass, 3).normal, std::vector{12});
    EXPECT_TRUE(waitingPassRewards(pass, 3).high.empty());
    pass.isOpenHighReward = true;
    EXPECT_EQ(waitingPassRewards(pass, 3).high, (std::vector{11, 12}));
}

class DrawsTest : public GameTest {
protected:
    void SetUp() override {
        ASSERT_TRUE(local.enterAs(LocalGame::Sample::Veteran));
        player.seconds(1);
    }
    // Rows put in by SetTableJsonData would otherwise still be there for the next test. As a
    // destructor of the derived class it runs while GameTest is still whole.
    ~DrawsTest() override { tables().Init(); }

    bool appears(std::string_view path) {
        return player.waitFor([&] { return player.shown(path); });
    }
    // Waits for the widget and then a little longer, so that an opening window can settle before
    // the touch. A failed ASSERT leaves this helper but not the test that called it, so later
    // steps still run.
    void touch(std::string_view path) {
        ASSERT_TRUE(appears(path)) << path;
        player.seconds(0.3f);
        ASSERT_TRUE(player.touch(path)) << path;
    }

    // With a copy of the veteran, and no client in between.
    void onServer(const std::function<void(server::Call&)>& work) {
        // The copy lives for the whole of onServer, so changes made by one request are there for
        // the next one in the same work, and are dropped when it returns.
        server::Player copy = *local.server().player();
        local.server().game.amend(copy.serial, [&](server::Call& real) {
            // The tables, the random source and the time come from the real call; just the player
            // is exchanged for the copy.
            server::Call call{copy, real.tables, real.random, real.now};
            work(call);
        });
    }
    // A refusal changes nothing.
    template <Protocol protocol>
    ResponseResult ask(server::Call& call, const typename Operation<protocol>::Request& request) {
        // The player is put back after any result but OK. A chain of requests in one call can
        // therefore mix refusals and successes, with the successes alone carried forward.
        const server::Player before = call.player;
        const ResponseResult result = operations.carryOut(protocol, call, engine::toJson(request), answer);
        if (result != OK) call.player = before;
        return result;
    }

    static constexpr int kDraws = 100'000;
    void drawMany(int configId, const std::function<void(const ResGatchaRolling&)>& count) {
        const std::string request = engine::toJson(ReqGatchaRolling{.gatchaId = configId, .gatchaCount = kTenDraw});
        onServer([&](server::Call& call) {
            // One unit of the goods for each draw pays for the whole run, so the loop cannot end
            // in a refusal for lack of tickets.
            call.player.purse(tables().GetGatchaConfigData(configId)->TenGachaGoodsId).goodsCount = kDraws;
            for (int drawn = 0; drawn < kDraws; drawn += kTenDraw) {
                // What was drawn is thrown away before the next request. Otherwise the slots would
                // fill up and the server would answer with a refusal such as MAX_CHARACTER_SLOT
                // long before the end.
                call.player.characters.clear();
                call.player.equipment.clear();
                call.deeds.clear();
                // Inside the lambda a failed ASSERT leaves the lambda alone, which ends the
                // drawing; the caller then goes on to compare too few hits.
                ASSERT_EQ(operations.carryOut(Protocol::GatchaRolling, call, request, answer), OK);
                count(*engine::fromJson<ResGatchaRolling>(answer));
            }
        });
    }
    // Within four standard deviations. Answers the share that is shown.
    static double expectShare(int hits, const Ref<engine::Object>& line, std::string_view label) {
        // std::stod stops at the first character that does not belong to the number, so a percent
        // sign behind it is ignored. "2.5%" becomes 0.025.
        const double shown = std::stod(line->find(label)->get<engine::Label>()->text()) / 100;
        // The deviation is that of a binomial count, the root of n·p·(1 - p). For a shown 2 % that
        // means 2,000 expected hits, a deviation of about 44 and an allowed distance of about 177.
        // A shown share of 0 allows no hit at all.
        EXPECT_NEAR(hits, shown * kDraws, 4 * std::sqrt(kDraws * shown * (1 - shown))) << line->path();
        return shown;
    }

    const server::Operations operations;
    // Filled by carryOut and overwritten by the next request, so a reply has to be read before
    // another one is sent.
    std::string answer;
};

TEST_F(DrawsTest, AHundredThousandCharactersComeAtTheRatesThatThePopupShows) {
    std::map<std::pair<int, std::string>, int> hits;  // by rarity and the text of the grade
    int presents = 0;
    drawMany(1, [&](const ResGatchaRolling& reply) {
        const auto& drawn = reply.rewardDatabase.characterList;
        // Characters beyond the ten that were asked for are presents at the end of the list. They
        // are counted apart, because including them would shift the rates.
        presents += static_cast<int>(drawn.size()) - kTenDraw;
        for (int place = 0; place < kTenDraw; ++place) {
            const Row<JCharacterData> row = tables().GetCharacterData(drawn.at(place).characterId);
            // The text has to be built just like the label in the popup, since the two are matched
            // as strings further down.
            ++hits[{row->Rarity, format("{0} ★", row->Grade)}];
        }
    });
    // A present comes with every thirtieth draw, and the count starts with 25 already made:
    // 100,025 / 30 gives 3,334, where a start from zero would give 3,333.
    EXPECT_EQ(presents, (25 + kDraws) / 30);

    touch("btn_Gacha");
    touch("m_Btn_Ratio");
    double total = 0;
    for (int rarity = 1; rarity <= kLegendRarity; ++rarity)
        for (const auto& line : player.find(format("Tier{0}/m_listGrade", rarity))->children())
            if (line->activeSelf())
                total += expectShare(hits[{rarity, line->find("m_lblGrade")->get<engine::Label>()->text()}], line,
                                     "m_lblRatio");
    // Comparing line by line would not notice a grade that the popup leaves out; shares that do
    // not add up to 1 do.
    EXPECT_NEAR(total, 1, 1e-9);
}

TEST_F(DrawsTest, AHundredThousandItemsComeAtTheRatesThatThePopupShows) {
    std::map<std::string, int> hits;  // by the text of the line
    std::map<int, int> byId;
    drawMany(3, [&](const ResGatchaRolling& reply) {
        for (const int id : reply.resultIds) ++byId[id];
    });
    for (const auto& [id, count] : byId) {
        const Row<JGacha_ItemData> row = tables().GetGatchaItemData(id);
        // Different ids can lead to the same name and count, and the popup is matched by that
        // text, so their hits are added together.
        hits[format("{0}×{1}", rewardLook(ProductType(row->ProductType), row->ItemId)->name, row->ItemCount)] += count;
    }

    const auto popup = windows().ShowPopup<PopupGachaItemRatio>();
    popup->SetData(tables().GetGatchaConfigData(3)->ProbId);
    player.seconds(0.3f);
    double total = 0;
    for (const auto& line : popup->object().allBelow<PopupGachaItemRatio_Item>())
        total +=
            expectShare(hits[line->object().find("m_Name")->get<engine::Label>()->text()], &line->object(), "m_Ratio");
    EXPECT_NEAR(total, 1, 1e-9);
}

TEST_F(DrawsTest, TheServerRefusesWhatIsNotPaidReachedOrLeft) {
    onServer([&](server::Call& call) {
        using enum Protocol;
        // Requests run in order on one player, so what is set up or bought in one step still holds
        // for those below it.
        EXPECT_EQ(ask<GatchaRolling>(call, {.gatchaId = 1, .gatchaCount = -1}), INVALID_PACKET_DATA);
        // Nine tickets are one short of a draw of ten.
        call.player.purse(1001).goodsCount = 9;
        EXPECT_EQ(ask<GatchaRolling>(call, {.gatchaId = 2, .gatchaCount = 10}), NOT_ENOUGH_FRIEND_GATCHA_TICKET);
        // With 191 characters there is no room for ten more, yet draw 3 goes through, as its items
        // do not need character slots.
        call.player.characters.resize(191);
        EXPECT_EQ(ask<GatchaRolling>(call, {.gatchaId = 1, .gatchaCount = 10}), MAX_CHARACTER_SLOT);
        EXPECT_EQ(ask<GatchaRolling>(call, {.gatchaId = 3, .gatchaCount = 10}), OK);

        EXPECT_EQ(ask<GoldenPassReward>(call, {.goldenPassId = 2, .rewardIds = {101}}), INVALID_DATE);
        EXPECT_EQ(ask<GoldenPassReward>(call, {.goldenPassId = 1, .rewardIds = {102}}),
                  NOT_ENOUGH_GOLDENPASS_CONDITION);
        EXPECT_EQ(ask<GoldenPassReward>(call, {.goldenPassId = 1, .highRewardIds = {101}}), NOT_OPEN_HIGH_REWARD);
        // The same id twice in one request has to be refused too, or a single reward would be paid
        // out two times.
        EXPECT_EQ(ask<GoldenPassReward>(call, {.goldenPassId = 1, .rewardIds = {101, 101}}),
                  ALREADY_RECEIVE_GOLDENPASS_REWARD);
        EXPECT_EQ(ask<GoldenPassMissionReward>(call, {.goldenPassId = 1, .missionIds = {102}}),
                  NOT_ENOUGH_GOLDENPASS_CONDITION);
        // From 18,999 points one more level can be bought; the points it adds make the next
        // purchase exceed the maximum.
        call.player.tasks.goldenPass.exp = 18'999;
        EXPECT_EQ(ask<GoldenPassLevelUp>(call, {.goldenPassId = 1}), OK);
        EXPECT_EQ(ask<GoldenPassLevelUp>(call, {.goldenPassId = 1}), GOLDENPASS_EXP_OVER_MAX);

        // The list ends one tick from now. The entry without a limit is the one tried again after
        // the time has moved on, so its refusal can come from the time alone: at the very tick of
        // the end the list is already gone.
        call.player.secretShop = {call.now + 1, {{0, 8}, {1, 7}}};  // one with a limit of 1, one without
        EXPECT_EQ(ask<SecretShopBuyItem>(call, {.shopIndex = 0}), OK);
        EXPECT_EQ(ask<SecretShopBuyItem>(call, {.shopIndex = 0}), CANT_BUY_MAXCOUNT);
        EXPECT_EQ(ask<SecretShopBuyItem>(call, {.shopIndex = 1}), OK);
        ++call.now;
        EXPECT_EQ(ask<SecretShopBuyItem>(call, {.shopIndex = 1}), NOT_FOUND_SECRET_SHOP_INFO);
    });
}

TEST_F(DrawsTest, TheTutorialsDrawIsRepeatedUntilNoneIsLeftAndThenKept) {
    // Five results are seen, the first and four repeats, but the list may grow by just the ten
    // characters of the last one.
    const size_t before = account().userData.GetUserCharacterList().size();
    windows().PushWindow<GachaWindow>()->SetResemara({});
    for (int left = 4; left >= 0; --left) {
        touch("m_btnSkip");
        ASSERT_TRUE(appears("m_btnAllOpen"));
        player.key("Escape");
        ASSERT_TRUE(appears("m_btnResetMaraConfirm"));
        EXPECT_EQ(player.textOf("m_lblResetMaraGachaCount"), format("{0}/5", left));
        // At 0/5 there is nothing left to repeat, so the loop ends with the confirmation still
        // open for the checks below.
        if (left == 0) break;
        touch("m_btnResetMaraGacha");
        touch("PopupTutorialGachaRollingConfirm/m_btnConfirm");
    }
    EXPECT_FALSE(player.find("m_btnResetMaraGacha")->get<engine::Button>()->takesClicks());
    // Neither the back key nor a cancel button may lead out here; keeping the result is the one
    // way on.
    player.key("Escape");
    EXPECT_FALSE(player.shown("m_btnCancel"));
    touch("m_btnResetMaraConfirm");
    touch("PopupTutorialGachaConfirm/m_btnConfirm");
    ASSERT_TRUE(appears("LobbyWindow"));
    EXPECT_EQ(account().userData.GetUserCharacterList().size(), before + 10);
}

TEST_F(DrawsTest, LegendsAreAnnouncedOnceAndThoseSkippedAfterOneAreNot) {
    constexpr int nori = 1020144, tess = 1010411, nova = 1050344;
    // Shows three prepared characters, plays the given touches and leaves for the lobby. The ids
    // are gathered in a multiset, so that a legend announced twice would show up as two entries.
    const auto announcedAfter = [&](std::initializer_list<const char*> touches) {
        const auto chat = zvChatManager::Instance()->GetChatMessage();
        chat->clear();
        RewardDatabase drawn;
        for (const int id : {nori, tess, nova}) drawn.characterList.push_back({.characterId = id});
        windows().PushWindow<GachaWindow>();
        windows().PushWindow<GachaResultWindow>()->SetData(1, kTenDraw, drawn);
        EXPECT_TRUE(appears("m_btnAllOpen"));
        for (const std::string_view path : touches) path == "Escape" ? player.key("Escape") : touch(path);
        player.seconds(1);
        windows().PushWindow(EWINDOW_NAME::LobbyWindow);
        player.seconds(1);
        std::multiset<int> ids;
        for (const ChattingData& message : *chat)
            if (message.achive_char_id != 0) ids.insert(message.achive_char_id);
        return ids;
    };
    // Leaving without opening anything still announces both legends, and tess, who is none, is
    // left out.
    EXPECT_EQ(announcedAfter({}), (std::multiset{nori, nova}));
    EXPECT_EQ(announcedAfter({"Escape"}), (std::multiset{nori, nova}));
    // Here the opening has reached nori when the skip comes, so nori has been announced and nova
    // is passed over in silence.
    EXPECT_EQ(announcedAfter({"m_btnAllOpen", "m_btnSkip"}), std::multiset{nori});
}

TEST_F(DrawsTest, AResultWithNothingToShowHasAWayOut) {
    touch("btn_Gacha");
    // The result holds a single id that gives the window nothing to show, so the cancel button has
    // to be there without any card being opened.
    windows().PushWindow<GachaResultWindow_Item>()->SetData(tables().GetGatchaConfigData(3), {999});
    touch("m_btnCancel");
    EXPECT_TRUE(appears("m_Btn_1_Time"));
}

TEST_F(DrawsTest, NextMovesOnWithoutPicturesAndForEquipment) {
    // The first row names a picture that does not exist, the second names none, and the third has
    // a grade above the stars in use.
    tables().SetTableJsonData(TABLEDATA::JCharacter, R"({"array":[
        {"Id":1,"Grade":5,"CharCutSceneResource":"Nobody"}, {"Id":2,"Grade":3}, {"Id":3,"Grade":9}]})");
    int asked = 0;
    const auto popup = windows().ShowPopup<PopupGachaOpen>();
    popup->ACT_NEXT = [&] { ++asked; };
    for (const int id : {1, 2}) {
        popup->SetData(tables().GetCharacterData(id));
        touch("m_btnNext");
        // The first touch ends the running show and the second asks for the next one. For id 1 the
        // count goes 0, then 1; for id 2 it goes 1, then 2.
        EXPECT_EQ(asked, id - 1);  // that only hurried it
        touch("m_btnNext");
    }
    EXPECT_TRUE(player.shown("Star3") && !player.shown("Star4"));
    popup->SetData(tables().GetCharacterData(3));
    touch("m_btnNext");
    popup->SetData(account().userData.GetUserEquipmentItemList().back());
    touch("m_btnNext");
    // Two from the loop and one each from the last character and the equipment, where a single
    // touch is enough.
    EXPECT_EQ(asked, 4);
}

TEST_F(DrawsTest, WithoutAnOpenDrawTheWindowSaysSo) {
    tables().SetTableJsonData(TABLEDATA::JGacha_Config, R"({"array":[]})");
    touch("btn_Gacha");
    EXPECT_TRUE(appears("m_Closed"));
    EXPECT_FALSE(player.shown("m_Btn_1_Time"));
}

TEST_F(DrawsTest, AnEffectShowsABallForEachGradeThatItHasRoomFor) {
    const auto scene = windows().mWindowParent()->addChild("Scene");
    for (int ball = 0; ball < 2; ++ball) {
        const auto holder = scene->addChild("Ball");
        holder->addChild("ball_2")->add<engine::SpriteRenderer>();
        holder->add<Dummy_EffectGacha_ChangeSpriteRenderer>()->SetSpriteRenderer();
    }
    const auto effect = scene->add<EffectGacha_ChangeSpriteRenderer>();
    // The balls are looked for below m_Parent, so they must exist and have their renderers set
    // before SetDummyList gathers them.
    effect->ChangeSpriteRendererList = {{.m_Parent = scene}};
    effect->SetDummyList();
    // Three grades meet two balls: 2 goes to the first as plain, 3 to the second as gold, and 5
    // finds no ball and must not reach past the end of the array.
    effect->ChangeSprite({2, 3, 5}, 2, "Gold", "Plain");
    const auto& balls = effect->ChangeSpriteRendererList[0].m_ArrayDummyObject;
    EXPECT_EQ(balls.at(0)->subSpriteName, "EffectResources/Plain2");
    EXPECT_EQ(balls.at(1)->subSpriteName, "EffectResources/Gold2");
    effect->ChangeSprite({1}, 2, "Gold", "Plain");
    // A ball used in the round before has to be hidden when there is no grade for it now.
    EXPECT_FALSE(balls[1]->isActive());
}

TEST_F(DrawsTest, AtTheTopOfThePassNoMissionIsOffered) {
    // More points than the last level needs are shown as a full bar, 1,000 / 1,000, and not as a
    // surplus.
    GameManager::ins()->GoldenPassData->exp = 25'300;
    touch("btn_GoldenPass");
    touch("m_Tabs/Tab1");
    EXPECT_EQ(player.textOf("m_CurLevelLabel"), "20");
    EXPECT_EQ(player.textOf("m_NextLevelLabel"), "Max");
    EXPECT_EQ(player.textOf("m_ExpLabel"), "1,000 / 1,000");
    EXPECT_TRUE(player.shown("m_MissionEmptyObj"));
    EXPECT_FALSE(player.find("m_BtnCompleteAll")->get<engine::Button>()->takesClicks());

    // The parts are cut off, not rounded: 119 seconds read as one minute, and anything under a
    // second gives an empty text.
    EXPECT_EQ(seasonTimeText(engine::oneDay * 1000), "No end date");
    EXPECT_EQ(seasonTimeText(engine::oneHour * 25), "01 d 01 h");
    EXPECT_EQ(seasonTimeText(engine::oneSecond * 119), "01 min");
    EXPECT_EQ(seasonTimeText(engine::TimeSpan(engine::oneSecond.count - 1)), "");
}

TEST_F(DrawsTest, ASecretListThatComesTooLateIsAskedForAgainOnlyAfterAPause) {
    const auto shop = windows().PushWindow<SecretShopWindow>();
    // The list is already over by one tick when it arrives. Of its two entries 999 has no product
    // and is dropped, which leaves one, and that one is bought out and therefore darkened.
    shop->SetData({serverNow().count - 1, {{0, 8, 1}, {1, 999}}});
    player.seconds(2);
    EXPECT_EQ(shop->GetViewList(), 1);
    EXPECT_TRUE(player.shown("BlackObj"));
    // hold takes UTC, so the zone is taken off the local time first. Two seconds after the late
    // list nothing had been asked for; eleven seconds further on the pause is over and a full list
    // of six arrives.
    engine::device().clock.hold(engine::device().clock.local() - engine::device().clock.zone() +
                                engine::oneSecond * 11);
    EXPECT_TRUE(player.waitFor([&] { return shop->GetViewList() == 6; }));
}

}  // namespace
}  // namespace zorvane
