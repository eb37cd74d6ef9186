#pragma once

#include "game/tables/row.h"
#include "game/ui/characters/base_player_sub_view.h"
#include "game/ui/characters/growth/growth_card.h"

namespace zorvane {

class GrowthCost;
struct JCharacterAwakenData;
struct JItem_SubData;

class AwakenSlotButton : public engine::Component {
    FIELDS(AwakenSlotButton, engine::Component, m_State_Complete, m_State_Select)
public:
    enum class eState { NONE = 0, SELECT = 1, COMPLETE = 2 };

    void SetState(eState state);
    void OnClickButton() { ACT_CLICK(INDEX); }

    int INDEX = 0;
    eState STATE = eState::NONE;
    engine::Action<int> ACT_CLICK;

    void created() override { onClick(object().get<engine::Button>(), this, &AwakenSlotButton::OnClickButton); }

private:
    engine::Ref<engine::Object> m_State_Complete, m_State_Select;
};

// A slot's bonus in the overview, lit when the slot is open.
class SlotStatItem : public engine::Component {
    FIELDS(SlotStatItem, engine::Component, m_active, m_deactive)
public:
    void Show(std::string_view bonus, bool isOpen);

private:
    engine::Ref<engine::Object> m_active, m_deactive;
};

// Opens the slots of a character beyond its last limit break, in any order; each gives a bonus and a higher level cap.
// The window's menu does not lead here.
class PlayerWindow_Awaken : public BasePlayerSubView {
    FIELDS(PlayerWindow_Awaken, BasePlayerSubView, m_listSlot, m_ViewStat, m_ViewStat_Item, m_ViewSource,
           m_ViewSource_Top_StatDesc, m_Cost, m_btnAwaken, m_btnChangePiece)
public:
    void Init() override;
    // The selection stays as long as the character is the same.
    void SetData(UserCharacterPtr character, const std::string& arg0) override;

    static std::string StatToString(const std::string& statName, float value);  // "Attack+200"

private:
    Row<JCharacterAwakenData> rowAt(int index) const;  // none beyond the character's slots
    void UpdateView();
    void UpdateSlot();
    void UpdateSlotSourceView();
    void UpdateAwakenStatView();
    void UpdateAwakenButtonView();

    void OnClickSlot(int index);
    static void OnClickSubItem(const JItem_SubData& item);
    static void OnClickChangePiece();
    void OnClickAwaken();
    void RequestCharacterAwaken();
    void ReceiveCharacterAwaken(bool isSuccess);

    std::vector<engine::Ref<AwakenSlotButton>> m_listSlot;
    std::vector<engine::Ref<SlotStatItem>> m_ViewStat_Item;
    engine::Ref<engine::Object> m_ViewStat, m_ViewSource;
    engine::Ref<engine::Label> m_ViewSource_Top_StatDesc;
    engine::Ref<GrowthCost> m_Cost;
    engine::Ref<engine::Button> m_btnAwaken, m_btnChangePiece;

    Row<JCharacterAwakenData> m_CurAwakenData;  // always of a closed slot
    UserCharacterPtr m_infoBefore;
};

class PopupPlayerAwaken : public PopupGrowthConfirm {
    FIELDS(PopupPlayerAwaken, PopupGrowthConfirm)
public:
    void SetData(const UserCharacterPtr& character) { SetCharacter(*character); }

private:
    void SetCharacter(const UserCharacterInfo& character);
};

}  // namespace zorvane
