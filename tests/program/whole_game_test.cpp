// Nothing in the game leads nowhere: not a screen's name, a link, a request or a text key.

#include <gmock/gmock.h>

#include <fstream>
#include <regex>

#include "engine/assets/content.h"
#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/layouts/skeleton.h"
#include "game/app/state/game_manager.h"
#include "game/tables/missing_text.h"
#include "game/tables/settings_records.h"
#include "game/tables/shop_records.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/base_main_window.h"
#include "game/ui/framework/popup_base.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "tests/app/game_fixture.h"
#include "tests/server/server_fixture.h"

namespace zorvane {
namespace {

using Names = std::set<std::string>;

// The pattern's first group, wherever a line with the clue holds it in the game's code.
Names inTheCode(std::string_view clue, const char* pattern) {
    // Reads the sources as plain text, line by line, so a call broken across two lines is not
    // matched. The result is a set: a name used in many places comes out once.
    const std::regex sought(pattern);
    Names found;
    // The path is relative, so the tests must run from the folder that holds "game". If it is
    // missing, the iterator throws.
    for (const auto& entry : std::filesystem::recursive_directory_iterator("game")) {
        if (!entry.is_regular_file()) continue;
        std::ifstream file(entry.path());
        for (std::string line; std::getline(file, line);) {
            // The clue is a cheap test ahead of the slow regex, and must be literal text contained
            // in each match, or matches are lost. Only a comment at the very start of a line is
            // skipped; an indented one is searched like code.
            if (line.find(clue) == line.npos || line.starts_with("#include") || line.starts_with("//")) continue;
            for (std::sregex_iterator match(line.begin(), line.end(), sought), end; match != end; ++match)
                found.insert((*match)[1]);
        }
    }
    return found;
}

// Of all design tables.
std::vector<engine::JsonValue> rowsWith(std::string_view column) {
    std::vector<engine::JsonValue> rows;
    for (const engine::ContentFile& file : engine::listContent("data")) {
        if (file.area != "tables") continue;
        const std::string text = engine::readContent(file)->bytes;
        // Spares parsing a table that cannot have the column. The word may also stand in some
        // other column's value, so each row is still checked below.
        if (text.find(column) == text.npos) continue;
        const engine::JsonValue table = *engine::fromJson<engine::JsonValue>(text);
        for (const engine::JsonValue& row : table["array"].items())
            if (!row[column].isNull()) rows.push_back(row);
    }
    return rows;
}

// In the veteran's lobby. A logged error or a missing text fails the test.
class WholeGame : public GameTest {
protected:
    // A fatal failure here keeps the test body from running outside the lobby.
    void SetUp() override { ASSERT_TRUE(local.enterAs(LocalGame::Sample::Veteran)); }
    ~WholeGame() override { engine::setLogSink(m_formerSink); }

