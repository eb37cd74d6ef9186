#pragma once

#include "engine/widgets/sprite.h"
#include "game/devtools/prototype/player_controller.h"

namespace zorvane {

ENUM(BlockAttribute, PASS = 0, STRIKER = 1, ATTACKER = 2, DEFENDER = 3, SUPPORTER = 4, ERROR = 5)
ENUM(AttributeBlockStatus, INACTIVE = 0, NORMAL = 1, USED = 2, SELECTED = 3)

// One block of the board: a player's shot or a pass in attack, a kind of defence otherwise.
class BlockController : public engine::Component {
    FIELDS(BlockController, engine::Component, SlotIndex, Player, BlockAttribute, spriteBallType, spriteCardTypeAtt,
           spriteCardTypeDef, GoFrame, GoTouch)
    HANDLERS(OnClickBlock)
public:
    static constexpr int kOffBoard = 8;

    void InitBlock(zorvane::BlockAttribute type);
    void DisplayBlock();
    void ChangeAttributeBlockStatus(AttributeBlockStatus status);
    void OnClickBlock();

    int SlotIndex = kOffBoard;  // from 1
    PlayerRef Player;           // none for a pass
    zorvane::BlockAttribute BlockAttribute{};
    AttributeBlockStatus blockStatus = AttributeBlockStatus::INACTIVE;
    engine::Ref<engine::Sprite> spriteCardTypeAtt;

private:
    engine::Ref<engine::Sprite> spriteBallType, spriteCardTypeDef;
    engine::Ref<engine::Object> GoFrame, GoTouch;
};
using BlockRef = engine::Ref<BlockController>;

// The board of seven slots. A click chooses a block and up to two matching ones in a run with it.
class BlockSystemController : public engine::Component {
    FIELDS(BlockSystemController, engine::Component, blockList)
public:
    void ReceiveNextBlock();
    void UpdateBlockIndexs();
    void RegisterBlock(const BlockRef& selectedblock);
    bool CheckBlockToRegister(int index, const BlockRef& selectedblock);
    void SpinOverBlockList();

    std::vector<BlockRef> blockList, SelectedBlockList;
    int slotIndexNow = 1;  // of the next block that is dealt
};

}  // namespace zorvane
