// The top bar, where the scene has one.

#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/widgets/top_bar/out_game_top_bar.h"

namespace zorvane {

void WindowManager::UpdateTopBar(EWINDOW_NAME name) {
    // mTopBar() also looks the bar up and stores it, so _topBar may be used straight after the
    // test; the methods below rely on the same. Without a bar the call does nothing.
    if (mTopBar()) _topBar->UpdateView(name);
}
void WindowManager::UpdateTopBarTitleByLocalizeID(std::string_view textId) {
    if (mTopBar()) _topBar->UpdateTitleByLocalize(textId);
}
void WindowManager::UpdateNaviButton() {
    if (mTopBar()) _topBar->CheckNaviAlarm();
}
void WindowManager::UpdateTopBarTipActive(std::string_view locationId) {
    if (mTopBar()) _topBar->ActiveAdviceByLocationID(locationId);
}
void WindowManager::UpdateGoods() {
    if (mTopBar()) _topBar->UpdateGoods();
}
// The shorter forms fill up from the left with NONE and no link, each passing on to the next
// longer one. One goods id g1 thus arrives as NONE, NONE, NONE, g1, in the last place, with its
// link beside it.
void WindowManager::SetTopGoods(GoodsId g1, bool link1) { SetTopGoods(GoodsId::NONE, g1, false, link1); }
void WindowManager::SetTopGoods(GoodsId g1, GoodsId g2, bool link1, bool link2) {
    SetTopGoods(GoodsId::NONE, g1, g2, false, link1, link2);
}
void WindowManager::SetTopGoods(GoodsId g1, GoodsId g2, GoodsId g3, bool link1, bool link2, bool link3) {
    SetTopGoods(GoodsId::NONE, g1, g2, g3, false, link1, link2, link3);
}
void WindowManager::SetTopGoods(GoodsId g1, GoodsId g2, GoodsId g3, GoodsId g4, bool link1, bool link2, bool link3,
                                bool link4) {
    // The four-place form is where the chain ends and the bar is reached.
    if (mTopBar()) _topBar->SetGoods(g1, g2, g3, g4, link1, link2, link3, link4);
}

}  // namespace zorvane
