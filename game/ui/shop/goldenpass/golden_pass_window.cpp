/*
 * Shows the season's pass on two tabs, rewards and missions, above a bar of experience. SetData
 * takes the season and its reward rows from the tables, and UpdateView draws from them and from
 * the player's pass; without a season the window stays undrawn. A finished upgrade or mission
 * claim leads to SetPassLevelUp, whose routine moves the bar from GoldenPassPrevExp to the pass's
 * present experience and then redraws everything. isButtonEnable is the lock they share: while it
 * is false, clicks and tab changes are ignored and UpdateView leaves the bar alone.
 */
#include "game/ui/shop/goldenpass/golden_pass_window.h"

#include "game/app/state/game_manager.h"
#include "game/net/requests/golden_pass_requests.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/shop/goldenpass/golden_pass_claims.h"
#include "game/ui/shop/goldenpass/golden_pass_popups.h"
#include "game/ui/shop/goldenpass/golden_pass_rows.h"
#include "game/ui/widgets/forms/tab_bar.h"
#include "game/ui/widgets/kind_looks.h"
#include "game/ui/widgets/time_texts.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {

using engine::format;
using engine::Ref;

COMPONENT(GoldenPassWindow)

namespace {

constexpr int kRewardTab = 0, kMissionTab = 1;
constexpr float kClimbSpeed = 10000;  // experience a second; twice that for three levels and more

GameManager& game() { return *GameManager::ins(); }
GoldenPass& pass() { return *game().GoldenPassData; }

void showPackage(const Ref<engine::Sprite>& icon, const Ref<engine::Label>& label, int packageId) {
    // A package lights up when both hold: the high track is open and this very package was bought.
    const bool isBought = pass().isOpenHighReward && isPassPackageBought(packageId);
    setSprite(icon, isBought ? "GoldenPass_Package_On" : "GoldenPass_Package_Off");
    setText(label, GetUIText(tables().GetPackageData(packageId)->PackageName));
    label->setColour(ZorvaneUtil::GetHexToColor(isBought ? "5BE38C" : "A3B1D6"));
}

}  // namespace

std::string seasonTimeText(engine::TimeSpan left) {
    const auto text = [](const char* unit) { return GetUIText(format("GoldenPass_Common_Remain_Time_{0}", unit)); };
    const auto twoDigits = [](auto number) { return format("{0:D2}", number); };
    // The tests run from the largest unit down, so each one relies on those above it having
    // failed. With 1 day and 5 hours left the text gets "01" and "05"; with 3 hours and 20 minutes
    // it gets just "03". Seconds are not padded.
    if (left.days() > kMostDaysTold) return text("Open");
    if (left.days() > 0) return format(text("Day"), twoDigits(left.days()), twoDigits(left.hours()));
    if (left.hours() > 0) return format(text("Time"), twoDigits(left.hours()));
    if (left.minutes() > 0) return format(text("Minute"), twoDigits(left.minutes()));
    return left.seconds() > 0 ? format(text("Second"), left.seconds()) : "";
}

void GoldenPassWindow::Init() {
    _windowName = EWINDOW_NAME::GoldenPassWindow;
    InitButton();
}

void GoldenPassWindow::InitButton() {
    onClick(m_BtnUpgrade, this, &GoldenPassWindow::OnClickPassUpgrade);
    onClick(m_BtnReceiveAll, this, &GoldenPassWindow::OnClickReceiveAll);
    onClick(m_BtnCompleteAll, this, &GoldenPassWindow::OnClickCompleteAll);
    m_Tabs->ACT_SELECT = bound(this, [this](int tab) { tab == kRewardTab ? OnClickReward() : OnClickMission(); });
}

void GoldenPassWindow::OnEnterWindow() {
    // The season has to be in place first: showTab draws the lists only when there is one, and the
    // focus below needs topLevel(), which reads the last reward row.
    SetData();
    showTab(m_CurButtonTap);
    BaseMainWindow::OnEnterWindow();
    if (!m_refGoldenPassData) return;
    SetRewardScrollViewFocus();
    m_MissionScroll.SetFocus(0, false);
}

