#pragma once

#include <vector>

#include "engine/widgets/basic_widgets.h"
#include "game/ui/characters/lists/character_lists.h"
#include "game/ui/widgets/forms/popup_confirm.h"
#include "game/ui/widgets/lists/ui_list_view.h"
#include "game/ui/widgets/scopes.h"
#include "game/ui/widgets/strips/filter_flags.h"

namespace zorvane {

class PlayerThumbnail;
struct RewardDatabase;

// Adds the character to a sale, or tells the player that it has no room for more.
void selectForSale(CharacterSelection& selection, const UserCharacterInfo& character, int most);

// What a sale would bring. Template "SaleTotals".
class SaleTotals : public engine::Component {
    FIELDS(SaleTotals, engine::Component, saleGold, saleGem, saleSeed)
public:
    void Show(const UserCharacters& characters);

private:
    engine::Ref<engine::Label> saleGold, saleGem, saleSeed;
};

// Asks once more, sells, and shows what that brought. `ACT_CONFIRM` runs after the answer, also after a refusal.
class PopupSalePlayerMultiConfirm : public PopupConfirm {
    FIELDS(PopupSalePlayerMultiConfirm, PopupConfirm, m_lblSaleCount, m_lblMessage, m_lblWarning)
public:
    void SetData(CharacterSelection listPlayerSn);
    void OnClickConfirm() override;

private:
    void RecieveSellPlayer(bool isSuccess, const RewardDatabase* reward);

    engine::Ref<engine::Label> m_lblSaleCount, m_lblMessage, m_lblWarning;
    CharacterSelection m_listPlayerSN;
};

// Sells several characters, for a strip with a sale button. It starts over whenever it is on top again.
class PopupSalePlayerMulti : public PopupBase {
    FIELDS(PopupSalePlayerMulti, PopupBase, m_btnCancel, m_btnConfirm, m_listFilterElement, m_listFilterGrade,
           _ScrollView, m_Totals)
public:
    static constexpr int MAX_SELL_COUNT = 30;

    void Init() override;
    void Refresh() override;
    void SetData();

    engine::Action<> ACT_CONFIRM;  // whenever it is on top again

    void disabled() override { m_listSelect.clear(); }

private:
    UserCharacters UpdateCharacterList() const;
    void InitScrollView();
    void UpdateCharThumbSlot(PlayerThumbnail& card, const UserCharacterPtr& character, int index);
    void UpdateGoods() { m_Totals->Show(m_listSelect.characters()); }
    void UpdateButtonState();
    void OnClickItem(const UserCharacterPtr& character);
    void OnPressItem(bool isPress);
    void OnLongPressItem(const UserCharacterPtr& character, engine::Vec3 cardPlace);
    void OnClickFilter();
    void OnClickConfirm();

    engine::Ref<engine::Button> m_btnCancel, m_btnConfirm;
    FlagToggles m_listFilterElement, m_listFilterGrade;
    CUIListView _ScrollView;
    engine::Ref<SaleTotals> m_Totals;
    CharacterSelection m_listSelect;
    ScopedObject m_ToolTip;
};

}  // namespace zorvane
