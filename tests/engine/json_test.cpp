/*
 * Checks the JSON reader and writer in both directions, mainly on structs described by FIELDS.
 * Text goes through fromJson() into an object and back through toJson(), and the two texts are
 * compared to the character, so member order and number form count as well. Failed reads are
 * checked by their message, which names line, column, path and reason. JsonValue, which holds JSON
 * of any shape, is tested for lookup, order and the readable layout.
 */
#include "engine/base/json.h"

#include <gtest/gtest.h>

#include <deque>

#include "engine/base/math.h"

using namespace engine;

namespace {

ENUM(Grade, NONE = 0, S = 5, SS = 6)

struct Item {
    int itemId = 0;
    // Starts at 1 and not 0, so a test can tell a member that was left alone from one that was
    // cleared.
    int itemCount = 1;
    FIELDS(Item, void, itemId, itemCount)
};
struct Request {
    // Nested may be empty, which is written as null, unlike a plain string.
    Nested<std::string> userToken;
    FIELDS(Request, void, userToken)
};
// Has a member of each kind the reader handles. Most start with a value other than zero, so that a
// reader that resets absent members is noticed.
struct Everything : Request {
    int64_t sn = 0;
    bool isLock = true;
    float size = 2.5f;
    double share = 0;
    std::string name = "none";
    Grade grade = Grade::S;
    std::vector<int> levels = {1};
    std::vector<int64_t> serials;
    std::vector<float> rates;
    std::deque<bool> flags;
    std::vector<std::string> texts;
    std::vector<Grade> grades;
    std::vector<Item> items;
    std::array<int, 3> places = {7, 8, 9};
    Item item;
    Nested<Item> gift;
    JsonValue extra;
    FIELDS(Everything, Request, sn, isLock, size, share, name, grade, levels, serials, rates, flags, texts, grades,
           items, places, item, gift, extra)
};

struct Look {
    Colour ground;
    std::vector<Colour> accents;
    FIELDS(Look, void, ground, accents)
};

// What a fresh Everything writes: the fields of the base first, then its own in the order of
// FIELDS. Changing a default above means changing this text too.
constexpr std::string_view created =
    R"({"userToken":null,"sn":0,"isLock":true,"size":2.5,"share":0,"name":"none","grade":5,"levels":[1],"serials":[],)"
    R"("rates":[],"flags":[],"texts":[],"grades":[],"items":[],"places":[7,8,9],"item":{"itemId":0,"itemCount":1},)"
    R"("gift":null,"extra":null})";

// Uses values at the edges: the least int64, both ends of int, and 9007199254740993, which is 2^53
// + 1 and would lose its last digit if it passed through a double. The grade 77 has no name and is
// written as its number.
constexpr std::string_view filled =
    R"({"userToken":"t","sn":-9223372036854775808,"isLock":false,"size":0.1,"share":1e-300,"name":"\"\\\n\u0001 가",)"
    R"("grade":6,"levels":[2147483647,-2147483648],"serials":[9007199254740993],"rates":[0.35,-12],)"
    R"("flags":[true,false,true],"texts":["a",""],"grades":[5,77],"items":[{"itemId":3,"itemCount":4}],)"
    R"("places":[1,2,3],"item":{"itemId":5,"itemCount":6},"gift":{"itemId":0,"itemCount":1},)"
    R"("extra":{"b":[1,2.5,null,true,"x",[],{}],"a":9223372036854775807}})";

// Expects the read to fail and returns the reason, so callers compare only the message.
std::string whyNot(std::string_view text) {
    std::string why;
    EXPECT_FALSE(fromJson<Everything>(text, Keys::Exact, &why)) << text;
    return why;
}

TEST(Json, WritesWhatItReads) {
    EXPECT_EQ(toJson(Everything()), created);
    for (const std::string_view text : {created, filled}) {
        const auto read = fromJson<Everything>(text);
        ASSERT_TRUE(read);
        EXPECT_EQ(toJson(*read), text);
    }
}

