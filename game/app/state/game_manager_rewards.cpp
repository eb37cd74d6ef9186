// How the game's state takes in rewards and the buffs on the whole account.

#include <algorithm>

#include "engine/base/format.h"
#include "engine/base/lists.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_global_buff_info.h"
#include "game/app/state/user_info.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/tables/shop_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/window_manager/window_manager.h"

namespace zorvane {

// Hands the whole bundle to the account before trimming it, so entries that show no gain still
// reach the account. The caller gets back the same object, now shortened for display.
RewardDatabase& GameManager::UpdateRewardData(RewardDatabase& rewards) {
    zvUserData& user = account().userData;
    user.SetResDataItemAndCharacter(rewards);
    if (!rewards.goodsList.empty()) windows().UpdateGoods();
    std::erase_if(rewards.goodsList, [](const UserGoods& gain) { return gain.goodsCount < 1; });
    std::erase_if(rewards.subItemList, [](const UserSubItem& gain) { return gain.itemCount < 1; });
    for (const AwayGameTicket& ticket : rewards.ticketList) user.CrateInvitation(ticket);
    std::vector<UserGlobalBuffInfo> buffs;
    // Records that boughtBuff cannot resolve are skipped. The rest go to SetBuffList in one call,
    // as bought buffs, so they join the running events instead of replacing them.
    for (const UserBuffInfo& record : rewards.userBuffList)
        if (auto buff = boughtBuff(record)) buffs.push_back(*std::move(buff));
    if (!buffs.empty()) SetBuffList(std::move(buffs), true);
    return rewards;
}

// Gives nothing when the package has no row or its type name is not in BuffType. Title and
// description are turned into finished text here, with the row's value put into the description.
std::optional<UserGlobalBuffInfo> boughtBuff(const UserBuffInfo& record) {
    const Row<JPackageBuff> row = tables().GetPackageBuffData(record.buffId);
    BuffType type;
    if (!row || !engine::parseEnum(row->PackageBuffType, type)) return {};
    return UserGlobalBuffInfo{.id = record.buffId,
                              .buffInfo = {.title = GetUIText(row->PackageBuffName),
                                           .desc = engine::format(GetUIText(row->PackageBuffDesc), row->Value),
                                           .buffType = static_cast<int>(type),
                                           .buffValue = row->Value,
                                           .startTime = record.startTime,
                                           .endTime = record.endTime}};
}

void GameManager::SetBuffList(std::vector<UserGlobalBuffInfo> newBuffs, bool isUserBuff) {
    if (!isUserBuff) _listGlobalBuff.clear();
    // Events are known by their serial, bought buffs by their package.
    const auto put = [](std::vector<UserGlobalBuffInfo>& list, const UserGlobalBuffInfo& buff) {
        const auto same = std::ranges::find_if(list, [&](const UserGlobalBuffInfo& held) {
            // Equal serials match unless both are 0; then the id decides. Two buffs with serial 0
            // and ids 1 and 2 both stay, while a second one with id 1 replaces the first.
            return held.buffInfo.buffSn == buff.buffInfo.buffSn && (held.buffInfo.buffSn != 0 || held.id == buff.id);
        });
        if (same == list.end())
            list.push_back(buff);
        else
            *same = buff;
    };
    for (const UserGlobalBuffInfo& buff : newBuffs) {
        put(_listGlobalBuff, buff);
        // The separate list of bought buffs lets them survive the next full list of events, which
        // clears _listGlobalBuff.
        if (isUserBuff) put(_listUserBufff, buff);
    }
    if (!isUserBuff) engine::append(_listGlobalBuff, _listUserBufff);
    // Runs after the append because _listUserBufff is not pruned and may bring back buffs that
    // have ended.
    std::erase_if(_listGlobalBuff, [now = serverNow().count](const auto& buff) { return buff.buffInfo.endTime < now; });
}

std::vector<UserGlobalBuffInfo> GameManager::ListGlobalBuff() const {
    std::vector<UserGlobalBuffInfo> active;
    std::ranges::copy_if(_listGlobalBuff, std::back_inserter(active), [now = serverNow().count](const auto& buff) {
        // The stored list is pruned only when it is set and may hold buffs that have yet to start,
        // so each read checks both ends. With a start of 100 and an end of 200, a buff is active
        // from 101 to 199.
        return buff.buffInfo.startTime < now && now < buff.buffInfo.endTime;
    });
    return active;
}

void GameManager::SetListGlobalBuff(std::vector<UserGlobalBuffInfo> buffs) {
    std::erase_if(buffs, [now = serverNow().count](const auto& buff) { return buff.buffInfo.endTime < now; });
    // Leaves _listUserBufff as it was; those buffs come back in with the next event list given to
    // SetBuffList.
    _listGlobalBuff = std::move(buffs);
}

std::vector<UserGlobalBuffInfo> GameManager::GetGlobalBuff(BuffType type) const {
    std::vector<UserGlobalBuffInfo> active = ListGlobalBuff();
    std::erase_if(active, [&](const auto& buff) { return buff.buffInfo.buffType != static_cast<int>(type); });
    return active;
}

// Both lists have to go: a bought buff left in the first would return with the next event list.
void GameManager::GolbalBuff_Init() {
    _listUserBufff.clear();
    _listGlobalBuff.clear();
}

}  // namespace zorvane
