/*
 * Decides which characters may be fed to another, sorts them for display and for automatic choice,
 * and works out the level that added experience leads to. Display order and the test for free
 * materials share one grouping, so a change to the groups affects both. No state is kept here
 * between calls.
 */
#include "game/ui/characters/growth/level_up_rules.h"

#include <array>

#include "engine/base/format.h"
#include "game/account/models/user_character_info.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

namespace {

using Who = const UserCharacterInfo&;

constexpr Refusal kNeededElsewhere[] = {{Obstacle::Captain, "ToastMsg_CaptainPlayer"},
                                        {Obstacle::InTeam, "ToastMsg_ParticipatingPlayer"}};
constexpr Refusal kNotReady[] = {{Obstacle::Equipped}, {Obstacle::AtWork, "ToastMsg_Arbeiting"}, {Obstacle::Locked}};

// The order of the values is the display order, and isFreeToFeed relies on Trainers and Ordinary
// coming first.
enum Group { Trainers, Ordinary, Locked, AtWork, Captain, TeamMembers, LimitBreakMaterials };

// The first match wins: a locked trainer is Locked, and a captain who is also in a team is
// Captain.
Group groupOf(Who who) {
    if (who.IsMain) return Captain;
    if (who.IsInTeam()) return TeamMembers;
    if (who.IsInTeam_Arbeit()) return AtWork;
    if (who.m_refCharacterTableData->IsTranscendUp) return LimitBreakMaterials;
    if (who.IsLock) return Locked;
    return who.m_refCharacterTableData->IsTrainer ? Trainers : Ordinary;
}

constexpr int kElements = 3;

}  // namespace

bool refuseMaterial(const UserCharacterPtr& material, const Remedies& remedies) {
    return refuse(kNeededElsewhere, material) || material->m_refCharacterTableData->IsTranscendUp ||
           refuse(kNotReady, material, remedies);
}

bool isFreeToFeed(const UserCharacterInfo& material) { return groupOf(material) <= Ordinary; }

UserCharacters inMaterialOrder(const UserCharacters& characters, SortChoice sort) {
    return inGroups(GetUserCharacterListSort(characters, sort.kind, sort.isUp), groupOf);
}

UserCharacters autoSelectionOrder(UserCharacters characters, int element) {
    std::erase_if(characters, [](const UserCharacterPtr& character) {
        const int own = character->m_refCharacterTableData->ElementalType;
        return own < 1 || own > kElements || character->IsHasEquipItem() || !isFreeToFeed(*character);
    });
    // False sorts before true, so for element 2 the elements come as 2, 1, 3. Trainers ignore
    // TotalExp; equal ones keep the order they came in.
    std::ranges::stable_sort(characters, {}, [element](const UserCharacterPtr& character) {
        const JCharacterData& row = *character->m_refCharacterTableData;
        return std::tuple(row.ElementalType != element, row.ElementalType, !row.IsTrainer, row.Rarity, row.Grade,
                          row.IsTrainer ? 0 : character->TotalExp);
    });
    return characters;
}

std::vector<int64_t> serialsOf(const UserCharacters& characters) {
    std::vector<int64_t> serials;
    for (const UserCharacterPtr& character : characters) serials.push_back(character->Sn);
    return serials;
}

LevelPreview previewLevel(const UserCharacterInfo& character, int64_t addedExp) {
    const int cap = character.GetLevelMax();
    LevelPreview now{character.Level, character.GetCurrentExp() + addedExp,
                     character.GetCurrentMaxExp(character.Level)};
    // At level 3 with 250 experience and needs of 100, 120 and 200, the loop takes 100, then 120,
    // and stops at level 5 with 30 left. A need of zero or less leaves the previous one in place.
    while (now.Now_LEVEL < cap && now.Now_Exp >= now.Next_Exp) {
        now.Now_Exp -= now.Next_Exp;
        if (const int need = character.GetCurrentMaxExp(++now.Now_LEVEL); need > 0) now.Next_Exp = need;
    }
    if (now.Now_LEVEL < cap) return now;

    const JCharacterData& row = *character.m_refCharacterTableData;
    if (const auto last = tables().GetCharacterExpData(row.Rarity, row.Grade, cap)) now.Next_Exp = last->RequireExp;
    // Surplus experience is dropped at the cap, so that share() gives 1 if the need is positive.
    now.Now_Exp = now.Next_Exp;
    return now;
}

}  // namespace zorvane
