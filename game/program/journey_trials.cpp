// The steps that make trouble for a journey or cut it short, and what is asked of it then.

#include <iostream>

#include "engine/base/format.h"
#include "engine/base/numbers.h"
#include "game/program/journey.h"
#include "server/local_server.h"

namespace zorvane {

using engine::format;
using Failure = Journey::Failure;

namespace {

// If the strike comes in step 20, m_lastStep becomes 28, and breaksOff() ends the journey there
// unless it stumbles sooner.
constexpr int kStepsAfterSpoiling = 8;
constexpr float kLongestSilence = 12;

// The result is looked at before the body: result 509 for GoodsInfo gives "a refused GoodsInfo"
// even without a body. With result 0, no body means unanswered, and a body such as {} means empty.
std::string describe(const server::Trouble& trouble) {
    const char* kind = trouble.result != 0 ? "a refused" : trouble.body.empty() ? "an unanswered" : "an empty";
    return format("{0} {1}", kind, trouble.protocol);
}

}  // namespace

void Journey::addTrialSteps() {
    add("trouble", [this](const Words& words) {
        return withTrouble(words.text, [&](const server::Trouble& trouble) {
            // Each entry lets one request of this operation pass noteRequest() without a strike by
            // the spoiler.
            m_troubled.insert(trouble.protocol);
            local().server().game.add(trouble);
        });
    });
    add("spoil", [this](const Words& words) {
        // Only aims. The server learns of the trouble in noteRequest(), when the operation is
        // really sent, so this step need not begin the game.
        return withTrouble(words.text, [&](const server::Trouble& trouble) { m_spoiler.aim(trouble); });
    });
    add("spoil-all", [this](const Words& words) {
        skipAsides();
        const auto [folder, json] = words.cut();
        return withTrouble(json.text, [&](const server::Trouble& trouble) { m_spoiler.aimAtAll(folder, trouble); });
    });
    add("roam", [this](const Words& words) { return roam(words); });
    addSure("roam-after", [this](const Words& words) {
        skipAsides();
        const auto [count, rest] = words.cut();
        // Counted from this step: as step 1, a count of 17 makes step 18 the last. The remaining
        // words are kept unread until finish() hands them to roam(), so a mistake in them shows
        // only at the end.
        m_lastStep = m_stepsTaken + engine::parseNumber<int>(count).value_or(0);
        m_roaming = rest;
    });
    addSure("chart", [this](const Words&) {
        skipAsides();
        // The starting step is copied, so places are counted from here. While this callback is
        // set, watch() notes the screens and beforeStep() no longer empties the tracks at a touch.
        m_tracks.onNews = [this, first = m_stepsTaken](const std::string& place) {
            std::cout << format("charted {0} {1}", place, m_stepsTaken - first) << std::endl;
        };
    });
    addSure("tracks", [this](const Words&) { std::cout << m_tracks.report() << std::flush; });
}

// The reader fills in the reason when the JSON is no good, and then nothing is made of it. An
// empty reason means that make has run.
Failure Journey::withTrouble(const std::string& json, const std::function<void(const server::Trouble&)>& make) {
    Failure why;
    if (const auto trouble = server::Trouble::read(json, why)) make(*trouble);
    return why;
}

void Journey::skipAsides() {
    for (const char* step : {"picture", "monkey"}) addSure(step, [](const Words&) {});
}

void Journey::noteRequest(Protocol protocol) {
    m_tracks.noteRequest(protocol);
    const std::string operation(engine::enumName(protocol));
    // Takes out one entry, not all of that name: after two troubles for GoodsInfo, two such
    // requests pass here and the third can be struck.
    if (m_troubled.extract(operation)) return;
    const auto trouble = m_spoiler.strike(operation, m_options.settings);
    if (!trouble) return;
    m_local->server().game.addFirst(*trouble);
    m_spoiled = trouble;
    // Replaces a limit set by roam-after, as finish() judges a struck journey and does not roam.
    m_lastStep = m_stepsTaken + kStepsAfterSpoiling;
    m_tracks.onNews = nullptr;
    m_witness.begin();
    hurry();
}

void Journey::watch() {
    if (m_tracks.onNews) m_tracks.noteScreens();
    if (m_spoiled) m_witness.look();
}

// After a strike, touches leave the tracks and the witness alone, so that what is judged dates
// from the strike.
void Journey::beforeStep(const std::string& name) {
    ++m_stepsTaken;
    if (name == "touch" || name == "key") m_heard.clear();
    if (name != "touch" || m_spoiler.hasStruck()) return;
    // Of the way that the monkey is led, only the last touch counts as its own.
    if (!m_tracks.onNews) m_tracks = {};
    if (isRunning()) m_witness.noteTouch();
}

// A failure before the strike returns false, even at the last step. One after it is remembered as
// a stumble and ends the journey, which leaves the verdict to judgeSpoiling().
bool Journey::breaksOff(bool hasFailed) {
    m_hasStumbled |= hasFailed && m_spoiler.hasStruck();
    if (hasFailed && !m_hasStumbled) return false;
    return m_hasStumbled || (m_lastStep && m_stepsTaken >= *m_lastStep);
}

// An operation that was never sent must fail here, or the trial would pass without having tried
// anything. Judging comes before recover(), whose monkey would move the game on and blur the
// outcome.
Failure Journey::finish() {
    if (m_spoiler.isAiming()) return "the operation that was to be spoiled has not been sent";
    if (m_spoiler.hasStruck()) {
        const Failure silence = judgeSpoiling();
        return silence.empty() ? recover() : silence;
    }
    if (!m_roaming) return settle(TeamOrder::Kept);
    const Failure why = roam(*m_roaming);
    std::cout << m_tracks.report() << std::flush;
    return why;
}

// A refusal must be told, and so must a missing answer once the game has waited for it. With an empty one the game
// may go on instead.
Failure Journey::judgeSpoiling() {
    const bool goesOn = !m_hasStumbled || m_witness.hasMoved();
    const bool needsWord = m_spoiled->body.empty() || !goesOn;
    if (needsWord) driver().waitFor([&] { return m_witness.hasHeard(); }, kLongestSilence);
    // m_spoiled may be cleared only after the wait, because watch() lets the witness look only
    // while it is set.
    const std::string spoiled = describe(*std::exchange(m_spoiled, std::nullopt));
    const char* course = !m_hasStumbled ? "goes on" : goesOn ? "leads to another screen" : "stops";
    std::cout << format("outcome: {0} {1} {2}", spoiled, course, m_witness.heard()) << std::endl;
    return needsWord && !m_witness.hasHeard() ? unannounced({spoiled + " ends in silence"}) : "";
}

}  // namespace zorvane
