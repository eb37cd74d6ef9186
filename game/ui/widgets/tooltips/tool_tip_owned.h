#pragma once

#include <vector>

#include "game/account/owned.h"
#include "game/ui/widgets/scopes.h"
#include "game/ui/widgets/tooltips/tool_tip_base.h"

namespace zorvane {

class EquipThumbnail;
class PlayerThumbnail;

// Explains something that the player owns. Its lines stand last: the frame ends with the last one that is used.
class ToolTipOwned : public ToolTipCard {
    FIELDS(ToolTipOwned, ToolTipCard, m_lblRewardType, m_lblRewardName, m_lblDesc, m_listOptionLabel, m_listOptionValue)
protected:
    struct Line {
        std::string label, value;
    };
    void showTexts(std::string_view typeId, std::string_view name, std::string_view description);
    void showLines(const std::vector<Line>& lines, float fullHeight);

private:
    engine::Ref<engine::Label> m_lblRewardType, m_lblRewardName, m_lblDesc;
    std::vector<engine::Ref<engine::Label>> m_listOptionLabel, m_listOptionValue;
};

class ToolTipChar : public ToolTipOwned {
    FIELDS(ToolTipChar, ToolTipOwned, m_Thumb, m_lblBattlePoint, m_listEquip)
public:
    static constexpr float FRAME_HEIGHT = 400;

    void SetData(const UserCharacterPtr& character);

private:
    engine::Ref<PlayerThumbnail> m_Thumb;
    engine::Ref<engine::Label> m_lblBattlePoint;
    std::vector<engine::Ref<engine::Object>> m_listEquip;  // by PARTS, from 1
};

class ToolTipEquip : public ToolTipOwned {
    FIELDS(ToolTipEquip, ToolTipOwned, m_Thumb, m_EquipTypeIcon, m_lblEquipMainOptLabel, m_lblEquipMainOptValue)
public:
    static constexpr float FRAME_HEIGHT = 370;

    void SetData(const UserEquipmentPtr& equipment);

private:
    engine::Ref<EquipThumbnail> m_Thumb;
    engine::Ref<engine::Sprite> m_EquipTypeIcon;
    engine::Ref<engine::Label> m_lblEquipMainOptLabel, m_lblEquipMainOptValue;
};

// Opens the tooltip of what a card shows beside the card's place in the world; nothing for none.
void explainBeside(engine::Vec3 cardPlace, const UserCharacterPtr& character, ScopedObject& holder);
void explainBeside(engine::Vec3 cardPlace, const UserEquipmentPtr& equipment, ScopedObject& holder);

// For a screen that holds the tooltip itself: it hears every press of the card, and a long one with the card's place.
template <class Card, class Screen, class Owned>
void onHold(Card& card, Screen* screen, void (Screen::*press)(bool),
            void (Screen::*longPress)(const Owned&, engine::Vec3)) {
    card.ACT_PRESS = engine::bound(screen, press);
    card.ACT_LONG_PRESS = [screen = engine::Ref<Screen>(screen), longPress,
                           place = engine::Ref(&card.object())](Owned owned) {
        if (screen) (*screen.*longPress)(owned, place->worldPosition());
    };
}

// From now on a long press opens the tooltip of what the card shows, until it is let go.
void explainWhenHeld(PlayerThumbnail& card);
void explainWhenHeld(EquipThumbnail& card);

}  // namespace zorvane
