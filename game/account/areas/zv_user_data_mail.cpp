/*
 * Keeps a small list of mail in which each serial occurs once. Lookup, creation and deletion all
 * go by the serial, and creation refuses one that is held.
 */
#include "game/account/areas/zv_user_data_mail.h"

#include <algorithm>

#include "game/net/protocol/account_records.h"

namespace zorvane {

// Leaves m_isView alone, so an entry made by CreateMailItem starts with its default, true.
void zvUserData_Mail::cMailItem::SetMailInfo(const cMailItem& other) {
    SetMailInfo(other.ProductType, other.Sn, other.ProductIndex, other.ProductCount, other.ExpireTime, other.Title,
                other.FromUserName, other.m_MailDesc);
}

void zvUserData_Mail::cMailItem::SetMailInfo(int type, int64_t sn, int itemID, int rewardCount, int64_t expirationTime,
                                             std::string title, std::string sender, std::string desc) {
    ProductType = type;
    Sn = sn;
    ProductIndex = itemID;
    ProductCount = rewardCount;
    ExpireTime = expirationTime;
    Title = std::move(title);
    FromUserName = std::move(sender);
    m_MailDesc = std::move(desc);
}

// The post supplies no texts here, so the item's own are passed back in. They go by value: copies
// are made before the members are assigned.
void zvUserData_Mail::cMailItem::ConvertMailItem(const UserPost& post) {
    SetMailInfo(post.productType, post.postSn, post.productId, post.productCount, post.expireTime, Title, FromUserName,
                m_MailDesc);
}

// The pointer leads into the list and holds only until mail is added or removed.
const zvUserData_Mail::cMailItem* zvUserData_Mail::GetMailItem(int64_t serial) const {
    const auto item = std::ranges::find(Dic_MailItem, serial, &cMailItem::Sn);
    return item == Dic_MailItem.end() ? nullptr : &*item;
}

void zvUserData_Mail::CreateMailItem(const cMailItem& item) {
    if (!GetMailItem(item.Sn)) Dic_MailItem.emplace_back().SetMailInfo(item);
}

// The serial is copied first, because the item may itself be an element of the list, which erasing
// moves about.
void zvUserData_Mail::DeleteMailItem(const cMailItem& item) {
    std::erase_if(Dic_MailItem, [serial = item.Sn](const cMailItem& held) { return held.Sn == serial; });
}

}  // namespace zorvane
