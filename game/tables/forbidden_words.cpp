/*
 * Finds or masks the words of the string filter table inside a text. Both functions search a
 * lower-case copy, and each call builds the word list anew from the table.
 */
#include "game/tables/forbidden_words.h"

#include <algorithm>

#include "engine/base/text.h"
#include "game/tables/settings_records.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane::ZorvaneUtil {

namespace {

std::vector<std::string> forbiddenWords() {
    std::vector<std::string> words;
    // An empty word would match every text, and its empty mask would keep the masking loop from
    // advancing.
    for (const Row<JStringFilterData>& row : tables().GetTableData<TABLEDATA::JStringFilter>())
        if (!row->Texts.empty()) words.push_back(engine::lowerCase(row->Texts));
    return words;
}

}  // namespace

bool TextFilterCheck(std::string_view text) {
    const std::string lower = engine::lowerCase(text);
    return std::ranges::any_of(forbiddenWords(),
                               [&](const std::string& word) { return lower.find(word) != lower.npos; });
}

std::string TextFilterChange(std::string text) {
    std::string lower = engine::lowerCase(text);
    for (const std::string& word : forbiddenWords()) {
        const std::string mask(engine::characterCount(word), '*');
        for (size_t at = 0; (at = lower.find(word, at)) != lower.npos; at += mask.size()) {
            // Both strings get the same replacement, so that positions found later in the
            // lower-case copy still fit the text.
            text.replace(at, word.size(), mask);
            lower.replace(at, word.size(), mask);
        }
    }
    return text;
}

}  // namespace zorvane::ZorvaneUtil
