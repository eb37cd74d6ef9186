#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/account/models/user_character_info.h"
#include "game/account/models/user_equipment_info_data.h"
#include "game/ui/framework/popup_base.h"
#include "game/ui/framework/window_manager/window_manager.h"

namespace engine {
class Animator;
}

namespace zorvane {

class AnimationEventListner;
class EquipThumbnail;
class StatRow;
struct RewardDatabase;

// A part of a draw that fills the screen, and that can be skipped from its first frame on.
class GachaShow : public PopupBase {
    FIELDS(GachaShow, PopupBase, m_btnSkip)
public:
    void Init() override;
    void SetClose() override;
    void OnClickSkip() { OnClickClose(); }
    void AnimationFinish(const std::string& text);

    engine::Action<> ACT_FINISH;  // once, whatever closes it

private:
    engine::Ref<engine::Button> m_btnSkip;
};

// Opens a show and fills it with `data`. `finish` runs also when it cannot open.
template <class Show, class... Data>
engine::Ref<Show> playShow(engine::Action<> finish, const Data&... data) {
    const engine::Ref<Show> opened = windows().ShowPopup<Show>();
    if (opened) {
        opened->ACT_FINISH = std::move(finish);
        opened->SetData(data...);
    } else {
        finish();
    }
    return opened;
}

// The opening of a character draw: it waits for the player's throw, and then hints at the best that was drawn.
class PopupGachaStart : public GachaShow {
    FIELDS(PopupGachaStart, GachaShow, m_EffectAnimator, m_EffectStart, m_EffectClick, m_lblCharMessage, m_btnStart,
           m_EventrListner)
public:
    // Without a list or a bundle it closes at once.
    void SetData(const std::vector<int>& listCharID);
    void SetData(const RewardDatabase* reward);
    void SetData(int rarity);
    void OnClickStart();
    void OnChangeMessage(int index);

private:
    engine::Routine CoInvite();

    engine::Ref<engine::Animator> m_EffectAnimator;
    engine::Ref<engine::Object> m_EffectStart, m_EffectClick;
    engine::Ref<engine::Label> m_lblCharMessage;
    engine::Ref<engine::Button> m_btnStart;
    engine::Ref<AnimationEventListner> m_EventrListner;
    int m_Rarity = 1;
    engine::RoutineSlot m_coStartAnimation;
};

// The opening of an item draw, which plays by itself.
class PopupGachaStart_SubItem : public GachaShow {
    FIELDS(PopupGachaStart_SubItem, GachaShow, m_EventrListner)
public:
    void SetData();

private:
    engine::Ref<AnimationEventListner> m_EventrListner;
};

// Presents what was drawn, one after another: its owner fills it anew for each.
class PopupGachaOpen : public GachaShow {
    FIELDS(PopupGachaOpen, GachaShow, m_btnNext, m_SpecialChar, m_CharBackground, m_PlayerView, m_PlayerView_Animator,
           m_Player_Element_BG, m_TopFrame, m_BottomFrame, m_sprBall, m_sprRays, m_LegendSparks, m_lblRarity, m_lblName,
           m_sprElement, m_sprAttribute, m_listStar, m_EquipView, m_EquipThumb, m_Equip_Item_Name, m_Equip_Item_Rarity,
           m_Equip_Item_Desc, m_Main_Stat, m_list_Option_Stat)
public:
    void Init() override;
    void SetData(const Row<JCharacterData>& row);
    void SetData(const UserCharacterPtr& character);
    void SetData(const UserEquipmentPtr& item);
    void ShowCharacter(const std::string& text);
    // Hurries an entrance that is under way; after it, asks for the next result.
    void OnClickNext();
    void FinishPopup() { OnClickSkip(); }

    engine::Action<> ACT_NEXT;

private:
    void showRarity(int rarity);

    engine::Ref<engine::Button> m_btnNext;
    engine::Ref<engine::Object> m_PlayerView, m_LegendSparks, m_EquipView;
    engine::Ref<engine::Animator> m_PlayerView_Animator;
    engine::Ref<engine::Texture> m_SpecialChar, m_CharBackground, m_Player_Element_BG;
    engine::Ref<engine::Sprite> m_TopFrame, m_BottomFrame, m_sprBall, m_sprRays, m_sprElement, m_sprAttribute;
    std::vector<engine::Ref<engine::Sprite>> m_listStar;
    engine::Ref<engine::Label> m_lblRarity, m_lblName, m_Equip_Item_Name, m_Equip_Item_Rarity, m_Equip_Item_Desc;
    engine::Ref<EquipThumbnail> m_EquipThumb;
    engine::Ref<StatRow> m_Main_Stat;
    std::vector<engine::Ref<StatRow>> m_list_Option_Stat;

    Row<JCharacterData> m_PlayerInfo;
    bool m_hasAppeared = false;  // also without a picture
};

}  // namespace zorvane
