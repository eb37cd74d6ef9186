/*
 * Runs the raid's team popup from its first drawing to the start of the match. The account's
 * RaidGameTeam holds stage, rank, teams and team skill; SetData puts the stage and rank there, and
 * later steps read them back through raid(). The team editor calls teams() and store() around an
 * edit, and UpdateStartButton on each redraw. Both start buttons go through whenReady, after which
 * ReequestRaidBattle asks the server first for entry and then for the start, and changes the scene
 * on success.
 */
#include "game/ui/relay_raid/raid/popup_raid_team.h"

#include "engine/base/format.h"
#include "game/account/account_steps.h"
#include "game/account/models/user_character_info.h"
#include "game/app/state/game_manager.h"
#include "game/app/zorvane_scene.h"
#include "game/match/lifecycle/in_game_rule.h"
#include "game/match/results/series/popup_story_repeat_battle.h"
#include "game/net/protocol/vocabulary.h"
#include "game/net/requests/raid_requests.h"
#include "game/tables/character_records.h"
#include "game/tables/league_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/relay_raid/raid/raid_rules.h"
#include "game/ui/stages/entry/entry_stage.h"
#include "game/ui/stages/entry/start_checks.h"
#include "game/ui/team/popup_team_skill_change.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/rewards/reward_lists.h"
#include "game/ui/widgets/rewards/reward_thumbnail.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {

using engine::bound;
using engine::format;
using ZorvaneUtil::SetButtonEnable;

COMPONENT(PopupRaidStartConfirm)
COMPONENT(PopupRaidTeam)

namespace {

constexpr int kLeastRarity = 3;  // hero

RaidGameTeamInfo& raid() { return steps::owned().RaidGameTeam; }
bool isReinforced() { return raid().RAID_TYPE() == eRaidType::REINFORCE; }
// Bounds the teams that are drafted, stepped through and required at the start. A raid that is not
// reinforced has team 0 alone.
int teamCount() { return isReinforced() ? RaidGameTeamInfo::teamCount : 1; }

}  // namespace

void PopupRaidStartConfirm::SetData(std::string_view titleId, std::string_view mainId, std::string_view subId,
                                    engine::Action<> confirm) {
    setText(m_lblTitle, GetUIText(titleId));
    setText(m_lblDesc_Main, GetUIText(mainId));
    setText(m_lblDesc_Sub, GetUIText(subId));
    ACT_CONFIRM = std::move(confirm);
}

void PopupRaidTeam::Init() {
    PopupTeamEditor::Init();
    onClick(m_btnChangeTeamSkill, this, &PopupRaidTeam::OnClickChangeTeamSkill);
    onClick(m_BtnNextTeam, this, &PopupRaidTeam::OnClickTeam_Next);
    onClick(m_BtnBeforeTeam, this, &PopupRaidTeam::OnClickTeam_Before);
    onClick(m_BtnRepeat, this, &PopupRaidTeam::OnClickRepeatBattle);
    // Each tab needs a handler of its own here, because at() throws for a tab beyond the third.
    constexpr std::array clicks{&PopupRaidTeam::OnClickTeam_1, &PopupRaidTeam::OnClickTeam_2,
                                &PopupRaidTeam::OnClickTeam_3};
    for (int team = 0; team < std::ssize(m_TeamButtons); ++team) {
        setCaption(m_TeamButtons[team], format(GetUIText("Commodity_Team"), team + 1));
        onClick(m_TeamButtons[team], this, clicks.at(team));
    }
}

void PopupRaidTeam::SetData(int stageId, int rank) {
    // Has to come first: the stage, stadium and reward below, and the drawing done by SetTeam, all
    // rely on what raid() holds.
    raid().SetRaidStageData(stageId, rank);
    const JRaidStageData& stage = *raid().TABLE_STAGE();
    setText(m_lblStadiumName, GetUIText(raid().TABLE_STADIUM()->RaidStadiumName));
    setText(m_lblRank, format(GetUIText("Raid_Current_Rank_Number"), rank));
    showEnemies(m_listEnemy, stage.EnemyIdList);
    // A boss that is not among the enemies gives the list's size. With 3 enemies and 5 cards, a
    // boss at index 1 is marked on the second card, while a missing one gives 3, which is not
    // below 3, and hides the mark. The number of cards is a limit too, so the card looked up below
    // exists.
    const size_t boss = std::ranges::find(stage.EnemyIdList, stage.BossEnemyId) - stage.EnemyIdList.begin();
    const bool hasBoss = boss < std::min(stage.EnemyIdList.size(), m_listEnemy.size());
    show(m_EnemyBoss, hasBoss);
    if (hasBoss) m_EnemyBoss->setPosition(m_listEnemy[boss]->object().position());
    const int rewardId = tables().GetRaidRankData(stage.RaidStageGroupId, stage.ElementalType, rank)->RewardId;
    for (const auto& card : m_Rewards->Show(rewardInfos(ZorvaneUtil::GetRewardList(rewardId))))
        card->ActiveCount(false);
    show(m_TeamNormalView, !isReinforced());
    for (const auto& tab : m_TeamButtons) show(tab, isReinforced());
    UpdateTeamSkill();
    // Starts at the first team whatever was shown before, and draws the start button from the
    // stage set above.
    SetTeam(0);
}

