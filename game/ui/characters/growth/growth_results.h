#pragma once

#include "game/ui/characters/growth/growth_page.h"

namespace engine {
class Animator;
class Particles;
class WidgetTween;
}  // namespace engine

namespace zorvane {

class GrowthSkills;

// Celebrates a new star: an effect fills the screen, then comes the page, and at its end the button that closes it.
// The window is hidden and the back key blocked only while the effect runs.
class PopupGrowthResult : public PopupGrowthPage {
    FIELDS(PopupGrowthResult, PopupGrowthPage, m_Effect, m_EffectThumb, m_EffectAnimator, m_EffectTime, m_Main,
           m_TitleTextmage, m_listStarEffect, m_lblLevel, m_lblLevelMax_Before, m_lblLevelMax_After, m_listStat,
           m_Skills, m_btnConfirm)
public:
    void Init() override;
    void SetData(const UserCharacterPtr& before, UserCharacterPtr after, bool isAnimation);

protected:
    // Fills the page below the character, and plays it until the button may come.
    virtual engine::Routine CoShowPage() = 0;

    void showTitle(std::string_view spritePattern);
    void UpdateStat(UserCharacterInfo& character);
    // After a while the star with this number turns into the sprite.
    engine::Routine coEffectStarUp(int star, std::string_view sprite);

    float m_EffectTime = 1;                              // real seconds before the new star
    std::vector<engine::Ref<engine::Label>> m_listStat;  // as `kGrowthStats`
    engine::Ref<GrowthSkills> m_Skills;

    UserCharacterPtr m_ucData_Before, m_ucData;
    bool willSkip = false;

private:
    void StartEffect() { m_sequence = run(CoSequence()); }
    engine::Routine CoSequence();
    engine::Routine coGradeUpEffect();
    void ShowMainView();
    void ShowButtonConfirm();

    engine::Ref<engine::Object> m_Effect, m_Main;
    engine::Ref<engine::Texture> m_EffectThumb;
    engine::Ref<engine::Animator> m_EffectAnimator;
    engine::Ref<engine::Sprite> m_TitleTextmage;
    std::vector<engine::Ref<engine::Object>> m_listStarEffect;
    engine::Ref<engine::Label> m_lblLevel, m_lblLevelMax_Before, m_lblLevelMax_After;
    engine::Ref<engine::Button> m_btnConfirm;

    bool m_isAnimation = false;
    engine::RoutineSlot m_sequence;
};

// Power and stats count up to those of the new grade.
class PopupPlayerGradeResult : public PopupGrowthResult {
    FIELDS(PopupPlayerGradeResult, PopupGrowthResult, m_BottomTween, m_lblBattlePower_UP, m_listStat_UP)
    HANDLERS(SetSkip)
public:
    void Init() override;
    void SetSkip() { willSkip = true; }

private:
    engine::Routine CoShowPage() override;
    void UpdateStar() { run(coUpdateStarProcess()); }
    engine::Routine coUpdateStarProcess();
    engine::Routine UpdateStatUp();
    engine::Routine coUpdateStatUp();

    engine::Ref<engine::WidgetTween> m_BottomTween;  // the count waits for it
    engine::Ref<engine::Label> m_lblBattlePower_UP;
    std::vector<engine::Ref<engine::Label>> m_listStat_UP;
};

// The first limit break uncovers its skill; the later ones make it glow.
class PopupPlayerLimitBreakResult : public PopupGrowthResult {
    FIELDS(PopupPlayerLimitBreakResult, PopupGrowthResult, m_TransSkillUpEffect, m_TransSkillUpEffect_First,
           m_TransSkillUpEffect_First_Word, m_TransSkillUpEffect_Second)
private:
    engine::Routine CoShowPage() override;
    engine::Routine EffectTransSkillUp();

    engine::Ref<engine::Object> m_TransSkillUpEffect, m_TransSkillUpEffect_First_Word, m_TransSkillUpEffect_Second;
    engine::Ref<engine::Particles> m_TransSkillUpEffect_First;
};

class PopupPlayerAwakenResult : public PopupGrowthResult {
    FIELDS(PopupPlayerAwakenResult, PopupGrowthResult)
private:
    engine::Routine CoShowPage() override;
};

}  // namespace zorvane
