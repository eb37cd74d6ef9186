#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/account/owned.h"
#include "game/tables/row.h"

namespace zorvane {

struct JCharacterData;

enum class ePlayerType_New { USER = 0, ENEMY = 1 };

// A small picture of a character in the colours of its side. An unknown character leaves it empty.
class zvThumbPlayer_New : public engine::Component {
    FIELDS(zvThumbPlayer_New, engine::Component, spType, spAddStatType, spThumCharIcon, spBack, spBackColor, spEmpty,
           spStar, laLevel)
public:
    ePlayerType_New playerType() const { return _playerType; }
    void SetPlayerType(ePlayerType_New type);

    void DisplayThumbCharacterInfo(int charID, int level, ePlayerType_New type);  // leaves the stars alone
    void DisplayThumbCharacterInfo(const UserCharacterPtr& character, ePlayerType_New type);
    void DisplayThumbCharacterInfo(const Row<JCharacterData>& row, int level, ePlayerType_New type);
    void ClearInfo();
    void SetGrade(int grade);

private:
    bool draw(const Row<JCharacterData>& row, int level, ePlayerType_New type);

    engine::Ref<engine::Sprite> spType, spAddStatType, spThumCharIcon, spBack, spBackColor, spEmpty, spStar;
    engine::Ref<engine::Label> laLevel;
    ePlayerType_New _playerType = ePlayerType_New::USER;
};

}  // namespace zorvane
