/*
 * Checks a typed name, has the player confirm it and hands it to NickOkMsg. The check is a free
 * function, so the later change of name applies the same rules.
 */
#include "game/ui/lobby/popup_nick_name.h"

#include "engine/base/format.h"
#include "engine/widgets/basic_widgets.h"
#include "game/app/common/check_string_filter.h"
#include "game/app/common/constants.h"
#include "game/tables/forbidden_words.h"
#include "game/tables/ui_text.h"
#include "game/ui/framework/window_manager/window_manager.h"

namespace zorvane {

COMPONENT(PopupNickName)

std::string_view whyNameIsRefused(std::string_view name) {
    // The first rule that fails gives the text: emptiness, then forbidden words, then length and
    // special characters.
    if (name.empty()) return "LogIn_Nickname_InputNickname";
    if (ZorvaneUtil::TextFilterCheck(name)) return "LogIn_Nickname_NotAvailable";
    const bool fits = CCheckStringFilter::checkLengthAndSpecialChar(name, Constants::MIN_TEAM_NAME_LENGTH,
                                                                    Constants::MAX_TEAM_NAME_LENGTH, false);
    return fits ? "" : "LogIn_Nickname_Impossible";
}

void PopupNickName::Init() {
    PopupBase::Init();
    onClick(btnOk, this, &PopupNickName::OnClickOk);
}

const std::string& PopupNickName::str_NickName() const { return inputNickName->value(); }

void PopupNickName::OnClickOk() {
    // A copy, not the reference into the field: hiding the popup runs disabled(), which empties
    // the field before NickOkMsg gets the name.
    const std::string name = str_NickName();
    if (const std::string_view why = whyNameIsRefused(name); !why.empty()) {
        setText(inputNickName, "");
        return toast(why);
    }
    // Hidden first: whoever takes the name may ask for another one at once.
    const auto confirmed = [this, name] {
        engine::hide(&object());
        NickOkMsg(name);
    };
    popupMessage = windows().ShowPopupConfirmMessage(GetUIText("Commodity_PopupTop_Nickname"),
                                                     engine::format(GetUIText("Commodity_PopupText_Nickname"), name),
                                                     bound(this, confirmed), [] {});
}

void PopupNickName::ClosePopup() {
    if (!popupMessage) return OnClickClose();
    // The reference is emptied before the question closes, so that the next call closes this popup
    // itself.
    windows().ClosePopup(&std::exchange(popupMessage, {})->object());
}

void PopupNickName::disabled() { setText(inputNickName, ""); }

}  // namespace zorvane
