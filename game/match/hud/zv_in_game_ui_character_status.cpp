/*
 * Lists both teams' characters with their health, shield and active buffs, one team visible at a
 * time. MakeItemDataList flattens each team into rows, a character followed by its buffs, and
 * CharacterStatusListItem draws either kind from the same row type. RefreshListView merely notes a
 * request, which lateUpdate carries out in a later frame, so many changes at once cost one
 * rebuild. The chosen team is kept in m_myTeamVisible and applied again after each rebuild.
 */
#include "game/match/hud/zv_in_game_ui_character_status.h"

#include "engine/base/numbers.h"
#include "engine/motion/tween.h"
#include "game/app/zorvane_application.h"
#include "game/match/combat/zv_in_game_char_buff_skill_object.h"
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/combat/zv_in_game_character_data.h"
#include "game/match/hud/hud_parts.h"
#include "game/match/lifecycle/zv_in_game_manager/zv_in_game_manager.h"
#include "game/match/skills/zv_in_game_skill_hit_object.h"
#include "game/match/skills/zv_in_game_skill_stat_object.h"
#include "game/match/teams/zv_in_game_team_controller/zv_in_game_team_controller.h"
#include "game/match/turns/zv_in_game_playing_manager/zv_in_game_playing_manager.h"
#include "game/ui/framework/window_manager/window_manager.h"

