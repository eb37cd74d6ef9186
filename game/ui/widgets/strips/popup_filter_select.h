#pragma once

#include <optional>
#include <vector>

#include "game/account/sorted_lists.h"
#include "game/ui/framework/popup_base.h"
#include "game/ui/widgets/strips/filter_flags.h"

namespace zorvane {

// Edits a copy of a list's filter: a button for each flag. Only the confirm button hands anything back.
class PopupFilterBase : public PopupBase {
    FIELDS(PopupFilterBase, PopupBase, m_btnReset, m_btnConfirm)
    HANDLERS(OnClickReset, OnClickConfirm)
public:
    void Init() override;
    void OnClickReset();
    virtual void OnClickConfirm() = 0;

protected:
    struct Group {
        const FlagButtons& buttons;
        std::vector<bool>& flags;
        engine::Action<int> clicked;
    };
    virtual std::vector<Group> groups() = 0;

    void toggle(std::vector<bool>& flags, int index);
    void RefreshButton();
    bool isAnySet();
    static void enable(const FlagButtons& buttons, bool isEnabled);

private:
    void InitButton();
    void SetFilterButton();

    engine::Ref<engine::Button> m_btnReset, m_btnConfirm;
};

class PopupFilterSelect : public PopupFilterBase {
    FIELDS(PopupFilterSelect, PopupFilterBase, m_listFilterPlayer, m_listFilterRarity, m_listFilterElement,
           m_listFilterAttribute, m_listFilterGrade)
public:
    // The flags for the kind of player are kept also while they cannot be changed.
    void SetFilter(const std::optional<FilterInfo>& filter, bool isPlayerButtonEnable);
    std::optional<FilterInfo> CheckFilterData();  // none when no flag is set
    engine::Action<std::optional<FilterInfo>> ACT_UPDATE;

    void OnClickFilterPlayer(int index) { toggle(m_Filter.Player, index); }
    void OnClickFilterRarity(int index) { toggle(m_Filter.Rare, index); }
    void OnClickFilterElement(int index) { toggle(m_Filter.Element, index); }
    void OnClickFilterAttribute(int index) { toggle(m_Filter.Attribute, index); }
    void OnClickFilterGrade(int index) { toggle(m_Filter.Grade, index); }
    void OnClickConfirm() override { Answer(ACT_UPDATE, CheckFilterData()); }

private:
    std::vector<Group> groups() override;

    FlagButtons m_listFilterPlayer, m_listFilterRarity, m_listFilterElement, m_listFilterAttribute, m_listFilterGrade;
    FilterInfo m_Filter;
};

class PopupFilterSelectEquip : public PopupFilterBase {
    FIELDS(PopupFilterSelectEquip, PopupFilterBase, m_listFilterItem, m_listFilterType, m_listFilterRare,
           m_listFilterGrade, m_listFilterOptionStat)
public:
    using Filter = EquipFilterInfo;

    // The flags for the kind of item are kept also while they cannot be changed.
    void SetFilter(const Filter& inFilter, bool isFilterItemButtonEnable);
    const Filter& CheckFilterData() const { return m_Filter; }
    engine::Action<Filter> ACT_UPDATE;

    void OnClickFilterItem(int index) { toggle(m_Filter.ITEM, index); }
    void OnClickFilterType(int index) { toggle(m_Filter.TYPE, index); }
    void OnClickFilterRare(int index) { toggle(m_Filter.RARE, index); }
    void OnClickFilterGrade(int index) { toggle(m_Filter.GRADE, index); }
    void OnClickFilterOptionStat(int index) { toggle(m_Filter.OPTION_STAT, index); }
    void OnClickConfirm() override { Answer(ACT_UPDATE, m_Filter); }

private:
    std::vector<Group> groups() override;

    FlagButtons m_listFilterItem, m_listFilterType, m_listFilterRare, m_listFilterGrade, m_listFilterOptionStat;
    Filter m_Filter;
};

// Opens the popup on a filter that is a field of `owner`. `withKinds`: the kind of player or item can be chosen, too.
// `changed` follows a confirmation.
void editFilter(engine::Component& owner, std::optional<FilterInfo>& filter, bool withKinds,
                engine::Action<> changed = {});
void editFilter(engine::Component& owner, EquipFilterInfo& filter, bool withKinds, engine::Action<> changed = {});

}  // namespace zorvane
