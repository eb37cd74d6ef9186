/*
 * Edits a team whose places hold only serials; the characters behind them are looked up anew each
 * time. Building a team from a record fills the places, closes the gaps and sums the power.
 * Joining, releasing and moving change the serials alone, so UpdateData has to follow once the
 * edits are done. The name lies in the device settings and the chosen skill with the application,
 * both by team number.
 */
#include "game/account/models/team_character_info_data.h"

#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/device/device.h"
#include "game/account/models/user_character_info.h"
#include "game/account/zv_user_data.h"
#include "game/app/common/constants.h"
#include "game/app/state/user_info.h"
#include "game/app/zorvane_application.h"
#include "game/net/protocol/league_records.h"
#include "game/tables/settings_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

using Constants::MAX_CHARACTER_NUM_INSIDE;
using Constants::MAX_CHARACTER_NUM_INTEAM;

namespace {

constexpr std::string_view keyFormatTeamName = "TeamName_{0}_{1}";

bool isPlace(int place) { return place >= 0 && place < MAX_CHARACTER_NUM_INTEAM; }

bool isSamePerson(const JCharacterData& one, const JCharacterData& other) {
    // The person id decides when the first character has one; otherwise team and collection
    // together stand in for it. Person 12 against a character without a person id is therefore no
    // match.
    if (one.CharPersonId > 0) return one.CharPersonId == other.CharPersonId;
    return one.TeamId == other.TeamId && one.CollectionId == other.CollectionId;
}

}  // namespace

TeamCharacterInfoData::TeamCharacterInfoData() : m_places(MAX_CHARACTER_NUM_INTEAM) {}

TeamCharacterInfoData::TeamCharacterInfoData(const UserTeam& record) : TeamCharacterInfoData() {
    TeamNo = record.teamNo;
    LeaderSn = record.leaderSn;
    m_places.fill(placesOf(record));
    UpdateData();
}

TeamCharacterInfoData::TeamCharacterInfoData(const UserTeamData& record)
    : TeamCharacterInfoData(UserTeam{record.TeamNo, record.PlaceNo1, record.PlaceNo2, record.PlaceNo3, record.PlaceNo4,
                                     record.PlaceNo5, record.LeaderSn}) {}

// This record brings no team number, so TeamNo stays 0 and GetTeamName answers with its fixed
// name.
TeamCharacterInfoData::TeamCharacterInfoData(const ResGetLeagueDefTeam& record) : TeamCharacterInfoData() {
    LeaderSn = record.leaderSn;
    SupportSn = record.supporterSn;
    m_places.fill(placesOf(record));
    UpdateData();
}

UserCharacterPtr TeamCharacterInfoData::GetCharacterInfoByPosition(int place) const {
    // The place is checked first because it indexes the list of serials directly.
    return isPlace(place) ? account().userData.GetUserCharacter(m_PlaceSnNo()[place]) : nullptr;
}

int TeamCharacterInfoData::GetCharacterId(int place) const {
    const UserCharacterPtr member = GetCharacterInfoByPosition(place);
    return member ? member->CharacterId : 0;
}

void TeamCharacterInfoData::UpdateData() {
    // The gaps are closed first, so that the power is summed over the final places.
    UpdateDataPlaceSnNo();
    UpdateData_BattlePower();
}

void TeamCharacterInfoData::UpdateData_BattlePower() { TeamSnumPowerData.Init(*this); }

// Compares persons instead of serials, so a character outside the team finds the place where
// another one of the same person stands. Members come from the virtual lookup, which lets a
// derived team search its own.
int TeamCharacterInfoData::GetPositionNum(const UserCharacterPtr& character) const {
    if (!character) return -1;
    for (int place = 0; place < MAX_CHARACTER_NUM_INTEAM; ++place) {
        const UserCharacterPtr member = GetCharacterInfoByPosition(place);
        if (member && member->m_refCharacterTableData &&
            isSamePerson(*member->m_refCharacterTableData, *character->m_refCharacterTableData))
            return place;
    }
    return -1;
}

void TeamCharacterInfoData::JoinTeam(int place, const UserCharacterPtr& character) {
    // A place out of range or a null character changes nothing. Whether the same person already
    // stands elsewhere is not checked here; GetPositionNum tells that.
    if (isPlace(place) && character) m_places.put(place, character->Sn);
}

