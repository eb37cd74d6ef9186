#pragma once

#include "engine/objects/world.h"
#include "game/account/areas/relay_game_team_info.h"
#include "game/account/models/team_sum_power.h"
#include "game/match/combat/character_stat_object.h"
#include "game/match/combat/zv_in_game_char_action_count_group.h"
#include "game/match/lifecycle/zv_random.h"
#include "game/match/skills/skill_types.h"
#include "game/match/teams/team_types.h"
#include "game/match/teams/zv_in_game_team_base_params.h"
#include "game/match/timing/zv_in_game_tween_object.h"
#include "game/match/turns/turn_types.h"
#include "game/tables/row.h"

namespace zorvane {

class ZVInGameCharacterController;
class ZVInGameSkillInvokeObject;
class ZVInGameTeamFormationGroupObject;
struct JPersonalCombinationData;
struct JRelayGameCheerBuffData;
struct JTeamCombinationData;
struct JTeamMarkData;

// One side of a match: its characters and who of them stands inside, outside or on the bench, their formations and
// walks, substitutions, and the side's buffs. A character's formation number is its place: 0 to 3 inside, from 4 on
// outside, below 0 on the bench.
class ZVInGameTeamController : public engine::Component {
    FIELDS(ZVInGameTeamController, engine::Component, initParams)
public:
    using ObjectRef = engine::Ref<engine::Object>;
    using CharRef = engine::Ref<ZVInGameCharacterController>;
    using CharList = std::vector<CharRef>;

    static constexpr engine::Vec3 POSITION_BENCH{-30, 0, 0};

    struct InitParams {
        engine::Ref<ZVInGameTeamFormationGroupObject> formationObject;
        FIELDS(InitParams, void, formationObject)
    } initParams;

    struct ControllerInfo {
        int64_t sn = 0;
        int teamTypeNo = 0;  // 1: the player's side
        int markId = 0;
        int teamPassSkillGroupId = 0;
        std::string teamName;
        int teamPower = 0;
        bool isLose = false;    // nobody is left
        int raidTeamIndex = 0;  // the raid team on the court
        eTeamActionType curTeamActionType{};
        eGamePlayingTurnType curTurnType{};
        RandomPtr randomData = std::make_shared<ZVRandom>();

        std::vector<std::shared_ptr<ZVInGameCharacterData>> charDataList;  // by place; some may be empty
        std::shared_ptr<ZVInGameCharacterData> supporterCharCtr;           // cheers from afar
        CharList charCtrList, aliveCharCtrList, insideCharCtrList, outsideCharCtrList, benchCharCtrList, mvpCharCtrList;
        CharRef jumperCharCtr, captainCharCtr;
        CharRef curHasBallCharCtr;   // at the start; the turn engine knows who has it later
        CharRef nextHasBallCharCtr;  // gets the ball after the jump

        CharRef curEnemyDefCharCtr;  // of the other side: whom this one attacks
        CharRef myTargetingCharCtr;
        CharRef EnemyTargetingCharCtr;            // of this side: whom the other one aims at
        CharList enemyTargetingForceCharCtrList;  // who provokes, the latest last
        engine::Action<CharRef> onChangeTargetingForceCharCtrListener;

        ZVInGameCharacterStatObject myTeamAddStatObjData, enemyTeamAddStatObjData;  // added at the start of play
        ObjectRef skillInvokeParent;
        ZVInGameCharActionCountGroup teamActionCount;
        eSkillActiveActionEventType curSkillActiveActionEventType = eSkillActiveActionEventType::None;

        // Where the side's buffs come from.
        Row<JTeamMarkData> curTeamMarkTableData;
        Rows<JTeamCombinationData> curTeamCombiTableList;
        std::vector<int> teamCombinationSkillIdList;
        Rows<JPersonalCombinationData> curPersonalDataList;
        std::vector<int> personalCombinationSkillIdList;
        std::vector<int> teamLeaderMainSkillIdList;
        std::vector<int> supporterLeaderMainSkillIdList;
        Rows<JRelayGameCheerBuffData> curRelayGameCheerBuffDataList;
    } info;

    TeamSumPower refBattlePowerData;

    // The side that the object carries, or a new one; none for none.
    template <class Side = ZVInGameTeamController>
    static engine::Ref<Side> AddComponent(const ObjectRef& object) {
        return object ? object->getOrAdd<Side>() : nullptr;
    }
    // A character of no team yet, from its template; none without that.
    static CharRef instantiateCharacter(const ObjectRef& parent);

    // zv_in_game_team_controller.cpp: set-up and life cycle.
    void created() override;
    void SetInfo(const ZVInGameTeamBaseParams& params);
    void Create();
    void Init();  // sorts the characters into the lists, and names jumper, captain and supporter
    void GameInit();
    void ResetGame();
    void RestorePowerSaveMode();
    void Clear();
    void ResetCharCtrList();  // as `Clear`, but it stays the same team

    bool IsRelayGameTeam() const;
    bool IsRaidTeam() const;
    bool IsRaidEnemyTeam() const;
    CharList GetBossCharCtrList() const;
    CharList GetDoubleShootableCharacterList() const;
    static float GetCharacterListStatValue(const CharList& characters, eCharacterStat stat);

