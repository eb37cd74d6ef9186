#include "engine/base/json.h"

#include <bit>
#include <charconv>

namespace engine {

namespace {

constexpr int maxDepth = 256;
constexpr std::string_view replacement = "\xEF\xBF\xBD";  // stands for what is no character

// Eight characters at once; the first one is the lowest byte.
uint64_t eightAt(const char* text) {
    static_assert(std::endian::native == std::endian::little);
    uint64_t chunk;
    std::memcpy(&chunk, text, sizeof chunk);
    return chunk;
}

constexpr uint64_t everyByte(uint8_t value) { return value * 0x0101010101010101u; }
constexpr uint64_t topBits = everyByte(0x80);

int firstMarked(uint64_t marks) { return std::countr_zero(marks) / 8; }

int leadingDigits(uint64_t chunk) {
    const uint64_t values = chunk ^ everyByte('0');
    return firstMarked(((values + everyByte(0x76)) | values) & topBits);
}

// The number that the first `count` characters write, 1 to 8 digits.
uint64_t digitsValue(uint64_t chunk, int count) {
    chunk = (chunk ^ everyByte('0')) << (64 - 8 * count);
    chunk = (chunk * (1 + (10 << 8))) >> 8 & 0x00FF00FF00FF00FF;
    chunk = (chunk * (1 + (100 << 16))) >> 16 & 0x0000FFFF0000FFFF;
    return (chunk * (1 + (uint64_t{10000} << 32))) >> 32;
}

// Characters before the first quote, backslash, control character or byte beyond ASCII.
int leadingPlain(uint64_t chunk) {
    const uint64_t quotes = (chunk ^ everyByte('"')) - everyByte(1);
    const uint64_t slashes = (chunk ^ everyByte('\\')) - everyByte(1);
    const uint64_t controls = chunk - everyByte(' ');
    return firstMarked((quotes | slashes | controls | chunk) & topBits);
}

bool isPlain(char c) { return c >= ' ' && static_cast<uint8_t>(c) < 0x80 && c != '"' && c != '\\'; }
bool isDigit(char c) { return c >= '0' && c <= '9'; }

// Length of the UTF-8 character that the text starts with, 0 if it is none.
size_t characterLength(std::string_view text) {
    const auto byte = [&](size_t i) { return i < text.size() ? static_cast<uint8_t>(text[i]) : 0; };
    const auto follows = [&](size_t i, uint8_t low = 0x80, uint8_t high = 0xBF) {
        return byte(i) >= low && byte(i) <= high;
    };
    const uint8_t lead = byte(0);
    if (lead < 0x80) return 1;
    if (lead >= 0xC2 && lead <= 0xDF) return follows(1) ? 2 : 0;
    if (lead >= 0xE0 && lead <= 0xEF)
        return follows(1, lead == 0xE0 ? 0xA0 : 0x80, lead == 0xED ? 0x9F : 0xBF) && follows(2) ? 3 : 0;
    if (lead >= 0xF0 && lead <= 0xF4)
        return follows(1, lead == 0xF0 ? 0x90 : 0x80, lead == 0xF4 ? 0x8F : 0xBF) && follows(2) && follows(3) ? 4 : 0;
    return 0;
}

void appendCharacter(std::string& text, uint32_t code) {
    const auto tail = [&](int shift) { text += static_cast<char>(0x80 | (code >> shift & 0x3F)); };
    if (code < 0x80) {
        text += static_cast<char>(code);
    } else if (code < 0x800) {
        text += static_cast<char>(0xC0 | code >> 6);
        tail(0);
    } else if (code < 0x10000) {
        text += static_cast<char>(0xE0 | code >> 12);
        tail(6);
        tail(0);
    } else {
        text += static_cast<char>(0xF0 | code >> 18);
        tail(12);
        tail(6);
        tail(0);
    }
}

// Reads in one pass, straight into the fields. Every function returns false once something is wrong.
class Reader {
public:
    Reader(std::string_view text, Keys keys)
        : m_begin(text.data()), m_at(m_begin), m_end(m_begin + text.size()), m_keys(keys) {
        if (text.starts_with("\xEF\xBB\xBF")) m_at += 3;
    }

