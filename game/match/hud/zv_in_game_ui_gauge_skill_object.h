#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/match/hud/zv_in_game_ui_object.h"

namespace zorvane {

class EffectController;
struct ZVSkillTableData;

// The button of the team pass. It fills with the captain's points; when it is full a press plays the skill or, while
// the other team attacks, reserves it for auto play.
class ZVInGameUIGaugeSkillObject : public ZVInGameUIObject {
    FIELDS(ZVInGameUIGaugeSkillObject, ZVInGameUIObject)
public:
    enum class eStatusType { None, Add, InvokeReady, Invoke, Action, Cooltime };

    struct ObjectInfo {
        bool isActive = true;  // else the gauge is frozen
        bool isClickable = false;
        bool isNoUsedClick = false;
        eStatusType curStatus = eStatusType::None;
        float gaugeBefore = 0;
        float gaugeNow = 0;
        float gaugeMax = 1;
        float gaugePercent = 0;
        engine::Action<> onClickListener;
    } info;

    void SetGauge(float value);
    void AddGauge(float amount) { SetGauge(info.gaugeNow + amount); }
    void SetStatus(eStatusType status) { info.curStatus = status; }
    void DoActionStatus(eStatusType status, engine::Action<> inOnFinish = {});
    void DoShowFx(eStatusType status, float time = 0, engine::Action<> inOnFinish = {});
    void DoActionActive(bool active);
    void DoActionClick();
    void OnActionClick(engine::Action<> inOnFinish);  // the skill is being played
    void UpdateView();
    void SetSkillTableData(const ZVSkillTableData& skill);
    void ResetGame();
    void Clear();

    void created() override;
    void started() override;

private:
    void pop(float fromScale);
    void hideEffects() const;

    struct UIInfo {
        engine::Ref<engine::Object> bodyParent, iconParent, ballIcon, reservationCover, title_on, fxInvokeObject;
        engine::Ref<engine::Texture> icon;
        engine::Ref<engine::Sprite> gauge;
    } uiInfo;
    engine::Ref<EffectController> effectCtr;
};

}  // namespace zorvane
