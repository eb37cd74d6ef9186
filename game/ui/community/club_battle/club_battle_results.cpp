/*
 * Shows what a club battle has come to: a popup for one battle's result, one for the weekly rank's
 * reward, and the rows of a reward table. The result popup keeps a copy of the match record, takes
 * the title, bonus and reward from the battle's phase, then runs a timed routine that counts both
 * totals up and only afterwards shows the reward and the close buttons. That routine reads the
 * reward index that SetInfo stores, so SetInfo has to come first. Reward rows build their lists
 * from either a reward id or a rank's record.
 */
#include "game/ui/community/club_battle/club_battle_results.h"

#include "engine/base/format.h"
#include "engine/base/text.h"
#include "game/tables/club_phases.h"
#include "game/tables/stage_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/community/club/club_looks.h"
#include "game/ui/widgets/scopes.h"

namespace zorvane {

using engine::format;
using engine::toText;

COMPONENT(UIBattleInfo)
COMPONENT(PopupClubBattleResult)
COMPONENT(PopupClubBattleReward)
COMPONENT(RewardItem)
COMPONENT(ClubBattleRewardItem)

namespace {

constexpr int kFirstSharedRank = 5;

bool isWon(const GuildMatchHistory& battle) { return BattleResult(battle.BattleResult) == BattleResult::WIN; }

}  // namespace

void UIBattleInfo::ShowClub(int mark, int level, std::string_view name) {
    showClubMark(TxMark, mark);
    setText(LbLevel, format("Lv.{0}", level));
    setText(LbName, engine::escapeMarkup(name));
}

void UIBattleInfo::ShowScore(int stars, int battlePoint, int bonus) {
    // The total already contains the stars and the bonus, so the first part is what remains: 500
    // points with 20 stars at 10 each and a bonus of 100 leave 500 - 200 - 100 = 200.
    const int starPoint = stars * tables().GetClubBattleSetData()->StarBattlePoint;
    setText(LbStar, toText(stars));
    setText(LbWinLosePoint, toText(battlePoint - starPoint - bonus, "N0"));
    setText(LbStarPoint, toText(starPoint, "N0"));
    setText(LbWinBonusPoint, toText(bonus, "N0"));
    show(ObjWinBonusPoint, bonus > 0);
    setText(LbBattlePoint, "0");
}

// The club with more points counts on for a while after the other has stopped.
engine::Routine UIBattleInfo::CountUp(int battlePoint, int otherSide) {
    const float time = battlePoint > otherSide ? 1.5f : 1.f;
    // share grows by the part of the whole time that a frame takes; at a share of 0.5 a total of
    // 300 shows 150. A club with no points skips the loop.
    for (float share = 0; share < 1 && battlePoint > 0; share += engine::frameTime() / time) {
        setText(LbBattlePoint, toText(engine::toInt(static_cast<float>(battlePoint) * share)));
        co_await engine::nextFrame();
    }
    // The loop ends once share reaches 1 without drawing that value, so the exact total is written
    // here.
    setText(LbBattlePoint, toText(battlePoint));
}

void PopupClubBattleResult::Init() {
    PopupBase::Init();
    onClick(m_btnConfirm, this, &PopupClubBattleResult::OnClickClose);
}

void PopupClubBattleResult::SetData(const GuildMatchHistory& matchHistory, bool isMatch, engine::Action<> isFinish) {
    m_GuildMatchHistory = matchHistory;
    m_isFinish = std::move(isFinish);
    show(m_ObjMatch, isMatch);
    show(m_ObjNoMatch, !isMatch);
    if (!isMatch) return;
    SetInfo();
    m_Animator->trigger(isWon(matchHistory) ? "victory" : "defeat");
    run(BattlePointAnimatonPly());
}

void PopupClubBattleResult::SetInfo() {
    const GuildMatchHistory& battle = m_GuildMatchHistory;
    const bool won = isWon(battle);
    int bonus = 0;
    // The phase decides what depends on the round: its title, its result row and, through a
    // pointer to member, which column of the set data holds the victory bonus. A status that is no
    // battle leaves the bonus at 0.
    if (const ClubPhase& phase = phaseOf(eGUILD_MATCH_STATUS(battle.Status)); phase.isBattle) {
        setText(m_LbTitle, GetUIText(phase.round));
        const auto rewards = tables().GetClubBattleResultData(phase.resultId);
        m_RewardIndex = won ? rewards->ClubBattleWinRewardId : rewards->ClubBattleLoseRewardId;
        bonus = (*tables().GetClubBattleSetData()).*phase.victoryBonus;
    }
    m_TeamA->ShowClub(battle.GuildMark, battle.GuildLevel, battle.GuildName);
    m_TeamA->ShowScore(battle.Star, battle.BattlePoint, won ? bonus : 0);
    m_TeamB->ShowClub(battle.TargetGuildMark, battle.TargetGuildLevel, battle.TargetGuildName);
    m_TeamB->ShowScore(battle.TargetStar, battle.TargetBattlePoint, won ? 0 : bonus);
}

engine::Routine PopupClubBattleResult::BattlePointAnimatonPly() {
    const BackKeyBlock backKey;
    offerClose(false);
    for (const auto& label : {m_LbRewardTitle, m_LbRewardDesc}) hide(label);
    co_await engine::seconds(3.3f);

    m_Animator->speed = 0;
    // Both counts start before either is awaited, so they run side by side and the wait lasts as
    // long as the longer one. The animator stands still meanwhile.
    const engine::RoutineHandle mine = run(MyPoint()), theirs = run(EnemyPoint());
    co_await engine::ended(mine);
    co_await engine::ended(theirs);
    m_Animator->speed = 1;
    co_await engine::seconds(1.5f);

    for (const auto& label : {m_LbRewardTitle, m_LbRewardDesc}) show(label);
    m_Rewards->Show(rewardInfos(*tables().GetRewardData(m_RewardIndex)));
    co_await engine::seconds(0.5f);
    offerClose(true);
}

engine::Routine PopupClubBattleResult::MyPoint() {
    return m_TeamA->CountUp(m_GuildMatchHistory.BattlePoint, m_GuildMatchHistory.TargetBattlePoint);
}

engine::Routine PopupClubBattleResult::EnemyPoint() {
    return m_TeamB->CountUp(m_GuildMatchHistory.TargetBattlePoint, m_GuildMatchHistory.BattlePoint);
}

void PopupClubBattleResult::offerClose(bool offers) {
    for (const auto& button : {m_btnClose, m_btnConfirm}) show(button, offers);
}

void PopupClubBattleReward::Init() {
    PopupBase::Init();
    run(CoOfferBack());
}

// A touch that was meant for the popup before does not take this one away unseen.
engine::Routine PopupClubBattleReward::CoOfferBack() {
    co_await engine::seconds(1);
    onClick(m_BtnBack, this, &PopupClubBattleReward::OnClickClose);
}

void PopupClubBattleReward::SetData(const ResGuildMatchWeeklyReward& weeklyReward) {
    setText(m_LbRank, format(GetUIText("Commodity_Ranking"), weeklyReward.rank));
    RewardDatabase listed = weeklyReward.rewardDatabase;
    // Tickets are left out of the list shown; clearing them in a copy keeps the caller's reply
    // whole.
    listed.ticketList.clear();
    m_Rewards->Show(rewardInfos(listed));
}

void RewardItem::SetRewardData(int inRewardId) {
    _RewardList.clear();
    for (const auto& [type, id, count] : shownRewardsOf(*tables().GetRewardData(inRewardId))) {
        // An entry of type NONE is looked up as a reward group and dropped if the table has no
        // such group. Counts are passed on for GOODS and SUB_ITEM only; the others get 0.
        if (type == ProductType::NONE && !tables().GetRewardGroupData(id)) continue;
        AddStageRewardInfo(type, id, type == ProductType::GOODS || type == ProductType::SUB_ITEM ? count : 0);
    }
    Show(_RewardList);
}

void RewardItem::SetRewardData(const JClubRankingRewardData& inData) {
    _RewardList = rewardInfos(rankRewardsOf(inData));
    Show(_RewardList);
}

void RewardItem::AddStageRewardInfo(ProductType inType, int inId, int inCount) {
    if (inId > 0) _RewardList.emplace_back(inType, inId, inCount);
}

void ClubBattleRewardItem::UpdateView(const JClubBattleResultData& inData) {
    eGUILD_MATCH_STATUS status{};
    engine::parseEnum(inData.ClubBattleType, status);
    const ClubPhase& phase = phaseOf(status);
    setText(m_TitleLabel, phase.isBattle ? GetUIText(phase.round) : "");
    // Undoes the hide in the rank overload, so a row can change from one use to the other.
    show(m_BattleTypeObj);
    m_WinReward->SetRewardData(inData.ClubBattleWinRewardId);
    m_LoseReward->SetRewardData(inData.ClubBattleLoseRewardId);
}

void ClubBattleRewardItem::UpdateView(const JClubRankingRewardData& inData, int inPrevRank) {
    // Ranks below 5 are named alone. From 5 on the row names a range that starts after the
    // previous row's rank: an inPrevRank of 10 and a Rank of 20 give 11 and 20.
    setText(m_TitleLabel, inData.Rank < kFirstSharedRank
                              ? format(GetUIText("Commodity_Ranking"), inData.Rank)
                              : format(GetUIText("Commodity_RankingRange"), inPrevRank + 1, inData.Rank));
    hide(m_BattleTypeObj);
    m_WinReward->SetRewardData(inData);
}

}  // namespace zorvane
