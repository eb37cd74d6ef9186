/*
 * Runs the screen around a ring's node map. A ring given to SetData refreshes the progress view
 * and replaces the map, which loads in a routine. Once the map is in place, a click on a node
 * fills the node view, whose open button sends a request, and a successful answer goes back to the
 * map to be played. m_MapPreset is empty until a load has finished, so code that can run earlier
 * checks it first.
 */
#include "game/ui/equipment/node_map/equip_node_map_window.h"

#include "engine/widgets/basic_widgets.h"
#include "game/account/models/user_equipment_info_data.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/content/zorvane_resource_storage.h"
#include "game/content/zv_resource_manager.h"
#include "game/net/requests/equipment_requests.h"
#include "game/ui/equipment/equip_parts.h"
#include "game/ui/equipment/node_map/equip_node_map_preset.h"
#include "game/ui/equipment/node_map/equip_node_map_views.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/framework/zv_out_game_ui_mng.h"
#include "game/ui/lobby/tutorial/tutorial_manager.h"

namespace zorvane {

using engine::bound;
using engine::Ref;

COMPONENT(EquipNodeMapWindow)

using State = eEquipNodeMapNodeState;

namespace {

// Also a load that is stopped takes the loading popup with it.
struct LoadingShown {
    LoadingShown() { manager->ShowLoadingPopup(false); }
    ~LoadingShown() {
        // The manager is checked again here, as a load can take long enough for it to be gone.
        if (manager) manager->HideLoadingPopup(false);
    }
    Ref<zvOutGameUIMng> manager = zvOutGameUIMng::Instance();
};

}  // namespace

void EquipNodeMapWindow::Init() {
    _windowName = EWINDOW_NAME::EquipNodeMapWindow;
    initViewNodeInfo();
}

void EquipNodeMapWindow::initViewNodeInfo() {
    m_ViewNodeInfo->ACT_CLOSE = bound(this, &EquipNodeMapWindow::OnCloseViewNodeInfo);
    m_ViewNodeInfo->ACT_NODE_OPEN = bound(this, &EquipNodeMapWindow::OnOpenViewNodeInfo);
    // Stays hidden until a node is clicked.
    hide(m_ViewNodeInfo);
}

void EquipNodeMapWindow::OnStartWindow() {
    BaseMainWindow::OnStartWindow();
    if (m_MapPreset) m_MapPreset->StartZoomAction();
    m_ViewNodeInfo->RefreshData();  // gold and materials may have come by mail
}

void EquipNodeMapWindow::OnPauseWindow() {
    BaseMainWindow::OnPauseWindow();
    if (m_MapPreset) m_MapPreset->EndZoomAction();
}

// Folds the list and drops the selection, so that neither is still there when the window is next
// opened.
void EquipNodeMapWindow::OnExitWindow() {
    BaseMainWindow::OnExitWindow();
    m_ViewProcess->ChangeFrame(true);
    OnCloseViewNodeInfo();
}

void EquipNodeMapWindow::SetData(UserEquipmentPtr item) {
    m_EquipData = std::move(item);
    RefreshWindow();
}

void EquipNodeMapWindow::RefreshWindow() {
    m_ViewProcess->UpdateData(m_EquipData);
    UpdateMap();
}

// The tutorial check waits for the map, and it does not run if there is no ring or the map cannot
// be made.
void EquipNodeMapWindow::UpdateMap() {
    LoadPresetMap([name = engine::lowerCase(engine::enumName(_windowName))] {
        TutorialManager::ins()->CheckTutorial(account().userData.teamInfoData.tutorialStep, name);
    });
}

void EquipNodeMapWindow::LoadPresetMap(engine::Action<> done) {
    // Stopped first, or the earlier load could still put its map beside the new one.
    m_loading.stop();
    if (m_MapPreset) m_MapPreset->object().destroyNow();
    // The old map is gone by now, so an empty ring leaves the panel without one.
    if (!m_EquipData) return;
    if (const auto map = m_EquipData->GetNodeInfo()) m_loading = run(coLoadMap(map->NodeMapResource, std::move(done)));
}

engine::Routine EquipNodeMapWindow::coLoadMap(std::string name, engine::Action<> done) {
    constexpr auto use = eResourceUseType::OutGame_Common;
    {
        // The popup lasts for this block only and is taken down before the map is made.
        const LoadingShown loading;
        co_await ZorvaneResourceStorage::LoadAssetAsync(name, engine::AssetType::Template, use);
    }
    const Ref<engine::Object> map = zvResourceManager::ins()->Instantiate(name, m_MapPanel, false, use);
    if (!map) co_return;
    showMap(map);
    done();
}

void EquipNodeMapWindow::showMap(Ref<engine::Object> map) {
    map->setLayerBelow(engine::layerNumber("NodeMap"));  // which only the map's own camera sees
    m_MapPreset = map->get<EquipNodeMapPreset>();
    // OnStartWindow finds no map while the load is under way, so a map that arrives later starts
    // its zoom here.
    m_MapPreset->StartZoomAction();
    m_MapPreset->SetData(m_EquipData);
    m_MapPreset->ACT_UPGRADE = bound(this, &EquipNodeMapWindow::OnUpgradeEquip);
    m_MapPreset->ACT_CLICK_NODE = bound(this, &EquipNodeMapWindow::OnClickNode);
    m_MapPreset->ACT_REFRESH_NODEVIEW = bound(this, &EquipNodeMapWindow::RefreshNodeInfo);
}

void EquipNodeMapWindow::OnClickNode(int nodeId, State state) {
    show(m_ViewNodeInfo);
    m_ViewNodeInfo->SetData(nodeId, state);
}

void EquipNodeMapWindow::RefreshNodeInfo(int nodeId, State state) {
    // A node refreshed elsewhere on the map must not replace the one being read, so only the same
    // id passes. A hidden view is left as it is.
    if (m_ViewNodeInfo->object().activeSelf() && m_ViewNodeInfo->TABLE()->Id == nodeId)
        m_ViewNodeInfo->SetData(nodeId, state);
}

void EquipNodeMapWindow::OnCloseViewNodeInfo() {
    hide(m_ViewNodeInfo);
    // Node 0 stands for none, which clears the mark on the map along with the view.
    if (m_MapPreset) m_MapPreset->SetNodeSelect(0);
}

void EquipNodeMapWindow::ReqEquipNodeChoice(int nodeId) {
    const auto answered = bound(this, [this, nodeId](bool isSuccess, int) {
        // The node view closes on failure too; only a success goes on to the map.
        OnCloseViewNodeInfo();
        if (isSuccess && m_MapPreset)
            m_MapPreset->SetNodeOpen(nodeId, bound(this, [this] { m_ViewProcess->UpdateData(m_EquipData); }));
    });
    testPhotonServer::RequestEquipNodeChoice(m_EquipData->Sn, nodeId, answered);
}

void EquipNodeMapWindow::OnUpgradeEquip(int64_t sn) {
    // The ring is looked up anew by its serial. The map raised this itself and is not loaded
    // again; only the progress view is filled from the new data.
    m_EquipData = ownedItem(sn);
    m_ViewProcess->UpdateData(m_EquipData);
}

}  // namespace zorvane
