#pragma once

#include <deque>
#include <functional>
#include <memory>

#include "engine/objects/guard.h"

namespace engine {

// What a connection has to tell, in its order, until the owner's per-frame call hands it out.
class ReportQueue {
public:
    using Report = std::function<void()>;
    void add(Report report) { m_waiting.push_back(std::move(report)); }
    void clear() { m_waiting.clear(); }
    size_t size() const { return m_waiting.size(); }

    // Runs what waits now; what a report adds waits for the next call. Ends when nobody but this call holds the
    // owner any longer.
    void run(const std::shared_ptr<const void>& owner) {
        for (size_t left = m_waiting.size(); left > 0 && !m_waiting.empty() && owner.use_count() > 1; --left) {
            const Report report = std::move(m_waiting.front());
            m_waiting.pop_front();
            guarded(nullptr, report);
        }
    }

private:
    std::deque<Report> m_waiting;
};

}  // namespace engine
