/*
 * Tests what a single character does in a match: stats and skills built from the tables,
 * animations and throws, attached effects, the health bar, floating texts and the reset between
 * matches. SetUp lines up the teams and takes the first character of each, own and other. The
 * tests act on these two, let time go by with pass, and then check what can be seen and which
 * words the callbacks made by note have written into heard. As those callbacks add their word when
 * they run, the order in heard is the order of events.
 */
#include "engine/motion/sprite_renderer.h"
#include "engine/widgets/label.h"
#include "engine/widgets/touch.h"
#include "game/app/state/user_info.h"
#include "game/match/combat/object_mover.h"
#include "game/match/combat/zv_in_game_animator_controller.h"
#include "game/match/combat/zv_in_game_char_hp_bar_object.h"
#include "game/match/combat/zv_in_game_character_data.h"
#include "game/match/combat/zv_in_game_character_view.h"
#include "game/match/combat/zv_in_game_damage_struct.h"
#include "game/match/effects/sort_order_depth_object.h"
#include "game/match/effects/zorvane_fx_setting_object.h"
#include "game/match/skills/zv_in_game_skill_invoke_object.h"
#include "game/match/skills/zv_in_game_skill_manager.h"
#include "game/tables/zv_table_json_data.h"
#include "tests/match/match_fixture.h"

namespace zorvane {
namespace {

using engine::Vec3;
using Offence = eOffenceActionType;
using Words = std::vector<std::string>;

class CharacterTest : public MatchTest {
protected:
    void SetUp() override {
        // The character lists are read right after this, so the line-up has to come first.
        lineUp();
        own = home().info.insideCharCtrList[0];
        other = guests().info.insideCharCtrList[0];
    }

    // In the match's own time.
    static void pass(float seconds, float frame = 0.02f) {
        engine::world().setTimeScale(1);
        // Whole frames are stepped, so the time can overshoot: 0.2 s in frames of 0.22 s is a
        // single step of 0.22 s.
        for (float passed = 0; passed < seconds; passed += frame) engine::world().step(frame);
    }
    engine::Action<> note(std::string word) {
        // The word is copied, but heard is reached through this, so the callback must not run once
        // the test object is gone.
        return [this, word] { heard.push_back(word); };
    }
    // Stores the distance from full health, not a running loss: with a HealthMax of 3000 a share
    // of 0.4 gives -1800, and a share of 1 gives 0 again.
    void setHealth(float share) {
        own->SetCharUpdateStat(eCharacterStat::Health,
                               (share - 1) * own->GetCharStatApplyValue(eCharacterStat::HealthMax), 0);
    }
    // Labels inside the health bar are left out, or the level on its plate would count as a
    // floating text. Inactive labels are not searched either.
    Words textsOver(const CharacterRef& character) {
        Words texts;
        for (const auto& label : character->object().allBelow<engine::Label>(engine::Search::ActiveOnly))
            if (!label->object().getAbove<ZVInGameCharHpBarObject>()) texts.push_back(label->text());
        return texts;
    }

