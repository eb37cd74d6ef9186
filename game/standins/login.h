#pragma once

#include "engine/objects/component.h"

namespace engine {
class Button;
class Label;
class Progress;
}  // namespace engine

namespace zorvane {

class MiniGameSlidingPuzzle;

// Fetches the content, loads the tables and waits for a touch; nobody signs in.
class zvLoginManager : public engine::Component {
    FIELDS(zvLoginManager, engine::Component, btnTouchLogin, spLoadingG, laLoadingPer)
public:
    void started() override;

private:
    engine::Routine CoLoadTables();
    engine::Routine CoFetchContent();
    void download();
    void showProgress(const std::string& text, float share);
    void ready();

    engine::Ref<engine::Button> btnTouchLogin;
    engine::Ref<engine::Progress> spLoadingG;
    engine::Ref<engine::Label> laLoadingPer;
    engine::Ref<MiniGameSlidingPuzzle> slidingPuzzle;
    bool m_hasContent = false;
};

}  // namespace zorvane
