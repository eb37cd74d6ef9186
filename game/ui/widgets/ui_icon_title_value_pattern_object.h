#pragma once

#include "engine/widgets/basic_widgets.h"
#include "engine/widgets/press_listener.h"

namespace zorvane {

class ZVInGameTimer;

// A small display made of children with conventional names: "icon", "subIcon", "title", "value", "subValue", "bg" and
// "fg". Any of them may be missing: it then reads as empty and ignores what it is given. The parts are bound once.
class UIIconTitleValuePatternObject : public engine::Component {
    FIELDS(UIIconTitleValuePatternObject, engine::Component)
public:
    using ObjectRef = engine::Ref<engine::Object>;
    using PatternRef = engine::Ref<UIIconTitleValuePatternObject>;

    struct ViewInfo {
        engine::Ref<engine::Widget> onselfWidget;
        engine::Ref<engine::Panel> onselfPanel;
        engine::Ref<engine::Button> oneselfButton;
        engine::Ref<engine::Slider> oneselfSlider;
        engine::Ref<engine::Sprite> iconSprite, subIconSprite, bgSprite, fgSprite;
        engine::Ref<engine::Texture> iconTexture, subIconTexture;
        engine::Ref<engine::Label> titleLabel, valueLabel, subValueLabel;
        bool isClickable = true;
        engine::Action<> onClickOneselfButtonListener;
        engine::Action<> onClickOneselfChangeSliderListener;
        engine::Action<> onPressOneselfButton;
    } classInfo;

    // The pattern of the named child, or of the parent itself when there is no name or no such child. It is added where
    // the object has none.
    static PatternRef DoCreate(const ObjectRef& inParentTransform, std::string_view inName = {});
    static ViewInfo* GetClassInfo(const ObjectRef& inParentTransform, std::string_view inName = {});

    // The component at a path below the parent, or without a path at the parent itself.
    template <class T>
    static engine::Ref<T> GetUIComponent(const ObjectRef& inParentTransform, std::string_view inName = {}) {
        const ObjectRef found =
            inParentTransform && !inName.empty() ? inParentTransform->find(inName) : inParentTransform;
        return found ? found->get<T>() : nullptr;
    }
    static engine::Ref<engine::Sprite> GetUISprite(const ObjectRef& inParentTransform, std::string_view inName = {});
    static engine::Ref<engine::Texture> GetUITexture(const ObjectRef& inParentTransform, std::string_view inName = {});
    static engine::Ref<engine::Label> GetUILabel(const ObjectRef& inParentTransform, std::string_view inName = {});

    void created() override { Init(); }
    void Init();

    // Of the direct children that are patterns themselves; of two with one name, the first.
    PatternRef GetChildUIPattern(std::string_view inName);
    const std::vector<PatternRef>& GetChildUIPatternList();

    std::string_view IconName() const { return nameOf(classInfo.iconSprite); }
    std::string_view SubIconName() const { return nameOf(classInfo.subIconSprite); }
    std::string_view BgName() const { return nameOf(classInfo.bgSprite); }
    std::string_view FgName() const { return nameOf(classInfo.fgSprite); }
    std::string_view IconTexture() const { return nameOf(classInfo.iconTexture); }
    std::string_view SubIconTexture() const { return nameOf(classInfo.subIconTexture); }
    std::string_view Title() const { return textOf(classInfo.titleLabel); }
    std::string_view Value() const { return textOf(classInfo.valueLabel); }
    std::string_view SubValue() const { return textOf(classInfo.subValueLabel); }
    float SliderValue() const;

    void SetIconName(std::string_view name) { engine::setSprite(classInfo.iconSprite, name); }
    void SetSubIconName(std::string_view name) { engine::setSprite(classInfo.subIconSprite, name); }
    void SetBgName(std::string_view name) { engine::setSprite(classInfo.bgSprite, name); }
    void SetFgName(std::string_view name) { engine::setSprite(classInfo.fgSprite, name); }
    // Pictures load in the background, and the later of two requests wins. The sub-icon is hidden meanwhile.
    void SetIconTexture(std::string_view inIconName) { engine::loadInto(classInfo.iconTexture, inIconName); }
    void SetSubIconTexture(std::string_view inIconName);
    void SetTitle(std::string_view text) { engine::setText(classInfo.titleLabel, text); }
    void SetValue(std::string_view text) { engine::setText(classInfo.valueLabel, text); }
    void SetSubValue(std::string_view text) { engine::setText(classInfo.subValueLabel, text); }
    void SetSliderValue(float value);

    void SetPattenColor(bool isGrayPattern);
    void SetActiveFG(bool inActive) { engine::show(classInfo.fgSprite, inActive); }
    void SetActiveValueLabel(bool inActive) { engine::show(classInfo.valueLabel, inActive); }

    engine::Ref<engine::PressListener> GetComponent_UIEventListener();
    // The action runs when a press has lasted 0.3 s of match time; with a shorter delay than that, at once.
    void SetOnPressListener(engine::Action<> inOnAction, float inDelay);

private:
    static std::string_view nameOf(const auto& picture) { return picture ? picture->name() : std::string_view(); }
    static std::string_view textOf(const engine::Ref<engine::Label>& label) {
        return label ? label->text() : std::string_view();
    }

    bool isInit = false;
    std::vector<PatternRef> childUIPatternList;
    std::shared_ptr<ZVInGameTimer> onPressEventDelayTimer;
};

}  // namespace zorvane
