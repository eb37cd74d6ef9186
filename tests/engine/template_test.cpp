/*
 * Turns small JSON layouts into objects and checks the component fields that result. The fixture
 * keeps layouts by name in a map, which the world's template source reads, and collects log
 * messages in a list. A test therefore puts its layouts in the map first, then instantiates by
 * name and looks at the objects, the messages or both. Covered are field values, references
 * between objects, templates used inside others, and faulty input.
 */
#include "engine/layouts/template.h"

#include <gtest/gtest.h>

namespace {

using namespace engine;

struct Price {
    std::string text;
    int amount = 0;
    FIELDS(Price, void, text, amount)
};
ENUM(Mood, CALM = 0, WILD = 4)

class Shelf : public Component {
    // Layouts write these names without the "m_": the key "title" reaches m_title and "next"
    // reaches m_next.
    FIELDS(Shelf, Component, m_title, tint, place, mood, prices, items, m_next)
public:
    // Keeps the title as it stood during the hook. Had the fields been filled later, this copy
    // would be empty while m_title looked right.
    void created() override { seenInCreated = m_title; }

    std::string m_title, seenInCreated;
    Colour tint;
    Vec3 place;
    Mood mood = Mood::CALM;
    std::vector<Price> prices;
    std::vector<Ref<Object>> items;
    Ref<Shelf> m_next;
};
COMPONENT(Shelf)

class TemplateTest : public testing::Test {
protected:
    void SetUp() override {
        m_former = setLogSink([this](LogLevel, std::string_view text) { logged.emplace_back(text); });
        world.part<Templates>().source = [this](std::string_view name) -> AssetPtr {
            const auto found = layouts.find(std::string(name));
            if (found == layouts.end()) return nullptr;
            auto asset = std::make_shared<Asset>();
            asset->name = asset->file = name;
            asset->bytes = found->second;
            return asset;
        };
    }
    // The sink set above holds a pointer to this fixture, so the former one must be back before
    // the fixture goes away.
    void TearDown() override { setLogSink(m_former); }

    World world;
    std::map<std::string, std::string> layouts;
    std::vector<std::string> logged;
    LogSink m_former;
};

TEST_F(TemplateTest, FillsFieldsBeforeTheFirstHook) {
    layouts["shop"] = R"({
        "layer": "UI", "at": [1, 2],
        "Shelf": {"title": "Balls", "tint": "ff0000", "place": [1, 2, 3], "mood": "WILD",
                  "prices": [{"text": "a", "amount": 2}, "b"], "items": ["one", "one/two"], "next": "one/two"},
        "children": [{"name": "one", "active": false, "children": [{"name": "two", "Shelf": {"next": ".."}}]}]})";
    // Swaps the four characters of ".." in quotes for a single quoted dot, so that the inner Shelf
    // refers to its own object.
    layouts["shop"].replace(layouts["shop"].find("\"..\""), 4, "\".\"");
    const Ref<Object> shop = instantiate("shop");
    EXPECT_EQ(logged, std::vector<std::string>{});
    ASSERT_TRUE(shop);
    EXPECT_EQ(shop->name(), "shop(Clone)");
    // The layout gives only two numbers for "at", and z stays 0.
    EXPECT_EQ(shop->position(), (Vec3{1, 2, 0}));
    const Ref<Shelf> shelf = shop->get<Shelf>();
    EXPECT_EQ(shelf->seenInCreated, "Balls");
    EXPECT_EQ(shelf->tint, (Colour{1, 0, 0, 1}));
    EXPECT_EQ(shelf->place, (Vec3{1, 2, 3}));
    EXPECT_EQ(shelf->mood, Mood::WILD);
    ASSERT_EQ(shelf->prices.size(), 2u);
    EXPECT_EQ(shelf->prices[0].amount, 2);
    // The second price is a bare string instead of an object. It goes into text, the first field
    // that Price lists.
    EXPECT_EQ(shelf->prices[1].text, "b");
    EXPECT_EQ(shelf->items, (std::vector{shop->find("one"), shop->find("one/two")}));
    EXPECT_EQ(shelf->m_next, shop->find("one/two")->get<Shelf>());
    EXPECT_EQ(shelf->m_next->m_next, shelf->m_next);
    EXPECT_EQ(shop->find("one/two")->layer(), layerNumber("UI"));
    // Both shelves are counted, although the second one lies under "one", which is inactive.
    EXPECT_EQ(world.all<Shelf>().size(), 2u);
    // References belong to their own copy: a second shop must not point into the first.
    EXPECT_NE(instantiate("shop")->get<Shelf>()->m_next, shelf->m_next);
}

TEST_F(TemplateTest, UsesOtherTemplatesAsParts) {
    layouts["part"] = R"({"Shelf": {"title": "part", "mood": 4}, "children": [{"name": "in"}]})";
    layouts["whole"] =
        R"({"children": [{"name": "left", "template": "part", "at": [5, 0, 0], "Shelf": {"title": "left"}}]})";
    // The outer layout names only the title, so that alone is replaced. The mood of 4 still comes
    // from the part and reads as WILD.
    const Ref<Object> left = instantiate("whole")->find("left");
    EXPECT_EQ(left->get<Shelf>()->m_title, "left");
    EXPECT_EQ(left->get<Shelf>()->mood, Mood::WILD);
    EXPECT_EQ(left->position().x, 5);
    EXPECT_TRUE(left->find("in"));
}

TEST_F(TemplateTest, ReferencesThatALayoutLeavesOutGoByName) {
    // Three objects could answer to m_next. The one called "m_next" has no Shelf and the one in
    // "row" lies deeper, so the direct child "next" is taken. The list takes the children of the
    // object "items".
    layouts["shop"] = R"({"Shelf": {}, "children": [
        {"name": "row", "children": [{"name": "next", "Shelf": {"title": "deep"}}]},
        {"name": "m_next"},
        {"name": "next", "Shelf": {"title": "near"}},
        {"name": "items", "children": [{"name": "a"}, {"name": "b"}]}]})";
    const Ref<Object> shop = instantiate("shop");
    const Ref<Shelf> shelf = shop->get<Shelf>();
    ASSERT_TRUE(shelf->m_next);
    EXPECT_EQ(shelf->m_next->m_title, "near");
    EXPECT_EQ(shelf->items, (std::vector{shop->find("items/a"), shop->find("items/b")}));
}

TEST_F(TemplateTest, TellsTheFaultAndItsPlaceAndGoesOn) {
    layouts["bad"] =
        "{\"Shelf\": {\"titel\": \"x\",\n \"mood\": \"SAD\",\n \"next\": \"nowhere\",\n \"title\": \"ok\"},\n"
        " \"Nothing\": {}}";
    layouts["broken"] = "{\"Shelf\": ";
    const Ref<Object> bad = instantiate("bad");
    EXPECT_EQ(bad->get<Shelf>()->m_title, "ok");
    EXPECT_EQ(logged, (std::vector<std::string>{"bad:1: Shelf has no field \"titel\"", "bad:2: \"SAD\" is no Mood",
                                                "bad:5: there is no component \"Nothing\"",
                                                "bad:3: there is no object \"nowhere\""}));
    logged.clear();
    EXPECT_FALSE(instantiate("broken"));
    EXPECT_EQ(logged.size(), 1u);
    EXPECT_FALSE(instantiate("unknown"));
}

}  // namespace
