#pragma once

#include "engine/base/math.h"
#include "engine/objects/component.h"

namespace engine {
class SpriteRenderer;
}

namespace zorvane {

struct FigureKit {
    int team = 0;
    engine::Colour shirt;
    engine::Colour shorts;
    FIELDS(FigureKit, void, team, shirt, shorts)
};

struct FigurePerson {
    int person = 0;
    std::string hairStyle = "Short";
    engine::Colour hair;
    engine::Colour skin;
    std::string ornament;
    FIELDS(FigurePerson, void, person, hairStyle, hair, skin, ornament)
};

// Makes the one jointed figure look like somebody: its build, the kit of a team, and the hair and skin of a person. The
// figure's parts are white, and their tags say which colour they take. Teams and persons are listed in
// data/figures.json.
class FigureLook : public engine::Component {
    FIELDS(FigureLook, engine::Component, m_girth, m_kit, m_person, m_keepsLook, m_face, m_hair, m_ornament)
    HANDLERS(SetFace)
public:
    void created() override;

    // For a team or a person that is not listed it wears what its layout says.
    void Dress(int teamTypeNo, int personId);
    // Animations call it with "Calm", "Fierce", "Hurt", "Weary" or "Glad".
    void SetFace(const std::string& mood);

private:
    void wear(const FigureKit& kit, const FigurePerson& person);

    float m_girth = 1;
    FigureKit m_kit;
    FigurePerson m_person;
    bool m_keepsLook = false;  // whoever it stands for
    engine::Ref<engine::SpriteRenderer> m_face;
    engine::Ref<engine::SpriteRenderer> m_hair;
    engine::Ref<engine::SpriteRenderer> m_ornament;
};

}  // namespace zorvane
