#pragma once

#include <deque>
#include <set>

#include "engine/objects/component.h"
#include "game/net/protocol/enums.h"
#include "game/net/requests/answers.h"

namespace engine {
class Button;
class Label;
class Progress;
}  // namespace engine

namespace zorvane {

class MiniGameSlidingPuzzle;
class PopupBase;
class PopupConsent;
class PopupNickName;
class zvIntroPref;
enum class ResponseResult : int;

ENUM(LoginStep_New, None = 0, InitUserDB = 1, LoadStartDB = 2, InitSetting = 3, IntroPlay = 4, IntroEnd = 5,
     CheckPermission = 6, Check_GPGS = 7, VersionCheck = 8, LoadBundleReady = 9, LoadBundleStart = 10,
     LoadBundleEnd = 11, LoadResourcesReady = 12, LoadResourcesStart = 13, LoadResourcesEnd = 14, LoginIDCheck = 15,
     ServerConnectReady = 16, CreateAccount = 17, UserConsentWindow = 18, CreateNickName = 19, GoogleLogin = 20,
     LoadServerData = 21, ReadyToLobby = 22, GameServerConnect = 23, AccountCheck = 24, AccountLogin = 25, Waiting = 26)

// Leads from the title to the lobby, step by step: checks, content, sign-in, the account's data, and the touch. Each
// step ends by entering another one, at once or from an answer.
class zvLoginManager : public engine::Component {
    FIELDS(zvLoginManager, engine::Component, laDevVersion, ParentServerConnect, texPermissionWindow,
           btnPermissionCheck, spLoadingG, laLoadingPer, btnTouchLogin, btnGuestLogin, btnLudoviaLogin,
           btnFaceBookLogin, btnGoogleLogin, btnGameCenterLogin, btnGameSingInWithAppleLogin, videoSkipButton,
           goParentIntro)
    HANDLERS(GetUnityMessageLudoviaUserData)
public:
    using Step = LoginStep_New;
    using Done = engine::Action<>;
    using Report = engine::Action<bool>;

    Step CurrentLoginStep = Step::None;
    // Enters the current step, once there is a network.
    void NextStep();
    bool CheckGameReady() const;
    bool CheckStepCondition() const;

    // The publisher's answer: user id, bind type and key, with commas between.
    void GetUnityMessageLudoviaUserData(const std::string& answer);

    void created() override;
    void started() override;
    void update() override;

    // Beside the steps.
    engine::Routine CheckWebData(std::string address, Done endListener);
    void SignInCheck(Done onSuccess);
    void OnSignResult(bool success, const std::string& errorMessage, const engine::Action<std::string>& onError);
    engine::Action<bool, std::string, std::string> signInListener;
    void ClearLoading();
    engine::Routine loadingBar();
    void LoadBundleVideoPlayer();

    // The file of an account that the game's own server could not read. A new one begins only after its player knows.
    inline static std::string damagedAccount;

    // Told in place of a result when the game cannot go on without asking again.
    static constexpr int kListIsMissing = -1;
    // The locker room asks for what lies in it, with all pages.
    static void ReqDataLockerRoomCharacterList(OnStatus done);
    static void ReqDataLockerRoomEquipItemList(OnStatus done);

private:
    // steps.cpp: the steps and the scene.
    void goTo(Step step);
    Done then(Step step);
    Report thenEither(Step success, Step failure);
    void tell(std::string_view titleId, std::string_view textId, Done confirmed);
    void offerRetry(Done retry);
    void StartGame();
    void enter(Step step);
    void playIntro();
    void endIntro();
    void askConsent();
    void readyToLobby();
    void ServerLoadingText(bool shown);
    void OnClickTouchScreen();

    // checks.cpp: the device and the versions.
    void DataInit(const Done& done);
    void bindButtons();
    void CheckPermission(Done done);
    void OnClickPermissionCheck();
    void CheckGooglePlayServices(Report report);
    void VersionCheck(Done done);
    void Check_Internet(const Report& report);
    void Check_ClientVersion(Done done);

    // content.cpp: bundles and tables.
    void InitBundleCheck(Report report);
    engine::Routine CheckResource(Report report);
    void LoadBundleStart(Done done);
    void DownLoadBundle(Done done);
    engine::Routine LoadResource(Done done);
    void stopAtBundleErrors();
    void showBundleProgress(std::string caption);  // {0} the bundle, {1} how many are done, {2} of how many
    void SetMinigamePuzzle();
    void OnClickMiniGameStartGameButton();
    void TableLoadReady(const Done& done);
    engine::Routine TableDataLoadStart(Done done);
    void InitLoadingBar(bool shown, int maxCount = 0, std::string caption = {});
    void SetLoadingBarPer(int value);
    void RemoveBundleVideoPlayer();
    void SetVideoSkipButton();
    void OnClickVideoSkipButton();
    void EndReached();

