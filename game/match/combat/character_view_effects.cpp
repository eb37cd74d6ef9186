// The numbers, texts and words that appear over a character.

#include "engine/base/format.h"
#include "engine/motion/sprite_renderer.h"
#include "engine/motion/tween.h"
#include "engine/widgets/label.h"
#include "engine/widgets/panel.h"
#include "game/app/zorvane_application.h"
#include "game/content/zv_resource_manager.h"
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/combat/zv_in_game_character_data.h"
#include "game/match/combat/zv_in_game_character_view.h"
#include "game/match/combat/zv_in_game_damage_text_object.h"
#include "game/match/effects/effects.h"
#include "game/match/effects/sort_order_depth_object.h"
#include "game/match/skills/zv_in_game_skill_data.h"
#include "game/match/timing/delays.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

using engine::Action;
using engine::Ease;
using engine::Object;
using engine::Ref;
using engine::Vec3;
using View = ZVInGameCharacterView;

namespace {

// Seconds between two damage numbers over the same character.
constexpr float kNumberGap = 0.3f;
constexpr int kTextOrder = SortOrderDepthObject::DepthAboveBackdrop + 100;  // before every part of a lit figure

// A text from the pool is still as faded as it was left.
void putUp(Object& text, float height, float size) {
    // A text may come back from the pool with a tween still running, which would go on changing it
    // after the reset below. The panel ensured here is the one that fadeAway later fades.
    engine::stopTweens(text);
    text.setTransform({{0, height, 0}, {20, 0, 0}, {size, size, size}});
    const Ref<engine::Panel> panel = text.getOrAdd<engine::Panel>();
    panel->setSortingOrder(kTextOrder);
    panel->setAlpha(1);
}

std::string_view textTemplate(eSkillActionType kind) {
    switch (kind) {
        case eSkillActionType::Buff:
            return "InGame/FX/TextBuff";
        case eSkillActionType::Heal:
            return "InGame/FX/TextInstantFx";
        case eSkillActionType::Shield:
            return "InGame/FX/TextShield";
        default:
            return "InGame/FX/TextDebuff";
    }
}

// Without a character or a face name the cut-in keeps the picture it came with.
void showFace(const Object& cutIn, std::string_view part, const CharacterRef& character) {
    if (!character || character->info.charData->doubleShotFaceResourceName.empty()) return;
    for (const auto& sprite : cutIn.allBelow<engine::SpriteRenderer>())
        if (sprite->object().name() == part)
            sprite->setSprite("Common/Texture/Collection/DoubleShoot/" +
                              character->info.charData->doubleShotFaceResourceName);
}

}  // namespace

// m_lastNumber is the time for which the latest number is planned, so numbers arriving together
// line up. At time 10 with nothing pending, the first is planned for 10.3 and a second for 10.6.
// Matter skips the queue, and its numbers appear without a gap.
void View::DoShowDamageText(const DamagePtr& record) {
    if (!record) return;
    const double now = engine::gameTime();
    m_lastNumber = charCtr->IsMatter() ? now : std::max(now, m_lastNumber) + kNumberGap;
    m_texts.AddTimer(static_cast<float>(m_lastNumber - now), [this, record] { showDamageNow(record); });
}

void View::showDamageNow(const DamagePtr& record) {
    const Ref<ZVInGameDamageTextObject> number = ZVInGameDamageTextObject::DoCreateAndShow(record, &object());
    if (!number) return;
    const ObjectRef text = m_texts.AddiTweenObject(&number->object());
    putUp(*text, 1.5f, 1.25f);
    // The number shrinks from 1.25 to 0.5 between 0.1 and 0.2 seconds, then stands until 0.6. From
    // there it shrinks further over a second but fades in half of one, so it goes back to the pool
    // at about 1.1 seconds, before that last tween has ended.
    engine::scaleTo(text, 0.5f, {.time = 0.1f, .delay = 0.1f, .ease = Ease::InOutExpo});
    m_texts.AddTimer(0.6f, [this, text] {
        engine::scaleTo(text, 0.1f, {.time = 1, .ease = Ease::InCirc, .from = Vec3{0.5f, 0.5f, 0.5f}});
        fadeAway(text, 0.5f);
    });
}

