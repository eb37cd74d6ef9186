#pragma once

#include <initializer_list>

#include "game/account/owned.h"

// What stands in the way of using a piece of equipment up. Screens differ only in which of it they mind, in which order
// they list it and in what a tap on it does.
namespace zorvane {

enum class EquipClass { Worn, Locked, Preset, Stone, Free };
using EquipClasses = std::initializer_list<EquipClass>;

// The first of `minded` that the item is; free when it is none of them.
EquipClass equipClassOf(const UserEquipmentInfoData& item,
                        EquipClasses minded = {EquipClass::Worn, EquipClass::Locked, EquipClass::Preset,
                                               EquipClass::Stone});

// Class by class, each in the order given. Classes that `order` does not name are left out, and only those that it
// names are minded, besides worn items and those of a preset: a locked item or a stone is otherwise a free one.
UserEquipments inClassOrder(const UserEquipments& sorted, EquipClasses order);

// Whether nothing keeps the item from being sold or used up.
bool isDisposable(const UserEquipmentInfoData& item);

}  // namespace zorvane
