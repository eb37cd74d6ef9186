#pragma once

#include "engine/objects/callbacks.h"
#include "game/account/owned.h"
#include "game/net/protocol/enums.h"
#include "game/net/protocol/shop_records.h"
#include "game/tables/row.h"
#include "game/ui/framework/base_main_window.h"
#include "game/ui/framework/popup_base.h"

// Screens that the window framework leads to. They open and show nothing of their own.
namespace zorvane {

struct JShopNormal;

class ShopWindow : public BaseMainWindow {
    FIELDS(ShopWindow, BaseMainWindow)
public:
    struct ShopProduct {
        ShopType type;
        Row<JShopNormal> data;
    };
    void Init() override { _windowName = EWINDOW_NAME::ShopWindow; }
    void RequestShopList(int /*_shopId*/, const ResShopList* /*_shopData*/) {}
};

class MissionWindow : public BaseMainWindow {
    FIELDS(MissionWindow, BaseMainWindow)
public:
    void Init() override { _windowName = EWINDOW_NAME::MissionWindow; }
    void SetData(MissionType /*eWindow*/) {}
};

class PopupShopBuy : public PopupBase {
    FIELDS(PopupShopBuy, PopupBase)
public:
    engine::Action<int, int, const ShopWindow::ShopProduct&> ACT_CONFIRM;
    void SetData(const ShopWindow::ShopProduct&) {}
};

class PopupShopResult : public PopupBase {
    FIELDS(PopupShopResult, PopupBase)
public:
    void SetInfo(const RewardDatabase&) {}
};

class PopupChatView : public PopupBase {
    FIELDS(PopupChatView, PopupBase)
};

class PopupMail : public PopupBase {
    FIELDS(PopupMail, PopupBase)
};

class PopupAdvice : public PopupBase {
    FIELDS(PopupAdvice, PopupBase)
public:
    void UpdateView(int /*inGrouId*/) {}
};

}  // namespace zorvane
