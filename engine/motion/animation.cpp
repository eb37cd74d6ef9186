/*
 * Reads animations, finds them by name, works out the pose of a track at a given time and checks
 * animation files. Animation::read brings lengths and order into shape once, and PoseTrack::at
 * relies on its sorted keys. checkAnimations looks at the raw data instead and reports faults
 * without mending them.
 */
#include "engine/motion/animation.h"

#include <algorithm>

#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/base/text.h"

namespace engine {

// Outside the keys the nearest one holds, and without keys a default pose results. In between it
// blends: with keys at 1 and 3, time 1.5 gives t = 0.25.
PoseKey PoseTrack::at(float time) const {
    const auto next = std::ranges::upper_bound(keys, time, {}, &PoseKey::time);
    if (next == keys.begin()) return keys.empty() ? PoseKey() : keys.front();
    if (next == keys.end()) return keys.back();
    const PoseKey &a = *(next - 1), &b = *next;
    // Cannot divide by zero: a is not later than time and b is later. Of two keys at the same time
    // the second becomes a, which makes a jump.
    const float t = (time - a.time) / (b.time - a.time);
    return {time, lerp(a.position, b.position, t), lerp(a.angles, b.angles, t), lerp(a.scale, b.scale, t),
            lerp(a.opacity, b.opacity, t)};
}

// The pointer leads into states and is valid only as long as the animation.
const AnimationState* Animation::find(std::string_view state) const {
    const auto found = std::ranges::find(states, state, &AnimationState::name);
    return found == states.end() ? nullptr : &*found;
}

AnimationPtr Animation::read(const Asset& data) {
    std::string why;
    std::optional<Animation> read = fromJson<Animation>(data.bytes, Keys::Exact, &why);
    if (!read) {
        logError(data.file + ": " + why);
        return nullptr;
    }
    for (AnimationState& state : read->states) {
        state.length = std::max(state.length, 0.01f);  // two empty states may follow each other for ever
        // Has to follow the line above, which may change the length. In a state of length 2, an
        // event at 2.5 moves to 2.
        for (ClipEvent& event : state.events) event.time = std::min(event.time, state.length);
        std::ranges::stable_sort(state.events, {}, &ClipEvent::time);
        for (PoseTrack& track : state.poses) std::ranges::stable_sort(track.keys, {}, &PoseKey::time);
    }
    return std::make_shared<const Animation>(std::move(*read));
}

AnimationPtr Animations::find(std::string_view name) {
    std::string key = lowerCase(name);
    if (const auto known = m_known.find(key); known != m_known.end()) return known->second;
    const AssetPtr data = source ? source(name) : nullptr;
    // A failure is remembered as null and not tried again.
    return m_known[std::move(key)] = data ? Animation::read(*data) : nullptr;
}

void checkAnimations(const std::vector<CheckedFile>& files, ContentFaults& faults) {
    for (const CheckedFile& file : files) {
        if (file.content.area != "animations") continue;
        const auto complain = [&](const JsonValue& at, std::string_view why) {
            faults.push_back({file.content.file, format("line {0}", at.line), std::string(why)});
        };
        const std::vector<JsonValue>& states = file.json["states"].items();
        if (states.empty()) complain(file.json, "there are no states");
        std::vector<std::string_view> names;
        for (const JsonValue& state : states) {
            const std::string& name = state["name"].toText();
            if (name.empty()) complain(state, "a state has no name");
            if (std::ranges::count(names, name)) complain(state, format("\"{0}\" is there twice", name));
            names.push_back(name);
            for (const auto& [key, value] : state.members())
                if (!classOf<AnimationState>().field(key)) complain(value, format("states have no \"{0}\"", key));
        }
        // Needs a pass of its own, since a state may name one that comes later.
        for (const JsonValue& state : states) {
            const std::string& next = state["next"].toText();
            if (!next.empty() && next.find('{') == next.npos && !std::ranges::count(names, next))
                complain(state, format("the follow-on state \"{0}\" is missing", next));
        }
    }
}

}  // namespace engine
