/*
 * Turns the texts in which an item stores its options, skills and node map into sub stats, and
 * these into the stats it lends to its wearer. A conversion first reads the table row, then the
 * options, which empty the list of sub stats, and then adds the open nodes of a ring on top.
 * UpdateData() only marks the sums as stale; GetStatGroup() builds them again at the next request.
 * The wearer is looked up by its number in the account and has to be told separately, through
 * UpdateDataUCData().
 */
#include "game/account/models/user_equipment_info_data.h"

#include <algorithm>

#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "engine/base/random.h"
#include "engine/base/text.h"
#include "game/account/models/battle_records.h"
#include "game/account/models/user_character_info.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/app/zorvane_data_storage.h"
#include "game/net/protocol/game_common.h"
#include "game/tables/settings_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

using engine::parseNumber;

namespace {

using Pieces = std::vector<std::string>;

Pieces pieces(std::string_view text) { return engine::split(engine::trimmed(text), ","); }

struct Option {
    Row<JEquipOptionData> row;
    float base = 0;
    std::optional<int> step;

    float value() const {
        // The step counts from 1, and its entry is the whole addition, not one to be summed with
        // those before it. With base 2.5 and additions 0.5 and 1.25, step 2 gives 3.75; step 0,
        // step 3 or no step gives 2.5.
        const std::vector<float>& added = row->ReinforceAddValue;
        return step && *step >= 1 && *step <= static_cast<int>(added.size()) ? base + added[*step - 1] : base;
    }
};

// The options of an item; what cannot be read is left out.
std::vector<Option> optionsOf(const UserItemData& item) {
    const Pieces ids = pieces(item.equipOptionId);
    const Pieces bases = pieces(item.equipOptionBaseValue);
    const Pieces steps = pieces(item.equipOptionReinforceValue);
    std::vector<Option> options;
    // The lists belong together by position, so if their lengths differ no entry can be matched
    // and the item gets no options.
    if (ids.size() != bases.size() || ids.size() != steps.size()) return options;
    for (size_t i = 0; i < ids.size(); ++i) {
        const auto id = parseNumber<int>(ids[i]);
        const auto base = parseNumber<float>(bases[i]);
        // A bad id or base value drops just this entry. A bad step does not: the option stays at
        // its base value, though readOptions() then keeps it from being shown.
        if (!id || !base) continue;
        if (Row<JEquipOptionData> row = tables().GetEquipOptionData(*id))
            options.push_back({std::move(row), *base, parseNumber<int>(steps[i])});
    }
    return options;
}

// Cuts the decimal text, because 2.3 has no exact float.
float cutToTwoDecimals(float value) {
    std::string text = engine::toText(value);
    // Keeps the point and two digits, without rounding: 1.239 becomes 1.23. A shorter text such as
    // 2.3 stays whole, because resize would otherwise pad it.
    if (const size_t point = text.find('.'); point != text.npos) text.resize(std::min(text.size(), point + 3));
    return parseNumber<float>(text).value_or(value);
}

UserEquipmentInfoData::StatInfo shownStat(const std::string& statName, float value) {
    UserEquipmentInfoData::StatInfo shown{.Label = GetUIText(statName), .Value = value};
    engine::parseEnum(statName, shown.eType);
    return shown;
}

}  // namespace

std::string UserEquipmentInfoData::cStatInfo::name() const {
    return engine::format("[{0}]->[{1}][{2}]", engine::enumName(m_Type), m_Value, m_OptionGrade);
}

void UserEquipmentInfoData::StatInfo::UdpateMainStat(int equipId, int level) {
    // An id without a table row leaves the stat as it was. getMainStat() is given the level less
    // one, so level 1 asks for 0.
    const ItemEquipInfo item(tables().GetItemEquipData(equipId));
    if (item.row()) *this = shownStat(item.row()->MainStatType, item.getMainStat(level - 1));
}

// An unreadable id is looked up as 0, and an id without a row changes nothing. An unreadable value
// is shown as 0.
void UserEquipmentInfoData::StatInfo::UpdateOptionStat(std::string_view optionId, std::string_view value) {
    if (const auto row = tables().GetEquipOptionData(parseNumber<int>(optionId).value_or(0)))
        *this = shownStat(row->StatType, cutToTwoDecimals(parseNumber<float>(value).value_or(0)));
}

