#include "game/content/check_words.h"

#include "engine/base/format.h"
#include "engine/layouts/template.h"
#include "game/account/difficulty.h"
#include "game/account/mission_condition_type.h"
#include "game/match/effects/effect_list.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/shop/buying/shop_product.h"
#include "game/ui/stages/story/story_dialog_script.h"

namespace zorvane {

ENUM(PackageKind, NormalPackage, MonthPackage, RankUpPackage, GoldenPassPackage)

namespace {

using engine::CheckedFile;
using engine::ContentFaults;
using engine::enumList;
using engine::format;
using engine::JsonValue;

constexpr struct {
    std::string_view field;
    const engine::EnumList& (*names)();
    const engine::EnumList& (*others)() = nullptr;
    std::string_view exceptIn = {};  // a table in which the field means something else
} kWords[] = {
    {"ConditionType", enumList<MissionConditionType>, nullptr, "JAi"},
    {"ShortCutId", enumList<EWINDOW_NAME>, enumList<ePopup>},
    {"ResetType", enumList<RESETDAY>},
    {"EventIcon", enumList<ShopBadge>},
    {"EventType", enumList<eStoryDialogEventType>},
    {"PackageType", enumList<PackageKind>},
};

void checkEffects(const CheckedFile& file, ContentFaults& faults) {
    for (const JsonValue& row : file.json.items()) {
        EffectRow effect;
        std::string why;
        if (!engine::setField(engine::typeOf<EffectRow>, &effect, row, why))
            faults.push_back({file.content.file, format("line {0}, {1}", row.line, row["name"].toText()), why});
    }
}

// The first value of that name, wherever it lies.
const JsonValue& findBelow(const JsonValue& json, std::string_view key) {
    static const JsonValue none;
    if (const JsonValue& own = json[key]; !own.isNull()) return own;
    for (const JsonValue& item : json.items())
        if (const JsonValue& found = findBelow(item, key); !found.isNull()) return found;
    for (const auto& member : json.members())
        if (const JsonValue& found = findBelow(member.value, key); !found.isNull()) return found;
    return none;
}

const CheckedFile* fileNamed(const std::vector<CheckedFile>& files, std::string_view area, std::string_view name) {
    const auto found = std::ranges::find_if(
        files, [&](const CheckedFile& file) { return file.content.area == area && file.content.name() == name; });
    return found == files.end() ? nullptr : &*found;
}

}  // namespace

void checkWords(const std::vector<CheckedFile>& files, ContentFaults& faults) {
    for (const CheckedFile& file : files) {
        if (file.content.area.empty() && file.content.name() == "effects") checkEffects(file, faults);
        if (file.content.area != "tables") continue;
        for (const JsonValue& row : file.json["array"].items())
            for (const auto& [field, names, others, exceptIn] : kWords) {
                const std::string& word = row[field].toText();
                int member = 0;
                if (!word.empty() && file.content.name() != exceptIn && !names().parse(word, member) &&
                    !(others && others().parse(word, member)))
                    faults.push_back({file.content.file, format("line {0}, {1}", row.line, row["Id"].toWhole()),
                                      format("{0} has the unknown word \"{1}\"", field, word)});
            }
    }
}

void checkStoryWorlds(const std::vector<CheckedFile>& files, ContentFaults& faults) {
    const CheckedFile *worlds = fileNamed(files, "tables", "JStoryWorld"),
                      *window = fileNamed(files, "layouts", "StoryWindow");
    if (!worlds || !window) return;
    const JsonValue& maps = findBelow(window->json, "m_ChapterPosDataList");
    for (const JsonValue& world : worlds->json["array"].items()) {
        const std::string_view difficulty =
            engine::enumName(eDifficultyLevel(static_cast<int>(world["Difficulty"].toWhole())));
        const bool isListed = std::ranges::any_of(maps.items(), [&](const JsonValue& map) {
            return map["m_MapType"].toText() == difficulty &&
                   std::ranges::count(map["m_PosDataList"].items(), world["WorldNum"].toWhole(),
                                      [](const JsonValue& place) { return place["m_MapNumber"].toWhole(); });
        });
        if (!isListed)
            faults.push_back({worlds->content.file, format("line {0}, {1}", world.line, world["Id"].toWhole()),
                              format("{0} lists no map {1} for {2} in its m_ChapterPosDataList", window->content.file,
                                     world["WorldNum"].toWhole(), difficulty)});
    }
}

}  // namespace zorvane
