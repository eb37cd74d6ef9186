#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/ui/framework/popup_base.h"

namespace zorvane {

class CostLine;

// What both steps of a change of name show: the price, and the two answers.
class PopupRenameBase : public PopupBase {
    FIELDS(PopupRenameBase, PopupBase, m_BtnNo, m_BtnConfirm, m_Cost, m_NoticeLabel)
public:
    void Init() override;
    virtual void OnClickConfirm() = 0;

protected:
    void UpdateButtonView(int inChangeCount);
    // A text that names the goods which it costs.
    void showNotice(std::string_view textId);

    engine::Ref<engine::Label> m_NoticeLabel;

private:
    engine::Ref<engine::Button> m_BtnNo, m_BtnConfirm;
    engine::Ref<CostLine> m_Cost;
};

// Asks for the new name.
class PopupChangeName : public PopupRenameBase {
    FIELDS(PopupChangeName, PopupRenameBase, m_CurNameLabel, m_inputChangeName)
public:
    void UpdateView();
    void OnClickConfirm() override;

private:
    engine::Ref<engine::Label> m_CurNameLabel;
    engine::Ref<engine::Input> m_inputChangeName;
    int changeNameCount = 0;
};

// Asks once more, and changes it.
class PopupChangeNameConfirm : public PopupRenameBase {
    FIELDS(PopupChangeNameConfirm, PopupRenameBase, m_ChangeNameLabel)
public:
    void UpdateView(std::string inChangeName, int inChangeCount);
    void OnClickConfirm() override;

private:
    engine::Ref<engine::Label> m_ChangeNameLabel;
    std::string changeName;
};

}  // namespace zorvane
