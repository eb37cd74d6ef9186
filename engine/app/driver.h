#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "engine/app/app.h"

namespace engine {

// Plays the game like a person, one frame after another: for tests and for scripts. Objects are named by the names
// on the way to them, from any start and with gaps allowed: "Popup_Message/Confirm". A part in double quotes names a
// label by its text.
class Driver {
public:
    static constexpr float kFrame = 1 / 60.f;

    explicit Driver(App& app) : m_app(app) {}

    void frames(int count);
    void seconds(float time);
    // The same time in few, long frames, as on a slow device.
    void hurry(float time);
    // Until the test holds; false when it does not within `most` seconds.
    bool waitFor(const std::function<bool()>& test, float most = 10);

    // The active ones, in tree order.
    std::vector<Ref<Object>> findAll(std::string_view path) const;
    Ref<Object> find(std::string_view path) const;
    bool shown(std::string_view path) const { return bool(find(path)); }
    // The text of an object's label, or of the first one below it.
    std::string textOf(std::string_view path) const;

    // Where a finger aims at an object; none when no camera shows it.
    static std::optional<Vec2> placeOf(const Object& object);
    // Why a finger does not reach an object; empty when it does.
    static std::string obstacle(const Object& object);
    // The first object of that name that a finger reaches, or else the first one.
    Ref<Object> aim(std::string_view path) const;

    // At the object's place, whatever lies over it. False when there is no such object in sight.
    bool touch(std::string_view path);
    bool drag(std::string_view path, Vec2 by, float time = 0.2f);  // UI units, y up
    bool hold(std::string_view path, float time);
    void holdAt(Vec2 pixel, float time);
    void dragBetween(Vec2 fromPixel, Vec2 toPixel, float time);
    void key(std::string name);
    void type(std::string text);

private:
    std::optional<Vec2> placeOf(std::string_view path) const;

    App& m_app;
};

}  // namespace engine
