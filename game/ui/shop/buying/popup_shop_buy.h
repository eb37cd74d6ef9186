#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/ui/framework/popup_base.h"
#include "game/ui/shop/buying/shop_product.h"

namespace zorvane {

using OnBought = engine::Action<int, int, const ShopProduct&>;  // (its id, how many, the product)

// The base of the popups that show a product with its price beside what the player holds, and ask whether to buy it.
class PopupBuyQuestion : public PopupBase {
    FIELDS(PopupBuyQuestion, PopupBase, m_btnConfirm, m_btnCancel, m_Image, m_ProductName, m_ProductCount,
           m_ProductBuyCount, m_ProductBuyView, m_ProductBuySum, m_ProductBuyIcon, m_ProductHaveView, m_ProductHaveSum,
           m_ProductHaveIcon)
public:
    void Init() override;
    void SetData(const ShopProduct& product);
    const ShopProduct& GetShopProduct() const { return m_product; }

    virtual void OnClickConfirm() = 0;
    void OnClickCancel() { OnClickClose(); }

protected:
    void SetProductBuy();
    int heldGoods() const;
    bool canPay() const { return heldGoods() >= int64_t{m_product.PriceCount} * m_CurCount; }

    ShopProduct m_product;
    int m_CurCount = 1;

private:
    void SetBuyIcon();

    engine::Ref<engine::Button> m_btnConfirm, m_btnCancel;
    engine::Ref<engine::Texture> m_Image, m_ProductBuyIcon, m_ProductHaveIcon;
    engine::Ref<engine::Label> m_ProductName, m_ProductCount, m_ProductBuyCount, m_ProductBuySum, m_ProductHaveSum;
    engine::Ref<engine::Object> m_ProductBuyView, m_ProductHaveView;
};

// Buys a product: with goods from the server, with money through the store.
class PopupShopBuy : public PopupBuyQuestion {
    FIELDS(PopupShopBuy, PopupBuyQuestion)
    HANDLERS(OnClickWithdraw)
public:
    void OnClickConfirm() override;
    void OnClickWithdraw();

    OnBought ACT_CONFIRM;  // only after a purchase; with goods the popup is gone by then

    void destroyed() override;

private:
    void ReqShopBuyItem();
    void ReqShopCheckPurchase();

    engine::Action<bool> m_endListener;  // of its last purchase in the store
};

// The same for a product that costs goods, with a choice of how many.
class PopupNormalShopBuy : public PopupShopBuy {
    FIELDS(PopupNormalShopBuy, PopupShopBuy, m_btnLeft, m_btnRight, m_btnMin, m_btnMax, m_inputCount,
           m_inputBoxCollider)
public:
    void Init() override;
    void SetNormalData(const ShopProduct& product);

    void OnClickLeft() { SetInputCount(m_CurCount - 1); }
    void OnClickRight() { SetInputCount(m_CurCount + 1); }
    void OnClickMin() { SetInputCount(kMinCount); }
    void OnClickMax() { SetInputCount(m_MaxCount); }

private:
    static constexpr int kMinCount = 1;

    void SetInputCount(int64_t count);
    void SetBuyCount(const ShopProduct& product);
    void OnChangeCount();

    engine::Ref<engine::Button> m_btnLeft, m_btnRight, m_btnMin, m_btnMax;
    engine::Ref<engine::Input> m_inputCount;
    engine::Ref<engine::BoxCollider> m_inputBoxCollider;
    int m_MaxCount = kMinCount;
    bool m_isTyped = false;  // the count, by the player
};

// Opens the plain popup.
void offerProduct(const ShopProduct& product, OnBought bought);

}  // namespace zorvane
