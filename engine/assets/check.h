#pragma once

#include <string>
#include <vector>

#include "engine/assets/content.h"
#include "engine/base/json.h"

namespace engine {

struct ContentFault {
    std::string file, place, reason;  // the place may be empty
};

struct CheckedFile {
    ContentFile content;
    JsonValue json;  // null when the file is no JSON
};

using ContentFaults = std::vector<ContentFault>;
using ContentCheck = void (*)(const std::vector<CheckedFile>& files, ContentFaults& faults);

// Reads the content folder, each file once, and hands it to the checks. JSON that cannot be read is told alone.
ContentFaults checkContent(const std::string& folder, const std::vector<ContentCheck>& checks);

// Templates are asked for by the last part of their path.
void checkTemplateNames(const std::vector<CheckedFile>& files, ContentFaults& faults);

// A field that stands twice in one object has two values, and one of them is lost.
void checkFieldsOnce(const std::vector<CheckedFile>& files, ContentFaults& faults);

}  // namespace engine
