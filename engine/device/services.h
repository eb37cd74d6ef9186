#pragma once

#include <set>

#include "engine/device/service_script.h"
#include "engine/objects/callbacks.h"

namespace engine {

class Clock;
class LaterCalls;
class Settings;

// Stand-ins for the platform's services. Each does what its script says at that moment and answers on a later frame.
template <class Script>
class StandIn {
public:
    StandIn(Script& script, LaterCalls& later) : m_script(script), m_later(later) {}

protected:
    Script& m_script;
    LaterCalls& m_later;
};

class PlayGames : public StandIn<PlayGamesScript> {
public:
    using StandIn::StandIn;
    static constexpr int shown = 1, notAuthorised = -3;  // answers of `showAchievements`

    void configure() { m_configured = true; }
    bool configured() const { return m_configured; }
    bool hasLocalUser() const { return !m_script.userId.empty(); }
    void authenticate(Action<bool, std::string> done);
    bool authenticated() const { return m_authenticated; }
    void signOut() { m_authenticated = false; }
    // Who signed in; blank before that.
    const PlayGamesScript& player() const;

    void reportAchievement(const std::string& id) { m_achievements.insert(id); }
    const std::set<std::string>& achievements() const { return m_achievements; }
    void showAchievements(Action<int> done);

private:
    bool m_configured = false;
    bool m_authenticated = false;
    std::set<std::string> m_achievements;
};

class AppleSignIn : public StandIn<AppleAnswer> {
public:
    using StandIn::StandIn;

    void logIn(Action<AppleAnswer> done);
    void credentialState(const std::string& userId, Action<AppleAnswer> done);
};

class Facebook : public StandIn<FacebookScript> {
public:
    using StandIn::StandIn;

    // `onShown` hears false when the service covers the game, and true when the game is back.
    void initialise(Action<> done, Action<bool> onShown);
    bool initialised() const { return m_initialised; }
    void activate() {}
    // The error; empty after a log-in, which gives a token.
    void logIn(Action<std::string> done);
    const std::string& token() const { return m_token; }

private:
    bool m_initialised = false;
    Action<bool> m_onShown;
    std::string m_token;
};

// What both stores do alike. A product that was sold stays pending until it is consumed, whatever becomes of the game:
// the store writes it into its books, under its name, before it answers.
class Store : public StandIn<StoreScript> {
public:
    Store(StoreScript& script, LaterCalls& later, const Clock& clock, Settings& books, std::string name)
        : StandIn(script, later), m_clock(clock), m_books(books), m_name(std::move(name)) {}

    Action<StorePurchase> onPurchased;
    Action<std::string, int> onPurchaseFailed;  // with the store's own code
    Action<StorePurchase> onConsumed;
    Action<std::string> onConsumeFailed;

    void buy(std::string productId, std::string payload = {});
    void consume(std::string productId);

    std::vector<StorePurchase> pending() const;
    void setPending(const std::vector<StorePurchase>& purchases);

private:
    const Clock& m_clock;
    Settings& m_books;
    const std::string m_name;
    int m_sold = 0;
};

class GoogleBilling : public Store {
public:
    using Store::Store;

    Action<> onSupported;
    Action<std::string> onNotSupported;
    Action<std::vector<StorePurchase>> onInventory;
    Action<std::string> onInventoryFailed;

    void initialise(const std::string& publicKey);
    // Also asks for the pending purchases.
    void requestProducts(const std::vector<std::string>& productIds, Action<> done);
};

class OneStore : public Store {
public:
    using Store::Store;
    static constexpr const char* success = "onSuccess";

    Action<bool> onConnected;
    Action<std::string> onSupport;
    Action<std::string> onLogIn;
    Action<StorePurchase> onPending;  // once for each

    void connect(const std::string& publicKey);
    void askSupport();
    void askPending();
    void logIn();
};

class RewardedVideo : public StandIn<RewardedVideoScript> {
public:
    using StandIn::StandIn;

    Action<> onLoaded, onOpening, onStarted, onRewarded, onClosed, onLeaving;
    Action<std::string> onFailed;

    void initialise(const std::string& /*appId*/) {}
    void load(const std::string& unitId, const std::string& testDevice = {});
    bool loaded() const { return m_loaded; }
    void show();

private:
    bool m_loaded = false;
};

// Counts where players come from and how far they get.
class Attribution {
public:
    struct Event {
        std::string name;
        std::vector<std::pair<std::string, std::string>> values;
    };

    explicit Attribution(const ServiceScript& script) : m_script(script) {}

    void initialise(const std::string& appId) { m_appId = appId; }
    bool ready() const { return !m_appId.empty() && m_script.attributionReady; }
    void setCurrencyCode(std::string code) { m_currencyCode = std::move(code); }
    const std::string& currencyCode() const { return m_currencyCode; }
    void send(Event event) { m_events.push_back(std::move(event)); }
    const std::vector<Event>& events() const { return m_events; }

private:
    const ServiceScript& m_script;
    std::string m_appId;
    std::string m_currencyCode;
    std::vector<Event> m_events;
};

class PushMessages {
public:
    PushMessages(const std::string& token, LaterCalls& later) : m_token(token), m_later(later) {}

    Action<std::string> onMessage;

    // Tells the device's token, or never answers when the service gives none.
    void askToken(Action<std::string> done);
    void subscribe(const std::string& topic) { m_topics.insert(topic); }
    void unsubscribe(const std::string& topic) { m_topics.erase(topic); }
    const std::set<std::string>& topics() const { return m_topics; }

private:
    const std::string& m_token;
    LaterCalls& m_later;
    std::set<std::string> m_topics;
};

struct Services {
    Services(ServiceScript& script, LaterCalls& later, const Clock& clock, Settings& storeBooks)
        : playGames(script.playGames, later),
          apple(script.apple, later),
          facebook(script.facebook, later),
          googleBilling(script.googleBilling, later, clock, storeBooks, "googleBilling"),
          oneStore(script.oneStore, later, clock, storeBooks, "oneStore"),
          rewardedVideo(script.rewardedVideo, later),
          kochava(script),
          appsFlyer(script),
          push(script.pushToken, later) {}

    PlayGames playGames;
    AppleSignIn apple;
    Facebook facebook;
    GoogleBilling googleBilling;
    OneStore oneStore;
    RewardedVideo rewardedVideo;
    Attribution kochava;
    Attribution appsFlyer;
    PushMessages push;
};

}  // namespace engine
