#include <gtest/gtest.h>

#include <climits>
#include <sstream>

#include "engine/device/device.h"
#include "game/account/models/user_character_info.h"
#include "game/account/models/user_equipment_info_data.h"
#include "game/app/csv_parser.h"
#include "game/app/random_picks.h"
#include "game/app/small_components.h"
#include "game/app/user_info.h"
#include "game/app/zorvane_formular.h"
#include "game/tables/character_records.h"

namespace zorvane {
namespace {

using Fields = std::vector<std::string>;

TEST(CsvParserTest, SplitsAtCommas) {
    const std::pair<const char*, Fields> cases[] = {
        {"a,b,c", {"a", "b", "c"}},      {"a,,b,", {"a", "", "b"}}, {"\"x,y\",z", {"x,y", "z"}},
        {"ab\r\ncd,e\n", {"abcd", "e"}}, {"\xEF\xBB\xBF'a", {"a"}}, {"", {}},
        {"it's, fine", {"its, fine"}},
    };
    for (const auto& [text, fields] : cases) {
        std::istringstream stream(text);
        EXPECT_EQ(CsvParser(stream).fields(), fields) << text;
    }
    EXPECT_EQ(CsvParser(",a,,b").GetStringParser(), (Fields{"a", "", "b"}));
}

TEST(RandomPicksTest, TakeEachValueOnce) {
    const std::vector<int> values = {1, 2, 3, 4, 5};
    std::vector<int> picked = EnumerableExtension::PickRandom(values, 9);
    std::ranges::sort(picked);
    EXPECT_EQ(picked, values);
    EXPECT_EQ(EnumerableExtension::PickRandom(values, 2).size(), 2u);
    EXPECT_EQ(EnumerableExtension::PickRandom(std::vector{7}), 7);
    EXPECT_THROW(EnumerableExtension::PickRandom(std::vector<int>()), std::invalid_argument);
    for (int i = 0; i < 100; ++i) {
        EXPECT_EQ(zvRandomGenerator::ins().GetRandom(3, 3), 3);
        const float number = zvRandomGenerator::ins().GetRandomByFloat(1.7f, 2.2f);
        EXPECT_TRUE(number >= 1 && number < 3) << number;
    }
}

class FormulaTest : public testing::Test {
protected:
    engine::Device device;
    engine::World world;
};

TEST_F(FormulaTest, CountWideAndCutAtTheEnd) {
    using namespace ZorvaneFormular;
    EXPECT_EQ(GetSpecialDamage(250, 10), 275);
    EXPECT_EQ(GetSpecialDamage(-250, 10), -275);
    EXPECT_EQ(GetSpecialDamage(9, 10), 9);
    EXPECT_EQ(GetSpecialDamage(INT_MAX, 100), INT_MAX);
    EXPECT_EQ(GetAttackTimingGaugeSpeed(99), 0.5f);
    EXPECT_EQ(GetDefenceTimingGaugeSpeed(-150), -0.5f);
    EXPECT_EQ(GetBasicDamageSub(0, 0, 0), 0);
    EXPECT_EQ(GetBasicDamageSub(5, -5, 0), 0);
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
        const auto item = account().userData.GetUserEquipmentItem(serial);
        ASSERT_TRUE(item);
        item->m_DicSubStat_New = {{eCharacterStat::Attack, attack}, {eCharacterStat::Health, 100}};
        character->SetEquipmentSN(part, serial);
    }
    account().userData.SetUserCharacterDataInLogin(character);
    const Row<JCharacterData> row{JCharacterData()};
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
    bob->add<Rotation>()->rotatePerFrame = {0, 0, 3};
    const auto timer = world.make("timer");
    timer->add<DelayActivate>()->target = hidden;
    timer->add<DelayDestroy>()->delay = 1.5f;
    const auto second = world.make("second");
    second->add<zvTimerDelete>();
    const auto frames = [&](int count) {
        for (int i = 0; i < count; ++i) world.step(0.1f);
    };
    frames(9);
    EXPECT_FALSE(hidden->activeSelf());
    frames(2);
    EXPECT_TRUE(hidden->activeSelf());
    EXPECT_NEAR(bob->position().y, 2, 0.1f);
    EXPECT_EQ(bob->angles().z, 33);
    EXPECT_TRUE(timer);
    frames(5);
    EXPECT_FALSE(timer);
    frames(30);
    EXPECT_TRUE(second);
    frames(10);
    EXPECT_FALSE(second);
}

}  // namespace
}  // namespace zorvane
