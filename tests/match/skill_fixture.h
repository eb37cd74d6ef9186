/*
 * Sets up two equal teams and turns short skill descriptions into table rows that the game's own
 * skill code runs. SetUp levels the stats, points the teams at each other and installs a seeded
 * random generator. After that define() adds a row to the table, slotOf() makes an invoker for one
 * or more ids, and cast() invokes and lands it. Tests then move time on with nextTurn() and read
 * the characters.
 */
#pragma once

#include "engine/base/json.h"
#include "game/app/zorvane_data_storage.h"
#include "game/match/skills/zv_in_game_skill_invoke_object.h"
#include "game/match/skills/zv_in_game_skill_manager.h"
#include "game/tables/character_records.h"
#include "game/tables/zv_table_json_data.h"
#include "tests/match/match_fixture.h"

namespace zorvane {

// Two teams that stand still, everybody with 1000 health and 100 attack, and skills that the test makes up.
class SkillTest : public MatchTest {
protected:
    using InvokeRef = engine::Ref<ZVInGameSkillInvokeObject>;
    // Rules of the sample content.
    enum Target { Self = 1, Carrier = 2, Foe = 3, Foes = 9, Hurt = 16 };

    // A row of a skill table, with what most skills have in common filled in.
    struct Skill {
        eSkillEffectType kind = eSkillEffectType::None;
        eSkillEffect effect = eSkillEffect::None;
        eSkillSpecialActionType action = eSkillSpecialActionType::None;
        int target = Foe;
        // In whole turns, each of which takes two calls of nextTurn().
        int turns = 0;
        std::string trigger = "None";
        float chance = 100;
        // The id of a target rule that has to find somebody, such as Hurt; 0 sets no condition.
        int onlyIf = 0;
        std::string stat = "None";
        // One value for each level, with the first for level 1.
        std::vector<float> value;
        std::string perStack = "None";  // of the caster, a tenth for each
        std::vector<int> links;
        std::string ball = "None";
        float weakening = 0, repeats = 0, interval = 0;
    };

    void SetUp() override {
        lineUp();
        // Defining a skill replaces the whole table, so the sample rows are kept here to be
        // written back with it.
        for (const auto& row : tables().GetTableData<TABLEDATA::JSkill_Leader>()) m_rows.push_back(*row);
        for (ZVInGameTeamController* team : {&home(), &guests()})
            for (const CharacterRef& character : team->info.charCtrList) {
                // Clears what the line-up brought along, so that the numbers in the tests come out
                // exactly.
                character->info.statObject.Clear();
                give(character, eCharacterStat::Health, 1000);
                give(character, eCharacterStat::Attack, 100);
            }
        home().info.curEnemyDefCharCtr = foe();
        guests().info.curEnemyDefCharCtr = me();
        registry().SetRandomData(random);
    }

    static CharacterRef me() { return home().info.insideCharCtrList[0]; }
    static CharacterRef foe(size_t place = 0) { return guests().info.insideCharCtrList.at(place); }
    static ZVInGameSkillManager& registry() { return *ZVInGameSkillManager::ins(); }
    static float health(const CharacterRef& who) { return who->GetCharStatApplyValue(eCharacterStat::Health); }
    // Half a turn, which is the share of one side.
    static void nextTurn() { registry().UpdateTurnCount(-0.5f); }

    // Adds to what the character has: 9000 health on top of the 1000 makes 10000. The current
    // values are worked out again at once, so the stat counts for the next cast.
    static void give(const CharacterRef& who, eCharacterStat stat, float value) {
        const auto group = std::make_shared<ZVInGameCharacterStatGroupSturct>("", eCharacterStatGroupType::Character);
        group->AddStat(stat, value, 0);
        who->info.statObject.AddStat(group, true);
        who->info.statObject.UpdateCurrentStat();
    }

    // Returns its id: they count from 1.
    int define(const Skill& skill) {
        // A slot finds its skill through the table and its index, so both are renewed before the
        // id is returned. The fixed 10 percent is what a stack is worth of the stat named in
        // perStack.
        m_rows.push_back({.Id = ++m_lastId,
                          .SkillEffectType = static_cast<int>(skill.kind),
                          .SkillType = static_cast<int>(skill.effect),
                          .SpecialAction = static_cast<int>(skill.action),
                          .TargetSetId = skill.target,
                          .SkillUseTurn = skill.turns,
                          .SkillProbType = skill.trigger,
                          .SkillProb = {skill.chance},
                          .SkillProbTargetId = skill.onlyIf,
                          .RefTargetId = Self,
                          .RefTargetStat = "None",
                          .RefTargetStat1 = skill.perStack,
                          .StatName = skill.stat,
                          .StatAddValue = skill.value,
                          .StatAddPercent1 = {10},
                          .ActiveSkillIdList = skill.links,
                          .SkillBallResoure = skill.ball,
                          .Variable1 = {skill.weakening},
                          .Variable2 = {skill.repeats},
                          .Variable3 = {skill.interval}});
        tables().SetTableJsonData(TABLEDATA::JSkill_Leader, R"({"array":)" + engine::toJson(m_rows) + "}");
        ZorvaneDataStorage::Instance()->buildSkillIndex();
        return m_lastId;
    }

    // Makes the slot without casting it. The caster is entered as starter and invoker before it is
    // returned, so it can go straight to cast().
    static InvokeRef slotOf(std::vector<int> ids, int level = 1, const CharacterRef& caster = me()) {
        const InvokeRef slot = ZVInGameSkillInvokeObject::CreateSkillInvokObject(std::move(ids), level);
        slot->SetSkillStarter(caster);
        slot->SetSkillInvoker(caster);
        slot->SetCharacterSkillType(eCharacterSkillType::Special_Main);
        return slot;
    }
    // Invoking comes before landing. The slot is returned so that a test can look at it or cast it
    // again.
    static InvokeRef cast(const InvokeRef& slot) {
        slot->InvokeSkill();
        slot->HitSkill(eCatcherActionType::Normal);
        return slot;
    }
    // Defines a new row at every call. To cast the same skill twice, pass the slot that comes
    // back.
    InvokeRef cast(const Skill& skill) { return cast(slotOf({define(skill)})); }

    // Shared with the skill manager, so a test can count the draws. The fixed seed makes them the
    // same in every run.
    const RandomPtr random = std::make_shared<ZVRandom>(1);

private:
    std::vector<JSkill_CommonData> m_rows;  // they join the leaders' skills
    // Starts again with each test's own fixture, so a skill can name its own id in its links
    // before it is defined.
    int m_lastId = 0;
};

}  // namespace zorvane
