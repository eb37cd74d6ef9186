// What a match is shown with: camera, effects, referee and drawing order.

#include "engine/motion/particles.h"
#include "engine/motion/sprite_renderer.h"
#include "engine/widgets/widget.h"
#include "game/app/state/game_manager.h"
#include "game/content/sound_components.h"
#include "game/match/effects/effect_controller.h"
#include "game/match/effects/effect_list.h"
#include "game/match/effects/effects.h"
#include "game/match/effects/sort_order_depth_object.h"
#include "game/match/lifecycle/zv_in_game_camera_controller.h"
#include "game/match/lifecycle/zv_in_game_referee_controller.h"
#include "tests/match/match_fixture.h"

namespace zorvane {
namespace {

using engine::Object;
using engine::Ref;
using engine::Vec3;

// Works on the camera, the referee and the effects directly, in a scene whose match has been
// cleared. Most checks are made through timeOf, which measures when a completion comes.
class CourtTest : public MatchTest {
protected:
    // The scene without a match in it.
    void SetUp() override {
        enter();
        match().Clear();
        match().isUse = false;
    }
    static ZVInGameCameraController& camera() { return *ZVInGameCameraController::ins(); }
    static Ref<Object> objectAt(Vec3 place) {
        const Ref<Object> object = engine::world().make("Thing");
        object->setPosition(place);
        return object;
    }
    // The match time until `start`'s completion comes; -1 when it does not within five seconds.
    float timeOf(const std::function<void(engine::Action<>)>& start) {
        // Shared with the completion, which may still come after this function has returned and
        // its locals are gone.
        const auto ended = std::make_shared<double>(-1);
        // The start time is captured before `start` runs, so a completion called straight from
        // within it gives exactly 0.
        start([ended, began = engine::gameTime()] {
            EXPECT_LT(*ended, 0) << "it came twice";
            *ended = engine::gameTime() - began;
        });
        // The full five seconds pass even when the completion came early, which lets a second call
        // be noticed and motions settle before the next measurement.
        player.seconds(5);
        return static_cast<float>(*ended);
    }
};

TEST_F(CourtTest, TheCameraCentresItsTargetWithinTheCourt) {
    const Ref<Object> target = objectAt({3, 1, 2});
    camera().FocusTargetWithFov(target, 18);
    player.seconds(2);
    // In viewport coordinates the middle of the picture is 0.5 on both axes.
    const Vec3 seen = camera().cam->toViewport(target->worldPosition());
    EXPECT_NEAR(seen.x, 0.5f, 0.01f);
    EXPECT_NEAR(seen.y, 0.5f, 0.01f);
    EXPECT_EQ(camera().cam->fieldOfView, 18);

    // Centring this target would take the camera to about -12, but it stops at -8, the edge of its
    // range. The view of 22 is the one a wide screen gets.
    target->setPosition({-12, 1, 2});
    camera().DoFocusTargetWithFov_Default(nullptr);
    player.seconds(2);
    EXPECT_EQ(camera().object().position().x, -8);
    EXPECT_EQ(camera().cam->fieldOfView, 22);

    camera().FocusTargetWithFov(target, 30);
    // The position is read with no time passed, so this call must place the camera at once. A
    // second later the view must still be 15, where a surviving first zoom would have drawn it
    // towards 30.
    camera().FocusTargetWithFov(objectAt({5, 0, 4.5f}), 15, 0.2f);
    EXPECT_NEAR(camera().object().position().x, 5, 0.01f);
    player.seconds(1);
    EXPECT_EQ(camera().cam->fieldOfView, 15) << "a cut ends the zoom under way";
}

TEST_F(CourtTest, NarrowScreensGetAWiderView) {
    // With the height fixed at 1000 the widths stand for aspect ratios. 1699 and 1700 lie on both
    // sides of the 1.7 step, which shows that the view changes in steps and not smoothly.
    for (const auto& [width, fov] : {std::pair{1333, 30}, {1600, 26}, {1699, 26}, {1700, 22}, {2200, 22}}) {
        engine::world().part<engine::Screen>().setSize(width, 1000);
        EXPECT_EQ(camera().cam->fieldOfView, fov) << width;
    }
}

TEST_F(CourtTest, PowerSavingSkipsTheEntryAndTheCallsButNotTheExit) {
    const auto entry = [](auto done) { camera().OnGameReady(done); };
    const auto call = [](auto done) { ZVInGameRefereeController::ins()->DoActionCutsceneTurnTimeOver(done); };
    EXPECT_NEAR(timeOf(entry), 3, 0.15f);
    EXPECT_NEAR(timeOf(call), 1, 0.1f);
    GameManager::ins()->isRepeatBattle = true;
    GameManager::ins()->SetPowerSaveMode(true);
    // Zero and not merely a short time: the completion has to come within the call itself.
    EXPECT_EQ(timeOf(entry), 0);
    EXPECT_EQ(timeOf(call), 0);
    EXPECT_NEAR(timeOf([](auto done) { camera().OnGameExit(done); }), 2.2f, 0.15f);
}

TEST_F(CourtTest, TheRefereeFollowsTheBallAlongHisLine) {
    const auto referee = ZVInGameRefereeController::ins();
    // The referee moves a tenth of the ball's way and no further than 1 to a side: 4 gives 0.4,
    // while -25 would give -2.5 and is held at -1. The move takes 0.4 seconds whatever its length.
    for (const auto& [ball, x] : {std::pair{4.f, 0.4f}, {-25.f, -1.f}, {0.f, 0.f}}) {
        EXPECT_NEAR(timeOf([&](auto done) { referee->MoveToLookAtTarget(Vec3{ball, 0, 0}, done); }), 0.4f, 0.1f);
        EXPECT_EQ(referee->object().position(), (referee->info.posDefault + Vec3{x, 0, 0}));
    }
}

TEST_F(CourtTest, TheRefereesCallsStandOnTheScreenOneAtATime) {
    engine::hide(player.find("Panel_Loading"));
    // The second call comes while the first is still starting, and has to take its place instead
    // of standing beside it.
    ZVInGameRefereeController::ins()->DoActionCutsceneCharacterDeath();
    ZVInGameRefereeController::ins()->DoActionCutsceneGameOver();
    player.seconds(0.5f);
    picture("referee_call");
    EXPECT_FALSE(player.shown("referee_hit"));
    EXPECT_EQ(player.textOf("referee_game_set"), "MATCH OVER");
    EXPECT_EQ(player.find("referee_game_set/Word")->layer(), player.find("InGameUI")->layer());
}

TEST_F(CourtTest, AnEffectTakesAsLongAsItsLongestPart) {
    const Ref<Object> effect = objectAt({});
    const auto wait = [&](float time) {
        return timeOf([&](auto done) { EffectController::DoFxFinishDuration(effect, time, done); });
    };
    const auto sparks = effect->add<engine::Particles>();
    // The particles end after delay plus duration, 0.3 + 0.1 = 0.4 seconds.
    sparks->duration = 0.1f;
    sparks->startDelay = 0.3f;
    EXPECT_NEAR(wait(0), 0.4f, 0.1f);
    const auto sound = effect->add<PlayAudioClip>();
    sound->audioClip = "SE_Cheer";
    // The sound starts later than the particles end, so it now decides the time. Its clip's length
    // is not fixed here, hence the mere lower bound.
    sound->delay = 0.5f;
    EXPECT_GT(wait(0), 0.6f);
    // Looping particles never end, so without a given time no completion comes and timeOf answers
    // -1. A given time is kept regardless of the loop.
    sparks->loops = true;
    EXPECT_EQ(wait(0), -1);
    EXPECT_NEAR(wait(2), 2, 0.1f);
}

TEST_F(CourtTest, WhatIsMissingStillCompletes) {
    const auto groups = objectAt({})->add<EffectController>();
    const Ref<Object> shown = makeFx("IngameFX_Power_hit"), doomed = makeFx("IngameFX_Normal_hit");
    // The null entry must neither stop the group nor hold back its completion, which comes with
    // the one real effect.
    groups->AddEffectObjectStruct({"Hit", {shown, nullptr}});
    groups->AddEffectObjectStruct({"Empty", {}});
    EXPECT_NEAR(timeOf([&](auto done) { groups->DoPlayEffect("Hit", 0, done); }), 0.45f, 0.1f);
    EXPECT_FALSE(shown->activeSelf());
    EXPECT_EQ(timeOf([&](auto done) { groups->DoPlayEffect("Empty", 0, done); }), 0);
    EXPECT_EQ(timeOf([&](auto done) { groups->DoShowEffect("Unknown", 0, done); }), 0);
    EXPECT_GE(timeOf([&](auto done) { playFx("Unknown", {}, done); }), 0);
    // The object is destroyed while its hiding is under way. Whoever waits for the completion must
    // still get it, and any time except -1 will do.
    EXPECT_GE(timeOf([&](auto done) {
                  EffectController::DoFxHide(doomed, 0, done);
                  doomed->destroyNow();
              }),
              0);
}

TEST_F(CourtTest, EveryListedEffectPlaysHasItsWordAndIsUsedAgain) {
    const std::vector<EffectRow> rows = readEffectList();
    ASSERT_FALSE(rows.empty());
    std::vector<size_t> objects;
    // The first round may create objects and the second must find them again, so the number of
    // objects has to be the same after both.
    for (int round = 0; round < 2; ++round) {
        size_t ended = 0;
        for (const EffectRow& row : rows) {
            const Ref<Object> effect = playFx("InGame/FX/" + row.name, {}, [&] { ++ended; });
            ASSERT_TRUE(effect) << row.name;
            if (const auto shape = effect->get<engine::EffectShape>()) {
                // Both sides are negated: an effect has a text exactly when its form is Word.
                EXPECT_EQ(shape->text.empty(), row.form != engine::EffectForm::Word) << row.name;
            }
        }
        // `ended` belongs to this round and is captured by reference, so all effects have to
        // finish before the round is left.
        ASSERT_TRUE(player.waitFor([&] { return ended == rows.size(); }));
        objects.push_back(engine::world().objectCount());
    }
    EXPECT_EQ(objects[1], objects[0]);
}

TEST_F(CourtTest, NearerStandsInFrontAndNoTwoCharactersShareADepth) {
    // `shares` tells whether the object may stand at a depth that is already taken. If not, it
    // moves up in steps of 100 until one is free: 22105, 22205, 22305.
    const auto stand = [](Vec3 place, bool shares) {
        const Ref<Object> object = objectAt(place);
        object->add<engine::SpriteRenderer>()->sortingOrder = 215;
        object->addChild("shadow")->add<engine::SpriteRenderer>();
        SortOrderDepthObject::DoCreate(
            object, {eSetSortOrderDepthType::World_X10000_Z1000, eInGameSortOrderType::HPBar_Front, true, shares})
            ->UpdateSortOrderDepth();
        return object;
    };
    const auto order = [](const Ref<Object>& object) { return object->get<engine::SpriteRenderer>()->sortingOrder; };
    const Ref<Object> first = stand({}, false);
    EXPECT_EQ(order(first), 22105);
    EXPECT_EQ(order(first->find("shadow")), 2);
    EXPECT_EQ(order(stand({}, false)), 22205);
    EXPECT_EQ(order(stand({}, false)), 22305);
    EXPECT_EQ(order(stand({}, true)), 22105);
    // A negative z is nearer and stands in front: this place lies 2400 above the one at the
    // origin.
    EXPECT_EQ(order(stand({1.5f, 0, -2.25f}, false)), 24505);
    // Removal restores the object's former order of 215 and frees its depth. The sharing object at
    // 22105 does not keep that depth taken, so the next one gets it.
    SortOrderDepthObject::DoDestroy(first);
    EXPECT_EQ(order(first), 215);
    EXPECT_EQ(order(stand({}, false)), 22105);
}

}  // namespace
}  // namespace zorvane
