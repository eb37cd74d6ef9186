/*
 * Plays matches through the fixture's `player`, touching widgets by path, and checks both what the
 * HUD shows and what the match, turn and account objects hold. Some tests start a match with
 * `play` and act as a player would; others call `lineUp` and drive the HUD manager directly.
 * Widgets slide in and callbacks arrive later, so tests let frames or seconds pass between an
 * action and its check, and often the length of that wait is itself what is tested.
 */
#include "engine/app/looks.h"
#include "engine/device/device.h"
#include "engine/layouts/template.h"
#include "engine/widgets/view.h"
#include "game/account/areas/relay_game_team_info.h"
#include "game/account/areas/zv_user_data_story.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/game_manager.h"
#include "game/app/state/user_info.h"
#include "game/app/zorvane_application.h"
#include "game/content/sound_manager.h"
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/combat/zv_in_game_character_data.h"
#include "game/match/combat/zv_in_game_character_view.h"
#include "game/match/hud/boss_ai_mark.h"
#include "game/match/hud/hud_parts.h"
#include "game/match/hud/popup_game_pause.h"
#include "game/match/hud/zv_in_game_ui_away_ticket.h"
#include "game/match/hud/zv_in_game_ui_character_status.h"
#include "game/match/hud/zv_in_game_ui_damage_status.h"
#include "game/match/hud/zv_in_game_ui_manager/zv_in_game_ui_manager.h"
#include "game/match/lifecycle/zv_in_game_camera_controller.h"
#include "game/match/skills/skill_descriptions.h"
#include "game/match/skills/zv_in_game_skill_invoke_object.h"
#include "game/match/skills/zv_in_game_skill_manager.h"
#include "game/match/skills/zv_in_game_skill_stat_object.h"
#include "game/match/teams/blocks/sample_hand.h"
#include "game/match/teams/blocks/zv_in_game_playing_block_manager/zv_in_game_playing_block_manager.h"
#include "game/match/timing/delays.h"
#include "game/net/protocol/friend_records.h"
#include "game/net/protocol/payload_records.h"
#include "game/net/protocol/raid_records.h"
#include "game/tables/character_records.h"
#include "game/tables/item_records.h"
#include "game/tables/stage_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "tests/match/match_fixture.h"

namespace zorvane {
namespace {

using engine::Ref;
using enum eInGameRule;
using GaugeStatus = ZVInGameUIManager::GaugeStatus;

class Hud : public MatchTest {
protected:
    static ZVInGameUIManager& hud() { return *match().initParams.uiManager; }
    static CharacterRef someone() { return home().info.insideCharCtrList.front(); }

