/*
 * Plays the pages that follow a new grade, a limit break or an awakening. SetData stores the
 * character before and after and starts CoSequence, which awaits the full-screen effect, shows the
 * main view, awaits the page's own CoShowPage and then brings the confirm button. Each page draws
 * the old stars first and lets the new state appear after m_EffectTime. The old and the new
 * character stay side by side in m_ucData_Before and m_ucData, so that stars, caps and gains can
 * be compared.
 */
#include "game/ui/characters/growth/growth_results.h"

#include "engine/base/format.h"
#include "engine/base/numbers.h"
#include "engine/motion/animator.h"
#include "engine/motion/particles.h"
#include "engine/motion/widget_tween.h"
#include "game/ui/characters/growth/growth_skills.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/effects/play_to_end.h"
#include "game/ui/widgets/scopes.h"

namespace zorvane {

using engine::Ref;
using engine::Routine;
using engine::toText;

COMPONENT(PopupPlayerGradeResult)
COMPONENT(PopupPlayerLimitBreakResult)
COMPONENT(PopupPlayerAwakenResult)

namespace {

constexpr float kStarGlow = 0.5f;  // seconds
constexpr float kCountUp = 1;

int gradeOf(const UserCharacterPtr& character) { return character->m_refCharacterTableData->Grade; }

}  // namespace

void PopupGrowthResult::Init() {
    PopupGrowthPage::Init();
    for (const auto& glow : m_listStarEffect) hide(glow);
    hide(m_btnConfirm);
    onClick(m_btnConfirm, this, &PopupGrowthResult::OnClickClose);
}

void PopupGrowthResult::SetData(const UserCharacterPtr& before, UserCharacterPtr after, bool isAnimation) {
    // The old state is copied, while the new one is shared with the caller.
    m_ucData_Before = copyOf(*before);
    m_ucData = std::move(after);
    m_isAnimation = isAnimation;
    // The sequence reads the three fields above, so it starts last.
    StartEffect();
}

Routine PopupGrowthResult::CoSequence() {
    co_await coGradeUpEffect();
    ShowMainView();
    co_await CoShowPage();
    ShowButtonConfirm();
}

Routine PopupGrowthResult::coGradeUpEffect() {
    // These two objects work by their lifetime: they last across the waits below and end with this
    // routine, before ShowMainView runs.
    const BackKeyBlock backKey;
    const HiddenWindow window;
    HideBlocker();
    hide(m_Main);
    show(m_Effect);
    replacePicture(m_EffectThumb, m_ucData_Before->m_refCharacterTableData->CharCutSceneResource);
    // The condition lets SetSkip cut the effect short.
    co_await CoPlayToEnd(m_EffectAnimator, "ChaGradeUp", [this] { return willSkip; });
    co_await engine::fixedStep();
    hide(m_Effect);
    // A skip counts for this effect only and must not carry over to another run.
    willSkip = false;
}

void PopupGrowthResult::ShowMainView() {
    ShowBlocker();
    show(m_Main);
    showCharacter(*m_ucData->m_refCharacterTableData, m_isAnimation);
}

void PopupGrowthResult::showTitle(std::string_view spritePattern) {
    setSprite(m_TitleTextmage, engine::format(spritePattern, m_ucData->m_refCharacterTableData->ElementalType));
}

// Level, power and stats come from the character passed in, but the two level caps always compare
// before with after. The labels must number at least as many as kGrowthStats, since at() throws
// beyond the end.
void PopupGrowthResult::UpdateStat(UserCharacterInfo& character) {
    setText(m_lblLevel, std::to_string(character.Level));
    setText(m_lblLevelMax_Before, toText(m_ucData_Before->GetLevelMax(), "N0"));
    setText(m_lblLevelMax_After, toText(m_ucData->GetLevelMax(), "N0"));
    setText(m_lblBattlePower, toText(character.BATTLE_POWER(), "N0"));
    for (size_t i = 0; const ePARTS_MAIN_STAT stat : kGrowthStats)
        setText(m_listStat.at(i++), toText(character.GetStat(stat), "N0"));
}

// Call showStars first, because the glow takes its position from the star. The number counts from
// 1 and must lie within the old grade and the list: with grade 5, star 6 changes nothing, yet the
// waits before and after still run.
Routine PopupGrowthResult::coEffectStarUp(int star, std::string_view sprite) {
    co_await engine::realSeconds(m_EffectTime);
    if (star >= 1 && star <= std::min<int>(gradeOf(m_ucData_Before), std::ssize(m_listStar))) {
        setSprite(m_listStar[star - 1], sprite);
        // restartTweens gives the length of the animation, so the glow appears when the star has
        // finished.
        co_await engine::realSeconds(engine::restartTweens(m_listStar[star - 1]));
        m_listStarEffect.at(star - 1)->setPosition(m_listStar[star - 1]->object().position());
        show(m_listStarEffect.at(star - 1));
    }
    co_await engine::realSeconds(kStarGlow);
}

void PopupGrowthResult::ShowButtonConfirm() {
    show(m_btnConfirm);
    engine::restartTweens(m_btnConfirm);
}

// A new grade

void PopupPlayerGradeResult::Init() {
    PopupGrowthResult::Init();
    hide(m_lblBattlePower_UP);
    for (const auto& gain : m_listStat_UP) hide(gain);
}

// The old stats go up first, as the count starts from them. UpdateStar is not awaited, so the
// stars change while the numbers wait or count.
Routine PopupPlayerGradeResult::CoShowPage() {
    UpdateStat(*m_ucData_Before);
    m_Skills->UpdateSkillSlot(*m_ucData, false);
    UpdateStar();
    co_await UpdateStatUp();
}

Routine PopupPlayerGradeResult::UpdateStatUp() {
    // Without a tween the count begins at once.
    if (m_BottomTween) co_await engine::realSeconds(m_BottomTween->delay + m_BottomTween->duration);
    co_await coUpdateStatUp();
}

Routine PopupPlayerGradeResult::coUpdateStarProcess() {
    const auto plain = [](int) { return kPlainStar; };
    showStars(gradeOf(m_ucData_Before), plain);
    co_await engine::realSeconds(m_EffectTime);
    showStars(gradeOf(m_ucData), plain);
}

Routine PopupPlayerGradeResult::coUpdateStatUp() {
    struct Count {
        Ref<engine::Label> value, gain;
        int from, to;
    };
    // The values are read once here, so the count has fixed ends even if the characters change
    // meanwhile.
    std::vector<Count> counts{
        {m_lblBattlePower, m_lblBattlePower_UP, m_ucData_Before->BATTLE_POWER(), m_ucData->BATTLE_POWER()}};
    for (size_t i = 0; i < std::size(kGrowthStats); ++i)
        counts.push_back({m_listStat.at(i), m_listStat_UP.at(i), m_ucData_Before->GetStat(kGrowthStats[i]),
                          m_ucData->GetStat(kGrowthStats[i])});
    // Values that did not rise drop out: their labels keep the old text and their gain labels stay
    // hidden from Init.
    std::erase_if(counts, [](const Count& count) { return count.to <= count.from; });

    for (float time = 0; time < kCountUp; time += engine::frameTime()) {
        for (const Count& count : counts) {
            // Linear over kCountUp: from 1000 to 1500, after half a second, 500 * 0.5 = 250 is
            // added and the label says 1,250.
            const int gained = engine::toInt(time / kCountUp * static_cast<float>(count.to - count.from));
            setText(count.value, toText(count.from + gained, "N0"));
        }
        co_await engine::nextFrame();
    }
    // The loop stops before the full value is drawn, so the exact end is written here together
    // with the gain.
    for (const Count& count : counts) {
        setText(count.value, toText(count.to, "N0"));
        setText(count.gain, toText(count.to - count.from, "N0"));
        show(count.gain);
    }
}

// A limit break

Routine PopupPlayerLimitBreakResult::CoShowPage() {
    showTitle("Manager_Result_Transcend_Word{0}_JP");
    UpdateStat(*m_ucData);
    m_Skills->UpdateSkillSlot(*m_ucData, true);
    // At the first limit break the icon is held back until EffectTransSkillUp reveals it.
    m_Skills->ShowTranscendIcon(m_ucData->TranscendGrade != 1);
    // Stars are drawn as they were before: going from 1 to 2, star 1 already has the transcend
    // sprite and star 2 is still plain until coEffectStarUp changes it.
    showStars(gradeOf(m_ucData_Before),
              [this](int star) { return star <= m_ucData_Before->TranscendGrade ? kTranscendStar : kPlainStar; });
    co_await coEffectStarUp(m_ucData->TranscendGrade, kTranscendStar);
    co_await EffectTransSkillUp();
}

Routine PopupPlayerLimitBreakResult::EffectTransSkillUp() {
    if (m_ucData->TranscendGrade < 1) co_return;
    const bool isFirst = m_ucData->TranscendGrade == 1;
    // The effect is moved onto the skill's place before it is shown.
    m_TransSkillUpEffect->setWorldPosition(m_Skills->transcendPlace());
    show(m_TransSkillUpEffect);
    if (isFirst) {
        m_Skills->ShowTranscendIcon(true);
        show(m_TransSkillUpEffect_First);
        m_TransSkillUpEffect_First->play();
        // The word waits for the start delay of the particles, so that both appear together.
        co_await engine::seconds(m_TransSkillUpEffect_First->startDelay);
    }
    // The first break shows the word, later ones the second effect; either is hidden again when
    // its tweens have run.
    const Ref<engine::Object> shown = isFirst ? m_TransSkillUpEffect_First_Word : m_TransSkillUpEffect_Second;
    show(shown);
    co_await engine::seconds(engine::restartTweens(shown));
    hide(shown);
    hide(m_TransSkillUpEffect);
}

// An awakening

Routine PopupPlayerAwakenResult::CoShowPage() {
    const int awakened = m_ucData->GetAwakenGrade();
    showTitle("Manager_Result_Awaken_Word{0}_JP");
    UpdateStat(*m_ucData);
    m_Skills->UpdateSkillSlot(*m_ucData, true);
    // Stars below the new awakening are awakened already, the rest transcended. At awakening 3,
    // stars 1 and 2 have the awaken sprite and star 3 changes in the next step.
    showStars(gradeOf(m_ucData_Before),
              [awakened](int star) { return star < awakened ? kAwakenStar : kTranscendStar; });
    co_await coEffectStarUp(awakened, kAwakenStar);
}

}  // namespace zorvane
