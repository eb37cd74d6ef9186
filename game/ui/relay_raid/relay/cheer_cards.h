/*
 * Ties each group of cheers to its target set and card frame, and declares the card, the popup for
 * picking one and the popup that sums them up. Both popups read the current run when they start,
 * so neither has to be given data. kCheerGroups is shared: it picks a card's frame and orders the
 * summary.
 */
#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/ui/relay_raid/relay/relay_run.h"
#include "game/ui/widgets/forms/popup_confirm.h"
#include "game/ui/widgets/scopes.h"

namespace zorvane {

// Those whom a cheer is for.
struct CheerGroup {
    int targetSetId;
    std::string_view frame;
};
inline constexpr std::array kCheerGroups{CheerGroup{103, "Relay_CheerPack_Passion"},
                                         CheerGroup{104, "Relay_CheerPack_Fighting"},
                                         CheerGroup{105, "Relay_CheerPack_Courage"}};

// Repeated buffs stay in the result, so its size is the number of cards in the group.
Rows<JRelayGameCheerBuffData> ownedCheers(const CheerGroup& group);

// A cheer card on offer.
class SelectCard : public engine::Component {
    FIELDS(SelectCard, engine::Component, m_Button, m_Frame, m_Check, m_Desc, m_listStar)

public:
    void SetData(const RelayGameCheerCard& card, engine::Action<> tapped);
    // isIdle is true for all cards while none is chosen.
    void SetSelect(bool isSelect, bool isIdle);

private:
    void UpdateStar(int grade);
    void UpdateFrameSprite(int targetSetId);

    engine::Ref<engine::Button> m_Button;
    engine::Ref<engine::Sprite> m_Frame;
    engine::Ref<engine::Object> m_Check;
    engine::Ref<engine::Label> m_Desc;
    std::vector<engine::Ref<engine::Object>> m_listStar;
};

// After a won stage one of the offered cards must be picked.
class PopupRelayCheerCardSelect : public PopupConfirm {
    FIELDS(PopupRelayCheerCardSelect, PopupConfirm, m_listCard, m_Message_Select, m_BtnToolTip)

public:
    // Reports the press as handled, so that it does not close the popup.
    bool OnClickBackButton() override { return true; }
    void OnClickConfirm() override;
    void started() override;

private:
    void SetData(std::vector<RelayGameCheerCard> cards);
    void OnClickCard(size_t index);
    void OnClickToolTip();
    void select(std::optional<size_t> index);

    std::vector<engine::Ref<SelectCard>> m_listCard;
    engine::Ref<engine::Object> m_Message_Select;
    engine::Ref<engine::Button> m_BtnToolTip;
    // Runs parallel to m_listCard; widgets beyond its end are hidden.
    std::vector<RelayGameCheerCard> m_listCardInfo;
    // Empty while no card is chosen; confirming then does nothing.
    std::optional<size_t> m_SelectCard;
    ScopedObject m_ToolTipTeamInfo;
};

// What the cards of this run add up to, group by group.
class PopupRelayCheerCardInfo : public PopupConfirm {
    FIELDS(PopupRelayCheerCardInfo, PopupConfirm, m_CardCount, m_CardBuffList, m_EmptyMsg, m_Effect)

public:
    void started() override;

private:
    void UpdateView();

    std::vector<engine::Ref<engine::Label>> m_CardCount, m_CardBuffList, m_EmptyMsg;
    std::vector<engine::Ref<engine::Object>> m_Effect;
};

}  // namespace zorvane
