#include "game/tables/check_tables.h"

#include <map>
#include <unordered_set>

#include "engine/base/format.h"
#include "engine/base/text.h"
#include "game/tables/member_names.h"
#include "game/tables/table.h"

namespace zorvane {

namespace {

using engine::ContentFaults;
using engine::format;
using engine::JsonValue;

// A field of any table whose name ends so, numbers behind it aside, names rows of the tables: by their key, or by the
// column told. "*" stands for the rest of a table's name. The first entry that fits holds.
struct Reference {
    std::string_view field, tables, column = {};
    std::string_view exceptIn = {};  // a table in which the field means something else
};
constexpr Reference kReferences[] = {
    {"TextId", "JLocalize_*"},
    {"NameId", "JLocalize_*"},
    {"DescriptionId", "JLocalize_*"},
    {"DescripionId", "JLocalize_*"},
    {"DescId", "JLocalize_*"},
    {"MissionName", "JLocalize_*"},
    {"DiscriptionId", "JLocalize_*"},
    {"Desc", "JLocalize_*"},
    {"Text", "JLocalize_*"},
    {"TeamName", "JLocalize_*"},
    {"ShopName", "JLocalize_*"},
    {"PackageName", "JLocalize_*"},
    {"PackageBuffName", "JLocalize_*"},
    {"MissionTypeName", "JLocalize_*"},
    {"TierName", "JLocalize_*"},
    {"StadiumName", "JLocalize_*"},
    {"TitleName", "JLocalize_*"},
    {"ItemName", "JLocalize_*"},
    {"LeagueName", "JLocalize_*"},
    {"LeagueEntryCondition", "JLocalize_*"},
    {"CategoryName", "JLocalize_*"},
    {"RequestName", "JLocalize_*"},
    {"ClientName", "JLocalize_*"},
    {"ChapterCharacterName", "JLocalize_*"},
    {"PostTitle", "JLocalize_*"},
    {"MileageMsg", "JLocalize_*"},
    {"UnitString", "JLocalize_*"},
    {"HistoryLogMessage", "JLocalize_*"},
    {"TeamId", "JTeamMark"},
    {"TeamMark", "JTeamMark"},
    {"StartCharacter", "JCharacter"},
    {"CollectionSlot", "JCharacter"},
    {"CharId", "JCharacter"},
    {"CharItemId", "JCharacter"},
    {"PersonId", "J*", "CharPersonId"},
    {"DoubleShotChar", "J*", "CharPersonId"},
    {"SkillGroupId", "JSkill_*", "SkillGroupId"},
    {"SkillGorupId", "JSkill_*", "SkillGroupId"},
    {"ActiveSkillIdList", "JSkill_*"},
    {"TargetId", "JTarget"},
    {"TargetSetId", "JTarget"},
    {"AIGroupId", "JAi", "AIGroupId"},
    {"EnemyId", "JEnemy"},
    {"EnemyIdList", "JEnemy"},
    {"EnemyList", "JEnemy"},
    {"BlockSpawnId", "JBlockSpawn"},
    {"SubItemId", "JItem_Sub"},
    {"SubtemId", "JItem_Sub"},
    {"EquipItemId", "JItem_Equip"},
    {"NeedEquipItem", "JItem_Equip"},
    {"ResultEquipmentId", "JItem_Equip"},
    {"RandomOptionGroup", "JEquipOption", "OptionGroupId"},
    {"NodeType", "JEquipNodeInfo", "NodeType"},
    {"GoodsId", "JGoods"},
    {"AdMobRewardId", "JItem_Sub"},
    {"RewardId", "JReward"},
    {"StadiumId", "JStadium"},
    {"WorldId", "JStoryWorld", {}, "JRelayGameStage"},
    {"StarclearConditionId", "JStarclearCondition"},
    {"StoryPrologue", "JStoryModeDialog", "StageDialogGroupId"},
    {"StoryEpilogue", "JStoryModeDialog", "StageDialogGroupId"},
    {"Bgm", "JBgm"},
    {"BgmId", "JBgm"},
    {"OpenContentsId", "JOpenContents"},
    {"GameTipGroupId", "JGameTipGroup"},
    {"BillingKey", "JBillingKey"},
    {"ShopPackageId", "JShopPackage"},
};

// Ids whose meaning depends on the ProductType beside them.
constexpr std::pair<std::string_view, std::string_view> kProducts[] = {
    {"RewardProductType", "RewardItemId"},
    {"BuyProductType", "BuyItemId"},
    {"ProductType", "ItemRewardId"},
    {"StarRewardProductType", "StarRewardId"},
    {"SellProductType", "SellId"},
    {"SweepRewardProductType", "SweepRewardId"},
    {"NormalRewardProductType", "NormalRewardItemId"},
    {"HighRewardProductType", "HighRewardItemId"},
};
constexpr std::string_view kProductTables[] = {"",           "JGoods",       "JItem_Equip",    "JItem_Sub",
                                               "JCharacter", "JPackageBuff", "JItem_AwayGame", ""};

// Nothing reads these, or only as a part of all texts.
constexpr std::string_view kMayBeEmpty[] = {"JAnimationEffect",      "JCommodity_TopBar", "JLocalize_Common",
                                            "JLocalize_RewardGroup", "JRaidBossAiIcon",   "JRelayGameChapter",
                                            "JRelayGameReward"};

bool fits(std::string_view name, std::string_view pattern) {
    if (!pattern.ends_with('*')) return name == pattern;
    pattern.remove_suffix(1);
    return engine::equalIgnoringCase(name.substr(0, pattern.size()), pattern);
}

bool hasType(const JsonValue& value, const engine::Type& type) {
    switch (type.kind) {
        case engine::Kind::Bool:
            return value.isBool();
        case engine::Kind::Int32:
            return value.isWhole();
        case engine::Kind::Float:
            return value.isNumber();
        case engine::Kind::Text:
            return value.isText();
        case engine::Kind::List:
            return value.isArray() && std::ranges::all_of(value.items(), [&](const JsonValue& item) {
                       return hasType(item, *type.element);
                   });
        default:
            return false;
    }
}

// "" for what stands for nothing: 0 and below, an empty text and "None".
std::string referenceIn(const JsonValue& value) {
    if (value.isWhole()) return value.toWhole() > 0 ? std::to_string(value.toWhole()) : "";
    const std::string& text = value.toText();
    return engine::equalIgnoringCase(text, "none") ? "" : text;
}

// Of a value or of each in a list.
template <class Look>
void forEach(const JsonValue& value, Look look) {
    if (!value.isArray()) return look(value);
    for (const JsonValue& item : value.items()) look(item);
}

class TableChecker {
public:
    TableChecker(const std::vector<engine::CheckedFile>& files, ContentFaults& faults) : m_faults(faults) {
        for (const engine::CheckedFile& file : files)
            if (file.content.area == "tables") m_files.emplace(file.content.name(), &file);
    }

