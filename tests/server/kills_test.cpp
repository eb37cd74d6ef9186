// Two players' clients buy and play without a pause, and one of them or the server or both are killed at a random
// moment. KILLS and KILL_SEED in the environment make a longer run of it.

#include <gtest/gtest.h>
#include <sys/mman.h>

#include <atomic>
#include <thread>

#include "engine/app/app.h"
#include "engine/peer/tcp_peer.h"
#include "game/app/zorvane_application.h"
#include "game/login/zv_store_manager.h"
#include "game/net/connection/photon_engines.h"
#include "game/net/connection/test_photon_server.h"
#include "game/net/protocol/account_operations.h"
#include "game/net/protocol/game_common.h"
#include "game/net/protocol/shop_operations.h"
#include "game/net/protocol/stage_operations.h"
#include "game/net/requests/request.h"
#include "game/tables/item_records.h"
#include "game/tables/shop_records.h"
#include "game/tables/stage_records.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/shop/buying/shop_product.h"
#include "server/game_server.h"
#include "server/players/sample_players.h"
#include "server/rules/goods.h"
#include "tests/server/real_time.h"
#include "tests/server/server_process.h"

namespace zorvane {
namespace {

using namespace std::chrono_literals;

constexpr int kTicketOffer = 401;  // for friend points
constexpr int kGemOffer = 101;     // for money
constexpr int kPlenty = 900'000;
constexpr float kFrame = 0.0001f;
constexpr int kFramesOfInventory = 3;

// A request that a kill has cut off may have been carried out or not; the next log-in tells.
struct Tally {
    int asked = 0, answered = 0;
    int cutOff = 0;

    bool isOpen() const { return asked > answered; }
};

// What outlives the client: all that it has asked and heard.
struct Ledger {
    Tally tickets, starts, wins;
    Tally sales;  // sold by the store, and consumed
    std::atomic<bool> isAtWork = false;
};

// The game's own connection and store manager, without screens. It ends its process when the connection is lost.
class Client {
public:
    Client(Ledger& ledger, const std::string& folder)
        : m_ledger(ledger), m_app({.headless = true, .settings = folder}) {}

    void logIn(const ServerProcess& server, const std::string& key) {
        engine::GamePeer::setMaker(engine::tcpPeers(server.certificate));
        const auto facade = testPhotonServer::Instance();
        facade->CreateAndRegisterResponseHandler(server.address);
        facade->Result = [this](bool ok) { m_wasConnected = ok; };
        facade->GameServerConnect(server.address);
        until([&] { return m_wasConnected; });
        ZorvaneApplication::Instance()->userMarketType = ProviderType::ANDROID;
        sessionToken = ask<Protocol::AccountLogin>({.userKey = key}).value().userToken;
    }

    // A win is reported once more, and the shop's opening redeems what the store still holds. Then all must add up.
    void audit() {
        noteSale();
        for (Tally* tally : {&m_ledger.tickets, &m_ledger.starts, &m_ledger.wins, &m_ledger.sales})
            tally->cutOff += tally->isOpen();
        if (m_ledger.wins.isOpen()) reportWin();
        openShop();

        std::map<GoodsId, int> held;
        const ResGoodsInfo purses = ask<Protocol::GoodsInfo>({}).value();
        for (const UserGoods& goods : purses.goodsList) held[GoodsId(goods.goodsId)] = goods.goodsCount;
        settle(m_ledger.tickets, held[GoodsId::FRIEND_GATCHA_TICKET]);
        EXPECT_EQ(kPlenty - held[GoodsId::FRIEND_POINT],
                  tables().GetShopNormalData(kTicketOffer)->PriceGoodsCount * m_ledger.tickets.answered);
        const Row<JStoryStageData> stage = tables().GetStoryStageData(GameCommon::FIRST_STAGE_ID);
        settle(m_ledger.starts, (kPlenty - held[GoodsId::SHOES]) / stage->EnergyCount);
        EXPECT_EQ(ask<Protocol::UserInfo>({}).value().exp - kPlenty,
                  tables().GetRewardData(stage->StageRewardId)->AccountEXP * m_ledger.wins.asked);
        m_ledger.wins.answered = m_ledger.wins.asked;
        const Row<JShopBlueCoin> gems = tables().GetShopBlueCoinData(kGemOffer);
        EXPECT_EQ(held[GoodsId::BLUE_GEM], (gems->BuyBlueCoin + gems->BonusBlueCoin) * m_ledger.sales.asked);
    }

