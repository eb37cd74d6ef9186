#pragma once

#include "game/app/singletons.h"

namespace zorvane {

class ZVInGameUIManager : public MonoSingletonForOneScene<ZVInGameUIManager> {
    FIELDS(ZVInGameUIManager, MonoSingletonForOneScene<ZVInGameUIManager>)
public:
    void ProcessBackKey() {}
};

}  // namespace zorvane
