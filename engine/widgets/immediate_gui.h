#pragma once

#include "engine/widgets/basic_widgets.h"

namespace engine {

// Widgets for tools that say anew in every frame's update what they show. Areas are pixels from the screen's upper
// left corner. Each widget is a copy of a hidden model with its pivot at that corner, and keeps its turn among its kind
// from frame to frame; what is no longer asked for is hidden.
class ImmediateGui : public Component {
    FIELDS(ImmediateGui, Component, m_labelModel, m_buttonModel, m_fieldModel, m_secretModel)
public:
    Ref<Label> label(Rect area, std::string_view text);
    bool button(Rect area, std::string_view text);  // true once after a click
    void textField(Rect area, std::string& text, int limit);
    void passwordField(Rect area, std::string& text, int limit);

    void lateUpdate() override;

private:
    struct Slot {
        Ref<Object> object;
        std::string text;  // of a field, when it was last asked for
    };
    struct Pool {
        std::vector<Slot> slots;
        size_t used = 0;
    };
    Slot& take(Pool& pool, const Object& model, Rect area);
    static void edit(Slot& slot, std::string& text, int limit);

    Ref<Object> m_labelModel, m_buttonModel, m_fieldModel;
    Ref<Object> m_secretModel;  // an input whose own label is hidden, with a label "Mask" below it
    Pool m_labels, m_buttons, m_fields, m_secrets;
    Ref<Object> m_clicked;
};

}  // namespace engine
