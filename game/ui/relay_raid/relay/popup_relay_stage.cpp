/*
 * Shows one relay stage with its enemies and the player's squad, and leads from the start button
 * into the battle. With a team set, OnClickStart goes through up to two questions, about the start
 * and about a fork in the road; each is either skipped or goes on when confirmed, and the path
 * ends in enter. There the stage choice, the team and the battle entry are requested, and the
 * battle start only once the entry has succeeded. onEntered then changes the scene, or for a test
 * run reports a result without a battle.
 */
#include "game/ui/relay_raid/relay/popup_relay_stage.h"

#include "engine/base/format.h"
#include "game/account/account_steps.h"
#include "game/account/areas/relay_game_team_info.h"
#include "game/app/zorvane_scene.h"
#include "game/net/protocol/enums.h"
#include "game/net/protocol/raid_records.h"
#include "game/net/requests/relay_requests.h"
#include "game/tables/league_records.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/stages/entry/entry_stage.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {

using engine::bound;
using namespace testPhotonServer;

COMPONENT(PopupRelayStage)

namespace {

constexpr std::string_view kNotice = "Commodity_PopupTop_Notice";

}  // namespace

void PopupRelayStage::Init() {
    PopupBase::Init();
    onClick(m_btnStageStart, this, &PopupRelayStage::OnClickStart);
}

void PopupRelayStage::Refresh() {
    PopupBase::Refresh();
    // A refresh may come before a stage has been set.
    if (m_StageData) SetData(m_StageData, m_isLock);
}

// Taken by value, since Refresh passes m_StageData itself.
void PopupRelayStage::SetData(Row<JRelayGameStageData> row, bool isLock) {
    m_StageData = std::move(row);
    m_isLock = isLock;
    show(m_BossEffect, isBossStage(*m_StageData));
    ZorvaneUtil::SetButtonEnable(m_btnStageStart, !isLock && relayRun().GetWorldState() != eRelayState::Fail);
    UpdateEnemy();
    UpdatePlayer();
}

void PopupRelayStage::UpdatePlayer() {
    relayRun().RefreshCharData();
    setText(m_PlayerBP, engine::format("{0:N0}", showSquad(m_listPlayerThumb)));
}

void PopupRelayStage::SetData(int stageId, bool isLock) {
    // An unknown id leaves the popup as it was.
    if (const Row<JRelayGameStageData> row = tables().GetRelayGameStageData(stageId)) SetData(row, isLock);
}

void PopupRelayStage::UpdateEnemy() {
    const RelayGameStage* stage = relayRun().GetStageInfo(m_StageData->Id);
    EntryStage enemies{.enemyIdList = tables().GetRelayGameEnemyData(stage ? stage->enemyId : 0)->EnemyList};
    // One id for each card: missing ones become 0 and hide their card, surplus ones fall away and
    // do not count towards enemyPower. Three ids on five cards leave two hidden.
    enemies.enemyIdList.resize(m_listEnemyThumb.size());
    for (size_t i = 0; const int id : enemies.enemyIdList) {
        const auto& card = m_listEnemyThumb[i++];
        show(card, id > 0);
        if (id > 0) card->SetDataEnemy(id, 1);
    }
    setText(m_EnemyBP, engine::format("{0:N0}", enemies.enemyPower()));
}

void PopupRelayStage::OnClickStart() {
    // A normal start must not take the test branch in onEntered.
    isTestCheat = false;
    if (relayRun().GetWorldState() == eRelayState::Fail) return;
    if (steps::owned().IsSetRelayTeam()) return ShowFirstStageStart();
    askLarge(kNotice, "Commodity_PopupText_RelayGameReady", [] { windows().ShowPopup(ePopup::PopupRelayTeam); });
}

