/*
 * Draws one collection and answers the clicks on it. SetData picks the collection; slot, transcend
 * grade, tab and duo switch are plain fields, and the handlers that change them end in
 * RefreshView, which draws the page again from those fields. Stats and skills are read from a
 * temporary character model, so the player need not own the character. A click on a slot with a
 * waiting reward also sends a request, whose reply shows the gains and redraws.
 */
#include "game/ui/characters/collection/collection_char_window.h"

#include <algorithm>

#include "engine/base/format.h"
#include "engine/widgets/grid.h"
#include "game/account/models/user_character_info.h"
#include "game/net/protocol/character_records.h"
#include "game/net/requests/team_requests.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/characters/character_sheet.h"
#include "game/ui/characters/collection/collection_items.h"
#include "game/ui/characters/combinations.h"
#include "game/ui/characters/growth/growth_page.h"
#include "game/ui/characters/growth/levelled_skills.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/cards/skill_thumbnail.h"
#include "game/ui/widgets/forms/stat_row.h"
#include "game/ui/widgets/forms/tab_bar.h"
#include "game/ui/widgets/tooltips/tool_tip_skill.h"

namespace zorvane {

using engine::bound;
using engine::format;
using engine::Ref;

COMPONENT(CollectionSlot)
COMPONENT(CollectionStatView)
COMPONENT(CollectionCharWindow)

namespace {

constexpr int kSlotsInRow = 3;
constexpr float kRowOffset = 70;
constexpr engine::Colour kFull{1, 1, 1, 1}, kDarkened{0.2f, 0.2f, 0.2f, 1};

// One that nobody owns.
UserCharacterInfo modelOf(const JCharacterData& row, int level, int transcendGrade) {
    // Built so that the functions for owned characters, such as GetTotalValue and BATTLE_POWER,
    // work on a bare table row. It wears nothing, and level and grade are whatever the caller
    // wants to preview.
    UserCharacterInfo model;
    model.ConvertUserCharacterData(UserCharacterExp{.characterId = row.Id, .level = level});
    model.TranscendGrade = transcendGrade;
    return model;
}

// Places count from 0 and kinds from 1, so place 0 holds the kind with value 1.
eSkillKind kindAt(size_t place) { return static_cast<eSkillKind>(place + 1); }

}  // namespace

void CollectionSlot::Show(const CollectionBook::CollectionCharacter& character, bool isSelected) {
    // The id must have a row in the character table, since the row is used unchecked.
    const Row<JCharacterData> row = tables().GetCharacterData(character.id);
    replacePicture(Thumb, row->CharCardThumbResource);
    showStars(Star, row->Grade);
    show(Focus, isSelected);
    show(Disable, !character.has);
    show(Reward, character.isRewardWaiting());
    // The amount depends on rarity and grade together. It is written even while the reward mark is
    // hidden, and is blank if the table has no such pair.
    const auto reward = tables().first<TABLEDATA::JCollectionReward>("Rarity,Grade", row->Rarity, row->Grade);
    setText(RewardValue, reward ? std::to_string(reward->RewardGoodsCount) : "");
}

void CollectionStatView::Show(const JCharacterData& row, int transcendGrade) {
    // atLevel counts from 1, so grade 2 reads the second entry of TranscendMaxLv. Grade 0 has no
    // entry there and uses the row's plain maximum.
    const int level = transcendGrade == 0 ? row.MaxLv : atLevel(row.TranscendMaxLv, transcendGrade);
    UserCharacterInfo model = modelOf(row, level, transcendGrade);
    setText(m_lblName, GetUIText(row.NameId));
    setText(m_lblLevel, levelText(level));
    const int stars = static_cast<int>(m_listStar.size());
    for (int i = 0; i < stars; ++i) {
        // Fills the list from its end: with five sprites and a Grade of 3, sprites 2 to 4 are
        // shown and 0 and 1 hidden.
        show(m_listStar[i], i >= stars - row.Grade);
        setSprite(m_listStar[i], i < transcendGrade ? kTranscendStar : kPlainStar);
    }
    showElement(m_sprElement, row.ElementalType);
    showAttribute(m_sprAttribute, row);
    setText(m_lblBattlePower, format("{0:N0}", model.BATTLE_POWER()));
    // m_listStat needs a row for each main stat, in the order of kMainStats; at() throws if it is
    // shorter. Equipment is left out, as the model has none.
    for (size_t i = 0; i < kMainStats.size(); ++i)
        m_listStat.at(i)->Show(GetUIText(engine::enumName(kMainStats[i])),
                               format("{0:N0}", GetTotalValue(model, kMainStats[i], false)));
    const Row<JTeamMarkData> team = tables().GetTeamMarkData(row.TeamId);
    setText(m_lblTeamName, GetUIText(team->NameId));
    replacePicture(m_txtTeamMark, team->IconName);
    show(m_Transcend, row.TranscendMaxLv.size() > 1);
    setText(m_lblTranscend, std::to_string(transcendGrade));
}

void CollectionCharWindow::Init(Ref<BaseMainWindow> mainWindow) {
    BaseSubWindow::Init(mainWindow);
    _windowName = EWINDOW_NAME::CollectionCharWindow;
    m_Tabs->ACT_SELECT =
        bound(this, [this](int tab) { eState(tab) == eState::Info ? OnClickTabInfo() : OnClickTabSkill(); });
    for (int i = 0; i < std::ssize(m_listSlot); ++i)
        onClick(m_listSlot[i]->object().get<engine::Button>(), this, [this, i] { OnClickSlot(i); });
    using Page = CollectionCharWindow;
    // Handlers are paired with icons by position, so this list must keep the order of m_listSkill.
    // With fewer than seven icons at() throws; an icon added to the list needs its handler at the
    // same place.
    for (size_t i = 0;
         const auto clicked : {&Page::OnClickSkillSpecial, &Page::OnClickSkillPowerShot, &Page::OnClickSkillDefence,
                               &Page::OnClickSkillTRANSCEND, &Page::OnClickSkillLEADER, &Page::OnClickSkillDouble,
                               &Page::OnClickSkillPersonal})
        m_listSkill.at(i++)->getBelow<SkillThumbnail>()->ACT_CLICK =
            bound(this, [this, clicked](Ref<SkillThumbnail>) { (this->*clicked)(); });
    onClick(m_btnTranscendLeft, this, &CollectionCharWindow::OnClickTranscendLeft);
    onClick(m_btnTranscendRight, this, &CollectionCharWindow::OnClickTranscendRight);
    onClick(m_btnDuoSkill, this, &CollectionCharWindow::OnClickDuoSkill);
    onClick(Btn_Left, this, &CollectionCharWindow::OnClickLeft);
    onClick(Btn_Right, this, &CollectionCharWindow::OnClickRight);
}

void CollectionCharWindow::OnStartWindow() {
    BaseSubWindow::OnStartWindow();
    // Draws only if SetData has already found a collection. SetData draws by itself as well, so
    // the two may come in either order.
    RefreshView();
}

void CollectionCharWindow::OnExitWindow() {
    BaseSubWindow::OnExitWindow();
    // With the collection gone RefreshView does nothing until the next SetData, so a reward reply
    // that arrives after closing cannot draw the page. The resets below make the next opening
    // start at the first slot and the info tab.
    m_CollectData.reset();
    m_SelectIDX = m_LevelTranscend = 0;
    m_State = eState::Info;
    m_isDuoSkillClickAble = false;
    clearPicture(m_Figure);
    m_ToolTip.close();
}

void CollectionCharWindow::SetData(int teamIdx, int index) {
    // Has to be stored before team() is called, which reads it. An index outside the team's list
    // leaves the collection on screen as it was.
    m_TeamIdx = teamIdx;
    m_CharSelectIdx = index;
    if (index < 0 || index >= std::ssize(team().listChar)) return;
    m_CollectData = team().listChar[index];
    RefreshView();
}

void CollectionCharWindow::RefreshView() {
    if (!m_CollectData) return;
    // Counts and slots need only the collection, so they are drawn before the row is looked up.
    // The later steps rely on that row, and thereby on m_SelectIDX being within the collection.
    SetLeftPanel();
    SetSlotView();
    const Row<JCharacterData> row = selected();
    if (!row) return;
    SetBackView(*row);
    SetStatView(*row);
    SetSkillView(*row);
}

const CollectionBook::CollectionTeamData& CollectionCharWindow::team() const {
    // m_TeamIdx counts from 0 and atLevel from 1, hence the + 1: index 0 gives the first entry,
    // which is the whole book. The list is built anew on each call.
    return collectionTeam(atLevel(collectionTeams(), m_TeamIdx + 1));
}

Row<JCharacterData> CollectionCharWindow::selected() const {
    // Only the upper end is tested, as m_SelectIDX is set to 0 or to the index of a slot. It can
    // lie past the end when the new collection is shorter.
    if (!m_CollectData || m_SelectIDX >= std::ssize(m_CollectData->characterList)) return {};
    return tables().GetCharacterData(m_CollectData->characterList[m_SelectIDX].id);
}

void CollectionCharWindow::SetLeftPanel() {
    setText(m_lblCollectCntCur, std::to_string(m_CollectData->collectedCount()));
    setText(m_lblCollectCntMax, format("/{0}", m_CollectData->characterList.size()));
    m_Tabs->Select(static_cast<int>(m_State));
}

void CollectionCharWindow::SetSlotView() {
    for (int i = 0; i < std::ssize(m_listSlot); ++i) SetSlotItem(i);
}

void CollectionCharWindow::SetSlotItem(int index) {
    const auto& characters = m_CollectData->characterList;
    engine::Object& slot = m_listSlot[index]->object();
    // Slots beyond the collection are switched off and left, which keeps characters[index] below
    // in range.
    slot.setActive(index < std::ssize(characters));
    if (!slot.activeSelf()) return;
    // Up to three characters stand in one row at height 0. With five, slots 0 to 2 go up to 70 and
    // slots 3 and 4 down to -70. The x of the layout is kept.
    const float y = std::ssize(characters) <= kSlotsInRow ? 0 : index < kSlotsInRow ? kRowOffset : -kRowOffset;
    slot.setPosition({slot.position().x, y, 0});
    m_listSlot[index]->Show(characters[index], index == m_SelectIDX);
}

void CollectionCharWindow::SetBackView(const JCharacterData& row) {
    loadInto(m_Background, row.CharBackground);
    replacePicture(m_Figure, row.CharCutSceneResource);
    SetFullCharColor(m_CollectData->characterList[m_SelectIDX].has);
    SetMessageBox(row);
}

void CollectionCharWindow::SetFullCharColor(bool isActive) { m_Figure->setColour(isActive ? kFull : kDarkened); }

void CollectionCharWindow::SetMessageBox(const JCharacterData& row) {
    const std::string& description = GetUIText(row.DescriptionId);
    show(m_MessageBox, !description.empty());
    setText(m_lblMessage, description);
}

void CollectionCharWindow::SetStatView(const JCharacterData& row) {
    show(m_StatView, m_State == eState::Info);
    if (m_State == eState::Info) m_StatView->Show(row, m_LevelTranscend);
}

void CollectionCharWindow::SetSkillView(const JCharacterData& row) {
    show(m_SkillView, m_State == eState::Skill);
    if (m_State != eState::Skill) return;
    // The skill of the limit break comes with the first one.
    const UserCharacterInfo model = modelOf(row, row.MaxLv, 1);
    show(m_btnDuoSkill, model.IsDuoSkill());
    setSprite(m_sprDuoChange, duoSwitchSprite(m_isDuoSkillClickAble));
    for (size_t i = 0; i < m_listSkill.size(); ++i) {
        // The duo shot has no icon of its own. It takes the place of the special shot while the
        // switch is on, provided that the character has one.
        const bool isDuo = kindAt(i) == eSkillKind::SPECIAL_SHOT && m_isDuoSkillClickAble && model.IsDuoSkill();
        const SkillKind* skill = skillKind(isDuo ? eSkillKind::SPECIAL_SHOT_DUO : kindAt(i));
        // showOn also tells whether the model has the skill; if not, icon and caption are hidden
        // together.
        show(m_listSkill[i], skill->showOn(*m_listSkill[i]->getBelow<SkillThumbnail>(), model));
    }
    // Comes last, because the loop has to settle first which icons are shown.
    m_SkillView->getBelow<engine::Grid>()->arrange();
}

void CollectionCharWindow::openTab(eState state) {
    m_State = state;
    RefreshView();
}

void CollectionCharWindow::OnClickSlot(int index) {
    if (!m_CollectData) return;
    m_SelectIDX = index;
    // A step of 0 keeps the previewed grade but limits it to what the new character allows, 5
    // becoming 3 if its maximum is 3, and redraws. The request below reads m_SelectIDX, so the
    // selection comes first.
    stepTranscend(0);
    if (m_CollectData->characterList.at(index).isRewardWaiting()) ReqCollectionCharReward();
}

void CollectionCharWindow::ReqCollectionCharReward() {
    testPhotonServer::RequestCollectionCharacterReward(
        {{m_CollectData->collectionId, {m_CollectData->characterList[m_SelectIDX].id}}},
        bound(this, &CollectionCharWindow::ResultCollectionCharReward));
}

void CollectionCharWindow::ResultCollectionCharReward(int, int result, const std::vector<UserGoods>* gains) {
    // A result other than 0 leaves the page untouched. The gains themselves may be null or empty,
    // which showCollectionGains copes with.
    if (result != 0) return;
    showCollectionGains(gains);
    RefreshView();
}

void CollectionCharWindow::stepTranscend(int step) {
    // The arrows stay usable at both ends and simply have no effect: 0 - 1 gives 0, and 3 + 1 with
    // a maximum of 3 gives 3.
    m_LevelTranscend = std::max(0, std::min(m_LevelTranscend + step, selected()->MaxTranscendGrade));
    RefreshView();
}

void CollectionCharWindow::OnClickSkillSpecial() {
    // The switch stays on when another character is selected, so it is not enough by itself: one
    // without a DuoCharPersonId gets the plain shot explained.
    const bool isDuo = m_isDuoSkillClickAble && selected()->DuoCharPersonId > 0;
    explain(isDuo ? eSkillKind::SPECIAL_SHOT_DUO : eSkillKind::SPECIAL_SHOT);
}

void CollectionCharWindow::OnClickSkillDouble() {
    if (const auto tip = openToolTip<ToolTipDoubleShot>(m_ToolTip, m_ToolTipSlot)) tip->SetData(selected());
}

void CollectionCharWindow::OnClickSkillPersonal() {
    if (const auto tip = openToolTip<ToolTipPersonalBuff>(m_ToolTip, m_ToolTipSlot)) tip->SetData(selected());
}

void CollectionCharWindow::explain(eSkillKind kind) {
    if (const auto tip = openToolTip<ToolTipSkill>(m_ToolTip, m_ToolTipSlot)) tip->SetData(selected()->Id, kind);
}

void CollectionCharWindow::OnClickDuoSkill() {
    m_isDuoSkillClickAble = !m_isDuoSkillClickAble;
    RefreshView();
}

void CollectionCharWindow::turnPage(int step) {
    const int pages = static_cast<int>(team().listChar.size());
    // Must come before the remainder below, which is undefined for 0 pages.
    if (pages == 0) return;
    m_SelectIDX = m_LevelTranscend = 0;
    // Adding pages keeps the left side from going negative, where % would give a negative index.
    // With four pages, a step of -1 from 0 gives 3 % 4 = 3, and a step of 1 from 3 gives 8 % 4 =
    // 0.
    SetData(m_TeamIdx, (m_CharSelectIdx + step + pages) % pages);
}

}  // namespace zorvane
