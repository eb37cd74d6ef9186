/*
 * Runs queued functions one at a time on a thread of its own, which sleeps on the condition
 * variable until there is a job or the end has come. The mutex guards the queue and the ending
 * flag.
 */
#include "engine/base/worker.h"

#include <utility>

namespace engine {

Worker::~Worker() {
    {
        std::lock_guard lock(m_mutex);
        m_ending = true;
    }
    m_changed.notify_one();
    if (m_thread.joinable()) m_thread.join();
}

void Worker::add(std::function<void()> job) {
    // Goes up before the job is queued and down after it has run, so isIdle stays false during the
    // job too.
    ++m_left;
    {
        std::lock_guard lock(m_mutex);
        m_jobs.push_back(std::move(job));
    }
    if (!m_thread.joinable()) m_thread = std::thread([this] { work(); });
    m_changed.notify_one();
}

void Worker::work() {
    std::unique_lock lock(m_mutex);
    while (true) {
        m_changed.wait(lock, [&] { return m_ending || !m_jobs.empty(); });
        if (m_ending) return;
        std::function<void()> job = std::move(m_jobs.front());
        m_jobs.pop_front();
        // Jobs run without the lock, so that add need not wait for them.
        lock.unlock();
        job();
        job = {};  // what it holds goes before the next one is waited for
        --m_left;
        lock.lock();
    }
}

}  // namespace engine