    template <class Read>
    bool document(const Read& read) {
        if (next() == '\0' && m_at == m_end) return fail("the text is empty");
        if (!read()) return false;
        return (next() == '\0' && m_at == m_end) || fail("nothing more is expected");
    }

    bool notNull() { return next() != 'n' || fail("there is no value"); }

    bool value(const Type& type, void* out) {
        if (next() == 'n' && type.kind != Kind::Json) return word("null");
        switch (type.kind) {
            case Kind::Bool:
                return boolean(*static_cast<bool*>(out));
            case Kind::Int32:
                return number(*static_cast<int32_t*>(out));
            case Kind::Int64:
                return number(*static_cast<int64_t*>(out));
            case Kind::Float:
                return number(*static_cast<float*>(out));
            case Kind::Double:
                return number(*static_cast<double*>(out));
            case Kind::Text:
                return text(*static_cast<std::string*>(out));
            case Kind::Enum:
                return enumeration(type.enumeration(), *static_cast<int32_t*>(out));
            case Kind::Record:
                if (next() == '"' && type.record().fromText) return shorthand(type.record(), out);
                return record(type.record(), out);
            case Kind::List:
                return list(type, out);
            case Kind::Array:
                return array(type, out);
            case Kind::Nested:
                type.resize(out, 1);
                return value(*type.element, type.at(out, 0));
            case Kind::Reference:
                return skip();  // filled by whoever knows the objects
            case Kind::Json:
                return any(*static_cast<JsonValue*>(out));
        }
        return false;
    }

    bool record(const Class& type, void* out) {
        size_t expected = 0;
        return members([&](std::string_view key) {
            const Field* field = find(type, key, expected);
            if (!field) return skip();
            return value(*field->type, field->in(out)) || within("." + std::string(field->name));
        });
    }

    bool rows(const Type& type, void* out) {
        if (next() == '[') return list(type, out);
        bool found = false;
        return members([&](std::string_view key) {
                   if (key != "array") return skip();
                   found = true;
                   return value(type, out) || within("array");
               }) &&
               (found || fail("the member \"array\" is missing"));
    }

    std::string why() const;

private:
    bool fail(std::string_view reason) {
        m_reason = reason;
        return false;
    }
    // Adds a step to the path of what could not be read.
    bool within(const std::string& step) {
        m_path.insert(0, step);
        return false;
    }

    // The next character that is not blank; '\0' at the end.
    char next() {
        while (m_at != m_end && (*m_at == ' ' || *m_at == '\n' || *m_at == '\r' || *m_at == '\t')) ++m_at;
        return m_at == m_end ? '\0' : *m_at;
    }
    bool accept(char c) {
        if (next() != c) return false;
        ++m_at;
        return true;
    }
    std::string_view rest() const { return {m_at, m_end}; }

    bool word(std::string_view expected) {
        if (!rest().starts_with(expected)) return fail("a value is expected");
        m_at += expected.size();
        return true;
    }

    // What stands between two brackets, separated by commas.
    template <class Item>
    bool sequence(char opening, char closing, const Item& item) {
        if (!accept(opening)) return fail(opening == '{' ? "an object is expected" : "an array is expected");
        if (++m_depth > maxDepth) return fail("nested too deeply");
        if (next() != closing) {
            do {
                if (!item()) return false;
            } while (accept(','));
        }
        --m_depth;
        return accept(closing) || fail(closing == '}' ? "',' or '}' is expected" : "',' or ']' is expected");
    }
    template <class Member>
    bool members(const Member& member) {
        return sequence('{', '}', [&] {
            std::string_view key;
            return readKey(key) && member(key);
        });
    }

    bool readKey(std::string_view& key) {
        if (next() != '"') return fail("a key in quotes is expected");
        const char* const start = m_at + 1;
        const char* const end = plainEnd(start);
        if (end != m_end && *end == '"') {
            key = {start, end};
            m_at = end + 1;
        } else {
            if (!text(m_key)) return false;
            key = m_key;
        }
        return accept(':') || fail("':' is expected");
    }