namespace zorvane {

using engine::Object;
using engine::Ref;
using Status = ZVInGameUICharacterStatus;

COMPONENT(CharacterStatusListItem)
COMPONENT(ZVInGameUICharacterStatus)

namespace {

// Takes what the character itself knows. Index, team, target mark and buff count depend on the
// list around it, so MakeItemDataList adds them. The character's charData must not be null.
CharacterStatusItemData characterRow(const ZVInGameCharacterController& character) {
    const ZVInGameCharacterData& data = *character.info.charData;
    CharacterStatusItemData row;
    row.size = CharacterStatusItemData::kCharacterHeight;
    row.isCharacter = true;
    row.thumbnail = data.thumbResourceName;
    row.text = data.charName;
    row.intValue = data.level;
    row.elementalType = data.playerType;
    row.attributeType = data.subPlayerType;
    row.hp = character.GetCharStatApplyValue(eCharacterStat::Health);
    row.hpMax = character.GetCharStatApplyValue(eCharacterStat::HealthMax);
    row.shield = character.GetCharStatApplyValue(eCharacterStat::Shield);
    row.shieldMax = character.GetCharStatApplyValue(eCharacterStat::Shield_Max);
    return row;
}

// A hit has its numbers in its first stat object; one without any gives no row.
std::optional<CharacterStatusItemData> buffRow(const ZVInGameSkillLastingObject* buff) {
    const auto* numbers = dynamic_cast<const ZVInGameSkillStatObject*>(buff);
    if (const auto* hit = dynamic_cast<const ZVInGameSkillHitObject*>(buff); hit && !hit->skillStatList.empty())
        numbers = hit->skillStatList.front().get();
    // The casts give null for any other kind of buff, which is then left out of the list.
    if (!numbers) return {};
    const ZVInGameSkillDataStruct& skill = *buff->tableData;
    const StatGroupPtr& stats = numbers->skillStatInfo;
    CharacterStatusItemData row;
    row.size = CharacterStatusItemData::kBuffHeight;
    row.thumbnail = skill.TargetResourceNameIcon;
    row.text =
        ZVInGameSkillBaseObject::GetStatEffectText(skill, stats ? stats->GetStatData(skill.StatNameType) : nullptr);
    // Rounded up, so a turn that has begun still counts: 1.2 shows as 2. A value of -1 stays
    // negative, which the row shows as no number.
    row.intValue = engine::toInt(std::ceil(buff->curActiveTurnTime));
    return row;
}

void slide(const Ref<Object>& part, engine::Vec3 to) {
    // An earlier slide is stopped first; otherwise two would pull the part to different places
    // when the list is toggled quickly.
    engine::stopTweens(part, "moveto");
    engine::moveTo(part, to, {.time = 0.25f, .ease = engine::Ease::Linear});
}

}  // namespace

void CharacterStatusListItem::created() {
    const auto barOn = [](const Ref<Object>& parent) {
        return Bar{partOf<engine::Sprite>(parent, "front"), partOf<engine::Label>(parent, "label")};
    };
    // These parts are found below roots that must already be linked when created() runs.
    m_sprCharBg = partOf<engine::Sprite>(m_charRoot, "bg");
    m_hp = barOn(m_hpParent);
    m_shield = barOn(m_shieldParent);
}

void CharacterStatusListItem::Bar::show(float value, float maximum) const {
    setFill(front, filledShare(value, maximum));
    setText(label, engine::format("{0}/{1}", GetPrettyNumber(value), GetPrettyNumber(maximum)));
}

void CharacterStatusListItem::OnItemUpdate(ListItemDataPtr inData) {
    // The base class takes the data over, so inData is empty afterwards and the row is read back
    // through dataAs.
    ListItem::OnItemUpdate(std::move(inData));
    const auto row = dataAs<CharacterStatusItemData>();
    if (!row) return;
    engine::show(m_charRoot, row->isCharacter);
    // One item holds both layouts and may be given a row of the other kind later, so both roots
    // are set each time.
    engine::show(m_buffRoot, !row->isCharacter);
    if (row->isCharacter) return showCharacter(*row);
    loadInto(m_texBuffThumbnail, row->thumbnail);
    setText(m_buffLabel, row->text);
    // A negative number of turns means there is none to show, and the label is emptied.
    setText(m_buffTurn, row->intValue < 0 ? "" : std::to_string(row->intValue));
}

void CharacterStatusListItem::showCharacter(const CharacterStatusItemData& row) {
    static constexpr std::string_view elementalIconList[] = {"Ingame_Character_Gage_Passion_icon",
                                                             "Ingame_Character_Gage_Fighting_icon",
                                                             "Ingame_Character_Gage_Courage_icon"};
    // Every other character has a ground, which runs on behind its buffs.
    engine::show(m_sprCharBg, row.charIndex % 2 == 0);
    // The ground grows by one buff height for each buff: with three buffs it covers the
    // character's row and the three below it. A wrong buffCount would make it end too early or run
    // under the next character.
    if (m_sprCharBg)
        m_sprCharBg->setSize(m_sprCharBg->width(), row.size + static_cast<float>(row.buffCount) * row.kBuffHeight);
    loadInto(m_texCharThumbnail, row.thumbnail);

    // In the INGAME_ATHLETIC rule the opponents' type icons are hidden; one's own team keeps them.
    const bool hasKinds = row.isMyTeam || currentMatchRule() != eInGameRule::INGAME_ATHLETIC;
    engine::show(m_sprElemental, hasKinds);
    engine::show(m_sprAttribute, hasKinds);
    setSprite(m_sprElemental, spriteOf(elementalIconList, static_cast<int>(row.elementalType)));
    setSprite(m_sprAttribute, attributeIconOf(row.attributeType));

    setText(m_charLabel, row.text);
    engine::show(m_sprTarget, row.isTargeted);
    setText(m_levelLabel, engine::format("Lv.{0}", row.intValue));
    m_hp.show(row.hp, row.hpMax);
    // A character whose shield maximum is 0 has no shield bar at all, rather than an empty one
    // reading 0/0.
    engine::show(m_shieldParent, row.shieldMax > 0);
    if (row.shieldMax > 0) m_shield.show(row.shield, row.shieldMax);
}

void Status::created() {
    // The frames are looked up below this root, so it has to be found first.
    m_tfListViewRoot = object().find("listViewRoot");
    m_tfMyTeamFrame = childOf(m_tfListViewRoot, "myTeamFrame");
    m_tfEnemyTeamFrame = childOf(m_tfListViewRoot, "enemyTeamFrame");
    onClick(m_btnMental, this, &Status::OnClickBtnMental);
    onClick(m_btnMyTeam, this, &Status::OnClickBtnMyTeam);
    onClick(m_btnEnemyTeam, this, &Status::OnClickBtnEnemyTeam);
    // The button and the list start at their stored resting places, from which SetListViewVisible
    // later measures its slides.
    placeAt(objectOf(m_btnMental), m_btnMentalPos);
    placeAt(m_tfListViewRoot, m_listViewRootPos);
}

void Status::Initialize(const Ref<ZVInGamePlayingManager>& playingManager, const TeamRef& myTeamCtr,
                        const TeamRef& enemyTeamCtr) {
    m_playingManager = playingManager;
    m_myTeamCtr = myTeamCtr;
    m_enemyTeamCtr = enemyTeamCtr;
    // Either list may be absent; the other still works. The handler needs m_playingManager, which
    // is set above.
    for (const Ref<StackListView>& list : {m_myListView, m_enemyListView})
        if (list) list->onItemLongPressed = [this](const ListView::Item& item) { OnItemLongPress(*item); };
    // Set before the first drawing, which ends by applying it. That drawing happens at once
    // instead of waiting for a later frame.
    m_myTeamVisible = true;
    ProcessRefreshListView();
}

// The list keeps its rows, and they their pictures.
void Status::LoadVerticalStackList(const Ref<StackListView>& list, const TeamRef& teamCtr) {
    static constexpr ListProperties layout{
        .max_lineCount = 8, .listWidth = 240, .listHeight = 300, .itemWidth = 240, .itemTopPosition = -45};
    // A missing list or team is passed over, so a refresh may come before Initialize has supplied
    // the teams.
    if (list && teamCtr)
        list->Show<CharacterStatusListItem>("CharacterStatusListItem", layout, MakeItemDataList(teamCtr));
}

std::vector<CharacterStatusItemData> Status::MakeItemDataList(const TeamRef& teamCtr) const {
    std::vector<CharacterStatusItemData> rows;
    int characters = 0;
    for (const CharacterRef& character : teamCtr->info.insideCharCtrList) {
        // Empty places are skipped without using up an index, so the alternating grounds stay in
        // step.
        if (!character || !character->info.charData) continue;
        // The position is kept because adding buff rows may move the vector's storage, after which
        // the reference row no longer holds. That is why the count is written through rows[own].
        const size_t own = rows.size();
        CharacterStatusItemData& row = rows.emplace_back(characterRow(*character));
        row.charIndex = characters++;
        row.isMyTeam = teamCtr == m_myTeamCtr;
        // The mark is meant for opponents, so rows of one's own team never carry it.
        row.isTargeted = teamCtr == m_enemyTeamCtr && character == teamCtr->info.EnemyTargetingCharCtr;
        for (const auto& buff : character->info.charBuffSkillObj->skillAllList)
            if (auto line = buffRow(buff.get())) rows.push_back(std::move(*line));
        // Counts the rows added since the character's own: with own at 4 and a size of 8, that is
        // 8 - 4 - 1 = 3 buffs.
        rows[own].buffCount = static_cast<int>(rows.size() - own - 1);
    }
    return rows;
}

void Status::RefreshListView() {
    const engine::Time& time = engine::world().time();
    // A request is dropped if the clock has not moved since the last one, or if one is already
    // waiting. The time is stored in either case. Three calls in frame 100 thus leave a single
    // request for frame 100.
    if (std::exchange(m_refreshTime, time.now) != time.now && !m_refreshFrame) m_refreshFrame = time.frame;
}

void Status::lateUpdate() {
    // A request made in this same frame waits: one from frame 100 is carried out in frame 101 at
    // the earliest, by when the changes that came with it are in place.
    if (!m_refreshFrame || m_refreshFrame == engine::world().time().frame) return;
    // Cleared before the rebuild, so that a request made during it is not wiped out afterwards.
    m_refreshFrame.reset();
    ProcessRefreshListView();
}

void Status::ProcessRefreshListView() {
    LoadVerticalStackList(m_myListView, m_myTeamCtr);
    // The opponents come last because their refresh also restores which team is visible, for both
    // lists.
    RefreshListViewEnemy();
}

void Status::RefreshListViewEnemy() {
    LoadVerticalStackList(m_enemyListView, m_enemyTeamCtr);
    SetTeamVisible(m_myTeamVisible);
}

// Redraws one's own list from the rows it already has; new buffs or changed health need a refresh.
void Status::RedrawListView() {
    if (m_myListView && m_myTeamCtr) m_myListView->Redraw();
    SetTeamVisible(m_myTeamVisible);
}

void Status::SetListViewVisible(bool isVisible) {
    m_listVisible = isVisible;
    // Both targets are measured from the resting places, not from where the parts are now, so
    // repeating a call does not push them further. Opening moves the button 44 to the left and the
    // list 250 plus the window's left margin to the right.
    slide(objectOf(m_btnMental), m_btnMentalPos - engine::Vec3{isVisible ? 44.f : 0, 0, 0});
    slide(m_tfListViewRoot, m_listViewRootPos + engine::Vec3{isVisible ? 250 + windows().MARGIN_LEFT() : 0, 0, 0});
}

void Status::SetTeamVisible(bool myTeamVisible) {
    // Remembered so that later refreshes keep the player's choice. Frame and list of a team switch
    // together, and the two teams are opposites.
    m_myTeamVisible = myTeamVisible;
    engine::show(m_tfMyTeamFrame, myTeamVisible);
    engine::show(m_myListView, myTeamVisible);
    engine::show(m_tfEnemyTeamFrame, !myTeamVisible);
    engine::show(m_enemyListView, !myTeamVisible);
}

// For testers: knocks out the row's whole side.
void Status::OnItemLongPress(const ListItem& item) {
    const auto row = item.dataAs<CharacterStatusItemData>();
    // Works on character rows only, and only with the battle test switched on and a playing
    // manager present.
    if (!ZorvaneApplication::Instance()->isBattleTestEnable || !row || !row->isCharacter || !m_playingManager) return;
    // This merely raises a flag on the playing manager; no character is touched here.
    ZVInGamePlayingManager::DebugSwitch& forced = m_playingManager->debugSwitch;
    (row->isMyTeam ? forced.isForceAllKillPlayerTeam : forced.isForceAllKillEnemyTeam) = true;
    windows().ShowToastPopup(row->isMyTeam ? "Kill All MyTeam" : "Kill All Enemy");
}

}  // namespace zorvane
