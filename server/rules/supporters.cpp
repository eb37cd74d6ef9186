/*
 * Finds other players for the caller, either one by friend code or several by lot. Both ways go
 * through `othersThan`, which leaves out the caller, and `rests`, which reads the time of the last
 * support from the caller's own list. A successful `takeSupporter` writes that time, so it decides
 * who is refused or left out of the next calls.
 */
#include "server/rules/supporters.h"

#include "engine/base/dates.h"
#include "server/players/players.h"

namespace server {

namespace {

int64_t lastSupport(Call& call, const Player& other) {
    const Support* support = findBy(call.player.supports, &Support::serial, other.serial);
    return support ? support->time : 0;
}

bool rests(Call& call, const Player& other) {
    // The rest is given in minutes and counts per caller. The moment at which it ends already
    // counts as rested, since the comparison is strict.
    return lastSupport(call, other) + friendRules(call).UseSupporterCoolTime * engine::oneMinute.count > call.now;
}

std::vector<const Player*> othersThan(Call& call) {
    std::vector<const Player*> others;
    for (const auto& [serial, other] : call.players->all())
        if (serial != call.player.serial) others.push_back(&other);
    return others;
}

}  // namespace

FriendInfo friendInfoOf(Call& call, const Player& other) {
    FriendInfo info{.friendCode = other.info.friendCode,
                    .userSN = other.serial,
                    .name = other.info.name,
                    .level = other.info.level,
                    .loginTime = other.info.loginTime,
                    .lastSupportTime = lastSupport(call, other)};
    const auto main = std::ranges::find(other.characters, true, &UserCharacter::isMain);
    // Without a main character the three fields below keep their defaults.
    if (main == other.characters.end()) return info;
    info.mainCharacterID = main->characterId;
    info.transcendGrade = main->transcendGrade;
    info.awaken = main->awaken;
    return info;
}

ResponseResult takeSupporter(Call& call, const std::string& friendCode) {
    if (friendCode.empty()) return ResponseResult::OK;
    for (const Player* other : othersThan(call)) {
        if (other->info.friendCode != friendCode) continue;
        if (rests(call, *other)) return ResponseResult::ALREADY_USE_FRIEND;
        // Only reached once the rest is over, so a refused request does not prolong it. The other
        // player is const here, hence the count of helps goes through `call.change`.
        findOrAdd(call.player.supports, &Support::serial, other->serial).time = call.now;
        ++call.change(other->serial)->friends.helps;
        return ResponseResult::OK;
    }
    return ResponseResult::NOT_FRIEND;
}

ResponseResult recommendPlayers(Call& call, const ReqFriendRecommendList&, ResFriendRecommendList& reply) {
    std::vector<const Player*> left = othersThan(call);
    std::erase_if(left, [&](const Player* other) {
        return rests(call, *other) || findBy(call.player.friends.list, &Friend::serial, other->serial);
    });
    // Draws without putting back, so nobody is recommended twice. The entry is copied into the
    // reply before the erase, which invalidates `drawn`.
    while (!left.empty() && std::ssize(reply.recommendList) < friendRules(call).RecommendListCount) {
        const auto drawn = left.begin() + call.random.whole(0, static_cast<int>(left.size()));
        reply.recommendList.push_back(friendInfoOf(call, **drawn));
        left.erase(drawn);
    }
    return ResponseResult::OK;
}

}  // namespace server
