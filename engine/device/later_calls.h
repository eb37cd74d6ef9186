#pragma once

#include <functional>
#include <utility>
#include <vector>

namespace engine {

// Answers that must not come inside the call that asked for them: they wait for the next frame, in order.
class LaterCalls {
public:
    void add(std::function<void()> call) { m_calls.push_back(std::move(call)); }
    // Calls added meanwhile wait for the frame after.
    void run();

private:
    std::vector<std::function<void()>> m_calls;
};

}  // namespace engine
