/*
 * Fills the result popup for the main league, relay games, raids, club battles and athletic
 * matches. Each of their UpdateView methods shows its part of the popup, writes figures from the
 * match, the account or the popup's `info`, and leads to the exit, at once, after a delay or when
 * a routine has run through. Rewards go through `_stageRewardList`, which has to be filled before
 * a view shows it. The gauges are counted up in routines that wait from frame to frame.
 */
#include "engine/base/format.h"
#include "engine/base/numbers.h"
#include "engine/objects/world.h"
#include "game/account/account_progress.h"
#include "game/account/areas/club_battle_info.h"
#include "game/account/areas/relay_game_team_info.h"
#include "game/account/areas/zv_user_data_competition.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/content/sound_manager.h"
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/combat/zv_in_game_character_data.h"
#include "game/match/hud/hud_parts.h"
#include "game/match/hud/zv_in_game_ui_manager/zv_in_game_ui_manager.h"
#include "game/match/lifecycle/zv_in_game_manager/zv_in_game_manager.h"
#include "game/match/results/common/athletic_tally.h"
#include "game/match/results/common/zv_in_game_ui_result_popup_object_4.h"
#include "game/match/results/reward_entries.h"
#include "game/match/teams/zv_in_game_team_controller/zv_in_game_team_controller.h"
#include "game/match/teams/zv_in_game_team_manager.h"
#include "game/match/timing/delays.h"
#include "game/match/turns/zv_in_game_playing_manager/zv_in_game_playing_manager.h"
#include "game/tables/character_records.h"
#include "game/tables/league_records.h"
#include "game/tables/stage_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/widgets/cards/player_thumbnail_relay.h"
#include "game/ui/widgets/rewards/reward_thumbnail.h"

