/*
 * Reads a manifest out of a bundle and answers questions about it. Lookups go through `find`,
 * which compares names exactly, case included, and returns nothing for an unknown bundle.
 */
#include "engine/assets/manifest.h"

#include <algorithm>

#include "engine/assets/bundle.h"
#include "engine/base/json.h"

namespace engine {

std::shared_ptr<const Manifest> Manifest::from(Bundle& bundle, std::string* why) {
    // Stands when the bundle has no such asset. A failed read or faulty JSON puts its own reason
    // in its place.
    std::string reason = "holds no manifest";
    const AssetPtr asset = bundle.load(assetName, &reason);
    if (asset)
        if (auto read = fromJson<Manifest>(asset->bytes, Keys::Exact, &reason))
            return std::make_shared<Manifest>(std::move(*read));
    if (why) *why = bundle.file() + ": " + reason;
    return nullptr;
}

const Manifest::Entry* Manifest::find(std::string_view name) const {
    const auto found = std::ranges::find(bundles, name, &Entry::name);
    return found == bundles.end() ? nullptr : &*found;
}

std::vector<std::string> Manifest::names() const {
    std::vector<std::string> all;
    for (const Entry& entry : bundles) all.push_back(entry.name);
    return all;
}

std::vector<std::string> Manifest::namesWithVariant() const {
    std::vector<std::string> some;
    for (const Entry& entry : bundles)
        if (!entry.variant.empty()) some.push_back(entry.name);
    return some;
}

std::string Manifest::hash(std::string_view name) const {
    const Entry* entry = find(name);
    return entry ? entry->hash : "";
}

std::vector<std::string> Manifest::dependencies(std::string_view name) const {
    const Entry* entry = find(name);
    return entry ? entry->dependencies : std::vector<std::string>();
}

std::vector<std::string> Manifest::allDependencies(std::string_view name) const {
    std::vector<std::string> all = dependencies(name);
    // The list grows while it is walked, so it needs an index and not iterators. Names already in
    // it are not added again, which ends circles: if a needs b, and b needs c and a, the result
    // for a is b, c.
    for (size_t i = 0; i < all.size(); ++i)
        for (std::string& next : dependencies(all[i]))
            if (next != name && std::ranges::find(all, next) == all.end()) all.push_back(std::move(next));
    // The loop keeps the bundle's own name out, but its direct list may still contain it.
    std::erase(all, name);
    return all;
}

}  // namespace engine