    // Up to where the HUD has slid in.
    void play(eInGameRule rule = INGAME_STORY) {
        start(rule);
        ASSERT_TRUE(player.waitFor([&] { return player.shown("Toggle_Pause"); }, 30));
        player.seconds(1);
    }
    void touch(std::string_view path) {
        // A failed assertion returns from this helper only and the test goes on, so the path is
        // added to the message. The pause afterwards gives popups time to open or close; tests
        // that need the very next moment call `player.touch` instead.
        ASSERT_TRUE(player.touch(path)) << path;
        player.seconds(0.3f);
    }
    void look(const std::string& name) {
        // Besides taking the picture this fails on any flaw found in sight. Tests that call
        // `picture` alone leave that check out.
        picture("hud_" + name);
        EXPECT_EQ(engine::flawsInSight(), std::vector<std::string>()) << name;
    }
    static void give(const CharacterRef& character, float health, float most) {
        // The old stats have to go first, or they would add to the new ones. The maximum is then
        // set as the base and the loss as a change on top: 400 of 1000 becomes 1000 with -600,
        // which the HUD writes as 400/1,000.
        character->info.statObject.Clear();
        const auto group = std::make_shared<ZVInGameCharacterStatGroupSturct>();
        group->AddStat(eCharacterStat::Health, most, 0);
        character->info.statObject.AddStat(group, true);
        character->SetCharUpdateStat(eCharacterStat::Health, health - most, 0);
    }
    // Waits for the player's attack, and lays these cards.
    bool deal(std::string_view letters) {
        ZVInGamePlayingBlockManager& board = *turns().initParams.playingBlockManager;
        // Cards can be laid only while the board takes a choice. A time-out returns false, so
        // callers assert on the result before they touch a slot.
        if (!player.waitFor([&] { return board.info.offenceBlockCtr.isSelectable; }, 60)) return false;
        dealSampleHand(board, letters);
        player.seconds(1);
        return true;
    }
    static void beginSeries() {
        // The limit is the second number of the "1/5" that the power save screen shows. Power
        // saving is switched off here so that a series begins with the normal screen.
        GameManager::ins()->maxRepeatBattleCount = 5;
        GameManager::ins()->SetPowerSaveMode(false);
        match().SetRepeatBattle(true);
    }
};

TEST(HudRules, AShareIsCutAfterOneDecimal) {
    // Digits are cut, not rounded: 2/3 is 66.666...%, which gives 66.6% and not 66.7%. A decimal
    // of zero is left out, so 0.5 reads 50%, and a tiny share reads 0%. A maximum of 0 must give a
    // share of 0 instead of a division by zero.
    const std::pair<float, std::string_view> cases[] = {{filledShare(5, 0), "0%"}, {0.5f, "50%"}, {1 / 3.f, "33.3%"},
                                                        {2 / 3.f, "66.6%"},        {1e-9f, "0%"}, {1, "100%"}};
    for (const auto& [share, text] : cases) EXPECT_EQ(DamageStatusListItem::percentText(share), text);
}

TEST(HudRules, ALimitFailsWhereAGoalIsStillOpen) {
    // The same kind of miss ends differently by condition: 301 with 2 against 1 is lost for good,
    // while 401 with 0 against 1 can still be reached. A star that was earned before stays earned
    // whatever the numbers say, as in the last case with 9 against 1.
    EXPECT_EQ(starStateOf(false, 201, 1, 1), StarState::Met);
    EXPECT_EQ(starStateOf(false, 301, 2, 1), StarState::Failed);
    EXPECT_EQ(starStateOf(false, 401, 0, 1), StarState::Open);
    EXPECT_EQ(starStateOf(false, 401, 1, 1), StarState::Met);
    EXPECT_EQ(starStateOf(true, 201, 9, 1), StarState::Earned);
}

TEST_F(Hud, EachRuleOpensWithItsBanner) {
    const std::pair<eInGameRule, std::string> banners[] = {{INGAME_STORY, "Story"},
                                                           {INGAME_TEAM_CHALLENGE, "SubStory"},
                                                           {INGAME_CHALLENGE_TOWER, "Challenge_Infinite"},
                                                           {INGAME_CHALLENGE_DailyBattle, "Challenge"},
                                                           {INGAME_MAINLEAGUE, "Competition"},
                                                           {INGAME_RAID, "Raid"},
                                                           {INGAME_CLUBBATTLE, "Club"},
                                                           {INGAME_ATHLETIC, "Athletic"}};
    for (const auto& [rule, name] : banners) {
        const std::string banner = "ZVInGameUIIntro_" + name;
        enter(rule);
        ASSERT_TRUE(player.waitFor([&] { return player.shown(banner); })) << name;
        player.seconds(1.5f);
        look("intro_" + name);
        // The banner belongs to the time before play: after 1.5 seconds the status is still Ready,
        // and the banner then has 3 more seconds to go away.
        EXPECT_EQ(match().info.curGameStatus, eGameStatus::Ready);
        EXPECT_TRUE(player.waitFor([&] { return !player.shown(banner); }, 3)) << name;
    }
}

TEST_F(Hud, FitsEveryScreen) {
    // Only the third star is earned beforehand, which is why the pause popup must show Star3 as
    // filled before this match is won.
    account().storyData.SetStoryStageClearStar(account().storyData.curStoryStageData, {0, 0, 1});
    for (const engine::Vec2 size : {engine::Vec2{1560, 720}, engine::Vec2{1280, 960}}) {
        engine::world().part<engine::Screen>().setSize(size.x, size.y);
        play();
        EXPECT_EQ(player.textOf("(Parent)Right/title"), guests().info.teamName);
        // Waiting for one reading of the clock puts both screen sizes at the same moment of the
        // match when the picture is taken.
        EXPECT_TRUE(player.waitFor([&] { return player.textOf("LabelTime") == "9:57"; }, 20));
        hud().SetTeamCharCount(2, 12);
        player.seconds(0.5f);
        look(engine::format("play_{0}x{1}", size.x, size.y));
        touch("Toggle_Pause");
        look(engine::format("pause_{0}x{1}", size.x, size.y));
        EXPECT_EQ(player.textOf("Star1/subValue"), "") << "the match is not won yet";
        EXPECT_TRUE(player.shown("Star3/fg"));
        touch("btnClose");
        EXPECT_FALSE(match().info.isGamePause);
    }
}

TEST_F(Hud, ItsButtonsFollowAWindowThatNarrows) {
    engine::Screen& screen = engine::world().part<engine::Screen>();
    screen.setSize(1560, 720);
    play();
    screen.setSize(1280, 720);
    player.frames(2);
    // The buttons were laid out for a width of 1560, so one that kept its old place could lie past
    // the new right edge at 1280. Two frames are given for the layout to follow.
    for (const char* button : {"ZVInGameUITargetChangeButton", "ZVInGameUIGaugeSkill_TeamPass"})
        EXPECT_LT(player.placeOf(*player.find(button))->x, 1280) << button;

    screen.setSize(1560, 720);
    touch("Toggle_Pause");
    // Here the window narrows while the popup is already open, so the popup has to lay itself out
    // again rather than only fit when it opens.
    screen.setSize(1280, 720);
    player.frames(2);
    look("pause_narrowed");
}

TEST_F(Hud, TheLeagueAsksAgainBeforeGivingUp) {
    play(INGAME_MAINLEAGUE);
    touch("Toggle_Pause");
    touch("btn_GiveUp");
    touch("Popup_Message/m_btnNo");
    EXPECT_FALSE(match().info.isGiveUp);
    EXPECT_TRUE(match().info.isGamePause);
    touch("btn_GiveUp");
    // Escape must reach the question on top and nothing below it. It counts as a no: the question
    // closes, and the match stays paused with its popup open.
    player.key("Escape");
    player.seconds(0.5f);
    EXPECT_FALSE(player.shown("Popup_Message"));
    EXPECT_TRUE(match().info.isGamePause);
    touch("btn_Confirm");
    EXPECT_FALSE(match().info.isGamePause);
}

TEST_F(Hud, ThePauseBringsBackWhatTheOptionsMutedAndKeepsItsSwitches) {
    play();
    const auto sound = SoundManager::ins();
    sound->SetMuteBGM(true);
    sound->SetMuteSFX(true);
    touch("Toggle_Pause");
    const auto music = player.find("bgm_Slider")->get<engine::Slider>();
    EXPECT_EQ(music->value(), 0);
    // Dragging a muted slider up from 0 lifts the mute of that channel alone, so the effects stay
    // silent until their own slider is moved.
    player.drag("bgm_Slider", {60, 0});
    EXPECT_FALSE(sound->muteBGM());
    EXPECT_TRUE(sound->muteSFX());
    EXPECT_EQ(sound->volumeGlobalBGM(), music->value());
    player.drag("sfx_Slider", {60, 0});
    EXPECT_FALSE(sound->muteSFX());

    ZorvaneApplication& application = *ZorvaneApplication::Instance();
    touch("btn_CutIn");
    touch("btn_Fx");
    // The two touches switched the effects off. Setting the fields back to true by hand means that
    // only values stored by those touches can make them false again when the settings are loaded.
    application.isCutIn = application.isFx = true;
    application.LoadFxSetting();  // as after a restart
    EXPECT_FALSE(application.isCutIn || application.isFx);
}

TEST_F(Hud, TheSpeedButtonShowsWhatIsChosen) {
    play();
    for (const char* face : {"Ingame_2x_Button_p", "Ingame_4x_Button_p"}) {
        touch("Toggle_Speed");
        EXPECT_EQ(player.find("Toggle_Speed/Effect")->get<engine::Sprite>()->name(), face);
    }
}

TEST_F(Hud, AnAthleticMatchRunsOnBehindItsPauseAndCountsDamage) {
    play(INGAME_ATHLETIC);
    EXPECT_FALSE(player.shown("Toggle_Speed"));
    EXPECT_TRUE(player.textOf("AthleticInfo/labelHp").starts_with("[ff4400]0[ffffff]/"));
    // Two blows of 10 and one of 60 make 80 in all. Blows of one character add up, so its row
    // reads 20, and 20 / 80 is 25%.
    for (int blow = 0; blow < 2; ++blow) hud().UpdateDamageStatus(someone()->info.charSn, 10);
    hud().UpdateDamageStatus(home().info.insideCharCtrList[1]->info.charSn, 60);
    EXPECT_EQ(player.textOf("DamageStatusListItem1/hpParent/labelDamage"), "20");
    EXPECT_EQ(player.textOf("DamageStatusListItem1/hpParent/labelPercent"), "25%");
    const auto hasDealt = [](const Ref<engine::Object>& label) { return label->get<engine::Label>()->text() != "0"; };
    ASSERT_TRUE(player.waitFor([&] { return std::ranges::any_of(player.findAll("labelDamage"), hasDealt); }, 5));
    look("athletic");
    // The popup opens, but the match is not paused by it and there is no confirm button, so Escape
    // is used to close it.
    touch("Toggle_Pause");
    EXPECT_EQ(windows().GetPopupCount(), 1);
    EXPECT_FALSE(match().info.isGamePause);
    EXPECT_FALSE(player.shown("btn_Confirm"));
    player.key("Escape");
    player.frames(2);
    EXPECT_FALSE(player.shown("PopupGamePause"));

    // The popup is left open on purpose while the match runs to its result, which has to close it.
    touch("Toggle_Pause");
    ASSERT_TRUE(reach(eGameStatus::Result, 600));
    EXPECT_FALSE(player.shown("PopupGamePause")) << "none of its buttons would answer any more";
}

TEST_F(Hud, APauseHoldsTheTimingGaugeFromTheTapOnTheCard) {
    play();
    ZVInGamePlayingBlockManager& board = *turns().initParams.playingBlockManager;
    const OffenceBlockTimingEventStruct& timing = board.info.ofnBlockTimingEventData;
    ASSERT_TRUE(deal("AAAA"));
    // The direct call is needed here: the fixture's `touch` would let 0.3 seconds pass and the
    // gauge could start before Escape pauses the match. After 3 paused seconds the time must still
    // be 0, and it must move once play goes on.
    player.touch("BlockSlot_0/Card");
    player.key("Escape");
    player.seconds(3);
    ASSERT_TRUE(match().info.isGamePause);
    EXPECT_EQ(timing.curTimingTime, 0);
    touch("btn_Confirm");
    EXPECT_GT(timing.curTimingTime, 0);
    EXPECT_TRUE(player.shown("UIFX_OfnBlock_Timing"));
}

TEST_F(Hud, AHeldPairExplainsItsShotAndTheRivalsTurnIsMarked) {
    play();
    ASSERT_TRUE(deal("AAB"));
    EXPECT_FALSE(player.shown("DefenceGrid"));
    const engine::Vec2 card = *player.placeOf(*player.find("BlockSlot_0/Card"));
    // Press and release are sent separately to keep the finger down. Holding for 0.7 seconds
    // brings up the explanation, and letting go takes it away without throwing the card.
    engine::touches().press(card, 0);
    player.seconds(0.7f);
    const auto& board = turns().initParams.playingBlockManager->info.offenceBlockCtr;
    const ZVInGameSkillDataStruct& skill =
        *board.curBlockList[0]->info.charCtr->GetSkillInvoke(eCharacterSkillType::Power_Main)->tableData;
    EXPECT_NE(player.textOf("ZVInGameUISkillToolTip/description").find(engine::toText(skill.StatAddPercent)),
              std::string::npos);
    look("tool_tip");
    engine::touches().release(card, 0);
    player.frames(3);
    EXPECT_FALSE(player.shown("ZVInGameUISkillToolTip"));

    // The two A cards have joined in slot 0, so slot 1 holds the B. Throwing it hands the turn to
    // the rivals.
    touch("BlockSlot_1/Card");
    ASSERT_TRUE(player.waitFor([&] { return player.shown("DefenceGrid"); }));
    look("rivals_turn");
}

// Auto play looks for the element that the thrower beats.
TEST_F(Hud, InAFriendlyMatchTheThrowGoesToWhomThePlayerMarksOrWhoProvokesAutoPlay) {
    for (const bool provokes : {false, true}) {
        play(INGAME_FRIENDBATTLE);
        ASSERT_TRUE(deal("ABCD"));
        // Elements are fixed so that the choice doesn't depend on who happens to be lined up. The
        // target is the only rival with another element than the rest, so under auto play the
        // forced list has to win over the choice by element.
        for (const CharacterRef& rival : guests().info.insideCharCtrList)
            rival->info.playerType = eElementalType::COURAGE;
        someone()->info.playerType = eElementalType::PASSION;
        const CharacterRef target = guests().info.insideCharCtrList.back();
        target->info.playerType = eElementalType::FIGHTING;
        turns().debugSwitch.isAutoPlay = provokes;
        if (provokes)
            guests().info.enemyTargetingForceCharCtrList = {target};
        else
            target->OnClick();
        touch("BlockSlot_0/Card");
        EXPECT_EQ(turns().info.curDefCharCtr, target) << provokes;
    }
}

TEST_F(Hud, TheExplanationOfACardEndsWhenItMergesUnderTheFinger) {
    play();
    ASSERT_TRUE(deal("AABAA"));
    const engine::Vec2 card = *player.placeOf(*player.find("BlockSlot_2/Card"));
    engine::touches().press(card, 0);
    player.seconds(0.7f);
    ASSERT_TRUE(player.shown("ZVInGameUISkillToolTip"));
    ZVInGamePlayingBlockManager& board = *turns().initParams.playingBlockManager;
    // AABAA lies on the board as pair, B, pair. Moving the B from index 1 to index 2 brings the
    // pairs together, and they merge into the one card in slot 0. The card under the finger is
    // gone then, so its explanation must go too, although the finger has not been lifted.
    board.DoActionDragDropOffenceBlock(board.info.offenceBlockCtr.curBlockList[1], 2, true, 0.1f, {});
    player.seconds(1);
    EXPECT_TRUE(player.shown("BlockSlot_0/Card/Lv3"));
    EXPECT_FALSE(player.shown("ZVInGameUISkillToolTip"));
    engine::touches().release(card, 0);
}

TEST_F(Hud, ACardThatIsBeingDraggedLiesBelowPopups) {
    play();
    ASSERT_TRUE(deal("ABCD"));
    ZVInGamePlayingBlockManager& board = *turns().initParams.playingBlockManager;
    const auto card = board.info.offenceBlockCtr.curBlockList[0];
    board.DoActionDragDropOffenceBlock(card, 2, true, 0.1f, {});
    // The pause follows the drag with no frame between them, which catches the card in mid-air: it
    // is still marked as dragged 0.3 seconds later. A non-empty obstacle means that something
    // covers it.
    match().DoActionGamePause(true);
    player.seconds(0.3f);
    EXPECT_TRUE(card->info.isDraging);
    EXPECT_NE(player.obstacle(card->object()), "");
}

TEST_F(Hud, ASupporterCheersForAMoment) {
    // The local pointer and the account share one record, so the fields filled in below reach the
    // account too. This has to be done before `play`, since the match is set up from the account.
    const auto supporter = account().userData.teamInfoData.SupporterInfo = std::make_shared<FriendInfo>();
    supporter->mainCharacterID = 1010133;
    supporter->name = "Mia";
    play();
    EXPECT_TRUE(player.shown("Supporter/Team1"));
    EXPECT_FALSE(player.shown("Supporter/Team2"));
    for (const auto& [check, attacks, cheer] : {std::tuple(eTurnCheckType::Dodge, false, "Miss"),
                                                {eTurnCheckType::PercectCatch, false, "Perfect"},
                                                {eTurnCheckType::PassSteal, false, "Steal"},
                                                {eTurnCheckType::Kill, false, "Out"},
                                                {eTurnCheckType::Kill, true, "GetOut"}}) {
        // The side must be chosen before the turn finishes, because the same Kill is cheered with
        // "Out" or "GetOut" depending on who attacks.
        turns().SelectOffenceTeam(attacks);
        turns().info.curTurnCheckType = check;
        turns().DoActionTurnFinish();
        EXPECT_EQ(player.textOf("Team1/TextBalloon"), GetUIText(engine::format("Supporter_Cheer_{0}", cheer)));
    }
    turns().Halt();
    look("cheer");
    const std::vector<int>& help = home().info.supporterLeaderMainSkillIdList;
    ASSERT_FALSE(help.empty());
    const SkillPtr skill = ZVInGameSkillManager::ins()->GetSkillTableData(help.front());
    match().DoActionGamePause(true);
    const auto buffs = player.find("PopupGamePause/listView")->get<ListView>()->GetItemDatas();
    // The supporter's skill stands last in the list of the pause popup, described at level 1.
    EXPECT_EQ(static_cast<const InGameBuffItemData&>(*buffs.back()).description,
              ZorvaneUtil::ParserSkillDesc(skill->DescriptionId, 1, "[5CFF2F]"));
    match().DoActionGamePause(false);
    EXPECT_TRUE(player.waitFor([&] { return !player.shown("Team1/TextBalloon"); }, 2));
}

TEST_F(Hud, TheDrawerListsABuffBelowItsCarrier) {
    play();
    touch("btnMental");
    touch("Toggle_Auto");
    ASSERT_TRUE(player.waitFor([&] { return player.shown("myTeamListView/buffRoot"); }, 60));
    player.drag("myTeamListView", {0, 200});
    EXPECT_NE(player.textOf("myTeamListView/buffLabel"), "");
    look("buffs");
    // Buffs of all carriers are changed because the row that is read may belong to any of them. A
    // count of 1.5 has to be rounded up to 2.
    for (const CharacterRef& carrier : home().info.insideCharCtrList)
        for (const auto& buff : carrier->info.addSkillStatList) buff->SetTurnCount(1.5f);
    hud().UpdateCharacterStatus();
    player.frames(3);
    EXPECT_EQ(player.textOf("myTeamListView/buffTurn"), "2") << "a turn that has begun still counts";
}

TEST_F(Hud, ABossWithoutACutInStillGivesTheCourtBack) {
    engine::Templates& templates = engine::world().part<engine::Templates>();
    // The former source is moved into the lambda's own capture. Calling `templates.source` from
    // inside would call the lambda itself without end, since it has taken that place.
    templates.source = [source = templates.source](std::string_view name) {
        return name.ends_with("BossCutin") ? nullptr : source(name);
    };
    lineUp();
    const engine::Camera& camera = *ZVInGameCameraController::existing()->cam;
    const float wide = camera.fieldOfView;
    int calls = 0;
    hud().DoShowFxIntroduceBoss(guests().info.insideCharCtrList.front(), [&] { ++calls; });
    // The camera has narrowed after 0.25 seconds, the callback has come by 0.55, and the old field
    // of view is back a second later. All of this must happen without the cut-in's template.
    player.seconds(0.25f);
    EXPECT_LT(camera.fieldOfView, wide);
    player.seconds(0.3f);
    EXPECT_EQ(calls, 1);
    player.seconds(1);
    EXPECT_EQ(camera.fieldOfView, wide);
    picture("hud_no_boss_cut_in");
    // The missing template is part of this test, so errors gathered on its account are dropped
    // here.
    errors.clear();
}

TEST_F(Hud, DoubleShotStripsComeFromOppositeCornersAndAlwaysCallBack) {
    lineUp();
    int calls = 0;
    for (const int side : {1, 2}) {
        const std::vector<CharacterRef>& pair = (side == 1 ? home() : guests()).info.insideCharCtrList;
        hud().DoShowDoubleShotCutScene(pair[0], true, [&] { ++calls; });
        hud().DoShowDoubleShotCutScene(pair[1], false, [&] { ++calls; });
        player.seconds(0.3f);
        look(engine::format("double_shot_{0}", side));
        EXPECT_TRUE(player.shown(side == 1 ? "PanelTopLeft/DirectUI_ShortCut" : "PanelTopRight/DirectUI_ShortCut"));
        EXPECT_TRUE(player.shown(side == 1 ? "RB/DirectUI_ShortCut" : "LB/DirectUI_ShortCut"));
        // The strips are hidden after 0.3 seconds, before they have run out. Their callbacks must
        // come all the same: two strips for each of two sides make the 4 calls counted at the end.
        hud().DoHideDoubleShotCutScene();
        EXPECT_FALSE(player.shown("DirectUI_ShortCut"));
    }
    player.seconds(2);
    EXPECT_EQ(calls, 4);
}

TEST_F(Hud, ARelayPauseShowsTheSquadAndLeavesItsRecords) {
    play(INGAME_RELAYGAME);
    const RelayMemberPtr leader = account().userData.RelayGameTeam->GetLeaderData();
    // The value is put in after the match has begun, so that a popup writing back to the account
    // would be noticed: the 7 must still be there once the squad is drawn.
    leader->m_Hp = 7;
    touch("Toggle_Pause");
    EXPECT_TRUE(player.shown("PlayerThumbnail_Relay_3_2"));
    EXPECT_EQ(player.find("PlayerThumbnail_Relay_0_0/m_HPView/m_HP_Progress")->get<engine::Progress>()->value(), 1);
    EXPECT_EQ(leader->m_Hp, 7);
    look("pause_relay");
}

TEST_F(Hud, TheStatusListIsRebuiltOnceOverTheSameRows) {
    lineUp();
    hud().DoShowAnimationGamePlayingTopMenu(true, 0);
    player.seconds(0.5f);
    const Ref<ListView> list = player.find("myTeamListView")->get<ListView>();
    const std::deque<ListView::Item> rows = list->GetItems();
    const ListItemDataPtr before = list->GetItemData(0);
    give(someone(), 400, 1000);
    // Updates only mark the list as out of date. The item data stays the same object through all
    // three calls, is replaced once in the next frame and is then left alone for three more. The
    // row widgets are kept throughout, and only their data changes.
    for (int i = 0; i < 3; ++i) hud().UpdateCharacterStatus();
    EXPECT_EQ(list->GetItemData(0), before);
    player.frames(1);
    const ListItemDataPtr after = list->GetItemData(0);
    EXPECT_NE(after, before);
    player.frames(3);
    EXPECT_EQ(list->GetItemData(0), after);
    EXPECT_EQ(list->GetItems(), rows);
    EXPECT_EQ(player.textOf("myTeamListView/hpParent/label"), "400/1,000");
}

TEST_F(Hud, TheGaugeTakesAPressOnlyWhenItIsFull) {
    lineUp();
    const auto gauge = hud().UITeamPassSkillGaugeSkillObject();
    int presses = 0;
    gauge->Clear();
    gauge->info.gaugeMax = 10;
    gauge->info.onClickListener = [&] { ++presses; };
    gauge->SetGauge(4);
    // At 4 of 10 the press is ignored and the gauge goes on filling.
    gauge->DoActionClick();
    EXPECT_EQ(gauge->info.curStatus, GaugeStatus::Add);
    gauge->DoActionActive(false);
    // While the gauge is inactive a new value is dropped, not stored for later: it remains at 4
    // after it becomes active again.
    gauge->SetGauge(10);
    EXPECT_EQ(gauge->info.gaugeNow, 4);
    gauge->DoActionActive(true);
    // A value above the maximum of 10 fills the gauge like an exact one. After that only the first
    // of three presses counts, whether it comes through `DoActionClick` or `OnActionClick`.
    gauge->SetGauge(99);
    player.seconds(1);
    EXPECT_EQ(gauge->info.curStatus, GaugeStatus::Invoke);
    gauge->DoActionClick();
    gauge->OnActionClick({});
    gauge->DoActionClick();
    EXPECT_EQ(presses, 1);
}

TEST_F(Hud, BossMarksCountDownFireAndComeBackAfterAReset) {
    enter(INGAME_RAID);
    ASSERT_TRUE(player.waitFor([&] { return player.shown("CutintUI_Story_BossCutin"); }));
    player.seconds(0.8f);
    look("boss_cut_in");
    ASSERT_TRUE(reach(eGameStatus::PlayingStart));
    match().ResetGame();
    ZVInGameCharacterData& boss = *guests().GetBossCharCtrList().front()->info.charData;
    const auto row = [&](int id, std::string condition, float health, int turn) {
        return Row(JAIData{.Id = id,
                           .ConditionType = condition,
                           .HealthPercent = health,
                           .TurnValue = turn,
                           .SkillGroupId = {9502},  // a skill of seven records
                           .AiIcon = "Skill_Power"});
    };
    // The marks are built from these rows at a reset, so the rows must be in place before it.
    // "Health" and "health " both have to count as health conditions, which means that case and
    // trailing spaces are ignored: two marks of each kind are expected.
    boss.refAiTableData = {row(1, "Health", 100, 0), row(2, "health ", 50, 0), row(3, "Turn", 0, 5),
                           row(4, "Turn", 0, 1)};
    const auto reset = [&] {
        hud().ResetGame();
        hud().DoShowAnimationGamePlayingTopMenu(true, 0);
        player.seconds(0.5f);
    };
    reset();
    EXPECT_EQ(player.findAll("BossAiMarkTurn").size(), 2u);
    // 900 of 1000 is 90%, which is below the mark at 100 but above the one at 50, so exactly one
    // of the two fires.
    give(guests().GetBossCharCtrList().front(), 900, 1000);
    hud().UpdateBossInfo();
    EXPECT_EQ(player.textOf("BossInfo/labelHp"), "[ff4400]900[ffffff]/1,000");
    hud().UpdateBossAIMarkHealth(nullptr);
    EXPECT_EQ(player.findAll("BossAiMarkHealth/FX_Skill").size(), 1u);
    // The counts of 5 and 1 go down together. The 1 runs out and its mark fires, which leaves the
    // 4 to be read; the next turn of play makes it 3.
    hud().CheckBossAIMarkTurn();
    player.seconds(1.1f);
    EXPECT_EQ(player.textOf("BossAiMarkTurn/labelTurn"), "4");
    turns().SelectOffenceTeam(true);
    turns().info.curPlayingTurnCount = 2;
    turns().DoActionTurnReady({});
    player.seconds(0.3f);
    EXPECT_EQ(player.textOf("BossAiMarkTurn/labelTurn"), "3");
    EXPECT_EQ(player.find("BossAiMarkTurn")->position().x, -120);
    player.find("BossAiMarkTurn")->get<BossAIMark>()->OnPress(true);
    picture("hud_boss");
    EXPECT_EQ(player.findAll("ZVInGameUISkillToolTipMulti/name").size(), 1u);
    // The second reset must bring back the mark that has fired, without its effect.
    reset();
    EXPECT_EQ(player.findAll("BossAiMarkHealth").size(), 2u);
    EXPECT_FALSE(player.shown("BossAiMarkHealth/FX_Skill"));
}

TEST_F(Hud, ACutInAlwaysCallsBackAndEndsWithTheMatch) {
    lineUp();
    int calls = 0;
    hud().DoShowCharSkillCutScene(someone(), [&] { ++calls; });
    player.seconds(0.3f);
    look("cut_in");
    EXPECT_EQ(calls, 0);
    player.seconds(3);
    // Hiding a cut-in that has already ended must not call back a second time.
    hud().DoHideCharSkillCutScene();  // it has gone already
    EXPECT_EQ(calls, 1);

    // An empty callback is allowed. Strips of both kinds are still on screen when the match
    // finishes, and the finish has to clear them away.
    hud().DoShowDefSkillSuccessCutScene(guests().info.insideCharCtrList.front(), {});
    hud().DoAniShowUICharSkillShotCut(2, guests().info.insideCharCtrList);
    player.seconds(0.3f);
    look("strips");
    hud().DoActionUIGameFinish();
    EXPECT_FALSE(player.shown("DirectUI_ShortCut"));
    EXPECT_FALSE(player.shown("ZVInGameUICharSkillCutList_Team2/0"));

    ZVInGameCharacterData& data = *someone()->info.charData;
    // The row is copied before it is changed and a new one is put in its place, so the shared
    // table keeps its own values.
    JCharacterData unknown = *data.refCharTableData;
    unknown.CharSkillBackground = "Nowhere";
    data.refCharTableData = Row(unknown);
    // With no background to be found there is nothing to wait for, so the callback comes within
    // the call itself: no time passes before the check.
    hud().DoShowCharSkillCutScene(someone(), [&] { ++calls; });
    EXPECT_EQ(calls, 2);
    errors.clear();
}

TEST_F(Hud, ASeriesKeepsAutoPlayAndWakesWhenTheHandleIsDrawnThrough) {
    play();
    touch("Toggle_Auto");
    beginSeries();
    // During a series the request to switch auto play off is refused, because the following
    // matches depend on it.
    hud().SetUIToggle_AutoPlay(false);
    EXPECT_TRUE(turns().debugSwitch.isAutoPlay);

    engine::device().profile.battery = -1;
    engine::Clock& clock = engine::device().clock;
    // The zone is subtracted so that the local time reads 12:05 wherever the test runs. Noon must
    // show as 12 with PM, not as 0. A battery level of -1 means unknown and leaves the label
    // empty.
    clock.hold(engine::moment(2026, 3, 2, 12, 5) - clock.zone());
    hud().OnClickPowerSaveMode();
    player.frames(2);
    EXPECT_EQ(player.textOf("timeLabel") + player.textOf("meridiemLabel"), "12 : 05PM");
    EXPECT_EQ(player.textOf("batteryLevelLabel"), "");
    EXPECT_EQ(player.textOf("autoBattleCountLabel"), "1/5");
    EXPECT_EQ(player.textOf("networkLabel"), "Wi-Fi");
    engine::device().profile.battery = 0.5f;
    // The screen refreshes about once a second, so 1.1 seconds are enough for the new battery
    // level to appear.
    player.seconds(1.1f);
    EXPECT_EQ(player.textOf("batteryLevelLabel"), "50%");
    picture("hud_power_save");
    player.drag("dragButton", {-300, 0});
    EXPECT_EQ(player.find("dragButton")->position().x, 300);
    // The handle has to be drawn all the way: a drag of 300 doesn't wake the screen, one of 640
    // does and brings the camera back.
    player.drag("dragButton", {-640, 0});
    EXPECT_FALSE(GameManager::ins()->IsPowerSaveMode());
    EXPECT_FALSE(player.shown("PowerSaveMode"));
    EXPECT_TRUE(player.shown("InGameUI/Camera"));

    const auto ballInHand = [] {
        const CharacterRef holder = turns().info.curHasBallCharCtr();
        return holder && holder->view->goBall->activeSelf();
    };
    ASSERT_TRUE(player.waitFor(ballInHand));
    const CharacterRef aim = home().info.insideCharCtrList.back();
    turns().DoShowFxPlayerTeamTargeting(someone());
    hud().OnClickPowerSaveMode();
    // The target changes while the screen is dark. On waking, the view must show the present
    // state, with the ball in hand and the mark on the new target, not what it held when power
    // saving began.
    turns().DoShowFxPlayerTeamTargeting(aim);
    hud().PowerSaveModeOff(true);
    EXPECT_TRUE(ballInHand());
    EXPECT_TRUE(player.shown(aim->object().name() + "/UIFX_target_My_Target"));
}

TEST_F(Hud, AutoPlayLetsGoOfTheBoardWhenItIsSwitchedOff) {
    play();
    ASSERT_TRUE(deal("ABACADA"));
    touch("Toggle_Auto");
    player.seconds(0.5f);
    // The reservation is set directly and the gauge is told to redraw. Switching auto play off
    // must drop both the flag and the cover, or the team skill would remain reserved for a player
    // who now plays by hand.
    turns().info.reserveTeamPassSkill = true;
    hud().UITeamPassSkillGaugeSkillObject()->UpdateView();
    EXPECT_TRUE(player.shown("ReservationCover"));
    touch("Toggle_Auto");
    EXPECT_FALSE(turns().info.reserveTeamPassSkill || player.shown("ReservationCover"));
    const auto& board = turns().initParams.playingBlockManager->info.offenceBlockCtr;
    // A pass here takes the full 6 seconds, since it shows that nothing is selected in all that
    // time. The same limit is then used to see auto play select again.
    EXPECT_FALSE(player.waitFor([&] { return board.isSelected; }, 6));
    touch("Toggle_Auto");
    EXPECT_TRUE(player.waitFor([&] { return board.isSelected; }, 6));
}

TEST_F(Hud, TheBarShowsTheRecordAndAsksBeforeItStopsASeries) {
    play();
    beginSeries();
    player.frames(2);
    look("series_bar");
    // Opened from this button the popup only shows the record, so it has no cancel button and
    // Escape closes it.
    touch("Button_RepeatBattleRewardPopup");
    EXPECT_FALSE(player.shown("btn_Cancel"));
    look("series_record");
    player.key("Escape");
    player.seconds(0.3f);
    EXPECT_FALSE(player.shown("PopupRepeatBattleInfo"));

    // With no popup open, Escape during a series asks whether to stop it instead of pausing the
    // match. Cancel therefore returns to a match that runs on, with its series intact.
    player.key("Escape");
    player.seconds(0.3f);
    look("series_stop");
    touch("btn_Cancel");
    EXPECT_TRUE(match().IsRepeatBattle());
    EXPECT_FALSE(match().info.isGamePause);

    touch("Button_RepeatBattleEnd");
    touch("PopupRepeatBattleInfo/btn_Confirm");
    EXPECT_FALSE(match().IsRepeatBattle());
    EXPECT_FALSE(player.shown("Button_RepeatBattleEnd"));
}

TEST_F(Hud, GivingUpEndsTheSeries) {
    play();
    beginSeries();
    touch("Toggle_Pause");
    // One touch is enough: the series is off at once, with no further question answered in
    // between.
    touch("btn_GiveUp");
    EXPECT_FALSE(match().IsRepeatBattle());
}

TEST_F(Hud, AStopNoticeThatOutlastsItsSeriesBeginsNoNewOne) {
    play();
    beginSeries();
    touch("Button_RepeatBattleEnd");
    // The series ends behind the open notice. Confirming must then set it to off and not just flip
    // it, or this touch would start a new series.
    match().SetRepeatBattle(false);
    touch("PopupRepeatBattleInfo/btn_Confirm");
    EXPECT_FALSE(match().IsRepeatBattle());
}

TEST_F(Hud, TheNextMatchWaitsForTheAnswerToTheStopNotice) {
    lineUp();
    beginSeries();
    int matches = 0, stays = 0;
    // The timer would start the next match after 0.5 seconds, but it must hold while the notice is
    // open: nothing has happened after a full second. Closing the notice counts as staying, and
    // only then does the timer fire. The first callback fails the test if it is ever called.
    hud().autoNextStageWaittingTimer = delay(&hud(), 0.5f, [&] { ++matches; });
    hud().LeaveOrAskToStop([] { ADD_FAILURE() << "it has left"; }, [&] { ++stays; });
    player.seconds(1);
    EXPECT_EQ(matches, 0);
    windows().CloseCurrentPopup();
    player.seconds(1);
    EXPECT_EQ(stays, 1);
    EXPECT_EQ(matches, 1);
}

TEST_F(Hud, AReviewIsAskedForOnceWhenTheFirstWorldIsWon) {
    lineUp();
    const auto asks = [&] {
        // The same routine is run three times, and only the account changes between the runs: it
        // asks nothing before the stage is won, asks once after that, and then remembers that it
        // has asked.
        hud().run(hud().CoShowReviewPopup());
        player.seconds(0.5f);
        return player.shown("PopupReview");
    };
    EXPECT_FALSE(asks());
    account().storyData.SetStoryStageClearStar(tables().GetStoryStageData(1011010), {1, 0, 0});
    EXPECT_TRUE(asks());
    look("review");
    windows().CloseCurrentPopup();
    EXPECT_FALSE(asks());
}

TEST_F(Hud, ATicketIsConfirmedOnceAndOnlyWhenItHasComeIn) {
    lineUp();
    tables().SetTableJsonData(TABLEDATA::JItem_AwayGame,
                              R"({"array": [{"Id": 1, "ItemIcon": "SubItem_Stub", "StadiumId": 3, "Zone": 2}]})");
    const auto ticket =
        engine::instantiate("InGame/IngameMain/UI/ZVInGameUIAwayTicket", hud().uiInfo.UIPopupParentObject)
            ->get<ZVInGameUIAwayTicket>();
    int confirmed = 0;
    ticket->m_ONCLICK = [&] { ++confirmed; };
    // The table above has only Id 1, so ticket 99 finds no row and the stadium name stays empty.
    ticket->SetInfo({.ticketId = 99, .name = "Hosts"});
    EXPECT_EQ(player.textOf("LbStadiumName"), "");
    ticket->SetInfo({.ticketId = 1, .name = "Hosts"});
    // The back key does the same as the confirm button, but not while the ticket is still coming
    // in. After a second it is accepted, and the confirm that follows it must not count again.
    ticket->OnClickBackKey();
    EXPECT_EQ(confirmed, 0);
    player.seconds(1);
    look("ticket");
    ticket->OnClickBackKey();
    ticket->OnClickConfirm();
    EXPECT_EQ(confirmed, 1);
}

}  // namespace
}  // namespace zorvane
