#pragma once

#include <string_view>
#include <vector>

#include "engine/widgets/basic_widgets.h"
#include "game/tables/row.h"
#include "game/ui/framework/top_bar_icon_menu.h"

namespace engine {
class WidgetTween;
}

namespace zorvane {

class OutGameTopBarGoods;
class ToastTop;
class ToastTopRight;
enum class EWINDOW_NAME : int;
enum class GoodsId : int;
struct JGameTipGroupData;

// Lies over every window outside a match: its title, the goods that count there, the way back, and the ways to bag,
// chat, mail and menu. Screens reach it through the window manager.
class OutGameTopBar : public engine::Component {
    FIELDS(OutGameTopBar, engine::Component, m_listGoods, frameObject, contentsLabel, btnBack, inventoryIconMenu,
           chatIconMenu, mailIconMenu, naviIconMenu, m_Advice)
    HANDLERS(OnClickAdvice)
public:
    void Init();

    // The counters always follow the account; all else changes only with the window.
    void UpdateView(EWINDOW_NAME _type);
    void UpdateBar(EWINDOW_NAME type);

    void UpdateGoods();
    void SetGoods(GoodsId goods_1, GoodsId goods_2, GoodsId goods_3, GoodsId goods_4, bool useLink_1, bool useLink_2,
                  bool useLink_3, bool useLink_4);
    void UpdateGoodsPosition();

    // An empty text leaves the title as it is.
    void UpdateTitle(std::string_view _strContentLabel);
    void UpdateTitleByLocalize(std::string_view localizeID);

    void ActiveAdvice(EWINDOW_NAME inType);
    void ActiveAdviceByLocationID(std::string_view strWindowType);
    void OnClickAdvice();

    void CheckNaviAlarm();
    void UpdateMailIcon();
    void UpdateShortCutIconMenu(eTopbarIconActiveType inAcitveInventoy, eTopbarIconActiveType inAcitveChat,
                                eTopbarIconActiveType inAcitveMail, eTopbarIconActiveType inActiveNavi);

    void OnTween() { slide(true); }
    void OnTweenHide() { slide(false); }

    void ShowToastTop(std::string_view msg);       // after those that wait
    void ShowToastTopRight(std::string_view msg);  // dropped while another one shows

    static void OnClickBackButton();
    static void OnClickInventory();
    static void OnClickChat();
    static void OnClickMail();
    static void OnClickNavi();

private:
    void slide(bool isIn);
    void fitTitle();
    template <class Toast>
    engine::Ref<Toast> makeToast();

    std::vector<engine::Ref<OutGameTopBarGoods>> m_listGoods;  // from the left
    engine::Ref<engine::Object> frameObject;                   // with the title and the back button
    engine::Ref<engine::Label> contentsLabel;
    engine::Ref<engine::Button> btnBack;
    engine::Ref<TopBarIconMenu> inventoryIconMenu, chatIconMenu, mailIconMenu, naviIconMenu;
    engine::Ref<SetGameAdviceInfo> m_Advice;

    std::vector<engine::Ref<engine::WidgetTween>> m_tweens;
    EWINDOW_NAME m_CurEWindowType{};
    Row<JGameTipGroupData> m_CurGameTipData;
    engine::Ref<ToastTop> m_ToastTop;
    engine::Ref<ToastTopRight> m_ToastTopRight;
};

}  // namespace zorvane
