#pragma once

#include "engine/motion/ease.h"
#include "engine/objects/object.h"
#include "game/account/reward_info.h"
#include "game/ui/widgets/hold.h"

namespace zorvane {

// What the cards of characters and of equipment share: presses, the long press and two effects.
class OwnedThumbnail : public engine::Component {
    FIELDS(OwnedThumbnail, engine::Component, m_ScaleEffectFrom, m_ScaleEffectTo, m_ScaleEffectDuration,
           m_ScaleEffecCurve, m_Effect_ExpUp)
    HANDLERS(OnPress)
public:
    int INDEX = -1;  // in its owner's list
    engine::Action<bool> ACT_PRESS;
    // With the card's place in the world; only without an `ACT_LONG_PRESS`.
    engine::Action<const RewardInfo&, engine::Vec3> ACT_LONG_PRESS_REWARD;
    engine::Action<> LONG_PRESS_END;  // at every release

    bool IS_SELECT() const { return m_isSelect; }
    void SetEffectExpUp(bool isEffect);
    void PlaySettingEffect();

    // A long press that has done something gives no click.
    void OnPress(bool isPress);

protected:
    // Runs the action that a long press has. False when there is none.
    virtual bool longPress() = 0;
    template <class Thing>
    bool tellLongPress(const std::shared_ptr<Thing>& shown, const engine::Action<std::shared_ptr<Thing>>& own) {
        if (own) {
            own(shown);
            return true;
        }
        if (!ACT_LONG_PRESS_REWARD || !shown) return false;
        ACT_LONG_PRESS_REWARD(RewardInfo(*shown), object().worldPosition());
        return true;
    }
    // For a picture that is on its way.
    engine::Action<> settingEffectIf(bool isEffect);

    bool m_isSelect = false;

private:
    engine::Vec3 m_ScaleEffectFrom{2, 2, 2};
    engine::Vec3 m_ScaleEffectTo{1, 1, 1};
    float m_ScaleEffectDuration = 0.3f;
    engine::Curve m_ScaleEffecCurve;
    engine::Ref<engine::Object> m_Effect_ExpUp;
    Hold m_hold;
};

}  // namespace zorvane
