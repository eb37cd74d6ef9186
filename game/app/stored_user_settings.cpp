/*
 * Reads and writes the player's choices and sign-in data in the device's settings, with the user
 * key and the Apple token in the separate credentials store. Most getters ask the store on each
 * call, while the effect and push switches live in members that are loaded and saved in pairs.
 * SetUserKey and SetCurrentLastPlayDiff also change the account's stores, so they need account()
 * to be available.
 */
#include "game/app/stored_user_settings.h"

#include "engine/base/format.h"
#include "engine/base/numbers.h"
#include "engine/base/text.h"
#include "engine/device/device.h"
#include "game/account/areas/user_data_achievement.h"
#include "game/account/areas/uset_data_time_package.h"
#include "game/account/areas/zv_user_data_contents.h"
#include "game/account/models/kept_teams.h"
#include "game/app/state/user_info.h"

namespace zorvane {

namespace {

// Values already on a device are found by these names, so changing one loses what was saved under
// it.
constexpr std::string_view strKEY_USERKEY = "userKey", strKEY_APPLE_USERID = "AppleUserId",
                           strKEY_APPLE_IDTOKEN = "AppleIdToken", strKEY_PUSHTOKEN = "ZV_PUSHTOKEN",
                           strKEY_ADVERTISINGID = "ZV_ADVERTISINGID", kAccountType = "userAccountType",
                           kTeamSkills = "teamskill", kSort = "playersort", kSkillEffect = "InGameSkillEffect",
                           PLAYERPREFS_CUTIN = "PLAYERPREFS_CUTIN", PLAYERPREFS_FX = "PLAYERPREFS_FX",
                           kPush = "PUSHABLE_SETTING_ALL", kNightPush = "PUSHABLE_SETTING_NIGHT",
                           kLastPlayDiff = "LASTPLAY_DIFF";

engine::Settings& stored() { return engine::device().settings; }
engine::Settings& credentials() { return engine::device().credentials; }

// The flag's present value serves as the default, so a missing key leaves it as it was. A stored
// number other than 1 turns it off.
void load(std::string_view key, bool& flag) { flag = stored().getInt(key, flag) == 1; }

// One text holds the skills of all teams: "0|12|0" means that team 2 has skill 12. No text gives
// an empty list.
std::vector<std::string> teamSkills() {
    const std::string list = keptTeam(kTeamSkills);
    return list.empty() ? std::vector<std::string>() : engine::split(list, "|");
}

}  // namespace

AccountType StoredUserSettings::userAccountType() const {
    return static_cast<AccountType>(stored().getInt(kAccountType));
}
void StoredUserSettings::SetUserAccountType(AccountType type) { stored().setInt(kAccountType, static_cast<int>(type)); }

std::string StoredUserSettings::UserKey() const { return credentials().getText(strKEY_USERKEY); }
void StoredUserSettings::SetUserKey(const std::string& key) {
    credentials().setText(strKEY_USERKEY, key);
    // Achievements are initialised only when the time packages' Init returns true.
    if (account().timePackageData.Init()) account().achievement.Init();
}

std::string StoredUserSettings::AppleUserId() const { return stored().getText(strKEY_APPLE_USERID); }
void StoredUserSettings::SetAppleUserId(const std::string& id) { stored().setText(strKEY_APPLE_USERID, id); }
std::string StoredUserSettings::AppleIdToken() const { return credentials().getText(strKEY_APPLE_IDTOKEN); }
void StoredUserSettings::SetAppleIdToken(const std::string& token) {
    credentials().setText(strKEY_APPLE_IDTOKEN, token);
}

std::string StoredUserSettings::registrationId() const { return stored().getText(strKEY_PUSHTOKEN); }
void StoredUserSettings::SetRegistrationId(const std::string& pushToken) {
    stored().setText(strKEY_PUSHTOKEN, pushToken);
}
std::string StoredUserSettings::AdvertisingId() const { return stored().getText(strKEY_ADVERTISINGID); }
void StoredUserSettings::SetAdvertisingId(const std::string& id) { stored().setText(strKEY_ADVERTISINGID, id); }

int StoredUserSettings::GetTeamSkill_ID(int teamNo) const {
    const std::vector<std::string> skills = teamSkills();
    // A team beyond the saved list counts as having no skill, just like an entry that is not a
    // number.
    if (teamNo < 1 || teamNo > std::ssize(skills)) return 0;
    return engine::parseNumber<int>(skills[teamNo - 1]).value_or(0);
}

void StoredUserSettings::SetTeamSkill_ID(int teamNo, int Skill_id, int MaxTeamSlot) {
    std::vector<std::string> skills = teamSkills();
    // Fits the list to the number of slots: missing teams get "0" and surplus ones are cut off.
    // With "5|7", setting skill 9 for team 4 of 4 saves "5|7|0|9".
    skills.resize(std::max(MaxTeamSlot, 0), "0");
    // A team number out of range changes no entry, but the resized list is still saved.
    if (teamNo >= 1 && teamNo <= std::ssize(skills)) skills[teamNo - 1] = std::to_string(Skill_id);
    keepTeam(kTeamSkills, engine::join(skills, "|"));
}

void StoredUserSettings::GetPlayerWindowSort(eSORT& sort, bool& isSortUp) const {
    // The defaults come first, so that a missing or malformed text still leaves both results set.
    sort = eSORT::RARE;
    isSortUp = false;
    const std::vector<std::string> parts = engine::split(stored().getText(kSort), "_");
    if (parts.size() != 2) return;
    engine::parseEnum(parts[0], sort);
    isSortUp = parts[1] == "TRUE";
}

void StoredUserSettings::SetPlayerWindowSort(eSORT sort, bool isSortUp) {
    // Saves for example "RARE_FALSE". The reader expects exactly two parts, so the names in eSORT
    // must not contain an underscore.
    stored().setText(kSort, engine::format("{0}_{1}", engine::enumName(sort), isSortUp ? "TRUE" : "FALSE"));
}

// On until the player turns it off.
bool StoredUserSettings::InGameSkillEffect() const { return stored().getInt(kSkillEffect, 1) == 1; }
void StoredUserSettings::SetInGameSkillEffect(bool on) { stored().setInt(kSkillEffect, on); }

std::string StoredUserSettings::CurrentUserId() const {
    // The id set for this run goes before the saved one, which this class only reads.
    return m_currentUserId.empty() ? stored().getText("UserId") : m_currentUserId;
}

int StoredUserSettings::CurrentLastPlayDiff() const { return stored().getInt(kLastPlayDiff); }
void StoredUserSettings::SetCurrentLastPlayDiff(int difficulty) {
    stored().setInt(kLastPlayDiff, difficulty);
    // The running account gets the value too, so that it agrees with what was saved.
    account().contentsData.userDataInfinite.SetLastPlayDifficulty(static_cast<eChallenge_BaseDifficulty>(difficulty));
}

void StoredUserSettings::LoadFxSetting() {
    load(PLAYERPREFS_CUTIN, isCutIn);
    load(PLAYERPREFS_FX, isFx);
}
void StoredUserSettings::SaveFxSetting() const {
    stored().setInt(PLAYERPREFS_CUTIN, isCutIn);
    stored().setInt(PLAYERPREFS_FX, isFx);
}

void StoredUserSettings::LoadPushableSetting() {
    load(kPush, isPush);
    load(kNightPush, isNightPush);
}
void StoredUserSettings::SavePushableSetting() const {
    stored().setInt(kPush, isPush);
    stored().setInt(kNightPush, isNightPush);
}

}  // namespace zorvane
