/*
 * Turns comma-separated text into one flat list of fields. The stream constructor brings the bytes
 * to UTF-8 and passes them to the text constructor, which strips the byte order mark, so both
 * readers start from bare text. One reader works on the tokens of StreamTokenizer and minds
 * quotes; the other scans the characters itself and knows commas alone.
 */
#include "game/app/common/csv_parser.h"

#include <iconv.h>

#include <istream>
#include <iterator>
#include <utility>

namespace zorvane {

namespace {

// As UTF-8, also where it begins with the mark of UTF-16.
std::string readText(std::istream& stream) {
    std::string bytes(std::istreambuf_iterator<char>(stream), {});
    if (!bytes.starts_with("\xFF\xFE") && !bytes.starts_with("\xFE\xFF")) return bytes;
    // Two UTF-16 bytes become at most three in UTF-8 and four stay four, so double the size is
    // always enough.
    std::string text(bytes.size() * 2, '\0');
    char *from = bytes.data(), *to = text.data();
    size_t left = bytes.size(), room = text.size();
    // Plain UTF-16 lets iconv take the byte order from the mark in front; IGNORE passes over what
    // cannot be converted.
    const iconv_t reader = iconv_open("UTF-8//IGNORE", "UTF-16");
    iconv(reader, &from, &left, &to, &room);
    iconv_close(reader);
    text.resize(text.size() - room);
    return text;
}

}  // namespace

std::vector<Token> StreamTokenizer(std::string_view text) {
    std::vector<Token> tokens;
    for (const char c : text) {
        if (c == '\n' || c == '\r') continue;
        const TokenType type = c == ','                ? TokenType::Comma
                               : c == '"' || c == '\'' ? TokenType::Quote
                                                       : TokenType::Value;
        if (type != TokenType::Value || tokens.empty() || tokens.back().Type != type) tokens.push_back({type, {}});
        tokens.back().Value += c;
    }
    return tokens;
}

CsvParser::CsvParser(std::string text) : _strParser(std::move(text)) {
    constexpr std::string_view byteOrderMark = "\xEF\xBB\xBF";
    if (_strParser.starts_with(byteOrderMark)) _strParser.erase(0, byteOrderMark.size());
}
CsvParser::CsvParser(std::istream& stream) : CsvParser(readText(stream)) {}

std::vector<std::string> CsvParser::fields() const {
    std::vector<std::string> found;
    std::string field;
    bool inQuotes = false;
    for (const Token& token : StreamTokenizer(_strParser)) {
        // Quotes only switch the state and are not kept: a,"b,c",d gives the fields a, then b,c
        // and then d.
        if (token.Type == TokenType::Quote)
            inQuotes = !inQuotes;
        else if (token.Type == TokenType::Comma && !inQuotes)
            found.push_back(std::exchange(field, {}));
        else
            field += token.Value;
    }
    // An empty last field is not added: a,,b gives three fields, but a,b, gives two.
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
