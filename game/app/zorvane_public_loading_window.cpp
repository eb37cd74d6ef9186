/*
 * Puts a randomly chosen picture on the loading panel each time it is enabled, and keeps the value
 * of its progress bar. The picture stays hidden until it is loaded, so the one from last time is
 * not seen meanwhile.
 */
#include "game/app/zorvane_public_loading_window.h"

#include "engine/base/random.h"
#include "engine/widgets/label.h"
#include "engine/widgets/slider.h"
#include "engine/widgets/texture.h"
#include "game/tables/settings_records.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

COMPONENT(ZorvanePublicLoadingWindow)

void ZorvanePublicLoadingWindow::enabled() {
    engine::hide(txBackgroundIMG);
    if (isFadeBg) return;
    const Rows<JLoadingData> pictures = tables().GetLoadingDataList();
    if (!pictures.empty()) {
        const int chosen = engine::globalRandom().whole(0, static_cast<int>(pictures.size()));
        loadInto(txBackgroundIMG, pictures[chosen]->FileName, bound(this, [this] { show(txBackgroundIMG); }));
    }
    engine::hide(laTipText);
}

void ZorvanePublicLoadingWindow::LoadinEnd() { object().setActive(false); }

void ZorvanePublicLoadingWindow::SetGaugeValue(float value) {
    // Kept even when the panel has no bar, so GaugeValue answers either way. A value of 1.2 is
    // stored as 1.
    gaugeValue = std::clamp(value, 0.f, 1.f);
    if (!slGaugeBar) return;
    engine::show(slGaugeBar->thumb(), value > 0);
    slGaugeBar->setValue(gaugeValue);
}

}  // namespace zorvane
