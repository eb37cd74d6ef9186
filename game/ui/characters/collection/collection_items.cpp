/*
 * Draws the pieces of the collection book and looks up the teams they stand for. A team row keeps
 * just an id and asks the book again through INFO() whenever it needs data, while a collection
 * cell is handed its record and keeps nothing. The team mark popup and the reward icon are filled
 * by their callers in the same way, and clicks on a row or an icon are passed on with its INDEX.
 */
#include "game/ui/characters/collection/collection_items.h"

#include "engine/base/format.h"
#include "game/account/skill_rows.h"
#include "game/app/state/game_manager.h"
#include "game/tables/character_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/characters/combinations.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/cards/skill_thumbnail.h"
#include "game/ui/widgets/rewards/popup_reward.h"

namespace zorvane {

using engine::Colour;

COMPONENT(CollectionTeamItem)
COMPONENT(CollectionCharListItem)
COMPONENT(PopupRewardTeamMark)
COMPONENT(CollectionReward)

namespace {

constexpr Colour kWhite{1, 1, 1, 1}, kGrey{0.5f, 0.5f, 0.5f, 1}, kBlack{0, 0, 0, 1};
constexpr int kTakenText = 7318, kWaitingText = 7319;

// By rarity, from 1.
constexpr std::string_view kFrames[] = {"Collection_Thumnail_Normal_BG", "Collection_Thumnail_High_BG",
                                        "Collection_Thumnail_Hero_BG", "Collection_Thumnail_Legend_BG"};

}  // namespace

std::vector<int> collectionTeams() {
    // Teams follow in table order, without those that the book lacks. If the table has 1, 2 and 3
    // and the book has no 2, the result is {0, 1, 3}, so a place in it is neither an id nor a
    // table index.
    std::vector<int> teams{0};
    for (const auto& row : tables().GetTableData<TABLEDATA::JCollectionTeam>())
        if (GameManager::ins()->getCollectionTeamData(row->TeamId)) teams.push_back(row->TeamId);
    return teams;
}

const CollectionBook::CollectionTeamData& collectionTeam(int teamId) {
    // Static because a reference to it is returned. Callers can thus walk listChar or test TABLE
    // without checking for a missing team first.
    static const CollectionBook::CollectionTeamData none;
    const auto* team = GameManager::ins()->getCollectionTeamData(teamId);
    return team ? *team : none;
}

void showCollectionGains(const std::vector<UserGoods>* gains) {
    if (gains && !gains->empty())
        ShowRewardPopup(std::vector<RewardInfo>(gains->begin(), gains->end()), "Commodity_PopupTop_GainReward");
}

void CollectionTeamItem::InitItem() {
    // Id 0 stands for the whole book, and SetTotal relies on this reset for its INFO(). The texts
    // and the mark are cleared because the total and a team fill different widgets, and a reused
    // row would show both.
    INDEX = m_teamId = 0;
    onClick(m_Button, this, &CollectionTeamItem::OnClickButton);
    setText(m_lblNonTeam, "");
    setText(m_lblTeamName, "");
    clearPicture(m_txtTeamMark);
    hide(m_Alarm);
}

void CollectionTeamItem::SetTotal() {
    InitItem();
    int collected = 0;
    size_t total = 0;
    for (const auto& collection : INFO().listChar) {
        collected += collection->collectedCount();
        total += collection->characterList.size();
    }
    setText(m_lblNonTeam,
            engine::format("{0}\n[ {1} / {2} ]", GetUIText("Player_Equip_Tabname_All"), collected, total));
    SetAlarm();
}

void CollectionTeamItem::SetData(int idx, int id) {
    InitItem();
    INDEX = idx;
    // Must be set before INFO() is used, which looks the team up by it.
    m_teamId = id;
    // A team without a table row stays blank, but keeps its INDEX for clicks.
    if (!INFO().TABLE) return;
    loadInto(m_txtTeamMark, INFO().TABLE->IconName);
    setText(m_lblTeamName, GetUIText(INFO().TABLE->NameId));
    SetAlarm();
}

void CollectionTeamItem::SetFocus(bool isOn) {
    setSprite(m_sprFrame, isOn ? SPRITE_FRAME_ON : SPRITE_FRAME_OFF);
    // Tints the widgets of both kinds of row, so it need not know which kind this one is.
    const Colour colour = isOn ? kWhite : kGrey;
    m_lblNonTeam->setColour(colour);
    m_lblTeamName->setColour(colour);
    m_txtTeamMark->setColour(colour);
}

void CollectionTeamItem::SetAlarm() { show(m_Alarm, INFO().isRewardWaiting()); }

void CollectionCharListItem::OnItemUpdate(const CollectionBook::CollectionCharData& collection) {
    const JCollectionDataData& row = *collection.TABLE;
    const int collected = collection.collectedCount();
    // An empty collection would otherwise count as complete, since 0 equals 0.
    const bool isComplete = collected > 0 && collected == std::ssize(collection.characterList);
    // Rarity counts from 1 and the array from 0. Values outside are pulled in: 0 gives the first
    // frame and 6 the fourth, kFrames[3].
    setSprite(m_sprFrame, kFrames[std::clamp<int>(row.Rarity, 1, std::size(kFrames)) - 1]);
    // A collection is named after the character in its first slot, which must therefore exist in
    // the tables.
    setText(m_lblName, GetUIText(tables().GetCharacterData(atLevel(row.CollectionSlot, 1))->NameId));
    replacePicture(m_Picture, row.CharFrameResource);
    m_Picture->setColour(collected > 0 ? kWhite : kBlack);
    show(m_FrameCover, collected == 0);
    show(m_Complete, isComplete);
    show(m_Incomplete, !isComplete);
    setText(m_lblCountCur, std::to_string(collected));
    setText(m_lblCountMax, engine::format("/{0}", collection.characterList.size()));
    SetAlarm(collection);
}

void CollectionCharListItem::SetAlarm(const CollectionBook::CollectionCharData& collection) {
    show(m_Alarm, collection.isRewardWaiting());
}

void PopupRewardTeamMark::Init() {
    PopupBase::Init();
    InitButton();
}

void PopupRewardTeamMark::InitButton() { onClick(m_btnConfirm, this, &PopupRewardTeamMark::OnClickClose); }

void PopupRewardTeamMark::SetData(int TeamMarkID) {
    const Row<JTeamMarkData> mark = tables().GetTeamMarkData(TeamMarkID);
    // An unknown mark leaves the popup's contents as they were.
    if (!mark) return;
    m_Thumb->SetData(mark);
    setText(m_lblName, GetUIText(mark->NameId));
    // Only the first skill of the group is described; without one the label keeps its text.
    if (const auto skill = firstSkillOfGroup(mark->SkillGroupId)) setText(m_lblDesc, skillDescription(skill));
}

void CollectionReward::SetRewardAble() {
    // Sets the common look of both states first; the lines after it add what only a reward still
    // to be taken has.
    showState(false);
    show(GET_SPRITE);
    onClick(ICON_BUTTON, this, &CollectionReward::OnClickIcon);
    if (ICON) ICON->setEnabled(true);
}

void CollectionReward::showState(bool isTaken) {
    for (const auto& sprite : {ICON, m_Background})
        if (sprite) sprite->setColour(isTaken ? COLOR_ICON_COMPLETE : COLOR_ICON_ABLE);
    hide(m_Condition);
    hide(VALUE);
    hide(MASK);
    // Shown in both states, as it carries the text for waiting as well as for taken. Only the
    // text's backing and the icon set them apart.
    show(m_Complete);
    setText(m_lblComplete, numberedText(isTaken ? kTakenText : kWaitingText));
    show(m_CompleteTextBack, isTaken);
    show(m_CompleteIcon, isTaken);
}

}  // namespace zorvane
