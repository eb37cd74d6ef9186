#pragma once

#include "engine/base/dates.h"
#include "game/account/models/user_character_info_pvp.h"
#include "game/tables/league_records.h"

namespace zorvane {

ENUM(eRelayState, None = 0, Ready = 1, Fail = 2, Play = 3, Complete = 4)

struct RelayGameBattleCharacter;
struct RelayGameCharacter;
struct RelayGameCheerCard;
struct RelayGameStage;
struct ResRelayGameTeamInfo;
struct UserEquipItem;

// One of the squad, as it was when the run began, with the health that it has left.
struct RelayGameTeamIMember {
    RelayGameTeamIMember(int index, const UserCharacterInfo& owned) { SetData(index, owned); }
    RelayGameTeamIMember(const RelayGameCharacter& record, const std::vector<UserEquipItem>& items);

    std::shared_ptr<UserCharacterInfo_PVP> m_charInfo;  // with its items; never the account's own
    int m_Hp = 0;                                       // below 1: knocked out
    int m_index = 0;
    void SetData(int index, const UserCharacterInfo& owned);  // at full health
    void RefreshEnalbeEquip();                                // takes new copies of its items from the account

    bool m_isLeader() const { return m_index == 0; }

    int GetTotalValue_HP() const;  // at the start of the run
    int GetEquipStat(eCharacterStat stat) const;
    int GetAddStat(PARTS part, eCharacterStat stat) const;
    UserEquipmentPtr GetEquipmentData(PARTS part) const { return m_charInfo->GetUserEquipmentInfoData(part); }
    UserEquipments EquipList() const { return m_charInfo->GetUserEquipmentInfoDataList(); }
    std::vector<int64_t> GetAllEquipmentData() const { return m_charInfo->GetUserEquipmentInfoSnList(); }
    bool CheckAbleCharData() const;  // the account still has the character
    int BATTLE_POWER() const { return m_charInfo->BATTLE_POWER(); }
};
using RelayMemberPtr = std::shared_ptr<RelayGameTeamIMember>;

// A buff of a cheer card that the player has picked.
struct RelayGameCheer {
    Row<JRelayGameCheerBuffData> BUFF;
    Row<JRelayGameCheerCardData> m_Table_Card;
    int GRADE() const { return m_Table_Card->Grade; }
    const std::string& CARD_IMAGE() const { return m_Table_Card->CheerCardImage; }
};

// The player's run through a world of the relay game: its stages, its cheer cards and a squad of twelve in four lines
// of three. The device keeps the squad until the server has it.
class RelayGameTeamInfo {
public:
    RelayGameTeamInfo();  // loads the squad
    ~RelayGameTeamInfo();

    using Line = std::vector<RelayMemberPtr>;
    std::vector<Line> TeamMemberData{4, Line(3)};  // the member with index i stands in line i % 4
    std::vector<Line> TeamMemberData_Sort();       // the knocked-out ones behind the others of their line
    bool IS_SERVER_TEAM_DATA = false;

    void SetMember(int line, int slot, const UserCharacterPtr& owned);  // none empties the slot
    void SaveMember() const;
    void RefreshCharData();  // once the player's characters have changed; not during a run
    void UpdateTeamInfo(const ResRelayGameTeamInfo& reply);
    RelayMemberPtr GetLeaderData() const { return TeamMemberData[0][0]; }
    RelayMemberPtr GetMember(int line, int slot) const;
    RelayMemberPtr GetMember(int64_t serial) const;
    bool GetMemberFullState() const { return members().size() == 12; }
    std::vector<RelayGameBattleCharacter> AllCharList() const;
    std::vector<int64_t> AllEquipList() const;  // what the account's characters of the squad wear

    int WORLD_ID = 0;
    engine::Ticks WORLD_RESET_TIME;  // the last one
    void SetWorldResetTime(int64_t ticks) { WORLD_RESET_TIME = engine::Ticks(ticks); }
    engine::TimeSpan GetWorldResetAbleTime() const;  // until the server's next day, when it can be reset again
    eRelayState GetWorldState() const;
    int CURRENT_STAGE_ID() const { return m_curStageId; }
    Row<JRelayGameStageData> CURRENT_STAGE_TABLE() const;

    void SetStageList(std::vector<RelayGameStage> stages);
    void SetStage(const RelayGameStage& stage);
    // Some answer none. What they answer holds until the next change to the stages.
    const RelayGameStage* GetStageInfo(int stageId) const;
    RelayGameStage* GetStageInfo(int stageId);
    const RelayGameStage* GetStayStageInfo() const { return GetStageInfo(m_curStageId); }
    RelayGameStage* GetStayStageInfo() { return GetStageInfo(m_curStageId); }
    const RelayGameStage* GetStageLastClear() const;
    bool StageClear(int stageId) const;
    std::vector<int> GetStageClearPath_Ground() const;  // in the order of the clears, up to a missing one

    std::vector<RelayGameCheer> LIST_BUFF_CARD;
    void AddBuffCardList(const RelayGameCheerCard& card);
    void AddBuffCardList(int buffId);  // with the first card of its group
    void ResetBuffCardList() { LIST_BUFF_CARD.clear(); }
    std::vector<RelayGameCheerCard> SELECT_ABLE_CHEER_CARD;  // offered at the moment

private:
    std::vector<RelayMemberPtr> members() const;
    void UpdateBuffList();

    int m_curStageId = 0;
    std::vector<RelayGameStage> m_listStage;
};

}  // namespace zorvane