std::vector<TeamDraft> PopupRaidTeam::teams() const {
    std::vector<TeamDraft> drafts;
    const std::vector<UserCharacters> members = raid().TeamMemberData();
    // The position in the result is the team number that the tabs, tags and m_TeamNo use, so a
    // team without members still gets its draft.
    for (int team = 0; team < teamCount(); ++team) {
        TeamDraft& draft = drafts.emplace_back(TeamDraft{.leader = raid().GetLeader(team)});
        // Writes over places that the draft already has and adds none, so it must start with at
        // least as many as the team has entries. An empty place becomes serial 0.
        std::ranges::transform(members[team], draft.places.begin(),
                               [](const UserCharacterPtr& one) { return one ? one->Sn : 0; });
    }
    return drafts;
}

void PopupRaidTeam::store(const TeamDraft& team) {
    // m_TeamNo alone decides which team is written, so it must still be the team that the draft
    // was made from.
    raid().SetLeader(m_TeamNo, team.leader);
    raid().JoinRaidTeam(m_TeamNo, team.places);
}

void PopupRaidTeam::RefreshTeamMember() { raid().RefreshTeamMember(); }

int PopupRaidTeam::battlePower() const { return raid().BATTLE_POINT(); }

int PopupRaidTeam::teamMark() const { return steps::owned().teamInfoData.TeamMark; }

bool PopupRaidTeam::mayJoin(const JCharacterData& character) const { return character.Rarity >= kLeastRarity; }

std::string_view PopupRaidTeam::tagTextId() const {
    return isReinforced() ? "Raid_Stage_Ready_Team_Setting_Organized_Team" : PopupTeamEditor::tagTextId();
}

void PopupRaidTeam::UpdateTeamSkill() {
    const SkillTeamInfo skill = raid().TEAM_SKILL();
    replacePicture(m_TeamSkill_Thumb, skill.TABLE()->SkillIcon);
    setText(m_TeamSkill_Name, skill.NAME());
}

void PopupRaidTeam::OnClickChangeTeamSkill() {
    const auto popup = windows().ShowPopup<PopupTeamSkillChange>();
    if (!popup) return;
    popup->SetData(m_TeamNo, raid().TEAM_SKILL(), true);
    // The skill is set without a team number, so a new one needs only its own picture and name
    // redrawn, not the team.
    popup->ACT_CONFIRM = bound(this, [this](const SkillTeamInfo& skill) {
        raid().SetTeamSkill(skill);
        UpdateTeamSkill();
    });
}

void PopupRaidTeam::OnClickTeam_Next() {
    if (m_TeamNo + 1 < teamCount()) SetTeam(m_TeamNo + 1);
}

void PopupRaidTeam::OnClickTeam_Before() {
    // Going back from the first team leaves the popup.
    if (m_TeamNo == 0) return OnClickClose();
    SetTeam(m_TeamNo - 1);
}

// One member is enough for a team. Member counts of 5, 0 and 2 contain one zero, so the answer is
// false.
bool PopupRaidTeam::hasEveryTeamMembers() const { return std::ranges::count(teams(), 0, &TeamDraft::memberCount) == 0; }

// Grey buttons still take taps, and then tell what is missing.
void PopupRaidTeam::UpdateStartButton() {
    const int cost = raid().TABLE_STAGE()->EnergyCount, shoes = heldGoods(GoodsId::SHOES);
    // Start and repeat show on the last team only, and Next on those before it: of three teams, 0
    // and 1 show Next and 2 shows the start buttons. A single team is the last one at once.
    const bool isLast = m_TeamNo + 1 == teamCount();
    setText(m_lblStartShoes, costText(cost, shoes));
    for (const auto& button : {m_BtnStart, m_BtnRepeat}) {
        show(button, isLast);
        // Looks at all teams, so an empty earlier team greys the buttons even when the shown one
        // is full.
        SetButtonEnable(button, shoes >= cost && hasEveryTeamMembers(), true);
    }
    show(m_BtnNextTeam, !isLast);
    // The enabled look marks the tab of the shown team; the grey ones can still be tapped to
    // switch.
    for (int team = 0; const auto& tab : m_TeamButtons) SetButtonEnable(tab, team++ == m_TeamNo, true);
}

