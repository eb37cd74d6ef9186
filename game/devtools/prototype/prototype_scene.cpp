#include "engine/base/format.h"
#include "engine/base/random.h"
#include "game/devtools/prototype/stage_manager.h"
#include "game/devtools/prototype/stage_manager_view.h"
#include "game/match/combat/figure_look.h"
#include "game/match/timing/delays.h"

namespace zorvane {

using namespace engine;

namespace {

constexpr float kBallSettles = 0.5f;  // a pass is still in the air when its action ends

// Supplies the steps that the older match model lacks: the first turn, the deal, the start of a chosen shot and the
// turn after a pass.
class PrototypeScene : public Component {
    FIELDS(PrototypeScene, Component, stage)
public:
    void started() override {
        stage->onTurnSwitched = bound(this, [this] { deal(); });
        stage->onShotChosen = [this] { delay(this, kBallSettles, [this] { shoot(); }); };
        stage->onPassed = [this] { delay(this, kBallSettles, [this] { goOnAfterPass(); }); };
        stage->onPlayEnded = [this] { stage->mgrView->OnBattleEndExecuted(); };
        dress(stage->LeftPlayerList, 1);
        dress(stage->RightPlayerList, 2);
        stage->InitFormationPos();
        stage->Current_Thrower1->SetHasBall(true);
        stage->SwitchTransition();
    }

private:
    static void dress(const StageManager::Players& team, int kit) {
        for (const PlayerRef& player : team) player->view->goPlayerFront->get<FigureLook>()->Dress(kit, 0);
    }

    // Each inner player has an attribute by his place; one block in as many again is a pass.
    void deal() {
        const StageManager::Players inner = stage->playersOf(true, true);
        BlockSystemController& board = *stage->BlockSystem;
        board.slotIndexNow = 1;
        for (const BlockRef& block : board.blockList) {
            const auto drawn = static_cast<size_t>(globalRandom().whole(0, static_cast<int>(inner.size()) + 1));
            block->Player = drawn < inner.size() ? inner[drawn] : nullptr;
            if (block->Player) setSprite(block->spriteCardTypeAtt, format("player_{0}", block->Player->PlaceNumber));
            block->InitBlock(block->Player ? BlockAttribute(block->Player->PlaceNumber) : BlockAttribute::PASS);
            block->ChangeAttributeBlockStatus(AttributeBlockStatus::INACTIVE);
            board.ReceiveNextBlock();
        }
    }

    void shoot() {
        const PlayerRef target = stage->IsAttackPhase() ? stage->CurrentTargetEnemy() : stage->CurrentTargetAlly();
        stage->run(stage->ShootType == ShootType::SPECIAL ? stage->SpecialShoot(target) : stage->Shoot(target));
    }

    void goOnAfterPass() {
        stage->Current_Thrower1 = stage->Current_Catcher;
        stage->Current_Thrower1->SetHasBall(true);
        stage->showStage();
        stage->SwitchTransition();
    }

    Ref<StageManager> stage;
};

COMPONENT(PrototypeScene)

}  // namespace

}  // namespace zorvane
