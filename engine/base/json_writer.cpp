/*
 * Turns described records and free JSON values into text. A writer appends to a single string
 * while it walks down the value, and brackets and commas come from one shared routine that calls
 * back for each item. Described data goes by its type's kind and stays compact, while the readable
 * form writes blanks after commas and colons and breaks long lines. Each public function uses a
 * new writer, whose text is moved out at the end.
 */
#include "engine/base/json.h"

#include <charconv>

namespace engine {

namespace {

class Writer {
public:
    explicit Writer(bool spaced = false) : m_spaced(spaced) {}

    // Calls itself for elements and goes through `record` for members, so the nesting of the data
    // is the depth of the calls. `in` must point to an object of just the described type, as the
    // casts check nothing; an enumeration is read as 32 bits.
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
            // Holds one element or nothing; the count tells which, and element 0 is touched only
            // when it is there.
            case Kind::Nested:
                if (type.count(in))
                    value(*type.element, type.at(source, 0));
                else
                    m_out += "null";
                break;
            // What is referred to is not followed, so the member appears in the text but carries
            // no content.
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
            // A member's name has nothing to escape.
            m_out += '"';
            m_out += field.name;
            m_out += '"';
            m_out += ':';
            value(*field.type, field.in(in));
        });
    }

    // Tries one line first, and breaks it when it gets too long.
    void lines(const JsonValue& value, size_t indent = 0) {
        constexpr size_t width = 110;
        const size_t start = m_out.size();
        // Without a line break so far, `rfind` gives npos, and adding 1 wraps it to 0, the start
        // of the text.
        const size_t lineStart = m_out.rfind('\n') + 1;
        any(value);
        // A list of plain values is never broken, however long it gets; only objects and lists
        // with a list or object inside are.
        const bool holdsMore = value.isObject() || std::ranges::any_of(value.items(), [](const JsonValue& item) {
                                   return item.isArray() || item.isObject();
                               });
        // The length counts bytes from the start of the line, with indentation and key: 110 still
        // fits, 111 does not.
        if (m_out.size() - lineStart <= width || !holdsMore) return;

        // Takes back the attempt on one line but keeps what stood before it, such as the key.
        m_out.resize(start);
        const std::string nextLine = "\n" + std::string(indent + 4, ' ');
        // Only one of the two sizes can be above zero, because the value is either an object or a
        // list.
        sequence(value.isObject() ? "{}" : "[]", std::max(value.members().size(), value.items().size()), [&](size_t i) {
            // `sequence` has just put a comma and a blank; without this the blank would be left at
            // the end of the line.
            if (m_out.ends_with(' ')) m_out.pop_back();
            m_out += nextLine;
            if (value.isObject()) key(value.members()[i].key);
            lines(value.isObject() ? value.members()[i].value : value[i], indent + 4);
        });
        // The closing bracket is already written, so the line break goes in before that last
        // character, with the indentation of the opening line.
        m_out.insert(m_out.size() - 1, "\n" + std::string(indent, ' '));
    }

    // Leaves the writer without its text, so call it last.
    std::string result() { return std::move(m_out); }

private:
    void key(std::string_view name) {
        text(name);
        m_out += m_spaced ? ": " : ":";
    }

    // The separator goes before every item but the first, so none trails at the end; `item` writes
    // the item itself, with its key if it has one.
    template <class Item>
    void sequence(const char* brackets, size_t count, const Item& item) {
        m_out += brackets[0];
        for (size_t i = 0; i < count; ++i) {
            if (i > 0) m_out += ',';
            if (i > 0 && m_spaced) m_out += ' ';
            item(i);
        }
        m_out += brackets[1];
    }

    // Writes the fewest digits that read back to the same T, so a float 0.1 becomes 0.1 and not
    // the longer digits of its double.
    template <class T>
    void number(T value) {
        char digits[32];
        std::to_chars_result written;
        if constexpr (std::is_floating_point_v<T>) {
            // JSON has no infinity or NaN, so they become 0.
            if (!std::isfinite(value)) value = 0;
            const T size = std::abs(value);
            // Plain digits are kept to sizes that fit the buffer: 0.5 stays 0.5, but 1e20 becomes
            // 1e+20. Written out in full, 1e300 would need 301 digits.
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
            // The order of the tests matters here: `isNumber` also holds for whole numbers, which
            // would lose digits beyond 2^53 if they went through double.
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

}  // namespace engine
