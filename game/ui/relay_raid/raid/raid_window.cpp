/*
 * Drives a window with two views: the stadiums on offer, and one stadium with its boss, the boss's
 * skills and a rank to choose. Both draw on the account's RaidStageList joined with the tables,
 * and setState shows one while hiding the other. In the first view fixedUpdate writes the time
 * left until RaidTime, and asks for a fresh list when IS_SERVER_CONNECT is set or the day has
 * changed. A tap stores m_StadiumIndex, on which chosenStage, openRank and so the second view
 * rest; it must be stored before SetRaidSelectView runs.
 */
#include "game/ui/relay_raid/raid/raid_window.h"

#include "engine/base/format.h"
#include "game/account/account_steps.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/app/zorvane_application.h"
#include "game/match/timing/delays.h"
#include "game/net/requests/raid_requests.h"
#include "game/tables/character_records.h"
#include "game/tables/league_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/lobby/tutorial/tutorial_manager.h"
#include "game/ui/relay_raid/raid/popup_raid_team.h"
#include "game/ui/relay_raid/raid/raid_rules.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/rewards/reward_thumbnail.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {

using engine::bound;
using engine::format;
using ZorvaneUtil::SetButtonEnable;

COMPONENT(SkillViewItem)
COMPONENT(RaidStadium)
COMPONENT(RaidWindow)

namespace {

constexpr float kPauseBeforeAskingAgain = 10;
constexpr ListProperties kSkillList{.max_lineCount = 12, .listWidth = 524, .listHeight = 320, .itemWidth = 524};

RaidGameTeamInfo& raid() { return steps::owned().RaidGameTeam; }
bool isRaidOpen() { return raid().reinforceRaidOpen == 1; }
int today() { return engine::calendar(serverNow()).day; }
std::string rankText(int rank) { return format(GetUIText("Raid_Stage_Ready_Use_Rank_Button"), rank); }

std::string_view bossTypeSprite(const JRaidStageData& stage) {
    return attributeSprite(tables().GetEnemyData(stage.BossEnemyId)->AttributeType);
}

}  // namespace

// Also runs on the window's measuring row. Both texts have to be set before the position and the
// collider, since HEIGHT adds up the labels as they are now.
void SkillViewItem::OnItemUpdate(ListItemDataPtr inData) {
    ListItem::OnItemUpdate(std::move(inData));
    const auto skill = dataAs<SkillItemInfo>();
    if (!skill) return;
    setText(m_SkillNameLabel, skill->skillName);
    setText(m_SkillInfoLabel, skill->skillInfo);
    // The list places its rows by their middles.
    m_Texts->setPosition({0, HEIGHT() / 2, 0});
    object().get<engine::BoxCollider>()->size.y = HEIGHT();
}

void RaidStadium::SetStadium(const JRaidStageData& stage, int rank, int inIndex) {
    const Row<JRaidStadiumData> stadium = tables().GetRaidStadiumData(stage.RaidStageGroupId);
    index = inIndex;
    onClick(m_BtnStadium, this, &RaidStadium::OnClickStadium);
    setSprite(m_Picture, stadium->RaidStadiumIcon);
    setText(m_StadiumLable, GetUIText(stadium->RaidStadiumName));
    setText(m_StadiumRankLabel, rankText(rank));
    showElement(m_Element, stage.ElementalType);
    setSprite(m_BossType, bossTypeSprite(stage));
    m_RewardItem->UpdateView(RewardInfo(ProductType::SUB_ITEM, stage.ShowPreviewSubItemId, 0));
}

