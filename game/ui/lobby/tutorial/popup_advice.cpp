/*
 * Shows one group of tips as a sorted list of names beside the picture and text of the chosen one.
 * UpdateView loads the group and chooses its first tip; a click on a name returns through the
 * row's action to UpdateCategoryView, which changes the choice and refreshes the list. Picture and
 * text fade in together once loadInto calls back, and clicks are ignored until the fade is
 * complete.
 */
#include "game/ui/lobby/tutorial/popup_advice.h"

#include "engine/motion/tween.h"
#include "engine/widgets/scroll_view.h"
#include "game/tables/settings_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

using engine::bound;
using Tip = Row<JGameTipCategoryData>;

COMPONENT(GameTipCategoryItem)
COMPONENT(PopupAdvice)

namespace {

constexpr float kFadeTime = 0.3f;
// 0x7D of 255 is about 0.49, a middle grey.
constexpr engine::Colour kChosen, kNotChosen{0x7D / 255.f, 0x7D / 255.f, 0x7D / 255.f, 1};

}  // namespace

void GameTipCategoryItem::created() { onClick(m_BtnCategory, this, &GameTipCategoryItem::OnClickCategory); }

void GameTipCategoryItem::UpdateItemView(int inIndex, std::string_view inCategoryName, bool isSelect) {
    m_Index = inIndex;
    setText(m_CategoryLabel, GetUIText(inCategoryName));
    m_CategoryLabel->setColour(isSelect ? kChosen : kNotChosen);
    setSprite(m_BgSprite, isSelect ? "Tutorial_Advice_Button_On" : "Tutorial_Advice_Button_Off");
}

void PopupAdvice::UpdateView(int inGrouId) {
    if (const auto group = tables().GetGameTipGroupData(inGrouId)) setText(m_TitleLabel, GetUIText(group->GroupText));
    m_GameTipCategoryDataList = tables().all<TABLEDATA::JGameTipCategory>("GameTipGroupId", inGrouId);
    // Tips that share a SortId keep the order in which the table gave them.
    std::ranges::stable_sort(m_GameTipCategoryDataList, {}, [](const Tip& tip) { return tip->SortId; });
    m_CurCategoryIndex = -1;
    // Chosen before the list is filled, because fill compares each row's index with
    // m_CurCategoryIndex. An empty group leaves it at -1, which matches no row.
    if (GetGameTipCategoryCount() > 0) ShowCategoryView(0);
    const auto fill = [this](GameTipCategoryItem& item, const Tip& tip, int index) {
        item.UpdateItemView(index, tip->CategoryName, index == m_CurCategoryIndex);
        item.ACT_CLICK = bound(this, &PopupAdvice::UpdateCategoryView);
    };
    m_ScrollView.Show<GameTipCategoryItem>("GameTipCategoryItem", m_GameTipCategoryDataList, fill);
}

void PopupAdvice::UpdateCategoryView(int index) {
    if (!isClickAble || index == m_CurCategoryIndex) return;
    ShowCategoryView(index);
    m_ScrollView.Refresh();
}

void PopupAdvice::ShowCategoryView(int index) {
    const Tip& tip = m_GameTipCategoryDataList.at(index);
    m_CurCategoryIndex = index;
    // Alpha 0 hides the old tip and also clears isClickAble, so the lock covers the loading as
    // well as the fade.
    UpdateTweenView(0);
    setText(m_AdviceLabel, GetUIText(tip->Text));
    m_TextScrollView->reset();
    loadInto(m_AdviceTexture, tip->Image, bound(this, &PopupAdvice::fadeIn));
}

void PopupAdvice::fadeIn() {
    engine::valueTo(
        object(), 0.f, 1.f,
        {.time = kFadeTime, .ease = engine::Ease::InOutQuart, .onUpdate = bound(this, &PopupAdvice::UpdateTweenView)});
}

void PopupAdvice::UpdateTweenView(float alpha) {
    m_AdviceTexture->setAlpha(alpha);
    m_AdviceLabel->setAlpha(alpha);
    isClickAble = alpha >= 1;
}

}  // namespace zorvane
