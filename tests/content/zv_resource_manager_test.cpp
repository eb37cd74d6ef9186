/*
 * Checks how the resource manager issues objects from templates, takes them back into pools and
 * lets them go at a scene change. The fixture serves templates from small JSON layouts in memory,
 * so no packaged files are needed. Whether a returned object is pooled or destroyed depends on its
 * ZVInGameCacheObject part, its use type and the call that issued or returned it. Handles become
 * empty when an object is returned, so the tests keep raw pointers to recognise an object that is
 * issued again.
 */
#include "game/content/zv_resource_manager.h"

#include <gtest/gtest.h>

#include "engine/assets/assets.h"
#include "engine/device/device.h"
#include "engine/motion/tween.h"
#include "engine/widgets/button.h"
#include "game/app/state/game_manager.h"

namespace zorvane {
namespace {

using namespace engine;
using Use = eResourceUseType;

// Holds references of both kinds: parts is a declared field filled from the layout, while found is
// collected at run time and is not among the FIELDS. Both have to survive the stay in the pool.
class Card : public Component {
    FIELDS(Card, Component, parts)
public:
    void started() override {
        found.push_back(object().find("picture"));
        onClick(found[0]->add<Button>(), bound(this, [this] { ++clicks; }));
    }
    std::vector<Ref<Object>> parts;
    std::vector<Ref<Object>> found;
    int clicks = 0;
};
COMPONENT(Card)

class ResourceManagerTest : public testing::Test {
protected:
    void SetUp() override {
        // Stands in for the asset lookup. An unknown name gives null, which Instantiate() passes
        // on as an empty handle.
        world.part<Templates>().source = [this](std::string_view name) -> AssetPtr {
            ++loads;
            const auto found = layouts.find(std::string(name));
            return found == layouts.end() ? nullptr : found->second;
        };
        // The card has the part that lets it be pooled, a place of its own and one child, so each
        // card counts as two objects. The note has none of these.
        add("card", R"({"at": [5, 6], "layer": "UI", "ZVInGameCacheObject": {"isUse": true},
                        "Card": {"parts": ["picture"]}, "children": [{"name": "picture"}]})");
        add("note", "{}");
        setStatus(eScene_Status::OutGame);
    }
    void add(std::string name, std::string layout) {
        auto asset = std::make_shared<Asset>();
        asset->name = asset->file = name;
        asset->bytes = std::move(layout);
        layouts[name] = asset;
    }
    static void setStatus(eScene_Status status) { GameManager::ins()->SetSceneStatus(status); }
    // The status comes first, so that DestroyOrCacheAll() decides for the scene being entered. The
    // step carries out the scene load.
    void changeScene(eScene_Status status) {
        setStatus(status);
        cache()->DestroyOrCacheAll();
        world.loadScene("next", [] {});
        world.step(0.01f);
    }
    static Ref<zvResourceManager> cache() { return zvResourceManager::ins(); }

