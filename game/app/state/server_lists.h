#pragma once

#include <memory>
#include <vector>

#include "engine/base/dates.h"
#include "game/tables/row.h"

namespace zorvane {

struct AthleticLevelReward;
struct AttendanceInfo;
struct ChoiceAttendance;
struct CrossPromotion;
struct Gatcha;
struct JAthleticData;
struct ResAthleticStatus;
struct ResShopList;
struct UserPost;
enum class AccountType : int;

// Lists of the server that several screens share. Replies replace them.
class ServerLists {
public:
    ServerLists();
    ~ServerLists();
    ServerLists(ServerLists&&);
    ServerLists& operator=(ServerLists&&);

    std::vector<AccountType> AccountLinkList;  // the sign-ins that lead to the account
    bool IsInAccountType(AccountType type) const;

    // The mailbox, the newest mail first and without those that have expired.
    const std::vector<UserPost>& Posts();
    void SetPosts(std::vector<UserPost> posts);
    std::vector<UserPost> PostHistory;
    int PostCount = 0;               // mails that can be received
    engine::Ticks POST_UPDATE_TIME;  // when the mailbox was last asked for
    // Asks for it, at most once in five minutes.
    void UpdatePost();

    std::vector<Gatcha> GachaInfo;
    std::shared_ptr<ResShopList> ShopInfoData;  // none before the first reply
    std::vector<CrossPromotion> CrossPromotionInfoList;
    engine::Ticks SecretShopResetTime;
    bool IsNewSecretShop() const;

    std::vector<AttendanceInfo> AttendanceRewardInfo;
    engine::Ticks LastLoginCheckTime;
    std::vector<ChoiceAttendance> ChoiceAttendanceInfo;
    bool IsChoiceAttendanceReward() const;  // some board has a reward to choose
    void UpdateChoiceAttendanceData(const ChoiceAttendance& board);

    std::shared_ptr<ResAthleticStatus> AthleticStatus;  // none before the first reply
    Row<JAthleticData> AthleticData;
    std::vector<AthleticLevelReward> AthleticRewardList;
    bool IsAthleticOpen() const;

    // Asks for the reward for writing in the community.
    static void PostCafeArticle(int menuId);
    static void PostCafeComment(int articleId);

private:
    std::vector<UserPost> _listPost;
};

}  // namespace zorvane
