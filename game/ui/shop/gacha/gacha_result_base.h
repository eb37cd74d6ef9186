#pragma once

#include "game/ui/framework/base_sub_window.h"
#include "game/ui/shop/gacha/gacha_result_item.h"
#include "game/ui/widgets/scopes.h"

namespace zorvane {

class GachaShow;
struct RewardDatabase;

// Lays out the results of a draw, closed at first, reveals them, and offers the same draw again. It answers the back
// key itself, by where it stands.
class GachaResultBase : public BaseSubWindow {
    FIELDS(GachaResultBase, BaseSubWindow, m_PanelResult, m_btnAllOpen, m_btnReGacha, m_btnCancel, m_ShowResultTime)
public:
    enum class eState { None, Start, Create, Open_Wait, Opening, Open };

    using BaseSubWindow::Init;
    void Init(engine::Ref<BaseMainWindow> parent) override;
    void OnEnterWindow() override;
    void OnStartWindow() override;
    void OnPauseWindow() override;
    void OnExitWindow() override;

    virtual void OnClickAllOpen() { AllOpenItem(); }
    void OnClickReGacha();
    void OnClickCancel();
    void OnClickBackKey();
    engine::Ref<engine::Object> GetPrefab(std::string_view name);

    void update() override;

protected:
    // Without any result the way out is offered at once.
    void ShowGachaResultItem(std::vector<GachaResult> results);
    void InitView();  // no tiles and no buttons
    void AllOpenItem();

    // Plays the opening of a draw made from here, and then shows its result.
    virtual void showDrawnAgain(const RewardDatabase& reward, const std::vector<int>& resultIds) = 0;
    virtual void revealed(const GachaResult&) {}
    virtual void showEndButtons(bool shown);
    virtual void backAtEnd() { OnClickCancel(); }

    engine::Ref<engine::Button> m_btnAllOpen;
    eState m_eState = eState::None;
    Row<JGacha_ConfigData> m_GachaConfig;
    int m_GachaCount = 0;
    std::vector<GachaResult> m_results;
    engine::Ref<GachaShow> m_show;  // the opening or the presentation, while one is open

private:
    void OnPressItem(bool isPress);
    void drawAgain();
    void fitRows();
    engine::Routine CoAllShowItem();
    engine::Routine CoAllOpenItem();

    engine::Ref<engine::Object> m_PanelResult;
    engine::Ref<engine::Button> m_btnReGacha, m_btnCancel;
    float m_ShowResultTime = 0.05f;  // real time between two tiles
    std::vector<engine::Ref<GachaResultItem>> m_listItem;
    ScopedObject m_ToolTipChar;
    engine::RoutineSlot m_tiles;
    std::optional<BackKeyBlock> m_backKey;
};

}  // namespace zorvane
