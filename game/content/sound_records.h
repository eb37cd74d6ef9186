#pragma once

#include <memory>
#include <string>

#include "engine/base/fields.h"
#include "game/match/combat/char_gender_type.h"

namespace engine {
class SoundClip;
}

namespace zorvane {

ENUM(SoundType, BGM = 0, UI = 1, SFX = 2, Voice = 3)
ENUM(SoundVariation, None = 0, CharacterId = 1, GenderType = 2)

// A row of one of the three sound tables. Interface sounds have no variation.
struct SoundBaseData {
    std::string name;
    std::string path;
    float volume = 1;
    std::string desc;
    SoundVariation variation = SoundVariation::None;
    int characterId = 0;
    eCharGenderType gender = eCharGenderType::None;

    std::shared_ptr<engine::SoundClip> clip;  // once it was played
    bool isOfInterface = false;

    // What the game asks for: the name, for some with a character or a gender.
    std::string key() const;

    FIELDS(SoundBaseData, void, name, path, volume, desc, variation, characterId, gender)
};

}  // namespace zorvane
