/*
 * Reads a script line by line, looks up the first word of each in m_steps and hands the rest to
 * that step. A step answers with a message that is empty on success; playFile joins it with the
 * errors that the log sink has gathered meanwhile and puts file and line before it. Steps that
 * name an object wait through waitFor, for as long as m_patience says, which takeWithin changes
 * for one step. The sink is in place from construction to destruction.
 */
#include "engine/app/script.h"

#include <fstream>
#include <iostream>

#include "engine/app/looks.h"
#include "engine/app/monkey.h"
#include "engine/base/format.h"
#include "engine/base/numbers.h"
#include "engine/base/text.h"
#include "engine/widgets/view.h"

namespace engine {

namespace {

// Seconds that letAct waits for something to touch, looking again every kLookAgain.
constexpr float kLongestDeadEnd = 60;
constexpr float kLookAgain = 0.2f;
constexpr size_t kNewsKept = 24;
constexpr Vec2 kShapes[] = {{1280, 720}, {1560, 720}, {1280, 960}};

using Failure = ScriptPlayer::Failure;

}  // namespace

// Counts from the end: in "List 0 -200" number(1) is 0 and number() is -200. A word that is
// missing or no number gives 0.
float ScriptPlayer::Words::number(size_t fromEnd) const {
    const std::vector<std::string> words = split(text, " ");
    return fromEnd < words.size() ? parseNumber<float>(words[words.size() - 1 - fromEnd]).value_or(0) : 0;
}

// Drops that many words from the end: "Play Button 0.6" with 1 gives "Play Button". With fewer
// words than that, nothing is left.
std::string ScriptPlayer::Words::path(size_t numbers) const {
    const std::vector<std::string> words = split(text, " ");
    return join({words.begin(), words.end() - std::min(numbers, words.size())}, " ");
}

// "within 120 touch Play" gives "within" and "120 touch Play". Without a blank the rest is empty.
std::pair<std::string, ScriptPlayer::Words> ScriptPlayer::Words::cut() const {
    const size_t space = std::min(text.find(' '), text.size());
    return {text.substr(0, space), {std::string(trimmed(std::string_view(text).substr(space)))}};
}

ScriptPlayer::ScriptPlayer(App& app) : ScriptPlayer() { m_app = &app; }

// Steps are only stored here, not run, as m_app is set after this constructor and app() may be
// overridden.
ScriptPlayer::ScriptPlayer() {
    addSteps();
    // Info lines are held back, the latest 24 of them, and play hands them on if the script fails.
    // Everything else goes on to the former sink at once, and faults are also kept for
    // faultsSoFar.
    m_formerSink = setLogSink([this](LogLevel level, std::string_view text) {
        if (isFault(level, text)) m_errors.emplace_back(text);
        if (level != LogLevel::Info) return m_formerSink(level, text);
        m_lastNews.emplace_back(text);
        if (m_lastNews.size() > kNewsKept) m_lastNews.pop_front();
    });
}

// The sink holds this player, so it must not outlast it. Players that overlap have to end in
// reverse order, or a sink of one already gone would be put back.
ScriptPlayer::~ScriptPlayer() { setLogSink(m_formerSink); }

void ScriptPlayer::addSure(std::string name, std::function<void(const Words&)> step) {
    add(std::move(name), [step](const Words& words) { return step(words), Failure(); });
}

void ScriptPlayer::addSteps() {
    addSure("wait", [this](const Words& words) { driver().seconds(words.number()); });
    addSure("frames", [this](const Words& words) { driver().frames(static_cast<int>(words.number())); });
    addSure("key", [this](const Words& words) { driver().key(words.text); });
    addSure("type", [this](const Words& words) { driver().type(words.text); });
    addSure("tree", [this](const Words&) { app(), std::cout << visibleTree() << std::flush; });
    addSure("allow", [this](const Words& words) { m_allowed.insert(words.text); });
    // The step's own failure is dropped, but an error that it logs still ends the script, because
    // playFile asks for those separately.
    addSure("maybe", [this](const Words& words) { takeWithin(0, words); });
    addSure("survey", [this](const Words& words) { survey(words.text); });
    addSure("screen", [this](const Words& words) {
        app().world.part<Screen>().setSize(words.number(1), words.number());
        driver().frames(2);
    });

    add("open", [this](const Words& words) {
        return app().open(words.text) ? (driver().frames(2), "") : format("nothing opens \"{0}\"", words.text);
    });
    // Differs from "tap" in the wait: reach wants the object at rest and free of obstacles, await
    // only wants it shown.
    add("touch", [this](const Words& words) {
        const Failure why = reach(words.text);
        return why.empty() ? (driver().touch(words.text), "") : why;
    });
    add("tap", [this](const Words& words) {
        const Failure why = await(words.text);
        return why.empty() ? (driver().touch(words.text), "") : why;
    });
    add("hold", [this](const Words& words) {
        const Failure why = reach(words.path(1));
        return why.empty() ? (driver().hold(words.path(1), words.number()), "") : why;
    });
    add("absent", [this](const Words& words) {
        return waitFor([&] { return !driver().shown(words.text); }) ? "" : format("\"{0}\" is still there", words.text);
    });
    // Saved before the flaws are looked for, so the picture is there to explain a failure.
    add("picture", [this](const Words& words) {
        app().savePicture(words.text);
        return unannounced(flawsInSight());
    });
    add("within", [this](const Words& words) {
        const auto [seconds, step] = words.cut();
        return takeWithin(parseNumber<float>(seconds).value_or(0), step);
    });
    // Relative to the innermost file under way: "play b.txt" in "tests/a.txt" means "tests/b.txt".
    // It needs m_files not to be empty, which holds while playFile takes steps.
    add("play", [this](const Words& words) { return playFile(m_files.back().parent_path() / words.text); });
    add("drag", [this](const Words& words) { return drag(words); });
    add("expect", [this](const Words& words) { return expect(words); });
    add("monkey", [this](const Words& words) { return monkey(words); });
}

bool ScriptPlayer::play(const std::string& file) {
    Failure why = playFile(file);
    if (why.empty() && !(why = finish()).empty()) why = format("{0}: at its end: {1}", file, why);
    if (why.empty()) return true;
    // Goes straight to the former sink: through the player's own, these lines would be held back
    // again and the final error counted as a new fault.
    for (const std::string& line : m_lastNews) m_formerSink(LogLevel::Info, line);
    m_formerSink(LogLevel::Error, why);
    return false;
}

Failure ScriptPlayer::playFile(const std::filesystem::path& file) {
    std::ifstream in(file);
    if (!in) return format("{0}: the script cannot be read", file.string());
    // m_files holds the chain of scripts under way, so a script that comes back to itself through
    // others is found too, before it recurses without end.
    if (std::ranges::count(m_files, file) > 0) return format("{0} plays itself", file.string());
    m_files.push_back(file);
    Failure why;
    int number = 0;
    // The failure is tested before the next line is read, so that number still names the line that
    // failed. Nested scripts add their places: "a.txt:3: b.txt:7: ...".
    for (std::string line; why.empty() && std::getline(in, line);) {
        ++number;
        const std::string_view text = trimmed(std::string_view(line));
        if (text.empty() || text[0] == '#') continue;
        const Words step{std::string(text)};
        beforeStep(step.cut().first);
        // The step runs first, then its faults are gathered. A logged error is reported in place
        // of the step's own message.
        const Failure ofStep = take(step), logged = faultsSoFar();
        // Leaves why empty, so a step that failed while breaking off does not fail the script.
        if (logged.empty() && breaksOff(!ofStep.empty())) break;
        why = logged.empty() ? ofStep : logged;
    }
    m_files.pop_back();
    return why.empty() ? why : format("{0}:{1}: {2}", file.string(), number, why);
}

Failure ScriptPlayer::take(const Words& line) {
    const auto [name, rest] = line.cut();
    const auto step = m_steps.find(name);
    return step == m_steps.end() ? format("there is no step \"{0}\"", name) : step->second(rest);
}

Failure ScriptPlayer::takeWithin(float seconds, const Words& line) {
    // Put back afterwards, so "within" can be nested. With "within 120 play b.txt" the 120 seconds
    // hold for each waiting step of b.txt, unless it sets its own.
    const float former = std::exchange(m_patience, seconds);
    const Failure why = take(line);
    m_patience = former;
    return why;
}

// An allowed text matches anywhere in a fault, with case. An "allow" without text matches every
// fault.
Failure ScriptPlayer::unannounced(const std::vector<std::string>& faults) const {
    std::vector<std::string> left;
    for (const std::string& fault : faults)
        if (std::ranges::none_of(m_allowed, [&](const std::string& text) { return fault.find(text) != fault.npos; }))
            left.push_back(fault);
    return join(left, "\n    ");
}

Failure ScriptPlayer::faultsSoFar() {
    // Emptied as it is read, so an error counts against one step only.
    const Failure logged = unannounced(std::exchange(m_errors, {}));
    return logged.empty() && isRunning() ? unannounced(placeholdersInSight()) : logged;
}

bool ScriptPlayer::waitFor(const std::function<bool()>& test) {
    if (!m_isHurried) return driver().waitFor(test, m_patience);
    // Looks before it waits, and even a patience of 0 gives two looks, 0.2 seconds apart, which is
    // what reach needs to see that something rests.
    for (float waited = 0; !test(); waited += kLookAgain) {
        if (waited > m_patience) return false;
        driver().hurry(kLookAgain);
    }
    return true;
}

Failure ScriptPlayer::await(const std::string& path) {
    return waitFor([&] { return driver().shown(path); }) ? "" : format("there is no \"{0}\"", path);
}

// Like a person, it waits for what is still on its way to its place.
Failure ScriptPlayer::reach(const std::string& path) {
    Failure why;
    std::optional<Vec2> before;
    const auto isReached = [&] {
        const Ref<Object> object = driver().aim(path);
        why = object ? Driver::obstacle(*object) : "it is not there";
        const std::optional<Vec2> now = why.empty() ? Driver::placeOf(*object) : std::nullopt;
        // Less than a pixel of movement between two looks in a row; the first look can never pass.
        const bool rests = now && before && (*now - *before).length() < 1;
        before = now;
        return rests;
    };
    // When time runs out over something that still moves but has no obstacle, why is empty and the
    // touch goes ahead.
    return waitFor(isReached) || why.empty() ? "" : format("\"{0}\" cannot be touched: {1}", path, why);
}

// Without " to " the last two words are the way: "List 0 -200" drags List by 0 and -200. The first
// " to " divides the two paths, so the path dragged from cannot hold one.
Failure ScriptPlayer::drag(const Words& words) {
    const size_t to = words.text.find(" to ");
    if (to == words.text.npos) {
        if (const Failure why = await(words.path(2)); !why.empty()) return why;
        return driver().drag(words.path(2), {words.number(1), words.number()}) ? "" : "no camera shows it";
    }
    const std::string from = words.text.substr(0, to), goal = words.text.substr(to + 4);
    if (const Failure why = await(goal) + reach(from); !why.empty()) return why;
    const Ref<Object> target = driver().find(goal);
    const std::optional<Vec2> end = target ? Driver::placeOf(*target) : std::nullopt;
    if (!end) return format("no camera shows \"{0}\"", goal);
    driver().dragBetween(*Driver::placeOf(*driver().aim(from)), *end, 0.4f);
    return {};
}

Failure ScriptPlayer::expect(const Words& words) {
    // npos is the greatest value, so the minimum is the sign that comes first, or npos without
    // any. In "Title = Menu" sign is 5, the "=" stands at 6 and the text begins at 8.
    const size_t sign = std::min(words.text.find(" = "), words.text.find(" ~ "));
    const std::string path = words.text.substr(0, sign);
    if (sign == words.text.npos) return await(path);
    const std::string text = words.text.substr(sign + 3);
    const auto fits = [&] {
        const std::string shown = driver().textOf(path);
        return words.text[sign + 1] == '=' ? shown == text : shown.find(text) != shown.npos;
    };
    return waitFor(fits) ? "" : format("\"{0}\" shows \"{1}\", not \"{2}\"", path, driver().textOf(path), text);
}

// No time passes meanwhile, so that the script goes on as it would have.
void ScriptPlayer::survey(const std::string& name) {
    Screen& screen = app().world.part<Screen>();
    const auto reshape = [&](Vec2 size) {
        screen.setSize(size.x, size.y);
        app().frame(0);
        app().frame(0);
    };
    const Vec2 former{screen.width(), screen.height()};
    for (const Vec2 shape : kShapes) {
        reshape(shape);
        // "shots/menu" becomes "shots/menu_1560x720.png".
        const std::string file = format("{0}_{1}x{2}.png", name, toInt(shape.x), toInt(shape.y));
        app().savePicture(file);
        // Flaws are checked one at a time, so that each gets its own line with the picture's name.
        for (const std::string& flaw : flawsInSight())
            if (!unannounced({flaw}).empty()) std::cout << "flaw " << file << ": " << flaw << std::endl;
    }
    reshape(former);
}

// Without a seed it is 1, so the run still draws the same numbers each time. Without a readable
// count no deed is done and the step succeeds.
Failure ScriptPlayer::monkey(const Words& words) {
    const auto [count, seed] = words.cut();
    Monkey monkey(parseNumber<int>(seed.text).value_or(1));
    for (int left = parseNumber<int>(count).value_or(0); left > 0; --left)
        if (const Failure why = letAct(monkey); !why.empty()) return why;
    return {};
}

Failure ScriptPlayer::letAct(Monkey& monkey) {
    std::vector<Touchable> touchables;
    for (float waited = 0;; waited += kLookAgain) {
        // Asked before each look, as the last deed may have made the game quit.
        if (app().world.quitAsked()) startAgain();
        touchables = touchablesInSight();
        // With playsByItself the list may be empty; act then types or presses Escape.
        if (!touchables.empty() || playsByItself()) break;
        if (waited > kLongestDeadEnd) return "nothing can be touched";
        driver().hurry(kLookAgain);
    }
    Driver player = driver();
    const std::string deed = monkey.act(player, touchables);
    // Passes through the player's sink, so the latest deeds are among the lines told before a
    // failure.
    logInfo("monkey: " + deed);
    const Failure why = faultsSoFar();
    return why.empty() ? why : format("{0}\n    after: {1}", why, deed);
}

}  // namespace engine
