/*
 * Picks the characters that a rule aims at. The rule is filled from a table row; a selection then
 * gathers a pool from the teams, drops those who fail the filters, puts the rest in order, forces
 * a character in or out, and takes distinct entries up to the count. The order of the steps
 * matters, because forcing comes after the filters and before the count. Which team is one's own
 * follows from the selecting character, so without one the result is empty.
 */
#include "game/match/skills/zv_in_game_target_select_data.h"

#include "engine/base/format.h"
#include "engine/base/lists.h"
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/combat/zv_in_game_character_data.h"
#include "game/match/teams/zv_in_game_team_controller/zv_in_game_team_controller.h"
#include "game/match/teams/zv_in_game_team_manager.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

namespace {

using Characters = std::vector<CharacterRef>;
using Rule = ZVInGameTargetSelectData;
using Team = ZVInGameTeamController::ControllerInfo;

template <class Value>
bool isFilter(const std::vector<Value>& list) {
    return !list.empty() && static_cast<int>(list.front()) > 0;
}

bool compare(eConditionCharStatValueCheckType type, float value, float threshold) {
    switch (type) {
        case eConditionCharStatValueCheckType::Same:
            return value == threshold;
        case eConditionCharStatValueCheckType::More:
            return value >= threshold;
        case eConditionCharStatValueCheckType::Below:
            return value <= threshold;
        case eConditionCharStatValueCheckType::Over:
            return value > threshold;
        case eConditionCharStatValueCheckType::Under:
            return value < threshold;
        default:
            return true;
    }
}

// The steps of one selection, each working on the list that the one before has left.
class Selection {
public:
    // Both team controllers are dereferenced here, so both teams must exist before a selection
    // starts. Team 1 faces team 2, and a character of any other number faces team 1.
    Selection(const Rule::SelectTargetListStruct& request, const ZVInGameTeamManager& teams)
        : m_request(request),
          m_rule(*request.selectTargetTableData),
          m_own(teams.GetTeamCtrForTeamTypeNo(request.selfCharCtr->info.teamTypeNo)->info),
          m_other(teams.GetTeamCtrForTeamTypeNo(request.selfCharCtr->info.teamTypeNo == 1 ? 2 : 1)->info) {}

    Characters run(bool onlyActivated) {
        gather(onlyActivated);
        filter();
        order();
        // The included character goes in front unfiltered and takes one of the places. With a
        // count of 2, [A, B, C] and C included become [C, A, B, C], and the loop below keeps [C,
        // A]; a longer count would skip the second C.
        if (const CharacterRef* included = forced(m_rule.includeType)) m_list.insert(m_list.begin(), *included);
        if (const CharacterRef* excluded = forced(m_rule.excludeType)) removeFirst(*excluded);
        Characters chosen;
        for (const CharacterRef& character : m_list)
            if (std::ssize(chosen) < m_rule.selectCharCount && !engine::contains(chosen, character))
                chosen.push_back(character);
        return chosen;
    }

private:
    void gather(bool onlyActivated) {
        // The four named cases ignore the rule's team and collect no provokers, so a random order
        // over them brings nobody else to the front.
        switch (m_rule.selectType) {
            case eTargetSelectType::Self:
                return m_list.push_back(m_request.selfCharCtr);
            case eTargetSelectType::Invoker:
                return m_list.push_back(m_request.invkerCharCtr);
            case eTargetSelectType::SelectEnemy:
                return m_list.push_back(m_own.curEnemyDefCharCtr);
            case eTargetSelectType::SelectEnemyOther:
                m_list = m_other.insideCharCtrList;
                return removeFirst(m_own.curEnemyDefCharCtr);
            default:
                const bool both = m_rule.teamType == eTargetSelectTeamType::AllTeam;
                if (both || m_rule.teamType == eTargetSelectTeamType::MyTeam) gatherFrom(m_own, onlyActivated);
                if (both || m_rule.teamType == eTargetSelectTeamType::EnemyTeam) gatherFrom(m_other, onlyActivated);
        }
    }

