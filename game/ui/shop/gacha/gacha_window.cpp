/*
 * Runs the draw window, from choosing a banner to pushing the result. The table is filtered into
 * m_listGachaConfig, and m_CurConfig and m_id hold the draw on display. A confirmed draw goes from
 * StartGacha to the server request; its answer is stored, the opening plays, and closing that
 * opening pushes the result window. The draw under way has members of its own, so the display can
 * change without disturbing it.
 */
#include "game/ui/shop/gacha/gacha_window.h"

#include "engine/motion/widget_tween.h"
#include "engine/widgets/press_listener.h"
#include "game/app/common/constants.h"
#include "game/app/state/game_manager.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/net/protocol/shop_records.h"
#include "game/net/requests/gacha_requests.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/lobby/tutorial/tutorial_manager.h"
#include "game/ui/shop/gacha/gacha_result_window.h"
#include "game/ui/shop/gacha/gacha_rules.h"
#include "game/ui/shop/gacha/gacha_shows.h"
#include "game/ui/shop/gacha/popup_gacha_confirm.h"
#include "game/ui/shop/gacha/popup_gacha_ratio.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/rewards/reward_lists.h"

namespace zorvane {

using engine::format;
using engine::Ref;

COMPONENT(GachaBanner)
COMPONENT(GachaWindow)

namespace {

constexpr float kChosenScale = 1.1f;
constexpr float kGrowingTime = 0.12f;

void showPrice(const Ref<engine::Texture>& icon, const Ref<engine::Label>& label, int goodsId, int price) {
    // Holding exactly the price is enough; only a smaller amount turns the number red.
    const bool isShort = heldCount(ProductType::GOODS, goodsId) < price;
    setText(label, isShort ? format(Constants::COLOR_TEXT_RED_CODE, price) : std::to_string(price));
    replacePicture(icon, tables().GetGoodsData(goodsId)->ItemIcon);
}

}  // namespace

void GachaBanner::SetData(Row<JGacha_ConfigData> info) {
    m_info = std::move(info);
    replacePicture(m_mainImage, m_info->TabImage);
    setText(m_lblTitle, drawTitle(*m_info));
}

void GachaBanner::ActiveTail(bool isActive) {
    engine::show(m_Tail, isActive);
    const float scale = isActive ? kChosenScale : 1;
    // Starts from the present scale, so a banner that is switched again halfway does not jump.
    engine::playTween<engine::TweenScale>(object(), object().scale(), {scale, scale, scale}, kGrowingTime);
}

void GachaWindow::Init() {
    _windowName = EWINDOW_NAME::GachaWindow;
    onClick(m_Btn_1_Time, this, &GachaWindow::OnClickOneTimeGacha);
    onClick(m_Btn_10_Time, this, &GachaWindow::OnClickTenTimeGacha);
    onClick(m_Btn_Ratio, this, &GachaWindow::OnClickRatio);
    onClick(m_Btn_Collection, this, &GachaWindow::OnClickCollection);
    // The mileage message is visible only while the press lasts, as the listener reports both
    // states.
    m_PickupPress->ACT_PRESS = bound(this, &GachaWindow::ShowPickUpMessageView);
}

void GachaWindow::OnStartWindow() {
    BaseMainWindow::OnStartWindow();
    if (!mainWindowParent->activeSelf()) return;  // a result lies over it
    // The list is renewed first because SetData may fall back to its first entry.
    UpdateGachaConfigTable();
    SetData(m_id);
}

void GachaWindow::SetEnterState(const std::string& Depth1, const std::string& Depth2, const std::string& Depth3) {
    BaseMainWindow::SetEnterState(Depth1, Depth2, Depth3);
    // Depth1 carries the id of a draw. Text that is no number becomes 0, which leads to the first
    // open draw unless the table has a row with that id.
    SetData(engine::parseNumber<int>(Depth1).value_or(0));
}

void GachaWindow::UpdateGachaConfigTable() {
    // Opening times are compared with the server's time, not the device's.
    m_listGachaConfig = openDraws(tables().GetTableData<TABLEDATA::JGacha_Config>(), serverNow());
}

void GachaWindow::SetData(int id) {
    const Row<JGacha_ConfigData> named = tables().GetGatchaConfigData(id);
    // With an unknown id and an empty list, the empty row itself is passed on, and the window
    // shows m_Closed.
    UpdateCurrentGacha(named || m_listGachaConfig.empty() ? named : m_listGachaConfig.front());
    // Comes after the choice, because each banner compares its own id with m_id to decide whether
    // it is enlarged.
    initScrollView();
}

void GachaWindow::initScrollView() {
    m_ScrollView.Show<GachaBanner>("GachaBanner", m_listGachaConfig,
                                   std::bind_front(&GachaWindow::UpdateBannerItem, this), CUIListView::Scroll::Stay);
}

void GachaWindow::UpdateBannerItem(GachaBanner& banner, const Row<JGacha_ConfigData>& info) {
    banner.SetData(info);
    banner.ActiveTail(info->Id == m_id);
    banner.ACT_CLICK = bound(this, &GachaWindow::OnClickBanner);
}

void GachaWindow::OnClickBanner(Row<JGacha_ConfigData> info) {
    UpdateCurrentGacha(std::move(info));
    // The refresh follows the change of m_id, so that the old banner can shrink and the new one
    // grow.
    m_ScrollView.Refresh();
}

void GachaWindow::UpdateCurrentGacha(Row<JGacha_ConfigData> info) {
    m_CurConfig = std::move(info);
    m_id = m_CurConfig->Id;
    engine::show(m_Offer, bool(m_CurConfig));
    engine::show(m_Closed, !m_CurConfig);
    if (!m_CurConfig) return;

    const JGacha_ConfigData& config = *m_CurConfig;
    replacePicture(m_txtGachaMain, config.MainImage);
    setText(m_lblTitle, drawTitle(config));
    UpdateTopGoods();
    showMileage();
    showPrice(m_Btn_1_Time_Type, m_Btn_1_Time_Value, config.OneGachaGoodsId, config.OneGachaCost);
    showPrice(m_Btn_10_Time_Type, m_Btn_10_Time_Value, config.TenGachaGoodsId, config.TenGachaCost);
    // Item draws yield no characters for the collection, so the button is hidden for them.
    show(m_Btn_Collection, !drawsItems(config));
}

void GachaWindow::UpdateTopGoods() const {
    using enum GoodsId;
    // The ticket of the ten-fold draw decides which goods the top bar shows, whatever the single
    // draw costs.
    const auto ticket = GoodsId(m_CurConfig->TenGachaGoodsId);
    if (ticket == FRIEND_GATCHA_TICKET) return windows().SetTopGoods(ticket, FRIEND_POINT, true, false);
    // Any ticket other than those for friendship and item draws is shown as the normal one.
    windows().SetTopGoods(ticket == ITEM_GATCHA_TICKET ? ticket : NORMAL_GATCHA_TICKET, BLUE_GEM, true, true);
}

void GachaWindow::showMileage() {
    const int goal = m_CurConfig->MileageCount;
    engine::show(m_PickupView, goal != 0);
    // A goal of 0 means the draw has no mileage; leaving here also keeps the division below from
    // dividing by zero.
    if (goal == 0) return;
    const std::vector<Gatcha>& records = GameManager::ins()->GachaInfo;
    const auto record = std::ranges::find(records, m_id, &Gatcha::gatchaGroupId);
    // An account without a record for this draw starts at 0.
    const int mileage = record == records.end() ? 0 : record->mileageCount;
    replacePicture(m_PickupIcon, m_CurConfig->MileageIcon);
    setText(m_PickUpInfoLabel, GetUIText(m_CurConfig->MileageMsg2));
    setText(m_PickUpMessageLabel, GetUIText(m_CurConfig->MileageMsg1));
    // Both numbers are converted first, since dividing whole numbers would give 0 until the goal
    // is reached: 30 of 100 has to give 0.3.
    setValue(m_PickupProgress, static_cast<float>(mileage) / static_cast<float>(goal));
    setText(m_PickUpValue, mileage < goal ? format("{0}/{1}", mileage, goal) : GetUIText("Gacha_MileageMax_Msg"));
}

void GachaWindow::OnClickRatio() {
    const auto type = GachaType(m_CurConfig->GachaType);
    if (type == GachaType::ITEM) {
        if (const auto rates = windows().ShowPopup<PopupGachaItemRatio>()) rates->SetData(m_CurConfig->ProbId);
    } else if (type == GachaType::PREMIUM || type == GachaType::FRIENDSHIP) {
        // Characters and items have separate popups for their rates; a draw of any other type
        // opens none.
        if (const auto rates = windows().ShowPopup<PopupGachaRatio>()) rates->SetData(m_CurConfig->ProbId);
    }
}

void GachaWindow::OnClickCollection() { windows().PushWindow(EWINDOW_NAME::CollectionWindow); }

void GachaWindow::OnClickTenTimeGacha() { confirm(kTenDraw); }

// Both buttons end here. The callback receives the row and the count, so the request does not
// depend on what is displayed by then.
void GachaWindow::confirm(int count) { confirmDraw(m_CurConfig, count, bound(this, &GachaWindow::StartGacha)); }

void GachaWindow::RequestGachaRolling(int count, Row<JGacha_ConfigData> config) {
    // Kept apart from m_CurConfig, because another banner may be chosen before the answer and the
    // opening are through.
    m_GachaData = std::move(config);
    m_GatchaCount = count;
    testPhotonServer::RequestGachaRolling(m_GachaData->Id, count, bound(this, &GachaWindow::ResultGachaRolling));
}

void GachaWindow::ResultGachaRolling(bool isSuccess, const RewardDatabase* reward, const std::vector<int>& resultIds) {
    if (!isSuccess) return leaveClosedDraw();
    TutorialManager::ins()->OnCustomEvent("ResultGachaRolling");
    m_ResultListItem = resultIds;
    // The opening and the result window read the bundle after this callback has returned, so the
    // window keeps its own copy. On success the pointer must not be null.
    m_reward = std::make_shared<RewardDatabase>(*reward);
    ShowGachaStartAnimationPopup();
}

// After a failed request the list is renewed. The chosen draw stays if it is still open; otherwise
// SetData(0) looks for a replacement.
void GachaWindow::leaveClosedDraw() {
    UpdateGachaConfigTable();
    if (std::ranges::count(m_listGachaConfig, m_id, [](const auto& row) { return row->Id; }) == 0) SetData(0);
}

void GachaWindow::ShowGachaStartAnimationPopup() {
    // Item draws have a fixed opening that needs no data, while the character opening reads the
    // bundle to find the best rarity. playShow calls the callback even if the popup cannot open,
    // so the result is still reached.
    if (drawsItems(*m_GachaData))
        playShow<PopupGachaStart_SubItem>(bound(this, &GachaWindow::ShowGachaResultWindow_Item));
    else
        playShow<PopupGachaStart>(bound(this, &GachaWindow::ShowGachaResultWindow), m_reward.get());
}

void GachaWindow::ShowGachaResultWindow() {
    // If this window is no longer active when the opening ends, no result is pushed over whatever
    // the player has moved on to. The push may also yield nothing, hence the check.
    if (const auto result = IsWindowActive() ? windows().PushWindow<GachaResultWindow>() : nullptr)
        result->SetData(m_GachaData->Id, m_GatchaCount, *m_reward);
}

void GachaWindow::ShowGachaResultWindow_Item() {
    // Items are passed as the drawn ids with their row, not as the bundle.
    if (const auto result = IsWindowActive() ? windows().PushWindow<GachaResultWindow_Item>() : nullptr)
        result->SetData(m_GachaData, m_ResultListItem);
}

void GachaWindow::SetResemara(const ResGachaTutorialInfo& info) {
    const auto result = windows().PushWindow<GachaResultWindow>();
    if (!result) return;
    // An empty CharacterId means that no tutorial draw is waiting, so a new one starts; otherwise
    // the waiting one is shown.
    info.CharacterId.empty() ? result->StartResetMara() : result->UpdateResetMara(info);
}

}  // namespace zorvane
