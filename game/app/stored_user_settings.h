#pragma once

#include <string>
#include <string_view>

#include "game/account/sort_kinds.h"

namespace zorvane {

enum class AccountType : int;

// Who signed in on this device and what the player chose here. Kept between runs; the credentials among it lie in a
// store of their own.
class StoredUserSettings {
public:
    AccountType userAccountType() const;
    void SetUserAccountType(AccountType type);
    std::string UserKey() const;
    // An account that is new to this device begins without the former one's time packages and achievements.
    void SetUserKey(const std::string& key);
    std::string AppleUserId() const;
    void SetAppleUserId(const std::string& id);
    std::string AppleIdToken() const;
    void SetAppleIdToken(const std::string& token);

    // As the server has last accepted them.
    std::string registrationId() const;
    void SetRegistrationId(const std::string& pushToken);
    std::string AdvertisingId() const;
    void SetAdvertisingId(const std::string& id);

    // Teams count from 1; a team without a skill has 0.
    int GetTeamSkill_ID(int teamNo) const;
    void SetTeamSkill_ID(int teamNo, int Skill_id, int MaxTeamSlot);

    void GetPlayerWindowSort(eSORT& sort, bool& isSortUp) const;
    void SetPlayerWindowSort(eSORT sort, bool isSortUp);

    bool InGameSkillEffect() const;
    void SetInGameSkillEffect(bool on);

    std::string CurrentUserId() const;
    void SetCurrentUserId(std::string id) { m_currentUserId = std::move(id); }  // for this run only
    int CurrentLastPlayDiff() const;                                            // of the infinite stadium
    void SetCurrentLastPlayDiff(int difficulty);

    // Whoever changes a switch saves its pair.
    bool isCutIn = true;  // skills have their own scene
    bool isFx = true;
    void LoadFxSetting();
    void SaveFxSetting() const;
    bool isPush = true;
    bool isNightPush = false;
    void LoadPushableSetting();
    void SavePushableSetting() const;

private:
    std::string m_currentUserId;
};

}  // namespace zorvane
