#include "engine/app/script.h"

#include <fstream>
#include <iostream>

#include "engine/base/format.h"
#include "engine/base/numbers.h"
#include "engine/base/text.h"

namespace engine {

int ScriptPlayer::play(const std::string& file) {
    std::ifstream in(file);
    if (!in) {
        logError(format("{0}: the script cannot be read", file));
        return 1;
    }
    int failures = 0, number = 0;
    for (std::string line; std::getline(in, line);) {
        ++number;
        const std::string_view text = trimmed(std::string_view(line));
        if (text.empty() || text[0] == '#') continue;
        const size_t space = std::min(text.find(' '), text.size());
        const std::string why = step(std::string(text.substr(0, space)), std::string(trimmed(text.substr(space))));
        if (why.empty()) continue;
        logError(format("{0}:{1}: {2}", file, number, why));
        ++failures;
    }
    return failures;
}

std::string ScriptPlayer::step(const std::string& command, const std::string& rest) {
    const std::vector<std::string> words = split(rest, " ");
    // Numbers stand at the end, behind a path that may hold blanks.
    const auto number = [&](size_t fromEnd) {
        return fromEnd < words.size() ? parseNumber<float>(words[words.size() - 1 - fromEnd]).value_or(0) : 0;
    };
    const auto path = [&](size_t numbers) {
        return join({words.begin(), words.end() - std::min(numbers, words.size())}, " ");
    };
    const auto inSight = [&](const std::string& object) {
        return m_driver.waitFor([&] { return m_driver.shown(object); }) ? "" : format("there is no \"{0}\"", object);
    };

    if (command == "open") return m_app.open(rest) ? (m_driver.frames(2), "") : format("nothing opens \"{0}\"", rest);
    if (command == "wait") return m_driver.seconds(number(0)), "";
    if (command == "frames") return m_driver.frames(static_cast<int>(number(0))), "";
    if (command == "key") return m_driver.key(rest), "";
    if (command == "type") return m_driver.type(rest), "";
    if (command == "picture") return m_app.savePicture(rest), "";
    if (command == "tree") return std::cout << visibleTree() << std::flush, "";
    if (command == "absent")
        return m_driver.waitFor([&] { return !m_driver.shown(rest); }) ? "" : format("\"{0}\" is still there", rest);
    if (command == "touch") {
        const std::string why = inSight(rest);
        return why.empty() && !m_driver.touch(rest) ? format("no camera shows \"{0}\"", rest) : why;
    }
    if (command == "hold") {
        const std::string why = inSight(path(1));
        return why.empty() && !m_driver.hold(path(1), number(0)) ? format("no camera shows \"{0}\"", path(1)) : why;
    }
    if (command == "drag") {
        const std::string why = inSight(path(2));
        return why.empty() && !m_driver.drag(path(2), {number(1), number(0)})
                   ? format("no camera shows \"{0}\"", path(2))
                   : why;
    }
    if (command == "expect") {
        const size_t equals = rest.find(" = ");
        const std::string object = rest.substr(0, equals);
        if (equals == rest.npos) return inSight(object);
        const std::string text = rest.substr(equals + 3);
        if (m_driver.waitFor([&] { return m_driver.textOf(object) == text; })) return "";
        return format("\"{0}\" shows \"{1}\", not \"{2}\"", object, m_driver.textOf(object), text);
    }
    return format("there is no step \"{0}\"", command);
}

}  // namespace engine
