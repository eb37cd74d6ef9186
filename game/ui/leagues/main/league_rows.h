#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/net/protocol/league_records.h"

namespace zorvane {

class PlayerThumbnail;

// What all lists of the league tell of a team: captain, name, tier and score.
class LeagueListItem : public engine::Component {
    FIELDS(LeagueListItem, engine::Component, m_Thumbnail, m_UserNameLabel, m_GradeSprite, m_TierLabel, m_ScoreLabel)
protected:
    void showTeam(const auto& record, std::string_view name);

private:
    engine::Ref<PlayerThumbnail> m_Thumbnail;
    engine::Ref<engine::Sprite> m_GradeSprite;
    engine::Ref<engine::Label> m_UserNameLabel, m_TierLabel, m_ScoreLabel;
};

// A rival: to be challenged, or with the mark of the match that was played.
class MatchListItem : public LeagueListItem {
    FIELDS(MatchListItem, LeagueListItem, m_BtnChallenge, m_ResultSprite)
public:
    void UpdateView(const MainLeagueTarget& target);
    void OnClickChallenge() { ACT_Challenge(targetData); }
    engine::Action<const MainLeagueTarget&> ACT_Challenge;

private:
    engine::Ref<engine::Button> m_BtnChallenge;
    engine::Ref<engine::Sprite> m_ResultSprite;
    MainLeagueTarget targetData;
};

// A past attack or defence.
class RecordListItem : public LeagueListItem {
    FIELDS(RecordListItem, LeagueListItem, m_PlayIconSprite, m_PlayTypeLabel, m_ResultSprite, m_PlayTimeLabel,
           m_AddScoreLabel)
public:
    void UpdateView(const MainLeagueHistory& history);

private:
    engine::Ref<engine::Sprite> m_PlayIconSprite, m_ResultSprite;
    engine::Ref<engine::Label> m_PlayTypeLabel, m_PlayTimeLabel, m_AddScoreLabel;
};

class RankListItem : public LeagueListItem {
    FIELDS(RankListItem, LeagueListItem, m_RankLabel, m_FrameSprite, m_CoverObj)
public:
    void UpdateView(const MainLeagueRank& rank);

private:
    void UpdateFrame(int rank);

    engine::Ref<engine::Label> m_RankLabel;
    engine::Ref<engine::Sprite> m_FrameSprite;
    engine::Ref<engine::Object> m_CoverObj;  // on the player's own row
};

}  // namespace zorvane
