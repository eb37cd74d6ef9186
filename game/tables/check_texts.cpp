#include "game/tables/check_texts.h"

#include <set>

#include "engine/base/format.h"
#include "engine/base/text.h"

namespace zorvane {

namespace {

using engine::CheckedFile;
using engine::format;
using engine::JsonValue;

// The components of a layout that name texts, each with its field.
constexpr std::pair<std::string_view, std::string_view> kCaptions[] = {
    {"UIText", "key"}, {"TabBar", "keys"}, {"UIText_localizing", "textTableKey"}};

bool holdsTexts(const CheckedFile& file) {
    return file.content.area == "tables" && engine::lowerCase(file.content.name()).starts_with("jlocalize_");
}

std::set<char> placeholdersOf(std::string_view text) {
    std::set<char> numbers;
    for (size_t at = 1; at < text.size(); ++at)
        if (text[at - 1] == '{' && text[at] >= '0' && text[at] <= '9') numbers.insert(text[at]);
    return numbers;
}

struct TextChecker {
    const CheckedFile& file;
    const std::set<std::string>& keys;
    engine::ContentFaults& faults;

    void checkText(const JsonValue& row) {
        const std::string &key = row["Id"].toText(), &english = row["KOR"].toText(), &japanese = row["JPN"].toText();
        if (english.empty() || japanese.empty())
            complain(row, key + " lacks a language");
        else if (placeholdersOf(english) != placeholdersOf(japanese))
            complain(row, format("the languages of {0} differ in their placeholders", key));
    }

    void checkDialogue(const JsonValue& row) {
        const std::string& event = row["EventType"].toText();
        if (event.starts_with("CharOn")) checkKey(row["Value2"]);
        if (event == "TitleOn") checkKey(row["Value1"]);
    }

    void checkLayout(const JsonValue& part) {
        for (const auto& [component, field] : kCaptions) checkKey(part[component][field]);
        for (const JsonValue& item : part.items()) checkLayout(item);
        for (const auto& member : part.members()) checkLayout(member.value);
    }

    // Or each in a list.
    void checkKey(const JsonValue& value) {
        for (const JsonValue& item : value.items()) checkKey(item);
        const std::string& key = value.toText();
        if (!key.empty() && key != "None" && !keys.contains(key)) complain(value, "there is no text " + key);
    }

    void complain(const JsonValue& where, std::string why) {
        faults.push_back({file.content.file, format("line {0}", where.line), std::move(why)});
    }
};

std::set<std::string> textKeysIn(const std::vector<CheckedFile>& files) {
    std::set<std::string> keys;
    for (const CheckedFile& file : files)
        if (holdsTexts(file))
            for (const JsonValue& row : file.json["array"].items()) keys.insert(row["Id"].toText());
    return keys;
}

}  // namespace

void checkTexts(const std::vector<CheckedFile>& files, engine::ContentFaults& faults) {
    const std::set<std::string> keys = textKeysIn(files);
    for (const CheckedFile& file : files) {
        TextChecker checker{file, keys, faults};
        const JsonValue::Array& rows = file.json["array"].items();
        if (file.content.area == "layouts")
            checker.checkLayout(file.json);
        else if (holdsTexts(file))
            for (const JsonValue& row : rows) checker.checkText(row);
        else if (file.content.name() == "JStoryModeDialog")
            for (const JsonValue& row : rows) checker.checkDialogue(row);
    }
}

}  // namespace zorvane
