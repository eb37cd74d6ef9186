/*
 * Turns a dialogue row into the line and name to show, and cuts a line into the steps in which it
 * is typed. The event type decides which value columns hold the texts, and for portraits the name
 * comes from the character's table. Events that carry no text leave both strings empty.
 */
#include "game/ui/stages/story/story_dialog_script.h"

#include "engine/base/math.h"
#include "engine/base/text.h"
#include "game/tables/stage_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

namespace {

constexpr std::string_view kColourEnd = "[-]";

std::string textOf(std::string_view key) { return IsValidString(key) ? GetUIText(key) : std::string(); }

// The length of the tag that a text begins with, or 0.
size_t tagLength(std::string_view text) {
    if (text.starts_with(kColourEnd)) return kColourEnd.size();
    const size_t close = text.starts_with('[') ? text.find(']') : text.npos;
    engine::Colour colour;
    // For "[FF5B17]" the bracket closes at 7 and the length is 8. Brackets around anything that is
    // not a colour give 0 and are typed like letters.
    return close != text.npos && readText(text.substr(1, close - 1), colour) ? close + 1 : 0;
}

}  // namespace

StoryDialogInfo::StoryDialogInfo(Row<JStoryModeDialogData> row) : tableData(row) {
    using enum eStoryDialogEventType;
    engine::parseEnum(row->EventType, eventType);
    if (eventType == TitleOn) {
        dialogText = textOf(row->Value1);
    } else if (eventType == CharOnText) {
        dialogText = textOf(row->Value1);
        nameText = textOf(row->Value2);
    } else if (isAmong(CutOn1, CutOn3)) {
        dialogText = textOf(row->Value2);
        nameText = textOf(row->Value3);
    } else if (isAmong(CharOn1, CharOn4)) {
        // If the character is not found the line is still set and only the name stays empty.
        charData = tables().GetStoryModeCharListData(row->Value1);
        dialogText = textOf(row->Value2);
        if (charData) nameText = textOf(charData->CharNameTextId);
    }
}

bool IsValidString(std::string_view value) {
    return !value.empty() && !engine::equalIgnoringCase(engine::trimmed(value), "none");
}

std::vector<std::string> typingSteps(std::string_view line) {
    // "[FF5B17]Hi[-]!" gives three steps: "[FF5B17]H[-]", "[FF5B17]Hi[-]" and "[FF5B17]Hi[-]!".
    // Tags add no step of their own.
    std::vector<std::string> steps;
    bool isColoured = false;
    for (size_t at = 0; at < line.size();) {
        if (const size_t tag = tagLength(line.substr(at))) {
            // The length alone tells a colour from the closing mark.
            isColoured = tag != kColourEnd.size();
            at += tag;
            continue;
        }
        engine::nextCharacter(line, at);
        std::string& shown = steps.emplace_back(line.substr(0, at));
        if (isColoured) shown += kColourEnd;
    }
    return steps;
}

}  // namespace zorvane
