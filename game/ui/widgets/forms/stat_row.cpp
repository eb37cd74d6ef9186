/*
 * Spreads a name and a value over one width, and joins two differing values with an arrow.
 */
#include "game/ui/widgets/forms/stat_row.h"

#include "engine/base/format.h"
#include "engine/widgets/sprite.h"
#include "game/app/common/constants.h"

namespace zorvane {

COMPONENT(StatRow)

void StatRow::created() {
    for (const auto& [label, side] : {std::pair(m_lblName, -1.f), std::pair(m_lblValue, 1.f)}) {
        // At a width of 360 the labels stand at -180 and 180, each 180 wide.
        label->object().setPosition({side * width / 2, 0, 0});
        label->setSize(width / 2, label->height());
    }
    if (const auto line = object().getBelow<engine::Sprite>()) line->setSize(width, line->height());
}

void StatRow::Show(std::string_view name, std::string_view value) {
    setText(m_lblName, name);
    setText(m_lblValue, value);
}

void StatRow::Show(std::string_view name, std::string_view before, std::string_view after) {
    // Equal texts are shown once, without arrow or green.
    if (before == after) return Show(name, before);
    Show(name, std::string(before) + " ▶ " + engine::format(Constants::COLOR_TEXT_GREEN_CODE, after));
}

}  // namespace zorvane
