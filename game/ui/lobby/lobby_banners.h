#pragma once

#include "engine/widgets/basic_widgets.h"
#include "engine/widgets/grid.h"
#include "engine/widgets/scroll_view.h"
#include "game/tables/row.h"

namespace zorvane {

struct JLobbyBanner;

ENUM(BannerType, None = 0, Web = 1, Gacha = 2, Package = 3, Quest = 4, Cafe = 5, CafePosting = 6, GoldenPass = 7)

// By the device's clock.
bool isShownNow(const JLobbyBanner& row);
// Those of this build's market.
Rows<JLobbyBanner> currentBanners();

// One banner. Pictures hold no words: the picture's name is also the key of the text on it.
class LobbyBannerItem : public engine::Component {
    FIELDS(LobbyBannerItem, engine::Component, m_Btn, m_BannerTexture, m_Caption)
public:
    void Init(Row<JLobbyBanner> row, int index);
    void OnClickBanner();

    int Index = 0;  // its place in the strip
    engine::Action<const JLobbyBanner&> ACT_CLICK;

private:
    engine::Ref<engine::Button> m_Btn;
    engine::Ref<engine::Texture> m_BannerTexture;
    engine::Ref<engine::Label> m_Caption;
    Row<JLobbyBanner> m_TableData;
};

// The lobby's strip of banners: a ring that turns by itself unless the player holds it, with a dot for each.
class LobbyBanners : public engine::Component {
    FIELDS(LobbyBanners, engine::Component, m_WrapContents, m_Grid, scrollView, m_MoveTime)
public:
    // Once. Without rows the strip is hidden.
    void SetBanner(const Rows<JLobbyBanner>& rows);
    engine::Action<const JLobbyBanner&> ACT_CLICK;

    void update() override;

private:
    void addItem(const Row<JLobbyBanner>& row);
    void OnPressBanner(bool isPressed);
    void cameToRest(const engine::Object& centred);
    void UpdateBannerSelectView();
    void SetBannerCollider(bool isEnable);

    engine::Ref<engine::WrapGrid> m_WrapContents;
    engine::Ref<engine::CentreOnChild> m_CenterOnChild;
    engine::Ref<engine::Grid> m_Grid;
    engine::Ref<engine::ScrollView> scrollView;
    std::vector<engine::Ref<LobbyBannerItem>> m_BannerItemList;
    std::vector<engine::Ref<engine::Sprite>> m_BannerSelectList;
    float m_MoveTime = 3;
    float m_CurTime = 0;
    size_t m_BannerIndex = 0;
    bool isMove = true;
};

}  // namespace zorvane
