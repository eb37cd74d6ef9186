#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/dates.h"
#include "game/app/common/singletons.h"
#include "game/app/state/collection_book.h"
#include "game/app/state/golden_pass_state.h"
#include "game/app/state/goods_refill.h"
#include "game/app/state/open_contents_type.h"
#include "game/app/state/server_lists.h"
#include "game/app/state/sub_story_progress.h"
#include "game/app/state/trial_progress.h"
#include "game/match/lifecycle/in_game_rule.h"
#include "game/tables/row.h"

namespace zorvane {

struct JChallengeTowerData;
struct JTeamChallengeData;
struct JUndergroundStadiumData;
struct JWeeklyGameStageData;
struct ResGlobalDropEventInfo;
struct RewardDatabase;
struct UserGlobalBuffInfo;
class ZVInGameManager;
class ZVInGamePlayingManager;
enum class BuffType : int;

ENUM(eScene_Status, None = 0, Login = 1, OutGame = 2, InGame = 3)
ENUM(eRepeatBattleSpeed, BASE = 0, X2 = 1, X4 = 2)

// What replies have left for the screens, beside the account's stores. It is one account's: the next starts without.
struct LeftByReplies : CollectionBook, GoldenPassState, ServerLists, SubStoryProgress, TrialProgress {};

// The live state of the game beside its tables: the account, the match that is being entered or played, and what
// several screens share. It lives as long as the program.
class GameManager : public MonoSingleton<GameManager>, public LeftByReplies {
    FIELDS(GameManager, MonoSingleton<GameManager>)
public:
    GameManager();
    ~GameManager() override;

    // The account's stores; see game/app/state/user_info.h.
    struct UserInfo;
    std::shared_ptr<UserInfo> mUserInfo;
    // When the lobby is ready.
    void UserInfoInitialize();
    // Ends everything that belongs to the account, for a restart, and the match that was under way.
    void ForgetAccount();

    eScene_Status SceneStatus = eScene_Status::None;
    void SetSceneStatus(eScene_Status status) { SceneStatus = status; }

    bool isReviewServerConnected = false;
    void SetReviewServerConnect() { isReviewServerConnected = true; }
    bool _isFirstRunApp = true;
    // How the away-game window sorts its tickets.
    int TicketOrder = 1;
    int TicketZoneSortNum = 1;
    int TicketGradeSortNum = 1;

    // The match's managers; none outside a match.
    engine::Ref<ZVInGameManager> inGameManager();
    engine::Ref<ZVInGamePlayingManager> inGamePlayingManager();

    // What the next match is about. It stays set afterwards, for replays and next stages.
    eInGameRule currentInGameRule = eInGameRule::NONE;
    bool IsPvpGame(eInGameRule rule) const { return rule == eInGameRule::INGAME_MAINLEAGUE; }
    Row<JChallengeTowerData> ChallengeTowerData;
    Row<JWeeklyGameStageData> ChallengeDailyBattleData;
    Row<JUndergroundStadiumData> UnderGroundStadiumData;
    Row<JTeamChallengeData> TeamChallengeData;
    bool isUsePaidTicket = false;

    // A run of battles that repeats itself.
    bool isRepeatBattle = false;
    int RepeatBattleCount = 0;
    int maxRepeatBattleCount = 0;
    std::vector<RewardDatabase> storyRepeatBattleRewardList;
    int RepeatBattleWinCount = 0;
    int RepeatBattleLoseCount = 0;
    void ClearRepeatBattle();
    void ClearRepeatBattleRecord();

    // Kept on the device.
    bool bPowerSaveMode() const;
    void SetPowerSaveMode(bool on);
    eRepeatBattleSpeed repeatBattleSpeed() const;
    void SetRepeatBattleSpeed(eRepeatBattleSpeed speed);
    bool isRepeatResultLose() const;  // a lost battle does not end the run
    void SetRepeatResultLose(bool goesOn);
    bool CheckNotShowNotice() const;
    void SetCheckNotShowNotice(bool hidden);
    // Each log-in begins with saved power and the speed X2.
    void Initialize();
    bool IsPowerSaveMode() const { return isRepeatBattle && bPowerSaveMode(); }

    // Whether the player has reached what opens this content.
    bool CheckContentsOpen(std::string_view strContentsType);
    bool CheckContentsOpen(eOPEN_CONTENTS_TYPE content) { return CheckContentsOpen(engine::enumName(content)); }
    // Follows a mission's button to the window or popup of that name, or tells that its content is still closed.
    void ShortCut(int openContentId, const std::string& shortCutId, const std::string& Depth1,
                  const std::string& Depth2);
    bool isShortCutCheck(int openContentId, const std::string& shortCutId);  // true when it is closed

    // Applies the totals of a reply to the account. What stays in the bundle is what was gained, for showing: it must
    // not be applied again.
    RewardDatabase& UpdateRewardData(RewardDatabase& rewards);

    // Buffs on the whole account. Those that the player bought come one by one, the server's events as a full list.
    void SetBuffList(std::vector<UserGlobalBuffInfo> newBuffs, bool isUserBuff);
    std::vector<UserGlobalBuffInfo> ListGlobalBuff() const;         // active now
    void SetListGlobalBuff(std::vector<UserGlobalBuffInfo> buffs);  // without those that have ended
    std::vector<UserGlobalBuffInfo> GetGlobalBuff(BuffType type) const;
    void GolbalBuff_Init();

    // Stamina and league tickets come back by themselves, from the first set-up on.
    void SetShoesTimer();
    void SetLeagueTiecketTimer();
    engine::TimeSpan SHOES_REMAINDER_DATE() const { return m_shoes.untilNext; }  // until the next one
    engine::TimeSpan SHOES_REMAINDER_DATE_TOTAL() const { return m_shoes.untilFull; }
    engine::TimeSpan TICKET_REMAINDER_DATE() const { return m_leagueTickets.untilNext; }
    engine::TimeSpan TICKET_REMAINDER_DATE_TOTAL() const { return m_leagueTickets.untilFull; }
    // Asks for the goods of the new day.
    void ChangeDay(engine::Action<> actFinish = {});

    // The server's drop event; its subscribers hear when it begins and ends.
    const ResGlobalDropEventInfo& globalDropEventInfo() const { return *_globalDropEventInfo; }
    void SetGlobalDropEventInfo(const ResGlobalDropEventInfo& event);
    bool isRunningGlobalDropEvent = false;
    engine::Signal<> onGlobalDropEventChanged;

    void fixedUpdate() override;

private:
    void checkDropEvent();

    engine::Ref<ZVInGameManager> _inGameManager;
    engine::Ref<ZVInGamePlayingManager> _inGamePlayingManager;
    std::vector<UserGlobalBuffInfo> _listUserBufff;
    std::vector<UserGlobalBuffInfo> _listGlobalBuff;
    GoodsRefill m_shoes;
    GoodsRefill m_leagueTickets;
    int Timer_Day;  // of the month, when the day last changed or the account was loaded
    std::unique_ptr<ResGlobalDropEventInfo> _globalDropEventInfo;
};

}  // namespace zorvane
