/*
 * Runs the mailbox popup, where waiting mails and history take turns in one list. SetTab records
 * the tab, switches the widgets that belong to it and fills the list from what GameManager holds.
 * Server replies come back through callbacks, and redraw goes by the tab that is open by then. The
 * reward tab works on m_listPost, a copy of the first mails, in which a clicked row is found again
 * by its serial number.
 */
#include "game/ui/community/mail/popup_mail.h"

#include "game/app/common/constants.h"
#include "game/app/state/game_manager.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/net/requests/post_requests.h"
#include "game/ui/community/mail/mail_items.h"
#include "game/ui/framework/button_change_state.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {

using engine::bound;
using Scroll = CUIListView::Scroll;

COMPONENT(PopupMail)

namespace {

void UpdateHistoryItem(ItemMailHistory& row, const UserPost& mail) { row.SetData(mail); }

}  // namespace

void PopupMail::Init() {
    PopupBase::Init();
    m_TabReward->ACT_CLICK = bound(this, [this] { OnClickTabReward(); });
    m_TabHistory->ACT_CLICK = bound(this, [this] { OnClickTabHistory(); });
    onClick(btnGetMailAll, this, &PopupMail::OnClickGetMaillAll);
}

void PopupMail::started() {
    PopupBase::started();
    // Called directly, since m_eTab starts as Reward and the click handler would therefore do
    // nothing.
    SetTab(eTab::Reward);
}

void PopupMail::OnClickTabReward() {
    // A click on the open tab is ignored, which keeps the scroll position that SetTab would send
    // back to the start.
    if (m_eTab != eTab::Reward) SetTab(eTab::Reward);
}

// What has expired since the log-in is there by now.
void PopupMail::OnClickTabHistory() {
    if (m_eTab == eTab::History) return;
    SetTab(eTab::History);
    // The history at hand is already on screen; the reply draws it again. If the player has gone
    // back to the rewards meanwhile, those are redrawn where they stand.
    testPhotonServer::RequestPostHistory(bound(this, [this](int, int) { redraw(); }));
}

// Does not test whether the tab is open already: callers use it to refill the current one too.
void PopupMail::SetTab(eTab tab) {
    m_eTab = tab;
    const bool isReward = tab == eTab::Reward;
    m_TabReward->ActiveButton(isReward);
    m_TabHistory->ActiveButton(!isReward);
    show(m_CountView, isReward);
    show(btnGetMailAll, isReward);
    show(m_HistoryNote, !isReward);
    isReward ? SetViewReward(Scroll::ToStart) : SetViewHistory();
}

void PopupMail::SetViewReward(Scroll scroll) {
    const std::vector<UserPost>& posts = GameManager::ins()->Posts();
    // The smaller of the two numbers keeps the end inside the vector. With a limit of 50, 80 mails
    // would give 50 rows and 20 mails all 20.
    m_listPost.assign(posts.begin(),
                      posts.begin() + std::min<ptrdiff_t>(std::ssize(posts), Constants::MAIL_SHOW_COUNT));
    // This is the count kept beside the list, so it can be higher than the number of rows.
    setText(m_Count, std::to_string(GameManager::ins()->PostCount));
    setText(m_Empty, m_listPost.empty() ? GetUIText("Mail_Popup_Empty") : "");
    ZorvaneUtil::SetButtonEnable(btnGetMailAll, !m_listPost.empty());
    // The copy, the texts and the button are brought up to date even while the popup is inactive;
    // only the rows wait.
    if (!object().activeInScene()) return;
    ScrollView.Show<ItemMail>("ItemMail", m_listPost, std::bind_front(&PopupMail::UpdateMailItem, this), scroll);
}

void PopupMail::UpdateMailItem(ItemMail& row, const UserPost& mail) {
    row.SetData(mail);
    row.ACT_RECEIVE = bound(this, &PopupMail::OnClickMailItem);
}

void PopupMail::SetViewHistory() {
    const std::vector<UserPost>& history = GameManager::ins()->PostHistory;
    // Both tabs share this label, so the reward tab's text has to be cleared.
    setText(m_Empty, "");
    setText(m_HistoryNote, engine::format(GetUIText("Commodity_PopupText_PostExpiryLimit"), std::ssize(history)));
    if (!object().activeInScene()) return;
    ScrollView.Show<ItemMailHistory>("ItemMailHistory", history, UpdateHistoryItem);
}

void PopupMail::redraw() { m_eTab == eTab::Reward ? SetViewReward(Scroll::Stay) : SetViewHistory(); }

void PopupMail::reload() {
    testPhotonServer::RequestPostList(bound(this, [this](int, int) { redraw(); }));
}

void PopupMail::OnClickMailItem(int64_t serial) {
    const auto mail = std::ranges::find(m_listPost, serial, &UserPost::postSn);
    // The copy may have been refilled since the row was drawn; a mail that is gone from it is
    // passed over.
    if (mail == m_listPost.end()) return;
    // A mail that expires at this very moment still counts as valid, here and when all are
    // received.
    if (mail->expireTime < serverNow().count) {
        toast("ToastMsg_ExceedExpiryTime");
        return reload();
    }
    // Remembers the row above the clicked one: row 5 gives 4, row 0 stays 0.
    FocusIdx = std::max(static_cast<int>(mail - m_listPost.begin()) - 1, 0);
    const auto received = [this](int, int) {
        // Looked at when the reply is in: no mails left here but a count above zero means that the
        // next ones must be fetched first.
        const bool serverHasMore = GameManager::ins()->Posts().empty() && GameManager::ins()->PostCount > 0;
        serverHasMore ? reload() : redraw();
    };
    testPhotonServer::RequestPostReceive({serial}, bound(this, received));
}

// One that has expired meanwhile would make the server refuse them all.
void PopupMail::OnClickGetMaillAll() {
    std::vector<int64_t> serials;
    // Only mails from the shown copy are asked for; the reload afterwards brings in those that
    // follow.
    for (const UserPost& mail : m_listPost)
        if (mail.expireTime >= serverNow().count) serials.push_back(mail.postSn);
    testPhotonServer::RequestPostReceive(std::move(serials), bound(this, [this](int, int) { reload(); }));
}

void PopupMail::ResultMailListRefreshView(int, int) {
    const auto focus = [this](int, int) {
        // Has to come before the focus, as it refills m_listPost and scrolls to the start.
        SetTab(eTab::Reward);
        // Kept within the list: a remembered 4 becomes 3 with ten rows and 1 with two, and an
        // empty list gives 0.
        FocusIdx = std::max(0, std::min(FocusIdx, static_cast<int>(m_listPost.size())) - 1);
        if (!m_listPost.empty()) ScrollView.SetFocus(FocusIdx, true);
    };
    testPhotonServer::RequestPostHistory(bound(this, focus));
}

}  // namespace zorvane