    // Keys mostly come in the order declared, so the search starts behind the field found last.
    const Field* find(const Class& type, std::string_view key, size_t& expected) const {
        const auto fields = type.allFields;
        for (size_t tried = 0; tried < fields.size(); ++tried) {
            const size_t i = expected + tried < fields.size() ? expected + tried : expected + tried - fields.size();
            if (fields[i]->name != key) continue;
            expected = i + 1;
            return fields[i];
        }
        return m_keys == Keys::IgnoreCase ? type.fieldIgnoringCase(key) : nullptr;
    }

    struct Digits {
        uint64_t value = 0;  // meaningless for more than 19 digits
        int count = 0;
    };
    Digits digits() {
        static constexpr uint64_t powers[] = {1, 10, 100, 1000, 10000, 100000, 1000000, 10000000, 100000000};
        const char* const start = m_at;
        uint64_t value = 0;
        while (m_end - m_at >= 8) {
            const uint64_t chunk = eightAt(m_at);
            const int count = leadingDigits(chunk);
            if (count > 0) value = value * powers[count] + digitsValue(chunk, count);
            m_at += count;
            if (count < 8) return {value, clampedCount(start)};
        }
        for (; m_at != m_end && isDigit(*m_at); ++m_at) value = value * 10 + (*m_at - '0');
        return {value, clampedCount(start)};
    }
    int clampedCount(const char* start) const { return static_cast<int>(std::min<ptrdiff_t>(m_at - start, 1 << 20)); }

    bool atFraction() const { return m_at != m_end && (*m_at == '.' || *m_at == 'e' || *m_at == 'E'); }

    // The digits before the point, which all numbers have.
    bool wholePart(bool& negative, Digits& whole) {
        negative = accept('-');
        const char* const start = m_at;
        whole = digits();
        if (whole.count == 0) return fail("a number is expected");
        return *start != '0' || whole.count == 1 || fail("a number does not start with 0");
    }

    template <class T>
    requires std::is_integral_v<T>
    bool number(T& out) {
        bool negative;
        Digits whole;
        if (!wholePart(negative, whole)) return false;
        if (atFraction()) return fail("a whole number is expected");
        const uint64_t limit = uint64_t(std::numeric_limits<T>::max()) + negative;
        if (whole.count > 19 || whole.value > limit) return fail("the number is too large");
        out = static_cast<T>(negative ? 0 - whole.value : whole.value);
        return true;
    }

    template <class T>
    requires std::is_floating_point_v<T>
    bool number(T& out) {
        next();
        const char* const start = m_at;
        bool negative;
        Digits whole, fraction, power;
        bool powerNegative = false;
        if (!wholePart(negative, whole)) return false;
        if (m_at != m_end && *m_at == '.') {
            ++m_at;
            fraction = digits();
            if (fraction.count == 0) return fail("digits are expected after the point");
        }
        if (m_at != m_end && (*m_at == 'e' || *m_at == 'E')) {
            ++m_at;
            powerNegative = m_at != m_end && *m_at == '-';
            if (m_at != m_end && (*m_at == '-' || *m_at == '+')) ++m_at;
            power = digits();
            if (power.count == 0) return fail("digits are expected after the e");
        }

        // Exact as long as both the digits and the power of ten are: one division then rounds once.
        static constexpr T powers[] = {1e0, 1e1, 1e2, 1e3, 1e4, 1e5, 1e6, 1e7, 1e8, 1e9, 1e10};
        if (power.count == 0 && whole.count + fraction.count <= 19 && fraction.count <= 10) {
            const uint64_t all = whole.value * static_cast<uint64_t>(powers[fraction.count]) + fraction.value;
            if (all <= uint64_t{1} << std::numeric_limits<T>::digits) {
                out = static_cast<T>(all) / powers[fraction.count];
                if (negative) out = -out;
                return true;
            }
        }
        T exact = 0;
        if (std::from_chars(start, m_at, exact).ec == std::errc::result_out_of_range) {
            const int64_t shift = static_cast<int64_t>(std::min<uint64_t>(power.value, 1 << 30));
            const int64_t digitsBeforePoint = (whole.value == 0 ? 0 : whole.count) + (powerNegative ? -shift : shift);
            if (digitsBeforePoint > 0) return fail("the number is too large");
            exact = 0;
        }
        out = exact;
        return true;
    }

