#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/account/models/user_character_info.h"
#include "game/ui/framework/popup_base.h"

namespace zorvane {

inline constexpr std::string_view kPlainStar = "Common_Star_Jp";
inline constexpr std::string_view kTranscendStar = "Common_Transcend_Star_Jp";
inline constexpr std::string_view kAwakenStar = "Common_Awaken_Star";

// In the order in which the pages show them.
inline constexpr ePARTS_MAIN_STAT kGrowthStats[] = {ePARTS_MAIN_STAT::Health, ePARTS_MAIN_STAT::Attack,
                                                    ePARTS_MAIN_STAT::Defence, ePARTS_MAIN_STAT::Dexterity,
                                                    ePARTS_MAIN_STAT::Accuracy};

// The page that presents a character who has grown: its figure, name and stars, in the colours of its element.
class PopupGrowthPage : public PopupBase {
    FIELDS(PopupGrowthPage, PopupBase, m_CharSlot, m_SpecialChar, m_sprBackground, m_lblName, m_sprElement,
           m_sprAttribute, m_listStar, m_TitleFrame, m_TopFrame, m_MiddleFrame, m_BottomFrame, m_lblBattlePower)
public:
    void Init() override;

protected:
    void showCharacter(const JCharacterData& row, bool isAnimation);
    // Shows as many stars as the grade has. Stars count from 1.
    void showStars(int grade, const std::function<std::string_view(int star)>& spriteOf);

    std::vector<engine::Ref<engine::Sprite>> m_listStar;
    engine::Ref<engine::Label> m_lblBattlePower;

private:
    engine::Ref<engine::Object> m_CharSlot;
    engine::Ref<engine::Texture> m_SpecialChar, m_sprBackground;
    engine::Ref<engine::Label> m_lblName;
    engine::Ref<engine::Sprite> m_sprElement, m_sprAttribute, m_TitleFrame, m_TopFrame, m_MiddleFrame, m_BottomFrame;
};

// What a character was before a request: all replies but that of a level-up rewrite it in place.
inline UserCharacterPtr copyOf(const UserCharacterInfo& character) {
    return std::make_shared<UserCharacterInfo>(character);
}

}  // namespace zorvane
