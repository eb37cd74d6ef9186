#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/ui/framework/popup_base.h"
#include "game/ui/widgets/cards/player_thumbnail.h"
#include "game/ui/widgets/lists/ui_list_view.h"
#include "game/ui/widgets/strips/strip_order.h"
#include "game/ui/widgets/team_player_slot.h"

namespace zorvane {

// The base of the popups that build a mode's own team: its places, beside the list of those who may join.
class PopupTeamPlaces : public PopupBase {
    FIELDS(PopupTeamPlaces, PopupBase, m_BtnBackPanel, m_btnAutoJoin, m_btnAllRemove, m_BtnFilter, m_lblBattlePower,
           m_lblLeaderPassive, m_listPlayerSlot, _ListView)

public:
    void Init() override;
    void UpdateCharInv(UserCharacterPtr character);  // selects it in the list
    void OnClickFilter();

protected:
    using eState = TeamPlayerSlot::eState;
    using Scroll = CUIListView::Scroll;
    static constexpr int kNowhere = -1;

    virtual void OnClickTeamPlayerSlot(int place, eState state, UserCharacterPtr character) = 0;
    virtual void OnClickScrollViewItem(int index, UserCharacterPtr character) = 0;
    virtual void OnClickAutoJoin() = 0;
    virtual void OnClickAllRemove() = 0;
    virtual void ResetSelectState() = 0;
    virtual std::string tagOf(const UserCharacterPtr& listed) const = 0;  // empty for none

    // The account's players that pass the filter, without these.
    UserCharacters playersBesides(const UserCharacters& members) const;
    void showList(UserCharacters listed, Scroll scroll);
    void UpdateLeaderPassive(const UserCharacterPtr& leader);

    engine::Ref<engine::Button> m_BtnBackPanel, m_btnAutoJoin, m_btnAllRemove, m_BtnFilter;
    engine::Ref<engine::Label> m_lblBattlePower, m_lblLeaderPassive;
    std::vector<engine::Ref<TeamPlayerSlot>> m_listPlayerSlot;
    CUIListView _ListView;

    UserCharacters viewUcDataList;
    UserCharacterPtr m_CurSelectInvenUcData;  // at most one of these two at a time
    int m_CurSelectSlot = kNowhere;

private:
    void OnClickBackPanel() { ResetSelectState(); }
    static void OnLongPressTeamPlayerSlot(UserCharacterPtr character);
    static void OnLongPressScrollViewItem(UserCharacterPtr character);
    void UpdateCharThumbSlot(PlayerThumbnail& card, const UserCharacterPtr& character, int index);

    std::optional<FilterInfo> m_Filter;
};

}  // namespace zorvane
