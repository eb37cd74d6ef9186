/*
 * Turns the JSON list of bundles into two tables, from asset name to the entries that hold it and
 * from bundle name to size. Keys are put in lower case both when read files them and when a lookup
 * asks. find and findOnly answer with pointers into the table, which hold at most until the next
 * successful read.
 */
#include "game/content/ab_index.h"

#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/base/numbers.h"

namespace zorvane {

void ABIndex::read(std::string_view text) {
    std::string why;
    const auto bundles = engine::fromJson<std::vector<ABData>>(text, engine::Keys::Exact, &why);
    if (!bundles) return engine::logError("the bundle index cannot be read: " + why);
    dicABName.clear();
    dicABFileSize.clear();
    for (const ABData& bundle : *bundles) {
        // A size that is no number counts as 0, and the bundle is still known to hasBundle.
        dicABFileSize[engine::lowerCase(bundle.name)] = engine::parseNumber<double>(bundle.size).value_or(0);
        // With the variant "hd" the asset "Ball" is filed under "ball.hd", so a search for the
        // plain name misses it.
        const std::string ending = bundle.variant.empty() ? "" : "." + bundle.variant;
        for (const ABPathData& asset : bundle.assets)
            dicABName[engine::lowerCase(asset.assetName + ending)].push_back(asset);
    }
}

const ABPathData* ABIndex::find(std::string_view assetName, const std::vector<std::string>& variants) const {
    if (variants.empty()) {
        const auto* found = entries(assetName);
        return found ? &found->front() : nullptr;
    }
    for (const std::string& variant : variants)
        if (const auto* found = entries(std::string(assetName) + "." + variant)) return &found->front();
    return nullptr;
}

const ABPathData* ABIndex::findOnly(std::string_view assetName) const {
    const auto* found = entries(assetName);
    return found && found->size() == 1 ? &found->front() : nullptr;
}

double ABIndex::size(std::string_view bundleName) const {
    const auto known = dicABFileSize.find(engine::lowerCase(bundleName));
    return known == dicABFileSize.end() ? 0 : known->second;
}

const std::vector<ABPathData>* ABIndex::entries(std::string_view key) const {
    const auto known = dicABName.find(engine::lowerCase(key));
    return known == dicABName.end() ? nullptr : &known->second;
}

}  // namespace zorvane
