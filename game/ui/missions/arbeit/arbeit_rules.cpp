/*
 * Works out what a job asks and pays, how well a team fits it and how far a level has progressed,
 * without touching a widget. ArbeitJob joins a server record with its table rows, and ArbeitFit
 * judges a team against it. fillTeam uses that verdict again and again while it picks members from
 * the candidates it is given. Experience comes in as a running total, which GetExp cuts down to
 * the part within one level.
 */
#include "game/ui/missions/arbeit/arbeit_rules.h"

#include "engine/base/format.h"
#include "game/account/areas/user_data_arbeit.h"
#include "game/account/models/user_character_info.h"
#include "game/account/sorted_lists.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/widgets/cards/card_looks.h"

namespace zorvane {

namespace {

int attributeOf(const UserCharacterPtr& character) {
    return static_cast<int>(character->m_refCharacterTableData->AttributeType);
}

bool qualifies(const JArbeitData& job, const UserCharacterInfo& character) {
    return character.m_refCharacterTableData->Rarity >= job.NeedRarity && character.Level >= job.NeedCharacterLv;
}

}  // namespace

ArbeitJob::ArbeitJob(const ArbeitInfo& record)
    : info(record),
      row(tables().GetArbeitData(record.arbeitId)),
      texts(tables().GetArbeitDescriptionData(record.descriptionId)) {
    // An id without a row leaves `reward` empty, which its readers take as no pay.
    if (const Row<JArbeitRewardData> pay = tables().GetArbeitRewardData(record.rewardId))
        reward.emplace(ProductType(pay->RewardProductType), pay->RewardItemId, pay->RewardCount);
}

ARBEIT_STATUS ArbeitJob::status() const {
    // The stored status can lag behind the clock: an ACTIVE job with an endTime of 1000 is
    // COMPLETE from 1000 on. Other statuses pass unchanged, whatever their endTime.
    const auto told = ARBEIT_STATUS(info.status);
    return told == ARBEIT_STATUS::ACTIVE && info.endTime <= serverNow().count ? ARBEIT_STATUS::COMPLETE : told;
}

int ArbeitJob::places() const {
    // Five slots with three named attributes give three places. Loops over the places rely on this
    // limit to index needAttributes.
    return std::clamp(std::min(row->NeedSlotCount, static_cast<int>(info.needAttributes.size())), 0, SLOT_COUNT);
}

std::string ArbeitJob::durationText() const {
    // Time is in seconds: 5400 gives 1 hour and 30 minutes. Leftover seconds are dropped, so less
    // than a minute gives an empty text.
    const int hours = row->Time / 3600, minutes = row->Time / 60 % 60;
    std::string text = hours > 0 ? engine::format(GetUIText("Arbeit_Time_Hour"), engine::toText(hours, "N0")) : "";
    if (minutes > 0) text += (text.empty() ? "" : " ") + engine::format(GetUIText("Arbeit_Time_Minute"), minutes);
    return text;
}

ArbeitFit::ArbeitFit(const ArbeitJob& job, const UserCharacters& team) {
    for (const UserCharacterPtr& member : team) qualified += qualifies(*job.row, *member);
    hasQualified = qualified >= job.row->NeedRarityCount;

    // Each member can fill only one place, so whoever matches leaves this copy. Needs of 1, 1 and
    // 2 against a team with attributes 1 and 2 give true, false, true.
    UserCharacters unmatched = team;
    for (int place = 0; place < job.places(); ++place) {
        const auto member = std::ranges::find(unmatched, job.info.needAttributes[place], attributeOf);
        matched.push_back(member != unmatched.end());
        if (matched.back()) unmatched.erase(member);
    }
}

int placeOfPerson(const UserCharacters& team, const UserCharacterInfo& character) {
    const auto personOf = [](const UserCharacterPtr& member) { return member->m_refCharacterTableData->CharPersonId; };
    const auto member = std::ranges::find(team, character.m_refCharacterTableData->CharPersonId, personOf);
    return member == team.end() ? -1 : static_cast<int>(member - team.begin());
}

UserCharacters idleCharacters() {
    UserCharacters idle = account().userData.GetUserCharacterList();
    std::erase_if(idle, [&jobs = account().arbeit](const UserCharacterPtr& character) {
        return isMaterial(*character->m_refCharacterTableData) || jobs.IsArbeitChar(character->Sn);
    });
    return idle;
}

void fillTeam(const ArbeitJob& job, UserCharacters& team, const UserCharacters& candidates) {
    UserCharacters weakestFirst = GetUserCharacterListSort(candidates, eSORT::RARE, false);
    std::ranges::reverse(weakestFirst);
    // Stays valid during the loop, since a new member is chosen for exactly the place that lacked
    // one.
    const std::vector<bool> matched = ArbeitFit(job, team).matched;
    const size_t sizeBefore = team.size();
    for (int place = 0; place < job.places() && std::ssize(team) < job.places(); ++place) {
        if (matched[place]) continue;
        // Asked anew for each place, because the member just added may have met the head count.
        // Until it is met, a candidate needs the rarity and level as well as the attribute.
        const bool takesAnybody = ArbeitFit(job, team).hasQualified;
        const auto found = std::ranges::find_if(weakestFirst, [&](const UserCharacterPtr& candidate) {
            return attributeOf(candidate) == job.info.needAttributes[place] && placeOfPerson(team, *candidate) < 0 &&
                   (takesAnybody || qualifies(*job.row, *candidate));
        });
        if (found != weakestFirst.end()) team.push_back(*found);
    }
    // Whoever was too weak for an early place will do there once a later one has met the conditions.
    if (team.size() > sizeBefore) fillTeam(job, team, candidates);
}

int GetExp(int level, int totalExp) {
    for (const auto& row : tables().GetTableData<TABLEDATA::JArbeitLevel>())
        if (row->Id < level) totalExp -= row->RequireExp;
    return totalExp;
}

ArbeitProgress::ArbeitProgress(int level, int totalExp) : exp(GetExp(level, totalExp)) {
    const Row<JArbeitLevelData> current = tables().GetArbeitLevelData(level);
    isMax = !current;
    needed = current->RequireExp;
}

float ArbeitProgress::GetExpPercent() const {
    // A level that requires nothing counts as full, which also avoids a division by zero.
    return needed > 0 ? static_cast<float>(exp) / static_cast<float>(needed) : 1;
}

Row<JArbeitLevelData> GetArbeitLevelData(int level) {
    if (level != 1) return tables().first<TABLEDATA::JArbeitLevel>("CurrentLv", level);
    const Row<JArbeitSettingData> settings = tables().GetArbeitSettingData();
    // Only these three fields are set. The experience a level requires is to be read from
    // tables(), as ArbeitProgress does.
    return Row(JArbeitLevelData{.CurrentLv = 1,
                                .ArbeitListMaxCount = settings->ArbeitListDefaultCount,
                                .ArbeitGrade = settings->ArbeitListDefaultGrade});
}

bool isTopArbeitLevel(int level) {
    // The row count serves as the key of the last row, so the keys must run from 1 without a gap.
    const auto rows = static_cast<int>(tables().GetTableData<TABLEDATA::JArbeitLevel>().size());
    return level >= tables().GetArbeitLevelData(rows)->CurrentLv;
}

}  // namespace zorvane