std::string UserEquipmentInfoData::name() const {
    return engine::format("[{0}]({1})[{2}_{3}]", Sn, ItemId, Group, Grade);
}

void UserEquipmentInfoData::ConvertUserEquipmentItemInfoData(const UserEquipItem& record) {
    Sn = record.sn;
    ItemId = record.itemId;
    level = record.level;
    exp = record.exp;
    reinforceValue = record.reinforceValue;
    m_EquipUserCharacterSn = record.equipCharacterSn;
    IsLock = record.isLock;
    equipOptionId = record.equipOptionId;
    equipOptionBaseValue = record.optionBaseValue;
    equipOptionReinforceValue = record.optionReinforceValue;
    nodeMap = record.nodeMap;
    presetCount = record.preSetCount;
    // The order matters: readNodes() needs the part that readRow() finds, and readOptions() clears
    // the sub stats, so nodes added before it would be lost.
    readRow();
    readOptions();
    readNodes();
    UpdateData();
}

void UserEquipmentInfoData::ConvertUserEquipmentItemInfoData(const UserItemData& item) {
    // Copies only the UserItemData part. The wearer's number is not in it and keeps its value,
    // which is 0 in a new object.
    static_cast<UserItemData&>(*this) = item;
    readRow();
    // Stat texts in the older form take precedence. Both readers clear the same list, so the two
    // forms are not added together.
    item.OptionType.empty() ? readOptions() : readOldOptions();
    readSkills();
    readNodes();
    UpdateData();
}

// Goes through the record, which has no room for the older stat and skill texts, so those are not
// taken over. The wearer is the one this object already has, not the other item's.
void UserEquipmentInfoData::ConvertUserEquipmentItemInfoData_Relay(const UserItemData& item) {
    ConvertUserEquipmentItemInfoData(UserEquipItem{
        item.Sn, item.ItemId, item.level, item.exp, item.reinforceValue, m_EquipUserCharacterSn, item.IsLock,
        item.equipOptionId, item.equipOptionBaseValue, item.equipOptionReinforceValue, item.nodeMap, item.presetCount});
}

// Unlike the two methods below, it does not mark the sums as stale, so GetStatGroup() may still
// give the old ones until UpdateData() is called.
void UserEquipmentInfoData::ConvertEquipStat(std::string_view optionIds, std::string_view baseValues,
                                             std::string_view steps) {
    equipOptionId = engine::trimmed(optionIds);
    equipOptionBaseValue = engine::trimmed(baseValues);
    equipOptionReinforceValue = engine::trimmed(steps);
    readOptions();
}

void UserEquipmentInfoData::ConvertEquipOption_SubStat(std::string_view stats, std::string_view values,
                                                       std::string_view grades) {
    OptionType = engine::trimmed(stats);
    OptionValue = engine::trimmed(values);
    OptionGrade = engine::trimmed(grades);
    readOldOptions();
    // The item has to be marked before the wearer is updated, or a wearer that asks for
    // GetStatGroup() would get the old sums.
    UpdateData();
    UpdateDataUCData();
}

void UserEquipmentInfoData::ConvertEquipOption_SkillStat(std::string_view skillIds, std::string_view values) {
    Skill = engine::trimmed(skillIds);
    SkillValue = engine::trimmed(values);
    readSkills();
    UpdateData();
    UpdateDataUCData();
}

void UserEquipmentInfoData::UpdateEquipTable(int equipId) {
    _ItemEquipInfo = ItemEquipInfo(tables().GetItemEquipData(equipId));
}

void UserEquipmentInfoData::readRow() {
    UpdateEquipTable(ItemId);
    // Without a table row the grade and part keep their earlier values, and the conversion goes on
    // with them.
    if (!TABLE().row()) {
        engine::logWarning("(E> m_refJItemEquipTablData == null : " + std::to_string(ItemId));
        return;
    }
    Grade = TABLE().row()->Grade;
    currentParts = TABLE().PART_TYPE();
}

