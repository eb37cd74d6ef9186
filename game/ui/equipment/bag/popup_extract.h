#pragma once

#include "game/ui/widgets/strips/popup_filter_select.h"

namespace zorvane {

struct UserSubItem;

// The filter of the characters that can be turned into pieces. Its layout has no buttons for their kind and rarity;
// those flags are handed back as they came, unless they are reset.
class PopupExtractFilterSelect : public PopupFilterSelect {
    FIELDS(PopupExtractFilterSelect, PopupFilterSelect)
};

// Asks whether to give a character up for pieces, and does it.
class PopupExtractMessage : public PopupBase {
    FIELDS(PopupExtractMessage, PopupBase, m_LbSubDesc, m_BtnYes, m_BtnNo)
public:
    using Extracted = engine::Action<const std::vector<UserSubItem>&>;

    void Init() override;
    // The action is told the stacks that have changed; not after a refusal.
    void SetData(UserCharacterPtr characterInfo, Extracted actionYes);
    void OnClickExtract();

private:
    engine::Ref<engine::Label> m_LbSubDesc;
    engine::Ref<engine::Button> m_BtnYes, m_BtnNo;
    UserCharacterPtr m_CharacterInfo;
    Extracted m_actionYes;
};

}  // namespace zorvane
