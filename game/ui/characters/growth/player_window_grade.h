/*
 * Declares the tab that raises a character's grade and the popup that asks first. The tab holds
 * the price and a copy of the character from before the rise, while the popup just displays what
 * it is given and reports back through its confirm action.
 */
#pragma once

#include "game/ui/characters/base_player_sub_view.h"
#include "game/ui/characters/growth/growth_card.h"
#include "game/ui/widgets/forms/growth_cost.h"

namespace zorvane {

// Raises a character at its highest level to the next grade, for gold and sub items.
class PlayerWindow_Grade : public BasePlayerSubView {
    FIELDS(PlayerWindow_Grade, BasePlayerSubView, m_Before, m_After, m_MaxUpGradeLabel, m_InnerObj, m_lblMessage,
           m_btnGradeUp, m_Cost)
public:
    void Init() override;
    void SetData(UserCharacterPtr character, const std::string& arg0) override;

private:
    void UpdateData();
    bool isMaxUpGrade();
    void SetCharacter();
    void SetGradeUpButtonState();
    static void OnClickSubItem(const JItem_SubData& item);
    void OnClickUpGrade();
    void SendCharacterUpGrade(const UserCharacterPtr& character, const std::optional<GrowthPrice>& price);

    // m_After shows the row that UpgradeId leads to.
    engine::Ref<GrowthCard> m_Before, m_After;
    engine::Ref<engine::Object> m_MaxUpGradeLabel, m_InnerObj, m_lblMessage;
    engine::Ref<engine::Button> m_btnGradeUp;
    engine::Ref<GrowthCost> m_Cost;

    // Recomputed on each SetData with a character; empty if the tables offer no further step.
    std::optional<GrowthPrice> m_price;
    // Taken when the question is opened, and read when the request is sent.
    UserCharacterPtr m_ucDataBefore;
};

class PopupPlayerGradeConfirm : public PopupGrowthConfirm {
    FIELDS(PopupPlayerGradeConfirm, PopupGrowthConfirm)
public:
    void SetData(const UserCharacterPtr& character) { SetCharacter(*character); }

private:
    void SetCharacter(const UserCharacterInfo& character);
};

}  // namespace zorvane
