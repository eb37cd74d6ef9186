#pragma once

#include "engine/assets/asset.h"
#include "engine/base/dates.h"
#include "game/ui/framework/zv_popup_base.h"

namespace zorvane {

struct WebNoticeInfo {
    int Id = 0;
    int PopupOrderNumber = 0;  // higher ones come first
    int LinkType = 0;          // which of the next two counts
    int LinkTypeOne = 0;
    std::string LinkTypeTwo;  // a web address
    std::string ImageName;    // on the download server
};

// Notices that are pictures, one after another. Those not yet closed are kept for the rest of the server's day.
class PopupNotice : public zvPopupBase {
    FIELDS(PopupNotice, zvPopupBase, spBackground, texImg, btnMoveLink, btnDaySkip, btnClose)
public:
    void DisplayNoticePopup(std::vector<WebNoticeInfo> noticeList);
    void OnClickCloseImg();
    void OnClickDaySkip();
    void OnClickMove();

    void started() override;
    void enabled() override;

private:
    struct cNoticeInfo {
        WebNoticeInfo notice;
        engine::AssetPtr texData;
        engine::Ticks m_LoadingDate;
        bool m_DaySkipCondition = false;
    };

    void InitWWWLoading();
    engine::Routine WebDataLoading();
    void ViewPage();
    void ViewBase(bool view);
    void showButtons(bool shown);

    engine::Ref<engine::Sprite> spBackground;
    engine::Ref<engine::Texture> texImg;
    engine::Ref<engine::Button> btnMoveLink, btnDaySkip, btnClose;
    std::vector<WebNoticeInfo> serverWebDataList;
    std::vector<cNoticeInfo> NoticeInfoList;  // the first is shown
    engine::RoutineSlot m_loading;
};

}  // namespace zorvane
