/*
 * Reads JSON text in one pass into memory that a Type or Class describes, or into a JsonValue
 * tree. The entry points go through readDocument, which makes a Reader and lets it run over one
 * document. Reader::value chooses by kind and recurses through sequence, which handles brackets,
 * commas and depth for objects and arrays alike. The functions share the cursor m_at: each takes
 * what it reads and leaves the cursor behind it. On an error fail keeps the reason, the callers
 * add their steps to the path while they return, and why joins both with the position. What was
 * read before the error stays in the target.
 */
#include "engine/base/json.h"

#include <bit>
#include <charconv>

#include "engine/base/text.h"

namespace engine {

namespace {

// Bounds the recursion, so that deeply nested text fails with a reason before it uses up the
// stack.
constexpr int maxDepth = 256;
constexpr size_t batchSize = 256;  // numbers read before they are put into their list

// Eight characters at once; the first one is the lowest byte.
uint64_t eightAt(const char* text) {
    // Eight bytes must be readable at `text`, at any alignment. The functions below count
    // characters from the low end, which holds only for this byte order.
    static_assert(std::endian::native == std::endian::little);
    uint64_t chunk;
    std::memcpy(&chunk, text, sizeof chunk);
    return chunk;
}

constexpr uint64_t everyByte(uint8_t value) { return value * 0x0101010101010101u; }
constexpr uint64_t topBits = everyByte(0x80);

// The index of the lowest marked byte, or 8 when nothing is marked, as countr_zero of 0 is 64.
int firstMarked(uint64_t marks) { return std::countr_zero(marks) / 8; }

// Marks the top bit of each byte that is no digit.
uint64_t nonDigits(uint64_t chunk) {
    // The xor turns '0' to '9' into 0 to 9. Adding 0x76 to the low seven bits reaches the top bit
    // from 10 on, as 9 + 118 is 127, and cannot carry into the next byte. Bytes that had their top
    // bit set are caught by the `| values`.
    const uint64_t values = chunk ^ everyByte('0');
    return (((values & ~topBits) + everyByte(0x76)) | values) & topBits;
}

// One bit for each of 64 characters, set where it is no digit.
uint64_t nonDigitsOf64(const char* text) {
    uint64_t bits = 0;
    // The shift leaves one bit at the bottom of each byte; the product moves the bit of byte k to
    // bit 56 + k, so the top byte holds all eight in order.
    for (int i = 0; i < 64; i += 8) bits |= ((nonDigits(eightAt(text + i)) >> 7) * 0x0102040810204080 >> 56) << i;
    return bits;
}

// The number written by 1 to 8 digits, which stand in the highest bytes.
uint64_t digitsValue(uint64_t chunk, int count) {
    // Clears the bytes below the digits, which then count as leading zeros. A count of 0 would
    // shift by 64, which is undefined.
    chunk = (chunk ^ everyByte('0')) & ~uint64_t{0} << (64 - 8 * count);
    // Joins neighbours, the earlier one weighing more: digits into pairs, pairs into fours, fours
    // into the whole. "00001234" becomes 0, 0, 12, 34, then 0, 1234, then 1234.
    chunk = (chunk * (1 + (10 << 8))) >> 8 & 0x00FF00FF00FF00FF;
    chunk = (chunk * (1 + (100 << 16))) >> 16 & 0x0000FFFF0000FFFF;
    return (chunk * (1 + (uint64_t{10000} << 32))) >> 32;
}

// Characters before the first quote, backslash, control character or byte beyond ASCII.
int leadingPlain(uint64_t chunk) {
    // A matching byte becomes 0, and subtracting 1 sets its top bit. The borrow may also mark
    // bytes above it wrongly, which does no harm because only the first mark is used.
    const uint64_t quotes = (chunk ^ everyByte('"')) - everyByte(1);
    const uint64_t slashes = (chunk ^ everyByte('\\')) - everyByte(1);
    // Characters below the blank wrap around and get their top bit set.
    const uint64_t controls = chunk - everyByte(' ');
    return firstMarked((quotes | slashes | controls | chunk) & topBits);
}

// It ends at ten to the tenth on purpose: 5 to the tenth is 9765625 and fits the 24 bits of a
// float, so every entry is exact there too. The next power would not be.
constexpr uint64_t powersOfTen[] = {1,       10,       100,       1000,       10000,      100000,
                                    1000000, 10000000, 100000000, 1000000000, 10000000000};

bool isAscii(char c) { return static_cast<uint8_t>(c) < 0x80; }
// Must agree with leadingPlain, since plainEnd uses both on the same text.
bool isPlain(char c) { return isAscii(c) && c >= ' ' && c != '"' && c != '\\'; }
bool isDigit(char c) { return c >= '0' && c <= '9'; }

// Reads in one pass, straight into the fields. Every function returns false once something is wrong.
class Reader {
public:
    // Keeps pointers into the text, which must outlive the reader.
    Reader(std::string_view text, Keys keys)
        : m_begin(text.data()), m_at(m_begin), m_end(m_begin + text.size()), m_keys(keys) {
        // Passes over a UTF-8 byte order mark.
        if (text.starts_with("\xEF\xBB\xBF")) m_at += 3;
    }

