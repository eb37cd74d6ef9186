/*
 * Declares the tracker, the event it sends and a list that can keep events in debug mode. An event
 * is a name with pairs of filter key and value, which become one JSON text on the way to the
 * service. The enums are read from text by member name.
 */
#pragma once

#include <string>
#include <vector>

#include "game/app/common/singletons.h"

namespace zorvane {

// The paserData methods compare with these member names, so renaming one, even Complate, changes
// which texts are understood.
ENUM(eUserViewPoint, None = 0, Scene_Logo = 1, Scene_Login = 2, TutorialAllClear = 3, TutorialIngame = 4,
     TutorialOutgame = 5, StoryMode = 6, ChallengeMode = 7, CompetitionMode = 8, Shop = 9, Mission = 10,
     TeamLevelUp = 11)
ENUM(eEventAction, None = 0, Touch = 1, View = 2, Complate = 3)
ENUM(eEventType, None = 0, Tutorial = 1, Inap = 2)
ENUM(eConditionType, None = 0, TableID = 1, ProductType = 2, TeamLevel = 3, CustomValue = 4)

struct cTrackerSendData {
    std::string _filterKey, _value;
    FIELDS(cTrackerSendData, void, _filterKey, _value)
};

// m_EmptyData decides whether the text is sent: a message built by hand must set it to false, or
// only the name goes out.
struct cTrackerEventMsg {
    std::string EventName;
    std::string m_SendDataStringFiedMap;
    bool m_EmptyData = true;
};

// Keeps events for looking at them.
struct cTrackerMsgManager {
    void Add(cTrackerEventMsg event);
    void Remove(size_t index);

    // While false, Add drops its event; events already kept stay.
    bool isDebugMode = false;
    std::vector<cTrackerEventMsg> m_MsgList_Debug;
};

// The first attribution service, where the build has switched it on.
class ZorvaneTracker : public zvSingleTon<ZorvaneTracker> {
    FIELDS(ZorvaneTracker, zvSingleTon<ZorvaneTracker>)
public:
    void SetData();
    void OnStart() const;
    // This one only logs.
    void SendEvent(const std::string& _EventName, const std::string& _curValue) const;
    void SendEvent(const std::string& _eventName, const std::vector<cTrackerSendData>& _data) const;
    void SendEvent(const cTrackerEventMsg& _event) const;

    // By their exact names; `None` for any other text.
    static eUserViewPoint paserDataViewPoint(std::string_view text);
    static eEventType paserDataType(std::string_view text);
    static eConditionType paserDataConditionType(std::string_view text);
    static eEventAction paserDataEventAction(std::string_view text);

    // Set once the service is ready; SetData then does no more than log.
    bool isInit = false;
    cTrackerMsgManager MsgManager;

private:
    engine::Routine CoAwaitReady();
};

}  // namespace zorvane
