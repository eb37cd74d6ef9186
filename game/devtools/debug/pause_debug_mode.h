#pragma once

#include "engine/objects/object.h"

namespace zorvane {

class UIIconTitleValuePatternObject;
class ZVInGameManager;
class ZVInGamePlayingManager;
class ZVInGameSkillManager;
struct DebugRowKind;

ENUM(eDebugType, None = 0, ShowSimpleCharStat = 1, ShowEnemyAI = 2, ShowOfnBlockDragStatus = 3, EnemyAllKeyPlayMode = 4,
     NoUseGameTime = 5, ForceSkillProbSuccess = 6, ForceCaptainSkillGauge = 7, ForceTeamSkillGauge = 8,
     ForceCiritical = 9, ForcePassSteal = 10, ForceNoDamage = 11, ForceNoDamage_MyTeam = 12, ForceSubDamageType_1 = 13,
     ForceSubDamageType_2 = 14, ForceEnemyShooterNo = 15, ForceEnemyTargetNo = 16, ForceOfnActionType = 17,
     ForceDefActionType = 18, ForceOfnBlockTimingEventType = 19, TeamKill_1 = 20, TeamKill_2 = 21, TeamKill_All = 22)

// A panel over a running match whose rows force outcomes and show overlays. Each tab has all rows, with states of its
// own. What they switch stays as it is when the panel closes.
class ZVInGameUIPauseDebugMode : public engine::Component {
    FIELDS(ZVInGameUIPauseDebugMode, engine::Component)
public:
    using PatternRef = engine::Ref<UIIconTitleValuePatternObject>;

    struct InitParams {
        int tapCount = 5;
        engine::Ref<ZVInGameManager> gameMgr;
        engine::Ref<ZVInGamePlayingManager> playingMgr;
        engine::Ref<ZVInGameSkillManager> skillMgr;
    };

    // One row of one tab.
    struct DebugStruct {
        void SetData(const DebugRowKind& inKind, bool inIsUse, engine::Action<bool, int> inOnChange);
        void SetDataNo(int inNo) { no = inNo; }
        std::string GetSaveString() const;
        void Load(std::string_view saved);
        void DoSelect(bool inBool);
        void DoReset() { DoSelect(false); }
        void NextValue();
        void UpdateName();
        void UpdateView();

        const DebugRowKind* kind = nullptr;
        std::string name;
        int no = 0;
        bool isUse = false;
        int curEnumType = 0;
        PatternRef uiObj;  // while its tab is shown
        engine::Action<bool, int> onChangeTypeSelectListener;
    };

    struct DebugGroup {
        void SetNo(int inNo) { name = std::to_string(no = inNo); }
        void UpdateView();

        std::string name;
        int no = 0;
        bool isSelect = false;
        std::vector<DebugStruct> debugDataList;
        PatternRef uiTapObj;
    };

    // The list of tabs, or that of rows.
    struct UIScrollGroup {
        bool hasModel() const { return rootObj && rootObj->childCount() > 0; }
        PatternRef widgetAt(size_t index);  // a list that is too short gets copies of its last widget

        engine::Ref<engine::Object> rootObj;
    };

    static engine::Ref<ZVInGameUIPauseDebugMode> DoShowPopup(const InitParams* inInitParams,
                                                             const engine::Ref<engine::Object>& inParentObj);
    void created() override { InitView(); }
    void InitView();
    void SetData(const InitParams& inInitParams) { params = inInitParams; }
    void Create();
    void Init();
    void DoActionSelect(int inNo);
    void DoActionSelect(DebugGroup* inGroup);

    void OnClickCloseButton();
    void OnClickResetButton();

    // Holds the match's clocks, or lets go of the panel's own hold on them.
    void HoldTime(bool holds);

    void disabled() override { onCloseListener(); }

    InitParams params;
    std::vector<DebugGroup> debugGroupList;
    DebugGroup* curDebugGroup = nullptr;
    engine::Action<> onCloseListener;

private:
    void wipeOut(bool enemies, bool players);

    UIScrollGroup tapScrollGroup, debugScrollGroup;
};

}  // namespace zorvane