    bool boolean(bool& out) {
        const char c = next();
        if (c != 't' && c != 'f') return fail("true or false is expected");
        out = c == 't';
        return word(out ? "true" : "false");
    }

    bool enumeration(const EnumList& names, int32_t& out) {
        if (next() != '"') return number(out);
        std::string name;
        return text(name) && (names.parse(name, out) || fail("\"" + name + "\" is no member of " + names.name));
    }

    const char* plainEnd(const char* at) const {
        while (m_end - at >= 8) {
            const int plain = leadingPlain(eightAt(at));
            at += plain;
            if (plain < 8) return at;
        }
        while (at != m_end && isPlain(*at)) ++at;
        return at;
    }

    bool text(std::string& out) {
        if (!accept('"')) return fail("a text is expected");
        const char* const start = m_at;
        m_at = plainEnd(start);
        out.assign(start, m_at);
        while (true) {
            if (m_at == m_end || static_cast<uint8_t>(*m_at) < ' ') return fail("the text has no closing quote");
            if (*m_at == '"') break;
            if (*m_at == '\\') {
                if (!escape(out)) return false;
            } else if (const size_t length = characterLength(rest())) {
                out.append(m_at, length);
                m_at += length;
            } else {
                out += replacement;
                ++m_at;
            }
            const char* const end = plainEnd(m_at);
            out.append(m_at, end);
            m_at = end;
        }
        ++m_at;
        return true;
    }

    bool escape(std::string& out) {
        static constexpr std::string_view letters = "\"\\/bfnrt", meanings = "\"\\/\b\f\n\r\t";
        ++m_at;
        const char letter = m_at == m_end ? '\0' : *m_at;
        if (letter == 'u') {
            uint32_t code;
            if (!escapedUnit(code)) return false;
            const bool high = code >= 0xD800 && code < 0xDC00;
            if (high && rest().starts_with("\\u")) {
                const char* const second = m_at++;
                uint32_t low;
                if (!escapedUnit(low)) return false;
                if (low >= 0xDC00 && low < 0xE000)
                    code = 0x10000 + ((code - 0xD800) << 10) + (low - 0xDC00);
                else
                    m_at = second;
            }
            if (code >= 0xD800 && code < 0xE000)
                out += replacement;
            else
                appendCharacter(out, code);
            return true;
        }
        const size_t known = letter ? letters.find(letter) : letters.npos;
        if (known == letters.npos) return fail("unknown escape in a text");
        out += meanings[known];
        ++m_at;
        return true;
    }
    // Reads u and four hexadecimal digits.
    bool escapedUnit(uint32_t& code) {
        const std::string_view unit = rest().substr(0, 5);
        if (unit.size() < 5) return fail("the text has no closing quote");
        const char* const end = unit.data() + 5;
        const auto [stopped, error] = std::from_chars(unit.data() + 1, end, code, 16);
        if (error != std::errc() || stopped != end) return fail("four hexadecimal digits are expected");
        m_at = end;
        return true;
    }

    bool shorthand(const Class& type, void* out) {
        std::string written;
        return text(written) &&
               (type.fromText(written, out) || fail("\"" + written + "\" is no " + std::string(type.name)));
    }

    bool list(const Type& type, void* out) {
        type.resize(out, 0);
        switch (type.append ? type.element->kind : Kind::Record) {
            case Kind::Int32:
                return numbers<int32_t>(type, out);
            case Kind::Int64:
                return numbers<int64_t>(type, out);
            case Kind::Float:
                return numbers<float>(type, out);
            case Kind::Double:
                return numbers<double>(type, out);
            case Kind::Bool:
                return numbers<bool>(type, out);
            default:
                break;
        }
        size_t count = 0;
        return sequence('[', ']', [&] {
            type.resize(out, count + 1);
            return value(*type.element, type.at(out, count)) ? (++count, true) : within(step(count));
        });
    }

