#pragma once

#include "engine/objects/world.h"
#include "engine/widgets/basic_widgets.h"
#include "game/account/models/user_equipment_info_data.h"
#include "game/account/owned.h"

namespace zorvane {

class PlayerThumbnail;

// A row of the bag: a character and what it wears. A worn item opens its details, everything else the character's
// equipment tab.
class PlayerAllEquipItem : public engine::Component {
    FIELDS(PlayerAllEquipItem, engine::Component, m_btnPlayer, m_playerThumb, m_PlayerName, m_PlayerBattlePoint,
           m_Slots)
    HANDLERS(CloseAllPopup)

public:
    void SetData(UserCharacterPtr playerData);
    void OnClickPlayer() { open(PARTS::NONE); }
    void OnClickArmor() { open(PARTS::ARMOR); }
    void OnClickGloves() { open(PARTS::GLOVES); }
    void OnClickArms() { open(PARTS::WAISTBAND); }
    void OnClickHead() { open(PARTS::HAIRBAND); }
    void OnClickShoes() { open(PARTS::SHOES); }
    void OnClickRing() { open(PARTS::RING); }
    void CloseAllPopup();

    engine::Action<int64_t> ACT_SHOW_EQUIP_DETAIL;  // with the character's serial, before the details open
    engine::Action<> ACT_MOVE_PLAYERWINDOW;         // after the window has opened

    void created() override;

private:
    void open(PARTS part);

    engine::Ref<engine::Button> m_btnPlayer;
    engine::Ref<PlayerThumbnail> m_playerThumb;
    engine::Ref<engine::Label> m_PlayerName, m_PlayerBattlePoint;
    std::vector<engine::Ref<engine::Button>> m_Slots;  // by PARTS, from 1; each with a card below it
    UserCharacterPtr m_playerData;
};

}  // namespace zorvane
