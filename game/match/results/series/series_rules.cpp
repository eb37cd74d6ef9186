/*
 * Holds the rules that the parts of a series share: which texts it uses, whether it may go on, how
 * it ends and what it has brought. The underground stadium selects one set of text ids, and other
 * rules select the other. Progress and the running flag live in the GameManager, while room for
 * rewards is read from the account.
 */
#include "game/match/results/series/series_rules.h"

#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/match/hud/zv_in_game_ui_manager/zv_in_game_ui_manager.h"
#include "game/match/lifecycle/zv_in_game_manager/zv_in_game_manager.h"
#include "game/match/results/reward_entries.h"

namespace zorvane {

namespace {

// The initializers have to keep the order of the fields in SeriesWords, as C++ requires for
// designated ones.
constexpr SeriesWords kRepeat{.title = "Story_Repeat_Ingame_Title",
                              .stopQuestion = "Story_Repeat_Popup_StopDesc",
                              .bar = "Story_Repeat_Ingame_Main",
                              .barTitle = "Commodity_PopupTop_Notice",
                              .finished = "Commodity_PopupText_EndRepeatMatch",
                              .lost = "Story_Repeat_Ingame_Lose",
                              .charactersFull = "Story_Repeat_Popup_MaxCharacterSlot",
                              .equipmentFull = "Story_Repeat_Popup_MaxEquipItemSlot",
                              .ticketsFull = "Story_Repeat_Popup_MaxAwayGameTicketSlot"};
constexpr SeriesWords kClimb{.title = "AutoMatch_Popup_Info_AutoMatch_Info_Title",
                             .stopQuestion = "AutoMatch_Popup_Info_AutoQuit_UserInterruption",
                             .bar = "AutoMatch_Ingame_Main",
                             .barTitle = "AutoMatch_Popup_Info_AutoMatch_Info_Title",
                             .finished = "AutoMatch_Popup_Info_AutoQuit_LastStageClear",
                             .lost = "AutoMatch_Popup_Info_AutoQuit_Defeat",
                             .charactersFull = "AutoMatch_Popup_Info_AutoQuit_Lack_CharSlot",
                             .equipmentFull = "AutoMatch_Popup_Info_AutoQuit_Lack_EquipSlot",
                             .ticketsFull = "AutoMatch_Popup_Info_AutoQuit_Lack_AwayTicket"};

}  // namespace

const SeriesWords& seriesWords(bool climbs) { return climbs ? kClimb : kRepeat; }
const SeriesWords& seriesWords(eInGameRule rule) {
    return seriesWords(rule == eInGameRule::INGAME_CHALLENGE_UNDERGROUND);
}

// The maximum is itself played: a climb with a count of 12 and a maximum of 15 goes on, and at 15
// it is over.
bool hasMatchesLeft() { return GameManager::ins()->RepeatBattleCount < GameManager::ins()->maxRepeatBattleCount; }

// Names only the first lack found, in the order characters, equipment, tickets.
std::string_view lackOfRoom(const SeriesWords& words) {
    const zvUserData& owned = account().userData;
    if (owned.IsFullCharacterSlot()) return words.charactersFull;
    if (owned.IsFullEquipInventory()) return words.equipmentFull;
    if (owned.IsFullInvitationTicketInventory()) return words.ticketsFull;
    return {};
}

void endSeries() {
    GameManager::ins()->isRepeatBattle = false;
    const engine::Ref<ZVInGameManager> match = GameManager::ins()->inGameManager();
    // Without a match the GameManager's flag is all there is to clear.
    if (!match) return;
    // The match keeps a flag of its own, which is cleared before its display is updated.
    match->debugSwitch.isRepeatBattle = false;
    if (match->info.uiMgr) match->info.uiMgr->UpdateViewAutoBattle();
}

// Goods and sub items pile up, while characters and equipment stay single entries. Two wins with
// 500 gold, 3 shoes and a character each give 1000 gold, one entry of 6 shoes and two characters.
SeriesHaul seriesHaul(const std::vector<RewardDatabase>& bundles) {
    SeriesHaul haul;
    for (const RewardDatabase& bundle : bundles) {
        for (const RewardInfo& reward : rewardEntries(bundle)) {
            if (reward.type == ProductType::GOODS && GoodsId(reward.id) == GoodsId::GOLD)
                haul.gold += reward.count;
            else if (reward.type == ProductType::GOODS || reward.type == ProductType::SUB_ITEM)
                pileUp(haul.rewards, reward);
            else
                haul.rewards.push_back(reward);
        }
        // Tickets are added bundle by bundle, behind the other new entries of the same win.
        for (const AwayGameTicket& ticket : bundle.ticketList) haul.rewards.emplace_back(ticket);
    }
    return haul;
}

}  // namespace zorvane