    template <class T>
    bool numbers(const Type& type, void* out) {
        std::array<T, 256> batch;
        size_t done = 0, count = 0;
        const bool ok = sequence('[', ']', [&] {
            if (count == batch.size()) {
                type.append(out, batch.data(), count);
                done += std::exchange(count, 0);
            }
            batch[count] = {};
            return value(*type.element, &batch[count]) ? (++count, true) : within(step(done + count));
        });
        type.append(out, batch.data(), count);
        return ok;
    }

    // Elements beyond the array's end are passed over, like unknown keys.
    bool array(const Type& type, void* out) {
        const size_t size = type.count(out);
        size_t count = 0;
        return sequence('[', ']', [&] {
            if (count == size) return skip();
            return value(*type.element, type.at(out, count)) ? (++count, true) : within(step(count));
        });
    }

    static std::string step(size_t index) { return "[" + std::to_string(index) + "]"; }

    bool any(JsonValue& out) {
        const char c = next();
        const int line = currentLine();
        if (!anyOf(c, out)) return false;
        out.line = line;
        return true;
    }
    bool anyOf(char c, JsonValue& out) {
        switch (c) {
            case '{': {
                JsonValue::Object object;
                if (!members([&](std::string_view key) {
                        object.push_back({std::string(key), {}});
                        return any(object.back().value) || within("." + object.back().key);
                    }))
                    return false;
                out = std::move(object);
                return true;
            }
            case '[': {
                JsonValue::Array items;
                if (!sequence('[', ']', [&] { return any(items.emplace_back()) || within(step(items.size() - 1)); }))
                    return false;
                out = std::move(items);
                return true;
            }
            case '"': {
                std::string value;
                if (!text(value)) return false;
                out = std::move(value);
                return true;
            }
            case 't':
            case 'f': {
                bool value;
                if (!boolean(value)) return false;
                out = value;
                return true;
            }
            case 'n':
                out = {};
                return word("null");
            default:
                return anyNumber(out);
        }
    }
    bool anyNumber(JsonValue& out) {
        const char* const start = m_at;
        int64_t whole;
        if (number(whole)) {
            out = whole;
            return true;
        }
        m_at = start;
        double value;
        if (!number(value)) return false;
        out = value;
        return true;
    }

    bool skip() {
        switch (next()) {
            case '{':
                return members([&](std::string_view) { return skip(); });
            case '[':
                return sequence('[', ']', [&] { return skip(); });
            case '"':
                return text(m_skipped);
            case 't':
                return word("true");
            case 'f':
                return word("false");
            case 'n':
                return word("null");
            default:
                double value;
                return number(value);
        }
    }

    int currentLine() {
        m_line += static_cast<int>(std::count(m_counted, m_at, '\n'));
        m_counted = m_at;
        return m_line;
    }

    const char* m_begin;
    const char* m_at;
    const char* m_end;
    Keys m_keys;
    int m_depth = 0;
    std::string m_key, m_skipped;
    const char* m_counted = m_begin;  // how far lines are counted
    int m_line = 1;
    std::string m_reason, m_path;
};

std::string Reader::why() const {
    const std::string_view before(m_begin, m_at);
    const size_t lineStart = before.rfind('\n') + 1;
    const auto startsCharacter = [](char c) { return (c & 0xC0) != 0x80; };
    std::string why = "line " + std::to_string(1 + std::ranges::count(before, '\n')) + ", column " +
                      std::to_string(1 + std::ranges::count_if(before.substr(lineStart), startsCharacter));
    if (!m_path.empty()) why += ", in " + m_path.substr(m_path.starts_with('.'));
    return why + ": " + m_reason;
}

template <class Read>
bool readDocument(std::string_view text, Keys keys, std::string* why, const Read& read) {
    Reader reader(text, keys);
    if (reader.document([&] { return read(reader); })) return true;
    if (why) *why = reader.why();
    return false;
}

class Writer {
public:
    explicit Writer(bool spaced = false) : m_spaced(spaced) {}

