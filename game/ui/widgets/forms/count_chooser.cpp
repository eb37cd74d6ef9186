/*
 * Keeps a whole number within a range and draws it. Buttons and slider lead to SetCount, which
 * clamps, redraws and reports a changed number.
 */
#include "game/ui/widgets/forms/count_chooser.h"

#include "engine/base/format.h"
#include "engine/base/numbers.h"
#include "engine/base/text.h"

namespace zorvane {

COMPONENT(CountChooser)

void CountChooser::created() {
    onClick(m_btnMinus, this, &CountChooser::OnClickMinus);
    onClick(m_btnPlus, this, &CountChooser::OnClickPlus);
    onClick(m_btnMax, this, [this] { SetCount(m_most); });
    if (m_slider) m_slider->onChange.set(this, &CountChooser::OnChangeSlider);
}

void CountChooser::OnChangeSlider() {
    // The slider gives a share of the range: at 0.42 between 1 and 11 it means 1 + round(4.2) = 5.
    SetCount(m_least + engine::roundToInt(m_slider->value() * static_cast<float>(m_most - m_least)));
}

void CountChooser::Show(int least, int most, engine::Action<int> changed) {
    m_count = m_least = least;
    m_most = std::max(least, most);
    m_changed = std::move(changed);
    draw();
    m_changed(m_count);
}

void CountChooser::SetCount(int count) {
    const int before = std::exchange(m_count, std::clamp(count, m_least, m_most));
    draw();
    // Compared after clamping, so asking for more than the most tells `changed` nothing.
    if (m_count != before) m_changed(m_count);
}

void CountChooser::draw() {
    setText(m_lblCount, engine::toText(m_count, "N0"));
    const int range = m_most - m_least;
    // A range of one number would divide by 0, so the slider is then drawn full.
    setValue(m_slider, range > 0 ? static_cast<float>(m_count - m_least) / static_cast<float>(range) : 1);
    if (m_btnMinus) m_btnMinus->setEnabled(m_count > m_least);
    for (const auto& more : {m_btnPlus, m_btnMax})
        if (more) more->setEnabled(m_count < m_most);
}

std::optional<int64_t> typedCount(std::string_view text, int shown, bool isTyped) {
    std::string digits = engine::replaceAll(text, ",", "");
    const std::string former = std::to_string(shown);
    // Over an untyped 1, "15" becomes "5"; a text equal to the shown count is kept whole.
    if (!isTyped && digits.starts_with(former) && digits != former) digits.erase(0, former.size());
    return engine::parseNumber<int64_t>(digits);
}

}  // namespace zorvane
