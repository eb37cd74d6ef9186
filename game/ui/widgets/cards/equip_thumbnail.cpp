/*
 * Draws a piece of equipment on a card, either an owned one with its level, reinforcement and
 * marks, or a bare table row shown as new. Both ways meet in drawRow, which sets picture, level
 * and rank. The last owned item stays in _EquipData, and the state methods, the click and the long
 * press work from it. Those state methods share one veil and one button, so a list calls them
 * after the draw.
 */
#include "game/ui/widgets/cards/equip_thumbnail.h"

#include "game/account/models/user_equipment_info_data.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/kind_looks.h"

namespace zorvane {

COMPONENT(EquipThumbnail)

namespace {

std::string reinforcementText(int steps) { return "+ " + std::to_string(steps); }

}  // namespace

void EquipThumbnail::created() {
    // Init and veil use the button without a check, so it has to exist before Init runs.
    if (!m_Button) m_Button = object().getOrAdd<engine::Button>();
    Init();
}

// Resets the look and switches the button off through veil, but leaves _EquipData, INDEX and the
// actions as they were.
void EquipThumbnail::Init() {
    clearPicture(m_Thumb);
    setSprite(m_sprRank, "");
    setSprite(m_bg, ZorvaneUtil::GetEquipRaritySpriteName(1));
    for (const auto& label : {m_lblLevel, m_lbNode, m_lblEnchant}) setText(label, "");
    for (const auto& mark : {m_Lock, m_Select, m_State_Equip, m_presetIcon, m_EnchantFrame}) hide(mark);
    SetEffectExpUp(false);
    veil(false, false);
    onClick(m_Button, this, &EquipThumbnail::OnClickThumb);
}

void EquipThumbnail::UpdateView(UserEquipmentPtr inData, bool isEffect) {
    // This test comes before the item is stored, so a card out of sight keeps its former item as
    // well as its former look.
    if (!object().activeInScene()) return;
    if (!inData) return Init();
    _EquipData = std::move(inData);
    drawRow(*_EquipData->TABLE().row(), _EquipData->level, isEffect);
    if (_EquipData->TABLE().PART_TYPE() != PARTS::RING) setText(m_lbNode, "");
    setText(m_lblEnchant, reinforcementText(_EquipData->reinforceValue));
    PresetEnable(_EquipData->IsPreset());
    show(m_Lock, _EquipData->IsLock);
}

// Leaves _EquipData alone, so INFO and the click still speak of the last owned item. Level 1 and
// "+ 0" stand for a piece that nobody has improved, and appear only if the row can grow.
void EquipThumbnail::UpdateView(const Row<JItem_EquipData>& inData, bool isEffect) {
    if (!object().activeInScene()) return;
    if (!inData) return Init();
    drawRow(*inData, 1, isEffect);
    if (inData->AbleToGrow) setText(m_lblEnchant, reinforcementText(0));
}

void EquipThumbnail::UpdateButton(int _index, UserEquipmentPtr _data, Click _actClick, bool isEffect) {
    if (_actClick) ACT_CLICK = std::move(_actClick);
    // The button is enabled before the draw, because an empty item leads to Init, which must have
    // the last word and switch it off again.
    m_Button->setEnabled(true);
    UpdateView(std::move(_data), isEffect);
    INDEX = _index;
}

void EquipThumbnail::drawRow(const JItem_EquipData& row, int level, bool isEffect) {
    replacePicture(m_Thumb, row.ItemIcon, settingEffectIf(isEffect));
    setText(m_lblLevel, row.AbleToGrow ? levelText(level) : "");
    show(m_EnchantFrame, row.AbleToGrow);
    drawRank(row);
}

// Redraws grade and rarity from the item's current table row, without reloading the picture or
// touching the labels.
void EquipThumbnail::UpdateRank() {
    if (_EquipData) drawRank(*_EquipData->TABLE().row());
}

void EquipThumbnail::drawRank(const JItem_EquipData& row) {
    setSprite(m_sprRank, ZorvaneUtil::GetEquipGradeName(row.Grade));
    showRarity(m_bg, m_sprEdge, row.Rarity);
}

// Veil and clicks are independent: a card can be dimmed and still take clicks, as a worn piece
// does in ActiveEquipState.
void EquipThumbnail::veil(bool isVeiled, bool isClickAble) {
    show(m_DisableBlock, isVeiled);
    m_Button->setEnabled(isClickAble);
}

// The argument is ignored; whether the item is worn decides the veil.
void EquipThumbnail::ActiveEquipState(bool) {
    if (!_EquipData) return;
    show(m_State_Equip, _EquipData->IsEquiped());
    veil(_EquipData->IsEquiped(), true);
}

void EquipThumbnail::ActiveLockState(bool isClickAble) {
    if (_EquipData) veil(_EquipData->IsLock, isClickAble);
}

void EquipThumbnail::ActivePresetState(bool isClickAble) {
    if (_EquipData) veil(_EquipData->IsPreset(), isClickAble);
}

void EquipThumbnail::DisAbleGrowStone(bool ableClick) {
    if (_EquipData && _EquipData->TABLE().IS_GROWSTONE()) veil(true, ableClick);
}

void EquipThumbnail::SetSelect(bool _isSelect) {
    m_isSelect = _isSelect;
    show(m_Select, _isSelect);
}

bool EquipThumbnail::longPress() { return tellLongPress(_EquipData, ACT_LONG_PRESS); }

}  // namespace zorvane