void GoldenPassWindow::OnStartWindow() {
    BaseMainWindow::OnStartWindow();
    UpdateView();
}

void GoldenPassWindow::OnDayChange() {
    testPhotonServer::RequestGoldenPassInfo(bound(this, [this](int, int) {
        if (isButtonEnable) SetData();  // else the bar climbs, and goes on from where it is
        UpdateView();
    }));
}

void GoldenPassWindow::OnExitWindow() {
    BaseMainWindow::OnExitWindow();
    // A routine stopped halfway never reaches its own setBusy(false). Without the call here the
    // window would come back locked, and showTab and the buttons would do nothing on the next
    // visit.
    passLevelUp.stop();
    setBusy(false);
    engine::hide(m_LevelUpFx);
}

void GoldenPassWindow::SetData() {
    const Row<JGoldenPassData> season = tables().GetGoldenPassData(game().GoldenPassData ? pass().id : 0);
    m_refGoldenPassRewardData = tables().GetGoldenPassRewardDataList(season->RewardGroupId);
    // A season without reward rows is treated as no season at all, because topLevel() calls back()
    // on that list, which must not be empty. Whoever uses topLevel() or expPerLevel() has to check
    // m_refGoldenPassData first.
    m_refGoldenPassData = m_refGoldenPassRewardData.empty() ? Row<JGoldenPassData>() : season;
    if (!m_refGoldenPassData) return;

    m_CurLevel = game().GoldenPassLevel();
    // What the player has now counts as already shown, so a later climb starts from here.
    game().GoldenPassPrevExp = pass().exp;
    loadInto(m_TitleTexture, season->GoldenPassTitleImg);
    loadInto(m_BgTexture, season->BackGroundImg);
    loadInto(m_CharObj, season->CharCutSceneResource);
    // If the end date can't be parsed, no countdown is started.
    if (const auto end = engine::parseDate(season->EndTime)) countDown(m_TimeLabel, *end, seasonTimeText);
}

void GoldenPassWindow::UpdateView() {
    if (!m_refGoldenPassData) return;
    UpdateMissionData(pass().goldenPassMissions);
    UpdatePackageView();
    UpdateNewIcon();
    if (isButtonEnable) UpdateGoldenPassLevel();  // else the bar is on its way there
    showLists();
}

void GoldenPassWindow::UpdateGoldenPassLevel() {
    m_CurLevel = game().GoldenPassLevel();
    const bool isTop = m_CurLevel >= topLevel();
    // Below the top the bar holds the part of the current level: with 1000 a level, 2300
    // experience shows 300 / 1,000 and fills 0.3 of it. At the top it is full, whatever the
    // remainder would be.
    const int exp = isTop ? expPerLevel() : pass().exp % expPerLevel();
    setText(m_CurLevelLabel, std::to_string(m_CurLevel));
    setText(m_NextLevelLabel, m_CurLevel + 1 < topLevel() ? std::to_string(m_CurLevel + 1) : "Max");
    setText(m_ExpLabel, format("{0:N0} / {1:N0}", exp, expPerLevel()));
    setValue(m_ExpSlider, static_cast<float>(exp) / static_cast<float>(expPerLevel()));
    engine::show(m_MissionEmptyObj, isTop);
    engine::show(m_MissionScrollView, !isTop);
}

void GoldenPassWindow::UpdatePackageView() {
    const bool isUpgraded = pass().isOpenHighReward;
    engine::show(m_BtnNormalObj, !isUpgraded);
    engine::show(m_BtnHighObj, isUpgraded);
    engine::show(m_HighLockObj, !isUpgraded);
    showPackage(m_Package1Icon, m_Package1Label, m_refGoldenPassData->PackageId1);
    showPackage(m_Package2Icon, m_Package2Label, m_refGoldenPassData->PackageId2);
}

