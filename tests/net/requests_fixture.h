#pragma once

#include "engine/base/json.h"
#include "engine/base/text.h"
#include "game/account/account_steps.h"
#include "game/account/models/user_character_info.h"
#include "game/account/models/user_equipment_info_data.h"
#include "game/net/protocol/game_common.h"
#include "game/net/protocol/operations.h"
#include "game/tables/zv_table_json_data.h"
#include "tests/net/network_fixture.h"

namespace zorvane {

// Tries requests against three answers each: an error, a success without a body, and a success with one. Every try
// begins with the same small account. JSON is written with ' for ".
class RequestsTest : public NetworkTest {
protected:
    struct Case {
        std::function<void()> call;
        std::string sent;  // protocol id and keys, without the token
        std::string reply;
        // What the callback heard each time, as "error | no body | reply". "-": it was not called. "!": the player was
        // told of the error. Records read as "*" or "none", bundles as their first count of goods.
        std::string heard;
        std::function<bool()> holds = {};  // after the reply, and not after the error
    };

    static constexpr int kJersey = 11101, kCharacter = 1010311;
    // Raises the 100 gold of the account.
    static inline const std::string bundle = "'rewardDatabase':{'goodsList':[{'goodsId':1,'goodsCount':150}]}";
    static inline const std::string price = "{'goodsId':1,'goodsCount':40}";

    void SetUp() override {
        for (const TABLEDATA table : {TABLEDATA::JGlobalData, TABLEDATA::JCharacter, TABLEDATA::JItem_Equip,
                                      TABLEDATA::JItem_Sub, TABLEDATA::JCombineItem, TABLEDATA::JEquipNodeMap})
            tables().LoadTable(table, false);
        m_formerSink = engine::setLogSink([this](engine::LogLevel, std::string_view line) {
            if (line.starts_with("CommonResultMsgPopup")) m_wasTold = true;
        });
        connect();
    }
    void TearDown() override {
        engine::setLogSink(m_formerSink);
        tables().Init();
    }

    void check(const std::vector<Case>& cases) {
        for (const Case& c : cases) {
            SCOPED_TRACE(c.sent);
            std::string heard = attempt(c.call, ResponseResult::NOT_ENOUGH_GOODS, c.reply);
            EXPECT_FALSE(c.holds && c.holds());
            heard += " | " + attempt(c.call, ResponseResult::OK, "");
            heard += " | " + attempt(c.call, ResponseResult::OK, c.reply);
            EXPECT_EQ(heard, c.heard);
            EXPECT_TRUE(!c.holds || c.holds());
            EXPECT_EQ(keysSent(), c.sent);
        }
    }
    std::string attempt(const std::function<void()>& call, ResponseResult result, const std::string& keys) {
        const std::string body = keys.empty() ? "" : "{" + engine::replaceAll(keys, "'", "\"") + "}";
        answer = [=](Protocol protocol, const std::string&) { return responseOf(protocol, result, body); };
        fillAccount();
        sent.clear();
        m_heard.clear();
        m_wasTold = false;
        call();
        frames(5);
        return (m_wasTold ? "!" : "") + (m_heard.empty() ? "-" : engine::join(m_heard, ", and again "));
    }
    static void setTable(TABLEDATA table, const std::string& rows) {
        tables().SetTableJsonData(table, "{\"array\":[" + engine::replaceAll(rows, "'", "\"") + "]}");
    }

    static int gold() { return steps::header().GetGoodsCount(GoodsId::GOLD); }
    static int stack(int itemId) {
        const UserItemPtr held = steps::owned().GetUserItem(itemId);
        return held ? held->Count : -1;
    }
    static bool rewarded() { return gold() == 150; }
    static bool paid() { return gold() == 40; }
    static bool isRule(eInGameRule rule) { return steps::game().currentInGameRule == rule; }

    // Stands in for any callback.
    struct Listener {
        RequestsTest* test;
        void operator()(const auto&... values) const {
            test->m_heard.push_back(sizeof...(values) == 0 ? "called" : engine::join({show(values)...}, " "));
        }
    } hear{this};

    // The account: characters 1 (the main one) and 2, items 11 (worn by 1) and 12, ten each of sub items 201 and 221.
    UserCharacterPtr character;  // 2
    UserEquipmentPtr item;       // 11
    UserItemPtr pieces;          // 221

private:
    void fillAccount() {
        using namespace steps;
        game().mUserInfo = std::make_shared<GameManager::UserInfo>();
        game().currentInGameRule = eInGameRule::NONE;
        convertGoods({{1, 100}, {11, 20}, {31, 1}});
        setSubItems({{201, 10}, {221, 10}});
        replaceEquipment({{.sn = 11, .itemId = kJersey, .level = 1, .equipCharacterSn = 1},
                          {.sn = 12, .itemId = kJersey, .level = 1}});
        replaceCharacter(UserCharacter{.sn = 1, .characterId = kCharacter, .level = 1, .armorSn = 11, .isMain = true});
        character =
            replaceCharacter(UserCharacter{.sn = 2, .characterId = kCharacter, .level = 1, .offenceSkillLevel = 5});
        item = owned().GetUserEquipmentItem(11);
        pieces = owned().GetUserItem(221);
    }
    std::string keysSent() const {
        std::string line = sent.empty() ? "" : sent.front();
        for (const char* noise : {"\"userToken\":null,", "\"userToken\":null", "\"", " {}"})
            line = engine::replaceAll(line, noise, "");
        return line;
    }

    template <class T>
    static std::string show(const T& value) {
        if constexpr (std::is_same_v<T, bool>)
            return value ? "true" : "false";
        else if constexpr (std::is_integral_v<T> || std::is_enum_v<T>)
            return std::to_string(static_cast<int>(value));
        else if constexpr (std::is_same_v<T, std::string>)
            return value.empty() ? "''" : value.starts_with("{") ? "body" : value;
        else if constexpr (std::is_same_v<T, const RewardDatabase*>)
            return !value ? "none" : value->goodsList.empty() ? "*" : show(value->goodsList[0].goodsCount);
        else if constexpr (requires { value.size(); })
            return "[" + show(value.size()) + "]";
        else
            return value ? "*" : "none";
    }

    std::vector<std::string> m_heard;
    bool m_wasTold = false;
    engine::LogSink m_formerSink;
};

}  // namespace zorvane
