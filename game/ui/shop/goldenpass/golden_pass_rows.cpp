/*
 * Draws the rows of the golden pass window, one kind for levels with their rewards and one for
 * missions, and handles the clicks on them. Each UpdateView copies the data it is given, because
 * clicks come later and work from those copies. A tap on a reward claims that one step on one
 * track, and the level button opens the popup that sells the next level. A mission's button claims
 * or leads elsewhere, depending on its progress. After a bought level or a claimed mission, the
 * row's owner is told through an action.
 */
#include "game/ui/shop/goldenpass/golden_pass_rows.h"

#include "game/app/state/game_manager.h"
#include "game/tables/offer_rules.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/shop/goldenpass/golden_pass_claims.h"
#include "game/ui/shop/goldenpass/golden_pass_popups.h"
#include "game/ui/widgets/kind_looks.h"
#include "game/ui/widgets/rewards/reward_lists.h"

namespace zorvane {

using engine::format;
using ZorvaneUtil::GetHexToColor;

COMPONENT(GoldenPassRewardThumbnail)
COMPONENT(GoldenPassRewardItem)
COMPONENT(GoldenPassMissionItem)

namespace {

// The number is put into the sprite names, so art 1 means GoldenPass_Misson_Frame1, its _Deco and
// GoldenPass_Misson_Icon1.
struct MissionLook {
    int art;
    std::string_view typeColour;
};
constexpr MissionLook kDaily{1, "002A46"}, kWeekly{2, "461B00"};

// Needs a pass to be loaded: the pointer is followed without a test, so rows may be used only
// while GameManager holds one.
const GoldenPass& pass() { return *GameManager::ins()->GoldenPassData; }

}  // namespace

void GoldenPassRewardThumbnail::UpdateView(const ProductAmount& reward, engine::Action<> clicked) {
    object().setActive(reward.type > ProductType::NONE);
    // The card's own click arguments are dropped, as the row already knows which track was tapped.
    m_Card->UpdateView(0, RewardInfo{reward.type, reward.id, reward.count}, [clicked](auto&&...) { clicked(); });
}

void GoldenPassRewardThumbnail::UpdateGoldenPassView(bool isLock, bool isComplete, bool isRewardOn) {
    engine::show(m_LockObj, isLock);
    m_Card->ActiveComplete(isComplete);
    // A lock wins over the mark of a waiting reward, so a closed high track never looks claimable.
    engine::show(m_RewardOnObj, isRewardOn && !isLock);
}

void GoldenPassRewardItem::Init() { onClick(m_BtnLevelUp, this, &GoldenPassRewardItem::OnClickLevelUp); }

void GoldenPassRewardItem::UpdateView(int inLevel, bool isOpenHighReward, const GoldenPassReward& inData,
                                      const JGoldenPassRewardData& inTableData) {
    Init();
    m_RewardData = inData;
    m_curLevel = inLevel;
    m_refTableData = tables().GetGoldenPassData(pass().id);
    const int level = inTableData.RewardLevel;
    const bool isReached = level <= inLevel;
    setText(m_LevelLabel, std::to_string(level));
    setSprite(m_LevelBg, isReached ? "GoldenPass_Level_On" : "GoldenPass_Level_Off");
    // Draws one line through all the rows that ends in the middle of the current level. At level
    // 5, row 4 is full at 1, row 5 stands at 0.5 and row 6 is empty at 0.
    setValue(m_LineSlider, level == inLevel ? 0.5f : isReached);
    // The offer to buy appears on one row only: at level 5 that is row 6.
    engine::show(m_OpenObj, level == inLevel + 1);
    setText(m_OpenGoodsCountLabel, format("{0:N0}", m_refTableData->NeedExpUpBlueJemCount));

    // Fills both cards of a track alike. The rewards are matched to the cards by place, so
    // passRewards must give at least as many entries as there are cards. The click captures isHigh
    // by value because it outlives this call.
    const auto showTrack = [&](bool isHigh, bool isClaimed, const auto& cards) {
        const ProductAmounts rewards = passRewards(inTableData, isHigh);
        for (size_t place = 0; place < cards.size(); ++place) {
            cards[place]->UpdateView(rewards[place], bound(this, [this, isHigh] { OnClickRewardThumbnail(isHigh); }));
            // Only the high track can be locked. A card is marked as waiting when its level is
            // reached and its track is not yet claimed.
            cards[place]->UpdateGoldenPassView(isHigh && !isOpenHighReward, isClaimed, isReached && !isClaimed);
        }
    };
    showTrack(false, inData.reward, std::array{m_NormalReward1, m_NormalReward2});
    showTrack(true, inData.highReward, std::array{m_HighReward1, m_HighReward2});
}

void GoldenPassRewardItem::OnClickRewardThumbnail(bool isHighReward) {
    // Whether the high track is open is read from the current pass, not from the value given to
    // UpdateView. Taps on a locked, claimed or unreached reward end here without a request: a step
    // of level 3 is ignored at level 2.
    const bool waits = isHighReward ? pass().isOpenHighReward && !m_RewardData.highReward : !m_RewardData.reward;
    if (!waits || m_curLevel < m_RewardData.rewardLevel) return;
    PassClaim claim;
    (isHighReward ? claim.high : claim.normal) = {m_RewardData.id};
    claimPassRewards(pass().id, claim, {});
}

void GoldenPassRewardItem::OnClickLevelUp() {
    // Holding exactly the price is enough. The test comes before the popup, so a player short of
    // gems sees only the toast.
    if (heldCount(ProductType::GOODS, static_cast<int>(GoodsId::BLUE_GEM)) < m_refTableData->NeedExpUpBlueJemCount)
        return toast("GoldenPass_Levelup_ToasMsg_Shortage_Material");
    const auto offer = windows().ShowPopup<PopupGoldenPassLevelUp>();
    if (!offer) return;
    offer->SetData(m_refTableData, m_curLevel);
    // The popup reports a purchase straight to the row's owner, without a step in between.
    offer->ACT_Update = ACT_LevelUp;
}

void GoldenPassMissionItem::UpdateView(Row<JGoldenPassMissionData> inTableData, const GoldenPassMission& inData) {
    if (!inTableData) return;
    // Both members must be set before showType and showProgress, which read them and take no
    // arguments.
    m_TableData = std::move(inTableData);
    m_MissionData = inData;
    showType();
    setText(m_MissionNameLabel, format(GetUIText(m_TableData->MissionName), m_TableData->Count));
    setText(m_ExpLabel, format("{0:N0}", m_TableData->MissionExp));
    showProgress();
    engine::show(m_CompleteObj, inData.missionReward);
    show(m_Button, !inData.missionReward);
    onClick(m_Button, this, &GoldenPassMissionItem::OnCLickButton);
}

void GoldenPassMissionItem::showType() {
    const std::string& type = m_TableData->MissionType;
    // Any type other than Weekly gets the daily look, but only Daily and Weekly get a caption
    // below; for others it stays blank.
    const MissionLook& look = type == "Weekly" ? kWeekly : kDaily;
    setSprite(m_Bg, format("GoldenPass_Misson_Frame{0}", look.art));
    setSprite(m_Deco, format("GoldenPass_Misson_Frame{0}_Deco", look.art));
    setSprite(m_MissionIcon, format("GoldenPass_Misson_Icon{0}", look.art));
    m_MissionTypeLabel->setColour(GetHexToColor(look.typeColour));
    setText(m_MissionTypeLabel, type == "Daily" || type == "Weekly" ? GetUIText("GoldenPass_Mission_" + type) : "");
}

void GoldenPassMissionItem::showProgress() {
    // Progress is capped at the goal, so 12 of 10 reads 10 / 10.
    const int goal = m_TableData->Count, count = std::min(m_MissionData.missionCount, goal);
    const bool isDone = count >= goal;
    // The division is reached only when the count is below the goal. A goal of 0 with a count of 0
    // is thus done and never divides by zero; 3 of 10 gives 0.3.
    setValue(m_Slider, isDone ? 1 : static_cast<float>(count) / static_cast<float>(goal));
    m_Slider->setFillColour(GetHexToColor(isDone ? "2FB86B" : "E8B21A"));
    setText(m_CountLabel, format("{0} / {1}", count, goal));
    setSprite(m_ButtonBg, isDone ? "ConfirmBtn" : "BlueBtn");
    // A mission whose shortcut is this very window has nowhere else to lead, so its button says
    // that it is ongoing.
    const bool isHere = m_TableData->ShortCutId == engine::enumName(EWINDOW_NAME::GoldenPassWindow);
    setCaption(m_Button, GetUIText(isDone   ? "GoldenPass_Mission_Btn_MissionComplete_Yet"
                                   : isHere ? "Mission_Btn_Ongoing"
                                            : "GoldenPass_Mission_Btn_ShortCut"));
}

void GoldenPassMissionItem::OnCLickButton() {
    const Row<JGoldenPassMissionData> row = m_TableData;
    // The same bound as in showProgress, so the button does what its caption says. A claimed
    // mission does not get this far, since its button is hidden.
    if (m_MissionData.missionCount < row->Count)
        return GameManager::ins()->ShortCut(row->OpenContentsId, row->ShortCutId, row->Depth1, row->Depth2);
    // The action is copied into the callback and the row itself is not captured, so the answer may
    // arrive after the row is gone.
    claimPassMissions(m_MissionData.goldenPassId, {row->Id}, [update = ACT_UPDATE](bool isClaimed) {
        if (isClaimed) update();
    });
}

}  // namespace zorvane
