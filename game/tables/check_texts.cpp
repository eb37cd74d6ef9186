/*
 * Checks texts against each other and against what names them. A first pass over all files gathers
 * text keys and skill rows; only then does each file get its TextChecker, because a layout can
 * stand before the texts that it names. Layouts are searched to any depth for keys, text rows are
 * compared between their languages, and dialogue rows are checked by their event. The faults come
 * in the order of the files.
 */
#include "game/tables/check_texts.h"

#include <algorithm>
#include <cctype>
#include <map>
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

// Order and repetition do not count: "{0} of {1}" equals "{1}, {0}, {0}". Only a digit right after
// the brace is taken, which leaves out placeholders that begin with a field's name.
std::set<char> placeholdersOf(std::string_view text) {
    std::set<char> numbers;
    for (size_t at = 1; at < text.size(); ++at)
        if (text[at - 1] == '{' && text[at] >= '0' && text[at] <= '9') numbers.insert(text[at]);
    return numbers;
}

// Each "{" has its "}" before the next one opens.
bool closesBraces(std::string_view text) {
    // A brace is wrong when it repeats the present state: in "{0}}" the second "}" comes while
    // nothing is open.
    bool isOpen = false;
    for (const char letter : text) {
        if (letter != '{' && letter != '}') continue;
        if (isOpen == (letter == '{')) return false;
        isOpen = !isOpen;
    }
    return !isOpen;
}

// Names, signs and what is all capitals may be the same in all languages.
bool isSentence(const std::string& text) {
    // Needs two words that begin with a letter, at least one of them a small one: "Level up" is a
    // sentence, "Level Up" and "HP 20" are not.
    int words = 0;
    bool hasSmallOne = false;
    for (const std::string& word : engine::split(text, " ")) {
        // The cast is needed because isalpha and islower are undefined for negative values, which
        // a char beyond ASCII can have.
        const auto first = static_cast<unsigned char>(word.empty() ? 0 : word.front());
        words += std::isalpha(first) != 0;
        hasSmallOne |= std::islower(first) != 0;
    }
    return words > 1 && hasSmallOne;
}

// What a text tells of skills, like {StatAddValue_1001}: the field and the skill.
std::vector<std::pair<std::string, std::string>> skillNumbersIn(std::string_view text) {
    std::vector<std::pair<std::string, std::string>> found;
    for (size_t open = text.find('{'); open != text.npos; open = text.find('{', open + 1)) {
        // Without a "}" the length becomes huge, and substr stops at the end of the text. A name
        // without "_", as in "{0}", is passed over below.
        const std::string_view name = text.substr(open + 1, text.find('}', open) - open - 1);
        const size_t bar = name.find('_');
        if (bar != name.npos) found.emplace_back(name.substr(0, bar), name.substr(bar + 1));
    }
    return found;
}

// The rows are not copied: the pointers lead into the files given to knownIn, which must outlive
// this.
struct Known {
    std::set<std::string> keys;
    std::map<std::string, const JsonValue*> skills;  // their rows
};

struct TextChecker {
    const CheckedFile& file;
    const Known& known;
    engine::ContentFaults& faults;

    void checkText(const JsonValue& row) {
        const std::string &key = row["Id"].toText(), &english = row["KOR"].toText(), &japanese = row["JPN"].toText();
        // Placeholders are compared only when both languages are there, or one missing text could
        // bring two faults.
        if (english.empty() || japanese.empty())
            complain(row, key + " lacks a language");
        else if (placeholdersOf(english) != placeholdersOf(japanese))
            complain(row, format("the languages of {0} differ in their placeholders", key));
        if (english == japanese && isSentence(english)) complain(row, key + " is the same in both languages");
        if (!closesBraces(english) || !closesBraces(japanese))
            complain(row, key + " has a brace without its other half");
        for (const std::string& text : {english, japanese})
            for (const auto& [field, skill] : skillNumbersIn(text)) checkSkillNumber(row, field, skill);
    }

    void checkSkillNumber(const JsonValue& text, const std::string& field, const std::string& skill) {
        const auto row = known.skills.find(skill);
        // An unknown skill goes on with an empty value instead of a fault of its own. Of a list
        // the first value decides, so 0, 5 is reported although a later one is set.
        const JsonValue value = row == known.skills.end() ? JsonValue() : (*row->second)[field];
        if ((value.isArray() ? value[0] : value).toNumber() == 0)
            complain(text, format("{0} names {1} of skill {2}, which has none", text["Id"].toText(), field, skill));
    }

    void checkDialogue(const JsonValue& row) {
        const std::string& event = row["EventType"].toText();
        // The event decides which field holds a key; the values of other events are not looked at.
        if (event.starts_with("CharOn")) checkKey(row["Value2"]);
        if (event == "TitleOn") checkKey(row["Value1"]);
    }

    void checkLayout(const JsonValue& part) {
        // Each part is asked for all three components, whatever it is; one that it lacks gives no
        // key to check.
        for (const auto& [component, field] : kCaptions) checkKey(part[component][field]);
        for (const JsonValue& item : part.items()) checkLayout(item);
        for (const auto& member : part.members()) checkLayout(member.value);
    }

    // Or each in a list.
    void checkKey(const JsonValue& value) {
        for (const JsonValue& item : value.items()) checkKey(item);
        const std::string& key = value.toText();
        // An empty text and "None" stand for no text at all. The fault gets the line of the value
        // itself, which helps in a long layout.
        if (!key.empty() && key != "None" && !known.keys.contains(key)) complain(value, "there is no text " + key);
    }

    void complain(const JsonValue& where, std::string why) {
        faults.push_back({file.content.file, format("line {0}", where.line), std::move(why)});
    }
};

Known knownIn(const std::vector<CheckedFile>& files) {
    Known known;
    // Skill numbers are kept as text, since that is how they are cut out of a placeholder: 1001 is
    // found as "1001". If a number is there twice, the first row stays.
    for (const CheckedFile& file : files)
        for (const JsonValue& row : file.json["array"].items())
            if (holdsTexts(file))
                known.keys.insert(row["Id"].toText());
            else if (engine::lowerCase(file.content.name()).starts_with("jskill_"))
                known.skills.emplace(std::to_string(row["Id"].toWhole()), &row);
    return known;
}

}  // namespace

void checkTexts(const std::vector<CheckedFile>& files, engine::ContentFaults& faults) {
    const Known known = knownIn(files);
    for (const CheckedFile& file : files) {
        TextChecker checker{file, known, faults};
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
