#pragma once

#include <gtest/gtest.h>

#include "engine/device/device.h"
#include "engine/objects/world.h"
#include "game/app/state/user_info.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

// An empty account on a device whose clock stands at noon of 10 May 2024, which is also the server's time.
class AreaTest : public testing::Test {
protected:
    AreaTest() {
        device.clock.hold(noon);
        tables().SetSource([](std::string_view, bool) { return TableText(); });
        former = engine::setLogSink([this](engine::LogLevel, std::string_view line) { log.emplace_back(line); });
    }
    ~AreaTest() override {
        engine::setLogSink(former);
        tables().SetSource(readTableFile);
        tables().Init();
    }
    static void setTable(TABLEDATA table, const std::string& rows) {
        tables().SetTableJsonData(table, R"({"array":[)" + rows + "]}");
    }

    static constexpr engine::Ticks noon{638'509'392'000'000'000};
    engine::Device device{{.timeZone = "+00:00"}};
    engine::World world;
    engine::LogSink former;
    std::vector<std::string> log;
};

}  // namespace zorvane
