#pragma once

#include <array>
#include <string_view>

#include "game/net/protocol/enums.h"
#include "game/ui/framework/window_names.h"

namespace zorvane {

// What the top bar shows over a window.
struct TopBarRow {
    struct Counter {
        GoodsId goods = GoodsId::NONE;
        bool hasLink = false;  // to more of them
    };
    using Counters = std::array<Counter, 4>;
    enum Slide { Stays, In, Out };
    enum Closed { Nothing, Bag, BagAndMail };

    EWINDOW_NAME window;
    std::string_view titleId;  // none: the title stays
    Counters counters;
    Slide slide;
    Closed closed = Nothing;
};

inline bool isLobby(EWINDOW_NAME window) { return window <= EWINDOW_NAME::LobbyWindow; }

TopBarRow topBarRow(EWINDOW_NAME window);

}  // namespace zorvane
