#pragma once

#include "game/account/owned.h"
#include "game/tables/equipment_rules.h"
#include "game/ui/framework/base_main_window.h"

namespace zorvane {

class EquipNodeMapPointView;
class EquipNodeMapPreset;
class EquipNodeMapProcessView;

// Holds the map of a ring with the two views beside it, and asks the server to open nodes.
class EquipNodeMapWindow : public BaseMainWindow {
    FIELDS(EquipNodeMapWindow, BaseMainWindow, m_MapPanel, m_ViewNodeInfo, m_ViewProcess)

public:
    void Init() override;
    void OnStartWindow() override;
    void OnPauseWindow() override;
    void OnExitWindow() override;
    void SetData(UserEquipmentPtr item);
    void RefreshWindow();

private:
    void initViewNodeInfo();
    void UpdateMap();
    void LoadPresetMap(engine::Action<> done);  // in place of a load under way
    engine::Routine coLoadMap(std::string name, engine::Action<> done);
    void showMap(engine::Ref<engine::Object> map);
    void OnClickNode(int nodeId, eEquipNodeMapNodeState state);
    void RefreshNodeInfo(int nodeId, eEquipNodeMapNodeState state);
    void OnCloseViewNodeInfo();
    void OnOpenViewNodeInfo(int nodeId) { ReqEquipNodeChoice(nodeId); }
    void ReqEquipNodeChoice(int nodeId);
    void OnUpgradeEquip(int64_t sn);

    engine::Ref<engine::Object> m_MapPanel;
    engine::Ref<EquipNodeMapPointView> m_ViewNodeInfo;
    engine::Ref<EquipNodeMapProcessView> m_ViewProcess;
    engine::Ref<EquipNodeMapPreset> m_MapPreset;
    UserEquipmentPtr m_EquipData;
    engine::RoutineSlot m_loading;
};

}  // namespace zorvane
