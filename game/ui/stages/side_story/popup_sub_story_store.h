#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/tables/row.h"
#include "game/tables/shop_records.h"
#include "game/ui/framework/popup_base.h"
#include "game/ui/framework/renewed_daily.h"
#include "game/ui/widgets/lists/list_view.h"

namespace zorvane {

class RewardThumbnail;
struct JSubStoryData;
struct ShopInfo;

struct SubStoryStoreItemData : ListItemData {
    int m_Purchase_Left = 0;  // in this period, of a limited product
    Row<JSubStoryShopData> m_Table;
};

// A product of a chapter's store, with its price and how many of it are left.
class SubStoryStoreItem : public ListItem {
    FIELDS(SubStoryStoreItem, ListItem, m_RewardThumb, m_lblCategory, m_lblName, m_LimitView, m_lblLimitValue,
           m_btnPurchase, m_btnPurchaseIcon, m_btnPurchaseValue, m_btnPurchase_Event, m_Purchase_Complete_Lock,
           m_Purchase_Complete_Lock_Label)
public:
    void OnItemUpdate(ListItemDataPtr inData) override;
    engine::Action<int> ACT_PURCHASE;  // is told the product's row, when there is room for it

private:
    void showLimit(const SubStoryStoreItemData& info);
    void OnClickPurchase();

    engine::Ref<RewardThumbnail> m_RewardThumb;
    engine::Ref<engine::Label> m_lblCategory, m_lblName, m_lblLimitValue, m_btnPurchaseValue;
    engine::Ref<engine::Label> m_Purchase_Complete_Lock_Label;
    engine::Ref<engine::Object> m_LimitView, m_Purchase_Complete_Lock;
    engine::Ref<engine::Button> m_btnPurchase;
    engine::Ref<engine::Texture> m_btnPurchaseIcon;
    engine::Ref<engine::Sprite> m_btnPurchase_Event;
};

// Where a chapter's own currency is spent. The server tells once what has been bought; from there it counts by itself.
class PopupSubStoryStore : public PopupBase, public RenewedDaily {
    FIELDS(PopupSubStoryStore, PopupBase, m_btnBackFrame, m_lblTitle, m_txtGoodsIcon, m_lblLocalGoodsCnt, m_ScrollPanel,
           m_ScrollView)
public:
    void Init() override;
    void SetData(const Row<JSubStoryData>& data);
    void OnDayChange() override { SetData(m_SubStoryChapter); }
    void OnClickStoreItemPurchase(int itemID);

private:
    void listProducts(const std::vector<ShopInfo>& bought);
    void countPurchase(int itemID);
    void draw();

    engine::Ref<engine::Button> m_btnBackFrame;
    engine::Ref<engine::Label> m_lblTitle, m_lblLocalGoodsCnt;
    engine::Ref<engine::Texture> m_txtGoodsIcon;
    engine::Ref<engine::Panel> m_ScrollPanel;
    engine::Ref<ListView> m_ScrollView;
    Row<JSubStoryData> m_SubStoryChapter;
    std::vector<SubStoryStoreItemData> m_listShopItem;
};

}  // namespace zorvane
