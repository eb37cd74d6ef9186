/*
 * Lets the player pick one character or one item out of a box's group, and draws the reward cards
 * that belong to it. SetData fills the list from the tables, a tap toggles the choice and redraws
 * the cards, and confirming asks once more before take sends the request. A successful answer
 * closes the popup and then shows what was gained. One popup remembers its choice as a character
 * id with 0 for none, the other as a list index with -1 for none, and the confirm button follows
 * that value.
 */
#include "game/ui/equipment/bag/popup_choice.h"

#include "engine/base/format.h"
#include "game/account/models/user_character_info.h"
#include "game/app/common/products.h"
#include "game/net/requests/sub_item_requests.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/cards/player_thumbnail.h"
#include "game/ui/widgets/rewards/popup_reward.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {

using engine::bound;
using engine::format;

COMPONENT(ChoiceItemThumbnail)
COMPONENT(PopupChoiceCharacter)
COMPONENT(PopupChoiceItem)
COMPONENT(PopupChoiceReward)

namespace {

constexpr engine::Vec3 kLevelPlace{-34.2f, 19.2f, 0};

// Each question gets the same notice heading. The request travels inside yes, so pressing the
// popup's own confirm button sends nothing by itself.
void askOnceMore(std::string_view textId, engine::Action<> yes) {
    windows().ShowPopupConfirmMessage(GetUIText("Commodity_PopupTop_Notice"), GetUIText(textId), std::move(yes), {});
}

}  // namespace

// The label needs both conditions: equipment at level 0 hides it, and so does another product at
// level 5. Place and text are set in either case, as show alone decides what is seen.
void ChoiceItemThumbnail::showLevel(const RewardInfo& reward) {
    show(m_Level, reward.type == ProductType::EQUIP_ITEM && reward.level > 0);
    m_Level->object().setPosition(kLevelPlace);
    setText(m_Level, format("Lv.{0}", reward.level));
}

// With m_SelectCharId still 0, showChoice brings up the prompt, hides the character panel and
// disables the confirm button.
void PopupChoiceCharacter::Init() {
    PopupConfirm::Init();
    showChoice();
}

// The player card draws a UserCharacterPtr, so each table row is turned into a temporary character
// that is not part of the account. Only level and transcend grade are copied besides the id. The
// list is cleared first, so a second call replaces the candidates instead of adding to them.
void PopupChoiceCharacter::SetData(int inGroupId) {
    m_ItemId = inGroupId;
    m_refCharacterData.clear();
    for (const Row<JChoiceCharacterData>& row : tables().GetChoiceCharacterData(inGroupId)) {
        // The reference stays good while the vector grows, because the character lives on the heap
        // and only its pointer is moved.
        UserCharacterInfo& candidate =
            *m_refCharacterData.emplace_back(std::make_shared<UserCharacterInfo>(row->CharId));
        candidate.Level = row->Lv;
        candidate.TranscendGrade = row->TranscendGrade;
    }
    m_ScrollView.Show<PlayerThumbnail>("PlayerThumbnail", m_refCharacterData,
                                       std::bind_front(&PopupChoiceCharacter::UpdateScrollView, this));
}

void PopupChoiceCharacter::UpdateScrollView(PlayerThumbnail& card, const UserCharacterPtr& candidate, int index) {
    card.UpdateButton(index, candidate, bound(this, &PopupChoiceCharacter::OnClickItem));
    card.SetSelect(candidate->CharacterId == m_SelectCharId);
}

// Tapping the chosen character again drops the choice: with 7 chosen, a tap on 7 gives 0 and a tap
// on 9 gives 9. The list is refreshed afterwards because the mark of the previously chosen card
// has to go as well.
void PopupChoiceCharacter::OnClickItem(int, UserCharacterPtr data) {
    if (!data) return;
    m_SelectCharId = data->CharacterId == m_SelectCharId ? 0 : data->CharacterId;
    showChoice();
    m_ScrollView.Refresh();
}

void PopupChoiceCharacter::showChoice() {
    const bool isChosen = m_SelectCharId != 0;
    show(m_ChoiceObj, !isChosen);
    show(m_CharInfoObj, isChosen);
    ZorvaneUtil::SetButtonEnable(m_btnConfirm, isChosen);
    if (isChosen) showCharacter(*tables().GetCharacterData(m_SelectCharId));
}

