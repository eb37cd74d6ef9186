/*
 * Plays a story dialogue row by row. DoShowPopup finds the rows' group and makes a popup that
 * stays hidden until InitViewData copies the rows and starts the opening routine. A row's event
 * picks a handler from kEvents, which answers GoOn, or Wait if a tap, a finished load or a routine
 * is to move on later. Steps are counted in m_advances and taken by the loop in takeAdvances, so
 * handlers do not call each other. Past the last row Close resets the popup and runs the finish
 * listener.
 */
#include "game/ui/stages/story/zv_popup_story_dialog.h"

#include "engine/base/format.h"
#include "engine/base/numbers.h"
#include "engine/base/random.h"
#include "engine/motion/widget_tween.h"
#include "game/app/state/game_manager.h"
#include "game/app/zorvane_application.h"
#include "game/app/zorvane_data_storage.h"
#include "game/content/sound_manager.h"
#include "game/content/zorvane_resource_storage.h"
#include "game/content/zv_resource_manager.h"
#include "game/match/hud/zv_in_game_ui_manager/zv_in_game_ui_manager.h"
#include "game/match/lifecycle/zv_in_game_manager/zv_in_game_manager.h"
#include "game/tables/stage_records.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/widgets/ui_icon_title_value_pattern_object.h"

