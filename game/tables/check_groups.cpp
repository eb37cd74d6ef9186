/*
 * Finds faults in content tables that show when rows are compared: chances that do not add up,
 * gaps in numbering, values shared by different owners, links to absent rows and goals out of
 * reach. Constant arrays of rules name the tables and fields, and GroupChecker applies each rule
 * to the file whose table name matches. All checks but checkGoal first gather rows with grouped().
 * Faults are appended to the caller's list, and the tables themselves are only read.
 */
#include "game/tables/check_groups.h"

#include <algorithm>
#include <map>

#include "engine/base/dates.h"
#include "engine/base/format.h"
#include "engine/base/text.h"
#include "game/tables/references.h"

namespace zorvane {

namespace {

using engine::CheckedFile;
using engine::format;
using engine::JsonValue;

// Groups are told by fields named like "Rarity,Grade"; the numbers in each count on without a gap. A row may name the
// one before or after it.
struct Series {
    // An empty `group` makes the whole table one series.
    std::string_view table, group, number;
    // The number that the lowest row must have. With 2, a row numbered 1 is reported.
    int first = 1;  // 0: each group has its own beginning
    // Fields that hold the Id of the neighbouring row; an empty name means there is nothing to
    // compare.
    std::string_view previous = {}, next = {};
};
// A rule for a table that is not among the files is simply not applied, so a misspelt table name
// here goes unnoticed.
constexpr Series kSeries[] = {
    {"JAccountInfo", "", "CurrentLv", 2},
    {"JCharacter", "CharPersonId,Rarity,SkillGroupId", "Grade", 0, "", "UpgradeId"},
    {"JCharacterExp", "Rarity,Grade", "CurrentLv"},
    {"JEquipExp", "Rarity,Grade", "CurrentLv"},
    {"JEquipReinforce", "Rarity,Grade", "Reinforce"},
    {"JClubLevel", "", "CurrentLv"},
    {"JArbeitLevel", "", "CurrentLv", 2},
    {"JSecretShopLevel", "", "CurrentLv", 2},
    {"JQuestMission", "QuestId", "Step"},
    {"JGuideMissionList", "GroupId,Day", "Order"},
    {"JTutorial", "GroupId", "StepIndex"},
    {"JAchievement", "AchievementGroup", "AchievementGrade"},
    {"JAttendanceReward", "GroupId", "Day"},
    {"JGoldenPassReward", "RewardGroupId", "RewardLevel"},
    {"JStoryWorld", "Difficulty", "WorldNum"},
    {"JStoryStage", "WorldId", "StageNum", 1, "PrevStoryId"},
    {"JStoryModeDialog", "StageDialogGroupId", "DialogOrder"},
    {"JChallengeTower", "", "FloorNum", 1, "PrevStageId"},
    {"JUndergroundStadium", "", "FloorNum", 1, "PrevStageId"},
    {"JTeamChallenge", "", "StageNum"},
    {"JWeeklyGameStage", "DaySet", "Difficulty"},
    {"JRaidRank", "RaidStageGroupId,ElementalType", "RaidRank"},
    {"JMainLeagueTier", "", "TierIndex"},
    {"JEquipNodeMap", "NodeType", "Num"},
};

// Chances in thousandths, which are all that can happen.
struct Rate {
    std::string_view table, group, rate;
};
constexpr Rate kRates[] = {
    {"JGacha_Prob", "GachaGroupId", "Prob"},
    {"JGacha_Item", "ProbId", "Ratio"},
    {"JGacha_ItemPreview", "ProbId", "Ratio"},
    {"JGacha_TutorialProb", "", "Prob"},
};

// Fields that name other rows of their group.
struct Link {
    // `others` is a list field; its entries are values of `number` within the same group, not row
    // Ids.
    std::string_view table, group, number, others;
};
constexpr Link kLinks[] = {
    {"JEquipNodeMap", "NodeType", "Num", "OpenNum"},
    {"JEquipNodeMap", "NodeType", "Num", "ConditionNum"},
};

// What belongs to one owner alone: a copied row may still have its model's. An event that comes back may have it again.
struct Property {
    // Rows that agree in all of `fields` must also agree in `owner`. With the default owner, no
    // two rows with different Ids may share the value.
    std::string_view table, fields, owner = "Id";
    std::string_view except = {};  // who may share it
};
// Some rules tie a combination to one value: the same person, rarity and skill group must keep one
// TeamId and one ElementalType. Others keep rows apart, as two stages of a world may not have the
// same icon position.
constexpr Property kProperties[] = {
    {"JCharacter", "NameId", "CharPersonId"},
    {"JCharacter", "DescriptionId", "CharPersonId", "IsTrainer"},
    {"JCharacter", "CharCardThumbResource", "CharPersonId", "IsTrainer"},
    {"JCharacter", "CharCutSceneResource", "CharPersonId", "IsTrainer"},
    {"JCharacter", "CharShotCutSceneResource", "CharPersonId", "IsTrainer"},
    {"JCharacter", "CollectionId", "CharPersonId"},
    {"JCharacter", "CharPersonId,Rarity,SkillGroupId", "TeamId"},
    {"JCharacter", "CharPersonId,Rarity,SkillGroupId", "ElementalType"},
    {"JStoryWorld", "WorldNameTextId", "WorldNum"},
    {"JStoryStage", "PrevStoryId"},
    {"JStoryStage", "WorldId,IconPosX,IconPosY"},
    {"JAttendanceInfo", "Name"},
    {"JAttendanceInfo", "PrefabName"},
    {"JGoldenPass", "EndTime"},
    {"JPackage", "PackageName"},
    {"JPackage", "PackageDesc"},
    {"JPackage", "PackageGroupId"},
    {"JPackage", "BillingKey"},
    {"JShopBlueCoin", "BillingKey"},
    {"JBillingKey", "PlatformAOS"},
    {"JBillingKey", "PlatformIOS"},
    {"JBillingKey", "PlatformONE"},
    {"JGacha_Config", "MainImage"},
    {"JGacha_Config", "MileageMsg1"},
    {"JGacha_Config", "MileageMsg2"},
    {"JGoods", "NameId"},
    {"JItem_Sub", "NameId"},
    {"JStadium", "NameId"},
};

// Rows are looked up in another table by several fields.
struct LookUp {
    // The fields must have the same names in both tables, because the names are part of the text
    // that is compared.
    std::string_view table, fields, in;
    // If empty, every grouped row needs a match.
    std::string_view when = {};  // this field has a value
};
// The conditions spare rows that have no use for a price: a character that names no UpgradeId
// needs no row in JCharacterUpGrade.
constexpr LookUp kLookUps[] = {
    {"JCharacter", "Rarity,Grade", "JCharacterExp"},
    {"JCharacter", "Rarity,Grade,ElementalType", "JCharacterUpGrade", "UpgradeId"},
    {"JCharacter", "Rarity,ElementalType", "JCharacterTranscendUp", "MaxTranscendGrade"},
    {"JCharacter", "Rarity,ElementalType,AttributeType", "JCharacterAwaken", "MaxAwakenGrade"},
    {"JItem_Equip", "Rarity,Grade", "JEquipExp"},
    {"JItem_Equip", "Rarity,Grade", "JEquipReinforce"},
};

// Numbers that players must reach, by what another table gives them: the rows that name this one in `group`, or what
// stands in a list of theirs.
struct Goal {
    // With `list` empty each row of `from` counts as one; otherwise each entry of that list other
    // than 0 does.
    std::string_view table, wanted, from, group, list = {};
};
constexpr Goal kGoals[] = {
    {"JStoryWorld", "StarCount", "JStoryStage", "WorldId", "StarclearConditionId"},
    {"JGuideMission", "CompleteRewardNeedCount", "JGuideMissionList", "GroupId"},
};

// The rows of each group, under a text that names it. Those whose first field names nothing are in none.
std::map<std::string, std::vector<const JsonValue*>> grouped(const JsonValue& rows, std::string_view fields) {
    // The pointers lead into `rows`, which must outlive the result. A group is created only when a
    // row goes into it, so none is empty and callers may use front().
    std::map<std::string, std::vector<const JsonValue*>> groups;
    // Without a comma, find gives npos and substr keeps the whole text.
    const std::string_view first = fields.substr(0, fields.find(','));
    for (const JsonValue& row : rows.items()) {
        // Only the first field decides whether a row is left out, so the order of the names in a
        // rule matters.
        if (!first.empty() && referenceIn(row[first]).empty()) continue;
        std::string group;
        // Rarity 3 and Grade 2 become " Rarity 3 Grade 2". The leading space is why the messages
        // have no space before the placeholder of a group. With no fields the text stays empty and
        // all rows share one group.
        for (const std::string& field : engine::split(fields, ","))
            if (!field.empty())
                group += row[field].isText() ? format(" {0} {1}", field, row[field].toText())
                                             : format(" {0} {1}", field, row[field].toWhole());
        groups[group].push_back(&row);
    }
    return groups;
}

// False if either date is missing or unreadable, so undated rows count as existing at the same
// time. An end equal to the other's start still counts as before.
bool endsBefore(const JsonValue& one, const JsonValue& other) {
    const auto end = engine::parseDate(one["EndTime"].toText()), start = engine::parseDate(other["StartTime"].toText());
    return end && start && end->count <= start->count;
}

// Holds references to the files and the fault list, so it must not outlive them. The checks work
// on m_file, which run() sets before it calls any of them.
class GroupChecker {
public:
    GroupChecker(const std::vector<CheckedFile>& files, engine::ContentFaults& faults)
        : m_files(files), m_faults(faults) {}

