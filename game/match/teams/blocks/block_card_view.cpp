// What a card of the board looks like, and its effects.

#include "engine/base/format.h"
#include "engine/base/numbers.h"
#include "engine/motion/widget_tween.h"
#include "game/app/state/game_manager.h"
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/combat/zv_in_game_character_data.h"
#include "game/match/combat/zv_in_game_damage_struct.h"
#include "game/match/effects/effects.h"
#include "game/match/skills/zv_in_game_skill_invoke_object.h"
#include "game/match/skills/zv_in_game_skill_manager.h"
#include "game/match/teams/blocks/zv_in_game_ui_block_drag_drop_item.h"
#include "game/match/teams/blocks/zv_in_game_ui_playing_block_object.h"
#include "game/tables/settings_records.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/widgets/ui_icon_title_value_pattern_object.h"

namespace zorvane {

using engine::Ref;
using engine::show;
using Card = ZVInGameUIPlayingBlockObject;
using ObjectRef = Ref<engine::Object>;
using enum eGamePlayingBlockType;

namespace {

// The sprites and the merge effect of one element. The views point to string literals, so they
// stay valid for the whole run.
struct ElementLook {
    eElementalType element;
    std::string_view border, pip, glow, ballMark, mergeEffect;
};
constexpr ElementLook kElementLooks[] = {
    {eElementalType::PASSION, "Ingame_AtkBlock_Passion_Cover", "Ingame_AtkBlock_Passion_Cover2",
     "Ingame_Passion_Plus_Cover1", "ingame_Passion_plus_cover2", "InGame/FX/UIFX_Skill3_on_Passion"},
    {eElementalType::FIGHTING, "Ingame_AtkBlock_Fighting_Cover", "Ingame_AtkBlock_Fighting_Cover2",
     "Ingame_Fighting_Plus_Cover1", "Ingame_Fighting_Plus_Cover2", "InGame/FX/UIFX_Skill3_on_Fighting"},
    {eElementalType::COURAGE, "Ingame_AtkBlock_Courage_Cover", "Ingame_AtkBlock_Courage_Cover2",
     "ingame_Courage_plus_cover1", "ingame_Courage_plus_cover2", "InGame/FX/UIFX_Skill3_on_Courage"},
};

// None without a character or an element.
const ElementLook* lookOf(const CharacterRef& character) {
    // The table has static storage, so callers may keep the returned pointer. A null character
    // matches no row and falls through to the end.
    for (const ElementLook& look : kElementLooks)
        if (character && character->info.playerType == look.element) return &look;
    return nullptr;
}

bool savesPower() { return GameManager::ins()->IsPowerSaveMode(); }

// None while power is saved.
ObjectRef makeEffect(std::string_view name, const ObjectRef& parent) {
    return savesPower() ? nullptr : makeFx(name, {.parent = parent});
}

}  // namespace

// Has to run before the other view methods, since they draw through the widgets gathered in
// uiInfo. The paths name children of the card's template, so renaming a child there means changing
// it here too.
void Card::InitUI() {
    using Pattern = UIIconTitleValuePatternObject;
    const ObjectRef card = &object();
    // C++ wants these designators in the order in which the struct declares its fields.
    uiInfo = {
        .iconPanel = card->find("MaskTexture"),
        .iconNoUsed = card->find("MaskTexture/noUseIcon"),
        .charMiniParent = card->find("CharCover/sprites"),
        .iconSprite = Pattern::GetUISprite(card, "MaskTexture/Icon"),
        .iconMask = Pattern::GetUISprite(card, "MaskTexture/Gray"),
        .frontBoader = Pattern::GetUISprite(card, "Cover/boader"),
        .frontBoaderEffect = Pattern::GetUISprite(card, "Cover/boaderEffect"),
        .frontBoaderEffectCover = Pattern::GetUISprite(card, "Cover/boaderEffect/boaderEffectCover"),
        .blockLevel1 = Pattern::GetUISprite(card, "Cover/boader/Lv1"),
        .blockLevel2 = Pattern::GetUISprite(card, "Cover/boader/Lv2"),
        .blockLevel3 = Pattern::GetUISprite(card, "Cover/boader/Lv3"),
        .charClassTypeIcon_Up = Pattern::GetUISprite(card, "Cover/charClassTypeIcon_Up"),
        .charClassTypeIcon_Down = Pattern::GetUISprite(card, "Cover/charClassTypeIcon_Down"),
        .iconTexture = Pattern::GetUITexture(card, "MaskTexture/Icon"),
        .charIcon = Pattern::GetUITexture(card, "MaskTexture/charIcon"),
        .charIconMini = Pattern::GetUITexture(card, "CharCover/sprites/icon"),
        .turnCount = Pattern::GetUILabel(card, "Cover/value"),
        .powerLabel = Pattern::GetUILabel(card, "PowerCover/sprites/Label"),
        .debugLabel = Pattern::GetUILabel(card, "Cover/title"),
    };
    // The panels' own depths and orders are read once, as the base for SetPanelDepth and
    // SetPanelSortOrder. Reading them again after a shift would add it twice: a panel of depth 2
    // set to 10 stands at 12, and with 12 as its new base the next call with 10 would put it at
    // 22.
    if (!m_panels.empty()) return;
    for (const Ref<engine::Panel>& panel : card->allBelow<engine::Panel>())
        m_panels.push_back({panel, panel->depth(), panel->sortingOrder()});
}

// Loads the pictures for both the plain and the special look up front, because UpdateViewIcon only
// switches widgets on and off when the group grows. A missing thumbnail is logged and the other
// pictures still load.
void Card::LoadIconResource() {
    if (!info.charCtr) return;
    const ZVInGameCharacterData& data = *info.charCtr->info.charData;
    if (data.thumbResourceName.empty())
        engine::logError(engine::format("character {0} has no thumbnail", data.charId));
    else
        engine::loadInto(uiInfo.charIcon, data.thumbResourceName);
    if (info.subCharCtr) engine::loadInto(uiInfo.charIconMini, info.subCharCtr->info.charData->thumbResourceName);
    if (!is(Offence)) return;
    // On an ordinary shot the small picture shows the shooter's cut scene image, replacing
    // whatever the partner's thumbnail put there. A double shot has returned above and keeps its
    // partner.
    engine::loadInto(uiInfo.charIconMini, data.shotCutSceneResourceName);
    if (!data.SpecialSkillIcon.empty()) engine::loadInto(uiInfo.iconTexture, data.SpecialSkillIcon);
}

// Each kind takes its own path. A pass card ends with its power label, an ordinary shot gets
// element colours, arrows and debug text, and a double shot goes from the level pips straight to
// cool time and locks.
void Card::UpdateView() {
    if (is(None) || is(Offence_Disturb)) return;
    UpdateViewIcon();
    UpdateBlockLevel();
    if (is(Offence_Pass)) return UpdatePower();
    if (is(Offence)) {
        showElement();
        UpdateViewCharType();
        UpdateViewDebug();
    }
    // Must come before UpdateViewForceNoActive, which reads the curCooltime that this call resets.
    UpdateViewCooltime();
    UpdateViewForceNoActive();
}

// A character whose element has no row leaves the sprites of the template as they are.
void Card::showElement() {
    const ElementLook* look = lookOf(info.charCtr);
    if (!look) return;
    engine::setSprite(uiInfo.frontBoader, look->border);
    engine::setSprite(uiInfo.frontBoaderEffect, look->glow);
    engine::setSprite(uiInfo.frontBoaderEffectCover, look->ballMark);
    for (const auto& pip : {uiInfo.blockLevel1, uiInfo.blockLevel2, uiInfo.blockLevel3})
        engine::setSprite(pip, look->pip);
}

void Card::UpdateViewIcon() {
    if (is(Offence_Pass)) engine::setSprite(uiInfo.iconSprite, isSpecial() ? "Ingame_PassBlock2" : "Ingame_PassBlock");
    if (!is(Offence)) return;
    // A special card swaps the character's portrait for the skill icon and the small picture. All
    // three switches follow isSpecial, so a card that stops being special gets its portrait back.
    show(uiInfo.charIcon, !isSpecial());
    show(uiInfo.iconTexture, isSpecial());
    show(uiInfo.charMiniParent, isSpecial());
}

// The first pip is always lit and the second from two merged cards on, so groups of two and three
// look alike until isSpecial lights the third.
void Card::UpdateBlockLevel() {
    show(uiInfo.blockLevel1);
    show(uiInfo.blockLevel2, groupSize() >= POWERBLOCK_GROUP_COUNT);
    show(uiInfo.blockLevel3, isSpecial());
}

void Card::UpdatePower() {
    // A group size of 0 counts as one card, so the label never shows 0% merely because nothing is
    // merged. With a PassAddPer of 5, one card shows 5% and three show 15%.
    const float power = static_cast<float>(std::max(groupSize(), 1)) * tables().GetGameFormulaData()->PassAddPer;
    engine::setText(uiInfo.powerLabel, engine::format("{0}%", power));
}

void Card::UpdateViewCharType() {
    // Arrows make sense only for a shot with both a shooter and a target, and a target for which
    // IsMatter holds gets none.
    const bool aims = info.isShot() && info.charCtr && info.targetCharCtr && !info.targetCharCtr->IsMatter();
    // Only the sign counts. A value that toInt turns into 0 hides both arrows, just as a card
    // without a target does.
    const int edge =
        aims ? engine::toInt(ZVInGameDamageStruct::GetCharElementalTypeValue(info.charCtr, info.targetCharCtr)) : 0;
    show(uiInfo.charClassTypeIcon_Up, edge > 0);
    show(uiInfo.charClassTypeIcon_Down, edge < 0);
}

// Decides whether the card can be chosen and stores the answer in isNoUsedSelect. The grey mask
// covers both reasons, waiting and locked, while the extra icon appears for a lock alone.
void Card::UpdateViewForceNoActive() {
    if (!info.isShot()) return;
    // Cool time holds back special shots only, so the same character's smaller groups stay usable.
    // isCoolingDown asks the skill itself, which keeps the card masked even while curCooltime is
    // still 0 before the first refresh.
    const bool waits = info.isNoSelectForce || (isSpecial() && (info.isCoolingDown() || info.curCooltime > 0));
    // A waiting card is not tested for locks, so its icon stays hidden until the wait is over.
    const bool locked = !waits && info.isLocked(isSpecial());
    info.isNoUsedSelect = waits || locked;
    show(uiInfo.iconNoUsed, locked);
    show(uiInfo.iconMask, info.isNoUsedSelect);
}

// Starts from a clean state: the old timer goes and the label is hidden. The early returns below
// therefore leave a card without a countdown, for instance when the skill counts turns instead of
// time.
void Card::UpdateViewCooltime() {
    stopCooltimeView();
    const auto& skill = info.skillInvokeObject;
    if (!skill || ZVInGameSkillManager::ins()->initParams.isNoUseSkillCooltime) return;
    if (skill->curTurnCountType != eSkillTurnCountType::Time &&
        skill->curTurnCountType != eSkillTurnCountType::Time_NoTimeScale)
        return;
    cooltimeViewTimer = std::make_shared<ZVInGameTimer>();
    cooltimeViewTimer->SetOwner(this);
    cooltimeViewTimer->loop = 0;
    // Polls the skill every 0.2 seconds. The callback works on this card directly, and
    // stopCooltimeView is what takes the timer away.
    cooltimeViewTimer->Start(0.2f, [this] { refreshCooltime(); });
}

void Card::refreshCooltime() {
    // The skill object can disappear while the timer runs, and then the countdown ends itself.
    if (!info.skillInvokeObject) return stopCooltimeView();
    // A group that is not special reports 0, which hides the number although the skill may still
    // be cooling.
    info.curCooltime = isSpecial() ? info.skillInvokeObject->curCooltime : 0;
    show(uiInfo.turnCount, info.curCooltime > 0);
    engine::setText(uiInfo.turnCount, engine::format("{0:N0}", info.curCooltime));
    // The mask depends on the value just read, so it is refreshed with each tick and lifts without
    // a full UpdateView.
    UpdateViewForceNoActive();
}

void Card::stopCooltimeView() {
    // The member is emptied before Remove runs, and the temporary pointer keeps the timer alive
    // during the call. That matters because refreshCooltime gets here from the timer's own
    // callback.
    if (cooltimeViewTimer) std::exchange(cooltimeViewTimer, nullptr)->Remove();
    info.curCooltime = 0;
    engine::hide(uiInfo.turnCount);
}

void Card::UpdateViewDebug() {
    const bool shown = isTestMode || isShowDebugView;
    show(uiInfo.debugLabel, shown);
    if (!shown) return;
    // An x stands for a missing slot or drag item, a dash for no touch at the moment.
    const std::string place = info.slotObject ? std::to_string(info.no) : "x";
    const std::string own = !dragItem ? "x" : dragItem->isPressed() ? std::to_string(dragItem->touchId()) : "-";
    const std::string current = engine::touches().all().empty() ? "-" : std::to_string(engine::touches().current().id);
    engine::setText(uiInfo.debugLabel, engine::format("{0}[no] {1}\n[Tch] {2}\n[C_Tch] {3}",
                                                      info.isDraging ? "[!!!]\n" : "", place, own, current));
}

// Shifts all panels by the same amount, so their order within the card survives.
void Card::SetPanelDepth(int depth) {
    for (const LaidOutPanel& laidOut : m_panels) laidOut.panel->setDepth(depth + laidOut.depth);
}

void Card::SetPanelSortOrder(int order) {
    for (const LaidOutPanel& laidOut : m_panels) laidOut.panel->setSortingOrder(order + laidOut.sortingOrder);
}

// The glow pulses by a tween of its layout.
void Card::DoShowFxInvoke(bool on) { show(uiInfo.frontBoaderEffect, on); }

void Card::DoShowFxCombineBlock() {
    const ElementLook* look = is(Offence) ? lookOf(info.charCtr) : nullptr;
    // A shot without an element look gets no effect, while a pass card has one of its own and
    // needs no look.
    if (!look && !is(Offence_Pass)) return;
    // In power save mode makeEffect returns null and nothing enters fxList.
    if (const ObjectRef effect =
            makeEffect(look ? look->mergeEffect : "InGame/FX/UIFX_Skill3_on_Pass", uiInfo.iconPanel))
        fxList.push_back(effect);
}

void Card::DoShowFxBlockOut() { leaveEffect("InGame/FX/UIFX_block_crash", {}); }

void Card::DoShowFxSelect() { is(Offence_Disturb) ? DoShowFx_NoBlock_Break({}) : DoShowFx_BlockTouch({}); }

void Card::DoShowFx_BlockTouch(engine::Action<> onFinish) {
    leaveEffect("InGame/FX/UIFX_block_touch", std::move(onFinish));
}

void Card::DoShowFx_NoBlock_Break(engine::Action<> onFinish) {
    // The effect may end long after this call, so the callback holds a reference to the card and
    // tests it only after onFinish has run. In power save mode all of this happens at once, and
    // the card is removed before the method returns.
    leaveEffect("InGame/FX/UIFX_NoBlock_Break", [card = BlockCard(this), onFinish] {
        onFinish();
        if (card) card->RemoveSelf();
    });
}

// The effect hangs on the card's parent, not on the card, so it plays on after the card is
// removed. It is not in fxList either, and RemoveAllFx does not touch it.
void Card::leaveEffect(std::string_view name, engine::Action<> onFinish) {
    // The callback has to run even when no effect is shown, since follow-up steps such as removing
    // a broken card depend on it.
    if (savesPower()) return onFinish();
    playFx(name, {.parent = object().parent(), .at = object().worldPosition()}, std::move(onFinish));
}

// The effect is made when first switched on, then only hidden and shown again. It is also entered
// in fxList, so RemoveAllFx takes it away with the others.
void Card::DoShowFxClickPlease(bool on) {
    if (on && !fxClickPlease) fxList.push_back(fxClickPlease = makeEffect("InGame/FX/UIFX_DefAction", &object()));
    show(fxClickPlease, on);
}

void Card::RemoveAllFx() {
    fxClickPlease = nullptr;
    // The list is emptied before the first effect is removed, so it never holds effects that are
    // already gone.
    for (const ObjectRef& effect : std::exchange(fxList, {})) removeFx(effect);
}

}  // namespace zorvane
