/*
 * Shows a character's state on its plate in two stages: the UpdateData methods copy the stats into
 * the BarStructs, and the UpdateView and DoAniUpdateView methods bring the fills to those stored
 * shares, at once or over time. New numbers must therefore be read before they are drawn.
 * SetCharacterCtr fills in everything for a character, while the boss marker alone follows the
 * head in each update. The bars are found by type in barDataList, and a type missing there is
 * passed over.
 */
#include "game/match/combat/zv_in_game_char_hp_bar_object.h"

#include "engine/motion/appearance.h"
#include "engine/motion/tween.h"
#include "engine/widgets/label.h"
#include "engine/widgets/panel.h"
#include "engine/widgets/sprite.h"
#include "game/content/zv_resource_manager.h"
#include "game/match/combat/tween_icon_object.h"
#include "game/match/combat/zv_in_game_char_buff_skill_object.h"
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/combat/zv_in_game_character_data.h"
#include "game/match/combat/zv_in_game_character_view.h"
#include "game/match/skills/zv_in_game_skill_base_object.h"
#include "game/match/teams/team_types.h"
#include "game/match/timing/delays.h"

namespace zorvane {

using engine::Action;
using engine::Object;
using engine::Ref;
using HpBar = ZVInGameCharHpBarObject;

COMPONENT(ZVInGameCharHpBarObject)

namespace {

constexpr int kOrderWhileMoving = 32000;
constexpr int kOrderAtRest = 10;

engine::Vec3 filled(const Object& fill, float share) { return {share, fill.scale().y, fill.scale().z}; }

void setFill(const Ref<Object>& fill, float share) {
    if (!fill) return;
    // A tween still running would go on writing its own scale over the one set here.
    engine::stopTweens(fill);
    fill->setScale(filled(*fill, share));
}

// `kind` counts from 1. Without one there is no icon.
void showIcon(const Ref<engine::Sprite>& icon, const std::vector<std::string>& names, int kind) {
    // With three names, kind 3 takes names[2], while 0 and 4 are out of range.
    const bool known = kind >= 1 && kind <= std::ssize(names);
    setSprite(icon, known ? names[kind - 1] : "");
}

}  // namespace

Ref<HpBar> HpBar::DoCreate(const CharacterRef& character, const Ref<Object>& parent) {
    if (!character || !character->info.charData) return nullptr;
    const bool isBoss = character->info.charData->rankType == eCharacterRankType::Boss;
    const Ref<Object> made = zvResourceManager::ins()->Instantiate(
        isBoss ? "InGame/FX/ZVInGameCharHPBar_boss" : "InGame/FX/ZVInGameCharHPBar_test", parent);
    const Ref<HpBar> bar = made ? made->get<HpBar>() : nullptr;
    // Null also comes back when the prefab was made but carries no plate component, so callers
    // must check the result.
    if (!bar) return nullptr;
    bar->SetCharacterCtr(character);
    bar->UpdateView();
    return bar;
}

// All of it is set, because a bar from the pool still shows its last character.
void HpBar::SetCharacterCtr(const CharacterRef& character) {
    if (!character) return;
    // Set before the updates below, since they read the character from this field.
    charCtr = character;
    UpdateBossSprite();
    UpdateTypeOfPlayer();
    UpdateSubTypeOfPlayer();
    SetHpColor(character->info.teamTypeNo);
    UpdateData();
    UpdateTurnStack();
    UpdateSkillIcon();
    setText(m_Level, std::to_string(character->info.charData->level));
}

HpBar::BarStruct* HpBar::GetBarData(eBarType type) {
    const auto found = std::ranges::find(barDataList, type, &BarStruct::barType);
    return found == barDataList.end() ? nullptr : &*found;
}

void HpBar::UpdateData() {
    for (BarStruct& bar : barDataList) UpdateData_Bar(bar);
    // The level is visible just for a character on the Inside of the formation.
    if (charCtr) show(m_Level, charCtr->info.curFormationSideType == eFormationSideType::Inside);
}

void HpBar::UpdateData_Bar(BarStruct& bar) {
    using enum eCharacterStat;
    const bool isHealth = bar.barType == eBarType::Hp;
    // With isNoUseAutoUpdateCharHp set, health keeps the numbers last given to the overload with
    // value and max, while the shield still follows the character.
    if (!charCtr || (isHealth && isNoUseAutoUpdateCharHp)) return;
    UpdateData_Bar(bar, charCtr->GetCharStatApplyValue(isHealth ? Health : Shield),
                   charCtr->GetCharStatApplyValue(isHealth ? HealthMax : Shield_Max));
}

void HpBar::UpdateData_Bar(BarStruct& bar, float value, float max) {
    bar.value_Now = value;
    bar.value_Max = max;
    // Testing for 0 first and for the maximum second leaves the division to values strictly
    // between them, so a max of 0 is never divided by. 30 of 120 gives 0.25, 150 of 120 gives 1,
    // and 0 of 0 gives 0. The share held before moves to beforePercnet.
    bar.beforePercnet = std::exchange(bar.curPercnet, value <= 0 ? 0 : value >= max ? 1 : value / max);
    bar.isShow = !bar.isSub || (value > 0 && max > 0);
}

void HpBar::UpdateView() {
    for (BarStruct& bar : barDataList) UpdateView_Bar(bar);
}

void HpBar::UpdateView_Bar(BarStruct& bar) {
    DoShow_Bar_Auto(bar);
    setFill(bar.bar, bar.curPercnet);
    setFill(bar.barSub, bar.curPercnet);
}

void HpBar::DoShow_Bar_Auto(BarStruct& bar) { DoShow_Bar(bar, !bar.isSub || (bar.value_Now > 0 && bar.value_Max > 0)); }

void HpBar::DoShow_Bar(BarStruct& bar, bool shown) {
    bar.isShow = shown;
    engine::show(bar.parentObj, shown);
}

void HpBar::DoAniUpdateView(bool inIsSub, float inTime, Action<> inOnFinish) {
    // The shield takes a fifth of the time and the health starts after it: an inTime of 1 means
    // 0.2 for the shield and 1 for the health, 1.2 in all. Without a shield bar the health starts
    // at once.
    DoAniUpdateView_Bar(eBarType::Shield, inIsSub, inTime * 0.2f, [this, inIsSub, inTime, inOnFinish] {
        DoAniUpdateView_Bar(eBarType::Hp, inIsSub, inTime, inOnFinish);
    });
}

void HpBar::DoAniUpdateView_Bar(eBarType type, bool inIsSub, float inTime, Action<> inOnFinish) {
    BarStruct* bar = GetBarData(type);
    if (!bar || !bar->parentObj) return inOnFinish();
    DoShow_Bar_Auto(*bar);
    SetSortOrderDepth(kOrderWhileMoving);
    // One fill jumps to the new share and the other glides there. When the share falls from 1 to
    // 0.4 with inIsSub, bar stands at 0.4 at once and barSub shrinks to it over inTime.
    setFill(inIsSub ? bar->bar : bar->barSub, bar->curPercnet);
    if (const Ref<Object> moving = inIsSub ? bar->barSub : bar->bar) {
        engine::stopTweens(moving);
        engine::scaleTo(moving, filled(*moving, bar->curPercnet), {.time = inTime, .ease = engine::Ease::Linear});
    }
    delay(this, inTime, [this, type, inOnFinish] {
        // The bar is looked up again by type, because a pointer kept through the wait would go
        // stale if barDataList changed. Drawing from the stored share also brings in numbers that
        // were read during the animation.
        UpdateView_Bar(*GetBarData(type));
        SetSortOrderDepth(kOrderAtRest);
        inOnFinish();
    });
}

void HpBar::SetHpColor(int teamTypeNo) {
    const BarStruct* health = GetBarData(eBarType::Hp);
    if (!health || !health->bar || !health->barSub) return;
    // The numbers cross over: team 2 takes team1_ColorInfo, and any other number takes
    // team2_ColorInfo.
    const BarColorInfo& colours = teamTypeNo == 2 ? team1_ColorInfo : team2_ColorInfo;
    engine::setColour(*health->bar, colours.barColor);
    engine::setColour(*health->barSub, colours.barSubColor);
}

void HpBar::UpdateTypeOfPlayer() {
    // The enum's number is the position in the list, so iconResourceList must keep the order of
    // the player types.
    if (charCtr) showIcon(m_Attribute, iconResourceList, static_cast<int>(charCtr->info.playerType));
}

void HpBar::UpdateSubTypeOfPlayer() {
    if (charCtr) showIcon(m_Attribute2, subIconResourceList, static_cast<int>(charCtr->info.subPlayerType));
}

void HpBar::UpdateTurnStack() {
    if (!charCtr) return;
    const int stack = charCtr->info.charData->turnStack;
    engine::show(m_FuryFX, stack > 0);
    if (stack <= 0) return;
    setText(m_FuryFX_Text, std::to_string(stack));
    // The text shrinks from 1.8 to its normal size on each call, and an earlier shrink must not
    // run against the new one.
    engine::stopTweens(m_FuryFX_Text);
    engine::scaleTo(m_FuryFX_Text, 1, {.time = 0.3f, .from = engine::Vec3{1.8f, 1.8f, 1.8f}});
}

void HpBar::UpdateSkillIcon() {
    if (!charCtr) return;
    for (const Ref<engine::Sprite>& slot : m_SkillIconList) hide(slot);
    const auto& skills = charCtr->info.charBuffSkillObj->skillAllList;
    auto slot = m_SkillIconList.begin();
    // No more skills are looked at than there are slots, so the slot iterator cannot run past the
    // end. A skill without an icon still uses up its turn: with four slots and six skills, one of
    // the first four lacking an icon, three icons appear.
    for (const auto& skill : std::span(skills).first(std::min(skills.size(), m_SkillIconList.size()))) {
        if (!skill) continue;
        const std::string& name = skill->tableData->TargetResourceNameIcon;
        if (isNoResource(name)) continue;
        const Ref<engine::Sprite>& icon = *slot++;
        icon->setName(name);
        show(icon);
        // Values of 0 and 1 make the icon blink, while 2 and -1 do not.
        const bool inLastTurn = skill->curActiveTurnTime > -1 && skill->curActiveTurnTime <= 1;
        if (inLastTurn && icon->isActive()) icon->object().getOrAdd<TweenIconObject>()->StartTween(icon, 1);
    }
}

void HpBar::UpdateBossSprite() {
    if (!m_BossAllow || !charCtr || !charCtr->view->goHead) return;
    const ZVInGameCharacterView& view = *charCtr->view;
    float height = view.goHead->worldPosition().y - charCtr->object().worldPosition().y + 0.2f;
    // A head carried more than 6 up by a shooting animation would take the marker with it. At 8
    // above the character's origin the height is 8.2 in other animations, but 2.7 in these two.
    if (height > 6 && (view.curAniName == "strong shoot" || view.curAniName == "special shoot")) height = 2.7f;
    // The cap keeps the pace at 1 or less, so a long frame cannot carry the marker past its goal.
    // A frame of 0.02 covers a tenth of the gap.
    const float pace = std::min(engine::frameTime(), 0.2f) * 5;
    m_BossAllow->setPosition({0.3f, engine::lerp(m_BossAllow->position().y, height, pace), 0});
}

void HpBar::SetSortOrderDepth(int value) {
    if (const auto panel = object().get<engine::Panel>()) panel->setSortingOrder(value);
}

// Changes just the opacity and does not switch the object off.
void HpBar::SetUseCanvas(bool used) { engine::setOpacity(object(), used ? 1 : 0); }

}  // namespace zorvane
