/*
 * Makes, places, times and gives back the effects of a match. `playFx` builds on `makeFx` and ends
 * in `removeFx` after a delay, while an effect from `makeFx` alone stays with its caller. The list
 * helpers hold such effects for an owner until `removeAllFx` returns them.
 */
#include "game/match/effects/effects.h"

#include "engine/motion/effect.h"
#include "game/content/zv_resource_manager.h"
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/effects/sort_order_depth_object.h"
#include "game/match/effects/zv_in_game_fx_manager.h"

namespace zorvane {

using engine::Object;
using engine::Ref;

Ref<Object> makeFx(std::string_view key, const FxPlace& place) {
    if (key.empty()) return nullptr;
    const Ref<Object> effect = zvResourceManager::ins()->Instantiate(key, place.parent, true);
    if (!effect) return nullptr;
    if (place.parent)
        effect->setLayerBelow(place.parent->layer());
    else
        ZVInGameFxManager::ins()->AddFx(effect);
    if (place.on) ZVInGameFxManager::ins()->AddCharFx(effect, place.on);
    // Set after the character's placing, so that an explicit point has the last word.
    if (place.at) effect->setWorldPosition(*place.at);
    if (place.depth)
        SortOrderDepthObject::DoCreate(effect, eSetSortOrderDepthType::Sum)->SetSortOrderDepth(*place.depth);
    return effect;
}

Ref<Object> playFx(std::string_view key, const FxPlace& place, engine::Action<> onFinish, float time) {
    const Ref<Object> effect = makeFx(key, place);
    if (effect && time <= 0) time = engine::effectLength(*effect).value_or(1);
    // The delay also runs when no effect was made, so that callers can rely on their completion.
    ZVInGameTimer::Delay(time, [effect, onFinish] {
        removeFx(effect);
        onFinish();
    });
    return effect;
}

void removeFx(Ref<Object> effect) {
    if (!effect) return;
    // This comes before the effect is given back, because its character is found through its
    // parents.
    if (const auto court = ZVInGameFxManager::existing())
        court->SubCharFx(effect, effect->getAbove<ZVInGameCharacterController>());
    zvResourceManager::ins()->DestroyOrCache(effect);
}

void keepFx(FxList& list, const Ref<Object>& effect) {
    // Dropping it first keeps an effect from being listed twice: keeping a in [a, b] gives [b, a].
    dropFx(list, effect);
    if (effect) list.push_back(effect);
}

void dropFx(FxList& list, const Ref<Object>& effect) {
    std::erase_if(list, [&](const Ref<Object>& held) { return !held || held == effect; });
}

void removeAllFx(FxList& list) {
    // The list is emptied before the first removal, so the loop does not depend on what happens to
    // it meanwhile.
    for (const Ref<Object>& effect : std::exchange(list, {})) removeFx(effect);
}

}  // namespace zorvane
