/*
 * Fills the popup that asks before a level-up and the one that shows its result. The confirmation
 * only adds a warning when the materials deserve one. The result popup counts from the old state
 * to the new one in a coroutine, which moves a working copy of the item up level by level while a
 * gauge sound loops. However the count ends, by running out or by a skip, the exact final values
 * are written last.
 */
#include "game/ui/equipment/growth/level_up_popups.h"

#include "engine/base/format.h"
#include "game/account/models/user_equipment_info_data.h"
#include "game/content/sound_manager.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/equipment/equip_parts.h"
#include "game/ui/equipment/growth/feeding.h"
#include "game/ui/widgets/cards/card_looks.h"

namespace zorvane {

using engine::format;
using engine::toText;

COMPONENT(PopupEquipLevelUpConfirm)
COMPONENT(PopupEquipLevelUpResult)

namespace {

// The count takes about five seconds whatever the gain: 1000 points pass at 200 a second, 50 at 10
// a second.
constexpr float kShareInASecond = 0.2f;  // of the whole gain

}  // namespace

void PopupEquipLevelUpConfirm::SetData(const UserEquipments& materialList) {
    const std::string_view key = feedWarning(materialList);
    // Writes an empty text when there is nothing to warn of, which also clears a warning left from
    // before.
    setText(m_lblWarning, key.empty() ? "" : GetUIText(key));
}

void PopupEquipLevelUpResult::Init() {
    PopupBase::Init();
    onClick(m_btnBackPanel, this, &PopupEquipLevelUpResult::OnClickSkip);
    onClick(m_btnConfirm, this, &PopupEquipLevelUpResult::OnClickClose);
}

void PopupEquipLevelUpResult::SetClose() {
    // Closing during the count may keep coExpUpdate from reaching its own stop, and the loop would
    // play on.
    SoundManager::ins()->StopSFXLoop();
    PopupBase::SetClose();
}

void PopupEquipLevelUpResult::SetData(UserEquipmentPtr dataBefore, UserEquipmentPtr dataAfter, bool) {
    m_DataBefore = std::move(dataBefore);
    m_DataAfter = std::move(dataAfter);
    // Reset before the routine starts, as a skip left over from an earlier showing would end the
    // new count at once.
    m_isSkip = false;
    m_Heading->Show(m_DataAfter, false);
    setText(m_lblLevel_Before, levelText(m_DataBefore->level));
    m_running = run(coExpUpdate());
}

engine::Routine PopupEquipLevelUpResult::coExpUpdate() {
    SoundManager::ins()->PlayUISoundLoop("UIFX_Gauge_Loop");
    // The count raises the level on a copy. m_DataBefore has to stay as it was, because UpdateStat
    // measures the gain against it.
    const UserEquipmentPtr shown = copyOf(*m_DataBefore);
    const auto _changeExp = static_cast<float>(m_DataAfter->exp - m_DataBefore->exp);
    auto _curExp = static_cast<float>(shown->EXP_CURRENT());
    UpdateStat(*shown);

    // With no gain the body never runs and the final state appears straight away.
    for (float counted = 0; counted < _changeExp && !m_isSkip;) {
        const float step = engine::frameTime() * _changeExp * kShareInASecond;
        counted += step;
        _curExp += step;
        // Climbs at most one level a frame and carries the surplus over: 120 of 100 leaves 20 on
        // the next level. The test against the final level keeps the count from climbing past the
        // real result.
        if (const auto _curExpMax = static_cast<float>(shown->GetRequireExp(shown->level));
            shown->level < m_DataAfter->level && _curExp >= _curExpMax) {
            _curExp -= _curExpMax;
            ++shown->level;
            UpdateStat(*shown);
        }
        showBar(shown->level, _curExp, false);
        co_await engine::fixedStep();
    }
    SoundManager::ins()->StopSFXLoop();
    // Frame steps overshoot and a skip falls short, so the end is taken from the item itself and
    // not from the counters.
    showBar(m_DataAfter->level, static_cast<float>(m_DataAfter->EXP_CURRENT()), true);
    UpdateStat(*m_DataAfter);
}

// At the highest level the bar is full. While counting, the label then shows the top-level text
// and no experience; the final call writes the level itself and "(0/0)".
void PopupEquipLevelUpResult::showBar(int level, float exp, bool isFinal) {
    const bool isAtCap = level >= tables().GetGlobalData()->EquipMaxLevel;
    const auto need = static_cast<float>(m_DataAfter->GetRequireExp(level));
    const float share = isAtCap || need <= 0 ? 1 : exp / need;
    setText(m_lblLevel_After, isAtCap && !isFinal ? topLevelText() : levelText(level));
    setText(m_lblExp, !isAtCap ? format("({0:N0} / {1:N0})", exp, need) : isFinal ? "(0/0)" : "");
    // Cut off and not rounded while counting, so a share of 0.996 shows 99 and the bar doesn't
    // claim 100 before the level is full.
    setText(m_lblProgress, percentText(toText(isFinal ? share * 100 : std::trunc(share * 100), "N0")));
    setValue(m_ProgressBar, share);
}

void PopupEquipLevelUpResult::UpdateStat(const UserEquipmentInfoData& item) {
    const UserEquipmentInfoData::StatInfo stat = item.STAT_MAIN();
    // On the first call the item is still at its old level, so the arrow stays hidden until the
    // count gains a level.
    show(m_objMainStatArrow, item.level > m_DataBefore->level);
    setText(m_lblMainStatType, stat.Label);
    setText(m_lblMainStatValue, toText(stat.Value, "#.##"));
    setText(m_lblMainStatChange, toText(stat.Value - m_DataBefore->STAT_MAIN().Value, "#.##"));
}

}  // namespace zorvane
