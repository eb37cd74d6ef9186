#pragma once

#include <string>

#include "engine/objects/component.h"

namespace engine {
class Label;
}

namespace zorvane {

// Gives the label on its object the text of a key that code may change, in the font of the device's language.
class UIText_localizing : public engine::Component {
    FIELDS(UIText_localizing, engine::Component, textTableKey, labelParent)
public:
    // A key without a text leaves the label as it is.
    void SetLocalizingText(std::string_view TableKey);
    void SetLocalizingText();

    void created() override;

private:
    std::string textTableKey;
    engine::Ref<engine::Label> labelParent;
};

}  // namespace zorvane
