/*
 * Lets the player choose the length and options of a series, then starts it by way of the
 * countdown. The slider, the arrows and the number field all change m_chosen, and UpdateSlider
 * brings the other controls, the cost and the confirm button into line with it. In the underground
 * stadium m_least, m_chosen and m_most are floors; otherwise they are numbers of matches. Options
 * are written to the GameManager at each click, while the chosen range is written only on
 * confirmation.
 */
#include "game/match/results/series/popup_story_repeat_battle.h"

#include "engine/base/format.h"
#include "engine/base/numbers.h"
#include "game/app/common/products.h"
#include "game/app/state/user_info.h"
#include "game/match/results/series/popup_repeat_battle_ready.h"
#include "game/net/protocol/payload_records.h"
#include "game/tables/stage_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/stages/entry/entry_stage.h"
#include "game/ui/widgets/forms/count_chooser.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {

using engine::Ref;
using engine::toText;
using SetUp = PopupStoryRepeatBattle;

COMPONENT(PopupStoryRepeatBattle)

namespace {

GameManager& game() { return *GameManager::ins(); }

// Kinds without a ticket of their own, the underground stadium among them, are paid for in shoes.
GoodsId currencyOf(eStageType kind) {
    if (kind == eStageType::Weekly) return GoodsId::WEEKLY_TICKET;
    return kind == eStageType::TeamChallenge ? challengeTicket() : GoodsId::SHOES;
}

eInGameRule ruleOf(eStageType kind) {
    using enum eInGameRule;
    switch (kind) {
        case eStageType::SubStory:
            return INGAME_SUB_STORY;
        case eStageType::Raid:
            return INGAME_RAID;
        case eStageType::Weekly:
            return INGAME_CHALLENGE_DailyBattle;
        case eStageType::UnderGround:
            return INGAME_CHALLENGE_UNDERGROUND;
        case eStageType::TeamChallenge:
            return INGAME_TEAM_CHALLENGE;
        default:
            return INGAME_STORY;
    }
}

// Both ends count, and the rows may come in any order. With costs of 3, 4 and 5 for floors 11 to
// 13, the sum is 12; a range whose last floor lies below its first costs 0.
int shoesForFloors(int first, int last) {
    int shoes = 0;
    for (const Row<JUndergroundStadiumData>& floor : tables().GetUnderGroundStadiumTableData())
        if (floor->FloorNum >= first && floor->FloorNum <= last) shoes += floor->EnergyCount;
    return shoes;
}

// Removes a whole UTF-8 character, not just one byte: bytes of the form 10xxxxxx go first, then
// the byte that leads them. For "12é" that drops two bytes and leaves "12". The text must not be
// empty, since the final pop_back needs a byte to remove.
std::string withoutLastCharacter(std::string text) {
    const auto continuesCharacter = [](char byte) { return (byte & 0xC0) == 0x80; };
    while (text.size() > 1 && continuesCharacter(text.back())) text.pop_back();
    text.pop_back();
    return text;
}

}  // namespace

void SetUp::OfferSeries(int energyCount, eStageType inStageType, engine::Action<> enter) {
    const auto setUp = windows().ShowPopup<SetUp>();
    if (!setUp) return;
    setUp->UpdateView(energyCount, inStageType);
    setUp->ACT_Confirm = [enter, rule = ruleOf(inStageType)] {
        game().currentInGameRule = rule;  // the countdown's question already speaks of it
        // The former record is cleared on confirmation, not on opening, so leaving the set-up
        // keeps it.
        game().storyRepeatBattleRewardList.clear();
        game().ClearRepeatBattleRecord();
        const auto begin = [enter] {
            // Set only when the countdown has run out, and before enter, so that the match begins
            // with the series already on.
            game().isRepeatBattle = true;
            enter();
        };
        PopupRepeatBattleReady::CountDown(begin, [] { game().isRepeatBattle = false; });
    };
}

void SetUp::Init() {
    PopupBase::Init();
    onClick(btn_Left, this, [this] { OnClickBattleCount(false); });
    onClick(btn_Right, this, [this] { OnClickBattleCount(true); });
    onClick(btn_PowerSave, this, &SetUp::OnClickPowerSaveCheck);
    onClick(btn_ResultLose, this, &SetUp::OnClickResultLoseCheck);
    onClick(btn_BaseSpeed, this, &SetUp::OnClickBaseSpeedCheck);
    onClick(btn_X2, this, &SetUp::OnClickX2Check);
    onClick(btn_X4, this, &SetUp::OnClickX4Check);
    onClick(btn_Confirm, this, &SetUp::OnClickConfirm);
    shoesSlider->onChange.set(this, [this] { UpdateSlider(true); });
    m_inputCount->onChange.set(this, &SetUp::OnChangeCount);
}

