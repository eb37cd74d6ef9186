/*
 * Fills the sheet of a paused match. Init wires the buttons and sliders, asks starConditions
 * whether the stage has stars, and keeps the answer in isMissionView, which sizes the buff list
 * and its rows; that flag has to be set before the two list steps. enabled then draws what may
 * differ at each opening: the effect checks and, in a relay match, the squad with its health.
 * Clicks on the effect buttons and moves of the sliders write straight to the application and the
 * sound manager, while confirm and give up only raise the popup's actions.
 */
#include "game/match/hud/popup_game_pause.h"

#include "engine/window/text_layout.h"
#include "game/account/areas/relay_game_team_info.h"
#include "game/account/areas/zv_user_data_story.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/game_manager.h"
#include "game/app/state/user_info.h"
#include "game/app/zorvane_application.h"
#include "game/content/sound_manager.h"
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/combat/zv_in_game_character_data.h"
#include "game/match/hud/hud_parts.h"
#include "game/match/hud/zv_in_game_ui_manager/zv_in_game_ui_manager.h"
#include "game/match/lifecycle/zv_in_game_manager/zv_in_game_manager.h"
#include "game/match/skills/skill_descriptions.h"
#include "game/match/skills/zv_in_game_skill_manager.h"
#include "game/match/skills/zv_skill_table_data.h"
#include "game/match/teams/zv_in_game_team_controller/zv_in_game_team_controller.h"
#include "game/match/teams/zv_in_game_team_manager.h"
#include "game/net/protocol/friend_records.h"
#include "game/net/protocol/raid_records.h"
#include "game/tables/character_records.h"
#include "game/tables/league_records.h"
#include "game/tables/settings_records.h"
#include "game/tables/stage_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/widgets/cards/player_thumbnail_relay.h"
#include "game/ui/widgets/ui_icon_title_value_pattern_object.h"

