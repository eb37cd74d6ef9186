/*
 * Declares a bar with a title, a back button and two kinds of toast. Calls about goods, mail,
 * alarms and advice are accepted and do nothing.
 */
#pragma once

#include <string_view>

#include "engine/widgets/basic_widgets.h"
#include "game/ui/framework/window_names.h"

namespace zorvane {

// Declarations are enough for the Refs below; code that creates or calls a toast needs
// toast_top.h.
class ToastTop;
class ToastTopRight;
enum class GoodsId : int;

// Shows the name of the window and its toasts.
class OutGameTopBar : public engine::Component {
    // The toasts are not listed, since the Show methods create them on demand.
    FIELDS(OutGameTopBar, engine::Component, m_lblTitle, m_btnBack)
public:
    void Init();
    void UpdateView(EWINDOW_NAME window);
    void UpdateGoods() {}
    void UpdateTitleByLocalize(std::string_view textId);
    void UpdateMailIcon() {}
    void CheckNaviAlarm() {}
    void ActiveAdviceByLocationID(std::string_view /*strWindowType*/) {}
    void SetGoods(GoodsId, GoodsId, GoodsId, GoodsId, bool, bool, bool, bool) {}
    void ShowToastTop(std::string_view msg);
    void ShowToastTopRight(std::string_view msg);

private:
    engine::Ref<engine::Label> m_lblTitle;
    engine::Ref<engine::Button> m_btnBack;
    engine::Ref<ToastTop> m_toastTop;
    engine::Ref<ToastTopRight> m_toastTopRight;
};

}  // namespace zorvane
