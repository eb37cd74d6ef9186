#pragma once

#include <memory>

#include "engine/objects/world.h"

namespace zorvane {

// Managers that exist once. The bases differ in where the instance comes from, whether it outlives its scene, and
// what happens to a second object of the class. An accessor never answers none: it makes the instance when there is
// no loaded one, except while a scene is being torn down, when it throws.

namespace detail {

template <class T>
engine::Ref<T> findOrMake(const std::string& objectName, bool init) {
    if (const engine::Ref<T> found = engine::world().first<T>()) return found;
    if (engine::world().leavingScene())
        throw std::logic_error(std::string(engine::typeName<T>()) + " is asked for while the scene ends");
    const engine::Ref<T> made = engine::world().make(objectName)->template add<T>();
    if (init) made->Init();
    return made;
}

}  // namespace detail

// Every object of the class outlives its scene; a newcomer beside the registered one is destroyed when it is enabled.
template <class T>
class zvSingleTon : public engine::Component {
public:
    static engine::Ref<T> Instance() {
        if (!s_instance) s_instance = detail::findOrMake<T>("_" + std::string(engine::typeName<T>()), true);
        return s_instance;
    }
    // Without making one.
    static engine::Ref<T> existing() { return s_instance ? s_instance : engine::world().first<T>(); }

    virtual void Init() {}
    void created() override { object().keepOverScenes(); }
    void enabled() override { isCheckInstance(); }

protected:
    bool isCheckInstance() {
        if (!s_instance) return false;
        for (const engine::Ref<T>& other : engine::world().all<T>()) {
            if (other == s_instance) continue;
            other->object().destroyNow();
            return true;
        }
        return false;
    }

private:
    inline static engine::Ref<T> s_instance;
    FIELDS(zvSingleTon, engine::Component)
};

// The registered instance outlives its scene; a second object is left alone and goes with its scene.
template <class T>
class MonoSingleton : public engine::Component {
public:
    static engine::Ref<T> ins() {
        if (!mInstance) mInstance = detail::findOrMake<T>("Singleton of " + std::string(engine::typeName<T>()), true);
        return mInstance;
    }
    static engine::Ref<T> existing() { return mInstance ? mInstance : engine::world().first<T>(); }

    virtual void Init() {}
    void created() override {
        if (mInstance) return;
        mInstance = static_cast<T*>(this);
        object().keepOverScenes();
    }

protected:
    MonoSingleton() = default;

private:
    inline static engine::Ref<T> mInstance;
    FIELDS(MonoSingleton, engine::Component)
};

// Lives as long as its scene; a second object destroys itself.
template <class T>
class MonoSingletonForOneScene : public engine::Component {
public:
    static engine::Ref<T> ins() {
        if (!mInstance) mInstance = detail::findOrMake<T>(std::string(engine::typeName<T>()), false);
        return mInstance;
    }
    // None while the scene is torn down, when it does not stand already.
    static engine::Ref<T> insOrNone() { return engine::world().leavingScene() ? existing() : ins(); }
    static engine::Ref<T> existing() { return mInstance ? mInstance : engine::world().first<T>(); }

    virtual void Init() {}
    void created() override {
        if (ins().get() != this) object().destroy();
    }

protected:
    MonoSingletonForOneScene() = default;

private:
    inline static engine::Ref<T> mInstance;
    FIELDS(MonoSingletonForOneScene, engine::Component)
};

// Marks its object to outlive the scene.
class ZVKeepAcrossScenes : public engine::Component {
    FIELDS(ZVKeepAcrossScenes, engine::Component)
public:
    void started() override { object().keepOverScenes(); }
};

}  // namespace zorvane
