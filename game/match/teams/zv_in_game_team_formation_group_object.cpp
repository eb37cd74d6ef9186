/*
 * Gathers the formation shapes found among an object's children into a list and keeps a pointer to
 * the one in use. Places are looked up by number in that current shape, while a separate list
 * holds the numbers still free. A static helper turns a character's number into the side it stands
 * on, without touching either list.
 */
#include "game/match/teams/zv_in_game_team_formation_group_object.h"

#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/combat/zv_in_game_character_view.h"
#include "game/match/lifecycle/zv_in_game_manager/zv_in_game_manager.h"

namespace zorvane {

using engine::Object;
using engine::Ref;

COMPONENT(ZVInGameTeamFormationGroupObject)

void ZVInGameTeamFormationGroupObject::created() {
    for (const engine::EnumMember& kind : engine::enumList<eTeamFormationType>().members) {
        const Ref<Object> shape = object().find(kind.name);
        if (!shape) continue;
        ZVInGameTeamFormationStruct formation{static_cast<eTeamFormationType>(kind.value)};
        // Children are named from 1 but stored from 0, so with all ten there, child "1" answers to
        // place(0) and "10" to place(9).
        for (int number = 1; number <= formationCountMax; ++number)
            if (const Ref<Object> spot = shape->find(std::to_string(number)))
                formation.formationPosObjectList.push_back(spot);
        objectInfo.teamFormationInfoList.push_back(std::move(formation));
    }
    // Selecting comes after the loop because curTeamFormationInfo points into the vector, and a
    // later push_back could move its elements.
    DoSelectFormation(eTeamFormationType::Default);
    InitLimitFormationNoList();
}

const ZVInGameTeamFormationStruct* ZVInGameTeamFormationGroupObject::DoSelectFormation(eTeamFormationType type) {
    const auto& all = objectInfo.teamFormationInfoList;
    const auto formation = std::ranges::find(all, type, &ZVInGameTeamFormationStruct::formationType);
    if (formation == all.end()) return nullptr;
    objectInfo.curTeamFormationType = type;
    return objectInfo.curTeamFormationInfo = &*formation;
}

Ref<Object> ZVInGameTeamFormationGroupObject::place(int formationNo) const {
    const ZVInGameTeamFormationStruct* formation = objectInfo.curTeamFormationInfo;
    if (!formation || formationNo < 0 || formationNo >= std::ssize(formation->formationPosObjectList)) return nullptr;
    return formation->formationPosObjectList[formationNo];
}

void ZVInGameTeamFormationGroupObject::InitLimitFormationNoList() {
    // Both Init and Clear come here, so numbers removed by takePlace are offered again.
    objectInfo.limitFormationNoList = ZVInGameUtil::GetValueListForMinMax(0, formationCountMax - 1);
}

void ZVInGameTeamFormationGroupObject::UpdateCharacterControllerFormationType(const CharacterRef& character) {
    using enum eFormationSideType;
    static constexpr eFormationSideType kSides[formationCountMax] = {
        Inside,         Inside,         Inside,      Inside,         Outside_Top,
        Outside_Middle, Outside_Middle, Outside_Top, Outside_Bottom, Outside_Bottom};
    if (!character) return;
    const int number = character->info.formationNo;
    // Under this rule everybody counts as inside, whatever the number. Otherwise 5 gives
    // Outside_Middle, and a number outside 0 to 9 leaves the former side as it was.
    if (currentMatchRule() == eInGameRule::INGAME_ATHLETIC)
        character->info.curFormationSideType = Inside;
    else if (number >= 0 && number < formationCountMax)
        character->info.curFormationSideType = kSides[number];
    if (character->view) character->view->DoUpdateViewHPBarData();
}

}  // namespace zorvane
