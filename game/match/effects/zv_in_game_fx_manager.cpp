/*
 * Sorts effects into those that ride on a character and those that lie on the court. AddCharFx
 * chooses by the effect's position type: court effects go under the "FX" child and into
 * info.fxObjectList, the others to the character's own AddFx. SubCharFx undoes either case.
 */
#include "game/match/effects/zv_in_game_fx_manager.h"

#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/effects/effects.h"
#include "game/match/effects/fx_parts.h"
#include "game/match/effects/sort_order_depth_object.h"
#include "game/match/effects/zorvane_fx_setting_object.h"
#include "game/match/lifecycle/zv_in_game_util.h"

namespace zorvane {

COMPONENT(ZVInGameFxManager)

void ZVInGameFxManager::created() {
    MonoSingletonForOneScene::created();
    InitFx();
}

void ZVInGameFxManager::InitFx() {
    // The holder is made once, so calling this again just empties the list.
    if (!info.fxParent) info.fxParent = object().addChild("FX");
    RemoveFxObjectList();
}

void ZVInGameFxManager::AddFx(const ObjectRef& inFxObject) {
    if (!inFxObject) return;
    keepFx(info.fxObjectList, inFxObject);
    ZVInGameUtil::SetGameObjectParent(inFxObject, info.fxParent);
}

void ZVInGameFxManager::AddCharFx(const ObjectRef& inFxObject, const CharRef& inCharCtr) {
    const auto settings = ZorvaneFxSettingObject::GetComponent(inFxObject);
    if (!settings) return;
    // Field_Target isn't among the court types, so it goes to the character like the Char_ ones.
    // Without a character such an effect isn't added.
    if (settings->fxPosType != eFxPosType::Field_Center && settings->fxPosType != eFxPosType::Field_Inside_Center) {
        if (inCharCtr) inCharCtr->AddFx(inFxObject, eInGameSortOrderType::FX_Front);
        return;
    }
    float x = 0;
    // Takes the character's half: at x = -2 the effect goes to -4 and is mirrored below, at x = 2
    // or exactly 0 it goes to 4 unmirrored. Field_Center stays at 0.
    if (settings->fxPosType == eFxPosType::Field_Inside_Center && inCharCtr)
        x = inCharCtr->object().worldPosition().x < 0 ? -4 : 4;
    // Comes before the placing, since AddFx puts the effect at the holder's origin.
    AddFx(inFxObject);
    inFxObject->setWorldPosition({x, 0, 4.5f});
    inFxObject->setScale({x < 0 ? -1.f : 1.f, 1, 1});
    SortOrderDepthObject::DoCreate(inFxObject, eSetSortOrderDepthType::Set)
        ->SetSortOrderDepth(static_cast<int>(eInGameSortOrderType::FX_Bottom));
}

void ZVInGameFxManager::SubFx(const ObjectRef& inFxObject) { dropFx(info.fxObjectList, inFxObject); }

void ZVInGameFxManager::SubCharFx(const ObjectRef& inFxObject, const CharRef& inCharCtr) {
    if (!inFxObject) return;
    // Following, depth and transform are undone before the effect leaves its list, so that it
    // doesn't carry them into its next use.
    FollowTargetObject::DoDestroy(inFxObject);
    SortOrderDepthObject::DoDestroy(inFxObject);
    ZorvaneFxSettingObject::DoReset(inFxObject);
    if (inCharCtr) inCharCtr->SubFx(inFxObject);
    SubFx(inFxObject);
}

void ZVInGameFxManager::RefleshFxObjectList() { dropFx(info.fxObjectList, nullptr); }

void ZVInGameFxManager::RemoveFxObjectList() { removeAllFx(info.fxObjectList); }

}  // namespace zorvane
