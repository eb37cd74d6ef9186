#pragma once

#include <memory>

namespace zorvane {

// A stay on a screen that is kept when the player leaves it. What was asked during one stay is not answered in the
// next.
class Visit {
public:
    void end() { m_stay = std::make_shared<char>(); }

    // Silent once this stay has ended, or the screen is gone.
    template <class Function>
    auto during(Function function) const {
        return [stay = std::weak_ptr(m_stay), function = std::move(function)](auto&&... arguments) {
            if (!stay.expired()) function(std::forward<decltype(arguments)>(arguments)...);
        };
    }

private:
    std::shared_ptr<char> m_stay = std::make_shared<char>();
};

}  // namespace zorvane
