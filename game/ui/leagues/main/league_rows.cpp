/*
 * Fills the rows of the league's three lists: rivals, past matches and ranks. Each row takes one
 * record in its UpdateView, lets the shared showTeam write captain, name, score and tier, and then
 * adds what its own list needs. The rival row also keeps a copy of its record, because its
 * challenge button hands that copy on later.
 */
#include "game/ui/leagues/main/league_rows.h"

#include "engine/base/format.h"
#include "engine/base/text.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/net/protocol/enums.h"
#include "game/tables/ui_text.h"
#include "game/ui/leagues/league_standing.h"
#include "game/ui/widgets/cards/player_thumbnail.h"
#include "game/ui/widgets/time_texts.h"

namespace zorvane {

using engine::format;

COMPONENT(MatchListItem)
COMPONENT(RecordListItem)
COMPONENT(RankListItem)

void LeagueListItem::showTeam(const auto& record, std::string_view name) {
    // The record's type is left open, so a target, a history entry and a rank all fit as long as
    // they share these member names.
    m_Thumbnail->UpdateView(record.mainCharId, record.transcendGrade, static_cast<int>(record.awaken.size()));
    // Labels read square brackets as colour tags, so the name is escaped before it is shown.
    setText(m_UserNameLabel, engine::escapeMarkup(name));
    setText(m_ScoreLabel, scoreText(record.score));
    showTier(m_GradeSprite, m_TierLabel, record.tierId);
}

void MatchListItem::UpdateView(const MainLeagueTarget& target) {
    targetData = target;
    showTeam(target, target.name);
    onClick(m_BtnChallenge, this, &MatchListItem::OnClickChallenge);
    show(m_BtnChallenge, target.state == 0);
    show(m_ResultSprite, target.state != 0);
    setSprite(m_ResultSprite, resultMark(target.state));
}

void RecordListItem::UpdateView(const MainLeagueHistory& history) {
    using enum MainLeagueState;
    // A bot's name is a text key and is looked up here, which is why showTeam takes the name apart
    // from the record.
    showTeam(history, history.isBot ? GetUIText(history.name) : history.name);
    const engine::TimeSpan past = serverNow() - engine::Ticks(history.battleTime);
    setText(m_PlayTimeLabel, past < engine::oneMinute ? GetUIText("MainLeague_JustNow") : timeAgoText(past));

    const auto state = MainLeagueState(history.state);
    const bool isWon = state == ATTACK_WIN || state == DEFENCE_WIN;
    const bool isAttack = state == ATTACK_WIN || state == ATTACK_LOSE;
    setText(m_AddScoreLabel, format(isWon ? "+{0}" : "{0}", history.changeScore));
    // The four results must stay next to each other in the enum, from ATTACK_WIN to DEFENCE_LOSE.
    // Any other state gets an empty label and ends here.
    if (state < ATTACK_WIN || state > DEFENCE_LOSE) return setText(m_PlayTypeLabel, "");
    setText(m_PlayTypeLabel, format("[{0}]{1} {2}[-]", isWon ? "FFDC00" : "B0F3EC",
                                    GetUIText(isAttack ? "Commodity_Attack" : "Commodity_Defence"),
                                    GetUIText(isWon ? "Commodity_Win" : "Commodity_Lose")));
    m_AddScoreLabel->setColour(isWon ? engine::Colour{0, 0, 1, 1} : engine::Colour{1, 0, 0, 1});
    setSprite(m_PlayIconSprite, isAttack ? "MainLeague_Atk_Icon" : "MainLeague_Def_Icon");
    setSprite(m_ResultSprite, resultMark(static_cast<int>(isWon ? WIN : LOSE)));
}

void RankListItem::UpdateView(const MainLeagueRank& rank) {
    showTeam(rank, rank.name);
    setText(m_RankLabel, std::to_string(rank.rank));
    UpdateFrame(rank.rank);
    show(m_CoverObj, rank.friendCode == account().userData.teamInfoData.friendCode);
}

void RankListItem::UpdateFrame(int rank) {
    constexpr int plainFrame = 4;
    // Ranks 1 to 3 have a frame of their own and all later ones share the fourth: rank 3 takes
    // MainLeague_Rank_3, rank 27 takes MainLeague_Rank_4.
    setSprite(m_FrameSprite, format("MainLeague_Rank_{0}", std::min(rank, plainFrame)));
}

}  // namespace zorvane
