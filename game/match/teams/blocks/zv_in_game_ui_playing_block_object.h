#pragma once

#include "game/match/teams/blocks/block_types.h"
#include "game/match/timing/zv_in_game_timer.h"

namespace engine {
class Label;
class Panel;
class Sprite;
class Texture;
}  // namespace engine

namespace zorvane {

class ZVInGameSkillBaseObject;
class ZVInGameUIBlockDragDropItem;
class ZVInGameUIPlayingBlockObject;
class ZVInGameUIPlayingBlockSlotObject;

using BlockCard = engine::Ref<ZVInGameUIPlayingBlockObject>;
using BlockCards = std::vector<BlockCard>;

// One card of the player's board. It shows its block and tells the board of taps, drags and the slots it reaches; the
// rules are the board's. Cards come from the template cache and go back to it.
class ZVInGameUIPlayingBlockObject : public engine::Component {
    FIELDS(ZVInGameUIPlayingBlockObject, engine::Component, isTestMode)
    HANDLERS(OnPress)
public:
    struct ObjectInfo : ZVInGamePlayingBlockBaseStruct {
        bool isRemoved = false;
        bool isNoUsedSelect = false;  // a lock or a cool time forbids choosing it
        bool isNoSelectForce = false;
        bool isDragable = true;
        bool isDraging = false;
        float curCooltime = 0;
        CharacterRef targetCharCtr;
        engine::Ref<ZVInGameUIPlayingBlockSlotObject> slotObject;
        BlockCard frontBlock, nextBlock;
        // The cards merged with it, itself included and the visible one first. Empty on those that never merge.
        BlockCards blockGroupList;
        engine::Action<> onSelectListener, onDragListener, onDropListener;
        engine::Action<engine::Ref<ZVInGameUIPlayingBlockSlotObject>> onDragSlotChangeListener;
    } info;

    // Show place and finger on this card, or on all.
    bool isTestMode = false;
    inline static bool isShowDebugView = false;

    // None when the kind has no template.
    static BlockCard SpawnBlock(eGamePlayingBlockType type, CharacterRef shooter, CharacterRef partner);
    static eOffenceActionType GetOffenceActionType(const BlockCard& card);

    void created() override { InitUI(); }
    void enabled() override { setTouchable(true); }
    void disabled() override { hideTooltip(); }
    void update() override;

    void Init();
    void InitUI();
    void Clear();
    // Gives it back to the cache, with the cards merged with it.
    void RemoveSelf();

    int groupSize() const { return static_cast<int>(info.blockGroupList.size()); }
    bool is(eGamePlayingBlockType kind) const { return info.curBlockType == kind; }
    bool IsUseableSkill() const;

    void SetCharacterController(CharacterRef shooter, CharacterRef partner);
    void SetTargetCharCtr(CharacterRef target);
    void SetNextBlock(const BlockCard& card);
    void SetFrontBlock(const BlockCard& card);
    void DoForceNoActive(bool used, bool forbid);
    void OnChangeSkillTurnCount(ZVInGameSkillBaseObject& skill);

    void setTouchable(bool touchable);
    void SetBlockDragable(bool dragable);
    void SetDragCollisionPosX(float min, float max);
    void OnPress(bool pressed);
    void DoSelect();
    void DoDrag();
    void DoDrop();
    // Tells nobody. A finger that is still on it moves it no further.
    void cancelDrag();

    void UpdateView();
    void UpdateViewIcon();
    void UpdateBlockLevel();
    void UpdateViewCooltime();
    void UpdateViewForceNoActive();
    void UpdatePower();
    void UpdateViewCharType();
    void UpdateViewDebug();
    void LoadIconResource();
    // Added to what its layout gives each panel.
    void SetPanelDepth(int depth);
    void SetPanelSortOrder(int order);

    void DoShowFxInvoke(bool on);
    // Power saving shows none of these; completions come all the same.
    void DoShowFxCombineBlock();
    void DoShowFxBlockOut();
    void DoShowFxSelect();
    void DoShowFx_BlockTouch(engine::Action<> onFinish);
    void DoShowFx_NoBlock_Break(engine::Action<> onFinish);  // and removes the card
    void DoShowFxClickPlease(bool on);
    void RemoveAllFx();

private:
    struct UIInfo {
        engine::Ref<engine::Object> iconPanel, iconNoUsed, charMiniParent;
        engine::Ref<engine::Sprite> iconSprite, iconMask, frontBoader, frontBoaderEffect, frontBoaderEffectCover;
        engine::Ref<engine::Sprite> blockLevel1, blockLevel2, blockLevel3;
        engine::Ref<engine::Sprite> charClassTypeIcon_Up, charClassTypeIcon_Down;
        engine::Ref<engine::Texture> iconTexture, charIcon, charIconMini;
        engine::Ref<engine::Label> turnCount, powerLabel, debugLabel;
    };
    struct LaidOutPanel {
        engine::Ref<engine::Panel> panel;
        int depth;
        int sortingOrder;
    };

    bool isSpecial() const { return groupSize() == SPECIALBLOCK_GROUP_COUNT; }
    void showElement();
    void refreshCooltime();
    void stopCooltimeView();
    void showTooltip();
    void hideTooltip();
    void touchSlot(const engine::Ref<ZVInGameUIPlayingBlockSlotObject>& slot);
    // An effect that stays behind where the card stands.
    void leaveEffect(std::string_view name, engine::Action<> onFinish);

    UIInfo uiInfo;
    engine::Ref<ZVInGameUIBlockDragDropItem> dragItem;
    std::vector<LaidOutPanel> m_panels;
    std::vector<engine::Ref<engine::Object>> fxList;
    engine::Ref<engine::Object> fxClickPlease;
    TimerPtr cooltimeViewTimer;
    float longPressTime = 0;  // real seconds until a press counts as long
    bool isPressed = false;
    bool tooltipVisible = false;
};

}  // namespace zorvane
