/*
 * Lets the player pick one of the cheer cards offered in a relay run, and sums up the cards
 * already owned. The pick starts from SELECT_ABLE_CHEER_CARD; a tap goes through select, which
 * redraws the cards and the confirm button from one optional index, and confirming sends the
 * card's id to the server and closes the popup when the answer comes. The summary filters
 * LIST_BUFF_CARD with ownedCheers, group by group, and adds up the values of the same stat.
 */
#include "game/ui/relay_raid/relay/cheer_cards.h"

#include "engine/base/format.h"
#include "engine/motion/widget_tween.h"
#include "game/account/areas/relay_game_team_info.h"
#include "game/match/skills/skill_descriptions.h"
#include "game/net/protocol/raid_records.h"
#include "game/net/requests/relay_requests.h"
#include "game/tables/league_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/relay_raid/relay/relay_views.h"

namespace zorvane {

using engine::format;

COMPONENT(SelectCard)
COMPONENT(PopupRelayCheerCardSelect)
COMPONENT(PopupRelayCheerCardInfo)

namespace {

// A line for each stat, in the order in which they came.
std::string summary(const Rows<JRelayGameCheerBuffData>& buffs) {
    // Copies of the rows, so adding up leaves the table's own values alone. Two cards with 5 and 3
    // for one stat become a single line of 8%, worded by the first of them.
    std::vector<JRelayGameCheerBuffData> sums;
    for (const auto& buff : buffs) {
        const auto sum = std::ranges::find(sums, buff->StatType, &JRelayGameCheerBuffData::StatType);
        if (sum == sums.end())
            sums.push_back(*buff);
        else
            sum->Value += buff->Value;
    }
    std::string lines;
    for (const JRelayGameCheerBuffData& sum : sums)
        lines +=
            (lines.empty() ? "" : "\n") + format(GetUIText(sum.BuffText), format("[7CE58B]{0}%[-]", sum.Value), "", "");
    return lines;
}

}  // namespace

Rows<JRelayGameCheerBuffData> ownedCheers(const CheerGroup& group) {
    Rows<JRelayGameCheerBuffData> buffs;
    for (const RelayGameCheer& cheer : relayRun().LIST_BUFF_CARD)
        if (cheer.BUFF->TargetSetId == group.targetSetId) buffs.push_back(cheer.BUFF);
    return buffs;
}

void SelectCard::SetData(const RelayGameCheerCard& card, engine::Action<> tapped) {
    const Row<JRelayGameCheerBuffData> buff = tables().GetRelayGameCheerBuffData(card.buffId);
    onClick(m_Button, this, [tapped] { tapped(); });
    setText(m_Desc, ZorvaneUtil::ParserSkillDesc_Relay(*buff));
    UpdateStar(tables().GetRelayGameCheerCardData(card.cardId)->Grade);
    UpdateFrameSprite(buff->TargetSetId);
}

void SelectCard::UpdateStar(int grade) {
    for (int i = 0; i < std::ssize(m_listStar); ++i) {
        show(m_listStar[i], i < grade);
        // Centres the shown stars around the origin: a grade of 3 gives the factors -1, 0 and 1, a
        // grade of 2 gives -0.5 and 0.5.
        m_listStar[i]->setPosition(engine::Vec3{27.2f, 2.6f, 0} * (static_cast<float>(2 * i + 1 - grade) / 2));
    }
}

void SelectCard::UpdateFrameSprite(int targetSetId) {
    for (const CheerGroup& group : kCheerGroups)
        if (group.targetSetId == targetSetId) setSprite(m_Frame, group.frame);
}

void SelectCard::SetSelect(bool isSelect, bool isIdle) {
    const float size = isSelect ? 1.15f : 1;
    show(m_Check, isSelect);
    object().get<engine::TweenScale>()->setEnabled(isIdle);
    object().setScale({size, size, 1});
}

void PopupRelayCheerCardSelect::started() {
    PopupConfirm::started();
    // The back button is swallowed too, so the player leaves by confirming a card.
    hide(m_btnClose);
    onClick(m_BtnToolTip, this, &PopupRelayCheerCardSelect::OnClickToolTip);
    SetData(relayRun().SELECT_ABLE_CHEER_CARD);
}

void PopupRelayCheerCardSelect::SetData(std::vector<RelayGameCheerCard> cards) {
    m_listCardInfo = std::move(cards);
    // An empty offer would leave the player no way out, as confirming needs a card.
    if (m_listCardInfo.empty()) return OnClickClose();
    for (size_t i = 0; i < m_listCard.size(); ++i) {
        show(m_listCard[i], i < m_listCardInfo.size());
        if (i < m_listCardInfo.size())
            m_listCard[i]->SetData(m_listCardInfo[i], engine::bound(this, [this, i] { OnClickCard(i); }));
    }
    select(std::nullopt);
}

void PopupRelayCheerCardSelect::OnClickCard(size_t index) {
    // A second tap on the chosen card takes the choice back.
    select(m_SelectCard == index ? std::nullopt : std::optional(index));
}

void PopupRelayCheerCardSelect::OnClickToolTip() { openToolTip<ToolTipRelayGameTeam>(m_ToolTipTeamInfo); }

void PopupRelayCheerCardSelect::select(std::optional<size_t> index) {
    m_SelectCard = index;
    // The cards are idle, with their tween running, only while none is chosen.
    for (size_t i = 0; i < m_listCard.size(); ++i) m_listCard[i]->SetSelect(index == i, !index);
    show(m_btnConfirm, index.has_value());
    show(m_Message_Select, !index);
}

void PopupRelayCheerCardSelect::OnClickConfirm() {
    if (!m_SelectCard) return;
    // The index is also the card's place in m_listCardInfo; the popup stays open until the answer.
    testPhotonServer::RequestRelayChearCardSelect(relayRun().CURRENT_STAGE_ID(), m_listCardInfo[*m_SelectCard].cardId,
                                                  engine::bound(this, [this](int, int) { OnClickClose(); }));
}

void PopupRelayCheerCardInfo::started() {
    PopupConfirm::started();
    UpdateView();
}

void PopupRelayCheerCardInfo::UpdateView() {
    // The widget lists follow the order of kCheerGroups and need an entry for each group.
    for (size_t i = 0; i < kCheerGroups.size(); ++i) {
        const auto buffs = ownedCheers(kCheerGroups[i]);
        setText(m_CardCount[i], format("+{0}", static_cast<int>(buffs.size())));
        setText(m_CardBuffList[i], summary(buffs));
        show(m_EmptyMsg[i], buffs.empty());
        show(m_Effect[i], !buffs.empty());
    }
}

}  // namespace zorvane
