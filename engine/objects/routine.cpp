/*
 * Runs coroutines as step-by-step tasks. A `co_await` on a wait suspends the innermost coroutine
 * and links its promise into the world's list for that phase; the world later asks `due` and, on
 * yes, calls `resume` on that same promise. The owner and the running and stopped flags are read
 * from the outermost promise, which inner ones reach through `m_root`. Coroutine frames come from
 * free lists by size, so a frame that ends leaves its memory for the next.
 */
#include "engine/objects/routine.h"

#include "engine/objects/world.h"

namespace engine {

namespace {

// Sums of frame times fall short of a whole number by a hair; a wait must not cost a frame for it.
constexpr double kSlack = 1e-4;

// Free memory by size, in steps of 64 bytes. With the sanitizer all of it comes from the heap, which is watched.
struct Block {
    Block* next;
};
// Sizes round up: 100 bytes give step 2, a block of 128. The largest step kept is 31, or 1984
// bytes; larger frames go to the heap.
constexpr size_t kStep = 64, kSizes = 32;
Block* freeBlocks[kSizes];
constexpr bool kReuse = !__has_feature(address_sanitizer);

}  // namespace

Wait seconds(float scaled) { return {.scaledUntil = gameTime() + scaled - kSlack}; }
Wait realSeconds(float real) { return {.realUntil = realTime() + real - kSlack}; }
Wait fixedStep() { return {.phase = Phase::FixedStep}; }
Wait endOfFrame() { return {.phase = Phase::EndOfFrame}; }
Wait until(std::function<bool()> test) { return {.test = std::move(test)}; }
Wait ended(RoutineHandle routine) {
    return until([routine] { return !routine.running(); });
}

void* RoutinePromise::operator new(size_t size) {
    const size_t step = (size + kStep - 1) / kStep;
    if (!kReuse || step >= kSizes) return ::operator new(size);
    if (Block* block = freeBlocks[step]) {
        freeBlocks[step] = block->next;
        return block;
    }
    // The whole step is allocated, not just `size`, because the block may later serve a larger
    // frame of the same step.
    return ::operator new(step* kStep);
}

void RoutinePromise::operator delete(void* memory, size_t size) {
    const size_t step = (size + kStep - 1) / kStep;
    if (!kReuse || step >= kSizes) return ::operator delete(memory);
    freeBlocks[step] = new (memory) Block{freeBlocks[step]};
}

Routine RoutinePromise::get_return_object() { return Routine(handle()); }

std::coroutine_handle<> RoutinePromise::Finish::await_suspend(std::coroutine_handle<RoutinePromise> self) noexcept {
    if (const auto outer = self.promise().m_outer) return outer;
    return std::noop_coroutine();
}

void RoutinePromise::waitFor(const Wait& wait) {
    World& world = World::current();
    m_wait = &wait;
    // The stamp lets `World::resumeRoutines` tell a wait begun during its pass from one that was
    // there before.
    m_pass = world.m_pass;
    m_waiting.insertBefore(world.m_waiting[static_cast<int>(wait.phase)]);
}

bool RoutinePromise::due(const Time& time) {
    // A time that was not set is 0 and so has passed already. `seconds(2)` asked at 5 is due from
    // 6.9999.
    if (!m_wait->test) return time.now >= m_wait->scaledUntil && time.realNow >= m_wait->realUntil;
    // The test lives in the routine, which it may stop.
    RoutinePromise& root = *m_root;
    bool met = false;
    root.m_running = true;
    if (!guarded(root.m_owner, [&] { met = m_wait->test(); })) root.m_stopped = true;
    root.m_running = false;
    // A stopped routine is destroyed here and reported as not due, so the caller doesn't resume a
    // freed frame.
    if (!root.m_stopped) return met;
    root.handle().destroy();
    return false;
}

void RoutinePromise::resume(RoutinePromise& leaf) {
    RoutinePromise& root = *leaf.m_root;
    EngineCall call(root.m_owner);
    root.m_running = true;
    // Unlinked first, since the coroutine may link itself again at its next wait. After the call
    // only `root` is used: an inner routine that ended may be gone with its promise.
    leaf.m_waiting.unlink();
    leaf.handle().resume();
    root.m_running = false;
    if (!root.handle().done() && !root.m_stopped) return;
    if (root.m_fault) guarded(root.m_owner, [&] { std::rethrow_exception(root.m_fault); });
    root.handle().destroy();
}

bool RoutineHandle::running() const {
    const auto* routine = static_cast<RoutinePromise*>(m_routine.entity());
    return routine && !routine->m_stopped;
}

void RoutineHandle::stop() {
    auto* routine = static_cast<RoutinePromise*>(m_routine.entity());
    if (!routine) return;
    routine->m_stopped = true;
    if (!routine->m_running) routine->handle().destroy();
}

void RoutineList::add(RoutinePromise& routine) { routine.m_ofOwner.insertBefore(m_head); }

void RoutineList::stopAll() {
    while (m_head.linked()) {
        auto& place = static_cast<RoutinePromise::Place&>(*m_head.next);
        // A routine that is running is only marked by `stop`, so without this unlink the loop
        // would meet it forever.
        place.unlink();
        RoutineHandle(&place.routine).stop();
    }
}

}  // namespace engine
