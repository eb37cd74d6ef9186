#pragma once

#include <atomic>
#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <thread>

namespace engine {

// Carries out jobs in the background, in the order in which they come. What has not begun at its end is dropped.
class Worker {
public:
    ~Worker();

    // The job may not throw.
    void add(std::function<void()> job);
    bool isIdle() const { return m_left == 0; }

private:
    void work();

    std::mutex m_mutex;
    std::condition_variable m_changed;
    std::deque<std::function<void()>> m_jobs;
    std::atomic<int> m_left = 0;
    bool m_ending = false;
    std::thread m_thread;  // begins with the first job
};

}  // namespace engine
