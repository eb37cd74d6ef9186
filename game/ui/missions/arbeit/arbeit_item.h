#pragma once

#include "game/ui/missions/arbeit/arbeit_views.h"

namespace zorvane {

// The card of a job in the list: to be started, under way or to be collected, and perhaps behind a lock.
class ArbeitItem : public ArbeitFacts {
    FIELDS(ArbeitItem, ArbeitFacts, m_ObjTimeInfo, m_ObjTimeBar, m_BtnStart, m_BtnReward, m_BtnProgressInfo,
           m_BtnUnLock, m_ObjLock, m_LbLockGoods, m_ObjLockIcon, m_AniLockOpen, m_SpBG, m_SpTopBg, m_SpBottomBg,
           m_SpLineR, m_SpLineL, m_ObjLineNormal, m_ObjLineHidden)
public:
    // `actionFinish` follows whatever has changed the list, `actionChange` each display of the job's state.
    void SetData(const ArbeitInfo& info, engine::Action<> actionFinish, engine::Action<> actionChange);

    void OnClickStart();
    void OnClickReward();
    void OnClickProgressInfo();
    void OnClickUnLock();

    void created() override { SetButton(); }

private:
    void SetButton();
    void SetTier();
    void SetButtonState();
    void SetTime();
    void SetLock();
    engine::Routine LockOpen();

    engine::Ref<engine::Object> m_ObjTimeInfo, m_ObjLock, m_ObjLockIcon, m_ObjLineNormal, m_ObjLineHidden;
    engine::Ref<ArbeitTimeBar> m_ObjTimeBar;
    engine::Ref<engine::Button> m_BtnStart, m_BtnReward, m_BtnProgressInfo, m_BtnUnLock;
    engine::Ref<engine::Label> m_LbLockGoods;
    engine::Ref<engine::Animator> m_AniLockOpen;
    engine::Ref<engine::Sprite> m_SpBG, m_SpTopBg, m_SpBottomBg, m_SpLineR, m_SpLineL;

    ArbeitJob m_job;
    engine::Action<> m_ActionFinish, m_ActionChange;
    engine::RoutineSlot m_opening;
};

}  // namespace zorvane