    template <class Read>
    bool document(const Read& read) {
        if (atEnd()) return fail("the text is empty");
        return read() && (atEnd() || fail("nothing more is expected"));
    }

    // Looks at the first letter only. Without this check a null for the whole document would count
    // as success and change nothing.
    bool notNull() { return next() != 'n' || fail("there is no value"); }

    // `out` must point to an object of the kind that `type` names, because the casts check
    // nothing.
    bool value(const Type& type, void* out) {
        // A null leaves the field with the value it had. Only a JsonValue takes the null itself.
        if (next() == 'n' && type.kind != Kind::Json) return word("null");
        switch (type.kind) {
            case Kind::Bool:
                return read(*static_cast<bool*>(out));
            case Kind::Int32:
                return read(*static_cast<int32_t*>(out));
            case Kind::Int64:
                return read(*static_cast<int64_t*>(out));
            case Kind::Float:
                return read(*static_cast<float*>(out));
            case Kind::Double:
                return read(*static_cast<double*>(out));
            case Kind::Text:
                return read(*static_cast<std::string*>(out));
            case Kind::Enum:
                return enumeration(type.enumeration(), *static_cast<int32_t*>(out));
            case Kind::Record:
                // A class with fromText may be written as one text instead of an object.
                if (next() == '"' && type.record().fromText) return shorthand(type.record(), out);
                return record(type.record(), out);
            case Kind::List:
                return list(type, out);
            case Kind::Array:
                return array(type, out);
            case Kind::Nested:
                // The inner value needs a place before it can be read. A null has returned above,
                // so it makes none.
                type.resize(out, 1);
                return value(*type.element, type.at(out, 0));
            case Kind::Reference:
                return skip();  // filled by whoever knows the objects
            case Kind::Json:
                return any(*static_cast<JsonValue*>(out));
        }
        return false;
    }

    // Fields that the text does not mention keep their values, unknown keys are passed over, and a
    // key that comes twice is read twice into the same field.
    bool record(const Class& type, void* out) {
        size_t expected = 0;
        return sequence('{', '}', [&] {
            // When the guess misses, the key is not consumed, so readKey can start on it again.
            const Field* field = readExpectedKey(type, expected);
            std::string_view key;
            if (!field && !readKey(key)) return false;
            if (!field) field = find(type, key, expected);
            if (!field) return skip();
            return value(*field->type, field->in(out)) || within("." + std::string(field->name));
        });
    }

    // Takes the list itself or an object that holds it in the member "array"; other members are
    // passed over.
    bool rows(const Type& type, void* out) {
        if (next() == '[') return list(type, out);
        bool found = false;
        const bool ok = members([&](std::string_view key) {
            if (key != "array") return skip();
            found = true;
            return value(type, out) || within("array");
        });
        return ok && (found || fail("the member \"array\" is missing"));
    }

    std::string why() const;

private:
    bool fail(std::string_view reason) {
        // Copied, because some reasons are built from temporary strings. The cursor stays where it
        // is, since why derives the line and column from it.
        m_reason = reason;
        return false;
    }
    // Adds a step to the path of what could not be read.
    bool within(const std::string& step) {
        // The innermost step is added first, so later ones go in front: "[3]" and then ".items"
        // give ".items[3]".
        m_path.insert(0, step);
        return false;
    }

    // The next character that is not blank; '\0' at the end.
    char next() {
        while (m_at != m_end && (*m_at == ' ' || *m_at == '\n' || *m_at == '\r' || *m_at == '\t')) ++m_at;
        return m_at == m_end ? '\0' : *m_at;
    }
    // Compares positions, because next also gives '\0' for such a character inside the text.
    bool atEnd() {
        next();
        return m_at == m_end;
    }
    bool accept(char c) {
        if (next() != c) return false;
        ++m_at;
        return true;
    }
    std::string_view rest() const { return {m_at, m_end}; }

