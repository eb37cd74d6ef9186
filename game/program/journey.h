#pragma once

#include "engine/app/script.h"
#include "game/program/account_check.h"
#include "game/program/local_game.h"
#include "game/program/roaming.h"
#include "game/program/spoiler.h"
#include "game/program/witness.h"

namespace server {
struct Call;
}

namespace zorvane {

// Plays a script on a device and a server of its own, at a fixed date and with seeded luck. Beyond the steps of every
// script (engine/app/script.h) it knows:
//
//     as newcomer             as a first step. Without it a journey begins in the veteran's lobby;
//     as nobody               this one begins on a fresh device, where nothing is open yet
//     seed 7                  as a first step: other luck
//     room 1                  as a first step: the veteran's bag has so many places left
//     tickets 51              as a first step: the veteran holds so many tickets for away games;
//     players 101             this one, so many players;
//     stored 101              this one, so many players and items in the locker
//     kept PATH JSON          as a first step: what the server keeps of the veteran: kept tickets.0.isBot 0
//     row TABLE KEY JSON      as a first step: that row of the content has these values: row JEnemy 10011 {"Health":9}
//                             Values that begin with the key make a new row, like the last one for the rest
//     taught 3                as a first step: the newcomer, who has finished so many groups of the tutorial
//     device FIELD JSON       a field of the device's profile: device language "Japanese"
//                             Its timeZone counts after a restart. The server stays where it is
//     hours 25                pass at once, for the device and the server
//     trouble JSON            with the next requests (server::Trouble): trouble {"protocol":"GoodsInfo","result":509}
//     spoil JSON              as a first step: the same with one operation, whenever it first comes. The journey then
//                             goes on for a few steps, if it can. A message must come, unless an empty reply lets
//                             the game go on; and the monkey must find back to the lobby
//     spoil-all FOLDER JSON   likewise with every operation, each in a copy of the process (spoiler.h)
//     network off             network on             disconnect: the server ends the connection
//     chat CHANNEL CODE JSON  somebody says this         mute: the chat service ends its connection
//     expelled                the veteran's club has removed them, and goes on talking
//     helped 3                others have taken the veteran as their supporter so often
//     hearts 5                the veteran has played so many friendly matches today
//     maintenance TEXT        none ends it           oldest 2.0.0: the version that the server asks for
//     restart                 game and server end, and begin again at the logo
//     match 1011001           the first team enters that story stage, without the screens on the way
//     rookies                 the first team is made of five players of level 1, for a match that is to be lost
//     deal AABPWx             waits for the player's attack; luck then has dealt these cards (sample_hand.h)
//     shortcut SCREEN TEXT    follows a link to a window or a popup, as a mission's button does
//     heard KEY               a sound of the sound tables, or a piece of music, has been played since the last touch or
//                             key, or is soon
//     settled                 the client's account is the server's, as it must be at the end
//     roam 2000 SEED calm     or stormy: the monkey, which must find back to the lobby; then a log-in and `settled`
//     roam-after 17 WORDS     as a first step: the journey ends after so many more steps, with `roam WORDS`, `tracks`
//     chart                   as a first step: prints after how many steps each screen and operation is first reached
//     tracks                  prints the windows, popups and operations reached and missed since the last `touch`
//     quits                   the game ends by itself
//
// A text key without a text counts as an error. A journey that fails leaves a picture in build/failed/.
class Journey : public engine::ScriptPlayer {
public:
    explicit Journey(engine::AppOptions options);
    ~Journey() override;

    // Plays the script of the options. The process's exit code.
    int run();

protected:
    engine::App& app() override { return local().game.app; }
    bool isRunning() const override { return bool(m_local); }
    bool playsByItself() override;
    void startAgain() override;
    bool isFault(engine::LogLevel level, std::string_view text) const override;
    void beforeStep(const std::string& name) override;
    bool breaksOff(bool hasFailed) override;
    Failure finish() override;

private:
    LocalGame& local();  // begins with the first step that needs it
    void launch();
    void relaunch();
    Failure choosePlayer(const Words& words);
    Failure setDevice(const Words& words);
    Failure setRow(const Words& words);
    void setNetwork(bool on);
    Failure enterMatch(const Words& words);
    Failure fieldRookies();
    Failure dealHand(const Words& words);
    Failure roam(const Words& words);
    void addTrialSteps();
    static Failure withTrouble(const std::string& json, const std::function<void(const server::Trouble&)>& make);
    void skipAsides();
    void noteRequest(Protocol protocol);
    void watch();
    Failure judgeSpoiling();
    Failure recover();
    Failure logInAgain();
    Failure settle(TeamOrder order);

    engine::AppOptions m_options;
    const bool m_ownsFolder;
    std::optional<LocalGame::Sample> m_player = LocalGame::Sample::Veteran;
    uint32_t m_seed = 1;
    std::optional<int> m_taught;
    std::vector<std::function<void(server::Call&)>> m_veteransPast;  // amends the account before the log-in
    engine::Ticks m_time;                                            // the device's, while the game is not running
    std::optional<engine::DeviceProfile> m_profile;                  // likewise
    Spoiler m_spoiler;
    Witness m_witness;
    std::multiset<std::string> m_troubled;     // operations with which the journey has plans of its own
    std::optional<server::Trouble> m_spoiled;  // until the game's way with it is judged
    bool m_hasStumbled = false;
    int m_stepsTaken = 0;
    std::optional<int> m_lastStep;  // of a journey that is cut short
    std::optional<Words> m_roaming;
    Tracks m_tracks;
    std::vector<std::string> m_heard;  // since the last touch or key
    std::unique_ptr<LocalGame> m_local;
};

}  // namespace zorvane
