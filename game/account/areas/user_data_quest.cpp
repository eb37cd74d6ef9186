/*
 * Keeps each quest at its current step, takes in the server's progress and moves a quest on once
 * its step is paid. Until SetData has been called there is no list, and updates do nothing.
 */
#include "game/account/areas/user_data_quest.h"

#include "game/account/areas/event_time.h"
#include "game/tables/mission_records.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

std::vector<Quest> UserData_Quest::UpdateList(const std::vector<Quest>& quests) {
    if (!questList) return {};
    std::vector<Quest> reached;
    for (const Quest& quest : quests) {
        // Both id and step must match, so late news of a former step can't set a quest back.
        for (Quest& held : *questList)
            if (held.id == quest.id && held.currentStep == quest.currentStep) held = quest;
        if (isClear(quest)) reached.push_back(quest);
    }
    return reached;
}

bool UserData_Quest::isClear(const Quest& quest) {
    const auto step = tables().first<TABLEDATA::JQuestMission>("QuestId,Step", quest.id, quest.currentStep);
    // A step that the table lacks is never clear.
    return step && quest.currentCount >= step->Count;
}

void UserData_Quest::GoOnFrom(const JQuestMissionData& step) {
    if (!questList) return;
    for (Quest& held : *questList)
        if (held.id == step.QuestId && held.currentStep == step.Step)
            held = {.id = held.id, .currentStep = step.Step + 1};
}

bool UserData_Quest::isEvnetTime(const Row<JQuestData>& quest) { return DateTimeDay(quest->EndTime) > 0; }

bool UserData_Quest::isEventTimeCheck(const Row<JQuestData>& quest) const {
    if (quest) return isEvnetTime(quest);
    // Each held quest needs a row in the quest table, as its end time is read unchecked.
    return questList && std::ranges::any_of(
                            *questList, [](const Quest& held) { return isEvnetTime(tables().GetQuestData(held.id)); });
}

}  // namespace zorvane
