#pragma once

#include "game/net/protocol/mission_records.h"
#include "game/tables/row.h"
#include "game/ui/missions/goal_row.h"

namespace engine {
class ScrollView;
}

namespace zorvane {

struct JQuestMissionData;

// A step of a quest, as far as the player has come.
struct QuestMissionData {
    Row<JQuestMissionData> missionData;
    Goal goal;
};

ENUM(QuestState, CLEAR = 0, HELP = 1, NOWQUEST = 2, NOTQUEST = 3, REWARD = 4, ALLCLEAR = 5)

// A step on the quest's strip.
class QuestItem : public engine::Component {
    FIELDS(QuestItem, engine::Component, m_Select, m_Arrow, m_Namelb, m_StepDone, m_QuestDone, m_bg, m_number)
public:
    void SeData(const JQuestMissionData& qmData, int idx, int nowIdx, int maxCount, bool isArrow, bool allclear);
    void SetSelect(bool isSelect) { show(m_Select, isSelect); }
    void OnClickSelect() { ACT_CLICK(m_index); }

    engine::Action<int> ACT_CLICK;

private:
    void SetBG(int nowIdx);
    void SetNumber(int idx, int nowIdx);
    void SetIcon(int nowIdx, int maxCount);

    engine::Ref<engine::Object> m_Select, m_Arrow, m_StepDone, m_QuestDone;
    engine::Ref<engine::Label> m_Namelb, m_number;
    engine::Ref<engine::Sprite> m_bg;
    int m_index = 0;
    bool isAllClear = false;
};

// The step that is looked at, with the one thing that can be done about it: read its tip, go there, or claim it.
class QuestMissionButton : public GoalRow {
    FIELDS(QuestMissionButton, GoalRow, m_BtnHelp, m_Label)
public:
    void Init();
    void SetData(const QuestMissionData& qmData, QuestState state, engine::Ref<engine::Object> character);
    void OnClickHelp();
    void OnClickShortCut() override;
    void OnClickConfirm() override { OnClickReward(); }
    void OnClickReward();

    engine::Action<> m_ACTHELP, m_ACTSHORTCUT;
    engine::Action<> m_ACTREWARD;  // it was paid, and the account has the quests as they are now

private:
    engine::Ref<engine::Button> m_BtnHelp;
    engine::Ref<engine::Label> m_Label;
    QuestMissionData m_qmData;
    engine::Ref<engine::Object> m_character;  // steps aside for other popups
};

// The steps of a quest on a strip that the player can move, with a character on the current one.
class PopupTutorialQuest : public PopupBase {
    FIELDS(PopupTutorialQuest, PopupBase, m_lblTitle, m_OngoingNameLb, m_EndTimeLb, ScrollView, ParentTf, m_CharParent,
           m_BgTexture, m_BgTitle, m_questMissionButton)
public:
    void Init() override;
    void Refresh() override;
    void SetData(const Quest& data);
    void Move(int index);  // glides there

    void OnClickReward();
    void OnClickHelp() { SetQuestButton(nowQuestIdx); }
    void OnClickShortCut() { OnClickClose(); }

    void update() override;

private:
    int questMaxCount() const { return static_cast<int>(m_QuestMissionData.size()); }
    int stepAt(float stripX) const;
    QuestState stateOf(int idx) const;

    void readSteps();
    void CharCreate(std::string_view name);
    void MoveScroiveView();
    void SetSelect(int index);
    void SetRewardInfo(int idx);
    void SetQuestButton(int idx);
    void CatchPos();
    void CatchCameRect();
    void BackGroundMovePos();

    engine::Ref<engine::Label> m_lblTitle, m_OngoingNameLb, m_EndTimeLb;
    engine::Ref<engine::ScrollView> ScrollView;
    engine::Ref<engine::Object> ParentTf, m_CharParent, m_BgTitle;
    engine::Ref<engine::Texture> m_BgTexture;
    engine::Ref<QuestMissionButton> m_questMissionButton;

    Quest m_Quest;
    std::vector<QuestMissionData> m_QuestMissionData;
    std::vector<engine::Ref<QuestItem>> m_items;
    engine::Ref<engine::Object> m_CatchTf;  // the character
    int nowQuestIdx = 0;                    // the step that is to be done
    int nowIdx = 0;                         // the one that is looked at
    bool isAllClear = false;
};

}  // namespace zorvane
