#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/fields.h"

namespace engine {

enum class Keys { Exact, IgnoreCase };  // IgnoreCase: exact first, then without regard to case

// Reads an object into a record. Unknown keys are passed over, missing ones keep the creation value. False for
// empty text, `null`, malformed text or a value of the wrong type; `why` then tells the place and the reason.
bool readJson(std::string_view text, const Class& type, void* record, Keys keys = Keys::Exact,
              std::string* why = nullptr);

// Members of the bases included, in the order declared, without spaces; enumerations as numbers.
std::string writeJson(const Class& type, const void* record);

template <class T>
std::optional<T> fromJson(std::string_view text, Keys keys = Keys::Exact, std::string* why = nullptr) {
    std::optional<T> record(std::in_place);
    if (!readJson(text, classOf<T>(), &*record, keys, why)) record.reset();
    return record;
}

template <class T>
std::string toJson(const T& record) {
    return writeJson(classOf<T>(), &record);
}

}  // namespace engine
