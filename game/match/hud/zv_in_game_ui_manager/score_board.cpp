/*
 * Feeds match state into the HUD: the clock, a side's name, mark and head count, the supporter
 * portrait and cheer balloon, and the character and damage lists. Per-team widgets sit in lists,
 * and a team number is turned into slot 0 or 1 before a lookup. UpdateSupporterInfo has to run for
 * a side before DoShowSupporterCheer, because it stores the row from which the balloon text is
 * picked. The two status lists are separate widgets; the methods at the end pass calls on to them
 * when they exist and otherwise do nothing.
 */
#include "engine/base/lists.h"
#include "engine/base/numbers.h"
#include "engine/motion/tween.h"
#include "engine/window/text_layout.h"
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/combat/zv_in_game_character_data.h"
#include "game/match/hud/hud_parts.h"
#include "game/match/hud/hud_rules.h"
#include "game/match/hud/zv_in_game_ui_character_status.h"
#include "game/match/hud/zv_in_game_ui_damage_status.h"
#include "game/match/hud/zv_in_game_ui_manager/zv_in_game_ui_manager.h"
#include "game/match/lifecycle/zv_in_game_util.h"
#include "game/match/teams/zv_in_game_team_controller/zv_in_game_team_controller.h"
#include "game/tables/character_records.h"
#include "game/tables/settings_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/widgets/ui_icon_title_value_pattern_object.h"

