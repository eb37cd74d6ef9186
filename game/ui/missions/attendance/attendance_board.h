#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/net/protocol/mission_records.h"
#include "game/tables/row.h"

namespace zorvane {

class AttendanceItem;
class PopupBase;
class PopupChoiceReward;
struct JChoiceAttendanceInfoData;
struct JChoiceAttendanceRewardData;

// One board of log-in rewards, on the template that its table row names: a reward for each day, or several of which
// the player picks one a day on the way to a bonus.
class AttendanceBoard : public engine::Component {
    FIELDS(AttendanceBoard, engine::Component, m_RewardList, m_TimeLabel, m_BtnClose, m_RewardCountLabel,
           m_RewardCountMaxLabel, m_RewardCountList, m_RewardOffCoverList, m_BonusReward)
public:
    void Init() { onClick(m_BtnClose, this, &AttendanceBoard::OnClickClose); }
    void UpdateView(const AttendanceInfo& record, bool isAction);
    void UpdateView(const ChoiceAttendance& record, const JChoiceAttendanceInfoData& row);
    void UpdateBonusReward();
    int RewardListCount() const { return static_cast<int>(m_RewardList.size()); }

    void OnClickClose();
    void OnClickReward(int rewardId);
    void ReqChoiceAttendanceReward(int attendanceId, int rewardId);
    engine::Action<> ACT_CLOSE;

private:
    static constexpr int kNotOffered = -1;

    int placeOf(int rewardId) const;  // among the choices
    void highlight(int place, bool isAction);
    void showChosen(bool isChosen);
    void showChoice(int rewardId, const ResChoiceAttendanceReward& reply);

    std::vector<engine::Ref<AttendanceItem>> m_RewardList;
    engine::Ref<engine::Label> m_TimeLabel, m_RewardCountLabel, m_RewardCountMaxLabel;
    engine::Ref<engine::Button> m_BtnClose;
    std::vector<engine::Ref<engine::Object>> m_RewardCountList, m_RewardOffCoverList;
    engine::Ref<AttendanceItem> m_BonusReward;

    std::optional<ChoiceAttendance> m_ChoiceAttendanceData;  // none on a board of days
    Rows<JChoiceAttendanceRewardData> m_ChoiceAttendanceRewardList;
    engine::Ref<PopupChoiceReward> m_PopupChoiceReward;
    engine::Ref<PopupBase> popupMessage;
};

}  // namespace zorvane