namespace zorvane {

using engine::AssetPtr;
using engine::AssetType;
using engine::Object;
using engine::Ref;
using engine::Routine;
using engine::Texture;
using enum eStoryDialogEventType;

COMPONENT(zvPopupStoryDialog)

namespace {

// Match time.
constexpr float kOpeningStep = 0.1f;
constexpr float kRepeatBattleTime = 0.4f;
constexpr float kTitleTime = 2.5f;
constexpr float kUsualFadeTime = 0.5f;
constexpr float kRestAfterFade = 0.2f;
constexpr float kLetterTime = 0.05f;
constexpr float kFocusTime = 0.2f;
// Real time.
constexpr float kSlideTime = 0.15f;
constexpr float kShakeTime = 0.5f;
constexpr float kReadingTime = 3;

constexpr float kShakeReach = 10;
// The x of the portraits' parents by slot. The sign also tells from which side a portrait slides
// in.
constexpr float kPortraitPlaces[] = {-450, -150, 150, 450};
constexpr float kSlideWay = 200;
constexpr float kSpeakerScale = 1.05f;
constexpr int kPortraitDepth = 100;
constexpr engine::Colour kLit, kDimmed{0.8f, 0.8f, 0.84f, 1};

Ref<ZVInGameManager> tutorialMatch() {
    const Ref<ZVInGameManager> match = GameManager::ins()->inGameManager();
    return match && match->info.isTutorial ? match : nullptr;
}

bool isLiveServer() {
    const eServerIPType server = ZorvaneApplication::Instance()->ServerAddressType;
    return server == eServerIPType::SERVER_LIVE || server == eServerIPType::SERVER_LIVE_REVIEW;
}

Row<JStoryStageData> storyStage(int stageId) {
    // The table comes first; an id it lacks can still be served by the stage that a running
    // tutorial match carries.
    if (Row<JStoryStageData> row = tables().GetStoryStageData(stageId)) return row;
    const Ref<ZVInGameManager> match = tutorialMatch();
    const auto* stage = match ? match->stage<ZVInGameStageData_Story>() : nullptr;
    return stage ? stage->storyStageData : Row<JStoryStageData>();
}

// 0 for none.
int dialogGroup(StoryIngameType type, eInGameRule rule, int stageId) {
    const auto groupOf = [type](const auto& stage) {
        if (stage && type == StoryIngameType::Start) return stage->StoryPrologue;
        return stage && type == StoryIngameType::Result ? stage->StoryEpilogue : 0;
    };
    if (stageId == 0) return 0;
    // A sub story takes its row from the game manager, so here the id merely has to be other than
    // 0.
    if (rule == eInGameRule::INGAME_SUB_STORY) return groupOf(GameManager::ins()->curSubStoryData);
    return rule == eInGameRule::INGAME_STORY ? groupOf(storyStage(stageId)) : 0;
}

// Answers whether it was hidden until now.
bool showAtItsSize(const Ref<Texture>& texture) {
    // Read before show changes it. Callers play an entrance only for what was hidden.
    const bool wasHidden = !texture->object().activeSelf();
    texture->resizeToNatural();
    show(texture);
    return wasHidden;
}

// Compares whole entries, without regard to case or surrounding spaces: "CharOn1, charon3" lists
// charon3 but not charon.
bool lists(std::string_view list, std::string_view token) {
    return std::ranges::any_of(engine::split(list, ","), [&](std::string_view listed) {
        return engine::equalIgnoringCase(engine::trimmed(listed), token);
    });
}

}  // namespace

// One entry serves a run of neighbouring event values, and the slot is the distance from the
// first: CutOn3 arrives at showCutIn as slot 2. The values from first to last therefore have to
// stay consecutive and in slot order.
struct zvPopupStoryDialog::Event {
    eStoryDialogEventType first, last;
    Then (zvPopupStoryDialog::*play)(const Info&, size_t slot);
    // Lets the emotion marks of earlier rows stay on screen while this event plays.
    bool keepsEmotions = false;
};

// The first entry whose range holds the event wins, so ranges must not overlap.
const zvPopupStoryDialog::Event zvPopupStoryDialog::kEvents[] = {
    {BgOn, BgOn, &zvPopupStoryDialog::showBackground, true},
    {BGMOn, BGMOn, &zvPopupStoryDialog::playMusic},
    {BGMOff, BGMOff, &zvPopupStoryDialog::stopMusic},
    {SFXOn, SFXOn, &zvPopupStoryDialog::playSound},
    {SFXOff, SFXOff, &zvPopupStoryDialog::stopSound},
    {TitleOn, TitleOn, &zvPopupStoryDialog::showTitle, true},
    {CutOn1, CutOn3, &zvPopupStoryDialog::showCutIn},
    {CutOff1, CutOff3, &zvPopupStoryDialog::hideCutIn},
    {CharOn1, CharOn4, &zvPopupStoryDialog::showCharacter},
    {CharOff1, CharOff4, &zvPopupStoryDialog::hideCharacter},
    {CharOnText, CharOnText, &zvPopupStoryDialog::narrate},
    {CameraShake, CameraShake, &zvPopupStoryDialog::shakeScene},
    {FadeIn, FadeOut, &zvPopupStoryDialog::fade, true},
};

Ref<zvPopupStoryDialog> zvPopupStoryDialog::DoShowPopup(StoryIngameType type, eInGameRule inInGameType, int stageId,
                                                        Ref<Object> inParent) {
    const int group = dialogGroup(type, inInGameType, stageId);
    // Null means that there is nothing to play, and the caller has to go on without a popup or its
    // finish listener.
    if (group == 0 || ZorvaneDataStorage::GetStoryModeDialogList(group).empty()) return nullptr;
    const Ref<Object> made =
        zvResourceManager::ins()->Instantiate("OutGame/PrefabUI/Popup/Global/PopupStoryDialog_Global", inParent);
    const Ref<zvPopupStoryDialog> popup = made ? made->get<zvPopupStoryDialog>() : nullptr;
    if (!popup) return nullptr;
    hide(popup);
    popup->currentIngameType = type;
    popup->dialogGroupId = group;
    return popup;
}

void zvPopupStoryDialog::created() {
    onClick(btn_Next, this, &zvPopupStoryDialog::OnClickNext);
    onClick(btn_Skip, this, &zvPopupStoryDialog::OnClickSkip);
    onClick(m_auto, this, &zvPopupStoryDialog::OnClickAuto);
}

void zvPopupStoryDialog::InitViewData() {
    for (const Ref<Object>& part : {dialogParent, m_summary, storyTitleParent}) engine::hide(part);
    hide(fadeSprite);
    // Despite its name, isBtnClicked is the gate for taps and steps: it stays false until the
    // opening routine has shown the first row.
    isTyping = isTitleAni = isBtnClicked = false;
    currentDialogOrder = m_advances = 0;
    currentDialogDataList.clear();
    for (const auto& row : ZorvaneDataStorage::GetStoryModeDialogList(dialogGroupId))
        currentDialogDataList.emplace_back(row);
    // The buttons are missing in one case: the prologue of a tutorial match on a live or live
    // review server.
    engine::show(buttonParent, !(currentIngameType == StoryIngameType::Start && tutorialMatch() && isLiveServer()));
    object().setActive(true);
    run(UpdateViewData());
}

void zvPopupStoryDialog::playOutsideMatch(int group) {
    // Set before InitViewData, whose routine and rows behave differently in a match.
    m_isInMatch = false;
    dialogGroupId = group;
    InitViewData();
    hide(m_auto);
    // Has to follow InitViewData, which sets these buttons by its own rule.
    engine::show(buttonParent, !isLiveServer());
}

Routine zvPopupStoryDialog::UpdateViewData() {
    // Repeated battles skip the dialogue, but the popup still closes through Close, so the
    // listener runs. The repeat flag is not looked at outside a match.
    if ((m_isInMatch && GameManager::ins()->isRepeatBattle) || currentDialogDataList.empty()) {
        co_await engine::seconds(kRepeatBattleTime);
        co_return Close();
    }
    co_await engine::seconds(kOpeningStep);
    // The gate is still shut here. If the first row needs no waiting, its step is merely counted,
    // and takeAdvances takes it below.
    SetDialogViewData();
    co_await engine::seconds(kOpeningStep);
    isBtnClicked = true;
    takeAdvances();
}

void zvPopupStoryDialog::advance() {
    ++m_advances;
    takeAdvances();
}

// The player may have gone on while the row was waiting.
void zvPopupStoryDialog::advanceFrom(size_t order) {
    if (order == currentDialogOrder) advance();
}

void zvPopupStoryDialog::takeAdvances() {
    // Rows that do not wait raise m_advances again, so a run of sound rows passes in a single
    // call. m_isPlaying keeps a handler whose load ends at once from starting the next row inside
    // itself; that step waits for the loop.
    while (m_advances > 0 && isBtnClicked && !m_isPlaying) {
        --m_advances;
        // With seven rows, the step from index 6 gives 7 and closes the popup instead of reading
        // past the end.
        if (++currentDialogOrder >= currentDialogDataList.size()) return Close();
        SetDialogViewData();
    }
}

void zvPopupStoryDialog::SetDialogViewData() {
    // A reference into the list, which Close clears. While the handler runs, m_isPlaying keeps
    // takeAdvances from getting that far.
    const Info& row = currentDialogDataList[currentDialogOrder];
    const auto event = std::ranges::find_if(kEvents, [&](const Event& e) { return row.isAmong(e.first, e.last); });
    const bool isKnown = event != std::end(kEvents);
    if (!isKnown || !event->keepsEmotions)
        for (const Ref<Object>& mark : m_emotions) engine::hide(mark);

    // GoOn stands unless a handler says otherwise, so a row with an unknown event is passed over
    // and does not hold up the dialogue.
    Then then = Then::GoOn;
    m_isPlaying = true;
    if (isKnown)
        engine::guarded(this, [&] { then = (this->*event->play)(row, size_t(row.eventType) - size_t(event->first)); });
    m_isPlaying = false;
    if (then == Then::GoOn) ++m_advances;
}

void zvPopupStoryDialog::Close() {
    // Comes first, so that no typing, fade, title or load goes on working on what is reset below.
    stopRoutines();
    // A shake that was just stopped may have left the popup off its origin; the same goes for the
    // portraits.
    object().setPosition({});
    for (const Ref<Texture>& portrait : characterTexture) {
        hide(portrait);
        portrait->object().setPosition({});
    }
    for (const Ref<Texture>& cutIn : cutInTexture) hide(cutIn);
    SoundManager::ins()->StopBGM();
    setText(nameLabel, "");
    setText(textLabel, "");
    engine::hide(nextArrow);
    currentDialogDataList.clear();
    isBtnClicked = false;
    // The listener is taken out before it is called, so it runs once even if it leads back here.
    // It comes last and finds the popup already reset.
    std::exchange(dialogFinishListener, {})();
}

void zvPopupStoryDialog::OnClickNext() {
    if (isTitleAni || !isBtnClicked) return;
    // A tap during typing only clears the flag, and TypingText then shows the whole line. The next
    // tap moves on.
    if (!std::exchange(isTyping, false)) advance();
}

void zvPopupStoryDialog::OnClickSkip() {
    if (isBtnClicked) Close();
}

void zvPopupStoryDialog::OnClickAuto() {
    isAuto = !isAuto;
    setSprite(m_autoDeco, isAuto ? "Dialog_Button_Pause" : "Dialog_Button_Play");
    // With a finished line on screen, switching to auto moves on at once. During typing nothing
    // more is needed, as TypingText looks at isAuto when it ends.
    if (isAuto && !isTyping) OnClickNext();
}

void zvPopupStoryDialog::OnClickBackKey() {
    if (tutorialMatch() || GameManager::ins()->isRepeatBattle) return;
    // With the summary open the key answers no; otherwise it works like the skip button.
    m_summary->activeSelf() ? OnClickSummaryNo() : OnClickSkip();
}

void zvPopupStoryDialog::OnClickSummaryYes() {
    engine::hide(m_summary);
    Close();
}

// `loaded` gets none for what is missing, and never runs once the dialogue has closed.
void zvPopupStoryDialog::load(const std::string& name, AssetType type, engine::Action<AssetPtr> loaded) {
    run(ZorvaneResourceStorage::LoadAssetAsync(name, type, std::move(loaded)));
}

auto zvPopupStoryDialog::showBackground(const Info& row, size_t) -> Then {
    const std::string& name = row.tableData->Value1;
    if (!IsValidString(name)) return Then::Wait;
    load(name, AssetType::Texture, [this, name, order = currentDialogOrder](AssetPtr picture) {
        // A missing picture leaves the former background, and the dialogue goes on all the same.
        if (picture) bgTexture->set(name, picture);
        advanceFrom(order);
    });
    return Then::Wait;
}

auto zvPopupStoryDialog::playMusic(const Info& row, size_t) -> Then {
    load(row.tableData->Value1, AssetType::Sound, [](AssetPtr music) {
        if (music) SoundManager::ins()->PlayBGMAudioClip(clipOf(music), 0, true);
    });
    // Does not wait for the load, so the next row may show before the music starts.
    return Then::GoOn;
}

auto zvPopupStoryDialog::stopMusic(const Info&, size_t) -> Then {
    SoundManager::ins()->StopBGM();
    return Then::GoOn;
}

auto zvPopupStoryDialog::playSound(const Info& row, size_t) -> Then {
    load(row.tableData->Value1, AssetType::Sound, [](AssetPtr sound) {
        if (sound) SoundManager::ins()->PlaySFXAudioClip(clipOf(sound), 1, false);
    });
    return Then::GoOn;
}

auto zvPopupStoryDialog::stopSound(const Info&, size_t) -> Then {
    SoundManager::ins()->StopSFX();
    return Then::GoOn;
}

auto zvPopupStoryDialog::showTitle(const Info& row, size_t) -> Then {
    // Blocks the next button until CoEndTitle is through; skipping stays possible.
    isTitleAni = true;
    engine::hide(dialogParent);
    m_title->SetTitle(row.dialogText);
    storyTitleParent->setPosition({0, -bodyParent->position().y, 0});
    engine::show(storyTitleParent);
    engine::restartTweens(storyTitleParent);
    run(CoEndTitle());
    return Then::Wait;
}

Routine zvPopupStoryDialog::CoEndTitle() {
    co_await engine::seconds(kTitleTime);
    isTitleAni = false;
    engine::hide(storyTitleParent);
    // No check of the row is needed as in advanceFrom: taps are blocked during the title, and
    // Close stops this routine.
    advance();
}

auto zvPopupStoryDialog::showCutIn(const Info& row, size_t slot) -> Then {
    SetCutInTexture(cutInTexture.at(slot), row.tableData->Value1);
    setText(nameLabel, row.nameText);
    return say(row.dialogText);
}

void zvPopupStoryDialog::SetCutInTexture(Ref<Texture> cutIn, const std::string& name) {
    load(name, AssetType::Texture, [name, cutIn](AssetPtr picture) {
        if (!picture) return;
        cutIn->set(name, picture);
        // The entrance plays only for a cut-in that was hidden; a visible one just changes its
        // picture.
        if (showAtItsSize(cutIn)) engine::restartTweens(cutIn);
    });
}

auto zvPopupStoryDialog::hideCutIn(const Info&, size_t slot) -> Then {
    hide(cutInTexture.at(slot));
    return Then::GoOn;
}

auto zvPopupStoryDialog::showCharacter(const Info& row, size_t slot) -> Then {
    // The list decides the colours only when the row brings no portrait; otherwise bringForward
    // sets them again with the speaker alone lit.
    highlight(row.tableData->Value3);
    if (row.charData) setText(nameLabel, row.nameText);
    if (row.charData && IsValidString(row.charData->ResourceName)) {
        SetCharTexture(row, slot);
        bringForward(slot);
    }
    return say(row.dialogText);
}

auto zvPopupStoryDialog::hideCharacter(const Info&, size_t slot) -> Then {
    hide(characterTexture.at(slot));
    // Back to the common depth, or a former speaker would return in front of the others.
    characterTexture[slot]->setDepth(kPortraitDepth);
    return Then::GoOn;
}

auto zvPopupStoryDialog::narrate(const Info& row, size_t) -> Then {
    highlight(row.tableData->Value3);
    setText(nameLabel, row.nameText);
    return say(row.dialogText);
}

void zvPopupStoryDialog::highlight(std::string_view list) {
    // Portraits are named from 1, so an entry charon3 lights the third one, at index 2.
    for (int number = 1; const Ref<Texture>& portrait : characterTexture)
        portrait->setColour(lists(list, engine::format("charon{0}", number++)) ? kLit : kDimmed);
}

void zvPopupStoryDialog::bringForward(size_t speaker) {
    for (const Ref<Texture>& portrait : characterTexture) {
        const bool speaks = portrait == characterTexture.at(speaker);
        portrait->setColour(speaks ? kLit : kDimmed);
        // The flag adds one, putting the speaker at 101 over the others at 100.
        portrait->setDepth(kPortraitDepth + speaks);
        engine::scaleTo(portrait, speaks ? kSpeakerScale : 1.f, {.time = kFocusTime});
    }
}

void zvPopupStoryDialog::SetCharTexture(const Info& row, size_t slot) {
    const Ref<Texture> portrait = characterTexture.at(slot);
    // The picture is already in place: no load and no slide, and the effects start at once.
    if (portrait->name() == row.charData->ResourceName) {
        showAtItsSize(portrait);
        return showEffects(row, slot);
    }
    // The row is captured as a copy, because the load may end long after the reference has gone
    // out of use. Effects wait for the picture so that they do not play on the former one.
    load(row.charData->ResourceName, AssetType::Texture, [this, row, slot, portrait](AssetPtr picture) {
        if (!picture) return;
        portrait->set(row.charData->ResourceName, picture);
        // Slot 0 starts at -650 and slides to -450, slot 2 from 350 to 150, so portraits come in
        // from their own side. The parent does the sliding, which leaves the portrait's own
        // position free for shakes.
        const float place = kPortraitPlaces[slot], outside = place + std::copysign(kSlideWay, place);
        if (showAtItsSize(portrait))
            engine::playTween<engine::TweenPosition>(portrait->object().parent(), {outside, 0, 0}, {place, 0, 0},
                                                     kSlideTime);
        showEffects(row, slot);
    });
}

void zvPopupStoryDialog::showEffects(const Info& row, size_t slot) {
    const Ref<Object> portrait = &characterTexture[slot]->object();
    const std::string& effects = row.tableData->Value4;
    if (lists(effects, "charshake")) run(CrtShakeTransform(portrait));

    std::vector<int> place = row.charData->EmoticonPosition;
    // Fills missing coordinates with 0, so that both can be read below: {30} becomes {30, 0}.
    place.resize(2);
    for (const Ref<Object>& mark : m_emotions) {
        if (!lists(effects, mark->name())) continue;
        // Under the portrait the mark follows its slide and shake. The place is set afterwards, as
        // it is counted from the new parent.
        mark->setParent(portrait, engine::Keep::Local);
        mark->setTransform({.position = {float(place[0]), float(place[1]), 0}});
        engine::show(mark);
    }
}

auto zvPopupStoryDialog::shakeScene(const Info&, size_t) -> Then {
    if (m_isInMatch) run(CrtShakeTransform(&object()));
    return Then::GoOn;
}

// The popup and its portraits rest at their parents' origins, so that shakes may overlap.
Routine zvPopupStoryDialog::CrtShakeTransform(Ref<Object> target) {
    // Counts unscaled time, so the shake lasts equally long when the match runs slower or faster.
    for (float passed = 0; passed < kShakeTime; passed += engine::unscaledFrameTime()) {
        target->setPosition(engine::globalRandom().inSphere() * kShakeReach);
        co_await engine::nextFrame();
    }
    target->setPosition({});
}

auto zvPopupStoryDialog::fade(const Info& row, size_t) -> Then {
    if (!m_isInMatch) return Then::GoOn;
    // FadeIn takes the cover away, from alpha 1 to 0; FadeOut lays it on.
    const bool uncovers = row.eventType == FadeIn;
    const float time = engine::parseNumber<float>(row.tableData->Value1).value_or(kUsualFadeTime);
    // A start value is set only for a hidden cover. A visible one fades on from its present alpha,
    // without a jump.
    if (!fadeSprite->object().activeSelf()) fadeSprite->setColour({1, 1, 1, uncovers ? 1.f : 0.f});
    show(fadeSprite);
    engine::stopTweens(fadeSprite);
    engine::fadeTo(fadeSprite, uncovers ? 0 : 1, {.time = time, .ease = engine::Ease::Linear});
    m_fading = run(CoEndFade(time, uncovers));
    return Then::Wait;
}

Routine zvPopupStoryDialog::CoEndFade(float time, bool uncovers) {
    const size_t order = currentDialogOrder;
    // With the usual time this waits 0.7 seconds in all.
    co_await engine::seconds(time + kRestAfterFade);
    // After FadeOut the cover stays, so that the following rows can change the scene behind it
    // until a FadeIn.
    if (uncovers) hide(fadeSprite);
    advanceFrom(order);
}

auto zvPopupStoryDialog::say(const std::string& line) -> Then {
    // Otherwise the former line's routine would go on writing into the same label.
    m_typing.stop();
    setText(textLabel, "");
    engine::hide(nextArrow);
    isTyping = IsValidString(line);
    // A row without text has nothing to wait for. The dialogue box is then neither opened nor
    // closed.
    if (!isTyping) return Then::GoOn;
    engine::show(dialogParent);
    m_typing = run(TypingText(line));
    return Then::Wait;
}

// The line is taken by value, since the routine lives on after the call that passed it.
Routine zvPopupStoryDialog::TypingText(std::string line) {
    // Remembered for the auto mode: if row 4 has been read and a tap leads to row 5 during the
    // pause, 4 no longer matches and no row is skipped.
    const size_t order = currentDialogOrder;
    for (const std::string& shown : typingSteps(line)) {
        if (!isTyping) break;
        setText(textLabel, shown);
        co_await engine::seconds(kLetterTime);
    }
    // Completes the line after a tap has broken off the loop.
    setText(textLabel, line);
    isTyping = false;
    engine::show(nextArrow);
    if (!isAuto) co_return;
    // Letters appear in match time, but the pause for reading runs in real time, so a faster match
    // does not shorten it.
    co_await engine::realSeconds(kReadingTime);
    advanceFrom(order);
}

}  // namespace zorvane
