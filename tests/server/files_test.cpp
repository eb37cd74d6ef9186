/*
 * Tests what the server keeps on disk: its players, its secret and the lock on its folder. Several
 * tests leave files in the state that damage or a sudden end would leave, then open the folder
 * with a new object, so that the result comes from the disk and not from the memory of an earlier
 * one. A temporary such as Players(folder) thus stands for one start of the server. The fixture
 * makes the folder before each test and removes it after.
 */
#include <gtest/gtest.h>

#include "engine/base/files.h"
#include "engine/base/json.h"
#include "server/folder_lock.h"
#include "server/players/players.h"
#include "server/secrets.h"

namespace server {
namespace {

class ServerFiles : public testing::Test {
protected:
    ServerFiles() { std::filesystem::create_directories(folder); }
    ~ServerFiles() override { std::filesystem::remove_all(folder); }

    // The process id keeps test processes that run side by side apart. Tests within one process
    // get the same path, so each depends on the destructor having emptied it.
    const std::string folder = testing::TempDir() + "/server_files_" + std::to_string(getpid());
};

TEST_F(ServerFiles, TheSerialOfALostPlayerIsNeverGivenAgain) {
    Players players(folder);
    for (int i = 0; i < 2; ++i) ASSERT_TRUE(players.save({.serial = players.freeSerial()}));

    // Cut off in the middle of a value, so it cannot be parsed. Serials 1 and 2 are taken by now,
    // and 3 must stay the next one although only player 1 can be loaded.
    ASSERT_TRUE(engine::writeFile(folder + "/2.json", "{\"serial\":"));
    const Players damaged(folder);
    EXPECT_TRUE(damaged.find(1));
    EXPECT_FALSE(damaged.find(2));
    EXPECT_EQ(damaged.freeSerial(), 3);

    // With the file put aside gone too, no file named after player 2 is left, yet the next serial
    // must not fall back to 2.
    ASSERT_TRUE(std::filesystem::remove(folder + "/2.json.broken"));
    EXPECT_EQ(Players(folder).freeSerial(), 3);
}

TEST_F(ServerFiles, ACopyIsNeverOfAnotherPlayerNorOutOfDate) {
    Players players(folder);
    ASSERT_TRUE(players.save({.serial = 1}) && players.save({.serial = 2}));
    // Saving a copy comes first on purpose: a copy of player 2 taken right after it must not show
    // player 1.
    ASSERT_TRUE(players.save(players.copyOf(*players.find(1))));
    EXPECT_EQ(players.copyOf(*players.find(2)).serial, 2);

    ASSERT_TRUE(players.save({.serial = 1, .logIns = 7}));
    EXPECT_EQ(players.copyOf(*players.find(1)).logIns, 7);

    ASSERT_TRUE(players.save(players.copyOf(*players.find(1))));
    // This copy is changed but never saved, so the next copy must still show 7.
    Player dropped = players.copyOf(*players.find(1));
    dropped.logIns = 8;
    EXPECT_EQ(players.copyOf(*players.find(1)).logIns, 7);
}

TEST_F(ServerFiles, AServerThatDiesBetweenTwoPlayersHasKeptBothOrNeither) {
    for (const bool isComplete : {false, true}) {
        for (const int64_t serial : {1, 2}) ASSERT_TRUE(Players(folder).save({.serial = serial}));
        for (const int64_t serial : {1, 2})
            ASSERT_TRUE(engine::writeFile(folder + "/" + std::to_string(serial) + ".json.next",
                                          engine::toJson(Player{.serial = serial, .logIns = 7})));
        // The marker says that both new files were written in full. The server then ends after the
        // first rename, so the next start has to finish the second: both players show 7. Without
        // the marker both stay at 0.
        if (isComplete) {
            ASSERT_TRUE(engine::writeFile(folder + "/next_complete", ""));
            std::filesystem::rename(folder + "/1.json.next", folder + "/1.json");
        }
        const Players again(folder);
        for (const int64_t serial : {1, 2}) EXPECT_EQ(again.find(serial)->logIns, isComplete ? 7 : 0);
        EXPECT_FALSE(std::filesystem::exists(folder + "/2.json.next"));
    }
}

TEST_F(ServerFiles, AFileThatCannotBeReadStopsTheServerAndIsNotPutAside) {
    // A folder in the place of the file can be found but not read as one. That differs from
    // damaged contents, which are put aside while the start goes on.
    std::filesystem::create_directory(folder + "/1.json");
    EXPECT_THROW(Players{folder}, std::runtime_error);
    EXPECT_TRUE(std::filesystem::exists(folder + "/1.json"));
}

TEST_F(ServerFiles, ALostAccountIsNamedUntilItIsBack) {
    ASSERT_TRUE(Players(folder).save({.serial = 1}));
    EXPECT_EQ(Players(folder).damagedFile(), "");
    const std::string file = folder + "/1.json", aside = file + ".broken";
    std::filesystem::copy(file, folder + "/copy");
    ASSERT_TRUE(engine::writeFile(file, "{"));
    // The first start moves the file aside. The second finds only the file put aside and must
    // still name it.
    for (int start = 0; start < 2; ++start) EXPECT_EQ(Players(folder).damagedFile(), aside);
    std::filesystem::rename(folder + "/copy", file);
    EXPECT_EQ(Players(folder).damagedFile(), "");
}

TEST_F(ServerFiles, ADamagedOrMissingSecretStopsAServerThatHasPlayers) {
    const std::string file = folder + "/secret";
    EXPECT_THROW(Secrets(file, true), std::runtime_error);
    const std::string key = Secrets(file, false).sign(1, "key");
    EXPECT_EQ(Secrets(file, true).sign(1, "key"), key);

    // A file that is there but damaged is refused even when there are no players, and keeps its
    // size, such as 5 bytes for "short".
    for (const std::string& damaged : {std::string("short"), std::string(32, '\0')}) {
        ASSERT_TRUE(engine::writeFile(file, damaged));
        EXPECT_THROW(Secrets(file, false), std::runtime_error);
        EXPECT_EQ(std::filesystem::file_size(file), damaged.size());
    }
}

TEST_F(ServerFiles, OnlyTheirOwnerReadsPlayersAndSecret) {
    using std::filesystem::perms;
    const std::string players = folder + "/players", secret = folder + "/secret";
    const auto mode = [](const std::string& file) { return std::filesystem::status(file).permissions(); };
    std::filesystem::create_directory(players);
    // Both folders start open to everybody, so the test sees which of them gets narrowed.
    for (const std::string& open : {folder, players}) std::filesystem::permissions(open, perms::all);
    const Players kept(players);
    const Secrets secrets(secret, false);
    EXPECT_EQ(mode(players), perms::owner_all);
    EXPECT_EQ(mode(secret), perms::owner_read | perms::owner_write);
    EXPECT_EQ(mode(folder), perms::all) << "the certificate is for everybody";
}

TEST_F(ServerFiles, AFolderHasOneServerAtATime) {
    // Optional, so that reset can release the lock before the end of the test.
    std::optional<FolderLock> first(folder);
    first->announce("http://here");
    try {
        FolderLock second(folder);
        ADD_FAILURE() << "both are open";
    } catch (const FolderInUse& fault) {
        EXPECT_EQ(fault.address, "http://here");
    }
    first.reset();
    EXPECT_NO_THROW(FolderLock{folder});
}

}  // namespace
}  // namespace server
