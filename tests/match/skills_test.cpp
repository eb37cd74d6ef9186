/*
 * Feeds small handwritten JSON tables to the global table store and checks what skill resolution,
 * descriptions, character skills and text helpers make of them. Most tests write one skill with
 * the id 1001, which also rebuilds the skill index, and then resolve it at some level or let a
 * description refer to it by that id. Texts go through a table of their own and must be set before
 * the code that shows them runs. Since the tables outlive a test, the fixture loads them anew when
 * it is destroyed.
 */
#include <gtest/gtest.h>

#include "engine/base/format.h"
#include "engine/device/device.h"
#include "engine/objects/world.h"
#include "game/account/models/user_character_info.h"
#include "game/app/common/zorvane_util.h"
#include "game/app/state/user_info.h"
#include "game/app/zorvane_data_storage.h"
#include "game/match/skills/skill_descriptions.h"
#include "game/match/skills/zv_in_game_skill_data.h"
#include "game/match/skills/zv_skill_info_text.h"
#include "game/tables/forbidden_words.h"
#include "game/tables/league_records.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/widgets/kind_looks.h"
#include "game/ui/widgets/rewards/reward_lists.h"
#include "game/ui/widgets/time_texts.h"

namespace zorvane {
namespace {

using T = TABLEDATA;

struct Skills : testing::Test {
    ~Skills() override { tables().Init(); }

    // Takes one row or several joined by commas and wraps them in the array object that a table is
    // read from.
    static void set(T table, const std::string& rows) {
        tables().SetTableJsonData(table, R"({"array":[)" + rows + "]}");
    }
    // The extra fields come last, so a test may repeat a default such as StatName and relies on
    // the later value winning. The blanks in " Health " are deliberate input: names must be read
    // without them.
    static SkillPtr skill(const std::string& fields, T table = T::JSkill_Special) {
        set(table, R"({"Id":1001,"RefTargetStat":"Attack","RefTargetStat1":"None","StatName":" Health ",)"
                   R"("SkillProbType":"TurnEnd")" +
                       (fields.empty() ? "" : "," + fields) + "}");
        // The lookup goes through the index, which has to be rebuilt after the table changed.
        ZorvaneDataStorage::Instance()->buildSkillIndex();
        return ZorvaneDataStorage::Instance()->GetSkillData(1001);
    }
    // Both languages get the same words, so the results do not depend on the language in use. The
    // text is pasted into JSON unescaped, so it must not contain quotes or backslashes.
    static void text(const std::string& key, const std::string& korean) {
        set(T::JLocalize_SkillDes, R"({"Id":")" + key + R"(","KOR":")" + korean + R"(","ENG":")" + korean + R"("})");
    }

