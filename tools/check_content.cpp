#include <cstdio>

#include "engine/assets/check.h"
#include "engine/motion/animation.h"
#include "game/content/check_places.h"
#include "game/content/check_words.h"
#include "game/tables/check_groups.h"
#include "game/tables/check_lists.h"
#include "game/tables/check_tables.h"
#include "game/tables/check_texts.h"

namespace {

// What must hold for the content as a whole; a new check is a function and a line here.
const std::vector<engine::ContentCheck> checks = {
    engine::checkTemplateNames,   engine::checkFieldsOnce, engine::checkAnimations, zorvane::checkTables,
    zorvane::checkTablesHaveRows, zorvane::checkGroups,    zorvane::checkTexts,     zorvane::checkWords,
    zorvane::checkPlaces,         zorvane::checkLists,
};

}  // namespace

int main(int count, char** arguments) {
    const engine::ContentFaults faults = engine::checkContent(count > 1 ? arguments[1] : "data", checks);
    for (const auto& [file, place, reason] : faults)
        std::fprintf(stderr, "%s: %s%s%s\n", file.c_str(), place.c_str(), place.empty() ? "" : ": ", reason.c_str());
    return faults.empty() ? 0 : 1;
}
