#pragma once

#include "game/ui/characters/base_player_sub_view.h"
#include "game/ui/characters/growth/growth_card.h"
#include "game/ui/widgets/forms/growth_cost.h"

namespace zorvane {

// Lifts the level cap of a character of the top grade, for gold, sub items and one other character.
class PlayerWindow_LimitBreak : public BasePlayerSubView {
    FIELDS(PlayerWindow_LimitBreak, BasePlayerSubView, m_btnLimitBreak, m_btnMaterial, m_PanelNormal, m_PanelComplete,
           m_Before, m_After, m_SubCharacterThumb, m_Cost, m_lblMessage, m_lblComplete)
public:
    void Init() override;
    // The material stays as long as the character is the same.
    void SetData(UserCharacterPtr character, const std::string& arg0) override;

private:
    bool UpdateTranscendUpComplete();
    void SetCharacter();
    void SetMaterialCharacter(const UserCharacterPtr& material);  // one that does not fit is dropped
    void RefreshLimitBreakButtonState();

    static void OnClickSubItem(const JItem_SubData& item);
    void OnClicknMaterialCharacter();
    void OnClickLimitBreak();
    void RequestCharacterTrencend();
    void ReceiveCharacterTrencend(bool isSuccess);

    engine::Ref<engine::Button> m_btnLimitBreak, m_btnMaterial;
    engine::Ref<engine::Object> m_PanelNormal, m_PanelComplete;
    engine::Ref<GrowthCard> m_Before, m_After;
    engine::Ref<engine::Texture> m_SubCharacterThumb;
    engine::Ref<GrowthCost> m_Cost;
    engine::Ref<engine::Label> m_lblMessage, m_lblComplete;

    std::optional<GrowthPrice> m_price;
    UserCharacterPtr m_MaterialCharInfo, m_infoBefore;
};

class PopupPlayerLimitBreak : public PopupGrowthConfirm {
    FIELDS(PopupPlayerLimitBreak, PopupGrowthConfirm)
public:
    void SetData(const UserCharacterPtr& character) { SetCharacter(*character); }

private:
    void SetCharacter(const UserCharacterInfo& character);
};

}  // namespace zorvane
