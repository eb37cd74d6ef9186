/*
 * Sets up and resets state that outlives single screens, keeps the player's switches in the device
 * settings, and decides whether a content is open. The questions about contents rest on
 * conditionMet: CheckContentsOpen takes its answer as it is, while ShortCut first asks
 * isShortCutCheck, which goes by the milder isShortCut. ForgetAccount puts back what belongs to
 * the account but leaves the device settings alone.
 */
#include "game/app/state/game_manager.h"

#include <algorithm>

#include "engine/base/lists.h"
#include "engine/device/device.h"
#include "game/account/areas/zv_user_data_story.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_global_buff_info.h"
#include "game/app/state/user_info.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/match/lifecycle/zv_in_game_manager/zv_in_game_manager.h"
#include "game/match/turns/zv_in_game_playing_manager/zv_in_game_playing_manager.h"
#include "game/net/protocol/account_records.h"
#include "game/net/protocol/payload_records.h"
#include "game/tables/settings_records.h"
#include "game/tables/stage_records.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/popup_base.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"

namespace zorvane {

using engine::device;
using engine::parseEnum;

namespace {

// Reaching the value is enough: with a Value of 10, team level 10 opens the content and level 9
// does not. A condition of another kind counts as not met.
bool conditionMet(const JOpenContentsData& content) {
    switch (static_cast<eOPEN_CONTENTS_CONDITION>(content.OpenContentsType)) {
        case eOPEN_CONTENTS_CONDITION::AccountLevel:
            return account().userData.GetTeamLevel() >= content.Value;
        case eOPEN_CONTENTS_CONDITION::StageClear:
            return account().storyData.hasStar(content.Value);
    }
    return false;
}

// The one window that a closed content keeps shut; others can be visited before.
constexpr struct {
    EWINDOW_NAME window;
    eOPEN_CONTENTS_TYPE content;
} ownWindows[] = {{EWINDOW_NAME::WeeklyWindow, eOPEN_CONTENTS_TYPE::WeeklyMatch},
                  {EWINDOW_NAME::TowerWindow, eOPEN_CONTENTS_TYPE::ChallengeTower},
                  {EWINDOW_NAME::LeagueWindow, eOPEN_CONTENTS_TYPE::MainLeague},
                  {EWINDOW_NAME::AwayWindow, eOPEN_CONTENTS_TYPE::AwayGame}};

// Compares names because the table row holds its type as text. A closed WeeklyMatch shuts
// WeeklyWindow, but the same row does not shut TowerWindow.
bool isOwnWindow(EWINDOW_NAME window, std::string_view content) {
    return std::ranges::any_of(
        ownWindows, [&](const auto& own) { return own.window == window && engine::enumName(own.content) == content; });
}

// Whether the shortcut may be followed.
bool isShortCut(const JOpenContentsData& content, const std::string& shortCutId) {
    if (conditionMet(content)) return true;
    const auto condition = static_cast<eOPEN_CONTENTS_CONDITION>(content.OpenContentsType);
    // An unmet StageClear refuses the shortcut. A kind outside the enum lets it pass, although
    // conditionMet says no to it.
    if (condition != eOPEN_CONTENTS_CONDITION::AccountLevel) return condition != eOPEN_CONTENTS_CONDITION::StageClear;
    EWINDOW_NAME window;
    ePopup popup;
    // With the account level unmet, the target decides: a window passes unless it is the content's
    // own, a popup passes, and a name that is neither is refused.
    return parseEnum(shortCutId, window) ? !isOwnWindow(window, content.ContentsType) : parseEnum(shortCutId, popup);
}

}  // namespace

GameManager::GameManager()
    : mUserInfo(std::make_shared<UserInfo>()),
      Timer_Day(engine::calendar(device().clock.local()).day),
      _globalDropEventInfo(std::make_unique<ResGlobalDropEventInfo>()) {}
// Defined here because the header only declares ResGlobalDropEventInfo, and the unique_ptr needs
// the complete type to delete it.
GameManager::~GameManager() = default;

void GameManager::UserInfoInitialize() {
    TicketOrder = TicketZoneSortNum = TicketGradeSortNum = 1;
    // The constructor took the day from the device's clock. If that differed from the server's
    // day, fixedUpdate would see a new day as soon as the scene is OutGame.
    Timer_Day = engine::calendar(serverNow()).day;
}

void GameManager::ForgetAccount() {
    mUserInfo = std::make_shared<UserInfo>();
    // Assigns only the LeftByReplies part. Whatever its bases hold is reset with it, while a
    // member of GameManager itself needs a line of its own here.
    static_cast<LeftByReplies&>(*this) = LeftByReplies();
    GolbalBuff_Init();
    // A fresh GoodsRefill has an amount of zero, so its step gives nothing until SetShoesTimer and
    // SetLeagueTiecketTimer have run again.
    m_shoes = m_leagueTickets = {};  // the next account has limits of its own
    currentInGameRule = eInGameRule::NONE;
    TeamChallengeData = {};
    ClearRepeatBattle();
    storyRepeatBattleRewardList.clear();
}

engine::Ref<ZVInGameManager> GameManager::inGameManager() {
    if (!_inGameManager) _inGameManager = engine::world().first<ZVInGameManager>();
    return _inGameManager;
}

engine::Ref<ZVInGamePlayingManager> GameManager::inGamePlayingManager() {
    if (!_inGamePlayingManager) _inGamePlayingManager = engine::world().first<ZVInGamePlayingManager>();
    return _inGamePlayingManager;
}

void GameManager::ClearRepeatBattle() {
    isRepeatBattle = false;
    RepeatBattleCount = maxRepeatBattleCount = 0;
    ClearRepeatBattleRecord();
}

void GameManager::ClearRepeatBattleRecord() { RepeatBattleWinCount = RepeatBattleLoseCount = 0; }

namespace {

// The first question stores the answer that a new player gets.
int storedInt(std::string_view key, int first) {
    engine::Settings& settings = device().settings;
    // Once the default is written, a later change of first no longer reaches this device.
    if (!settings.has(key)) settings.setInt(key, first);
    return settings.getInt(key);
}

}  // namespace

bool GameManager::bPowerSaveMode() const { return storedInt("bPowerSaveMode", 1) == 1; }
void GameManager::SetPowerSaveMode(bool on) { device().settings.setInt("bPowerSaveMode", on); }
eRepeatBattleSpeed GameManager::repeatBattleSpeed() const {
    return static_cast<eRepeatBattleSpeed>(storedInt("repeatBattleSpeed", static_cast<int>(eRepeatBattleSpeed::X2)));
}
void GameManager::SetRepeatBattleSpeed(eRepeatBattleSpeed speed) {
    device().settings.setInt("repeatBattleSpeed", static_cast<int>(speed));
}
bool GameManager::isRepeatResultLose() const { return storedInt("isRepeatResultLose", 0) == 1; }
void GameManager::SetRepeatResultLose(bool goesOn) { device().settings.setInt("isRepeatResultLose", goesOn); }
bool GameManager::CheckNotShowNotice() const { return device().settings.getInt("CheckNotShowNotice") == 1; }
void GameManager::SetCheckNotShowNotice(bool hidden) { device().settings.setInt("CheckNotShowNotice", hidden); }

void GameManager::Initialize() {
    // Overwrites what was stored before; isRepeatResultLose and CheckNotShowNotice keep their
    // values.
    SetPowerSaveMode(true);
    SetRepeatBattleSpeed(eRepeatBattleSpeed::X2);
}

bool GameManager::CheckContentsOpen(std::string_view strContentsType) {
    const Row<JOpenContentsData> content = tables().first<TABLEDATA::JOpenContents>("ContentsType", strContentsType);
    // A type without a row in the table counts as open.
    return !content || conditionMet(*content);
}

void GameManager::ShortCut(int openContentId, const std::string& shortCutId, const std::string& Depth1,
                           const std::string& Depth2) {
    if (isShortCutCheck(openContentId, shortCutId)) return;
    EWINDOW_NAME window;
    ePopup popup;
    // Windows are tried first, so a name found in both enums leads to the window. A name in
    // neither does nothing.
    if (parseEnum(shortCutId, window)) {
        windows().ShortCutWindow(window, Depth1, Depth2);
    } else if (parseEnum(shortCutId, popup)) {
        if (const auto opened = windows().ShowPopup(popup, false)) opened->SetEnterState(Depth1, Depth2);
    }
}

bool GameManager::isShortCutCheck(int openContentId, const std::string& shortCutId) {
    const Row<JOpenContentsData> content = tables().GetOpenContentsData(openContentId);
    // An id of 0, or one without a row, puts no condition on the shortcut.
    if (openContentId == 0 || !content || isShortCut(*content, shortCutId)) return false;
    if (eOPEN_CONTENTS_CONDITION(content->OpenContentsType) == eOPEN_CONTENTS_CONDITION::StageClear) {
        const Row<JStoryStageData> stage = tables().GetStoryStageData(content->Value);
        // Still closed, but without the toast, when the stage or its world has no row.
        if (!stage || !tables().GetStoryWorldData(stage->WorldId)) return true;
    }
    windows().ShowToastPopupTable("SERVER_ERROR_0417");
    return true;
}

}  // namespace zorvane
