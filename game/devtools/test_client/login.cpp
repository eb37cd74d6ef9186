/*
 * Draws the test client's whole screen anew on each update. The status selects one page, its menu
 * becomes buttons and its columns text fields, and what is typed is kept by field name, so it
 * outlasts a change of status. At the start the fields get their first values, and the login, game
 * and raid connections are made where they do not exist yet, sharing one controller that is told
 * when the application quits. A changed status shows on the next drawing.
 */
#include "engine/widgets/immediate_gui.h"
#include "game/net/connection/photon_engines.h"
#include "game/net/connection/zv_network_controller.h"

namespace zorvane {

using namespace engine;

namespace {

// The names are data too: SetStatus parses them and the title shows them, so renaming one changes
// what callers must pass.
ENUM(Status, Init, LoginServerConnected, GameServerInit, GameServerConnected, RaidServerInit, RaidServerConnected,
     RaidLobby, GameLobby, InSystem, InTeam, InItem, InPost, InNewStage, InTraining, InShop, InBag, InDungeon, InHero,
     InForge, InEnchant, InTransfer, InSummon, InFriend, InPostBox, InBoss, InEvent, InEventSummon, InResetMara,
     InGuild, InGuildEvent)

constexpr Rect DEFAULT_BUTTON_FRAME{200, 30, 150, 20};
// Buttons are 20 high and start at 30, so a step of 25 puts them at 30, 55 and 80 with a gap of 5.
constexpr float BUTTON_INTERVAL = 25, kRowPitch = 30;
constexpr int kLongestText = 64;

// A text field with its caption, which is its name unless it has another.
struct PanelField {
    // The key of the typed text. Fields with the same name on different pages share one text.
    std::string name, caption;
    FIELDS(PanelField, void, name, caption)
};

// What is drawn in one status.
struct StatusPage {
    Status status{};
    std::vector<std::string> menu;
    std::vector<PanelField> columnA, columnB;
    FIELDS(StatusPage, void, status, menu, columnA, columnB)
};

// The test client: a menu and text fields for each status, beside the state of its connection. Its scene holds the
// pages. It sends nothing, and a button does nothing until `funcDic` has an action for it.
class Login : public Component {
    FIELDS(Login, Component, gui, ServerAddress, ApplicationName, GameServerAddress, GameApplicationName,
           RaidServerAddress, RaidApplicationName, pages, beginAtZero, beginAtOne)
    HANDLERS(SetStatus)
public:
    void started() override {
        for (const std::string& name : beginAtZero) texts[name] = "0";
        // Runs second, so a name in both lists begins at 1.
        for (const std::string& name : beginAtOne) texts[name] = "1";
        // Must exist before the connections below, which are handed this pointer as they are made.
        Controller = std::make_shared<ZVNetworkController>(nullptr);
        makeIfMissing<PhotonEngine>(ServerAddress, ApplicationName);
        makeIfMissing<GameServerPhotonEngine>(GameServerAddress, GameApplicationName);
        makeIfMissing<RaidServerPhotonEngine>(RaidServerAddress, RaidApplicationName);
    }
    void quitting() override {
        // Quitting can come before started() has made the controller.
        if (Controller) Controller->ApplicationQuit();
    }

    void update() override {
        gui->label({5, 15, 300, 30}, enumName(status));
        drawMenu();
        // Shown in every status. Four rows of 30 from 40 end at 160, just where the page's first
        // column begins.
        drawColumn({{"ID", ""}, {"PW", ""}, {"Email", "e-mail"}, {"Name", ""}}, {5, 40});
        drawColumn(page().columnA, {5, 160});
        drawColumn(page().columnB, {305, 280});
        // There may be no connection for this status, in which case the line stays blank.
        gui->label({5, 5, 300, 30}, connection() ? connection()->State->name : "");
    }

    const std::vector<std::string>& AvailableBehaviours() const { return page().menu; }
    void SetStatus(const std::string& name) { parseEnum(name, status); }
    // Leads to the game lobby from anywhere; no earlier status is remembered.
    void GotoBack() { status = Status::GameLobby; }
    void InShop() { status = Status::InShop; }
    void InBag() { status = Status::InBag; }
    void InDungeon() { status = Status::InDungeon; }
    void InHero() { status = Status::InHero; }
    void InForge() { status = Status::InForge; }
    void InEnchant() { status = Status::InEnchant; }
    void InTransfer() { status = Status::InTransfer; }
    void InSummon() { status = Status::InSummon; }
    void InFriend() { status = Status::InFriend; }
    void InPostBox() { status = Status::InPostBox; }
    void InBoss() { status = Status::InBoss; }
    void InEvent() { status = Status::InEvent; }
    void InResetMara() { status = Status::InResetMara; }
    void InGuild() { status = Status::InGuild; }
    void InGuildEvent() { status = Status::InGuildEvent; }

    std::shared_ptr<ZVNetworkController> Controller;
    using MenuFuc = Action<>;
    // The key is the label of a menu button, so the two must match to the letter.
    std::map<std::string, MenuFuc> funcDic;

private:
    // A connection that the game has made stays the game's.
    template <class Engine>
    void makeIfMissing(const std::string& address, const std::string& application) const {
        if (!Engine::Instance())
            Engine::UseExistingOrCreateNewPhotonEngine(address, application)->Controller = Controller;
    }

    const StatusPage& page() const {
        // Static because a reference to it is returned. A status without a page gets no menu and
        // no columns.
        static const StatusPage empty;
        // If two pages carry the same status, the first one is drawn.
        const auto found = std::ranges::find(pages, status, &StatusPage::status);
        return found == pages.end() ? empty : *found;
    }

    // Every status not named here uses the game server, RaidLobby among them.
    Ref<ServerConnection> connection() const {
        if (status == Status::Init || status == Status::LoginServerConnected) return PhotonEngine::Instance();
        if (status == Status::RaidServerInit || status == Status::RaidServerConnected)
            return RaidServerPhotonEngine::Instance();
        return GameServerPhotonEngine::Instance();
    }

    void drawMenu() {
        for (Rect frame = DEFAULT_BUTTON_FRAME; const std::string& label : AvailableBehaviours()) {
            // The lookup adds an empty action for a label that has none.
            if (gui->button(frame, label)) funcDic[label]();
            frame.y += BUTTON_INTERVAL;
        }
    }

    void drawColumn(const std::vector<PanelField>& fields, Vec2 at) {
        for (const auto& [name, caption] : fields) {
            const Rect area{at.x, at.y, 100, 20};
            // The name decides, not the caption: only a field called exactly PW is masked. The
            // first drawing of a field adds its empty text to the map.
            name == "PW" ? gui->passwordField(area, texts[name], kLongestText)
                         : gui->textField(area, texts[name], kLongestText);
            // Sits to the right of the field, which is 100 wide, with a gap of 5.
            gui->label({at.x + 105, at.y, 100, 30}, caption.empty() ? name : caption);
            at.y += kRowPitch;
        }
    }

    Ref<ImmediateGui> gui;
    std::string ServerAddress, ApplicationName, GameServerAddress, GameApplicationName, RaidServerAddress,
        RaidApplicationName;
    Status status = Status::Init;
    std::vector<StatusPage> pages;
    std::vector<std::string> beginAtZero, beginAtOne;  // fields; the others begin empty
    std::map<std::string, std::string> texts;
};

COMPONENT(Login)

}  // namespace

}  // namespace zorvane
