#pragma once

#include "engine/objects/world.h"

namespace zorvane {

// Found or made when it is asked for, and nothing more: it goes with its scene, and a second one is left alone.
template <class T>
class Singleton : public engine::Component {
    FIELDS(Singleton, engine::Component)
public:
    static engine::Ref<T> Instance() {
        if (!instance) instance = engine::world().first<T>();
        if (!instance) instance = engine::world().make(std::string(engine::typeName<T>()))->template add<T>();
        return instance;
    }

private:
    inline static engine::Ref<T> instance;
};

// For a class that is no component.
template <class T>
class ASingleton {
public:
    static T& instance() {
        static T mInstance;
        return mInstance;
    }

protected:
    ASingleton() = default;
};

}  // namespace zorvane
