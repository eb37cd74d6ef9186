/*
 * Plays the strips that slide across when characters use skills. A column collects the strips
 * among its children, gives each character the row of its index and starts it; the strip then runs
 * on its own through play, leave and stop. The timers in aniTweenObj carry it from one phase to
 * the next, so renewing that object is what cancels a run. The caller's callback travels along and
 * is called once the strip is hidden again.
 */
#include "game/match/hud/shows/zv_in_game_ui_char_skill_cut_list_object.h"

#include "engine/motion/tween.h"
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/combat/zv_in_game_character_data.h"
#include "game/match/effects/effects.h"
#include "game/match/hud/hud_parts.h"
#include "game/ui/widgets/ui_icon_title_value_pattern_object.h"

namespace zorvane {

using engine::Action;
using engine::Ease;
using engine::Object;
using engine::Ref;
using Strip = ZVInGameUICharSkillShortCutObject;
using Column = ZVInGameUICharSkillCutListObject;

COMPONENT(ZVInGameUICharSkillShortCutObject)
COMPONENT(ZVInGameUICharSkillCutListObject)

constexpr engine::Vec3 kWhole{1, 1, 1};
// A fifth of the height: strips unfold from this on entry and fold back to it on leaving.
constexpr engine::Vec3 kFlat{1, 0.2f, 1};

Ref<Strip> Strip::GetComponent(const Ref<Object>& object) { return object ? object->getOrAdd<Strip>() : nullptr; }

Ref<Strip> Strip::DoCreate(const Ref<Object>& parent) {
    return GetComponent(makeFx("InGame/IngameMain/UI/ZVInGameUICharSkillShortCut", {.parent = parent}));
}

void Strip::InitView() { UIPattern = UIIconTitleValuePatternObject::DoCreate(&object()); }

void Strip::SetCharCtr(const CharacterRef& character) {
    if (!character) return;
    charCtr = character;
    UpdateView();
}

void Strip::UpdateView() {
    // Indexed by the number of the character's playerType, so the order of the names must match
    // that enum.
    static constexpr std::string_view charElementBGResourceTable[] = {
        "Ingame_shot_cut_back_Passion", "Ingame_shot_cut_back_Fighting", "Ingame_shot_cut_back_Courage"};
    if (!charCtr) return;
    UIPattern->SetBgName(spriteOf(charElementBGResourceTable, static_cast<int>(charCtr->info.playerType)));
    UpdateViewCharIcon();
}

void Strip::UpdateViewCharIcon() {
    if (!charCtr) return;
    const std::string& picture = charCtr->info.charData->shotCutSceneResourceName;
    // A character without a cut picture keeps the background and hides the face.
    engine::show(UIPattern->classInfo.iconTexture, !picture.empty());
    UIPattern->SetIconTexture(picture);
}

// It slides in from -400 in 0.2 s, rests until 0.8 s and leaves in 0.4 s, so onFinish comes after
// about 1.2 s. The stop at the start drops a run still going, whose callback is then not called.
void Strip::play(Action<> onFinish) {
    constexpr float kEntry = 0.2f, kHold = 0.6f;
    stop();
    object().setActive(true);
    engine::moveTo(aniTweenObj.AddiTweenObject(&object()), at(0),
                   {.time = kEntry, .ease = Ease::InExpo, .from = at(-400)});
    engine::scaleTo(object(), kWhole, {.time = 0.4f, .ease = Ease::OutBack, .from = kFlat});
    aniTweenObj.AddTimer(kEntry + kHold, [this, onFinish] { leave(onFinish); });
}

void Strip::leave(Action<> onFinish) {
    constexpr float kLeaving = 0.4f;
    engine::stopTweens(object());
    engine::moveTo(object(), at(600), {.time = kLeaving, .ease = Ease::InExpo, .from = at(0)});
    engine::scaleTo(object(), kFlat, {.time = 0.3f, .ease = Ease::InBack, .from = kWhole});
    aniTweenObj.AddTimer(kLeaving, [this, onFinish] {
        // The strip is reset before the callback, so a callback that plays it again isn't undone
        // by this stop.
        stop();
        onFinish();
    });
}

void Strip::stop() {
    // Renewed first, so that no pending step moves the strip after it is put back.
    aniTweenObj.Renew();
    object().setScale(kWhole);
    object().setPosition(at(0));
    object().setActive(false);
}

Ref<Column> Column::GetComponent(const Ref<Object>& object) { return object ? object->getOrAdd<Column>() : nullptr; }

Ref<Column> Column::DoCreate(int teamNo, const Ref<Object>& parent) {
    // Any number other than 2 gets the first team's layout.
    const std::string key =
        engine::format("InGame/IngameMain/UI/ZVInGameUICharSkillCutList_Team{0}", teamNo == 2 ? 2 : 1);
    return GetComponent(makeFx(key, {.parent = parent}));
}

void Column::InitView() {
    cutListitemList.clear();
    // Looked up by name, not by position. A missing name is skipped and later strips move up, so a
    // row number equals the child's name only while the names have no gap.
    for (size_t i = 0; i < object().childCount(); ++i)
        if (const RowRef row = Strip::GetComponent(object().find(std::to_string(i)))) cutListitemList.push_back(row);
}

Ref<Strip> Column::DoShowCutScene(const CharacterRef& character, int rowNo) {
    if (!character || rowNo < 0 || rowNo >= std::ssize(cutListitemList)) return nullptr;
    cutListitemList[rowNo]->SetCharCtr(character);
    return cutListitemList[rowNo];
}

Ref<Strip> Column::DoAniShowShotCutScene(const CharacterRef& character, int rowNo, Action<> onFinish) {
    const RowRef row = DoShowCutScene(character, rowNo);
    if (row) row->play(std::move(onFinish));
    return row;
}

// Character i takes row i. All strips run equally long, so the last one alone carries the
// callback. If that one has no row or is null, nobody is called; an empty list doesn't call
// either. The answer keeps one entry per character, null where nothing played.
std::vector<Ref<Strip>> Column::DoAniShowShotCutScene(const std::vector<CharacterRef>& characters, Action<> onFinish) {
    std::vector<RowRef> rows;
    for (int i = 0, last = static_cast<int>(characters.size()) - 1; i <= last; ++i)
        rows.push_back(DoAniShowShotCutScene(characters[i], i, i == last ? onFinish : Action<>()));
    return rows;
}

void Column::stop() {
    for (const RowRef& row : cutListitemList)
        if (row) row->stop();
}

}  // namespace zorvane
