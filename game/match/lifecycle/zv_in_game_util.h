#pragma once

#include <algorithm>
#include <map>

#include "engine/base/json.h"
#include "engine/base/text.h"
#include "engine/layouts/template.h"

namespace zorvane {

ENUM(HAS_ARRAY_RETURN_TYPE, KEY = 0, VALUE = 1)                // positions or values
ENUM(SelectKeyNameForIntArrayType, SELECT = 0, EXCEPTION = 1)  // entries equal to a number, or different from it

struct IdLevelStruct {
    int id = 0;
    int level = 1;
    FIELDS(IdLevelStruct, void, id, level)
};

// The match's small helpers. Random picks draw from the game's own source, not from the match's. Without an entry that
// fits they answer 0, "" or, for a position, -1.
class ZVInGameUtil {
public:
    using ObjectRef = engine::Ref<engine::Object>;

    static ObjectRef CreateGameObject(std::string name, const ObjectRef& parent);
    static ObjectRef CreateTransform(std::string name, const ObjectRef& parent) {
        return CreateGameObject(std::move(name), parent);
    }
    // Keeps its place in the world; its own size, angles and place are reset unless the flag is set.
    static void SetGameObjectParent(const ObjectRef& object, const ObjectRef& parent, bool inIsCopyTransform = false);
    static void SetActiveObject(const ObjectRef& object, bool active);
    static ObjectRef Instantiate(const engine::TemplatePtr& original, const ObjectRef& parent,
                                 bool inIsCopyTransform = false);
    // All tweens of the object, or those of one type.
    static void iTweenStop(const ObjectRef& object, std::string_view typeName = {});

    static std::vector<std::string> GetHasStringArray(const std::vector<std::string>& list, std::string_view exception);
    static std::string GetRandomSelectForStringArray(const std::vector<std::string>& list, std::string_view exception);
    static std::vector<int> GetHasIntArray(const std::vector<int>& list, int exception, HAS_ARRAY_RETURN_TYPE type);
    static int GetRandomSelectForIntArray(const std::vector<int>& list, int exception);
    static int GetRandomSelectKeyNameForIntArray(const std::vector<int>& list, int number,
                                                 SelectKeyNameForIntArrayType type);

    // The position of an entry drawn by its weight. When none is above 0, all are equally likely.
    static int GetRandomPercentKeyNameForIntArray(const std::vector<int>& weights);
    static int GetRandomPercentKeyNameForFloatArray(const std::vector<float>& weights);

    // The band that a value falls into: the last entry strictly below it, 0 when there is none.
    static int GetIndexBetweenCheckValueForFloatList(const std::vector<float>& list, float value);
    static int GetIndexBetweenCheckValueForIntList(const std::vector<int>& list, float value);

    // The nearest entry when the index lies outside.
    template <class List>
    static auto GetValueInArray(const List& list, int index) {
        using Value = std::remove_cvref_t<decltype(list[0])>;
        if (std::empty(list)) return Value{};
        return Value(list[std::clamp<int>(index, 0, static_cast<int>(std::size(list)) - 1)]);
    }
    // Both ends included, downwards when `max` is below `min`.
    static std::vector<int> GetValueListForMinMax(int min, int max);
    static engine::Colour GetNGUIColor(float r, float g, float b, float a);

    static std::string GetTimeString(int seconds);  // 3:07
    static std::string GetCommaString(int64_t value);

    // For the log: "[2]{a, b}" and "{[ball]<-[court]}".
    template <class List, class Format>
    static std::string DoShowLog(const List& list, const Format& text) {
        std::vector<std::string> items;
        for (const auto& item : list) items.push_back(text(item));
        return "[" + std::to_string(items.size()) + "]{" + engine::join(items, ", ") + "}";
    }
    static std::string DoShowLog_AllParent(const ObjectRef& object);
    // The rows under the JSON text of one of their fields.
    template <class Row>
    static std::map<std::string, std::vector<const Row*>> MakeTableForSelectKeyname(const std::vector<const Row*>& rows,
                                                                                    std::string_view keyName) {
        std::map<std::string, std::vector<const Row*>> table;
        const engine::Field* field = engine::classOf<Row>().field(keyName);
        if (!field) return table;
        for (const Row* row : rows) {
            if (!row) break;
            table[engine::writeJson(*field->type, field->in(row))].push_back(row);
        }
        return table;
    }
};

}  // namespace zorvane
