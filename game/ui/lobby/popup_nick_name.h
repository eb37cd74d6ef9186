#pragma once

#include "game/ui/framework/popup_base.h"

namespace engine {
class Input;
}

namespace zorvane {

// The id of the text that tells why this cannot be a player's name; empty when it can.
std::string_view whyNameIsRefused(std::string_view name);

// Asks a new player for a name. The log-in scene holds it, and shows and hides it.
class PopupNickName : public PopupBase {
    FIELDS(PopupNickName, PopupBase, inputNickName, btnOk)
public:
    engine::Action<std::string> NickOkMsg;

    void Init() override;
    const std::string& str_NickName() const;
    void OnClickOk();
    // The back key: the question first, where it is open.
    void ClosePopup();

    void disabled() override;

private:
    engine::Ref<engine::Input> inputNickName;
    engine::Ref<engine::Button> btnOk;
    engine::Ref<PopupBase> popupMessage;
};

}  // namespace zorvane
