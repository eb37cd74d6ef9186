/*
 * Declares the tile for one drawn result and the variant that such a result is held in. The owner
 * calls SetData first; started then shows the tile closed, and ShowResult turns it over later. The
 * cards for all three kinds are members of each tile, and the stored result decides which one is
 * shown.
 */
#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/account/models/user_character_info.h"
#include "game/account/models/user_equipment_info_data.h"
#include "game/tables/shop_records.h"

namespace zorvane {

// Declared only, as the tile holds these cards through references.
class EquipThumbnail;
class PlayerThumbnail;
class RewardThumbnail;

using GachaResult = std::variant<Row<JCharacterData>, UserEquipmentPtr, Row<JGacha_ItemData>>;

// One result of a draw: first a ball or a bag in the colour of its rarity, then its card.
class GachaResultItem : public engine::Component {
    FIELDS(GachaResultItem, engine::Component, m_sprBall, m_sprBox, m_sprBox_Lid, m_panelResult, m_PlayerName,
           m_PlayerTeamMark, m_PlayerTeamName, m_Effect, m_EffectLegend, m_Effect_Box, m_Effect_Box_Legend,
           m_Effect_Tier_Legend, m_Effect_Tier_Legend_6, m_Effect_Tier_Hero, m_ThumbPlayer, m_ThumbEquip, m_ThumbReward)
public:
    void SetData(int index, GachaResult result);
    void SetData(int index, const UserCharacterPtr& info);
    void ShowItem();      // closed
    void ShowResult();    // revealed
    void LeaveOutTeam();  // where a tile is too small for its name
    // Independent of the result and its rarity; the window switches it on when it starts and off
    // when it pauses.
    void SetResultPanelEffectEnable(bool isActive) { engine::show(m_Effect_Tier_Legend_6, isActive); }

    int INDEX() const { return m_index; }
    // These three return the tile's cards whatever the result is, so a card that is returned need
    // not be the one in view.
    engine::Ref<PlayerThumbnail> THUMB_PLAYER() const { return m_ThumbPlayer; }
    engine::Ref<EquipThumbnail> THUMB_EQUIP() const { return m_ThumbEquip; }
    engine::Ref<RewardThumbnail> THUMB_REWARD() const { return m_ThumbReward; }

    // Needs the result from SetData by now, or the ball and bag stay undressed.
    void started() override { ShowItem(); }

private:
    // Reads the result without checking it, so callers must first make sure that there is one.
    bool isBag() const { return std::holds_alternative<Row<JGacha_ItemData>>(*m_result); }
    void reveal(const Row<JCharacterData>& character);
    void reveal(const UserEquipmentPtr& item);
    void reveal(const Row<JGacha_ItemData>& reward);
    // Takes its reference by value, so that it keeps its own copy across the waits.
    engine::Routine CoEffect(engine::Ref<engine::Object> effect);

    // The ball stands for characters and equipment, the box with its lid for goods.
    engine::Ref<engine::Sprite> m_sprBall, m_sprBox, m_sprBox_Lid;
    engine::Ref<engine::Object> m_panelResult;
    engine::Ref<engine::Label> m_PlayerName, m_PlayerTeamName;
    engine::Ref<engine::Texture> m_PlayerTeamMark;
    engine::Ref<engine::Object> m_Effect, m_Effect_Box;                                            // at the reveal
    engine::Ref<engine::Object> m_EffectLegend, m_Effect_Box_Legend;                               // before it
    engine::Ref<engine::Object> m_Effect_Tier_Legend, m_Effect_Tier_Legend_6, m_Effect_Tier_Hero;  // after it
    engine::Ref<PlayerThumbnail> m_ThumbPlayer;
    engine::Ref<EquipThumbnail> m_ThumbEquip;
    engine::Ref<RewardThumbnail> m_ThumbReward;

    // The place in the draw, counted from 0; -1 until SetData.
    int m_index = -1;
    // Empty until SetData, which is what ShowItem and ShowResult test.
    std::optional<GachaResult> m_result;
    engine::RoutineSlot m_coEffectTimer;
};

}  // namespace zorvane
