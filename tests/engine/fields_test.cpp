/*
 * Checks that a struct described by FIELDS can be searched and changed through its Class alone,
 * and that ENUM values are read from text and named again. Each Field turns a pointer to the
 * object into a pointer to the member, whose type then does the work.
 */
#include "engine/base/fields.h"

#include <gtest/gtest.h>

namespace {

// RING and BAND share the number 6, and enumName() gives the first of them.
ENUM(Part, NONE = 0, ARMOR = 1, GLOVES, RING = 6, BAND = 6)

struct Request {
    std::string userToken;
    FIELDS(Request, void, userToken)
};
struct Lock : Request {
    int64_t sn = 0;
    bool isLock = false;
    std::vector<int> counts;
    engine::Nested<Request> inner;
    FIELDS(Lock, Request, sn, isLock, counts, inner)
};

TEST(Fields, AreFoundByNameThroughTheBases) {
    Lock lock;
    lock.userToken = "t";
    const engine::Class& type = engine::classOf<Lock>();
    EXPECT_EQ(type.name, "Lock");
    EXPECT_TRUE(type.is("Request"));
    ASSERT_TRUE(type.field("userToken"));
    EXPECT_EQ(*static_cast<std::string*>(type.field("userToken")->in(&lock)), "t");
    EXPECT_FALSE(type.field("islock"));
    EXPECT_EQ(type.fieldIgnoringCase("islock")->name, "isLock");
    // One field comes from Request and four from Lock.
    EXPECT_EQ(type.allFields.size(), 5u);

    const engine::Field& counts = *type.field("counts");
    // The vector grows through its type description only. The new elements start at 0, so setting
    // the second one gives {0, 7}.
    counts.type->resize(counts.in(&lock), 2);
    *static_cast<int*>(counts.type->at(counts.in(&lock), 1)) = 7;
    EXPECT_EQ(lock.counts, (std::vector{0, 7}));
}

TEST(Enums, AreReadByNameAndByNumber) {
    struct {
        const char* text;
        bool known;
        Part value;
    } const cases[] = {{"GLOVES", true, Part::GLOVES}, {" ARMOR ", true, Part::ARMOR}, {"2", true, Part::GLOVES},
                       {"77", true, Part(77)},         {"gloves", false, {}},          {"", false, {}}};
    // Blanks around a name are ignored but case counts. A number without a name, such as 77, is
    // still accepted and kept.
    for (const auto& [text, known, value] : cases) {
        Part part{};
        EXPECT_EQ(engine::parseEnum(text, part), known) << text;
        if (known) {
            EXPECT_EQ(part, value) << text;
        }
    }
    EXPECT_EQ(engine::enumName(Part::RING), "RING");
    EXPECT_EQ(engine::enumName(Part(77)), "");
}

}  // namespace
