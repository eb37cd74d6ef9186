/*
 * Builds the older popups from layouts, wires their buttons by child name and shifts the depth and
 * sort order of their panels. A press goes through Select, which runs that button's callback and
 * then OnClickClose, which hides the object and calls onClickCloseListener. The enabled method
 * puts the object on the window manager's st_basePopup list and disabled takes it off again. Sort
 * orders go through curSortOrderDepthObj once enabled has made it, and straight to the panels
 * before that.
 */
#include "game/ui/framework/zv_popup_base.h"

#include <algorithm>

#include "engine/widgets/anchor.h"
#include "game/content/zv_resource_manager.h"
#include "game/match/effects/sort_order_depth_object.h"
#include "game/ui/framework/window_manager/window_manager.h"

namespace zorvane {

using engine::Button;
using engine::Label;
using engine::Panel;
using engine::Ref;

COMPONENT(zvPopupBase)

Ref<zvPopupBase> zvPopupBase::Make(std::string_view layout, const ObjectRef& parent) {
    const ObjectRef made = zvResourceManager::ins()->Instantiate(layout, parent);
    // A layout without the component gets one here, so null means that no object was made.
    return made ? made->getOrAdd<zvPopupBase>() : nullptr;
}

Ref<zvPopupBase> zvPopupBase::DoShowPopupBase(const ObjectRef& inParent) {
    return Make("OutGame/PrefabUI/Popup/Popup_Bar", inParent);
}

Ref<zvPopupBase> zvPopupBase::DoShowPopupForConfirm(const ObjectRef& inParent, std::string_view inTitle,
                                                    std::string_view inText, engine::Action<> inOnConfirm) {
    const PopupRef popup = Make("OutGame/PrefabUI/Popup/Popup_Common", inParent);
    if (!popup) return nullptr;
    popup->DisplayPopupInfo(inTitle, inText);
    popup->ShowButtons(true);
    // The action is set as the close listener and not as CallbackOnPopupConfirm, so exit and the
    // back key run it too, once the popup is hidden.
    popup->onClickCloseListener = std::move(inOnConfirm);
    return popup;
}

Ref<zvPopupBase> zvPopupBase::DoShowPopupForSelect(const ObjectRef& inParent, std::string_view inTitle,
                                                   std::string_view inText, engine::Action<> inOnConfirm,
                                                   engine::Action<> inOnClose) {
    const PopupRef popup = Make("OutGame/PrefabUI/Popup/Popup_Common", inParent);
    if (!popup) return nullptr;
    popup->DisplayPopupInfo(inTitle, inText);
    popup->ShowButtons(false);
    // "Yes" runs both actions: inOnConfirm while the popup still shows, then inOnClose after it is
    // hidden. "No" has no callback of its own here and reaches only inOnClose.
    popup->CallbackOnPopupYes = std::move(inOnConfirm);
    popup->onClickCloseListener = std::move(inOnClose);
    return popup;
}

void zvPopupBase::ShowButtons(bool confirm) {
    engine::show(btn_Confirm, confirm);
    engine::show(btn_Yes, !confirm);
    engine::show(btn_No, !confirm);
}

void zvPopupBase::created() {
    // Gives null for a button that the layout lacks, so its label field stays empty as well.
    const auto caption = [](const Ref<Button>& button) {
        return button ? button->object().getBelow<Label>() : nullptr;
    };
    btn_Confirm = FindButton("ButtonConfirm", &zvPopupBase::OnSelectConfirm);
    btn_Yes = FindButton("ButtonYes", &zvPopupBase::OnSelectYes);
    btn_No = FindButton("ButtonNo", &zvPopupBase::OnSelectNo);
    btn_Exit = FindButton("ButtonExit", &zvPopupBase::OnSelectExit);
    label_Btn_Confirm = caption(btn_Confirm);
    label_Btn_Yes = caption(btn_Yes);
    label_Btn_No = caption(btn_No);

    const Ref<Panel> panel = object().get<Panel>();
    // Without a panel on the object itself the depth and sort order fields keep their initial
    // values.
    if (!panel) return;
    goParentDapth = panel->depth();
    UpdateSortOrderGap();
    startSortOrderMin = GetSortOrderMin();
}

// A child without a Button gets one. The handlers are virtual, so a derived popup's override runs
// on a press.
Ref<Button> zvPopupBase::FindButton(std::string_view child, void (zvPopupBase::*onSelect)()) {
    const ObjectRef found = object().find(child);
    if (!found) return nullptr;
    const Ref<Button> button = found->getOrAdd<Button>();
    button->onClick.add(this, onSelect);
    return button;
}

void zvPopupBase::enabled() {
    curSortOrderDepthObj = SortOrderDepthObject::DoCreate(&object(), eSetSortOrderDepthType::Sum);
    windows().st_basePopup.push_back(&object());
    // Set before the shared callback runs, so that its listener finds the popup listed and marked
    // as enabled.
    isEnableValue = true;
    CallbackPopupOnEnable();
}

void zvPopupBase::disabled() {
    if (const auto manager = WindowManager::existing()) std::erase(manager->st_basePopup, ObjectRef(&object()));
    isEnableValue = false;
    ClearSortOrder();
    CallbackPopupOnDisable();
}

void zvPopupBase::OnClickClose() {
    // The copy keeps the action alive even if hiding the popup or the action itself destroys the
    // popup or replaces the listener.
    const engine::Action<> closed = onClickCloseListener;
    object().setActive(false);
    closed();
}

void zvPopupBase::OnBackButtonEvent() {
    // Turns false if the back callback destroys the popup. Otherwise the back callback, the exit
    // callback and the close listener run in that order.
    const PopupRef self(this);
    CallbackOnBackButton();
    if (self) OnSelectExit();
}

// The callback may destroy the popup.
void zvPopupBase::Select(const engine::Action<>& callback) {
    const PopupRef self(this);
    callback();
    if (self) OnClickClose();
}

// The close listener is not cleared and still runs at the next close.
void zvPopupBase::ClearListener() {
    CallbackOnPopupConfirm = CallbackOnPopupYes = CallbackOnPopupNo = CallbackOnPopupExit = CallbackOnBackButton = {};
}

void zvPopupBase::DisplayPopupInfo(std::string_view msg) { engine::setText(label_RequestFront, msg); }

void zvPopupBase::DisplayPopupInfo(std::string_view title, std::string_view text) {
    engine::setText(label_Title, title);
    engine::setText(label_RequestFront, text);
}

void zvPopupBase::SetPanelDapth(int inDepth) {
    goParentDapth = inDepth;
    // With inDepth 300 a panel at 215 goes to 315. Pass multiples of 100: after 350 the panel is
    // at 365, and a later 300 leaves it at 365 instead of 315.
    for (const Ref<Panel>& panel : object().allBelow<Panel>()) panel->setDepth(inDepth + panel->depth() % 100);
}

void zvPopupBase::AddPanelSortOrder(int inValue) {
    if (curSortOrderDepthObj)
        curSortOrderDepthObj->SetSortOrderDepth(inValue, eSetSortOrderDepthType::Sum);
    else
        SetPanelSortOrder(inValue);
}

void zvPopupBase::SetPanelSortOrder(int inValue) {
    // Adds to the order each panel has now, so calls pile up: two calls with 10 take a panel from
    // 5 to 25.
    for (const Ref<Panel>& panel : object().allBelow<Panel>()) panel->setSortingOrder(panel->sortingOrder() + inValue);
    curSortOrder = GetSortOrderMin();
}

void zvPopupBase::UpdateSortOrderGap() {
    int highest = GetSortOrderMin();
    for (const Ref<Panel>& panel : object().allBelow<Panel>()) highest = std::max(highest, panel->sortingOrder());
    // Orders 3, 7 and 12 give a gap of 9. Without panels both ends are -1 and the gap is 0.
    startSortOrderGap = highest - GetSortOrderMin();
}

void zvPopupBase::ClearSortOrder() {
    if (curSortOrderDepthObj)
        curSortOrderDepthObj->SetSortOrderDepth(0, eSetSortOrderDepthType::Default);
    else
        curSortOrder = 0;
}

int zvPopupBase::GetSortOrderMin() const {
    const std::vector<Ref<Panel>> panels = object().allBelow<Panel>();
    if (panels.empty()) return -1;
    return (*std::ranges::min_element(panels, {}, [](const Ref<Panel>& panel) { return panel->sortingOrder(); }))
        ->sortingOrder();
}

void zvPopupBase::SetUICamera(engine::Ref<engine::Camera> inUICamaera) {
    uiCamera = inUICamaera;
    for (const auto& anchor : object().allBelow<engine::Anchor>()) {
        anchor->setEnabled(true);
        anchor->place();
    }
}

}  // namespace zorvane
