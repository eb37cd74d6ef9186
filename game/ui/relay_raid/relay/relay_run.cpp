/*
 * Holds what the relay game's screens share: access to the account's run, the tests on a stage's
 * type, the drawing of the squad and a confirmation popup. The run is fetched through relayRun()
 * on each use.
 */
#include "game/ui/relay_raid/relay/relay_run.h"

#include "game/account/account_steps.h"
#include "game/account/models/user_character_info.h"
#include "game/net/protocol/raid_records.h"
#include "game/tables/league_records.h"
#include "game/ui/framework/popup_message.h"
#include "game/ui/framework/window_manager/window_manager.h"

namespace zorvane {

bool isBossStage(const JRelayGameStageData& stage) {
    return eRELAY_GAME_STAGE_TYPE(stage.StageType) == eRELAY_GAME_STAGE_TYPE::BOSS_STAGE;
}

bool isPickUp(const JRelayGameStageData& stage) {
    return eRELAY_GAME_STAGE_TYPE(stage.StageType) == eRELAY_GAME_STAGE_TYPE::REWARD_STAGE;
}

RelayGameTeamInfo& relayRun() {
    if (!steps::owned().RelayGameTeam) throw std::logic_error("the relay game's stages have not arrived");
    return *steps::owned().RelayGameTeam;
}

bool isCheerDue() {
    const RelayGameStage* stay = relayRun().GetStayStageInfo();
    // The row can be missing, so it is tested before isPickUp reads it.
    const Row<JRelayGameStageData> row = relayRun().CURRENT_STAGE_TABLE();
    return relayRun().GetWorldState() == eRelayState::Play && stay && row && !isPickUp(*row) && stay->isClear == 1 &&
           stay->isStay == 1 && stay->buffId == 0;
}

int showSquad(const std::vector<engine::Ref<PlayerThumbnail_Relay>>& cards) {
    const auto lines = relayRun().TeamMemberData_Sort();
    int power = 0;
    for (size_t i = 0; i < cards.size(); ++i) {
        const RelayMemberPtr& member = lines[i % lines.size()].at(i / lines.size());
        cards[i]->SetDataPlayer(member);
        // Knocked-out members are drawn but add nothing to the power.
        if (member && member->m_Hp > 0) power += member->BATTLE_POWER();
    }
    return power;
}

void askLarge(std::string_view titleId, std::string_view textId, engine::Action<> confirmed) {
    // If the popup does not open, the question is dropped and confirmed is not run.
    if (const auto popup = windows().ShowPopup<PopupMessageLarge>())
        popup->SetData(titleId, textId, std::move(confirmed));
}

}  // namespace zorvane