    // Does not skip blanks, so callers use next first. Letters that follow, as in "nullx", are
    // refused by whatever is expected after the value.
    bool word(std::string_view expected) {
        if (!rest().starts_with(expected)) return fail("a value is expected");
        m_at += expected.size();
        return true;
    }

    // What stands between two brackets, separated by commas.
    template <class Item>
    bool sequence(char opening, char closing, const Item& item) {
        // `item` must read exactly one element.
        if (!accept(opening)) return fail(opening == '{' ? "an object is expected" : "an array is expected");
        // Lowered again only on success, as a failure here ends the whole reading.
        if (++m_depth > maxDepth) return fail("nested too deeply");
        // Empty brackets skip the loop. After a comma `item` must succeed, so "[1,]" fails.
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

    // The key is a view into the text or, when it holds escapes or characters beyond ASCII, into
    // m_key. Use or copy it before another key is read.
    bool readKey(std::string_view& key) {
        if (next() != '"') return fail("a key in quotes is expected");
        const char* const start = m_at + 1;
        const char* const end = plainEnd(start);
        if (end != m_end && *end == '"') {
            key = {start, end};
            m_at = end + 1;
        } else {
            // The cursor is still at the opening quote, so the text reader starts the key over.
            if (!read(m_key)) return false;
            key = m_key;
        }
        return accept(':') || fail("':' is expected");
    }

    // Keys mostly come in the order declared.
    const Field* readExpectedKey(const Class& type, size_t& expected) {
        // A null pointer only means that the quick way does not apply; the caller then takes the
        // full one, which also gives the reason for an error.
        if (expected == type.allFields.size() || next() != '"') return nullptr;
        const Field* const field = type.allFields[expected];
        const size_t length = field->name.size();
        const std::string_view key = rest().substr(1);
        // Quote and colon must follow the name directly. The size is checked first, so that both
        // can be looked at.
        if (key.size() < length + 2 || key[length] != '"' || key[length + 1] != ':' || !key.starts_with(field->name))
            return nullptr;
        // The name, its two quotes and the colon: "id": takes 2 + 3 characters.
        m_at += length + 3;
        ++expected;
        return field;
    }

    // Starts behind the field found last.
    const Field* find(const Class& type, std::string_view key, size_t& expected) const {
        const size_t count = type.allFields.size();
        // Goes around once: with 5 fields and 3 expected it tries 3, 4, 0, 1, 2. Ignoring case is
        // left for when no name matches exactly.
        for (size_t tried = 0, i = expected; tried < count; ++tried, ++i) {
            if (i == count) i = 0;
            if (type.allFields[i]->name != key) continue;
            expected = i + 1;
            return type.allFields[i];
        }
        return m_keys == Keys::IgnoreCase ? type.fieldIgnoringCase(key) : nullptr;
    }

    struct Digits {
        uint64_t value = 0;  // meaningless for more than 19 digits
        size_t count = 0;
    };
    // Takes eight characters at a time. Value and count are returned together, because callers
    // need the count to tell overflow, leading zeros and missing digits.
    Digits digits() {
        const char* const start = m_at;
        uint64_t value = 0;
        while (m_end - m_at >= 8) {
            const uint64_t chunk = eightAt(m_at);
            const int count = firstMarked(nonDigits(chunk));
            // The shift moves the digits to the highest bytes, where digitsValue wants them. For
            // "123," the count is 3, so the value so far is multiplied by 1000 and gains 123. A
            // count of 0 is left out because it would shift by 64.
            if (count > 0) value = value * powersOfTen[count] + digitsValue(chunk << (64 - 8 * count), count);
            m_at += count;
            if (count < 8) return {value, size_t(m_at - start)};
        }
        // Fewer than eight characters are left, so eightAt would read beyond the text.
        for (; m_at != m_end && isDigit(*m_at); ++m_at) value = value * 10 + (*m_at - '0');
        return {value, size_t(m_at - start)};
    }

    bool atFraction() const { return m_at != m_end && (*m_at == '.' || *m_at == 'e' || *m_at == 'E'); }

    // The digits before the point, which all numbers have.
    bool wholePart(bool& negative, Digits& whole) {
        // accept skips blanks before the sign, but digits skips none after it, so "- 5" is
        // refused.
        negative = accept('-');
        const char* const start = m_at;
        whole = digits();
        if (whole.count == 0) return fail("a number is expected");
        // Allows 0 and 0.5 but not 007.
        return *start != '0' || whole.count == 1 || fail("a number does not start with 0");
    }

    template <class T>
    requires std::is_integral_v<T>
    bool read(T& out) {
        bool negative;
        Digits whole;
        if (!wholePart(negative, whole)) return false;
        // Refuses 1.0 and 1e3 as well. anyOf relies on this to turn to a double.
        if (atFraction()) return fail("a whole number is expected");
        // The negative side reaches one further: 2147483647 and 2147483648 for an int32_t.
        const uint64_t limit = uint64_t(std::numeric_limits<T>::max()) + negative;
        // Nineteen digits always fit into 64 bits; with more the value may have wrapped, so the
        // count is checked first.
        if (whole.count > 19 || whole.value > limit) return fail("the number is too large");
        // Negated as unsigned, so that the smallest number does not overflow.
        out = static_cast<T>(negative ? 0 - whole.value : whole.value);
        return true;
    }

    template <class T>
    requires std::is_floating_point_v<T>
    bool read(T& out) {
        // Skips the blanks, so that `start` is at the sign or first digit, as from_chars needs it.
        // The form is checked by hand because from_chars also takes spellings such as "inf" that
        // JSON does not have.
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
        if (power.count == 0 && whole.count + fraction.count <= 19 && fraction.count < std::size(powersOfTen)) {
            // 12.75 has the whole part 12, the fraction 75 and the scale 100, which gives 1275 /
            // 100. Up to 19 digits together cannot overflow here.
            const uint64_t scale = powersOfTen[fraction.count];
            const uint64_t all = whole.value * scale + fraction.value;
            // Up to this bound, 2 to the 24th for float and to the 53rd for double, every whole
            // number is exact.
            if (all <= uint64_t{1} << std::numeric_limits<T>::digits) {
                out = static_cast<T>(all) / static_cast<T>(scale);
                if (negative) out = -out;
                return true;
            }
        }
        T exact = 0;
        // from_chars reports too large and too small alike and leaves `exact` as it was. The
        // digits before the point and the power tell them apart: 1e400 fails, while 1e-400 becomes
        // 0.
        if (std::from_chars(start, m_at, exact).ec == std::errc::result_out_of_range) {
            const size_t size = whole.value == 0 ? 0 : whole.count;  // digits before the point, as written
            if (powerNegative ? size > power.value : size > 0 || power.value > 0)
                return fail("the number is too large");
            exact = 0;
        }
        out = exact;
        return true;
    }

    bool read(bool& out) {
        const char c = next();
        if (c != 't' && c != 'f') return fail("true or false is expected");
        out = c == 't';
        return word(out ? "true" : "false");
    }

    bool enumeration(const EnumList& names, int32_t& out) {
        // A number is taken as it stands; a name goes through the list of the enum.
        if (next() != '"') return read(out);
        std::string name;
        return read(name) && (names.parse(name, out) || fail("\"" + name + "\" is no member of " + names.name));
    }

    const char* plainEnd(const char* at) const {
        // Whole chunks only while eight characters are left; the rest goes one by one. Gives m_end
        // when nothing stops it.
        while (m_end - at >= 8) {
            const int plain = leadingPlain(eightAt(at));
            at += plain;
            if (plain < 8) return at;
        }
        while (at != m_end && isPlain(*at)) ++at;
        return at;
    }

    // Copies plain stretches in one piece and handles what stands between them: the closing quote,
    // an escape or characters beyond ASCII.
    bool read(std::string& out) {
        if (!accept('"')) return fail("a text is expected");
        out.clear();
        while (true) {
            const char* const end = plainEnd(m_at);
            out.append(m_at, end);
            m_at = end;
            // A raw line break or other control character is reported like the end of the text.
            if (m_at == m_end || static_cast<uint8_t>(*m_at) < ' ') return fail("the text has no closing quote");
            // Only a quote, a backslash or a byte beyond ASCII can stand here, so accept finds no
            // blanks to skip.
            if (accept('"')) return true;
            if (*m_at == '\\' && !escape(out)) return false;
            // Takes a whole run of such characters before plainEnd is asked again.
            while (m_at != m_end && !isAscii(*m_at)) {
                size_t length = 0;
                appendCharacter(out, nextCharacter(rest(), length));
                m_at += length;
            }
        }
    }

    bool escape(std::string& out) {
        // The two strings go together by position: the letter n stands where the line break does.
        static constexpr std::string_view letters = "\"\\/bfnrt", meanings = "\"\\/\b\f\n\r\t";
        ++m_at;
        const char letter = m_at == m_end ? '\0' : *m_at;
        if (letter == 'u') {
            uint32_t code;
            if (!escapedUnit(code)) return false;
            // The first half of a surrogate pair, which means a character only together with the
            // second.
            const bool high = code >= 0xD800 && code < 0xDC00;
            if (high && rest().starts_with("\\u")) {
                // Moves past the backslash, as escapedUnit starts at the u. D83D and DE00 join to
                // 0x10000 + 0xF400 + 0x200, which is 1F600. When the second unit is no low half,
                // the cursor goes back so that it is read as an escape of its own.
                const char* const second = m_at++;
                uint32_t low;
                if (!escapedUnit(low)) return false;
                if (low >= 0xDC00 && low < 0xE000)
                    code = 0x10000 + ((code - 0xD800) << 10) + (low - 0xDC00);
                else
                    m_at = second;
            }
            // A half without its partner is no character and becomes the replacement character.
            appendCharacter(out, code >= 0xD800 && code < 0xE000 ? U'\uFFFD' : code);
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
        // from_chars stops quietly at the first other character, so "00g1" is caught by where it
        // stopped.
        if (error != std::errc() || stopped != end) return fail("four hexadecimal digits are expected");
        m_at = end;
        return true;
    }

    bool shorthand(const Class& type, void* out) {
        std::string written;
        return read(written) &&
               (type.fromText(written, out) || fail("\"" + written + "\" is no " + std::string(type.name)));
    }

    bool list(const Type& type, void* out) {
        // Drops what the list held before, so reading replaces and does not add.
        type.resize(out, 0);
        // Lists of plain numbers and bools are read in batches if the type can append.
        // Kind::Record merely leads to the general way here.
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
            // Grows by one for each element, and the place is asked for anew each time, since
            // growing may move the elements.
            type.resize(out, count + 1);
            return value(*type.element, type.at(out, count)) ? (++count, true) : within(step(count));
        });
    }

