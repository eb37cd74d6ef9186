#pragma once

#include <string>
#include <vector>

#include "engine/objects/ref.h"

// What an eye would notice on the screen, told in sentences.
namespace engine {

// Texts that leave their box, their button or the screen; buttons that overlap; screens that nobody has laid out.
std::vector<std::string> flawsInSight();

// Shown texts in which a "{0}" was never filled.
std::vector<std::string> placeholdersInSight();

// The objects that answer a touch and that a finger reaches at their middle.
std::vector<Ref<Object>> touchablesInSight();

}  // namespace engine
