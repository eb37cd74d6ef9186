/*
 * Lets the player back a club in the pairs of the finals with gold. PopupClubCheer joins the
 * server's pairs with their club records and makes a ClubMatchingCheer row for each; a row opens
 * PopupClubCheerSum for the amount and then sends the request itself. Throughout, 1 means the
 * first club of a pair, 2 the second and 0 neither. A failed request travels back up through the
 * finish actions and closes the whole list, while a success redraws its row.
 */
#include "game/ui/community/club_battle/popup_club_cheer.h"

#include <cmath>

#include "engine/base/format.h"
#include "engine/base/lists.h"
#include "engine/base/text.h"
#include "engine/layouts/template.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/net/requests/club_battle_requests.h"
#include "game/ui/community/club/club_looks.h"
#include "game/ui/community/club_battle/club_battle_phases.h"
#include "game/ui/community/club_battle/club_battle_view_play.h"
#include "game/ui/framework/popup_frame.h"
#include "game/ui/widgets/cards/card_looks.h"

namespace zorvane {

using engine::bound;
using engine::format;
using engine::toText;

COMPONENT(ClubCheerTeam)
COMPONENT(ClubMatchingCheer)
COMPONENT(PopupClubCheer)
COMPONENT(PopupClubCheerSum)

namespace {

constexpr float kPairPitch = 120;
constexpr float kFirstPairY = 90;
constexpr engine::Vec2 kCardSize{1184, 496};  // with two pairs

int heldGold() { return account().userData.teamInfoData.GetGoodsCount(GoodsId::GOLD); }

}  // namespace

// The largest multiple of least that both the held gold and the cap allow, but not below least
// itself. With least 100 and cap 1000, 750 held gives 7 * 100 = 700, while 50 held gives 0, which
// is raised to 100. The caller must pass a least above 0, as it is a divisor.
int mostStake(int least, int cap, int held) { return std::max(least, std::min(held, cap) / least * least); }

void ClubCheerTeam::SetInfo(const GuildCheerInfo& club) {
    showClubMark(m_TxMark, club.GuildMark);
    setText(m_LbLevel, levelText(club.GuildLevel));
    setText(m_LbRank, format(GetUIText("Commodity_Ranking"), club.Rank));
    setText(m_LbName, engine::escapeMarkup(club.GuildName));
    setText(m_LbRecord, format(GetUIText("Commodity_RecordWin"), club.TotalWin) + " " +
                            format(GetUIText("Commodity_RecordLose"), club.TotalLose));
    setText(m_LbBattlePower, toText(club.TotalBattlePower, "N0"));
    setText(m_LbPoint, toText(club.TotalBattlePoint, "N0"));
    setText(m_LbStar, toText(club.TotalStarCount, "N0"));
    setText(m_LbAttack, attacksLeftText(club.MemberCount, club.TotalAttackCount));
}

void ClubMatchingCheer::SetData(const Guild& guild, int cheerTeam, engine::Action<bool> inOnFinish) {
    m_Guild = guild;
    m_inOnFinish = std::move(inOnFinish);
    SetInfo();
    SetCheerButton(cheerTeam);
}

void ClubMatchingCheer::SetInfo() {
    m_TeamA->SetInfo(m_Guild.m_TeamA.m_Guild);
    m_TeamB->SetInfo(m_Guild.m_TeamB.m_Guild);
}

void ClubMatchingCheer::SetButton() {
    onClick(m_TeamA->m_BtnCheer, this, &ClubMatchingCheer::OnClickCheerA);
    onClick(m_TeamB->m_BtnCheer, this, &ClubMatchingCheer::OnClickCheerB);
}

void ClubMatchingCheer::SetCheerButton(int cheerTeam) {
    const bool isRunning = currentPhase().isFinals && currentPhase().isBattle;
    for (int number = 1; const auto& team : {m_TeamA, m_TeamB}) {
        show(team->m_ObjScore, isRunning);
        show(team->m_BtnCheer, !isRunning && cheerTeam == 0);
        // number++ stands left of the && so that it counts on in every pass. With cheerTeam 2 the
        // first club compares 2 with 1 and the second 2 with 2, so the mark goes to the second.
        show(team->m_ObjCheer, cheerTeam == number++ && !isRunning);
    }
}

void ClubMatchingCheer::PopupClubCheerSum(int number) {
    // The namespace is needed, since the plain name finds this method and not the class.
    if (const auto chooser = windows().ShowPopup<zorvane::PopupClubCheerSum>())
        chooser->SetInfo(number, bound(this, &ClubMatchingCheer::cheer));
}

void ClubMatchingCheer::cheer(int number, int gold) {
    const auto answered = [this, number](bool ok) {
        if (!ok) return m_inOnFinish(false);
        SetCheerButton(number);
        toast("ToastMsg_DecideClubCheer");
    };
    const ClubCheerInfo& side = number == 1 ? m_Guild.m_TeamA : m_Guild.m_TeamB;
    testPhotonServer::RequestGuildMatchCheer(side.m_Guild.GuildCode, gold, bound(this, answered));
}

void PopupClubCheer::SetData(const ResHighRankGuildList& highRankGuildList, engine::Action<bool> _isFinish) {
    m_isFinish = std::move(_isFinish);
    m_GuildList.clear();
    const std::vector<GuildCheerInfo>& clubs = highRankGuildList.guildInfos;
    for (const auto& [homeCode, awayCode, cheered] : highRankGuildList.matchPairs) {
        const auto home = std::ranges::find(clubs, homeCode, &GuildCheerInfo::GuildCode);
        const auto away = std::ranges::find(clubs, awayCode, &GuildCheerInfo::GuildCode);
        // A pair without both records is dropped, so positions in m_GuildList can differ from
        // those in matchPairs.
        if (home == clubs.end() || away == clubs.end()) continue;
        m_GuildList.push_back({{*home, cheered == homeCode}, {*away, cheered == awayCode}});
    }
    TeamCreate();
    SetLabel();
}

int PopupClubCheer::GetCheerIndex(int index) const {
    const auto [home, away] = engine::valueAt(m_GuildList, index);
    return home.isCheer ? 1 : away.isCheer ? 2 : 0;
}

void PopupClubCheer::ClubCheerCheck(bool isResult) {
    m_isFinish(isResult);
    if (!isResult) OnClickClose();
}

void PopupClubCheer::TeamCreate() {
    for (int i = 0; const ClubMatchingCheer::Guild& pair : m_GuildList) {
        const auto row = engine::instantiate("ClubMatchingCheer", m_Parent);
        row->setName(format("Pair{0}", i));
        row->setPosition({0, -kPairPitch * static_cast<float>(i), 0});
        row->get<ClubMatchingCheer>()->SetData(pair, GetCheerIndex(i++), bound(this, &PopupClubCheer::ClubCheerCheck));
    }
    // The final has one pair, and a card that is lower by the other.
    const float spare = m_GuildList.size() == 1 ? kPairPitch : 0;
    // A single pair has a spare of 120, which puts the rows at 90 - 60 = 30, the footer at 60 and
    // the card's height at 496 - 120 = 376.
    m_Parent->setPosition({0, kFirstPairY - spare / 2, 0});
    Footer->setPosition({0, spare / 2, 0});
    object().get<PopupFrame>()->setSize(kCardSize.x, kCardSize.y - spare);
}

void PopupClubCheer::SetLabel() {
    const ClubPhase& phase = currentPhase();
    if (!phase.isFinals) return;
    show(m_ObjTime, phase.isCheering);
    setText(m_lblTitle, GetUIText(phase.cheerTitle));
    setText(m_LbOnging, phase.isCheering ? "" : GetUIText("Commodity_Ongoing"));
    if (!phase.isCheering) return setText(m_LbDesc, GetUIText("ClubBattle_Ongoing_NoticeText"));
    // payout is a pointer to a member of the rules, so each phase can name its own field; it is
    // read only while cheering, as the line above returns otherwise.
    setText(m_LbDesc, format(GetUIText("ClubBattle_Cheer_NoticeCheerClubBattle"),
                             (*tables().GetClubBattleSetData()).*phase.payout));
    setText(m_LbGuildBattle, GetUIText(phase.cheerUntil));
    SetTime();
}

void PopupClubCheer::SetTime() { countDown(m_LbGuildBattleTime, phaseEnd(), clockText); }

void PopupClubCheerSum::Init() {
    PopupBase::Init();
    const auto rules = tables().GetClubBattleSetData();
    const ClubPhase& phase = currentPhase();
    // At least 1, because the minimum serves as divisor in mostStake and OnChangeSlider.
    SelectGold = SelectMinGold = std::max(rules->CheerMinGold, 1);
    // Outside the cheering phase the cap is 0, so the maximum falls back to the minimum and leaves
    // a single amount.
    SelectMaxGold = mostStake(SelectMinGold, phase.isCheering ? (*rules).*phase.mostStake : 0, heldGold());
    m_Slider->onChange.set(this, &PopupClubCheerSum::OnChangeSlider);
    UpdateSlide();
    SetButton();
}

void PopupClubCheerSum::SetButton() {
    onClick(m_btnPlus, this, &PopupClubCheerSum::OnClickPlus);
    onClick(m_btnMinus, this, &PopupClubCheerSum::OnClickMinus);
    onClick(m_btnCancel, this, &PopupClubCheerSum::OnClickClose);
    onClick(m_btnConfirm, this, &PopupClubCheerSum::OnClickDecide);
}

void PopupClubCheerSum::SetInfo(int teamNumber, engine::Action<int, int> isAction) {
    m_TeamNumber = teamNumber;
    m_DecideAction = std::move(isAction);
}

bool PopupClubCheerSum::isUserGold() const { return heldGold() >= SelectMinGold; }

void PopupClubCheerSum::OnClickPlus() {
    // The maximum is itself a multiple of the minimum, so the limit keeps the amount on a whole
    // step.
    SelectGold = std::min(SelectGold + SelectMinGold, SelectMaxGold);
    UpdateSlide();
}

void PopupClubCheerSum::OnClickMinus() {
    SelectGold = std::max(SelectGold - SelectMinGold, SelectMinGold);
    UpdateSlide();
}

void PopupClubCheerSum::OnChangeSlider() {
    const int pointedAt = engine::toInt(std::nearbyint(m_Slider->value() * static_cast<float>(SelectMaxGold)));
    // Rounds down to a whole step: with a minimum of 100 and a maximum of 700, the middle gives
    // 350 and so 300. A player below the minimum gets the held gold instead, which UpdateSlide
    // recognises as short.
    SelectGold = isUserGold() ? pointedAt / SelectMinGold * SelectMinGold : heldGold();
    UpdateSlide();
}

void PopupClubCheerSum::UpdateSlide() {
    // Has to be worked out before the next line lifts SelectGold to the minimum, after which it
    // would be false in every case.
    const bool isShort = SelectGold < SelectMinGold && !isUserGold();
    SelectGold = std::max(SelectGold, SelectMinGold);
    m_btnConfirm->setEnabled(!isShort);
    m_Slider->setValue(static_cast<float>(SelectGold) / static_cast<float>(SelectMaxGold));
    for (const auto& label : {m_lbGold, m_lblTotalGold}) {
        setText(label, toText(SelectGold, "N0"));
        if (isShort) label->setColour({1, 0, 0, 1});
    }
}

void PopupClubCheerSum::OnClickDecide() {
    // Init begins at the minimum, which UpdateSlide does not take as short, so the held gold is
    // checked once more here.
    if (!isUserGold()) return toast("ToastMsg_LackOfMoney");
    Answer(m_DecideAction, m_TeamNumber, SelectGold);
}

}  // namespace zorvane
