#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/callbacks.h"
#include "game/app/singletons.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/framework/zv_out_game_ui_mng.h"

namespace zorvane {

class PopupBase : public engine::Component {
    FIELDS(PopupBase, engine::Component)
public:
    virtual void SetEnterState(const std::string& /*Depth1*/, const std::string& /*Depth2*/) {}
};

// Nothing opens yet: what the game asks for is written to the log.
class WindowManager : public zvSingleTon<WindowManager> {
    FIELDS(WindowManager, zvSingleTon<WindowManager>)
public:
    void InitReStart();
    void InitOutGame();
    void InitInGame(engine::Ref<engine::Object> popupParent);
    void ShortCutWindow(EWINDOW_NAME window, const std::string& depth_1, const std::string& depth_2);
    engine::Ref<PopupBase> ShowPopup(ePopup popup, bool isSystem);
    void ShowToastPopup(std::string_view msg);
    void ShowToastPopupTable(std::string_view id);
    void UpdateGoods() {}
    // The player's confirmation comes at once, unless somebody answers for them.
    void ShowPopupConfirmMessage(std::string_view title, std::string_view message, engine::Action<> actConfirm,
                                 engine::Action<> actClose = {}, std::string_view strConfirm = {},
                                 std::string_view strClose = {});
    int CommonResultMsgPopup(int resultValue, int exceptionFlagsValue = 0, engine::Action<> exceptionFunction = {});

    struct Message {
        std::string title, message;
        engine::Action<> confirm, close;
    };
    inline static engine::Action<const Message&> onMessage;

    std::vector<engine::Ref<engine::Object>> st_basePopup;  // the older popups that are open
};

inline WindowManager& windows() { return *WindowManager::Instance(); }

}  // namespace zorvane
