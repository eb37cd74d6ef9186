/*
 * Draws one world's map from its table rows and the run's stages, and turns a tap on a stage into
 * the next step. UpdateView fills the rows by ground, then the points, then the roads and the
 * squad's figure; the order matters, since each step reads what an earlier one stored. A tap may
 * open the battle popup, preview a reward or claim it. OnRefreshState redraws the map and then
 * tells the listener of ACT_REFRESH, while UpdateView redraws the map alone.
 */
#include "game/ui/relay_raid/relay/relay_game_map.h"

#include "engine/base/format.h"
#include "engine/layouts/template.h"
#include "engine/motion/tween.h"
#include "game/net/protocol/raid_records.h"
#include "game/net/requests/relay_requests.h"
#include "game/tables/league_records.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/relay_raid/relay/popup_relay_stage.h"
#include "game/ui/relay_raid/relay/relay_views.h"
#include "game/ui/widgets/rewards/popup_reward.h"

namespace zorvane {

using engine::bound;
using engine::Vec3;

COMPONENT(RelayGameMapPoint)
COMPONENT(RelayGameMapLine)
COMPONENT(RelayGameMapPreset)

namespace {

constexpr int kStartGround = 1;
constexpr float kDegreesPerRadian = 57.29578f;

// True for the stage the squad stands on once it is cleared, as the next stages open from there. A
// stage the run does not know gives false.
bool isLeftFrom(int stageId) {
    const RelayGameStage* stage = relayRun().GetStageInfo(stageId);
    return stage && stage->isClear == 1 && stage->isStay == 1;
}

}  // namespace

void RelayGameMapPoint::SetData(Row<JRelayGameStageData> row) {
    m_Table = std::move(row);
    show(Ground_Normal, !isBossStage(*m_Table));
    show(Ground_Boss, isBossStage(*m_Table));
    UpdateState();
}

void RelayGameMapPoint::UpdateState() {
    const RelayGameStage* stage = relayRun().GetStageInfo(m_Table->Id);
    const bool isAhead = stage && stage->isClear != 1, isStay = stage && stage->isStay == 1;
    // The start ground is next while the squad stands on it uncleared. Any other uncleared stage
    // is next when one of its PrevStageId is the cleared stage the squad stands on.
    const bool isNext =
        isAhead && (GROUND_ID == kStartGround ? isStay : std::ranges::any_of(m_Table->PrevStageId, isLeftFrom));
    // Cleared stages stay unlocked, and so does the start ground. Others are locked if the run has
    // no record of them, or if they are uncleared and neither stood on nor next.
    m_isLock = GROUND_ID != kStartGround && (!stage || (isAhead && !isStay && !isNext));
    show(Item, isAhead && isPickUp(*m_Table));
    const float light = m_isLock ? 0.5f : 1;
    for (const auto& sprite : {Ground_Normal, Ground_Boss, Item}) sprite->setColour({light, light, light, 1});
    show(Lock, m_isLock);
    show(OpenFX, isNext);
}

void RelayGameMapLine::SetLook(Vec3 from, Vec3 to) {
    const Vec3 way = to - from;
    // From (0, 0) to (30, 40) the length is 50 and the angle about 53 degrees. Both line sprites
    // are stretched to 50 and the arrows sit at 25, the middle of the road.
    const float length = std::round(std::hypot(way.x, way.y));
    object().setPosition(from);
    object().setAngles({0, 0, std::atan2(way.y, way.x) * kDegreesPerRadian});
    for (const auto& line : {m_Line, m_line_On}) line->setSize(length, line->height());
    m_Line_Arrow->setPosition({length / 2, 0, 0});
    m_Arrow->setPosition({length / 2, 0, 0});
}

void RelayGameMapLine::ActiveLine(bool isLit) {
    show(m_line_On, isLit);
    show(m_Line, !isLit);
    show(m_Line_Arrow, !isLit);
}

void RelayGameMapPreset::OnRefreshState() {
    UpdateView();
    ACT_REFRESH();
}

void RelayGameMapPreset::UpdateView() {
    // If the squad stands nowhere, the last known ground is kept, at first ground 1.
    if (const RelayGameStage* stay = relayRun().GetStayStageInfo()) m_CurGround = stay->groundId;
    if (m_TooltipStageReward) m_TooltipStageReward->DetroyView();
    UpdateTable();
    UpdateMapPoint();
    UpdateMapLine();
    UpdateChar();
}

void RelayGameMapPreset::UpdateChar() {
    if (!m_dicPoint.contains(m_CurGround)) return;
    show(m_MoveChar);
    m_MoveChar->setPosition(m_dicPoint[m_CurGround]->object().position());
    UpdateCameraFocus(m_MoveChar->position());
}

void RelayGameMapPreset::UpdateTable() {
    // One row is kept for a ground: try_emplace leaves an entry that is already there, so repeated
    // updates do not change the table.
    for (const Row<JRelayGameStageData>& row : tables().all<TABLEDATA::JRelayGameStage>("WorldId", m_Worldid))
        m_dicTable.try_emplace(row->GroundId, row);
}

void RelayGameMapPreset::UpdateMapPoint() {
    for (const engine::Ref<RelayGameMapPoint>& point : object().allBelow<RelayGameMapPoint>()) {
        // A point whose ground has no row in this world gets neither data nor a click handler, and
        // no road leads to it.
        if (!m_dicTable.contains(point->GROUND_ID)) continue;
        point->SetData(m_dicTable.at(point->GROUND_ID));
        m_dicPoint[point->GROUND_ID] = point;
        onClick(point->object().get<engine::Button>(), this, [this, point] { OnClickStage(*point); });
    }
}

void RelayGameMapPreset::UpdateMapLine() {
    const std::vector<int> walked = relayRun().GetStageClearPath_Ground();
    for (const auto& [from, point] : m_dicPoint) {
        for (const int next : point->TABLE()->OpenStageId) {
            const int to = tables().GetRelayGameStageData(next)->GroundId;
            // A stage that opens but has no point on this map is left without a road.
            if (!m_dicPoint.contains(to)) continue;
            engine::Ref<RelayGameMapLine>& road = m_dicLine[{from, to}];
            // A road is made once for its pair of grounds and reused, so later updates only change
            // its look.
            if (!road) road = engine::instantiate("RelayRaid/RelayGameMapLine", m_Roads)->get<RelayGameMapLine>();
            road->object().setName(engine::format("{0}-{1}", from, to));
            road->SetLook(point->object().position(), m_dicPoint.at(to)->object().position());
            // Lit only if both grounds follow each other directly on the walked path: 1, 3, 6
            // lights 1-3 and 3-6, but not 1-6.
            road->ActiveLine(!std::ranges::search(walked, std::array{from, to}).empty());
            road->ActiveArrow(isLeftFrom(point->TABLE()->Id));
        }
    }
}

// The map slides under the screen, as far as its picture reaches.
void RelayGameMapPreset::UpdateCameraFocus(Vec3 position) {
    // A picture 2000 wide on a screen of 1200 leaves 400 to spare on each side. A figure at x =
    // 100 moves the map to -100, one at 600 only to -400. A picture smaller than the screen leaves
    // 0, so the map stays centred.
    const float spareX = std::max(0.f, (m_txtBackground->width() - windows().SCREEN_WIDTH()) / 2);
    const float spareY = std::max(0.f, (m_txtBackground->height() - windows().SCREEN_HEIGHT()) / 2);
    engine::moveTo(engine::Ref<engine::Object>(&object()),
                   Vec3{-std::clamp(position.x, -spareX, spareX), -std::clamp(position.y, -spareY, spareY), 0},
                   {.time = 0.1f, .space = engine::Space::Local});
}

void RelayGameMapPreset::OnClickBackground() {
    if (m_TooltipStageReward) m_TooltipStageReward->HideRewardView();
}

void RelayGameMapPreset::OnClickStage(const RelayGameMapPoint& point) {
    OnClickBackground();
    // After a failed run no stage answers, and the check below keeps cleared stages from being
    // entered again.
    if (relayRun().GetWorldState() == eRelayState::Fail) return;
    const RelayGameStage* stage = relayRun().GetStageInfo(point.TABLE()->Id);
    if (stage && stage->isClear == 1) return;
    // Going on would lose the choice. Who cannot make it goes on with the next touch.
    m_wasReminded = !m_wasReminded && isCheerDue();
    // The first touch while a card is due sets the flag and only runs ACT_REFRESH, which lets the
    // window offer the cards. The second finds the flag set, clears it and goes on to the stage.
    if (m_wasReminded) return ACT_REFRESH();
    if (!isPickUp(*point.TABLE())) {
        const auto popup = windows().ShowPopup<PopupRelayStage>();
        if (!popup) return;
        popup->SetData(point.TABLE(), point.LOCK());
        popup->ACT_RELAY_GAME_IN = bound(this, &RelayGameMapPreset::OnRefreshState);
    } else if (point.LOCK()) {
        // A locked reward stage can be looked at but not claimed. An open one is claimed below,
        // unless the squad already stands on it.
        showRewardPreview(point);
    } else if (stage && stage->isStay != 1) {
        SelectStagePickUp(stage->stageId);
    }
}

void RelayGameMapPreset::showRewardPreview(const RelayGameMapPoint& point) {
    m_TooltipStageReward = engine::instantiate("ToolTipRelayStageReward", &object())->get<ToolTipRelayStageReward>();
    m_TooltipStageReward->object().setPosition(point.object().position());
    m_TooltipStageReward->SetData(point.TABLE()->Id);
    m_TooltipStageReward->ACT_THUMB_PRESS = bound(this, [this](bool isPressed) { show(m_MoveChar, !isPressed); });
}

void RelayGameMapPreset::SelectStagePickUp(int stageId) {
    testPhotonServer::RequestRelayGameSelectStage(
        stageId, bound(this, [this](bool isSuccess, const RewardDatabase* gains) {
            if (!isSuccess) return;
            // The map is redrawn as soon as the reply succeeds, but the listener of ACT_REFRESH
            // hears of it only when the reward popup is closed.
            if (const auto popup = gains ? ShowRewardPopup(*gains, "RelayGame_ClearReward") : nullptr)
                popup->ACT_SetClose = bound(this, &RelayGameMapPreset::OnRefreshState);
            UpdateView();
        }));
}

}  // namespace zorvane
