#pragma once

#include <functional>
#include <map>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/callbacks.h"
#include "game/app/common/singletons.h"

namespace zorvane {

class BaseMainWindow;
class BaseView;
class BaseWindow;
class OutGameTopBar;
class PopupBase;
class PopupSystemToast;
enum class EWINDOW_NAME : int;
enum class GoodsId : int;
enum class ePopup : int;
enum class eResourceUseType : int;
struct ChattingData;
struct UserGoodsData;

// Opens, stacks and closes everything that players see outside a match, and the popups over one.
//
//     if (const auto bag = windows().ShowPopup<PopupBag>()) bag->SetData(eBagTab::Equip);
//     windows().PushWindow(EWINDOW_NAME::LobbyWindow);
//     toast("Option_Coupon_Command");
//
// One main window is current. It is paused while a popup lies over it; popups over an older window are hidden with it
// and come back with it. Opening answers none where nothing could be made.
class WindowManager : public MonoSingleton<WindowManager> {
    FIELDS(WindowManager, MonoSingleton<WindowManager>)
public:
    // Panel depths; a higher one draws in front.
    static constexpr int DEPTH_VIEW = 100;
    static constexpr int DEPTH_TOP_BAR = 200;
    static constexpr int DEPTH_POPUP = 300;
    static constexpr int DEPTH_TOOLTIP = 400;
    static constexpr int DEPTH_POPUP_SYSTEM = 900;

    // windows.cpp. The hooks of the opened one have run on return. Opening the current window again closes what is open
    // inside it.
    engine::Ref<BaseWindow> PushWindow(EWINDOW_NAME name);
    bool PopWindow();
    bool PopWindow(EWINDOW_NAME name);  // only when that one is current
    engine::Ref<BaseMainWindow> CurrentMainWindow();
    engine::Ref<BaseMainWindow> GetCurrentMainWindowInListView() { return CurrentMainWindow(); }
    bool IsCurrentSubWindow(EWINDOW_NAME name);
    void SetWindowActive(engine::Ref<BaseWindow> window, bool active, bool isEnter);
    void RefreshCurrentWindow();
    void RefreshCurrentView();
    // Out of sight without any hook, for effects that fill the screen.
    void HideCurrentWindow();
    void ShowCurrentWindow();

    // popups.cpp. Opening the kind that is already on top answers the open one.
    engine::Ref<PopupBase> ShowPopup(ePopup popup, bool isSystem = false);
    void ClosePopup(engine::Ref<engine::Object> popupObject);
    void CloseSystemPopup(engine::Ref<engine::Object> popupObject = {});
    void CloseAllPopup(bool isForce);  // at once, or each through its `SetClose`
    bool CloseCurrentPopup();          // true when there was nothing to close
    engine::Ref<PopupBase> GetCurrentPopup();
    bool IS_ACTIVE_POPUP() { return bool(GetCurrentPopup()); }
    int GetCurrentPopupDepth();
    int GetPopupCount();
    engine::Ref<PopupBase> GetPopup(ePopup popup) const;
    void CallPauseCurrentPopup();
    void CallRefreshCurrentPopup();
    void ActiveAllPopup(bool isActive);

    // The same by class, where the window or popup bears the class's name.
    template <class T>
    engine::Ref<T> PushWindow(EWINDOW_NAME name = named<T, EWINDOW_NAME>()) {
        return as<T>(PushWindow(name));
    }
    template <class T>
    engine::Ref<T> ShowPopup(ePopup popup = named<T, ePopup>()) {
        return as<T>(ShowPopup(popup, false));
    }

    // messages.cpp; the texts are those that players read. An answer runs its action, then the message closes.
    engine::Ref<PopupBase> ShowPopupConfirmMessage(std::string_view title, std::string_view message,
                                                   engine::Action<> actConfirm = {});
    engine::Ref<PopupBase> ShowPopupConfirmMessage(std::string_view title, std::string_view message,
                                                   engine::Action<> actConfirm, engine::Action<> actClose,
                                                   std::string_view strConfirm = {}, std::string_view strClose = {});
    engine::Ref<PopupBase> ShowPopupGoodsConfirmMessage(std::string_view title, std::string_view message,
                                                        std::string_view subMessage, const UserGoodsData& goodsData,
                                                        engine::Action<> actConfirm, engine::Action<> actClose);
    engine::Ref<PopupBase> ShowPopupApplicationClose();

    // Short messages that need no answer. A new toast replaces the one that shows, with its finish action.
    void ShowToastPopup(std::string_view msg, engine::Action<> actFinish = {});
    void ShowToastPopupTable(std::string_view textId, engine::Action<> actFinish = {});
    void ShowToastSystem(std::string_view msg);
    void ShowToastAchiveChar(const ChattingData& data);
    void ShowToastSystemChat(const ChattingData& systemChat);
    void SetSystemMessgeWait(const ChattingData& systemChat);
    void ShowToastSystemWait();

    // What every reply's result goes through first: tells the player of an error and answers the code. Anything but 0
    // is a failure.
    int CommonResultMsgPopup(int resultValue, int exceptionFlagsValue = 0, engine::Action<> exceptionFunction = {});

