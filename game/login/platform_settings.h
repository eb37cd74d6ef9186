#pragma once

#include <string>

namespace zorvane {

// What the operators of a build register with the stores and services. These values are placeholders.
struct PlatformSettings {
    std::string googlePlayPage = "https://localhost/store/google-play";
    std::string oneStorePage = "https://localhost/store/onestore";
    std::string appStorePage = "https://localhost/store/app-store";
    std::string marketLink = "market://details?id=";  // followed by a package
    std::string package = "game.zorvane";

    std::string website = "https://localhost/";
    std::string socialPage = "https://localhost/social";
    std::string communityPage = "https://localhost/community";
    std::string noticePage = "https://localhost/notices?page=1&game=1";  // empty: there are no notices
    std::string inquiryPage = "https://localhost/inquiry?user={0}&game={1}";
    std::string productNumber = "1";  // the publisher's, for this game

    std::string oauthTokenServer = "https://localhost";
    std::string oauthUserInfoServer = "https://localhost";
    std::string oauthClientId = "client-id";
    std::string oauthSecondClientId = "second-client-id";
    std::string oauthClientSecret;

    std::string appGuidKey_Google = "zorvane-google";
    std::string appGuidKey_ONEStore = "zorvane-onestore";
    std::string appGuidKey_iOS = "zorvane-ios";

    std::string iapKey_InGoogle;  // the public keys with which the stores sign their receipts
    std::string iapKey_InONEStore;
    std::string oneStoreInstallPage = "https://localhost/store/onestore/install";

    struct Ads {
        std::string appId, unitId, testUnitId;
    };
    Ads ads_google{"ads-google", "ads-google/video", "ads-google/test"};
    Ads ads_ios{"ads-ios", "ads-ios/video", "ads-ios/test"};

    std::string pushServerKey;
};
inline PlatformSettings platformSettings;

// The game's page in the store of this build.
void openStorePage();

}  // namespace zorvane
