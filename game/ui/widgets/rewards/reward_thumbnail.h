#pragma once

#include <optional>

#include "engine/widgets/basic_widgets.h"
#include "game/account/owned.h"
#include "game/account/reward_info.h"
#include "game/ui/widgets/hold.h"
#include "game/ui/widgets/scopes.h"

namespace zorvane {

struct JCharacterData;

// The card of any reward. While it is held, a tooltip tells what it is. It ignores a reward while it is out of sight,
// and one that the tables do not know.
class RewardThumbnail : public engine::Component {
    FIELDS(RewardThumbnail, engine::Component, m_Select, m_Thumb, m_lblCount, m_Level, m_CharacterGrade, m_EquipGrade,
           m_BG, m_Edge, m_Event, m_Complete, m_GlobalBuff, m_sprElemetal, m_sprAttribute, m_Exp, IS_ASYNC_LOAD)
    HANDLERS(OnClickThumb, OnPress)
public:
    using Reward = std::optional<RewardInfo>;
    using Click = engine::Action<int, const RewardInfo&>;

    void Init();  // empty; the marks for received and boosted stay

    // With `inDoInit` the card is emptied first.
    void UpdateView(const Reward& inData, bool inDoInit = true);
    void UpdateView(const Reward& inData, int count, bool inDoInit);
    // Without a click action the one before stays. The other action runs when a new icon has come.
    void UpdateView(int inIndex, const Reward& inData, Click _actClick, engine::Action<> inFinishAction = {},
                    bool inDoInit = true);
    void UpdateView(int inIndex, const Reward& inData, int count, Click _actClick, engine::Action<> inFinishAction = {},
                    bool inDoInit = true);
    void UpdateView(const UserCharacterPtr& inData);  // with its own stars and level

    void UpdateItemCount(int inCount);
    void UpdateCharacterView(const JCharacterData& charData);
    void UpdateCharacterElement(const JCharacterData& data);
    void UpdateEquipView(int inGrade, int inRarity);
    void initObjectEnable(const RewardInfo& inData);

    void ActiveComplete(bool isActive) { show(m_Complete, isActive); }
    void ActiveCount(bool isActive) { show(m_lblCount, isActive); }
    void ActiveGlobalBuff(bool isEnable) { show(m_GlobalBuff, isEnable); }
    bool IS_SELECT() const { return m_isSelect; }
    void SetSelect(bool _isSelect) { m_isSelect = _isSelect; }  // seen from the next draw on
    const Reward& rewardInfo() const { return _rewardInfo; }    // none on an empty card

    bool IS_ASYNC_LOAD = true;
    engine::Action<bool> ACT_PRESS;
    void OnClickThumb();
    void OnPress(bool isPress);

    void created() override;

protected:
    virtual void showLevel(const RewardInfo&) {}
    // Whether a tap on the card means something. Its tooltip then waits for a longer hold, which gives no click.
    virtual bool isTapped() const { return false; }

    engine::Ref<engine::Label> m_Level;

private:
    void showPlainFrame();
    void hideCharacterMarks();
    void fitIcon(bool isPortrait);
    void showIcon(const std::string& name);
    void showToolTip();

    engine::Ref<engine::Texture> m_Thumb;
    engine::Ref<engine::Label> m_lblCount;
    engine::Ref<engine::Sprite> m_CharacterGrade, m_EquipGrade, m_BG, m_Edge, m_Event, m_sprElemetal, m_sprAttribute;
    engine::Ref<engine::Object> m_Select, m_Complete, m_GlobalBuff, m_Exp;

    Reward _rewardInfo;
    std::string m_ThumbTextureName;
    int m_Index = 0;
    bool m_isSelect = false;
    Click m_actClick;
    engine::Action<> m_actThumbLoadFinish;
    Hold m_hold;
    ScopedObject m_ToolTipReward;
};

}  // namespace zorvane
