#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/ui/framework/base_main_window.h"
#include "game/ui/framework/renewed_daily.h"
#include "game/ui/shop/buying/shop_product.h"
#include "game/ui/widgets/lists/ui_list_view.h"

namespace zorvane {

class Advertisement;
class BannerStrip;
class Promotion;
class ShopItem;
class ShopSideMenu;
struct JShopInfo;

// A row of JShopInfo with what the server sells there.
struct ShopTab {
    Row<JShopInfo> row;
    ShopEntries entries;

    ShopType type() const;
    std::vector<ShopProduct> products() const;  // in their order; packages have a popup instead
};
// Those that are in view at that moment and have something to sell, in their order.
std::vector<ShopTab> shopTabs(const ResShopList& list, engine::Ticks now);

// The shop: its tabs, the products of one of them, and banners that lead to packages. Who opens it brings the list.
class ShopWindow : public BaseMainWindow, public RenewedDaily {
    FIELDS(ShopWindow, BaseMainWindow, m_SideMenu, m_ScrollView, m_ShopBanner, m_Event, m_EventTime, m_AdMob,
           m_Promotion)
public:
    // Asks for the products and opens on that shop once they have come. `leave` runs just before: until then the player
    // stays on the screen before.
    static void Open(int shopId, engine::Action<> leave = {});

    using ShopProduct = zorvane::ShopProduct;

    void Init() override;
    void OnEnterWindow() override;
    void OnStartWindow() override;
    void OnDayChange() override;

    // Shows the tab with that id, or else the first. Without a list nothing changes.
    void RequestShopList(int _shopId, const ResShopList* _shopData);
    // Counts a purchase that the store has completed by itself.
    void ResetItemInfo(int shopId, int itemId);

    void ClickBuy(int id, int buyCount, const ShopProduct& product);
    void OnClickBanner(int idx);  // a page of packages
    void OnClickSideMenu(int index);

    void disabled() override;

private:
    void showBanners();
    void SetData(int index);
    void ShowSubMenu(int index);
    void SetShopProductList(const ShopTab& tab);
    void UpdateThumbSlot(ShopItem& item, const ShopProduct& product);
    void UpdateTopBarGoods() const;
    void SetEventTime(const JShopInfo& row);

    engine::Ref<ShopSideMenu> m_SideMenu;
    CUIListView m_ScrollView;
    engine::Ref<BannerStrip> m_ShopBanner;
    engine::Ref<engine::Object> m_Event;
    engine::Ref<engine::Label> m_EventTime;
    engine::Ref<Advertisement> m_AdMob;
    engine::Ref<Promotion> m_Promotion;

    std::vector<ShopTab> m_DicShopList;
    int m_TapIndex = 0;            // whose products are listed
    Row<JShopInfo> m_curShopInfo;  // chosen last: may be that of the packages
};

}  // namespace zorvane