    // links.cpp: the ways to a certain screen. The texts choose a tab or an item there.
    void ShortCutWindow(EWINDOW_NAME window, const std::string& depth_1, const std::string& depth_2);
    void ShowNotEnoughCharSlotMessagePopup();
    void ShowNotEnoughEquipSlotMessagePopup();
    void ShowNotEnoughTicketSlotMessagePopup();
    void ShowShoesRechargePopup();

    // back_key.cpp. The key takes down what is on top.
    void OnClickBackKey();
    bool isEscapeDisableUseWindow() const;
    // Each owner blocks for itself, at the latest until it is gone.
    void SetEscapeDisableUseWindow(const engine::Component& owner, bool disable);

    // scene_changes.cpp
    void InitOutGame();
    void InitInGame(engine::Ref<engine::Object> parent);
    void InitReStart();
    // What the next arrival outside a match opens.
    void MoveWindowInOutGame(EWINDOW_NAME name) { m_moveWindow = name; }
    void SetLobbyWindow();
    // Leaves the lobby as the only window behind the one that opens next.
    void ResetAllWindowHistory();
    void InitViewList();
    void InitPopupList();
    void RestoreBackfromInGame();
    void ClearSubWindowCache();
    void ClearAll();
    std::vector<engine::Ref<BaseMainWindow>> GetMainWindowInListView();  // the topmost view, if it is a main window

    // top_bar.cpp: the bar, where there is one. Goods fill it from the right.
    void UpdateTopBar(EWINDOW_NAME name);
    void UpdateTopBarTitleByLocalizeID(std::string_view textId);
    void UpdateNaviButton();
    void UpdateTopBarTipActive(std::string_view locationId);
    void UpdateGoods();
    void SetTopGoods(GoodsId g1, bool link1);
    void SetTopGoods(GoodsId g1, GoodsId g2, bool link1, bool link2);
    void SetTopGoods(GoodsId g1, GoodsId g2, GoodsId g3, bool link1, bool link2, bool link3);
    void SetTopGoods(GoodsId g1, GoodsId g2, GoodsId g3, GoodsId g4, bool link1, bool link2, bool link3, bool link4);

    // scene_objects.cpp: found again after each change of scene.
    engine::Ref<engine::Object> mUIRoot();
    engine::Ref<engine::Object> mWindowParent();
    engine::Ref<OutGameTopBar> mTopBar();
    engine::Ref<engine::Object> popupParent();
    engine::Ref<engine::Object> popupSystemParent();
    void setPopupParent(engine::Ref<engine::Object> parent) { _popupParent = parent; }
    void setPopupSystemParent(engine::Ref<engine::Object> parent) { _popupSystemParent = parent; }

    // screen.cpp: its size and margins, in UI units.
    float SCREEN_WIDTH() const;
    float SCREEN_HEIGHT() const;
    float MARGIN_LEFT() const;
    float MARGIN_RIGHT() const;
    float MARGIN_TOP() const;
    float MARGIN_BOTTOM() const;
    void ChangeSafeArea();
    engine::Signal<> onOrientationChanged;

    std::vector<engine::Ref<engine::Object>> st_basePopup;  // the older popups that are open

    void created() override;
    void update() override;

private:
    template <class T, class Names>
    static Names named() {
        static const Names name = [] {
            Names found{};
            findName(engine::typeName<T>(), found);
            return found;
        }();
        return name;
    }
    static void findName(std::string_view type, EWINDOW_NAME& found);
    static void findName(std::string_view type, ePopup& found);
    template <class T>
    static engine::Ref<T> as(const engine::AnyRef& view) {
        return dynamic_cast<T*>(view.entity());
    }

    engine::Ref<BaseWindow> SetChangeWindow(EWINDOW_NAME name);
    engine::Ref<BaseWindow> CreateWindow(EWINDOW_NAME name, engine::Ref<engine::Object> parent,
                                         eResourceUseType useType);
    void PushMainWindow(engine::Ref<BaseWindow> window);
    void showAgain();
    engine::Ref<PopupBase> GetPopupPrefab(ePopup popup, bool isSystem);

    // From the top to the bottom; the visits may open and close views.
    void walkDown(const std::function<void(BaseView&)>& visit);
    // Destroyed views leave the list first.
    engine::Ref<BaseView> top();
    void forget(const BaseView& view);

    engine::Ref<engine::Object> _uiRoot, _windowParent, _popupParent, _popupSystemParent;
    engine::Ref<OutGameTopBar> _topBar;
    std::vector<engine::Ref<BaseView>> m_listView;  // main windows and popups, the topmost last
    std::map<EWINDOW_NAME, engine::Ref<BaseWindow>> _loadedWindowDic;
    EWINDOW_NAME m_moveWindow{};
    std::vector<engine::AnyRef> m_escapeBlockers;
    std::shared_ptr<const ChattingData> m_waitingSystemChar;
    engine::Ref<PopupBase> m_currentSystemPopup;
    engine::Ref<PopupSystemToast> m_toast;
};

inline WindowManager& windows() { return *WindowManager::ins(); }

// The short message with this text.
inline void toast(std::string_view textId) { windows().ShowToastPopupTable(textId); }

}  // namespace zorvane
