/*
 * Passes a press on a tab button on to the window: the button reports its tab to the menu, which
 * marks that tab as open and then calls ACT_CLICK_MENU. Init has to connect the buttons first, and
 * SetData has to supply a character, because OnClickButton ignores presses until there is one.
 */
#include "game/ui/characters/window/player_window_side_menu.h"

#include "engine/widgets/widget.h"
#include "game/account/models/user_character_info.h"
#include "game/tables/growth_rules.h"
#include "game/ui/framework/window_manager/window_manager.h"

namespace zorvane {

COMPONENT(PlayerWindowSideMenuButton)
COMPONENT(PlayerWindowSideMenu)

bool hasTopGrade(const UserCharacterInfo& character) { return character.m_refCharacterTableData->Grade >= kTopGrade; }

void PlayerWindowSideMenuButton::OnClick() {
    ButtonTab::OnClick();
    ACT_CLICK_SIDEMENU(E_WINDOWNAME);
}

void PlayerWindowSideMenu::Init() {
    for (const auto& button : m_Buttons)
        if (button->E_WINDOWNAME != eManageTab::Awaken)
            button->ACT_CLICK_SIDEMENU = engine::bound(this, [this](eManageTab tab) { OnClickButton(tab); });
}

void PlayerWindowSideMenu::SetData(UserCharacterPtr character, eManageTab tab) {
    m_playerData = std::move(character);
    SetButton(tab);
    SetLimitBreakButton(*m_playerData);
}

void PlayerWindowSideMenu::SetButton(eManageTab tab) {
    for (const auto& button : m_Buttons) button->ActiveButton(button->E_WINDOWNAME == tab);
}

// The two conditions are opposites, so Grade and LimitBreak never show together. Changing tabs
// does not run this again, so it must be called anew when the character's grade changes.
void PlayerWindowSideMenu::SetLimitBreakButton(const UserCharacterInfo& character) {
    for (const auto& button : m_Buttons) {
        if (button->E_WINDOWNAME == eManageTab::Grade) show(button, !hasTopGrade(character));
        if (button->E_WINDOWNAME == eManageTab::LimitBreak) show(button, hasTopGrade(character));
    }
}

void PlayerWindowSideMenu::OnClickButton(eManageTab tab) {
    if (!m_playerData) return;
    SetButton(tab);
    const bool isTooEarly = (tab == eManageTab::LimitBreak && !hasTopGrade(*m_playerData)) ||
                            (tab == eManageTab::Awaken && m_playerData->TranscendGrade < kTopTranscendGrade);
    if (isTooEarly) toast("ToastMsg_TranscendenceAchieveMaxLevel");
    ACT_CLICK_MENU(tab, "");
}

}  // namespace zorvane
