/*
 * Keeps localized rows and hands out their Korean or Japanese text by key. Rows are appended to a
 * deque that never drops any, and the map points each key at the row that counts now, so a
 * reference handed out earlier outlives a replacement.
 */
#include "game/tables/texts.h"

#include <unordered_set>

#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "engine/device/device.h"

namespace zorvane {

void Texts::addTable(std::string_view name, std::string_view json) {
    std::string why;
    const auto rows = engine::rowsFromJson<JLocalizeData>(json, &why);
    if (!rows) return engine::logError("Table " + std::string(name) + " cannot be read: " + why);

    // Repeats are judged within one table only: there the first row wins, while a row from a later
    // table may replace it.
    std::unordered_set<std::string_view> seen;
    for (const JLocalizeData& row : *rows) {
        if (row.Id.empty() || engine::parseNumber<int>(row.Id)) continue;
        if (seen.insert(row.Id).second)
            SetLanguage(row);
        else
            engine::logError("Table " + std::string(name) + " repeats the key " + row.Id + "; its first row counts");
    }
}

void Texts::SetLanguage(const JLocalizeData& row) {
    const auto known = DicLanguage.find(row.Id);
    if (known == DicLanguage.end()) {
        const JLocalizeData& text = m_texts.emplace_back(row);
        DicLanguage.emplace(text.Id, &text);
    } else if (known->second->KOR != row.KOR || known->second->JPN != row.JPN) {
        // The entry's key still views the Id of the first row stored for it, so that row must stay
        // in the deque.
        known->second = &m_texts.emplace_back(row);
    }
}

const std::string& Texts::find(std::string_view key) const {
    static const std::string none;
    const auto found = DicLanguage.find(key);
    if (found == DicLanguage.end()) return none;
    const bool japanese = engine::device().profile.language == engine::Language::Japanese;
    return japanese ? found->second->JPN : found->second->KOR;
}

}  // namespace zorvane