TEST(Json, AbsentMembersKeepTheirCreationValues) {
    // Null for a member that cannot be empty counts as absent. "Name" is unknown here because keys
    // are compared exactly, and unknown members are skipped with all they contain.
    for (const std::string_view text :
         {"{}", " {\r\n\t} ", "\xEF\xBB\xBF{}", R"({"levels":null,"item":null,"name":null})",
          R"({"unknown":{"a":[1,{"b":"}"}],"c":-1.5e3},"Name":"other case"})"}) {
        const auto read = fromJson<Everything>(text);
        ASSERT_TRUE(read) << text;
        EXPECT_EQ(toJson(*read), created) << text;
        EXPECT_FALSE(read->gift);
        EXPECT_FALSE(read->userToken);
    }
    // An empty object is enough to create the nested item, in contrast to null or absence.
    EXPECT_TRUE(fromJson<Everything>(R"({"gift":{}})")->gift);
    // A shorter list fills a fixed array from the front, and the places behind it keep 8 and 9.
    EXPECT_EQ(fromJson<Everything>(R"({"places":[1]})")->places, (std::array{1, 8, 9}));
    // A null in a list still makes an element, with its creation values, so the indexes of the
    // others do not move.
    EXPECT_EQ(fromJson<Everything>(R"({"items":[null,{"itemCount":2}]})")->items[0].itemCount, 1);
}

TEST(Json, KeysMayIgnoreCase) {
    const auto read = fromJson<Item>(R"({"ITEMID":1,"itemcount":2})", Keys::IgnoreCase);
    ASSERT_TRUE(read);
    EXPECT_EQ(read->itemId, 1);
    EXPECT_EQ(read->itemCount, 2);
}

TEST(Json, EnumerationsAreReadFromNamesAndNumbers) {
    EXPECT_EQ(fromJson<Everything>(R"({"grade":"SS"})")->grade, Grade::SS);
    EXPECT_EQ(fromJson<Everything>(R"({"grade":"6"})")->grade, Grade::SS);
    // Column 15 is the place just behind the closing quote, since the name is judged after the
    // whole text has been read.
    EXPECT_EQ(whyNot(R"({"grade":"SSS"})"), "line 1, column 15, in grade: \"SSS\" is no member of Grade");
}

TEST(Json, ColoursMayBeWrittenAsDigits) {
    std::string why;
    // The eight digits end with alpha 00. In the object form only g is given, and the other parts
    // stay at 1, the creation value.
    const auto look = fromJson<Look>(R"({"ground":"FF000000","accents":[{"g":0},"0000FF"]})", Keys::Exact, &why);
    ASSERT_TRUE(look) << why;
    EXPECT_EQ(look->ground, (Colour{1, 0, 0, 0}));
    EXPECT_EQ(look->accents, (std::vector<Colour>{{1, 0, 1, 1}, {0, 0, 1, 1}}));
    EXPECT_FALSE(fromJson<Look>(R"({"ground":"red"})", Keys::Exact, &why));
    EXPECT_NE(why.find("\"red\" is no Colour"), std::string::npos) << why;
}

TEST(Json, FaultsTellPlaceAndReason) {
    // A column points to the character that does not fit, or just behind a number that was read in
    // full: in {"sn":1.5} it is 8, the decimal point, but the 19 digits that are too large for sn
    // start at 7 and are reported at 26. The path names list elements by index.
    const struct {
        std::string_view text, why;
    } cases[] = {
        {"", "line 1, column 1: the text is empty"},
        {"  ", "line 1, column 3: the text is empty"},
        {"null", "line 1, column 1: there is no value"},
        {"[]", "line 1, column 1: an object is expected"},
        {"{", "line 1, column 2: a key in quotes is expected"},
        {"{}}", "line 1, column 3: nothing more is expected"},
        {R"({"sn" 1})", "line 1, column 7: ':' is expected"},
        {R"({"sn":1 "size":2})", "line 1, column 9: ',' or '}' is expected"},
        {R"({"sn":1,})", "line 1, column 9: a key in quotes is expected"},
        {"{\n  \"name\": \"가\",\n  \"levels\": [1, 2, x]\n}", "line 3, column 20, in levels[2]: a number is expected"},
        {R"({"items":[{},{"itemId":"1"}]})", "line 1, column 24, in items[1].itemId: a number is expected"},
        {R"({"sn":1.5})", "line 1, column 8, in sn: a whole number is expected"},
        {R"({"sn":9223372036854775808})", "line 1, column 26, in sn: the number is too large"},
        {R"({"levels":[2147483648]})", "line 1, column 22, in levels[0]: the number is too large"},
        {R"({"sn":012})", "line 1, column 10, in sn: a number does not start with 0"},
        {R"({"size":1e39})", "line 1, column 13, in size: the number is too large"},
        {R"({"isLock":1})", "line 1, column 11, in isLock: true or false is expected"},
        {R"({"name":5})", "line 1, column 9, in name: a text is expected"},
        {"{\"name\":\"a\n\"}", "line 1, column 11, in name: the text has no closing quote"},
        {R"({"name":"\x"})", "line 1, column 11, in name: unknown escape in a text"},
        {R"({"name":"\u12)", "line 1, column 11, in name: the text has no closing quote"},
        {R"({"extra":{"a":[tru]}})", "line 1, column 16, in extra.a[0]: a value is expected"},
    };
    for (const auto& [text, why] : cases) EXPECT_EQ(whyNot(text), why) << text;
}

