#pragma once

#include "engine/widgets/basic_widgets.h"

namespace zorvane {

class RewardThumbnail;
struct UserPost;

// What both kinds of row in the mailbox show of a mail.
class MailRow : public engine::Component {
    FIELDS(MailRow, engine::Component, m_Thumbnail, m_Title, m_Message, m_ItemName, m_Time)
protected:
    void showMail(const UserPost& mail);

    engine::Ref<engine::Label> m_Time;

private:
    engine::Ref<RewardThumbnail> m_Thumbnail;
    engine::Ref<engine::Label> m_Title, m_Message, m_ItemName;
};

// A mail that waits, with the time it has left.
class ItemMail : public MailRow {
    FIELDS(ItemMail, MailRow, m_btnReceive)
public:
    void SetData(const UserPost& mail);
    void OnClickReceive() { ACT_RECEIVE(m_postSn); }

    engine::Action<int64_t> ACT_RECEIVE;

private:
    engine::Ref<engine::Button> m_btnReceive;
    int64_t m_postSn = 0;
};

// A mail that was received, or has expired.
class ItemMailHistory : public MailRow {
    FIELDS(ItemMailHistory, MailRow, m_State)
public:
    void SetData(const UserPost& mail);

private:
    engine::Ref<engine::Label> m_State;
};

}  // namespace zorvane