void RaidWindow::Init() {
    _windowName = EWINDOW_NAME::RaidWindow;
    // Without this the first fixedUpdate would take the initial 0 for another day and ask for a
    // list at once.
    m_CurDay = today();
    onClick(m_BtnEquipItemProduct, this, &RaidWindow::OnClickEquipItemProduct);
    onClick(m_btnToolTip, this, &RaidWindow::OnClickGameToolTip);
    onClick(m_btnToolTipBack, this, &RaidWindow::OnClickGameToolTipBack);
    onClick(m_BtnPrevRank, this, &RaidWindow::OnClickPrevRank);
    onClick(m_BtnNextRank, this, &RaidWindow::OnClickNextRank);
    onClick(m_BtnCurRank, this, &RaidWindow::OnClickCurRankGaemStart);
    bindTestButtons();
    SetRaidView();
}

void RaidWindow::SetEnterState(const std::string& Depth1, const std::string& Depth2) {
    BaseMainWindow::SetEnterState(Depth1, Depth2);
    // The old list is not drawn here: SetStadiumData runs once a good answer has come.
    if (raid().IS_SERVER_CONNECT()) return UpdateRaidStageList();
    isTimeCheck = true;
    SetRaidView();
}

void RaidWindow::OnStartWindow() {
    BaseMainWindow::OnStartWindow();
    // Coming back to the second view draws it again at the same rank, so that its buttons follow
    // the present openRank.
    if (!CheckTutorial() && m_eState == eState::SelectRaidWindow) SetRaidSelectView(m_CurRank);
}

void RaidWindow::OnClickEquipItemProduct() { windows().PushWindow(EWINDOW_NAME::Common_EquipProduct); }

bool RaidWindow::CheckTutorial() {
    return TutorialManager::ins()->CheckTutorial(steps::owned().teamInfoData.tutorialStep, object().name());
}

// False in the first view means the press was not used here; in the second it is spent on going
// back to the stadiums.
bool RaidWindow::OnClickBackButton() {
    if (m_eState == eState::RaidWindow) return false;
    SetRaidView();
    return true;
}

void RaidWindow::UpdateRaidStageList() {
    // Stops fixedUpdate from sending a request at each step while this one is under way.
    isTimeCheck = false;
    testPhotonServer::RequestRaidStageList(bound(this, [this](bool ok) {
        isTimeCheck = ok && !raid().IS_SERVER_CONNECT();
        // After a failure, or an answer that leaves IS_SERVER_CONNECT set, checking resumes only
        // after the pause; otherwise the next fixedUpdate would ask again immediately.
        if (!isTimeCheck) delay(this, kPauseBeforeAskingAgain, [this] { isTimeCheck = true; });
        if (!ok) return;
        // Moved on only with a good answer: if a request made for a new day fails, the old day
        // still differs and the next check tries again.
        m_CurDay = today();
        SetStadiumData();
    }));
}

void RaidWindow::SetRaidView() {
    hide(m_ToolTip);
    SetStadiumData();
}

void RaidWindow::SetStadiumData() {
    setState(eState::RaidWindow);
    // Forgets the second last written, so that the next countdown step fills the label just shown
    // even within the same second.
    m_shownSeconds = -1;
    show(m_RaidOpenLabel, isRaidOpen());
    show(m_RaidCloseLabel, !isRaidOpen());
    const std::vector<RaidStage>& offered = raid().RaidStageList;
    for (int i = 0; i < std::ssize(m_StadiumList); ++i) {
        // Stages and cards are paired by position; a card with no stage, or one whose id is not in
        // the table, gets an empty row and is hidden. With four cards and three stages the fourth
        // disappears.
        const auto stage =
            i < std::ssize(offered) ? tables().GetRaidStageData(offered[i].stageId) : Row<JRaidStageData>();
        show(m_StadiumList[i], bool(stage));
        if (!stage) continue;
        m_StadiumList[i]->SetStadium(*stage, offered[i].rank, i);
        m_StadiumList[i]->OnClick = bound(this, &RaidWindow::OnClickRaid);
    }
}

void RaidWindow::setState(eState state) {
    m_eState = state;
    show(m_RaidWindow, state == eState::RaidWindow);
    show(m_SelectRaidWindow, state == eState::SelectRaidWindow);
}

