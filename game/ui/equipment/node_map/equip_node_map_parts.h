#pragma once

#include "engine/objects/world.h"
#include "engine/widgets/basic_widgets.h"
#include "game/account/models/user_equipment_info_data.h"
#include "game/account/owned.h"
#include "game/tables/equipment_rules.h"
#include "game/tables/item_records.h"
#include "game/tables/row.h"
#include "game/ui/widgets/scopes.h"

namespace zorvane {

// A node on the map. Its object is named by its number.
class EquipNodeMapPoint : public engine::Component {
    FIELDS(EquipNodeMapPoint, engine::Component, m_State_Close, m_State_Close_Icon, m_State_Open, m_State_Open_Icon,
           m_State_Complete, m_State_Complete_Icon, m_Select)

public:
    int NUM() const { return m_Num; }
    const Row<JEquipNodeMapData>& DATA() const { return m_Data; }  // none where the map has no such node
    eEquipNodeMapNodeState STATE() const { return m_state; }
    bool SELECT() const { return m_isSelect; }

    void SetData(Row<JEquipNodeMapData> data, std::string_view mapName);
    void SetState(eEquipNodeMapNodeState state);
    void SetSelect(bool isSelect);
    // Each stops the effect before it, whose action then never runs.
    void ShowEffct_Complete(engine::Action<> done);
    void ShowEffct_Open(engine::Action<> done);
    void OnClickStage() { ACT_CLICK(this); }

    engine::Action<engine::Ref<EquipNodeMapPoint>> ACT_CLICK;

    void created() override;

private:
    void UpdateIcon();
    void UpdateState();

    engine::Ref<engine::Object> m_State_Close, m_State_Open, m_State_Complete, m_Select;
    engine::Ref<engine::Sprite> m_State_Close_Icon, m_State_Open_Icon, m_State_Complete_Icon;
    int m_Num = 0;
    Row<JEquipNodeMapData> m_Data;
    eEquipNodeMapNodeState m_state = eEquipNodeMapNodeState::CLOSE;
    std::string m_theme;  // what the map's effects are named after
    bool m_isSelect = false;
    ScopedObject m_EffectSelect;
    engine::RoutineSlot m_coShowOpenEffect;
};

// The link between two nodes, which lights up from either end.
class EquipNodeMapLine : public engine::Component {
    FIELDS(EquipNodeMapLine, engine::Component, m_Line, m_line_On)

public:
    int GROUND_FROM() const { return m_Ground_From; }
    int GROUND_TO() const { return m_Ground_To; }
    bool ACTIVE() const { return m_isActive; }

    static float GetDegress(engine::Vec3 from, engine::Vec3 to);
    void SetLook(int from, int to, const engine::Object& target);
    void ActiveLine(bool isActive);
    void StartAnimation(int start, int end, engine::Action<> done);  // nothing at all on a line that is lit

private:
    engine::Routine coStartAnimation(engine::Action<> done);

    engine::Ref<engine::Sprite> m_Line, m_line_On;
    int m_Ground_From = 0, m_Ground_To = 0;
    bool m_isActive = false;
    engine::RoutineSlot m_coStartAnimation;
};

// Covers the nodes of a rarity and grade until the ring has reached it.
class EquipNodeMapGradeLimit : public engine::Component {
    FIELDS(EquipNodeMapGradeLimit, engine::Component, m_Panel, m_Active, m_btnActive, m_lblMessage_Active, m_Close,
           m_btnLock, m_lblMessage_Close, m_lblMessage_Close_Sub, m_eRarity, m_eGrade)

public:
    ePARTS_RARITY RARE() const { return m_eRarity; }
    ePARTS_GRADE GRADE() const { return m_eGrade; }

    void SetData(UserEquipmentPtr item);
    void UpdateView();
    void ShowOpenEffect(engine::Action<> done);
    void OnClickActive();  // not while the effect plays
    void OnClickLock();

    engine::Action<> ACT_UPGRADE;

    void created() override;

private:
    engine::Ref<engine::Object> m_Panel, m_Active, m_Close;
    engine::Ref<engine::Button> m_btnActive, m_btnLock;
    engine::Ref<engine::Label> m_lblMessage_Active, m_lblMessage_Close, m_lblMessage_Close_Sub;
    ePARTS_RARITY m_eRarity = ePARTS_RARITY::NONE;
    ePARTS_GRADE m_eGrade = ePARTS_GRADE::NONE;
    UserEquipmentPtr m_equip;
    engine::RoutineSlot m_coShowOpenEffect;
};

}  // namespace zorvane
