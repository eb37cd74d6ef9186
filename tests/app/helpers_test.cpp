/*
 * Checks the small helpers of the game: splitting text into fields, random picks, damage and stat
 * formulas, components that move or end their object, a singleton, a copier and a finder. Helpers
 * that need nothing around them are called directly. The others run on the bare device and world
 * of FormulaTest, where time passes only when a test steps the world. Many checks are pairs of
 * input and expected result, so a new rule mostly means a new row.
 */
#include <gtest/gtest.h>

#include <climits>
#include <sstream>

#include "engine/device/device.h"
#include "engine/widgets/sprite.h"
#include "game/account/models/user_character_info.h"
#include "game/account/models/user_equipment_info_data.h"
#include "game/account/zv_user_data.h"
#include "game/app/common/cloner.h"
#include "game/app/common/csv_parser.h"
#include "game/app/common/plain_singletons.h"
#include "game/app/common/random_picks.h"
#include "game/app/common/small_components.h"
#include "game/app/common/zorvane_formular.h"
#include "game/app/common/zv_finder.h"
#include "game/app/state/user_info.h"
#include "game/tables/character_records.h"

namespace zorvane {
namespace {

using Fields = std::vector<std::string>;
using namespace std::string_literals;

TEST(CsvParserTest, SplitsAtCommas) {
    // Line breaks vanish without ending a field, a leading byte order mark is skipped, and the
    // empty field after a last comma is not reported. An apostrophe quotes like a double quote: in
    // "it's, fine" it opens a quotation that never closes, so the comma stays text and one field
    // comes out.
    const std::pair<const char*, Fields> cases[] = {
        {"a,b,c", {"a", "b", "c"}},      {"a,,b,", {"a", "", "b"}}, {"\"x,y\",z", {"x,y", "z"}},
        {"ab\r\ncd,e\n", {"abcd", "e"}}, {"\xEF\xBB\xBF'a", {"a"}}, {"", {}},
        {"it's, fine", {"its, fine"}},
    };
    for (const auto& [text, fields] : cases) {
        std::istringstream stream(text);
        EXPECT_EQ(CsvParser(stream).fields(), fields) << text;
    }
    // The same two fields in UTF-16, little-endian and then big-endian, told apart by the byte
    // order mark. The emoji takes a surrogate pair, D83D DE00. The s suffix keeps the zero bytes,
    // at which a plain literal would end.
    for (const std::string& text : {"\xFF\xFE\xE9\0,\0=\xD8\0\xDE"s, "\xFE\xFF\0\xE9\0,\xD8=\xDE\0"s}) {
        std::istringstream stream(text);
        EXPECT_EQ(CsvParser(stream).fields(), (Fields{"é", "😀"}));
    }
    // Here a leading empty field is dropped while an inner one is kept.
    EXPECT_EQ(CsvParser(",a,,b").GetStringParser(), (Fields{"a", "", "b"}));
}

TEST(RandomPicksTest, TakeEachValueOnce) {
    const std::vector<int> values = {1, 2, 3, 4, 5};
    // Asking for 9 of 5 values gives the 5, each once. Their order is random, hence the sorting.
    std::vector<int> picked = EnumerableExtension::PickRandom(values, 9);
    std::ranges::sort(picked);
    EXPECT_EQ(picked, values);
    EXPECT_EQ(EnumerableExtension::PickRandom(values, 2).size(), 2u);
    // Without a count the result is one value, not a list, so an empty list has nothing to give
    // and throws.
    EXPECT_EQ(EnumerableExtension::PickRandom(std::vector{7}), 7);
    EXPECT_THROW(EnumerableExtension::PickRandom(std::vector<int>()), std::invalid_argument);
    // Repeated, since a single draw could fit by luck. Bounds of 1.7 and 2.2 are held only to the
    // whole numbers around them: from 1 to below 3.
    for (int i = 0; i < 100; ++i) {
        EXPECT_EQ(zvRandomGenerator::ins().GetRandom(3, 3), 3);
        const float number = zvRandomGenerator::ins().GetRandomByFloat(1.7f, 2.2f);
        EXPECT_TRUE(number >= 1 && number < 3) << number;
    }
}

// Each test gets a fresh device and world, so objects made in one do not reach the next.
class FormulaTest : public testing::Test {
protected:
    engine::Device device;
    engine::World world;
};

TEST_F(FormulaTest, CountWideAndCutAtTheEnd) {
    using namespace ZorvaneFormular;
    EXPECT_EQ(GetSpecialDamage(250, 10), 275);
    EXPECT_EQ(GetSpecialDamage(-250, 10), -275);
    // 10 percent on 9 makes 9.9, and the fraction is cut, not rounded.
    EXPECT_EQ(GetSpecialDamage(9, 10), 9);
    // Doubling the largest int has to stop at that int and not wrap round to a negative number.
    EXPECT_EQ(GetSpecialDamage(INT_MAX, 100), INT_MAX);
    EXPECT_EQ(GetAttackTimingGaugeSpeed(99), 0.5f);
    EXPECT_EQ(GetDefenceTimingGaugeSpeed(-150), -0.5f);
    EXPECT_EQ(GetBasicDamageSub(0, 0, 0), 0);
    EXPECT_EQ(GetBasicDamageSub(5, -5, 0), 0);
    // The result varies, so only its range is checked: 1 to 10 percent above 100,000.
    EXPECT_GE(GetBasicDamageSub(100'000, 0, 0), 101'000);
    EXPECT_LE(GetBasicDamageSub(100'000, 0, 0), 110'000);
}

TEST_F(FormulaTest, EquipmentAddsToAStat) {
    const auto character = std::make_shared<UserCharacterInfo>();
    character->Sn = 5;
    int64_t serial = 10;
    for (const auto& [part, attack] : {std::pair{PARTS::ARMOR, 12.7f}, {PARTS::WAISTBAND, 3.2f}}) {
        UserEquipItem record;
        record.sn = ++serial;
        account().userData.CreateEquipment(record);
        // The character holds serial numbers only, so the stats go on the account's own item,
        // found again by its serial.
        const auto item = account().userData.GetUserEquipmentItem(serial);
        ASSERT_TRUE(item);
        item->m_DicSubStat_New = {{eCharacterStat::Attack, attack}, {eCharacterStat::Health, 100}};
        character->SetEquipmentSN(part, serial);
    }
    account().userData.SetUserCharacterDataInLogin(character);
    const Row<JCharacterData> row{JCharacterData()};
    // 12.7 and 3.2 make 15.9, which is cut to 15; the items' Health stays out of it. An unknown
    // character or an empty row gives 0.
    EXPECT_EQ(ZorvaneFormular::CharacterStat_2Value(eCharacterStat::Attack, 5, row), 15);
    EXPECT_EQ(ZorvaneFormular::CharacterStat_2Value(eCharacterStat::Defence, 5, row), 0);
    EXPECT_EQ(ZorvaneFormular::CharacterStat_2Value(eCharacterStat::Attack, 6, row), 0);
    EXPECT_EQ(ZorvaneFormular::CharacterStat_2Value(eCharacterStat::Attack, 5, {}), 0);
}

TEST_F(FormulaTest, ObjectsMoveAndEndByThemselves) {
    const auto hidden = world.make("hidden");
    hidden->setActive(false);
    const auto bob = world.make("bob");
    const auto sinus = bob->add<Sinus>();
    sinus->Sinusdistance = 2;
    sinus->SinusSpeed = 90;
    bob->setAngles({0, 0, 180});
    bob->add<Rotation>()->rotatePerFrame = {0, 3, 0};
    const auto timer = world.make("timer");
    timer->add<DelayActivate>()->target = hidden;
    timer->add<DelayDestroy>()->delay = 1.5f;
    const auto second = world.make("second");
    second->add<zvTimerDelete>();
    const auto frames = [&](int count) {
        for (int i = 0; i < count; ++i) world.step(0.1f);
    };
    frames(9);
    // After 0.9 seconds the default delay has not passed; after 1.1 it has.
    EXPECT_FALSE(hidden->activeSelf());
    frames(2);
    EXPECT_TRUE(hidden->activeSelf());
    // 1.1 seconds at 90 degrees a second make 99 degrees, and 2 * sin(99°) is about 1.98. The half
    // turn around z points that downwards, and also makes 11 frames of 3 degrees count as -33.
    EXPECT_NEAR(bob->position().y, -2, 0.1f) << "it stands on its head";
    EXPECT_NEAR(bob->angles().y, -33, 0.01f);
    EXPECT_TRUE(timer);
    frames(5);
    // 16 frames are 1.6 seconds, past the delay of 1.5.
    EXPECT_FALSE(timer);
    frames(30);
    // Still there after 4.6 seconds and gone after 5.6, with the default time.
    EXPECT_TRUE(second);
    frames(10);
    EXPECT_FALSE(second);
}

class Lonely : public Singleton<Lonely> {
    FIELDS(Lonely, Singleton<Lonely>)
};

TEST_F(FormulaTest, APlainSingletonIsMadeOnceAndAgainWhenItIsGone) {
    const auto first = Lonely::Instance();
    EXPECT_EQ(first, Lonely::Instance());
    // Destroyed at once and not at the end of a frame, so the next call already has to make a new
    // one.
    first->object().destroyNow();
    EXPECT_TRUE(Lonely::Instance());
}

TEST(ClonerTest, ACopyOfNothingIsAnError) {
    const Fields record = {"a"};
    EXPECT_EQ(*Cloner::DeepCopy(&record), record);
    // The type is spelled out because nullptr alone does not tell it.
    EXPECT_THROW(Cloner::DeepCopy<Fields>(nullptr), std::invalid_argument);
}

TEST_F(FormulaTest, TheFinderTakesComponentsByTheirNameAndSpritesByTheirAtlas) {
    const auto root = world.make("root"), turning = root->addChild("turning"), icon = root->addChild("ROTATION icon");
    root->add<Rotation>();
    turning->add<Rotation>();
    icon->add<engine::Sprite>()->setAtlas("Icons");
    const auto finder = root->add<zvFinder>();
    finder->m_strSerch = "Rotation";
    finder->findObject();
    // The root has a Rotation too but is left out, and the icon is not taken for its object name.
    EXPECT_EQ(finder->m_SerchedObj, std::vector{turning});
    finder->m_strSerch_AtlasName = "Icons";
    finder->findObject();
    // The list is built anew on each search: turning appears once, although the first search had
    // found it already.
    EXPECT_EQ(finder->m_SerchedObj, (std::vector{turning, icon}));
}

}  // namespace
}  // namespace zorvane
