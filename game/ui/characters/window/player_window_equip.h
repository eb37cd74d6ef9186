#pragma once

#include <vector>

#include "engine/widgets/basic_widgets.h"
#include "game/account/models/item_equip_info.h"
#include "game/ui/characters/base_player_sub_view.h"

namespace zorvane {

class EquipDetailView;
class EquipPreset;
class EquipThumbnail;
class ScrollView_Equip;

// What the character wears, and for each empty part the best item that nobody wears and that it may use.
std::vector<int64_t> autoEquipment(const UserCharacterInfo& character);

// The equipment tab: on the left what the character wears, on the right all equipment or the presets. The details of
// an item take the place of the half that it was chosen in.
class PlayerWindow_Equip : public BasePlayerSubView {
    FIELDS(PlayerWindow_Equip, BasePlayerSubView, m_ScrollView, m_EquipSlotView, m_listEquipSlot, m_listWorn,
           m_btnAutoPurge, m_btnAutoEquip, m_btnPreset, m_EquipViewSlot_Left, m_EquipViewSlot_Right, m_Preset,
           m_BtnBackPanel)
public:
    void Init() override;
    void SetData(UserCharacterPtr inData, const std::string& arg0) override;  // `arg0` names a part for the list
    void RefreshData() override;

    void OnClickBackPanel();  // ends the presets' remove mode

private:
    void InitScrollView(PARTS eTab);
    void showWorn();
    void EquipedUpdate(PARTS part);
    void setPresetMode(bool isOn);
    void refreshPresets();

    void RefreshDetailView(const UserCharacterPtr& inData);
    bool openDetailView(engine::Ref<EquipDetailView>& view, engine::Ref<engine::Object> slot);
    void ShowEquipDetailViewLeft(const UserEquipmentPtr& item);
    void ShowEquipDetailViewRight(const UserEquipmentPtr& item);
    void OnHideEquipDetailViewLeft();
    void OnHideEquipDetailViewRight();

    void OnClickInventoryItem(const UserEquipmentPtr& item);
    void OnClickEquipButton(const UserEquipmentPtr& item);
    void OnClickEquipSlot(PARTS part);
    void OnClickPreset();
    void OnClickAutoPurge() { RequestAutoPurgeAll(); }
    void OnClickAutoEquip() { RequestAutoEquipAll(); }
    void RequestAutoPurgeAll() { wear({}); }
    void RequestAutoEquipAll();
    void wear(std::vector<int64_t> serials);

    engine::Ref<ScrollView_Equip> m_ScrollView;
    engine::Ref<engine::Object> m_EquipSlotView, m_EquipViewSlot_Left, m_EquipViewSlot_Right;
    std::vector<engine::Ref<engine::Button>> m_listEquipSlot;  // both by PARTS, from 1
    std::vector<engine::Ref<EquipThumbnail>> m_listWorn;
    engine::Ref<engine::Button> m_btnAutoPurge, m_btnAutoEquip, m_btnPreset, m_BtnBackPanel;
    engine::Ref<EquipPreset> m_Preset;

    engine::Ref<EquipDetailView> m_DetailView_Left, m_DetailView_Right;
    bool isPreset = false;
};

}  // namespace zorvane
