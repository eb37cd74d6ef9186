/*
 * Declares the result record and the popup that prints it, where the data is shared and read-only.
 */
#pragma once

#include "game/ui/framework/zv_popup_base.h"

namespace zorvane {

class UIIconTitleValuePatternObject;

// What one side did in a match.
struct BattleResultBase {
    int battleResult = 0, remainTime = 0;
    // A counter added here stays off the screen until kLines names it too.
    int normalShoot = 0, powerShoot = 0, specialSkill = 0, powerSkill = 0, defenceSucc = 0, leaderSkill = 0;
    int teamSkill = 0, stealSucc = 0, outCount = 0, remainTeamHP = 0, killCount = 0, doubleShootSkill = 0;
    int passCount = 0;
    std::vector<int> mvpList;
};

// Lists a side's statistics as numbered lines.
class ZVInGameUIResultDebugViewObj : public zvPopupBase {
    FIELDS(ZVInGameUIResultDebugViewObj, zvPopupBase, isUsed)
public:
    using Data = std::shared_ptr<const BattleResultBase>;

    static engine::Ref<ZVInGameUIResultDebugViewObj> DoShowPopup(Data inData, const ObjectRef& inParent);
    void created() override;
    void InitUI();
    // Does not redraw; call UpdateView() afterwards.
    void SetData(Data inData) { resultBaseData = std::move(inData); }
    void UpdateView();
    std::string GetDebugString() const;

private:
    // When false, created() makes no text widget, and later updates leave the screen as it is.
    bool isUsed = true;
    Data resultBaseData;
    engine::Ref<UIIconTitleValuePatternObject> myPattern;
};

}  // namespace zorvane
