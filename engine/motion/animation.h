#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/assets/check.h"
#include "engine/base/json.h"
#include "engine/base/math.h"

namespace engine {

class World;

// Where a part stands at a moment, told from where it rests.
struct PoseKey {
    float time = 0;
    Vec3 position;
    Vec3 angles;
    Vec3 scale{1, 1, 1};
    float opacity = 1;
    FIELDS(PoseKey, void, time, position, angles, scale, opacity)
};

struct PoseTrack {
    std::string part;  // path below the animator's object; "" is that object itself
    std::vector<PoseKey> keys;
    FIELDS(PoseTrack, void, part, keys)

    PoseKey at(float time) const;
};

// Calls a method by name on the components beside the animator.
struct ClipEvent {
    float time = 0;
    std::string call;
    JsonValue with;  // nothing, a number or a text, such as a template's name
    FIELDS(ClipEvent, void, time, call, with)
};

struct AnimationState {
    std::string name;
    std::string trigger;  // also starts it, beside its name
    float length = 0.5f;
    bool loop = false;
    // The state that follows. "Open_{Type}" names it after the number that code gave "Type"; while there is no such
    // state, this one goes on or rests at its end.
    std::string next;
    std::vector<ClipEvent> events;
    std::vector<PoseTrack> poses;
    FIELDS(AnimationState, void, name, trigger, length, loop, next, events, poses)
};

// What a body or an effect can do; the first state is the one it begins with.
struct Animation {
    std::vector<AnimationState> states;
    FIELDS(Animation, void, states)

    const AnimationState* find(std::string_view state) const;
    // What cannot be read is logged, and gives none.
    static std::shared_ptr<const Animation> read(const Asset& data);
};
using AnimationPtr = std::shared_ptr<const Animation>;

// Finds animations by name, ignoring case. The program installs where their data comes from.
class Animations {
public:
    explicit Animations(World&) {}

    AnimationPtr find(std::string_view name);
    // What figures and effects do that have no data of their own.
    AnimationPtr usual() { return find("default"); }

    std::function<AssetPtr(std::string_view name)> source;

private:
    std::unordered_map<std::string, AnimationPtr> m_known;
};

// States have names of their own, and follow-on states exist.
void checkAnimations(const std::vector<CheckedFile>& files, ContentFaults& faults);

}  // namespace engine
