// The load step: everything that play will need is at hand before it begins. Each unit of work takes a frame.

#include "game/account/areas/relay_game_team_info.h"
#include "game/app/state/game_manager.h"
#include "game/app/zorvane_public_loading_window.h"
#include "game/app/zorvane_scene.h"
#include "game/match/combat/throws/zv_in_game_ball_controller.h"
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/combat/zv_in_game_character_data.h"
#include "game/match/lifecycle/zv_in_game_manager/zv_in_game_manager.h"
#include "game/match/lifecycle/zv_in_game_map_manager.h"
#include "game/match/lifecycle/zv_in_game_resource_manager.h"
#include "game/match/teams/zv_in_game_team_controller/zv_in_game_team_controller.h"
#include "game/match/teams/zv_in_game_team_manager.h"
#include "game/match/turns/zv_in_game_playing_manager/zv_in_game_playing_manager.h"

namespace zorvane {

using engine::Ref;
using engine::Routine;

namespace {

// Loads what a match needs and puts its characters on the field, spread over many frames.
// DoActionGameLoad is the coroutine that leads: it awaits the map, both teams, the ghosts and the
// shared templates, and only then CoSpawnTeams and CoSpawnGhosts, so that prefabs are there before
// anything spawns from them. The ghost data made in the loading half is handed on to the spawning
// half. Progress grows by small shares on the way and is set to full at the end.
constexpr int kGhosts = 3;

// Adds the share at once and returns the wait, so it has to be used with co_await to give up the
// frame. With two teams that have members to spawn and three ghosts, the shares passed here come
// to about 0.5: 0.1 + 0.06 + 0.06 + 0.05 + 0.2 + 0.03.
engine::Wait advance(float share) {
    ZVInGameResourceManager::AddProgress(share);
    return engine::nextFrame();
}

// Sets an absolute value, where advance adds to one. This is how the bar reaches the end although
// the shares do not sum to 1.
void setProgress(float share) {
    if (const Ref<ZorvaneScene> changer = ZorvaneScene::Instance())
        changer->AddLoading(changer->loadingPercent = share);
}

std::vector<std::string> templatesOf(eInGameRule rule) {
    std::vector<std::string> names = ZVInGameBallController::GetResourceNameList();
    names.insert(names.end(),
                 {"ZVInGameCharHPBar_test", "ZVInGameCharHPBar_boss", "InGame_Tutorial_Step", "PopupGamePause"});
    if (rule == eInGameRule::INGAME_ATHLETIC)
        names.insert(names.end(), {"IngameFX_Capsule1", "IngameFX_Capsule2", "IngameFX_Capsule3"});
    names.insert(names.end(), {"StatFX_Stack1", "StatFX_Stack2", "StatFX_Stack3", "StatFX_Stack4", "StackLV1",
                               "StackLV2", "StackLV3", "StackLV4"});
    return names;
}

}  // namespace

// Expects the parameter step to have filled stadiumID and both teams' parameters. A missing team
// or playing manager only skips the spawning that depends on it.
Routine ZVInGameManager::DoActionGameLoad(engine::Action<> inOnFinish) {
    const Ref<ZVInGameResourceManager> loader = ZVInGameResourceManager::ins();
    setProgress(0);
    co_await loader->LoadPrefabsMap(info.stadiumID, eResourceUseType::InGame_Once);
    co_await advance(0.1f);
    co_await CoLoadTeam(info.team1BaseParams, true);
    co_await CoLoadTeam(info.team2BaseParams, false);

    std::vector<CharacterDataPtr> ghosts;
    while (ghosts.size() < kGhosts) {
        const CharacterDataPtr ghost = ghosts.emplace_back(std::make_shared<ZVInGameCharacterData>());
        // The ghost's data is filled in before the load below, which is given that data to work
        // from.
        ghost->SetInfoGhost();
        ghost->UpdateCharData();
        co_await loader->LoadCharacterPrefabListAsync(ghost, eResourceUseType::InGame_Once);
        co_await advance(0.02f);
    }
    co_await loader->LoadAndCachePrefab(templatesOf(info.curGameRuleType), eResourceUseType::InGame_Once);
    if (info.mapMgr) info.mapMgr->info.mapNo = info.stadiumID;
    co_await advance(0.05f);

    if (info.teamMgr) co_await CoSpawnTeams();
    if (info.playingMgr) co_await CoSpawnGhosts(ghosts);
    setProgress(1);
    // One more frame at full progress before play takes over. inOnFinish then runs before
    // endLoading, so the next step is started while the loading screen is still up.
    co_await engine::nextFrame();
    inOnFinish();
    endLoading();
}

// The parameters are taken by value because a coroutine keeps its own copy across waits, while a
// reference could outlive what it refers to.
Routine ZVInGameManager::CoLoadTeam(ZVInGameTeamBaseParams team, bool isPlayers) {
    const Ref<ZVInGameResourceManager> loader = ZVInGameResourceManager::ins();
    // Only the player's side is loaded as InGame; the enemies, like the map, ghosts and templates,
    // go in as InGame_Once.
    const eResourceUseType useType = isPlayers ? eResourceUseType::InGame : eResourceUseType::InGame_Once;
    co_await loader->LoadCharacterPrefabListAsync(team.ucDataList_2, useType);
    // Outside local mode the parameter step sets this flag, so the team's skill prefabs are left
    // out. A supporter's are loaded regardless, provided its charId is above 0.
    if (!info.isSkipSkillAction) co_await loader->LoadCharSkillPrefabList(team.ucDataList_2, useType);
    if (team.supporterCharData && team.supporterCharData->charId > 0) {
        co_await loader->LoadCharacterPrefabListAsync(team.supporterCharData, useType);
        co_await loader->LoadCharSkillPrefabList(team.supporterCharData, useType);
    }
    co_await advance(0.03f);
}

Routine ZVInGameManager::CoSpawnTeams() {
    // A copy, so a change to the manager's list during the waits below cannot upset the loop.
    const auto teams = info.teamMgr->info.teamCtrList;
    for (const Ref<ZVInGameTeamController>& team : teams) {
        // Also a copy: relay members with no hit points left are dropped from the spawning only
        // and stay in the team's own list.
        std::vector<CharacterRef> playing = team->info.charCtrList;
        if (team->IsRelayGameTeam())
            std::erase_if(playing, [](const CharacterRef& member) { return member->info.charData->relaySpawnHp <= 0; });
        for (const CharacterRef& character : playing) {
            character->Spawn();
            // Each team is worth 0.1 in all, so five characters add 0.02 apiece. An empty team
            // never enters the loop, and nothing is divided by zero.
            co_await advance(0.1f / static_cast<float>(playing.size()));
        }
    }
}

Routine ZVInGameManager::CoSpawnGhosts(std::vector<CharacterDataPtr> ghosts) {
    // Emptied first, so a repeated load does not add to the ghosts of an earlier one.
    info.playingMgr->info.ghostCharacterList.clear();
    for (size_t i = 0; i < ghosts.size(); ++i) {
        const CharacterRef ghost = ZVInGameTeamController::instantiateCharacter(&object());
        // A ghost that cannot be made is left out, so the list may be shorter than the data and
        // the numbers in the names may have gaps.
        if (!ghost) continue;
        ghost->SetUserCharacterData(ghosts[i]);
        ghost->Spawn();
        ghost->Init();
        ghost->info.isGhost = true;
        ghost->object().setName("ghost" + std::to_string(i));
        info.playingMgr->info.ghostCharacterList.push_back(ghost);
        co_await advance(0.01f);
    }
}

// Does nothing without a scene or loading panel, so both the load step and CoLeaveWithNotice can
// call it freely. An away game closes its loading screen by a way of its own.
void ZVInGameManager::endLoading() {
    const Ref<ZorvaneScene> changer = ZorvaneScene::Instance();
    if (!changer || !changer->Panel_Loading) return;
    if (GameManager::ins()->currentInGameRule == eInGameRule::INGAME_AWAYGAME)
        changer->AwayGameLoadingEnd();
    else
        changer->Panel_Loading->LoadinEnd();
}

}  // namespace zorvane
