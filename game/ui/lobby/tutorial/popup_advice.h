/*
 * Declares a popup that shows the tips of a group, and the row of its list of names. A row knows
 * just its index and reports it when clicked; the popup holds the data, the choice and the lock
 * during a fade. Nothing can be chosen until UpdateView has been given a group.
 */
#pragma once

#include <vector>

#include "engine/widgets/basic_widgets.h"
#include "game/tables/row.h"
#include "game/ui/framework/popup_base.h"
#include "game/ui/widgets/lists/ui_list_view.h"

namespace zorvane {

struct JGameTipCategoryData;

class GameTipCategoryItem : public engine::Component {
    FIELDS(GameTipCategoryItem, engine::Component, m_CategoryLabel, m_BtnCategory, m_BgSprite)
public:
    void UpdateItemView(int inIndex, std::string_view inCategoryName, bool isSelect);
    void OnClickCategory() { ACT_CLICK(m_Index); }
    // The popup sets this whenever it fills the row.
    engine::Action<int> ACT_CLICK;

    void created() override;

private:
    engine::Ref<engine::Label> m_CategoryLabel;
    engine::Ref<engine::Button> m_BtnCategory;
    engine::Ref<engine::Sprite> m_BgSprite;
    // A position in the popup's sorted list, not an id from the table.
    int m_Index = 0;
};

// The tips of one group: their names on the left, picture and text of the chosen one on the right.
class PopupAdvice : public PopupBase {
    FIELDS(PopupAdvice, PopupBase, m_TitleLabel, m_AdviceTexture, m_AdviceLabel, m_ScrollView, m_TextScrollView)
public:
    void UpdateView(int inGrouId);
    int GetGameTipCategoryCount() const { return static_cast<int>(m_GameTipCategoryDataList.size()); }

private:
    void UpdateCategoryView(int index);
    void ShowCategoryView(int index);
    void fadeIn();
    // Sets isClickAble too, which is true only from alpha 1 on.
    void UpdateTweenView(float alpha);

    engine::Ref<engine::Label> m_TitleLabel, m_AdviceLabel;
    engine::Ref<engine::Texture> m_AdviceTexture;
    CUIListView m_ScrollView;
    engine::Ref<engine::ScrollView> m_TextScrollView;
    std::vector<Row<JGameTipCategoryData>> m_GameTipCategoryDataList;
    bool isClickAble = true;  // no tip is fading in
    // Index into m_GameTipCategoryDataList, or -1 when the group is empty.
    int m_CurCategoryIndex = -1;
};

}  // namespace zorvane
