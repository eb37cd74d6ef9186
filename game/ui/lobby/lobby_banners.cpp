#include "game/ui/lobby/lobby_banners.h"

#include "engine/device/device.h"
#include "engine/layouts/template.h"
#include "engine/widgets/press_listener.h"
#include "game/app/zorvane_application.h"
#include "game/standins/tutorial.h"
#include "game/tables/settings_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

using engine::Ref;

COMPONENT(LobbyBannerItem)
COMPONENT(LobbyBanners)

namespace {

std::string_view platformCode() {
    const auto application = ZorvaneApplication::existing();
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

}  // namespace

bool isShownNow(const JLobbyBanner& row) {
    const auto start = engine::parseDate(row.StartTime), end = engine::parseDate(row.EndTime);
    const engine::Ticks now = engine::device().clock.local();
    return start && end && *start < now && now < *end;
}

Rows<JLobbyBanner> currentBanners() {
    Rows<JLobbyBanner> rows = tables().all<TABLEDATA::JLobbyBanner>("Platform", platformCode());
    std::erase_if(rows, [](const Row<JLobbyBanner>& row) { return !isShownNow(*row); });
    return rows;
}

void LobbyBannerItem::Init(Row<JLobbyBanner> row, int index) {
    if (!row) return;
    m_TableData = row;
    Index = index;
    loadInto(m_BannerTexture, row->BannerImage);
    setText(m_Caption, GetUIText(row->BannerImage));
    onClick(m_Btn, this, &LobbyBannerItem::OnClickBanner);
}

void LobbyBannerItem::OnClickBanner() {
    if (!TutorialManager::ins()->IsTutorialRunning()) ACT_CLICK(*m_TableData);
}

void LobbyBanners::SetBanner(const Rows<JLobbyBanner>& rows) {
    if (rows.empty()) return engine::hide(&object());
    for (const Row<JLobbyBanner>& row : rows) {
        addItem(row);
        m_BannerSelectList.push_back(engine::instantiate("Lobby/BannerDot", &m_Grid->object())->get<engine::Sprite>());
    }
    // A ring of two would show a gap on one side.
    if (rows.size() == 2)
        for (const Row<JLobbyBanner>& row : rows) addItem(row);

    m_Grid->arrange();
    UpdateBannerSelectView();
    scrollView->setEnabled(rows.size() > 1);
    m_CenterOnChild = m_WrapContents->object().getOrAdd<engine::CentreOnChild>();
    m_CenterOnChild->onCentred.set(this, [this] { cameToRest(*m_CenterOnChild->centred()); });
}

void LobbyBanners::addItem(const Row<JLobbyBanner>& row) {
    const Ref<engine::Object> made = engine::instantiate("Lobby/LobbyBannerItem", &m_WrapContents->object());
    made->setName(row->BannerImage);
    made->getOrAdd<engine::PressListener>()->ACT_PRESS = bound(this, [this](bool down) { OnPressBanner(down); });
    const Ref<LobbyBannerItem> item = made->get<LobbyBannerItem>();
    item->Init(row, static_cast<int>(m_BannerItemList.size()));
    item->ACT_CLICK = ACT_CLICK;
    m_BannerItemList.push_back(item);
}

void LobbyBanners::update() {
    if (m_BannerSelectList.size() < 2 || !isMove) return;
    m_CurTime += engine::frameTime();
    if (m_CurTime < m_MoveTime) return;
    m_CurTime = 0;
    m_BannerIndex = (m_BannerIndex + 1) % m_BannerItemList.size();
    SetBannerCollider(false);
    m_CenterOnChild->centreOn(&m_BannerItemList[m_BannerIndex]->object());
}

void LobbyBanners::OnPressBanner(bool isPressed) {
    isMove = !isPressed;
    m_CurTime = 0;
}

void LobbyBanners::cameToRest(const engine::Object& centred) {
    m_BannerIndex = centred.get<LobbyBannerItem>()->Index;
    UpdateBannerSelectView();
    SetBannerCollider(true);
}

void LobbyBanners::UpdateBannerSelectView() {
    const size_t lit = m_BannerIndex % m_BannerSelectList.size();
    for (size_t place = 0; const Ref<engine::Sprite>& dot : m_BannerSelectList)
        setSprite(dot, place++ == lit ? "Shop_TopBanner_Select_On_JP" : "Shop_TopBanner_Select_Off_JP");
}

void LobbyBanners::SetBannerCollider(bool isEnable) {
    for (const Ref<LobbyBannerItem>& item : m_BannerItemList)
        item->object().get<engine::BoxCollider>()->setEnabled(isEnable);
}

}  // namespace zorvane