// Fades a text out, hands it back to the resource manager and then calls inOnFinish. Without a
// text the callback runs at once, so a caller waiting for it still goes on.
void View::fadeAway(const ObjectRef& text, float time, Action<> inOnFinish) {
    if (!text) return inOnFinish();
    engine::fadeTo(text->get<engine::Panel>(), 0, {.time = time, .ease = Ease::Linear});
    m_texts.AddTimer(time, [this, text, inOnFinish] {
        zvResourceManager::ins()->DestroyOrCache(text);
        // Null entries and timers that are no longer started are swept out whenever a text ends;
        // otherwise they would pile up in the lists.
        std::erase(m_texts.iTweenObjectList, nullptr);
        std::erase_if(m_texts.timerList, [](const TimerPtr& timer) { return !timer->isStart; });
        inOnFinish();
    });
}

// Waiting buff texts were also added to m_texts by DoShowBuff, so walking that list covers them as
// well. The flag must be reset along with the queue: left true, it would make the next text join
// the queue instead of showing.
void View::clearTexts() {
    for (const ObjectRef& text : std::vector(m_texts.iTweenObjectList)) zvResourceManager::ins()->DestroyOrCache(text);
    m_texts.Renew();
    buffTextObjectList.clear();
    isPlayingBuffText = false;
}

void View::DoShowBuff(std::string_view text, eSkillActionType kind) {
    if (isNoResource(text)) return;
    const ObjectRef made = zvResourceManager::ins()->Instantiate(textTemplate(kind), &object());
    if (!made) return;
    setText(made->getBelow<engine::Label>(), text);
    DoShowBuff(made);
}

// Shows one buff text at a time and queues the others. A text that has to wait gets its callback
// called right away, not when it finally shows.
void View::DoShowBuff(const ObjectRef& text, Action<> inOnFinish) {
    if (!text) return inOnFinish();
    // A text that must wait is hidden here; the same line switches it on when DoShowBuffNext
    // brings it back.
    m_texts.AddiTweenObject(text)->setActive(!isPlayingBuffText);
    // The exchange claims the turn and tells whether another text already had it. A text that is
    // waiting already is not queued a second time.
    if (std::exchange(isPlayingBuffText, true)) {
        if (!std::ranges::count(buffTextObjectList, text)) buffTextObjectList.push_back(text);
        return inOnFinish();
    }
    text->setParent(&object(), engine::Keep::Local);
    putUp(*text, 0.75f, 1.25f);
    engine::scaleTo(text, 1, {.time = 0.2f, .ease = Ease::InOutBack});
    // The text stands for half a second, then rises and fades for one more, so inOnFinish comes
    // after about 1.5 seconds.
    m_texts.AddTimer(0.5f, [this, text, inOnFinish] {
        engine::moveTo(text, {0, 1.75f, 0}, {.time = 1, .ease = Ease::InCubic});
        fadeAway(text, 1, inOnFinish);
    });
    // The turn is passed on at 0.9 seconds, while this text is still fading, so two texts in a row
    // overlap for about 0.6 seconds.
    m_texts.AddTimer(0.9f, [this] {
        isPlayingBuffText = false;
        DoShowBuffNext();
    });
}

// Texts that became null while waiting are dropped first. The next one is copied and taken off the
// queue before it is shown; if another text still has the turn, DoShowBuff puts it at the back.
void View::DoShowBuffNext(Action<> inOnFinish) {
    std::erase(buffTextObjectList, nullptr);
    if (buffTextObjectList.empty()) return inOnFinish();
    const ObjectRef next = buffTextObjectList.front();
    buffTextObjectList.pop_front();
    DoShowBuff(next, std::move(inOnFinish));
}

// The sign is dropped, so -300 and 300 read the same.
void View::DoActionHealText(float amount) {
    const std::string healed = engine::format(tables().GetUIText("Heal"), engine::toText(std::abs(amount), "N0"));
    DoShowBuff(tables().GetUIText("Health") + "  " + healed, eSkillActionType::Heal);
}

void View::ShowIntensityHealthPerText() { DoShowBuff(tables().GetUIText("Revival"), eSkillActionType::Heal); }

// These words do not pass through the buff text queue, so they can appear beside a text or beside
// one another.
void View::DoShowFxCatch() { playFx("InGame/FX/UIFX_Catch_Word", {.on = charCtr}); }
void View::DoShowFxPrefectCatch() { playFx("InGame/FX/UIFX_PerfectCatch_Word", {.on = charCtr}); }
void View::DoShowFxCritical() { playFx("InGame/FX/UIFX_Critical_Word", {.on = charCtr}); }
void View::DoShowFxMiss() { playFx("InGame/FX/UIFX_Miss_Word", {.on = charCtr}); }
void View::DoShowFxSteal() { playFx("InGame/FX/UIFX_Steal_Word", {.on = charCtr}); }
void View::DoShowFxBoomFin() { playFx("StatFX_Boom_Fin", {.on = charCtr}, {}, 1.5f); }
void View::DoShowFxIntensityHealth() { playFx("StatFX_IntensityHealth", {.on = charCtr}, {}, 1.5f); }

