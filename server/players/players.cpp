#include "server/players/players.h"

#include "engine/base/compare.h"
#include "engine/base/files.h"
#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/base/numbers.h"

namespace server {

namespace {

constexpr const char* kLastSerialFile = "last_serial";

int64_t leadingNumber(std::string_view text) {
    return engine::parseNumber<int64_t>(text.substr(0, text.find('.'))).value_or(0);
}

}  // namespace

Players::Players(std::filesystem::path folder) : m_folder(std::move(folder)) {
    std::filesystem::create_directories(m_folder);
    if (std::string text; engine::readFile(m_folder / kLastSerialFile, text)) m_lastSerial = leadingNumber(text);
    for (const auto& entry : std::filesystem::directory_iterator(m_folder)) {
        if (const int64_t serial = leadingNumber(entry.path().filename().string()); isNew(serial))
            m_lastSerial = serial;
        if (entry.path().extension() == ".json") load(entry.path());
    }
}

void Players::load(const std::filesystem::path& path) {
    std::string text, why = "its name is not its serial";
    engine::readFile(path, text, &why);
    if (auto player = engine::fromJson<Player>(text, engine::Keys::Exact, &why);
        player && file(player->serial) == path) {
        m_players.emplace(player->serial, std::move(*player));
        return;
    }
    engine::logError(path.string() + " is no player's file and was put aside: " + why);
    std::filesystem::rename(path, path.string() + ".broken");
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

const Player* Players::withCode(std::string_view friendCode) const {
    for (const auto& [serial, player] : m_players)
        if (player.info.friendCode == friendCode) return &player;
    return nullptr;
}

Player Players::copyOf(const Player& kept) {
    if (!m_spare || m_spare->serial != kept.serial) return kept;
    return *std::exchange(m_spare, std::nullopt);
}

bool Players::save(Player player) {
    if (const Player* kept = find(player.serial); kept && engine::sameFields(*kept, player)) {
        m_spare = std::move(player);
        return true;
    }
    m_spare.reset();
    const std::string text = engine::toJson(player);
    std::string why;
    const bool counted = !isNew(player.serial) ||
                         engine::writeFileForGood(m_folder / kLastSerialFile, std::to_string(player.serial), &why);
    if (counted && isNew(player.serial)) m_lastSerial = player.serial;
    if (!counted || !engine::writeFileForGood(file(player.serial), text, &why)) {
        engine::logError(why);
        return false;
    }
    m_players.insert_or_assign(player.serial, std::move(player));
    return true;
}

}  // namespace server
