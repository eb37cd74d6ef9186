/*
 * Lays out the published chances of a draw, line by line, in a scrolling popup. The character
 * popup fills a fixed set of tiers, each with a fixed set of grade lines, and hides those it has
 * no rows for. The item popup creates its lines as it goes and adds them to one of two categories.
 * Positions are computed by hand with y growing downwards as negative values, so each block must
 * know its height before the next one is placed. The scroll view is reset last, once everything is
 * in place.
 */
#include "game/ui/shop/gacha/popup_gacha_ratio.h"

#include "engine/layouts/template.h"
#include "engine/widgets/scroll_view.h"
#include "game/ui/shop/gacha/gacha_rules.h"
#include "game/ui/widgets/kind_looks.h"

namespace zorvane {

using engine::format;

COMPONENT(GachaRatioGrade)
COMPONENT(GachaRatioTier)
COMPONENT(PopupGachaRatio)
COMPONENT(PopupGachaItemRatio_Item)
COMPONENT(GachaRatioCategory)
COMPONENT(PopupGachaItemRatio)

namespace {

// Also the height allowed for a tier's heading when the tiers are stacked.
constexpr float SPACE_ITEM_POS_Y = 40;  // from line to line
constexpr float kHeading = 45;
constexpr float kTierGap = 20;

// The tables count in tenths of a percent.
std::string percentText(std::string_view pattern, int tenths) {
    // The number is formatted first and then put into the localized text. A value of 25 gives 2.50
    // with the pattern F2 and 2.5 with F1.
    return format(GetUIText("Commodity_Percentage"), format(pattern, tenths / 10.0));
}

}  // namespace

void GachaRatioGrade::SetData(const JGacha_ProbData& data) {
    setText(m_lblGrade, format(GetUIText("Commodity_StarGrade"), data.Grade));
    setSprite(m_sprGrade, ZorvaneUtil::GetGradeSpriteName(data.Grade, 0, 0));
    m_sprGrade->resizeToNatural();
    // The sprite stands 10 units past the label's width, so the label gets its text before this.
    m_sprGrade->object().setPosition(m_lblGrade->object().position() + engine::Vec3{m_lblGrade->width() + 10, 0, 0});
    setText(m_lblRatio, percentText("{0:F2}", data.Prob));
}

void GachaRatioTier::SetData(const Rows<JGacha_ProbData>& listProb) {
    object().setActive(!listProb.empty());
    if (listProb.empty()) return;
    int sum = 0;
    // The loop runs over the line widgets, not the rows. Widgets beyond the last row are hidden,
    // and the sum takes in just the rows that got a widget.
    for (size_t place = 0; place < m_listGrade.size(); ++place) {
        show(m_listGrade[place], place < listProb.size());
        if (place >= listProb.size()) continue;
        m_listGrade[place]->SetData(*listProb[place]);
        // The first line lies at -45, below the heading, and the second at -85.
        m_listGrade[place]->object().setPosition({0, -kHeading - SPACE_ITEM_POS_Y * static_cast<float>(place), 0});
        sum += listProb[place]->Prob;
    }
    setText(m_lblTireRatio, percentText("{0:F2}", sum));
    setText(m_lblTierName, rarityName(listProb.front()->Rarity));
}

void PopupGachaRates::Init() {
    PopupBase::Init();
    InitButton();
}

void PopupGachaRates::InitButton() { onClick(m_btnConfirm, this, &PopupGachaRates::OnClickClose); }

void PopupGachaRatio::SetData(int gachaProbID) {
    float offset = 0;
    // The first widget takes the legend rarity and each later one the rarity below it, so the
    // order of m_listTier decides which tier shows what.
    for (int rarity = kLegendRarity; const engine::Ref<ItemTier>& tier : m_listTier) {
        const auto rates = tables().all<TABLEDATA::JGacha_Prob>("GachaGroupId,Rarity", gachaProbID, rarity--);
        tier->object().setPosition({0, -(offset + SPACE_ITEM_POS_Y), 0});
        tier->SetData(rates);
        // One extra line is counted for the heading. A tier with 3 rates adds 4 * 40 + 20 = 180,
        // so if the first tier lies at -40, the second lies at -220.
        offset += static_cast<float>(rates.size() + 1) * SPACE_ITEM_POS_Y + kTierGap;
    }
    m_ScrollView->reset();
}

void PopupGachaItemRatio_Item::SetData(const JGacha_ItemPreview& table) {
    setText(m_Name, GetUIText(table.ItemName) + format(GetUIText("Goods_Count_1"), table.ItemCount));
    setText(m_Ratio, percentText("{0:F1}", table.Ratio));
    loadInto(m_Icon, table.ItemIcon);
}

void GachaRatioCategory::AddItem(const JGacha_ItemPreview& table) {
    const engine::Ref<engine::Object> line = engine::instantiate("PopupGachaItemRatio_Item", &object());
    if (!line) return;
    // The height before the count is raised is where the new line belongs: -45 for the first item,
    // -85 for the second. A line that could not be created is not counted and leaves no gap.
    line->setPosition({0, -GetHeight(), 0});
    line->get<PopupGachaItemRatio_Item>()->SetData(table);
    ++m_count;
}

float GachaRatioCategory::GetHeight() const {
    return kHeading + PopupGachaItemRatio_Item::HEIGHT * static_cast<float>(m_count);
}

// The lines are built here and not in SetData, so the id must have been set before the popup
// starts.
void PopupGachaItemRatio::started() {
    PopupGachaRates::started();
    UpdateView();
}

void PopupGachaItemRatio::UpdateView() {
    // AddItem only appends, so a second run on the same popup would repeat every line. Rows of a
    // category other than 1 or 2 are left out.
    for (const Row<JGacha_ItemPreview>& row : tables().GetGatchaItemPreview(m_gachaProbId)) {
        if (row->Category == 1) m_Category_1->AddItem(*row);
        if (row->Category == 2) m_Category_2->AddItem(*row);
    }
    // This has to wait for the loop, since the first category's height depends on its items: with
    // 3 of them the second starts 45 + 3 * 40 = 165 lower.
    m_Category_2->object().setPosition(m_Category_1->object().position() -
                                       engine::Vec3{0, m_Category_1->GetHeight(), 0});
    m_ScrollView->reset();
}

}  // namespace zorvane
