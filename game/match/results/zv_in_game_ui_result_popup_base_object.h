#pragma once

#include "engine/objects/callbacks.h"
#include "engine/widgets/basic_widgets.h"
#include "game/match/timing/zv_in_game_action_object.h"
#include "game/ui/widgets/ui_icon_title_value_pattern_object.h"

namespace zorvane {

class ZVInGameTeamController;
struct PostBoxData;
struct UserItemData;
struct UserResultBaseData;
struct ZVInGameStageData;
enum class BattleResult : int;

// What every result popup has: the record of the match, the title of its outcome, and a show of steps that a touch
// skips. Its layout has the children "Body" and "Button", and may have "Title" and "Mask".
//
// A derived popup keeps a record of its own type and hands that same one to `SetInfo`, adds its steps in
// `DoActionAnimationCreate`, and is played with `DoActionAnimation`.
class ZVInGameUIResultPopupBaseObject : public engine::Component {
    FIELDS(ZVInGameUIResultPopupBaseObject, engine::Component, isTest)
public:
    using ObjectRef = engine::Ref<engine::Object>;
    using Pattern = UIIconTitleValuePatternObject;
    using PatternRef = engine::Ref<Pattern>;
    using Done = engine::Action<>;

    struct ObjectInfo {
        bool isClicked = false;  // a button has been taken; an action that is refused clears it
        bool isClickable = true;
        bool isAniFinish = false;
        bool isAble_BackButton = false;
        int stageID = 0;
        std::shared_ptr<const ZVInGameStageData> stageData;
        engine::Ref<ZVInGameTeamController> teamCtr;
        std::string teamName;
        BattleResult resultType{};
        std::vector<int> resultClearStar;  // above 0: the condition is met
        int playTime = 0;                  // seconds
        int limitPlayTime = 0;             // left on the clock
        int specialSkillUseCount = 0;
        int teamSkillUseCount = 0;
        int stealUseCount = 0;
        int powerShootCount = 0;
        int normalShootCount = 0;
        std::string SFXKeyName;
        Done onClickLobbyListener;
        Done onBackButtonListener;
    };

    // A title over slots that are named "0", "1" and so on.
    struct UIRewardPattern {
        void SetParent(const ObjectRef& inParent);

        ObjectRef parent;
        PatternRef title;
        ObjectRef itemSlotParent;
        std::vector<PatternRef> itemSlotList;
    };

    void SetInfo(std::shared_ptr<ObjectInfo> inInfo);  // none is ignored
    virtual void SetTeamCtr(const engine::Ref<ZVInGameTeamController>& inTeamCtr);

    virtual void InitView();
    virtual void UpdateView() {}
    virtual void UpdateViewTitle();
    virtual void DoShowButtonGroup(bool inBool);
    virtual void UpdateViewButtonList() {}
    // They empty the slots, and say so when there is no reward.
    static void UpdateViewRawardSlot(const UIRewardPattern& area, const UserResultBaseData* rewards);
    static void UpdateViewRawardSlot(const UIRewardPattern& area, const std::vector<PostBoxData>& rewards);
    static void UpdateViewRawardSlot(const UIRewardPattern& area, const std::vector<UserItemData>& rewards);

    void UpdateDataSound();
    void DoPlaySound();
    void SetBackButtonAble(bool inBool) { info->isAble_BackButton = inBool; }
    void DoActionButton_Back();
    void DoActionButton_Lobby() { info->onClickLobbyListener(); }

    virtual void DoActionAnimationInit() {}
    virtual void DoActionAnimationCreate() {}
    void DoActionAnimationReady() { actionGroupObject->DoActionReady(); }
    // Calls back once, half a second after the last step or a skip.
    virtual void DoActionAnimation(Done inOnFinish);
    void DoActionAnimationCreateClearOrFailTitle();
    void DoAnimationTextScale(const ObjectRef& inObject, float inTime, Done inOnFinish = {});

    // In place of what the parent held.
    static ObjectRef DoShowFx_TitleClear(const ObjectRef& inParent);
    static ObjectRef DoShowFx_TitleWin(int inStarCount, const ObjectRef& inParent);

    void created() override { InitView(); }
    void started() override;
    void update() override;
    void destroyed() override;

protected:
    bool isWin() const;
    // A new last step of the show.
    ZVInGameActionObject& addStep(std::string name);
    // What a button does: its listener runs, unless one has been taken already. The back key waits with the others.
    void takeClick(const Done& listener);

    bool isTest = false;  // plays by itself, for trying a layout
    std::shared_ptr<ObjectInfo> info = std::make_shared<ObjectInfo>();
    std::shared_ptr<ZVInGameActionGroupObject> actionGroupObject = std::make_shared<ZVInGameActionGroupObject>();

    ObjectRef titleParent, title_win, title_lose, title_draw;
    ObjectRef resultTitleObject;  // the one of these three that shows
    PatternRef title_Clear, title_Fail, title_StageName, title_GameTime;
    ObjectRef maskParent, bodyParent, buttonListParent;
    UIRewardPattern rewardPattern;
};

}  // namespace zorvane
