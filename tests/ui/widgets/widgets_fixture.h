/*
 * Gives the widget tests a headless game to work in, with shortcuts for placing a template,
 * filling the account, holding a finger down and checking the picture. The constructor builds the
 * scene before a derived fixture's own constructor runs, so that one can already place widgets.
 * The order of the members matters: the settings folder comes before the game that gets its path,
 * and the game before the player that drives it. They are destroyed the other way round, so the
 * folder goes last.
 */
#pragma once

#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

#include "engine/app/driver.h"
#include "engine/app/looks.h"
#include "engine/layouts/template.h"
#include "game/account/models/user_character_info.h"
#include "game/account/models/user_equipment_info_data.h"
#include "game/account/zv_user_data.h"
#include "game/app/game.h"
#include "game/app/state/user_info.h"
#include "game/app/zorvane_scene.h"
#include "game/net/protocol/payload_records.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"

namespace zorvane {

// The scene outside a match with the sample content, an empty account and no window. Whatever is logged as an error
// fails the test.
class WidgetsTest : public testing::Test {
protected:
    static constexpr int kMilo = 1010133, kPia = 1010222, kNori = 1020144, kCoach = 1900111, kWhistle = 1900455;
    static constexpr int kJersey = 11101, kRing = 14406, kWhetstone = 10001;

    WidgetsTest() {
        // Taking off the zone makes it ten in the morning in the device's own time, whatever its
        // zone.
        game.app.device.clock.hold(engine::moment(2026, 3, 2, 10) - game.app.device.clock.zone());  // no midnight comes
        GameManager::ins()->SetSceneStatus(eScene_Status::OutGame);
        engine::instantiate(ZorvaneScene::SceneName_OutGame);
        windows().mWindowParent()->add<engine::Panel>()->setDepth(WindowManager::DEPTH_VIEW);
        windows().UpdateTopBar(EWINDOW_NAME::LobbyWindow);
        // Errors count from here on; what the lines above log is not caught.
        m_formerSink = engine::setLogSink([](engine::LogLevel level, std::string_view text) {
            if (level == engine::LogLevel::Error) ADD_FAILURE() << text;
        });
    }
    ~WidgetsTest() override {
        engine::setLogSink(m_formerSink);
        // A test may have replaced a table's rows, so the tables are set up anew for the next one.
        tables().Init();
    }

    template <class T>
    engine::Ref<T> place(std::string_view templateName, engine::Vec2 at = {}) {
        const engine::Ref<engine::Object> made = engine::instantiate(templateName, windows().mWindowParent());
        made->setPosition({at.x, at.y, 0});
        // The component is added if the template's root does not have it.
        return made->getOrAdd<T>();
    }

    static zvUserData& user() { return account().userData; }
    static UserCharacterPtr ownCharacter(int id, int level = 1) {
        const auto character = std::make_shared<UserCharacterInfo>();
        // Serials start at 1 and follow from the size of the list: with three owned, the next is
        // 4. They stay unique as long as everything is created before anything is deleted.
        const int64_t serial = std::ssize(user().GetUserCharacterList()) + 1;
        character->ConvertUserCharacterData(UserCharacter{.sn = serial, .characterId = id, .level = level});
        user().SetUserCharacterDataInLogin(character);
        return character;
    }
    static UserEquipmentPtr ownEquipment(int id, int level = 1) {
        const int64_t serial = std::ssize(user().GetUserEquipmentItemList()) + 1;
        user().CreateEquipment(UserEquipItem{.sn = serial, .itemId = id, .level = level});
        return user().GetUserEquipmentItem(serial);
    }

    // The path must lead to an object, as the result is used unchecked.
    engine::Vec2 pixelOf(std::string_view path) { return engine::pixelOf(*player.find(path), {}); }
    void press(std::string_view path, float time) {
        // The place is kept, so that release lifts the finger where it came down, even if the
        // object has moved since. Each press needs its release.
        engine::touches().press(m_finger = pixelOf(path));
        player.seconds(time);
    }
    void release() {
        engine::touches().release(m_finger);
        player.frames(2);
    }

    // Checks what is in sight. With WIDGET_PICTURES=1 it leaves its picture in build/pictures/.
    void look(const std::string& name) {
        // Lets opening movements come to rest before the check.
        player.seconds(0.3f);
        EXPECT_EQ(engine::flawsInSight(), std::vector<std::string>()) << name;
        if (!std::getenv("WIDGET_PICTURES")) return;
        std::filesystem::create_directories("build/pictures");
        game.app.savePicture("build/pictures/widgets_" + name + ".png");
    }

private:
    struct Folder {
        // The process id keeps test programs that run side by side out of each other's folders.
        std::string path = testing::TempDir() + "/widgets_" + std::to_string(getpid());
        ~Folder() { std::filesystem::remove_all(path); }
    } m_settings;
    engine::LogSink m_formerSink;
    engine::Vec2 m_finger;

protected:
    Game game{{.headless = true, .open = "OutGame", .settings = m_settings.path}};
    engine::Driver player{game.app};
};

}  // namespace zorvane
