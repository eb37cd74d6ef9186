/*
 * Lays out the common part of the growth pages. Init empties the page, then showCharacter fills in
 * figure, name and frames, and showStars places the row of stars.
 */
#include "game/ui/characters/growth/growth_page.h"

#include "engine/base/format.h"
#include "engine/motion/widget_tween.h"
#include "game/tables/ui_text.h"
#include "game/ui/widgets/cards/card_looks.h"

namespace zorvane {

void PopupGrowthPage::Init() {
    PopupBase::Init();
    m_isStartAnimation = false;
    clearPicture(m_SpecialChar);
    setText(m_lblName, "");
    setText(m_lblBattlePower, "");
    for (const auto& star : m_listStar) hide(star);
}

void PopupGrowthPage::showCharacter(const JCharacterData& row, bool isAnimation) {
    // The element goes between the part and the ending: Top_Frame with an element written as 3
    // gives Manager_Result_Top_Frame3_JP.
    const auto ofElement = [&](std::string_view part) {
        return engine::format("Manager_Result_{0}{1}_JP", part, row.ElementalType);
    };
    setText(m_lblName, GetUIText(row.NameId));
    showElement(m_sprElement, row.ElementalType);
    setSprite(m_sprAttribute, attributeSprite(row.AttributeType));
    setSprite(m_TitleFrame, ofElement("Top_Frame"));
    setSprite(m_TopFrame, ofElement("Frame"));
    setSprite(m_MiddleFrame, ofElement("Frame"));
    setSprite(m_BottomFrame, ofElement("Bottom_Frame"));
    replacePicture(m_sprBackground, ofElement("BG"));
    // The tweens start from the picture's callback, so the figure does not move in before its
    // picture has been set.
    replacePicture(m_SpecialChar, row.CharCutSceneResource, engine::bound(this, [this, isAnimation] {
                       if (isAnimation) engine::restartTweens(m_CharSlot);
                   }));
}

void PopupGrowthPage::showStars(int grade, const std::function<std::string_view(int star)>& spriteOf) {
    constexpr float kStep = 56;
    for (int number = 1; const auto& star : m_listStar) {
        show(star, number <= grade);
        // Centres the visible stars around 0: grade 3 gives -56, 0 and 56, grade 4 gives -84, -28,
        // 28 and 84. Hidden stars get a place and a sprite too.
        star->object().setPosition({kStep * (static_cast<float>(2 * number - grade - 1) / 2), 0, 0});
        setSprite(star, spriteOf(number++));
    }
}

}  // namespace zorvane
