#include "game/net/protocol/account_records.h"
#include "game/net/protocol/away_records.h"
#include "game/net/protocol/character_records.h"
#include "game/net/protocol/club_battle_records.h"
#include "game/net/protocol/club_records.h"
#include "game/net/protocol/command_records.h"
#include "game/net/protocol/enums.h"
#include "game/net/protocol/equipment_records.h"
#include "game/net/protocol/friend_records.h"
#include "game/net/protocol/league_records.h"
#include "game/net/protocol/mission_records.h"
#include "game/net/protocol/preset_records.h"
#include "game/net/protocol/raid_records.h"
#include "game/net/protocol/shop_records.h"
#include "game/net/protocol/stage_records.h"
#include "game/net/protocol/vocabulary.h"

#include <gtest/gtest.h>

using namespace zorvane;

TEST(Protocol, namesAndNumbersBelongTogether) {
    EXPECT_EQ(engine::enumName(Protocol::ChracterLock), "ChracterLock");
    EXPECT_EQ(engine::enumName(ResponseResult{2400}), "MAINLEAGUE_NOT_OPEN");
    EXPECT_EQ(engine::enumList<Protocol>().members.size(), 277u);
    EXPECT_EQ(engine::enumList<ResponseResult>().members.size(), 262u);
}
