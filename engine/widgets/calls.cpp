/*
 * Carries out an event: the calls named in data first, in their order, then the handlers added by
 * code.
 */
#include "engine/widgets/calls.h"

#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/objects/object.h"

namespace engine {

namespace {

// Climbs from object to parent, so the nearest object with a fitting component wins. Without one
// the result is null and the call is skipped.
Ref<Component> receiver(const Call& call, const Component& widget) {
    for (Ref<Object> object = call.from ? call.from : &widget.object(); object; object = object->parent())
        for (Component* component : object->componentsNow())
            if (component->type().fields.handler(call.method)) return component;
    logOnce(LogLevel::Warning, format("{0}: nothing at or above it has a method \"{1}\"",
                                      (call.from ? *call.from : widget.object()).path(), call.method));
    return nullptr;
}

}  // namespace

void Event::clear() {
    m_calls.clear();
    m_handlers.clear();
}

void Event::operator()(const Component& widget) const {
    EngineCall call;
    std::vector<std::pair<Ref<Component>, Call>> calls;
    // All receivers are found before the first call runs, since a call may destroy the widget or
    // change this event.
    for (const Call& each : m_calls) calls.emplace_back(receiver(each, widget), each);
    const Signal<> handlers = m_handlers;
    for (const auto& [component, each] : calls)
        if (component) component->call(each.method, each.argument);
    handlers();
}

}  // namespace engine
