/*
 * Turns rows of a data file into effect templates, so that simple effects need no layout.
 * `connectEffectList` reads the rows once and installs a fallback for template keys; when a key
 * matches a row, the fallback makes a template whose objects `build` equips with shape and
 * settings. Later changes to the file have no effect on the rows held there.
 */
#include "game/match/effects/effect_list.h"

#include "engine/assets/assets.h"
#include "engine/assets/content.h"
#include "engine/base/json.h"
#include "game/content/zv_resource_manager.h"
#include "game/tables/ui_text.h"

namespace zorvane {

namespace {

void build(engine::Object& effect, const EffectRow& row) {
    const auto shape = effect.add<engine::EffectShape>();
    shape->form = row.form;
    shape->colour = row.colour;
    shape->size = row.size;
    shape->lift = row.lift;
    shape->length = row.length;
    shape->loops = row.loops;
    shape->sortingOrder = row.order;
    if (!row.text.empty()) shape->text = GetUIText(row.text);
    const auto settings = effect.add<ZorvaneFxSettingObject>();
    settings->fxPosType = row.on;
    if (row.order != 0) settings->fxFrontType = eFxFrontType::None;  // its order counts from its character's
    settings->isTextFx = row.form == engine::EffectForm::Word;
    effect.add<ZVInGameCacheObject>()->isUse = true;
}

}  // namespace

std::vector<EffectRow> readEffectList() {
    const engine::AssetPtr file = engine::assets().load("effects", engine::AssetType::Text);
    if (!file) return {};
    std::vector<EffectRow> rows;
    std::string why;
    const auto list = engine::fromJson<engine::JsonValue>(file->bytes, engine::Keys::Exact, &why);
    // Either step can fail, and both leave their reason in `why`. The failure is only logged, and
    // the rows are returned all the same.
    if (!list || !engine::setField(engine::typeOf<std::vector<EffectRow>>, &rows, *list, why))
        engine::logError(file->file + ": " + why);
    return rows;
}

void connectEffectList() {
    auto& otherwise = engine::world().part<engine::Templates>().otherwise;
    // The earlier fallback is captured before it is overwritten, and is asked when no row matches.
    otherwise = [rows = readEffectList(), former = otherwise](std::string_view key) -> engine::TemplatePtr {
        for (const EffectRow& row : rows)
            if (engine::equalIgnoringCase(row.name, engine::lastPart(key)))
                return engine::Template::make(row.name, [&](engine::Object& effect) { build(effect, row); });
        return former ? former(key) : nullptr;
    };
}

}  // namespace zorvane
