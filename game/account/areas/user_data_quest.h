#pragma once

#include <optional>
#include <vector>

#include "engine/objects/callbacks.h"
#include "game/net/protocol/mission_records.h"
#include "game/tables/row.h"

namespace zorvane {

struct JQuestData;
struct JQuestMissionData;

// The quests, each at one of its steps.
class UserData_Quest {
public:
    static constexpr const char* QuestHelpKey = "QUEST_MISSION_HELP_KEY";

    void SetData(std::vector<Quest> quests) { questList = std::move(quests); }
    const std::optional<std::vector<Quest>>& GetData() const { return questList; }  // none before the first reply
    // The server tells the progress of steps. Answers those that are reached, for a notice.
    std::vector<Quest> UpdateList(const std::vector<Quest>& quests);
    static bool isClear(const Quest& quest);
    // The server has paid that step. What the next one counts comes with the next list.
    void GoOnFrom(const JQuestMissionData& step);

    // Whether the quest, or any held one, is over by the server's clock.
    static bool isEvnetTime(const Row<JQuestData>& quest);
    bool isEventTimeCheck(const Row<JQuestData>& quest = {}) const;

    // Redraws the lobby's quest button.
    engine::Action<> m_ACTQUEST;
    void SetQuest() const { m_ACTQUEST(); }

private:
    std::optional<std::vector<Quest>> questList;
};

}  // namespace zorvane
