/*
 * Registers what has opened for the player, and whose chat is ignored. Entries lie in lists by
 * open type; a second, flat list holds the sums of the open ones, from which the counts are
 * answered. SetOpenContents rebuilds these sums, but whoever changes the public map directly must
 * call InitOpenContents2 before the counts are right. The application's switch that opens
 * everything overrides both conditions and counts.
 */
#include "game/account/areas/zv_user_data_contents.h"

#include <algorithm>

#include "engine/base/lists.h"
#include "game/app/zorvane_application.h"

namespace zorvane {

namespace {

// Answered for any kind while all is open, even one that has no entry.
constexpr int kCountWhileAllOpen = 2;

bool areAllOpen() { return ZorvaneApplication::Instance()->AllOpenContentsOpen; }

// Only those of the story are also told apart by their ids.
auto isOfKind(eOpenType openType, int contents, int id) {
    // Captures copies, as the predicate outlives this call. Level-up entries with ids 3 and 7 and
    // the same contents number are one kind; story entries with these ids are two.
    return [=](const cContentsOpen& entry) {
        return entry.m_OpenType == openType && entry.m_ContentsTypeNo == contents &&
               (openType != eOpenType::STORY || entry.m_ID == id);
    };
}

int countOf(const std::vector<cContentsOpen>& open, eOpenType openType, int contents, int id) {
    if (areAllOpen()) return kCountWhileAllOpen;
    const auto entry = std::ranges::find_if(open, isOfKind(openType, contents, id));
    return entry == open.end() ? 0 : entry->m_OpenCount;
}

}  // namespace

void cContentsOpen::SetCondition(eOpenType type, int id, bool isOpen) {
    m_OpenType = type;
    m_ID = id;
    m_Condition = isOpen || areAllOpen();
}

bool cChattingDataInfo::AddIgnoreUser(std::string_view nickname) {
    if (isIgnoreUser(nickname)) return false;
    m_IgnoreNickName.emplace_back(nickname);
    return true;
}

bool cChattingDataInfo::isIgnoreUser(std::string_view nickname) const {
    return engine::contains(m_IgnoreNickName, nickname);
}

// The member pointer lets one search serve both ids and contents numbers; the first match answers.
// While all is open, even a lookup marks the entry as open, and it stays so afterwards. The
// pointer leads into the list and holds only until that list is changed.
cContentsOpen* zvUserData_Contents::find(eOpenType openType, int cContentsOpen::*key, int value) {
    const auto list = Dic_OpenContents_New.find(openType);
    if (list == Dic_OpenContents_New.end()) return nullptr;
    const auto entry = std::ranges::find(list->second, value, key);
    if (entry == list->second.end()) return nullptr;
    if (areAllOpen()) entry->SetCondition(true);
    return &*entry;
}

// Changes only entries that are registered; an unknown id adds nothing.
void zvUserData_Contents::SetOpenContents(eOpenType openType, int id, bool condition, int customValue) {
    if (cContentsOpen* entry = find(openType, &cContentsOpen::m_ID, id)) {
        entry->SetCondition(openType, id, condition);
        // Zero or a negative value keeps the former one.
        if (openType == eOpenType::LEVELUP && customValue > 0) entry->m_Value = customValue;
    }
    // The sums are copies and would otherwise still show the old condition.
    InitOpenContents2();
}

cContentsOpen* zvUserData_Contents::GetOpenContents(int dailyId) {
    return find(eOpenType::DAILY, &cContentsOpen::m_ID, dailyId);
}

cContentsOpen* zvUserData_Contents::GetOpenContents(eOpenContents type) {
    return find(eOpenType::LEVELUP, &cContentsOpen::m_ContentsTypeNo, static_cast<int>(type));
}

cContentsOpen* zvUserData_Contents::GetOpenContents(eOpenContents_Story type) {
    return find(eOpenType::STORY, &cContentsOpen::m_ContentsTypeNo, static_cast<int>(type));
}

void zvUserData_Contents::InitOpenContents2() {
    Dic_OpenContents_New2.clear();
    for (const auto& [openType, entries] : Dic_OpenContents_New)
        for (const cContentsOpen& entry : entries) {
            if (!entry.m_Condition) continue;
            const auto sum =
                std::ranges::find_if(Dic_OpenContents_New2, isOfKind(openType, entry.m_ContentsTypeNo, entry.m_ID));
            // Two open level-up entries of one kind with counts 1 and 2 end as a single entry of
            // 3. A new sum takes its open type from the map's key, because the search compares
            // that field and the entry's own may not be set.
            if (sum != Dic_OpenContents_New2.end())
                sum->m_OpenCount += entry.m_OpenCount;
            else
                Dic_OpenContents_New2.emplace_back(entry).m_OpenType = openType;
        }
}

// The id is ignored for this open type, so 0 will do.
int zvUserData_Contents::GetOpenContents_Count(eOpenContents type) const {
    return countOf(Dic_OpenContents_New2, eOpenType::LEVELUP, static_cast<int>(type), 0);
}

int zvUserData_Contents::GetOpenContents_Count(eOpenContents_Story type, int id) const {
    return countOf(Dic_OpenContents_New2, eOpenType::STORY, static_cast<int>(type), id);
}

}  // namespace zorvane
