#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/ui/shop/buying/shop_product.h"

namespace zorvane {

// The card of a package, with the button that buys it. It counts nothing: its owner does.
class ShopPackageBuyButton : public engine::Component {
    FIELDS(ShopPackageBuyButton, engine::Component, m_Btn, m_Money, m_Buy, m_Time, m_Name, m_Desc, m_Image, m_SoldOut)
public:
    void SetData(const ShopProduct& product);
    void OnClickBuy();
    void OnClickConfirm(int idx, int buyCount, const ShopProduct& product);

    engine::Action<int> ACT_PURCHASE;  // the package with this id has been bought

private:
    void SetInfo();
    engine::Ref<engine::Button> m_Btn;
    engine::Ref<engine::Label> m_Money, m_Buy, m_Time, m_Name, m_Desc;
    engine::Ref<engine::Texture> m_Image;
    engine::Ref<engine::Object> m_SoldOut;
    ShopProduct m_product;
};

// What a monthly or a rank-up package that was bought gives next; "" for any other.
std::string packageStateText(const ShopProduct& product);

}  // namespace zorvane