void UserEquipmentInfoData::readOptions() {
    m_DicSubStat_New.clear();
    m_shownOptions.clear();
    eCharacterStat stat;
    for (const Option& option : optionsOf(*this)) {
        // Assigns, so of two options for the same stat the later one counts: 2 and then 3 gives 3.
        // Only nodes add to what is there.
        if (engine::parseEnum(option.row->StatType, stat)) subStat(stat) = {stat, option.value()};
        // An option is shown only with a readable step and a base above 0, whether or not its stat
        // name is known.
        if (option.step && option.base > 0) m_shownOptions.emplace_back(option.row, option.value());
    }
}

// Here the stats are given by number instead of through the option table. The shortest list sets
// the count, so two stats with one value give one entry. The shown options stay empty, and with
// them STAT_OPTION().
void UserEquipmentInfoData::readOldOptions() {
    m_DicSubStat_New.clear();
    m_shownOptions.clear();
    const Pieces stats = pieces(OptionType), values = pieces(OptionValue), grades = pieces(OptionGrade);
    for (size_t i = 0; i < std::min({stats.size(), values.size(), grades.size()}); ++i) {
        const auto stat = parseNumber<int>(stats[i]);
        const auto value = parseNumber<float>(values[i]);
        if (stat && value)
            subStat(eCharacterStat(*stat)) = {eCharacterStat(*stat), *value, parseNumber<int>(grades[i]).value_or(0)};
    }
}

void UserEquipmentInfoData::readSkills() {
    m_DicSkill.clear();
    const Pieces ids = pieces(Skill), values = pieces(SkillValue);
    for (size_t i = 0; i < std::min(ids.size(), values.size()); ++i)
        if (const auto id = parseNumber<int>(ids[i])) {
            // A skill that the storage does not know is logged and left out. Values are read as
            // whole numbers, with 0 for an unreadable one.
            if (ZorvaneDataStorage::Instance()->GetSkillData(*id))
                m_DicSkill[*id] = static_cast<float>(parseNumber<int>(values[i]).value_or(0));
            else
                engine::logError("Error SkillTable Data -> " + ids[i]);
        }
}

void UserEquipmentInfoData::readNodes() {
    if (currentParts != PARTS::RING || nodeMap.empty()) return;
    auto flags = GameCommon::FromBase64String(nodeMap);
    // The flags from before stay in place when the text cannot be decoded, and no node stats are
    // added.
    if (!flags) return engine::logWarning("Equip " + name() + " has no readable node map: " + nodeMap);
    m_listNodeChoice = *std::move(flags);
    addOpenNodes();
}

// Flag and node match by their position in the list for the item's node type; the shorter one sets
// the limit. The stats are added to those present, so a second call without readOptions() in
// between would count each open node twice.
void UserEquipmentInfoData::addOpenNodes() {
    const Rows<JEquipNodeMapData> nodes = tables().GetEquipNodeMapDataList(TABLE().NODE_TYPE());
    for (size_t i = 0; i < std::min(nodes.size(), m_listNodeChoice.size()); ++i)
        if (m_listNodeChoice[i]) AddNodeStat(*nodes[i]);
}

void UserEquipmentInfoData::AddNodeStat(const JEquipNodeMapData& node) {
    eCharacterStat stat;
    // subStat() starts a missing stat at 0, so a node can bring a stat that no option gives. An
    // option of 5 and a node of 2 make 7.
    if (engine::parseEnum(node.StatName, stat)) subStat(stat).m_Value += node.StatValue;
}

// Finds or appends, which keeps the list at one entry for each stat. Appending can move the
// entries, so the reference should be used at once.
UserEquipmentInfoData::cStatInfo& UserEquipmentInfoData::subStat(eCharacterStat stat) {
    const auto held = std::ranges::find(m_DicSubStat_New, stat, &cStatInfo::m_Type);
    return held != m_DicSubStat_New.end() ? *held : m_DicSubStat_New.emplace_back(stat);
}

const UserEquipmentInfoData::cStatInfo* UserEquipmentInfoData::GetSubStat(eCharacterStat stat) const {
    const auto held = std::ranges::find(m_DicSubStat_New, stat, &cStatInfo::m_Type);
    return held != m_DicSubStat_New.end() ? &*held : nullptr;
}

