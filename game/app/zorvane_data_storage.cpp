/*
 * Loads the design tables, builds one index of all skills from them, and answers small questions
 * about levels, dialogues, pictures and deck buffs. The start tables come first and without
 * bundles. The full load then goes over every table from the beginning, rebuilds the skills, loads
 * the sounds and only then reports its end. Skills cannot be found before the index is built, and
 * the level and dialogue lookups read the same shared tables, so they need a load before them as
 * well.
 */
#include "game/app/zorvane_data_storage.h"

#include "engine/assets/assets.h"
#include "engine/base/format.h"
#include "game/app/common/constants.h"
#include "game/app/zorvane_application.h"
#include "game/content/ab_downloader.h"
#include "game/content/sound_manager.h"
#include "game/match/skills/zv_skill_table_data.h"
#include "game/match/teams/team_deck_buff.h"
#include "game/net/protocol/character_records.h"
#include "game/tables/character_records.h"
#include "game/tables/settings_records.h"
#include "game/tables/stage_records.h"
#include "game/tables/table.h"
#include "game/tables/zv_character_data_util.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

using engine::Routine;

COMPONENT(ZorvaneDataStorage)

namespace {

constexpr int kTables = static_cast<int>(TABLEDATA::MAX);
constexpr int kTablesAtOnce = 8;  // one a frame would be a wait of seconds
// JMiniGame itself belongs to the start tables, hence the one added. A table whose number is put
// before it becomes a start table too.
constexpr int kStartTables = static_cast<int>(TABLEDATA::JMiniGame) + 1;

}  // namespace

ZorvaneDataStorage::ZorvaneDataStorage() = default;
ZorvaneDataStorage::~ZorvaneDataStorage() = default;

void ZorvaneDataStorage::SettingStartDB(engine::Action<> _endListener) {
    // Stored before the routine runs, because StartDBInit calls the member once its last table is
    // in.
    StartTableLoadFinishListener = std::move(_endListener);
    run(StartDBInit());
}

// LoadLocalDatabase_New also runs this when the start tables are not there yet, so the start
// listener is called on that way too.
Routine ZorvaneDataStorage::StartDBInit() {
    tables().Init();
    for (int table = 0; table < kStartTables; ++table) co_await LoadTable(table, false);
    isStartDataLoadComplate = true;
    StartTableLoadFinishListener();
}

Routine ZorvaneDataStorage::LoadTable(int number, bool useBundle) {
    const auto table = static_cast<TABLEDATA>(number);
    // The table is read from its bundle right after this, so the routine has to wait for the
    // bundle first.
    if (useBundle)
        co_await ABDownloader::OpenBundle(ABDownloader::Instance()->FindAssetBundleName(tableInfo(table).name), false,
                                          1);
    tables().LoadTable(table, useBundle);
}

Routine ZorvaneDataStorage::LoadLocalDatabase_New(engine::Action<> _endListener) {
    // Without an argument, a listener that was put into the member earlier stays in place.
    if (_endListener) TableLoadFinishListener = std::move(_endListener);
    if (!isStartDataLoadComplate) co_await StartDBInit();
    const bool useBundle = ZorvaneApplication::Instance()->EnableBundle;
    tables().Init();
    for (int table = 0; table < kTables; ++table) {
        co_await LoadTable(table, useBundle);
        // Waits after tables 8, 16, 24 and so on, which lets the loading bar be drawn in between.
        if ((table + 1) % kTablesAtOnce == 0) co_await engine::endOfFrame();
        TableLoadChangeValueListener(kTables, table + 1);
    }
    buildSkillIndex();
    co_await SoundManager::ins()->LoadSoundTable();
    isDataLoadComplate = true;
    // The member is emptied before the call, so the listener may start another load with a
    // listener of its own. It already finds isDataLoadComplate true.
    std::exchange(TableLoadFinishListener, {})();
}

