#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/account/owned.h"
#include "game/ui/widgets/forms/popup_confirm.h"

namespace zorvane {

class CountChooser;
struct RewardDatabase;

// Shows a stack of the bag and what can be done with it. It stays below the popups that do it, and closes when they
// have left nothing of the stack.
class PopupSubItemInfo : public PopupBase {
    FIELDS(PopupSubItemInfo, PopupBase, m_btnSell, m_btnCombination, m_btnUse, m_SellInfoObj, m_SubItemIcon, m_ItemName,
           m_decLabl, m_QuantityCountLabel, m_SellMoneyLabel)
public:
    void Init() override;
    void SetInfo(UserItemPtr item);  // none closes the popup
    void Refresh() override;

    void OnClickSell();
    void OnClickCombination();
    void OnClickUse();

private:
    void showButtons();

    engine::Ref<engine::Button> m_btnSell, m_btnCombination, m_btnUse;
    engine::Ref<engine::Object> m_SellInfoObj;
    engine::Ref<engine::Texture> m_SubItemIcon;
    engine::Ref<engine::Label> m_ItemName, m_decLabl, m_QuantityCountLabel, m_SellMoneyLabel;
    UserItemPtr subItem;
};

// Asks how much of a stack is meant. It closes at the server's answer, whatever that is.
class PopupSubItemCount : public PopupConfirm {
    FIELDS(PopupSubItemCount, PopupConfirm, m_ItemIcon, m_lblItemName, m_lblItemCount, m_PanelItemSell, m_lblItemCost,
           m_Count)
protected:
    // False without a stack: the popup then does nothing.
    bool showStack(UserItemPtr info);

    engine::Ref<engine::Object> m_PanelItemSell;
    engine::Ref<CountChooser> m_Count;
    UserItemPtr m_info;

private:
    engine::Ref<engine::Texture> m_ItemIcon;
    engine::Ref<engine::Label> m_lblItemName, m_lblItemCount, m_lblItemCost;
};

class PopupSubItemSell : public PopupSubItemCount {
    FIELDS(PopupSubItemSell, PopupSubItemCount, m_lblSellTotalCost)
public:
    void SetData(UserItemPtr info);
    void OnClickConfirm() override { RequestSellSubItem(); }
    void RequestSellSubItem();
    void ReceiveSellSubItem(bool isSuccess) { isSuccess ? Answer(ACT_CONFIRM) : OnClickClose(); }

private:
    engine::Ref<engine::Label> m_lblSellTotalCost;
};

// Opens boxes of luck.
class PopupSubItemUse : public PopupSubItemCount {
    FIELDS(PopupSubItemUse, PopupSubItemCount)
public:
    static constexpr int MAX_USE_COUNT = 100;

    void SetData(UserItemPtr info);
    void OnClickConfirm() override;
    void ReceiveSubItemUse(bool isSuccess, const RewardDatabase* rewardData);
};

}  // namespace zorvane
