/*
 * Fills message popups with texts, captions and the actions behind their buttons. SetData picks
 * either one confirm button or a yes/no pair and stores the actions; a click hands the stored
 * action to the popup base, which runs it and closes. Two variants build on this and add goods
 * with their count, or a box to tick. The large message stands directly on the popup base and
 * looks its texts up by id.
 */
#include "game/ui/framework/popup_message.h"

#include "engine/base/format.h"
#include "engine/widgets/basic_widgets.h"
#include "game/account/team_info_data.h"
#include "game/tables/item_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

COMPONENT(Popup_Message)
COMPONENT(Popup_GoodsMessage)
COMPONENT(Popup_CheckBox)
COMPONENT(PopupMessageLarge)

namespace {

constexpr std::string_view kConfirm = "Commodity_Button_Confirm";
constexpr std::string_view kCancel = "Commodity_Button_Cancel";
constexpr std::string_view kNotAgain = "Commodity_Check_NotAgain";

// An empty text selects the default caption found under textId.
void setCaptionOr(const engine::Ref<engine::Button>& button, std::string_view text, std::string_view textId) {
    setCaption(button, text.empty() ? std::string_view(GetUIText(textId)) : text);
}

bool isOffered(const engine::Ref<engine::Button>& button) { return button && button->object().activeSelf(); }

}  // namespace

// Binds all three buttons whichever are shown, so a later SetData of the other kind only has to
// switch them.
void Popup_Message::showTexts(std::string_view title, std::string_view desc, bool asks) {
    setText(m_lblTitle, title);
    setText(m_lblDesc, desc);
    show(m_btnYes, asks);
    show(m_btnNo, asks);
    show(m_btnConfirm, !asks);
    onClick(m_btnYes, this, &Popup_Message::OnClickYes);
    onClick(m_btnNo, this, &Popup_Message::OnClickNo);
    onClick(m_btnConfirm, this, &Popup_Message::OnClickConfirm);
}

void Popup_Message::SetData(std::string_view title, std::string_view desc, engine::Action<> actConfirm,
                            std::string_view sButton) {
    showTexts(title, desc, false);
    m_actConfirm = std::move(actConfirm);
    setCaptionOr(m_btnConfirm, sButton, kConfirm);
}

void Popup_Message::SetData(std::string_view title, std::string_view desc, engine::Action<> actYes,
                            engine::Action<> actNo, std::string_view sbtnYes, std::string_view sbtnNo) {
    showTexts(title, desc, true);
    m_actYes = std::move(actYes);
    m_actNo = std::move(actNo);
    setCaptionOr(m_btnYes, sbtnYes, kConfirm);
    setCaptionOr(m_btnNo, sbtnNo, kCancel);
}

void Popup_Message::ActiveCloseButton(bool isActive) { show(m_btnClose, isActive); }

bool Popup_Message::OnClickBackButton() {
    // A yes/no question has its confirm button switched off, so it returns false here, as does a
    // message that shows its close button. The key is then left to the caller.
    if (!isOffered(m_btnConfirm) || isOffered(m_btnClose)) return false;
    OnClickConfirm();
    return true;
}

void Popup_GoodsMessage::SetData(std::string_view title, std::string_view desc, std::string_view subDesc,
                                 const UserGoodsData& goodsData, engine::Action<> actYes, engine::Action<> actNo,
                                 std::string_view sbtnYes, std::string_view sbtnNo) {
    // Needs the class name, because the SetData of this class hides the inherited ones.
    Popup_Message::SetData(title, desc, std::move(actYes), std::move(actNo), sbtnYes, sbtnNo);
    setText(m_lblSubDesc, subDesc);
    // The goods table must have a row for goodsId, since the icon is read straight from the
    // result.
    loadInto(m_GoodsTexture, tables().GetGoodsData(static_cast<int>(goodsData.goodsId))->ItemIcon);
    setText(m_lalGoodsCount, engine::format("{0:N0}", goodsData.goodsCount));
}

void Popup_CheckBox::SetData(std::string_view title, std::string_view desc, bool checked, engine::Action<bool> actYes,
                             engine::Action<> actNo) {
    // Wraps the yes action so that the box is read when the button is pressed and not now. If
    // checked is false and the player ticks once, actYes gets true. The no action is not told
    // about the box.
    Popup_Message::SetData(
        title, desc, [self = engine::Ref<Popup_CheckBox>(this), actYes] { actYes(self->isCheck); }, std::move(actNo));
    onClick(m_BtnCheck, this, &Popup_CheckBox::OnClickCheck);
    setCaptionOr(m_BtnCheck, {}, kNotAgain);
    isCheck = checked;
    showCheck();
}

void Popup_CheckBox::OnClickCheck() {
    isCheck = !isCheck;
    showCheck();
}

// Without a check button nothing is drawn, and the yes action gets the value that SetData was
// given.
void Popup_CheckBox::showCheck() {
    if (m_BtnCheck)
        setSprite(m_BtnCheck->object().getBelow<engine::Sprite>(), isCheck ? "Option_Check_On" : "Option_Check_Off");
}

void PopupMessageLarge::Init() {
    PopupBase::Init();
    // Either form of SetData leaves some of these labels unset, and they must not show the
    // layout's own text. SetData has to come after this, or its texts are wiped.
    for (const auto& text : {m_lblDesc, m_lblDesc_Top, m_lblDesc_Bottom}) setText(text, "");
    // Cancel closes without running an action of its own.
    onClick(m_btnCancel, this, &PopupBase::OnClickClose);
    onClick(m_btnConfirm, this, &PopupMessageLarge::OnClickConfirm);
    setCaptionOr(m_btnCancel, {}, kCancel);
    setCaptionOr(m_btnConfirm, {}, kConfirm);
}

void PopupMessageLarge::SetData(std::string_view titleID, std::string_view msgID, engine::Action<> actConfirm) {
    setText(m_lblTitle, GetUIText(titleID));
    setText(m_lblDesc, GetUIText(msgID));
    m_actConfirm = std::move(actConfirm);
}

// All three are ids, msg_Bottom too, as it goes through GetUIText like the others. The single text
// stays as Init left it.
void PopupMessageLarge::SetData(std::string_view titleID, std::string_view msgID_Top, std::string_view msg_Bottom,
                                engine::Action<> actConfirm) {
    setText(m_lblTitle, GetUIText(titleID));
    setText(m_lblDesc_Top, GetUIText(msgID_Top));
    setText(m_lblDesc_Bottom, GetUIText(msg_Bottom));
    m_actConfirm = std::move(actConfirm);
}

}  // namespace zorvane