// Hands over the stat and skill texts of the older form; the option ids, base values and steps are
// not passed on.
std::shared_ptr<BattleItemData> UserEquipmentInfoData::ConvertBattleItemData() const {
    return std::make_shared<BattleItemData>(BattleItemData{.Sn = Sn,
                                                           .ItemId = ItemId,
                                                           .Type = Type,
                                                           .Count = 1,
                                                           .Enchant = reinforceValue,
                                                           .OptionType = OptionType,
                                                           .OptionValue = OptionValue,
                                                           .OptionGrade = OptionGrade,
                                                           .Skill = Skill,
                                                           .SkillValue = SkillValue});
}

void UserEquipmentInfoData::UpdateSubStatData() {
    readOptions();
    // readOptions() has just dropped the node stats as well, so they are added again, from the
    // flags in memory and not from the node map's text.
    if (currentParts == PARTS::RING) addOpenNodes();
}

const StatGroupPtr& UserEquipmentInfoData::GetStatGroup() {
    // Sets the flag and tests its former value in one step, so the sums are built once after each
    // UpdateData(), however often they are asked for.
    if (!std::exchange(m_isStatDataCurrent, true)) UpdateStatData();
    return statData.curStat;
}

void UserEquipmentInfoData::UpdateStatData() {
    // The names contain the item's serial number, so item 42 always uses 42_MainStat and
    // 42_SubStat. A rebuild thus addresses its own groups from last time, and makes new ones in
    // their place.
    const auto replace = [&](const std::string& codeName) {
        statData.SubStat(codeName);
        return std::make_shared<ZVInGameCharacterStatGroupSturct>(codeName, eCharacterStatGroupType::Item);
    };
    const StatGroupPtr main = replace(std::to_string(Sn) + "_MainStat");
    eCharacterStat stat;
    // Without a row or a known stat name the main group is still added, just empty.
    if (const auto& row = TABLE().row(); row && engine::parseEnum(row->MainStatType, stat))
        main->AddStat(stat, atLevel(row->MainStat, level), 0);
    statData.AddStat(main, true);
    const StatGroupPtr sub = replace(std::to_string(Sn) + "_SubStat");
    for (const cStatInfo& one : m_DicSubStat_New) sub->AddStat(one.m_Type, one.m_Value, 0);
    statData.AddStat(sub, true);
    statData.UpdateCurrentStat();
}

void UserEquipmentInfoData::UpdateDataUCData() {
    if (const UserCharacterPtr wearer = GetEquipmentCharracterData()) wearer->UpdateData();
}

UserEquipmentInfoData::StatInfo UserEquipmentInfoData::STAT_MAIN() const {
    StatInfo shown;
    shown.UdpateMainStat(TABLE().ID(), level);
    return shown;
}

std::vector<UserEquipmentInfoData::StatInfo> UserEquipmentInfoData::STAT_OPTION() const {
    std::vector<StatInfo> shown;
    // The values are cut only here, for display; the sums in GetStatGroup() use them uncut.
    for (const auto& [row, value] : m_shownOptions) shown.push_back(shownStat(row->StatType, cutToTwoDecimals(value)));
    return shown;
}

// The row number joins rarity, grade and the following level: rarity 3, grade 2 and level 10 give
// 3211. The level plus one has to stay below 100, or it would run into the next grade. The item
// must have its table row.
Row<JEquipExpData> UserEquipmentInfoData::expRow(int inLevel) const {
    const JItem_EquipData& row = *TABLE().row();
    return tables().GetEquipExpData(row.Rarity * 1000 + row.Grade * 100 + inLevel + 1);
}

int UserEquipmentInfoData::GetRequireExp(int inLevel) const { return expRow(inLevel)->RequireExp; }

// Takes the need of each level below the current one off the total. At level 3 with a total of
// 300, and 100 and 150 needed for levels 1 and 2, 50 remain. A missing row ends the subtraction
// early.
int UserEquipmentInfoData::GetCurrentExp(int totalExp) const {
    for (int below = 1; below < level; ++below) {
        const Row<JEquipExpData> step = expRow(below);
        if (!step) break;
        totalExp -= step->RequireExp;
    }
    return totalExp;
}

Row<JEquipReinforceData> UserEquipmentInfoData::GetReinforceData() const {
    return tables().GetEquipReinforceData(TABLE().row()->Rarity, TABLE().row()->Grade, reinforceValue);
}

bool UserEquipmentInfoData::IsLevelMax() const { return level == tables().GetGlobalData()->EquipMaxLevel; }
bool UserEquipmentInfoData::isReinforceMax() const {
    return reinforceValue == tables().GetGlobalData()->EquipMaxReinforce;
}

