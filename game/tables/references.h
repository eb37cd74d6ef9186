#pragma once

#include <span>
#include <string>
#include <string_view>

#include "engine/base/json.h"

namespace zorvane {

// What a field of the design tables names. The first entry that fits a field tells which others do: those with the
// same `field`.
struct Reference {
    std::string_view field;  // the end of its name, numbers aside; with `in`, its whole name
    // A table, "*" standing for the rest of its name; a folder of the content, such as "art/", for its files; a list or
    // a layout, for the names in it; or "" for nothing.
    std::string_view to;
    std::string_view column = {};  // of the table; without one, its key
    std::string_view in = {};      // the tables for which this holds
    // It holds where this field of the row has one of these values, with blanks between them.
    std::string_view when = {}, is = {};
    std::string_view form = "{0}";  // the name that the game builds from the value
};
std::span<const Reference> references();

// What a value names; "" for what stands for nothing: 0 and below, an empty text and "None".
std::string referenceIn(const engine::JsonValue& value);

// An id that means something else for each ProductType beside it.
struct ProductReference {
    std::string_view type, id;
};
std::span<const ProductReference> productReferences();

}  // namespace zorvane