void GoldenPassWindow::UpdateNewIcon() {
    const bool hasReward = game().IsGoldenPassNewReward(), hasMission = game().IsGoldenPassMissionReward();
    m_Tabs->SetAlarm(kRewardTab, hasReward);
    m_Tabs->SetAlarm(kMissionTab, hasMission);
    // Each button follows the same flag as the alarm on its tab, so the two can't disagree.
    ZorvaneUtil::SetButtonEnable(m_BtnReceiveAll, hasReward);
    ZorvaneUtil::SetButtonEnable(m_BtnCompleteAll, hasMission);
}

int GoldenPassWindow::GetRewardListCount() const {
    return game().GoldenPassData ? static_cast<int>(pass().goldenPassRewards.size()) : 0;
}

int GoldenPassWindow::GetMissionListCount() const {
    return game().GoldenPassData ? static_cast<int>(pass().goldenPassMissions.size()) : 0;
}

void GoldenPassWindow::showLists() {
    m_RewardScroll.Show<GoldenPassRewardItem>("GoldenPassRewardItem", pass().goldenPassRewards,
                                              std::bind_front(&GoldenPassWindow::UpdateRewardView, this),
                                              CUIListView::Scroll::Stay);
    m_MissionScroll.Show<GoldenPassMissionItem>("GoldenPassMissionItem", pass().goldenPassMissions,
                                                std::bind_front(&GoldenPassWindow::UpdateMissionView, this),
                                                CUIListView::Scroll::Stay);
}

// The server's steps and the table's rows are paired by their places.
void GoldenPassWindow::UpdateRewardView(GoldenPassRewardItem& row, const GoldenPassReward& step, int inIndex) {
    // The server may send more steps than the table has rows. Those beyond the end get an empty
    // row instead of a read past the list. std::ssize is signed, as inIndex is.
    const bool hasRow = inIndex < std::ssize(m_refGoldenPassRewardData);
    row.UpdateView(m_CurLevel, pass().isOpenHighReward, step,
                   hasRow ? *m_refGoldenPassRewardData[inIndex] : JGoldenPassRewardData());
    row.ACT_LevelUp = bound(this, &GoldenPassWindow::SetPassLevelUp);
}

void GoldenPassWindow::UpdateMissionView(GoldenPassMissionItem& row, const GoldenPassMission& mission) {
    row.UpdateView(tables().GetGoldenPassMissionData(mission.missionId), mission);
    row.ACT_UPDATE = bound(this, &GoldenPassWindow::SetPassLevelUp);
}

void GoldenPassWindow::SetRewardScrollViewFocus() {
    // Keeps the index between 0 and two below the top level. With 30 levels, level 5 gives 5 and
    // level 30 gives 28; with a single level the inner minimum is -1 and the result 0.
    m_RewardScroll.SetFocus(std::max(0, std::min(m_CurLevel, topLevel() - 2)), false);
}

void GoldenPassWindow::showTab(eButtonTap tab) {
    // A refused change leaves m_CurButtonTap as it was, so the remembered tab is still the one on
    // show.
    if (!isButtonEnable) return;
    m_CurButtonTap = tab;
    // None counts as the reward tab.
    const bool isReward = tab != eButtonTap::Mission;
    UpdateButtonView(isReward);
    engine::show(m_RewardObj, isReward);
    engine::show(m_MissionObj, !isReward);
    if (m_refGoldenPassData) showLists();  // cards are not drawn out of sight
}

void GoldenPassWindow::UpdateButtonView(bool isReward) { m_Tabs->Select(isReward ? kRewardTab : kMissionTab); }

// Whoever locks must see to the unlocking: the claims do it in their answers, the climb at its
// end, and OnExitWindow in any case.
void GoldenPassWindow::setBusy(bool isBusy) {
    isButtonEnable = !isBusy;
    engine::show(m_BoxColliderObj, isBusy);
}

void GoldenPassWindow::OnClickPassUpgrade() {
    if (!isButtonEnable || !m_refGoldenPassData) return;
    // Remembers the experience from before the upgrade, so that the climb after ACT_CONFIRM covers
    // whatever the upgrade adds.
    game().GoldenPassPrevExp = pass().exp;
    const auto offer = windows().ShowPopup<PopupGoldenPassUpgrade>();
    if (!offer) return;
    offer->SetData(pass().id);
    offer->ACT_CONFIRM = bound(this, &GoldenPassWindow::SetPassLevelUp);
}

