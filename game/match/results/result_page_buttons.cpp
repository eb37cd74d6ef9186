// The buttons of the result page, and its back key. What they do is in result_actions.cpp.

#include "engine/base/format.h"
#include "engine/widgets/grid.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/match/results/result_rules.h"
#include "game/match/results/zv_in_game_ui_result_popup_object_story.h"
#include "game/net/protocol/enums.h"
#include "game/tables/settings_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/popup_message.h"
#include "game/ui/framework/window_manager/window_manager.h"

namespace zorvane {

using Page = ZVInGameUIResultPopupObject_Story;
using Buttons = ResultPage::Buttons;

namespace {

// Only the colour warns of a shortage; the button itself is not disabled. With a cost of 5,
// holding 4 gives a red "x 5", while holding 5 gives the default colour, which also undoes an
// earlier red.
void showCost(Page::Pattern& button, int cost, int held) {
    button.SetValue("x " + std::to_string(cost));
    button.classInfo.valueLabel->setColour(held < cost ? engine::Colour{1, 0, 0, 1} : engine::Colour{});
}

}  // namespace

// Must run before the other button methods, which use the groups and buttons found here without
// checking them. The paths are relative to buttonListParent, and the name of the group is part of
// the path.
void Page::bindButtons() {
    const auto bind = [this](std::string_view path, Done ObjectInfo::*listener) {
        const PatternRef button = Pattern::DoCreate(buttonListParent, path);
        // The listener is read from info when the button is clicked, not when it is bound.
        // Callbacks that are put into info after this call are therefore still the ones that run.
        button->classInfo.onClickOneselfButtonListener =
            bound(this, [this, listener] { takeClick((*info).*listener); });
        return button;
    };
    storyButtonListParent = buttonListParent->find("StoryButton");
    challengeButtonListParent = buttonListParent->find("ChallengeButton");
    awayGameButtonListParent = buttonListParent->find("AwayGameButton");
    // This button lies outside the three groups, so switching between the groups leaves it alone.
    lobbyButtonObject = bind("LobbyButton", &ObjectInfo::onClickLobbyListener);
    worldMapButtonObject = bind("StoryButton/WorldMapButton", &ObjectInfo::onClickWorldMapListener);
    replayButtonObject = bind("StoryButton/ReplayStageButton", &ObjectInfo::onClickReplayListener);
    nextStageButtonObject = bind("StoryButton/NextStageButton", &ObjectInfo::onClickNextStageListener);
    challengeInfoButtonOnject = bind("ChallengeButton/RetryButton", &ObjectInfo::onClickChallengeInfoListener);
    challengeNextButtonObject = bind("ChallengeButton/NextButton", &ObjectInfo::onClickChallengeNextListener);
    awayGameConfirmButtonObject = bind("AwayGameButton/ConfirmButton", &ObjectInfo::onClickAwayGameConfirmListener);
}

// Team challenges share the group of the story buttons. The page of the rule alone picks the
// group; inBool is only handed on to the base. With Buttons::None all three groups are hidden.
void Page::DoShowButtonGroup(bool inBool) {
    const Buttons buttons = page().buttons;
    show(storyButtonListParent, buttons == Buttons::Story || buttons == Buttons::TeamChallenge);
    show(challengeButtonListParent, buttons == Buttons::Challenge);
    show(awayGameButtonListParent, buttons == Buttons::AwayGame);
    ZVInGameUIResultPopupBaseObject::DoShowButtonGroup(inBool);
}

void Page::UpdateViewButtonList() {
    const Buttons buttons = page().buttons;
    if (buttons == Buttons::Story) UpdateButtonList_Story();
    if (buttons == Buttons::TeamChallenge) UpdateButtonList_TeamChallenge();
    if (buttons == Buttons::Challenge) UpdateButtonList_Challenge();
    // Comes after the branches, because they show and hide buttons within this group.
    storyButtonListParent->get<engine::Grid>()->arrange();
}

void Page::UpdateButtonList_Story() {
    // In the tutorial the lobby is the only way on, so its button moves to the zero position and
    // no costs are filled in. DoShowButtonGroup would show the group again if it were called after
    // this.
    if (info->isTutorial) {
        lobbyButtonObject->object().setPosition({});
        return hide(storyButtonListParent);
    }
    // Both costs are compared with the same stock, so one button can be red while the other is
    // not.
    showCost(*replayButtonObject, info->replayShoesCount, info->curShoesCount);
    showCost(*nextStageButtonObject, info->nextStageShoesCount, info->curShoesCount);
    show(nextStageButtonObject, info->isUsedNextStage);
    setText(currentShoesLabel, engine::format("{0:N0}", info->curShoesCount));
}

void Page::UpdateButtonList_TeamChallenge() {
    const TeamInfoData& header = account().userData.teamInfoData;
    const int free = header.GetGoodsCount(GoodsId::FREE_CHALLENGE_TICKET);
    const int paid = header.GetGoodsCount(GoodsId::CHALLENGE_TICKET);
    // A match takes one ticket of either kind, so the larger stock decides: 0 free and 3 paid is
    // enough, and only 0 of both turns the cost red.
    showCost(*replayButtonObject, 1, std::max(free, paid));
    const std::string_view ticket = free > 0 ? "freeTicket" : "Ticket";  // which the next match will take
    // The icon is borrowed from the picture beside that ticket's count, so the button and the
    // stock show the same one.
    replayButtonObject->SetIconTexture(Pattern::GetUITexture(teamChallengeObj, ticket)->name());
    hide(nextStageButtonObject);
    show(teamChallengeObj);
    // The free tickets are shown against the daily number, as in "2/5"; the paid ones have no such
    // limit and stand alone.
    setText(Pattern::GetUILabel(teamChallengeObj, "freeTicket/count"),
            engine::format("{0}/{1}", free, tables().GetGlobalData()->TeamChallengeDailyCount));
    setText(Pattern::GetUILabel(teamChallengeObj, "Ticket/count"), engine::format("{0:N0}", paid));
}

void Page::UpdateButtonList_Challenge() {
    challengeNextButtonObject->SetTitle(GetUIText("Common_Ingame_ReadyMenuButton"));
    challengeInfoButtonOnject->SetTitle(GetUIText("Common_Ingame_RetryButton"));
    // Tower and underground pages use the same group, but only the daily battle offers another try
    // from here.
    show(challengeInfoButtonOnject, info->curGameType == eInGameRule::INGAME_CHALLENGE_DailyBattle);
}

// An open popup takes the key first and the page stays. Only when nothing is in the way does the
// key leave the page, by the same listeners as the buttons.
void Page::OnClickBackKey() {
    if (!info->isAble_BackButton) return;
    if (popupBase && popupBase == windows().GetCurrentPopup()) {
        // A message closes through its own ClosePopup, any other popup as if its close button had
        // been clicked.
        const auto message = popupBase->object().get<Popup_Message>();
        return message ? message->ClosePopup() : popupBase->OnClickClose();
    }
    if (!windows().CloseCurrentPopup()) return;
    // Locked before the listener runs, so a second press ends at the first line of this method.
    // The listener is called directly here, not through takeClick, and so isClicked is set by
    // hand.
    SetBackButtonAble(false);
    info->isClicked = true;
    const Buttons buttons = page().buttons;
    if (buttons == Buttons::Challenge) return info->onClickChallengeNextListener();
    if (buttons == Buttons::AwayGame) return info->onClickAwayGameConfirmListener();
    // Story, team challenge and a page without buttons of its own all end up here.
    info->onClickWorldMapListener();
}

}  // namespace zorvane
