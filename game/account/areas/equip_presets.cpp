/*
 * Keeps all presets in one flat list, where tab and slot together identify an entry, and answers
 * each question by searching it. Tabs have no record of their own: a tab exists once a preset
 * carries its ID, and its name is repeated in each of its presets. SetPresetInfo makes the list
 * grow, while the Update methods change entries that are already there and pass over the rest.
 */
#include "game/account/areas/equip_presets.h"

#include <algorithm>

#include "engine/base/lists.h"
#include "game/account/models/item_equip_info.h"

namespace zorvane {

namespace {

int64_t serialOf(const PreSetInfo& preset, PARTS part) {
    switch (part) {
        case PARTS::ARMOR:
            return preset.armorSn;
        case PARTS::GLOVES:
            return preset.gloveSn;
        case PARTS::WAISTBAND:
            return preset.beltSn;
        case PARTS::HAIRBAND:
            return preset.headbandSn;
        case PARTS::SHOES:
            return preset.shoesSn;
        default:
            return 0;
    }
}

// Captures by value, since the returned test outlives the two parameters.
auto isAt(int tab, int slot) {
    return [=](const PreSetInfo& preset) { return preset.tabId == tab && preset.slotId == slot; };
}

}  // namespace

void EquipPresets::SetPresetInfo(const std::vector<PreSetInfo>& added) { engine::append(m_PresetInfo, added); }

void EquipPresets::UpdatePresetData(const std::vector<PreSetInfo>& changed) {
    for (const PreSetInfo& preset : changed)
        std::ranges::replace_if(m_PresetInfo, isAt(preset.tabId, preset.slotId), preset);
}

void EquipPresets::UpdatePresetTabName(int tab, std::string_view name) {
    // Writes the name into each preset of the tab, because GetPresetTabName reads whichever comes
    // first.
    for (PreSetInfo& preset : m_PresetInfo)
        if (preset.tabId == tab) preset.tabName = name;
}

void EquipPresets::UpdatePresetSlotName(int tab, int slot, std::string_view name) {
    for (PreSetInfo& preset : m_PresetInfo)
        if (isAt(tab, slot)(preset)) preset.slotName = name;
}

const PreSetInfo* EquipPresets::GetPresetInfo(int tab, int slot) const {
    const auto preset = std::ranges::find_if(m_PresetInfo, isAt(tab, slot));
    return preset == m_PresetInfo.end() ? nullptr : &*preset;
}

std::string EquipPresets::GetPresetTabName(int tab) const {
    const auto preset = std::ranges::find(m_PresetInfo, tab, &PreSetInfo::tabId);
    return preset == m_PresetInfo.end() ? "" : preset->tabName;
}

bool EquipPresets::IsPresetTabButtonLock(int tab) const {
    // Tab 2, for example, stays locked until some preset has the tabId 2.
    return tab > 1 && std::ranges::count(m_PresetInfo, tab, &PreSetInfo::tabId) == 0;
}

std::vector<PreSetTabSlotInfo> EquipPresets::GetEquipPresetTabSlotInfo(int64_t serial, PARTS part) const {
    std::vector<PreSetTabSlotInfo> uses;
    for (const PreSetInfo& preset : m_PresetInfo) {
        // serialOf answers 0 for a part that presets do not hold; without the first test, a search
        // for serial 0 would match there.
        if (serial < 1 || serialOf(preset, part) != serial) continue;
        // Groups by tab: uses at (0, 1), (0, 3) and (2, 1) give tab 0 with slots 1 and 3, then tab
        // 2 with slot 1.
        const auto tab = std::ranges::find(uses, preset.tabId, &PreSetTabSlotInfo::tabId);
        (tab != uses.end() ? *tab : uses.emplace_back(preset.tabId)).slotIds.push_back(preset.slotId);
    }
    return uses;
}

}  // namespace zorvane
