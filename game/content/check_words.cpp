/*
 * Checks that words and numbers in table rows belong to the enums the game reads them with, and
 * that the rows of the effects and figures files can be read into their types. checkWords goes
 * over the files once and sends each by its area and name: table rows to checkRow, which is driven
 * by the field lists kWords and kKinds, and the other two to checkList. Both only append to faults
 * and go on, so one pass reports the faults of many rows.
 */
#include "game/content/check_words.h"

#include <set>

#include "engine/base/format.h"
#include "engine/layouts/template.h"
#include "game/account/mission_condition_type.h"
#include "game/account/models/item_equip_info.h"
#include "game/app/state/open_contents_type.h"
#include "game/match/combat/char_gender_type.h"
#include "game/match/combat/character_types.h"
#include "game/match/combat/combat_types.h"
#include "game/match/combat/figure_look.h"
#include "game/match/effects/effect_list.h"
#include "game/net/protocol/enums.h"
#include "game/tables/offer_rules.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/lobby/lobby_banners.h"
#include "game/ui/shop/buying/shop_product.h"
#include "game/ui/stages/story/story_dialog_script.h"

namespace zorvane {

// The member names of the first three are the words accepted for MissionType, PackageType and
// Platform. Weekday counts from 1, so a DaySet of 0 or 8 is reported.
ENUM(MissionPeriod, Daily, Weekly, Monthly, Achievement)
ENUM(PackageKind, NormalPackage, MonthPackage, RankUpPackage, GoldenPassPackage)
ENUM(BannerShop, AOS, IOS, ONE)
ENUM(Weekday, Monday = 1, Tuesday, Wednesday, Thursday, Friday, Saturday, Sunday)

namespace {

using engine::CheckedFile;
using engine::ContentFaults;
using engine::enumList;
using engine::format;
using engine::JsonValue;

// A word passes when either names or others knows it, as a ShortCutId may be a window or a popup.
// The lists are held as functions, which are called only when a row is checked.
constexpr struct {
    std::string_view field;
    const engine::EnumList& (*names)();
    const engine::EnumList& (*others)() = nullptr;
    std::string_view exceptIn = {};  // a table in which the field means something else
} kWords[] = {
    {"ConditionType", enumList<MissionConditionType>, nullptr, "JAi"},
    {"MissionType", enumList<MissionPeriod>},
    {"ShortCutId", enumList<EWINDOW_NAME>, enumList<ePopup>},
    {"StartWindow", enumList<EWINDOW_NAME>, enumList<ePopup>},
    {"ResetType", enumList<RESETDAY>},
    {"EventIcon", enumList<ShopBadge>},
    {"EventType", enumList<eStoryDialogEventType>},
    {"PackageType", enumList<PackageKind>},
    {"ContentsType", enumList<eOPEN_CONTENTS_TYPE>},
    {"LinkType", enumList<BannerType>},
    {"Platform", enumList<BannerShop>},
};

// Fields with the number of a member.
constexpr struct {
    // Only whole numbers are checked against these lists. ResetType stands in both tables: its
    // words are looked up in RESETDAY, its numbers in AttendanceResetType.
    std::string_view field;
    const engine::EnumList& (*names)();
} kKinds[] = {
    {"GachaType", enumList<GachaType>},
    {"ResetType", enumList<AttendanceResetType>},
    {"ElementalType", enumList<eElementalType>},
    {"AttributeType", enumList<eAttributeType>},
    {"BodyType", enumList<eCharBodyType>},
    {"Gender", enumList<eCharGenderType>},
    {"RankType", enumList<eCharacterRankType>},
    {"Parts", enumList<PARTS>},
    {"DaySet", enumList<Weekday>},
    {"FirstDay", enumList<Weekday>},
    {"LastDay", enumList<Weekday>},
};

// Lets an Id or a key be a number or a text: 12 becomes "12".
std::string textOf(const JsonValue& value) {
    return value.isWhole() ? std::to_string(value.toWhole()) : value.toText();
}

void checkRow(const CheckedFile& table, const JsonValue& row, ContentFaults& faults) {
    // In why, {0} is the field's name and {1} the value the row has there.
    const auto complain = [&](std::string_view why, std::string_view field) {
        faults.push_back({table.content.file, format("line {0}, {1}", row.line, textOf(row["Id"])),
                          format(why, field, textOf(row[field]))});
    };
    for (const auto& [field, names, others, exceptIn] : kWords) {
        // Empty text and "None" mean that nothing was chosen, and pass without a lookup.
        const std::string& word = row[field].toText();
        // parse needs somewhere to put the member; only whether it succeeds matters here.
        int member = 0;
        if (!word.empty() && word != "None" && table.content.name() != exceptIn && !names().parse(word, member) &&
            !(others && others().parse(word, member)))
            complain("{0} has the unknown word \"{1}\"", field);
    }
    // A row without the field has no whole number there and passes. An empty name means that no
    // member has the number.
    for (const auto& [field, names] : kKinds)
        if (row[field].isWhole() && names().nameOf(static_cast<int>(row[field].toWhole())).empty())
            complain("{0} has the unknown number {1}", field);
}

// Lists that lie beside the tables.
template <class Row>
void checkList(const CheckedFile& file, const JsonValue& rows, std::string_view key, ContentFaults& faults) {
    // Names seen so far in this file. Of the rows a, b, a the third is reported and the first is
    // not.
    std::set<std::string> known;
    for (const JsonValue& row : rows.items()) {
        // Filled only to see whether the row fits the type, then dropped.
        Row read;
        const std::string name = textOf(row[key]);
        std::string why = known.insert(name).second ? "" : "it is there twice";
        // A repeated row is reported as such and not read, so it gets one fault at most. Otherwise
        // setField puts its own reason into why.
        if (!why.empty() || !engine::setField(engine::typeOf<Row>, &read, row, why))
            faults.push_back({file.content.file, format("line {0}, {1}", row.line, name), why});
    }
}

}  // namespace

void checkWords(const std::vector<CheckedFile>& files, ContentFaults& faults) {
    for (const CheckedFile& file : files) {
        if (file.content.area.empty() && file.content.name() == "effects")
            checkList<EffectRow>(file, file.json, "name", faults);
        if (file.content.area.empty() && file.content.name() == "figures")
            checkList<FigurePerson>(file, file.json["persons"], "person", faults);
        // The two lists above lie outside any area; beyond this line only tables go on, as only
        // they keep their rows under "array".
        if (file.content.area != "tables") continue;
        for (const JsonValue& row : file.json["array"].items()) checkRow(file, row, faults);
    }
}

}  // namespace zorvane
