#include "game/app/zorvane_data_storage.h"

#include "engine/base/format.h"
#include "game/app/constants.h"
#include "game/app/zorvane_application.h"
#include "game/content/sound_manager.h"
#include "game/match/skills/zv_skill_table_data.h"
#include "game/net/protocol/character_records.h"
#include "game/tables/character_records.h"
#include "game/tables/settings_records.h"
#include "game/tables/stage_records.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

using engine::Routine;

COMPONENT(ZorvaneDataStorage)

namespace {

constexpr int kTables = static_cast<int>(TABLEDATA::MAX);
constexpr int kStartTables = static_cast<int>(TABLEDATA::JMiniGame) + 1;

}  // namespace

ZorvaneDataStorage::ZorvaneDataStorage() = default;
ZorvaneDataStorage::~ZorvaneDataStorage() = default;

void ZorvaneDataStorage::SettingStartDB(engine::Action<> _endListener) {
    StartTableLoadFinishListener = std::move(_endListener);
    run(StartDBInit());
}

Routine ZorvaneDataStorage::StartDBInit() {
    tables().Init();
    for (int table = 0; table < kStartTables; ++table) co_await LoadTable(table, false);
    isStartDataLoadComplate = true;
    StartTableLoadFinishListener();
}

// A bundle that another load holds is asked again.
Routine ZorvaneDataStorage::LoadTable(int table, bool useBundle) {
    while (!tables().LoadTable(static_cast<TABLEDATA>(table), useBundle)) co_await engine::nextFrame();
}

Routine ZorvaneDataStorage::LoadLocalDatabase_New(engine::Action<> _endListener) {
    if (_endListener) TableLoadFinishListener = std::move(_endListener);
    if (!isStartDataLoadComplate) co_await StartDBInit();
    const bool useBundle = ZorvaneApplication::Instance()->EnableBundle;
    tables().Init();
    for (int table = 0; table < kTables; ++table) {
        co_await LoadTable(table, useBundle);
        co_await engine::endOfFrame();
        TableLoadChangeValueListener(kTables, table + 1);
    }
    buildSkillIndex();
    co_await SoundManager::ins()->LoadSoundTable();
    isDataLoadComplate = true;
    std::exchange(TableLoadFinishListener, {})();
}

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
    add(tables().GetTableData<T::JSkill_Common>(), eSkillType::NONE);
    add(tables().GetTableData<T::JSkill_Defence>(), eSkillType::DefenceSkill);
    add(tables().GetTableData<T::JSkill_Double>(), eSkillType::DoubleShotSkill);
    add(tables().GetTableData<T::JSkill_Leader>(), eSkillType::LeaderSkill);
    add(tables().GetTableData<T::JSkill_Special>(), eSkillType::SpecialSkill);
    add(tables().GetTableData<T::JSkill_Power>(), eSkillType::PowerSkill);
    add(tables().GetTableData<T::JSkill_Transcend>(), eSkillType::TranscendSkill);
    add(tables().GetTableData<T::JSKill_Team>(), eSkillType::TeamSkill);
}

ZorvaneDataStorage::SkillPtr ZorvaneDataStorage::GetSkillData(int _skillID) const {
    const auto found = Dic_SkillTableData.find(_skillID);
    return found == Dic_SkillTableData.end() ? nullptr : found->second;
}

int ZorvaneDataStorage::GetCharLevelMax(const Row<JCharacterData>& inTableData, int inTranscendGrade,
                                        int inAwakenGrade) {
    if (!inTableData) return 1;
    const JCharacterData& character = *inTableData;
    if (inAwakenGrade >= 1 && character.MaxAwakenGrade >= 1) return atLevel(character.AwakenMaxLv, inAwakenGrade);
    if (inTranscendGrade >= 1 && character.MaxTranscendGrade >= 1)
        return atLevel(character.TranscendMaxLv, inTranscendGrade);
    return character.MaxLv;
}

float ZorvaneDataStorage::GetUserExpPercent(int inTotalExp) {
    int sum = 0;
    for (int level = 1; level <= Constants::MAX_ACCOUNT_LEVEL; ++level) {
        const Row<JAccountInfoData> row = tables().GetAccountInfoData(level);
        if (!row) return 0;
        sum += row->RequireExp;
        if (sum < inTotalExp) continue;
        if (sum == inTotalExp || row->RequireExp == 0) return 0;
        return 1 - static_cast<float>(sum - inTotalExp) / static_cast<float>(row->RequireExp);
    }
    return 0;
}

Rows<JStoryModeDialogData> ZorvaneDataStorage::GetStoryModeDialogList(int inStageDialogGroupId) {
    return tables().all<TABLEDATA::JStoryModeDialog>("StageDialogGroupId", inStageDialogGroupId);
}

}  // namespace zorvane
