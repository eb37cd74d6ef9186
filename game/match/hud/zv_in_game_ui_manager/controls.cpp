/*
 * Connects the buttons and toggles of a match to their actions and handles pausing, giving up,
 * chat, the skill tooltip, the target button and the back key. bindControl finds a control and
 * answers a press with a notice if info.noUseSwitch refuses it. The AddClickEvent methods then
 * attach the caller's handler, which runs through an OnClickEvent method that checks the switches
 * again. The Init methods must come first, because a control that is not yet bound gets no
 * handler. ProcessBackKey offers the key to one layer after another and pauses the match or leaves
 * the repeat battle only when none of them has taken it.
 */
#include "engine/motion/tween.h"
#include "engine/widgets/touch.h"
#include "engine/widgets/view.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/game_manager.h"
#include "game/app/state/user_info.h"
#include "game/app/zorvane_application.h"
#include "game/match/hud/hud_parts.h"
#include "game/match/hud/hud_rules.h"
#include "game/match/hud/popup_game_pause.h"
#include "game/match/hud/zv_in_game_ui_away_ticket.h"
#include "game/match/hud/zv_in_game_ui_manager/zv_in_game_ui_manager.h"
#include "game/match/hud/zv_in_game_ui_skill_tool_tip.h"
#include "game/match/lifecycle/zv_in_game_camera_controller.h"
#include "game/match/lifecycle/zv_in_game_manager/zv_in_game_manager.h"
#include "game/match/results/common/zv_in_game_ui_result_popup_object_4.h"
#include "game/match/results/series/zv_in_game_ui_auto_battle_progress_object.h"
#include "game/match/results/zv_in_game_ui_result_popup_object_story.h"
#include "game/match/turns/zv_in_game_playing_manager/zv_in_game_playing_manager.h"
#include "game/tables/ui_text.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/stages/story/zv_popup_story_dialog.h"
#include "game/ui/widgets/ui_icon_title_value_pattern_object.h"

