/*
 * Plays a character's growth from its old state to its new one, with experience bar, level, battle
 * power and stats running up together. SetData keeps both states and starts the routine, which
 * advances a copy of the old state step by step. When the run ends or is skipped, showFinal writes
 * the figures of the new state, so the end does not depend on how far the run came. Closing stops
 * the looping sound and reports the training to the tutorial.
 */
#include "game/ui/characters/growth/popup_player_level_up_result.h"

#include "engine/base/format.h"
#include "engine/base/numbers.h"
#include "game/content/sound_manager.h"
#include "game/tables/ui_text.h"
#include "game/ui/characters/growth/level_up_rules.h"
#include "game/ui/lobby/tutorial/tutorial_manager.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/growth_texts.h"

namespace zorvane {

using engine::toText;

COMPONENT(PopupPlayerLevelUpResult)

namespace {

constexpr float kGainPerSecond = 0.2f;
constexpr engine::Colour kRaised{0.3483f, 1, 0, 1};

}  // namespace

void reportTrained() { TutorialManager::ins()->OnCustomEvent("PlayerTrained"); }

void PopupPlayerLevelUpResult::Init() {
    PopupGrowthPage::Init();
    // Stays empty until showBattlePower first has a change to show.
    setText(m_lblBattlePowerChange, "");
    onClick(m_btnBackPanel, this, &PopupPlayerLevelUpResult::OnClickSkip);
}

void PopupPlayerLevelUpResult::SetData(UserCharacterPtr before, UserCharacterPtr after, bool isAnimation) {
    m_DataBefore = std::move(before);
    m_DataAfter = std::move(after);
    const JCharacterData& row = *m_DataAfter->m_refCharacterTableData;
    showCharacter(row, isAnimation);
    // Awakened stars take precedence over transcended ones. With grade 5, awaken grade 1 and
    // transcend grade 3, star 1 is awakened, 2 and 3 are transcended, 4 and 5 plain.
    showStars(row.Grade, [this](int star) {
        if (star <= m_DataAfter->GetAwakenGrade()) return kAwakenStar;
        return star <= m_DataAfter->TranscendGrade ? kTranscendStar : kPlainStar;
    });
    run(coExpUpdate());
}

void PopupPlayerLevelUpResult::SetClose() {
    // The popup may close in the middle of the run, when the gauge sound is still looping.
    SoundManager::ins()->StopSFXLoop();
    PopupGrowthPage::SetClose();
    reportTrained();
}

engine::Routine PopupPlayerLevelUpResult::coExpUpdate() {
    SoundManager::ins()->PlayUISoundLoop("UIFX_Gauge_Loop");
    // The run changes this copy only; m_DataBefore must keep its values, as the stats and the
    // power change are measured against it.
    UserCharacterInfo dummyInfo = *m_DataBefore;
    auto _curExp = static_cast<float>(dummyInfo.GetCurrentExp());
    auto _curExpMax = static_cast<float>(dummyInfo.GetCurrentMaxExp(dummyInfo.Level));
    const auto _targetExp = static_cast<float>(m_DataAfter->GetCurrentExp());
    const auto _changeExp = static_cast<float>(m_DataAfter->TotalExp - m_DataBefore->TotalExp);
    setText(m_lblLevel_Before, levelText(dummyInfo.Level));
    setText(m_lblBattlePower, toText(m_DataBefore->BATTLE_POWER(), "N0"));

    // Two counts run side by side: TotalExp decides when the loop ends, _curExp fills the bar of
    // the level shown.
    while (dummyInfo.TotalExp < m_DataAfter->TotalExp && !m_isSkip) {
        const float step = engine::frameTime() * _changeExp * kGainPerSecond;
        _curExp += step;
        dummyInfo.TotalExp += engine::toInt(step);
        // At the final level the bar is held at its target, and the sound stops once it gets
        // there, even if the loop has further steps to go.
        if (dummyInfo.Level >= m_DataAfter->Level) {
            if (_curExp >= _targetExp) SoundManager::ins()->StopSFXLoop();
            _curExp = std::min(_curExp, _targetExp);
        } else if (_curExp >= _curExpMax) {
            // One step raises the level by one at most, and the bar starts again from 0 without
            // the surplus. At the level cap both numbers are left alone, because showRunning shows
            // a full bar there without reading them.
            if (++dummyInfo.Level != m_DataAfter->GetLevelMax()) {
                _curExp = 0;
                _curExpMax = static_cast<float>(m_DataBefore->GetCurrentMaxExp(dummyInfo.Level));
            }
            showBattlePower(dummyInfo);
        }
        showRunning(dummyInfo, _curExp, _curExpMax);
        co_await engine::fixedStep();
    }
    // A skip leaves the loop without passing the stop inside it, so the sound is ended here too.
    SoundManager::ins()->StopSFXLoop();
    showFinal();
}

void PopupPlayerLevelUpResult::showRunning(const UserCharacterInfo& shown, float exp, float need) {
    if (shown.Level == m_DataAfter->GetLevelMax()) {
        setText(m_lblLevel_After, topLevelText());
        setText(m_lblExp, "");
        showBar(1, percentText(100));
    } else {
        setText(m_lblLevel_After, levelText(shown.Level));
        setText(m_lblExp, expText(engine::toInt(exp), engine::toInt(need)));
        // A need of 0 would divide by zero, so the bar then keeps its last state. Otherwise 150 of
        // 400 fills it to 0.375.
        if (need != 0) showBar(exp / need, percentText(engine::toInt(exp / need * 100)));
    }
    UpdateStat(shown);
}

void PopupPlayerLevelUpResult::showFinal() {
    const int level = m_DataAfter->Level;
    if (level == m_DataAfter->GetLevelMax()) {
        // At the cap the need is read from the level below and shown on both sides. With a cap of
        // 50 it is that of level 49, for example 1,200 of 1,200.
        const int need = m_DataAfter->GetCurrentMaxExp(level - 1);
        setText(m_lblLevel_After, GetUIText("Commodity_Max"));
        setText(m_lblExp, expText(need, need));
        showBar(1, GetUIText("Commodity_Max"));
    } else {
        const LevelPreview reached{level, m_DataAfter->GetCurrentExp(), m_DataAfter->GetCurrentMaxExp(level)};
        setText(m_lblLevel_After, levelText(level));
        setText(m_lblExp, expText(reached.Now_Exp, reached.Next_Exp));
        showBar(reached.share(), percentText(engine::roundToInt(reached.share() * 100)));
    }
    showBattlePower(*m_DataAfter);
    UpdateStat(*m_DataAfter);
}

void PopupPlayerLevelUpResult::showBar(float share, std::string_view percent) {
    setValue(m_ProgressBar, share);
    setText(m_lblProgress, percent);
}

void PopupPlayerLevelUpResult::showBattlePower(UserCharacterInfo& shown) {
    const int power = shown.BATTLE_POWER();
    setText(m_lblBattlePower, toText(power, "N0"));
    // The change is counted from the start of the run, not from the last level: 1,000 rising to
    // 1,150 and then 1,300 shows 150, then 300.
    setText(m_lblBattlePowerChange, toText(power - m_DataBefore->BATTLE_POWER(), "N0"));
}

void PopupPlayerLevelUpResult::UpdateStat(const UserCharacterInfo& shown) {
    // Both label lists must follow the order of kGrowthStats and be at least as long. The index
    // moves on only at its last use in the body.
    for (size_t i = 0; const ePARTS_MAIN_STAT stat : kGrowthStats) {
        setText(m_listStat_Before.at(i), toText(m_DataBefore->GetStat(stat), "N0"));
        setText(m_listStat_After.at(i), toText(shown.GetStat(stat), "N0"));
        ChangeStateColor(m_listStat_After[i++], shown, *m_DataBefore, stat);
    }
}

void PopupPlayerLevelUpResult::ChangeStateColor(const engine::Ref<engine::Label>& label, const UserCharacterInfo& shown,
                                                const UserCharacterInfo& before, ePARTS_MAIN_STAT type) {
    // Only a real gain is coloured; an equal or lower value sets the label back to white.
    label->setColour(shown.GetStat(type) > before.GetStat(type) ? kRaised : engine::Colour{1, 1, 1, 1});
}

}  // namespace zorvane
