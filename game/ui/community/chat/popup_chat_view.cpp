/*
 * Shows the messages that zvChatManager holds and sends what the player types. Both tabs share one
 * list, so the scroll position of a tab is saved before the tab is left and restored after the
 * list has been refilled. The manager's two refresh actions lead to catchUp, which appends new
 * rows or rebuilds the list when the messages come from another collection. A row's height is
 * measured on the hidden m_Scroll_Item and stored in the message, so that it is measured once.
 */
#include "game/ui/community/chat/popup_chat_view.h"

#include "engine/widgets/scroll_bar.h"
#include "game/account/areas/user_data_club.h"
#include "game/app/state/user_info.h"
#include "game/ui/community/profile/player_texts.h"
#include "game/ui/community/profile/popup_user_info.h"
#include "game/ui/framework/window_manager/window_manager.h"

namespace zorvane {

using engine::bound;

COMPONENT(PopupChatView)

namespace {

constexpr engine::Vec2 kView{560, 440};
// Its height is also what places the first row, see LoadVerticalStackList.
constexpr float kFirstRowHeight = 40;  // every channel begins with a spacer

void UpdateTabState(const engine::Ref<engine::Button>& button, bool selected) {
    engine::Object& tab = button->object();
    setSprite(tab.get<engine::Sprite>(), selected ? "Chatting_Tap_On" : "Chatting_Tap_Off");
    for (const auto& caption : tab.allBelow<engine::Label>()) caption->setAlpha(selected ? 1 : 0.5f);
    // Without its collider the open tab takes no more clicks.
    if (const auto collider = tab.get<engine::BoxCollider>()) collider->setEnabled(!selected);
}

}  // namespace

void PopupChatView::started() {
    PopupBase::started();
    onClick(m_btnSend, this, &PopupChatView::OnClickInput);
    onClick(m_BackPanel, this, &PopupChatView::OnClickBackPanel);
    onClick(m_TapPublic, this, &PopupChatView::OnClickTap_Public);
    onClick(m_TapClub, this, &PopupChatView::OnClickTap_Club);
    onClick(m_btnChannel, this, &PopupChatView::ShowChannelChangeView);
    onClick(m_btnChannelBack, this, &PopupChatView::HideChannelChangeView);
    onClick(m_btnChannelConfirm, this, &PopupChatView::ChangeChannel);
    m_Input->onSubmit.set(this, &PopupChatView::OnClickInput);
    m_Input->setPlaceholder(GetUIText("Chat_InputHere"));
    m_ChannelInput->setPlaceholder(GetUIText("Chat_Popup_InputChannel_Desc"));
    HideChannelChangeView();
    // The list must exist before UpdateView fills it, and both come before the manager's actions
    // are set, since those work on the list.
    LoadVerticalStackList();
    UpdateView();
    if (const auto chat = zvChatManager::Instance()) {
        chat->ACT_CHAT_REFRESH = bound(this, [this] { ChangeChatList_Public(); });
        chat->ACT_CHAT_CLUB_REFRESH = bound(this, [this] { ChangeChatList_Club(); });
    }
}

void PopupChatView::destroyed() {
    PopupBase::destroyed();
    // The manager is kept over scene changes and outlives this popup, so its actions must not go
    // on pointing here.
    if (const auto chat = zvChatManager::Instance()) chat->ACT_CHAT_REFRESH = chat->ACT_CHAT_CLUB_REFRESH = {};
}

// Tabs and channels

void PopupChatView::OnClickTap_Public() {
    // Has to come before showTab: each Save_Distance method works only while its own tab is the
    // open one.
    Save_Distance_Club();
    showTab(eState::Public);
}

void PopupChatView::OnClickTap_Club() {
    if (!account().club.Info()) return toast("SERVER_ERROR_2606");
    Save_Distance_Public();
    showTab(eState::Club);
}

void PopupChatView::showTab(eState tab) {
    m_eState = tab;
    UpdateView();
}

void PopupChatView::UpdateView() {
    UpdateTabState(m_TapPublic, m_eState == eState::Public);
    UpdateTabState(m_TapClub, m_eState == eState::Club);
    UpdateChannelChangeButton();
    // The rows come before the scrolling, because scrollTo needs the limit of the new list.
    ProcessRefreshListView();
    scrollTo(distance());
}

void PopupChatView::UpdateChannelChangeButton() {
    show(m_btnChannel, m_eState == eState::Public);
    // -1 stands for no channel joined; the button then keeps its last caption.
    if (const auto chat = zvChatManager::Instance(); chat && chat->CUR_CHANNEL_ID() != -1)
        setCaption(m_btnChannel, engine::format(GetUIText("Chat_CurrentChannelBtn"), chat->CUR_CHANNEL_ID()));
}

void PopupChatView::showChannelView(bool shown) {
    setText(m_ChannelInput, "");
    show(m_ChannelView, shown);
    show(m_Tabs, !shown);
}

void PopupChatView::ChangeChannel() {
    const auto number = engine::parseNumber<int>(engine::trimmed(m_ChannelInput->value()));
    // Text that is no number leaves the view open. A number outside the public range is accepted
    // here, and the manager turns it into the first channel.
    if (!number) return;
    if (const auto chat = zvChatManager::Instance()) chat->ChangeChannel(*number);
    HideChannelChangeView();
}

// The list

void PopupChatView::LoadVerticalStackList() {
    // A row is placed by its middle, measured from the centre of the view: (440 - 40) / 2 = 200
    // puts a first row of 40 against the upper edge.
    const ListProperties properties{.max_lineCount = 12,
                                    .listWidth = kView.x,
                                    .listHeight = kView.y,
                                    .itemWidth = kView.x,
                                    .itemTopPosition = (kView.y - kFirstRowHeight) / 2};
    m_StactChatListView->object().get<engine::Panel>()->setClip({}, kView);
    m_StactChatListView->onItemClicked = bound(this, [this](ListView::Item row) { OnItemClicked(row); });
    m_StactChatListView->CreateList<ChatViewItem>(&m_Scroll_Item->object(), properties, {}, m_ScrollBar);
}

zvChatManager::Messages PopupChatView::messages() const {
    const auto chat = zvChatManager::Instance();
    return !chat ? nullptr : m_eState == eState::Club ? chat->GetChatClubMessage() : chat->GetChatMessage();
}

// Works on a copy, as OnItemUpdate writes the height into the data it is given. The hidden row
// keeps the last text measured on it.
float PopupChatView::measure(const ChatItemInfo& row) {
    m_Scroll_Item->OnItemUpdate(std::make_shared<ChatItemInfo>(row));
    return m_Scroll_Item->HEIGHT();
}

ListItemDataPtr PopupChatView::rowOf(ChattingData& message, int index) {
    const auto row = std::make_shared<ChatItemInfo>(index, message);
    // A size of 0 means not yet measured. The result goes into the stored message as well, which
    // is why it is taken by reference: rebuilding the list then costs no further measuring.
    if (message.size == 0) message.size = row->size = measure(*row);
    return row;
}

ListItemDatas PopupChatView::MakeItemDataList() {
    ListItemDatas rows;
    if (m_shown)
        for (ChattingData& message : *m_shown) rows.push_back(rowOf(message, static_cast<int>(rows.size())));
    return rows;
}

void PopupChatView::ProcessRefreshListView() {
    m_shown = messages();
    m_StactChatListView->RefreshDatas(MakeItemDataList());
}

void PopupChatView::ChangeChatList_Public() {
    // Must run before the new rows are added. They raise the limit, and a player at the very end
    // would then seem to have scrolled up.
    Save_Distance_Public();
    RefreshStackChatView();
    UpdateChannelChangeButton();
}

void PopupChatView::ChangeChatList_Club() {
    // The club is gone while its tab is open, so the popup falls back to the public one.
    if (m_eState == eState::Club && !account().club.Info()) return OnClickTap_Public();
    Save_Distance_Club();
    RefreshStackChatClubView();
}

void PopupChatView::RefreshStackChatView() {
    if (m_eState == eState::Public) catchUp();
}

void PopupChatView::RefreshStackChatClubView() {
    if (m_eState == eState::Club) catchUp();
}

// Only what is new is added, however long the chat has become.
void PopupChatView::catchUp() {
    // Another collection than the listed one means that the rows no longer match, so all are
    // rebuilt. Otherwise the count of listed rows tells where the new ones begin: with 3 rows and
    // 5 messages, those at 3 and 4 are appended.
    if (m_shown != messages()) {
        ProcessRefreshListView();
        return MovingLastChat();
    }
    const size_t listed = m_StactChatListView->GetItemDatas().size();
    if (!m_shown || listed == m_shown->size()) return;
    for (size_t i = listed; i < m_shown->size(); ++i)
        m_StactChatListView->Append(rowOf((*m_shown)[i], static_cast<int>(i)));
    // Negative means that the player was near the end when the distance was saved; anyone reading
    // further up is left in place.
    if (distance() < 0) MovingLastChat();
}

// With a limit of 1000, a player at 700 is 300 from the end and keeps 700. At 850 only 150 remain,
// not more than 200, so the result is -100 and the list goes on following the end. A list too
// short to scroll follows it too.
float PopupChatView::distanceToKeep() const {
    const float limit = m_StactChatListView->GetLimitDistance(), current = m_StactChatListView->GetTotalDistance();
    return limit > 0 && limit - current > REFRESH_ABLE_DISTANCE ? std::max(current, 0.f) : REFRESH_ABLE_DISTANCE_INIT;
}

void PopupChatView::Save_Distance_Public() {
    if (m_eState == eState::Public) m_Distance_Public = distanceToKeep();
}

void PopupChatView::Save_Distance_Club() {
    if (m_eState == eState::Club) m_Distance_Club = distanceToKeep();
}

void PopupChatView::scrollTo(float target) {
    const float limit = m_StactChatListView->GetLimitDistance();
    // MoveToDistance takes a step, not a position: from 700, a negative target with a limit of
    // 1000 gives a step of 300.
    m_StactChatListView->MoveToDistance((target < 0 ? limit : std::min(target, limit)) -
                                        m_StactChatListView->GetTotalDistance());
}

void PopupChatView::OnItemClicked(const ListView::Item& row) {
    const auto info = row->dataAs<ChatItemInfo>();
    if (info && !info->friendCode.empty() && info->friendCode != ownFriendCode()) ShowUserInfo(info->friendCode);
}

// Sending

void PopupChatView::OnClickInput() {
    auto row = ChatItemInfo::fromPlayer(ChatItemInfo::eChatType::Message);
    const double now = engine::realTime();
    if (now < m_lockedUntil || m_Input->value().empty() || !row) return;
    row->message = m_Input->value();
    // If sending fails, the text stays in the field and the lock is not set, so the player can try
    // again at once.
    if (!AddMessage(std::move(*row))) return;
    setText(m_Input, "");
    MovingLastChat();
    m_lockedUntil = now + TIME_ABLE_INPUT;
}

bool PopupChatView::AddMessage(ChatItemInfo row) {
    const auto chat = zvChatManager::Instance();
    if (!chat) return false;
    // Measured before Convert, which copies the size into the message that is sent.
    row.size = measure(row);
    return m_eState == eState::Club ? chat->SendChatClubMessage(row.Convert()) : chat->SendChatMessage(row.Convert());
}

}  // namespace zorvane
