#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/net/requests/answers.h"
#include "game/ui/framework/popup_message.h"
#include "game/ui/widgets/forms/popup_confirm.h"

namespace zorvane {

class CostLine;
struct PreSetInfo;

// What a slot is called: its own name, or its number in the tab. The record may be none.
std::string presetSlotName(const PreSetInfo* preset, int index);

// The key of the text that says why a tab or a slot cannot be called so; "" when it can.
std::string_view whyPresetNameIsRefused(std::string_view name, std::string_view current);

// Changes a tab or one of its slots on the server. It stays open after a refusal.
class PopupPresetChange : public PopupConfirm {
    FIELDS(PopupPresetChange, PopupConfirm, m_lblTitle)
protected:
    void setUp(int tab, std::optional<int> slot, engine::Action<> actFinish, std::string_view titleId);
    OnSuccess finishOnSuccess();

    int m_TabId = 0;
    std::optional<int> m_SlotId;  // none: the tab itself

private:
    engine::Ref<engine::Label> m_lblTitle;
};

class PopupPresetUnLock : public PopupPresetChange {
    FIELDS(PopupPresetUnLock, PopupPresetChange, m_MsgLabel, m_Cost)
public:
    void SetPresetTabUnLock(int inTapIndex, engine::Action<> actFinish);
    void SetPresetSlotUnLock(int inTabIndex, int inSlotId, engine::Action<> actFinish);
    void OnClickConfirm() override;

private:
    engine::Ref<engine::Label> m_MsgLabel;
    engine::Ref<CostLine> m_Cost;
    bool m_canPay = false;
};

class PopupPresetChangeName : public PopupPresetChange {
    FIELDS(PopupPresetChangeName, PopupPresetChange, m_CurNameLabel, m_inputChangeName)
public:
    void ChangePresetTabName(int inTabId, std::string inName, engine::Action<> actFinish);
    void ChangePresetSlotName(int inTabId, int inSlotId, std::string inName, engine::Action<> actFinish);
    void OnClickConfirm() override;

private:
    void askForName(std::string name, std::string_view currentId, std::string_view promptId);
    void showConfirm();

    engine::Ref<engine::Label> m_CurNameLabel;
    engine::Ref<engine::Input> m_inputChangeName;
    std::string curName;
};

// The presets' question; unlike other messages it has a close button.
class PopupPresetMessage : public Popup_Message {
    FIELDS(PopupPresetMessage, Popup_Message)
};

}  // namespace zorvane