// The list and the map share one object for each skill. Pointers handed out before a rebuild keep
// their old object alive, but they show the old values.
void ZorvaneDataStorage::buildSkillIndex() {
    ListSkillTableData.clear();
    Dic_SkillTableData.clear();
    const auto add = [this](const Rows<JSkill_CommonData>& rows, eSkillType type) {
        for (const Row<JSkill_CommonData>& row : rows) {
            const auto skill = std::make_shared<const ZVSkillTableData>(*row, type);
            if (Dic_SkillTableData.emplace(skill->Id, skill).second)
                ListSkillTableData.push_back(skill);
            else
                engine::logError(engine::format("the skill {0} stands in two tables; the first one counts", skill->Id));
        }
    };
    using T = TABLEDATA;
    // The order decides between equal ids: a skill that stands in both the common and the team
    // table keeps the type NONE.
    add(tables().GetTableData<T::JSkill_Common>(), eSkillType::NONE);
    add(tables().GetTableData<T::JSkill_Defence>(), eSkillType::DefenceSkill);
    add(tables().GetTableData<T::JSkill_Double>(), eSkillType::DoubleShotSkill);
    add(tables().GetTableData<T::JSkill_Leader>(), eSkillType::LeaderSkill);
    add(tables().GetTableData<T::JSkill_Special>(), eSkillType::SpecialSkill);
    add(tables().GetTableData<T::JSkill_Power>(), eSkillType::PowerSkill);
    add(tables().GetTableData<T::JSkill_Transcend>(), eSkillType::TranscendSkill);
    add(tables().GetTableData<T::JSKill_Team>(), eSkillType::TeamSkill);
}

// Null for an id that no skill table has.
ZorvaneDataStorage::SkillPtr ZorvaneDataStorage::GetSkillData(int _skillID) const {
    const auto found = Dic_SkillTableData.find(_skillID);
    return found == Dic_SkillTableData.end() ? nullptr : found->second;
}

int ZorvaneDataStorage::GetCharLevelMax(const Row<JCharacterData>& inTableData, int inTranscendGrade,
                                        int inAwakenGrade) {
    return zorvane::GetCharLevelMax(inTableData, inTranscendGrade, inAwakenGrade);
}

// Adds up what the levels require until the sum reaches the total, then measures how far the total
// is into that last level. If levels 1 and 2 require 100 and 200, a total of 150 stops at level 2
// with a sum of 300 and gives 1 - 150 / 200 = 0.25. A missing row gives 0, and so does a total
// beyond the last level.
float ZorvaneDataStorage::GetUserExpPercent(int inTotalExp) {
    int sum = 0;
    for (int level = 1; level <= Constants::MAX_ACCOUNT_LEVEL; ++level) {
        const Row<JAccountInfoData> row = tables().GetAccountInfoData(level);
        if (!row) return 0;
        sum += row->RequireExp;
        if (sum < inTotalExp) continue;
        // A total that exactly fills a level counts as the start of the next one. The second test
        // keeps the division below from dividing by zero.
        if (sum == inTotalExp || row->RequireExp == 0) return 0;
        return 1 - static_cast<float>(sum - inTotalExp) / static_cast<float>(row->RequireExp);
    }
    return 0;
}

Rows<JStoryModeDialogData> ZorvaneDataStorage::GetStoryModeDialogList(int inStageDialogGroupId) {
    return tables().all<TABLEDATA::JStoryModeDialog>("StageDialogGroupId", inStageDialogGroupId);
}

engine::AssetPtr ZorvaneDataStorage::GetTexture2D(eTexture2DKinds _kinds, std::string_view _fileName) {
    static constexpr std::string_view ParentPath = "Texture/Collection/";
    // The place in this list is the value of eTexture2DKinds, so the two must change together:
    // SKILLICON_OFFENCE is 5 and leads to "Skill/Offence/".
    static constexpr std::string_view FolderPath[] = {"",
                                                      "CharacterCutScene/",
                                                      "StoryBg/",
                                                      "StadiumThumb/",
                                                      "DialogCutScene/",
                                                      "Skill/Offence/",
                                                      "Skill/Defence/",
                                                      "Skill/CustomSkill/"};
    if (_kinds == eTexture2DKinds::NONE) return nullptr;
    const std::string path = engine::format("{0}{1}{2}", ParentPath, FolderPath[static_cast<int>(_kinds)], _fileName);
    return engine::assets().load(path, engine::AssetType::Texture);
}

// An id of zero or below gives an empty list and does not reach the table.
TeamDeckBuffs ZorvaneDataStorage::GetTeamDeckTableDataList_TeamCount(int inTeamId) {
    return inTeamId > 0 ? zvTeamDataUtil::stTeamDeckBuffDataTable_TeamCount()[inTeamId] : TeamDeckBuffs();
}

TeamDeckBuffs ZorvaneDataStorage::GetTeamDeckTableDataList_Person(int inPersonId) {
    return inPersonId > 0 ? zvTeamDataUtil::stTeamDeckBuffDataTable_Person()[inPersonId] : TeamDeckBuffs();
}

}  // namespace zorvane