void RaidWindow::fixedUpdate() {
    if (m_eState != eState::RaidWindow || !isTimeCheck) return;
    if (raid().IS_SERVER_CONNECT() || today() != m_CurDay) return UpdateRaidStageList();
    const engine::TimeSpan left = raid().RaidTime - serverNow();
    const int64_t seconds = left.count / engine::oneSecond.count;
    // The exchange stores the new second and returns the old one, so the text is built once a
    // second and not at every step.
    if (std::exchange(m_shownSeconds, seconds) == seconds) return;
    const auto twoDigits = [](int64_t number) { return format("{0:D2}", number); };
    setText(
        isRaidOpen() ? m_RaidOpenLabel : m_RaidCloseLabel,
        format(GetUIText(isRaidOpen() ? "Raid_Time_Close_RemainTime" : "Raid_Time_Open_Appearance_RemainTime"),
               twoDigits(left.count / engine::oneHour.count), twoDigits(left.minutes()), twoDigits(left.seconds())));
}

// The index is checked at each call, since a new list may be shorter than the one it was tapped
// in. The empty row also covers the -1 before the first tap.
Row<JRaidStageData> RaidWindow::chosenStage() const {
    if (m_StadiumIndex < 0 || m_StadiumIndex >= std::ssize(raid().RaidStageList)) return {};
    return tables().GetRaidStageData(raid().RaidStageList[m_StadiumIndex].stageId);
}

int RaidWindow::openRank() const { return chosenStage() ? raid().RaidStageList[m_StadiumIndex].rank : 0; }

void RaidWindow::OnClickRaid(int index) {
    if (index + 1 == std::ssize(m_StadiumList) && !isRaidOpen()) return;
    m_StadiumIndex = index;
    // Another player may have come further on this device.
    const int last = std::min(lastRaidRank(chosenStage()->RaidStageGroupId), openRank());
    // With rank 5 open, a remembered 3 gives 3, a remembered 7 is cut to 5, and 0, for none, gives
    // 5.
    SetRaidSelectView(last >= 1 ? last : openRank());
    if (const auto entrance = m_SelectRaidWindow->get<engine::TweenScale>()) entrance->restart();
}

void RaidWindow::SetRaidSelectView(int rank) {
    const Row<JRaidStageData> stage = chosenStage();
    const Row<JRaidStadiumData> stadium = tables().GetRaidStadiumData(stage->RaidStageGroupId);
    if (!stage || !stadium) return;
    setState(eState::SelectRaidWindow);
    m_CurRank = rank;
    setTestRank(rank);
    setSprite(m_StadiumIcon, stadium->RaidStadiumIcon);
    setText(m_StadiumLabel, GetUIText(stadium->RaidStadiumName));
    setText(m_StadiumInfoLabel, GetUIText(stage->RaidStageStadiumInfoDesc));
    show(m_ReinforceObj, eRaidType(stadium->RaidType) == eRaidType::REINFORCE);
    showElement(m_AttributeIcon, stage->ElementalType);
    setSprite(m_TypeIcon, bossTypeSprite(*stage));
    showEnemies(m_ThumbnailList, stage->EnemyIdList);
    SetBossSkillInfo(*stage, rank);
    setCaption(m_BtnCurRank, rankText(rank));
    SetButtonEnable(m_BtnPrevRank, rank > 1);
    SetButtonEnable(m_BtnNextRank, rank < openRank());
    const auto pulse = m_BtnNextRank->object().get<engine::TweenScale>();
    // The reset comes first, so that a pulse switched off at the highest open rank does not leave
    // the button at a size from the middle of its swing.
    pulse->reset();
    pulse->setEnabled(rank < openRank());
    show(m_BtnTweenColor, rank < openRank());
}