    // Faults come out file by file, and within a file in the order of these calls.
    void run() {
        for (const CheckedFile& file : m_files) {
            m_file = &file;
            checkEach(kRates, &GroupChecker::checkRate);
            checkEach(kSeries, &GroupChecker::checkSeries);
            checkEach(kProperties, &GroupChecker::checkProperty);
            checkEach(kLookUps, &GroupChecker::checkLookUp);
            checkEach(kLinks, &GroupChecker::checkLink);
            checkEach(kGoals, &GroupChecker::checkGoal);
        }
    }

private:
    // Rule is deduced from the array and from the method alike, so pairing rules with the check of
    // another kind does not compile.
    template <class Rule, size_t count>
    void checkEach(const Rule (&rules)[count], void (GroupChecker::*check)(const Rule&)) {
        for (const Rule& rule : rules)
            if (rule.table == m_file->content.name()) (this->*check)(rule);
    }

    // Chances of 700, 250 and 50 make 1000 and pass; with 40 as the last, the sum of 990 is
    // reported once, at the first row of the group.
    void checkRate(const Rate& rate) {
        for (const auto& [group, members] : grouped(rows(), rate.group)) {
            int64_t sum = 0;
            for (const JsonValue* row : members) sum += (*row)[rate.rate].toWhole();
            if (sum != 1000)
                complain(*members.front(), "the {0} of{1} adds up to {2}, not to 1000", rate.rate,
                         group.empty() ? " all rows" : group, sum);
        }
    }