    void gatherFrom(const Team& team, bool onlyActivated) {
        using enum eTargetSelectType;
        const eTargetSelectType type = m_rule.selectType;
        if (type == All && !onlyActivated) {
            engine::append(m_list, team.charCtrList);
        } else {
            if (type == All || type == Inside || type == SelfOther) engine::append(m_list, team.insideCharCtrList);
            if (type == All || type == Outside) engine::append(m_list, team.outsideCharCtrList);
        }
        if (type == SelfOther) removeFirst(m_request.selfCharCtr);
        if (type == Captain) m_list.push_back(team.captainCharCtr);
        // Collected whichever pool was asked for, but used by the random order alone.
        engine::append(m_provoking, team.enemyTargetingForceCharCtrList);
    }

    void filter() {
        // Element and attribute are alternatives: with both set, a match on either is enough. The
        // team and stat filters further down must be passed as well.
        const bool byElement = isFilter(m_rule.charClassTypeList), byAttribute = isFilter(m_rule.skillAttributeList);
        if (byElement || byAttribute)
            keep([&](const ZVInGameCharacterController& c) {
                return (byElement && engine::contains(m_rule.charClassTypeList, c.info.playerType)) ||
                       (byAttribute && engine::contains(m_rule.skillAttributeList, c.info.subPlayerType));
            });
        if (isFilter(m_rule.teamIdList))
            keep([&](const ZVInGameCharacterController& c) {
                return c.info.charData && engine::contains(m_rule.teamIdList, c.info.charData->TeamId);
            });
        if (m_rule.condCharStatType != eCharacterStat::None && m_rule.refCondCharStatType != eCharacterStat::None)
            keep([&](const ZVInGameCharacterController& c) {
                // With Below, a percent of 50, a stat of 400 and a reference stat of 1000, the
                // test is 400 <= 500 and the character stays.
                const float share = m_rule.refCondCharValuePercent * 0.01f;
                return compare(m_rule.condCharStatValueCheckType, c.GetCharStatApplyValue(m_rule.condCharStatType),
                               c.GetCharStatApplyValue(m_rule.refCondCharStatType) * share);
            });
    }

    void order() {
        const eCharacterStat stat = m_rule.condCharStatType;
        switch (m_rule.selectOrderType) {
            case eTargetSelectOrderType::FormationOrder:
                return sortBy([](const CharacterRef& c) { return c->info.formationNo; });
            case eTargetSelectOrderType::Random:
                return shuffle();
            case eTargetSelectOrderType::DescendingOrder:
                if (stat != eCharacterStat::None)
                    sortBy([&](const CharacterRef& c) { return c->GetCharStatApplyValue(stat); });
                return;
            case eTargetSelectOrderType::AscendingOrder:
                if (stat != eCharacterStat::None)
                    sortBy([&](const CharacterRef& c) { return -c->GetCharStatApplyValue(stat); });
                return;
            default:
                return;
        }
    }

    // Those who provoke come first, whatever the pool and the filters say.
    void shuffle() {
        // Sorting by id first makes the outcome depend on the candidates and the draws, not on the
        // order in which the team lists happened to stand.
        sortBy([](const CharacterRef& c) { return c->info.charId; });
        for (auto next = m_list.begin(); next != m_list.end(); ++next) {
            // The offset must stay below the number of candidates left, because rotate reaches one
            // past the drawn entry. The last candidate draws too, so the number of draws equals
            // the size of the list.
            const auto drawn =
                next + ZVRandom::GetRandom(0, static_cast<int>(m_list.end() - next), m_request.randomData);
            // Rotating keeps the order of those not drawn: from [A, B, C, D] a draw of 2 gives [C,
            // A, B, D]. A swap would give [C, B, A, D] and change who the later draws pick.
            std::rotate(next, drawn, drawn + 1);
        }
        // Taken out first so that they don't stand twice; the reverse iterators then put a team's
        // latest to provoke ahead of its earlier ones.
        for (const CharacterRef& character : m_provoking) removeFirst(character);
        m_list.insert(m_list.begin(), m_provoking.rbegin(), m_provoking.rend());
    }

