/*
 * Splits a stored text at its commas in two ways, one that honours quotes and one that keeps all
 * characters between the commas.
 */
#include "game/app/csv_parser.h"

#include <istream>
#include <iterator>
#include <utility>

namespace zorvane {

CsvParser::CsvParser(std::string text) : _strParser(std::move(text)) {
    constexpr std::string_view byteOrderMark = "\xEF\xBB\xBF";
    if (_strParser.starts_with(byteOrderMark)) _strParser.erase(0, byteOrderMark.size());
}
CsvParser::CsvParser(std::istream& stream)
    : CsvParser(std::string(std::istreambuf_iterator<char>(stream), std::istreambuf_iterator<char>())) {}

std::vector<std::string> CsvParser::fields() const {
    std::vector<std::string> found;
    std::string field;
    bool inQuotes = false;
    for (const char c : _strParser) {
        // Either quote mark flips the state and is itself dropped: "a,b",c gives a,b and c. Line
        // breaks vanish too, so the whole text reads as one record.
        if (c == '"' || c == '\'')
            inQuotes = !inQuotes;
        else if (c == ',' && !inQuotes)
            found.push_back(std::exchange(field, {}));
        else if (c != '\n' && c != '\r')
            field += c;
    }
    // The last field is kept only if it isn't empty: a,,b, gives a, an empty field and b.
    if (!field.empty()) found.push_back(field);
    return found;
}

std::vector<std::string> CsvParser::GetStringParser() const {
    std::vector<std::string> found;
    std::string field;
    for (size_t i = _strParser.starts_with(',') ? 1 : 0; i < _strParser.size(); ++i) {
        if (_strParser[i] == ',')
            found.push_back(std::exchange(field, {}));
        else
            field += _strParser[i];
    }
    if (!field.empty()) found.push_back(field);
    return found;
}

}  // namespace zorvane
