#pragma once

#include "game/ui/widgets/rewards/reward_thumbnail.h"

namespace zorvane {

struct JAttendanceRewardData;
struct JChoiceAttendanceRewardData;

// A reward of a board on its card, and nothing more.
class PopupAttendanceReward : public engine::Component {
    FIELDS(PopupAttendanceReward, engine::Component, m_Thumb)
public:
    void UpdateView(const JAttendanceRewardData& day);
    void created() override;

protected:
    engine::Ref<RewardThumbnail> m_Thumb;
};

// A day or a choice of a board. A long press explains its reward.
class AttendanceItem : public PopupAttendanceReward {
    FIELDS(AttendanceItem, PopupAttendanceReward, m_DayLabel, m_NowCheckIcon)
    HANDLERS(OnPress)
public:
    void Init();
    void UpdateView(const JAttendanceRewardData& day, bool isReward);
    void UpdateView(const JChoiceAttendanceRewardData& choice, bool isReward);
    void UpdateViewCheckIcon(bool isChecked) { m_Thumb->ActiveComplete(isChecked); }
    void UpdateViewAction(bool isAction);  // as today's, or else as taken
    void UpdateEquipVew(int grade) { m_Thumb->UpdateEquipView(grade, 0); }
    void UpdateChraracterView(const JCharacterData& character) { m_Thumb->UpdateCharacterView(character); }

    void OnClickReward() { ACT_Click(m_ChoiceRewardId); }
    void OnPress(bool pressed);
    engine::Action<int> ACT_Click;
    engine::Action<bool> ACT_PRESS;

    void disabled() override { m_ToolTipReward.close(); }

private:
    void showToolTip();

    engine::Ref<engine::Label> m_DayLabel;
    engine::Ref<engine::Object> m_NowCheckIcon;
    int m_ChoiceRewardId = 0;
    Hold m_hold;
    ScopedObject m_ToolTipReward;
};

// All rewards of a board at a glance.
class PopupAttendanceInfo : public engine::Component {
    FIELDS(PopupAttendanceInfo, engine::Component, m_RewardList)
public:
    void UpdateView(int groupId);

private:
    std::vector<engine::Ref<PopupAttendanceReward>> m_RewardList;
};

}  // namespace zorvane
