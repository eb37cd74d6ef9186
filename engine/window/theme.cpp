/*
 * Keeps one look for the whole program, read on first use and replaced as a whole by each load.
 */
#include "engine/window/theme.h"

#include "engine/base/files.h"
#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/window/art.h"

namespace engine {
namespace {

Theme current;
bool isRead = false;

}  // namespace

const Theme& theme() {
    if (!isRead) loadTheme("data/theme.json");
    return current;
}

FontStyle fontStyle(std::string_view name) {
    const auto found = std::ranges::find(current.fontNames, name, &FontStyle::name);
    if (found != current.fontNames.end()) return *found;
    return {.script = currentScript()};
}

void loadTheme(const std::string& path) {
    // Set before the reading starts, so that a file that fails is not tried again at every call of
    // theme().
    isRead = true;
    std::string bytes, why;
    Theme read;
    if (!readFile(path, bytes, &why) || !readJson(bytes, classOf<Theme>(), &read, Keys::Exact, &why)) {
        logWarning("theme " + path + ": " + why);
        // A failed parse may have filled some fields already, so the defaults replace them.
        read = {};
    }
    current = std::move(read);
    setFontFiles(current.fonts);
    forgetArt();
}

}  // namespace engine
