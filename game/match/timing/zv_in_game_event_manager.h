#pragma once

#include "game/app/common/singletons.h"

namespace zorvane {

// Whom a wait serves. It ends with an object or a component. Anything else that a shared pointer holds is kept alive
// until the wait is over. Its actions may use `this` either way.
class WaitOwner {
public:
    WaitOwner() = default;
    WaitOwner(const engine::Entity* owner) : m_entity(owner), m_ends(owner != nullptr) {}
    template <class T>
    WaitOwner(const engine::Ref<T>& owner) : WaitOwner(owner.get()) {}
    template <class T>
    WaitOwner(const std::shared_ptr<T>& owner) : m_kept(owner) {}

    bool gone() const { return m_ends && !m_entity; }
    const engine::Entity* entity() const { return m_entity.entity(); }
    std::shared_ptr<const void> keep() const { return m_kept.lock(); }

private:
    engine::AnyRef m_entity;
    std::weak_ptr<const void> m_kept;  // weak, because what it points at often holds the wait in turn
    bool m_ends = false;
};

// Something that will happen. In each frame of the scene's loop its update runs, then its check tells whether it has
// happened; it then fires and leaves the loop. Without a check it happens in its first frame.
class ZVInGameEventBase : public std::enable_shared_from_this<ZVInGameEventBase> {
public:
    ZVInGameEventBase() = default;
    ZVInGameEventBase(const ZVInGameEventBase&) = delete;
    ZVInGameEventBase& operator=(const ZVInGameEventBase&) = delete;
    virtual ~ZVInGameEventBase() = default;

    virtual void Pause();
    virtual void Resume();
    // Nested: runs again once each pause has been taken back. A plain `Resume` ends them all.
    virtual void DoPauseCount(bool pause);
    virtual void Remove();

    void SetOwner(WaitOwner owner) { m_owner = std::move(owner); }

    std::string name;
    int id = 0;
    std::string EventType;
    engine::Ref<engine::Object> sender;
    std::string callerName;
    bool isShowDebug = false;
    engine::Action<> onPauseListener;
    engine::Action<> onResumeListener;
    engine::Action<> onRemoveListener;
    std::function<bool(ZVInGameEventBase&)> onCheckListener;
    engine::Action<> onEventListener;
    int pauseCallCount = 0;
    // What every pass reads lies side by side, down to a timer's own fields.
    bool isPause = false;
    engine::Action<> onUpdateListener;
    engine::Action<> onLateUpdateListener;

protected:
    virtual bool Check(const engine::Time& /*now*/) { return !onCheckListener || onCheckListener(*this); }
    // A listener that fails is logged and stops nothing.
    void Fire(const engine::Action<>& listener) const {
        if (listener) engine::guarded(m_owner.entity(), listener);
    }
    uint32_t turn() const { return m_turn; }
    // Leaves the loop before its next callback, unless it has been registered anew since `turn`.
    void LeaveAtOnce(uint32_t turn);

private:
    friend class ZVInGameEventManager;

    void Leave();

    WaitOwner m_owner;
    uint32_t m_turn = 0;     // its registration with the loop; 0 is none
    bool m_leaving = false;  // with the next pass
};

// The scene's loop over everything that waits: timers and watches. Whatever is registered first runs in a later pass,
// in the order it came; callbacks may add, remove and pause any event, their own included.
class ZVInGameEventManager : public MonoSingletonForOneScene<ZVInGameEventManager> {
    FIELDS(ZVInGameEventManager, MonoSingletonForOneScene<ZVInGameEventManager>)
public:
    // An event that is registered already starts over at the end of the order.
    void AddEvent(const std::shared_ptr<ZVInGameEventBase>& event);
    // The event still gets the rest of a pass that is under way.
    void SubEvent(const std::shared_ptr<ZVInGameEventBase>& event);
    void Pause(bool pause) { isPause = pause; }
    void PauseCount(bool pause);
    // Removes every event through its own `Remove`.
    void Remove();
    // Forgets every event and pause without a word to anybody.
    void Clear();
    size_t EventCount() const { return eventInfoList.size() + addEventInfoList.size(); }

    void update() override;
    void lateUpdate() override;
    void destroyed() override { Remove(); }

private:
    struct Registration {
        std::shared_ptr<ZVInGameEventBase> event;
        std::shared_ptr<const void> kept;
        uint32_t turn;

        bool holds() const { return event && event->m_turn == turn; }
    };

    void TakeChanges();
    void Run(const Registration& registration, const engine::Time& now);
    void Forget();

    std::vector<Registration> eventInfoList;  // changes only between passes
    std::vector<Registration> addEventInfoList;
    uint32_t m_turns = 0;
    int pauseCount = 0;
    bool isPause = false;
};

}  // namespace zorvane
