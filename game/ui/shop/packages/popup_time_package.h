#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/account/areas/uset_data_time_package.h"
#include "game/ui/shop/buying/store_popup.h"

namespace zorvane {

class ShopPackageBuyButton;
class ShopSideMenu;
struct JTimePackage;

// What both popups show of a package that is on sale for a while: its picture, its card and the time that is left.
class TimePackageView : public StorePopup {
    FIELDS(TimePackageView, StorePopup, m_Image, m_LbTime, m_ObjTime, m_BtnBuy)
protected:
    void ShowOffer(const UsetData_TimePackage::PackagePtr& offer);
    virtual void ShopBuy() = 0;  // the purchase has been counted

private:
    void SetImage(const JTimePackage& row);
    void EventTime(const UsetData_TimePackage::Package& offer);

    engine::Ref<engine::Texture> m_Image;
    engine::Ref<engine::Label> m_LbTime;
    engine::Ref<engine::Object> m_ObjTime;
    engine::Ref<ShopPackageBuyButton> m_BtnBuy;
};

// Greets the player with a new offer.
class PopupTimePackage : public TimePackageView {
    FIELDS(PopupTimePackage, TimePackageView)
public:
    void SetInfo(const UsetData_TimePackage::PackagePtr& timePackage) { ShowOffer(timePackage); }
    void SetClose() override;

    engine::Action<> ACT_FINISH;

private:
    void ShopBuy() override { OnClickClose(); }
};

// All that are on offer. It closes when the last one has been bought.
class PopupTimePackageList : public TimePackageView {
    FIELDS(PopupTimePackageList, TimePackageView, sideMenu)
public:
    void SetInfo();
    void SetTimePackage(int idx);

private:
    void ShopBuy() override { SetInfo(); }

    engine::Ref<ShopSideMenu> sideMenu;
    std::vector<UsetData_TimePackage::PackagePtr> m_PackageList;  // as the menu shows them, also when one is over
};

}  // namespace zorvane
