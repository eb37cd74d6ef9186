/*
 * Plays a dialogue group on the story's stage inside a popup. SetData gives the stage Close as the
 * listener for its end, and Close shuts the popup, restores the scene's music and calls the
 * owner's listener last.
 */
#include "game/ui/lobby/tutorial/popup_dialog.h"

#include "engine/base/format.h"
#include "engine/base/log.h"
#include "game/app/zorvane_data_storage.h"
#include "game/app/zorvane_scene.h"
#include "game/ui/stages/story/zv_popup_story_dialog.h"

namespace zorvane {

COMPONENT(PopupDialog)

void PopupDialog::SetData(int dialogGroupId) {
    // An empty group is only logged; the stage is started all the same.
    if (ZorvaneDataStorage::GetStoryModeDialogList(dialogGroupId).empty())
        engine::logError(
            engine::format("Empty StoryModeDialogData Table List / StoryDialogGroupId= > {0}", dialogGroupId));
    m_stage->dialogFinishListener = engine::bound(this, &PopupDialog::Close);
    m_stage->playOutsideMatch(dialogGroupId);
}

void PopupDialog::update() {
    if (engine::touches().keyDown("Right")) m_stage->OnClickNext();
}

void PopupDialog::Close() {
    // The local copy can still be called even if closing does away with this object.
    const engine::Action<> finished = std::exchange(dialogFinishListener, {});
    OnClickClose();
    ZorvaneScene::DoActionSceneBGM_Auto();  // the stage has stopped the music
    finished();
}

}  // namespace zorvane
