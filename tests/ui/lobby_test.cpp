/*
 * Drives the lobby as a player would, against a local server, and compares what is on screen with
 * the account, the settings and the server's requests. The fixture fixes the device's clock and
 * enters the sample game, and its helpers wait for an object before touching it, so the tests read
 * as lists of steps. Time matters throughout: some tests move the device's clock, others the
 * server's time, and the two are set separately. State written straight into the account or a
 * manager reaches the screen after a window is refreshed or entered again. Two plain tests at the
 * end check promotion choice and rename prices without the game.
 */
#include "engine/device/device.h"
#include "engine/layouts/scene.h"
#include "engine/layouts/template.h"
#include "game/account/areas/club_battle_info.h"
#include "game/account/areas/user_data_club.h"
#include "game/account/content_mode.h"
#include "game/account/main_character.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_global_buff_info.h"
#include "game/app/state/user_info.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/content/sound_manager.h"
#include "game/login/platform_settings.h"
#include "game/net/requests/character_requests.h"
#include "game/tables/rename_price.h"
#include "game/ui/lobby/lobby_banners.h"
#include "game/ui/lobby/lobby_window.h"
#include "game/ui/lobby/notices/popup_notice.h"
#include "game/ui/lobby/notices/zv_bar_notice_message.h"
#include "game/ui/lobby/promotion.h"
#include "server/local_server.h"
#include "tests/app/game_fixture.h"
#include "tests/site.h"

namespace zorvane {
namespace {

using engine::Ref;

class LobbyTest : public GameTest {
protected:
    // Holds the clock at ten in the morning local time before entering, so that a test's few
    // seconds cannot run into another day. The clock is held in UTC, hence the zone is subtracted:
    // with a zone of +2 hours, 10:00 local is held as 08:00.
    void SetUp() override {
        engine::device().clock.hold(engine::startOfDay(engine::device().clock.local()) + engine::oneHour * 10 -
                                    engine::device().clock.zone());
        ASSERT_TRUE(local.enterAs(LocalGame::Sample::Veteran));
        player.seconds(1);
    }

