#pragma once

#include "engine/base/fields.h"

namespace zorvane {

// Main windows have full thousands; the numbers behind one are the windows that open inside it.
ENUM(EWINDOW_NAME, NONE = 0, WindowNameBaseKey = 1000, LobbyWindow = 2000, ChallengeWindow = 3000,
     CompetitionWindow = 4000, StoryWindow = 5000, StoryMapSelectWindow = 5001, TeamWindow = 6000,
     TeamWindow_League = 6001, CommonBase = 8000, GachaWindow = 9000, GachaResultWindow = 9001,
     GachaResultWindow_Item = 9002, WeeklyWindow = 10000, WeeklyDifficultWindow = 10001, TowerWindow = 11000,
     MissionWindow = 12000, ShopWindow = 13000, FriendWindow = 14000, CollectionWindow = 15000,
     CollectionCharWindow = 15001, LeagueWindow = 16000, AwayWindow = 17000, ClubWindow = 18000,
     ClubMissionWindow = 19000, ClubBattleWindow = 20000, TeamWindow_ClubBattle = 20001, SubStoryWindow = 21000,
     RelayGameWindow = 22000, RaidWindow = 23000, Common_EquipProduct = 24000, Common_EquipLevelUp = 25000,
     Common_EquipReinforce = 26000, PlayerWindow = 27000, AwayExchangWindow = 28000, ArbeitWindow = 29000,
     AthleticWindow = 30000, MonthlyTowerWindow = 31000, SubQuestWindow = 32000, TeamChallengeWindow = 33000,
     EquipNodeMapWindow = 34000, SecretShopWindow = 35000, GoldenPassWindow = 36000, LockerRoomWindow = 37000,
     GuideMissionWindow = 38000)

// A popup's template bears its member's name.
ENUM(ePopup, NONE = 0, PopupSystemToast = 1, PopupConsent = 2, PopupConsentPublic = 3, PopupNickName = 4,
     PopupPlayerView = 5, PopupFilterSelect = 6, PopupFilterSelectEquip = 7, PopupSalePlayerMulti = 8,
     PopupSalePlayerMultiConfirm = 9, PopupSaleEquip = 10, PopupSaleEquipMulti = 11, PopupSeleEquipMultiConfirm = 12,
     PopupExpandInven = 13, PopupExpandTeam = 14, PopupSkillLevelUp = 15, PopupSkillLevelClear = 16,
     PopupEquipDetail = 17, PopupEquipLock = 18, PopupEquipLevelUpConfirm = 19, PopupEquipLevelUpResult = 20,
     PopupEquipReinforceConfirm = 21, PopupEquipProductConfirm = 22, PopupEquipProductResult = 23,
     PopupEquipComposeConfirm = 24, PopupEquipComposeResult = 25, PopupEquipUpgrade = 26, PopupMaterialEquip = 27,
     PopupPlayerLevelUpConfirm = 28, PopupPlayerLimitBreak = 29, PopupPlayerLimitBreakResult = 30,
     PopupPlayerAwaken = 31, PopupPlayerAwakenResult = 32, Popup_Message = 33, PopupMessageLarge = 34,
     Popup_GoodsMessage = 35, PopupTeamSkillChange = 36, PopupBag = 37, PopupSubItemInfo = 38,
     PopupPlayerEquipRelease = 39, PopupPlayerLevelUpResult = 40, PopupPlayerGradeConfirm = 41,
     PopupPlayerGradeResult = 42, PopupMaterialCharacter = 43, PopupPlayerLock = 44, PopupSubItemCombine = 45,
     PopupCharacterPieceCombine = 46, PopupSubItemSell = 47, PopupGamePause = 48, PopupSubItemCombineResult = 49,
     PopupSubItemCombineItemResult = 50, PopupSubItemUse = 51, PopupReward = 52, PopupStageInfo = 53,
     PopupTeamBuff = 54, PopupStoryRepeatBattle = 55, PopupRepeatBattleReady = 56, PopupRepeatBattleInfo = 57,
     PopupGachaStart = 58, PopupGachaStart_SubItem = 59, PopupGachaOpen = 60, PopupGachaConfirm = 61,
     PopupGachaRatio = 62, PopupGachaItemRatio = 63, PopupMail = 64, PopupSweep = 65, PopupShopPackage = 66,
     PopupShopBuy = 67, PopupNormalShopBuy = 68, PopupShopResult = 69, PopupRewardTeamMark = 70,
     PopupMissionReward = 71, PopupAttendance = 72, PopupChoiceReward = 73, PopupCoupon = 74, PopupChangeTeamMark = 75,
     PopupUserLevelUp = 76, PopupAccountLink = 77, CheatBox = 78, PopupSupporterInfo = 79, PopupSupporterReward = 80,
     PopupOption = 81, PopupNaviMenu = 82, PopupAdvice = 83, PopupDialog = 84, PopupTutorialQuest = 85,
     PopupTutorialGachaConfirm = 86, PopupTutorialGachaRollingConfirm = 87, PopupInvitationInfo = 88,
     PopupInvitationSell = 89, PopupSellInvitationConfirm = 90, PopupMainLeagueInfo = 91, PopupLeagueBattleInfo = 92,
     PopupLeagueReward = 93, Popup_CheckBox = 94, PopupChatView = 95, PopupReview = 96, PopupFacebookFollow = 97,
     PopupAdMob = 98, PopupClubSearch = 99, PopupClubCreate = 100, PopupClubCreateConfirm = 101, PopupClubMark = 102,
     PopupClubJoin = 103, PopupClubEdit = 104, PopupClubMember = 105, PopupClubMemoSend = 106, PopupClubMemo = 107,
     PopupClubRanking = 108, PopupClubMatchHistory = 109, PopupClubBattleHistory = 110,
     PopupClubBattleTeamMemberInfo = 111, PopupClubBattleAreaInfo = 112, PopupClubBattleResult = 113,
     PopupClubCheer = 114, PopupClubCheerSum = 115, PopupClubBattleInfo = 116, PopupClubBattleReward = 117,
     PopupSubStoryStore = 118, PopupRelayGameStore = 119, PopupRelayGameTeamSlider = 120, PopupRelayTeam = 121,
     PopupRelayStage = 122, PopupRelayCheerCardInfo = 123, PopupRelayCheerCardSelect = 124,
     PopupRelayGameGoodsUse = 125, PopupRaidTeam = 126, PopupRaidStartConfirm = 127, PopupAthleticTeam = 128,
     PopupArbeitTeam = 129, PopupTimePackage = 130, PopupTimePackageList = 131, PopupWithdraw = 132,
     PopupUserInfo = 133, PopupChangeName = 134, PopupChangeNameConfirm = 135, PopupChangeTeamName = 136,
     PopupTicketExchang = 137, PopupTicketExchangResult = 138, PopupWithdrawal = 139, PopupWithdrawalConfirm = 140,
     PopupArbeitListChange = 141, PopupArbeitProgressInfo = 142, PopupArbeitCancel = 143, PopupArbeitUnLock = 144,
     PopupArbeitStart = 145, PopupArbeitReward = 146, PopupArbeitLevelUp = 147, PopupSecretShopBuy = 148,
     PopupSecretShopReset = 149, PopupGoldenPassUpgrade = 150, PopupGoldenPassUpgradeFinish = 151,
     PopupGoldenPassLevelUp = 152, PopupChoiceCharacter = 153, PopupChoiceItem = 154, PopupExtractMessage = 155,
     PopupExtractFilterSelect = 156, PopupPresetUnLock = 157, PopupPresetChangeName = 158, PopupPresetMessage = 159,
     PopupGuideMissionReward = 160, PopupWebView = 161)

}  // namespace zorvane