TEST(Json, NumbersReadBackTheSame) {
    // The float has to be rounded from the text itself. 1.0000000596046448864... lies just above
    // the middle between two floats and gives 1.0000001f; read as a double first, it would land
    // exactly on the middle and then fall to 1.
    const struct {
        const char* text;
        float single;
        double exact;
    } cases[] = {{"0", 0, 0},
                 {"-0.0", -0.0f, -0.0},
                 {"16777217", 16777216.f, 16777217},
                 {"0.1000000014901161193847656250", 0.1f, 0.10000000149011612},
                 {"1.00000005960464488641292746251565404236316680908203125", 1.0000001f, 1.0000000596046448},
                 {"123456789.123456789", 123456792.f, 123456789.123456789},
                 {"1E5", 1e5f, 1e5},
                 {"2.5e-3", 2.5e-3f, 2.5e-3},
                 {"1e-999", 0, 0},
                 {"0.00000000000000000001", 1e-20f, 1e-20}};
    for (const auto& [text, single, exact] : cases) {
        const std::string list = "[" + std::string(text) + "]";
        const auto floats = fromJson<std::vector<float>>(list);
        const auto doubles = fromJson<std::vector<double>>(list);
        ASSERT_TRUE(floats && doubles) << text;
        EXPECT_EQ(floats->front(), single) << text;
        EXPECT_EQ(doubles->front(), exact) << text;
        // 0.0 and -0.0 compare equal, so the sign needs a check of its own.
        EXPECT_EQ(std::signbit(doubles->front()), std::signbit(exact)) << text;
        EXPECT_EQ(fromJson<std::vector<float>>(toJson(*floats)), floats) << text;
        EXPECT_EQ(fromJson<std::vector<double>>(toJson(*doubles)), doubles) << text;
    }
    // JSON has no form for infinity or NaN, so they are written as 0.
    EXPECT_EQ(toJson(std::vector{INFINITY, -INFINITY, NAN, 1e5f, 1e20f}), "[0,0,0,100000,1e+20]");
}

TEST(Json, WholeNumbersOfEveryLengthAreExact) {
    std::vector<int64_t> numbers;
    // Goes 1, 17, 177 and so on, one digit longer each time. Staying below a tenth of the maximum
    // keeps n * 10 and n * 9 + 1 from overflowing.
    for (int64_t n = 1; n > 0 && n < INT64_MAX / 10; n = n * 10 + 7)
        for (const int64_t value : {n, -n, n * 10, n * 9 + 1}) numbers.push_back(value);
    for (int i = 0; i < 600; ++i) numbers.push_back(i);  // several batches
    const std::string text = toJson(numbers);
    EXPECT_EQ(fromJson<std::vector<int64_t>>(text), numbers);

    std::string why;
    // The faulty 01 is appended behind the last number, so its index equals the old size. This
    // shows that the position is still right after a long list.
    const std::string place = "[" + std::to_string(numbers.size()) + "]";
    EXPECT_FALSE(fromJson<std::vector<int64_t>>(text.substr(0, text.size() - 1) + ",01]", Keys::Exact, &why));
    EXPECT_NE(why.find(place), why.npos) << why;
}

TEST(Json, TextsAreAlwaysValidUtf8) {
    // Two halves of a surrogate pair make one character, and a half on its own becomes U+FFFD
    // without taking the next character with it. Each byte of a malformed sequence is replaced
    // singly, so E0 80 80 gives three marks.
    const struct {
        const char *text, *value;
    } cases[] = {{R"("\u0041\uAC00\ud83d\ude00\/")", "A가😀/"},
                 {R"("\ud83d!")", "\uFFFD!"},
                 {R"("\ud83d\u0041")", "\uFFFDA"},
                 {R"("\ude00")", "\uFFFD"},
                 {"\"a\xFF"
                  "b\xE0\x80\x80\"",
                  "a\uFFFDb\uFFFD\uFFFD\uFFFD"},
                 {"\"\xED\xA0\x80\"", "\uFFFD\uFFFD\uFFFD"},
                 {"\"\xF0\x9F\x98\"", "\uFFFD\uFFFD\uFFFD"},
                 {"\"12345678가나다라마바사 12345678\"", "12345678가나다라마바사 12345678"}};
    for (const auto& [text, value] : cases) {
        const auto read = fromJson<std::string>(text);
        ASSERT_TRUE(read) << text;
        EXPECT_EQ(*read, value) << text;
    }
    EXPECT_EQ(fromJson<Item>(R"({"item\u0049d":4})")->itemId, 4);
}

