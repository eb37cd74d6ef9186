#pragma once

#include <optional>

#include "engine/objects/object.h"

namespace engine {

// A part of an effect that takes its time: sparks, a shape, a sound.
class Lasting {
public:
    // In seconds; none when it loops.
    virtual std::optional<float> lasts() const = 0;

protected:
    ~Lasting() = default;
};

// How many seconds the effect that an object and its active children show takes: the longest of its animators'
// current states or, without any, of its lasting parts; 0 when there is nothing to wait for. None when
// it loops and never ends.
std::optional<float> effectLength(const Object& object);

}  // namespace engine