    // Picks: each is one draw from the side's source, and none without anybody to pick.
    void SetRandomData(const RandomPtr& source);
    float GetRandom(float min, float max) { return ZVRandom::GetRandom(min, max, info.randomData); }
    int GetRandom(int min, int max) { return ZVRandom::GetRandom(min, max, info.randomData); }
    CharRef GetCharCtrInInsideForRandom();  // one that can be aimed at, if there is any
    CharRef GetCharCtrInOutsideForRandom() { return pick(info.outsideCharCtrList); }
    CharRef GetDoubleShootCharForRandom() { return pick(GetDoubleShootableCharacterList()); }
    void UpdateNextHasBallCharacterControllerForRandom(eFormationSideType side);

    void SetChangeTargetingCharListener(engine::Action<CharRef> inOnAction);
    void DoChangeTargetingCharListener(const CharRef& character) const;

    // formations.cpp. A walk ends 0.3 s after its duration, facing `target` or, without one, the referee.
    void InitTeamFormationPosition(bool isReset);
    // Calls back after `duration`, when some may still be walking.
    void DoActionChanegFormationType(eTeamFormationType type, float duration, const ObjectRef& target = {},
                                     engine::Action<> inOnFinish = {});
    void DoActionMoveFormation(const CharRef& inCharCtr, float duration, const ObjectRef& target = {},
                               engine::Action<> inOnFinish = {});
    void MoveCharacterToPosition(const CharRef& inCharCtr, engine::Vec3 position, float duration,
                                 const ObjectRef& target = {}, engine::Action<> inOnFinish = {});
    engine::Vec3 GetCurrentFormationPosition(int formationNo) const;
    ObjectRef GetLimitFormationPositionObject() const { return placeOf(firstFreePlace(0)); }
    ObjectRef GetLimitFormationPositionObjectOfOutside() const { return placeOf(firstFreePlace(kFirstOutsidePlace)); }
    void UpdateChracterDirectionAll(const ObjectRef& target) { UpdateChracterDirection(info.charCtrList, target); }
    static void UpdateChracterDirection(const CharList& characters, const ObjectRef& target);
    static void DoPlayCharAniamtion(const CharList& characters, const std::string& name, bool isForce);

    // substitutes.cpp: who follows a knock-out. Calls back when the substitute, or else the fallen one, has arrived.
    void DoActionCharacterDead(const CharRef& inCharCtr, engine::Action<> inOnFinish);
    CharRef GetChangeCharacterInBench(const CharRef& inCharCtr) const;  // the next of its relay line
    CharRef GetChangeCharacterInOutSide() const;
    void UpdateRelayGameMemberHP();  // writes their health back to the account
    void ChangeNextRaidTeam();

    // buffs.cpp
    void InitBuff();
    void InitTeamMarkBuff();
    void InitTeamLeaderSkillBuff();
    void InitTeamCombinationBuff(const CharList& characters);
    void InitPersnolCombinationBuff(const CharList& characters);
    void InitRaidBuff();  // leader and combinations of the raid team on the court
    void InitRelayGameCheerBuff();
    void InitRaidEnemyRankStat();
    void InitSupporterLeaderSkillBuff();
    void InitAwayGameBuff();

    // counters.cpp: what all members share of stats, deeds and skills.
    void InitBattlePower();
    void AddCharStat(const std::vector<StatGroupPtr>& groups);
    void SubCharStat(const std::vector<StatGroupPtr>& groups);
    void UpdateCharStat();
    void AddTeamStat();
    void SubTeamStat();
    void SetCharActionCount(eSkillActiveActionEventType type, float value);
    void AddCharActionCount(eSkillActiveActionEventType type, float value);
    void AddCharActionCountFromChar(eSkillActiveActionEventType type, float value);
    void UpdateSkillActionEvent(eSkillActiveActionEventType type,
                                const engine::Ref<ZVInGameSkillInvokeObject>& invokeObject = {},
                                engine::Action<> inOnFinish = {});
    void AddTurnStack(int inValue);
    void RefleshSkill();
    void UpdateMvpCharCtrList();

protected:
    // Makes the character at `place` and has it `join`.
    virtual void makeCharacter(int place, const std::shared_ptr<ZVInGameCharacterData>& data);
    void join(const CharRef& character, int place, const std::shared_ptr<ZVInGameCharacterData>& data);

private:
    static constexpr int kFirstOutsidePlace = 4;

    CharRef pick(const CharList& characters);
    CharRef findBySn(int64_t sn) const;
    void initOrdinary();
    void initSupporter();
    bool rests(const ZVInGameCharacterController& character) const;
    void emptyPlaces();
    void sortIn(const CharRef& character);
    void hideBenchBars();
    ObjectRef placeOf(int formationNo) const;
    int firstFreePlace(int lowest) const;
    void selectFormation(eTeamFormationType type);
    void putOnPlace(const CharRef& character);

    void initRelay();
    void initRaid();
    void numberRaidTeams();
    void applyRelayHealth();
    void fieldRaidTeam(int index);
    void replaceFromBench(const CharRef& dead, engine::Action<> inOnFinish);
    void replaceFromOutside(const CharRef& dead, engine::Action<> inOnFinish);

    ZVInGameTweenObject m_walks{this};  // a replay calls them off
};

// The player's side.
class ZVInGameUserTeamCtr : public ZVInGameTeamController {
    FIELDS(ZVInGameUserTeamCtr, ZVInGameTeamController)
    void makeCharacter(int place, const std::shared_ptr<ZVInGameCharacterData>& data) override;
};

// The other one. In an athletic match it consists of things.
class ZVInGameEnemyTeamCtr : public ZVInGameTeamController {
    FIELDS(ZVInGameEnemyTeamCtr, ZVInGameTeamController)
    void makeCharacter(int place, const std::shared_ptr<ZVInGameCharacterData>& data) override;
};

}  // namespace zorvane