    // The order of equals decides whom a draw picks, and the rules sort three by swaps that can turn equals round.
    template <class Key>
    void sortBy(const Key& key) {
        // The keys dereference their character, so empty entries have to go before the sort.
        std::erase(m_list, nullptr);
        if (m_list.size() != 3) return void(std::ranges::stable_sort(m_list, {}, key));
        // Take A and B with key 2 and C with key 1: the second pair swaps A with C and the third
        // leaves B before A, which gives C, B, A. A stable sort would give C, A, B.
        for (const auto& [a, b] : {std::pair{0, 1}, {0, 2}, {1, 2}})
            if (key(m_list[a]) > key(m_list[b])) std::swap(m_list[a], m_list[b]);
    }

    template <class Test>
    void keep(const Test& test) {
        std::erase_if(m_list, [&](const CharacterRef& character) { return !character || !test(*character); });
    }

    void removeFirst(const CharacterRef& character) {
        if (const auto found = std::ranges::find(m_list, character); found != m_list.end()) m_list.erase(found);
    }

    // A null pointer means that nobody is forced. That differs from a pointer to an empty entry,
    // which run would still insert.
    const CharacterRef* forced(eForceTargetSelectType type) const {
        if (type == eForceTargetSelectType::Self) return &m_request.selfCharCtr;
        return type == eForceTargetSelectType::SelectTarget ? &m_own.curEnemyDefCharCtr : nullptr;
    }

    // The request and its rule are held by reference, so both must outlive the selection.
    const Rule::SelectTargetListStruct& m_request;
    const Rule& m_rule;
    const Team& m_own;
    const Team& m_other;
    Characters m_list;
    Characters m_provoking;
};

}  // namespace

void ZVInGameTargetSelectData::SetInfo(int inId) {
    id = inId;
    if (id > 0) SetInfo(*ZVTableJsonData::Instance().GetTargetData(id));
}

void ZVInGameTargetSelectData::SetInfo(const JTargetData& row) {
    // A row with no Id changes nothing: a new rule keeps the pool None, for which
    // GetSelectTargetList returns an empty list.
    if (row.Id == 0) return;
    *this = {};
    id = row.Id;
    // The stats are parsed before the pool is assigned. The reset above has set selectType to
    // None, so leaving here gives a rule that selects nobody. The reset also empties the lists
    // that are appended to below.
    if (!engine::parseEnum(row.Stat, condCharStatType) || !engine::parseEnum(row.RefStatId, refCondCharStatType))
        return engine::logError(engine::format("Target rule {0} names a stat that does not exist", id));
    selectType = eTargetSelectType(row.Type);
    teamType = eTargetSelectTeamType(row.Team);
    selectOrderType = eTargetSelectOrderType(row.Condition);
    selectCharCount = row.MaxRangeNumber;
    includeType = eForceTargetSelectType(row.IncludeType);
    excludeType = eForceTargetSelectType(row.ExcludeType);
    condCharStatValueCheckType = eConditionCharStatValueCheckType(row.ConditionType);
    refCondCharValuePercent = static_cast<float>(row.RefValuePer);
    for (const int element : row.ElementType) charClassTypeList.push_back(eElementalType(element));
    for (const int attribute : row.AttributeType) skillAttributeList.push_back(eAttributeType(attribute));
    teamIdList = row.TeamId;
    // Values past the last known one are logged but kept; an unknown order, for instance, leaves
    // the characters as they were gathered.
    if (selectType > eTargetSelectType::Captain || teamType > eTargetSelectTeamType::AllTeam ||
        selectOrderType > eTargetSelectOrderType::AscendingOrder)
        engine::logWarning(engine::format("Target rule {0} has an unknown pool, team or order", id));
}

Characters ZVInGameTargetSelectData::GetSelectTargetList(const SelectTargetListStruct& inStruct,
                                                         bool inSelectAllOnlyActivated) {
    const Rule* rule = inStruct.selectTargetTableData;
    const auto teams = ZVInGameTeamManager::curTeamMgr();
    if (!rule || rule->IsNullOrEmpty() || rule->selectType == eTargetSelectType::None) return {};
    if (!teams || !inStruct.selfCharCtr) return {};
    return Selection(inStruct, *teams).run(inSelectAllOnlyActivated);
}

}  // namespace zorvane
