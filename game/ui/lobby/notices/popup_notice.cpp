/*
 * Downloads the day's picture notices and shows them one by one. DisplayNoticePopup stores the
 * list and either goes on with pictures loaded earlier the same server day or starts a routine
 * that fetches them. Both paths end in ViewPage, which draws the first entry of NoticeInfoList or
 * closes the popup if there is none. Closing a picture drops that entry and calls ViewPage again.
 */
#include "game/ui/lobby/notices/popup_notice.h"

#include "engine/base/encoding.h"
#include "engine/base/format.h"
#include "engine/device/device.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/app/zorvane_application.h"
#include "game/match/timing/zv_in_game_timer.h"
#include "game/ui/framework/zv_out_game_ui_mng.h"

namespace zorvane {

COMPONENT(PopupNotice)

constexpr int kWebLink = 2;
constexpr float kReadAtLeast = 1;  // seconds

void PopupNotice::started() {
    // The fallback has to come before the onClick calls, so that a layout without a separate link
    // button gets its handler on the picture's own button.
    if (!btnMoveLink && texImg) btnMoveLink = texImg->object().get<engine::Button>();
    onClick(btnDaySkip, this, &PopupNotice::OnClickDaySkip);
    onClick(btnClose, this, &PopupNotice::OnClickCloseImg);
    onClick(btnMoveLink, this, &PopupNotice::OnClickMove);
}

void PopupNotice::enabled() {
    zvPopupBase::enabled();
    ViewBase(false);
}

void PopupNotice::DisplayNoticePopup(std::vector<WebNoticeInfo> noticeList) {
    showButtons(false);
    // The second counts from this call, not from the arrival of the first picture.
    ZVInGameTimer::Delay(kReadAtLeast, bound(this, [this] { showButtons(true); }));
    serverWebDataList = std::move(noticeList);
    InitWWWLoading();
}

void PopupNotice::InitWWWLoading() {
    zvOutGameUIMng::Instance()->ShowLoadingPopup(false);
    // Pictures loaded at 09:00 are shown again at 18:00, and the new list is not fetched. Loaded
    // at 23:50 and asked for at 00:10, they are older than the day's start and are replaced.
    if (!NoticeInfoList.empty() && NoticeInfoList.front().m_LoadingDate >= engine::startOfDay(serverNow()))
        return ViewPage();
    NoticeInfoList.clear();
    m_loading = run(WebDataLoading());
}

engine::Routine PopupNotice::WebDataLoading() {
    // Even an empty list waits one frame, so ViewPage cannot close the popup while
    // DisplayNoticePopup is still running.
    co_await engine::nextFrame();
    // Orders 1, 3, 3 become 3, 3, 1, and equal ones keep the order they came in.
    std::ranges::stable_sort(serverWebDataList, std::greater(), &WebNoticeInfo::PopupOrderNumber);
    // Walks a copy, because DisplayNoticePopup may replace the member while this routine waits for
    // a download.
    for (const WebNoticeInfo& notice : std::vector(serverWebDataList)) {
        const engine::WebCall call = engine::device().web.get(
            ZorvaneApplication::addresses.downloads + "GLOBAL/NoticesImg/" + engine::percentEscaped(notice.ImageName));
        while (!call.done()) co_await engine::nextFrame();
        // A failed picture is left out and the rest go on. If all fail, ViewPage finds nothing and
        // closes.
        if (!call.error().empty()) {
            engine::logWarning(engine::format("{0}: {1}", call.address(), call.error()));
            continue;
        }
        const auto picture = std::make_shared<engine::Asset>();
        picture->name = notice.ImageName;
        picture->type = engine::AssetType::Texture;
        picture->bytes = call.bytes();
        NoticeInfoList.push_back({notice, picture, serverNow()});
    }
    ViewPage();
}

void PopupNotice::ViewPage() {
    zvOutGameUIMng::Instance()->HideLoadingPopup(false);
    ViewBase(!NoticeInfoList.empty());
    if (NoticeInfoList.empty()) return OnClickClose();
    texImg->set(NoticeInfoList.front().notice.ImageName, NoticeInfoList.front().texData);
}

void PopupNotice::ViewBase(bool view) {
    show(spBackground, view);
    show(texImg, view);
}

void PopupNotice::showButtons(bool shown) {
    show(btnDaySkip, shown);
    show(btnClose, shown);
}

void PopupNotice::OnClickCloseImg() {
    if (!NoticeInfoList.empty()) NoticeInfoList.erase(NoticeInfoList.begin());
    ViewPage();
}

void PopupNotice::OnClickDaySkip() {
    if (!NoticeInfoList.empty()) NoticeInfoList.front().m_DaySkipCondition = true;
}

void PopupNotice::OnClickMove() {
    // With no picture to follow, a click closes the popup. Links of other types than kWebLink do
    // nothing.
    if (NoticeInfoList.empty()) return OnClickClose();
    const WebNoticeInfo& shown = NoticeInfoList.front().notice;
    if (shown.LinkType == kWebLink) engine::device().outside.open(shown.LinkTypeTwo);
}

}  // namespace zorvane
