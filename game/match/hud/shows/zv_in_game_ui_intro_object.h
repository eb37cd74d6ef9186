#pragma once

#include "engine/objects/object.h"
#include "engine/widgets/texture.h"
#include "game/match/lifecycle/in_game_rule.h"

namespace zorvane {

class UIIconTitleValuePatternObject;
class ZVInGameTeamController;
struct ZVInGameStageData;

// The banner that opens a match. This one names the stage; the variants word it their own way or show the teams.
class ZVInGameUIIntroObject : public engine::Component {
    FIELDS(ZVInGameUIIntroObject, engine::Component)
public:
    using ObjectRef = engine::Ref<engine::Object>;
    using PatternRef = engine::Ref<UIIconTitleValuePatternObject>;

    struct Info {
        eInGameRule curGameRuleType = eInGameRule::NONE;
        std::shared_ptr<const ZVInGameStageData> curStageData;
        engine::Ref<ZVInGameTeamController> teamCtr_1, teamCtr_2;
    };

    // Makes the rule's banner and has the variant fill it. None for a rule without one.
    template <class Variant>
    static engine::Ref<ZVInGameUIIntroObject> DoShowNotice(const Info& info, const ObjectRef& parent) {
        const ObjectRef made = makeBanner(info.curGameRuleType, parent);
        if (!made) return nullptr;
        const engine::Ref<ZVInGameUIIntroObject> banner = made->getOrAdd<Variant>();
        banner->SetInfo(info);
        banner->UpdateView();
        return banner;
    }

    void SetInfo(Info inInfo) { info = std::move(inInfo); }
    void SetInfo(eInGameRule rule, std::shared_ptr<const ZVInGameStageData> stage);
    virtual void InitViewInfo();
    virtual void UpdateView();

    void created() override { InitViewInfo(); }

protected:
    virtual void UpdateViewTitle(UIIconTitleValuePatternObject& title, const ZVInGameStageData& stage) const;

    Info info;

private:
    static ObjectRef makeBanner(eInGameRule rule, const ObjectRef& parent);

    PatternRef titlePattern;
};

class ZVInGameUIIntro_Story : public ZVInGameUIIntroObject {
    FIELDS(ZVInGameUIIntro_Story, ZVInGameUIIntroObject)
    void UpdateViewTitle(UIIconTitleValuePatternObject& title, const ZVInGameStageData& stage) const override;
};

class ZVInGameUIIntro_SubStory : public ZVInGameUIIntro_Story {
    FIELDS(ZVInGameUIIntro_SubStory, ZVInGameUIIntro_Story)
};

class ZVInGameUIIntro_Challenge : public ZVInGameUIIntroObject {
    FIELDS(ZVInGameUIIntro_Challenge, ZVInGameUIIntroObject)
    void UpdateViewTitle(UIIconTitleValuePatternObject& title, const ZVInGameStageData& stage) const override;
};

class ZVInGameUIIntro_Raid : public ZVInGameUIIntroObject {
    FIELDS(ZVInGameUIIntro_Raid, ZVInGameUIIntroObject)
};

class ZVInGameUIIntro_Athletic : public ZVInGameUIIntroObject {
    FIELDS(ZVInGameUIIntro_Athletic, ZVInGameUIIntroObject)
};

// The two teams face to face, each with its captain and, in the league, its grade.
class ZVInGameUIIntro_VS : public ZVInGameUIIntroObject {
    FIELDS(ZVInGameUIIntro_VS, ZVInGameUIIntroObject, teamView_1, teamView_2)
public:
    struct TeamInfoView {
        PatternRef myUIPattern;
        engine::Ref<engine::Texture> m_CharTexture, m_ClubTexture;  // only the clubs' banner has the second
        FIELDS(TeamInfoView, void, myUIPattern, m_CharTexture, m_ClubTexture)
    };

    void UpdateView() override;

protected:
    virtual void showEmblem(const TeamInfoView& view, bool isPlayers) const;

private:
    void showTeam(const TeamInfoView& view, const engine::Ref<ZVInGameTeamController>& team) const;

    TeamInfoView teamView_1, teamView_2;
};

// The same with the clubs' names and marks.
class ZVInGameUIIntro_Club : public ZVInGameUIIntro_VS {
    FIELDS(ZVInGameUIIntro_Club, ZVInGameUIIntro_VS)
    void showEmblem(const TeamInfoView& view, bool isPlayers) const override;
};

}  // namespace zorvane
