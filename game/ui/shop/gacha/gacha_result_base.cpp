/*
 * Runs the result screen as a sequence of states: Start, Create while the closed tiles are laid
 * out, Open_Wait until the player asks, and Open once they are revealed. ShowGachaResultItem
 * begins it and AllOpenItem ends it, each with a routine in the one slot m_tiles. Derived windows
 * fill in the configuration and count, may put a presentation in between as Opening, and play the
 * show for a repeated draw.
 */
#include "game/ui/shop/gacha/gacha_result_base.h"

#include "engine/layouts/template.h"
#include "engine/widgets/touch.h"
#include "game/net/requests/gacha_requests.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/lobby/tutorial/tutorial_manager.h"
#include "game/ui/shop/gacha/gacha_rules.h"
#include "game/ui/shop/gacha/gacha_shows.h"
#include "game/ui/shop/gacha/popup_gacha_confirm.h"
#include "game/ui/widgets/cards/player_thumbnail.h"

namespace zorvane {

using engine::Ref;

namespace {

constexpr float kRowHeight = 240;
constexpr float kRoomForRows = 580;

}  // namespace

// Top bar and tutorial know both kinds of result by one name.
void GachaResultBase::Init(Ref<BaseMainWindow> parent) {
    BaseSubWindow::Init(parent);
    _windowName = EWINDOW_NAME::GachaResultWindow;
    onClick(m_btnAllOpen, this, &GachaResultBase::OnClickAllOpen);
    onClick(m_btnReGacha, this, &GachaResultBase::OnClickReGacha);
    onClick(m_btnCancel, this, &GachaResultBase::OnClickCancel);
    // Brings a fresh window to the same empty state that leaving it does.
    InitView();
    TutorialManager::ins()->OnInitSubWindow(_windowName);
}

void GachaResultBase::OnEnterWindow() {
    BaseSubWindow::OnEnterWindow();
    m_backKey.emplace();
}

void GachaResultBase::OnStartWindow() {
    BaseSubWindow::OnStartWindow();
    for (const Ref<GachaResultItem>& tile : m_listItem) tile->SetResultPanelEffectEnable(true);
}

void GachaResultBase::OnPauseWindow() {
    BaseSubWindow::OnPauseWindow();
    for (const Ref<GachaResultItem>& tile : m_listItem) tile->SetResultPanelEffectEnable(false);
}

void GachaResultBase::OnExitWindow() {
    BaseSubWindow::OnExitWindow();
    m_backKey.reset();
    InitView();
    // Cleared after InitView has stopped the routine, which reads m_results by index between its
    // waits.
    m_results.clear();
}

void GachaResultBase::InitView() {
    m_eState = eState::Start;
    // The routine has to stop before the tiles go, since it would otherwise wake up and use
    // destroyed ones.
    m_tiles.stop();
    // The list is emptied before the first tile is destroyed, so it holds no dying tiles.
    for (const Ref<GachaResultItem>& tile : std::exchange(m_listItem, {})) tile->object().destroy();
    hide(m_btnAllOpen);
    showEndButtons(false);
}

void GachaResultBase::showEndButtons(bool shown) {
    show(m_btnCancel, shown);
    show(m_btnReGacha, shown);
}

Ref<engine::Object> GachaResultBase::GetPrefab(std::string_view name) {
    const Ref<engine::Object> made = engine::instantiate(name, m_PanelResult);
    if (made)
        made->setName(std::string(name));
    else
        engine::logError(engine::format("There is no template {0}", name));
    return made;
}

void GachaResultBase::ShowGachaResultItem(std::vector<GachaResult> results) {
    InitView();
    m_results = std::move(results);
    // With no results there is no last tile for fitRows to measure, and AllOpenItem goes on to the
    // end buttons.
    if (m_results.empty()) return AllOpenItem();
    m_eState = eState::Create;
    fitRows();
    m_tiles = run(CoAllShowItem());
}

// The mileage's present begins a third row, for which all tiles get smaller.
void GachaResultBase::fitRows() {
    const int count = static_cast<int>(m_results.size());
    const float top = tilePlace(0, count).y, bottom = tilePlace(count - 1, count).y;
    // Tile places are centres, so one row's height is added to their distance. If the first and
    // last are 480 apart, 580 / (480 + 240) gives a scale of about 0.81; a single row would give
    // 2.4 and stays at 1.
    const float scale = std::min(1.f, kRoomForRows / (top - bottom + kRowHeight));
    m_PanelResult->setScale({scale, scale, 1});
    // Moves the middle of the rows to the panel's origin. With top 0, bottom -480 and scale 0.81,
    // the panel goes up by about 193.
    m_PanelResult->setPosition({0, -(top + bottom) / 2 * scale, 0});
}

engine::Routine GachaResultBase::CoAllShowItem() {
    co_await engine::fixedStep();
    const int count = static_cast<int>(m_results.size());
    for (int index = 0; index < count; ++index) {
        const Ref<engine::Object> tile = GetPrefab("GachaResultItem");
        // Without the template the layout ends early, yet the button still comes. Tiles and
        // results keep matching indices, as both count from 0.
        if (!tile) break;
        tile->setPosition(tilePlace(index, count));
        m_listItem.emplace_back(tile->get<GachaResultItem>())->SetData(index, m_results[index]);
        // A scale below 1 means that fitRows had to shrink the panel.
        if (m_PanelResult->scale().x < 1) m_listItem.back()->LeaveOutTeam();
        co_await engine::realSeconds(m_ShowResultTime);
    }
    co_await engine::realSeconds(m_ShowResultTime);
    m_eState = eState::Open_Wait;
    show(m_btnAllOpen);
}

void GachaResultBase::AllOpenItem() {
    // Set before the first tile turns, so the back key already leads to backAtEnd during the
    // reveal.
    m_eState = eState::Open;
    hide(m_btnAllOpen);
    m_tiles = run(CoAllOpenItem());
}

void GachaResultBase::OnPressItem(bool isPress) {
    if (!isPress) m_ToolTipChar.close();
}

engine::Routine GachaResultBase::CoAllOpenItem() {
    co_await engine::fixedStep();
    // Runs over the tiles, of which there are never more than results, so the index fits both
    // lists.
    for (size_t index = 0; index < m_listItem.size(); ++index) {
        m_listItem[index]->ShowResult();
        if (const auto card = m_listItem[index]->THUMB_PLAYER())
            card->ACT_PRESS = engine::bound(this, &GachaResultBase::OnPressItem);
        revealed(m_results[index]);
        co_await engine::realSeconds(m_ShowResultTime);
    }
    // The ways out appear only after the last tile; with no tiles they follow the first step at
    // once.
    showEndButtons(true);
    TutorialManager::ins()->OnCustomEvent("AllOpenItem");
}

void GachaResultBase::OnClickReGacha() {
    confirmDraw(m_GachaConfig, m_GachaCount, bound(this, [this](auto&&...) { drawAgain(); }));
}

void GachaResultBase::drawAgain() {
    const auto drawn = [this](bool isSuccess, const RewardDatabase* reward, const std::vector<int>& resultIds) {
        // The answer comes later, when the window may have been left. After a failed request the
        // old results stay in view.
        if (!isSuccess || !IsWindowActive()) return;
        InitView();
        showDrawnAgain(*reward, resultIds);
    };
    testPhotonServer::RequestGachaRolling(m_GachaConfig->Id, m_GachaCount, bound(this, drawn));
}

// Where that only closes a popup, the key stays with this window.
void GachaResultBase::OnClickCancel() {
    // The window's hold on the key is released first, so that the call below can act on it.
    m_backKey.reset();
    windows().OnClickBackKey();
    if (IsWindowActive()) m_backKey.emplace();
}

void GachaResultBase::update() {
    if (!engine::touches().keyDown("Escape")) return;
    engine::touches().useBackKey();  // or the window below would be left in the same frame
    OnClickBackKey();
}

void GachaResultBase::OnClickBackKey() {
    // An open show takes the key first, then the closed tiles are revealed, and only then is the
    // window left. In Start and Create the key does nothing.
    if (m_show) return m_show->OnClickClose();
    if (m_eState == eState::Open_Wait || m_eState == eState::Opening) return AllOpenItem();
    if (m_eState == eState::Open) backAtEnd();
}

}  // namespace zorvane