TEST(Json, TablesAreReadFromBothForms) {
    // A table is either a bare list or an object whose member "array" holds the rows; other
    // members such as "version" are passed over.
    for (const char* text :
         {R"([{"itemId":1},{"itemId":2}])", R"({"version":[0],"array":[{"itemId":1},{"itemId":2}]})"}) {
        const auto rows = rowsFromJson<Item>(text);
        ASSERT_TRUE(rows) << text;
        ASSERT_EQ(rows->size(), 2u);
        EXPECT_EQ(rows->at(1).itemId, 2);
    }
    std::string why;
    // Line and column count from the start of the whole text, not of the row.
    EXPECT_FALSE(rowsFromJson<Item>("{\"array\":[\n{},\n{\"itemId\":true}]}", &why));
    EXPECT_EQ(why, "line 3, column 11, in array[1].itemId: a number is expected");
    EXPECT_FALSE(rowsFromJson<Item>("{}", &why));
    EXPECT_EQ(why, "line 1, column 3: the member \"array\" is missing");
}

TEST(Json, DepthIsBounded) {
    // Nesting this deep has to end in an error rather than exhaust the call stack, also inside a
    // member that is only skipped.
    for (const char* start : {"[", "{\"a\":", "{\"extra\":[", "{\"unknown\":["}) {
        std::string text;
        for (int i = 0; i < 100000; ++i) text += start;
        EXPECT_FALSE(fromJson<JsonValue>(text));
        EXPECT_FALSE(fromJson<Everything>(text));
    }
    // Two hundred levels are still read, so the limit lies above that.
    EXPECT_TRUE(fromJson<JsonValue>(std::string(200, '[') + std::string(200, ']')));
}

TEST(JsonValue, IsLookedThroughWithoutChecks) {
    const auto value = fromJson<JsonValue>("{\"name\": \"Top\",\n\"children\": [{\"x\": 1.5}, {\n\"x\": 7}]}");
    ASSERT_TRUE(value);
    EXPECT_EQ((*value)["name"].toText(), "Top");
    EXPECT_EQ((*value)["children"][0]["x"].toNumber(), 1.5);
    EXPECT_EQ((*value)["children"][1]["x"].toWhole(), 7);
    EXPECT_EQ((*value)["children"][1]["x"].line, 3);
    // Index 2 does not exist. The lookup gives null, and looking further into null gives null
    // again, so a chain needs no checks between its steps.
    EXPECT_TRUE((*value)["children"][2]["x"].isNull());
    // Asking a text for a member also gives null, and toWhole() then returns the fallback.
    EXPECT_EQ((*value)["name"]["x"].toWhole(-1), -1);
}

TEST(JsonValue, KeepsTheOrderOfItsMembers) {
    JsonValue value;
    value.set("z", 1);
    value.set("a", "text");
    value.set("list", JsonValue::Array{true, 0.5, nullptr == nullptr});
    // Setting a key again replaces its value but keeps its first place, so z stays in front of a.
    value.set("z", size_t{2});
    EXPECT_EQ(toJson(value), R"({"z":2,"a":"text","list":[true,0.5,true]})");
}

TEST(JsonValue, CanBeWrittenForPeople) {
    JsonValue row;
    row.set("text", std::string(60, 'x'));
    // Round brackets make sixty elements of value 12; braces would make two elements.
    row.set("levels", JsonValue::Array(60, 12));
    row.set("size", *fromJson<JsonValue>(R"({"x":1,"y":[]})"));
    JsonValue rows;
    rows.add(row);
    // Adds an empty value, which is written as null.
    rows.add({});
    const std::string text = readableJson(rows);
    EXPECT_TRUE(text.starts_with("[\n    {\n        \"text\": \"xxx")) << text;
    // The small object stays on one line while the row around it is spread out with four blanks
    // per level, and the text ends with a line break.
    EXPECT_TRUE(text.ends_with("12, 12],\n        \"size\": {\"x\": 1, \"y\": []}\n    },\n    null\n]\n")) << text;
    // The layout changes only blanks and line breaks: read again, it gives the same compact text.
    EXPECT_EQ(toJson(*fromJson<JsonValue>(text)), toJson(rows));
}

}  // namespace