// Checks no upper limit and leaves the wearer alone, so a caller with a worn item has to call
// UpdateDataUCData() as well.
void UserEquipmentInfoData::SetEnchant(int reinforcement) {
    reinforceValue = reinforcement;
    UpdateData();
}

void UserEquipmentInfoData::AddOptionSubStat(int count) {
    // The end is one past CoolTime, so it can also stand for no free stat.
    constexpr int first = static_cast<int>(eCharacterStat::MissProb),
                  end = static_cast<int>(eCharacterStat::CoolTime) + 1;
    for (int i = 0; i < count; ++i) {
        int stat = engine::globalRandom().whole(first, end);
        // If the drawn stat is taken, the first free one from the start of the range is used
        // instead. Once all are taken, the loop stops with fewer than the wished count. The new
        // stats go into the list only, not the texts, so the next reading of the options drops
        // them.
        if (GetSubStat(eCharacterStat(stat)))
            for (stat = first; stat < end && GetSubStat(eCharacterStat(stat));) ++stat;
        if (stat == end) break;
        subStat(eCharacterStat(stat)) = {eCharacterStat(stat), engine::globalRandom().between(0, 100), 1};
    }
    UpdateData();
    UpdateDataUCData();
}

UserEquipments UserEquipmentInfoData::GetSortList(UserEquipments items, eEquipItemSortType by) {
    std::ranges::stable_sort(items, std::greater(), [&](const UserEquipmentPtr& item) {
        switch (by) {
            case eEquipItemSortType::Grade:
                return item->Grade;
            case eEquipItemSortType::Group:
                return item->Group;
            case eEquipItemSortType::Enchant:
                return item->reinforceValue;
            // The other orders give every item the same key, and the stable sort then returns the
            // list unchanged.
            default:
                return 0;
        }
    });
    return items;
}

// Changes the item's side only; the character's stats are not updated here. Negative numbers count
// as worn by nobody, like 0.
void UserEquipmentInfoData::SetEquipmentCharracterData(int64_t characterSn) {
    IsEquip = characterSn > 0;
    m_EquipUserCharacterSn = characterSn;
}

UserCharacterPtr UserEquipmentInfoData::GetEquipmentCharracterData() const {
    return account().userData.GetUserCharacter(m_EquipUserCharacterSn);
}

const std::vector<bool>& UserEquipmentInfoData::ListNodeState() {
    // An item whose node map was never read gets its flags here, all closed. That is why this
    // method and GetNodeSelect() are not const.
    if (m_listNodeChoice.empty()) m_listNodeChoice.resize(tables().GetEquipNodeMapDataList(TABLE().NODE_TYPE()).size());
    return m_listNodeChoice;
}

int UserEquipmentInfoData::NodeMapCount() const { return static_cast<int>(std::ranges::count(m_listNodeChoice, true)); }

bool UserEquipmentInfoData::GetNodeSelect(int index) {
    // ListNodeState() has to run before the flag is read, as it may first create the list. An
    // index out of range counts as closed.
    return index >= 0 && index < static_cast<int>(ListNodeState().size()) && m_listNodeChoice[index];
}

void UserEquipmentInfoData::AddNodeChioce(int nodeId) {
    const Row<JEquipNodeMapData> node = tables().GetEquipNodeMapData(nodeId);
    // Nodes are numbered from 1 in the table and from 0 in the flags, so number 3 is flag 2. The
    // return for an open node keeps its stat from being added twice.
    const int index = node->Num - 1;
    if (index < 0 || index >= static_cast<int>(ListNodeState().size()) || m_listNodeChoice[index]) return;
    m_listNodeChoice[index] = true;
    nodeMap = GameCommon::ToBase64String(m_listNodeChoice);  // copies are made from it
    AddNodeStat(*node);
}

Row<JEquipNodeInfoData> UserEquipmentInfoData::GetNodeInfo() const {
    const Row<JEquipNodeInfoData> info = tables().GetEquipNodeInfoData(TABLE().NODE_TYPE());
    if (!info) engine::logWarning("Equip ID : " + std::to_string(ItemId) + " JEquipNodeInfoData Data Not found");
    return info;
}

}  // namespace zorvane
