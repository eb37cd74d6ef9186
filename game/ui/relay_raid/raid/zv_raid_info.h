#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/match/timing/zv_in_game_tween_object.h"

namespace zorvane {

class zvCharacterMoving_Story;
class zvMapInfo;

// A raid's marker on the story's map: locked or open, with its boss standing beside it.
class zvRaidInfo : public engine::Component {
    FIELDS(zvRaidInfo, engine::Component, spIcon, laClearStar, parentObj, ParentOpenEffect, ParentClearStar,
           OpenIngEffect, ParentCharacterPos)

public:
    void DisplayRaid(int inRaidID, int clearCount, bool lock);
    void SetLock(bool lock);
    void OpenRaid(int inRaidID, bool lock);
    void SetUserCharObject(engine::Ref<zvCharacterMoving_Story> runner);
    void SetCharacter(std::string bossCharName);  // of two loads, the later one is shown
    // The runner steps onto the marker.
    void DoShowAniBattleOn(engine::Action<> onFinish);
    void Clear();

    engine::Ref<zvMapInfo> parentObj;
    engine::Ref<engine::Object> bossCharObject;
    int raidID = 0, raidClearCount = 0;
    bool m_lock = false;

    void destroyed() override { Clear(); }

private:
    engine::Routine CoFinish(engine::Action<> onFinish);

    engine::Ref<engine::Sprite> spIcon;
    engine::Ref<engine::Label> laClearStar;
    engine::Ref<engine::Object> ParentOpenEffect, ParentClearStar, OpenIngEffect, ParentCharacterPos;
    engine::Ref<zvCharacterMoving_Story> userCharObject;
    ZVInGameTweenObject lAniBattleTweenObject{this};
    int m_latestLoad = 0;
};

}  // namespace zorvane
