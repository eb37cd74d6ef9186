/*
 * Changes the player's name in two steps. The first checks the typed name and passes it, with the
 * number of earlier changes, to the second, which sends the request. That number decides in both
 * whether the price is shown, so UpdateView() has to run on each popup before its confirm button
 * is used.
 */
#include "game/ui/lobby/popup_change_name.h"

#include "engine/base/format.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/net/requests/team_requests.h"
#include "game/tables/rename_price.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/lobby/lobby_window.h"
#include "game/ui/lobby/popup_nick_name.h"
#include "game/ui/widgets/forms/cost_line.h"

namespace zorvane {

using engine::format;

COMPONENT(PopupChangeName)
COMPONENT(PopupChangeNameConfirm)

void PopupRenameBase::Init() {
    PopupBase::Init();
    onClick(m_BtnConfirm, this, &PopupRenameBase::OnClickConfirm);
    onClick(m_BtnNo, this, &PopupBase::OnClickClose);
}

// The first change is free: a count of 0 hides the cost line, and from 1 on it shows what
// renamePrice() gives for that count.
void PopupRenameBase::UpdateButtonView(int inChangeCount) {
    const Row<JGlobalDataData> rules = tables().GetGlobalData();
    show(m_Cost, inChangeCount > 0);
    if (m_Cost) m_Cost->Show(static_cast<GoodsId>(rules->NickNameChangeGoodsId), renamePrice(*rules, inChangeCount));
}

void PopupRenameBase::showNotice(std::string_view textId) {
    const auto goods = tables().first<TABLEDATA::JGoods>("Id", tables().GetGlobalData()->NickNameChangeGoodsId);
    // If the goods are not in the table, the text is still shown, with an empty name in it.
    setText(m_NoticeLabel, format(GetUIText(textId), goods ? GetUIText(goods->NameId) : ""));
}

void PopupChangeName::UpdateView() {
    const TeamInfoData& player = account().userData.teamInfoData;
    changeNameCount = player.changeNameCount;
    setText(m_CurNameLabel, format(GetUIText("Change_Nickname_CurrentName"), engine::escapeMarkup(player.Name)));
    showNotice(changeNameCount > 0 ? "Change_NickName_Popup_NeedBlueJem" : "Change_Nickname_Limited_Once");
    UpdateButtonView(changeNameCount);
}

void PopupChangeName::OnClickConfirm() {
    const std::string name = m_inputChangeName->value();
    if (const std::string_view why = whyNameIsRefused(name); !why.empty()) {
        // Only a refused name is wiped; the current name, typed again, stays in the field.
        setText(m_inputChangeName, "");
        return toast(why);
    }
    if (name == account().userData.GetTeamName()) return toast("ToastMsg_NickNameChange_Error_SameName");
    if (const auto confirm = windows().ShowPopup<PopupChangeNameConfirm>()) confirm->UpdateView(name, changeNameCount);
}

void PopupChangeNameConfirm::UpdateView(std::string inChangeName, int inChangeCount) {
    changeName = std::move(inChangeName);
    setText(m_ChangeNameLabel, format(GetUIText("Change_NickName_Want_To_Change"), changeName));
    showNotice("Change_NickName_Want_To_Change_Next_NeedPrice");
    // Tells before the free change that the next one costs. From a count of 1 the cost line says
    // it instead.
    show(m_NoticeLabel, inChangeCount == 0);
    UpdateButtonView(inChangeCount);
}

void PopupChangeNameConfirm::OnClickConfirm() {
    // A refused change leaves the popups open. After success the cast gives null unless the lobby
    // is the main window, and then only its refresh is skipped.
    testPhotonServer::RequestChangeTeamName(changeName, [](bool changed) {
        if (!changed) return;
        if (const auto lobby = dynamic_cast<LobbyWindow*>(windows().CurrentMainWindow().get()))
            lobby->UpdateAccountInfo();
        windows().UpdateGoods();
        windows().CloseAllPopup(false);
        toast("ToastMsg_NickNameChange_Complete");
    });
}

}  // namespace zorvane
