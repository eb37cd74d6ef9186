/*
 * Keeps the players in memory, with one JSON file for each in a folder. The constructor fills the
 * map from the files, both `find` functions look only in memory, and `save` writes the file before
 * it replaces the record in the map.
 */
#include "server/players.h"

#include "engine/base/files.h"
#include "engine/base/json.h"
#include "engine/base/log.h"

namespace server {

Players::Players(std::filesystem::path folder) : m_folder(std::move(folder)) {
    std::filesystem::create_directories(m_folder);
    for (const auto& entry : std::filesystem::directory_iterator(m_folder)) {
        if (entry.path().extension() != ".json") continue;
        std::string text, why;
        engine::readFile(entry.path(), text, &why);
        if (auto player = engine::fromJson<Player>(text, engine::Keys::Exact, &why)) {
            // The key comes from the record, not from the file's name. `emplace` keeps the first
            // record if a serial comes twice.
            m_players.emplace(player->serial, std::move(*player));
        } else {
            engine::logError(entry.path().string() + " is no player's file and was put aside: " + why);
            // The added ending changes the extension, as in `7.json.broken`, so the next start
            // passes over the file but its content is kept.
            std::filesystem::rename(entry.path(), entry.path().string() + ".broken");
        }
    }
}

std::filesystem::path Players::file(int64_t serial) const { return m_folder / (std::to_string(serial) + ".json"); }

const Player* Players::find(int64_t serial) const {
    const auto found = m_players.find(serial);
    return found == m_players.end() ? nullptr : &found->second;
}

const Player* Players::find(int accountType, std::string_view userId) const {
    for (const auto& [serial, player] : m_players)
        for (const SignIn& signIn : player.signIns)
            if (signIn.accountType == accountType && signIn.userId == userId) return &player;
    return nullptr;
}

bool Players::save(Player player) {
    const std::string text = engine::toJson(player);
    // Compares the JSON texts, so a player without changes costs no write and counts as saved.
    if (const Player* kept = find(player.serial); kept && engine::toJson(*kept) == text) return true;
    std::string why;
    // When the write fails, the map still holds the earlier state, and the caller learns of it
    // from `false`.
    if (!engine::writeFile(file(player.serial), text, &why)) {
        engine::logError(why);
        return false;
    }
    m_players.insert_or_assign(player.serial, std::move(player));
    return true;
}

}  // namespace server