namespace zorvane {

using engine::Object;
using engine::Ref;

namespace {

// Numbers up to 1 give slot 0 and larger ones slot 1, so the result stays within a two-entry list
// whatever number comes in.
size_t slotOf(int teamNo) { return teamNo <= 1 ? 0 : 1; }

template <class T>
Ref<T> ofTeam(const std::vector<Ref<T>>& list, int teamNo) {
    return engine::valueAt(list, slotOf(teamNo));
}

// The name selects the glyph, so digit 7 uses ingame_imageFont_7. The resize follows the rename so
// that the size comes from the new glyph, not from the one shown before.
void showDigit(const Ref<engine::Sprite>& sprite, int digit, float x) {
    if (!sprite) return;
    sprite->setName(engine::format("ingame_imageFont_{0}", digit));
    sprite->resizeToNatural();
    sprite->object().setPosition({x, -9, 0});
}

// An event with no line of its own gives an empty view, which DoShowSupporterCheer takes as
// nothing to say.
std::string_view cheerOf(const JSupporterCheerData& row, SupporterCheerType type) {
    switch (type) {
        case SupporterCheerType::Dodge:
            return row.MissSupporterText;
        case SupporterCheerType::PerfectCatch:
            return row.PerfectSupporterText;
        case SupporterCheerType::Steal:
            return row.StealSupporterText;
        case SupporterCheerType::GetOut:
            return row.GetOutSupporterText;
        case SupporterCheerType::Out:
            return row.OutSupporterText;
        default:
            return {};
    }
}

}  // namespace

void ZVInGameUIManager::SetGamePlayingTime(float inSecound) {
    // Rounds down to whole seconds, so 59.9 counts as 59. When both widgets exist, the plain label
    // is the one that gets the time.
    const std::string time = ZVInGameUtil::GetTimeString(engine::toInt(std::floor(inSecound)));
    if (UIGamePlayingTimeLabel)
        UIGamePlayingTimeLabel->setText(time);
    else if (UIGameTime)
        UIGameTime->SetValue(time);
}

ZVInGameUIManager::PatternRef ZVInGameUIManager::GetTeamInfoUIPatternObject(int inTeamNo) const {
    return ofTeam(UIScoreBoardTeamInfoList, inTeamNo);
}

void ZVInGameUIManager::UpdateViewTeamInfo(int teamNo, const TeamRef& team) {
    const PatternRef panel = GetTeamInfoUIPatternObject(teamNo);
    if (!team || !panel) return;
    const Row<JTeamMarkData>& mark = team->info.curTeamMarkTableData;
    engine::show(panel->classInfo.iconSprite, bool(mark));
    panel->SetIconName(mark->IconName);
    panel->SetTitle(engine::escapeMarkup(team->info.teamName));
}

// Writes the count as text and also draws it with one or two digit sprites, which cover 0 to 99.
// For team 1, a count of 12 puts 1 at x = 2 and 2 at x = 33, while a count of 7 hides the tens
// sprite and puts 7 at x = 19. The other side has its own offsets.
void ZVInGameUIManager::SetTeamCharCount(int teamNo, int count) {
    const PatternRef panel = GetTeamInfoUIPatternObject(teamNo);
    if (!panel) return;
    panel->SetValue(std::to_string(count));
    const Ref<Object> value = objectOf(panel->classInfo.valueLabel);
    const auto units = partOf<engine::Sprite>(value, "valueSprite");
    const auto tens = partOf<engine::Sprite>(value, "valueSprite10");
    const bool isLeft = teamNo == 1;
    engine::show(tens, count >= 10);
    if (count < 10) {
        showDigit(units, count, isLeft ? 19 : -18.5f);
    } else {
        showDigit(tens, count / 10, isLeft ? 2 : -35);
        showDigit(units, count % 10, isLeft ? 33 : -4);
    }
    // The units sprite is used for both one and two digits, so it carries the pop: it shrinks from
    // 1.5 times its size to normal in half a second.
    engine::scaleTo(units, 1, {.time = 0.5f, .ease = engine::Ease::InBack, .from = engine::Vec3{1.5f, 1.5f, 1.5f}});
}

void ZVInGameUIManager::UpdateSupporterInfo(int teamNo, const TeamRef& team) {
    const Ref<Object> view = ofTeam(UISupporterList, teamNo);
    if (!view || !team || !team->info.supporterCharCtr) return;
    const ZVInGameCharacterData& supporter = *team->info.supporterCharCtr;
    // Hidden first, so the previous portrait is not on view while the new one loads; the load
    // callback below shows it again.
    engine::hide(view);
    supportCheerDataList[slotOf(teamNo)] =
        tables().GetSupporterCheerData(supporter.CharPersonId, supporter.refCharTableData->Rarity);
    // With no valid character the view stays hidden, yet the cheer row above has already been
    // replaced.
    if (supporter.charId <= 0) return;
    loadInto(partOf<engine::Texture>(view, "MaskPanel/CharIcon"), supporter.thumbResourceName,
             [view] { engine::show(view); });
}

void ZVInGameUIManager::DoShowSupporterCheer(int teamNo, SupporterCheerType type) {
    const Ref<Object> balloon = childOf(ofTeam(UISupporterList, teamNo), "TextBalloon");
    const std::string_view key = cheerOf(*supportCheerDataList[slotOf(teamNo)], type);
    if (hudRule(rule()).supporters != HudRule::Supporters::Cheering || !balloon || key.empty()) return;
    engine::show(balloon);
    setText(partOf<engine::Label>(balloon, "label"), GetUIText(key));
    run(CrtHideBalloon(balloon));
}

// The balloon is taken by value, so the coroutine holds its own reference across the three-second
// wait.
engine::Routine ZVInGameUIManager::CrtHideBalloon(ObjectRef balloon) {
    co_await engine::seconds(3);
    engine::hide(balloon);
}

void ZVInGameUIManager::InitCharacterStatus(const TeamRef& myTeam, const TeamRef& enemyTeam) {
    if (UICharacterStatus) UICharacterStatus->Initialize(info.playingMgr, myTeam, enemyTeam);
}

void ZVInGameUIManager::UpdateCharacterStatus() {
    if (UICharacterStatus) UICharacterStatus->RefreshListView();
}

void ZVInGameUIManager::UpdateCharacterStatusEnemy() {
    if (UICharacterStatus) UICharacterStatus->RefreshListViewEnemy();
}

void ZVInGameUIManager::RedrawCharacterStatus() {
    if (UICharacterStatus) UICharacterStatus->RedrawListView();
}

void ZVInGameUIManager::InitDamageStatus(const TeamRef& myTeam) {
    // Initialize is given the team itself and not a reference that may be empty, hence the check
    // on myTeam.
    if (UIDamageStatus && myTeam) UIDamageStatus->Initialize(*myTeam);
}

void ZVInGameUIManager::UpdateDamageStatus(int64_t charSn, float damage) {
    if (UIDamageStatus) UIDamageStatus->UpdateListView(charSn, damage);
}

}  // namespace zorvane
