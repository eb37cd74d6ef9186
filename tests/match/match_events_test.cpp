/*
 * Checks how named events travel from a sender to the receivers registered for the same code and
 * owner. Callbacks append to one string, which the fixture's send empties before a delivery and
 * returns after it, so a result such as "bcd" is the order in which they ran. The world is
 * declared first because the owner is made from it.
 */
#include <gtest/gtest.h>

#include "game/match/lifecycle/hang_event_manager.h"

namespace {

using namespace engine;
using namespace zorvane;

struct Listener : Component {
    void OnNamed(const std::string& code) { named += code; }
    std::string named;
    FIELDS(Listener, Component)
    HANDLERS(OnNamed)
};

class MatchEventsTest : public testing::Test {
protected:
    auto says(std::string name) {
        return [this, name](const HangEventSendStruct&) { told += name; };
    }
    std::string send(const std::string& code) {
        told.clear();
        HangEventManager::Send(code, owner.get());
        return told;
    }

    World world;
    Ref<Listener> owner = world.make("owner")->add<Listener>();
    Ref<HangEventManager> bus = HangEventManager::ins();
    std::string told;
};

TEST_F(MatchEventsTest, ReachTheirReceiversInOrderWithTheParameter) {
    int damage = 0;
    const auto first =
        HangEventManager::Receive("OnApplyCharDamage", owner.get(), [&](const HangEventSendStruct& event) {
            damage = std::any_cast<int>(event.paramsInfo);
            EXPECT_EQ(event.senderObject.get(), &owner->object());
        });
    // Receive has already registered this receiver, as the bare calls below show, so the bus is
    // handed the same one again.
    bus->AddHangEvent(first);
    HangEventManager::Receive("OnApplyCharDamage", owner.get(), says("second"));
    HangEventManager::Receive("OnGameCreate", owner.get(), says("other"));
    HangEventManager::Send("OnApplyCharDamage", owner.get(), 12);
    EXPECT_EQ(damage, 12);
    EXPECT_EQ(told, "second");
    EXPECT_EQ(send("Nobody"), "");
    EXPECT_FALSE(bus->HasReceivers("Nobody"));
}

TEST_F(MatchEventsTest, ReceiversMayComeAndGoDuringADelivery) {
    HangEventReceivePtr leaves;
    // The first delivery adds a, then the receiver removes itself, registers d and sends again.
    // The inner delivery gives bcd; the outer one then goes on and reaches the new d too, which
    // makes a + bcd + bcd. The receiver that throws stops neither. The inner call avoids the
    // helper send, which would empty the string.
    leaves = HangEventManager::Receive("code", owner.get(), [&](const HangEventSendStruct&) {
        told += "a";
        bus->SubHangEvent(leaves);
        HangEventManager::Receive("code", owner.get(), says("d"));
        HangEventManager::Send("code", owner.get());
    });
    HangEventManager::Receive("code", owner.get(), says("b"));
    HangEventManager::Receive("code", owner.get(),
                              [](const HangEventSendStruct&) { throw std::runtime_error("expected"); });
    HangEventManager::Receive("code", owner.get(), says("c"));
    EXPECT_EQ(send("code"), "abcdbcd");
    EXPECT_EQ(send("code"), "bcd");
}

TEST_F(MatchEventsTest, ReceiversEndWithTheirOwnerAndTheBusWithItsScene) {
    HangEventManager::Receive("code", owner.get(), says("a"));
    owner->object().destroyNow();
    // A dead owner's receiver still counts until the next delivery of its code drops it.
    EXPECT_TRUE(bus->HasReceivers("code"));
    EXPECT_EQ(send("code"), "");
    EXPECT_FALSE(bus->HasReceivers("code"));
    world.loadScene("next", [] {});
    world.step(0.01f);
    EXPECT_FALSE(bus);
    EXPECT_TRUE(HangEventManager::ins());
}

TEST_F(MatchEventsTest, ReachMethodsByName) {
    const Ref<Object> object(&owner->object());
    bus->AddHangEvent(std::make_shared<HangEventReceiveStruct>("code", object, "OnNamed"));
    // A name the object has no method for must not disturb the delivery to OnNamed.
    bus->AddHangEvent(std::make_shared<HangEventReceiveStruct>("code", object, "OnMissing"));
    send("code");
    EXPECT_EQ(owner->named, "code");
}

}  // namespace
