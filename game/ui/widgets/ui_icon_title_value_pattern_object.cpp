/*
 * Binds an object's own widgets and its conventionally named children into one struct, so that
 * callers can read and set them without searching. DoCreate finds or adds the component and runs
 * Init, which fills classInfo, hooks the button and slider, and gathers the child patterns. Most
 * later access goes through the refs in classInfo. Listeners are read from there when an event
 * comes, so they can be set or replaced after binding.
 */
#include "game/ui/widgets/ui_icon_title_value_pattern_object.h"

#include "game/match/timing/delays.h"

namespace zorvane {

using engine::Ref;
using Pattern = UIIconTitleValuePatternObject;

COMPONENT(UIIconTitleValuePatternObject)

Ref<Pattern> Pattern::DoCreate(const ObjectRef& inParentTransform, std::string_view inName) {
    if (!inParentTransform) return nullptr;
    ObjectRef carrier = inName.empty() ? inParentTransform : inParentTransform->find(inName);
    if (!carrier) {
        engine::logError(inParentTransform->path() + " has no child " + std::string(inName));
        // With this fallback a misspelt name yields the parent's own pattern, and what the caller
        // then sets lands on the parent's parts.
        carrier = inParentTransform;
    }
    const Ref<Pattern> pattern = carrier->getOrAdd<Pattern>();
    pattern->Init();
    return pattern;
}

// The pointer leads into the component itself, so it must not be kept past the component's life.
Pattern::ViewInfo* Pattern::GetClassInfo(const ObjectRef& inParentTransform, std::string_view inName) {
    const Ref<Pattern> pattern = DoCreate(inParentTransform, inName);
    return pattern ? &pattern->classInfo : nullptr;
}

Ref<engine::Sprite> Pattern::GetUISprite(const ObjectRef& inParentTransform, std::string_view inName) {
    return GetUIComponent<engine::Sprite>(inParentTransform, inName);
}

Ref<engine::Texture> Pattern::GetUITexture(const ObjectRef& inParentTransform, std::string_view inName) {
    return GetUIComponent<engine::Texture>(inParentTransform, inName);
}

Ref<engine::Label> Pattern::GetUILabel(const ObjectRef& inParentTransform, std::string_view inName) {
    return GetUIComponent<engine::Label>(inParentTransform, inName);
}

void Pattern::Init() {
    // The flag is set before any binding because the duplicate check below goes through
    // GetChildUIPatternList, which calls Init again and would otherwise recurse without end. It
    // also keeps a second call from listing the children twice.
    if (std::exchange(isInit, true)) return;
    const ObjectRef own = &object();
    classInfo.onselfWidget = own->get<engine::Widget>();
    classInfo.onselfPanel = own->get<engine::Panel>();
    classInfo.oneselfButton = own->get<engine::Button>();
    classInfo.oneselfSlider = own->get<engine::Slider>();
    engine::onClick(classInfo.oneselfButton, this, [this] {
        if (classInfo.isClickable) classInfo.onClickOneselfButtonListener();
    });
    if (classInfo.oneselfSlider)
        classInfo.oneselfSlider->onChange.set(this, [this] { classInfo.onClickOneselfChangeSliderListener(); });

    classInfo.fgSprite = GetUISprite(own, "fg");
    classInfo.bgSprite = GetUISprite(own, "bg");
    classInfo.iconSprite = GetUISprite(own, "icon");
    classInfo.iconTexture = GetUITexture(own, "icon");
    classInfo.subIconSprite = GetUISprite(own, "subIcon");
    classInfo.subIconTexture = GetUITexture(own, "subIcon");
    classInfo.valueLabel = GetUILabel(own, "value");
    classInfo.titleLabel = GetUILabel(own, "title");
    classInfo.subValueLabel = GetUILabel(own, "subValue");

    for (const ObjectRef& child : own->children()) {
        const Ref<Pattern> pattern = child->get<Pattern>();
        if (!pattern) continue;
        // A child may not have been created yet when its parent is bound, so it is bound here; its
        // own call later does nothing.
        pattern->Init();
        // Checked before the push, or the child would find itself. A duplicate still joins the
        // list, but a lookup by name stops at the first.
        if (GetChildUIPattern(child->name())) engine::logError(child->path() + " is the second pattern of its name");
        childUIPatternList.push_back(pattern);
    }
}

Ref<Pattern> Pattern::GetChildUIPattern(std::string_view inName) {
    for (const Ref<Pattern>& child : GetChildUIPatternList())
        if (child && child->object().name() == inName) return child;
    return nullptr;
}

const std::vector<Ref<Pattern>>& Pattern::GetChildUIPatternList() {
    Init();
    return childUIPatternList;
}

// A bar that only shows does as well as a slider.
float Pattern::SliderValue() const {
    // Looked up at each call, since classInfo keeps only a Slider. Without a bar the value is 0.
    const Ref<engine::Progress> bar = object().get<engine::Progress>();
    return bar ? bar->value() : 0;
}

void Pattern::SetSliderValue(float value) {
    if (const Ref<engine::Progress> bar = object().get<engine::Progress>()) bar->setValue(value);
}

void Pattern::SetSubIconTexture(std::string_view inIconName) {
    const Ref<engine::Texture> texture = classInfo.subIconTexture;
    // Hidden before the request, so that a load which finishes at once still ends with the texture
    // shown.
    engine::hide(texture);
    engine::loadInto(texture, inIconName, [texture] { engine::show(texture); });
}

void Pattern::SetPattenColor(bool isGrayPattern) {
    const engine::Colour colour = isGrayPattern ? engine::Colour{0.5f, 0.5f, 0.5f, 1} : engine::Colour{};
    const Ref<engine::Widget> parts[] = {classInfo.fgSprite,      classInfo.bgSprite,    classInfo.iconSprite,
                                         classInfo.subIconSprite, classInfo.iconTexture, classInfo.subIconTexture,
                                         classInfo.valueLabel,    classInfo.titleLabel,  classInfo.subValueLabel};
    for (const Ref<engine::Widget>& part : parts)
        if (part) part->setColour(colour);
}

Ref<engine::PressListener> Pattern::GetComponent_UIEventListener() {
    return object().getOrAdd<engine::PressListener>();
}

void Pattern::SetOnPressListener(engine::Action<> inOnAction, float inDelay) {
    constexpr float kLongPress = 0.3f;
    classInfo.onPressOneselfButton = std::move(inOnAction);
    // The delay only picks between two waits: 0.2 gives 0, while 0.5 gives 0.3.
    GetComponent_UIEventListener()->ACT_PRESS = [this, wait = inDelay < kLongPress ? 0 : kLongPress](bool down) {
        // Press and release both drop the pending timer first, so an early release cancels the
        // action and a repeated press cannot leave two timers running.
        if (const TimerPtr pending = std::exchange(onPressEventDelayTimer, nullptr)) pending->Remove();
        if (down) onPressEventDelayTimer = delay(this, wait, classInfo.onPressOneselfButton);
    };
}

}  // namespace zorvane