    engine::Device device;
    engine::World world;
};

TEST_F(Skills, ARecordTakesTheColumnsOfItsTable) {
    // The column SkillType is expected to arrive in SkillEffect, while SkillTypeId must say
    // TeamSkill for a row of this table.
    const SkillPtr one = skill(R"("SkillType":4,"SkillNameId":"name","DescripionId":"text")", T::JSKill_Team);
    EXPECT_EQ(one->SkillTypeId, eSkillType::TeamSkill);
    EXPECT_EQ(one->SkillEffect, 4);
    EXPECT_EQ(one->NameId + one->DescriptionId, "nametext");
}

TEST_F(Skills, ALevelPicksItsValues) {
    skill(R"("StatAddValue":[10,20,30],"StatAddPercent":[5],"SkillBallResoure":" None ")");
    // Level 1 takes the first entry and level 3 the third. Level 7 lies beyond the list and gets
    // the last entry, 30; level 0 gets the first, 10. A list with one entry serves all levels.
    for (const auto& [level, value] : {std::pair(1, 10), {3, 30}, {7, 30}, {0, 10}}) {
        const ZVInGameSkillDataStruct data(level, 1001);
        EXPECT_EQ(data.StatAddValue, value) << level;
        EXPECT_EQ(data.StatAddPercent, 5);
        // A column that the row lacks resolves to 0, and a ball resource of " None " to ball type
        // 0.
        EXPECT_EQ(data.SkillProb, 0);
        EXPECT_EQ(data.BallType, 0);
    }
    const ZVInGameSkillDataStruct data(1, 1001);
    EXPECT_EQ(data.StatNameType, eCharacterStat::Health);
    EXPECT_EQ(data.SkillProbType, eSkillActiveActionEventType::TurnEnd);
    // An id without a record still gives a usable object that keeps the id it was asked for.
    EXPECT_EQ(ZVInGameSkillDataStruct(2, 5).Id, 5);
}

TEST_F(Skills, AnUnreadableNameEndsTheResolution) {
    // Names are case sensitive, so "health" matches no stat. What is resolved before the stat name
    // keeps its value, here the turns and the reference stat; what comes after it, the added value
    // and the target set, stays 0 although the row has both.
    skill(R"("StatAddValue":[10],"SkillUseTurn":2,"TargetSetId":7,"StatName":"health")");
    const ZVInGameSkillDataStruct data(1, 1001);
    EXPECT_EQ(data.SkillUseTurn, 2);
    EXPECT_EQ(data.RefTargetStatType, eCharacterStat::Attack);
    EXPECT_EQ(data.StatAddValue, 0);
    EXPECT_EQ(data.targetSelectId, 0);
}

TEST_F(Skills, TheEffectChoosesTheAnimationOfASubSkill) {
    // Writes the record anew for each case, so the cases do not influence each other.
    const auto animation = [&](int pattern, int effect, int own) {
        skill(engine::format(R"("SkillPattenNumberId":{0},"SkillType":{1},"AnimationType":{2})", pattern, effect, own));
        return ZVInGameSkillDataStruct(1, 1001).applyCharAniType;
    };
    EXPECT_EQ(animation(2, 4, 0), eSkillCharAniType::HealSkill);
    EXPECT_EQ(animation(1, 4, 0), eSkillCharAniType::None);
    EXPECT_EQ(animation(2, 8, 0), eSkillCharAniType::None);
    // An animation type in the row itself is used: 6 gives NormalShoot, where the same pattern and
    // effect with 0 gave None.
    EXPECT_EQ(animation(1, 4, 6), eSkillCharAniType::NormalShoot);
}

TEST_F(Skills, DescriptionsShowTheValuesOfALevel) {
    skill(R"("StatAddPercent":[5,-7.5,10],"SkillUseTurn":0,"StatName":"Health")");
    // An empty second text means that the pattern must come back unchanged. At level 2 the
    // percentage is -7.5, shown without its sign between the given colour "<" and "[-]".
    // Placeholders stay as they are for a value of 0, an unknown field, a field with text or an
    // unknown id. Of the parts divided by (EndLine), the first that is not empty is shown.
    const std::pair<std::string, std::string> cases[] = {
        {"{StatAddPercent_1001}% ", "<7.5[-]% "},
        {"{StatAddPercent_1001}{StatAddPercent_1001}", "<7.5[-]<7.5[-]"},
        {"{SkillUseTurn_1001} {No_1001} {StatName_1001} {x} {StatAddPercent_1}", ""},
        {"{a{StatAddPercent_1001} } {", "{a<7.5[-] } {"},
        {"(EndLine)first(EndLine)second", "first"}};
    for (const auto& [pattern, shown] : cases) {
        text("d", pattern);
        EXPECT_EQ(ZorvaneUtil::ParserSkillDesc("d", 2, "<"), shown.empty() ? pattern : shown);
    }
    EXPECT_EQ(ZorvaneUtil::ParserSkillDesc("unknown", 2, "<"), "");
}

TEST_F(Skills, ADescriptionFallsIntoEffects) {
    set(T::JLocalize_UI, R"({"Id":"Skill_Effect","KOR":"Effect at level {0}","ENG":"Effect at level {0}"})");
    const auto described = [&](const std::string& description, bool lines = true) {
        text("d", description);
        ZVSkillInfoTextStruct info(eSkillType::DefenceSkill, skill(R"("DescripionId":"d","StatAddValue":[3])"), 0,
                                   false);
        // Line breaks and the default text have to be set before UpdateData, which builds the
        // texts from them.
        info.isUseTextEnter = lines;
        info.subSkillDefultText = "none";
        info.UpdateData();
        EXPECT_FALSE(info.nextLevelTextPattern);
        // Returns a copy, because info is destroyed at the end of the call.
        return *info.curLevelTextPattern;
    };
    // Everything after the first <#TAB> is sub skill text, and each part ends with a line break
    // unless those are switched off.
    EXPECT_EQ(described("A<#TAB>B<#TAB>C").subSkillText, "B\nC\n");
    EXPECT_EQ(described("A<#TAB>B<#TAB>C", false).subSkillText, "BC");
    const auto transcend = described("A<#TRANS>T");
    // Without a <#TAB> the sub skill falls back to its default, so the three parts read A, none
    // and T with a line break.
    EXPECT_EQ(transcend.mainSkillText + transcend.subSkillText + transcend.transcendSkillText, "AnoneT\n");
    // The plain hyphen is dropped, the value 3 is wrapped in the highlight colour, and <#N>
    // becomes a line break.
    EXPECT_EQ(described("a-b {StatAddValue_1001}<#N>").mainSkillText, "ab [00d8ff]3[-]\n");
    // The info was made with level 0, yet the title speaks of level 1.
    EXPECT_EQ(transcend.titleText, "[00d8ff]Effect at level 1[-]");
    // A description that is empty is replaced by its id.
    EXPECT_EQ(described("").discriptionText, "d");
}

TEST_F(Skills, ACheerNamesTheElementThatItIsFor) {
    set(T::JLocalize_UI, R"({"Id":"RelayGame_CheerBuff_Passion","KOR":"Passion"},)"
                         R"({"Id":"RelayGame_CheerBuff_Fighting","KOR":"Fighting"},)"
                         R"({"Id":"RelayGame_CheerBuff_Courage","KOR":"Courage"},)"
                         R"({"Id":"RelayGame_CheerBuff_Postposition","KOR":"{0}"},{"Id":"buff","KOR":"{1} {0}"})");
    for (const auto& [targetSet, element] : {std::pair(103, "Passion"), {104, "Fighting"}, {105, "Courage"}}) {
        const std::string told =
            ZorvaneUtil::ParserSkillDesc_Relay({.TargetSetId = targetSet, .Value = 7, .BuffText = "buff"});
        // Looks for the element anywhere in the sentence, so the order of the words around it is
        // free.
        EXPECT_NE(told.find(element), std::string::npos) << told;
    }
}

TEST_F(Skills, NumberedTextsAreShownAsTextsNotAsKeys) {
    text("UIText_8008", "Team skill");
    EXPECT_EQ(ZorvaneUtil::GetSkillTypeName(eSkillType::TeamSkill, false), "Team skill");
    text("UIText_90014", "No further effect.");
    // The constructor already looks up the default text, so UIText_90014 must be in the table
    // before this line.
    const ZVSkillInfoTextStruct info(eSkillType::DefenceSkill, skill(R"("DescripionId":"d")"), 0, false);
    EXPECT_EQ(info.subSkillDefultText, "No further effect.");
}

TEST_F(Skills, ACharacterFindsItsSkillsByItsGroup) {
    set(T::JCharacter, R"({"Id":1,"SkillGroupId":12})");
    set(T::JSkill_Transcend, R"({"Id":1231})");
    skill(R"("SkillGroupId":12,"SkillPattenNumberId":1)");
    UserCharacterInfo one(1);
    // The skill entry exists from the start, but it has no table record until InitSkillData has
    // searched the group.
    EXPECT_FALSE(one.GetUserCharacterSkillData(eSkillType::SpecialSkill)->GetSKillTableData());
    one.InitSkillData();
    EXPECT_EQ(one.GetUserCharacterSkillData(eSkillType::SpecialSkill)->GetSKillTableData()->Id, 1001);
    EXPECT_EQ(one.GetUserCharacterSkillLevel(eSkillType::LeaderSkill), 1);
    EXPECT_FALSE(one.SKILL_TRANSCEND());
    // The grade alone opens the transcend skill; InitSkillData need not run again.
    one.TranscendGrade = 1;
    EXPECT_EQ(one.SKILL_TRANSCEND()->Id, 1231);
    EXPECT_EQ(one.SKILL_PERSONAL_DESC() + one.SKILL_DOUBLE_DESC() + one.SKILL_TEAM_COMBINATION_NAME(), "");
}

TEST_F(Skills, ForbiddenWordsAreMaskedInEveryCase) {
    set(T::JStringFilter,
        R"({"Id":1,"Texts":""},{"Id":2,"Texts":"Bad"},{"Id":3,"Texts":"나쁜"},{"Id":4,"Texts":"dx"})");
    // One star stands for one character, not one byte: the two Korean syllables give two stars. An
    // empty filter word must match nothing. In "badx" the word "bad" is masked first, so "dx" no
    // longer finds its d and the x stays.
    const std::pair<std::string, std::string> cases[] = {
        {"", ""}, {"good", "good"}, {"a BAD bad-bAd", "a *** ***-***"}, {"참나쁜말", "참**말"}, {"badx", "***x"}};
    for (const auto& [text, masked] : cases) {
        EXPECT_EQ(ZorvaneUtil::TextFilterChange(text), masked);
        EXPECT_EQ(ZorvaneUtil::TextFilterCheck(text), text != masked);
    }
}

TEST_F(Skills, SmallHelpers) {
    using namespace ZorvaneUtil;
    // An awakening is shown before a transcendence, and a transcendence before the plain grade.
    EXPECT_EQ(GetGradeSpriteName(5, 2, 0) + GetGradeSpriteName(5, 0, 0) + GetGradeSpriteName(5, 2, 1),
              "common_transcend_star2common_star5common_Awaken_star1");
    EXPECT_EQ(GetEquipGradeName(9), "Common_grade_D_icon_Jp");
    text("Commodity_Rarity_High", "Super");
    EXPECT_EQ(GetEquipGroupName(2), "[30ff57]Super[FFFFFF]");
    // 90061 seconds are one day, one hour, one minute and one second; the whole day is not shown.
    EXPECT_EQ(GetIntToDateTimeText(90000 + 61), "01:01:01");
    // Flags are counted from 1: the number 4 has only its third bit set, so flag 3 matches and
    // flag 2 does not. Flag 0 matches the number 0.
    EXPECT_TRUE(CompareBitFlag(0, 0) && CompareBitFlag(4, 3) && !CompareBitFlag(4, 2));
    EXPECT_EQ(GetHexToColor("[0AFF00]"), (engine::Colour{10 / 255.f, 1, 0, 1}));
    EXPECT_EQ(GetConditionFontColor(5, 4, 12000), "[FF0000]12,000[FFFFFF]");
    set(T::JReward, R"({"Id":3,"RewardGroup2":9})");
    // The row names only its second group, so exactly one entry comes out, with the missing type
    // and amount as NONE and 0.
    EXPECT_EQ(GetRewardList(3), (ProductAmounts{{ProductType::NONE, 9, 0}}));
    EXPECT_TRUE(GetRewardList(4).empty());
}

}  // namespace
}  // namespace zorvane
