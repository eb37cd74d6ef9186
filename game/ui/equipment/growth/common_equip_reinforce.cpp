/*
 * Shows what the next reinforcement of an item would cost and give, and carries out the attempt.
 * SetData picks the table row for the next step and redraws both sides and the button, in an order
 * that matters. A confirmed attempt goes to the server, and the answer plays a success or failure
 * effect. Once that ends, changed options flash and SetData shows the new state. The escape key is
 * off from the request until the effects are over or the request has failed.
 */
#include "game/ui/equipment/growth/common_equip_reinforce.h"

#include "engine/base/format.h"
#include "engine/motion/widget_tween.h"
#include "game/net/requests/equipment_requests.h"
#include "game/tables/equipment_rules.h"
#include "game/tables/numbered_fields.h"
#include "game/tables/ui_text.h"
#include "game/ui/equipment/equip_parts.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/widgets/cards/equip_thumbnail.h"
#include "game/ui/widgets/effects/play_to_end.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {

using engine::bound;
using engine::format;
using engine::toText;

COMPONENT(ReinforceOption)
COMPONENT(Common_EquipReinforce)
COMPONENT(PopupEquipReinforceConfirm)

namespace {

// The value label grows to 1.3 times its size and back in the plane of the screen; depth stays at
// 1.
constexpr engine::Vec3 kPlainScale{1, 1, 1}, kSwollenScale{1.3f, 1.3f, 1};
constexpr float kSwellTime = 0.2f;

}  // namespace

void ReinforceOption::Show(const UserEquipmentInfoData::StatInfo& stat) {
    setText(mName, stat.Label);
    setText(mValue, statValueText(stat));
}

// Timeline: the effect shows at 0 s, the value swells from 0.2 to 0.4 s and shrinks until 0.6 s,
// and the effect hides at about 0.9 s. The last wait is longer than the tween so that the effect
// lingers.
engine::Routine ReinforceOption::coEffectOption() {
    show(mEffect);
    co_await engine::realSeconds(0.2f);
    engine::playTween<engine::TweenScale>(mValue, kPlainScale, kSwollenScale, kSwellTime);
    co_await engine::realSeconds(kSwellTime);
    engine::playTween<engine::TweenScale>(mValue, kSwollenScale, kPlainScale, kSwellTime);
    co_await engine::realSeconds(0.5f);
    hide(mEffect);
}

// The routine may be cut off halfway, with the label at a scale of, say, 1.15. The tween is
// switched off before the scale is reset, or it could go on writing its own value.
void ReinforceOption::disabled() {
    hide(mEffect);
    if (!mValue) return;
    if (const auto tween = mValue->object().get<engine::TweenScale>()) tween->setEnabled(false);
    mValue->object().setScale(kPlainScale);
}

void Common_EquipReinforce::Init() {
    _windowName = EWINDOW_NAME::Common_EquipReinforce;
    onClick(m_btnReinForce, this, &Common_EquipReinforce::OnClickReinForce);
}

void Common_EquipReinforce::OnEnterWindow() {
    BaseMainWindow::OnEnterWindow();
    if (!std::exchange(m_isEnterfirst, false)) return;
    hide(m_Effect_Success);
    hide(m_Effect_Fail);
    hide(m_Effect_BackPanel);
    // Fetches the account's current object for the item. If it is gone, SetData ignores the null
    // and the old target stays.
    if (m_Target) SetData(ownedItem(m_Target->Sn));
}

// Gold and materials may have come by mail.
void Common_EquipReinforce::OnStartWindow() {
    BaseMainWindow::OnStartWindow();
    SetData(m_Target);
}

void Common_EquipReinforce::OnExitWindow() {
    BaseMainWindow::OnExitWindow();
    m_coEffectSource.stop();
    DisableEscape(false);
    m_isEnterfirst = true;
}

// Null is ignored and leaves the window as it was. SetRightView has to run before
// ReinforceButtonState, because it sets m_hasMaterials, which decides whether the button is
// enabled.
void Common_EquipReinforce::SetData(UserEquipmentPtr data) {
    if (!data) return;
    m_Target = std::move(data);
    m_reinforce =
        m_Target->reinforceValue < kTopReinforcement ? m_Target->GetReinforceData() : Row<JEquipReinforceData>();
    SetRightView();
    SetLeftView();
    ReinforceButtonState();
}

void Common_EquipReinforce::SetRightView() {
    show(m_RightViewPanel, bool(m_reinforce));
    // Set before the early return, so that the message for a fully reinforced item appears when
    // the panel is hidden.
    setText(m_lblRightMessage, m_reinforce ? "" : GetUIText("Player_Equip_Reinforcement_Max"));
    if (!m_reinforce) return;

    // The preview is made on a copy; adding the step to m_Target itself would show the item as
    // reinforced before any attempt.
    const UserEquipmentPtr after = copyOf(*m_Target);
    after->AddEnchant(1);
    m_Thumb_Before->UpdateView(m_Target);
    m_Thumb_After->UpdateView(after);
    setText(m_lblSuccessRate,
            GetUIText("Player_Equip_Reinforcement_Probability") + percentText(toText(m_reinforce->ReinforceProb)));
    // ShowAll fills the slots and also reports whether the player has enough, which is kept for
    // CheckReinforceAble.
    m_hasMaterials =
        EquipMaterialSlot::ShowAll(m_listSource, materialsOf(*m_reinforce), EquipMaterialSlot::Price::Reinforcement);
    // A lone material sits in the middle at 0; with a second one the first moves to -80. This
    // reads the second slot's state, so it has to follow ShowAll.
    m_listSource[0]->object().setPosition({m_listSource[1]->object().activeSelf() ? -80.f : 0.f, 0, 0});
}