void SetUp::UpdateView(int energyCount, eStageType inStageType) {
    curStageType = inStageType;
    m_EnergyCount = energyCount;
    const GoodsId currency = currencyOf(curStageType);
    if (IsUnderground()) {
        // The climb starts one floor above the last one cleared: after floor 12, at 13. This has
        // to be set before GetShoesMaxFloor, which counts from m_least.
        m_chosen = m_least = tables().GetUnderGroundStadiumData(game().UnderGroundStadiumLastClearID)->FloorNum + 1;
        m_most = GetShoesMaxFloor();
    } else {
        m_least = 0;
        // Whole matches only: 47 held at a cost of 10 give 4. A cost of zero or less gives 0
        // instead of a division by zero, and the confirm button then stays off.
        m_chosen = m_most = energyCount > 0 ? heldGoods(currency) / energyCount : 0;
    }
    for (const auto& line : {consume, retention})
        line->SetIconTexture(GetProductIconName(ProductType::GOODS, static_cast<int>(currency)));
    retention->SetValue(toText(heldGoods(currency), "N0"));
    showCaptions();
    showOptions();
    // The choice was made above, so the slider has to follow it here.
    UpdateSlider(false);
}

bool SetUp::IsUnderground() const { return curStageType == eStageType::UnderGround; }

void SetUp::showCaptions() {
    const bool climbs = IsUnderground();
    const auto text = [climbs](std::string_view ofClimb, std::string_view ofRepeat) {
        return GetUIText(climbs ? ofClimb : ofRepeat);
    };
    setText(m_lblTitle, text("AutoMatch_Popup_Title", "Story_Repeat_Popup_Title"));
    setText(lb_repeatCountDesc, text("AutoMatch_Popup_EnterMaterial_SubTitle", "Story_Repeat_Popup_Desc"));
    setText(lb_optionTitle, text("AutoMatch_Popup_AutoOption_SubTitle", "Story_Repeat_Popup_OptionText"));
    setText(lb_repeatSpeedTitle, text("AutoMatch_Popup_AutoSpeed_SubTitle", "Story_Repeat_Popup_GameSpeedText"));
    setCaption(btn_ResultLose, text("AutoMatch_Popup_AutoOption_Text_Rematch", "Story_Repeat_Popup_OptionDesc"));
    show(lb_repeatCountDescInfo, climbs);
    show(countLabel, climbs);
    show(m_inputCount, !climbs);
}

// Tries ever longer climbs until one costs more than the shoes held. With 25 shoes and costs of
// 10, 12 and 15 from floor 13 on, the sums are 10, 22 and 37, so the answer is 14. If floor 13
// alone is too dear, the answer is 12, and m_chosen then exceeds m_most. The same happens when the
// top floor has already been cleared, as the loop does not run.
int SetUp::GetShoesMaxFloor() const {
    const int top = tables().GetMaxUnderGroundStadiumFloor();
    for (int floor = m_least; floor <= top; ++floor)
        if (shoesForFloors(m_least, floor) > heldGoods(GoodsId::SHOES)) return floor - 1;
    return top;
}

int SetUp::GetNeedUnderGroundShoes() const { return shoesForFloors(m_least, m_chosen); }

void SetUp::UpdateSlider(bool isSlider) {
    const auto steps = static_cast<float>(FloorDif());
    // The slider's value is a share of the range: from 13 to 17 there are 4 steps, so 0.5 chooses
    // floor 15. The lower bound of 0 keeps the choice at m_least when the range is negative.
    if (isSlider)
        m_chosen = m_least + std::max(0, engine::roundToInt(shoesSlider->value() * steps));
    else
        shoesSlider->setValue(steps == 0 ? 1 : std::max(0.f, static_cast<float>(m_chosen - m_least) / steps));
    // A choice from the slider or the arrows does not count as typed; OnChangeCount sets the mark
    // again after its own call.
    m_isTyped = false;
    if (!IsUnderground()) m_inputCount->setValue(toText(m_chosen, "N0"));
    UpdateViewShoes();
}

