/*
 * Drives the window of a guide, whose missions are spread over day tabs, with a further prize for
 * clearing enough of them. SetData loads a guide, rebuilds the tabs and opens the first day, while
 * RefreshUI redraws the guide already loaded. Both reach showDay, which marks the tabs and fills
 * the list. A claim goes to the server, and on success the answer updates the account and its
 * guide store before the window redraws, since showDay and showCompletion read that store. Tabs
 * count from 0 and days from 1, so a tab's index plus 1 is its day.
 */
#include "game/ui/missions/guide_mission_window.h"

#include "engine/base/format.h"
#include "engine/layouts/template.h"
#include "game/account/account_steps.h"
#include "game/account/areas/user_data_guide_mission.h"
#include "game/account/zv_user_data.h"
#include "game/app/common/products.h"
#include "game/app/phone/attribution.h"
#include "game/login/saphrel_event.h"
#include "game/net/protocol/mission_records.h"
#include "game/net/requests/mission_requests.h"
#include "game/tables/mission_records.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/missions/guide_rules.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/cards/equip_thumbnail.h"
#include "game/ui/widgets/rewards/popup_reward.h"
#include "game/ui/widgets/rewards/reward_thumbnail.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {

using engine::Ref;

COMPONENT(DayButtonItem)
COMPONENT(GuideMissionItem)
COMPONENT(GuideMissionWindow)

namespace {

constexpr float kDayPitch = 100;

UserData_GuideMission& store() { return account().guideMissionData; }

// By its id: an event may have replaced the record that was claimed.
void markClaimed(const GuideMission& mission) {
    store().UpdateList({.guideMissionId = mission.ID, .day = mission.Day, .count = mission.curCount, .reward = true});
    store().GetClearCount();
}

// Called only after the prize for the whole guide has been paid, not for single missions.
void reportCompletion() {
    const zvUserData& user = account().userData;
    SendAFBeginnerQuest(0);
    SaphrelEvent::SendEvent(SaphrelEventType::GuideMissionClear,
                            {user.ludoviaLoginData.userId, std::to_string(user.GetTeamLevel())});
}

}  // namespace

void DayButtonItem::Init(int i) {
    index = i;
    onClick(object().get<engine::Button>(), this, &DayButtonItem::OnClickDay);
}

void DayButtonItem::SetText() {
    // Both faces get the caption, so SetOn can swap them without setting the text again. Index 0
    // reads as day 1.
    for (const auto& label : {On_Text, Off_Text})
        setText(label, engine::format(GetUIText("GuideMission_Text_DayCount"), index + 1));
}

void DayButtonItem::SetOn(bool isOn) {
    show(On, isOn);
    show(Off, !isOn);
}

void DayButtonItem::SetLock(bool lock) {
    isLocked = lock;
    show(LockIcon, lock);
    // The lock changes the picture of the Off face only; the On face has no locked look.
    setSprite(Off, lock ? "Tutorial_Quest_Button_Lock" : "Tutorial_Quest_Button_Off");
}

void DayButtonItem::OnClickDay() {
    // A locked tab never passes its index on, so the window stays on the day it shows and the
    // player gets a toast instead.
    if (!isLocked) return ACT_CLICK(index);
    windows().ShowToastPopup(engine::format(GetUIText("ToastMsg_GuideMission_NotYetOpenNextDay"), index + 1));
}

void GuideMissionItem::SetData(int idx, const GuideMission& gmData) {
    m_index = idx;
    SetUIData(guideGoal(gmData));
}

void GuideMissionWindow::Init() {
    _windowName = EWINDOW_NAME::GuideMissionWindow;
    onClick(Btn_GetReward, this, &GuideMissionWindow::GetCompleteReward);
}

void GuideMissionWindow::OnStartWindow() {
    BaseMainWindow::OnStartWindow();
    RefreshUI();
}

