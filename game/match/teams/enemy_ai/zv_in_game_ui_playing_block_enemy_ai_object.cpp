/*
 * Shows a block of the enemy's hand as a card in the developers' overlay. The card holds the
 * record itself and not a copy, so what it writes there changes the block in the hand, and later
 * changes to the block show once the card is updated. The picture, the cover and the stack count
 * go through the pattern widget that created() sets up.
 */
#include "game/match/teams/enemy_ai/zv_in_game_ui_playing_block_enemy_ai_object.h"

#include "engine/base/text.h"
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/combat/zv_in_game_character_data.h"
#include "game/ui/widgets/ui_icon_title_value_pattern_object.h"

namespace zorvane {

using Card = ZVInGameUIPlayingBlockEnemyAIObject;

COMPONENT(ZVInGameUIPlayingBlockEnemyAIObject)

Card::CardRef Card::SpawnBlock(const EnemyBlockPtr& record, engine::Ref<engine::Object> parent) {
    const auto made = instantiateCard("ZVInGameUIPlayingBlock_AI", record->curBlockType, parent);
    if (!made) return nullptr;
    const CardRef card = made->getOrAdd<Card>();
    card->SetInfo(record);
    card->UpdateView();
    return card;
}

// Makes a record of its own, which belongs to no hand, and leaves the card hidden and without a
// parent.
Card::CardRef Card::SpawnBlock(eGamePlayingBlockType type, CharacterRef character, int stackCount) {
    const auto record = std::make_shared<ZVInGameUIPlayingBlockEnemyAIStruct>();
    record->curBlockType = type;
    record->charCtr = character;
    record->blockStackCount = stackCount;
    const CardRef card = SpawnBlock(record, nullptr);
    engine::hide(card);
    return card;
}

eOffenceActionType Card::GetOffenceActionType(const EnemyBlockPtr& record) {
    if (!record) return eOffenceActionType::NoAction;
    const int count = record->blockStackCount;
    // A stack of 3 is passed on as the special group's size whatever that constant is; other
    // stacks, such as 1 or 2, go through unchanged.
    return offenceActionOf(record->curBlockType, count == 3 ? SPECIALBLOCK_GROUP_COUNT : count);
}

void Card::showPortrait(UIIconTitleValuePatternObject& pattern, const ZVInGameCharacterController& character) {
    const std::string& thumbnail = character.info.charData->thumbResourceName;
    // An empty name or "none", in any case of letters, leaves the picture the pattern already has.
    // The overlay uses this for its target too.
    if (!thumbnail.empty() && !engine::equalIgnoringCase(thumbnail, "none")) pattern.SetIconTexture(thumbnail);
    switch (character.info.playerType) {
        case eElementalType::PASSION:
            return pattern.SetFgName("ingame_atkBlock_striker_cover");
        case eElementalType::FIGHTING:
            return pattern.SetFgName("ingame_atkBlock_attacker_cover");
        case eElementalType::COURAGE:
            return pattern.SetFgName("ingame_atkBlock_defender_cover");
        default:
            return;
    }
}

void Card::created() { uiPatternObject = UIIconTitleValuePatternObject::DoCreate(&object()); }

void Card::SetInfo(const EnemyBlockPtr& record) {
    if (!record) return;
    info = record;
    UpdateData();
}

void Card::SetCharacterController(CharacterRef character) {
    // Written to the shared record, so the block gets this character as well.
    info->charCtr = character;
    UpdateData();
}

// Shows only locks, as last worked out, and changes nothing in the record.
void Card::UpdateDataNoUsedSelect() {
    if (!info->charCtr) return;
    engine::show(uiPatternObject->classInfo.subIconSprite, info->isCharNoUsed);
    uiPatternObject->SetActiveFG(!info->isCharNoUsed);
}

void Card::UpdateDataNoUsedSelect_2() {
    if (!info->charCtr || !info->isShot()) return;
    // Unlike the method above, this works the flags out anew in the shared record, and the icon
    // then also stands for a forbidden or cooling block.
    info->UpdateDataNoUsedSelect();
    engine::show(uiPatternObject->classInfo.subIconSprite, info->isNoUsedSelect);
}

void Card::UpdateView() {
    // Only a plain shot with a character has a portrait and a count to show; other cards stay as
    // their template made them.
    if (info->curBlockType != eGamePlayingBlockType::Offence || !info->charCtr) return;
    showPortrait(*uiPatternObject, *info->charCtr);
    uiPatternObject->SetValue(std::to_string(info->blockStackCount));
}

}  // namespace zorvane
