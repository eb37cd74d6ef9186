#pragma once

// What a club battle has come to, and what it pays.

#include "engine/motion/animator.h"
#include "engine/widgets/basic_widgets.h"
#include "game/net/protocol/club_battle_records.h"
#include "game/ui/framework/popup_base.h"
#include "game/ui/widgets/rewards/reward_lists.h"

namespace zorvane {

struct JClubBattleResultData;
struct JClubRankingRewardData;

// One club in the result: its battle points, and what they are made of.
class UIBattleInfo : public engine::Component {
    FIELDS(UIBattleInfo, engine::Component, TxMark, LbStar, LbLevel, LbName, LbWinLosePoint, LbStarPoint, LbBattlePoint,
           LbWinBonusPoint, ObjWinBonusPoint)
public:
    void ShowClub(int mark, int level, std::string_view name);
    void ShowScore(int stars, int battlePoint, int bonus);  // the sum itself stays at 0
    engine::Routine CountUp(int battlePoint, int otherSide);

private:
    engine::Ref<engine::Texture> TxMark;
    engine::Ref<engine::Label> LbStar, LbLevel, LbName, LbWinLosePoint, LbStarPoint, LbBattlePoint, LbWinBonusPoint;
    engine::Ref<engine::Object> ObjWinBonusPoint;
};

// How one battle of the player's club has ended. It can be closed once the points are counted.
class PopupClubBattleResult : public PopupBase {
    FIELDS(PopupClubBattleResult, PopupBase, m_LbTitle, m_TeamA, m_TeamB, m_Animator, m_ObjMatch, m_ObjNoMatch,
           m_LbRewardTitle, m_LbRewardDesc, m_Rewards, m_btnConfirm)
public:
    void Init() override;
    // `isFinish` runs when the popup is destroyed, whatever has closed it.
    void SetData(const GuildMatchHistory& matchHistory, bool isMatch, engine::Action<> isFinish);

    void disabled() override { offerClose(true); }
    void destroyed() override { m_isFinish(); }

private:
    void SetInfo();
    engine::Routine BattlePointAnimatonPly();
    engine::Routine MyPoint();
    engine::Routine EnemyPoint();
    void offerClose(bool offers);

    engine::Ref<engine::Label> m_LbTitle, m_LbRewardTitle, m_LbRewardDesc;
    engine::Ref<UIBattleInfo> m_TeamA, m_TeamB;
    engine::Ref<engine::Animator> m_Animator;
    engine::Ref<engine::Object> m_ObjMatch, m_ObjNoMatch;
    engine::Ref<RewardRow> m_Rewards;
    engine::Ref<engine::Button> m_btnConfirm;

    GuildMatchHistory m_GuildMatchHistory;
    engine::Action<> m_isFinish;
    int m_RewardIndex = 0;
};

// What the club's rank of the week has brought.
class PopupClubBattleReward : public PopupBase {
    FIELDS(PopupClubBattleReward, PopupBase, m_LbRank, m_BtnBack, m_Rewards)
public:
    void Init() override;
    void SetData(const ResGuildMatchWeeklyReward& weeklyReward);

private:
    engine::Routine CoOfferBack();

    engine::Ref<engine::Label> m_LbRank;
    engine::Ref<engine::Button> m_BtnBack;
    engine::Ref<RewardRow> m_Rewards;
};

// The rewards for one outcome.
class RewardItem : public RewardRow {
    FIELDS(RewardItem, RewardRow)
public:
    void SetRewardData(int inRewardId);
    void SetRewardData(const JClubRankingRewardData& inData);
    void AddStageRewardInfo(ProductType inType, int inId, int inCount);

private:
    RewardInfos _RewardList;
};

// A row that tells what a round pays its winner and its loser, or what some ranks get.
class ClubBattleRewardItem : public engine::Component {
    FIELDS(ClubBattleRewardItem, engine::Component, m_TitleLabel, m_BattleTypeObj, m_WinReward, m_LoseReward)
public:
    void UpdateView(const JClubBattleResultData& inData);
    void UpdateView(const JClubRankingRewardData& inData, int inPrevRank);

private:
    engine::Ref<engine::Label> m_TitleLabel;
    engine::Ref<engine::Object> m_BattleTypeObj;  // what only a round has
    engine::Ref<RewardItem> m_WinReward, m_LoseReward;
};

}  // namespace zorvane
