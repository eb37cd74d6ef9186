/*
 * Fills the two kinds of mailbox row from a mail record. Both go through showMail, which turns the
 * product into a picture and a name and picks the title and message texts. The waiting row then
 * adds its receive button and a running countdown, while the history row writes a date into that
 * same time label and adds a state word.
 */
#include "game/ui/community/mail/mail_items.h"

#include "game/app/common/constants.h"
#include "game/net/protocol/account_records.h"
#include "game/tables/sent_text.h"
#include "game/tables/ui_text.h"
#include "game/ui/widgets/rewards/reward_lists.h"
#include "game/ui/widgets/rewards/reward_thumbnail.h"
#include "game/ui/widgets/time_texts.h"

namespace zorvane {

using engine::TimeSpan;

COMPONENT(ItemMail)
COMPONENT(ItemMailHistory)

namespace {

// From this many days on the countdown is left blank: 364 days left are still told, 365 are not.
constexpr int kDaysOfNoLimit = 365;
constexpr engine::Colour kBlack{0, 0, 0, 1};

}  // namespace

void MailRow::showMail(const UserPost& mail) {
    const RewardInfo reward(ProductType(mail.productType), mail.productId, mail.productCount);
    const std::optional<RewardLook> look = rewardLook(reward.type, reward.id);
    // A reward without a look resets the picture and blanks the name, so nothing of a mail shown
    // earlier in this row remains.
    look ? m_Thumbnail->UpdateView(reward) : m_Thumbnail->Init();
    setText(m_ItemName, look ? look->name : "");
    // The title alone decides for both texts: with this one, messageDesc is not looked at.
    const bool isPresent = mail.messageTitle == "GM_COMMAND";
    setText(m_Title, isPresent ? GetUIText("Post_Title_Attendance_Cheat") : sentText(mail.messageTitle));
    setText(m_Message, isPresent ? GetUIText("Post_Desc_Attendance_Cheat") : sentText(mail.messageDesc));
}

void ItemMail::SetData(const UserPost& mail) {
    // OnClickReceive passes this number on, so it must change whenever the row is filled with
    // another mail.
    m_postSn = mail.postSn;
    showMail(mail);
    onClick(m_btnReceive, this, &ItemMail::OnClickReceive);
    countDown(m_Time, engine::Ticks(mail.expireTime), [label = m_Time](TimeSpan left) {
        // Black is set as explicitly as red, because a refilled row may still be red from a mail
        // with less than a day left.
        label->setColour(left < engine::oneDay ? Constants::COLOR_TEXT_RED : kBlack);
        return left > TimeSpan() && left.days() < kDaysOfNoLimit ? timeLeftText(left) : std::string();
    });
}

void ItemMailHistory::SetData(const UserPost& mail) {
    showMail(mail);
    setText(m_Time, engine::dateText(engine::Ticks(mail.updateTime), "yyyy-MM-dd HH:mm:ss"));
    const auto status = PostStatus(mail.status);
    // A status other than these two leaves the label blank.
    setText(m_State, status == PostStatus::RECEIVED  ? GetUIText("Mail_Popup_Received")
                     : status == PostStatus::EXPIRED ? GetUIText("Mail_Popup_Expired")
                                                     : "");
}

}  // namespace zorvane
