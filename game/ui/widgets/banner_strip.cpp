/*
 * Builds a ring of banners and turns it on a timer. Show replaces the items and dots, lays them
 * out and then listens for the banner that comes to the centre. From then on update asks for the
 * next banner every m_MoveTime, and cameToRest takes over whichever one arrives, lights its dot
 * and makes the banners clickable again. Items and dots can differ in number, so an item's index
 * is reduced before it picks a dot.
 */
#include "game/ui/widgets/banner_strip.h"

#include "engine/layouts/template.h"
#include "engine/widgets/press_listener.h"
#include "game/app/zorvane_application.h"
#include "game/tables/ui_text.h"

namespace zorvane {

using engine::Ref;

COMPONENT(BannerItem)
COMPONENT(BannerStrip)

std::string_view bannerPlatform() {
    const auto application = ZorvaneApplication::existing();
    // Without an application the market counts as NONE, which ends in the empty default.
    switch (application ? application->userMarketType : ProviderType::NONE) {
        case ProviderType::ANDROID:
            return "AOS";
        case ProviderType::IOS:
            return "IOS";
        case ProviderType::ONESTORE:
            return "ONE";
        default:
            return "";
    }
}

void BannerItem::SetInfo(int index, const std::string& picture, engine::Action<> clicked) {
    Index = index;
    loadInto(m_BannerTexture, picture);
    setText(m_Caption, GetUIText(picture));
    onClick(m_Btn, std::move(clicked));
}

void BannerStrip::Show(const std::vector<std::string>& pictures, engine::Action<int> clicked) {
    clear();
    object().setActive(!pictures.empty());
    if (pictures.empty()) return;
    const int count = static_cast<int>(pictures.size());
    // A ring of two would show a gap on one side.
    for (int place = 0; place < (count == 2 ? 4 : count); ++place)
        addItem(pictures[place % count], [clicked, index = place % count] { clicked(index); });
    // One dot for each picture, not for each item: two pictures give four items, showing 0, 1, 0,
    // 1, but two dots.
    for (int place = 0; place < count; ++place)
        m_BannerSelectList.push_back(engine::instantiate("UI/BannerDot", &m_Grid->object())->get<engine::Sprite>());

    m_WrapContents->arrange();
    m_Grid->arrange();
    m_Grid->object().setActive(count > 1);
    UpdateBannerSelectView();
    scrollView->setEnabled(count > 1);
    // Must be read before the assignment below. It is false the first time banners are shown and
    // true later, when the ring may be resting away from its first item and has to be brought
    // back.
    const bool hasTurned = bool(m_CenterOnChild);
    m_CenterOnChild = m_WrapContents->object().getOrAdd<engine::CentreOnChild>();
    m_CenterOnChild->onCentred.set(this, [this] {
        if (const auto centred = m_CenterOnChild->centred()) cameToRest(*centred);
    });
    if (hasTurned) m_CenterOnChild->centreOn(&m_BannerItemList.front()->object());
}

// Each list is emptied before its objects are destroyed, so nothing that runs meanwhile finds a
// dead item in it.
void BannerStrip::clear() {
    for (const auto& item : std::exchange(m_BannerItemList, {})) item->object().destroyNow();
    for (const auto& dot : std::exchange(m_BannerSelectList, {})) dot->object().destroyNow();
    m_BannerIndex = 0;
    m_CurTime = 0;
}

void BannerStrip::addItem(const std::string& picture, engine::Action<> clicked) {
    const Ref<engine::Object> made = engine::instantiate("UI/BannerItem", &m_WrapContents->object());
    made->setName(picture);
    made->getOrAdd<engine::PressListener>()->ACT_PRESS = bound(this, [this](bool down) { OnPressBanner(down); });
    const Ref<BannerItem> item = made->get<BannerItem>();
    // The size before the item is added is its place, so indexes run from 0.
    item->SetInfo(static_cast<int>(m_BannerItemList.size()), picture, std::move(clicked));
    m_BannerItemList.push_back(item);
}

void BannerStrip::update() {
    // Fewer than two dots means there is nothing to turn to. It also covers the time before Show,
    // when m_CenterOnChild is not yet set.
    if (m_BannerSelectList.size() < 2 || !isMove) return;
    m_CurTime += engine::frameTime();
    if (m_CurTime < m_MoveTime) return;
    m_CurTime = 0;
    // Wraps by items, not dots: with four items, 3 is followed by 0.
    m_BannerIndex = (m_BannerIndex + 1) % m_BannerItemList.size();
    // Clicks are off while the ring moves; cameToRest turns them on again.
    SetBannerCollider(false);
    m_CenterOnChild->centreOn(&m_BannerItemList[m_BannerIndex]->object());
}

// The time restarts on release as well as on press, so a banner stays for a full m_MoveTime after
// the player lets go.
void BannerStrip::OnPressBanner(bool isPressed) {
    isMove = !isPressed;
    m_CurTime = 0;
}

void BannerStrip::cameToRest(const engine::Object& centred) {
    m_BannerIndex = centred.get<BannerItem>()->Index;
    UpdateBannerSelectView();
    SetBannerCollider(true);
}

void BannerStrip::UpdateBannerSelectView() {
    // Item 3 of a doubled pair lights dot 1. There must be at least one dot, or this divides by
    // zero; Show returns early when there are no pictures.
    const size_t lit = m_BannerIndex % m_BannerSelectList.size();
    for (size_t place = 0; const Ref<engine::Sprite>& dot : m_BannerSelectList)
        setSprite(dot, place++ == lit ? "Shop_TopBanner_Select_On_JP" : "Shop_TopBanner_Select_Off_JP");
}

void BannerStrip::SetBannerCollider(bool isEnable) {
    for (const Ref<BannerItem>& item : m_BannerItemList)
        item->object().get<engine::BoxCollider>()->setEnabled(isEnable);
}

}  // namespace zorvane