    // Compares each row with the first of its group, so the first is never reported and each other
    // row at most once.
    void checkProperty(const Property& property) {
        const auto ownerOf = [&](const JsonValue& row) {
            const std::string owner = referenceIn(row[property.owner]);
            // Gives rows without an owner a common name, so they match each other but not a row
            // that has one.
            return owner.empty() ? "none" : owner;
        };
        for (const auto& [value, members] : grouped(rows(), property.fields))
            for (const JsonValue* row : members) {
                const JsonValue& first = *members.front();
                // Sharing is allowed for the same owner, for a row whose `except` field is true,
                // and for two events of which one ends before the other starts. Both orders are
                // tried, since the rows need not be sorted by date.
                if (ownerOf(*row) == ownerOf(first) || (*row)[property.except].toBool() || endsBefore(*row, first) ||
                    endsBefore(first, *row))
                    continue;
                complain(*row, "the{0} goes with the {1} {2} and with {3}", value, property.owner, ownerOf(first),
                         ownerOf(*row));
            }
    }

    void checkLookUp(const LookUp& lookUp) {
        // If the other table is not there, nothing is reported, instead of a fault for every row.
        if (rowsOf(lookUp.in).isNull()) return;
        const auto known = grouped(rowsOf(lookUp.in), lookUp.fields);
        // Both sides are keyed by grouped() with the same fields, so equal values give equal
        // texts. Each row without a match is reported, not just one per group.
        for (const auto& [values, members] : grouped(rows(), lookUp.fields))
            for (const JsonValue* row : members)
                if (!known.contains(values) && (lookUp.when.empty() || !referenceIn((*row)[lookUp.when]).empty()))
                    complain(*row, "{0} has no row with the{1}", lookUp.in, values);
    }

    void checkLink(const Link& link) {
        for (const auto& [group, members] : grouped(rows(), link.group))
            for (const JsonValue* row : members)
                for (const JsonValue& other : (*row)[link.others].items())
                    if (other.toWhole() != 0 && !std::ranges::count(members, other.toWhole(), [&](const auto* one) {
                            return (*one)[link.number].toWhole();
                        }))
                        complain(*row, "{0} names {1}, which no {2} is in{3}", link.others, other.toWhole(),
                                 link.number, group);
    }

