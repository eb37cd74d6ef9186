/*
 * Draws the characters of a result in two forms. The slot takes a snapshot of level and experience
 * in `SetCharCtr`, then shows the state after the match either at once, through `SetCharNextExp`
 * and `UpdateViewCharNextExp`, or gradually through `DoAnimationNextExp`, whose bar action ends in
 * that same final drawing. The popup card is simpler: it looks up its child widgets and fills them
 * from the character, or shows an empty picture without one.
 */
#include "game/match/results/zv_in_game_ui_result_char_slot.h"

#include "engine/base/format.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/content/zv_resource_manager.h"
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/combat/zv_in_game_character_data.h"
#include "game/match/lifecycle/zv_in_game_manager/zv_in_game_manager.h"
#include "game/match/results/result_rules.h"
#include "game/match/results/zv_in_game_level_exp_progress_bar_action.h"
#include "game/tables/product_kinds.h"
#include "game/tables/ui_text.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/cards/player_thumbnail.h"
#include "game/ui/widgets/kind_looks.h"
#include "game/ui/widgets/ui_icon_title_value_pattern_object.h"

namespace zorvane {

using engine::Ref;
using Bar = ZVInGameLevelExpProgressBarAction;
using Card = ZVInGameUIResultPopupCharacterSlot;
using Pattern = UIIconTitleValuePatternObject;
using Slot = ZVInGameUIResultCharSlot;

COMPONENT(ZVInGameUIResultCharSlot)
COMPONENT(ZVInGameUIResultPopupCharacterSlot)

namespace {

// `beforeTotalExp` and `totalExp` bound the current level, so they become the start and end from
// which the bar's constructor works out its share.
Bar::ExpStruct pointOf(const zvCharacterDataUtil::CharExpData& data) {
    return {data.level, static_cast<float>(data.exp), static_cast<float>(data.beforeTotalExp),
            static_cast<float>(data.totalExp), data.levelMax};
}

void showGain(Pattern& exp, bool shown) {
    exp.SetActiveValueLabel(shown);
    show(exp.classInfo.iconSprite, shown);
}

std::string_view ballOf(eElementalType element) {
    return element == eElementalType::PASSION    ? "common_striker_ball"
           : element == eElementalType::FIGHTING ? "common_attacker_ball"
           : element == eElementalType::COURAGE  ? "common_defence_ball"
                                                 : "";
}

}  // namespace

Ref<Slot> Slot::GetComponent(const Ref<engine::Object>& inObject) {
    return inObject ? inObject->getOrAdd<Slot>() : nullptr;
}

void Slot::InitUI() {
    // `InitUI` can run more than once; the thumbnail is instantiated the first time and kept after
    // that.
    if (!UICharSlot) {
        const Ref<engine::Object> card = zvResourceManager::ins()->Instantiate("PlayerThumbnail", &object());
        card->setScale({0.75f, 0.75f, 0.75f});
        UICharSlot = card->get<PlayerThumbnail>();
        UICharSlot->Init();
    }
    UIExp = Pattern::DoCreate(&object(), "Exp");
    showGain(*UIExp, false);
    show(m_GlobalBuffObj, isStoryBoosted(BuffType::CharacterExp_Get_Story));
    hide(levleUpFx);
}

// Needs `charCtr`, and reads `curExp` besides its argument, so `SetCharCtr` has to store `curExp`
// before it calls this.
Slot::ExpData Slot::expDataAt(int64_t exp) const {
    const ZVInGameCharacterData& data = *charCtr->info.charData;
    return zvCharacterDataUtil::CharExpData(data.charId, exp, curExp, data.transcendGrade, data.awakenGrade);
}

void Slot::SetCharCtr(const CharacterRef& inCharCtr) {
    if ((charCtr = inCharCtr)) {
        // Later gains and level-ups are measured against these stored values, not against the
        // character's data at that time.
        curLevel = charCtr->info.charData->level;
        curExp = charCtr->info.charData->totalExp;
        curExpData = expDataAt(curExp);
    }
    UpdateView();
}

void Slot::SetCharNextExp(int64_t inExp) {
    if (!charCtr) return;
    nextExp = inExp;
    nextExpData = expDataAt(nextExp);
}

void Slot::UpdateView() {
    UpdateViewCharSlot();
    UpdateViewCharCurExp();
}

void Slot::UpdateViewCharSlot() {
    if (charCtr) UICharSlot->UpdateView_InGame(account().userData.GetUserCharacter(charCtr->info.charData->sn));
}

// The share runs from 0 to 1: 0.375 sets the slider to 0.375 and the title to "37.50%".
void Slot::drawBar(int level, float share) {
    UICharSlot->UpdateLevelView_InGame(levelText(level));
    UIExp->SetTitle(Bar::percentText(share));
    UIExp->SetSliderValue(share);
}

void Slot::drawExp(const ExpData& data) {
    // `expPercent` runs to 100 while the slider takes 0 to 1, hence the division. The maximum
    // level is kept out because it shows a word in place of a number.
    if (data && data->level < data->levelMax) return drawBar(data->level, data->expPercent / 100);
    if (data) UICharSlot->UpdateLevelView_InGame(GetUIText("Commodity_Max"));
    UIExp->SetTitle(data ? GetUIText("Commodity_Max") : "0%");
    UIExp->SetSliderValue(data ? 1 : 0);
}

void Slot::UpdateViewCharNextExp() {
    // Releases the bar action first, so that when the slot held the last reference its timer is
    // removed and can't draw an earlier state over the final one.
    aniLevelExpObject = nullptr;
    drawExp(nextExpData);
    if (!nextExpData) return;
    // Both are totals, so the label shows the gain: from 1200 to 1450 it reads 250.
    UIExp->SetValue(engine::format("{0:N0}", nextExp - curExp));
    showGain(*UIExp, resultRule(currentMatchRule()).page.showsCharacterExp);
    // Reaching the maximum does not count here: with a maximum of 10, going from 8 to 9 shows the
    // effect and going from 9 to 10 does not.
    show(levleUpFx, nextExpData->level < nextExpData->levelMax && nextExpData->level != curLevel);
}

void Slot::DoAnimationNextExp(int64_t inNextExp, float inTime, engine::Action<> inOnFinish) {
    // Nothing can move without a character or at the maximum level, so the callback runs at once
    // and `inNextExp` is not stored. `curExpData` is filled whenever `charCtr` is set, so the
    // first test has to stay in front of the second.
    if (!charCtr || curExpData->level >= curExpData->levelMax) return inOnFinish();
    SetCharNextExp(inNextExp);
    const auto bar = aniLevelExpObject = std::make_shared<Bar>();
    bar->beginExpData = pointOf(*curExpData);
    bar->finishExpData = pointOf(*nextExpData);
    bar->time = inTime;
    // The listener goes through the member rather than capturing `bar`: an action that held a
    // shared pointer to itself would never be freed.
    bar->onUpdateListener = bound(
        this, [this] { drawBar(aniLevelExpObject->curExpData.level, aniLevelExpObject->curExpData.curExpPercent); });
    bar->onFinishListener = bound(this, [this] { UpdateViewCharNextExp(); });
    // The listeners must be in place before this call, which starts the action.
    bar->DoAction(std::move(inOnFinish));
}

Ref<Card> Card::DoCreate(const Ref<engine::Object>& inObject, const CharacterRef& inCharCtr) {
    if (!inObject) return nullptr;
    const Ref<Card> card = inObject->getOrAdd<Card>();
    // Run again for a card that was already on the object, so its references match the present
    // children.
    card->InitView();
    card->SetCharacterController(inCharCtr);
    return card;
}

void Card::created() {
    // Balanced by `destroyed`, so the counter follows the living cards.
    ++curSpawnCount;
    InitView();
}

void Card::InitView() {
    const Ref<engine::Object> root = &object();
    face = Pattern::GetUITexture(root, "face");
    icon = Pattern::GetUISprite(root, "icon");
    subIcon = Pattern::GetUISprite(root, "subIcon");
    fg = Pattern::GetUISprite(root, "fg");
    starIcon = Pattern::GetUISprite(root, "star");
    mvpIcon = Pattern::GetUISprite(root, "mvpIcon");
    mvpFg = Pattern::GetUISprite(root, "mvpFg");
    value = Pattern::GetUILabel(root, "value");
    hitValue = Pattern::GetUILabel(root, "hitValue");
    hitText = Pattern::GetUILabel(root, "hitText");
}

void Card::SetCharacterController(const CharacterRef& inCharCtr) {
    charCrt = inCharCtr;
    UpdateView();
}

void Card::UpdateView() {
    const Ref<engine::Widget> details[] = {icon, subIcon, starIcon, value, hitValue, hitText};
    // Without a character the details are hidden and the face gets the empty picture. The MVP
    // marks are left out here, as `DoShowMvp` alone controls them.
    for (const Ref<engine::Widget>& detail : details) show(detail, bool(charCrt));
    if (!charCrt) return setPictureNow(face, "thumbnail_cha_Empty");

    const ZVInGameCharacterData& data = *charCrt->info.charData;
    setSprite(fg, "common_myCha_cover");
    setPictureNow(face, data.thumbResourceName);
    setSprite(icon, ballOf(data.playerType));
    setSprite(subIcon, ZorvaneUtil::GetCharacterStatTypeName(data.subPlayerType));
    showStars(starIcon, data.Grade, data.transcendGrade);
    SetLevelValue(data.level);
    setText(hitValue, std::to_string(charCrt->info.hitCount));
}

void Card::DoShowMvp(bool inBool) {
    show(mvpIcon, inBool);
    show(mvpFg, inBool);
}

}  // namespace zorvane
