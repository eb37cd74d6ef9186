#pragma once

#include "engine/objects/object.h"
#include "game/match/teams/enemy_ai/block_spawn_for_enemy_ai_struct.h"

namespace zorvane {

class UIIconTitleValuePatternObject;

// A small card that shows one block of the enemy's hand.
class ZVInGameUIPlayingBlockEnemyAIObject : public engine::Component {
    FIELDS(ZVInGameUIPlayingBlockEnemyAIObject, engine::Component)
public:
    using CardRef = engine::Ref<ZVInGameUIPlayingBlockEnemyAIObject>;

    EnemyBlockPtr info = std::make_shared<ZVInGameUIPlayingBlockEnemyAIStruct>();

    // None when the kind has no template.
    static CardRef SpawnBlock(const EnemyBlockPtr& record, engine::Ref<engine::Object> parent);
    // Hidden, and with a record of its own.
    static CardRef SpawnBlock(eGamePlayingBlockType type, CharacterRef character, int stackCount);
    static eOffenceActionType GetOffenceActionType(const EnemyBlockPtr& record);
    // The character's thumbnail in the frame of its element.
    static void showPortrait(UIIconTitleValuePatternObject& pattern, const ZVInGameCharacterController& character);

    void created() override;

    void SetInfo(const EnemyBlockPtr& record);
    void SetCharacterController(CharacterRef character);
    void UpdateData() { UpdateDataNoUsedSelect(); }
    // Marks the card when its character's locks forbid it.
    void UpdateDataNoUsedSelect();
    // Judges the record anew and marks the card when anything forbids it.
    void UpdateDataNoUsedSelect_2();
    void UpdateView();

private:
    engine::Ref<UIIconTitleValuePatternObject> uiPatternObject;
};

}  // namespace zorvane