    void value(const Type& type, const void* in) {
        void* const source = const_cast<void*>(in);  // `at` serves readers and writers
        switch (type.kind) {
            case Kind::Bool:
                m_out += *static_cast<const bool*>(in) ? "true" : "false";
                break;
            case Kind::Int32:
            case Kind::Enum:
                number(*static_cast<const int32_t*>(in));
                break;
            case Kind::Int64:
                number(*static_cast<const int64_t*>(in));
                break;
            case Kind::Float:
                number(*static_cast<const float*>(in));
                break;
            case Kind::Double:
                number(*static_cast<const double*>(in));
                break;
            case Kind::Text:
                text(*static_cast<const std::string*>(in));
                break;
            case Kind::Record:
                record(type.record(), in);
                break;
            case Kind::List:
            case Kind::Array:
                sequence("[]", type.count(in), [&](size_t i) { value(*type.element, type.at(source, i)); });
                break;
            case Kind::Nested:
                if (type.count(in))
                    value(*type.element, type.at(source, 0));
                else
                    m_out += "null";
                break;
            case Kind::Reference:
                m_out += "null";
                break;
            case Kind::Json:
                any(*static_cast<const JsonValue*>(in));
                break;
        }
    }

    void record(const Class& type, const void* in) {
        sequence("{}", type.allFields.size(), [&](size_t i) {
            const Field& field = *type.allFields[i];
            key(field.name);
            value(*field.type, field.in(in));
        });
    }

    // Tries one line first, and breaks it when it gets too long.
    void lines(const JsonValue& value, size_t indent = 0) {
        constexpr size_t width = 110;
        const size_t start = m_out.size();
        const size_t lineStart = m_out.rfind('\n') + 1;
        any(value);
        const bool holdsMore = value.isObject() || std::ranges::any_of(value.items(), [](const JsonValue& item) {
                                   return item.isArray() || item.isObject();
                               });
        if (m_out.size() - lineStart <= width || !holdsMore) return;

        m_out.resize(start);
        const std::string nextLine = "\n" + std::string(indent + 4, ' ');
        sequence(value.isObject() ? "{}" : "[]", std::max(value.members().size(), value.items().size()), [&](size_t i) {
            if (m_out.ends_with(' ')) m_out.pop_back();
            m_out += nextLine;
            if (value.isObject()) key(value.members()[i].key);
            lines(value.isObject() ? value.members()[i].value : value[i], indent + 4);
        });
        m_out.insert(m_out.size() - 1, "\n" + std::string(indent, ' '));
    }

    std::string result() { return std::move(m_out); }

private:
    void key(std::string_view name) {
        text(name);
        m_out += m_spaced ? ": " : ":";
    }

    template <class Item>
    void sequence(const char* brackets, size_t count, const Item& item) {
        m_out += brackets[0];
        for (size_t i = 0; i < count; ++i) {
            if (i > 0) m_out += m_spaced ? ", " : ",";
            item(i);
        }
        m_out += brackets[1];
    }

    template <class T>
    void number(T value) {
        char digits[32];
        std::to_chars_result written;
        if constexpr (std::is_floating_point_v<T>) {
            if (!std::isfinite(value)) value = 0;
            const T size = std::abs(value);
            const bool plain = size == 0 || (size >= T(1e-5) && size < T(1e15));
            written = std::to_chars(digits, std::end(digits), value,
                                    plain ? std::chars_format::fixed : std::chars_format::scientific);
        } else {
            written = std::to_chars(digits, std::end(digits), value);
        }
        m_out.append(digits, written.ptr);
    }

    void text(std::string_view text) {
        m_out += '"';
        for (const char c : text) {
            switch (c) {
                case '"':
                    m_out += "\\\"";
                    break;
                case '\\':
                    m_out += "\\\\";
                    break;
                case '\n':
                    m_out += "\\n";
                    break;
                case '\r':
                    m_out += "\\r";
                    break;
                case '\t':
                    m_out += "\\t";
                    break;
                default:
                    if (static_cast<uint8_t>(c) < ' ') {
                        m_out += c < 16 ? "\\u000" : "\\u001";
                        m_out += "0123456789abcdef"[c & 15];
                    } else {
                        m_out += c;
                    }
            }
        }
        m_out += '"';
    }

