#pragma once

#include <optional>

#include "game/ui/framework/popup_base.h"
#include "game/ui/widgets/scopes.h"

namespace zorvane {

class PopupRepeatBattleInfo;

// The five seconds before a match of a series, in which the player can still stop it.
class PopupRepeatBattleReady : public PopupBase {
    FIELDS(PopupRepeatBattleReady, PopupBase, secondLabel)
public:
    // None when it cannot be opened, which counts as a stop.
    static engine::Ref<PopupRepeatBattleReady> CountDown(engine::Action<> goOn, engine::Action<> stop);

    engine::Action<> ACT_Confirm;  // the time has run out
    engine::Action<> ACT_Cancel;   // the player has said to stop

    void OnClickClose() override;  // holds the time and asks, or takes the question back
    void Refresh() override;

    void enabled() override;
    void disabled() override;
    void update() override;

private:
    static constexpr float kSeconds = 5;

    void askToStop();
    void showTime();

    engine::Ref<engine::Label> secondLabel;
    float time = kSeconds;
    bool isStart = true;
    engine::Ref<PopupRepeatBattleInfo> popupBattleInfo;  // the question
    std::optional<BackKeyBlock> m_ownsBackKey;
};

}  // namespace zorvane
