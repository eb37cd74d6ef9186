#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/tables/row.h"
#include "game/ui/widgets/forms/popup_confirm.h"

namespace zorvane {

class CountChooser;
struct JRelayGameShopData;

// One trade: pieces of a rarity for a player of it.
class RelayGameStoreItem : public engine::Component {
    FIELDS(RelayGameStoreItem, engine::Component, m_lblName, m_txtItemIcon, m_Progress, m_ProgressLabel, m_BtnPuchase,
           m_Thumb, m_ThumbTouch)

public:
    void SetData(int id);

private:
    void OnClickBuy();

    engine::Ref<engine::Label> m_lblName, m_ProgressLabel;
    engine::Ref<engine::Texture> m_txtItemIcon, m_Thumb;
    engine::Ref<engine::Progress> m_Progress;
    engine::Ref<engine::Button> m_BtnPuchase;
    engine::Ref<engine::Object> m_ThumbTouch;
    Row<JRelayGameShopData> m_Table;
};

// Where the pieces that the relay game gives are traded.
class PopupRelayGameStore : public PopupBase {
    FIELDS(PopupRelayGameStore, PopupBase, m_Items)

public:
    void Refresh() override;
    void started() override;

private:
    void fill();

    std::vector<engine::Ref<RelayGameStoreItem>> m_Items;
};

// Asks how many trades to make, and makes them.
class PopupRelayGameGoodsUse : public PopupConfirm {
    FIELDS(PopupRelayGameGoodsUse, PopupConfirm, m_ItemIcon, m_lblGoodsName, m_Count)

public:
    static constexpr int MAX_USE_COUNT = 100;

    void SetData(const JRelayGameShopData& row);
    void OnClickConfirm() override;

private:
    engine::Ref<engine::Texture> m_ItemIcon;
    engine::Ref<engine::Label> m_lblGoodsName;
    engine::Ref<CountChooser> m_Count;
    int m_shopId = 0;
};

}  // namespace zorvane