    Device device;
    Assets packaged{"/nowhere"};
    World world;
    std::map<std::string, AssetPtr> layouts;
    int loads = 0;
};

TEST_F(ResourceManagerTest, ReturnedObjectsAreIssuedAgainInTheirOrder) {
    const Ref<Object> parent = world.make("list");
    std::vector<Object*> cards;
    std::vector<Ref<Object>> handles;
    for (int i = 0; i < 3; ++i) {
        handles.push_back(cache()->Instantiate("card", parent));
        cards.push_back(handles.back().get());
        // Starts a move that has had no frame yet, which is why the position below is still the
        // origin. Without the third argument of Instantiate() the card starts there and not at the
        // layout's 5, 6.
        moveTo(handles.back(), {100, 0, 0});
    }
    EXPECT_EQ(cards[0]->position(), Vec3());
    for (const Ref<Object>& card : handles) cache()->DestroyOrCache(card);
    EXPECT_FALSE(handles[0]);
    EXPECT_FALSE(cards[0]->activeInScene());
    // Returned cards hang under a pool object, which is itself a child of the manager's object.
    EXPECT_EQ(cards[0]->parent()->parent(), &cache()->object());

    // Gives the moves begun above a second in which they could act on pooled cards. Each card must
    // still come out at the layout's place, first returned, first issued.
    world.step(1);
    for (Object* card : cards) {
        const Ref<Object> again = cache()->Instantiate("card", parent, true);
        EXPECT_EQ(again, card);
        EXPECT_TRUE(again->activeInScene());
        EXPECT_EQ(again->parent(), parent);
        EXPECT_EQ(again->position(), Vec3(5, 6, 0));
    }
}

TEST_F(ResourceManagerTest, AnObjectComesBackWithItsPartsAndHandlers) {
    Ref<Card> card = cache()->Instantiate("card")->get<Card>();
    world.step(0.01f);
    card->found.push_back(cache()->Instantiate("note", &card->object()));
    // Bound to the card as it was issued before. Called after the card has been returned and
    // issued again, it must do nothing: clicks would be 100 instead of the single one from the
    // button.
    auto late = bound(card.get(), [card] { card->clicks = 100; });
    cache()->DestroyOrCache(&card->object());
    EXPECT_FALSE(card);

    card = cache()->Instantiate("card")->get<Card>();
    // The outside handle was emptied by the return, but those inside the card still lead to its
    // parts, including the note added after it started.
    for (const Ref<Object>& part : {card->parts[0], card->found[0], card->found[1]}) EXPECT_TRUE(part);
    Touch touch;
    const Ref<Button> button = card->found[0]->get<Button>();
    guarded(button.get(), [&] { button->clicked(touch); });
    late();
    EXPECT_EQ(card->clicks, 1);
}

TEST_F(ResourceManagerTest, WhatIsNotToBePooledIsDestroyed) {
    const auto gone = [&](const Ref<Object>& object, bool noCache = false) {
        // The count is compared right after the call without a step, so the object has to be gone
        // at once.
        const size_t before = world.objectCount();
        cache()->DestroyOrCache(object, noCache);
        return world.objectCount() < before;
    };
    EXPECT_TRUE(gone(cache()->Instantiate("note")));
    EXPECT_TRUE(gone(cache()->Instantiate("card"), true));
    EXPECT_TRUE(gone(cache()->Instantiate_NotCache("card")));
    EXPECT_FALSE(cache()->Instantiate("nothing"));
    EXPECT_FALSE(cache()->Instantiate(""));
}

TEST_F(ResourceManagerTest, APoolHoldsAHundredAndOne) {
    std::vector<Ref<Object>> cards;
    for (int i = 0; i < 102; ++i) cards.push_back(cache()->Instantiate("card"));
    Object* const last = cards.back().get();
    for (const Ref<Object>& card : cards) cache()->DestroyOrCache(card);
    // The 102nd card finds the pool full: it is not switched off itself and is hidden only through
    // its parent. ClearCacheAll() must reach it as well, since 102 cards with one child each make
    // 204 objects.
    EXPECT_TRUE(last->activeSelf());
    EXPECT_FALSE(last->activeInScene());
    const size_t before = world.objectCount();
    cache()->ClearCacheAll(Use::None);
    world.step(0.01f);
    EXPECT_EQ(world.objectCount(), before - 102 * 2);
}

TEST_F(ResourceManagerTest, ASceneChangeKeepsWhatTheNextSceneUses) {
    // A note has no ZVInGameCacheObject, so its use type alone brings it through the change. The
    // pointer serves only for comparison with the object issued later.
    Object* const window = cache()->Instantiate("note", {}, false, Use::OutGame_Common).get();
    const Ref<Object> thumbnail = cache()->Instantiate("card");
    changeScene(eScene_Status::OutGame);
    EXPECT_FALSE(thumbnail);
    EXPECT_EQ(cache()->Instantiate("note", {}, false, Use::OutGame_Common), window);

    // The same template under two use types goes with the one that is released; the next scene starts afresh.
    const Ref<Object> shared = cache()->Instantiate("note");
    changeScene(eScene_Status::OutGame);
    EXPECT_FALSE(shared);
    const Ref<Object> later = cache()->Instantiate("note", {}, false, Use::OutGame_Common);
    Object* const kept = later.get();
    changeScene(eScene_Status::OutGame);
    EXPECT_EQ(cache()->Instantiate("note", {}, false, Use::OutGame_Common), kept);
}

TEST_F(ResourceManagerTest, TemplatesGoWithTheirUseTypeAndTheirScene) {
    cache()->LoadPrefab("card", Use::None);
    cache()->LoadPrefab("note", Use::OutGame_Common);
    changeScene(eScene_Status::InGame);
    EXPECT_FALSE(cache()->GetLoadedPrefabCache("card"));
    EXPECT_TRUE(cache()->GetLoadedPrefabCache("note"));
    // Issuing a card still works after its template was released, but does not register the
    // template as loaded; only LoadPrefab() does that here.
    EXPECT_TRUE(cache()->Instantiate("card"));
    EXPECT_FALSE(cache()->GetLoadedPrefabCache("card"));

    add("ball", "{}");
    // Common does not mean kept for good: loaded during InGame, the template goes when OutGame
    // begins.
    cache()->LoadPrefab("ball", Use::Common);
    EXPECT_TRUE(cache()->GetLoadedPrefabCache("ball"));
    changeScene(eScene_Status::OutGame);
    EXPECT_FALSE(cache()->GetLoadedPrefabCache("ball"));
}

}  // namespace
}  // namespace zorvane
