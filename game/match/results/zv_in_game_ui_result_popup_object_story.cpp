/*
 * Builds the result page of a match from a shared record and either draws it at once or plays it
 * as a show of steps. Both openers go through makePage, which hands the record to the page;
 * DoShowPopup then calls UpdateView, while DoShowPopupAnimation first adds the steps and then
 * starts them. Drawing reads the record and the rule of the match: page() finds the titles and the
 * stock for curGameType, and the gains become a list of reward cards. The steps reveal the body,
 * then run the team's experience, then that of the players, each ending by drawing its final
 * values.
 */
#include "game/match/results/zv_in_game_ui_result_popup_object_story.h"

#include "engine/base/format.h"
#include "engine/motion/tween.h"
#include "engine/window/text_layout.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/content/zv_resource_manager.h"
#include "game/match/lifecycle/zv_in_game_manager/zv_in_game_manager.h"
#include "game/match/results/result_rules.h"
#include "game/match/teams/zv_in_game_team_controller/zv_in_game_team_controller.h"
#include "game/net/protocol/enums.h"
#include "game/tables/character_records.h"
#include "game/tables/item_records.h"
#include "game/tables/product_kinds.h"
#include "game/tables/settings_records.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/rewards/reward_thumbnail.h"

namespace zorvane {

using engine::Ref;
using Page = ZVInGameUIResultPopupObject_Story;

COMPONENT(ZVInGameUIResultPopupObject_Story)

namespace {

// Seconds. It is both the running time of the players' bars and the length of their step, so the
// step ends as the bars do.
constexpr float kCharacterExpTime = 2;

// The record goes in before the page is returned, so whatever an opener calls next reads the
// caller's record and not the default one the page was made with.
Page::PageRef makePage(Page::InfoPtr info, const Page::ObjectRef& parent) {
    const Page::ObjectRef made =
        zvResourceManager::ins()->Instantiate_NotCache("InGame/IngameMain/UI/ZVInGameUIResultPopup_Story", parent);
    const Page::PageRef page = made->getOrAdd<Page>();
    page->SetInfo(std::move(info));
    return page;
}

// Tickets show the number held against the default refill, such as "3 / 5". Any other stock, NONE
// included, falls through to the shoe count.
std::string stockText(GoodsId stock, const ResultPageInfo& info) {
    const Row<JGlobalDataData> global = tables().GetGlobalData();
    if (stock == GoodsId::TOWER_TICKET)
        return engine::format("{0} / {1}", info.curTowerTicket, global->DefaultRechargeChallengeTowerGoods);
    if (stock == GoodsId::WEEKLY_TICKET)
        return engine::format("{0} / {1}", info.curDailyBattleTicket, global->DefaultRechargeWeeklyGameGoods);
    return engine::format("{0:N0}", info.curShoesCount);
}

}  // namespace

// The steps must be in the group before it is played, so DoActionAnimationCreate comes first.
Page::PageRef Page::DoShowPopupAnimation(InfoPtr inInfo, const ObjectRef& inParent, Done inOnFinish) {
    const PageRef page = makePage(std::move(inInfo), inParent);
    page->DoActionAnimationCreate();
    page->DoActionAnimation(std::move(inOnFinish));
    return page;
}

Page::PageRef Page::DoShowPopup(InfoPtr inInfo, const ObjectRef& inParent) {
    const PageRef page = makePage(std::move(inInfo), inParent);
    page->UpdateView();
    return page;
}

// The page's info hides a base field of the same name but another type. The single assignment
// leaves both pointing at one record; setting just one would let base and page read different
// data. A null record changes nothing, so info stays usable without checks.
void Page::SetInfo(InfoPtr inInfo) {
    if (inInfo) ZVInGameUIResultPopupBaseObject::SetInfo(info = std::move(inInfo));
}

// The name comes from the account, not from the controller, and without a controller the record
// keeps the name it had.
void Page::SetTeamCtr(const Ref<ZVInGameTeamController>& inTeamCtr) {
    if (!inTeamCtr) return;
    info->teamCtr = inTeamCtr;
    info->teamName = account().userData.GetTeamName();
}

const ResultPage& Page::page() const { return resultRule(info->curGameType).page; }

// SetInfo runs first to give the base this page's own record in place of the plain ObjectInfo it
// creates for itself. The rest looks up parts of the layout, "C" before the two patterns that are
// searched under it.
void Page::InitView() {
    SetInfo(info);
    ZVInGameUIResultPopupBaseObject::InitView();
    body_CC_Parent = bodyParent->find("C");
    userInfoParent = Pattern::DoCreate(body_CC_Parent, "UserInfo");
    expSliderParent = Pattern::DoCreate(body_CC_Parent, "UserInfo/ExpSlider");
    bindButtons();
}

void Page::UpdateView() {
    // page() looks up the rule by curGameType, so this has to be set before the title and the
    // other parts are drawn.
    info->curGameType = currentMatchRule();
    UpdateViewTitle();
    UpdateViewCharList();
    UpdateViewReward();
    UpdateViewButtonList();
}

void Page::UpdateViewTitle() {
    ZVInGameUIResultPopupBaseObject::UpdateViewTitle();
    // A tutorial with no time on the record shows no game time instead of a zero.
    if (info->isTutorial && info->playTime == 0) hide(title_GameTime);
    if (!title_StageName || !info->stageData) return;
    if (info->teamCtr && info->teamCtr->info.curTeamMarkTableData)
        title_StageName->SetIconName(info->teamCtr->info.curTeamMarkTableData->IconName);
    const ZVInGameStageData& stage = *info->stageData;
    // The rule names fields of the stage through member pointers: title must be set, while a null
    // subTitle gives an empty value.
    title_StageName->SetTitle(stage.*page().title);
    title_StageName->SetValue(page().subTitle ? stage.*page().subTitle : "");
}

void Page::UpdateViewUserInfo() {
    // The level is the one before the match, since the gain is played later. The team name is
    // escaped because players could otherwise put colour tags into the label.
    userInfoParent->SetTitle(levelText(info->beforeLevel) + " " + engine::escapeMarkup(info->teamName));
    hide(teamChallengeObj);
    const GoodsId stock = page().stock;
    // With stock NONE both the label and the picture are hidden; the text set below then goes into
    // a hidden label.
    show(currentShoesLabel, stock != GoodsId::NONE);
    show(currentGoodsItem, stock != GoodsId::NONE);
    setText(currentShoesLabel, stockText(stock, *info));
    if (const Row<JGoodsData> goods = tables().GetGoodsData(static_cast<int>(stock)))
        replacePicture(currentGoodsItem, goods->ItemIcon);
}

void Page::UpdateViewReward() {
    // These parts of the gain are passed along so that rewardEntries can tell them from the rest
    // of rewardData.
    const ShownApart apart{.levelRewards = info->accountRewardData,
                           .stageShoes = shoesOf(info->stageData.get()),
                           .eventGoods = info->globalDropGoods,
                           .eventSubItem = info->globalDropSubItem};
    // The list is refilled from nothing, so drawing the page twice does not double the cards. A
    // ticket, if its ticketSn is above 0, comes last.
    _stageRewardList.clear();
    for (const RewardInfo& gain : rewardEntries(info->rewardData, apart))
        AddStageRewardInfo(gain.type, gain.id, gain.count, gain.isEvent);
    if (info->rewardTicket.ticketSn > 0) AddStageRewardInfo(info->rewardTicket);
    InitRewardScrollView();
}

void Page::InitRewardScrollView() {
    rewardView.AutoSetPanelDepth();
    rewardView.Show<RewardThumbnail>("RewardThumbnail", _stageRewardList, &UpdateRewardItemView);
}

void Page::UpdateRewardItemView(RewardThumbnail& card, const RewardInfo& reward) {
    card.IS_ASYNC_LOAD = false;
    card.UpdateView(reward);
    // The boost mark needs both conditions: the card is gold, and the story's gold buff is
    // running. Ids are compared only for GOODS, because another product type may use the same
    // number.
    card.ActiveGlobalBuff(reward.type == ProductType::GOODS && GoodsId(reward.id) == GoodsId::GOLD &&
                          isStoryBoosted(BuffType::Gold_Get_Story));
}

void Page::DoActionAnimationInit() {
    UpdateView();
    UpdateViewUserInfo();
}

// Steps play in the order they are added here. Their callbacks hold a bare pointer to the page, so
// the group must not run them after the page is gone.
void Page::DoActionAnimationCreate() {
    actionGroupObject->name = "결과창 연출";

    ZVInGameActionObject& entrance = addStep("팝업 등장 연출");
    // The body is hidden, and after a quarter of a second the finish shows it. The buttons are
    // hidden too, and no step here brings them back.
    entrance.SetReady([this] {
        DoShowButtonGroup(false);
        hide(body_CC_Parent);
    });
    entrance.SetPlaying([](ZVInGameActionObject& step, Done done) { step.tweenObject.AddTimer(0.25f, done); });
    entrance.SetFinish([this] { show(body_CC_Parent); });

    ZVInGameActionObject& team = addStep("팀 레벨/경험치 연출");
    // InitViewRewardLevel also writes the new level and the gain into the record, so it has to run
    // before the bar moves and before the end values are drawn.
    team.SetReady([this] { InitViewRewardLevel(); });
    // Each path must lead to done, or the show would stop at this step; a match that was not won
    // passes straight on.
    team.SetPlaying([this](ZVInGameActionObject&, Done done) { isWin() ? DoAnimationRewardLevel(done) : done(); });
    team.SetFinish([this] {
        UpdateViewRewardLevel();
        if (isWin()) DoAnimationTextScale(&expSliderParent->classInfo.valueLabel->object(), 0.3f);
    });

    ZVInGameActionObject& players = addStep("캐릭터 레벨/경험치 연출");
    players.SetPlaying([this](ZVInGameActionObject& step, Done done) {
        // A lost match or a skipped step ends at once, without starting the bars; the finish still
        // draws the players' end values.
        if (!isWin() || step.isSkip) return done();
        DoActionCharListExp(kCharacterExpTime);
        step.tweenObject.AddTimer(kCharacterExpTime, done);
    });
    players.SetFinish([this] { UpdateViewCharListExp(); });
}

}  // namespace zorvane
