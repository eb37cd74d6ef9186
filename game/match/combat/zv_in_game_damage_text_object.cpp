/*
 * Puts the damage of one blow on screen as a number that climbs for a second. `DoCreateAndShow`
 * makes the object from its template, activates it and passes the damage to `SetDamageInfo`, which
 * keeps it, writes the total and starts the climb. The other views read that kept damage, so they
 * do nothing before it is set. They can swap the total for its parts, with the element's and the
 * attribute's shares in labels of their own.
 */
#include "game/match/combat/zv_in_game_damage_text_object.h"

#include "engine/widgets/label.h"
#include "game/content/zv_resource_manager.h"
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/combat/zv_in_game_damage_struct.h"
#include "game/match/lifecycle/zv_in_game_util.h"

namespace zorvane {

using engine::Ref;

COMPONENT(ZVInGameDamageTextObject)

namespace {

constexpr float kRise = 1.7f;  // a second, so that the blows of a row stand above each other

// A part below 1 gives an empty text, so that no "+0" appears; 12 gives "+12".
std::string added(int part) { return part < 1 ? "" : "+" + ZVInGameUtil::GetCommaString(part); }

}  // namespace

Ref<ZVInGameDamageTextObject> ZVInGameDamageTextObject::DoCreateAndShow(const DamagePtr& inDamageInfo,
                                                                        const Ref<engine::Object>& inParentObject) {
    if (!inDamageInfo) return nullptr;
    const auto made = zvResourceManager::ins()->Instantiate("InGame/FX/ZVInGameDamageTextObject_Base", inParentObject);
    const Ref<ZVInGameDamageTextObject> text = made ? made->get<ZVInGameDamageTextObject>() : nullptr;
    if (!text) return nullptr;
    text->DoShow(true);
    text->SetDamageInfo(inDamageInfo);
    return text;
}

void ZVInGameDamageTextObject::SetDamageInfo(const DamagePtr& inDamageInfo) {
    if (!inDamageInfo) return;
    damageInfo = inDamageInfo;
    UpdateView();
    run(CrtMoveUp());
}

engine::Routine ZVInGameDamageTextObject::CrtMoveUp() {
    // The wait comes first, so that the move and the countdown use the time of the same frame.
    // With frames of 0.25 seconds it makes four moves of 0.425, which is 1.7 in all.
    for (float left = 1; left > 0; left -= engine::frameTime()) {
        co_await engine::nextFrame();
        object().setPosition(object().position() + engine::Vec3{0, kRise * engine::frameTime(), 0});
    }
}

void ZVInGameDamageTextObject::UpdateView() {
    if (damageInfo) UpdateViewText(damageInfo->damageValue);
}

void ZVInGameDamageTextObject::UpdateViewText(int inDamageValue) {
    if (damageInfo) setText(damageValueObject, ZVInGameUtil::GetCommaString(inDamageValue));
}

void ZVInGameDamageTextObject::UpdateViewText() {
    if (!damageInfo) return;
    // The shares of element and attribute are left out, as the sub labels show them. The critical
    // part is read only for a critical hit.
    UpdateViewText(damageInfo->damageValueAtBase + (damageInfo->isCritical ? damageInfo->damageValueAtCritical : 0));
}

void ZVInGameDamageTextObject::UpdateViewSubTextColor(const Ref<engine::Label>& inTextObject) {
    if (!damageInfo || !inTextObject) return;
    const CharacterRef attacker = damageInfo->ofnCharCtr;
    // A blow without an attacker counts as fighting. The choice below also gives that colour to
    // any element other than passion and courage.
    const eElementalType element = attacker ? attacker->info.playerType : eElementalType::FIGHTING;
    const BarColorInfo& colours = element == eElementalType::PASSION   ? striker_TextColorInfo
                                  : element == eElementalType::COURAGE ? defender_TextColorInfo
                                                                       : attacker_TextColorInfo;
    inTextObject->setColour(colours.bodyColor);
    // The outline grows with the letters: a font size of 40 gets a width of 4.
    inTextObject->setOutline(colours.OutlineColor, inTextObject->fontSize() / 10);
    show(inTextObject);
}

void ZVInGameDamageTextObject::UpdateViewSubTextColor() {
    if (!damageInfo) return;
    // With nothing to add, the label is emptied but still shown; `UpdateViewSubTextColor_1` hides
    // it instead.
    setText(subDamageValueObject, added(damageInfo->damageValueAtElementalType));
    UpdateViewSubTextColor(subDamageValueObject);
}

void ZVInGameDamageTextObject::UpdateViewSubTextColor_1() {
    if (!damageInfo) return;
    // Unlike the plain form, this one shows nothing when the attacker is missing, even if the
    // element added damage.
    if (damageInfo->damageValueAtElementalType < 1 || !damageInfo->ofnCharCtr) return hide(subDamageValueObject);
    setText(subDamageValueObject, "+" + std::to_string(damageInfo->damageValueAtElementalType));
    UpdateViewSubTextColor(subDamageValueObject);
}

void ZVInGameDamageTextObject::UpdateViewSubTextColor_2() {
    if (!damageInfo) return;
    setText(subDamageValueObject_2, added(damageInfo->damageValueAtAttributeType));
    show(subDamageValueObject_2);
}

}  // namespace zorvane