void TeamCharacterInfoData::ReleaseTeam(const UserCharacterPtr& character) {
    // The place is found by person, so the member released may have another serial than the
    // character given. When nobody matches, the -1 is turned away by the range check in
    // ReleaseTeamByPosition.
    ReleaseTeamByPosition(GetPositionNum(character));
}

void TeamCharacterInfoData::ReleaseTeamByPosition(int place) {
    // A serial of 0 marks an empty place.
    if (isPlace(place)) m_places.put(place, 0);
}

bool TeamCharacterInfoData::ChangePosition(int place, int target) {
    const UserCharacterPtr mover = GetCharacterInfoByPosition(place);
    if (!mover || !isPlace(target)) return false;
    // Places count from 0, so the number of places on the court is also the index of the fifth
    // place: with four on the court, target 4 needs members at 0 to 3.
    if (target == MAX_CHARACTER_NUM_INSIDE && !IsFullChargeInSide()) return false;
    // The occupant is copied before the places change, since the first put may alter what the list
    // holds. With 11 at place 0 and 12 at place 1, moving 0 to 1 leaves 12 and 11; an empty target
    // hands its 0 back to the old place.
    const int64_t occupant = m_PlaceSnNo()[target];
    m_places.put(place, occupant);
    m_places.put(target, mover->Sn);
    return true;
}

// A place counts as taken only if its character can be found, so a serial without one leaves the
// court incomplete.
bool TeamCharacterInfoData::IsFullChargeInSide() const {
    for (int place = 0; place < MAX_CHARACTER_NUM_INSIDE; ++place)
        if (!GetCharacterInfoByPosition(place)) return false;
    return true;
}

std::string TeamCharacterInfoData::nameKey() const {
    // Team 2 of friend code ABC gives "TeamName_2_ABC", which keeps the accounts on one device
    // apart.
    return engine::format(keyFormatTeamName, TeamNo, account().userData.teamInfoData.friendCode);
}

std::string TeamCharacterInfoData::LoadTeamName() const { return engine::device().settings.getText(nameKey()); }

std::string TeamCharacterInfoData::GetTeamName() const {
    if (TeamNo == 0) return "LeagueDefTeam";
    const std::string name = LoadTeamName();
    // Until a name has been saved, the text table supplies one with the team number in it.
    return name.empty() ? engine::format(GetUIText("Commodity_Team"), TeamNo) : name;
}

void TeamCharacterInfoData::SetTeamName(std::string_view name) {
    // An empty name is ignored, so a saved name cannot be erased this way.
    if (!name.empty()) SaveTeamName(name);
}

void TeamCharacterInfoData::SaveTeamName(std::string_view name) const {
    engine::device().settings.setText(nameKey(), name);
}

// Reading can also write: when the application has no skill for this team, the default is stored
// before it is returned. That is why the method is not const.
SkillTeamInfo TeamCharacterInfoData::TEAM_SKILL() {
    const int chosen = ZorvaneApplication::Instance()->GetTeamSkill_ID(TeamNo);
    if (chosen != 0) return SkillTeamInfo(chosen);
    SetTeamSkill(SkillTeamInfo::defaultId());
    return SkillTeamInfo(SkillTeamInfo::defaultId());
}

void TeamCharacterInfoData::SetTeamSkill(int id) {
    // The application is told how many team slots there are: 3 by default and 2 added make 5.
    const int slots = tables().GetGlobalData()->DefaultTeamSlot + account().userData.teamInfoData.teamSlotExpandCount;
    ZorvaneApplication::Instance()->SetTeamSkill_ID(TeamNo, id, slots);
}

void TeamCharacterInfoData::DebugLogTeamPlace(std::string_view title) const {
    std::string text = engine::format("{0}(f>{1}.ShowLogTeamPlace()", title, TeamNo);
    // Raw serials are logged, so those without a character show up as well.
    for (int place = 0; place < MAX_CHARACTER_NUM_INTEAM; ++place)
        text += engine::format("\n -> {0} ; {1}", place, m_PlaceSnNo()[place]);
    engine::logInfo(text);
}

}  // namespace zorvane
