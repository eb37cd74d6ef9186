#pragma once

// The lobby's row of tasks: the guide missions first, then the quests, then the athletic event.

#include "engine/widgets/basic_widgets.h"
#include "game/net/protocol/mission_records.h"
#include "game/tables/row.h"

namespace zorvane {

struct JGuideMissionData;
struct JQuestData;

// Leads to the guide missions or to a quest, with a dot while a reward waits there.
class QuestButton : public engine::Component {
    FIELDS(QuestButton, engine::Component, m_Icon, m_NameLb, m_CheckIcon)
public:
    void SetInfo(const Row<JGuideMissionData>& guide);
    void SetInfo(const Quest& quest);
    void OnClickGuide();
    void OnClickQuest();

    engine::Action<int> m_ACTGUIDE;
    engine::Action<const Quest&> m_ACTCLICK;

private:
    void showTask(std::string_view icon, std::string_view nameId, bool hasReward, void (QuestButton::*click)());

    engine::Ref<engine::Sprite> m_Icon;
    engine::Ref<engine::Label> m_NameLb;
    engine::Ref<engine::Object> m_CheckIcon;

    Quest m_quest;
    Row<JQuestData> questData;
    Row<JGuideMissionData> guideMissionData;
};

// A stretch of the row; its buttons are its children.
class TaskButtons : public engine::Component {
    FIELDS(TaskButtons, engine::Component)
public:
    void SetDragScroll(bool CanDrag);

protected:
    void clear();
    engine::Ref<engine::Object> add(std::string_view templateName, std::string name, int slot);
};

class GuideMissionButtonObject : public TaskButtons {
    FIELDS(GuideMissionButtonObject, TaskButtons)
public:
    void SetMission();
    void SetScrollView();
    static void OnClickButton(int id);

private:
    Row<JGuideMissionData> currentGuide;
};

class QuestMission : public TaskButtons {
    FIELDS(QuestMission, TaskButtons)
public:
    void SetQuest();
    void RewardScroiveView();
    static void OnClickQuest(const Quest& quest);
    void OnClickBannerQuest(int inId);

    int buttonCount = 0;  // the slots of the whole row

private:
    void addQuests();
    void addAthletic();
    void scrollToStart();
};

}  // namespace zorvane
