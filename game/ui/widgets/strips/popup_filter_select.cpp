#include "game/ui/widgets/strips/popup_filter_select.h"

#include "engine/base/lists.h"
#include "engine/widgets/basic_widgets.h"
#include "game/app/common/zorvane_util.h"

namespace zorvane {

COMPONENT(PopupFilterSelect)
COMPONENT(PopupFilterSelectEquip)

void PopupFilterBase::Init() {
    PopupBase::Init();
    onClick(m_btnReset, this, &PopupFilterBase::OnClickReset);
    onClick(m_btnConfirm, this, &PopupFilterBase::OnClickConfirm);
    for (const Group& group : groups())
        for (int i = 0; i < std::ssize(group.buttons); ++i)
            onClick(group.buttons[i], this, [this, &flags = group.flags, i] { toggle(flags, i); });
    RefreshButton();
}

void PopupFilterBase::toggle(std::vector<bool>& flags, int index) {
    if (index >= 0 && index < std::ssize(flags)) flags[index].flip();
    RefreshButton();
}

void PopupFilterBase::OnClickReset() {
    for (const Group& group : groups()) group.flags.assign(group.flags.size(), false);
    RefreshButton();
}

void PopupFilterBase::RefreshButton() {
    for (const auto& [buttons, flags] : groups())
        for (size_t i = 0; i < buttons.size(); ++i)
            engine::show(buttons[i]->object().find("check"), i < flags.size() && flags[i]);
}

bool PopupFilterBase::isAnySet() {
    return std::ranges::any_of(groups(), [](const Group& group) { return engine::contains(group.flags, true); });
}

void PopupFilterBase::enable(const Buttons& buttons, bool isEnabled) {
    for (const auto& button : buttons) ZorvaneUtil::SetButtonEnable(button, isEnabled, isEnabled);
}

void PopupFilterSelect::SetFilter(const std::optional<FilterInfo>& filter, bool isPlayerButtonEnable) {
    m_Filter = filter.value_or(FilterInfo());
    enable(m_listFilterPlayer, isPlayerButtonEnable);
    RefreshButton();
}

std::optional<FilterInfo> PopupFilterSelect::CheckFilterData() {
    return isAnySet() ? std::optional(m_Filter) : std::nullopt;
}

std::vector<PopupFilterBase::Group> PopupFilterSelect::groups() {
    return {{m_listFilterPlayer, m_Filter.Player},
            {m_listFilterRarity, m_Filter.Rare},
            {m_listFilterElement, m_Filter.Element},
            {m_listFilterAttribute, m_Filter.Attribute},
            {m_listFilterGrade, m_Filter.Grade}};
}

void PopupFilterSelectEquip::SetFilter(const Filter& inFilter, bool isFilterItemButtonEnable) {
    m_Filter = inFilter;
    enable(m_listFilterItem, isFilterItemButtonEnable);
    RefreshButton();
}

std::vector<PopupFilterBase::Group> PopupFilterSelectEquip::groups() {
    return {{m_listFilterItem, m_Filter.ITEM},
            {m_listFilterType, m_Filter.TYPE},
            {m_listFilterRare, m_Filter.RARE},
            {m_listFilterGrade, m_Filter.GRADE},
            {m_listFilterOptionStat, m_Filter.OPTION_STAT}};
}

}  // namespace zorvane
