#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/account/owned.h"
#include "game/tables/row.h"

namespace engine {
class Particles;
}

namespace zorvane {

struct JPersonalCombinationData;
struct JSkill_CommonData;
struct JTeamCombinationData;
struct JTeamMarkData;

// The main skill of a buff's group; none when the table lacks it.
Row<JSkill_CommonData> mainSkillOfGroup(int skillGroupId);

// The icon of a skill or a buff. Each setter answers false, and leaves the icon, when there is nothing to show.
class SkillThumbnail : public engine::Component {
    FIELDS(SkillThumbnail, engine::Component, m_txtThumb, m_button, m_Select_Circle, m_Select_Square, m_Effect)
    HANDLERS(OnClickButton, OnPress)
public:
    using Skill = Row<JSkill_CommonData>;

    bool SetTeamMartBuff(int TeamMartID);
    bool SetPersonalCombiBuff(const UserCharacterPtr& playerInfo);
    bool SetPersonalCombiBuff(const Row<JPersonalCombinationData>& data);
    bool SetTeamCombiBuff(const Row<JTeamCombinationData>& data);
    bool SetDoubleShotSkill(const UserCharacterPtr& playerInfo);
    bool SetDoubleShotSkill(const Skill& doubleshotData);
    bool SetSpecialShotSkill(const Skill& specialData);
    bool SetPowerShotSkill(const Skill& powerShotData) { return showRound(powerShotData); }
    bool SetDefenceSkill(const Skill& DefenceData) { return showRound(DefenceData); }
    bool SetTranscendSkill(const Skill& transcendData) { return showRound(transcendData); }
    bool SetLeaderSkill(const Skill& leaderData) { return showRound(leaderData); }

    const Skill& SKILL_DOUBLE_SHOT() const { return m_JSkill_DoubleData; }
    const Skill& SKILL_SPECIAL_SHOT() const { return m_SpecialData; }

    bool IS_SELECT() const { return m_isSelect; }
    void SetActiveSelect(bool isSelect);  // once it shows something

    // The back key waits for the effect. One that goes out of sight ends without `_actFinish`.
    void ShowEffect(engine::Action<> _actFinish);

    engine::Action<bool> ACT_PRESS;
    engine::Action<engine::Ref<SkillThumbnail>> ACT_CLICK;
    void OnClickButton() { ACT_CLICK(this); }
    void OnPress(bool isPress) { ACT_PRESS(isPress); }

    void created() override { onClick(m_button, this, &SkillThumbnail::OnClickButton); }
    void disabled() override;

private:
    bool showRound(const Skill& skill);
    void showIcon(std::string_view name, const engine::Ref<engine::Object>& frame);
    engine::Routine CoEffect(engine::Action<> finish);

    engine::Ref<engine::Texture> m_txtThumb;
    engine::Ref<engine::Button> m_button;
    engine::Ref<engine::Object> m_Select_Circle, m_Select_Square;
    engine::Ref<engine::Particles> m_Effect;

    Skill m_JSkill_DoubleData, m_SpecialData;
    engine::Ref<engine::Object> m_Select;  // the frame that fits the icon
    engine::RoutineSlot m_coEffectTimer;
    bool m_isSelect = false;
};

// The emblem of a team.
class TeamMarkThumbnail : public engine::Component {
    FIELDS(TeamMarkThumbnail, engine::Component, m_TeamMark, m_button, m_Select, m_Lock, m_PopupSelect)
    HANDLERS(OnClickButton, OnPress)
public:
    // An unknown mark leaves the emblem as it is.
    void SetData(int TeamID);
    void SetData(const Row<JTeamMarkData>& teamMarkData);
    void SetData(int inTeamId, bool inLock, bool inSelct);
    const Row<JTeamMarkData>& TeamMarkData() const { return m_TeamMarkData; }

    bool IS_SELECT() const { return m_isSelect; }
    void SetActiveSelect(bool isSelect);

    engine::Action<bool> ACT_PRESS;
    engine::Action<> ACT_CLICK;
    void OnClickButton() { ACT_CLICK(); }
    void OnPress(bool isPress) { ACT_PRESS(isPress); }

    void created() override { onClick(m_button, this, &TeamMarkThumbnail::OnClickButton); }

private:
    engine::Ref<engine::Texture> m_TeamMark;
    engine::Ref<engine::Button> m_button;
    engine::Ref<engine::Object> m_Select, m_Lock, m_PopupSelect;

    Row<JTeamMarkData> m_TeamMarkData;
    bool m_isSelect = false;
};

}  // namespace zorvane