void PopupRelayStage::ShowFirstStageStart() {
    const RelayGameStage* last = relayRun().GetStageLastClear();
    // The first question is left out once the last cleared stage has a clearNum other than 0 or an
    // isStay of 1.
    if (last && (last->clearNum != 0 || last->isStay == 1)) return ShowSelectRootCheckMessage();
    askLarge(kNotice,
             relayRun().GetMemberFullState() ? "Commodity_PopupText_RelayGameStartFull"
                                             : "Commodity_PopupText_RelayGameStartNotFull",
             bound(this, &PopupRelayStage::ShowSelectRootCheckMessage));
}

void PopupRelayStage::ShowSelectRootCheckMessage() {
    const RelayGameStage* last = relayRun().GetStageLastClear();
    // The road forks if the last cleared stage opens two or more others. No question is needed
    // when this stage is already the current one.
    const bool forks =
        last && last->clearNum != 0 && tables().GetRelayGameStageData(last->stageId)->OpenStageId.size() > 1;
    if (!forks || relayRun().CURRENT_STAGE_ID() == m_StageData->Id) return enter();
    askLarge(kNotice, "Commodity_PopupMiddle_RelayGameForkedRoad", bound(this, &PopupRelayStage::enter));
}

void PopupRelayStage::RequestSelectStage() const {
    const RelayGameStage* stage = relayRun().GetStageInfo(m_StageData->Id);
    // Sent only for a known stage that is neither stayed on nor cleared yet.
    if (stage && stage->isStay != 1 && stage->isClear != 1) RequestRelayGameSelectStage(stage->stageId, {});
}

void PopupRelayStage::RequestTeamSave() {
    if (!relayRun().IS_SERVER_TEAM_DATA) RequestRelayGameTeamSetting({});
}

// The first three requests wait for nothing: the server answers them in order.
void PopupRelayStage::enter() {
    RequestSelectStage();
    RequestTeamSave();
    // Holds a reference that can be tested, as the popup may be gone before the answer; a
    // successful start still changes the scene then.
    const auto started = [popup = engine::Ref<PopupRelayStage>(this)](bool isSuccess) {
        if (popup) return popup->onEntered(isSuccess);
        if (isSuccess) ZorvaneScene::ChangeScene(ZorvaneScene::SceneName_InGame);
    };
    RequestRelayGameStageBattleIn(m_StageData->Id, [started](bool isSuccess) {
        if (!isSuccess) return started(false);
        RequestRelayGameStageBattleStart(started);
    });
}

void PopupRelayStage::onEntered(bool isSuccess) {
    if (!isSuccess) return ACT_RELAY_GAME_IN();  // the squad may have walked here all the same
    if (isTestCheat) {
        run(coTestStageClear());
        return;
    }
    OnClickClose();
    ZorvaneScene::ChangeScene(ZorvaneScene::SceneName_InGame);
}

engine::Routine PopupRelayStage::coTestStageClear() {
    co_await engine::realSeconds(0.5f);
    isTestClear ? RequestRelayGameEnd() : RequestRelayGameEndFail();
}

void PopupRelayStage::RequestRelayGameEnd() {
    // A failed run counts as lost even when the test asked for a win.
    const bool isLost = !isTestClear || relayRun().GetWorldState() == eRelayState::Fail;
    RequestRelayGameStageBattleEnd(m_StageData->Id, isLost ? BattleResult::LOSE : BattleResult::WIN, {},
                                   bound(this, [this](auto&&...) {
                                       // Copied first, because the popup and its member may be
                                       // gone after OnClickClose.
                                       const engine::Action<> ended = ACT_RELAY_GAME_IN;
                                       OnClickClose();
                                       ended();
                                   }));
}

// Sets the squad's health to 0 before the result is sent, passing over empty places in a line.
void PopupRelayStage::RequestRelayGameEndFail() {
    for (const RelayGameTeamInfo::Line& line : relayRun().TeamMemberData)
        for (const RelayMemberPtr& member : line)
            if (member) member->m_Hp = 0;
    RequestRelayGameEnd();
}

}  // namespace zorvane
