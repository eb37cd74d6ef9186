#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/fields.h"
#include "game/tables/row.h"

// What the rows of a story dialogue say, apart from how they are shown.
namespace zorvane {

struct JStoryModeCharListData;
struct JStoryModeDialogData;

ENUM(eStoryDialogEventType, BgOn = 1, BGMOn = 2, BGMOff = 3, SFXOn = 4, SFXOff = 5, TitleOn = 6, CutOn1 = 7, CutOn2 = 8,
     CutOn3 = 9, CutOff1 = 10, CutOff2 = 11, CutOff3 = 12, CharOn1 = 13, CharOn2 = 14, CharOn3 = 15, CharOn4 = 16,
     CharOff1 = 17, CharOff2 = 18, CharOff3 = 19, CharOff4 = 20, CharOnText = 21, CameraShake = 22, FadeIn = 23,
     FadeOut = 24)

// The marks beside a portrait.
ENUM(eDialogEmotion, none = 0, question = 1, shining = 2, detect = 3, happy = 4, embarrass = 5, notice = 6,
     surprise = 7, angry = 8, panic = 9)

// A row with its texts in the player's language.
struct StoryDialogInfo {
    explicit StoryDialogInfo(Row<JStoryModeDialogData> row);

    bool isAmong(eStoryDialogEventType first, eStoryDialogEventType last) const {
        return first <= eventType && eventType <= last;
    }

    Row<JStoryModeDialogData> tableData;
    eStoryDialogEventType eventType{};  // no member for a name that is unknown
    Row<JStoryModeCharListData> charData;
    std::string dialogText;
    std::string nameText;
};

// Tables write "None" where they mean nothing.
bool IsValidString(std::string_view value);

// What a label shows of a line after each letter. A colour tag comes whole, and an open colour is closed.
std::vector<std::string> typingSteps(std::string_view line);

}  // namespace zorvane
