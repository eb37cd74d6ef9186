#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/tables/shop_records.h"
#include "game/ui/framework/popup_base.h"

namespace engine {
class ScrollView;
}

namespace zorvane {

// The chance of one grade within a rarity.
class GachaRatioGrade : public engine::Component {
    FIELDS(GachaRatioGrade, engine::Component, m_lblGrade, m_sprGrade, m_lblRatio)
public:
    void SetData(const JGacha_ProbData& data);

private:
    engine::Ref<engine::Label> m_lblGrade, m_lblRatio;
    engine::Ref<engine::Sprite> m_sprGrade;
};

// The chance of a rarity, as the sum of the grades that it has lines for.
class GachaRatioTier : public engine::Component {
    FIELDS(GachaRatioTier, engine::Component, m_lblTierName, m_lblTireRatio, m_listGrade)
public:
    void SetData(const Rows<JGacha_ProbData>& listProb);  // none hides it

private:
    engine::Ref<engine::Label> m_lblTierName, m_lblTireRatio;
    std::vector<engine::Ref<GachaRatioGrade>> m_listGrade;
};

// What both tables of rates have: lines that scroll, and a button that closes.
class PopupGachaRates : public PopupBase {
    FIELDS(PopupGachaRates, PopupBase, m_btnConfirm, m_ScrollView)
public:
    void Init() override;

protected:
    engine::Ref<engine::ScrollView> m_ScrollView;

private:
    void InitButton();

    engine::Ref<engine::Button> m_btnConfirm;
};

// The published rates of a character draw, the legends first.
class PopupGachaRatio : public PopupGachaRates {
    FIELDS(PopupGachaRatio, PopupGachaRates, m_listTier)
public:
    using ItemTier = GachaRatioTier;
    using ItemGrade = GachaRatioGrade;

    void SetData(int gachaProbID);

private:
    std::vector<engine::Ref<ItemTier>> m_listTier;
};

// The chance of one item.
class PopupGachaItemRatio_Item : public engine::Component {
    FIELDS(PopupGachaItemRatio_Item, engine::Component, m_Icon, m_Name, m_Ratio)
public:
    static constexpr float HEIGHT = 40;

    void SetData(const JGacha_ItemPreview& table);

private:
    engine::Ref<engine::Texture> m_Icon;
    engine::Ref<engine::Label> m_Name, m_Ratio;
};

// A heading with the items below it.
class GachaRatioCategory : public engine::Component {
    FIELDS(GachaRatioCategory, engine::Component)
public:
    void AddItem(const JGacha_ItemPreview& table);
    float GetHeight() const;

private:
    int m_count = 0;
};

// The published rates of an item draw, in two categories.
class PopupGachaItemRatio : public PopupGachaRates {
    FIELDS(PopupGachaItemRatio, PopupGachaRates, m_Category_1, m_Category_2)
public:
    using ViewCategory = GachaRatioCategory;

    void SetData(int gachaProbId) { m_gachaProbId = gachaProbId; }  // right after it is opened
    void started() override;

private:
    void UpdateView();

    engine::Ref<ViewCategory> m_Category_1, m_Category_2;
    int m_gachaProbId = 0;
};

}  // namespace zorvane