    CharacterRef own, other;
    Words heard;
};

TEST_F(CharacterTest, AnOwnedCharacterPlaysAtNoMoreThanItsHighestLevel) {
    const auto owned = std::make_shared<UserCharacterInfo>();
    // Level 120 is more than this character can reach and comes out as 40, while the skill levels
    // are taken over as given.
    owned->ConvertUserCharacterData({.sn = 99,
                                     .characterId = 1010133,
                                     .level = 120,
                                     .offenceSkillLevel = 2,
                                     .powerShootLevel = 3,
                                     .defenceSkillLevel = 4});
    ZVInGameCharacterData data;
    data.SetInfo(owned, 0);
    data.UpdateCharData();
    EXPECT_EQ(data.level, 40);
    EXPECT_EQ(data.statStruct->GetStatValue(eCharacterStat::Health), 3220);
    EXPECT_EQ(data.GetSkillGroup(eSkillType::SpecialSkill)->level, 2);
    EXPECT_EQ(data.GetSkillGroup(eSkillType::PowerSkill)->level, 3);
    EXPECT_EQ(data.GetSkillGroup(eSkillType::DefenceSkill)->level, 4);
    EXPECT_FALSE(data.GetSkillGroup(eSkillType::TranscendSkill));

    // An id without a character in the tables must leave the stats null.
    ZVInGameCharacterData unknown(42, 0);
    unknown.UpdateCharData();
    EXPECT_FALSE(unknown.statStruct);
}

TEST_F(CharacterTest, ItemsAndAwakeningBringTheirStats) {
    const auto item = std::make_shared<UserEquipmentInfoData>();
    const Row<JItem_EquipData> itemRow = tables().GetTableData<TABLEDATA::JItem_Equip>().front();
    item->ItemId = itemRow->Id;
    item->level = 5;
    item->m_DicSubStat_New = {{eCharacterStat::LifeDrain, 7}};
    const ZVInGameCharacterItemData worn(item);
    // The values count from level 1 at index 0, so level 5 reads index 4.
    EXPECT_EQ(worn.statInfo->statDataList().front().Value, itemRow->MainStat[4]);
    EXPECT_EQ(worn.statInfo->GetStatValue(eCharacterStat::LifeDrain), 7);

    tables().SetTableJsonData(TABLEDATA::JCharacterAwaken,
                              R"({"array": [{"Id": 1, "StatName": "Attack", "StatValue": 30}]})");
    const auto owned = std::make_shared<UserCharacterInfo>(1010133);
    owned->Level = 1;
    // Two slots hold id 1, which makes 2 * 30 = 60 on top of the attack at level 1. The 0 and the
    // 99, which have no row in the table set above, add nothing.
    owned->AwakenSlot = {1, 0, 1, 99};
    ZVInGameCharacterData data;
    data.SetInfo(owned, 0);
    data.UpdateCharData();
    EXPECT_EQ(data.statStruct->GetStatValue(eCharacterStat::Attack),
              tables().GetCharacterData(1010133)->Attack[0] + 2 * 30);

    // The plain values are taken after a reset, so that they differ from those in the loop by the
    // item and the awakening alone.
    own->ResetGame();
    const float plain = own->GetCharStatApplyValue(eCharacterStat::Attack);
    const float health = own->GetCharStatApplyValue(eCharacterStat::Health);
    own->info.charData->refUCData->AwakenSlot = {1};
    own->info.charData->itemDataList = {worn};
    // The second reset would show stats piling up on the last result: plain + 60 instead of plain
    // + 30.
    for (int replay = 0; replay < 2; ++replay) {
        own->ResetGame();
        EXPECT_EQ(own->GetCharStatApplyValue(eCharacterStat::Attack), plain + 30) << "in every match once";
        // This relies on the first equipment row having health as its main stat.
        EXPECT_EQ(own->GetCharStatApplyValue(eCharacterStat::Health), health + itemRow->MainStat[4]);
        EXPECT_EQ(own->GetCharStatApplyValue(eCharacterStat::LifeDrain), 7);
    }
}

TEST_F(CharacterTest, AnEnemysAiSkillsHaveTheirSlotsWithThatEnemyAlone) {
    // The rule goes onto a copy of the data, not onto the character standing in the match.
    ZVInGameCharacterData enemy = *other->info.charData;
    const int group = own->info.charData->skillGroupId;
    const SkillPtr skill = ZVInGameSkillManager::ins()->GetSkillGroupTableDataList(group).front();
    const eSkillType inTable = skill->SkillTypeId;
    JAIData rule;
    // Nine of the ten entries name a group, and the group of own fills the last eight. Looking up
    // its skill must give the earliest of its slots, AiSkill_2.
    rule.SkillGroupId = {enemy.skillGroupId, 0, group, group, group, group, group, group, group, group};
    enemy.refAiTableData = {Row(rule)};
    enemy.SetCharSkill(enemy.skillGroupId, 0);

    EXPECT_EQ(enemy.GetSkillType(*skill), eSkillType::AiSkill_2);
    // If the slot were written into the skill itself instead of being kept with the enemy, own
    // would get the changed type here.
    EXPECT_EQ(own->info.charData->GetSkillType(*skill), inTable);
    EXPECT_EQ(enemy.skillGroupDic.back().skillType, eSkillType::AiSkill_8) << "the ninth group has no slot";
}

TEST_F(CharacterTest, EveryBodyOfTheTablesHasItsPointsAndEveryPersonALookOfItsOwn) {
    // Maps a look, made of hair picture and hair colour, to the person who wears it.
    std::map<std::tuple<std::string, float, float, float>, int> looks;
    for (const Row<JCharacterData>& row : tables().GetTableData<TABLEDATA::JCharacter>()) {
        const auto data = std::make_shared<ZVInGameCharacterData>(row->Id, 0);
        data->UpdateCharData();
        const CharacterRef character = ZVInGameCharacterController::AddComponent(*engine::world().make("Figure"));
        character->SetUserCharacterData(data);
        character->Spawn();
        ASSERT_TRUE(character->view->IsIdleState()) << row->Id;
        const auto hair = character->view->goCharHead->find("hair")->get<engine::SpriteRenderer>();
        EXPECT_TRUE(engine::world().part<engine::Pictures>().find(hair->sprite())) << hair->sprite();
        const auto look = std::tuple(hair->sprite(), hair->colour().r, hair->colour().g, hair->colour().b);
        // An existing entry is left alone and returned, so a second person with the same look is
        // compared with the first and fails. Several rows of one person may share a look.
        EXPECT_EQ(looks.emplace(look, row->CharPersonId).first->second, row->CharPersonId);
        character->object().destroyNow();
    }
}

TEST_F(CharacterTest, TheIdleTellsOfBallAndHealth) {
    // Without the ball, the idle changes somewhere between 0.41 and 0.39 of full health. With the
    // ball health does not matter: even 0.1 gives idel. The states are spelt as the animator knows
    // them.
    for (const auto& [share, ball, state] :
         {std::tuple(0.41f, false, "idel_off_ball"), {0.39f, false, "idel2"}, {0.1f, true, "idel"}}) {
        setHealth(share);
        own->HasBall = ball;
        own->view->DoAnimationIdle();
        EXPECT_EQ(own->view->animFront->state(), state);
    }
}

TEST_F(CharacterTest, OnlyAReplacedAnimationDoesNotCallBack) {
    ZVInGameCharacterView& view = *own->view;
    // This callback is the one that gets lost, as another animation takes its place. A missing
    // state and a play refused by the lock must still call back, so that whoever waits for the end
    // can go on.
    view.DoAnimationPlay("damage", false, 0, note("replaced"));
    view.DoAnimationPlay("no such state", false, 0, note("missing"));
    view.DoAnimationPlay("damage", true, 2, note("locked"));
    view.DoAnimationPlay("walk", false, 0, note("refused"));
    // The locked animation lasts 2 s: 1.9 s stops just short of its end, and the next 0.2 s goes
    // past it.
    pass(1.9f);
    EXPECT_EQ(heard, (Words{"missing", "refused"}));
    pass(0.2f);
    EXPECT_EQ(heard.back(), "locked");

    view.DoAnimationStop();
    // After a hit the figure has to find its way back to idle without being told.
    view.DoAnimationHit(note("up again"));
    pass(2.2f);
    EXPECT_EQ(heard, (Words{"missing", "refused", "locked", "up again"}));
    EXPECT_TRUE(view.IsIdleState());
}

TEST_F(CharacterTest, EveryThrowLetsGoOfTheBallAndThenEnds) {
    for (const bool seen : {true, false}) {
        // A frame of 0.22 s can jump over the moment of release. Both callbacks must come all the
        // same, once each and in order.
        for (const float frame : {0.02f, 0.22f}) {
            for (const Offence offence :
                 {Offence::NormalShoot, Offence::PowerShoot, Offence::SpecialShoot, Offence::Pass, Offence::Skill}) {
                heard.clear();
                // A hidden body must not hold up the throw, so the same two words are expected.
                own->info.charBodyObject->setActive(seen);
                // A throw may move the thrower, so each one starts from the same place.
                own->object().setPosition({-3, 0, 4});
                own->DirectShoot(other, offence, note("end"), note("throw"));
                pass(3.5f, frame);
                EXPECT_EQ(heard, (Words{"throw", "end"})) << engine::enumName(offence) << " " << frame << " " << seen;
                // Left on, the flag would reach into the next throw, as the same character makes
                // all twenty.
                EXPECT_FALSE(own->view->isForceNoChangePlayAni);
            }
        }
    }
}

TEST_F(CharacterTest, AThrowerStepsUpOrBacksOffForARunUp) {
    // A normal throw ends half a unit further along x, a power throw one unit back, and a pass
    // where it began. A special throw backs off by two units from -3.5 but stays where it is at
    // -4.
    for (const auto& [offence, from, to] : {std::tuple(Offence::NormalShoot, -3.f, -2.5f),
                                            {Offence::PowerShoot, 9, 8},
                                            {Offence::Pass, -3, -3},
                                            {Offence::SpecialShoot, -3.5f, -5.5f},
                                            {Offence::SpecialShoot, -4, -4}}) {
        own->object().setPosition({from, 0, 4});
        own->DirectShoot(other, offence, {});
        pass(3, 0.1f);
        EXPECT_FLOAT_EQ(own->object().position().x, to) << engine::enumName(offence);
    }
}

TEST_F(CharacterTest, ASkillBodyThrowsInItsPlaceAndIsGivenBack) {
    const engine::Ref<engine::Object> usual = own->info.charBodyObject;
    own->HasBall = true;
    own->CreateCharBodySkill("Common_Cha_BigTall_Male");
    own->DoChangeCharBodySkill();
    const engine::Ref<engine::Object> standIn = own->info.charBodySkillObject;
    EXPECT_FALSE(usual->activeSelf());
    // The ball has to change over to the body that throws, or it would be hidden along with the
    // usual one.
    EXPECT_TRUE(own->view->goBall->isBelow(*standIn) && own->view->goBall->activeInScene());

    // This form takes the names of animation states in place of an offence type.
    own->DirectShoot("special shoot", note("end"), note("throw"), "Ani_End");
    pass(1.5f, 0.22f);
    // Seven frames make 1.54 s: the ball has left the hand, but the throw is not over.
    EXPECT_EQ(heard, Words{"throw"});
    pass(1.1f, 0.22f);
    EXPECT_EQ(heard, (Words{"throw", "end"}));
    own->DoChangeCharBodyOriginal();
    // The reference turns false when its object is destroyed, so a body that is merely hidden
    // would fail. The ball hung below it and must be back on the usual body, still active.
    EXPECT_FALSE(standIn);
    EXPECT_TRUE(own->view->goBall->isBelow(*usual) && own->view->goBall->activeInScene());
}

TEST_F(CharacterTest, AttachedEffectsGoAlongInPlaceAndDepth) {
    // With rides set, the character's own depth is added: in front of the head means 80 plus that
    // depth. Effects at the foot keep a fixed order, such as 3, wherever the character stands.
    const struct {
        eFxPosType place;
        eFxFrontType front;
        bool rides;
        int depth;
    } cases[] = {{eFxPosType::Char_Head, eFxFrontType::Front, true, 80},
                 {eFxPosType::Char_Head, eFxFrontType::Back, true, 10},
                 {eFxPosType::Char_Foot, eFxFrontType::Back, false, 3},
                 {eFxPosType::Char_Foot, eFxFrontType::Maximum_Front, false, 31000}};
    for (const auto& [place, front, rides, depth] : cases) {
        const engine::Ref<engine::Object> effect = engine::world().make("Effect");
        const auto sprite = effect->add<engine::SpriteRenderer>();
        const auto settings = effect->add<ZorvaneFxSettingObject>();
        settings->fxPosType = place;
        settings->fxFrontType = front;
        other->AddFx(effect, eInGameSortOrderType::FX_Front);
        // The character moves after the effect is attached, so place and depth must be followed
        // and not just set once.
        other->object().setPosition(other->object().position() + Vec3{0, 0, 1});
        pass(0.2f);
        const engine::Object& anchor = place == eFxPosType::Char_Head ? *other->view->goHead : other->object();
        EXPECT_LT((effect->worldPosition() - anchor.worldPosition()).length(), 0.001f);
        EXPECT_LT(effect->scale().x, 0) << "it faces as its character does";
        EXPECT_EQ(sprite->sortingOrder, depth + (rides ? other->info.sortOrderObject->curSortOrderDepth : 0));
        other->SubFx(effect);
        // Once taken off, the sprite must have its own order back, with nothing of the character's
        // depth left in it.
        EXPECT_EQ(sprite->sortingOrder, 0);
    }
}

TEST_F(CharacterTest, ATouchOnTheBodySelectsItWhicheverWayItFaces) {
    other->info.onSelectListener = note("chosen");
    for (const eDirectionType facing : {eDirectionType::Left, eDirectionType::Right}) {
        other->UpdateChracterDirection(facing);
        // The click lands one unit above the character's origin. Turning the figure must not carry
        // the touch area away from there.
        engine::touches().click(engine::pixelOf(other->object(), {0, 1}));
        pass(0.1f);
    }
    EXPECT_EQ(heard, (Words{"chosen", "chosen"}));
}

TEST_F(CharacterTest, TheBarDropsAtOnceWithATrailAndGrowsSlowly) {
    const auto& bar = *own->view->hpBar->GetBarData(eBarType::Hp);
    // Positive for a bluish bar and negative for a reddish one, which is how the two sides are
    // told apart.
    const auto blueness = [](const CharacterRef& character) {
        const engine::Colour colour =
            character->view->hpBar->GetBarData(eBarType::Hp)->bar->get<engine::Sprite>()->colour();
        return colour.b - colour.r;
    };
    EXPECT_GT(blueness(own), 0);
    EXPECT_LT(blueness(other), 0);
    const engine::Object& plate = *own->view->hpBar->object().find("Plate");
    EXPECT_EQ(plate.find("Level")->get<engine::Label>()->text(), std::to_string(own->info.charData->level));
    EXPECT_EQ(plate.find("Attribute")->get<engine::Sprite>()->name(),
              engine::format("Thumnail_Attribute{0}_JP", static_cast<int>(own->info.playerType)));
    setHealth(0.5f);
    // On a drop, bar jumps to 0.5 while barSub trails behind: after 0.7 s it is half-way down from
    // 1, at 0.75. On growth they swap roles: barSub is at 1 at once and bar catches up.
    own->view->DoAnimationUpdateHealthBar(true, 1, note("dropped"));
    pass(0.7f);
    EXPECT_FLOAT_EQ(bar.bar->scale().x, 0.5f);
    EXPECT_NEAR(bar.barSub->scale().x, 0.75f, 0.05f);
    pass(0.6f);
    setHealth(1);
    own->view->DoAnimationUpdateHealthBar(false, 1, note("grown"));
    pass(0.7f);
    EXPECT_NEAR(bar.bar->scale().x, 0.75f, 0.05f);
    EXPECT_FLOAT_EQ(bar.barSub->scale().x, 1);
    pass(0.6f);
    EXPECT_EQ(heard, (Words{"dropped", "grown"}));
    EXPECT_FALSE(own->view->hpBar->GetBarData(eBarType::Shield)->parentObj->activeSelf());
    setHealth(0.5f);
    own->view->DoAnimationUpdateHealthBar(true, 0.1f);
    pass(0.3f);
    // The heal is far larger than the missing half, so the bar has to stop at 1 instead of growing
    // past it.
    own->DoApplyHeal(ZVInGameDamageStruct::MakeSecond(own, own, 1'000'000));
    pass(1);
    EXPECT_FLOAT_EQ(bar.bar->scale().x, 1);
}

TEST_F(CharacterTest, TextsComeOneAfterTheOtherAndGoBackToTheirPools) {
    // Shows a set of texts, waits until they are gone and returns how many objects the world then
    // holds.
    const auto round = [&] {
        const DamagePtr blow = ZVInGameDamageStruct::MakeSecond(other, own, 1234567);
        blow->damageValueAtBase = 1000000;  // before a critical hit and the elements
        own->view->DoShowDamageText(blow);
        own->view->DoShowDamageText(ZVInGameDamageStruct::MakeSecond(other, own, 0));
        // The padded NONE means there is no text, and it must not take a turn between the other
        // two.
        for (const char* text : {"first", " NONE ", "second"}) own->view->DoShowBuff(text, eSkillActionType::Buff);
        pass(0.4f);
        // Buffs and damage wait in separate queues, so the first of each is up at the same time
        // and the second of each follows later.
        EXPECT_EQ(textsOver(own), (Words{"first", "1,234,567"}));
        pass(0.6f);
        EXPECT_EQ(textsOver(own), (Words{"first", "second", "1,234,567", "0"}));
        pass(2);
        EXPECT_EQ(textsOver(own), Words{});
        return engine::world().objectCount();
    };
    // The first round may still fill the pools. The second has to manage with the same objects, so
    // an equal count shows that none is left behind or made anew.
    const size_t objects = round();
    EXPECT_EQ(round(), objects);

    // The requests come at about 0, 0.28 and 0.62 s, and the check at 0.7 s. By then the second
    // text must be up beside the first, with the third still waiting.
    for (const float untilNext : {0.28f, 0.34f, 0.08f}) {
        own->view->DoShowDamageText(ZVInGameDamageStruct::MakeSecond(other, own, 5));
        pass(untilNext);
    }
    EXPECT_EQ(textsOver(own), (Words{"5", "5"})) << "the second must not wait for the third, which would cover it";
}

TEST_F(CharacterTest, ACatchAndACriticalHitAreCalledOut) {
    for (const auto& [reaction, word] : {std::pair{eCatcherActionType::Catch, "UIFX_Catch_Word"},
                                         {eCatcherActionType::Normal, "UIFX_Critical_Word"}}) {
        const DamagePtr blow = ZVInGameDamageStruct::MakeSecond(other, own, 1);
        blow->isShootAttack = true;
        blow->catcherActionType = reaction;
        // The blow is critical only when it is not caught, so each word has a single cause.
        blow->isCritical = reaction == eCatcherActionType::Normal;
        own->DoApplyDamage(blow);
        EXPECT_TRUE(player.shown(word));
    }
}

TEST_F(CharacterTest, ATextStandsBeforeAFigureThatIsLitInTheDark) {
    // The darkness comes first, because the text has to stand above the sorting orders the body
    // has while it is lit.
    own->CameraDarknessControl_On(0.5f);
    own->view->DoActionHealText(10);
    const int text = player.find("TextInstantFx")->get<engine::Panel>()->sortingOrder();
    for (const auto& part : own->info.charBodyObject->allBelow<engine::SpriteRenderer>())
        EXPECT_LT(part->sortingOrder, text);
}

TEST_F(CharacterTest, AResetLeavesNothingOfTheLastMatch) {
    // Held across the reset, so the cooldown must be cleared in this very object and not just in a
    // new one.
    const auto skill = own->GetSkillInvoke(eCharacterSkillType::Special_Main);
    skill->curCooltime = 3;
    own->DoApplyDamage(ZVInGameDamageStruct::MakeSecond(other, own, 1'000'000));
    own->DoActionDead();
    own->view->DoShowBuff("left over", eSkillActionType::Debuff);
    own->view->DoShowFxOutMark(true);
    own->view->DoShowFxTranscendSkillContinue();
    // Played with the lock on, so the walk further down shows only if the reset has lifted that
    // lock.
    own->view->DoAnimationPlay("die", true);
    own->info.isUsedIntensityHealthPer = own->info.isRunningTranscendSkill = true;
    own->ResetGame();

    EXPECT_FALSE(own->info.isDead || own->info.isUsedIntensityHealthPer || own->info.isRunningTranscendSkill);
    EXPECT_EQ(own->GetCharStatApplyValue(eCharacterStat::Health),
              own->GetCharStatApplyValue(eCharacterStat::HealthMax));
    EXPECT_EQ(own->info.actionCount.GetValue(eSkillActiveActionEventType::Dead), 0);
    EXPECT_EQ(skill->curCooltime, 0);
    EXPECT_EQ(textsOver(own), Words{});
    EXPECT_EQ(own->info.skillFxObjectList.size(), 0u);
    own->view->DoAnimationPlay("walk");
    EXPECT_EQ(own->view->animFront->state(), "walk");

    const float attack = own->GetCharStatApplyValue(eCharacterStat::Attack);
    // The level rises in the account and not in the match, so the reset has to read it again. The
    // character must start below its highest level, since levels beyond that add no attack.
    account().userData.GetUserCharacter(own->info.charData->sn)->Level += 10;
    own->ResetGame();
    EXPECT_GT(own->GetCharStatApplyValue(eCharacterStat::Attack), attack) << "it plays as strong as it has become";
}

TEST_F(CharacterTest, AListOfStatesIsPlayedInOrderPastThoseThatAreMissing) {
    // An empty list has nothing to wait for, so its end callback runs at once.
    ZVInGameAnimatorController::DoPlayAni(own->view->animFront, ZVInGameAnimatorController::PlayList{}, note("empty"));
    // An entry holds a state, its seconds and the callbacks for its start and its end. The missing
    // state is passed over without stopping the list. As die lasts 1 s, hit has to take between
    // about 0.3 and 0.6 s for both checks to hold.
    ZVInGameAnimatorController::DoPlayAni(
        own->view->animFront, {{"hit", 0, note("hit"), note("over")}, {"no such state"}, {"die", 1, note("die")}},
        note("end"));
    pass(1.3f);
    EXPECT_EQ(heard, (Words{"empty", "hit", "over", "die"}));
    pass(0.3f);
    EXPECT_EQ(heard.back(), "end");
}

TEST_F(CharacterTest, AMoverEndsOnItsLastTargetWhenAFrameIsLongerThanItsLegs) {
    const auto mover = engine::world().make("Trail")->add<ObjectMover>();
    // The last value is the wait before the move, and each leg takes 0.025 s, so the whole is over
    // after 0.4 s.
    mover->MoveTo({1, 0, 0}, {{2, 0, 0}, {3, 1, 0}}, {0.025f, 0.025f}, 0.35f);
    pass(0.2f, 0.22f);
    // One frame of 0.22 s is still within the wait, so the mover has not even gone to its starting
    // point.
    EXPECT_EQ(mover->object().position(), Vec3{});
    pass(0.4f, 0.22f);
    // The second frame runs from 0.22 to 0.44 s and swallows the end of the wait and both legs.
    // The mover must still land exactly on the last target.
    EXPECT_EQ(mover->object().position(), (Vec3{3, 1, 0}));
}

}  // namespace
}  // namespace zorvane
