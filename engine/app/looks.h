#pragma once

#include <string>
#include <vector>

#include "engine/base/math.h"
#include "engine/objects/ref.h"

// What an eye would notice on the screen, told in sentences.
namespace engine {

// Texts that leave their box, their button or the screen, or are too small to read; buttons that overlap; screens that
// nobody has laid out.
std::vector<std::string> flawsInSight();

// Shown texts in which a "{0}" was never filled.
std::vector<std::string> placeholdersInSight();

// An object that answers a touch, and that a finger reaches at the middle of what shows of it.
struct Touchable {
    Ref<Object> object;
    Vec2 pixel;
};
std::vector<Touchable> touchablesInSight();

}  // namespace engine
