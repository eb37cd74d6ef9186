/*
 * Acts out sign-in, store, video and push services from a script. Requests queue a function in the
 * shared LaterCalls, which reads the script when it runs and reports through callbacks, so no
 * answer comes inside the request. The stores keep unconsumed purchases as JSON in the settings,
 * under the store's name; buying, consuming and listing all go through that one list.
 */
#include "engine/device/services.h"

#include "engine/base/json.h"
#include "engine/device/clock.h"
#include "engine/device/later_calls.h"
#include "engine/device/settings.h"

namespace engine {

void PlayGames::authenticate(Action<bool, std::string> done) {
    m_later.add([this, done] {
        m_authenticated = m_script.refusal.empty();
        done(m_authenticated, m_script.refusal);
    });
}

const PlayGamesScript& PlayGames::player() const {
    // Static, because a reference to it is returned: until sign-in has succeeded, the caller sees
    // empty fields instead of the script's.
    static const PlayGamesScript nobody{"", "", "", "", ""};
    return m_authenticated ? m_script : nobody;
}

void PlayGames::showAchievements(Action<int> done) {
    m_later.add([this, done] { done(m_authenticated ? shown : notAuthorised); });
}

void AppleSignIn::logIn(Action<AppleAnswer> done) {
    m_later.add([this, done] { done(m_script); });
}

void AppleSignIn::credentialState(const std::string& userId, Action<AppleAnswer> done) {
    m_later.add([this, userId, done] {
        AppleAnswer answer = m_script;
        // The scripted state holds only for the scripted user; another id is not found.
        if (userId != m_script.userId) answer.state = AppleCredential::NotFound;
        done(answer);
    });
}

void Facebook::initialise(Action<> done, Action<bool> onShown) {
    m_onShown = std::move(onShown);
    m_later.add([this, done] {
        m_initialised = m_script.refusal.empty();
        // Called after a refusal as well; only m_initialised tells the two apart.
        done();
    });
}

void Facebook::logIn(Action<std::string> done) {
    m_later.add([this, done] {
        m_onShown(false);
        // Queued from inside a queued call, so it runs a frame later: m_onShown gets false in one
        // frame, then true together with the answer in the next. It is set by initialise, which
        // must come first.
        m_later.add([this, done] {
            m_onShown(true);
            if (m_script.refusal.empty()) m_token = m_script.token;
            done(m_script.refusal);
        });
    });
}

void Store::buy(std::string productId, std::string payload) {
    m_later.add([this, productId, payload] {
        // Read when the call runs, not when it is queued: of two purchases of one product asked
        // for in the same frame, the second finds the first one's entry and fails.
        std::vector<StorePurchase> held = pending();
        if (std::ranges::count(held, productId, &StorePurchase::productId) > 0)
            return onPurchaseFailed("the product is already owned", 7);
        if (!m_script.refusal.empty()) return onPurchaseFailed(m_script.refusal, 1);
        // Ticks divided by the ticks in a millisecond: 25000000 ticks after 1970 give 2500.
        const int64_t now = (m_clock.utc() - unixEpoch).count / (oneSecond.count / 1000);
        // The running number keeps ids apart when two sales fall in the same millisecond, as they
        // do under a held clock.
        const std::string id = std::to_string(now) + '-' + std::to_string(++m_sold);
        const StorePurchase purchase{.orderId = "order-" + id,
                                     .productId = productId,
                                     .purchaseTime = now,
                                     .purchaseId = "purchase-" + id,
                                     .developerPayload = payload};
        held.push_back(purchase);
        // Stored before the callback, so that a handler asking for what is pending finds the
        // purchase.
        setPending(held);
        onPurchased(purchase);
    });
}

void Store::consume(std::string productId) {
    m_later.add([this, productId] {
        std::vector<StorePurchase> held = pending();
        const auto found = std::ranges::find(held, productId, &StorePurchase::productId);
        if (found == held.end()) return onConsumeFailed("the product is not owned");
        // A refused consumption leaves the purchase in the list, and it can be tried again.
        if (!m_script.refusal.empty()) return onConsumeFailed(m_script.refusal);
        // A copy, because erasing makes `found` invalid and the callback still needs the purchase.
        const StorePurchase purchase = *found;
        held.erase(found);
        setPending(held);
        onConsumed(purchase);
    });
}

std::vector<StorePurchase> Store::pending() const {
    // When the stored text yields no list, the store counts as holding nothing.
    return fromJson<std::vector<StorePurchase>>(m_books.getText(m_name)).value_or(std::vector<StorePurchase>());
}

void Store::setPending(const std::vector<StorePurchase>& purchases) { m_books.setText(m_name, toJson(purchases)); }

void GoogleBilling::initialise(const std::string&) {
    m_later.add([this] { m_script.unsupported.empty() ? onSupported() : onNotSupported(m_script.unsupported); });
}

void GoogleBilling::requestProducts(const std::vector<std::string>&, Action<> done) {
    m_later.add([this, done] {
        if (!m_script.unsupported.empty()) return onInventoryFailed(m_script.unsupported);
        done();
        onInventory(pending());
    });
}

void OneStore::connect(const std::string&) {
    m_later.add([this] { onConnected(m_script.unsupported.empty()); });
}

void OneStore::askSupport() {
    m_later.add([this] { onSupport(m_script.unsupported.empty() ? success : m_script.unsupported); });
}

void OneStore::askPending() {
    m_later.add([this] {
        for (const StorePurchase& purchase : pending()) onPending(purchase);
    });
}

void OneStore::logIn() {
    m_later.add([this] { onLogIn(m_script.refusal.empty() ? success : m_script.refusal); });
}

void RewardedVideo::load(const std::string&, const std::string&) {
    m_later.add([this] {
        m_loaded = m_script.refusal.empty();
        m_loaded ? onLoaded() : onFailed(m_script.refusal);
    });
}

void RewardedVideo::show() {
    // Showing uses up the loaded video: a second call without another load does nothing and gets
    // no callback.
    if (!std::exchange(m_loaded, false)) return;
    m_later.add([this] {
        onOpening();
        onStarted();
        if (m_script.watchedToEnd) onRewarded();
        onClosed();
    });
}

void PushMessages::askToken(Action<std::string> done) {
    m_later.add([this, done] {
        // With an empty token `done` is not called at all, so a caller must not wait for it.
        if (!m_token.empty()) done(m_token);
    });
}

}  // namespace engine
