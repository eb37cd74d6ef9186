#pragma once

#include <string_view>
#include <vector>

#include "engine/objects/callbacks.h"
#include "engine/widgets/basic_widgets.h"

namespace zorvane {

class SortOrderDepthObject;

// The older popup: its buttons are found by the names of its children, each selection runs its callback and then
// closes. Tooltips, the loading popup and the match's notice bar are built on it. Closing only hides it.
class zvPopupBase : public engine::Component {
    FIELDS(zvPopupBase, engine::Component, bulerObject, label_Title, label_RequestFront)
    HANDLERS(OnClickClose, OnBackButtonEvent, OnSelectConfirm, OnSelectYes, OnSelectNo, OnSelectExit)
public:
    using PopupRef = engine::Ref<zvPopupBase>;
    using ObjectRef = engine::Ref<engine::Object>;

    // New ones below a parent; none when their layout is missing.
    static PopupRef DoShowPopupBase(const ObjectRef& inParent);
    static PopupRef DoShowPopupForConfirm(const ObjectRef& inParent, std::string_view inTitle, std::string_view inText,
                                          engine::Action<> inOnConfirm);
    // "Yes" confirms and closes, "No" only closes.
    static PopupRef DoShowPopupForSelect(const ObjectRef& inParent, std::string_view inTitle, std::string_view inText,
                                         engine::Action<> inOnConfirm, engine::Action<> inOnClose);

    virtual void Initialize() {}
    virtual void OnClickClose();
    virtual void OnBackButtonEvent();
    virtual void OnSelectConfirm() { Select(CallbackOnPopupConfirm); }
    virtual void OnSelectYes() { Select(CallbackOnPopupYes); }
    virtual void OnSelectNo() { Select(CallbackOnPopupNo); }
    virtual void OnSelectExit() { Select(CallbackOnPopupExit); }
    // Forgets the five selection callbacks.
    virtual void ClearListener();

    virtual void DisplayPopupInfo(std::string_view msg);
    virtual void DisplayPopupInfo(std::string_view title, std::string_view text);

    // Each panel keeps its last two digits on top of the new depth.
    virtual void SetPanelDapth(int inDepth);
    virtual void AddPanelSortOrder(int inValue);
    virtual void SetPanelSortOrder(int inValue);
    virtual void UpdateSortOrderGap();
    virtual void ClearSortOrder();
    virtual int GetSortOrderMin() const;                                // -1 without panels
    virtual void SetUICamera(engine::Ref<engine::Camera> inUICamaera);  // and places its anchors
    static void ChangeButton(std::vector<engine::Ref<engine::Button>>& list, size_t index,
                             engine::Ref<engine::Button> button) {
        list.at(index) = button;
    }

    void created() override;
    void enabled() override;
    void disabled() override;

    bool isEnableValue = false;
    engine::Ref<engine::Texture> bulerObject;
    engine::Ref<engine::Label> label_Title;
    engine::Ref<engine::Label> label_RequestFront;
    engine::Action<> CallbackOnPopupConfirm;
    engine::Action<> CallbackOnPopupYes;
    engine::Action<> CallbackOnPopupNo;
    engine::Action<> CallbackOnPopupExit;
    engine::Action<> CallbackOnBackButton;
    engine::Action<> onClickCloseListener;  // once it is hidden
    int goParentDapth = 0;
    int startSortOrderMin = -1;
    int startSortOrderGap = 0;
    int curSortOrder = 0;
    engine::Ref<engine::Camera> uiCamera;
    engine::Ref<engine::Button> btn_Confirm, btn_Yes, btn_No, btn_Exit;
    engine::Ref<engine::Label> label_Btn_Confirm, label_Btn_Yes, label_Btn_No;
    engine::Ref<SortOrderDepthObject> curSortOrderDepthObj;
    // Of all older popups.
    inline static engine::Action<> CallbackPopupOnEnable;
    inline static engine::Action<> CallbackPopupOnDisable;

private:
    static PopupRef Make(std::string_view layout, const ObjectRef& parent);
    engine::Ref<engine::Button> FindButton(std::string_view child, void (zvPopupBase::*onSelect)());
    void ShowButtons(bool confirm);
    void Select(const engine::Action<>& callback);
};

}  // namespace zorvane
