/*
 * Remembers the item it was last given and hands it back through INFO(). The character and the
 * second item passed to SetData are ignored.
 */
#pragma once

#include "engine/objects/callbacks.h"
#include "engine/objects/object.h"
#include "game/account/owned.h"

namespace zorvane {

class EquipDetailView : public engine::Component {
    FIELDS(EquipDetailView, engine::Component)
public:
    void SetData(UserEquipmentPtr item, UserCharacterPtr) { m_item = item; }
    void SetData(UserEquipmentPtr item, UserEquipmentPtr, UserCharacterPtr) { m_item = item; }
    const UserEquipmentPtr& INFO() const { return m_item; }
    void OnClickClose() {
        // Before the object is destroyed, so that a listener still finds the view and its item.
        ACT_CLOSE();
        object().destroy();
    }
    engine::Action<> ACT_CLOSE, ACT_REFRESH;

private:
    UserEquipmentPtr m_item;
};

}  // namespace zorvane
