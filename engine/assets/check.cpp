/*
 * Looks for mistakes in a content folder before anything is built from it. `checkContent` first
 * reads the JSON files and sprite sheets, and only if that went without faults passes the whole
 * list to each check in turn. The checks add to one shared list of faults and do not stop at the
 * first.
 */
#include "engine/assets/check.h"

#include <algorithm>
#include <unordered_map>

#include "engine/base/files.h"
#include "engine/base/format.h"
#include "engine/base/text.h"

namespace engine {

namespace {

// Reasons of the JSON reader begin with their place.
void readForCheck(const std::string& file, JsonValue& json, ContentFaults& faults) {
    std::string text, why;
    if (!readFile(file, text, &why)) return faults.push_back({file, "", why});
    auto value = fromJson<JsonValue>(text, Keys::Exact, &why);
    if (!value) return faults.push_back({file, "", why});
    json = std::move(*value);
}

// Searches from the start for the first member with the same key; if that is not the member
// itself, the key is a repeat. A key that stands three times is therefore told twice, at its
// second and third line. Nested objects and lists are followed to any depth.
void checkFieldsOf(const JsonValue& json, const std::string& file, ContentFaults& faults) {
    const JsonValue::Object& members = json.members();
    for (auto member = members.begin(); member != members.end(); ++member) {
        if (std::ranges::find(members.begin(), member, member->key, &JsonValue::Member::key) != member)
            faults.push_back({file, format("line {0}", member->value.line), member->key + " is there twice"});
        checkFieldsOf(member->value, file, faults);
    }
    for (const JsonValue& item : json.items()) checkFieldsOf(item, file, faults);
}

}  // namespace

ContentFaults checkContent(const std::string& folder, const std::vector<ContentCheck>& checks) {
    ContentFaults faults;
    std::vector<CheckedFile> files;
    for (ContentFile& content : listContent(folder)) {
        CheckedFile& file = files.emplace_back(CheckedFile{std::move(content), {}});
        if (file.content.file.ends_with(".json")) readForCheck(file.content.file, file.json, faults);
        if (!file.content.sheet.empty()) {
            std::string why;
            // The asset is thrown away; the call is made for the reason it gives when the sheet
            // does not parse.
            if (!readContent(file.content, &why)) faults.push_back({file.content.sheet, "", why});
        }
    }
    // Whatever names a part of a file that cannot be read would seem to be wrong as well.
    if (!faults.empty()) return faults;
    for (const ContentCheck check : checks) check(files, faults);
    return faults;
}

void checkTemplateNames(const std::vector<CheckedFile>& files, ContentFaults& faults) {
    // Points into `files`, which does not change while the check runs.
    std::unordered_map<std::string, const ContentFile*> names;
    for (const CheckedFile& file : files) {
        if (file.content.type != AssetType::Template) continue;
        // Names are compared without case, and the first in path order keeps the name: "a/Menu"
        // stands, and "b/menu" is reported with the file of the first.
        const auto [other, added] = names.try_emplace(lowerCase(file.content.name()), &file.content);
        if (!added) faults.push_back({file.content.file, "", "has the same name as " + other->second->file});
    }
}

void checkFieldsOnce(const std::vector<CheckedFile>& files, ContentFaults& faults) {
    for (const CheckedFile& file : files) checkFieldsOf(file.json, file.content.file, faults);
}

}  // namespace engine