namespace zorvane {

using engine::format;
using engine::Label;
using engine::Object;
using engine::Ref;
using engine::toText;
using Result = ZVInGameUIResultPopupObject_4;

namespace {

const ZVInGameManager::ManagerInfo& match() { return GameManager::ins()->inGameManager()->info; }

// Sounds while a gauge fills, and stops also when the popup goes before the gauge is full.
struct GaugeSound {
    GaugeSound() { SoundManager::ins()->PlayUISoundLoop("UIFX_Gauge_Loop"); }
    // The end of a copy would stop the loop while the first one is still counting.
    GaugeSound(const GaugeSound&) = delete;
    ~GaugeSound() {
        if (const auto sounds = SoundManager::existing()) sounds->StopSFXLoop();
    }
};

// Answers the one of the body's pages that is shown.
Ref<Object> showPage(const Ref<Object>& body, std::string_view name) {
    show(body);
    for (const std::string_view page : {"Win", "Lose", "Draw"}) show(childOf(body, page), page == name);
    return childOf(body, name);
}

Ref<PlayerThumbnail_Relay> relayCard(const Ref<Object>& row, size_t index) {
    return partOf<PlayerThumbnail_Relay>(row, format("PlayerThumbnail_Relay_{0}", index));
}

void showRelayMembers(const Ref<Object>& row, const ZVInGameTeamController& team, bool withCourtHealth) {
    const auto& squad = account().userData.RelayGameTeam;
    if (!squad) return;
    for (const CharacterRef& character : team.info.insideCharCtrList) {
        const ZVInGameCharacterData& data = *character->info.charData;
        // The squad is asked by formation and order, but the card is picked by formation alone. A
        // character without a member or a card is passed over.
        const RelayMemberPtr member = squad->GetMember(data.relayFormation, data.relayOrder);
        const Ref<PlayerThumbnail_Relay> card = relayCard(row, data.relayFormation);
        if (!member || !card) continue;
        card->SetDataPlayer(member);
        if (withCourtHealth) card->SetHP(character->GetCharStatApplyValue(eCharacterStat::Health));
    }
}

void showRelayEnemies(const Ref<Object>& row, const ZVInGameTeamController& team) {
    for (size_t i = 0; i < team.info.charCtrList.size(); ++i) {
        const CharacterRef& enemy = team.info.charCtrList[i];
        // Enemies get only 0 or 1: 0 when the health is gone, 1 for anything that is left.
        if (const auto card = relayCard(row, i)) card->SetDataEnemy(enemy->info.charId, enemy->IsHPEmpty() ? 0 : 1);
    }
}

Row<JRaidStageData> raidStageOf(const Result::ObjectInfo& info) {
    const auto* stage = dynamic_cast<const ZVInGameStageData_Raid*>(info.stageData.get());
    return stage ? stage->raidStageData : Row<JRaidStageData>();
}

void showLevel(UIIconTitleValuePatternObject& bar, int level, float exp) {
    const AccountProgress span = accountProgress(TeamInfoData::GetAccountExpByLevel(level));
    // For a level that runs from 1000 to 1500, an experience of 1250 fills half and reads "50%".
    // The top level is not measured against a next one: it is full and reads "Max".
    const float share = span.isTop ? 1 : filledShare(exp - span.startExp, span.endExp - span.startExp);
    bar.SetValue(format("Lv.{0}", level));
    setValue(bar.object().get<engine::Progress>(), share);
    bar.SetSubValue(span.isTop ? "Max" : format("{0}%", engine::toInt(share * 100)));
}

}  // namespace

void Result::UpdateViewMainLeage(bool isWin) {
    const auto& standing = account().competitionData.LeagueData.UserInfo;
    show(m_LeagueInfoObj);
    show(m_LeagueWinObj, isWin);
    show(m_LeagueLoseObj, !isWin);
    showWinningStreak(standing.winningStreak);

    const engine::Colour colour = isWin ? engine::Colour{0, 1, 0, 1} : engine::Colour{1, 0, 0, 1};
    // The change is added to the standing here: 1,200 with a change of -15 reads "1,185". The
    // standing has to be the one from before the match, or the change would count twice.
    setText(m_LeagueScoreLabel, toText(standing.currentScore + info->m_ChangeScore, "N0"));
    setText(m_LeagueAddPointLabel, toText(info->m_ChangeScore, "N0"));
    if (m_LeagueAddPointLabel) m_LeagueAddPointLabel->setColour(colour);
    if (m_LeagueArrow) {
        m_LeagueArrow->setColour(colour);
        m_LeagueArrow->object().setAngles({0, 0, isWin ? 90.f : -90.f});
    }

    _stageRewardList = rewardEntries({.goodsList = info->rewardData.goodsList});
    m_ScrollView.Show<RewardThumbnail>(
        "RewardThumbnail", _stageRewardList,
        [this](RewardThumbnail& card, const RewardInfo&, int index) { UpdateRewardView(index, &card.object()); });
    show(m_BtnExit);
}

void Result::showWinningStreak(int streak) {
    show(m_LeagueWinningObj, streak >= 2);
    int rest = std::min(streak, 999);
    // From the last digit to the first: 12 shows a 2, then a 1, and hides what comes before,
    // because nothing is left. The zero of 10 stays, as `rest` is still 10 at that digit.
    for (auto digit = m_WinningStreak.rbegin(); digit != m_WinningStreak.rend(); ++digit, rest /= 10) {
        show(*digit, rest > 0);
        setSprite(*digit, format("Ingame_Result_Common_Text_{0}", rest % 10));
    }
}

void Result::UpdateViewRelayGame(Outcome result) {
    ZVInGameTeamController& home = *match().teamMgr->info.playerTeamCtr;
    const ZVInGameTeamController& guests = *match().teamMgr->info.enemyTeamCtr;
    if (result == Outcome::Draw) {
        const ObjectRef page = showPage(m_RelayGame, "Draw");
        setText(partOf<Label>(page, "Player/nameLabel"), engine::escapeMarkup(home.info.teamName));
        setText(partOf<Label>(page, "Enemy/nameLabel"), guests.info.teamName);
        // UpdateRelayGameMemberHP() does not run for a draw, so the health comes from the
        // characters on the court.
        showRelayMembers(childOf(page, "Player"), home, true);
        showRelayEnemies(childOf(page, "Enemy"), guests);
    } else {
        // Comes before the cards are filled, since after a win they show the members without the
        // health from the court.
        home.UpdateRelayGameMemberHP();
        const ObjectRef page = showPage(m_RelayGame, result == Outcome::Win ? "Win" : "Lose");
        if (result == Outcome::Win) showRelayMembers(page, home, false);
    }
    delay(this, kBodyDelay, [this] { offerExit(); });
}

void Result::UpdateViewRaid(Outcome result) {
    const ObjectRef page = showPage(m_Raid, result == Outcome::Win ? "Win" : "Lose");
    // A draw is shown as a loss. The exit waits for the delay here, while after a win
    // CrtAccountLevel() offers it once the gauge is done.
    if (result != Outcome::Win) {
        delay(this, kBodyDelay, [this] {
            UpdateAdviceInfoRaid();
            offerExit();
        });
        return;
    }
    showRaidRank(page);
    run(CrtAccountLevel(page));
    UpdateRewardData(true);
    UpdateRewardView(page, -180);
}

void Result::showRaidRank(const ObjectRef& node) {
    const Row<JRaidStageData> stage = raidStageOf(*info);
    const int rank = account().userData.RaidGameTeam.Rank();
    const ObjectRef heading = childOf(winEffectObject_Raid, "Ingame_Result_Star_Raid/TextParent");
    if (const auto stadium = tables().GetRaidStadiumData(stage->RaidStageGroupId))
        setText(partOf<Label>(heading, "labelAreaName"), GetUIText(stadium->RaidStadiumName));
    setText(partOf<Label>(heading, "labelRankComplete"), format(GetUIText("Raid_Stage_Result_Rank_Clear"), rank));
    // The row after the current rank, for the same group and element. Rank 4 reads "4" and "5",
    // with "-" for the second when there is no such row.
    const auto next = tables().GetRaidRankData(stage->RaidStageGroupId, stage->ElementalType, rank + 1);
    setText(partOf<Label>(node, "labelRankBefore"), std::to_string(rank));
    setText(partOf<Label>(node, "labelRankAfter"), next ? std::to_string(next->RaidRank) : "-");
}

// Takes the node by value, since the routine goes on after the caller has returned. The account
// already holds the new experience, so the start comes from `beforeExp` and the gain is the
// difference.
engine::Routine Result::CrtAccountLevel(ObjectRef node) {
    const PatternRef bar = patternOf(node, "ExpSlider");
    const int total = account().userData.GetTeamTotalExp();
    const int gained = total - info->beforeExp;
    const AccountProgress before = accountProgress(info->beforeExp);
    const int levelNow = accountProgress(total).level;

    const auto gainLabel = partOf<Label>(node, "ExpSlider/addExpLabel");
    setText(gainLabel, std::to_string(gained));
    show(gainLabel, !before.isTop);
    showLevel(*bar, before.level, info->beforeExp);
    if (!before.isTop) {
        co_await engine::seconds(1);
        const GaugeSound sound;
        int level = before.level;
        for (double exp = info->beforeExp; exp < total;) {
            // Each frame adds 3% of the gain: 1000 takes 34 frames at 30 each, the last one cut to
            // land on the total. The double keeps small gains moving, as a gain of 10 adds only
            // 0.3.
            exp = std::min<double>(exp + gained * 0.03, total);
            // Rises by one level a frame at most, even when a step crosses several. The call after
            // the loop sets the level that was really reached.
            if (accountProgress(engine::toInt(exp)).level > level) ++level;
            showLevel(*bar, level, exp);
            co_await engine::nextFrame();
        }
        showLevel(*bar, levelNow, total);
    }

    // The exit is offered on one path only: here when the level has not risen, otherwise from the
    // callback of the level-up popup.
    if (levelNow <= before.level) {
        delay(this, 0.3f, [this] { offerExit(); });
        co_return;
    }
    ShowRaidArrow(false);
    match().uiMgr->DoShowUserLevelUpPopup(before.level, levelNow, info->accountRewardData, bound(this, [this] {
                                              ShowRaidArrow(!GameManager::ins()->isRepeatBattle);
                                              offerExit();
                                          }));
}

void Result::UpdateViewClubBattle(bool isWin) {
    constexpr int kMedals = 3;
    const ObjectRef page = showPage(m_ClubBattle, isWin ? "Win" : "Lose");
    setText(partOf<Label>(page, "Score/ScoreValue"), std::to_string(info->battlePoint));
    if (isWin) {
        // With 1 won now and 2 as the target's count, 1 + 3 - 2 = 2 medals are lit, while the
        // label shows only the 1.
        const int taken = info->starCount + kMedals - account().CLUB_BATTLE.TargetStarCount;  // with those of others
        setText(partOf<Label>(page, "Medal/MedalValue"), std::to_string(info->starCount));
        for (int i = 0; i < kMedals; ++i)
            setSprite(partOf<engine::Sprite>(page, format("Medal/Medal{0}", i)),
                      i < taken ? "ClubBattle_Icon_Medal" : "ClubBattle_Icon_Medal_Off");
    }
    UpdateRewardData(false);
    UpdateRewardView(childOf(m_ClubBattle, "RewardParent"), -62);
    delay(this, kBodyDelay, [this] { offerExit(); });
}

void Result::UpdateViewAthleticBattle() { run(CrtAthletic(showPage(m_Athletic, "Win"))); }

engine::Routine Result::CrtAthletic(ObjectRef node) {
    const Ref<AthleticTally> tally = node->get<AthleticTally>();
    // The report to the server adds the last boss's damage to this same field, so it has to be
    // made first.
    const float total = match().playingMgr->info.athleticTotalDamage;
    const float speed = AthleticTally::gaugeSpeed(match().playingMgr->info.athleticLastLevel);
    tally->Begin();
    {
        // Ends with its block, so the loop is silent before the gold is paid.
        const GaugeSound sound;
        for (float damage = 0; damage < total;) {
            // At a speed of 0.5 and 0.02 s a frame, each step is 1% of the total, and the count
            // takes about 2 seconds. The minimum lets the last step end on the total; a total of 0
            // skips the loop.
            damage = std::min(damage + total * engine::frameTime() * speed, total);
            tally->CountTo(damage);
            co_await engine::nextFrame();
        }
    }
    // Only now is the last level passed known, and its gold with it.
    tally->PayGold();
    co_await engine::seconds(1);
    offerExit();
}

void Result::UpdateRewardData(bool includesShoes) {
    const ShownApart ofRaid{.levelRewards = info->accountRewardData, .stageShoes = raidStageOf(*info)->EnergyCount};
    _stageRewardList = rewardEntries(info->rewardData, includesShoes ? ofRaid : ShownApart{});
}

void Result::UpdateRewardView(const ObjectRef& parent, float y) {
    const auto row = partOf<RewardRow>(parent, "Rewards");
    if (!row) return;
    row->object().setPosition({0, y, 0});
    row->Show(_stageRewardList);
}

void Result::UpdateRewardView(int index, const ObjectRef& card) {
    const Ref<RewardThumbnail> thumbnail = card->get<RewardThumbnail>();
    thumbnail->IS_ASYNC_LOAD = false;
    thumbnail->UpdateView(index, _stageRewardList.at(index), {});
}

void Result::AddStageRewardInfoPiledUp(ProductType type, int id, int count) {
    // Changes the list only; cards already on screen follow when they are updated again.
    pileUp(_stageRewardList, {type, id, count});
}

}  // namespace zorvane
