#pragma once

#include "game/ui/framework/popup_base.h"

namespace engine {
class Texture;
}

namespace zorvane {

struct UserGoodsData;

// Tells or asks something. Every button runs its action, then the message closes.
class Popup_Message : public PopupBase {
    FIELDS(Popup_Message, PopupBase, m_lblTitle, m_lblDesc, m_btnYes, m_btnNo, m_btnConfirm)
    HANDLERS(OnClickConfirm, OnClickYes, OnClickNo)
public:
    // One button, or two; those without a text of their own say "OK" and "Cancel".
    void SetData(std::string_view title, std::string_view desc, engine::Action<> actConfirm,
                 std::string_view sButton = {});
    void SetData(std::string_view title, std::string_view desc, engine::Action<> actYes, engine::Action<> actNo,
                 std::string_view sbtnYes = {}, std::string_view sbtnNo = {});
    void ActiveCloseButton(bool isActive);

    void OnClickConfirm() { Answer(m_actConfirm); }
    void OnClickYes() { Answer(m_actYes); }
    void OnClickNo() { Answer(m_actNo); }
    void ClosePopup() { OnClickConfirm(); }
    // The back key presses the button of a message that offers no other way out.
    bool OnClickBackButton() override;

private:
    void showTexts(std::string_view title, std::string_view desc, bool asks);

    engine::Ref<engine::Label> m_lblTitle, m_lblDesc;
    engine::Ref<engine::Button> m_btnYes, m_btnNo, m_btnConfirm;
    engine::Action<> m_actConfirm, m_actYes, m_actNo;
};

// Asks whether to pay.
class Popup_GoodsMessage : public Popup_Message {
    FIELDS(Popup_GoodsMessage, Popup_Message, m_lblSubDesc, m_GoodsTexture, m_lalGoodsCount)
public:
    void SetData(std::string_view title, std::string_view desc, std::string_view subDesc,
                 const UserGoodsData& goodsData, engine::Action<> actYes, engine::Action<> actNo,
                 std::string_view sbtnYes = {}, std::string_view sbtnNo = {});

private:
    engine::Ref<engine::Label> m_lblSubDesc, m_lalGoodsCount;
    engine::Ref<engine::Texture> m_GoodsTexture;
};

// Asks something beside a box to tick, as in "don't show this again".
class Popup_CheckBox : public Popup_Message {
    FIELDS(Popup_CheckBox, Popup_Message, m_BtnCheck)
    HANDLERS(OnClickCheck)
public:
    void SetData(std::string_view title, std::string_view desc, bool checked, engine::Action<bool> actYes,
                 engine::Action<> actNo);
    void OnClickCheck();

private:
    void showCheck();

    engine::Ref<engine::Button> m_BtnCheck;
    bool isCheck = false;
};

// For long texts, which it takes by their ids: one, or an upper and a lower one.
class PopupMessageLarge : public PopupBase {
    FIELDS(PopupMessageLarge, PopupBase, m_lblTitle, m_lblDesc, m_lblDesc_Top, m_lblDesc_Bottom, m_btnCancel,
           m_btnConfirm)
    HANDLERS(OnClickConfirm)
public:
    void Init() override;
    void SetData(std::string_view titleID, std::string_view msgID, engine::Action<> actConfirm);
    void SetData(std::string_view titleID, std::string_view msgID_Top, std::string_view msg_Bottom,
                 engine::Action<> actConfirm);
    void OnClickConfirm() { Answer(m_actConfirm); }

private:
    engine::Ref<engine::Label> m_lblTitle, m_lblDesc, m_lblDesc_Top, m_lblDesc_Bottom;
    engine::Ref<engine::Button> m_btnCancel, m_btnConfirm;
    engine::Action<> m_actConfirm;
};

}  // namespace zorvane
