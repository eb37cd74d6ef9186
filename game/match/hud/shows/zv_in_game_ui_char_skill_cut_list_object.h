#pragma once

#include "game/match/combat/combat_types.h"
#include "game/match/timing/zv_in_game_tween_object.h"

namespace zorvane {

class UIIconTitleValuePatternObject;

// A strip with the face of a character that uses a skill, on the colour of its element.
class ZVInGameUICharSkillShortCutObject : public engine::Component {
    FIELDS(ZVInGameUICharSkillShortCutObject, engine::Component)
public:
    using RowRef = engine::Ref<ZVInGameUICharSkillShortCutObject>;

    static RowRef GetComponent(const engine::Ref<engine::Object>& object);
    static RowRef DoCreate(const engine::Ref<engine::Object>& parent);

    void InitView();
    void SetCharCtr(const CharacterRef& character);
    void UpdateView();
    void UpdateViewCharIcon();
    void play(engine::Action<> onFinish);  // slides in, holds, slides on
    void stop();                           // hidden and at rest; nobody is called

    void created() override { InitView(); }

private:
    void leave(engine::Action<> onFinish);
    engine::Vec3 at(float x) const { return {x, object().position().y, object().position().z}; }

    CharacterRef charCtr;
    engine::Ref<UIIconTitleValuePatternObject> UIPattern;
    ZVInGameTweenObject aniTweenObj{this};
};

// A team's column of strips: its children "0", "1" and so on.
class ZVInGameUICharSkillCutListObject : public engine::Component {
    FIELDS(ZVInGameUICharSkillCutListObject, engine::Component)
public:
    using ColumnRef = engine::Ref<ZVInGameUICharSkillCutListObject>;
    using RowRef = ZVInGameUICharSkillShortCutObject::RowRef;

    static ColumnRef GetComponent(const engine::Ref<engine::Object>& object);
    static ColumnRef DoCreate(int teamNo, const engine::Ref<engine::Object>& parent);

    void InitView();
    // Without such a row these answer none and do not call back.
    RowRef DoShowCutScene(const CharacterRef& character, int rowNo);
    RowRef DoAniShowShotCutScene(const CharacterRef& character, int rowNo, engine::Action<> onFinish = {});
    std::vector<RowRef> DoAniShowShotCutScene(const std::vector<CharacterRef>& characters,
                                              engine::Action<> onFinish = {});
    void stop();

    void created() override { InitView(); }

private:
    std::vector<RowRef> cutListitemList;
};

}  // namespace zorvane