    // Most lists hold short whole numbers with nothing but commas between them. Reads such a run, up to the first
    // number that is anything else, and returns its length. Numbers are cut apart by a bit mask of their ends, so
    // that the processor works on several at once.
    template <class T>
    size_t plainRun(T* out) {
        size_t count = 0;
        // A block of 64 characters holds at most 32 numbers, a digit and a comma each, so there
        // must be room for 32. The eight characters before m_at must exist because the load below
        // reaches back before a short number.
        while (count + 32 <= batchSize && m_end - m_at >= 64 && m_at - m_begin >= 8) {
            const char* const block = m_at;
            // Visits the set bits from the lowest on, clearing one each time.
            for (uint64_t ends = nonDigitsOf64(block); ends != 0; ends &= ends - 1) {
                const char* const end = block + std::countr_zero(ends);
                const size_t length = end - m_at;
                // Anything unusual, such as a blank, sign, point, closing bracket, ninth digit or
                // leading zero, ends the run with the cursor at the start of that number, for the
                // careful reader to take.
                if (*end != ',' || length == 0 || length > 8 || (*m_at == '0' && length > 1)) return count;
                // The eight characters that end with the number put its digits into the highest
                // bytes; digitsValue clears what came before.
                out[count++] = static_cast<T>(digitsValue(eightAt(end - 8), static_cast<int>(length)));
                m_at = end + 1;
            }
            // Without any end in the block the cursor has not moved, and the loop would not
            // finish. A number cut by the block's edge is no problem, as the next block starts at
            // its first digit.
            if (m_at == block) break;
        }
        return count;
    }

