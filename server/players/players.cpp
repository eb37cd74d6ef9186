/*
 * Keeps players in memory and, once they have been saved, in one JSON file each, named after the
 * serial; lookups are answered from memory alone. The constructor first settles a joint save that
 * was cut short, then loads the files and works out the highest serial in use. A change enters the
 * map only once the disk holds it. Changes to several players wait in side files until a marker
 * says that all of them are written; from then on they count, even after a restart.
 */
#include "server/players/players.h"

#include "engine/base/compare.h"
#include "engine/base/files.h"
#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/base/numbers.h"

namespace server {

namespace {

constexpr const char* kLastSerialFile = "last_serial";
constexpr const char* kNextExtension = ".next";
constexpr const char* kBrokenExtension = ".broken";
constexpr const char* kCompleteFile = "next_complete";  // all files with that extension are written, and count

// Reads what stands before the first dot: 42 for 42.json and for 42.json.broken alike, and 0 where
// that is no number.
int64_t leadingNumber(std::string_view text) {
    return engine::parseNumber<int64_t>(text.substr(0, text.find('.'))).value_or(0);
}

}  // namespace

Players::Players(std::filesystem::path folder) : m_folder(std::move(folder)) {
    std::filesystem::create_directories(m_folder);
    std::error_code unsupported;
    std::filesystem::permissions(m_folder, std::filesystem::perms::owner_all, unsupported);
    // This must precede the loop below, which would otherwise load files that a completed joint
    // save has yet to replace.
    if (!finishTogether()) throw std::runtime_error(m_folder.string() + " cannot be brought up to date");
    if (std::string text; engine::readFile(m_folder / kLastSerialFile, text)) m_lastSerial = leadingNumber(text);
    for (const auto& entry : std::filesystem::directory_iterator(m_folder)) {
        // Files that were put aside are counted too, so that a damaged account's serial is not
        // given out again. Sample serials are left out by isNew.
        if (const int64_t serial = leadingNumber(entry.path().filename().string()); isNew(serial))
            m_lastSerial = serial;
        if (entry.path().extension() == ".json") load(entry.path());
    }
}

void Players::load(const std::filesystem::path& path) {
    // The preset reason is for a file that parses well but holds another serial, such as 42.json
    // with serial 43 in it.
    std::string text, why = "its name is not its serial";
    if (!engine::readFile(path, text, &why)) throw std::runtime_error(why);
    if (auto player = engine::fromJson<Player>(text, engine::Keys::Exact, &why);
        player && file(player->serial) == path) {
        m_players.emplace(player->serial, std::move(*player));
        return;
    }
    engine::logError(path.string() + " is no player's file and was put aside: " + why);
    // 42.json becomes 42.json.broken: the next start does not load it, but damagedFile can still
    // read the serial from its name.
    std::filesystem::rename(path, path.string() + kBrokenExtension);
}

// It counts until the account is back.
std::string Players::damagedFile() const {
    for (const auto& entry : std::filesystem::directory_iterator(m_folder)) {
        const int64_t serial = leadingNumber(entry.path().filename().string());
        if (entry.path().extension() == kBrokenExtension && serial < kFirstSampleSerial && !find(serial))
            return entry.path();
    }
    return {};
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

// Moves the spare out, so it serves once; save refills it when the copy comes back unchanged. It
// can stand in for the kept player because both ways of saving drop it when they change the map.
Player Players::copyOf(const Player& kept) {
    if (!m_spare || m_spare->serial != kept.serial) return kept;
    return *std::exchange(m_spare, std::nullopt);
}

bool Players::isUnchanged(const Player& player) const {
    const Player* kept = find(player.serial);
    return kept && engine::sameFields(*kept, player);
}

bool Players::save(Player player) {
    if (isUnchanged(player)) {
        m_spare = std::move(player);
        return true;
    }
    // Files still waiting from an earlier joint save would later replace the newer one written
    // here, so they have to be settled first.
    if (m_isUnfinished && !finishTogether()) return false;
    m_spare.reset();
    const std::string text = engine::toJson(player);
    std::string why;
    // A new serial is recorded before its account is written. With 41 as the last one, saving 42
    // first puts 42 into last_serial; if the account's own file then fails, freeSerial goes on to
    // 43 and 42 stays unused.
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

bool Players::saveTogether(std::vector<Player> players) {
    std::erase_if(players, [this](const Player& player) { return isUnchanged(player); });
    if (players.size() <= 1) return players.empty() || save(std::move(players.front()));
    if (m_isUnfinished && !finishTogether()) return false;
    std::string why;
    // 42.json waits as 42.json.next. The first failure ends the writing, and without the marker
    // finishTogether removes what is there.
    const auto writeNext = [&](const Player& player) {
        return engine::writeFileForGood(file(player.serial) += kNextExtension, engine::toJson(player), &why);
    };
    if (std::ranges::all_of(players, writeNext)) engine::writeFileForGood(m_folder / kCompleteFile, "", &why);
    if (!why.empty()) engine::logError(why);
    // The marker decides, as it does after a restart. Once it exists the save counts even if the
    // renames fail now, since m_isUnfinished makes the next changing save try them again.
    const bool isKept = std::filesystem::exists(m_folder / kCompleteFile);
    finishTogether();
    if (!isKept) return false;
    m_spare.reset();
    // Throws for a serial that is not in the map, hence known players only.
    for (Player& player : players) m_players.at(player.serial) = std::move(player);
    return true;
}

// Puts the waiting files in place when they are complete, and drops them otherwise.
bool Players::finishTogether() {
    namespace fs = std::filesystem;
    try {
        const bool isComplete = fs::exists(m_folder / kCompleteFile);
        // The listing is copied first, because it is unspecified whether a running directory
        // iterator notices files that are renamed or removed.
        for (const fs::path& next : std::vector<fs::path>(fs::directory_iterator(m_folder), {})) {
            if (next.extension() != kNextExtension) continue;
            isComplete ? fs::rename(next, m_folder / next.stem()) : void(fs::remove(next));
        }
        // The marker goes last: should the server die among the renames, the .next files that
        // remain still count as complete.
        fs::remove(m_folder / kCompleteFile);
        m_isUnfinished = false;
    } catch (const fs::filesystem_error& error) {
        engine::logError(error.what());
        m_isUnfinished = true;
    }
    return !m_isUnfinished;
}

}  // namespace server
