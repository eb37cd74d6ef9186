/*
 * Runs a small chat view on top of a chat peer. On start it picks a user name and connects either
 * to Address or, when that is empty, to a hub living inside the component; update then calls the
 * peer's Service, and the listener callbacks answer with subscriptions, channel buttons and text.
 * Typed lines pass through one command parser, while a channel button leads straight to
 * ShowChannel. That method rebuilds the text from the peer's own channel, so the view itself keeps
 * little more than the selected name and the map of toggles.
 */
#include "engine/base/format.h"
#include "engine/base/numbers.h"
#include "engine/base/text.h"
#include "engine/device/device.h"
#include "engine/peer/chat_hub.h"
#include "engine/peer/chat_peer.h"
#include "engine/peer/loopback.h"
#include "engine/widgets/basic_widgets.h"
#include "engine/widgets/grid.h"
#include "engine/widgets/toggle.h"

namespace zorvane {

using namespace engine;

namespace {

constexpr int kOnline = 2;
constexpr std::string_view WelcomeText = "Welcome to chat. Type \\help to list commands.";
constexpr std::string_view HelpText =
    "\n\\subscribe <list of channelnames> subscribes channels."
    "\n\\unsubscribe <list of channelnames> leaves channels."
    "\n\\msg <username> <message> send private message to user."
    "\n\\clear clears the current chat tab. private chats get closed."
    "\n\\help gets this help message.";

// Takes arguments of any number and type, so one lambda fits all three checks that ownHub is built
// with.
constexpr auto anybody = [](const auto&...) { return true; };

// A channel's button.
class ChannelSelector : public Component {
    FIELDS(ChannelSelector, Component)
    HANDLERS(OnClick)
public:
    // The assignment sits inside the call so that the label and the name later passed to
    // ShowChannel come from the same string.
    void SetChannel(const std::string& channel) { setText(object().getBelow<Label>(), Channel = channel); }
    void OnClick();

private:
    std::string Channel;
};

// A chat of its own for trying the chat peer: a button for each channel, the chosen one's messages, and commands that
// begin with a backslash. The game's service admits no made-up user, so without an address it runs one itself.
class zorvaneChat : public Component, ChatPeerListener {
    FIELDS(zorvaneChat, Component, Address, AppId, friendIds, ChannelsToJoinOnConnect, HistoryLengthToFetch,
           InputFieldChat, CurrentChannelText, ChannelToggleToInstantiate, StateText, TestLength)
    HANDLERS(OnEnterSend, OnClickSend)
public:
    void started() override {
        object().keepOverScenes();
        device().profile.runsInBackground = true;
        // The remainder keeps the number between 0 and 98: a product of 12345 gives user69. Two
        // clients can therefore draw the same name.
        UserName = format("user{0}", toInt(realTime() * 1000) % 99);
        // ownLine stays null when an address is set, and the next statement tests exactly that to
        // choose the server.
        if (Address.empty()) ownLine = ownHub.loopback(1);
        chatClient = ChatPeer::create(
            *this, ownLine ? ChatPeer::Server{"local:0", AppId, ownLine->maker()} : ChatPeer::Server{Address, AppId});
        chatClient->Connect(AppId, "1.0", UserName, {});
    }
    // Uses chatClient unchecked, so started() must have run before the first update.
    void update() override { chatClient->Service(); }
    void quitting() override {
        if (chatClient) chatClient->Disconnect();
    }

    void OnEnterSend() {
        // Being called is not enough to send: one of the two Enter keys must also report down.
        if (touches().keyDown("Return") || touches().keyDown("Keypad Enter")) OnClickSend();
    }
    void OnClickSend() {
        if (!InputFieldChat) return;
        // The text has to be read before the box is emptied. An empty line is harmless, since it
        // matches no command and has no arguments.
        SendChatMessage(InputFieldChat->value());
        InputFieldChat->setValue("");
    }

    // A channel holds only what the service has sent: a line of the view's own is not kept or shown.
    static void AddMessageToSelectedChannel(std::string_view /*msg*/) {}

    // Selects a channel and also serves as the refresh of the one already selected. An empty name,
    // or one the peer doesn't know, leaves the selection, text and toggles as they were.
    void ShowChannel(const std::string& channelName) {
        const ChatChannel* channel = channelName.empty() ? nullptr : chatClient->FindChannel(channelName);
        if (!channel) return;
        selectedChannelName = channelName;
        setText(CurrentChannelText, channel->ToStringMessages());
        for (const auto& [name, toggle] : channelToggles) toggle->setValue(name == channelName);
    }

private:
    void SendChatMessage(const std::string& inputLine) {
        // The message goes to this user's own name and consists of TestLength zero characters. The
        // clamp matters because a negative length would convert to a huge unsigned size.
        if (inputLine == "test") chatClient->SendPrivateMessage(UserName, std::string(std::max(TestLength, 0), '\0'));
        // Cuts at the first blank: "\msg bob hi there" gives the command "\msg" and the rest "bob
        // hi there". Without a blank, find returns npos, so the whole line becomes the command and
        // rest stays empty.
        const size_t blank = inputLine.find(' ');
        const std::string command = inputLine.substr(0, blank);
        const std::string rest = blank == std::string::npos ? "" : inputLine.substr(blank + 1);
        if (command == "\\help") setText(CurrentChannelText, CurrentChannelText->text() + std::string(HelpText));
        if (command == "\\clear") clearSelected();
        // The commands above work without arguments. Those below need some, so a bare "\subscribe"
        // ends here.
        if (rest.empty()) return;

        // Commas count as blanks, so "a,b c" yields three names.
        const std::vector<std::string> names = split(replaceAll(rest, ",", " "), " ");
        if (command == "\\subscribe") chatClient->Subscribe(names);
        if (command == "\\unsubscribe") chatClient->Unsubscribe(names);
        // The message is cut from rest and not joined from names, which keeps its commas: for "bob
        // hi, you" the cut at 4 leaves "hi, you". Requiring two names ensures there is something
        // after the user.
        if (command == "\\msg" && names.size() > 1)
            chatClient->SendPrivateMessage(names[0], rest.substr(names[0].size() + 1));
        // Text that doesn't parse as a number is ignored; "\state 3" sets status 3 with the
        // message "i am state 3".
        if (const auto state = parseNumber<int>(rest); command == "\\state" && state)
            chatClient->SetOnlineStatus(*state, format("i am state {0}", *state));
    }

