#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/fields.h"

namespace engine {

class Bundle;

// Which bundles there are, what they hold by content hash, and which ones they need.
class Manifest {
public:
    struct Entry {
        std::string name;  // ends in "." and the variant when there is one
        std::string variant;
        std::string hash;
        std::vector<std::string> dependencies;
        FIELDS(Entry, void, name, variant, hash, dependencies)
    };
    std::vector<Entry> bundles;
    FIELDS(Manifest, void, bundles)

    // A manifest travels as the one asset of a bundle.
    static constexpr std::string_view assetName = "manifest";
    static std::shared_ptr<const Manifest> from(Bundle& bundle, std::string* why = nullptr);

    std::vector<std::string> names() const;
    std::vector<std::string> namesWithVariant() const;
    // "" and an empty list for a bundle that the manifest lacks.
    std::string hash(std::string_view name) const;
    std::vector<std::string> dependencies(std::string_view name) const;
    // Through other bundles too, each once, never the bundle itself.
    std::vector<std::string> allDependencies(std::string_view name) const;

private:
    const Entry* find(std::string_view name) const;
};

}  // namespace engine
