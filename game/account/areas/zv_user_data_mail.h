#pragma once

#include <vector>

#include "game/account/models/post_box_data.h"

namespace zorvane {

struct UserPost;

// Mail that the older results of a battle bring along. The mailbox is GameManager::Posts().
class zvUserData_Mail {
public:
    struct cMailItem : PostBoxData {
        bool m_isView = true;
        std::string m_MailDesc;

        void SetMailInfo(const cMailItem& other);  // without the sender's level and mark and the tab
        void SetMailInfo(int type, int64_t sn, int itemID, int rewardCount, int64_t expirationTime, std::string title,
                         std::string sender, std::string desc);
        void ConvertMailItem(const UserPost& post);
        void ConvertMailItem(const PostBoxData& post) { static_cast<PostBoxData&>(*this) = post; }
    };

    const std::vector<cMailItem>& GetMailItemList() const { return Dic_MailItem; }
    const cMailItem* GetMailItem(int64_t serial) const;  // may be none
    int TotalMailCount() const { return static_cast<int>(Dic_MailItem.size()); }
    void CreateMailItem(const cMailItem& item);  // nothing for a serial that is held
    void DeleteMailItem(const cMailItem& item);
    int GetCreateSnNumber() { return GlobalSnNumber++; }

private:
    std::vector<cMailItem> Dic_MailItem;
    int GlobalSnNumber = 1;
};

}  // namespace zorvane
