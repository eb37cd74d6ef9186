#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/ui/shop/buying/shop_product.h"
#include "game/ui/shop/buying/store_popup.h"

namespace zorvane {

class ShopPackageBuyButton;
class ShopSideMenu;
struct JShopPackage;

struct PackagePage {
    Row<JShopPackage> row;
    std::vector<ShopProduct> packages;  // those of its four that the server sells
};
// The pages on which something can be bought now or in a later period, or still gives rewards; in their order.
std::vector<PackagePage> packagePages(const ShopEntries& entries);

// Sells packages, a page at a time. It closes when no page is left.
class PopupShopPackage : public StorePopup {
    FIELDS(PopupShopPackage, StorePopup, m_SideMenu, m_Image, m_BuyBtn)
public:
    // Shows the page with that id, or else the first.
    void SetData(ShopEntries shopInfos, int id);
    void SetUI(int idx);  // by its place
    void SetImage(int idx);
    void SetBuyButton(int idx);
    void OnClickSideMenu(int idx);
    void OnClickPurchase(int id);
    void Renew(ShopEntries shopInfos) { SetData(std::move(shopInfos), CurrentPage()); }

private:
    int CurrentPage() const;
    void SetInfo(int id);
    void SetDicPackage() { m_DicPackage = packagePages(m_ShopDataList); }
    engine::Ref<ShopSideMenu> m_SideMenu;
    engine::Ref<engine::Texture> m_Image;
    std::vector<engine::Ref<ShopPackageBuyButton>> m_BuyBtn;

    ShopEntries m_ShopDataList;
    std::vector<PackagePage> m_DicPackage;
};

// Opens the popup on that page, if the page has anything to buy.
void offerPackagePage(const ShopEntries& entries, int pageId);
// A popup that is open shows what the server's new list tells.
void renewPackages(const ShopEntries& entries);

}  // namespace zorvane
