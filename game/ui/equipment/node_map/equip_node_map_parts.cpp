/*
 * Shows and animates the nodes of a map, the lines between them and the covers over grades not yet
 * reached. Nodes and lines show the state they are given, while a cover works out from the ring
 * whether its promotion is available. Effects and line fills run as routines that call an action
 * at their end, which lets the owner chain one step to the next. Taps on a node or an available
 * cover go out through actions too.
 */
#include "game/ui/equipment/node_map/equip_node_map_parts.h"

#include "engine/base/format.h"
#include "engine/motion/effect.h"
#include "game/app/common/constants.h"
#include "game/content/sound_manager.h"
#include "game/tables/ui_text.h"
#include "game/ui/framework/window_manager/window_manager.h"

namespace zorvane {

using engine::format;
using engine::Ref;

COMPONENT(EquipNodeMapPoint)
COMPONENT(EquipNodeMapLine)
COMPONENT(EquipNodeMapGradeLimit)

using enum eEquipNodeMapNodeState;

namespace {

constexpr std::string_view kMapPrefix = "NodeMap_";
constexpr float kLineTime = 0.5f;

// On the map's own layer, which only its camera sees.
Ref<engine::Object> openEffect(ScopedObject& holder, std::string_view name, const Ref<engine::Object>& parent) {
    const Ref<engine::Object> effect = holder.open(name, parent);
    if (effect) effect->setLayerBelow(parent->layer());
    return effect;
}

// One that is missing, or that never ends, is not waited for.
engine::Routine playEffect(std::string name, Ref<engine::Object> parent, engine::Action<> done) {
    {
        // The inner block ends the holder before done() runs, so the next step does not begin
        // while this effect is still held. The parameters are taken by value because the routine
        // outlives the call that started it.
        ScopedObject holder;
        const Ref<engine::Object> effect = openEffect(holder, name, parent);
        if (effect) SoundManager::ins()->PlayUISound(name);
        // Even a missing effect takes this frame, so done() is not called from within the call
        // that started the effect.
        co_await engine::nextFrame();
        if (const auto length = effect ? engine::effectLength(*effect) : std::nullopt)
            co_await engine::realSeconds(*length);
    }
    done();
}

std::string gateText(std::string_view colour, std::string_view textId, ePARTS_GRADE grade) {
    // The inner pass puts the text into the colour's template, the outer one puts the grade's name
    // into the result.
    return format(format(colour, GetUIText(textId)), engine::enumName(grade));
}

}  // namespace

void EquipNodeMapPoint::created() {
    // A name that is no number gives 0, which the map also uses for no selection.
    m_Num = engine::parseNumber<int>(object().name()).value_or(0);
    onClick(object().get<engine::Button>(), this, &EquipNodeMapPoint::OnClickStage);
}

void EquipNodeMapPoint::SetData(Row<JEquipNodeMapData> data, std::string_view mapName) {
    m_Data = std::move(data);
    // "NodeMap_Fire" would give "Fire", and with it the effect "UIFX_NodeOpen_Fire". A name
    // without the prefix is used whole.
    m_theme = mapName.starts_with(kMapPrefix) ? mapName.substr(kMapPrefix.size()) : mapName;
    UpdateIcon();
}

// An icon named "Node1" needs three sprites: Node1_black, Node1_off and Node1_on.
void EquipNodeMapPoint::UpdateIcon() {
    setSprite(m_State_Close_Icon, m_Data->NodeIcon + "_black");
    setSprite(m_State_Open_Icon, m_Data->NodeIcon + "_off");
    setSprite(m_State_Complete_Icon, m_Data->NodeIcon + "_on");
}

void EquipNodeMapPoint::SetState(eEquipNodeMapNodeState state) {
    m_state = state;
    UpdateState();
}

void EquipNodeMapPoint::UpdateState() {
    show(m_State_Close, m_state == CLOSE);
    show(m_State_Open, m_state == ACTIVE);
    show(m_State_Complete, m_state == COMPLETE);
    // Selection is independent of the state, so a closed node can be selected as well.
    show(m_Select, m_isSelect);
}

void EquipNodeMapPoint::SetSelect(bool isSelect) {
    // Leaves when nothing changes, so selecting a node twice does not open its effect again.
    if (std::exchange(m_isSelect, isSelect) == isSelect) return;
    UpdateState();
    if (!isSelect) return m_EffectSelect.close();
    openEffect(m_EffectSelect, "UIFX_Node_Choice_" + (hasCondition(*m_Data) ? "Big" : m_theme), m_Select);
}

void EquipNodeMapPoint::ShowEffct_Complete(engine::Action<> done) {
    m_coShowOpenEffect = run(playEffect("UIFX_NodeOpen_" + m_theme, &object(), std::move(done)));
}

void EquipNodeMapPoint::ShowEffct_Open(engine::Action<> done) {
    m_coShowOpenEffect = run(playEffect("UIFX_NodeOpen_Open", &object(), std::move(done)));
}

float EquipNodeMapLine::GetDegress(engine::Vec3 from, engine::Vec3 to) {
    // atan2 copes with upright lines, where x does not change: from (0, 0) to (0, 5) is 90
    // degrees.
    return std::atan2(to.y - from.y, to.x - from.x) * 180 / std::numbers::pi_v<float>;
}

// Angle and length are measured from the line's own place, so it must already stand on its first
// node. From (0, 0) to (30, 40) it is turned by about 53 degrees and 50 long.
void EquipNodeMapLine::SetLook(int from, int to, const engine::Object& target) {
    m_Ground_From = from;
    m_Ground_To = to;
    object().setAngles({0, 0, GetDegress(object().position(), target.position())});
    const float length = std::round((target.position() - object().position()).length());
    for (const auto& sprite : {m_Line, m_line_On})
        if (sprite) sprite->setSize(length, sprite->height());
}

void EquipNodeMapLine::ActiveLine(bool isActive) {
    m_isActive = isActive;
    show(m_Line, !isActive);
    m_line_On->setFill(isActive ? 1 : 0);
}

void EquipNodeMapLine::StartAnimation(int start, int, engine::Action<> done) {
    if (m_isActive) return;
    // The light spreads from the node that was opened: a line from 3 to 7 started at 7 fills from
    // the right.
    m_line_On->setFillFrom(start == m_Ground_From ? engine::FillFrom::Left : engine::FillFrom::Right);
    m_coStartAnimation = run(coStartAnimation(std::move(done)));
}

engine::Routine EquipNodeMapLine::coStartAnimation(engine::Action<> done) {
    for (float passed = 0; passed < kLineTime;) {
        passed += engine::frameTime();
        m_line_On->setFill(passed / kLineTime);
        co_await engine::nextFrame();
    }
    // The last step may run past the full length, so the end state is set outright. It comes
    // before done(), which then finds the line lit.
    ActiveLine(true);
    done();
}

void EquipNodeMapGradeLimit::created() {
    onClick(m_btnActive, this, &EquipNodeMapGradeLimit::OnClickActive);
    onClick(m_btnLock, this, &EquipNodeMapGradeLimit::OnClickLock);
}

void EquipNodeMapGradeLimit::SetData(UserEquipmentPtr item) {
    m_equip = std::move(item);
    UpdateView();
}

void EquipNodeMapGradeLimit::UpdateView() {
    if (!m_equip) return;
    const ItemEquipInfo& ring = m_equip->TABLE();
    const auto gradeBelow = ePARTS_GRADE(static_cast<int>(m_eGrade) - 1);
    // The LEGEND cover of grade A is available to any ring. The others ask for their own rarity
    // and exactly the grade below: for a cover of grade 3, a ring of grade 2 passes and one of
    // grade 1 does not.
    const bool isAvailable = (m_eRarity == ePARTS_RARITY::LEGEND && m_eGrade == ePARTS_GRADE::A) ||
                             (ring.RARITY() == m_eRarity && ring.GRADE() == gradeBelow);
    // Either a lower rarity or a lower grade is enough to keep the cover up, whether or not the
    // promotion is available.
    show(m_Panel, ring.RARITY() < m_eRarity || ring.GRADE() < m_eGrade);
    show(m_Active, isAvailable);
    show(m_Close, !isAvailable);

    constexpr std::string_view green = Constants::COLOR_TEXT_GREEN_CODE, red = Constants::COLOR_TEXT_RED_CODE;
    setText(m_lblMessage_Active, gateText(green, "PrivateEquip_OpenAbility_Promotion_Available", m_eGrade));
    setText(m_lblMessage_Close, gateText(red, "PrivateEquip_OpenAbility_Need_Promotion_Before", m_eGrade));
    setText(m_lblMessage_Close_Sub, gateText(red, "PrivateEquip_OpenAbility_Need_Promotion_Before_Grade", gradeBelow));
}

void EquipNodeMapGradeLimit::ShowOpenEffect(engine::Action<> done) {
    m_coShowOpenEffect = run(playEffect("UIFX_NodeOpen_GradeUp", &object(), std::move(done)));
}

void EquipNodeMapGradeLimit::OnClickActive() {
    if (!m_coShowOpenEffect.running()) ACT_UPGRADE();
}

void EquipNodeMapGradeLimit::OnClickLock() { toast("PrivateEquip_Promotion_ToastMsg_Promotion_Failure"); }

}  // namespace zorvane
