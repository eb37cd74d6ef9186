#pragma once

#include "engine/motion/animator.h"
#include "engine/widgets/basic_widgets.h"

namespace zorvane {

// The padlock on a tab or a slot of the presets, with the price of opening it.
class PresetLock : public engine::Component {
    FIELDS(PresetLock, engine::Component, m_LockObj, m_UnLockObj, m_UnLockPrevObj, m_UnLockItem, m_UnLockCountLabel,
           m_ObjLockIcon, m_AniLockOpen)
public:
    // Only the next one to be opened tells its price.
    void Show(bool isLock, bool isNext);
    void SetPrice(int productType, int id, int count);
    // `opened` is dropped when the lock goes out of sight before the end.
    void Open(engine::Action<> opened) { m_LockOpen = run(LockOpen(std::move(opened))); }

    void enabled() override { showOpening(false); }

private:
    engine::Routine LockOpen(engine::Action<> opened);
    void showOpening(bool isOpening);

    engine::Ref<engine::Object> m_LockObj, m_UnLockObj, m_UnLockPrevObj, m_ObjLockIcon;
    engine::Ref<engine::Texture> m_UnLockItem;
    engine::Ref<engine::Label> m_UnLockCountLabel;
    engine::Ref<engine::Animator> m_AniLockOpen;
    engine::RoutineSlot m_LockOpen;
};

}  // namespace zorvane
