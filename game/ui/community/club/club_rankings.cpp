/*
 * Fills the popups for the club ranking and for past matches. In the ranking popup a tab asks for
 * its data the first time and keeps the answer in an optional field, so coming back to it draws at
 * once. Replies may arrive after the player has moved to another tab, so each drawing step checks
 * first that its own tab is still current. The match popup asks once when it opens and closes
 * itself if no reply comes.
 */
#include "game/ui/community/club/club_rankings.h"

#include "engine/base/dates.h"
#include "engine/base/format.h"
#include "game/app/state/user_info.h"
#include "game/net/requests/club_battle_requests.h"
#include "game/tables/club_phases.h"
#include "game/tables/ui_text.h"
#include "game/ui/community/club/club_looks.h"
#include "game/ui/community/club_battle/club_battle_results.h"
#include "game/ui/widgets/kind_looks.h"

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

void UpdateWeekRankView(ClubRankItem& row, const GuildMatchRankInfo& club, int index) { row.SetData(club, index + 1); }

// The stripes follow the ranks, also below a podium.
void UpdateTotalRankView(ClubRankItem& row, const GuildMatchRankInfo& club, int index) {
    // A club of rank 4 is at index 3 in a weekly list and at index 0 below a podium of three; both
    // give 4 here, and so the same stripe.
    row.SetData(club, kPodium + index + 1);
}

void UpdateBattleRewardView(ClubBattleRewardItem& row, const Row<JClubBattleResultData>& round) {
    row.UpdateView(*round);
}

void UpdateRankRewardView(ClubBattleRewardItem& row, const Row<JClubRankingRewardData>& ranks) {
    // Hands over the rank of the row before, or 0 for the podium, so the widget can show a span of
    // ranks. Below the podium the table has to hold a row with the preceding Id, because the
    // result is dereferenced unchecked.
    row.UpdateView(*ranks, ranks->Rank <= kPodium ? 0 : tables().GetClubRankingRewardData(ranks->Id - 1)->Rank);
}

void UpdateItem(ClubMatchHistoryItem& row, const GuildMatchHistory& match) { row.UpdateView(match); }

// For a ranking that is a field of the popup.
template <class Reply>
void askOnce(PopupClubRanking& popup, std::optional<std::vector<GuildMatchRankInfo>>& ranking,
             void (*request)(Action<const Reply*>), Action<> done) {
    if (ranking) return done();
    request(bound(&popup, [&ranking, done](const Reply* reply) {
        if (reply) ranking = reply->RankList;
        done();
    }));
}

GuildMatchRankInfo sideOf(std::string name, int mark, int level, int points) {
    return {.GuildName = std::move(name), .GuildMark = mark, .GuildLevel = level, .Score = points};
}

}  // namespace

void ClubRankItem::SetData(const GuildMatchRankInfo& inData, int inIndex) {
    constexpr const char* kMedals[kPodium] = {"FFD25A", "C9D3E8", "D08A54"};
    // Also guards the index into kMedals: a rank of 0 or less gets a stripe instead of a medal.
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
    ButtonInit();
}

void PopupClubRanking::ButtonInit() {
    m_BtnList->ACT_SELECT = bound(this, &PopupClubRanking::OnClickTapButton);
    m_RewardTabs->ACT_SELECT = bound(this, [this](int tab) { OnClickReward(tab == 0); });
    // Opens the first page by the same path as a click, after the tabs have their actions. It
    // takes effect as long as m_CurStatus starts with a value other than ClubCurrentRank.
    OnClickTapButton(ClubCurrentRank);
}

void PopupClubRanking::OnClickTapButton(int inIndex) {
    // A click on the open tab does nothing, so a request that is under way isn't sent twice by it.
    if (inIndex == m_CurStatus) return;
    // Set before anything is asked for, because the drawing step compares its own tab with this,
    // and kept data is drawn immediately.
    m_CurStatus = ePopupStatus(inIndex);
    m_BtnList->Select(inIndex);
    for (const auto& page : m_ObjList) hide(page);
    UpdateView(m_CurStatus);
}

void PopupClubRanking::UpdateView(ePopupStatus status) {
    using Self = PopupClubRanking;
    // Makes the step that runs once the data are there. It remembers the tab it was made for: if a
    // reply for the current week arrives while the total ranking is open, the data are kept but
    // not drawn. No reply and an empty list look alike to the player, and the draw methods can
    // rely on a ranking that holds a club.
    const auto showing = [this, status](std::optional<Ranking> Self::*ranking, void (Self::*draw)()) {
        return [=, this] {
            if (status != m_CurStatus) return;
            const bool isEmpty = !(this->*ranking) || (this->*ranking)->empty();
            show(m_EmptyObj, isEmpty);
            show(m_ObjList.at(status), !isEmpty);
            if (!isEmpty) (this->*draw)();
        };
    };
    // Hidden while waiting, so the notice of an empty page doesn't linger from the tab before.
    hide(m_EmptyObj);
    if (status == ClubCurrentRank) RequestCurWeekRankList(showing(&Self::m_CurWeekData, &Self::showCurWeek));
    if (status == ClubLastWeekRank) RequestLastWeekRankList(showing(&Self::m_LastWeekData, &Self::showLastWeek));
    if (status == ClubTotalRank) RequestClubTotalRankList(showing(&Self::m_TotalRankData, &Self::showTotal));
    if (status == Reward) OnClickReward(true);
}