    void buyTicket() {
        ++m_ledger.tickets.asked;
        ask<Protocol::ShopBuyItem>({.shopType = static_cast<int>(ShopType::Normal), .shopId = kTicketOffer}).value();
        ++m_ledger.tickets.answered;
    }

    void buyGems() {
        const ShopProduct gems = SetBlueCoinData(*tables().GetShopBlueCoinData(kGemOffer),
                                                 {.shopInfo = {static_cast<int>(ShopType::BlueCoin), kGemOffer}});
        std::optional<bool> isBought;
        zvStoreManager::Instance()->IAB_PurchaseProduct(gems, [&](bool ok) { isBought = ok; });
        until([&] { return isBought.has_value(); });
        if (!*isBought) throw std::runtime_error("the purchase with money fails");
    }

    void winMatch() {
        ask<Protocol::StoryStageBattleIn>({.selectTeamNo = 1, .stageId = GameCommon::FIRST_STAGE_ID}).value();
        ++m_ledger.starts.asked;
        ask<Protocol::StoryStageBattleStart>({}).value();
        ++m_ledger.starts.answered;
        ++m_ledger.wins.asked;
        reportWin().value();
        ++m_ledger.wins.answered;
    }

private:
    static void settle(Tally& tally, int kept) {
        EXPECT_GE(kept, tally.answered) << "something that was answered is lost";
        EXPECT_LE(kept, tally.asked) << "something was carried out twice";
        tally.asked = tally.answered = kept;
    }

    // None when it is refused.
    template <Protocol protocol>
    std::optional<ReplyOf<protocol>> ask(const RequestOf<protocol>& request) {
        std::optional<ReplyOf<protocol>> answer;
        bool isAnswered = false;
        sendQuietly<protocol>(request, [&](int result, const ReplyOf<protocol>* reply) {
            if (result == 0) answer = *reply;
            isAnswered = true;
        });
        until([&] { return isAnswered; });
        return answer;
    }

    std::optional<ResStoryStageBattleEnd> reportWin() {
        ReqStoryStageBattleEnd report{.stageId = GameCommon::FIRST_STAGE_ID};
        report.battleResult = static_cast<int>(BattleResult::WIN);
        return ask<Protocol::StoryStageBattleEnd>(report);
    }

    void openShop() {
        using enum TABLEDATA;
        for (const TABLEDATA table : {JShopBlueCoin, JShopNormal, JBillingKey, JShopInfo, JStoryStage, JReward})
            tables().LoadTable(table, false);
        const auto store = zvStoreManager::Instance();
        store->InitStore();
        store->IAB_Init(*store);
        until([&] { return !m_ledger.sales.isOpen(); });
        // With nothing to redeem, the store's word of it must not meet the first new sale.
        for (int frame = 0; frame < kFramesOfInventory; ++frame) m_app.frame(kFrame);
    }

    // Only counts what the store's books show: it is the game that has to come by the receipt.
    void noteSale() {
        if (m_app.device.services.googleBilling.pending().empty())
            m_ledger.sales.answered = m_ledger.sales.asked;
        else if (!m_ledger.sales.isOpen())
            ++m_ledger.sales.asked;
    }

    void until(const std::function<bool()>& test) {
        const bool hasHappened = server::framesUntil(m_app, kFrame, [&] {
            noteSale();
            if (m_wasConnected && GameServerPhotonEngine::Instance()->curStatus == engine::PeerState::Disconnected)
                _exit(0);
            return test();
        });
        if (!hasHappened) throw std::runtime_error("the client waits in vain");
    }

    Ledger& m_ledger;
    engine::App m_app;
    bool m_wasConnected = false;
};

// A player with a client process of its own.
struct Person {
    explicit Person(int64_t serial) : serial(serial) {}
    ~Person() {
        if (client != 0) kill(client, SIGKILL), waitpid(client, nullptr, 0);
        munmap(&ledger, sizeof ledger);
    }