    void run() {
        if (m_files.empty()) return;
        for (int i = 0; i < static_cast<int>(TABLEDATA::MAX); ++i) {
            const TableInfo& info = tableInfo(static_cast<TABLEDATA>(i));
            const auto file = m_files.find(info.name);
            if (file == m_files.end())
                m_faults.push_back({m_files.begin()->second->content.file, "",
                                    format("there is no table {0} beside this one", info.name)});
            else
                checkTable(info, *file->second);
        }
    }

private:
    void checkTable(const TableInfo& info, const engine::CheckedFile& file) {
        m_table = info.name;
        m_file = &file.content.file;
        // The skills of all tables are found by one number.
        std::unordered_set<std::string> own;
        std::unordered_set<std::string>& keys = fits(info.name, "JSkill_*") ? m_skills : own;
        for (const JsonValue& row : file.json["array"].items()) {
            const std::string key = referenceIn(row[info.key]);
            m_row = format(key.empty() ? "line {0}" : "line {0}, {1}", row.line, key);
            if (!key.empty() && !keys.insert(key).second) complain("the key is there twice");
            for (const auto& [name, value] : row.members()) {
                if (const engine::Field* field = info.record().field(name); !field)
                    complain("there is no field {0}", name);
                else if (!hasType(value, *field->type))
                    complain("{0} has a value of the wrong type", name);
                else
                    checkValue(row, name, value);
            }
        }
    }

