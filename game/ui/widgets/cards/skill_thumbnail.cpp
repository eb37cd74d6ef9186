/*
 * Puts the picture of a skill, a buff or a team mark on a widget and keeps a selection frame in
 * step with it. The skill setters end in showIcon(), which also picks the round or the square
 * frame; SetActiveSelect() later switches that same frame. The effect runs as a routine in a slot
 * of its own, so at most one plays per thumbnail.
 */
#include "game/ui/widgets/cards/skill_thumbnail.h"

#include "engine/motion/particles.h"
#include "game/account/models/user_character_info.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/scopes.h"

namespace zorvane {

COMPONENT(SkillThumbnail)
COMPONENT(TeamMarkThumbnail)

namespace {

constexpr float kEffectDelay = 0.1f;

}  // namespace

Row<JSkill_CommonData> mainSkillOfGroup(int skillGroupId) {
    return tables().first<TABLEDATA::JSkill_Common>("SkillGroupId,SkillPattenNumberId", skillGroupId,
                                                    static_cast<int>(eSkillGroupChildType::Main));
}

bool SkillThumbnail::SetTeamMartBuff(int TeamMartID) {
    const Row<JTeamMarkData> mark = tables().GetTeamMarkData(TeamMartID);
    if (mark) showIcon(mark->IconName, m_Select_Square);
    return bool(mark);
}

bool SkillThumbnail::SetPersonalCombiBuff(const UserCharacterPtr& playerInfo) {
    return playerInfo && SetPersonalCombiBuff(playerInfo->SKILL_PERSONAL());
}

bool SkillThumbnail::SetPersonalCombiBuff(const Row<JPersonalCombinationData>& data) {
    // Either lookup can fail: without a row, or without a main skill in its group, the answer is
    // false and the old icon stays.
    return data && showRound(mainSkillOfGroup(data->SkillGroupId));
}

bool SkillThumbnail::SetTeamCombiBuff(const Row<JTeamCombinationData>& data) {
    return data && showRound(mainSkillOfGroup(data->SkillGroupId));
}

bool SkillThumbnail::SetDoubleShotSkill(const UserCharacterPtr& playerInfo) {
    return playerInfo && SetDoubleShotSkill(playerInfo->SKILL_DOUBLE());
}

bool SkillThumbnail::SetDoubleShotSkill(const Skill& doubleshotData) {
    // Stored even when empty, so SKILL_DOUBLE_SHOT() doesn't go on giving an earlier skill. The
    // special shot below keeps its last one instead.
    m_JSkill_DoubleData = doubleshotData;
    if (doubleshotData) showIcon(doubleshotData->SkillIcon, m_Select_Square);
    return bool(doubleshotData);
}

bool SkillThumbnail::SetSpecialShotSkill(const Skill& specialData) {
    if (specialData) m_SpecialData = specialData;
    return showRound(specialData);
}

bool SkillThumbnail::showRound(const Skill& skill) {
    if (skill) showIcon(skill->SkillIcon, m_Select_Circle);
    return bool(skill);
}

void SkillThumbnail::showIcon(std::string_view name, const engine::Ref<engine::Object>& frame) {
    replacePicture(m_txtThumb, name);
    // The old frame is hidden first, as a reused thumbnail may go from round to square. Where both
    // are the same frame, the next line shows it again if the thumbnail is selected.
    hide(std::exchange(m_Select, frame));
    show(m_Select, m_isSelect);
}

void SkillThumbnail::SetActiveSelect(bool isSelect) {
    // Before an icon is set there is no frame, and the call is dropped: m_isSelect keeps its value
    // too.
    if (m_Select) show(m_Select, m_isSelect = isSelect);
}

void SkillThumbnail::ShowEffect(engine::Action<> _actFinish) {
    // A second call replaces the effect that is running, whose finish action is then not called.
    m_coEffectTimer.stop();
    m_coEffectTimer = run(CoEffect(std::move(_actFinish)));
}

engine::Routine SkillThumbnail::CoEffect(engine::Action<> finish) {
    {
        // The inner braces end the block on the back key before finish() runs, so whatever
        // finish() opens starts without it.
        const BackKeyBlock backKey;
        show(m_Effect);
        co_await engine::seconds(kEffectDelay);
        // m_Effect is tested again after each wait, since it may have gone while the routine was
        // suspended.
        if (m_Effect) m_Effect->play();
        while (m_Effect && m_Effect->isPlaying()) co_await engine::fixedStep();
        hide(m_Effect);
    }
    finish();
}

void SkillThumbnail::disabled() { hide(m_Effect); }

void TeamMarkThumbnail::SetData(int TeamID) { SetData(tables().GetTeamMarkData(TeamID)); }

void TeamMarkThumbnail::SetData(const Row<JTeamMarkData>& teamMarkData) {
    if (!teamMarkData) return;
    m_TeamMarkData = teamMarkData;
    replacePicture(m_TeamMark, teamMarkData->IconName);
}

void TeamMarkThumbnail::SetData(int inTeamId, bool inLock, bool inSelct) {
    // An unknown team keeps the old emblem, but the lock and the popup selection still follow the
    // arguments.
    SetData(inTeamId);
    show(m_Lock, inLock);
    show(m_PopupSelect, inSelct);
}

void TeamMarkThumbnail::SetActiveSelect(bool isSelect) {
    if (m_Select) show(m_Select, m_isSelect = isSelect);
}

}  // namespace zorvane
