/*
 * Declares a popup that keeps a mode, a selection and two independent pairs of filter and sort
 * order, one for browsing and selling, one for extraction. The click handlers are thin: they
 * change one of these and then call startOver or draw, which rebuild the view from that state.
 * Code that opens the popup calls SetData or SetEnterState and receives a pick through ACT_CHANGE.
 */
#pragma once

#include <array>
#include <vector>

#include "engine/widgets/basic_widgets.h"
#include "game/ui/characters/lists/character_lists.h"
#include "game/ui/framework/popup_base.h"
#include "game/ui/widgets/lists/ui_list_view.h"
#include "game/ui/widgets/strips/filter_flags.h"
#include "game/ui/widgets/strips/strip_order.h"

namespace zorvane {

// References and pointers to these are enough here, so their headers are needed only by the source
// file.
class Button_ChangeState;
class ExtractionPanel;
class PlayerThumbnail;
class SaleTotals;

// The values index the table of titles in the source file, so a new or moved mode needs its title
// at the same position.
ENUM(ePlayerViewMode, List = 0, Sell = 1, Extraction = 2)

// All of the player's characters, filtered and sorted: to pick one, to sell several, or to turn one into keepsakes.
class PopupPlayerView : public PopupBase {
    FIELDS(PopupPlayerView, PopupBase, m_lblTitle, m_CharacterAllList, m_ScrollView, m_BtnSort, m_btnFilterReset,
           m_listFilterPlayer, m_listFilterRare, m_listFilterElement, m_listFilterAttribute, m_listFilterGrade,
           m_ViewListMode, m_btnSaleMode, m_ViewSaleMode, m_Totals, m_lblSelectCount, m_btnAutoSelect, m_btnAutoClear,
           m_btnCancel, m_btnSale, m_CharacterPieceExtraction, m_PieceScrollView, m_BtnCharSort, m_BtnExtractFilter,
           m_TapLegend, m_TapHero, m_BtnExtractCancel)
public:
    using eMode = ePlayerViewMode;

    void Init() override;
    void SetEnterState(const std::string& text1, const std::string& text2) override;  // the first names the mode
    // Keeps the mode, the selection and the scroll position.
    void Refresh() override;
    void SetData(eMode mode);

    void OnClickSaleMode() { startOver(eMode::Sell); }
    void OnClickListMode() { startOver(eMode::List); }
    // There is no neutral extraction view: entering it means opening the legend tab, which
    // overwrites the rarity flags of m_ExtractFilter.
    void OnClickPieceExtraction() { OnClickExtractionLegend(); }
    void OnClickPieceExtractionCancel() { startOver(eMode::List); }

    engine::Action<UserCharacterPtr> ACT_CHANGE;  // the pick

private:
    using Scroll = CUIListView::Scroll;

    bool isExtracting() const { return m_eWindowMode == eMode::Extraction; }
    // Follows m_eWindowMode, so the mode has to be set before a list is filled or refreshed
    // through it.
    CUIListView& list() { return isExtracting() ? m_PieceScrollView : m_ScrollView; }
    void startOver(eMode mode);  // without a selection
    // Rebuilds everything visible from the current state without changing the mode or the
    // selection.
    void draw(Scroll scroll);
    void UpdateCharacterList(const FilterInfo& filter, SortChoice sort);
    void InitScrollView(Scroll scroll);
    void InitPieceScrollView(Scroll scroll);
    void showList(Scroll scroll);
    void UpdateCharThumbSlot(PlayerThumbnail& card, const UserCharacterPtr& character, int index);
    void OnClickItem(const UserCharacterPtr& character);
    void showSelection();
    void selectionChanged();

    // These five change m_Filter only, so they affect browsing and selling but never the
    // extraction list.
    void OnClickFilterPlayer(int index) { toggle(m_Filter.Player, index); }
    void OnClickFilterRare(int index) { toggle(m_Filter.Rare, index); }
    void OnClickFilterElement(int index) { toggle(m_Filter.Element, index); }
    void OnClickFilterAttribute(int index) { toggle(m_Filter.Attribute, index); }
    void OnClickFilterGrade(int index) { toggle(m_Filter.Grade, index); }
    // Takes a reference to a flag vector inside m_Filter, flips it in place and starts over, so
    // characters hidden by the new filter cannot stay selected.
    void toggle(std::vector<bool>& flags, int index);
    void OnClickFilterReset();
    void showFilter();
    void UpdateOrderButton();
    void OnClickOrderButton();
    void OnChangeOrder(eSORT kind);

    void UpdateSaleGoods();
    void UpdateSaleButton();
    void OnClickAutoSelect();
    void OnClickAutoClear() { ResetSelect(); }
    void ResetSelect();
    void OnClickSale();

    void OnClickExtractionLegend() { extractRarity(ePARTS_RARITY::LEGEND); }
    void OnClickExtractionHero() { extractRarity(ePARTS_RARITY::HERO); }
    void extractRarity(ePARTS_RARITY rarity);
    void UpdateExtractOrderButton();
    void OnClickCharacterOrder();
    void OnExtractChangeOrder(eSORT kind);
    void OnClickExtractFilter();

    engine::Ref<engine::Label> m_lblTitle, m_lblSelectCount;
    engine::Ref<engine::Object> m_CharacterAllList, m_ViewListMode, m_ViewSaleMode;
    CUIListView m_ScrollView, m_PieceScrollView;
    FlagButtons m_listFilterPlayer, m_listFilterRare, m_listFilterElement, m_listFilterAttribute, m_listFilterGrade;
    engine::Ref<engine::Button> m_BtnSort, m_btnFilterReset, m_btnSaleMode, m_btnAutoSelect, m_btnAutoClear,
        m_btnCancel, m_btnSale, m_BtnCharSort, m_BtnExtractFilter, m_BtnExtractCancel;
    engine::Ref<SaleTotals> m_Totals;
    engine::Ref<ExtractionPanel> m_CharacterPieceExtraction;
    engine::Ref<Button_ChangeState> m_TapLegend, m_TapHero;

    // Zero until Init reads the limit from the global table.
    int MAX_SELL_COUNT = 0;
    eMode m_eWindowMode = eMode::List;
    // List and Sell share the first filter, so switching between them keeps what the player has
    // set.
    FilterInfo m_Filter, m_ExtractFilter;
    SortChoice m_Sort, m_ExtractSort{eSORT::GRADE};
    // The characters last drawn, in their shown order; the automatic selection chooses from these
    // and not from all that are owned.
    UserCharacters m_listUcDataSort;
    CharacterSelection m_listSelect;  // at most one for an extraction
};

}  // namespace zorvane
