#pragma once

#include <cstdint>
#include <vector>

#include "engine/objects/callbacks.h"

namespace zorvane {

class UserCharacterInfo;
enum class PARTS : int;

// What the player holds and the characters wear, on the client's copy of the account alone.
namespace ZorvaneUtil {

int GetCurInvCount();  // equipment and sub items
bool CheckInvCount(int weightCount);
int GetCurCharacterCount();

void CallCharacterEquipAll_SingleData(int64_t characterSn, const std::vector<int64_t>& equipmentSns,
                                      engine::Action<> onEnd = {});
void CallCharacterEquipReleaseAll_SingleData(const std::vector<int64_t>& characterSns, engine::Action<> onEnd = {});
void CallCharacterEquipReleaseAll(const std::vector<int64_t>& characterSns, engine::Action<> onEnd = {});
void CallCharacterEquipReleaseAll(int64_t characterSn, engine::Action<> onEnd = {});
void CallEquipRelease(UserCharacterInfo& character, PARTS part, engine::Action<> onEnd = {});

}  // namespace ZorvaneUtil
}  // namespace zorvane