// The callback does not wait for the effect; it runs as soon as the effect has been started.
void View::DoShowFxDefenceSkillSuccess(Action<> inOnFinish) {
    playFx("InGame/FX/UIFX_DefSuccess_Word", {.on = charCtr});
    inOnFinish();
}

void View::DoShowFxStack(Action<> inOnFinish) {
    // Two used stacks make one level, rounded up, with 4 as the highest: 1 and 2 give level 1, 3
    // gives 2, and 7 or more give 4. None used gives 0, which shows nothing and finishes at once.
    const int level = std::min((charCtr->GetTurnStackUsed() + 1) / 2, 4);
    if (level < 1 || !playFx("StatFX_Stack" + std::to_string(level), {.on = charCtr}, {}, 2.5f)) return inOnFinish();
    delay(this, 1, std::move(inOnFinish));
}

void View::DoShowFxTranscendSkillOn() {
    playFx("StatFX_BustOn", {.on = charCtr});
    DoShowFxTranscendSkillContinue();
}

void View::DoShowFxTranscendSkillOff() {
    playFx("StatFX_BustOff", {.on = charCtr});
    DoRemoveFxTranscendSkillContinue();
}

// The former effect is removed first, so repeated calls leave one lasting effect and not several.
void View::DoShowFxTranscendSkillContinue() {
    DoRemoveFxTranscendSkillContinue();
    transcendEffectObject = makeFx("StatFX_BustBuff", {.parent = &object()});
    charCtr->AddFxCharBody(transcendEffectObject, eCharacterBodyFxType::Arm);
}

void View::DoRemoveFxTranscendSkillContinue() { removeFx(std::exchange(transcendEffectObject, nullptr)); }

void View::DoShowFxOutMark(bool shown) { showMark(fxOutMarkObject, "InGame/FX/UIFX_Out", shown); }
void View::DoShowFxRaidOutMark(bool shown) { showMark(fxRaidOutMarkObject, "InGame/FX/UIFX_RaidOut", shown); }

// The mark is made the first time it is shown and kept afterwards; hiding only switches it off.
void View::showMark(ObjectRef& mark, std::string_view key, bool shown) {
    if (shown && !mark) mark = makeFx(key, {.parent = &object(), .depth = SortOrderDepthObject::DepthMaxValue - 1000});
    engine::show(mark, shown);
}

void View::DoShowFxRevival() {
    if (!fxOutMarkObject) playFx("InGame/FX/UIFX_Revival", {.parent = &object(), .depth = kTextOrder});
}

// With effects switched off the callback still runs, at once, so that whatever waits for it goes
// on.
void View::DoShowFxDamage(const ObjectRef& parent, Action<> inOnFinish) {
    if (!ZorvaneApplication::Instance()->isFx) return inOnFinish();
    playFx("InGame/FX/IngameFX_Splash_hit", {.parent = parent}, std::move(inOnFinish));
}

void View::DoShowFxDoubleShootCutScene(const CharacterRef& main, const CharacterRef& sub, Action<> inOnFinish) {
    const ObjectRef cutIn = fxDoubleShootAniObj =
        playFx("Prefab/Character/Skill/Common_DoubleShoot_Renewal", {.on = charCtr}, std::move(inOnFinish));
    if (!cutIn) return;
    // The cut-in is mirrored for team 2. The width is set outright, not multiplied, so an object
    // that is already mirrored still comes out right.
    cutIn->setScale({charCtr->info.teamTypeNo == 2 ? -1.f : 1.f, cutIn->scale().y, cutIn->scale().z});
    showFace(*cutIn, "head_main", main);
    showFace(*cutIn, "head_sub", sub);
}

void View::DoHideFxDoubleShootCutScene() { removeFx(std::exchange(fxDoubleShootAniObj, nullptr)); }

// The result's enum name is part of the effect's key, so renaming a value changes which effect is
// looked up. A value without a name shows nothing and leaves the former effect in place; otherwise
// the former one is removed first.
void View::DoShowFxCatchingAddEffect(eOfnBlockTimingEventResultType result) {
    const std::string_view name = engine::enumName(result);
    if (name.empty() || result == eOfnBlockTimingEventResultType::None) return;
    DoHidexCatchingAddEffect();
    fxCatchingAddEffectObj = playFx("InGame/ball/IngameFX_Special_def_" + std::string(name), {.on = charCtr});
}

void View::DoHidexCatchingAddEffect() { removeFx(std::exchange(fxCatchingAddEffectObj, nullptr)); }

}  // namespace zorvane