void RaidWindow::SetBossSkillInfo(const JRaidStageData& stage, int rank) {
    if (const auto row = tables().GetRaidRankData(stage.RaidStageGroupId, stage.ElementalType, rank))
        LoadVerticalStackList(MakeItemDataList(bossSkills(tables().GetAiDataList(row->AiGroupId))));
}

std::vector<SkillItemInfo> RaidWindow::MakeItemDataList(std::vector<BossSkill> skills) {
    std::vector<SkillItemInfo> items;
    for (BossSkill& skill : skills) {
        SkillItemInfo& item = items.emplace_back();
        item.skillName = std::move(skill.heading);
        item.skillInfo = std::move(skill.description);
        // The measuring row takes a copy, and its HEIGHT must be read before the next skill
        // replaces the texts. Labels 30 and 50 high give a size of 90.
        m_Scroll_Item->OnItemUpdate(std::make_shared<SkillItemInfo>(item));
        item.size = m_Scroll_Item->HEIGHT();
    }
    return items;
}

void RaidWindow::LoadVerticalStackList(std::vector<SkillItemInfo> items) {
    ListProperties list = kSkillList;
    // Rows are placed by their middles, so this brings the first one's top to the list's: for a
    // row 90 high, (320 - 90) / 2 = 115, and 45 above that is 160, half the list's height.
    if (!items.empty()) list.itemTopPosition = (list.listHeight - items.front().size) / 2;
    m_StackSkillListView->Show<SkillViewItem>("RelayRaid/SkillViewItem", list, std::move(items));
}

void RaidWindow::OnClickPrevRank() {
    if (m_CurRank > 1) SetRaidSelectView(m_CurRank - 1);
}

void RaidWindow::OnClickNextRank() {
    if (m_CurRank < openRank()) SetRaidSelectView(m_CurRank + 1);
}

void RaidWindow::OnClickCurRankGaemStart() {
    const auto popup = windows().ShowPopup<PopupRaidTeam>();
    if (!popup) return;
    popup->SetData(chosenStage()->Id, m_CurRank);
    // When the popup runs this, a fresh list is asked for, the held one is shown meanwhile, and
    // the popup is closed last, if it is still there.
    popup->ACT_RaidUpdate = bound(this, [this, popup] {
        UpdateRaidStageList();
        SetRaidView();
        if (popup) popup->OnClickClose();
    });
}

void RaidWindow::bindTestButtons() {
    show(m_TestView, ZorvaneApplication::Instance()->ServerAddressType == eServerIPType::SERVER_DEVELOPMENT);
    onClick(m_BtnTestPrevRank, this, &RaidWindow::OnClickTestPrevRank);
    onClick(m_BtnTestNextRank, this, &RaidWindow::OnClickTestNextRank);
    onClick(m_BtnTestRankReset, this, &RaidWindow::OnClickTestRankReset);
    onClick(m_BtnTestStageReset, this, &RaidWindow::OnClickTestStageRankReset);
}

void RaidWindow::OnClickTestRankReset() { RequestGMCommond("raidrank 0 4", bound(this, &RaidWindow::SetRaidView)); }

void RaidWindow::OnClickTestStageRankReset() {
    RequestGMCommond(format("raidrank {0} {1}", m_TestRank, chosenStage()->ElementalType),
                     bound(this, [this] { SetRaidSelectView(openRank()); }));
}

void RaidWindow::setTestRank(int rank) {
    // Takes any number, so the test buttons can step without a check: with a MaxRank of 10, 11
    // becomes 10 and 0 becomes 1.
    m_TestRank = std::max(1, std::min(rank, tables().GetRaidStadiumData(chosenStage()->RaidStageGroupId)->MaxRank));
    setText(m_TestRankLabel, std::to_string(m_TestRank));
}

void RaidWindow::RequestGMCommond(std::string command, engine::Action<> done) {
    testPhotonServer::RequestRaidCommand(std::move(command), std::move(done));
}

}  // namespace zorvane