void PopupClubRanking::RequestCurWeekRankList(Action<> done) {
    askOnce(*this, m_CurWeekData, testPhotonServer::RequestClubBattleCurWeekRankList, std::move(done));
}

void PopupClubRanking::RequestLastWeekRankList(Action<> done) {
    if (m_LastWeekData) return done();
    // Does the work of askOnce by hand, because this reply also brings the two finalists. All
    // three fields are set before done, which draws from them.
    const auto keep = [this, done](const ResGuildMatchLastWeekRankList* reply) {
        if (!reply) return done();
        m_LastWeekData = reply->RankList;
        m_LastWeekWinnerData = *reply->Winner;
        m_LastWeekRunnerUpData = *reply->RunnerUp;
        done();
    };
    testPhotonServer::RequestClubBattleLastWeekRankList(bound(this, keep));
}

void PopupClubRanking::RequestClubTotalRankList(Action<> done) {
    askOnce(*this, m_TotalRankData, testPhotonServer::RequestClubBattleTotalRankList, std::move(done));
}

void PopupClubRanking::showCurWeek() {
    m_CurWeekScrollView.Show<ClubRankItem>("ClubRankItem", *m_CurWeekData, UpdateWeekRankView);
}

void PopupClubRanking::showLastWeek() {
    // One finalist with a code is enough for the final to be shown; without either, the closed
    // view takes its place.
    const bool hadFinal = !m_LastWeekWinnerData.GuildCode.empty() || !m_LastWeekRunnerUpData.GuildCode.empty();
    show(m_TournamentObj, hadFinal);
    show(m_TournamentClose, !hadFinal);
    m_Winner->SetData(m_LastWeekWinnerData, 0);
    m_RunnerUp->SetData(m_LastWeekRunnerUpData, 0);
    m_LastWeekScrollView.Show<ClubRankItem>("ClubRankItem", *m_LastWeekData, UpdateWeekRankView);
}

// Hands out the clubs from the front: first to the places of the podium, then the rest to the
// list. With two clubs on a podium of three, the third place is hidden and the list is empty. The
// stripes of the list assume that m_TopRankList has kPodium places.
void PopupClubRanking::showTotal() {
    auto club = m_TotalRankData->begin();
    const auto end = m_TotalRankData->end();
    for (const auto& place : m_TopRankList) {
        show(place, club != end);
        if (club != end) place->SetData(*club++, 0);
    }
    m_TotalScrollView.Show<ClubRankItem>("ClubRankItem", Ranking(club, end), UpdateTotalRankView);
}

// Serves both the main tab, which opens on the battle rewards, and the two tabs within the page.
// The tables are local, so nothing is asked for and no empty state is needed.
void PopupClubRanking::OnClickReward(bool isBattleReward) {
    show(m_ObjList.at(Reward));
    m_RewardTabs->Select(isBattleReward ? 0 : 1);
    const auto list = [this](const auto& rows, auto fill) {
        m_RewardScrollView.Show<ClubBattleRewardItem>("ClubBattleRewardItem", std::vector(rows.begin(), rows.end()),
                                                      fill);
    };
    if (isBattleReward) return list(tables().GetTableData<TABLEDATA::JClubBattleResult>(), UpdateBattleRewardView);
    list(tables().GetTableData<TABLEDATA::JClubRankingReward>(), UpdateRankRewardView);
}

// Uses two ranking rows for the two sides, with the battle points where a ranking shows its score.
// The index 0 gives both sides the same stripe.
void ClubMatchHistoryItem::UpdateView(const GuildMatchHistory& inData) {
    m_Club->SetData(sideOf(inData.GuildName, inData.GuildMark, inData.GuildLevel, inData.BattlePoint), 0);
    m_TargetClub->SetData(
        sideOf(inData.TargetGuildName, inData.TargetGuildMark, inData.TargetGuildLevel, inData.TargetBattlePoint), 0);
    setText(m_MatchTimeLabel, engine::dateText(engine::Ticks(inData.BattleTime), "yyyy-MM-dd"));
    const std::string_view round = phaseOf(eGUILD_MATCH_STATUS(inData.Status)).round;
    // A phase without a name for its round leaves the label blank instead of looking up a text.
    setText(m_MatchTypeLabel, round.empty() ? std::string() : std::string(GetUIText(round)));
    // Seen from the side of m_Club. Each value other than 1 is shown as a win for the other club,
    // so exactly one of the two marks is visible.
    const bool isWon = inData.BattleResult == 1;
    setSprite(m_MatchResultSprite, isWon ? "ClubBattle_PopUp_Win" : "ClubBattle_PopUp_Lose");
    show(m_ClubWinObj, isWon);
    show(m_TargetClubWinObj, !isWon);
}

void PopupClubMatchHistory::Init() {
    PopupBase::Init();
    testPhotonServer::RequestGuildMatchHistory(bound(this, [this](const ResGuildMatchHistory* reply) {
        // Without a reply there is nothing to show, so the popup closes; an empty history keeps it
        // open with a notice.
        if (!reply) return OnClickClose();
        show(m_MatchEmptyObj, reply->guildMatchHistories.empty());
        m_ScrollView.Show<ClubMatchHistoryItem>("ClubMatchHistoryItem", reply->guildMatchHistories, UpdateItem);
    }));
}

}  // namespace zorvane
