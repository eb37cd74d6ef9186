/*
 * Takes the calls made to a preset panel and does nothing; the action given to SetData is dropped
 * uncalled.
 */
#pragma once

#include "engine/objects/callbacks.h"
#include "engine/objects/object.h"

namespace zorvane {

class EquipPreset : public engine::Component {
    FIELDS(EquipPreset, engine::Component)
public:
    void SetCharacterSn(int64_t) {}
    void SetData(engine::Action<>) {}
    void RefreshData() {}
    void SetRemoveObjDisable() {}
};

}  // namespace zorvane