    void clearSelected() {
        // erase returns how many entries it removed, so a nonzero count means the selection was a
        // private chat and is now gone from the peer. Any other channel stays and only loses its
        // messages.
        if (chatClient->PrivateChannels.erase(selectedChannelName) > 0) return;
        if (ChatChannel* channel = chatClient->FindChannel(selectedChannelName)) channel->ClearMessages();
    }

    // Can be called repeatedly for one channel, as OnPrivateMessage does with each message: the
    // lookup in channelToggles keeps it to a single button. Without a template no buttons are
    // made.
    void InstantiateChannelButton(const std::string& channelName) {
        if (!ChannelToggleToInstantiate || channelToggles.contains(channelName)) return;
        const Ref<Object> button = world().copy(*ChannelToggleToInstantiate, ChannelToggleToInstantiate->parent());
        button->setName(channelName);
        show(button);
        button->getBelow<ChannelSelector>()->SetChannel(channelName);
        channelToggles[channelName] = button->get<Toggle>();
        arrangeButtons();
    }

    // Dereferences the template unchecked. Both callers get here only after a button was made or
    // found, which implies that the template was set.
    void arrangeButtons() {
        if (const auto grid = ChannelToggleToInstantiate->getAbove<Grid>()) grid->arrange();
    }

    void OnConnected() override {
        // These requests wait for the connection callback instead of following Connect in
        // started().
        chatClient->Subscribe(ChannelsToJoinOnConnect, HistoryLengthToFetch);
        chatClient->AddFriends(friendIds);
        chatClient->SetOnlineStatus(kOnline);
    }
    void OnDisconnected() override {}
    void OnChatStateChange(ChatState state) override { setText(StateText, enumName(state)); }

    void OnSubscribed(const std::vector<std::string>& channels, const std::vector<bool>&) override {
        for (const std::string& channel : channels) InstantiateChannelButton(channel);
        // The channel shown is the first in the peer's own collection, not the first of those just
        // subscribed, so a later subscription can move the view back to it. It must have a button,
        // or the selection stays unchanged.
        const auto& known = chatClient->PublicChannels;
        if (known.empty() || !channelToggles.contains(known.begin()->first)) return;
        ShowChannel(known.begin()->first);
        AddMessageToSelectedChannel(WelcomeText);
    }
    void OnUnsubscribed(const std::vector<std::string>& channels) override {
        for (const std::string& channel : channels) {
            // extract takes the entry out of the map but keeps the toggle reachable through the
            // handle, so the button can still be destroyed. An empty handle means the channel had
            // no button.
            const auto left = channelToggles.extract(channel);
            if (!left) continue;
            // Destroyed at once, before the grid is arranged, so that the layout doesn't reserve a
            // place for it.
            left.mapped()->object().destroyNow();
            arrangeButtons();
        }
    }
    void OnGetMessages(const std::string& channel, const std::vector<std::string>&,
                       const std::vector<std::string>&) override {
        // The delivered messages are ignored because ShowChannel reads the channel's full text
        // from the peer. Other channels get no redraw until they are selected.
        if (channel == selectedChannelName) ShowChannel(channel);
    }
    void OnPrivateMessage(const std::string&, const std::string&, const std::string& channel) override {
        // A private chat has no subscription callback here, so its first message is what creates
        // the button.
        InstantiateChannelButton(channel);
        if (channel == selectedChannelName) ShowChannel(channel);
    }

    std::string Address, AppId, UserName, selectedChannelName;
    std::vector<std::string> friendIds, ChannelsToJoinOnConnect;
    int HistoryLengthToFetch = 0, TestLength = 2048;
    Ref<Input> InputFieldChat;
    Ref<Label> CurrentChannelText, StateText;
    Ref<Object> ChannelToggleToInstantiate;
    std::map<std::string, Ref<Toggle>> channelToggles;
    // Declared before ownLine and chatClient because members are destroyed in reverse order: the
    // peer and the line are released before the hub they run on.
    ChatHub ownHub{{anybody, anybody, anybody}};
    std::shared_ptr<LoopbackServer> ownLine;
    std::shared_ptr<ChatPeer> chatClient;
};

// Defined down here because it needs the complete zorvaneChat type. It also relies on a chat being
// present in the world.
void ChannelSelector::OnClick() { world().first<zorvaneChat>()->ShowChannel(Channel); }

COMPONENT(ChannelSelector)
COMPONENT(zorvaneChat)

}  // namespace

}  // namespace zorvane
