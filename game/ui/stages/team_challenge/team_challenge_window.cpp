/*
 * Lays out the team challenge map and leads from it into a match. Init copies a template point
 * onto numbered anchors, one for each table row, and each copy then handles its own taps with the
 * row it was given. Entering the window can also open the entry popup directly, for a challenge
 * left in GameManager.
 */
#include "game/ui/stages/team_challenge/team_challenge_window.h"

#include "engine/base/format.h"
#include "game/app/state/game_manager.h"
#include "game/tables/settings_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/stages/entry/popup_stage_info/popup_stage_info.h"

namespace zorvane {

using engine::format;
using engine::Object;
using engine::Ref;

COMPONENT(TeamChallengeMapPoint)
COMPONENT(TeamChallengeWindow)

namespace {

constexpr engine::Colour kNotInUse{0.5f, 0.5f, 0.5f, 1};
constexpr std::string_view kMapLayer = "TeamChallengeMap";

}  // namespace

void TeamChallengeMapPoint::SetInfo(const Row<JTeamChallengeData>& data) {
    m_TeamChallengeData = data;
    setText(m_LbName, GetUIText(data->EnemyTeamNameId));
    setSprite(m_SpIcon, data->StageIcon);
    setSprite(m_SpThumbnail, data->StageThumbnail);
    engine::show(m_ObjLock, !data->IsUse);
    // Nothing here sets the colours back; Init gives each fresh copy its row just once.
    if (!data->IsUse)
        for (const auto& sprite : {m_SpIcon, m_SpThumbnail, m_SpFrame}) sprite->setColour(kNotInUse);
    onClick(m_BtnMapPoint, this, &TeamChallengeMapPoint::OnClickMapPoint);
}

void TeamChallengeMapPoint::OnClickMapPoint() {
    m_TeamChallengeData->IsUse ? openEntryWithSupporters(m_TeamChallengeData) : toast("ToastMsg_PreparingContents");
}

void TeamChallengeWindow::Init() {
    _windowName = EWINDOW_NAME::TeamChallengeWindow;
    int number = 0;
    for (const Row<JTeamChallengeData>& stage : tables().GetTeamChallengeData()) {
        // The first row goes to stage_1, the second to stage_2. The first missing number ends the
        // loop, so later rows get no point even if their anchors exist.
        const Ref<Object> anchor = m_Point->find(format("stage_{0}", ++number));
        if (!anchor) break;
        const Ref<Object> point = engine::world().copy(*m_MapPoint, anchor);
        point->setPosition({});
        point->setActive(true);
        if (const auto drag = point->get<engine::MapDrag>()) drag->camera = m_Cam;
        point->get<TeamChallengeMapPoint>()->SetInfo(stage);
    }
    m_txtBackground->object().setLayerBelow(engine::layerNumber(kMapLayer));
}

void TeamChallengeWindow::OnEnterWindow() {
    BaseMainWindow::OnEnterWindow();
    // Taking the row out of GameManager makes the popup open once, not again on each later visit.
    if (const auto played = std::exchange(GameManager::ins()->TeamChallengeData, {})) openEntryWithSupporters(played);
    lookAtLowerLeftCorner();
}

void TeamChallengeWindow::OnStartWindow() {
    BaseMainWindow::OnStartWindow();
    setText(m_LbFreeTicket, format("{0}/{1}", heldGoods(GoodsId::FREE_CHALLENGE_TICKET),
                                   tables().GetGlobalData()->TeamChallengeDailyCount));
    setText(m_LbTicket, engine::toText(heldGoods(GoodsId::CHALLENGE_TICKET), "N0"));
}

void TeamChallengeWindow::lookAtLowerLeftCorner() {
    // With a view 1000 wide at scale 1 and a background 1600 wide, x is -300: the view's left edge
    // is then at -800, half the background's width.
    m_Cam->object().setPosition({(windows().SCREEN_WIDTH() * m_Cam->scale.x - m_txtBackground->width()) / 2,
                                 (windows().SCREEN_HEIGHT() * m_Cam->scale.y - m_txtBackground->height()) / 2, 0});
}

}  // namespace zorvane
