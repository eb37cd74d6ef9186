#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/account/owned.h"
#include "game/ui/widgets/forms/popup_confirm.h"

namespace zorvane {

struct JCharacterData;

// A character as it stands before a step of growth, or will stand after it.
class GrowthCard : public engine::Component {
    FIELDS(GrowthCard, engine::Component, m_Icon, m_Grade, m_Level, m_Ground, m_Frame, m_State)
public:
    struct Stars {
        int transcend = 0;
        int awaken = 0;
    };
    void Show(const JCharacterData& row, Stars stars, std::string_view level, std::string_view state = {});

private:
    engine::Ref<engine::Texture> m_Icon;
    engine::Ref<engine::Sprite> m_Grade, m_Ground, m_Frame;
    engine::Ref<engine::Label> m_Level, m_State;
};

std::string levelCapText(int cap);  // "Up to Lv.40"

// Shows both sides of a step and asks whether to take it.
class PopupGrowthConfirm : public PopupConfirm {
    FIELDS(PopupGrowthConfirm, PopupConfirm, m_Before, m_After)
protected:
    engine::Ref<GrowthCard> m_Before, m_After;
};

}  // namespace zorvane