    void checkValue(const JsonValue& row, std::string_view name, const JsonValue& value) {
        if (const engine::EnumList* names = memberNamesOf(name))
            return forEach(value, [&](const JsonValue& item) { checkName(name, item.toText(), *names); });
        const size_t end = name.find_last_not_of("0123456789") + 1;
        const std::string_view stem = name.substr(0, end), number = name.substr(end);
        for (const auto& [type, id] : kProducts)
            if (stem == id) return checkProducts(row[std::string(type).append(number)], name, value);
        for (const Reference& reference : kReferences)
            if (stem.ends_with(reference.field) && m_table != reference.exceptIn)
                return forEach(value, [&](const JsonValue& item) { checkReference(name, item, reference); });
    }

    void checkName(std::string_view name, const std::string& text, const engine::EnumList& names) {
        int member = 0;
        if (!names.parse(text, member)) complain("{0} names no member of {1}: \"{2}\"", name, names.name, text);
    }

    void checkProducts(const JsonValue& types, std::string_view name, const JsonValue& ids) {
        size_t at = 0;
        forEach(ids, [&](const JsonValue& id) {
            const int64_t type = (types.isArray() ? types[at++] : types).toWhole();
            if (type < 0 || type >= std::ssize(kProductTables))
                complain("{0} has the unknown product type {1}", name, type);
            else if (!kProductTables[type].empty())
                checkReference(name, id, {"", kProductTables[type]});
        });
    }

    void checkReference(std::string_view name, const JsonValue& value, const Reference& reference) {
        const std::string to = referenceIn(value);
        if (!to.empty() && !valuesOf(reference.tables, reference.column).contains(to))
            complain("{0} names {1}, which {2} does not have", name, to, reference.tables);
    }

    const std::unordered_set<std::string>& valuesOf(std::string_view tables, std::string_view column) {
        const auto [found, added] = m_values.try_emplace({tables, column});
        if (!added) return found->second;
        for (int i = 0; i < static_cast<int>(TABLEDATA::MAX); ++i) {
            const TableInfo& info = tableInfo(static_cast<TABLEDATA>(i));
            const auto file = m_files.find(info.name);
            if (file == m_files.end() || !fits(info.name, tables)) continue;
            for (const JsonValue& row : file->second->json["array"].items())
                found->second.insert(referenceIn(row[column.empty() ? info.key : column]));
        }
        return found->second;
    }

    template <class... Values>
    void complain(std::string_view why, const Values&... values) {
        m_faults.push_back({*m_file, m_row, format(why, values...)});
    }

    std::map<std::string_view, const engine::CheckedFile*> m_files;
    std::map<std::pair<std::string_view, std::string_view>, std::unordered_set<std::string>> m_values;
    std::unordered_set<std::string> m_skills;
    ContentFaults& m_faults;
    std::string_view m_table;
    const std::string* m_file = nullptr;
    std::string m_row;
};

}  // namespace

void checkTablesHaveRows(const std::vector<engine::CheckedFile>& files, ContentFaults& faults) {
    for (const engine::CheckedFile& file : files) {
        const JsonValue& rows = file.json["array"];
        if (file.content.area == "tables" && rows.isArray() && rows.items().empty() &&
            std::ranges::find(kMayBeEmpty, file.content.name()) == std::end(kMayBeEmpty))
            faults.push_back({file.content.file, "", "the game reads this table, and it has no rows"});
    }
}

void checkTables(const std::vector<engine::CheckedFile>& files, ContentFaults& faults) {
    TableChecker(files, faults).run();
}

}  // namespace zorvane
