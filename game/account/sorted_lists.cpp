/*
 * Sorts, filters and groups owned characters and equipment. Sorting turns a kind into a chain of
 * keys, computes them for each entry and sorts once by all of them. Filtering narrows the list one
 * flag group after another and can reorder it, so a caller that wants both should filter first and
 * sort afterwards. The resulting lists share their characters and items with the source through
 * pointers; only the choice and the order are new. Entries must not be null, since keys and flags
 * are read straight through the pointers.
 */
#include "game/account/sorted_lists.h"

#include <algorithm>
#include <array>

#include "engine/base/lists.h"
#include "game/account/models/user_character_info.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"

namespace zorvane {

namespace {

enum Direction { HighFirst, LowFirst };

// One step of an ordering: the value to compare and which end of it comes first. The value is a
// plain function pointer, so a key function cannot capture anything.
template <class T>
struct SortKey {
    int64_t (*value)(T&);
    Direction direction = HighFirst;
};
template <class T>
using SortChain = std::vector<SortKey<T>>;

// Later keys decide between those that are equal in the earlier ones. Each value is computed once.
template <class T>
std::vector<std::shared_ptr<T>> sorted(const std::vector<std::shared_ptr<T>>& list, const SortChain<T>& chain) {
    struct Entry {
        // Seven is the length of the longest chain, the one for ACQUIRE; a longer chain would
        // write past the end. Places that a chain does not use stay 0 in every entry and so decide
        // nothing.
        std::array<int64_t, 7> keys{};
        std::shared_ptr<T> one;
    };
    std::vector<Entry> entries;
    for (const auto& one : list) {
        Entry& entry = entries.emplace_back();
        // The sort below is ascending, so values that should come highest first are negated:
        // levels 30 and 10 become -30 and -10, which puts 30 in front.
        for (size_t i = 0; i < chain.size(); ++i)
            entry.keys[i] = chain[i].direction == LowFirst ? chain[i].value(*one) : -chain[i].value(*one);
        entry.one = one;
    }
    // Arrays compare element by element, which makes the earlier keys outweigh the later ones. The
    // sort is stable, so entries equal in all keys keep their order, and an empty chain leaves the
    // whole list as it was.
    std::ranges::stable_sort(entries, {}, &Entry::keys);
    std::vector<std::shared_ptr<T>> result;
    for (Entry& entry : entries) result.push_back(std::move(entry.one));
    return result;
}

// The player turns the first key around, never the others.
template <class T>
std::vector<std::shared_ptr<T>> sorted(const std::vector<std::shared_ptr<T>>& list, SortChain<T> chain,
                                       bool isAscending) {
    // The chain is a copy, so its first direction can be overwritten; whatever the chain says
    // there is replaced. A kind without a chain has no first key to turn.
    if (!chain.empty()) chain[0].direction = isAscending ? LowFirst : HighFirst;
    return sorted(list, chain);
}

using Character = UserCharacterInfo;
int64_t rarity(Character& one) { return one.m_refCharacterTableData->Rarity; }
// Adds the grades gained by transcending and awakening to the one in the table: 3 in the table, 1
// transcended and 2 awakened score 6.
int64_t gradeScore(Character& one) {
    return one.m_refCharacterTableData->Grade + one.TranscendGrade + one.GetAwakenGrade();
}
int64_t level(Character& one) { return one.Level; }
int64_t power(Character& one) { return one.BATTLE_POWER(); }
int64_t id(Character& one) { return one.CharacterId; }
int64_t ownGrade(Character& one) { return one.Grade; }
int64_t element(Character& one) { return one.m_refCharacterTableData->ElementalType; }
int64_t attribute(Character& one) { return static_cast<int>(one.m_AddState); }
// The stat is a template argument so that each one yields a function of its own, which fits the
// plain pointer in SortKey.
template <ePARTS_MAIN_STAT stat>
int64_t baseStat(Character& one) {
    return one.GetStat(stat);
}

// The id closes each chain, lowest first, so only characters with the same id can remain equal
// after all the keys.
SortChain<Character> characterChain(eSORT kind) {
    switch (kind) {
        case eSORT::GRADE:
            return {{gradeScore}, {rarity}, {level}, {power}, {id, LowFirst}};
        case eSORT::RARE:
            return {{rarity}, {gradeScore}, {level}, {power}, {id, LowFirst}};
        case eSORT::LEVEL:
            // Unlike in the two chains above, the weaker character comes first among those equal
            // in level, grade and rarity.
            return {{level}, {gradeScore}, {rarity}, {power, LowFirst}, {id, LowFirst}};
        case eSORT::BP:
            return {{power}, {id, LowFirst}};
        // The remaining kinds, ID, REINFORCE and ACQUIRE among them, have no chain for characters,
        // so the list keeps its order.
        default:
            return {};
    }
}

using Item = UserEquipmentInfoData;
int64_t rarity(Item& one) { return static_cast<int>(one.TABLE().RARITY()); }
int64_t grade(Item& one) { return static_cast<int>(one.TABLE().GRADE()); }
int64_t part(Item& one) { return static_cast<int>(one.TABLE().PART_TYPE()); }
int64_t level(Item& one) { return one.level; }
int64_t id(Item& one) { return one.ItemId; }
int64_t reinforce(Item& one) { return one.reinforceValue; }
int64_t serial(Item& one) { return one.Sn; }

SortChain<Item> itemChain(eSORT kind) {
    switch (kind) {
        case eSORT::GRADE:
            return {{grade}, {rarity}, {part, LowFirst}, {level}, {id, LowFirst}, {reinforce}};
        case eSORT::RARE:
            return {{rarity}, {grade}, {part, LowFirst}, {level}, {id, LowFirst}, {reinforce}};
        case eSORT::LEVEL:
            // The last key runs low to high here and for ACQUIRE, but high to low for GRADE and
            // RARE.
            return {{level}, {rarity}, {grade}, {part, LowFirst}, {id, LowFirst}, {reinforce, LowFirst}};
        case eSORT::REINFORCE:
            return {{reinforce}, {rarity}, {grade}, {part, LowFirst}, {level}, {id, LowFirst}};
        case eSORT::ACQUIRE:
            // The serial comes first, so the later keys matter only between items that share one.
            return {{serial}, {rarity}, {grade}, {part, LowFirst}, {level}, {id, LowFirst}, {reinforce, LowFirst}};
        // ID and BP end here too: equipment is not reordered for them.
        default:
            return {};
    }
}

// What the set flags choose, flag by flag. `matches(one, i)` tells whether flag i chooses it.
template <class List, class Matches>
List chosen(const List& list, const std::vector<bool>& flags, Matches matches) {
    // A group with no flag set does not restrict anything, so the list passes unchanged instead of
    // becoming empty.
    if (!engine::contains(flags, true)) return list;
    List result;
    // The flags form the outer loop, so the result is ordered by flag first and by the former
    // order within each flag. With flags 0 and 2 set, rarities 3, 1, 3, 1 come out as 1, 1, 3, 3.
    // The conditions of a group should exclude each other, since something that two set flags
    // match is added twice.
    for (size_t i = 0; i < flags.size(); ++i)
        if (flags[i])
            std::ranges::copy_if(list, std::back_inserter(result),
                                 [&](const auto& one) { return matches(*one, static_cast<int>(i)); });
    return result;
}

}  // namespace

UserCharacters GetUserCharacterListSort(const UserCharacters& characters, eSORT kind, bool isAscending) {
    return sorted(characters, characterChain(kind), isAscending);
}

UserEquipments GetUserEquipmentItemListSort(const UserEquipments& items, eSORT kind, bool isAscending) {
    return sorted(items, itemChain(kind), isAscending);
}

UserCharacters GetUserCharacterListSort(eSORT kind, bool isAscending) {
    // Sorts a new list; the account's own order is not touched.
    return GetUserCharacterListSort(account().userData.GetUserCharacterList(), kind, isAscending);
}

UserEquipments GetUserEquipmentItemListSort(eSORT kind, bool isAscending) {
    return GetUserEquipmentItemListSort(account().userData.GetUserEquipmentItemList(), kind, isAscending);
}

// The sizes fix which values can be chosen. Outside Player, flag i stands for the table value i +
// 1, so the four Rare flags cover rarities 1 to 4.
FilterInfo::FilterInfo(bool active)
    : Player(3, active), Rare(4, active), Element(3, active), Attribute(5, active), Grade(5, active) {}

bool FilterInfo::IsFilter() const {
    return std::ranges::any_of(std::array{&Rare, &Element, &Attribute, &Grade},
                               [](const std::vector<bool>* group) { return engine::contains(*group, true); });
}

UserCharacters GetUserCharacterListFilter(const UserCharacters& characters, const FilterInfo& filter) {
    // Builds the test for a group from a column of the character table; the + 1 is there because
    // flags count from 0 and the values from 1.
    const auto byNumber = [](int JCharacterData::*number) {
        return [=](const Character& one, int i) { return (*one.m_refCharacterTableData).*number == i + 1; };
    };
    // Each group works on what the previous one let through, so a character must pass all the
    // groups, but only one set flag within each.
    UserCharacters list = chosen(characters, filter.Player, [](const Character& one, int i) {
        const JCharacterData& row = *one.m_refCharacterTableData;
        // Flag 0 takes the rows that are neither trainers nor materials for transcendence.
        return i == 0 ? !row.IsTrainer && !row.IsTranscendUp : i == 1 ? row.IsTrainer : row.IsTranscendUp;
    });
    list = chosen(list, filter.Rare, byNumber(&JCharacterData::Rarity));
    // Materials without an element serve all of them.
    std::vector<bool> elements = filter.Element;
    // Adds one more flag behind the elements, set as soon as any element is chosen. Choosing only
    // element 2 gives false, true, false, true: characters of element 2 come first, then the
    // materials without an element. With no element chosen the extra flag stays unset too, and the
    // group lets everyone pass.
    elements.push_back(engine::contains(elements, true));
    list = chosen(list, elements, [&](const Character& one, int i) {
        const JCharacterData& row = *one.m_refCharacterTableData;
        // The index just past the real flags is the added one, which picks materials whose element
        // is 0.
        return i < std::ssize(filter.Element) ? row.ElementalType == i + 1 : row.IsTranscendUp && !row.ElementalType;
    });
    list = chosen(list, filter.Attribute, byNumber(&JCharacterData::AttributeType));
    // This compares the grade in the table, not the character's own Grade or the score used for
    // sorting.
    return chosen(list, filter.Grade, byNumber(&JCharacterData::Grade));
}

// OPTION_STAT takes its size from the list of stats, so flag i and stat i belong together even if
// the list grows.
EquipFilterInfo::EquipFilterInfo(bool active)
    : ITEM(2, active),
      TYPE(6, active),
      RARE(4, active),
      GRADE(6, active),
      OPTION_STAT(FilterOptionStatList().size(), active) {}

const std::vector<eCharacterStat>& EquipFilterInfo::FilterOptionStatList() {
    using enum eCharacterStat;
    // The order gives the flags in OPTION_STAT their meaning: flag 0 is CriticalDamage, flag 1
    // CriticalProb. Moving an entry changes what an existing flag selects. The list is built once,
    // so the returned reference stays valid.
    static const std::vector stats = {CriticalDamage, CriticalProb,  DefThrough, BossDmg,          DamageReduction,
                                      CatchProb,      StealProb,     MissProb,   PerfectCatchProb, PassionDmgAdd,
                                      FightingDmgAdd, CourageDmgAdd, PassionRes, FightingRes,      CourageRes,
                                      Health,         Attack,        Defence,    Accuracy,         Dexterity};
    return stats;
}

UserEquipments GetUserEquipmentItemListFilter(const UserEquipments& items, const EquipFilterInfo& filter) {
    // Flag 0 matches items that are not growth stones and flag 1 those that are.
    UserEquipments list =
        chosen(items, filter.ITEM, [](Item& one, int i) { return one.TABLE().IS_GROWSTONE() == (i == 1); });
    list = chosen(list, filter.TYPE, [](Item& one, int i) { return part(one) == i + 1; });
    list = chosen(list, filter.RARE, [](Item& one, int i) { return rarity(one) == i + 1; });
    list = chosen(list, filter.GRADE, [](Item& one, int i) { return grade(one) == i + 1; });
    // Stat flags narrow the list instead of adding to it, so they do not go through `chosen`.
    // Without any set, the items need no look at their options.
    if (!engine::contains(filter.OPTION_STAT, true)) return list;
    std::erase_if(list, [&](const UserEquipmentPtr& item) {
        const auto options = item->STAT_OPTION();
        for (size_t i = 0; i < filter.OPTION_STAT.size(); ++i)
            if (filter.OPTION_STAT[i] &&
                !std::ranges::count(options, EquipFilterInfo::FilterOptionStatList()[i], &Item::StatInfo::eType))
                return true;
        return false;
    });
    return list;
}

void GetFilterOptionStatData(const UserEquipments& source, UserEquipments& target, eCharacterStat stat) {
    // The serial is looked up in the growing target, so an item that appears twice in the source
    // is added once. Calls for several stats with the same target therefore collect the items that
    // have at least one of them.
    for (const UserEquipmentPtr& item : source)
        if (std::ranges::count(item->STAT_OPTION(), stat, &Item::StatInfo::eType) > 0 &&
            !zvUserData::GetUserEquipmentItem(item->Sn, target))
            target.push_back(item);
}

bool IsAtkOptionExist(const std::vector<UserEquipmentInfoData::StatInfo>& options) {
    using enum eCharacterStat;
    // One option out of these four stats is enough; an empty list gives false.
    return std::ranges::any_of(options, [](const Item::StatInfo& option) {
        return std::ranges::count(std::array{CriticalProb, CriticalDamage, DefThrough, BossDmg}, option.eType) > 0;
    });
}

namespace {

// `rest` is a copy from which each team takes its members, so a character is placed only once, in
// the first team that claims it.
std::map<int, UserCharacters> groupsByTeam(UserCharacters rest, int teamNo) {
    const zvUserData& user = account().userData;
    std::vector<TeamPtr> teams = user.UserCharacterTeamInfoList();
    // A negative number keeps all the teams. With a single team chosen, members of the others end
    // up in the last group with those in no team.
    if (teamNo >= 0) std::erase_if(teams, [&](const TeamPtr& team) { return team->TeamNo != teamNo; });
    std::ranges::stable_sort(teams, {}, &TeamCharacterInfoData::TeamNo);
    std::map<int, UserCharacters> groups;
    for (const TeamPtr& team : teams) {
        // Keys count the teams in order and are not team numbers: teams 2 and 5 become groups 1
        // and 2, and the rest group 3. A team none of whose members are in the list still gets an
        // empty group.
        UserCharacters& group = groups[static_cast<int>(groups.size()) + 1];
        for (const int64_t member : team->m_PlaceSnNo()) {
            const auto one = std::ranges::find(rest, member, &Character::Sn);
            // Places with a serial below 1 are passed over, as are members that the given list
            // does not contain, for example after filtering.
            if (member < 1 || one == rest.end()) continue;
            group.push_back(*one);
            rest.erase(one);
        }
    }
    // The last group exists even when nobody is left over, so the highest key is the one for
    // characters in no team.
    groups[static_cast<int>(groups.size()) + 1] = std::move(rest);
    return groups;
}

// Yes-or-no values become group 0 or 1. Types without a case put everyone into group 0.
int groupOf(const Character& one, eGroupSortType type) {
    switch (type) {
        case eGroupSortType::InTeam:
            return one.IsInTeam();
        case eGroupSortType::Lock:
            return one.IsLock;
        case eGroupSortType::Grade:
            return one.Grade;
        case eGroupSortType::Element_1:
            return one.m_refCharacterTableData->ElementalType;
        case eGroupSortType::Element_2:
            return one.SecondAttribute;
        case eGroupSortType::Level:
            return one.Level;
        default:
            return 0;
    }
}

}  // namespace

std::map<int, UserCharacters> GetGroupSortTable(const UserCharacters& characters, eGroupSortType type, int teamNo) {
    // Only this way of grouping uses the team number. It also keeps empty characters, which the
    // loop below leaves out.
    if (type == eGroupSortType::TeamType) return groupsByTeam(characters, teamNo);
    std::map<int, UserCharacters> groups;
    for (const UserCharacterPtr& one : characters)
        if (!one->IsNullOrEmpty()) groups[groupOf(*one, type)].push_back(one);
    return groups;
}

UserCharacters GetSortList(const UserCharacters& characters, eSortType type) {
    switch (type) {
        // Without a type the list is sorted by grade, not left alone. Characters of equal grade
        // keep their order, as there is no second key.
        case eSortType::NONE:
        case eSortType::Grade:
            return sorted(characters, {{ownGrade}});
        case eSortType::Level:
            return sorted(characters, {{level}});
        case eSortType::TotalPower:
            return sorted(characters, {{power}});
        case eSortType::Health:
            return sorted(characters, {{baseStat<ePARTS_MAIN_STAT::Health>}});
        case eSortType::Power:
            return sorted(characters, {{baseStat<ePARTS_MAIN_STAT::Attack>}});
        case eSortType::Defence:
            return sorted(characters, {{baseStat<ePARTS_MAIN_STAT::Defence>}});
        case eSortType::Accuracy:
            return sorted(characters, {{baseStat<ePARTS_MAIN_STAT::Accuracy>}});
        case eSortType::Dexterity:
            return sorted(characters, {{baseStat<ePARTS_MAIN_STAT::Dexterity>}});
        default:
            return characters;
    }
}

UserCharacters GetSortList(const UserCharacters& characters, eCharSortType type, eSortType stat) {
    switch (type) {
        case eCharSortType::Level:
            return sorted(characters, {{level}});
        case eCharSortType::Grade:
            return sorted(characters, {{ownGrade}});
        case eCharSortType::CharStat:
            // Stats start at Health in the enum; the smaller values are not stats and leave the
            // list as it is. End passes the test too, but has no case in the other function, so it
            // changes nothing either.
            return stat >= eSortType::Health ? GetSortList(characters, stat) : characters;
        case eCharSortType::CharType_1:
            return sorted(characters, {{element}});
        case eCharSortType::CharType_2:
            return sorted(characters, {{attribute}});
        case eCharSortType::BattlePower:
            return sorted(characters, {{power}});
        default:
            return characters;
    }
}

}  // namespace zorvane
