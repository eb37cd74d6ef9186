#pragma once

#include <deque>
#include <string>
#include <string_view>
#include <unordered_map>

#include "game/tables/localize_records.h"

namespace zorvane {

// The texts of the game by their keys, which all text tables share: a later table replaces the texts of an earlier one.
class Texts {
public:
    // A malformed table is reported and changes nothing.
    void addTable(std::string_view name, std::string_view json);

    // In the language of the device; "" for an unknown key. A text found stays valid for good, also when it is
    // replaced.
    const std::string& find(std::string_view key) const;

private:
    void SetLanguage(const JLocalizeData& row);

    std::deque<JLocalizeData> m_texts;
    std::unordered_map<std::string_view, const JLocalizeData*> DicLanguage;
};

}  // namespace zorvane
