/*
 * Keeps a character's lasting skills in two places: by kind in buffTypeInfoTable, where a newer
 * skill drives out its like, and together in skillAllList, from which the icons and the one body
 * effect are chosen. AddBuff and SubBuff change both and then refresh the view. Texts take a
 * separate path through statFxObjList, which a chain of timers empties one by one, with m_nextText
 * telling whether such a chain is running.
 */
#include "game/match/combat/zv_in_game_char_buff_skill_object.h"

#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/combat/zv_in_game_character_view.h"
#include "game/match/skills/zv_in_game_skill_stat_object.h"
#include "game/match/timing/delays.h"

namespace zorvane {

namespace {

using Skill = ZVInGameSkillLastingObject;

constexpr float kFirstTextDelay = 1.7f;
constexpr float kTextInterval = 0.5f;

eSkillEffectType kindOf(const Skill& skill) {
    const eSkillEffectType kind = skill.tableData->SkillEffectType;
    // None is filed as Buff. Adding and removing both go through here, so they reach the same
    // table entry.
    return kind == eSkillEffectType::None ? eSkillEffectType::Buff : kind;
}

bool ticks(const ZVInGameSkillDataStruct& skill) {
    return (skill.SkillEffect == eSkillEffect::DotDamage || skill.SkillEffect == eSkillEffect::DotHeal) &&
           skill.SkillProbType == eSkillActiveActionEventType::SkillTurnDown;
}

bool replaces(const Skill& newer, const Skill& older) {
    const ZVInGameSkillDataStruct &a = *newer.tableData, &b = *older.tableData;
    // Skills on different stats live side by side, whatever else they share. On the same stat, two
    // shields replace each other even when their skillId differs.
    if (newer.curSkillType == eSkillType::NONE || a.StatNameType != b.StatNameType) return false;
    const bool sameSkill = newer.skillId == older.skillId && newer.skillObjType == older.skillObjType;
    const bool sameAction = a.SpecialActionType != eSkillSpecialActionType::None &&
                            a.SpecialActionType == b.SpecialActionType && newer.curSkillType == older.curSkillType;
    return sameSkill || sameAction || (a.SkillEffect == eSkillEffect::Shield && b.SkillEffect == eSkillEffect::Shield);
}

// These are shown on the body whatever came after them.
constexpr eSkillSpecialActionType SkillFxForceSpecialType[] = {
    eSkillSpecialActionType::OffSkillUnused, eSkillSpecialActionType::DefSkillUnused, eSkillSpecialActionType::Stun,
    eSkillSpecialActionType::Provoke};

bool alwaysShows(const ZVInGameCharBuffSkillObject::SkillRef& skill) {
    return std::ranges::count(SkillFxForceSpecialType, skill->tableData->SpecialActionType) > 0;
}

bool hasEffect(const ZVInGameCharBuffSkillObject::SkillRef& skill) {
    return std::ranges::any_of(skill->fxObjectList, [](const auto& effect) { return bool(effect); });
}

}  // namespace

void ZVInGameCharBuffSkillObject::ZVInGameCharBuffSkillTypeStruct::AddSkill(const SkillRef& skill) {
    Refleah();
    // The skill is taken out before the search, because it would match its own skillId and be told
    // to remove itself.
    SubSkill(skill);
    // The loop runs over a copy, so it stays valid if RemoveSelf leads to changes in skillAllList.
    // A reference in the copy can have become null by its turn.
    for (const SkillRef& older : FindSkillType(*skill))
        if (older) older->RemoveSelf();
    skillAllList.push_back(skill);
}

auto ZVInGameCharBuffSkillObject::ZVInGameCharBuffSkillTypeStruct::FindSkillType(const Skill& newer) const
    -> std::vector<SkillRef> {
    std::vector<SkillRef> found = skillAllList;
    std::erase_if(found, [&](const SkillRef& older) { return !older || !replaces(newer, *older); });
    return found;
}

void ZVInGameCharBuffSkillObject::SetCharCtr(const CharacterRef& inCharCtr) {
    if (inCharCtr) charCtr = inCharCtr;
}

void ZVInGameCharBuffSkillObject::AddBuff(Skill& inSkill) {
    using enum eSkillEffectType;
    const eSkillEffectType kind = kindOf(inSkill);
    const bool isHit = inSkill.skillObjType == eSkillObjType::Hit;
    // Of the hits, just those that tick on SkillTurnDown are kept: a DotDamage hit of that sort
    // goes on, a plain Damage hit ends here.
    if (isHit && (!ticks(*inSkill.tableData) || kind == Passive_Condition)) return;
    // Fever shows its effect but enters no list, so it has no icon and no queued text.
    if (kind == Fever) return inSkill.ApplySkillFx();
    if (kind != Buff && kind != Debuff && kind != Unusual && kind != Passive_Condition) return;

    const SkillRef skill = &inSkill;
    // Taken out first, so that a skill added again moves to the front and does not appear twice.
    std::erase(skillAllList, skill);
    buffTypeInfoTable[kind].AddSkill(skill);
    if (!skill) return;
    if (!isHit) {
        // The cast checks nothing, so each skill that gets here without being a Hit must be a
        // ZVInGameSkillStatObject.
        statFxObjList.push_back(static_cast<ZVInGameSkillStatObject*>(&inSkill));
        // While a timer is pending, a new skill just joins the queue and is picked up by it.
        if (m_nextText.expired())
            m_nextText = delay(shared_from_this(), kFirstTextDelay, [this] { UpdateViewStatFxObjectList(true); });
    }
    skillAllList.insert(skillAllList.begin(), skill);
    UpdateViewSkillIcon();
}

void ZVInGameCharBuffSkillObject::SubBuff(Skill& inSkill) {
    const SkillRef skill = &inSkill;
    buffTypeInfoTable[kindOf(inSkill)].SubSkill(skill);
    // Cleared before the refresh, so that SetCurShowBuff does not call DoShowFx on the skill that
    // is leaving.
    if (curStatSkillObj == skill) curStatSkillObj = nullptr;
    if (std::erase(skillAllList, skill) > 0) UpdateViewSkillIcon();
}

void ZVInGameCharBuffSkillObject::RefleshSkill() { std::erase(skillAllList, nullptr); }

void ZVInGameCharBuffSkillObject::UpdateViewSkillIcon() {
    RefleshSkill();
    // The list runs from newest to oldest, so the newest forced effect wins. An older Stun
    // therefore stays on the body when a newer buff with an effect arrives.
    auto shown = std::ranges::find_if(skillAllList, alwaysShows);
    if (shown == skillAllList.end()) shown = std::ranges::find_if(skillAllList, hasEffect);
    SetCurShowBuff(shown == skillAllList.end() ? nullptr : *shown);
}

void ZVInGameCharBuffSkillObject::SetCurShowBuff(const SkillRef& skill) {
    if (curStatSkillObj && curStatSkillObj != skill) curStatSkillObj->DoShowFx(false);
    curStatSkillObj = skill;
    if (skill) skill->DoShowFx(true);
    if (charCtr) charCtr->view->DoUpdateViewHPBarSkillIcon();
}

void ZVInGameCharBuffSkillObject::UpdateViewStatFxObjectList(bool isFirstSkill) {
    // Forgotten here so that an emptied queue counts as idle, and the next skill starts again with
    // the long first delay.
    m_nextText.reset();
    for (float wait = isFirstSkill ? 0 : kTextInterval; !statFxObjList.empty(); wait = kTextInterval) {
        const auto stat = statFxObjList.front();
        statFxObjList.pop_front();
        if (!stat) continue;
        // Set before the text is shown, so that a skill added meanwhile finds a chain running. The
        // first text passes on with a wait of 0, later ones with 0.5: four texts queued together
        // come at about 1.7, 1.7, 2.2 and 2.7.
        m_nextText = delay(shared_from_this(), wait, [this] { UpdateViewStatFxObjectList(false); });
        stat->AddTargetSkillStatView();
        return stat->ApplySkillFx();
    }
}

}  // namespace zorvane