// Another guide may have begun at midnight.
void GuideMissionWindow::OnDayChange() {
    testPhotonServer::RequestGuideMissionList(bound(this, [this](int, int) {
        const Row<JGuideMissionData>& running = store().currentGuideMissionData;
        // If guide 3 is shown and 4 is now running, SetData(4) rebuilds everything. If 3 still
        // runs, or none does, a redraw is enough.
        running && running->Id != guideMissionData->Id ? SetData(running->Id) : RefreshUI();
    }));
}

void GuideMissionWindow::SetData(int id) {
    // Set before the steps below, as they all read it. The id must be one that the table has,
    // since the record is used at once.
    guideMissionData = tables().GetGuideData(id);
    setText(EndTimeLabel, endDateText(guideMissionData->IsTimeViewType, guideMissionData->EndTime));
    SetDayButtonList();
    showCompleteReward();
    showCompletion();
    SetBackground();
}

void GuideMissionWindow::RefreshUI() {
    // The window can start before SetData has given it a guide; there is nothing to draw then.
    if (!guideMissionData) return;
    store().GetClearCount();
    showCompletion();
    showDay(CUIListView::Scroll::Stay);
}

void GuideMissionWindow::SetDayButtonList() {
    // The list is emptied as its old tabs are taken out, so it holds no destroyed tab while the
    // new ones are added.
    for (const auto& tab : std::exchange(DayBtnList, {})) tab->object().destroyNow();
    for (int i = 0; i < guideMissionData->DayType; ++i) {
        const Ref<engine::Object> made = engine::instantiate("DayButtonItem", DayParent);
        made->setName(engine::format("DayBtn_{0}", i));
        made->setPosition({kDayPitch * static_cast<float>(i), 0, 0});
        const Ref<DayButtonItem> tab = DayBtnList.emplace_back(made->get<DayButtonItem>());
        tab->Init(i);
        tab->SetText();
        tab->ACT_CLICK = bound(this, &GuideMissionWindow::RefreshDayBtn);
    }
    // With -1 no tab counts as current, so RefreshDayBtn(0) sees a change and draws. If 0 were
    // left from the last guide, it would do nothing.
    curTabIdx = -1;
    RefreshDayBtn(0);
}

void GuideMissionWindow::RefreshDayBtn(int idx) {
    // The exchange gives the previous tab, so tapping the current one neither redraws nor scrolls
    // the list back.
    if (std::exchange(curTabIdx, idx) != idx) showDay(CUIListView::Scroll::ToStart);
}

void GuideMissionWindow::showDay(CUIListView::Scroll scroll) {
    for (int day = 1; const auto& tab : DayBtnList) {
        tab->SetOn(day == curTabIdx + 1);
        // With CURRENTDAY at 4, the tabs of days 1 to 4 are open and day 5 is locked, because 4 <
        // 5.
        tab->SetLock(store().CURRENTDAY < day);
        tab->SetNewIcon(CheckNew(day));
        tab->SetComplete(CheckClear(day));
        ++day;
    }
    SetMissionList(curTabIdx + 1);
    ListView.Show<GuideMissionItem>("GuideMissionItem", missionList,
                                    std::bind_front(&GuideMissionWindow::UpdateListView, this), scroll);
}

void GuideMissionWindow::UpdateListView(GuideMissionItem& item, const GuideMission& mission, int index) {
    // The index is the mission's place in the sorted `missionList`, where OnClickConfirm looks it
    // up again.
    item.SetData(index, mission);
    item.ACT_CONFIRM = bound(this, &GuideMissionWindow::OnClickConfirm);
}

void GuideMissionWindow::SetMissionList(int day) {
    missionList = store().GetMissionList(day);
    SortMissionList();
}

void GuideMissionWindow::SortMissionList() { missionList = inGuideOrder(std::move(missionList)); }

bool GuideMissionWindow::CheckNew(int day) {
    return std::ranges::count(store().GetMissionList(day), Goal::State::Claimable, guideState) > 0;
}

bool GuideMissionWindow::CheckClear(int day) {
    const std::vector<GuideMission>& missions = store().GetMissionList(day);
    // all_of is true for an empty list, so without the first test a day that has no missions would
    // show as complete.
    return !missions.empty() && std::ranges::all_of(missions, &GuideMission::isClear);
}

