#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/app/app.h"

namespace engine {

// Plays the game like a person, one frame after another: for tests and for scripts. Objects are named by the names
// on the way to them, from any start and with gaps allowed: "Popup_Message/Confirm".
class Driver {
public:
    explicit Driver(App& app) : m_app(app) {}

    void frames(int count);
    void seconds(float time);
    // Until the test holds; false when it does not within `most` seconds.
    bool waitFor(const std::function<bool()>& test, float most = 10);

    Ref<Object> find(std::string_view path) const;
    bool shown(std::string_view path) const { return bool(find(path)); }
    // The text of an object's label, or of the first one below it.
    std::string textOf(std::string_view path) const;

    // False when there is no such object in sight.
    bool touch(std::string_view path);
    bool drag(std::string_view path, Vec2 by, float time = 0.2f);  // UI units, y up
    bool hold(std::string_view path, float time);
    void key(std::string name);
    void type(std::string text);

private:
    bool place(std::string_view path, Vec2& pixel) const;

    App& m_app;
};

}  // namespace engine
