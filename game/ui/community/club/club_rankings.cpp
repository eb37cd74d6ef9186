#include "game/ui/community/club/club_rankings.h"

#include "engine/base/dates.h"
#include "engine/base/format.h"
#include "game/app/common/zorvane_util.h"
#include "game/app/state/user_info.h"
#include "game/net/requests/club_battle_requests.h"
#include "game/tables/club_phases.h"
#include "game/tables/ui_text.h"
#include "game/ui/community/club/club_looks.h"
#include "game/ui/community/club_battle/club_battle_results.h"

namespace zorvane {

using engine::Action;
using engine::bound;
using engine::escapeMarkup;
using engine::format;

COMPONENT(ClubRankItem)
COMPONENT(PopupClubRanking)
COMPONENT(ClubMatchHistoryItem)
COMPONENT(PopupClubMatchHistory)

namespace {

constexpr int kPodium = 3;

void showRanks(CUIListView& list, std::vector<GuildMatchRankInfo> clubs) {
    list.Show<ClubRankItem>(
        "ClubRankItem", std::move(clubs),
        [](ClubRankItem& row, const GuildMatchRankInfo& club, int index) { row.SetData(club, index); });
}

GuildMatchRankInfo sideOf(std::string name, int mark, int level, int points) {
    return {.GuildName = std::move(name), .GuildMark = mark, .GuildLevel = level, .Score = points};
}

}  // namespace

void ClubRankItem::SetData(const GuildMatchRankInfo& inData, int inIndex) {
    constexpr const char* kMedals[kPodium] = {"FFD25A", "C9D3E8", "D08A54"};
    const bool hasMedal = inData.Rank >= 1 && inData.Rank <= kPodium;
    if (m_BgSprite)
        m_BgSprite->setColour(ZorvaneUtil::GetHexToColor(hasMedal      ? kMedals[inData.Rank - 1]
                                                         : inIndex % 2 ? "3E8893"
                                                                       : "00004D"));
    showClubMark(m_ClubIcon, inData.GuildMark);
    setText(m_ClubRankLabel, format("{0:N0}", inData.Rank));
    setText(m_ClubLevelLabel, format(GetUIText("Commodity_Level"), inData.GuildLevel));
    setText(m_ClubNameLabel, escapeMarkup(inData.GuildName));
    setText(m_ClubRankPointLabel, format("{0:N0}", inData.Score));
}

void PopupClubRanking::Init() {
    PopupBase::Init();
    m_BtnList->ACT_SELECT = bound(this, [this](int tab) { OnClickTapButton(tab); });
    m_RewardTabs->ACT_SELECT = bound(this, [this](int tab) { OnClickReward(tab == 0); });
    OnClickTapButton(ClubCurrentRank);
}

template <class Reply>
Action<const Reply*> PopupClubRanking::keeping(ePopupStatus tab) {
    return bound(this, [this, tab](const Reply* reply) {
        if (reply) m_rankings[tab] = reply->RankList;
        if constexpr (requires { reply->Winner; }) {
            if (reply) m_LastWeekWinnerData = *reply->Winner;
            if (reply) m_LastWeekRunnerUpData = *reply->RunnerUp;
        }
        if (tab == m_CurStatus) UpdateView();
    });
}

void PopupClubRanking::OnClickTapButton(int inIndex) {
    using namespace testPhotonServer;
    m_CurStatus = inIndex;
    m_BtnList->Select(inIndex);
    for (const auto& page : m_ObjList) hide(page);
    hide(m_EmptyObj);
    if (inIndex == Reward) return OnClickReward(true);
    if (m_rankings[inIndex]) return UpdateView();
    if (inIndex == ClubCurrentRank)
        RequestClubBattleCurWeekRankList(keeping<ResGuildMatchCurrentRankList>(ClubCurrentRank));
    if (inIndex == ClubLastWeekRank)
        RequestClubBattleLastWeekRankList(keeping<ResGuildMatchLastWeekRankList>(ClubLastWeekRank));
    if (inIndex == ClubTotalRank) RequestClubBattleTotalRankList(keeping<ResGuildMatchTotalRankList>(ClubTotalRank));
}

void PopupClubRanking::UpdateView() {
    Ranking clubs = m_rankings[m_CurStatus].value_or(Ranking());
    show(m_EmptyObj, clubs.empty());
    if (clubs.empty()) return;
    show(m_ObjList.at(m_CurStatus));
    if (m_CurStatus == ClubCurrentRank) return showRanks(m_CurWeekScrollView, clubs);
    if (m_CurStatus == ClubLastWeekRank) {
        const bool hadFinal = !m_LastWeekWinnerData.GuildCode.empty() || !m_LastWeekRunnerUpData.GuildCode.empty();
        show(m_TournamentObj, hadFinal);
        show(m_TournamentClose, !hadFinal);
        m_Winner->SetData(m_LastWeekWinnerData, 0);
        m_RunnerUp->SetData(m_LastWeekRunnerUpData, 0);
        return showRanks(m_LastWeekScrollView, clubs);
    }
    for (const auto& place : m_TopRankList) {
        show(place, !clubs.empty());
        if (clubs.empty()) continue;
        place->SetData(clubs.front(), 0);
        clubs.erase(clubs.begin());
    }
    showRanks(m_TotalScrollView, clubs);
}

void PopupClubRanking::OnClickReward(bool isBattleReward) {
    constexpr const char* kRow = "ClubBattleRewardItem";
    show(m_ObjList.at(Reward));
    m_RewardTabs->Select(isBattleReward ? 0 : 1);
    const auto listed = [](const auto& rows) { return std::vector(rows.begin(), rows.end()); };
    if (isBattleReward)
        return m_RewardScrollView.Show<ClubBattleRewardItem>(
            kRow, listed(tables().GetTableData<TABLEDATA::JClubBattleResult>()),
            [](ClubBattleRewardItem& row, const Row<JClubBattleResultData>& round) { row.UpdateView(*round); });
    m_RewardScrollView.Show<ClubBattleRewardItem>(
        kRow, listed(tables().GetTableData<TABLEDATA::JClubRankingReward>()),
        [](ClubBattleRewardItem& row, const Row<JClubRankingRewardData>& ranks) {
            row.UpdateView(*ranks, ranks->Rank <= kPodium ? 0 : tables().GetClubRankingRewardData(ranks->Id - 1)->Rank);
        });
}

void ClubMatchHistoryItem::UpdateView(const GuildMatchHistory& inData) {
    m_Club->SetData(sideOf(inData.GuildName, inData.GuildMark, inData.GuildLevel, inData.BattlePoint), 0);
    m_TargetClub->SetData(
        sideOf(inData.TargetGuildName, inData.TargetGuildMark, inData.TargetGuildLevel, inData.TargetBattlePoint), 0);
    setText(m_MatchTimeLabel, engine::dateText(engine::Ticks(inData.BattleTime), "yyyy-MM-dd"));
    const std::string_view round = phaseOf(eGUILD_MATCH_STATUS(inData.Status)).round;
    setText(m_MatchTypeLabel, round.empty() ? std::string() : std::string(GetUIText(round)));
    const bool isWon = inData.BattleResult == 1;
    setSprite(m_MatchResultSprite, isWon ? "ClubBattle_PopUp_Win" : "ClubBattle_PopUp_Lose");
    show(m_ClubWinObj, isWon);
    show(m_TargetClubWinObj, !isWon);
}

void PopupClubMatchHistory::Init() {
    PopupBase::Init();
    testPhotonServer::RequestGuildMatchHistory(bound(this, [this](const ResGuildMatchHistory* reply) {
        if (!reply) return OnClickClose();
        show(m_MatchEmptyObj, reply->guildMatchHistories.empty());
        m_ScrollView.Show<ClubMatchHistoryItem>(
            "ClubMatchHistoryItem", reply->guildMatchHistories,
            [](ClubMatchHistoryItem& row, const GuildMatchHistory& match) { row.UpdateView(match); });
    }));
}

}  // namespace zorvane
