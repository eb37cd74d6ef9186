#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/account/owned.h"
#include "game/tables/combine_rules.h"
#include "game/tables/row.h"
#include "game/ui/widgets/forms/popup_confirm.h"
#include "game/ui/widgets/lists/ui_list_view.h"
#include "game/ui/widgets/rewards/reward_lists.h"

namespace zorvane {

class CostLine;
class CountChooser;
class EquipThumbnail;
class PlayerThumbnail;
struct RewardDatabase;

// What goes into a combination, or comes out of it.
class CombineThumbnail : public engine::Component {
    FIELDS(CombineThumbnail, engine::Component, icon, count)
public:
    engine::Ref<engine::Texture> icon;
    engine::Ref<engine::Label> count;
};

// Asks how often a recipe is to be made, and shows what that takes and gives. It closes at the server's answer,
// whatever that is.
class PopupCombineBase : public PopupConfirm {
    FIELDS(PopupCombineBase, PopupConfirm, m_Before, m_After, m_Des, m_Count, m_Cost, m_sprGlobaBuff)
public:
    void OnClickConfirm() override;
    void Refresh() override;
    virtual void RequestSubItemCombineBadge() = 0;

    void CalculateCombineValue();
    bool CheckNeedGold();  // whether the gold is enough
    void UpdateButtonState();
    void UpdateThumbAfterCount();

protected:
    // A blank recipe can never be made.
    void showRecipe(Recipe recipe);
    void showCancel(bool isCancel);
    int Select_Count() const;
    int piecesUsed() const { return Select_Count() * m_recipe.need; }

    engine::Ref<CombineThumbnail> m_After;
    engine::Ref<engine::Label> m_Des;
    UserItemPtr subItem;  // none of a badge that the player does not hold
    Recipe m_recipe;

private:
    int held() const;
    int goldForOne() const;  // after the discounts of this moment
    bool hasPieces() const { return m_recipe.mostFrom(held()) > 0; }
    std::string_view colour() const { return hasPieces() ? "FFFFFF" : "FF0000"; }

    engine::Ref<CombineThumbnail> m_Before;
    engine::Ref<CountChooser> m_Count;
    engine::Ref<CostLine> m_Cost;
    engine::Ref<engine::Object> m_sprGlobaBuff;
    engine::RoutineSlot m_priceWatch;
};

// Makes better badges, or the product of an item that is there to be combined.
class PopupSubItemCombine : public PopupCombineBase {
    FIELDS(PopupSubItemCombine, PopupCombineBase, m_lblTitle, m_equipThumbnail, m_characterThumbnail)
public:
    // Without a stack, the use type and the id say what would be combined.
    void SetData(UserItemPtr data, std::string_view useType, int itemId, bool isCancel);
    void SetInfo();

    void RequestSubItemCombineBadge() override;
    void ReceiveSubItemCombineBadge(bool isSuccess);
    void ReceiveSubItemCombineItem(bool isSuccess, const RewardDatabase* rewardData);

private:
    void SetThumbnail();
    void showCharacter(const Row<JCharacterData>& row);

    engine::Ref<engine::Label> m_lblTitle;
    engine::Ref<EquipThumbnail> m_equipThumbnail;
    engine::Ref<PlayerThumbnail> m_characterThumbnail;
    Row<JCombineBadgeData> combineBadgeData;  // at most one of the two
    Row<JCombineItemData> combineItemData;
};

// Exchanges pieces of a character for those that the server draws.
class PopupCharacterPieceCombine : public PopupCombineBase {
    FIELDS(PopupCharacterPieceCombine, PopupCombineBase)
public:
    void SetData(UserItemPtr data, bool isCancel);
    void SetInfo();

    void RequestSubItemCombineBadge() override;
    void ReceiveCharacterPieceCombine(bool isSuccess, const RewardDatabase* rewardData);
};

// Shows what a combination has made, until a tap.
class PopupCombineResultBase : public PopupBase {
    FIELDS(PopupCombineResultBase, PopupBase, m_btnConfirm, m_BtnBgClose)
public:
    void Init() override;

private:
    engine::Ref<engine::Button> m_btnConfirm, m_BtnBgClose;
};

class PopupSubItemCombineResult : public PopupCombineResultBase {
    FIELDS(PopupSubItemCombineResult, PopupCombineResultBase, m_Thumb)
public:
    void SetData(std::string_view ItemIcon, int combineCount);

private:
    engine::Ref<CombineThumbnail> m_Thumb;
};

class PopupSubItemCombineItemResult : public PopupCombineResultBase {
    FIELDS(PopupSubItemCombineItemResult, PopupCombineResultBase, m_resultScrollView)
public:
    // Lists the gains of the row's type.
    void SetData(const JCombineItemData& data, const RewardDatabase& rewardData);
    int GetRewardCount() const { return static_cast<int>(m_gains.size()); }

private:
    void UpdateView(const JCombineItemData& data);

    CUIListView m_resultScrollView;
    RewardInfos m_gains;
};

}  // namespace zorvane