    void any(const JsonValue& value) {
        if (value.isNull()) {
            m_out += "null";
        } else if (value.isBool()) {
            m_out += value.toBool() ? "true" : "false";
        } else if (value.isWhole()) {
            number(value.toWhole());
        } else if (value.isNumber()) {
            number(value.toNumber());
        } else if (value.isText()) {
            text(value.toText());
        } else if (value.isArray()) {
            sequence("[]", value.items().size(), [&](size_t i) { any(value.items()[i]); });
        } else {
            sequence("{}", value.members().size(), [&](size_t i) {
                key(value.members()[i].key);
                any(value.members()[i].value);
            });
        }
    }

    const bool m_spaced;
    std::string m_out;
};

}  // namespace

bool readJson(std::string_view text, const Type& type, void* value, Keys keys, std::string* why) {
    return readDocument(text, keys, why, [&](Reader& reader) {
        return (type.kind == Kind::Json || reader.notNull()) && reader.value(type, value);
    });
}

bool readJson(std::string_view text, const Class& type, void* record, Keys keys, std::string* why) {
    return readDocument(text, keys, why, [&](Reader& reader) { return reader.record(type, record); });
}

bool readRows(std::string_view text, const Type& list, void* rows, std::string* why) {
    return readDocument(text, Keys::Exact, why, [&](Reader& reader) { return reader.rows(list, rows); });
}

std::string writeJson(const Type& type, const void* value) {
    Writer writer;
    writer.value(type, value);
    return writer.result();
}

std::string writeJson(const Class& type, const void* record) {
    Writer writer;
    writer.record(type, record);
    return writer.result();
}

std::string readableJson(const JsonValue& value) {
    Writer writer(true);
    writer.lines(value);
    return writer.result() + "\n";
}

bool JsonValue::toBool(bool otherwise) const {
    const bool* value = std::get_if<bool>(&m_value);
    return value ? *value : otherwise;
}

int64_t JsonValue::toWhole(int64_t otherwise) const {
    if (const int64_t* value = std::get_if<int64_t>(&m_value)) return *value;
    const double* value = std::get_if<double>(&m_value);
    return value && std::abs(*value) < 0x1p63 ? static_cast<int64_t>(*value) : otherwise;
}

double JsonValue::toNumber(double otherwise) const {
    if (const int64_t* value = std::get_if<int64_t>(&m_value)) return static_cast<double>(*value);
    const double* value = std::get_if<double>(&m_value);
    return value ? *value : otherwise;
}

const std::string& JsonValue::toText() const {
    static const std::string none;
    const std::string* value = std::get_if<std::string>(&m_value);
    return value ? *value : none;
}

const JsonValue::Array& JsonValue::items() const {
    static const Array none;
    const Array* value = std::get_if<Array>(&m_value);
    return value ? *value : none;
}

const JsonValue::Object& JsonValue::members() const {
    static const Object none;
    const Object* value = std::get_if<Object>(&m_value);
    return value ? *value : none;
}

const JsonValue& JsonValue::operator[](std::string_view key) const {
    static const JsonValue none;
    const auto found = std::ranges::find(members(), key, &Member::key);
    return found == members().end() ? none : found->value;
}

const JsonValue& JsonValue::operator[](size_t index) const {
    static const JsonValue none;
    return index < items().size() ? items()[index] : none;
}

void JsonValue::set(std::string_view key, JsonValue value) {
    if (!isObject()) m_value = Object();
    Object& object = std::get<Object>(m_value);
    const auto found = std::ranges::find(object, key, &Member::key);
    if (found == object.end())
        object.push_back({std::string(key), std::move(value)});
    else
        found->value = std::move(value);
}

void JsonValue::add(JsonValue item) {
    if (!isArray()) m_value = Array();
    std::get<Array>(m_value).push_back(std::move(item));
}

}  // namespace engine