void Common_EquipReinforce::SetLeftView() {
    m_Heading->Show(m_Target);
    const auto options = m_Target->STAT_OPTION();
    for (size_t i = 0; i < m_listOption.size(); ++i) {
        show(m_listOption[i], i < options.size());
        if (i < options.size()) m_listOption[i]->Show(options[i]);
    }
}

GrowthPrice Common_EquipReinforce::price() const {
    return {.goodsCost = m_reinforce->GoodsCost, .discount = BuffType::Gold_Reduce_Equip_ReinForce};
}

// Asks for a next step, an item still in the account, enough materials and enough gold at the
// discounted price. Gold and ownership are looked up at each call, while the materials come from
// the last SetRightView.
bool Common_EquipReinforce::CheckReinforceAble() const {
    return m_reinforce && ownedItem(m_Target->Sn) && m_hasMaterials && hasGold(price().shownCost());
}

void Common_EquipReinforce::ReinforceButtonState() {
    const int cost = price().shownCost();
    show(m_sprGlobaBuff, m_reinforce && price().isDiscounted());
    showCost(m_lblReinForecGold, toText(cost, "N0"), !hasGold(cost));
    ZorvaneUtil::SetButtonEnable(m_btnReinForce, CheckReinforceAble());
    m_priceWatch = run(watchPrice([price = price()] { return price.shownCost(); }));
}

void Common_EquipReinforce::OnClickReinForce() {
    // Tested again on the tap, as gold or ownership may have changed since the button was drawn.
    // The second test stops a new attempt while the effects of the last one play.
    if (!CheckReinforceAble() || m_coEffectSource.running()) return;
    const auto popup = windows().ShowPopup<PopupEquipReinforceConfirm>();
    if (!popup) return;
    popup->SetData(m_Target);
    popup->ACT_CONFIRM = bound(this, &Common_EquipReinforce::RequestReinForce);
}

void Common_EquipReinforce::RequestReinForce() {
    DisableEscape(true);
    // Copied before the request, so that coEffectResult can tell which options the attempt
    // changed.
    m_BeforeData = copyOf(*m_Target);
    const auto answered = bound(this, &Common_EquipReinforce::ResultReinForce);
    testPhotonServer::RequestEquipItemReinforce(m_Target, answered);
}

// The two flags differ: isSuccess tells whether the request went through, reinforceResult whether
// the reinforcement took. An attempt that didn't take still plays its effect, and only a failed
// request ends here.
void Common_EquipReinforce::ResultReinForce(bool isSuccess, bool reinforceResult) {
    if (!isSuccess) return DisableEscape(false);
    m_ReforeceResult = reinforceResult;
    StartEffect();
}

void Common_EquipReinforce::StartEffect() {
    show(m_Effect_BackPanel);
    m_coEffectSource = run(coEffectSource());
}

engine::Routine Common_EquipReinforce::coEffectSource() {
    co_await engine::fixedStep();
    co_await coEffectResult(m_ReforeceResult);
}

engine::Routine Common_EquipReinforce::coEffectResult(bool result) {
    co_await CoShowEffect(result ? m_Effect_Success : m_Effect_Fail,
                          result ? "ItemLevelUpResultSuccess" : "ItemLevelUpResult_Fail");
    co_await engine::fixedStep();
    hide(m_Effect_BackPanel);

    const UserEquipmentPtr item = ownedItem(m_Target->Sn);
    const auto before = m_BeforeData->STAT_OPTION(), after = item ? item->STAT_OPTION() : before;
    // An option flashes if its value differs from before or if it had no counterpart. Should the
    // item be gone, the old options stand in for the new ones and nothing flashes.
    for (size_t i = 0; i < after.size(); ++i)
        if (i >= before.size() || after[i].Value != before[i].Value) ShowEffectOption(i);
    // The flashes run on their own while this waits, so the new values replace the old ones at
    // about 0.5 s, as the labels shrink back.
    co_await engine::realSeconds(0.5f);
    SetData(item);
    DisableEscape(false);
}

void Common_EquipReinforce::ShowEffectOption(size_t index) {
    // The item may have more options than the window has rows; those beyond are skipped.
    if (index < m_listOption.size()) m_listOption[index]->Flash();
}

void PopupEquipReinforceConfirm::SetData(UserEquipmentPtr item) { m_thumb->UpdateView(std::move(item)); }

}  // namespace zorvane
