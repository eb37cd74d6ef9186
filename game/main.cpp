#include <exception>
#include <iostream>

#include "game/app/game.h"

int main(int count, char** words) {
    try {
        const engine::AppOptions options = engine::AppOptions::parse(count, words);
        if (!options.rest.empty()) {
            std::cout << engine::AppOptions::usage();
            return options.rest[0] == "--help" ? 0 : 2;
        }
        return zorvane::Game(options).app.run();
    } catch (const std::exception& fault) {
        std::cerr << fault.what() << "\n";
        return 1;
    }
}
