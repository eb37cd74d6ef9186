/*
 * Adds a left side with the team and its statistics, and advice in the middle, to the basic result
 * popup. `InitView` finds the widgets and has `InitViewInfoDetail` build the rows, which hold
 * functions instead of numbers, so `UpdateViewInfoDetail` shows what `info` contains when it
 * draws. For a failed match `DoActionAnimationCreateAtFail` adds steps for title, advice and
 * buttons; their ready callbacks set the opening picture and the finish callbacks the closing one.
 */
#include "game/match/results/zv_in_game_ui_result_left_user_info_right_reward_popup_base_object.h"

#include "engine/motion/tween.h"
#include "engine/window/text_layout.h"
#include "game/match/lifecycle/zv_in_game_util.h"
#include "game/match/teams/zv_in_game_team_controller/zv_in_game_team_controller.h"
#include "game/tables/character_records.h"
#include "game/tables/ui_text.h"

namespace zorvane {

using Popup = ZVInGameUIResultLeftUserInfoRightRewardPopupBaseObject;
using TextType = Popup::ViewInfoDetailChild::eShowTextType;

COMPONENT(ZVInGameUIResultLeftUserInfoRightRewardPopupBaseObject)

namespace {

std::vector<Popup::PatternRef> patternsIn(const Popup::ObjectRef& list) {
    return list ? Popup::Pattern::DoCreate(list)->GetChildUIPatternList() : std::vector<Popup::PatternRef>();
}

// Changes the height alone, so cards laid out side by side keep their own x and z.
engine::Vec3 atHeight(const Popup::PatternRef& part, float y) {
    const engine::Vec3 place = part->object().position();
    return {place.x, y, place.z};
}

}  // namespace

std::string Popup::ViewInfoDetailChild::GetText() const {
    // The number function wins over the text function, and the fixed text comes last. The format
    // in `curShowTextType` applies to the number function's result; texts are shown as they are.
    return funcGetValue ? GetText(funcGetValue()) : funcGetText ? funcGetText() : text;
}

std::string Popup::ViewInfoDetailChild::GetText(int inValue) const {
    return curShowTextType == TextType::Comma  ? ZVInGameUtil::GetCommaString(inValue)
           : curShowTextType == TextType::Time ? ZVInGameUtil::GetTimeString(inValue)
                                               : std::to_string(inValue);
}

void Popup::InitView() {
    // The base has to run first, because it sets `bodyParent`, from which the searches below
    // start.
    ZVInGameUIResultPopupBaseObject::InitView();
    if (!bodyParent) return;
    bodyCCAdviceParent = bodyParent->find("C/AdviceInfo");
    bodyCCAdviceInfoList = patternsIn(bodyCCAdviceParent);
    bodyRTParent = bodyParent->find("RT");
    bodyLTParent = bodyParent->find("LT");
    if (!bodyLTParent) return;
    bodyLTTitle = Pattern::DoCreate(bodyLTParent, "Title");
    detailInfoList = patternsIn(bodyLTParent->find("InfoList"));
    InitViewInfoDetail();
}

void Popup::InitViewInfoDetail() {
    // The row stores which field to read, not its value. It goes through `info` at each drawing,
    // so it still fits after `SetInfo` has put another object there; in return it must not outlive
    // this popup.
    const auto row = [this](std::string_view titleId, int ObjectInfo::*count, TextType type = TextType::None) {
        return ViewInfoDetailChild{.title = GetUIText(titleId),
                                   .funcGetValue = [this, count] { return (*info).*count; },
                                   .curShowTextType = type};
    };
    bodyInfoDetailInfoList = {row("Result_Count_Steal", &ObjectInfo::stealUseCount),
                              row("Result_Count_TeamSkill", &ObjectInfo::teamSkillUseCount),
                              row("Result_Count_SpecialShot", &ObjectInfo::specialSkillUseCount),
                              row("Result_Count_PowerThrow", &ObjectInfo::powerShootCount),
                              row("Result_Count_Throw", &ObjectInfo::normalShootCount),
                              row("Result_Count_TimeLeft", &ObjectInfo::limitPlayTime, TextType::Time)};
}

void Popup::UpdateViewInfoDetail() {
    for (size_t i = 0; i < detailInfoList.size(); ++i) {
        const PatternRef& line = detailInfoList[i];
        show(line, i < bodyInfoDetailInfoList.size());
        if (!line || i >= bodyInfoDetailInfoList.size()) continue;
        const ViewInfoDetailChild& row = bodyInfoDetailInfoList[i];
        line->SetTitle(row.title);
        line->SetValue(row.GetText());
        if (line->classInfo.valueLabel) line->classInfo.valueLabel->setColour(row.textColor);
        show(line->classInfo.bgSprite, i % 2 == 0);
    }
}

void Popup::UpdateViewUserInfo() {
    if (!bodyLTTitle) return;
    show(bodyLTTitle->classInfo.iconSprite);
    if (info->teamCtr && info->teamCtr->info.curTeamMarkTableData)
        bodyLTTitle->SetIconName(info->teamCtr->info.curTeamMarkTableData->IconName);
    // A team name is free text; unescaped, characters in it could be read as the label's markup.
    bodyLTTitle->SetTitle(engine::escapeMarkup(info->teamName));
}

void Popup::DoActionAnimationCreateAtFail() {
    actionGroupObject->name = "결과창 연출";

    // Steps are played in the order they are added, so title, advice and buttons must stay in this
    // sequence.
    ZVInGameActionObject& title = addStep("타이틀 별 등장 연출");
    title.SetReady([this] {
        UpdateViewTitle();
        hide(bodyRTParent);
        hide(bodyLTParent);
    });
    // Nothing moves in this step; the timer holds the title for a second before the advice begins.
    title.SetPlaying([](ZVInGameActionObject& step, Done done) { step.tweenObject.AddTimer(1, done); });

    ZVInGameActionObject& advice = addStep("바디 등장 연출");
    advice.SetReady([this] { hide(bodyCCAdviceParent); });
    advice.SetPlaying([this](ZVInGameActionObject& step, Done done) { raiseAdvice(step, done); });
    // Puts the cards where `raiseAdvice` is heading, so the end picture does not depend on its
    // moves having run to their end.
    advice.SetFinish([this] {
        show(bodyCCAdviceParent);
        for (const PatternRef& card : bodyCCAdviceInfoList) card->object().setPosition(atHeight(card, 0));
    });

    ZVInGameActionObject& buttons = addStep("버튼 등장 연출");
    buttons.SetReady([this] { DoShowButtonGroup(false); });
    buttons.SetFinish([this] { DoShowButtonGroup(true); });
}

// One card after the other, from below the screen.
void Popup::raiseAdvice(ZVInGameActionObject& step, Done done) {
    show(bodyCCAdviceParent);
    float wait = 0;
    for (size_t i = 0; i < bodyCCAdviceInfoList.size(); ++i) {
        const PatternRef& card = bodyCCAdviceInfoList[i];
        // Three cards start at 0, 0.3 and 0.6 seconds, and each needs one second, so the last
        // arrives at 1.6.
        wait = 0.3f * static_cast<float>(i);
        moveTo(step.tweenObject.AddiTweenObject(&card->object()), atHeight(card, 0),
               {.time = 1, .delay = wait, .ease = engine::Ease::OutBack, .from = atHeight(card, -500)});
    }
    // Counts from the last card's start: with three cards the step ends at 2.6, a second after the
    // last arrival. Without cards it still takes 2 seconds.
    step.tweenObject.AddTimer(2 + wait, std::move(done));
}

}  // namespace zorvane
