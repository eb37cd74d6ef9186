/*
 * Gives a figure its build and colours, first from its own layout and then from the shared list of
 * kits and persons. created() widens the pictures and puts on the look held in the fields. Dress()
 * looks up team and person and passes what it finds to the same wear(), with those fields as the
 * fallback.
 */
#include "game/match/combat/figure_look.h"

#include "engine/assets/assets.h"
#include "engine/base/json.h"
#include "engine/motion/sprite_renderer.h"

namespace zorvane {

COMPONENT(FigureLook)

namespace {

struct Wardrobe {
    std::vector<FigureKit> kits;
    std::vector<FigurePerson> persons;
    FIELDS(Wardrobe, void, kits, persons)
};

// A file that cannot be read is logged and yields empty lists, so Dress falls back on the figure's
// own look.
std::shared_ptr<Wardrobe> readWardrobe(const engine::Asset& file) {
    std::string why;
    const std::optional<Wardrobe> read = engine::fromJson<Wardrobe>(file.bytes, engine::Keys::Exact, &why);
    if (!read) engine::logError(file.file + ": " + why);
    return std::make_shared<Wardrobe>(read.value_or(Wardrobe()));
}

template <class Entry>
const Entry& listed(const std::vector<Entry>& list, int Entry::*key, int wanted, const Entry& otherwise) {
    // The result refers into the list or to `otherwise`, so both must outlive its use. Of several
    // equal numbers the first counts.
    const auto found = std::ranges::find(list, wanted, key);
    return found == list.end() ? otherwise : *found;
}

}  // namespace

// Only the pictures widen, so that the joints still turn without distortion.
void FigureLook::created() {
    for (const auto& sprite : object().allBelow<engine::SpriteRenderer>()) {
        engine::Object& part = sprite->object();
        const std::string& joint = part.parent()->name();
        if (joint == "head" || joint == "DummyBall") continue;
        // A girth of 1.44 widens the torso by 1.44 and the other parts by 1.2. It multiplies the
        // present scale, so a second run would widen them again.
        part.setScale({part.scale().x * (joint == "torso" ? m_girth : std::sqrt(m_girth)), part.scale().y, 1});
    }
    wear(m_kit, m_person);
}

void FigureLook::Dress(int teamTypeNo, int personId) {
    const engine::AssetPtr file = m_keepsLook ? nullptr : engine::assets().load("figures", engine::AssetType::Text);
    if (!file) return;
    const auto wardrobe = file->decoded<Wardrobe>(readWardrobe);
    wear(listed(wardrobe->kits, &FigureKit::team, teamTypeNo, m_kit),
         listed(wardrobe->persons, &FigurePerson::person, personId, m_person));
}

// Parts with any other tag keep their colour.
void FigureLook::wear(const FigureKit& kit, const FigurePerson& person) {
    const std::pair<std::string_view, engine::Colour> colours[] = {
        {"shirt", kit.shirt}, {"shorts", kit.shorts}, {"hair", person.hair}, {"skin", person.skin}};
    for (const auto& sprite : object().allBelow<engine::SpriteRenderer>())
        for (const auto& [tag, colour] : colours)
            if (sprite->object().tag() == tag) sprite->setColour(colour);
    if (m_hair) m_hair->setSprite("Figure_Hair_" + person.hairStyle);
    if (m_ornament) m_ornament->setSprite(person.ornament.empty() ? "" : "Figure_Ornament_" + person.ornament);
}

void FigureLook::SetFace(const std::string& mood) {
    if (m_face) m_face->setSprite("Figure_Face_" + mood);
}

}  // namespace zorvane
