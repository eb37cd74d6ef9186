/*
 * Declares the job window, which keeps almost nothing of its own: jobs, level and experience stay
 * in the account, and the widgets are repainted from there. Init connects the buttons,
 * OnEnterWindow paints, and later changes come back through private callbacks that end in
 * SetArbeitList.
 */
#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/ui/framework/base_main_window.h"
#include "game/ui/widgets/lists/ui_list_view.h"

namespace zorvane {

// Names are enough here, since the members are Refs and the parameters references; the source file
// includes what it needs to use them.
class ArbeitItem;
class ArbeitLevelCard;
struct ArbeitInfo;

// The part-time jobs on offer, beside the job level. Its opener has fetched them.
class ArbeitWindow : public BaseMainWindow {
    FIELDS(ArbeitWindow, BaseMainWindow, m_LbLevel, m_LbDescBubble, m_BtnDescBubble, m_LbProgress, m_ProgressBar,
           m_LbProgressPercent, m_BtnInfo, m_ObjInfo, m_ObjNextLevel, m_NowLevel, m_NextLevel, m_ObjMaxLevel,
           m_BtnListChage, m_BtnBatchReceipt, m_ScrollView)
public:
    void Init() override;
    void OnEnterWindow() override;
    void OnExitWindow() override;

    // Safe to repeat, as it rereads the store and adds nothing to earlier results.
    void SetArbeitList();  // all that depends on the account
    void OnClickBubble() { SetArbeitNpcExplainDesc(); }
    void OnClickInfo();
    void OnClickListChange();
    void OnClickBatchReceipt();

private:
    void OnClickFinish() { SetArbeitList(); }
    void SetListChage() { SetArbeitList(); }
    void SetButton();
    void SetLabel();
    void InitScrollView();
    void UpdateSlot(ArbeitItem& item, const ArbeitInfo& job);
    void SetArbeitProgress();
    void SetArbeitInfo();
    void SetInfoWindow();
    void SetArbeitNpcExplainDesc();
    void SetBatchReceiptButton();

    engine::Ref<engine::Label> m_LbLevel, m_LbDescBubble, m_LbProgress, m_LbProgressPercent;
    // Several buttons share one handler, and each click draws a line at random.
    std::vector<engine::Ref<engine::Button>> m_BtnDescBubble;
    engine::Ref<engine::Progress> m_ProgressBar;
    engine::Ref<engine::Button> m_BtnInfo, m_BtnListChage, m_BtnBatchReceipt;
    engine::Ref<engine::Object> m_ObjInfo, m_ObjNextLevel;
    // m_NowLevel and m_NextLevel are filled below the top level, m_ObjMaxLevel at the top.
    engine::Ref<ArbeitLevelCard> m_NowLevel, m_NextLevel, m_ObjMaxLevel;
    CUIListView m_ScrollView;
    // Survives repaints of the list; leaving the window resets it.
    bool isInfoOpen = false;
};

}  // namespace zorvane
