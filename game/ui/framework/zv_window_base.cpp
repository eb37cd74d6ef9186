/*
 * Hides the object first and calls onClickCloseListener after that.
 */
#include "game/ui/framework/zv_window_base.h"

#include "engine/objects/object.h"

namespace zorvane {

COMPONENT(zvWindowBase)

void zvWindowBase::OnClickClose() {
    object().setActive(false);
    onClickCloseListener();
}

}  // namespace zorvane
