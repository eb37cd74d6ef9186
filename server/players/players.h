#pragma once

#include <filesystem>
#include <map>
#include <optional>

#include "server/players/player.h"

namespace server {

// Serials from here on are the sample players'.
inline constexpr int64_t kFirstSampleSerial = 900'001;

// The players with their files, one for each. A file is replaced as a whole, so that a server that dies at any moment
// has kept all that it ever answered.
class Players {
public:
    // Throws when a file cannot be read at all: it may be whole. One that makes no sense is put aside.
    explicit Players(std::filesystem::path folder);

    // None for an unknown one.
    const Player* find(int64_t serial) const;
    const Player* find(int accountType, std::string_view userId) const;
    const Player* withCode(std::string_view friendCode) const;
    // One that nobody has ever had: a key names a serial, and must not open a stranger's account.
    int64_t freeSerial() const { return m_lastSerial + 1; }

    // A sample player has no file until something changes; from then on the file counts.
    void addSample(Player player) { m_players.try_emplace(player.serial, std::move(player)); }
    const std::map<int64_t, Player>& all() const { return m_players; }
    // Of a real player's account, whose file could not be understood; empty without one.
    std::string damagedFile() const;

    // To try changes on. A copy that is saved unchanged serves again, so that reading a large account copies nothing.
    Player copyOf(const Player& kept);
    // False when the file could not be written; the player is then as before.
    bool save(Player player);
    // Known players, all or none, also when the server dies between two of their files.
    bool saveTogether(std::vector<Player> players);

private:
    bool isNew(int64_t serial) const { return serial > m_lastSerial && serial < kFirstSampleSerial; }
    bool isUnchanged(const Player& player) const;
    bool finishTogether();
    void load(const std::filesystem::path& file);
    std::filesystem::path file(int64_t serial) const;

    std::filesystem::path m_folder;
    std::map<int64_t, Player> m_players;
    std::optional<Player> m_spare;  // the same as one of them
    int64_t m_lastSerial = 0;
    bool m_isUnfinished = false;  // files wait beside the ones that they replace
};

}  // namespace server