void GoldenPassWindow::OnClickReceiveAll() {
    if (!isButtonEnable || !m_refGoldenPassData) return;
    const PassClaim claim = waitingPassRewards(pass(), m_CurLevel);
    // With nothing to claim on either track no request is sent, and the window must not be locked,
    // since no answer would come to unlock it.
    if (claim.normal.empty() && claim.high.empty()) return;
    setBusy(true);
    claimPassRewards(pass().id, claim, bound(this, [this] { setBusy(false); }));
}

void GoldenPassWindow::OnClickCompleteAll() {
    if (!isButtonEnable || !m_refGoldenPassData) return;
    std::vector<int> finished;
    for (const GoldenPassMission& mission : pass().goldenPassMissions)
        if (stateOf(mission) == PassMissionState::Claimable) finished.push_back(mission.missionId);
    if (finished.empty()) return;
    const auto answered = [this](bool isClaimed) {
        // Unlocks before the climb begins, as PassLevelUp takes the lock again for itself. The
        // other way round, this line could lift the lock while the bar is moving. A failed claim
        // just unlocks.
        setBusy(false);
        if (isClaimed) SetPassLevelUp();
    };
    setBusy(true);
    claimPassMissions(pass().id, finished, bound(this, answered));
}

void GoldenPassWindow::showClimb(int level, float exp) {
    const auto step = static_cast<float>(expPerLevel());
    const bool isTop = level >= topLevel();
    // exp is the total over all levels, so the part within the level is its remainder. At the top
    // the bar stays full however far the total goes on.
    const float within = isTop ? step : std::fmod(exp, step);
    setValue(m_ExpSlider, within / step);
    setText(m_ExpLabel, format("{0:N0} / {1:N0}", within, step));
    setText(m_CurLevelLabel, std::to_string(level));
    setText(m_NextLevelLabel, isTop ? "MAX" : std::to_string(level + 1));
}

engine::Routine GoldenPassWindow::PassLevelUp() {
    // The goal is read once. Experience that arrives during the climb is not climbed to, but
    // UpdateView at the end reads the pass again and shows it.
    const auto step = static_cast<float>(expPerLevel()), goal = static_cast<float>(pass().exp);
    // Levels start at 1 and stop at the top: with 1000 a level, 999 is level 1, 1000 is level 2
    // and 2300 is level 3.
    const auto levelAt = [this, step](float exp) {
        return std::min(engine::toInt(std::floor(exp / step)) + 1, topLevel());
    };
    auto exp = static_cast<float>(game().GoldenPassPrevExp);
    const float speed = goal - exp >= 3 * step ? 2 * kClimbSpeed : kClimbSpeed;
    const int firstLevel = levelAt(exp);
    setBusy(true);
    // Without a gain the loop is skipped, yet the lines after it still redraw the window. An
    // upgrade that brings no experience is shown that way too.
    while (exp < goal) {
        co_await engine::seconds(0.01f);
        const int before = levelAt(exp);
        // The gain follows the time passed, not the number of rounds: 0.02 seconds at 10000 a
        // second add 200. The minimum makes the last round end exactly on the goal, which also
        // ends the loop.
        exp = std::min(exp + engine::world().time().delta * speed, goal);
        showClimb(levelAt(exp), exp);
        if (levelAt(exp) == before) continue;
        // Hiding first lets the effect start anew when it is still on show from the level before.
        // A round that crosses several levels plays it once.
        engine::hide(m_LevelUpFx);
        engine::show(m_LevelUpFx);
    }
    if (levelAt(exp) > firstLevel) toast("GoldenPass_Levelup_ToasMsg_Levelup_Success");
    // Has to come before UpdateView, which skips UpdateGoldenPassLevel while the window is locked.
    // That method renews m_CurLevel, on which the reward rows and the focus below depend.
    setBusy(false);
    UpdateView();
    SetRewardScrollViewFocus();
    game().GoldenPassPrevExp = pass().exp;
}

}  // namespace zorvane
