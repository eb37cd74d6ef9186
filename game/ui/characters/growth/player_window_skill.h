#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/ui/characters/base_player_sub_view.h"
#include "game/ui/characters/growth/levelled_skills.h"

namespace engine {
class Grid;
class ScrollView;
}  // namespace engine

namespace zorvane {

class SkillThumbnail;

// One skill with its level, what it does at that level, and the price of the next one.
class SkillTabSlot : public engine::Component {
    FIELDS(SkillTabSlot, engine::Component, m_thumb, m_btnLevelUp, m_lblName, m_lblLevel, m_lblDesc, m_txtSource,
           m_lblSource_Count, m_btnDuoSkill, m_icon, m_lblMesageHelp)
public:
    // It hides for a character without that skill.
    void Show(const LevelledSkill& skill, const UserCharacterInfo& character, bool isDuoShown);

    engine::Ref<SkillThumbnail> m_thumb;
    engine::Ref<engine::Button> m_btnLevelUp, m_btnDuoSkill;

private:
    void showPrice(const LevelledSkill& skill, const UserCharacterInfo& character);

    engine::Ref<engine::Label> m_lblName, m_lblLevel, m_lblDesc, m_lblSource_Count;
    engine::Ref<engine::Texture> m_txtSource;
    engine::Ref<engine::Sprite> m_icon;
    engine::Ref<engine::Object> m_lblMesageHelp;
};

// Raises the character's skills one level at a time for skill points, or sets them all back.
class PlayerWindow_Skill : public BasePlayerSubView {
    FIELDS(PlayerWindow_Skill, BasePlayerSubView, m_ScrollView, m_Grid, m_Special, m_PowerShot, m_Defence, m_Transcend,
           m_Leader, m_LeaderThumb, m_lblLeaderDesc, m_BtnSkillClear)
public:
    void Init() override;
    void SetDuoSkill(bool isDuoShown) { m_isDuoSkillClickAble = isDuoShown; }  // before `SetData`
    void SetData(UserCharacterPtr character, const std::string& arg0) override;

    engine::Action<bool> ACT_DuoSkillClickAble;  // the special skill now shows its duo form, or its own

private:
    engine::Ref<SkillTabSlot> slotOf(eSkillType type) const;
    void showSkills();
    void showSkill(eSkillType type);
    void SetSpecialSkill() { showSkill(eSkillType::SpecialSkill); }
    void SetPowerShotSkill() { showSkill(eSkillType::PowerSkill); }
    void SetDefenceSkill() { showSkill(eSkillType::DefenceSkill); }
    void SetTranscendSkill() { showSkill(eSkillType::TranscendSkill); }
    void SetLeaderPassive();
    void UpdateSkillClearButton();
    void RefreshGrid();

    void OnClickSpecialLevelUp() { offerLevelUp(eSkillType::SpecialSkill); }
    void OnClickPowerShotLevelUp() { offerLevelUp(eSkillType::PowerSkill); }
    void OnClickDefenceLevelUp() { offerLevelUp(eSkillType::DefenceSkill); }
    void OnClickTranscendLevelUp() { offerLevelUp(eSkillType::TranscendSkill); }
    void offerLevelUp(eSkillType type);
    void ShowSkillLevelUpEffect(eSkillType type);
    void FinishSkillLevelUpEffect();
    void OnClickSkillClear();
    void OnClickDuoSkill();

    engine::Ref<engine::ScrollView> m_ScrollView;
    engine::Ref<engine::Grid> m_Grid;
    engine::Ref<SkillTabSlot> m_Special, m_PowerShot, m_Defence, m_Transcend;
    engine::Ref<engine::Object> m_Leader;
    engine::Ref<SkillThumbnail> m_LeaderThumb;
    engine::Ref<engine::Label> m_lblLeaderDesc;
    engine::Ref<engine::Button> m_BtnSkillClear;

    bool m_isDuoSkillClickAble = false;
};

}  // namespace zorvane
