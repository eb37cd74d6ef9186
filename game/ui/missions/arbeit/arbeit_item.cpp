/*
 * Runs one card of the job list, from the start of a job through its progress to the collection of
 * its pay. SetData keeps a copy of the record and draws everything from that copy, and each click
 * opens the popup or sends the request that fits its state. Whatever changes the list ends in
 * m_ActionFinish. When the time runs out, the card brings the account's records and its own
 * buttons up to date by itself.
 */
#include "game/ui/missions/arbeit/arbeit_item.h"

#include "engine/base/format.h"
#include "engine/motion/animator.h"
#include "game/account/areas/user_data_arbeit.h"
#include "game/app/state/user_info.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/missions/arbeit/arbeit_actions.h"
#include "game/ui/missions/arbeit/arbeit_rewards.h"
#include "game/ui/missions/arbeit/popup_arbeit_team.h"

namespace zorvane {

COMPONENT(ArbeitItem)

namespace {

constexpr int kHiddenJob = 2;

}  // namespace

void ArbeitItem::SetButton() {
    onClick(m_BtnStart, this, &ArbeitItem::OnClickStart);
    onClick(m_BtnReward, this, &ArbeitItem::OnClickReward);
    onClick(m_BtnProgressInfo, this, &ArbeitItem::OnClickProgressInfo);
    onClick(m_BtnUnLock, this, &ArbeitItem::OnClickUnLock);
}

void ArbeitItem::SetData(const ArbeitInfo& info, engine::Action<> actionFinish, engine::Action<> actionChange) {
    // The job and both actions are stored before anything is drawn, because the steps below read
    // them: SetButtonState already calls m_ActionChange.
    m_job = ArbeitJob(info);
    m_ActionFinish = std::move(actionFinish);
    m_ActionChange = std::move(actionChange);
    Show(m_job);
    SetTier();
    SetLock();
    SetButtonState();
    SetTime();
}

void ArbeitItem::SetTier() {
    // Puts the job's Grade into a sprite name, so that a Grade of 3 gives
    // "Arbeit_ListItem_Frame_Tier3". The hidden bottom frame has no placeholder and looks the same
    // for each tier.
    const auto ofTier = [tier = m_job.row->Grade](std::string_view name) { return engine::format(name, tier); };
    const bool isHidden = m_job.row->Type == kHiddenJob;
    show(m_ObjLineNormal, !isHidden);
    show(m_ObjLineHidden, isHidden);
    setSprite(m_SpTopBg, ofTier("Arbeit_ListItem_Frame_Tier{0}"));
    setSprite(m_SpBG, isHidden ? "Arbeit_ListItem_Frame3_Hidden" : "Arbeit_ListItem_Frame3_Normal");
    setSprite(m_SpBottomBg, ofTier(isHidden ? "Arbeit_ListItem_Frame2_Tier_Hidden" : "Arbeit_ListItem_Frame2_Tier{0}"));
    for (const auto& line : {m_SpLineL, m_SpLineR}) setSprite(line, ofTier("Arbeit_ListItem_Frame3_Line_Tier{0}"));
}

// The lock's own button stands where these do.
void ArbeitItem::SetButtonState() {
    // At most one of the three buttons shows, and none while the job is locked, whatever its
    // status.
    const auto isAt = [this](ARBEIT_STATUS status) { return m_job.info.isOpen && m_job.status() == status; };
    show(m_BtnStart, isAt(ARBEIT_STATUS::OPEN));
    show(m_BtnProgressInfo, isAt(ARBEIT_STATUS::ACTIVE));
    show(m_BtnReward, isAt(ARBEIT_STATUS::COMPLETE));
    m_ActionChange();
}

void ArbeitItem::SetTime() {
    const bool isIdle = m_job.status() == ARBEIT_STATUS::OPEN;
    show(m_ObjTimeInfo, isIdle);
    show(m_ObjTimeBar, !isIdle);
    if (isIdle) return;
    const auto ended = [this] {
        // Writes the status as reckoned by the clock into the account's held records, not just
        // this card's, so that code reading the plain field agrees with ArbeitJob::status().
        for (ArbeitInfo& held : account().arbeit.ArbeitInfoList)
            held.status = static_cast<int>(ArbeitJob(held).status());
        SetButtonState();
    };
    m_ObjTimeBar->Run(m_job, bound(this, ended));
}

void ArbeitItem::SetLock() {
    // The card may get new data while its lock is still opening. The old routine must not go on to
    // change the new display or call m_ActionFinish.
    m_opening.stop();
    show(m_ObjLock, !m_job.info.isOpen);
    // LockOpen hides the icon and the button and shows the animation, so all three are put back
    // for a card that is used again.
    show(m_ObjLockIcon);
    show(m_BtnUnLock);
    hide(m_AniLockOpen);
    setText(m_LbLockGoods, engine::toText(tables().GetArbeitSettingData()->OpenListBlueGemCount, "N0"));
}

engine::Routine ArbeitItem::LockOpen() {
    // Marked open before the animation starts, so that OnClickUnLock shows no second popup while
    // it plays.
    m_job.info.isOpen = true;
    engine::hide(m_ObjLockIcon);
    hide(m_BtnUnLock);
    show(m_AniLockOpen);
    co_await playThrough(m_AniLockOpen, "lockOpen", "lockOpen");
    m_ActionFinish();  // the list is to hold the open job from now on
}

void ArbeitItem::OnClickStart() {
    const auto popup = windows().ShowPopup<PopupArbeitTeam>();
    if (!popup) return;
    popup->SetData(m_job.info);
    popup->ACT_Update = m_ActionFinish;
}

void ArbeitItem::OnClickReward() {
    // Room is checked before the request, so without it the job stays uncollected.
    if (hasRoomFor(m_job)) collectJobs({m_job.info}, m_ActionFinish);
}

void ArbeitItem::OnClickProgressInfo() {
    if (const auto popup = windows().ShowPopup<PopupArbeitProgressInfo>()) popup->SetData(m_job.info, m_ActionFinish);
}

void ArbeitItem::OnClickUnLock() {
    const auto popup = m_job.info.isOpen ? nullptr : windows().ShowPopup<PopupArbeitUnLock>();
    if (popup) popup->SetData(m_job.info.index, bound(this, [this] { m_opening = run(LockOpen()); }));
}

}  // namespace zorvane
