/*
 * Fills the information tab with the options, element and type, level, stats and group skills of a
 * character. SetData lets the base class take the character first and goes on only if it has a
 * table row, which the later steps dereference. The lower part holds either the expanded stats or
 * the skills: the expand buttons animate the frame's height, and showLowerHalf swaps the contents
 * once that has finished.
 */
#include "game/ui/characters/window/player_window_info.h"

#include "engine/base/format.h"
#include "engine/base/numbers.h"
#include "engine/motion/widget_tween.h"
#include "game/account/models/user_character_info.h"
#include "game/app/common/constants.h"
#include "game/app/common/zorvane_util.h"
#include "game/tables/ui_text.h"
#include "game/ui/characters/window/group_skill_view.h"
#include "game/ui/characters/window/player_options.h"
#include "game/ui/widgets/cards/card_looks.h"

namespace zorvane {

using engine::format;

COMPONENT(PlayerStatLine)
COMPONENT(PlayerWindow_Info)

namespace {

constexpr engine::Colour COLOR_ADD_STAT{0, 0.6886792f, 0.02754714f, 1};
constexpr float kUnfoldSeconds = 0.15f;

}  // namespace

void PlayerStatLine::created() {
    // The object's name serves both as the name of the stat and as the id of its caption, so
    // renaming the object in the layout changes both.
    eStat = ZorvaneUtil::EnumParse<eCharacterStat>(object().name());
    setText(label, GetUIText(object().name()));
}

void PlayerStatLine::ShowMainStat(const UserCharacterInfo& character) {
    setText(value, format("{0:N0}", GetTotalValue(character, eStat, true)));
    setText(value_equip, format("(+{0:N0})", GetEquipStat(character, eStat)));
}

void PlayerStatLine::ShowRate(const RateSheet& rates) {
    const RateSheet::Rate rate = rates[eStat];
    setText(value, rateText(rate.stat) + "%");
    // An addition of exactly 0 leaves the text empty; a negative one turns it red and others use
    // the green of COLOR_ADD_STAT.
    setText(value_equip, rate.stat_add == 0 ? "" : format("(+ {0})", rateText(rate.stat_add)));
    value_equip->setColour(rate.stat_add < 0 ? Constants::COLOR_TEXT_RED : COLOR_ADD_STAT);
}

void PlayerWindow_Info::Init() {
    onClick(m_btnExpand, this, &PlayerWindow_Info::OnClickExpandOn);
    onClick(m_btnExpandOff, this, &PlayerWindow_Info::OnClickExpandOff);
    m_PlayerOption->ACT_REFRESH_DATA = engine::bound(this, [this](UserCharacterPtr) { ChangePlayerOption(); });
    // The tab starts folded, with the skills visible and the expanded stats hidden.
    showLowerHalf(false);
}

void PlayerWindow_Info::SetData(UserCharacterPtr character, const std::string& arg0) {
    BasePlayerSubView::SetData(std::move(character), arg0);
    if (!m_PlayerData || !m_PlayerData->m_refCharacterTableData) return;
    m_PlayerOption->SetData(m_PlayerData);
    SetStat(*m_PlayerData);
    m_SkillView->SetSkill(m_PlayerData);
}

void PlayerWindow_Info::SetStat(const UserCharacterInfo& character) {
    UpdateElementAndType(*character.m_refCharacterTableData);
    showLevel(character);
    for (const auto& line : m_listMainStat) line->ShowMainStat(character);
    // Built once for the character and shared by all rate lines.
    const RateSheet rates(character);
    for (const auto& line : m_listExpandStatItem) line->ShowRate(rates);
}

void PlayerWindow_Info::UpdateElementAndType(const JCharacterData& row) {
    setSprite(m_Element_Top_Framen, format("Manager_Type_Frame{0}_JP", row.ElementalType));
    setText(m_Element_Label, elementText(row.ElementalType));
    setSprite(m_Type_Icon, attributeSprite(row.AttributeType));
    setText(m_Type_Label, attributeText(row.AttributeType));
}

void PlayerWindow_Info::showLevel(const UserCharacterInfo& character) {
    setText(m_lblLevel, std::to_string(character.Level));
    setText(m_lblLevelMax, format("/{0}", character.GetLevelMax()));
    const int need = character.GetCurrentMaxExp(character.Level);
    float share = 1;
    // At the highest level the bar is full whatever the experience, and a need of 0 gives an empty
    // bar instead of a division by zero. Otherwise 150 of 600 gives 0.25 and the label 25%; the
    // cast keeps this from being an integer division.
    if (!character.IsLevelMax()) share = need == 0 ? 0 : static_cast<float>(character.GetCurrentExp()) / need;
    setText(m_lblLevelPercent, format("{0:N0}%", engine::toInt(share * 100)));
    setValue(m_ProgressBar, share);
}

void PlayerWindow_Info::ActiveRightExpandStat(bool active) {
    // Both contents are hidden while the frame changes its height; the one that belongs to the new
    // state returns when the tween has finished.
    hide(m_StatScrollPanel);
    hide(m_SkillView);
    const float from = active ? RIGHT_FRAME_HEIGHT : RIGHT_FRAME_HEIGHT_EXPAND;
    const float to = active ? RIGHT_FRAME_HEIGHT_EXPAND : RIGHT_FRAME_HEIGHT;
    engine::playTween<engine::TweenHeight>(m_RightViewFrame, from, to, kUnfoldSeconds)
        ->finished.set(this, [this, active] { showLowerHalf(active); });
}

void PlayerWindow_Info::showLowerHalf(bool isExpanded) {
    show(m_StatScrollPanel, isExpanded);
    show(m_btnExpandOff, isExpanded);
    show(m_btnExpand, !isExpanded);
    show(m_SkillView, !isExpanded);
    // Must follow the show call, because SetSkill ignores a hidden view. This catches up on a
    // character that was set while the stats were unfolded; when unfolding, the call has no
    // effect.
    m_SkillView->SetSkill(m_PlayerData);
}

}  // namespace zorvane
