#pragma once

#include <string>
#include <string_view>

#include "engine/objects/callbacks.h"

namespace engine {
class Sprite;
class Texture;
}  // namespace engine

// The sprites that cards are made of. A number that has none gives "", which shows nothing.
namespace zorvane {

enum class PARTS : int;
struct JCharacterData;

inline constexpr std::string_view kPlainCardGround = "Common_FrameBG_JP";
inline constexpr std::string_view kPlainCardEdge = "Common_EquipFrame_JP";

std::string_view rarityEdgeSprite(int rarity);
std::string elementSprite(int element);
std::string_view attributeSprite(int attribute);
std::string_view partSprite(PARTS part);

// "" for a number without a name.
const std::string& elementText(int element);
const std::string& attributeText(int attribute);
std::string levelText(int level);  // "Lv.12"

// Where the middle of one of several cards stands, when their row is centred.
inline float placeInRow(size_t index, size_t count, float pitch) {
    return pitch * (static_cast<float>(index) - static_cast<float>(count - 1) / 2);
}

// Trainers and materials for the limit break never play: they have no level and no attribute.
bool isMaterial(const JCharacterData& character);

// These accept a missing widget.
void showRarity(const engine::Ref<engine::Sprite>& ground, const engine::Ref<engine::Sprite>& edge, int rarity);
void showStars(const engine::Ref<engine::Sprite>& stars, int grade, int transcendGrade = 0, int awakenGrade = 0);
void showElement(const engine::Ref<engine::Sprite>& icon, int element);
void showAttribute(const engine::Ref<engine::Sprite>& icon, const JCharacterData& character);
// Like `loadInto`, but the picture before does not stay while the new one loads: it belongs to another entry.
void replacePicture(const engine::Ref<engine::Texture>& texture, std::string_view name, engine::Action<> shown = {});
void setPictureNow(const engine::Ref<engine::Texture>& texture, std::string_view name);
void clearPicture(const engine::Ref<engine::Texture>& texture);

}  // namespace zorvane
