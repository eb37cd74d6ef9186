#pragma once

#include "engine/base/fields.h"

namespace engine {

// What the stand-ins for the platform's services answer. A service whose `refusal` is not empty fails with that text.

struct PlayGamesScript {
    std::string refusal;
    std::string userId = "g0000001";
    std::string email = "player@example.com";
    std::string idToken = "play-id-token";
    std::string serverCode = "play-server-code";
    FIELDS(PlayGamesScript, void, refusal, userId, email, idToken, serverCode)
};

ENUM(AppleCredential, Revoked = 0, Authorized = 1, NotFound = 2)

struct AppleAnswer {
    AppleCredential state = AppleCredential::Authorized;
    std::string userId = "apple-user";
    std::string email;
    std::string displayName;
    std::string idToken = "apple-id-token";
    std::string error;
    FIELDS(AppleAnswer, void, state, userId, email, displayName, idToken, error)
};

struct FacebookScript {
    std::string refusal;
    std::string token = "facebook-token";
    FIELDS(FacebookScript, void, refusal, token)
};

// A purchase that a store still holds: sold, not yet consumed.
struct StorePurchase {
    std::string orderId;
    std::string packageName;
    std::string productId;
    int64_t purchaseTime = 0;  // milliseconds since 1970
    std::string purchaseId;    // what the game server verifies
    std::string developerPayload;
    int purchaseState = 0;
    int recurringState = 0;
    FIELDS(StorePurchase, void, orderId, packageName, productId, purchaseTime, purchaseId, developerPayload,
           purchaseState, recurringState)
};

struct StoreScript {
    std::string unsupported;  // why the device cannot buy at all
    std::string refusal;      // why a purchase or a consumption fails
    FIELDS(StoreScript, void, unsupported, refusal)
};

struct RewardedVideoScript {
    std::string refusal;
    bool watchedToEnd = true;  // a video closed early earns nothing
    FIELDS(RewardedVideoScript, void, refusal, watchedToEnd)
};

struct ServiceScript {
    PlayGamesScript playGames;
    AppleAnswer apple;
    FacebookScript facebook;
    StoreScript googleBilling;
    StoreScript oneStore;
    RewardedVideoScript rewardedVideo;
    bool attributionReady = true;
    std::string pushToken = "push-token";
    std::string gameCenterId;
    FIELDS(ServiceScript, void, playGames, apple, facebook, googleBilling, oneStore, rewardedVideo, attributionReady,
           pushToken, gameCenterId)
};

}  // namespace engine
