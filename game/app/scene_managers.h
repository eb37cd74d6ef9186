/*
 * Declares the managers that a scene can carry, and the file names for play without a server. The
 * effect list and its switch sit in the base class, and the derived managers differ by type alone,
 * apart from a lookup through the world in two of them. The file names live in a singleton that
 * does no reading or writing itself.
 */
#pragma once

#include <string>
#include <vector>

#include "game/app/common/singletons.h"

namespace zorvane {

// Hides a scene's effects while a popup stands before them.
class ZorvaneBaseSceneManager : public engine::Component {
    FIELDS(ZorvaneBaseSceneManager, engine::Component, HideEffectList)
public:
    // Reads the popup count at the moment of the call and watches nothing, so call it again after
    // the count changes.
    void EffectOnOff_Switch();

    std::vector<engine::Ref<engine::Object>> HideEffectList;
};

class ZorvaneMailManager : public ZorvaneBaseSceneManager {
    FIELDS(ZorvaneMailManager, ZorvaneBaseSceneManager)
};

class ZorvaneMainGameManager : public ZorvaneBaseSceneManager {
    FIELDS(ZorvaneMainGameManager, ZorvaneBaseSceneManager)
public:
    // Asks the world anew at each call and keeps no reference, so the answer follows a change of
    // scene.
    static engine::Ref<ZorvaneMainGameManager> i() { return engine::world().first<ZorvaneMainGameManager>(); }
};

class ZorvaneSubGameManager : public ZorvaneBaseSceneManager {
    FIELDS(ZorvaneSubGameManager, ZorvaneBaseSceneManager)
public:
    static engine::Ref<ZorvaneSubGameManager> i() { return engine::world().first<ZorvaneSubGameManager>(); }
};

// The files of a game without a server.
class ZorvaneSingleModeData : public zvSingleTon<ZorvaneSingleModeData> {
    FIELDS(ZorvaneSingleModeData, zvSingleTon<ZorvaneSingleModeData>)
public:
    // Data already written stays under the old name, so changing one of these cuts a player off
    // from it.
    std::string StoryModeDataFileName = "userDataInfo_story.dat";
    std::string UserDataInfoFileName = "userDataInfo.dat";
    std::string UserDataMailInfoFileName = "userDataMailInfo.dat";
    std::string UserDataSkillTrainingFileName = "userDataSkillTainingInfo.dat";
    std::string UserDataRaidFileName = "userDataRaid.dat";
    std::string UserDataCompetitionFileName = "userDataCompetition.dat";
    std::string UserDataMissionFileName = "userDataMission.dat";
    std::string UserDataCollectionFileName = "userDataCollection.dat";
    std::string UserDataContents = "userDataContents.dat";
    std::string UserDataTutorial = "userDataTutorial.dat";
    std::string UserDataFriend = "userDataFriend.dat";
    std::string UserDataTournament = "userDataTournament.dat";
    std::string UserDataAttendance = "userDataAttendance.dat";
    std::string UserDataGuild = "userDataGuild.dat";
};

}  // namespace zorvane
