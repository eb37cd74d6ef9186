/*
 * Declares the window in which the player feeds items to a target. Its state falls into two
 * groups: the target with the chosen materials, and the tab, filter and sort order that decide
 * which items are listed. The click handlers change one group or the other and then call the
 * private refresh methods, which write to the widgets. Levelling up runs through
 * ShowLevelUpEffect, coLevelUpEffect, RequestLevelUp and ResultLevelUp, in that order.
 */
#pragma once

#include "engine/motion/animator.h"
#include "engine/widgets/basic_widgets.h"
#include "game/account/models/user_equipment_info_data.h"
#include "game/account/owned.h"
#include "game/account/sorted_lists.h"
#include "game/tables/equipment_rules.h"
#include "game/ui/framework/base_main_window.h"
#include "game/ui/widgets/lists/ui_list_view.h"
#include "game/ui/widgets/strips/strip_order.h"

namespace zorvane {

class EquipHeading;
class EquipThumbnail;
struct FeedPreview;
class ScrollView_Equip_Tab;
class UserEquipmentInfoData;

// Raises an item's level by feeding it up to ten others.
class Common_EquipLevelUp : public BaseMainWindow {
    FIELDS(Common_EquipLevelUp, BaseMainWindow, m_Heading, m_lblStateType, m_lblStateBefore, m_lblStateAfter,
           m_listSourceThumb, m_lblLevelExp, m_lblLevelExpPercent, m_Progress, m_lblLevel_Current, m_lblLevel_Next,
           m_lblMessage_Help, m_ScrollView, m_listTab, m_btnOrder, m_btnFilter, m_btnRelease, m_btnRegistration,
           m_btnLevelUp, m_lblLevelUpGold, m_sprGlobaBuff, m_Effect)

public:
    // Both ways of choosing, by tap and by automatic pick, stop at this count, so
    // m_listSourceThumb needs a card for each place up to it.
    static constexpr int MAX_SOURCE_COUNT = kMostEquipMaterials;
    // The width of a card and of the panel that holds them, in the same units as the card
    // positions. showSources derives the spacing from the two.
    static constexpr int SIZE_THUMB = 120;
    static constexpr int SIZE_SOURCE_PANEL = 650;

    void Init() override;
    void OnEnterWindow() override;
    void OnStartWindow() override;
    void OnExitWindow() override;
    void SetData(UserEquipmentPtr data);

    void OnClickItem(int index, UserEquipmentPtr data);
    // The cards in the panel show chosen items only, so a tap can mean nothing but removal and
    // needs none of the tests in OnClickItem.
    void OnClickSourceItem(int /*index*/, UserEquipmentPtr data) { RemoveSource(data); }
    void OnClickTab(PARTS part);
    void OnClickFilter();
    void OnClickOrder();
    void OnClickOrderView(eSORT kind);
    void OnClickRelease();
    void OnClickRegistration();
    void OnClickLevelUp();

private:
    void SetEquipState();
    void initSourcePanel();
    void InitScrollTab();
    void SetOrderButtonState();
    // Starts at the top by default, because a new tab, filter or order makes the old position
    // meaningless. OnStartWindow asks to stay instead.
    void InitScrollView(CUIListView::Scroll scroll = CUIListView::Scroll::ToStart);
    void UpdateScrollList();
    void UpdateThumbSlot(EquipThumbnail& card, const UserEquipmentPtr& item, int index);
    bool isChosen(const UserEquipmentInfoData& item) const;
    bool hasBonus(const UserEquipmentInfoData& item) const;
    bool isCapReached() const;
    void AddSource(UserEquipmentPtr data);
    void RemoveSource(const UserEquipmentPtr& data);
    void RefreshSource();
    void showSources();
    void showLevel(const FeedPreview& after);
    void showGold(int cost);

    void ShowLevelUpEffect(UserEquipments materials);
    engine::Routine coLevelUpEffect(UserEquipments materials);
    void RequestLevelUp(const UserEquipments& materials);
    void ResultLevelUp(bool isSuccess);

    engine::Ref<EquipHeading> m_Heading;
    engine::Ref<engine::Label> m_lblStateType, m_lblStateBefore, m_lblStateAfter, m_lblLevelExp, m_lblLevelExpPercent,
        m_lblLevel_Current, m_lblLevel_Next, m_lblMessage_Help, m_lblLevelUpGold;
    std::vector<engine::Ref<EquipThumbnail>> m_listSourceThumb;  // one for each material there can be
    engine::Ref<engine::Progress> m_Progress;
    CUIListView m_ScrollView;
    std::vector<engine::Ref<ScrollView_Equip_Tab>> m_listTab;
    engine::Ref<engine::Button> m_btnOrder, m_btnFilter, m_btnRelease, m_btnRegistration, m_btnLevelUp;
    engine::Ref<engine::Object> m_sprGlobaBuff;
    engine::Ref<engine::Animator> m_Effect;

    // m_BeforeData is a copy made when the level-up button is tapped, and is null until then.
    UserEquipmentPtr m_Target, m_BeforeData;
    // The chosen materials, in the order they were picked, and the items on show after tab, filter
    // and sorting. The automatic pick draws from the second, so it respects the player's filter.
    UserEquipments m_listSelect, m_listUeDataSort;
    int m_CheckTempLevel = 1;  // with the chosen materials
    // NONE means no narrowing by part; another value overrides the parts that the filter names.
    PARTS m_eParstTab = PARTS::NONE;
    SortChoice m_sort;
    EquipFilterInfo m_Filter;
    // Cleared by the first entry and set again on exit, so the full set-up runs once per visit.
    bool m_isEnterfirst = true;
    // The first slot also serves as a lock: while its routine runs, another tap on the level-up
    // button is ignored.
    engine::RoutineSlot m_coLevelUpEffect, m_priceWatch;
};

}  // namespace zorvane
