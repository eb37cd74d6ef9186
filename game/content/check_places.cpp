/*
 * Compares rows of the loaded tables with the layouts that show them, and adds a fault for each
 * mismatch it finds. checkPlaces makes a PlaceChecker for a single pass; its run goes through the
 * worlds, the relay stages and two kinds of attendance boards. Each check finds its layout by name
 * among the same files and searches the JSON for the fields it needs, at whatever depth they lie.
 * A table that is not among the files counts as one without rows, and a row whose layout is not
 * there is not compared with it.
 */
#include "game/content/check_places.h"

#include <algorithm>
#include <utility>

#include "engine/base/format.h"
#include "game/account/difficulty.h"

namespace zorvane {

namespace {

using engine::CheckedFile;
using engine::format;
using engine::JsonValue;

// The first part for which `fits` holds, wherever it lies; null without one.
template <class Fits>
const JsonValue* findPart(const JsonValue& json, const Fits& fits) {
    // Depth first, and a part comes before what lies in it, so the outer of two nested matches
    // wins. The result points into json and lives no longer than it.
    if (fits(json)) return &json;
    for (const JsonValue& item : json.items())
        if (const JsonValue* found = findPart(item, fits)) return found;
    for (const auto& member : json.members())
        if (const JsonValue* found = findPart(member.value, fits)) return found;
    return nullptr;
}

// Gives the value under the first such key at any depth. A key whose value is null counts as
// absent, and the search goes on. The static null value lets the result be a reference even when
// nothing is found.
const JsonValue& valueBelow(const JsonValue& json, std::string_view key) {
    static const JsonValue none;
    const JsonValue* part = findPart(json, [&](const JsonValue& one) { return !one[key].isNull(); });
    return part ? (*part)[key] : none;
}

class PlaceChecker {
public:
    // Both arguments are kept as references and must outlive the checker.
    PlaceChecker(const std::vector<CheckedFile>& files, engine::ContentFaults& faults)
        : m_files(files), m_faults(faults) {}

    void run() {
        for (const JsonValue& world : rowsOf("JStoryWorld")) checkWorld(world);
        for (const JsonValue& stage : rowsOf("JRelayGameStage")) checkRelayStage(stage);
        for (const JsonValue& board : rowsOf("JAttendanceInfo"))
            checkBoard("JAttendanceInfo", board, "JAttendanceReward");
        for (const JsonValue& board : rowsOf("JChoiceAttendanceInfo"))
            checkBoard("JChoiceAttendanceInfo", board, "JChoiceAttendanceReward");
    }

private:
    // The map finds a world by its number, and shows the stages of those only that its layout lists.
    void checkWorld(const JsonValue& world) {
        // Difficulty 2 and WorldNum 3 make 1000 + 20 + 3 = 1023.
        const int64_t id = 1000 + 10 * world["Difficulty"].toWhole() + world["WorldNum"].toWhole();
        if (world["Id"].toWhole() != id) complain("JStoryWorld", world, "its Id should be {0}", id);
        const CheckedFile* window = fileNamed("layouts", "StoryWindow");
        if (!window) return;
        const std::string_view difficulty =
            engine::enumName(eDifficultyLevel(static_cast<int>(world["Difficulty"].toWhole())));
        const JsonValue& maps = valueBelow(window->json, "m_ChapterPosDataList");
        // Difficulty and number must match within the same map entry: a world's number listed
        // under another difficulty does not count. Any count above zero turns into true.
        const bool isListed = std::ranges::any_of(maps.items(), [&](const JsonValue& map) {
            return map["m_MapType"].toText() == difficulty &&
                   std::ranges::count(map["m_PosDataList"].items(), world["WorldNum"].toWhole(),
                                      [](const JsonValue& place) { return place["m_MapNumber"].toWhole(); });
        });
        if (!isListed)
            complain("JStoryWorld", world, "{0} lists no map {1} for {2} in its m_ChapterPosDataList",
                     window->content.file, world["WorldNum"].toWhole(), difficulty);
    }

    void checkRelayStage(const JsonValue& stage) {
        const int64_t world = stage["WorldId"].toWhole(), ground = stage["GroundId"].toWhole();
        // World 3 is looked for as RelayGameMapPreset_03.
        const CheckedFile* map = fileNamed("layouts", format("RelayGameMapPreset_{0:D2}", world));
        if (!map) return;
        // The 1 stands in for an m_Worldid that the layout leaves out, so only the map of world 1
        // can do without it. The ground is looked up only when the world is right, as places on
        // another world's map would tell nothing.
        if (const int64_t shown = valueBelow(map->json, "m_Worldid").toWhole(1); shown != world)
            complain("JRelayGameStage", stage, "{0} shows the stages of world {1}: its m_Worldid should be {2}",
                     map->content.file, shown, world);
        else if (!findPart(map->json, [&](const JsonValue& part) { return part["GROUND_ID"].toWhole() == ground; }))
            complain("JRelayGameStage", stage, "{0} has no place with the GROUND_ID {1}", map->content.file, ground);
    }

    void checkBoard(std::string_view table, const JsonValue& board, std::string_view rewardTable) {
        const CheckedFile* layout = fileNamed("layouts", board["PrefabName"].toText());
        if (!layout) return;
        const std::string& name = board["Name"].toText();
        if (!findPart(layout->json, [&](const JsonValue& part) { return part["key"].toText() == name; }))
            complain(table, board, "{0} does not show its name {1}", layout->content.file, name);
        const JsonValue* list =
            findPart(layout->json, [](const JsonValue& part) { return part["name"].toText() == "m_RewardList"; });
        // A layout without an m_RewardList has no places, so a single reward is already too many
        // for it.
        const size_t places = list ? (*list)["children"].items().size() : 0;
        const auto rewards = std::ranges::count(rowsOf(rewardTable), board["GroupId"].toWhole(),
                                                [](const JsonValue& row) { return row["GroupId"].toWhole(); });
        // The count is signed and the size unsigned, hence cmp_greater. Eight rewards for seven
        // places are a fault; seven rewards for eight places are not.
        if (std::cmp_greater(rewards, places))
            complain(table, board, "it has {0} rewards, and {1} has {2} places for them in its m_RewardList", rewards,
                     layout->content.file, places);
    }

    // Area and name must both match, and the first such file wins. The pointer leads into m_files;
    // callers have to test it for null.
    const CheckedFile* fileNamed(std::string_view area, std::string_view name) const {
        const auto found = std::ranges::find_if(
            m_files, [&](const CheckedFile& file) { return file.content.area == area && file.content.name() == name; });
        return found == m_files.end() ? nullptr : &*found;
    }

    // The static null value keeps the returned reference valid when the table is absent.
    const JsonValue::Array& rowsOf(std::string_view table) const {
        static const JsonValue none;
        const CheckedFile* file = fileNamed("tables", table);
        return (file ? file->json["array"] : none).items();
    }

    template <class... Values>
    void complain(std::string_view table, const JsonValue& row, std::string_view why, const Values&... values) {
        // The table must be the one the row was read from: its file is looked up again here and
        // used without a test for null.
        m_faults.push_back({fileNamed("tables", table)->content.file,
                            format("line {0}, {1}", row.line, row["Id"].toWhole()), format(why, values...)});
    }

    const std::vector<CheckedFile>& m_files;
    engine::ContentFaults& m_faults;
};

}  // namespace

void checkPlaces(const std::vector<CheckedFile>& files, engine::ContentFaults& faults) {
    PlaceChecker(files, faults).run();
}

}  // namespace zorvane
