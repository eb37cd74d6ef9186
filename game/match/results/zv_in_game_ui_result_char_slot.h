#pragma once

#include "engine/objects/callbacks.h"
#include "engine/widgets/basic_widgets.h"
#include "game/match/combat/combat_types.h"
#include "game/tables/zv_character_data_util.h"

namespace zorvane {

class PlayerThumbnail;
class UIIconTitleValuePatternObject;
class ZVInGameLevelExpProgressBarAction;

// A player on the result page: the card, and the experience before the match, after it, or on its way.
class ZVInGameUIResultCharSlot : public engine::Component {
    FIELDS(ZVInGameUIResultCharSlot, engine::Component, UICharSlot, mvpSprite, levleUpFx, m_GlobalBuffObj)
public:
    // It is added where the object has none.
    static engine::Ref<ZVInGameUIResultCharSlot> GetComponent(const engine::Ref<engine::Object>& inObject);

    void InitUI();
    void SetCharCtr(const CharacterRef& inCharCtr);  // shows the state before the match
    void SetCharNextExp(int64_t inExp);
    void DoShowMvp(bool inBool) { show(mvpSprite, inBool); }
    void UpdateView();
    void UpdateViewCharSlot();
    void UpdateViewCharCurExp() { drawExp(curExpData); }
    void UpdateViewCharNextExp();
    void DoAnimationNextExp(int64_t inNextExp, float inTime, engine::Action<> inOnFinish = {});

    void created() override { InitUI(); }

private:
    using ExpData = std::optional<zvCharacterDataUtil::CharExpData>;

    ExpData expDataAt(int64_t exp) const;
    void drawExp(const ExpData& data);
    void drawBar(int level, float share);

    CharacterRef charCtr;
    int curLevel = 1;
    int64_t curExp = 0, nextExp = 0;  // totals
    ExpData curExpData, nextExpData;
    std::shared_ptr<ZVInGameLevelExpProgressBarAction> aniLevelExpObject;

    engine::Ref<PlayerThumbnail> UICharSlot;
    engine::Ref<engine::Sprite> mvpSprite;
    engine::Ref<UIIconTitleValuePatternObject> UIExp;  // its title tells the percentage, its value the gain
    engine::Ref<engine::Object> levleUpFx, m_GlobalBuffObj;
};

// A card of a player with the hits of the match. It finds its parts by the names of its children.
class ZVInGameUIResultPopupCharacterSlot : public engine::Component {
    FIELDS(ZVInGameUIResultPopupCharacterSlot, engine::Component)
public:
    static engine::Ref<ZVInGameUIResultPopupCharacterSlot> DoCreate(const engine::Ref<engine::Object>& inObject,
                                                                    const CharacterRef& inCharCtr);
    void InitView();
    void SetCharacterController(const CharacterRef& inCharCtr);
    void UpdateView();
    void DoShowMvp(bool inBool);
    void SetLevelValue(int inLevel) { setText(value, "LV." + std::to_string(inLevel)); }

    void created() override;
    void destroyed() override { --curSpawnCount; }

    inline static int curSpawnCount = 0;

private:
    CharacterRef charCrt;
    engine::Ref<engine::Texture> face;
    engine::Ref<engine::Sprite> icon, subIcon, fg, starIcon, mvpIcon, mvpFg;
    engine::Ref<engine::Label> value, hitValue, hitText;
};

}  // namespace zorvane
