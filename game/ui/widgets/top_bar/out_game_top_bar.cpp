/*
 * Runs the bar above the windows outside a match. UpdateBar takes the row for a window from
 * topBarRow and sets title, tip, icons, counters and slide from it, while UpdateGoods refreshes
 * the counters on its own. Counter positions depend on the current window, and the title's width
 * depends on the first shown counter, so these steps run in that order. Init must come first, as
 * it wires the buttons and gathers the tweens that slide plays. Clicks go on to the window
 * manager, and toasts are created below the bar on demand.
 */
#include "game/ui/widgets/top_bar/out_game_top_bar.h"

#include "engine/motion/widget_tween.h"
#include "game/account/areas/zv_user_data_friend.h"
#include "game/account/areas/zv_user_data_mission.h"
#include "game/app/state/user_info.h"
#include "game/content/zv_resource_manager.h"
#include "game/net/protocol/account_records.h"
#include "game/net/requests/post_requests.h"
#include "game/tables/settings_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/equipment/bag/popup_bag.h"
#include "game/ui/framework/toast_top.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/widgets/top_bar/out_game_top_bar_goods.h"
#include "game/ui/widgets/top_bar/top_bar_rows.h"

namespace zorvane {

using engine::Ref;

COMPONENT(OutGameTopBar)

namespace {

// Horizontal places of the counters, from the left, in the order of m_listGoods.
constexpr float kCounterPlaces[] = {-783.2f, -531, -279.5f, -17.5f};
// The relay game window has its own places for the same counters.
constexpr float kRelayCounterPlaces[] = {-709, -465, -230, 8.4f};
constexpr float kCounterHeight = -36;
constexpr float kAdviceRoom = 56;  // between the title and the first counter

// Not by way of the world, where a hidden bar has no size.
float xWithin(const engine::Object& bar, const engine::Object& part, float x) {
    // Climbs parent by parent, applying each scale and offset: x = 10 in a part at 100 with scale
    // 2 is 120 in its parent. The part must lie below the bar, or the climb never meets its end.
    return &part == &bar ? x : xWithin(bar, *part.parent(), part.position().x + x * part.scale().x);
}

}  // namespace

void OutGameTopBar::Init() {
    if (const auto panel = object().get<engine::Panel>()) panel->setDepth(WindowManager::DEPTH_TOP_BAR);
    onClick(btnBack, &OnClickBackButton);
    inventoryIconMenu->Init(eTopbarIconType::INVENTORY, &OnClickInventory);
    chatIconMenu->Init(eTopbarIconType::CHAT, &OnClickChat);
    mailIconMenu->Init(eTopbarIconType::MAIL, &OnClickMail);
    naviIconMenu->Init(eTopbarIconType::NAVI, &OnClickNavi);

    // Position and scale tweens go into one list, so a slide plays them all together.
    for (const auto& tween : object().allBelow<engine::TweenPosition>()) m_tweens.push_back(tween);
    for (const auto& tween : object().allBelow<engine::TweenScale>()) m_tweens.push_back(tween);
    // The counters may stand elsewhere after a change of screen size, so the title is measured
    // again.
    engine::world().part<engine::Screen>().changed.connect(this, [this] { fitTitle(); });

    GameManager::ins()->SetShoesTimer();
    GameManager::ins()->SetLeagueTiecketTimer();
}

void OutGameTopBar::UpdateView(EWINDOW_NAME _type) {
    // Done apart from UpdateBar, which returns early when the window has not changed, though the
    // amounts may have.
    UpdateGoods();
    UpdateBar(_type);
}

void OutGameTopBar::UpdateBar(EWINDOW_NAME type) {
    using enum eTopbarIconActiveType;
    // A repeated call for the same window stops here, so it does not replay the slide or reset
    // titles and counters set since.
    if (!frameObject || type == m_CurEWindowType) return;
    // Stored before SetGoods below, because UpdateGoodsPosition chooses the places by it.
    m_CurEWindowType = type;
    const TopBarRow row = topBarRow(type);

    show(frameObject, !isLobby(type));
    UpdateTitleByLocalize(row.titleId);
    ActiveAdvice(type);
    UpdateMailIcon();
    // The row can close the bag, or bag and mail; chat and menu stay open. For BagAndMail outside
    // the lobby the four states are DISABLE, OTHER, DISABLE, OTHER.
    const eTopbarIconActiveType open = isLobby(type) ? LOBBY : OTHER;
    UpdateShortCutIconMenu(row.closed == TopBarRow::Nothing ? open : DISABLE, open,
                           row.closed == TopBarRow::BagAndMail ? DISABLE : open, open);

    const auto& [first, second, third, fourth] = row.counters;
    SetGoods(first.goods, second.goods, third.goods, fourth.goods, first.hasLink, second.hasLink, third.hasLink,
             fourth.hasLink);
    // A row with neither value leaves the bar where it is.
    if (row.slide == TopBarRow::In) OnTween();
    if (row.slide == TopBarRow::Out) OnTweenHide();
}

// Goods

void OutGameTopBar::UpdateGoods() {
    for (const Ref<OutGameTopBarGoods>& counter : m_listGoods) counter->UpdateValue();
}

void OutGameTopBar::SetGoods(GoodsId goods_1, GoodsId goods_2, GoodsId goods_3, GoodsId goods_4, bool useLink_1,
                             bool useLink_2, bool useLink_3, bool useLink_4) {
    const TopBarRow::Counters counters{
        {{goods_1, useLink_1}, {goods_2, useLink_2}, {goods_3, useLink_3}, {goods_4, useLink_4}}};
    // Stops at the shorter of the two lists, so a layout with fewer counters works too.
    for (size_t i = 0; i < std::min(counters.size(), m_listGoods.size()); ++i)
        m_listGoods[i]->SetUI(counters[i].goods, counters[i].hasLink);
    // Comes after SetUI, which decides what counters are shown; fitTitle looks for the first of
    // them.
    UpdateGoodsPosition();
}

void OutGameTopBar::UpdateGoodsPosition() {
    // Both tables must keep the same length: only then does the conditional yield an array, which
    // std::size needs.
    const auto& places = m_CurEWindowType == EWINDOW_NAME::RelayGameWindow ? kRelayCounterPlaces : kCounterPlaces;
    for (size_t i = 0; i < std::min(std::size(places), m_listGoods.size()); ++i)
        m_listGoods[i]->object().setPosition({places[i], kCounterHeight, 0});
    fitTitle();
}

// Title and tips

void OutGameTopBar::UpdateTitle(std::string_view _strContentLabel) {
    if (!_strContentLabel.empty()) setText(contentsLabel, _strContentLabel);
}

void OutGameTopBar::UpdateTitleByLocalize(std::string_view localizeID) { UpdateTitle(GetUIText(localizeID)); }

// The title has the room up to the first counter, and the tip button stands at the end of that.
void OutGameTopBar::fitTitle() {
    // Hidden counters on the left are passed over, so the title gains their room.
    const auto first = std::ranges::find_if(m_listGoods, [](const auto& counter) { return counter->isShown(); });
    // With no counter shown there is nothing to measure against, and the title keeps its width.
    if (!contentsLabel || first == m_listGoods.end()) return;
    const engine::Object& title = contentsLabel->object();
    const Ref<engine::Sprite> well = (*first)->object().getBelow<engine::Sprite>();
    // Both points are brought into the bar's own coordinates before they are subtracted, as
    // counter and title may have different parents.
    const float room = xWithin(object(), well->object(), well->area().x) - xWithin(object(), title, 0);
    contentsLabel->setSize(room - kAdviceRoom, contentsLabel->height());
    // The button is centred in the strip kept free: a room of 300 gives a title 244 wide and a
    // button 272 from the title's position.
    if (m_Advice) m_Advice->object().setPosition(title.position() + engine::Vec3{room - kAdviceRoom / 2, 0, 0});
}

void OutGameTopBar::ActiveAdvice(EWINDOW_NAME inType) {
    // Hidden first, so that the lobby, which looks up no tip, does not keep the one of the last
    // window.
    hide(m_Advice);
    // The enumerator's name is the key in the tip table, so renaming a window there loses its tip
    // unless the table follows.
    if (!isLobby(inType)) ActiveAdviceByLocationID(engine::enumName(inType));
}

void OutGameTopBar::ActiveAdviceByLocationID(std::string_view strWindowType) {
    // The row is kept for OnClickAdvice; an empty one hides the button and makes the click do
    // nothing.
    m_CurGameTipData = tables().first<TABLEDATA::JGameTipGroup>("LocationType,Location", "TopBar", strWindowType);
    show(m_Advice, bool(m_CurGameTipData));
    if (m_Advice && m_CurGameTipData) m_Advice->SetGameTipGroup(m_CurGameTipData->Id);
}

void OutGameTopBar::OnClickAdvice() {
    if (m_Advice && m_CurGameTipData) m_Advice->OnClickPopupAdvice();
}

// Icons

void OutGameTopBar::CheckNaviAlarm() {
    const Ref<GameManager> game = GameManager::ins();
    // One alarm stands for four sources: friend points, collection rewards, missions and
    // attendance rewards.
    naviIconMenu->ActvieAlarm(account().friendData.IsNewFriendPoint() || game->isCollectionReward() ||
                              account().missionData.isNewIcon() || game->IsChoiceAttendanceReward());
}

void OutGameTopBar::UpdateMailIcon() { mailIconMenu->ActvieAlarm(!GameManager::ins()->Posts().empty()); }

void OutGameTopBar::UpdateShortCutIconMenu(eTopbarIconActiveType inAcitveInventoy, eTopbarIconActiveType inAcitveChat,
                                           eTopbarIconActiveType inAcitveMail, eTopbarIconActiveType inActiveNavi) {
    inventoryIconMenu->SetActiveIcon(inAcitveInventoy);
    chatIconMenu->SetActiveIcon(inAcitveChat);
    mailIconMenu->SetActiveIcon(inAcitveMail);
    naviIconMenu->SetActiveIcon(inActiveNavi);
    // Any change of the icons also refreshes the menu's alarm, so callers need not ask for it.
    CheckNaviAlarm();
}

void OutGameTopBar::slide(bool isIn) {
    // Sliding in starts the tweens anew, sliding out plays them backward. The icons are switched
    // at once, without waiting for either.
    for (const Ref<engine::WidgetTween>& tween : m_tweens) isIn ? tween->restart() : tween->backward();
    for (const auto& icon : {inventoryIconMenu, chatIconMenu, mailIconMenu, naviIconMenu}) show(icon, isIn);
}

void OutGameTopBar::OnClickBackButton() { windows().OnClickBackKey(); }

void OutGameTopBar::OnClickInventory() {
    if (const auto bag = windows().ShowPopup<PopupBag>()) bag->SetData(PopupBag::eTabBag::Equip);
}

void OutGameTopBar::OnClickChat() { windows().ShowPopup(ePopup::PopupChatView); }

void OutGameTopBar::OnClickMail() {
    // The popup opens from the callback of the request, not from the click itself.
    testPhotonServer::RequestPostList([](int, int) { windows().ShowPopup(ePopup::PopupMail); });
}

void OutGameTopBar::OnClickNavi() { windows().ShowPopup(ePopup::PopupNaviMenu); }

// Toasts

template <class Toast>
Ref<Toast> OutGameTopBar::makeToast() {
    // The resource is found by the name of the toast's class, so the two names must match.
    const Ref<engine::Object> made = zvResourceManager::ins()->Instantiate(engine::typeName<Toast>(), &object(), true,
                                                                           eResourceUseType::OutGame_Common);
    const Ref<Toast> toast = made ? made->template get<Toast>() : nullptr;
    // An instance without the wanted component would stay below the bar with no one to remove it,
    // so it is destroyed and the caller gets nothing.
    if (made && !toast) made->destroyNow();
    return toast;
}

void OutGameTopBar::ShowToastTop(std::string_view msg) {
    // An existing toast is reused and takes the message in; a new one is made only when there is
    // none.
    if (!m_ToastTop) m_ToastTop = makeToast<ToastTop>();
    if (m_ToastTop) m_ToastTop->AddMessage(msg);
}

void OutGameTopBar::ShowToastTopRight(std::string_view msg) {
    if (m_ToastTopRight) return;
    m_ToastTopRight = makeToast<ToastTopRight>();
    if (m_ToastTopRight) m_ToastTopRight->SetMessage(msg);
}

}  // namespace zorvane
