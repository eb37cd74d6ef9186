#pragma once

#include "engine/objects/component.h"

namespace engine {
class Button;
class Label;
class Progress;
}  // namespace engine

namespace zorvane {

// Loads the tables and waits for a touch; nobody signs in.
class zvLoginManager : public engine::Component {
    FIELDS(zvLoginManager, engine::Component, btnTouchLogin, spLoadingG, laLoadingPer)
public:
    void started() override;

private:
    engine::Routine CoLoadTables();
    void ready();

    engine::Ref<engine::Button> btnTouchLogin;
    engine::Ref<engine::Progress> spLoadingG;
    engine::Ref<engine::Label> laLoadingPer;
};

}  // namespace zorvane
