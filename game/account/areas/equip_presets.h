#pragma once

#include <string_view>

#include "game/net/protocol/preset_records.h"

namespace zorvane {

enum class PARTS : int;

// The sets of equipment that the player has put together, each in a slot of a tab. Tabs and slots are there once they
// have been bought.
class EquipPresets {
public:
    void SetPresetInfo(const std::vector<PreSetInfo>& added);
    void UpdatePresetData(const std::vector<PreSetInfo>& changed);
    void UpdatePresetTabName(int tab, std::string_view name);
    void UpdatePresetSlotName(int tab, int slot, std::string_view name);

    const PreSetInfo* GetPresetInfo(int tab, int slot) const;  // may be none
    std::string GetPresetTabName(int tab) const;
    bool IsPresetTabButtonLock(int tab) const;  // the first two are always open
    bool IsPresetSlotLock(int tab, int slot) const { return !GetPresetInfo(tab, slot); }
    // Where an item is used.
    std::vector<PreSetTabSlotInfo> GetEquipPresetTabSlotInfo(int64_t serial, PARTS part) const;

private:
    std::vector<PreSetInfo> m_PresetInfo;
};

}  // namespace zorvane
