/*
 * Holds the rules that the player's board and the enemy's hand share: whether a block is held
 * back, which attack a group of blocks makes, and which template its card is built from.
 */
#include "game/match/teams/blocks/block_types.h"

#include "engine/base/format.h"
#include "game/content/zv_resource_manager.h"
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/skills/zv_in_game_skill_invoke_object.h"

namespace zorvane {

bool ZVInGamePlayingBlockBaseStruct::isCoolingDown() const {
    return skillInvokeObject && skillInvokeObject->curSkillStatus == eSkillStatus::Cooltime;
}

// The partner of a double shot blocks it only through isNoUseBlock. The ban on offence skills is
// asked of the main character alone, and only for a special shot. A block without characters is
// never locked.
bool ZVInGamePlayingBlockBaseStruct::isLocked(bool special) const {
    if (subCharCtr && subCharCtr->HasLock(eAbilityLock::isNoUseBlock)) return true;
    if (!charCtr) return false;
    return charCtr->HasLock(eAbilityLock::isNoUseBlock) ||
           (special && charCtr->HasLock(eAbilityLock::isCantOffenceSkill));
}

// The count matters for ordinary shots only, where 1, 2 and 4 are valid. Three of them make no
// attack and end in the error line, whereas a pass gives Pass at any count.
eOffenceActionType offenceActionOf(eGamePlayingBlockType kind, int count) {
    using enum eGamePlayingBlockType;
    if (kind == Offence && count == 1) return eOffenceActionType::NormalShoot;
    if (kind == Offence && count == POWERBLOCK_GROUP_COUNT) return eOffenceActionType::PowerShoot;
    if (kind == Offence && count == SPECIALBLOCK_GROUP_COUNT) return eOffenceActionType::SpecialShoot;
    if (kind == Offence_DoubleShoot) return eOffenceActionType::DoubleShoot;
    if (kind == Offence_Pass) return eOffenceActionType::Pass;
    if (kind == Offence_Disturb) return eOffenceActionType::MissShoot;
    engine::logError(engine::format("{0} blocks of the kind {1} make no attack", count, engine::enumName(kind)));
    return eOffenceActionType::NoAction;
}

engine::Ref<engine::Object> instantiateCard(std::string_view family, eGamePlayingBlockType kind,
                                            const engine::Ref<engine::Object>& parent) {
    // The enumerator's name is part of the resource path, so renaming one means renaming its
    // template. None borrows the Offence template, but the error line below still reports the kind
    // that was asked for.
    const std::string_view name =
        engine::enumName(kind == eGamePlayingBlockType::None ? eGamePlayingBlockType::Offence : kind);
    const auto card =
        zvResourceManager::ins()->Instantiate(engine::format("InGame/IngameMain/UI/{0}_{1}", family, name), parent);
    if (!card) engine::logError(engine::format("(E> lResourcePath = null : {0}", static_cast<int>(kind)));
    return card;
}

}  // namespace zorvane