void GuideMissionWindow::showCompleteReward() {
    const RewardInfo prize(ProductType(guideMissionData->CompleteRewardProductType),
                           guideMissionData->CompleteRewardProductId, guideMissionData->CompleteRewardCount);
    const bool isEquipment = prize.type == ProductType::EQUIP_ITEM;
    // The two cards share one place: equipment uses its own, other products the general one, and
    // only the card in use is filled.
    show(reward_Equip, isEquipment);
    show(reward, !isEquipment);
    isEquipment ? reward_Equip->UpdateView(tables().GetItemEquipData(prize.id)) : reward->UpdateView(prize);
}

void GuideMissionWindow::showCompletion() {
    // Capping the count makes the equality test below work: 12 cleared of 10 needed becomes 10 and
    // can be claimed, while 7 stays 7 and cannot.
    const int needed = guideMissionData->CompleteRewardNeedCount, count = std::min(store().CLEARCOUNT, needed);
    const bool isTaken = store().isAlreadyGetReward, isClaimable = count == needed && !isTaken;
    setText(ClearCount, engine::format(GetUIText("Commodity_MissionAccount"), count, needed));
    ZorvaneUtil::SetButtonEnable(Btn_GetReward, isClaimable);
    show(RewardEffect, isClaimable);
    show(Btn_GetReward, !isTaken);
    show(CompleteObject, isTaken);
}

void GuideMissionWindow::SetBackground() {
    const auto type = ProductType(guideMissionData->CompleteRewardProductType);
    const int id = guideMissionData->CompleteRewardProductId;
    // A prize that is neither a character nor one of these types hides both pictures.
    const bool isItem = type == ProductType::GOODS || type == ProductType::EQUIP_ITEM || type == ProductType::SUB_ITEM;
    show(BgCharacter, type == ProductType::CHARACTER);
    show(RewardItemTexture, isItem);
    if (type == ProductType::CHARACTER)
        replacePicture(BgCharacter, tables().GetCharacterData(id)->CharCutSceneResource);
    if (isItem) replacePicture(RewardItemTexture, GetProductIconName(type, id));
}

void GuideMissionWindow::OnClickConfirm(int index) {
    const GuideMission& mission = missionList.at(index);
    // The mission is captured as a copy, because RefreshUI can refill and reorder `missionList`
    // before the answer comes.
    const auto redraw = bound(this, [this, mission](bool isPaid) {
        if (const auto popup = isPaid ? windows().ShowPopup<PopupGuideMissionReward>() : nullptr)
            popup->SetInfo(guideGoal(mission));
        // Runs after a refused claim too, but only a paid one shows the popup.
        RefreshUI();
        windows().UpdateNaviButton();
    });
    // Only `redraw` is bound to the window. The account and the store are updated by code that
    // does not touch it.
    testPhotonServer::RequestGuideMissionReward(
        mission, [mission, redraw = engine::Action<bool>(redraw)](bool ok, const RewardDatabase* totals) {
            if (totals) steps::takeRewards(*totals);
            // Must come before the redraw, which would otherwise still offer this mission for
            // claiming.
            if (ok) markClaimed(mission);
            redraw(ok);
        });
}

void GuideMissionWindow::GetCompleteReward() {
    const engine::Action<> redraw = bound(this, &GuideMissionWindow::RefreshUI);
    testPhotonServer::RequestGuideMissionCompleteReward(
        guideMissionData->Id, [redraw](bool ok, const RewardDatabase* totals) {
            if (!ok) return redraw();
            // An answer without totals becomes an empty bundle, so takeGains has something to work
            // on either way.
            RewardDatabase bundle = totals ? *totals : RewardDatabase();
            // Set before the redraw, so that showCompletion hides the claim button and shows the
            // completed mark.
            store().isAlreadyGetReward = true;
            ShowRewardPopup(*steps::takeGains(bundle), "Commodity_PopupTop_GainReward");
            redraw();
            reportCompletion();
        });
}

}  // namespace zorvane
