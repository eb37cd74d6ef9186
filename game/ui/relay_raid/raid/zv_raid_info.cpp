/*
 * Shows a raid as locked or open and puts the figure of its boss beside it. DisplayRaid takes away
 * the former figure, so SetCharacter has to come after it. Figures arrive through a callback, and
 * the counter m_latestLoad tells a current load from an outdated one.
 */
#include "game/ui/relay_raid/raid/zv_raid_info.h"

#include "engine/layouts/template.h"
#include "engine/motion/tween.h"
#include "game/content/zv_resource_manager.h"
#include "game/ui/stages/story/zv_character_moving_story.h"
#include "game/ui/stages/story/zv_map_info.h"

namespace zorvane {

COMPONENT(zvRaidInfo)

void zvRaidInfo::DisplayRaid(int inRaidID, int clearCount, bool lock) {
    raidID = inRaidID;
    raidClearCount = clearCount;
    SetLock(lock);
    Clear();
    hide(laClearStar);
}

void zvRaidInfo::SetLock(bool lock) {
    m_lock = lock;
    setSprite(spIcon, lock ? "story_raid_icon_lock" : "story_raid_icon_on");
    show(ParentOpenEffect, !lock);
    show(ParentClearStar, !lock);
}

void zvRaidInfo::OpenRaid(int inRaidID, bool /*lock*/) {
    DisplayRaid(inRaidID, 0, false);
    hide(OpenIngEffect);
}

void zvRaidInfo::SetUserCharObject(engine::Ref<zvCharacterMoving_Story> runner) { userCharObject = runner; }

void zvRaidInfo::SetCharacter(std::string bossCharName) {
    // A figure already standing stays; Clear must come before another boss.
    if (bossCharObject) return;
    hide(ParentCharacterPos);
    // Each load keeps its own number: if load 2 starts before load 1 arrives, 1 no longer equals
    // m_latestLoad and is dropped.
    const auto place = [this, load = ++m_latestLoad](engine::TemplatePtr figure) {
        if (load != m_latestLoad || !figure) return;
        bossCharObject = zvResourceManager::ins()->Instantiate(figure, ParentCharacterPos);
        bossCharObject->setPosition({});
        if (parentObj)
            bossCharObject->setScale(figure->root().scale() * static_cast<float>(parentObj->BossCharacterSizePerValue));
        bossCharObject->setLayerBelow(engine::layerNumber("UI"));
        show(ParentCharacterPos);
    };
    zvResourceManager::ins()->LoadCharacterObjectPrefab(std::move(bossCharName), true, engine::bound(this, place));
}

void zvRaidInfo::DoShowAniBattleOn(engine::Action<> onFinish) {
    // With no runner to move, the caller goes on at once.
    if (!userCharObject || !userCharObject->CharacterObj) return onFinish();
    userCharObject->SetVecLeft(false);
    moveTo(lAniBattleTweenObject.AddiTweenObject(userCharObject->CharacterObj),
           object().worldPosition() - engine::Vec3{0.1f, 0, 0},
           {.time = 0.2f, .ease = engine::Ease::OutBack, .space = engine::Space::World});
    run(CoFinish(std::move(onFinish)));
}

engine::Routine zvRaidInfo::CoFinish(engine::Action<> onFinish) {
    // Longer than the move's 0.2, so the runner has arrived by then.
    co_await engine::seconds(0.5f);
    onFinish();
}

void zvRaidInfo::Clear() {
    // Also turns away a figure still loading, which would otherwise appear after the clearing.
    ++m_latestLoad;
    if (bossCharObject) zvResourceManager::ins()->DestroyOrCache(std::exchange(bossCharObject, {}), true);
}

}  // namespace zorvane
