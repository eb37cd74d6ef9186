#pragma once

#include <variant>

#include "game/account/content_mode.h"
#include "game/account/owned.h"
#include "game/app/state/sub_story_progress.h"
#include "game/net/protocol/away_records.h"
#include "game/net/requests/answers.h"
#include "game/tables/row.h"
#include "game/tables/stage_records.h"
#include "game/ui/stages/entry/start_checks.h"

namespace zorvane {

ENUM(eStageType, Story = 0, SubStory = 1, Raid = 2, Weekly = 3, Tower = 4, Away = 5, UnderGround = 6, TeamChallenge = 7)

struct AwayGame {
    UserInvitationPtr ticket;
    std::optional<ResAwayGameEnemyInfo> enemyInfo;  // none for a bot
};

// What a star asks for, and what it pays.
struct StarCondition {
    int type = 0;
    int value = 0;
    int goodsId = 0;
    int goodsCount = 0;

    std::string text() const;
};

// A stage of any kind, as the entry popup shows it.
struct EntryStage {
    using SubStory = SubStoryProgress::SubStoryStagePtr;

    // The tutorial's stage has none.
    std::variant<std::monostate, Row<JStoryStageData>, SubStory, Row<JWeeklyGameStageData>, Row<JChallengeTowerData>,
                 Row<JUndergroundStadiumData>, AwayGame, Row<JTeamChallengeData>>
        record;
    int64_t id = 0;  // by which the server knows it
    std::string title, subtitle, tip;
    int stadiumId = 0;
    std::vector<int> enemyIdList;  // by place
    int enemyLeaderIndex = 0;      // -1: nobody leads
    int stageRewardId = 0;
    int shoes = 0;
    std::vector<StarCondition> stars;
    bool hasDialogue = false;

    // None for a stage of another kind.
    template <class Record>
    const Record* as() const {
        return std::get_if<Record>(&record);
    }
    int enemyPower() const;
    int enemyLeaderId() const;
    bool isBoss(int place) const;
};

EntryStage entryStage(const Row<JStoryStageData>& stage);
EntryStage entryStage(const EntryStage::SubStory& stage);
EntryStage entryStage(const Row<JWeeklyGameStageData>& stage);
EntryStage entryStage(const Row<JChallengeTowerData>& floor);
EntryStage entryStage(const Row<JUndergroundStadiumData>& floor);
EntryStage entryStage(const AwayGame& game);
EntryStage entryStage(const Row<JTeamChallengeData>& stage);
EntryStage entryStage(const Row<JTutorialStageData>& stage);

std::string inDifficultyColour(int difficulty, std::string_view text);

}  // namespace zorvane
