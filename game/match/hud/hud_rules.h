#pragma once

#include "game/match/hud/shows/zv_in_game_ui_intro_object.h"

namespace zorvane {

class ZVInGameManager;

// How the HUD of one rule differs from that of the others. When a team may pass together stands with the turns' rules.
struct HudRule {
    enum class Supporters { None, Silent, Cheering };
    struct Intro {
        std::string_view layout;  // empty: none
        engine::Ref<ZVInGameUIIntroObject> (*show)(const ZVInGameUIIntroObject::Info&,
                                                   const engine::Ref<engine::Object>&) = nullptr;
        float time = 3;
    };
    // After giving up.
    struct WayOut {
        void (ZVInGameManager::*leave)() = nullptr;
        bool endsRepeatDialog = false;
        bool asksAgain = false;
    };

    eInGameRule rule = eInGameRule::NONE;
    std::string_view board;  // the score board's layout
    Supporters supporters = Supporters::Cheering;
    Intro intro;
    WayOut wayOut;
};

const HudRule& hudRule(eInGameRule rule);

}  // namespace zorvane
