#pragma once

#include <optional>

#include "engine/widgets/basic_widgets.h"

namespace zorvane {

// Lets the player choose how many: by steps, by a slider, or as many as there can be. Template "UI/CountChooser".
class CountChooser : public engine::Component {
    FIELDS(CountChooser, engine::Component, m_btnMinus, m_btnPlus, m_btnMax, m_slider, m_lblCount)
public:
    // Begins at the least, and tells `changed` of that and of every change. A `most` below `least` counts as `least`.
    void Show(int least, int most, engine::Action<int> changed);
    int count() const { return m_count; }
    void SetCount(int count);  // kept within the range

    void OnClickMinus() { SetCount(m_count - 1); }
    void OnClickPlus() { SetCount(m_count + 1); }
    void OnChangeSlider();

    void created() override;

private:
    void draw();

    engine::Ref<engine::Button> m_btnMinus, m_btnPlus, m_btnMax;
    engine::Ref<engine::Slider> m_slider;
    engine::Ref<engine::Label> m_lblCount;

    int m_least = 0, m_most = 0, m_count = 0;
    engine::Action<int> m_changed;
};

// For a field that shows a count: the number that its new text means, if any. The first digit takes the place of a
// count that the player has not typed.
std::optional<int64_t> typedCount(std::string_view text, int shown, bool isTyped);

}  // namespace zorvane