    // Sorts each group by number and walks through it, expecting each row to be one above the
    // last. Rows may therefore stand in any order in the file.
    void checkSeries(const Series& series) {
        for (auto& [group, members] : grouped(rows(), series.group)) {
            const auto numberOf = [&](const JsonValue* row) { return (*row)[series.number].toWhole(); };
            // Stable, so of two rows with the same number the later one in the file is reported.
            std::ranges::stable_sort(members, {}, numberOf);
            // With `first` at 0 the lowest number found is the start, so grades 3, 4, 5 pass as
            // well as 1, 2, 3.
            int64_t next = series.first == 0 ? numberOf(members.front()) : series.first;
            const JsonValue* before = nullptr;
            for (const JsonValue* row : members) {
                const int64_t found = numberOf(row);
                // For 1, 2, 4, 5 only the 4 is reported, as 3 was expected; counting goes on from
                // 4, so 5 passes. For 1, 2, 2, 3 only the second 2 is.
                if (found != next)
                    complain(*row, "{0} is {1} where {2} should follow{3}", series.number, found, next,
                             group.empty() ? "" : ", in" + group);
                else if (before) {
                    // Reached only if the numbers follow on, because across a gap the row before
                    // is not the true neighbour. The first row's `previous` field is not compared
                    // with anything.
                    checkNeighbour(*row, series.previous, *before);
                    checkNeighbour(*before, series.next, *row);
                }
                before = row;
                next = found + 1;
            }
            // The last row has no successor and is compared with an empty value, so a `next` field
            // that still names a row is reported. `before` is set here because no group is empty.
            checkNeighbour(*before, series.next, {});
        }
    }

    // Expects `field` of the row to hold the neighbour's Id. An empty field name makes the call do
    // nothing, which lets checkSeries call it for every series.
    void checkNeighbour(const JsonValue& row, std::string_view field, const JsonValue& neighbour) {
        const int64_t found = row[field].toWhole(), expected = neighbour["Id"].toWhole();
        if (!field.empty() && found != expected) complain(row, "{0} is {1}, not {2}", field, found, expected);
    }

    // Adds up what the other table gives to each Id, then compares that with the highest number
    // wanted. A world with five stages of three conditions each gives 15, so a goal of 15 passes
    // and 16 is reported.
    void checkGoal(const Goal& goal) {
        std::map<int64_t, int64_t> given;
        for (const JsonValue& row : rowsOf(goal.from).items())
            given[row[goal.group].toWhole()] +=
                goal.list.empty() ? 1 : std::ranges::count_if(row[goal.list].items(), [](const JsonValue& item) {
                    return item.toWhole() != 0;
                });
        for (const JsonValue& row : rows().items()) {
            int64_t wanted = row[goal.wanted].toWhole();
            // The goal may be a single number or a list of steps; the largest step decides, since
            // smaller ones are reached on the way.
            for (const JsonValue& step : row[goal.wanted].items()) wanted = std::max(wanted, step.toWhole());
            // An Id that no row gave anything to is added with 0 by the map, so any goal above 0
            // is then reported.
            if (const int64_t most = given[row["Id"].toWhole()]; wanted > most)
                complain(row, "{0} wants {1}, and {2} gives {3}", goal.wanted, wanted, goal.from, most);
        }
    }

    const JsonValue& rows() const { return m_file->json["array"]; }

    const JsonValue& rowsOf(std::string_view table) const {
        // Static because the function returns a reference, which must stay valid after the call
        // when the table is not found.
        static const JsonValue none;
        const auto file = std::ranges::find(m_files, table, [](const CheckedFile& one) { return one.content.name(); });
        return file == m_files.end() ? none : file->json["array"];
    }

    template <class... Values>
    void complain(const JsonValue& row, std::string_view why, const Values&... values) {
        m_faults.push_back({m_file->content.file, format("line {0}", row.line), format(why, values...)});
    }

    const std::vector<CheckedFile>& m_files;
    engine::ContentFaults& m_faults;
    const CheckedFile* m_file = nullptr;
};

}  // namespace

// The checker lives for this one call. Faults already in the list are kept.
void checkGroups(const std::vector<CheckedFile>& files, engine::ContentFaults& faults) {
    GroupChecker(files, faults).run();
}

}  // namespace zorvane
