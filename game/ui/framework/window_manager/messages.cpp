/*
 * Builds the messages the window manager puts before the player: confirm popups, the quit
 * question, toasts and the report of a failed server result. The confirm calls open a popup
 * through ShowPopup, fill it and hand it back, or give null if it did not open. Popup toasts share
 * one kept object, m_toast, while the top bar's toasts show nothing if mTopBar() finds no bar. A
 * system chat message that comes outside the OutGame scene waits in m_waitingSystemChar until
 * ShowToastSystemWait passes it to the chat again.
 */
#include "engine/base/format.h"
#include "engine/widgets/panel.h"
#include "engine/window/text_layout.h"
#include "game/account/zv_user_data.h"
#include "game/app/common/constants.h"
#include "game/app/state/game_manager.h"
#include "game/app/state/user_info.h"
#include "game/content/sound_components.h"
#include "game/net/protocol/vocabulary.h"
#include "game/tables/character_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/community/chat/zv_chat_manager.h"
#include "game/ui/framework/popup_message.h"
#include "game/ui/framework/popup_system_toast.h"
#include "game/ui/framework/server_errors.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/widgets/top_bar/out_game_top_bar.h"

namespace zorvane {

using engine::Action;
using engine::format;
using engine::Ref;

namespace {

constexpr int kQuitSortingOrder = 200;

}  // namespace

Ref<PopupBase> WindowManager::ShowPopupConfirmMessage(std::string_view title, std::string_view message,
                                                      Action<> actConfirm) {
    const auto popup = ShowPopup<Popup_Message>();
    // ShowPopup may return a popup of this kind that is already open on top; SetData then gives it
    // the new texts and action in place of a second popup.
    if (popup) popup->SetData(title, message, std::move(actConfirm));
    return popup;
}

Ref<PopupBase> WindowManager::ShowPopupConfirmMessage(std::string_view title, std::string_view message,
                                                      Action<> actConfirm, Action<> actClose,
                                                      std::string_view strConfirm, std::string_view strClose) {
    const auto popup = ShowPopup<Popup_Message>();
    // Both actions are moved into the popup, so they must not be used here after this line.
    if (popup) popup->SetData(title, message, std::move(actConfirm), std::move(actClose), strConfirm, strClose);
    return popup;
}

Ref<PopupBase> WindowManager::ShowPopupGoodsConfirmMessage(std::string_view title, std::string_view message,
                                                           std::string_view subMessage, const UserGoodsData& goodsData,
                                                           Action<> actConfirm, Action<> actClose) {
    const auto popup = ShowPopup<Popup_GoodsMessage>();
    if (popup) popup->SetData(title, message, subMessage, goodsData, std::move(actConfirm), std::move(actClose));
    return popup;
}

Ref<PopupBase> WindowManager::ShowPopupApplicationClose() {
    // A system popup that is already open is returned as it stands, whatever it asks. Going on
    // would make ShowPopup destroy it, and a repeated quit request would rebuild the question each
    // time.
    if (m_currentSystemPopup) return m_currentSystemPopup;
    // Opened as a system popup, it stays out of m_listView, so closing the ordinary popups leaves
    // it alone.
    const auto popup = as<Popup_Message>(ShowPopup(ePopup::Popup_Message, true));
    if (!popup) return nullptr;
    // The confirm action quits the program; the close action is empty, as refusing needs nothing
    // more than the popup going away.
    popup->SetData(
        GetUIText("Commodity_PopupTop_Finish"), GetUIText("Commodity_PopupText_FinishGame"),
        [] { engine::world().quit(); }, Action<>());
    // Comes after ShowPopup, which has set the panel's depth; the sorting order is a separate
    // value on the same panel.
    if (popup->PANEL()) popup->PANEL()->setSortingOrder(kQuitSortingOrder);
    return popup;
}

// Toasts

void WindowManager::ShowToastPopup(std::string_view msg, Action<> actFinish) {
    // The toast is made on first use and kept. It comes from GetPopupPrefab and not ShowPopup, so
    // it is neither in m_listView nor the current system popup, and the back key does not close
    // it.
    if (!m_toast) {
        m_toast = as<PopupSystemToast>(GetPopupPrefab(ePopup::PopupSystemToast, true));
        if (!m_toast) return;
        m_toast->SetPanelDepth(DEPTH_POPUP_SYSTEM);
    }
    // The system parent can change with the scene, so the kept toast is attached to the present
    // one before it is shown.
    m_toast->object().setParent(popupSystemParent(), engine::Keep::Local);
    show(m_toast);
    m_toast->SetMessage(msg, std::move(actFinish));
    playMessageSound({});
}

void WindowManager::ShowToastPopupTable(std::string_view textId, Action<> actFinish) {
    engine::logInfo(format("ShowToastPopupTable() {0}", textId));
    ShowToastPopup(GetUIText(textId), std::move(actFinish));
    playMessageSound(std::string(textId));
}

void WindowManager::ShowToastSystem(std::string_view msg) {
    if (mTopBar()) _topBar->ShowToastTop(msg);
}

void WindowManager::ShowToastAchiveChar(const ChattingData& data) {
    // The player's own achievement is not announced to them; the friend code tells whose it is.
    if (!mTopBar() || *data.m_FriendCode == account().userData.teamInfoData.friendCode) return;
    // The nickname is the player's free text. Escaping it keeps markup characters in the name from
    // breaking the colour tags around it.
    const std::string player = format(Constants::COLOR_TEXT_BLUE_CODE, engine::escapeMarkup(*data.m_NickName));
    const std::string character =
        format(Constants::COLOR_TEXT_RED_CODE, GetUIText(tables().GetCharacterData(data.achive_char_id)->NameId));
    _topBar->ShowToastTopRight(format(GetUIText("Chat_CharacterGetMsg"), player, character));
}

void WindowManager::ShowToastSystemChat(const ChattingData& systemChat) {
    // There is one waiting place, so a second message that comes during a match replaces the
    // first.
    if (GameManager::ins()->SceneStatus != eScene_Status::OutGame) return SetSystemMessgeWait(systemChat);
    ShowToastSystem(*systemChat.m_Text);
    // Showing a message empties the waiting place, so that it is not shown again by
    // ShowToastSystemWait.
    m_waitingSystemChar = nullptr;
}

void WindowManager::SetSystemMessgeWait(const ChattingData& systemChat) {
    // Takes a copy because the message may have to outlast the caller's object by a whole match.
    m_waitingSystemChar = std::make_shared<ChattingData>(systemChat);
}

// The chat tells again whether the message is due, and shows it or keeps it waiting.
void WindowManager::ShowToastSystemWait() {
    const auto chat = m_waitingSystemChar ? zvChatManager::Instance() : nullptr;
    // The local pointer keeps the message alive during the call: if the chat comes back to
    // ShowToastSystemChat, that clears m_waitingSystemChar while the message is still being read.
    if (const auto waiting = m_waitingSystemChar; chat) chat->AddSystemMessage(*waiting);
}

int WindowManager::CommonResultMsgPopup(int resultValue, int /*exceptionFlagsValue*/, Action<> exceptionFunction) {
    const auto result = static_cast<ResponseResult>(resultValue);
    // A repeated receipt and a closed league pass as ordinary answers, with no popup and no log
    // line. The value is returned unchanged in either case, so callers still have to tell success
    // from failure.
    const bool isError = result != ResponseResult::OK && result != ResponseResult::DUPLICATED_RECEIPT &&
                         result != ResponseResult::MAINLEAGUE_NOT_OPEN;
    if (!isError) return resultValue;
    engine::logInfo(format("CommonResultMsgPopup() SERVER_ERROR_{0:D4}", resultValue));
    // The exception action is handed on here and not run; for results that are no error it is
    // dropped.
    HandleServerError(resultValue, exceptionFunction);
    return resultValue;
}

}  // namespace zorvane
