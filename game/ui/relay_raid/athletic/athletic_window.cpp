/*
 * Fills the athletic event's window from one server reply. OnStartWindow sends the request, on
 * opening and again on a new day, and UpdateView keeps the player's record in m_info before
 * showRanking draws the reply's ranks and showEntries draws that record. m_info also feeds the
 * team popup, both when Start opens it and when a later reply arrives while m_team is set. A
 * failed request tells the player that the event is over and leaves for the lobby.
 */
#include "game/ui/relay_raid/athletic/athletic_window.h"

#include "engine/base/format.h"
#include "engine/widgets/press_listener.h"
#include "engine/widgets/progress.h"
#include "game/app/state/game_manager.h"
#include "game/net/requests/athletic_requests.h"
#include "game/tables/league_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/relay_raid/athletic/popup_athletic_team.h"
#include "game/ui/widgets/kind_looks.h"

namespace zorvane {

using engine::bound;
using engine::format;

COMPONENT(AthleticRankItem)
COMPONENT(AthleticWindow)

namespace {

void leaveForLobby() {
    windows().CloseAllPopup(true);
    windows().PushWindow(EWINDOW_NAME::LobbyWindow);
}

}  // namespace

void AthleticRankItem::UpdateView(const AthleticRank* entry, int rowIndex) {
    // An empty place takes its icon from its position: rowIndex 1 without an entry gives
    // Athletic_Rank2.
    setSprite(m_RankIcon, format("Athletic_Rank{0}", entry ? entry->rank : rowIndex + 1));
    setText(m_RankLabel, entry ? format("{0:N0}", entry->rank) : "");
    setText(m_UserName, entry ? engine::escapeMarkup(entry->name) : "");
    setText(m_Damage, format("{0:N0}", entry ? entry->damage : 0));
    if (entry && m_BgSprite) m_BgSprite->setColour(ZorvaneUtil::GetHexToColor(rowIndex % 2 == 1 ? "3E8893" : "00004D"));
}

void AthleticWindow::Init() {
    _windowName = EWINDOW_NAME::AthleticWindow;
    onClick(m_BtnStart, this, &AthleticWindow::OnClickStart);
    m_BtnInfo->getOrAdd<engine::PressListener>()->ACT_PRESS =
        bound(this, [this](bool isPressed) { show(m_InfoObj, isPressed); });
}

void AthleticWindow::OnStartWindow() {
    BaseMainWindow::OnStartWindow();
    testPhotonServer::RequestAthleticInfo(bound(this, [this](int result, const ResAthleticInfo* reply) {
        if (result != 0) return tellAthleticIsOver(leaveForLobby);
        if (reply) UpdateView(*reply);
    }));
}

void AthleticWindow::UpdateView(const ResAthleticInfo& reply) {
    m_info = reply.athleticInfo ? *reply.athleticInfo : AthleticInfo();
    // Without a status the label keeps the text it had.
    if (const auto& status = GameManager::ins()->AthleticStatus) {
        const engine::Calendar end = engine::calendar(engine::Ticks(status->endTime));
        setText(m_endTimeLabel, format(GetUIText("Athletic_EndTime"), end.month, end.day, end.hour));
    }
    showRanking(reply.rankList);
    showEntries();
    setText(m_DamageLabel, format("{0:N0}", m_info.bestDamage));
    if (m_team) m_team->SetData(m_info);  // midnight brings new entries
}

void AthleticWindow::showRanking(const std::vector<AthleticRank>& ranks) {
    // With five ranks and three top places, the list gets the fourth and fifth. With two ranks,
    // the third place is drawn empty and the list gets nothing. m_Thumbnail goes by the same
    // index, so it needs as many elements as m_TopRankInfo.
    const auto top = std::min(std::ssize(ranks), std::ssize(m_TopRankInfo));
    for (int i = 0; i < std::ssize(m_TopRankInfo); ++i) {
        m_TopRankInfo[i]->UpdateView(i < top ? &ranks[i] : nullptr, i < top ? 0 : i);
        show(m_Thumbnail[i], i < top);
        if (i < top)
            m_Thumbnail[i]->UpdateView(ranks[i].mainCharacterID, ranks[i].transcendGrade,
                                       static_cast<int>(ranks[i].awaken.size()));
    }
    m_ScrollView.Show<AthleticRankItem>(
        "RelayRaid/AthleticRankItem", std::vector(ranks.begin() + top, ranks.end()),
        [](AthleticRankItem& row, const AthleticRank& entry, int index) { row.UpdateView(&entry, index); },
        CUIListView::Scroll::Stay);
}

void AthleticWindow::showEntries() {
    const std::vector<int> marks = tables().GetAthleticData(m_info.athleticId)->EnterGuageValue;
    // The marks have to rise, as the last one is taken for the full amount. Marks 10, 30, 60 with
    // 35 used give 35/60 on the label and the slider; with one ticket used, the icons are On2, On
    // and Off.
    const int used = m_info.useGoodsCount, full = marks.empty() ? 0 : marks.back();
    setText(m_GoodsCountLabel, marks.empty() ? ""
                               : used < full ? format("[FFB94A]{0}[ffffff]/{1}", used, full)
                                             : GetUIText("Athletic_Enter_Complete"));
    setValue(m_Slider, full > 0 ? static_cast<float>(std::min(used, full)) / static_cast<float>(full) : 0);
    for (int i = 0; i < std::ssize(m_ObjList); ++i) {
        show(m_ObjList[i], i < std::ssize(marks));
        if (i >= std::ssize(marks)) continue;
        setSprite(m_ObjList[i], used < marks[i]             ? "Athletic_Info_Off"
                                : i < m_info.useTicketCount ? "Athletic_Info_On2"
                                                            : "Athletic_Info_On");
    }
}

void AthleticWindow::OnClickStart() {
    m_team = windows().ShowPopup<PopupAthleticTeam>();
    if (!m_team) return;
    m_team->SetData(m_info);
    // The same way out as for a failed request here, run once the player confirms that the event
    // is over.
    m_team->ACT_UPDATE = leaveForLobby;
}

}  // namespace zorvane
