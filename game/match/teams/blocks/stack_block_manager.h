#pragma once

#include <array>

#include "engine/objects/callbacks.h"
#include "engine/objects/component.h"
#include "game/match/teams/blocks/block_spawn_struct.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace zorvane {

class StackBlockManager;

ENUM(eStackBlockType, Character = 0, DoubleShoot = 1, Pass = 2, Disturb = 3)

// One stack of the bar: the blocks of one character, or the pass or disturb blocks.
class StackBlock : public engine::Component {
    FIELDS(StackBlock, engine::Component)
public:
    eStackBlockType blockType = eStackBlockType::Character;
    CharacterRef charController;
    int stackCount = 0;

    void Init(engine::Ref<StackBlockManager> inManager);
    void SetData(eStackBlockType inBlockType, CharacterRef inCharCtr = {});
    void SetStackCount(int inCount);
    void AddStackCount(int inAddCount) { SetStackCount(stackCount + inAddCount); }
    void SubStackCount(int inSubCount) { SetStackCount(stackCount - inSubCount); }
    void ClearCharacter() { SetData(eStackBlockType::Character); }

    void OnClickBlock();
    void OnClickNormalShoot();
    void OnClickPowerShoot();
    void OnClickSpecialShoot();

private:
    engine::Ref<StackBlockManager> stackBlockManager;
    engine::Ref<engine::Object> characterRoot, passRoot, disturbRoot;
    engine::Ref<engine::Label> stackCountLabel;
    engine::Ref<engine::Button> powerButton, specialButton;
};

// What a scene may show instead of the board: the player's blocks in stacks, from which one, two or four are spent.
class StackBlockManager : public engine::Component {
    FIELDS(StackBlockManager, engine::Component)
public:
    using StackRef = engine::Ref<StackBlock>;

    std::array<StackRef, 4> charBlockArray;
    StackRef passBlock, disturbBlock;
    // The last choice, which stands when `onActionOffenceBlock` runs.
    eOffenceActionType offenceType{};
    CharacterRef offenceChar;
    engine::Action<> onActionOffenceBlock;

    void created() override;
    void started() override;

    // Makes the stacks and fills them; without a team the bar stays empty.
    void SetTeamController(engine::Ref<ZVInGameTeamController> inTeamController);
    void OnChangedInsideCharacter();
    bool IsSetCharacter(const CharacterRef& inCharCtr) const;
    // Up to nine places, counted as the blocks would lie merged on the board.
    void SpawnBlocks();
    void SpawnBlock(bool inForceSpawnCharBlock);
    void SetBlockSelecable(bool inIsSelectable) { blockSelectable = inIsSelectable; }
    // Empties the disturb stack.
    void OnSelectOffenceBlock();
    void Clear() {}

    void OnClickedStackBlock(const StackRef& inBlock) { spend(inBlock, 1); }
    void OnClickedNormalShoot(const StackRef& inBlock) { spend(inBlock, 1); }
    void OnClickedPowerShoot(const StackRef& inBlock) { spend(inBlock, POWERBLOCK_GROUP_COUNT); }
    void OnClickedSpecialShoot(const StackRef& inBlock) { spend(inBlock, SPECIALBLOCK_GROUP_COUNT); }

private:
    // Unless it stands already.
    void makeStack(StackRef& stack, int place, eStackBlockType type);
    StackRef stackOf(const CharacterRef& character) const;
    void spend(const StackRef& stack, int count);

    BlockSpawnForPlayerStruct m_rules;
    bool blockSelectable = false;
};

}  // namespace zorvane
