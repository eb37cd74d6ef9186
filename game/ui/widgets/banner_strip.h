#pragma once

#include "engine/widgets/basic_widgets.h"
#include "engine/widgets/grid.h"
#include "engine/widgets/scroll_view.h"

namespace zorvane {

// What the tables of banners call this build's market; "" for one that has none.
std::string_view bannerPlatform();

// One banner. Pictures hold no words: the picture's name is also the key of the text on it.
class BannerItem : public engine::Component {
    FIELDS(BannerItem, engine::Component, m_Btn, m_BannerTexture, m_Caption)
public:
    void SetInfo(int index, const std::string& picture, engine::Action<> clicked);

    int Index = 0;  // its place in the strip

private:
    engine::Ref<engine::Button> m_Btn;
    engine::Ref<engine::Texture> m_BannerTexture;
    engine::Ref<engine::Label> m_Caption;
};

// A ring of banners that turns by itself unless the player holds it, with a dot for each. Template "UI/BannerStrip".
class BannerStrip : public engine::Component {
    FIELDS(BannerStrip, engine::Component, m_WrapContents, m_Grid, scrollView, m_MoveTime)
public:
    // In place of those before, from the first on. Without pictures the strip is hidden.
    void Show(const std::vector<std::string>& pictures, engine::Action<int> clicked);

    void update() override;

private:
    void clear();
    void addItem(const std::string& picture, engine::Action<> clicked);
    void OnPressBanner(bool isPressed);
    void cameToRest(const engine::Object& centred);
    void UpdateBannerSelectView();
    void SetBannerCollider(bool isEnable);

    engine::Ref<engine::WrapGrid> m_WrapContents;
    engine::Ref<engine::CentreOnChild> m_CenterOnChild;
    engine::Ref<engine::Grid> m_Grid;
    engine::Ref<engine::ScrollView> scrollView;
    std::vector<engine::Ref<BannerItem>> m_BannerItemList;
    std::vector<engine::Ref<engine::Sprite>> m_BannerSelectList;
    float m_MoveTime = 3;
    float m_CurTime = 0;
    size_t m_BannerIndex = 0;
    bool isMove = true;
};

}  // namespace zorvane