void SetUp::UpdateViewShoes() {
    consume->SetValue(toText(IsUnderground() ? GetNeedUnderGroundShoes() : m_chosen * m_EnergyCount, "N0"));
    if (IsUnderground())
        setText(countLabel,
                engine::format(GetUIText("AutoMatch_Popup_EnterMaterial_Selected_Floor"), toText(m_least, "N0"),
                               toText(m_chosen, "N0"), toText(tables().GetMaxUnderGroundStadiumFloor(), "N0")));
    // Rejects both a series of no matches and a climb whose first floor cannot be paid for.
    ZorvaneUtil::SetButtonEnable(btn_Confirm, m_chosen > 0 && m_chosen <= m_most);
}

void SetUp::OnClickBattleCount(bool isAdd) {
    // If m_most lies below m_least, both conditions hold and neither arrow moves the choice.
    if (isAdd ? m_chosen >= m_most : m_chosen <= m_least) return;
    m_chosen += isAdd ? 1 : -1;
    UpdateSlider(false);
}

void SetUp::OnChangeCount() {
    const std::string text = m_inputCount->value();
    if (text.empty()) m_isTyped = true;
    // Text equal to the current choice needs no work, which also ends the change that UpdateSlider
    // causes by writing the field itself.
    if (text.empty() || text == toText(m_chosen, "N0")) return;
    const auto typed = typedCount(text, m_chosen, m_isTyped);
    // Text that gives no count loses its last character, and the choice stays as it was.
    if (!typed) return m_inputCount->setValue(withoutLastCharacter(text));
    // Limited while still 64 bits wide, so that the cast to int cannot cut off a large number.
    // With 4 matches possible, typing 9 chooses 4.
    m_chosen = static_cast<int>(std::clamp<int64_t>(*typed, 0, m_most));
    UpdateSlider(false);
    // Set after UpdateSlider, which clears it. A number that had to be limited does not count as
    // typed.
    m_isTyped = typed == m_chosen;
}

void SetUp::update() {
    // An empty field is left alone while the player is in it. Once it is left empty, the choice
    // goes to the most that can be paid for.
    if (IsUnderground() || m_inputCount->isSelected() || !m_inputCount->value().empty()) return;
    m_chosen = m_most;
    UpdateSlider(false);
}

void SetUp::showOptions() {
    // Drawn from the GameManager's settings each time, so the click handlers only change a setting
    // and call this again.
    const auto check = [](const Ref<engine::Button>& option, bool isOn) { show(option->object().find("Check"), isOn); };
    const eRepeatBattleSpeed speed = game().repeatBattleSpeed();
    check(btn_PowerSave, game().bPowerSaveMode());
    check(btn_ResultLose, game().isRepeatResultLose());
    check(btn_BaseSpeed, speed == eRepeatBattleSpeed::BASE);
    check(btn_X2, speed == eRepeatBattleSpeed::X2);
    check(btn_X4, speed == eRepeatBattleSpeed::X4);
}

void SetUp::OnClickPowerSaveCheck() {
    game().SetPowerSaveMode(!game().bPowerSaveMode());
    showOptions();
}

void SetUp::OnClickResultLoseCheck() {
    game().SetRepeatResultLose(!game().isRepeatResultLose());
    showOptions();
}

void SetUp::OnClickX4Check() { toggleSpeed(eRepeatBattleSpeed::X4); }
void SetUp::OnClickX2Check() { toggleSpeed(eRepeatBattleSpeed::X2); }
void SetUp::OnClickBaseSpeedCheck() { toggleSpeed(eRepeatBattleSpeed::BASE); }

void SetUp::toggleSpeed(eRepeatBattleSpeed speed) {
    // Choosing the current speed a second time returns to BASE; BASE itself cannot be switched
    // off.
    game().SetRepeatBattleSpeed(game().repeatBattleSpeed() == speed ? eRepeatBattleSpeed::BASE : speed);
    showOptions();
}

void SetUp::OnClickConfirm() {
    game().maxRepeatBattleCount = m_chosen;
    // A climb starts one below its first floor, so that the difference to the maximum is the
    // number of floors: 13 to 15 gives 15 - 12 = 3.
    game().RepeatBattleCount = IsUnderground() ? m_least - 1 : 0;
    // Copied before the popup closes, so that the start does not depend on the field afterwards.
    const engine::Action<> begin = ACT_Confirm;
    OnClickClose();
    begin();
}

}  // namespace zorvane
