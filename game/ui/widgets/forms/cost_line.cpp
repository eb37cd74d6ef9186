/*
 * Shows what something costs and tells the caller whether the player holds enough. Show() takes
 * the held count once and uses it for both the text and the answer, so the two agree.
 */
#include "game/ui/widgets/forms/cost_line.h"

#include "engine/base/format.h"
#include "game/app/common/constants.h"
#include "game/app/common/products.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/rewards/reward_lists.h"

namespace zorvane {

COMPONENT(CostLine)

namespace {

std::string numberText(int64_t number, bool isShort) {
    return engine::format(isShort ? Constants::COLOR_TEXT_RED_CODE : "{0}", engine::toText(number, "N0"));
}

}  // namespace

std::string heldAndNeededText(int64_t held, int64_t needed) {
    // Only the held number can turn red: with 3 held and 5 needed, the 3 does.
    return numberText(held, held < needed) + " / " + numberText(needed, false);
}

bool CostLine::Show(ProductType type, int id, int64_t needed) {
    const int held = heldCount(type, id);
    replacePicture(m_icon, GetProductIconName(type, id));
    // Where the held count isn't shown, the needed number itself turns red when too little is
    // held.
    setText(m_lblCost, showsHeld ? heldAndNeededText(held, needed) : numberText(needed, held < needed));
    return held >= needed;
}

}  // namespace zorvane
