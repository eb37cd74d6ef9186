#pragma once

#include <string>
#include <vector>

#include "engine/objects/component.h"

namespace zorvane {

// A developer's search among the objects of the scene. It finds those below the top that carry a component of exactly
// that name, and the sprites of one atlas whose object or components have the text in their names.
class zvFinder : public engine::Component {
    FIELDS(zvFinder, engine::Component, m_strSerch, m_strSerch_AtlasName)
    HANDLERS(findObject)
public:
    void findObject();

    std::string m_strSerch;
    std::string m_strSerch_AtlasName;
    std::vector<engine::Ref<engine::Object>> rootObjects;
    std::vector<engine::Ref<engine::Object>> m_SerchedObj;

private:
    void search(const engine::Ref<engine::Object>& object);
};

}  // namespace zorvane
