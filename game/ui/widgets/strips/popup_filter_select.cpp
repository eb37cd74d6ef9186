/*
 * Runs the filter popups on a private copy of a filter. Each popup describes itself through
 * groups(), which pairs buttons with flags and a click action; the base class wires, draws, resets
 * and tests the flags through that alone. A click flips one flag and redraws, and confirming sends
 * the copy out through ACT_UPDATE. The editFilter functions open the popup, store its answer in
 * the owner's field and then call the owner back.
 */
#include "game/ui/widgets/strips/popup_filter_select.h"

#include "engine/base/lists.h"
#include "engine/widgets/basic_widgets.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {

using engine::bound;

COMPONENT(PopupFilterSelect)
COMPONENT(PopupFilterSelectEquip)

void PopupFilterBase::Init() {
    PopupBase::Init();
    InitButton();
    RefreshButton();
}

void PopupFilterBase::InitButton() {
    SetFilterButton();
    onClick(m_btnReset, this, &PopupFilterBase::OnClickReset);
    onClick(m_btnConfirm, this, &PopupFilterBase::OnClickConfirm);
}

void PopupFilterBase::SetFilterButton() {
    // The groups are temporary, but onClickFlag copies each action into the button handlers, so
    // nothing refers back to them.
    for (const Group& group : groups()) onClickFlag(group.buttons, group.clicked);
}

// The flags are a vector inside the popup's m_Filter, so the redraw, which reads m_Filter through
// groups(), shows the flip.
void PopupFilterBase::toggle(std::vector<bool>& flags, int index) {
    flipFlag(flags, index);
    RefreshButton();
}

void PopupFilterBase::OnClickReset() {
    // Keeps the length of each vector, because flipFlag ignores an index beyond it: an emptied
    // vector could not be set again. Groups with disabled buttons are cleared as well.
    for (const Group& group : groups()) group.flags.assign(group.flags.size(), false);
    RefreshButton();
}

void PopupFilterBase::RefreshButton() {
    for (const Group& group : groups()) showFlags(group.buttons, group.flags);
}

bool PopupFilterBase::isAnySet() {
    return std::ranges::any_of(groups(), [](const Group& group) { return engine::contains(group.flags, true); });
}

void PopupFilterBase::enable(const FlagButtons& buttons, bool isEnabled) {
    for (const auto& button : buttons) ZorvaneUtil::SetButtonEnable(button, isEnabled, isEnabled);
}

void PopupFilterSelect::SetFilter(const std::optional<FilterInfo>& filter, bool isPlayerButtonEnable) {
    // No filter is edited as a default FilterInfo; CheckFilterData turns it back into none if no
    // flag is set.
    m_Filter = filter.value_or(FilterInfo());
    enable(m_listFilterPlayer, isPlayerButtonEnable);
    RefreshButton();
}

std::optional<FilterInfo> PopupFilterSelect::CheckFilterData() {
    // One set flag in any group is enough to return the whole filter. The player strip takes none
    // as no filtering at all.
    return isAnySet() ? std::optional(m_Filter) : std::nullopt;
}

std::vector<PopupFilterBase::Group> PopupFilterSelect::groups() {
    return {{m_listFilterPlayer, m_Filter.Player, bound(this, &PopupFilterSelect::OnClickFilterPlayer)},
            {m_listFilterRarity, m_Filter.Rare, bound(this, &PopupFilterSelect::OnClickFilterRarity)},
            {m_listFilterElement, m_Filter.Element, bound(this, &PopupFilterSelect::OnClickFilterElement)},
            {m_listFilterAttribute, m_Filter.Attribute, bound(this, &PopupFilterSelect::OnClickFilterAttribute)},
            {m_listFilterGrade, m_Filter.Grade, bound(this, &PopupFilterSelect::OnClickFilterGrade)}};
}

void PopupFilterSelectEquip::SetFilter(const Filter& inFilter, bool isFilterItemButtonEnable) {
    m_Filter = inFilter;
    enable(m_listFilterItem, isFilterItemButtonEnable);
    RefreshButton();
}

std::vector<PopupFilterBase::Group> PopupFilterSelectEquip::groups() {
    return {
        {m_listFilterItem, m_Filter.ITEM, bound(this, &PopupFilterSelectEquip::OnClickFilterItem)},
        {m_listFilterType, m_Filter.TYPE, bound(this, &PopupFilterSelectEquip::OnClickFilterType)},
        {m_listFilterRare, m_Filter.RARE, bound(this, &PopupFilterSelectEquip::OnClickFilterRare)},
        {m_listFilterGrade, m_Filter.GRADE, bound(this, &PopupFilterSelectEquip::OnClickFilterGrade)},
        {m_listFilterOptionStat, m_Filter.OPTION_STAT, bound(this, &PopupFilterSelectEquip::OnClickFilterOptionStat)}};
}

namespace {

// Shared by both kinds of filter; the popup's ACT_UPDATE must accept the same type as the owner's
// field. Without a popup the filter stays as it is and `changed` does not run.
template <class Popup, class Filter>
void editIn(engine::Component& owner, Filter& filter, bool withKinds, engine::Action<> changed) {
    const auto popup = windows().ShowPopup<Popup>();
    if (!popup) return;
    popup->SetFilter(filter, withKinds);
    // Holds a reference to the filter, which therefore has to live as long as the owner that the
    // action is bound to.
    popup->ACT_UPDATE = bound(&owner, [&filter, changed](Filter chosen) {
        // Stored before the call, since `changed` usually rebuilds a list from this very field.
        filter = std::move(chosen);
        changed();
    });
}

}  // namespace

void editFilter(engine::Component& owner, std::optional<FilterInfo>& filter, bool withKinds, engine::Action<> changed) {
    editIn<PopupFilterSelect>(owner, filter, withKinds, std::move(changed));
}

void editFilter(engine::Component& owner, EquipFilterInfo& filter, bool withKinds, engine::Action<> changed) {
    editIn<PopupFilterSelectEquip>(owner, filter, withKinds, std::move(changed));
}

}  // namespace zorvane
