/*
 * Small helpers for a match: making and parenting objects, drawing at random from lists, finding
 * places in lists, and writing numbers as text. The random draws share pick() for equal chances
 * and pickByWeight() for weighted ones, both fed by the engine's global generator. Functions that
 * return a place give -1 when there is none, except the threshold searches, which fall back to 0.
 */
#include "game/match/lifecycle/zv_in_game_util.h"

#include <numeric>

#include "engine/base/format.h"
#include "engine/base/random.h"
#include "engine/motion/tween.h"

namespace zorvane {

namespace {

// The upper bound is left out of the draw, so one is added to let the sum itself come up.
int drawUpTo(int sum) { return engine::globalRandom().whole(0, sum + 1); }
float drawUpTo(float sum) { return engine::globalRandom().between(0, sum); }

template <class T>
const T* pick(const std::vector<T>& list) {
    // Points into the list, so the list must outlive the result; null when it is empty.
    return list.empty() ? nullptr : &list[engine::globalRandom().whole(0, static_cast<int>(list.size()))];
}

template <class T>
int pickByWeight(const std::vector<T>& weights) {
    // An empty list gives -1, and a single entry gives 0 whatever its weight.
    if (weights.size() < 2) return static_cast<int>(weights.size()) - 1;
    // Negative weights are left out of the sum, as they are in the loop below.
    const T sum = std::accumulate(weights.begin(), weights.end(), T{}, [](T a, T b) { return b > 0 ? a + b : a; });
    // With no positive weight, each place has the same chance.
    if (sum <= 0) return engine::globalRandom().whole(0, static_cast<int>(weights.size()));
    const T drawn = drawUpTo(sum);
    T passed = 0;
    for (size_t i = 0; i < weights.size(); ++i) {
        // Without this a draw of 0 would land on a leading entry of weight 0, since 0 >= 0 holds.
        if (weights[i] <= 0) continue;
        passed += weights[i];
        // Weights {0, 3, 1} sum to 4: a draw of 3 stops at place 1, and a draw of 4 at place 2.
        if (passed >= drawn) return static_cast<int>(i);
    }
    return -1;
}

template <class T>
int lastBelow(const std::vector<T>& list, float value) {
    const auto found =
        std::find_if(list.rbegin(), list.rend(), [&](T entry) { return static_cast<float>(entry) < value; });
    // The distance to rend() counts from the front: in {10, 20, 30}, 25 finds 20, two steps from
    // rend(), so place 1. An equal entry is not below, so 20 gives place 0, as does a value under
    // them all.
    return found == list.rend() ? 0 : static_cast<int>(list.rend() - found) - 1;
}

}  // namespace

engine::Ref<engine::Object> ZVInGameUtil::CreateGameObject(std::string name, const ObjectRef& parent) {
    return engine::world().make(std::move(name), parent);
}

void ZVInGameUtil::SetGameObjectParent(const ObjectRef& object, const ObjectRef& parent, bool inIsCopyTransform) {
    if (!object) return;
    // Keeps its place in the world under the new parent; without inIsCopyTransform it is then
    // reset to the default transform.
    object->setParent(parent, engine::Keep::World);
    if (!inIsCopyTransform) object->setTransform({});
}

void ZVInGameUtil::SetActiveObject(const ObjectRef& object, bool active) {
    if (object) object->setActive(active);
}

engine::Ref<engine::Object> ZVInGameUtil::Instantiate(const engine::TemplatePtr& original, const ObjectRef& parent,
                                                      bool inIsCopyTransform) {
    const ObjectRef copy = original ? engine::instantiate(*original, parent) : nullptr;
    // By default the copy does not keep the template's own transform.
    if (copy && !inIsCopyTransform) copy->setTransform({});
    return copy;
}

void ZVInGameUtil::iTweenStop(const ObjectRef& object, std::string_view typeName) {
    engine::stopTweens(object, typeName);
}

std::vector<std::string> ZVInGameUtil::GetHasStringArray(const std::vector<std::string>& list,
                                                         std::string_view exception) {
    std::vector<std::string> found;
    std::ranges::copy_if(list, std::back_inserter(found), [&](const std::string& entry) {
        // Blanks count only in the comparison: with "a" as the exception " a " is dropped, while "
        // b " is returned with its blanks.
        return !entry.empty() && engine::trimmed(std::string_view(entry)) != exception;
    });
    return found;
}

std::string ZVInGameUtil::GetRandomSelectForStringArray(const std::vector<std::string>& list,
                                                        std::string_view exception) {
    const std::vector<std::string> found = GetHasStringArray(list, exception);
    // An entry that is in the list twice has twice the chance.
    const std::string* picked = pick(found);
    return picked ? *picked : "";
}

std::vector<int> ZVInGameUtil::GetHasIntArray(const std::vector<int>& list, int exception, HAS_ARRAY_RETURN_TYPE type) {
    std::vector<int> found;
    for (size_t i = 0; i < list.size(); ++i)
        if (list[i] != exception) found.push_back(type == HAS_ARRAY_RETURN_TYPE::KEY ? static_cast<int>(i) : list[i]);
    return found;
}

int ZVInGameUtil::GetRandomSelectForIntArray(const std::vector<int>& list, int exception) {
    const std::vector<int> found = GetHasIntArray(list, exception, HAS_ARRAY_RETURN_TYPE::VALUE);
    const int* picked = pick(found);
    // 0 also stands for an empty choice, so a caller whose list may hold 0 cannot tell the two
    // apart.
    return picked ? *picked : 0;
}

int ZVInGameUtil::GetRandomSelectKeyNameForIntArray(const std::vector<int>& list, int number,
                                                    SelectKeyNameForIntArrayType type) {
    std::vector<int> places;
    for (size_t i = 0; i < list.size(); ++i)
        if ((list[i] == number) == (type == SelectKeyNameForIntArrayType::SELECT))
            places.push_back(static_cast<int>(i));
    const int* picked = pick(places);
    return picked ? *picked : -1;
}

int ZVInGameUtil::GetRandomPercentKeyNameForIntArray(const std::vector<int>& weights) { return pickByWeight(weights); }
int ZVInGameUtil::GetRandomPercentKeyNameForFloatArray(const std::vector<float>& weights) {
    return pickByWeight(weights);
}

int ZVInGameUtil::GetIndexBetweenCheckValueForFloatList(const std::vector<float>& list, float value) {
    return lastBelow(list, value);
}
int ZVInGameUtil::GetIndexBetweenCheckValueForIntList(const std::vector<int>& list, float value) {
    return lastBelow(list, value);
}

std::vector<int> ZVInGameUtil::GetValueListForMinMax(int min, int max) {
    // Both ends are included: 3 to 1 makes three values, filled as 1, 2, 3 and then turned round
    // to 3, 2, 1.
    std::vector<int> values(std::abs(max - min) + 1);
    std::iota(values.begin(), values.end(), std::min(min, max));
    if (max < min) std::ranges::reverse(values);
    return values;
}

// Red, green and blue run from 0 to 255 and are scaled to 1; alpha is passed on as it is.
engine::Colour ZVInGameUtil::GetNGUIColor(float r, float g, float b, float a) { return {r / 255, g / 255, b / 255, a}; }

std::string ZVInGameUtil::GetTimeString(int seconds) {
    // Minutes are not carried into hours: 125 gives "2:05", and 3725 gives "62:05".
    return engine::format("{0:N0}:{1:D2}", seconds / 60, seconds % 60);
}

std::string ZVInGameUtil::GetCommaString(int64_t value) { return engine::toText(value, "N0"); }

std::string ZVInGameUtil::DoShowLog_AllParent(const ObjectRef& object) {
    std::vector<std::string> names;
    // Starts with the object itself and climbs to the root, as in "{[ball]<-[court]}".
    for (ObjectRef above = object; above; above = above->parent()) names.push_back("[" + above->name() + "]");
    return "{" + engine::join(names, "<-") + "}";
}

}  // namespace zorvane