void PopupRaidTeam::OnClickStart() { whenReady(bound(this, &PopupRaidTeam::ReequestRaidBattle)); }

void PopupRaidTeam::OnClickRepeatBattle() { whenReady(bound(this, &PopupRaidTeam::SetPopupRepeatBattle)); }

// Runs go at once when all places are filled, or hands it to a notice to confirm when some are
// empty. A failed check ends here without calling it. Shoes and members are tested again because
// grey buttons also lead here.
void PopupRaidTeam::whenReady(const engine::Action<>& go) {
    if (!passes({hasCharacterRoom(), hasEquipmentRoom(), hasTicketRoom(), hasShoes(raid().TABLE_STAGE()->EnergyCount)}))
        return;
    if (!hasEveryTeamMembers())
        return toast(isReinforced() ? "Raid_Stage_Ready_Start_Failure_ToastMsg_Need_Input_Team_Character"
                                    : "Raid_Stage_Ready_Start_Failure_ToastMsg_Need_Input_One_Character");
    // One empty place in any team is enough for the notice.
    if (std::ranges::all_of(teams(), &TeamDraft::isFull)) return go();
    if (const auto notice = windows().ShowPopup<PopupRaidStartConfirm>())
        notice->SetData("Commodity_PopupTop_Notice", "Raid_Stage_Ready_Start_Popup_Notice_Desc",
                        "Raid_Stage_Ready_Start_Popup_Notice_Not_Use_TeamSkill", go);
}

void PopupRaidTeam::SetPopupRepeatBattle() {
    // The series is given the same request as a single start, so both reach the server the same
    // way.
    PopupStoryRepeatBattle::OfferSeries(raid().TABLE_STAGE()->EnergyCount, eStageType::Raid,
                                        bound(this, &PopupRaidTeam::ReequestRaidBattle));
}

void PopupRaidTeam::ReequestRaidBattle() {
    // The answers may arrive after the popup is gone, so the lambdas hold copies and test popup
    // before using it. Rank and group are read now, so the rank remembered later is the one that
    // was asked for.
    const engine::Ref<PopupRaidTeam> popup = this;
    const int rank = raid().Rank(), group = raid().TABLE_STADIUM()->RaidStageGroupId;
    const auto started = [=](bool isSuccess) {
        if (!isSuccess) {
            // Without this, a refused match would leave the series marked as running.
            GameManager::ins()->isRepeatBattle = false;
            return;
        }
        // Set before the scene changes, so that the match scene finds the raid rule in place.
        GameManager::ins()->currentInGameRule = eInGameRule::INGAME_RAID;
        ZorvaneScene::ChangeScene(ZorvaneScene::SceneName_InGame);
        if (popup) popup->OnClickClose();
        rememberRaidRank(group, rank);
    };
    testPhotonServer::RequestRaidBattleIn(raid().TABLE_STAGE()->Id, rank, [=](int result) {
        // Only 0 leads on to the start request. Any other result runs the failure branch of
        // started and then tells the reason; when the start request itself fails, only that branch
        // runs.
        if (result == 0) return testPhotonServer::RequestRaidBattleStart(started);
        started(false);
        if (popup) popup->tellRefusal(result);
    });
}

void PopupRaidTeam::tellRefusal(int result) {
    using enum ResponseResult;
    const auto refusal = ResponseResult(result);
    // These three refusals hand ACT_RaidUpdate to their message, so that the owner can renew its
    // stadiums. The rest get the common message.
    if (refusal != RAID_NOT_OPEN_TIME && refusal != RAID_RESET_TIME_OVER && refusal != NOT_ACTIVE_ENHANCE_RAID) {
        windows().CommonResultMsgPopup(result);
        return;
    }
    windows().ShowPopupConfirmMessage(
        GetUIText("Commodity_PopupTop_Notice"),
        GetUIText(refusal == RAID_NOT_OPEN_TIME ? "Raid_TimeOver_Reinforced_Game_Notice_Desc"
                                                : "Raid_TimeOver_Stadium_Changed_Notice_Desc"),
        ACT_RaidUpdate);
}

}  // namespace zorvane
