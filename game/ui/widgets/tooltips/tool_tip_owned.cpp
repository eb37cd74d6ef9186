/*
 * Opens and fills the tooltips for a character or a piece of equipment that the player owns. A
 * long press on a card calls explainBeside, which opens the matching tooltip into a holder, has
 * SetData write it and then places it next to the card; letting go closes the holder. Both
 * tooltips send their common texts through showTexts and their label and value pairs through
 * showLines, which also shortens the frame. An empty owned pointer opens nothing.
 */
#include "game/ui/widgets/tooltips/tool_tip_owned.h"

#include "engine/base/format.h"
#include "game/account/models/user_character_info.h"
#include "game/account/models/user_equipment_info_data.h"
#include "game/tables/ui_text.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/cards/equip_thumbnail.h"
#include "game/ui/widgets/cards/player_thumbnail.h"

namespace zorvane {

COMPONENT(ToolTipChar)
COMPONENT(ToolTipEquip)

namespace {

// Height the frame loses for each option line that stays empty.
constexpr float kLineHeight = 35;

template <class ToolTip, class Owned>
void openBeside(engine::Vec3 cardPlace, const Owned& owned, ScopedObject& holder) {
    // openToolTip can come back empty too, so one test below covers both cases.
    const engine::Ref<ToolTip> tip = owned ? openToolTip<ToolTip>(holder) : nullptr;
    if (!tip) return;
    // SetData changes the frame height, so it runs before the tooltip is placed.
    tip->SetData(owned);
    tip->PlaceBeside(cardPlace);
}

template <class Card>
void explainWith(Card& card) {
    // Both handlers share this holder, so the release closes just what the long press opened, and
    // the holder lives as long as either handler does.
    const auto holder = std::make_shared<ScopedObject>();
    // The generic parameter lets overload resolution pick explainBeside for a character or for
    // equipment. The card's position is read at the press, so a card that has moved since still
    // gets its tooltip in the right place.
    card.ACT_LONG_PRESS = [holder, card = engine::Ref<Card>(&card)](const auto& owned) {
        explainBeside(card->object().worldPosition(), owned, *holder);
    };
    card.LONG_PRESS_END = [holder] { holder->close(); };
}

}  // namespace

void ToolTipOwned::showTexts(std::string_view typeId, std::string_view name, std::string_view description) {
    setText(m_lblRewardType, GetUIText(typeId));
    setText(m_lblRewardName, name);
    setText(m_lblDesc, description);
}

void ToolTipOwned::showLines(const std::vector<Line>& lines, float fullHeight) {
    // The shorter list sets the limit, so neither is indexed past its end.
    const size_t places = std::min(m_listOptionLabel.size(), m_listOptionValue.size());
    for (size_t i = 0; i < places; ++i) {
        // Places without a line are blanked, or they would keep the text of an earlier fill.
        setText(m_listOptionLabel[i], i < lines.size() ? lines[i].label : "");
        setText(m_listOptionValue[i], i < lines.size() ? lines[i].value : "");
    }
    // With 5 places, 3 lines and a full height of 370 the frame becomes 370 - 35 * 2 = 300. The
    // inner min stops the unsigned subtraction from wrapping when there are more lines than
    // places; surplus lines are not shown.
    setFrameHeight(fullHeight - kLineHeight * static_cast<float>(places - std::min(places, lines.size())));
}

void ToolTipChar::SetData(const UserCharacterPtr& character) {
    if (!character) return;
    const JCharacterData& row = *character->m_refCharacterTableData;
    m_Thumb->UpdateView(character);
    showTexts("Commodity_Character", GetUIText(row.NameId), GetUIText(row.DescriptionId));
    setText(m_lblBattlePoint, engine::toText(character->BATTLE_POWER(), "N0"));

    std::vector<Line> skills = {{GetUIText("Player_Skill_DeadlyShoot"), levelText(character->SpecialSkillLevel)},
                                {GetUIText("Player_Skill_StrongShoot"), levelText(character->PowerSkillLevel)},
                                {GetUIText("Player_Skill_DefenceSkill"), levelText(character->DefenceSkillLevel)}};
    // The fourth line appears from level 1 on; below that the frame ends one line earlier.
    if (character->TranscendSkillLevel >= 1)
        skills.push_back({GetUIText("Player_Skill_TranscendenceSkill"), levelText(character->TranscendSkillLevel)});
    showLines(skills, FRAME_HEIGHT);

    // List indexes start at 0 and PARTS at 1, so entry 0 stands for part 1. Each mark shows only
    // if the character wears something there.
    for (size_t i = 0; i < m_listEquip.size(); ++i)
        show(m_listEquip[i], character->GetUserEquipmentInfoData(PARTS(i + 1)) != nullptr);
}

void ToolTipEquip::SetData(const UserEquipmentPtr& equipment) {
    if (!equipment) return;
    m_Thumb->UpdateView(equipment);
    showTexts("Commodity_TopBar_Player_Equip", equipment->TABLE().NAME(), equipment->TABLE().DESC());
    setSprite(m_EquipTypeIcon, partSprite(equipment->TABLE().PART_TYPE()));

    const UserEquipmentInfoData::StatInfo main = equipment->STAT_MAIN();
    setText(m_lblEquipMainOptLabel, main.Label);
    setText(m_lblEquipMainOptValue, engine::toText(main.Value));

    std::vector<Line> options;
    for (const auto& option : equipment->STAT_OPTION()) options.push_back({option.Label, engine::toText(option.Value)});
    showLines(options, FRAME_HEIGHT);
}

void explainBeside(engine::Vec3 cardPlace, const UserCharacterPtr& character, ScopedObject& holder) {
    openBeside<ToolTipChar>(cardPlace, character, holder);
}

void explainBeside(engine::Vec3 cardPlace, const UserEquipmentPtr& equipment, ScopedObject& holder) {
    openBeside<ToolTipEquip>(cardPlace, equipment, holder);
}

void explainWhenHeld(PlayerThumbnail& card) { explainWith(card); }

void explainWhenHeld(EquipThumbnail& card) { explainWith(card); }

}  // namespace zorvane
