/*
 * Handles the popups that start, cancel, unlock, exchange and show jobs. OnClickConfirm gives send
 * a Done to call with the server's result: success goes to Answer with ACT_CONFIRM, failure to
 * refused. Unlocking and exchanging cost goods, which are checked against the settings table
 * before a request goes out. The popup for a job in progress opens the cancel popup with an action
 * of its own, through which a successful cancel reaches its owner.
 */
#include "game/ui/missions/arbeit/arbeit_actions.h"

#include "engine/layouts/template.h"
#include "engine/widgets/grid.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/net/requests/arbeit_requests.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/widgets/cards/player_thumbnail.h"
#include "game/ui/widgets/forms/cost_line.h"

namespace zorvane {

using engine::Action;
using namespace testPhotonServer;

COMPONENT(PopupArbeitStart)
COMPONENT(PopupArbeitCancel)
COMPONENT(PopupArbeitUnLock)
COMPONENT(PopupArbeitListChange)
COMPONENT(PopupArbeitProgressInfo)

namespace {

int unlockPrice() { return tables().GetArbeitSettingData()->OpenListBlueGemCount; }

// Whatever is not FRIEND_POINT gets the blue gem price, so NONE has to be ruled out before the
// result is used.
int changePrice(GoodsId goods) {
    const Row<JArbeitSettingData> settings = tables().GetArbeitSettingData();
    return goods == GoodsId::FRIEND_POINT ? settings->NeedResetFriendPoint : settings->NeedResetBlueGem;
}

// Owning exactly the price is enough: 50 pays for 50.
bool canPay(GoodsId goods, int price) { return account().userData.teamInfoData.GetGoodsCount(goods) >= price; }

}  // namespace

void PopupArbeitAction::OnClickConfirm() {
    send(bound(this, [this](bool ok) { ok ? Answer(ACT_CONFIRM) : refused(); }));
}

void PopupArbeitStart::SetData(const ArbeitInfo& job, std::vector<int64_t> characterSns) {
    m_info = job;
    m_listCharSn = std::move(characterSns);
    m_Facts->Show(ArbeitJob(job));
}

void PopupArbeitStart::RequestArbeitStart(Done done) {
    // The job in the reply is not used; only its success is passed on.
    RequestArbeitApply(m_info, m_listCharSn, [done](const ArbeitInfo*, bool ok) { done(ok); });
}

void PopupArbeitCancel::SetData(const ArbeitInfo& job, Action<> cancelled) {
    m_ArbeitInfo = job;
    ACT_CONFIRM = std::move(cancelled);
}

void PopupArbeitCancel::send(Done done) {
    RequestArbeitCancel(m_ArbeitInfo, [done](const ArbeitInfo*, bool ok) { done(ok); });
}

void PopupArbeitUnLock::SetData(int index, Action<> finish) {
    m_Index = index;
    ACT_CONFIRM = std::move(finish);
    m_Cost->Show(GoodsId::BLUE_GEM, unlockPrice());
}

void PopupArbeitUnLock::send(Done done) {
    // Returning here leaves done uncalled, so neither Answer nor refused runs.
    if (!canPay(GoodsId::BLUE_GEM, unlockPrice())) return toast("Arbeit_List_Unlock_ToastMsg_Shortage_Material");
    RequestArbeitOpen(m_Index, done);
}

void PopupArbeitListChange::Init() {
    PopupArbeitAction::Init();
    SetLabel();
    SetButton();
    // Applies the choice that m_GoodsID already holds, so that the marks and the confirm button
    // agree with it from the start.
    choose(m_GoodsID);
}

void PopupArbeitListChange::SetLabel() {
    m_Friend->object().getBelow<CostLine>()->Show(GoodsId::FRIEND_POINT, changePrice(GoodsId::FRIEND_POINT));
    m_Gem->object().getBelow<CostLine>()->Show(GoodsId::BLUE_GEM, changePrice(GoodsId::BLUE_GEM));
}

void PopupArbeitListChange::SetButton() {
    onClick(m_Friend, this, &PopupArbeitListChange::OnClickFriend);
    onClick(m_Gem, this, &PopupArbeitListChange::OnClickGem);
}

void PopupArbeitListChange::OnClickFriend() { choose(GoodsId::FRIEND_POINT); }

void PopupArbeitListChange::OnClickGem() { choose(GoodsId::BLUE_GEM); }

void PopupArbeitListChange::choose(GoodsId goods) {
    m_GoodsID = goods;
    const bool isChosen = goods != GoodsId::NONE;
    // The chosen button gets the mark and the other one the shade. For BLUE_GEM, m_Gem shows
    // "Select" and m_Friend shows "Black"; for NONE both buttons show neither.
    for (const auto& [button, own] : {std::pair{m_Friend, GoodsId::FRIEND_POINT}, {m_Gem, GoodsId::BLUE_GEM}}) {
        show(button->object().find("Select"), own == goods);
        show(button->object().find("Black"), isChosen && own != goods);
    }
    m_btnConfirm->setEnabled(isChosen, true);
}

void PopupArbeitListChange::send(Done done) {
    // Checked before the price, because changePrice would answer for NONE with the price in blue
    // gems.
    if (m_GoodsID == GoodsId::NONE) return toast("Arbeit_List_Reset_ToastMsg_Not_Select_Material");
    if (!canPay(m_GoodsID, changePrice(m_GoodsID))) return toast("Arbeit_List_Reset_ToastMsg_Shortage_Material");
    RequestArbeitReset(m_GoodsID, [done](bool ok) {
        if (ok) toast("Arbeit_List_Reset_ToastMsg_Reset_Succeed");
        done(ok);
    });
}

void PopupArbeitProgressInfo::Init() {
    PopupBase::Init();
    onClick(m_BtnConfirm, this, &PopupArbeitProgressInfo::OnClickClose);
    onClick(m_BtnCancel, this, &PopupArbeitProgressInfo::OnClcikArbeitCancel);
}

void PopupArbeitProgressInfo::SetData(const ArbeitInfo& job, Action<> cancelled) {
    m_ArbeitInfo = job;
    m_ActCancel = std::move(cancelled);
    m_Facts->Show(ArbeitJob(job));
    SetCharList();
    // The end of an earlier job may have switched the button off. This comes before Run, so that
    // the end of the new job has the last word.
    m_BtnCancel->setEnabled(true);
    m_TimeBar->Run(ArbeitJob(job), bound(this, [this] {
                       m_BtnCancel->setEnabled(false);
                       // A job that is over can no longer be cancelled, so the question is closed
                       // too if it is still open.
                       if (const auto question = windows().GetPopup(ePopup::PopupArbeitCancel))
                           question->OnClickClose();
                   }));
}

// Places whose serial finds no character are left out, so the result holds no null and at most
// four workers. If only place1 and place3 find one, it has two entries in that order.
UserCharacters PopupArbeitProgressInfo::GetWorkingChar() const {
    UserCharacters workers;
    for (const int64_t serial : {m_ArbeitInfo.place1, m_ArbeitInfo.place2, m_ArbeitInfo.place3, m_ArbeitInfo.place4})
        if (const UserCharacterPtr worker = account().userData.GetUserCharacter(serial)) workers.push_back(worker);
    return workers;
}

void PopupArbeitProgressInfo::SetCharList() {
    // The old cards go at once, so that the grid arranges only the new ones at the end.
    for (const auto& card : m_TfCharParent->children()) card->destroyNow();
    for (const UserCharacterPtr& worker : GetWorkingChar()) {
        const auto card = engine::instantiate("PlayerThumbnail", m_TfCharParent)->get<PlayerThumbnail>();
        card->UpdateView(worker);
        card->ActiveLockIcon(false);
    }
    m_TfCharParent->getOrAdd<engine::Grid>()->arrange();
}

void PopupArbeitProgressInfo::OnClcikArbeitCancel() {
    // The cancel popup takes this as its ACT_CONFIRM and runs it only after the server has agreed.
    // It then answers for this popup with the action that SetData received.
    const Action<> cancelled = bound(this, [this] {
        toast("Arbeit_Status_Info_Popup_ToastMsg_Cancle_Complete");
        Answer(m_ActCancel);
    });
    if (const auto popup = windows().ShowPopup<PopupArbeitCancel>()) popup->SetData(m_ArbeitInfo, cancelled);
}

}  // namespace zorvane
