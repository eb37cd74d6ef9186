#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/tables/shop_records.h"
#include "game/ui/framework/base_main_window.h"
#include "game/ui/widgets/lists/ui_list_view.h"

namespace engine {
class PressListener;
}

namespace zorvane {

struct ResGachaTutorialInfo;
struct RewardDatabase;

// A draw in the window's list. The chosen one is a little larger.
class GachaBanner : public engine::Component {
    FIELDS(GachaBanner, engine::Component, m_mainImage, m_lblTitle, m_Tail)
    HANDLERS(OnClick)
public:
    void SetData(Row<JGacha_ConfigData> info);
    void ActiveTail(bool isActive);
    const Row<JGacha_ConfigData>& INFO() const { return m_info; }
    void OnClick() { ACT_CLICK(m_info); }

    engine::Action<Row<JGacha_ConfigData>> ACT_CLICK;

private:
    engine::Ref<engine::Texture> m_mainImage;
    engine::Ref<engine::Label> m_lblTitle;
    engine::Ref<engine::Object> m_Tail;
    Row<JGacha_ConfigData> m_info;
};

// Lists the draws that are open, shows one with its prices and its mileage, and leads from the confirmation through the
// opening to the result.
class GachaWindow : public BaseMainWindow {
    FIELDS(GachaWindow, BaseMainWindow, m_Offer, m_Closed, m_txtGachaMain, m_lblTitle, m_PickupView, m_PickupIcon,
           m_PickupPress, m_PickupProgress, m_PickUpValue, m_PickupMessageView, m_PickUpInfoLabel, m_PickUpMessageLabel,
           m_ScrollView, m_Btn_Ratio, m_Btn_Collection, m_Btn_1_Time, m_Btn_1_Time_Type, m_Btn_1_Time_Value,
           m_Btn_10_Time, m_Btn_10_Time_Type, m_Btn_10_Time_Value)
public:
    void Init() override;
    void OnStartWindow() override;
    using BaseMainWindow::SetEnterState;
    void SetEnterState(const std::string& Depth1, const std::string& Depth2, const std::string& Depth3) override;

    // Shows that draw, also one that is closed; for an unknown id the first of the list.
    void SetData(int id);
    // Begins the tutorial's draw, or shows again the one that waits to be kept.
    void SetResemara(const ResGachaTutorialInfo& info);

    int GetGachaListCount() const { return static_cast<int>(m_listGachaConfig.size()); }
    void OnClickBanner(Row<JGacha_ConfigData> info);
    void OnClickOneTimeGacha() { confirm(1); }
    void OnClickTenTimeGacha();
    void OnClickRatio();
    void OnClickCollection();
    void ShowPickUpMessageView(bool isPress) { engine::show(m_PickupMessageView, isPress); }

    void StartGacha(Row<JGacha_ConfigData> data, int count) { RequestGachaRolling(count, std::move(data)); }
    void RequestGachaRolling(int count, Row<JGacha_ConfigData> config);
    void ResultGachaRolling(bool isSuccess, const RewardDatabase* reward, const std::vector<int>& resultIds);

private:
    void UpdateGachaConfigTable();
    void UpdateCurrentGacha(Row<JGacha_ConfigData> info);
    void UpdateTopGoods() const;
    void showMileage();
    void initScrollView();
    void UpdateBannerItem(GachaBanner& banner, const Row<JGacha_ConfigData>& info);
    void confirm(int count);
    void leaveClosedDraw();
    void ShowGachaStartAnimationPopup();
    void ShowGachaResultWindow();
    void ShowGachaResultWindow_Item();

    engine::Ref<engine::Object> m_Offer, m_Closed;  // the second stands in while no draw is open
    engine::Ref<engine::Object> m_PickupView, m_PickupMessageView;
    engine::Ref<engine::Texture> m_txtGachaMain, m_PickupIcon, m_Btn_1_Time_Type, m_Btn_10_Time_Type;
    engine::Ref<engine::PressListener> m_PickupPress;
    engine::Ref<engine::Progress> m_PickupProgress;
    engine::Ref<engine::Label> m_lblTitle, m_PickUpValue, m_PickUpInfoLabel, m_PickUpMessageLabel, m_Btn_1_Time_Value,
        m_Btn_10_Time_Value;
    engine::Ref<engine::Button> m_Btn_Ratio, m_Btn_Collection, m_Btn_1_Time, m_Btn_10_Time;
    CUIListView m_ScrollView;

    Rows<JGacha_ConfigData> m_listGachaConfig;
    Row<JGacha_ConfigData> m_CurConfig;
    int m_id = 0;  // of the chosen draw; whoever comes back from another window finds it again

    // The draw under way.
    Row<JGacha_ConfigData> m_GachaData;
    int m_GatchaCount = 0;
    std::vector<int> m_ResultListItem;
    std::shared_ptr<const RewardDatabase> m_reward;
};

}  // namespace zorvane
