#pragma once

#include "game/ui/framework/button_change_state.h"
#include "game/ui/widgets/strips/owned_strip.h"

namespace zorvane {

class EquipThumbnail;

// The tab of one part of equipment, or of all. The chosen one cannot be tapped again.
class ScrollView_Equip_Tab : public ButtonTab {
    FIELDS(ScrollView_Equip_Tab, ButtonTab, m_ePARTS)
public:
    PARTS PART_TYPE() const { return m_ePARTS; }
    engine::Action<PARTS> ACT_CLICK_EQUIP;

    void Init() override;
    void OnClick() override;

private:
    PARTS m_ePARTS = PARTS::NONE;
};

// What the sale of away-game tickets can be narrowed to.
ENUM(eInvitationFilter, Nono = -1, Euro = 0, Asia = 1, America = 2, SouthAmerica = 3, GradeD = 4, GradeC = 5,
     GradeB = 6, GradeA = 7, GradeS = 8, GradeSS = 9, GradeSSR = 10, MAX = 11)

class ScrollView_Invitation_Tab : public Button_ChangeState {
    FIELDS(ScrollView_Invitation_Tab, Button_ChangeState, m_filter, m_BtnTap)
public:
    engine::Action<eInvitationFilter> ACT_CLICKTAB;

    void Init() override;
    void OnClickTap() { ACT_CLICKTAB(m_filter); }

private:
    eInvitationFilter m_filter = eInvitationFilter::Nono;
    engine::Ref<engine::Button> m_BtnTap;
};

// The player's equipment, by part. It tells which piece is tapped.
class ScrollView_Equip : public OwnedStrip {
    FIELDS(ScrollView_Equip, OwnedStrip, m_Tabs)
public:
    // Without an action the one before stays.
    void SetData(PARTS part, engine::Action<UserEquipmentPtr> changed);
    void SetTab(PARTS part);
    PARTS TAB_TYPE() const { return _ePARTS; }

    void InitScrollView() override { UpdateEquipList(CUIListView::Scroll::ToStart); }
    void initSelectItem();  // forgets the focus and reads the account anew, where the list stands
    void RefreshData() { _ListView.Refresh(true); }
    void UpdateEquipInv(UserEquipmentPtr equipment);  // focuses it and tells the owner

    void created() override;

private:
    void UpdateEquipList(CUIListView::Scroll scroll);
    void UpdateEquipThumbSlot(EquipThumbnail& card, const UserEquipmentPtr& equipment, int index);
    void OnClickItem(int index, UserEquipmentPtr equipment);
    bool isFocused(const UserEquipmentPtr& equipment) const;
    void OnClickOrder() override;
    void OnClickFilter() override;
    void OnClickSale() override;
    void OnClickExpand() override;

    std::vector<engine::Ref<ScrollView_Equip_Tab>> m_Tabs;

    PARTS _ePARTS = PARTS::NONE;
    EquipFilterInfo m_Filter;
    UserEquipmentPtr curEquipData;
    engine::Action<UserEquipmentPtr> m_actChangeFocus;
};

}  // namespace zorvane