namespace zorvane {

using engine::Ref;

COMPONENT(InGameBuffListItem)
COMPONENT(PopupGamePause)

namespace {

// Null without a team manager or a player's team, so callers test the result before they read it.
Ref<ZVInGameTeamController> playerTeam() {
    const auto teams = ZVInGameTeamManager::curTeamMgr();
    return teams ? teams->info.playerTeamCtr : nullptr;
}

// The three lists run in parallel: entry i of each describes the same star. Their lengths may
// differ, which UpdateMissionView allows for.
struct StarConditions {
    std::vector<int> ids, targets;
    StageStars earned;
};

// Story stages and ordinary side-story stages have them.
std::optional<StarConditions> starConditions() {
    // No match, or a stage of another kind, gives an empty result. Init takes that as the sign for
    // the tall buff list, and UpdateMissionView leaves its rows hidden.
    const Ref<ZVInGameManager> match = GameManager::ins()->inGameManager();
    if (!match) return {};
    if (const auto* story = match->stage<ZVInGameStageData_Story>())
        return StarConditions{story->storyStageData->StarclearConditionId,
                              story->storyStageData->StarclearConditionValue,
                              account().storyData.GetCurrentStoryStageClearStar()};
    const auto* side = match->stage<ZVInGameStageData_SubStory>();
    if (!side || side->subStoryStageData->StageType != "Normal") return {};
    return StarConditions{side->subStoryStageData->StarclearConditionId,
                          side->subStoryStageData->StarclearConditionValue,
                          GameManager::ins()->GetCurrentSubStoryClear()};
}

// Earned and Met share the bright look, Open and Failed the dim one. What tells them apart is the
// foreground, on for Earned alone, and the status text, which only Met and Failed have.
void showStar(UIIconTitleValuePatternObject& row, StarState state) {
    constexpr engine::Colour kGreen{0, 1, 0, 1}, kRed{1, 0, 0, 1}, kWhite{1, 1, 1, 1}, kGray{0.5f, 0.5f, 0.5f, 1};
    const bool isMet = state == StarState::Earned || state == StarState::Met;
    row.SetActiveFG(state == StarState::Earned);
    row.SetSubValue(state == StarState::Met      ? GetUIText("StarClear_Status_Success")
                    : state == StarState::Failed ? GetUIText("StarClear_Status_Failed")
                                                 : "");
    row.classInfo.subValueLabel->setColour(isMet ? kGreen : kRed);
    row.classInfo.valueLabel->setColour(isMet ? kWhite : kGray);
    row.SetIconName(isMet ? "Ingame_Result_Win_Info_Star1" : "Ingame_Result_Win_Info_Star2");
    row.SetBgName(isMet ? "Ingame_PopUp_Misson_Frame" : "Ingame_PopUp_Misson_Frame2");
}

// The supporter chosen in the account goes before the character in the match. The chosen name is
// escaped because labels read markup. With neither, the name is empty and MakeItemDataList lists
// no supporter buffs.
std::string supporterName(const ZVInGameTeamController& team) {
    if (const auto& chosen = account().userData.teamInfoData.SupporterInfo) return engine::escapeMarkup(chosen->name);
    return team.info.supporterCharCtr ? team.info.supporterCharCtr->charName : "";
}

void showCheck(const Ref<engine::Button>& button, bool isOn) {
    if (button) setSprite(button->object().get<engine::Sprite>(), isOn ? "Option_Check_On" : "Option_Check_Off");
}

}  // namespace

// The base class takes the data first; inData is moved away by then, so the row reads it back
// through dataAs.
void InGameBuffListItem::OnItemUpdate(ListItemDataPtr inData) {
    ListItem::OnItemUpdate(std::move(inData));
    const auto buff = dataAs<InGameBuffItemData>();
    if (!buff) return;
    engine::show(m_common, !buff->isCheerBuff);
    engine::show(m_cheer, buff->isCheerBuff);
    // Each of the two halves has a descLabel of its own, so the label is looked up under the half
    // that is shown.
    setText(partOf<engine::Label>(buff->isCheerBuff ? m_cheer : m_common, "descLabel"), buff->description);
    loadInto(m_texBuffThumbnail, buff->thumbnail);
    setText(m_nameLabel, buff->name);
}

// A star from an earlier clear stays Earned whatever this match does. Conditions 201 and 301 are
// upper limits: with a target of 3, a current 2 is Met and 4 is Failed. The others are goals: 2 of
// 3 is Open, 3 is Met. Failed thus comes only from a limit, and a limit never reads as Open.
StarState starStateOf(bool wasEarned, int conditionId, int current, int target) {
    if (wasEarned) return StarState::Earned;
    const bool isLimit = conditionId == 201 || conditionId == 301;
    if (isLimit) return current <= target ? StarState::Met : StarState::Failed;
    return current >= target ? StarState::Met : StarState::Open;
}

void PopupGamePause::Init() {
    PopupBase::Init();
    InitButton();
    InitSound();
    const bool isAthletic = currentMatchRule() == eInGameRule::INGAME_ATHLETIC;
    setText(m_LbTitle, GetUIText(isAthletic ? "Commodity_Button_GiveUp" : "Battle_Pause_Title"));
    // Decided before the next two calls, which both lay out the list by it.
    isMissionView = starConditions().has_value();
    InitListView();
    LoadListView();
    UpdateMissionView();
}

// The effect flags and the members' health live outside the popup, so they are read anew here and
// not just once in Init.
void PopupGamePause::enabled() {
    UpdateViewFx();
    UpdateViewTeamInfo();
}

void PopupGamePause::UpdateSafeArea() {
    placeAt(objectOf(m_Panel), ZVInGameUIManager::GetModifiedPositionByWidth({645, 0, 0}));
}

// A club battle has no give-up button. An athletic match has nothing but that one: its confirm
// button and cut-in option go, and give up moves into place. The return in between keeps the last
// steps to the athletic rule.
void PopupGamePause::InitButton() {
    onClick(btn_Confirm, this, &PopupGamePause::OnClickClose);
    onClick(btn_GiveUp, this, &PopupGamePause::OnClickGiveUp);
    onClick(btn_CutIn, this, &PopupGamePause::OnClickCutIn);
    onClick(btn_Fx, this, &PopupGamePause::OnClickFx);
    engine::show(btn_GiveUp, currentMatchRule() != eInGameRule::INGAME_CLUBBATTLE);
    if (currentMatchRule() != eInGameRule::INGAME_ATHLETIC) return;
    // Hiding the parent takes along whatever else stands beside the button in that option.
    if (btn_CutIn) engine::hide(btn_CutIn->object().parent());
    engine::hide(btn_Confirm);
    placeAt(objectOf(btn_GiveUp), {99, 0, 0});
}

void PopupGamePause::UpdateViewFx() {
    showCheck(btn_CutIn, ZorvaneApplication::Instance()->isCutIn);
    showCheck(btn_Fx, ZorvaneApplication::Instance()->isFx);
}

// The flag in the application is the only state. It is flipped, saved and then drawn again, so the
// check can't drift from the setting.
void PopupGamePause::OnClickCutIn() {
    ZorvaneApplication& application = *ZorvaneApplication::Instance();
    application.isCutIn = !application.isCutIn;
    application.SaveFxSetting();
    UpdateViewFx();
}

void PopupGamePause::OnClickFx() {
    ZorvaneApplication& application = *ZorvaneApplication::Instance();
    application.isFx = !application.isFx;
    application.SaveFxSetting();
    UpdateViewFx();
}

// The sheet has no switch for what the options have muted: that reads as none, and a move brings it back.
void PopupGamePause::InitSound() {
    const SoundManager& sound = *SoundManager::ins();
    // The start value is set before the handler is attached. On a fresh slider it therefore can't
    // run the handler, which would lift the mute just by opening the sheet.
    const auto bind = [this](const Ref<engine::Slider>& slider, float volume, void (PopupGamePause::*change)(float)) {
        if (!slider) return;
        slider->setValue(volume);
        slider->onChange.set(this, [this, slider, change] { (this->*change)(slider->value()); });
    };
    bind(bgm_Slider, sound.muteBGM() ? 0 : sound.volumeGlobalBGM(), &PopupGamePause::OnChangeSoundVolumeBGM);
    bind(sfx_Slider, sound.muteSFX() ? 0 : sound.volumeGlobalSFX(), &PopupGamePause::OnChangeSoundVolumeSFX);
}

// Lifting the mute comes with every move, even one down to 0, which leaves the music unmuted at no
// volume.
void PopupGamePause::OnChangeSoundVolumeBGM(float inVolume) {
    SoundManager::ins()->SetMuteBGM(false);
    SoundManager::ins()->SetVolumeGlobalBGM(inVolume);
}

void PopupGamePause::OnChangeSoundVolumeSFX(float inVolume) {
    SoundManager::ins()->SetMuteSFX(false);
    SoundManager::ins()->SetVolumeGlobalSFX(inVolume);
}

// The layout has the tall list.
void PopupGamePause::InitListView() {
    // Only the mission view needs changes. The clip's height of 246 is also the listHeight that
    // LoadListView passes for this view, so the two numbers must change together.
    if (!isMissionView || !listView) return;
    m_ListViewFrame->setSize(470, 260);
    m_ListViewDeco->setSize(200, 200);
    placeAt(objectOf(m_ListViewDeco), {0, 130, 0});
    placeAt(objectOf(noBuffLabel), {0, 293.4f, 0});
    listView->object().get<engine::Panel>()->setClip({233, -174}, {456, 246});
}

void PopupGamePause::LoadListView() {
    if (!listView) return;
    std::vector<InGameBuffItemData> buffs = MakeItemDataList();
    // Asked before the rows are moved into the list below; afterwards the vector's content can't
    // be relied on.
    engine::show(noBuffLabel, buffs.empty());
    // Rows are 80 high, so five lines make 400 against a height of 246, and six make 480 against
    // 370. Both views thus have more lines than fit at once.
    const ListProperties layout{.max_lineCount = isMissionView ? 5 : 6,
                                .listWidth = 460,
                                .listHeight = isMissionView ? 246.f : 370.f,
                                .itemWidth = 460,
                                .itemHeight = 80,
                                .itemTopPosition = isMissionView ? -50.f : 80.f};
    listView->Show<InGameBuffListItem>("InGameBuffListItem", layout, std::move(buffs));
}

// Rows come in a fixed order: team mark, captain, team and personal combinations, supporter,
// cheers. Nothing is merged, so a skill that two sources give shows twice.
std::vector<InGameBuffItemData> PopupGamePause::MakeItemDataList() {
    const Ref<ZVInGameTeamController> team = playerTeam();
    if (!team) return {};
    ZVInGameSkillManager& skills = *ZVInGameSkillManager::ins();
    std::vector<InGameBuffItemData> rows;
    // A skill with another pattern number leaves no row, so a source can have ids and still add
    // nothing to the list.
    const auto add = [&](const SkillPtr& skill, const std::string& icon, const std::string& name) {
        if (skill->SkillPattenNumberId != 1) return;
        rows.emplace_back(icon, name, ZorvaneUtil::ParserSkillDesc(skill->DescriptionId, 1, "[5CFF2F]"), false);
    };
    // Under the name of whom they come from, or else under their own.
    const auto addAll = [&](const std::vector<int>& ids, const std::string& giver = {}) {
        // Ids without a table entry are passed over.
        for (const int id : ids)
            if (const SkillPtr skill = skills.GetSkillTableData(id))
                add(skill, skill->SkillIcon, giver.empty() ? GetUIText(skill->NameId) : giver);
    };

    const Row<JTeamMarkData>& mark = team->info.curTeamMarkTableData;
    // These rows carry the icon and name of the mark, not those of the skill.
    for (const SkillPtr& skill : skills.GetSkillGroupTableDataList(mark->SkillGroupId))
        add(skill, mark->IconName, GetUIText(mark->NameId));
    // Without a captain the leader skills are left out, since there is nobody to name as their
    // giver.
    if (const CharacterRef captain = team->info.captainCharCtr)
        addAll(team->info.teamLeaderMainSkillIdList, captain->info.charName);
    addAll(team->info.teamCombinationSkillIdList);
    addAll(team->info.personalCombinationSkillIdList);
    if (const std::string name = supporterName(*team); !name.empty())
        addAll(team->info.supporterLeaderMainSkillIdList, engine::format(GetUIText("Battle_FriendsSupport"), name));
    // Cheers skip the pattern test in add. Their icon and name stay blank because the cheer half
    // of the row shows just the description.
    for (const Row<JRelayGameCheerBuffData>& cheer : team->info.curRelayGameCheerBuffDataList)
        rows.emplace_back("", "", ZorvaneUtil::ParserSkillDesc_Relay(*cheer), true);
    return rows;
}

void PopupGamePause::UpdateMissionView() {
    constexpr int kWin = 101;  // has no number in its text
    // All rows start hidden and only filled ones come back, so a stage with fewer conditions, or
    // an unknown one, leaves no stale row.
    for (const auto& row : m_MissionList) engine::hide(row);
    const std::optional<StarConditions> stars = starConditions();
    if (!stars) return;
    // The shortest list decides: three rows, ids and targets but two earned entries fill two rows.
    const size_t count =
        std::min({m_MissionList.size(), stars->ids.size(), stars->targets.size(), stars->earned.size()});
    for (size_t i = 0; i < count; ++i) {
        const int id = stars->ids[i], target = stars->targets[i];
        const Row<JStarclearConditionData> condition = tables().GetStarclearConditionData(id);
        if (!condition) continue;
        UIIconTitleValuePatternObject& row = *m_MissionList[i];
        row.Init();
        // The match can be used without a test here, because starConditions gives a value only
        // when there is one.
        const int current =
            GameManager::ins()->inGameManager()->GetStageClearCondition(static_cast<BattleResultConditionId>(id));
        showStar(row, starStateOf(stars->earned[i] > 0, id, current, target));
        const std::string& text = GetUIText(condition->ClearConditionTextId);
        // The target is put into texts that have a place for it. The win condition and ids of 0 or
        // less use the text as it is.
        row.SetValue(id > 0 && id != kWin ? engine::format(text, target) : text);
        row.object().setActive(true);
    }
}

// Draws the relay squad in four steps that must keep their order: store each member's health,
// write the match's health into the records, fill the cards, put the stored health back.
void PopupGamePause::UpdateViewTeamInfo() {
    const Ref<ZVInGameTeamController> team = playerTeam();
    const bool isRelay = team && currentMatchRule() == eInGameRule::INGAME_RELAYGAME;
    engine::show(goTeamInfo, isRelay);
    if (!goTeamInfo || !isRelay) return;

    // The squad's records hold the match's health only while they are drawn.
    RelayGameTeamInfo& squad = *account().userData.RelayGameTeam;
    // The pointers lead to the account's own records, so without this copy the match's health
    // would stay in them after drawing.
    std::vector<std::pair<RelayMemberPtr, int>> stored;
    for (const RelayGameTeamInfo::Line& line : squad.TeamMemberData)
        for (const RelayMemberPtr& member : line)
            if (member) stored.emplace_back(member, member->m_Hp);
    team->UpdateRelayGameMemberHP();
    const std::vector<RelayGameTeamInfo::Line> lines = squad.TeamMemberData_Sort();
    for (size_t line = 0; line < lines.size(); ++line)
        for (size_t slot = 0; slot < lines[line].size(); ++slot)
            if (const auto card = partOf<PlayerThumbnail_Relay>(
                    goTeamInfo, engine::format("Middle/PlayerThumbnail_Relay_{0}_{1}", line, slot)))
                card->SetDataPlayer(lines[line][slot]);
    // Last of all, since the cards read the members while they are filled.
    for (const auto& [member, health] : stored) member->m_Hp = health;
}

// The list has a panel of its own that doesn't follow the popup's, so it is placed again after the
// base class has set the new depth.
void PopupGamePause::SetPanelDepth(int depth) {
    PopupBase::SetPanelDepth(depth);
    UpdateViewPanelDepth();
}

void PopupGamePause::ShowStartAnimationFinish() {
    PopupBase::ShowStartAnimationFinish();
    UpdateViewPanelDepth();
}

// One above the popup's panel, so the rows are drawn over its background.
void PopupGamePause::UpdateViewPanelDepth() {
    if (listView && m_Panel) listView->object().get<engine::Panel>()->setDepth(m_Panel->depth() + 1);
}

}  // namespace zorvane
