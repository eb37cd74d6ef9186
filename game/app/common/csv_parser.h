#pragma once

#include <iosfwd>
#include <string>
#include <string_view>
#include <vector>

namespace zorvane {

enum class TokenType { Comma, Quote, Value };

struct Token {
    TokenType Type;
    std::string Value;
};

// Cuts a text into commas, quotes and what lies between them, without its line breaks.
std::vector<Token> StreamTokenizer(std::string_view text);

// Reads comma-separated text as one row of fields. Line breaks join the lines; single and double quotes keep commas.
class CsvParser {
public:
    explicit CsvParser(std::string text);
    explicit CsvParser(std::istream& stream);

    std::vector<std::string> fields() const;
    // The same without any meaning of quotes and line breaks; a comma in front is skipped.
    std::vector<std::string> GetStringParser() const;

private:
    std::string _strParser;
};

}  // namespace zorvane
