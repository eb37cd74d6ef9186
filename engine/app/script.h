#pragma once

#include <deque>
#include <filesystem>
#include <map>
#include <set>
#include <string>

#include "engine/app/driver.h"
#include "engine/base/log.h"

namespace engine {

class Monkey;

// Plays a text file of steps, a line each; "#" begins a remark. PATH names an object as the Driver does.
//
//     touch PATH           fails when something else takes the touch      tap PATH     whatever lies over it
//     hold PATH 0.6        drag PATH 0 -200        drag PATH to PATH      key Escape   type some words
//     expect PATH          expect PATH = text      expect PATH ~ part     absent PATH
//     wait 0.5             frames 3                open Popup_Message     screen 1560 720
//     within 120 STEP      steps that name an object wait ten seconds for it; this one waits longer
//     maybe STEP           goes on when the step fails, without waiting
//     play other.txt       a script, from this one's folder
//     picture out.png      also fails on the flaws that an eye would see (looks.h)       tree
//     survey FOLDER/NAME   pictures at three shapes of the screen; their flaws are printed and fail nothing
//     monkey 500 [SEED]    random deeds; fails when for a minute nothing can be touched
//     allow TEXT           announces the errors and flaws that hold this text
//
// A script ends at the first step that fails, during which an error is logged, or after which a label shows a
// placeholder.
class ScriptPlayer {
public:
    // What follows the name of a step.
    struct Words {
        std::string text;
        // Numbers stand at the end, behind a path that may hold blanks.
        float number(size_t fromEnd = 0) const;
        std::string path(size_t numbers) const;
        // The first word and the rest.
        std::pair<std::string, Words> cut() const;
    };
    using Failure = std::string;  // empty when all is well
    using Step = std::function<Failure(const Words&)>;

    explicit ScriptPlayer(App& app);
    virtual ~ScriptPlayer();

    // False after a failure, which is logged with file and line.
    bool play(const std::string& file);

protected:
    ScriptPlayer();
    virtual App& app() { return *m_app; }
    virtual bool isRunning() const { return true; }
    // Whether it is right that nothing can be touched.
    virtual bool playsByItself() { return false; }
    // The monkey has made the game quit.
    virtual void startAgain() {}
    virtual bool isFault(LogLevel level, std::string_view /*text*/) const { return level == LogLevel::Error; }
    virtual void beforeStep(const std::string& /*name*/) {}
    // Asked after each step that has logged no error: whether it was the last one, and may have failed.
    virtual bool breaksOff(bool /*hasFailed*/) { return false; }
    // After the last step.
    virtual Failure finish() { return {}; }

    void add(std::string name, Step step) { m_steps[std::move(name)] = std::move(step); }
    // One that cannot fail.
    void addSure(std::string name, std::function<void(const Words&)> step);
    Driver driver() { return Driver(app()); }
    bool waitFor(const std::function<bool()>& test);
    // From now on steps wait in few, long frames.
    void hurry() { m_isHurried = true; }
    // One deed, as soon as something can be touched.
    Failure letAct(Monkey& monkey);
    // Those that nobody has announced.
    Failure unannounced(const std::vector<std::string>& faults) const;

private:
    void addSteps();
    Failure playFile(const std::filesystem::path& file);
    Failure take(const Words& line);
    Failure takeWithin(float seconds, const Words& line);
    Failure faultsSoFar();

    Failure await(const std::string& path);
    Failure reach(const std::string& path);
    Failure drag(const Words& words);
    Failure expect(const Words& words);
    void survey(const std::string& name);
    Failure monkey(const Words& words);

    App* m_app = nullptr;
    std::map<std::string, Step, std::less<>> m_steps;
    std::vector<std::filesystem::path> m_files;  // under way
    std::set<std::string> m_allowed;
    std::vector<std::string> m_errors;
    std::deque<std::string> m_lastNews;  // of the log: told only before a failure
    float m_patience = 10;
    bool m_isHurried = false;
    LogSink m_formerSink;
};

}  // namespace engine
