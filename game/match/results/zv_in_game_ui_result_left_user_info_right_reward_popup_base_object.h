#pragma once

#include "game/match/results/zv_in_game_ui_result_popup_base_object.h"

namespace zorvane {

// The base for a result with the team and its statistics on the left, advice in the middle and rewards on the right.
class ZVInGameUIResultLeftUserInfoRightRewardPopupBaseObject : public ZVInGameUIResultPopupBaseObject {
    FIELDS(ZVInGameUIResultLeftUserInfoRightRewardPopupBaseObject, ZVInGameUIResultPopupBaseObject)
public:
    // A row of the statistics. A function is asked when the row is drawn, and goes before the fixed text or value.
    struct ViewInfoDetailChild {
        enum class eShowTextType { None = 0, Comma = 1, Time = 2 };

        std::string GetText() const;
        std::string GetText(int inValue) const;
        int GetValue() const { return funcGetValue ? funcGetValue() : value; }

        std::string title;
        std::string text;
        int value = 0;
        std::function<std::string()> funcGetText;
        std::function<int()> funcGetValue;
        engine::Colour textColor;
        eShowTextType curShowTextType = eShowTextType::None;
    };

    void InitView() override;
    virtual void InitViewInfoDetail();
    virtual void UpdateViewInfoDetail();
    virtual void UpdateViewUserInfo();
    virtual void DoActionAnimationCreateAtFail();

protected:
    std::vector<ViewInfoDetailChild> bodyInfoDetailInfoList;

    ObjectRef bodyLTParent, bodyRTParent, bodyCCAdviceParent;
    PatternRef bodyLTTitle;
    std::vector<PatternRef> bodyCCAdviceInfoList, detailInfoList;

private:
    void raiseAdvice(ZVInGameActionObject& step, Done done);
};

}  // namespace zorvane