    template <class T>
    bool numbers(const Type& type, void* out) {
        // One place more than a batch, because a run may fill all 256 and one more number is read
        // behind it.
        std::array<T, batchSize + 1> batch;
        size_t done = 0, count = 0;
        // Starts with quick runs and gives them up for the rest of the list once a run finds
        // nothing. Bools have no digits to look for.
        bool plain = !std::is_same_v<T, bool>;
        const bool ok = sequence('[', ']', [&] {
            // During quick runs each turn starts with an empty batch; otherwise the batch is
            // emptied when it is full.
            if (count > 0 && (plain || count == batchSize)) {
                type.append(out, batch.data(), count);
                done += std::exchange(count, 0);
            }
            if (plain) {
                count = plainRun(batch.data());
                plain = count > 0;
            }
            // The batch is used again and again, so the place is cleared first; a null thus gives
            // zero or false.
            batch[count] = {};
            const bool ok = next() == 'n' ? word("null") : read(batch[count]);
            return ok ? (++count, true) : within(step(done + count));
        });
        // Also after an error, so that the numbers read before it are in the list.
        type.append(out, batch.data(), count);
        return ok;
    }

    // Elements beyond the array's end are passed over, like unknown keys.
    bool array(const Type& type, void* out) {
        // The size is fixed, and elements that the text does not give keep their values.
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
        // Taken before the value is read, so that it is the line where the value starts.
        const int line = currentLine();
        // Clears what `out` held, which is also all that a null needs.
        out = {};
        if (!anyOf(c, out)) return false;
        out.line = line;
        return true;
    }
    bool anyOf(char c, JsonValue& out) {
        switch (c) {
            case '{':
                return anyAs<JsonValue::Object>(out);
            case '[':
                return anyAs<JsonValue::Array>(out);
            case '"':
                return anyAs<std::string>(out);
            case 't':
            case 'f':
                return anyAs<bool>(out);
            case 'n':
                return word("null");
            default:
                const char* const start = m_at;
                // Whole numbers that fit stay whole; 1.5, 1e3 or one with twenty digits is read
                // again from its start as a double.
                if (anyAs<int64_t>(out)) return true;
                m_at = start;
                return anyAs<double>(out);
        }
    }
    template <class T>
    bool anyAs(JsonValue& out) {
        T value{};
        if (!read(value)) return false;
        out = std::move(value);
        return true;
    }
    bool read(JsonValue::Object& out) {
        return members([&](std::string_view key) {
            // The key is copied at once, because reading the value may reuse the buffer behind the
            // view.
            out.push_back({std::string(key), {}});
            return any(out.back().value) || within("." + out.back().key);
        });
    }
    bool read(JsonValue::Array& out) {
        return sequence('[', ']', [&] { return any(out.emplace_back()) || within(step(out.size() - 1)); });
    }

