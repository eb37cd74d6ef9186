#pragma once

#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/assets/asset.h"
#include "game/app/common/singletons.h"
#include "game/tables/row.h"

namespace zorvane {

struct TeamDeckBuffTableStruct;
struct JCharacterData;
struct JStoryModeDialogData;
struct UserCharacter;
struct UserTeam;
struct ZVSkillTableData;

ENUM(eTexture2DKinds, NONE = 0, COLLECTION_CHARACTER_CUTSCENE = 1, COLLECTION_STADIUM = 2,
     COLLECTION_STADIUM_THUMNAIL = 3, COLLECTION_DIALOGCUTSCENE = 4, SKILLICON_OFFENCE = 5, SKILLICON_DEFENCE = 6,
     SKILLICON_CUSTOM = 7)

// Loads the design tables, one after another behind a loading bar, and keeps one list of all skills.
class ZorvaneDataStorage : public zvSingleTon<ZorvaneDataStorage> {
    FIELDS(ZorvaneDataStorage, zvSingleTon<ZorvaneDataStorage>)
public:
    using SkillPtr = std::shared_ptr<const ZVSkillTableData>;

    ZorvaneDataStorage();
    ~ZorvaneDataStorage() override;

    // The few tables that are needed before any bundle is there.
    void SettingStartDB(engine::Action<> _endListener);
    // All tables, then the skills and the sounds. A given listener becomes `TableLoadFinishListener`.
    engine::Routine LoadLocalDatabase_New(engine::Action<> _endListener = {});

    bool isDataLoadComplate = false;  // stays true while the tables are loaded again
    bool isStartDataLoadComplate = false;
    engine::Action<> StartTableLoadFinishListener;
    engine::Action<int, int> TableLoadChangeValueListener;  // how many there are, and how many are done
    engine::Action<> TableLoadFinishListener;               // called once

    // Done by the load; anew after a change of the tables.
    void buildSkillIndex();
    SkillPtr GetSkillData(int _skillID) const;
    std::vector<SkillPtr> ListSkillTableData;

    // What the log-in holds while it fills the account.
    std::vector<UserCharacter> UserCharacterList;
    std::vector<UserTeam> userTeamList;

    static int GetCharLevelMax(const Row<JCharacterData>& inTableData, int inTranscendGrade, int inAwakenGrade);
    // How much of the present account level is done, from 0 to 1.
    static float GetUserExpPercent(int inTotalExp);
    static Rows<JStoryModeDialogData> GetStoryModeDialogList(int inStageDialogGroupId);
    static engine::AssetPtr GetTexture2D(eTexture2DKinds _kinds, std::string_view _fileName);  // may be none
    // The deck buffs that a team or a person has a part in.
    using DeckBuffs = std::vector<std::shared_ptr<const TeamDeckBuffTableStruct>>;
    static DeckBuffs GetTeamDeckTableDataList_TeamCount(int inTeamId);
    static DeckBuffs GetTeamDeckTableDataList_Person(int inPersonId);

private:
    engine::Routine StartDBInit();
    engine::Routine LoadTable(int number, bool useBundle);

    std::unordered_map<int, SkillPtr> Dic_SkillTableData;
};

}  // namespace zorvane