    const int64_t serial;
    std::string key;
    Ledger& ledger =
        *new (mmap(nullptr, sizeof(Ledger), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0)) Ledger;
    pid_t client = 0;
};

class Kills : public testing::Test {
protected:
    // They gain no more levels, whose rewards would blur the sums.
    Kills() {
        server::GameServer game({.folder = folder, .tables = "data/tables", .hasSamplePlayers = true});
        for (Person& person : people) {
            person.key = game.keyOf(person.serial);
            game.amend(person.serial, [](server::Call& call) {
                call.player.info.level = 60;
                call.player.info.exp = kPlenty;
                call.player.goods.clear();
                for (const GoodsId goods : {GoodsId::FRIEND_POINT, GoodsId::SHOES})
                    server::recovered(call, goods).goodsCount = kPlenty;
            });
        }
    }

    // Returns once the client has found all in order and is at work; false when it has not.
    bool startClient(Person& person, uint32_t seed) {
        if (!server) server.emplace(folder);
        person.ledger.isAtWork = false;
        person.client = fork();
        if (person.client == 0) work(person, engine::Random(seed));
        for (; !person.ledger.isAtWork; std::this_thread::sleep_for(1ms))
            if (waitpid(person.client, nullptr, WNOHANG) != 0) return person.client = 0;
        return true;
    }

    // False when the client has ended for another reason than a kill.
    static bool hasEnded(Person& person) {
        int end = 0;
        waitpid(std::exchange(person.client, 0), &end, 0);
        return end == 0 || WTERMSIG(end) == SIGKILL;
    }

    [[noreturn]] void work(Person& person, engine::Random random) noexcept {
        Client client(person.ledger, folder + "/device_" + std::to_string(person.serial));
        client.logIn(*server, person.key);
        client.audit();
        if (HasFailure()) _exit(1);
        const std::array deeds{&Client::buyTicket, &Client::buyGems, &Client::winMatch};
        // The first of each reads tables, and would draw most kills to that one moment.
        for (const auto deed : deeds) (client.*deed)();
        person.ledger.isAtWork = true;
        while (true) (client.*deeds[random.whole(0, deeds.size())])();
    }

    const server::OwnFolder own;
    const std::string& folder = own.path;
    std::array<Person, 2> people{Person(server::kVeteranSerial), Person(server::kNewcomerSerial)};
    std::optional<ServerProcess> server;
};

int setting(const char* name, int usual) { return std::getenv(name) ? std::atoi(std::getenv(name)) : usual; }

TEST_F(Kills, NothingThatWasAnsweredIsLostOrPaidTwice) {
    enum Victim { AClient, TheServer, Both };
    engine::Random random(setting("KILL_SEED", 1));
    const int kills = setting("KILLS", 3);
    // One more round audits the last kill.
    for (int done = 0; done <= kills; ++done) {
        for (Person& person : people)
            if (person.client == 0) ASSERT_TRUE(startClient(person, random.whole(1, 1 << 30))) << "after kill " << done;
        std::this_thread::sleep_for(random.fraction() * 300ms);
        const auto victim = Victim(done % 3);
        Person& struck = people[random.whole(0, people.size())];
        if (victim != TheServer) kill(struck.client, SIGKILL);
        if (victim != AClient) server.reset();
        // A client ends by itself without its server.
        for (Person& person : people)
            if (victim != AClient || &person == &struck)
                ASSERT_TRUE(hasEnded(person)) << "the client failed before kill " << done + 1;
    }
    for (const auto& [name, tally] : {std::pair{"purchases with goods", &Ledger::tickets},
                                      {"purchases with money", &Ledger::sales},
                                      {"starts of matches", &Ledger::starts},
                                      {"results of matches", &Ledger::wins}})
        for (const Person& person : people)
            std::printf("%s: %d done, %d cut off by a kill\n", name, (person.ledger.*tally).answered,
                        (person.ledger.*tally).cutOff);
}

}  // namespace
}  // namespace zorvane