    // Reads what nobody wants with the same rules, so an error inside an unknown member still
    // fails the document.
    bool skip() {
        switch (next()) {
            case '{':
                return members([&](std::string_view) { return skip(); });
            case '[':
                return sequence('[', ']', [&] { return skip(); });
            case '"':
                return read(m_skipped);
            case 't':
                return word("true");
            case 'f':
                return word("false");
            case 'n':
                return word("null");
            default:
                double value;
                return read(value);
        }
    }

    int currentLine() {
        // Counts on from the last place, so that a large document is not counted anew for each
        // value. The cursor must not be before m_counted; anyOf goes back only to the place
        // counted last.
        m_line += static_cast<int>(std::count(m_counted, m_at, '\n'));
        m_counted = m_at;
        return m_line;
    }

    const char* m_begin;
    // Stays between m_begin and m_end.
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
    // On the first line rfind gives npos, and npos + 1 wraps to 0.
    const size_t lineStart = before.rfind('\n') + 1;
    // Bytes of the form 10xxxxxx continue a UTF-8 character, so the column counts characters and
    // not bytes.
    const auto startsCharacter = [](char c) { return (c & 0xC0) != 0x80; };
    std::string why = "line " + std::to_string(1 + std::ranges::count(before, '\n')) + ", column " +
                      std::to_string(1 + std::ranges::count_if(before.substr(lineStart), startsCharacter));
    // Drops a leading dot, so ".items[3]" shows as "items[3]".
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

}  // namespace

bool readJson(std::string_view text, const Type& type, void* value, Keys keys, std::string* why) {
    return readDocument(text, keys, why, [&](Reader& reader) {
        // Only a JsonValue can stand for a null document.
        return (type.kind == Kind::Json || reader.notNull()) && reader.value(type, value);
    });
}

bool readJson(std::string_view text, const Class& type, void* record, Keys keys, std::string* why) {
    // Needs no check for null, as a record must start with a brace.
    return readDocument(text, keys, why, [&](Reader& reader) { return reader.record(type, record); });
}

bool readRows(std::string_view text, const Type& list, void* rows, std::string* why) {
    return readDocument(text, Keys::Exact, why, [&](Reader& reader) { return reader.rows(list, rows); });
}

}  // namespace engine
