/*
 * Fills one row of the chat from its ChatItemInfo and works out the height it needs. OnItemUpdate
 * picks the view for the kind, sets its texts, then the card, and last the height, which is read
 * from the labels and so must follow the texts. The same code serves the visible rows and the
 * hidden one on which PopupChatView measures.
 */
#include "game/ui/community/chat/chat_view_item.h"

#include "game/app/common/constants.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/community/chat/chat_rules.h"
#include "game/ui/community/profile/player_texts.h"
#include "game/ui/widgets/cards/card_looks.h"

namespace zorvane {

using engine::escapeMarkup;
using engine::format;
using Kind = ChatItemInfo::eChatType;

COMPONENT(ChatViewItem)

namespace {

constexpr float kAroundNotice = 20, kAroundMessage = 50;
constexpr float kBetweenFrames = 4;

}  // namespace

void ChatViewItem::OnItemUpdate(ListItemDataPtr inData) {
    ListItem::OnItemUpdate(std::move(inData));
    const ChatItemInfo& info = *INFO();
    show(m_Notice, info.Type == Kind::Notice);
    show(m_System, info.Type == Kind::System);
    show(m_MessageView, info.Type == Kind::Message);
    show(m_AchieveView, info.Type == Kind::Achieve);
    show(m_Frame, info.Type != Kind::Notice);
    if (info.Type == Kind::Notice) setText(m_Notice, *info.message);
    if (info.Type == Kind::System) setText(m_System, *info.message);
    if (info.Type == Kind::Message) showMessage(info);
    if (info.Type == Kind::Achieve) showAchievement(info);
    showCard();
    UpdateHeight();
}

void ChatViewItem::showMessage(const ChatItemInfo& info) {
    UpdateUserName(info);
    UpdateTime(info);
    setText(m_Message, *info.message);
}

// The player is known by the friend code: anybody can send their name.
void ChatViewItem::UpdateUserName(const ChatItemInfo& info) {
    // Escaping keeps markup inside a name from being drawn as such, so nobody can colour their
    // name like the player's own.
    setText(m_Name, format(info.friendCode == ownFriendCode() ? "[FFE400]{0}[-]" : "{0}", escapeMarkup(info.name)));
}

void ChatViewItem::UpdateTime(const ChatItemInfo& info) { setText(m_Time, chatTimeText(info.time, serverNow())); }

void ChatViewItem::showAchievement(const ChatItemInfo& info) {
    const auto drawn = tables().GetCharacterData(info.achive_char_id);
    // A character that is not in the tables leaves the row blank, but it keeps its fixed height.
    if (!drawn) return hide(m_AchieveView);
    const auto green = [](const std::string& text) { return format(Constants::COLOR_TEXT_GREEN_CODE, text); };
    setText(m_Achieve,
            format(GetUIText("Chat_CharacterGetMsg"), green(escapeMarkup(info.name)), green(GetUIText(drawn->NameId))));
}

// A row that is not active in the scene loads no picture, which spares the hidden measuring row
// the work. enabled() calls this again, so a row filled while inactive gets its card once it
// appears.
void ChatViewItem::showCard() {
    const auto info = INFO();
    if (!info || !object().activeInScene()) return;
    const bool isMessage = info->Type == Kind::Message;
    const auto character = tables().GetCharacterData(isMessage ? info->main_char_id : info->achive_char_id);
    const auto& card = isMessage ? m_Card : m_AchieveCard;
    character ? replacePicture(card, character->CharCardThumbResource) : clearPicture(card);
}

// Message and notice rows follow their label: a message text 30 high makes a row of 80. A row
// without data counts as None and gets the fixed height.
float ChatViewItem::HEIGHT() const {
    switch (INFO() ? INFO()->Type : Kind::None) {
        case Kind::Notice:
            return m_Notice->height() + kAroundNotice;
        case Kind::System:
            return m_System->height() + kAroundNotice;
        case Kind::Message:
            return m_Message->height() + kAroundMessage;
        default:
            return ChatItemInfo::ACHIEVE_HEIGHT;
    }
}

// The list places a row by its middle, and a message hangs from its upper edge.
void ChatViewItem::UpdateHeight() {
    const float height = HEIGHT();
    object().get<engine::BoxCollider>()->size.y = height;
    // The frame is a little lower than the row, which leaves a gap of 4 between neighbours.
    m_Frame->setSize(m_Frame->width(), height - kBetweenFrames);
    m_MessageView->setPosition({0, height / 2, 0});
    const auto list = listView ? listView->object().get<StackListView>() : nullptr;
    // Within a stack list the list has to learn of the new height, and so Resize takes it;
    // otherwise it is only noted in the data.
    list ? list->Resize(*data, height) : void(data->size = height);
}

}  // namespace zorvane
