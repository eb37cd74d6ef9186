#pragma once

#include "game/tables/item_records.h"
#include "game/tables/row.h"
#include "game/ui/widgets/forms/popup_confirm.h"
#include "game/ui/widgets/lists/ui_list_view.h"
#include "game/ui/widgets/rewards/reward_thumbnail.h"

namespace zorvane {

class PlayerThumbnail;
struct JCharacterData;

// A reward that can be chosen. It tells an equipment's level, and its tooltip takes a hold that is no tap.
class ChoiceItemThumbnail : public RewardThumbnail {
    FIELDS(ChoiceItemThumbnail, RewardThumbnail)
private:
    void showLevel(const RewardInfo& reward) override;
    bool isTapped() const override { return true; }
};

// Lets the player take one character out of a box's group. It stays open after a refusal.
class PopupChoiceCharacter : public PopupConfirm {
    FIELDS(PopupChoiceCharacter, PopupConfirm, m_ChoiceObj, m_CharInfoObj, m_CharObj, m_CharNameLabel, m_CharTypeLabel,
           m_TitleFrame, m_SprElement, m_SprAttribute, m_teamMarkIcon, m_TeamNameLabel, m_TeamInfoLabel, m_ScrollView)
public:
    void Init() override;
    void SetData(int inGroupId);  // the id of the box
    int GetChoiceListCount() const { return static_cast<int>(m_refCharacterData.size()); }

    void OnClickItem(int index, UserCharacterPtr data);
    void OnClickConfirm() override;

private:
    void UpdateScrollView(PlayerThumbnail& card, const UserCharacterPtr& candidate, int index);
    void showChoice();
    void showCharacter(const JCharacterData& row);
    void take(int characterId);

    engine::Ref<engine::Object> m_ChoiceObj, m_CharInfoObj;
    engine::Ref<engine::Texture> m_CharObj, m_teamMarkIcon;
    engine::Ref<engine::Label> m_CharNameLabel, m_CharTypeLabel, m_TeamNameLabel, m_TeamInfoLabel;
    engine::Ref<engine::Sprite> m_TitleFrame, m_SprElement, m_SprAttribute;
    CUIListView m_ScrollView;

    UserCharacters m_refCharacterData;
    int m_SelectCharId = 0;  // 0: nobody
    int m_ItemId = 0;
};

// The same for a group of items.
class PopupChoiceItem : public PopupConfirm {
    FIELDS(PopupChoiceItem, PopupConfirm, m_lblChoice, m_ScrollView)
public:
    void Init() override;
    void SetData(int inGroupId);  // the id of the box; one without a group closes the popup
    int GetChoiceListCount() const { return static_cast<int>(m_refItemData.size()); }

    void OnClickItem(int index, const RewardInfo& data);
    void OnClickConfirm() override;

private:
    void UpdateScrollView(ChoiceItemThumbnail& card, const Row<JChoiceItemData>& row, int index);
    void take(int choiceId);

    engine::Ref<engine::Label> m_lblChoice;
    CUIListView m_ScrollView;

    Rows<JChoiceItemData> m_refItemData;
    int m_SelectItemIndex = -1;
    int m_ItemGroupId = 0;
};

// Shows one reward and asks. After a yes it is for the opener to close it.
class PopupChoiceReward : public PopupConfirm {
    FIELDS(PopupChoiceReward, PopupConfirm, m_RewardThumbnail)
public:
    void UpdateView(const RewardThumbnail::Reward& inRewardData);
    void OnClickConfirm() override { ACT_CONFIRM(); }

private:
    engine::Ref<RewardThumbnail> m_RewardThumbnail;
};

}  // namespace zorvane