namespace zorvane {

using engine::Action;
using engine::Button;
using engine::Object;
using engine::Ref;
using engine::Toggle;

namespace {

constexpr char kNotAvailable[] = "ToastMsg_NotInThisMatch";
constexpr char kPlaysByItself[] = "ToastMsg_NowAutoPlaying";

template <class Control>
void enable(const Ref<Control>& control, bool enabled) {
    if (control) control->setEnabled(enabled);
}

// Answers whether the overlay took the key, so that a chain of these calls stops at the first one
// in sight.
bool answersBackKey(const auto& overlay) {
    if (!isInSight(overlay)) return false;
    overlay->OnClickBackKey();
    return true;
}

void ProcessFakeTouches(engine::Vec2 pixel) { engine::touches().click(pixel); }

}  // namespace

template <class Control>
Ref<Control> ZVInGameUIManager::bindControl(std::string_view path, bool UINoUseSwitch::*isRefused, Done otherwise) {
    const Ref<Object> group = objectOf(UITopRightButtonGroupObject);
    onClick(partOf<Button>(group, path), this, [this, isRefused, otherwise] {
        // The switch is read through a member pointer at each press, not when the control is
        // bound, so a later change of noUseSwitch counts at once.
        if (!(info.noUseSwitch.*isRefused)) return otherwise();
        DoShowPopupNotice(GetUIText(kNotAvailable), {});
    });
    // Looked up a second time because the press is taken by the Button, while the caller may want
    // the Toggle at the same path.
    return partOf<Control>(group, path);
}

void ZVInGameUIManager::InitToggle_Pause() {
    Toggle_Pause = bindControl<Toggle>("Grid/Toggle_Pause", &UINoUseSwitch::isNoUsePause);
    DoShowUIToggle_Pause(true);
}

void ZVInGameUIManager::InitToggle_AutoPlay() {
    Toggle_AutoPlay = bindControl<Toggle>("Grid/Toggle_Auto", &UINoUseSwitch::isNoUseAutoPlay);
    DoShowUIToggle_AutoPlay(true);
}

void ZVInGameUIManager::InitToggle_GameSpeed() {
    Btn_GameSpeed = bindControl<Button>("Grid/Toggle_Speed", &UINoUseSwitch::isNoUseFastPlay);
    gameSpeedSprite = partOf<engine::Sprite>(objectOf(Btn_GameSpeed), "Effect");
    // Shows the speed already in force. Without a playing manager the face is left as it is.
    if (info.playingMgr) SetUIToggle_GameSpeed(info.playingMgr->debugSwitch.battleSpeed, true);
}

void ZVInGameUIManager::InitToggle_Exit() {
    Toggle_Exit = bindControl<Toggle>("Toggle_Exit", &UINoUseSwitch::isNoUseExit);
    DoShowUIToggle_Exit(true);
}

void ZVInGameUIManager::InitButtonGameChat() {
    // Chat passes its action right here; the other controls get theirs later through the
    // AddClickEvent methods.
    bindControl<Button>("Grid/Btn_Chat", &UINoUseSwitch::isNoUseFastPlay, [this] { OnClickChat(); });
}

void ZVInGameUIManager::UpdateNoUseSwitch() {
    const UINoUseSwitch& switches = info.noUseSwitch;
    enable(Toggle_AutoPlay, !switches.isNoUseAutoPlay);
    DoShowUIToggle_AutoPlay(true);
    enable(Btn_GameSpeed, !switches.isNoUseFastPlay);
    enable(Toggle_Pause, !switches.isNoUsePause);
    // This method applies no switch of its own, so the caller has to pass it in. Those for auto
    // play and exit check theirs inside and can be given true.
    DoShowUIToggle_Pause(!switches.isNoShowPause);
    enable(Toggle_Exit, !switches.isNoUseExit);
    DoShowUIToggle_Exit(true);
}

void ZVInGameUIManager::DoShowUIToggle_AutoPlay(bool inBool) {
    engine::show(Toggle_AutoPlay, inBool && !info.noUseSwitch.isNoShowAutoPlay);
}

void ZVInGameUIManager::SetUIToggle_AutoPlay(bool inBool) { setValue(Toggle_AutoPlay, inBool); }

void ZVInGameUIManager::AddClickEventUIToggle_AutoPlay(Action<bool> inOnChange) {
    if (!Toggle_AutoPlay) return;
    // The value is read after the checks have passed, so the caller gets the state that the toggle
    // has at that moment.
    Toggle_AutoPlay->onChange.set(
        this, [this, inOnChange] { OnClickEventUIToggle_AutoPlay([&] { inOnChange(Toggle_AutoPlay->value()); }); });
}

void ZVInGameUIManager::OnClickEventUIToggle_AutoPlay(const Done& inOnFinish) {
    if (!Toggle_AutoPlay || info.noUseSwitch.isNoUseAutoPlay) return;
    // Auto play cannot be turned off during a repeat battle. Turning it on, or any change outside
    // such a battle, goes to the caller.
    if (!GameManager::ins()->isRepeatBattle || Toggle_AutoPlay->value()) return inOnFinish();
    // The press has already switched the toggle off, so it is put back before the toast explains
    // why.
    Toggle_AutoPlay->setValue(true);
    toast(kPlaysByItself);
}

void ZVInGameUIManager::SetUIToggle_GameSpeed(eBattleSpeed speed, bool inShowToast) {
    static constexpr std::string_view faces[] = {"Ingame_2x_Button_n", "Ingame_2x_Button_p", "Ingame_4x_Button_p"};
    showGameSpeedToast = inShowToast;
    const auto step = static_cast<size_t>(speed);
    // The speed is the index into faces. A value beyond them changes neither face nor effect,
    // though the toast setting above is already stored.
    if (step >= std::size(faces)) return;
    setSprite(gameSpeedSprite, faces[step]);
    DoShowUIToggle_SpeedEffect(speed != eBattleSpeed::BASE);
}

void ZVInGameUIManager::AddClickEventUIToggle_GameSpeed(Action<eBattleSpeed> inOnChange) {
    if (Btn_GameSpeed)
        Btn_GameSpeed->onClick.add(this, [this, inOnChange] { OnClickEventUIToggle_GameSpeed(inOnChange); });
}

void ZVInGameUIManager::OnClickEventUIToggle_GameSpeed(const Action<eBattleSpeed>& inOnFinish) {
    if (!isGameSpeedAble || !Btn_GameSpeed || info.noUseSwitch.isNoUseFastPlay || !info.playingMgr) return;
    // A repeat battle has its own speed, so the press does not reach the caller; the button just
    // shows that speed again.
    if (const Ref<GameManager> game = GameManager::ins(); game->isRepeatBattle) {
        if (showGameSpeedToast) toast(kPlaysByItself);
        return SetUIToggle_GameSpeed(static_cast<eBattleSpeed>(game->repeatBattleSpeed()), true);
    }
    // A reference on purpose: inOnFinish may change the field, and the last line then shows the
    // speed now in force and not the one before the press.
    const eBattleSpeed& speed = info.playingMgr->debugSwitch.battleSpeed;
    // Goes one step up and starts over after the highest. If Max_GameSpeedValue is 2, the steps
    // run 0, 1, 2 and back to 0.
    inOnFinish(static_cast<eBattleSpeed>((static_cast<int>(speed) + 1) % (Max_GameSpeedValue + 1)));
    SetUIToggle_GameSpeed(speed, true);
}

void ZVInGameUIManager::DoShowUIToggle_Exit(bool inBool) {
    engine::show(Toggle_Exit, inBool && !info.noUseSwitch.isNoShowExit);
}

void ZVInGameUIManager::SetUIToggle_Exit(bool inBool) { setValue(Toggle_Exit, inBool); }

void ZVInGameUIManager::AddClickEventUIToggle_Exit(Action<bool> inOnChange) {
    if (!Toggle_Exit) return;
    Toggle_Exit->onChange.set(
        this, [this, inOnChange] { OnClickEventUIToggle_Exit([&] { inOnChange(Toggle_Exit->value()); }); });
}

void ZVInGameUIManager::OnClickEventUIToggle_Exit(const Done& inOnFinish) {
    if (Toggle_Exit && !info.noUseSwitch.isNoUseExit) inOnFinish();
}

void ZVInGameUIManager::DoShowUIToggle_Pause(bool inBool) { engine::show(Toggle_Pause, inBool); }

void ZVInGameUIManager::AddClickEventUIToggle_Pause(Done inOnChange) {
    if (Toggle_Pause) Toggle_Pause->onChange.set(this, [this, inOnChange] { OnClickEventUIToggle_Pause(inOnChange); });
}

void ZVInGameUIManager::OnClickEventUIToggle_Pause(const Done& inOnFinish) {
    if (info.gameMgr && info.gameMgr->info.isTutorial) {
        // The press has moved the toggle although the tutorial allows no pause, so it is set back.
        setValue(Toggle_Pause, false);
        return toast("Tutorial_IngameOptionTouch");
    }
    // A toggle that has gone to off does not ask for a pause, so nothing more happens.
    if (!Toggle_Pause || info.noUseSwitch.isNoUsePause || !Toggle_Pause->value()) return;
    // An open popup has set the toggle itself. A match that cannot be paused now opens none.
    if (info.gameMgr && !popupPause) info.gameMgr->DoActionGamePause(true);
    // The toggle ends up on only if a popup is really open.
    Toggle_Pause->setValue(bool(popupPause));
    inOnFinish();
}

Ref<PopupGamePause> ZVInGameUIManager::DoShowPopupPause(bool inBool, Done inOnClickClose) {
    if (!inBool) {
        // The member is cleared before the popup closes, so code that runs during the closing
        // already finds no pause popup.
        const Ref<Object> open = objectOf(std::exchange(popupPause, {}));
        engine::hide(open);
        windows().ClosePopup(open);
    } else if (!popupPause && (popupPause = windows().ShowPopup<PopupGamePause>())) {
        // Reached only for a popup that has just been made. One that was already open keeps its
        // earlier callbacks, and the inOnClickClose given now is not used.
        popupPause->ACT_CONFIRM = bound(this, [this, inOnClickClose] {
            setValue(Toggle_Pause, false);
            inOnClickClose();
        });
        popupPause->ACT_GIVEUP = bound(this, [this] { giveUp(); });
    }
    setValue(Toggle_Pause, inBool);
    // Done when opening and closing alike. A camera that does not exist is passed on as it is.
    engine::stopTweens(ZVInGameCameraController::existing(), "shake");
    return popupPause;
}

void ZVInGameUIManager::giveUp() {
    account().userData.teamInfoData.SupporterInfo = {};
    setValue(Toggle_Pause, false);
    const Ref<ZVInGameManager> match = info.gameMgr;
    if (!match) return;
    // Happens before the player is asked again, so the repeat battle has ended even if the
    // question is then declined.
    match->SetRepeatBattle(false);

    // The rule of the match decides how it is left: which method of the manager runs, whether the
    // player is asked again and whether the repeat dialog flag is cleared.
    const HudRule::WayOut way = hudRule(rule()).wayOut;
    const Done leave = bound(match.get(), [match, way] {
        if (way.endsRepeatDialog) ZorvaneApplication::Instance()->isRepeatDialog = false;
        ((*match).*way.leave)();
    });
    // Giving up comes first and leave is handed to it as the finish, so the way out is not taken
    // directly from here.
    const Done withdraw = bound(match.get(), [match, leave] { match->DoActionGameGiveUp(leave); });
    // Without a second question the match is given up at once; otherwise only the confirm button
    // leads there.
    if (!way.asksAgain) return withdraw();
    windows().ShowPopupConfirmMessage(
        GetUIText("Commodity_PopupTop_Notice"),
        GetUIText("Commodity_PopupText_WithdrawMatch_1") + "\n\n" + GetUIText("Commodity_PopupText_WithdrawMatch_2"),
        withdraw, {});
}

std::string ZVInGameUIManager::GetPauseDesc() { return numberedText(7129); }

void ZVInGameUIManager::OnClickChat() { popupChat = windows().ShowPopup(ePopup::PopupChatView); }

// With the profile to which it has led.
void ZVInGameUIManager::ClosePopupChat() {
    // The test matters because the call closes all popups, which must not happen when the chat is
    // not showing.
    if (isInSight(popupChat)) windows().CloseAllPopup(false);
}

void ZVInGameUIManager::SetVisibleSkillToolTip(bool inIsVisible, const ZVInGameSkillDataStruct* skill,
                                               std::string_view inIconResourceName, bool inShowLevel) {
    if (!skillToolTip) return;
    // A missing skill counts as a request to hide, so the dereference below always has one.
    if (!inIsVisible || !skill) return skillToolTip->Hide();
    skillToolTip->Show(*skill, inIconResourceName, inShowLevel);
}

ZVInGameUIManager::PatternRef ZVInGameUIManager::UITargetChangeButton() {
    // Looked up on first use. A search that found nothing is repeated on the next call.
    if (_UITargetChangeButton) return _UITargetChangeButton;
    _UITargetChangeButton = patternOf(objectOf(UIBottomGroup), "ZVInGameUITargetChangeButton");
    if (const Ref<Object> button = objectOf(_UITargetChangeButton)) {
        // The designed x has to be saved before ChangeSafeArea moves the button. That method calls
        // this one again, which returns at its first line because the member is already set.
        targetChangeBtnPosX = button->position().x;
        engine::world().part<engine::Screen>().changed.connect(this, [this] { ChangeSafeArea(); });
        ChangeSafeArea();
    }
    return _UITargetChangeButton;
}

void ZVInGameUIManager::SetOnClickTargetChangeButton(Done onClick) {
    if (const PatternRef button = UITargetChangeButton())
        button->classInfo.onClickOneselfButtonListener = std::move(onClick);
}

void ZVInGameUIManager::DoTestClickTargetChangeButton() {
    const Ref<Object> button = objectOf(UITargetChangeButton());
    const Ref<Object> camera = info.playingMgr ? info.playingMgr->info.uiCameraCtr : nullptr;
    if (!button || !camera) return;
    // The press is made as a touch at the button's place on the screen, so it takes the route of a
    // real one and does not call the listener directly.
    const engine::Vec3 pixel = camera->get<engine::Camera>()->toScreen(button->worldPosition());
    ProcessFakeTouches({pixel.x, pixel.y});
}

void ZVInGameUIManager::ChangeSafeArea() {
    const Ref<Object> button = objectOf(UITargetChangeButton());
    // Counts from the saved x and not from the present one, so repeated changes of the screen do
    // not push the button further each time.
    placeAtX(button, GetModifiedPositionByWidth({targetChangeBtnPosX, 0, 0}).x - windows().MARGIN_RIGHT());
}

bool ZVInGameUIManager::ProcessBackKey() {
    const Ref<ZVInGameManager> match = info.gameMgr;
    // In the tutorial and before play has started the key is not handled here, and false tells the
    // caller so.
    if (!match || match->info.isTutorial || match->info.curGameStatus < eGameStatus::PlayingStart) return false;
    // Leaving power save mode uses up the key; nothing below it reacts to the same press.
    if (GameManager::ins()->IsPowerSaveMode()) {
        PowerSaveModeOff(false);
        return true;
    }
    // The popup on top may decline the key, and then the steps below still get their turn.
    if (const Ref<PopupBase> popup = windows().GetCurrentPopup(); popup && popup->OnClickBackButton()) return true;
    if (match->info.isGamePause) {
        // The question whether to give up goes before the pause that it lies over.
        if (windows().GetCurrentPopup().get() != popupPause.get()) return windows().CloseCurrentPopup();
        // Here the pause popup itself is on top, so the key resumes the match.
        match->DoActionGamePause(false);
        return true;
    }
    if (overlayTakesBackKey()) return true;
    // Only an answer of true leads on to the pause; with false the key goes back to the caller as
    // not handled.
    if (!windows().CloseCurrentPopup()) return false;
    // In a repeat battle the key does the same as the exit button of its panel. Without that panel
    // the match is paused as usual.
    if (GameManager::ins()->isRepeatBattle && UIAutoBattle_New)
        UIAutoBattle_New->onClickExitAutoBattle();
    else
        match->DoActionGamePause(true);
    return true;
}

bool ZVInGameUIManager::overlayTakesBackKey() {
    if (isInSight(popupPause)) {
        DoShowPopupPause(false, {});
        return true;
    }
    // The order decides who goes first, and since the chain stops at the first overlay in sight,
    // one press reaches one of them at most.
    return answersBackKey(popupStoryDialog) || answersBackKey(awayTicketObject) || answersBackKey(gameClearPopup) ||
           answersBackKey(gameResultPopup);
}

}  // namespace zorvane
