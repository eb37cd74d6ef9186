/*
 * Turns the numbers in table rows into sprite names and texts, and puts them on the widgets of a
 * card. The name functions share bounds-checked lookups, so a number outside a list yields an
 * empty name instead of an invalid access. The show functions build on them and, together with the
 * picture helpers, give the card classes one way to draw rarity, stars, element, attribute and
 * picture. Nothing is kept between calls: the result depends on the arguments and on the widget
 * passed in.
 */
#include "game/ui/widgets/cards/card_looks.h"

#include "engine/base/format.h"
#include "engine/widgets/basic_widgets.h"
#include "game/tables/character_records.h"
#include "game/tables/ui_text.h"
#include "game/ui/widgets/kind_looks.h"

namespace zorvane {

using engine::Ref;
using engine::Sprite;
using engine::Texture;

namespace {

// The position in each of these lists is the number minus one, so reordering or inserting an entry
// changes what existing table values show.
constexpr std::string_view kEdges[] = {"Thumnail_Edge_Normal_JP", "Thumnail_Edge_Advance_JP", "Thumnail_Edge_Hero_JP",
                                       "Thumnail_Edge_Legend_JP"};
constexpr std::string_view kAttributes[] = {"Thumnail_Type_HP_JP", "Thumnail_Type_Pow_JP", "Thumnail_Type_Def_JP",
                                            "Thumnail_Type_Aim_JP", "Thumnail_Type_Speed_JP"};
constexpr std::string_view kParts[] = {"inventory_button_icon_Body_JP", "inventory_button_icon_Hand_JP",
                                       "inventory_button_icon_Arm_JP",  "inventory_button_icon_Head_JP",
                                       "inventory_button_icon_Foot_JP", "inventory_button_icon_accessory_JP"};

// Numbers count from 1: with the four edges, 4 gives names[3], while 0 and 5 give an empty view.
// The size is taken as a signed value, so a negative number compares correctly.
std::string_view numbered(std::span<const std::string_view> names, int number) {
    return number >= 1 && number <= std::ssize(names) ? names[number - 1] : std::string_view();
}

// Joins prefix and name into a text key, so attribute 3 asks for
// "Player_Info_CharacterAttribute_Defence". A number out of range asks for the empty key instead.
// The result is a reference to what GetUIText returns, not to a local string.
const std::string& numberedText(std::string prefix, std::span<const char* const> names, int number) {
    return GetUIText(number >= 1 && number <= std::ssize(names) ? prefix + names[number - 1] : "");
}

}  // namespace

std::string_view rarityEdgeSprite(int rarity) { return numbered(kEdges, rarity); }

// Only 0 counts as no element. Other numbers go into the name unchecked, unlike in the list
// lookups.
std::string elementSprite(int element) { return element ? engine::format("Thumnail_Attribute{0}_JP", element) : ""; }

std::string_view attributeSprite(int attribute) { return numbered(kAttributes, attribute); }

std::string_view partSprite(PARTS part) { return numbered(kParts, static_cast<int>(part)); }

const std::string& elementText(int element) {
    static constexpr const char* kNames[] = {"Passion", "Fighting", "Courage"};
    return numberedText("Player_Info_CharacterElemental_", kNames, element);
}

const std::string& attributeText(int attribute) {
    static constexpr const char* kNames[] = {"Health", "Attack", "Defence", "Accuracy", "Dexterity"};
    return numberedText("Player_Info_CharacterAttribute_", kNames, attribute);
}

std::string levelText(int level) { return engine::format(GetUIText("Commodity_Level"), level); }

bool isMaterial(const JCharacterData& character) { return character.IsTrainer || character.IsTranscendUp; }

void showRarity(const Ref<Sprite>& ground, const Ref<Sprite>& edge, int rarity) {
    setSprite(ground, ZorvaneUtil::GetEquipRaritySpriteName(rarity));
    setSprite(edge, rarityEdgeSprite(rarity));
}

void showStars(const Ref<Sprite>& stars, int grade, int transcendGrade, int awakenGrade) {
    if (!stars) return;
    show(stars);
    // The name comes before the resize, because the natural size is that of the sprite now set.
    stars->setName(ZorvaneUtil::GetGradeSpriteName(grade, transcendGrade, awakenGrade));
    stars->resizeToNatural();
}

void showElement(const Ref<Sprite>& icon, int element) {
    show(icon, element != 0);
    setSprite(icon, elementSprite(element));
}

void showAttribute(const Ref<Sprite>& icon, const JCharacterData& character) {
    show(icon, !isMaterial(character));
    setSprite(icon, attributeSprite(character.AttributeType));
}

// Clears only when the name differs, so redrawing a card with the picture it already has does not
// make it blink.
void replacePicture(const Ref<Texture>& texture, std::string_view name, engine::Action<> shown) {
    if (texture && texture->name() != name) texture->clear();
    loadInto(texture, name, std::move(shown));
}

// Finds the picture and sets it within this call, so there is no moment with a blank card and no
// callback to wait for.
void setPictureNow(const Ref<Texture>& texture, std::string_view name) {
    if (texture) texture->set(name, engine::world().part<engine::Pictures>().find(name));
}

void clearPicture(const Ref<Texture>& texture) {
    if (texture) texture->clear();
}

}  // namespace zorvane
