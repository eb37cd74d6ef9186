#pragma once

#include "game/net/protocol/shop_records.h"
#include "game/tables/shop_records.h"
#include "game/ui/widgets/rewards/reward_thumbnail.h"

namespace zorvane {

// The marks of the pass on a reward's card.
class GoldenPassRewardThumbnail : public engine::Component {
    FIELDS(GoldenPassRewardThumbnail, engine::Component, m_Card, m_LockObj, m_RewardOnObj)
public:
    void UpdateView(const ProductAmount& reward, engine::Action<> clicked);  // an empty one hides it
    void UpdateGoldenPassView(bool isLock, bool isComplete, bool isRewardOn);

private:
    engine::Ref<RewardThumbnail> m_Card;
    engine::Ref<engine::Object> m_LockObj, m_RewardOnObj;
};

// A level of the pass with its rewards on both tracks. The next level can be bought.
class GoldenPassRewardItem : public engine::Component {
    FIELDS(GoldenPassRewardItem, engine::Component, m_LevelBg, m_LevelLabel, m_LineSlider, m_OpenObj, m_BtnLevelUp,
           m_OpenGoodsCountLabel, m_NormalReward1, m_NormalReward2, m_HighReward1, m_HighReward2)
public:
    void Init();
    void UpdateView(int inLevel, bool isOpenHighReward, const GoldenPassReward& inData,
                    const JGoldenPassRewardData& inTableData);
    void OnClickRewardThumbnail(bool isHighReward);
    void OnClickLevelUp();

    engine::Action<> ACT_LevelUp;  // a level has been bought

private:
    engine::Ref<engine::Sprite> m_LevelBg;
    engine::Ref<engine::Label> m_LevelLabel, m_OpenGoodsCountLabel;
    engine::Ref<engine::Progress> m_LineSlider;
    engine::Ref<engine::Object> m_OpenObj;
    engine::Ref<engine::Button> m_BtnLevelUp;
    engine::Ref<GoldenPassRewardThumbnail> m_NormalReward1, m_NormalReward2, m_HighReward1, m_HighReward2;

    GoldenPassReward m_RewardData;
    Row<JGoldenPassData> m_refTableData;
    int m_curLevel = 0;
};

// A mission of the pass. Its button leads to where it is done, or claims its experience.
class GoldenPassMissionItem : public engine::Component {
    FIELDS(GoldenPassMissionItem, engine::Component, m_CompleteObj, m_Bg, m_Deco, m_MissionIcon, m_MissionTypeLabel,
           m_MissionNameLabel, m_ExpLabel, m_Button, m_ButtonBg, m_Slider, m_CountLabel)
public:
    void UpdateView(Row<JGoldenPassMissionData> inTableData, const GoldenPassMission& inData);
    void OnCLickButton();

    engine::Action<> ACT_UPDATE;  // its experience has been claimed

private:
    void showType();
    void showProgress();

    engine::Ref<engine::Object> m_CompleteObj;
    engine::Ref<engine::Sprite> m_Bg, m_Deco, m_MissionIcon, m_ButtonBg;
    engine::Ref<engine::Label> m_MissionTypeLabel, m_MissionNameLabel, m_ExpLabel, m_CountLabel;
    engine::Ref<engine::Button> m_Button;
    engine::Ref<engine::Progress> m_Slider;

    Row<JGoldenPassMissionData> m_TableData;
    GoldenPassMission m_MissionData;
};

}  // namespace zorvane
