#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/tables/shop_records.h"
#include "game/ui/widgets/forms/popup_confirm.h"

namespace zorvane {

using OnDrawConfirmed = engine::Action<Row<JGacha_ConfigData>, int>;  // with the count

// Asks before a draw. It refuses one whose characters would not fit, and offers the shop for one that is too dear.
class PopupGachaConfirm : public PopupBase {
    FIELDS(PopupGachaConfirm, PopupBase, m_btnCancel, m_btnConfirm, m_btnShop, m_lblMessage, m_lblWarning,
           m_txtCostIcon, m_lblCostValue, m_txtCostIconHold, m_lblCostValueHold)
public:
    void Init() override;
    void SetData(Row<JGacha_ConfigData> data, int count);
    void OnClickConfirm() { Answer(ACT_CONFIRM, m_GachaData, m_GachaCount); }
    void OnClickShop();

    OnDrawConfirmed ACT_CONFIRM;

private:
    engine::Ref<engine::Button> m_btnCancel, m_btnConfirm, m_btnShop;
    engine::Ref<engine::Label> m_lblMessage, m_lblWarning, m_lblCostValue, m_lblCostValueHold;
    engine::Ref<engine::Texture> m_txtCostIcon, m_txtCostIconHold;
    Row<JGacha_ConfigData> m_GachaData;
    int m_GachaCount = 0;
};

void confirmDraw(Row<JGacha_ConfigData> config, int count, OnDrawConfirmed confirmed);

// Asks before the tutorial's draw is kept.
class PopupTutorialGachaConfirm : public PopupConfirm {
    FIELDS(PopupTutorialGachaConfirm, PopupConfirm)
};

// Asks before the tutorial's draw is given up for another.
class PopupTutorialGachaRollingConfirm : public PopupConfirm {
    FIELDS(PopupTutorialGachaRollingConfirm, PopupConfirm, m_lblCostValue)
public:
    void SetData(int count);  // of the draws made so far

private:
    engine::Ref<engine::Label> m_lblCostValue;
};

}  // namespace zorvane