    // account.cpp: who the player is.
    void chooseSignIn();
    void ViewLoginBox(bool shown);
    void ViewLoginisEnable();
    void OnClickGuestLogin();
    void OnClickLudoviaLogin();
    void OnClickGoogleLogin();
    void OnClickAppleLogin();
    void OnClickFaceBookLogin();
    void OnClickGameCenterLogin();
    void LudoviaLogin();
    void connectAs(AccountType type);
    void forgetSignIn();
    void GameServerConnect(Report report);
    void onConnected(bool connected);
    void AccountCheck(engine::Action<bool, ResponseResult> report);
    void onAccountChecked(bool known, ResponseResult result);
    void askName();
    void AccountCreate(const std::string& name, Report report);
    void ReqDataAccountLogin(engine::Action<bool, ResponseResult> report);
    void onLoggedIn(bool success, ResponseResult result);
    void ReqDataAccountLinkList(Report report);

    // queue.cpp: what the account holds.
    void InitServerData();
    void ServerDataDequeue(int id, int result);
    void askFirstOfQueue();
    void InitServerDataEnd();
    OnStatus dequeue();

    // requests.cpp: one list each, which goes into the account before the queue hears the result.
    void ReqDataUserInfo();
    void ReqDataGoodsInfo();
    void ReqDataEquipItemList();
    void ReqPresetList();
    void ReqDataCharacterList();
    void ReqDataSubItemList();
    void ReqDataTeamList();
    void ReqDataMainLeagueTeamList();
    void ReqDataStoryWorldList();
    void ReqDataStoryStageList();
    void ReqSubStoryStage();
    void ReqDataWeeklyStageClearList();
    void ReqDataChallengeTowerList();
    void ReqFriendList();
    void ReqGachaList();
    void ReqCollectionList();
    void ReqTeamMarkList();
    void ReqShopList();
    void ReqPostHistoryList();
    void ReqPushTokenUpdate();
    void ReqAdvIdUpdate();
    void ReqQuestList();
    void ReqAdvertisementList();
    void ReqGuideMissionList();
    void ReqAwayGameTicketList();
    void ReqUserBuff();
    void ReqGlobalDropEventInfo();
    void ReqAthletic();
    void ReqDataMissionList();
    void ReqDataAchievementList();
    void ReqClubMissionList();
    void ReqGoldenPassInfo();
    void ReqClubInfo();
    void ReqClubBattleInfo();
    void ReqClubBattleApplyInfo();
    void ReqAttendanceList();
    void ReqChoiceAttendanceList();
    // The queue holds none of these.
    void ReqDataUnderGroudnInfo();
    void ReqPostList();
    void ReqArbeitInfot();
    void ReqTeamChallengeList();
    void ReqSecretShopResetTime();
    // From that page to the last.
    static void ReqDataEquipItemAppendList(int index, OnResult finish);
    static void ReqDataCharacterAppendList(int index, OnResult finish);
    static void ReqSubStoryStageAppendList(int index, OnResult finish);
    static void ReqDataAwayGameTicketAppendList(int index, OnResult finish);

    engine::Ref<engine::Label> laDevVersion, laLoadingPer;
    engine::Ref<engine::Progress> spLoadingG;
    engine::Ref<engine::Object> ParentServerConnect, texPermissionWindow, goParentIntro, m_video;
    engine::Ref<engine::Button> btnPermissionCheck, btnTouchLogin, videoSkipButton;
    engine::Ref<engine::Button> btnGuestLogin, btnLudoviaLogin, btnFaceBookLogin, btnGoogleLogin, btnGameCenterLogin,
        btnGameSingInWithAppleLogin;
    engine::Ref<PopupConsent> popupConsent;
    engine::Ref<PopupNickName> popupNickName;
    engine::Ref<PopupBase> popupApplicationQuit;
    engine::Ref<zvIntroPref> prefIntro;
    engine::Ref<MiniGameSlidingPuzzle> slidingPuzzle;

    struct CheckValue {
        bool InternetCondition = false;
        bool ClientVersionCondition = false;
    } VersionCheckData;
    AccountType accountType = AccountType::NONE;  // of this attempt
    int iOSTokenExpireReLoginCount = 0;
    std::string registrationId, AdvertisingId;  // as the platform has told them in this run
    int Max_LoadingCount = 0;
    std::string Current_Text;
    std::deque<void (zvLoginManager::*)()> funcQ;  // the first is under way
    std::set<int> m_refused;                       // protocols that have a second turn, after the others
};

// Whether a version of dotted numbers is the oldest one allowed, or newer.
bool isVersionAllowed(std::string_view version, std::string_view minVersion);
bool IsiOSMinVersion();

}  // namespace zorvane