void PopupChoiceCharacter::showCharacter(const JCharacterData& row) {
    replacePicture(m_CharObj, row.CharCutSceneResource);
    setText(m_CharNameLabel, GetUIText(row.NameId));
    setText(m_CharTypeLabel, format("{0} / {1}", elementText(row.ElementalType), attributeText(row.AttributeType)));
    setSprite(m_SprElement, elementSprite(row.ElementalType));
    setSprite(m_SprAttribute, attributeSprite(row.AttributeType));
    // The element becomes part of the sprite's name, so one that prints as 2 asks for
    // Manager_Result_Top_Frame2_JP. A new element needs a frame named to match.
    setSprite(m_TitleFrame, format("Manager_Result_Top_Frame{0}_JP", row.ElementalType));
    const Row<JTeamMarkData> team = tables().GetTeamMarkData(row.TeamId);
    replacePicture(m_teamMarkIcon, team->IconName);
    setText(m_TeamNameLabel, GetUIText(team->NameId));
    setText(m_TeamInfoLabel, GetUIText(row.DescriptionId));
}

// The id is copied into the action when the question is asked, so the request names the character
// that was asked about even if m_SelectCharId changes before the yes.
void PopupChoiceCharacter::OnClickConfirm() {
    if (m_SelectCharId != 0)
        askOnceMore("Commodity_PopupText_ChoiceCharacterScout", bound(this, [this, id = m_SelectCharId] { take(id); }));
}

void PopupChoiceCharacter::take(int characterId) {
    const auto answered = [this](bool isSuccess, UserCharacterPtr character) {
        // A failure, an absent character or an id below 1 ends here, before the close, so the
        // choice stays on screen for another try.
        if (!isSuccess || !character || character->CharacterId < 1) return;
        OnClickClose();
        const auto popup = windows().ShowPopup<PopupReward>();
        if (!popup) return;
        popup->SetViewLabel("Commodity_PopupTop_Result", "");
        popup->SetRewardData(character);
    };
    testPhotonServer::RequestSubItemUseChoiceCharacter(m_ItemId, characterId, bound(this, answered));
}

void PopupChoiceItem::Init() {
    PopupConfirm::Init();
    ZorvaneUtil::SetButtonEnable(m_btnConfirm, m_SelectItemIndex >= 0);
}

// The rows are kept because OnClickConfirm later finds the chosen one by its list index. Their
// order must therefore stay the same as that of the cards.
void PopupChoiceItem::SetData(int inGroupId) {
    m_ItemGroupId = inGroupId;
    m_refItemData = tables().GetChoieItemData(inGroupId);
    if (m_refItemData.empty()) return OnClickClose();
    m_ScrollView.Show<ChoiceItemThumbnail>("ChoiceItemThumbnail", m_refItemData,
                                           std::bind_front(&PopupChoiceItem::UpdateScrollView, this));
}

void PopupChoiceItem::UpdateScrollView(ChoiceItemThumbnail& card, const Row<JChoiceItemData>& row, int index) {
    card.SetSelect(index == m_SelectItemIndex);
    card.UpdateView(index, RewardInfo(ProductType(row->Type), row->ItemId, row->ItemCount, row->EquipmentLv),
                    bound(this, &PopupChoiceItem::OnClickItem));
}

// The choice is a position, not an item id, so two rows that offer the same item remain distinct.
// Tapping index 3 twice goes from 3 back to -1, which also brings back the prompt text.
void PopupChoiceItem::OnClickItem(int index, const RewardInfo& data) {
    m_SelectItemIndex = index == m_SelectItemIndex ? -1 : index;
    const bool isChosen = m_SelectItemIndex >= 0;
    setText(m_lblChoice, isChosen ? GetProductName(data.type, data.id) : GetUIText("Bag_Choose_Item"));
    ZorvaneUtil::SetButtonEnable(m_btnConfirm, isChosen);
    m_ScrollView.Refresh();
}

void PopupChoiceItem::OnClickConfirm() {
    if (m_SelectItemIndex < 0) return;
    // This is the id of the table row, not of the item in it. It is read before the question
    // opens, so a later change of index can't alter what is sent.
    const int id = m_refItemData.at(m_SelectItemIndex)->Id;
    askOnceMore("Commodity_PopupText_ChoiceItem", bound(this, [this, id] { take(id); }));
}

void PopupChoiceItem::take(int choiceId) {
    const auto answered = [this](bool isSuccess, const RewardDatabase* gains) {
        if (!isSuccess || !gains) return;
        OnClickClose();
        ShowRewardPopup(*gains, "Commodity_PopupTop_Result");
    };
    testPhotonServer::RequestSubItemUseChoiceItem(m_ItemGroupId, choiceId, bound(this, answered));
}

void PopupChoiceReward::UpdateView(const RewardThumbnail::Reward& inRewardData) {
    // An empty reward leaves the card as it was.
    if (inRewardData) m_RewardThumbnail->UpdateView(inRewardData);
}

}  // namespace zorvane
