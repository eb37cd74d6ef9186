/*
 * Turns typed text and button presses into GM command requests and applies the replies to the
 * local account. A typed command goes out as it is, while the bulk buttons first build a list of
 * command strings from game tables or fixed lists and hand it to a coroutine that sends them at
 * intervals. Both routes meet in RequestGMCommand, which copies the reply into userData before it
 * asks for the post list and refreshes the goods.
 */
#include "game/devtools/debug/cheat_manager.h"

#include "engine/base/format.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/net/protocol/command_operations.h"
#include "game/net/requests/post_requests.h"
#include "game/net/requests/request.h"
#include "game/tables/character_records.h"
#include "game/tables/item_records.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/window_manager/window_manager.h"

namespace zorvane {

using namespace engine;

COMPONENT(CheatManager)

namespace {

constexpr int kLegendRarity = 4;
constexpr float kSeriesPause = 0.1f;
constexpr std::pair<GoodsId, int> kGoods[] = {
    {GoodsId::GOLD, 999999999}, {GoodsId::FREE_BLUE_GEM, 99999}, {GoodsId::SHOES, 9999}, {GoodsId::SKILL_POINT, 9999}};
constexpr std::pair<int, int> kSubItems[] = {{1, 999},    {2, 9999},   {1101, 9999}, {1102, 9999},
                                             {1031, 999}, {1032, 999}, {1033, 999}};

void sendCommand(std::string command) {
    ReqGMCommand request;
    request.command = std::move(command);
    CheatManager::RequestGMCommand(request);
}

// Takes the list by value so that the coroutine owns it across its suspensions; a reference to the
// caller's list would dangle. The pause spaces the sends but doesn't wait for replies.
Routine CoSendSeries(std::vector<std::string> commands) {
    co_await nextFrame();
    for (const std::string& command : commands) {
        sendCommand(command);
        co_await seconds(kSeriesPause);
    }
}

// Builds one command for each row at or above the rarity threshold, so higher rarities count too.
// With the character pattern, a row with Id 1203 becomes "character 1203 max".
template <TABLEDATA table>
std::vector<std::string> forEachLegend(std::string_view pattern, const FormatValue& amount) {
    std::vector<std::string> commands;
    for (const auto& row : tables().GetTableData<table>())
        if (static_cast<int>(row->Rarity) >= kLegendRarity) commands.push_back(formatList(pattern, {row->Id, amount}));
    return commands;
}

}  // namespace

void CheatManager::Init() {
    PopupBase::Init();
    Command_ID->setPlaceholder("ID입력");
    onClick(btn_Run, this, &CheatManager::CheatKeyRun);
    onClick(btn_Character, this, &CheatManager::GetAllLegendCharacter);
    onClick(btn_Goods, this, &CheatManager::GetAllGoods);
    onClick(btn_Equipment, this, &CheatManager::GetAllLegendEquipment);
}

void CheatManager::update() {
    if (touches().keyDown("Return") || touches().keyDown("Keypad Enter")) CheatKeyRun();
}

void CheatManager::CheatKeyRun() { sendCommand(Command_ID->value()); }

void CheatManager::RequestGMCommand(const ReqGMCommand& request) {
    send<Protocol::GMCommand>(request, [](int, ResGmCommnad* reply) {
        // Without a reply the account stays untouched and the post list isn't requested.
        if (!reply) return;
        TeamInfoData& header = account().userData.teamInfoData;
        // Experience and level are taken together or not at all: a reply whose experience is zero
        // keeps the current level as well.
        if (reply->userAccountExp->exp > 0) {
            header.Exp = toInt(static_cast<double>(reply->userAccountExp->exp));
            header.Level = reply->userAccountExp->level;
        }
        for (const UserGoods& goods : reply->rewardDatabase.goodsList)
            header.SetGoodsData(GoodsId(goods.goodsId), goods.goodsCount);
        account().userData.SetResDataItemAndCharacter(reply->rewardDatabase);
        // The goods display is refreshed from the callback, once the post list request has
        // completed.
        testPhotonServer::RequestPostList([](int, int) { windows().UpdateGoods(); });
    });
}

Routine CheatManager::CrtGetCharacter() {
    return CoSendSeries(forEachLegend<TABLEDATA::JCharacter>("character {0} {1}", "max"));
}

Routine CheatManager::CrtGetEquipment() {
    return CoSendSeries(forEachLegend<TABLEDATA::JItem_Equip>("equipexp {0} {1}", 999999));
}

// Joins two command forms into one series, such as "goods" with an id and count, then "post 3 1101
// 9999". The eleven entries take roughly 1.1 seconds to send.
Routine CheatManager::CrtGetGoods() {
    std::vector<std::string> commands;
    for (const auto& [goods, count] : kGoods)
        commands.push_back(format("goods {0} {1}", static_cast<int>(goods), count));
    for (const auto& [item, count] : kSubItems) commands.push_back(format("post 3 {0} {1}", item, count));
    return CoSendSeries(std::move(commands));
}

}  // namespace zorvane