    // Waits until the object is shown, then leaves 0.3 seconds on either side of the touch for the
    // screen to settle. A failed assertion leaves only this helper, so the calling test still runs
    // its next step.
    void touch(std::string_view path) {
        ASSERT_TRUE(player.waitFor([&] { return player.shown(path); })) << path;
        player.seconds(0.3f);
        player.touch(path);
        player.seconds(0.3f);
    }
    // Returns as soon as the object is shown, so only an expected absence costs the whole wait of
    // two seconds.
    bool comes(std::string_view path) {
        return player.waitFor([&] { return player.shown(path); }, 2);
    }
    // Passes through the Logo scene for a few frames before the login scene, so that what a test
    // reads afterwards comes from a new log-in and not from the lobby it left.
    void logInAgain() {
        engine::loadScene("Logo");
        player.frames(3);
        engine::loadScene(ZorvaneScene::SceneName_Login);
        reachLogin();
        touch("btnTouchLogin");
        ASSERT_TRUE(comes("LobbyWindow"));
    }
    // Counts from the time now held, so calls add up and a negative number goes back.
    static void passDays(int days) {
        engine::device().clock.hold(engine::device().clock.utc() + engine::oneDay * days);
    }
    void closeTopPopup() {
        player.seconds(0.5f);
        windows().GetCurrentPopup()->OnClickClose();
        player.seconds(0.5f);
    }
    // Behind the attendance boards.
    bool noticesCome() {
        while (comes("PopupAttendance")) closeTopPopup();
        // False when no page opened within the wait, which the tests use to prove that the notices
        // stay away.
        return comes("PopupWebView");
    }
};

TEST_F(LobbyTest, OptionsAreKept) {
    for (const char* step : {"naviIconMenu", "OPTION", "btnCutIn", "SFX/Icon", "m_BtnCharLock", "btnNightPush",
                             "Popup_Message/m_btnConfirm"})
        touch(step);
    // The drag is long enough to end at zero, which is the volume expected after the next log-in.
    for (const char* slider : {"BGM/Slider", "SFX/Slider"}) player.drag(slider, {-400, 0});
    // The lock was touched above but reaches the account only when the popup closes, so the value
    // is read on both sides of that touch.
    EXPECT_FALSE(account().userData.teamInfoData.isOptionCharLock);
    touch("PopupOption/m_btnClose");
    EXPECT_TRUE(account().userData.teamInfoData.isOptionCharLock);

    logInAgain();
    EXPECT_FALSE(ZorvaneApplication::Instance()->isCutIn);
    EXPECT_TRUE(ZorvaneApplication::Instance()->isFx);
    EXPECT_TRUE(ZorvaneApplication::Instance()->isPush && ZorvaneApplication::Instance()->isNightPush);
    // The fallback is 1, so a volume that was never stored fails the check instead of passing as
    // zero.
    for (const char* volume : {"SETTING_BGM_VOLUME", "SETTING_SFX_VOLUME"})
        EXPECT_EQ(engine::device().settings.getFloat(volume, 1), 0) << volume;
    // Muting is separate from the switch: isFx is true above, yet the effects are silent with
    // their volume stored as 0.
    EXPECT_TRUE(SoundManager::ins()->muteSFX());
    EXPECT_TRUE(account().userData.teamInfoData.isOptionCharLock);
    // Fixes the starting value for the second half, where the equipment lock is turned on.
    EXPECT_FALSE(account().userData.teamInfoData.isOptionEquipLock);

    // This time the popup is left through btnRestore and not its close button, so the option has
    // to be saved on that way out too.
    for (const char* step : {"naviIconMenu", "OPTION", "m_BtnEquipLock", "btnRestore", "Popup_Message/m_btnYes"})
        touch(step);
    logInAgain();
    EXPECT_TRUE(account().userData.teamInfoData.isOptionEquipLock) << "a reload saves them as well";
}

TEST_F(LobbyTest, TheCaptainStandsInTheLobby) {
    const auto pictureOf = [](const UserCharacterPtr& one) {
        return one->m_refCharacterTableData->CharCutSceneResource;
    };
    const Ref<engine::Texture> figure = player.find("m_SpecialChar")->get<engine::Texture>();
    const UserCharacterPtr former = mainCharacter();
    EXPECT_EQ(figure->name(), pictureOf(former));
    const UserCharacters& owned = account().userData.GetUserCharacterList();
    // Looks for a character with a different picture, since one that shares the captain's would
    // let the last check pass without any change. The sample player has to own such a character.
    const auto other =
        std::ranges::find_if(owned, [&](const auto& one) { return pictureOf(one) != pictureOf(former); });
    // The request goes out directly and not through a window, so the lobby has to be refreshed
    // before its picture follows. The same texture object is read before and after.
    testPhotonServer::RequestCharacterMain(*other, {});
    player.seconds(1);
    windows().RefreshCurrentWindow();
    player.seconds(0.5f);
    EXPECT_EQ(figure->name(), pictureOf(*other));
}

TEST_F(LobbyTest, ANewMarkShowsAtOnce) {
    // Looks the icon up anew on each call, so it reads whatever object is on screen at that
    // moment.
    const auto shown = [&] { return player.find("m_TeamMarkIcon")->get<engine::Texture>()->name(); };
    const std::string former = shown();
    for (const char* step : {"m_Button_TeamMark", "PopupChangeTeamMark/View/1", "m_btnChange"}) touch(step);
    player.seconds(0.5f);
    // One check proves that the icon changed, the next that it is the one belonging to the mark
    // now held by the account.
    EXPECT_NE(shown(), former);
    EXPECT_EQ(shown(), tables().GetTeamMarkData(account().userData.teamInfoData.TeamMark)->IconName);
}

TEST_F(LobbyTest, ALogOutForgetsWhichTeamsWereLastTaken) {
    account().userData.SaveContentsTeamIndex(ContentMode::STORY_MODE, 3);
    for (const char* step : {"naviIconMenu", "OPTION", "Logout", "Popup_Message/m_btnYes"}) touch(step);
    // The fallback is 1, so reading 1 and not the saved 3 shows that the stored choice is gone.
    EXPECT_EQ(engine::device().settings.getInt("STORY_MODE", 1), 1);
}

TEST_F(LobbyTest, TheServersMidnightBringsTheNextGreetingWhateverTheDeviceSays) {
    int greetings = 0;
    // Counts the attendance requests that reach the server, which shows whether a greeting was
    // asked for without relying on a popup.
    local.server().game.onRequest = [&](Protocol asked) { greetings += asked == Protocol::AttendanceReward; };
    const auto comeBack = [&] {
        windows().RefreshCurrentWindow();
        player.seconds(1);
    };
    // A return on the same day must ask for nothing; it is the baseline for the one request
    // expected after midnight.
    comeBack();
    EXPECT_EQ(greetings, 0);
    // Only the server's time moves on here while the device's clock stays held, so the new request
    // can come only from the server's day.
    ZorvaneTimeManager::Instance()->SetServerNowTime(serverNow() + engine::oneDay);
    comeBack();
    EXPECT_EQ(greetings, 1);
    // The handler refers to a local counter, while the server outlives this function and could
    // still receive requests.
    local.server().game.onRequest = nullptr;
}

TEST_F(LobbyTest, TheNoticesComeAfterEachLogInUnlessTheyWereTickedAwayThatDay) {
    platformSettings.noticePage = "https://localhost/notices";
    // The page's address has to be set before this log-in, because the notices are looked for
    // right after it.
    logInAgain();
    ASSERT_TRUE(noticesCome());
    windows().PushWindow<LobbyWindow>();  // which opens them again
    player.seconds(0.3f);
    player.key("Escape");
    player.frames(2);
    EXPECT_FALSE(comes("PopupWebView"));

    logInAgain();
    ASSERT_TRUE(noticesCome());
    touch("Btn_ChckBox");
    touch("PopupWebView/m_btnClose");
    // Still the same day, so the tick has to survive a log-in and keep the page closed.
    logInAgain();
    EXPECT_FALSE(noticesCome());

    passDays(1);
    logInAgain();
    ASSERT_TRUE(noticesCome());

    // Ticked away by a clock that was ahead.
    touch("Btn_ChckBox");
    touch("PopupWebView/m_btnClose");
    // Back on the first day, the latest tick carries tomorrow's date. Hiding the page for any tick
    // dated today or later would keep it away here; only a tick from this very day may do so, and
    // the first day's own tick has been replaced by then.
    passDays(-1);
    logInAgain();
    EXPECT_TRUE(noticesCome());
}

TEST_F(LobbyTest, TheChecksGoOnWhenTheAttendanceIsTakenAway) {
    passDays(1);
    platformSettings.noticePage = "https://localhost/notices";
    windows().RefreshCurrentWindow();
    ASSERT_TRUE(comes("PopupAttendance"));
    // The attendance board is still open, and the notices have to wait behind it.
    EXPECT_FALSE(comes("PopupWebView"));

    windows().CloseAllPopup(true);
    // With -1 on each board the next refresh finds no reward to open a board for, and has to go on
    // to the notices by itself.
    for (AttendanceInfo& board : GameManager::ins()->AttendanceRewardInfo) board.rewardId = -1;
    windows().RefreshCurrentWindow();
    EXPECT_TRUE(comes("PopupWebView"));
}

TEST_F(LobbyTest, TheBubbleAndTheCheerButtonFollowTheClubBattle) {
    using enum eGUILD_MATCH_STATUS;
    // An empty string stands for a label without text. The flags alone do not decide: FIRST_BATTLE
    // has a reward waiting and BREAK_TIME is in a match, yet both leave the bubble empty, while in
    // SEMI_FINAL_CHEER the reward is named before the match.
    const struct {
        eGUILD_MATCH_STATUS phase;
        bool inMatch, reward;
        std::string_view bubble, cheer;
    } cases[] = {
        {BREAK_TIME, true, false, "", ""},
        {NO_FINAL_MATCH, false, true, "ClubBattle_IconNotice_GetReward", ""},
        {SECOND_BATTLE_APPLY, false, false, "ClubBattle_Text_PreliminaryRound", ""},
        {FIRST_BATTLE, false, true, "", ""},
        {SEMI_FINAL_CHEER, true, true, "ClubBattle_IconNotice_GetReward", "ClubBattle_IconText_CheerClubBattle"},
        {FINAL, true, false, "ClubBattle_IconText_ClubBattle", "ClubBattle_IconText_Final"},
    };
    account().club.SetInfo(GuildInfo());
    account().CLUB_BATTLE.SetMatchRemainTime((serverNow() + engine::oneDay).count);
    for (const auto& [phase, inMatch, reward, bubble, cheer] : cases) {
        SCOPED_TRACE(engine::enumName(phase));
        account().CLUB_BATTLE.MATCH_STATE = phase;
        account().CLUB_BATTLE.STATE_MATCH = inMatch;
        account().club.canReceiveMatchReward = reward;
        // The state is written straight into the account, so the window is entered again to make
        // it work out both texts.
        windows().CurrentMainWindow()->OnEnterWindow();
        // Only the first line is compared, as the bubble may carry more below it.
        EXPECT_EQ(engine::split(player.textOf("m_SpeechBubble"), "\n").front(),
                  bubble.empty() ? "" : GetUIText(bubble));
        EXPECT_EQ(player.textOf("btn_Cheer"), cheer.empty() ? "" : GetUIText(cheer));
    }
}

TEST_F(LobbyTest, ABuffLeavesTheListWhenItEnds) {
    const auto lasting = [](int serial, std::string title, engine::TimeSpan time) {
        return UserGlobalBuffInfo{
            0, {serial, std::move(title), "In the story", serial, 50, 1, (serverNow() + time).count}};
    };
    GameManager::ins()->SetListGlobalBuff({});  // on weekends there are some
    windows().RefreshCurrentWindow();
    EXPECT_FALSE(player.shown("m_buttonGlobalBuff"));
    GameManager::ins()->SetListGlobalBuff(
        {lasting(10, "Gold", engine::oneSecond * 3), lasting(50, "Experience", engine::oneHour * 26.5)});
    windows().RefreshCurrentWindow();
    touch("m_buttonGlobalBuff");
    EXPECT_EQ(player.findAll("m_lblTime").size(), 2u);
    // The first buff had three seconds from its creation, so it has run out by now and its row
    // must go while the list stays open.
    player.seconds(3);
    ASSERT_EQ(player.findAll("m_lblTime").size(), 1u);
    // 26.5 hours are one day and 2.5 hours; the minutes are dropped once there are days.
    EXPECT_EQ(player.textOf("m_lblTime"), "1 d 2 h left");
    // With the list open, a touch elsewhere only closes it: the button underneath must not react,
    // so the lobby stays.
    player.touch("btn_Team");
    EXPECT_FALSE(player.shown("m_lblTime"));
    EXPECT_TRUE(player.shown("LobbyWindow"));

    // The last one takes the list and its button with it.
    touch("m_buttonGlobalBuff");
    // 27 hours is beyond the 26.5 that the remaining buff was given.
    ZorvaneTimeManager::Instance()->SetServerNowTime(serverNow() + engine::oneHour * 27);
    player.frames(3);
    EXPECT_FALSE(player.shown("ToolTipGlobalBuff") || player.shown("m_buttonGlobalBuff"));
}

TEST_F(LobbyTest, TwoBannersMakeARingOfFourThatRestsWhileItIsHeld) {
    const Ref<engine::Object> strip = player.find("m_BannerParent");
    Rows<JLobbyBanner> rows = currentBanners();
    rows.resize(2);
    const Ref<engine::Object> lobby =
        engine::instantiate("OutGame/PrefabUI/Window/LobbyWindow", strip->parent()->parent());
    // The old strip goes only after its ancestors were used to place the new lobby, and before the
    // tests look for m_BannerParent by name.
    strip->destroyNow();
    lobby->getBelow<LobbyBanners>()->SetBanner(rows);
    // Gives the index of the lit dot, or the number of dots when none is lit, which no check below
    // would accept.
    const auto lit = [&] {
        const auto dots = player.find("m_Grid")->allBelow<engine::Sprite>();
        return std::ranges::find(dots, "Shop_TopBanner_Select_On_JP", &engine::Sprite::name) - dots.begin();
    };
    std::string led;
    lobby->getBelow<LobbyBanners>()->ACT_CLICK = [&](const JLobbyBanner& row) { led += std::to_string(row.Id) + " "; };
    // Calls each button's handler directly, so the items need not be in view. Two rows filling
    // four places give the ids 1 2 1 2.
    for (const auto& item : lobby->allBelow<BannerItem>()) {
        const auto button = item->object().getBelow<engine::Button>();
        button->onClick(*button);
    }
    EXPECT_EQ(led, "1 2 1 2 ");
    player.seconds(2);
    // The ring has four places but only two dots, so the third and fourth banners light dots 0 and
    // 1 again.
    for (const int dot : {0, 1, 0, 1}) {
        EXPECT_EQ(lit(), dot);
        player.seconds(3);
    }
    player.hold("m_BannerParent", 4);
    player.seconds(2);
    EXPECT_EQ(lit(), 0);
}

TEST_F(LobbyTest, AForcedMessageHoldsTheNoticeBar) {
    const auto bar = engine::instantiate("zvBarNoticeMessage", engine::uiRoot())->get<zvBarNoticeMessage>();
    std::string finished;
    // An empty text is refused without calling its callback, which is why "empty " never turns up
    // in the record.
    EXPECT_FALSE(bar->DoShowNoticeMessage("", 0, true, [&] { finished += "empty "; }));
    EXPECT_TRUE(bar->DoShowAniNotice("First", true, [&] { finished += "first "; }));
    // Refused while the forced message is up, but its callback runs at once, so "second " is
    // recorded before "first ".
    EXPECT_FALSE(bar->DoShowAniNotice("Second", false, [&] { finished += "second "; }));
    player.seconds(2);
    EXPECT_EQ(finished, "second first ");
    EXPECT_TRUE(bar->DoShowNoticeMessage("Third", 1, false, [&] { finished += "third"; }));
    player.seconds(12);
    EXPECT_EQ(finished, "second first third");
    EXPECT_FALSE(player.shown("Body/title"));
}

TEST_F(LobbyTest, PictureNoticesArePagedByTheirOrderWithoutThoseThatAreMissing) {
    // Static, so that the handler below can use it without capturing anything.
    static constexpr const char* kPicture = R"(<svg width="8" height="8"><rect width="8" height="8"/></svg>)";
    httplib::Server server;
    // The pattern answers for a, b and c only; a request for "missing" gets an error and so stands
    // for a picture that cannot be loaded.
    server.Get("/GLOBAL/NoticesImg/[abc]", [](const auto&, auto& reply) { reply.body = kPicture; });
    const Site site(server);
    ZorvaneApplication::addresses.downloads = site.base + "/";
    const auto popup = engine::instantiate("PopupNotice", engine::uiRoot())->get<PopupNotice>();
    // The highest order number comes first: 7, 6, 5, 3 gives b, missing, c, a, and the one without
    // a picture is passed over.
    popup->DisplayNoticePopup({{.PopupOrderNumber = 3, .ImageName = "a"},
                               {.PopupOrderNumber = 7, .ImageName = "b"},
                               {.PopupOrderNumber = 6, .ImageName = "missing"},
                               {.PopupOrderNumber = 5, .ImageName = "c"}});
    for (const char* name : {"b", "c", "a"}) {
        ASSERT_TRUE(comes("btnClose"));
        EXPECT_EQ(player.find("texImg")->get<engine::Texture>()->name(), name);
        touch("btnClose");
    }
    // After the last picture the popup is switched off but not destroyed, so its object can still
    // be asked.
    EXPECT_FALSE(popup->object().activeSelf());
}

TEST_F(LobbyTest, AnEmptyMailboxHasNothingToCollect) {
    touch("mailIconMenu");
    touch("btnGetMailAll");
    // Collecting is answered by the server, so the count is waited for before the button is
    // judged.
    ASSERT_TRUE(player.waitFor([&] { return player.textOf("PopupMail/m_Count") == "0"; }));
    EXPECT_FALSE(player.find("btnGetMailAll")->get<engine::Button>()->takesClicks());
}

TEST(Promotion, TheFirstRunningOneWithVisitsLeftIsChosen) {
    std::vector<CrossPromotion> all = {{"over", "", 0, 2, 0, 5}, {"used", "", 3, 3, 0, 20}, {"open", "", 1, 5, 0, 15}};
    // At 10 the first has ended at 5 and the second has used 3 of 3 visits, which leaves "open"
    // with 1 of 5.
    EXPECT_EQ(choosePromotion(all, engine::Ticks(10))->promotionId, "open");
    // An end time is exclusive: "open" is over at 15, and the running one without visits left is
    // taken as a fallback. At 20 that has ended too.
    EXPECT_EQ(choosePromotion(all, engine::Ticks(15))->promotionId, "used");
    EXPECT_FALSE(choosePromotion(all, engine::Ticks(20)));
}

TEST(Rename, ThePriceGrowsUpToItsCap) {
    const JGlobalDataData rules{
        .NickNameChangeDefaultCount = 100, .NickNameChangeAddPrice = 50, .NickNameChangeMaxPrice = 500};
    // The first change is free, the next costs 100 and each later one 50 more, so three earlier
    // changes make 100 + 2 * 50 = 200. Two billion times 50 does not fit into 32 bits and must
    // still come out as the cap.
    for (const auto& [changes, price] : {std::pair{0, 0}, {1, 100}, {3, 200}, {2'000'000'000, 500}})
        EXPECT_EQ(renamePrice(rules, changes), price);
}

}  // namespace
}  // namespace zorvane
