#pragma once

#include "engine/objects/world.h"
#include "game/match/combat/combat_types.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace zorvane {

ENUM(eBarType, None = 0, Hp = 1, Shield = 2)

// The plate at a person's feet: health and shield, element, attribute, level, turn stack and the icons of its buffs.
class ZVInGameCharHpBarObject : public engine::Component {
    FIELDS(ZVInGameCharHpBarObject, engine::Component, team1_ColorInfo, team2_ColorInfo, iconResourceList,
           subIconResourceList, barDataList, m_Attribute, m_Attribute2, m_Level, m_FuryFX, m_FuryFX_Text,
           m_SkillIconList, m_BossAllow)
public:
    struct BarColorInfo {
        engine::Colour barColor;
        engine::Colour barSubColor{0.5f, 0.5f, 0.5f, 1};
        FIELDS(BarColorInfo, void, barColor, barSubColor)
    };

    // A fill shows its share as its scale across.
    struct BarStruct {
        eBarType barType = eBarType::None;
        bool isSub = false;  // hidden while it is empty
        engine::Ref<engine::Object> parentObj;
        engine::Ref<engine::Object> bar;
        engine::Ref<engine::Object> barSub;  // trails behind it
        bool isShow = true;
        float value_Now = 0;
        float value_Max = 0;
        float curPercnet = 0;  // from 0 to 1
        float beforePercnet = 0;
        FIELDS(BarStruct, void, barType, isSub, parentObj, bar, barSub)
    };

    std::vector<BarStruct> barDataList;
    bool isNoUseAutoUpdateCharHp = false;

    static engine::Ref<ZVInGameCharHpBarObject> DoCreate(const CharacterRef& character,
                                                         const engine::Ref<engine::Object>& parent);
    void update() override { UpdateBossSprite(); }

    void SetCharacterCtr(const CharacterRef& character);
    BarStruct* GetBarData(eBarType type);

    // Reading the character's numbers draws nothing yet.
    void UpdateData();
    void UpdateData_Bar(BarStruct& bar);
    void UpdateData_Bar(BarStruct& bar, float value, float max);
    void UpdateView();
    void UpdateView_Bar(BarStruct& bar);
    void DoShow_Bar_Auto(BarStruct& bar);
    void DoShow_Bar(BarStruct& bar, bool shown);
    // The shield, then the health. Calls back after the time, also when nothing moves.
    void DoAniUpdateView(bool inIsSub, float inTime, engine::Action<> inOnFinish);
    void DoAniUpdateView_Bar(eBarType type, bool inIsSub, float inTime, engine::Action<> inOnFinish);

    void SetHpColor(int teamTypeNo);
    void UpdateTypeOfPlayer();
    void UpdateSubTypeOfPlayer();
    void UpdateTurnStack();
    void UpdateSkillIcon();
    void UpdateBossSprite();
    void SetSortOrderDepth(int value);
    void SetUseCanvas(bool used);

private:
    BarColorInfo team1_ColorInfo;                  // of the opponents
    BarColorInfo team2_ColorInfo;                  // of the player's team
    std::vector<std::string> iconResourceList;     // by element, from 1
    std::vector<std::string> subIconResourceList;  // by attribute, from 1
    engine::Ref<engine::Sprite> m_Attribute;
    engine::Ref<engine::Sprite> m_Attribute2;
    engine::Ref<engine::Label> m_Level;
    engine::Ref<engine::Object> m_FuryFX;
    engine::Ref<engine::Label> m_FuryFX_Text;
    std::vector<engine::Ref<engine::Sprite>> m_SkillIconList;
    engine::Ref<engine::Object> m_BossAllow;

    CharacterRef charCtr;
};

}  // namespace zorvane
