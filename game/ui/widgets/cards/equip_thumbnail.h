#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/account/owned.h"
#include "game/tables/row.h"
#include "game/ui/widgets/cards/owned_thumbnail.h"

namespace zorvane {

struct JItem_EquipData;

// The card of a piece of equipment. It ignores a draw while it is out of sight.
class EquipThumbnail : public OwnedThumbnail {
    FIELDS(EquipThumbnail, OwnedThumbnail, m_Button, m_sprEdge, m_Select, m_Thumb, m_bg, m_sprRank, m_lblLevel,
           m_lbNode, m_EnchantFrame, m_lblEnchant, m_Lock, m_State_Equip, m_DisableBlock, m_presetIcon)
    HANDLERS(OnClickThumb)
public:
    using Click = engine::Action<int, UserEquipmentPtr>;

    // Empty, and without clicks. It still knows its item and its actions.
    void Init();

    // Nothing to show empties the card.
    void UpdateView(UserEquipmentPtr inData, bool isEffect = false);
    void UpdateView(const Row<JItem_EquipData>& inData, bool isEffect = false);  // as a new one
    // Draws, and takes clicks. Without an action the one before stays.
    void UpdateButton(int _index, UserEquipmentPtr _data, Click _actClick, bool isEffect = false);
    void UpdateRank();

    const UserEquipmentPtr& INFO() const { return _EquipData; }  // the last owned one

    // Each veils the card when its item is so and lifts the veil otherwise, so the last call counts.
    void ActiveEquipState(bool isDisable = false);  // worn; always takes clicks
    void ActiveLockState(bool isClickAble);
    void ActivePresetState(bool isClickAble);
    // Veils a growth stone and leaves everything else alone.
    void DisAbleGrowStone(bool ableClick);
    void PresetEnable(bool isEnable) { show(m_presetIcon, isEnable); }
    void SetSelect(bool _isSelect);

    Click ACT_CLICK;
    engine::Action<UserEquipmentPtr> ACT_LONG_PRESS;
    void OnClickThumb() { ACT_CLICK(INDEX, _EquipData); }

    void created() override;

private:
    bool longPress() override;
    void drawRow(const JItem_EquipData& row, int level, bool isEffect);
    void drawRank(const JItem_EquipData& row);
    void veil(bool isVeiled, bool isClickAble);

    engine::Ref<engine::Button> m_Button;
    engine::Ref<engine::Sprite> m_sprEdge, m_bg, m_sprRank;
    engine::Ref<engine::Texture> m_Thumb;
    engine::Ref<engine::Label> m_lblLevel, m_lbNode, m_lblEnchant;
    engine::Ref<engine::Object> m_Select, m_EnchantFrame, m_Lock, m_State_Equip, m_DisableBlock, m_presetIcon;

    UserEquipmentPtr _EquipData;
};

}  // namespace zorvane
