/*
 * Searches the object tree depth first from each active root and collects the matches anew on each
 * run; inactive children are still visited, since only the roots are checked.
 */
#include "game/app/common/zv_finder.h"

#include <algorithm>

#include "engine/base/text.h"
#include "engine/objects/world.h"
#include "engine/widgets/sprite.h"

namespace zorvane {

COMPONENT(zvFinder)

void zvFinder::findObject() {
    m_SerchedObj.clear();
    rootObjects = engine::world().roots();
    std::erase_if(rootObjects, [](const auto& root) { return !root->activeInScene(); });
    for (const auto& root : rootObjects) search(root);
}

void zvFinder::search(const engine::Ref<engine::Object>& object) {
    const auto hasText = [text = engine::lowerCase(m_strSerch)](std::string_view name) {
        return engine::lowerCase(name).find(text) != std::string::npos;
    };
    const auto carries = [&](const auto& test) {
        return std::ranges::any_of(object->componentsNow(), test,
                                   [](const engine::Component* part) { return part->type().fields.name; });
    };
    const auto sprite = object->get<engine::Sprite>();
    // An empty atlas name switches this half of the search off. With an atlas set, an empty
    // m_strSerch matches all of its sprites, since an empty text is found in any name.
    const bool ofAtlas = sprite && !m_strSerch_AtlasName.empty() && sprite->atlas() == m_strSerch_AtlasName;
    if ((object->parent() && carries([this](std::string_view name) { return name == m_strSerch; })) ||
        (ofAtlas && (hasText(object->name()) || carries(hasText))))
        m_SerchedObj.push_back(object);
    for (const auto& child : object->children()) search(child);
}

}  // namespace zorvane