    // A popup lies over the main window, so it is asked for first; the main window counts only
    // when no popup is open.
    static std::string screenOnTop() {
        if (const auto popup = windows().GetCurrentPopup()) return popup->object().name();
        return windows().CurrentMainWindow()->object().name();
    }
    // Presses the back key until the lobby is on top, at most five times, so a screen that ignores
    // the key cannot hang the test. The assertion at the end leaves only this helper; the calling
    // loop goes on with its next entry.
    void backToLobby() {
        for (int keys = 0; keys < 5 && screenOnTop() != "LobbyWindow"; ++keys) {
            windows().OnClickBackKey();
            player.seconds(0.5f);
        }
        ASSERT_EQ(screenOnTop(), "LobbyWindow");
    }
    // Waits until the banner has come round, and answers where a touch on it leads.
    std::string touchBanner(const std::string& image) {
        // The order matters: the aim is dereferenced only once the image is shown. A banner that
        // is shown but covered does not count yet.
        const auto isInReach = [&] { return player.shown(image) && player.obstacle(*player.aim(image)).empty(); };
        // No screen has this name, so the caller's comparison fails and the message tells why.
        if (!player.waitFor(isInReach, 30)) return "no banner";
        player.seconds(0.5f);
        player.touch(image);
        player.seconds(0.5f);
        return screenOnTop();
    }

private:
    // Set while the fixture is constructed, thus before SetUp, so errors on the way into the lobby
    // count too. The failure is not fatal, and the test runs on. The destructor puts the former
    // sink back for the tests that follow.
    const engine::LogSink m_formerSink = engine::setLogSink([](engine::LogLevel level, std::string_view text) {
        if (level == engine::LogLevel::Error || text.starts_with(kMissingText)) ADD_FAILURE() << text;
    });
};

// A null screen ends only this helper, so the loops below still try the remaining names. The
// skeleton's tag marks an object that did not get a layout of its own.
void expectOwnClassAndLayout(const engine::Ref<engine::Component>& screen, std::string_view className) {
    ASSERT_TRUE(screen) << className;
    EXPECT_EQ(screen->type().fields.name, className);
    EXPECT_NE(screen->object().tag(), engine::kSkeletonTag) << className;
}

TEST_F(WholeGame, EveryWindowOpensAsItsOwnClassInItsOwnLayout) {
    // These members of the enum have no window to open. Any other member must be named exactly as
    // its class, since the name doubles as the expected class.
    const Names onlyNumbers = {"NONE", "WindowNameBaseKey", "CommonBase", "TeamWindow_League", "TeamWindow_ClubBattle"};
    for (const auto& [name, value] : engine::enumList<EWINDOW_NAME>().members) {
        if (onlyNumbers.contains(std::string(name))) continue;
        SCOPED_TRACE(name);
        expectOwnClassAndLayout(windows().PushWindow(EWINDOW_NAME(value)), name);
    }
}

TEST_F(WholeGame, EveryPopupOpensAsItsOwnClassInItsOwnLayout) {
    windows().PushWindow(EWINDOW_NAME::RelayGameWindow);  // its popups need the stages that it asks for
    player.seconds(0.5f);
    for (const auto& [name, value] : engine::enumList<ePopup>().members) {
        if (ePopup(value) == ePopup::NONE) continue;
        SCOPED_TRACE(name);
        // The one popup whose class is named otherwise than its enum member.
        expectOwnClassAndLayout(windows().ShowPopup(ePopup(value)), name == "CheatBox" ? "CheatManager" : name);
        // Each popup starts with none left open by the one before.
        windows().CloseAllPopup(true);
    }
}

TEST_F(WholeGame, EveryShortCutArrivesAndOneLeadsToEachScreenThatNoMenuHas) {
    Names followed;
    for (const engine::JsonValue& row : rowsWith("ShortCutId")) {
        const std::string &screen = row["ShortCutId"].toText(), &tab = row["Depth1"].toText();
        // Many rows may share a target. A pair of screen and tab is followed once, with the
        // contents id and second depth of the first row that has it.
        if (!followed.insert(screen + " " + tab).second) continue;
        GameManager::ins()->ShortCut(static_cast<int>(row["OpenContentsId"].toWhole()), screen, tab,
                                     row["Depth2"].toText());
        player.seconds(0.5f);
        // Asks for the main window and not for what is on top, so a popup that opens on arrival
        // does no harm.
        EXPECT_EQ(windows().CurrentMainWindow()->object().name(), screen);
        backToLobby();
    }
    // The loop proves only that the listed shortcuts work. This also fails if the rows leading to
    // these screens vanish from the tables.
    EXPECT_THAT(followed,
                testing::IsSupersetOf({"RaidWindow None", "ArbeitWindow None", "LockerRoomWindow None",
                                       "Common_EquipProduct EquipProduct", "Common_EquipProduct EquipCompose"}));
}

TEST_F(WholeGame, EveryBannerOfTheLobbyArrives) {
    // From a banner's link type to the name of the screen it opens. A type not listed here makes
    // at() throw, which fails the test.
    const std::map<std::string, std::string> screens = {{"Quest", "PopupTutorialQuest"},
                                                        {"Gacha", "GachaWindow"},
                                                        {"GoldenPass", "GoldenPassWindow"},
                                                        {"Package", "PopupShopPackage"}};
    const auto banners = tables().all<TABLEDATA::JLobbyBanner>("Platform", "AOS");
    // Without banners the loop would pass having checked nothing.
    ASSERT_FALSE(banners.empty());
    for (const auto& banner : banners) {
        EXPECT_EQ(touchBanner(banner->BannerImage), screens.at(banner->LinkType));
        backToLobby();
    }
}

TEST_F(WholeGame, EveryBannerOfTheShopArrives) {
    const auto banners = tables().all<TABLEDATA::JShopBanner>("Platform", "AOS");
    ASSERT_FALSE(banners.empty());
    // The shop is opened once and stays beneath; between banners only the popups are closed.
    windows().ShortCutWindow(EWINDOW_NAME::ShopWindow, "1", "");
    for (const auto& banner : banners) {
        EXPECT_EQ(touchBanner(banner->BannerImage), "PopupShopPackage") << banner->BannerImage;
        windows().CloseAllPopup(true);
    }
}

// Keys are also handed to helpers and listed in rows. There one is known by beginning as other keys do.
TEST_F(WholeGame, EveryTextKeyInTheCodeHasItsText) {
    // The part before the second underscore: "Equip_LevelUp_Global" gives "Equip_LevelUp". With
    // one underscore or none the whole key is its own family; with none, npos + 1 wraps to 0 and
    // the second search finds nothing either.
    const auto familyOf = [](const std::string& key) { return key.substr(0, key.find('_', key.find('_') + 1)); };
    Names families;
    for (const engine::JsonValue& row : rowsWith("KOR")) families.insert(familyOf(row["Id"].toText()));
    const Names noKeys = {"Equip_LevelUp_Global"};  // an animation
    // An argument of these calls is a key for certain and needs no family. The comma or bracket
    // after the quote leaves out keys put together at run time, such as "Shop_" + name.
    Names keys = inTheCode("(\"", R"re((?:GetUIText|toast|ShowToastPopupTable)\("(\w+)"[,)])re");
    // The last character must not be an underscore, which again leaves out mere beginnings of
    // keys. What remains may be any quoted word, so the family decides.
    for (const std::string& word : inTheCode("\"", R"re("(\w+_\w*[^\W_])")re"))
        if (families.contains(familyOf(word)) && !noKeys.contains(word)) keys.insert(word);
    // Guards against a search that finds next to nothing, say after a helper is renamed, and would
    // let the loop below pass idly.
    EXPECT_GT(keys.size(), 500u);
    for (const std::string& key : keys) EXPECT_NE(tables().GetUIText(key), "") << key;
}

using WholeServer = server::ServerTest;

TEST_F(WholeServer, EveryOperationThatTheGameNamesHasItsFunction) {
    create("name");
    const Names named = inTheCode("Protocol::", R"(\bProtocol::([A-Z]\w+))");
    EXPECT_GT(named.size(), 150u);
    for (const std::string& name : named) {
        Protocol protocol{};
        // Commands are a server's to switch on; the rest are the parameters of macros.
        if (!engine::parseEnum(name, protocol) || protocol == Protocol::GMCommand) continue;
        bool isMissing = false;
        // The sink refers to a variable of this round, so the former one must be back before the
        // round ends. The |= keeps a hit when other lines are logged after it.
        const engine::LogSink former = engine::setLogSink(
            [&](engine::LogLevel, std::string_view text) { isMissing |= text.ends_with("has no function"); });
        // A fresh login in each round gives a valid token, whatever the previous operation did to
        // the session.
        logIn();
        // The body holds nothing but the token, so most requests may well be refused for their
        // content. Only a refused token counts, as the operation would then not have been reached.
        EXPECT_NE(send(protocol, R"({"userToken":")" + token + "\"}"), ResponseResult::INVALID_USER_TOKEN) << name;
        engine::setLogSink(former);
        EXPECT_FALSE(isMissing) << name;
    }
}

}  // namespace
}  // namespace zorvane
