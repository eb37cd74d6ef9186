/*
 * Packs a content folder into bundles and does again only what has changed. Files are sorted into
 * bundles by rule or by folder, and each bundle is compared with the record of the last run. It is
 * then taken over, searched for dependencies again, or rebuilt. From the resulting records come
 * the index, the manifest and the state for the next run. Faults are collected along the way, so
 * one bad file does not stop the rest.
 */
#include "engine/assets/pack.h"

#include <filesystem>
#include <map>
#include <optional>
#include <set>
#include <unordered_map>

#include "engine/assets/bundle.h"
#include "engine/assets/content.h"
#include "engine/assets/hash.h"
#include "engine/assets/manifest.h"
#include "engine/base/files.h"
#include "engine/base/json.h"
#include "engine/base/text.h"

namespace engine {

namespace fs = std::filesystem;

namespace {

constexpr int formatVersion = 1;  // counts up when the same files give other bundles
constexpr std::string_view indexAsset = "ABData", indexBundle = "abdata", stateFile = ".packed.json";

// The index as the game reads it.
struct IndexAsset {
    std::string bundleName, assetName, pathString;
    FIELDS(IndexAsset, void, bundleName, assetName, pathString)
};
struct IndexBundle {
    std::string name, variant;
    std::vector<IndexAsset> assets;
    std::string size;
    FIELDS(IndexBundle, void, name, variant, assets, size)
};

struct BundleRule {
    std::string folder, bundle;
    FIELDS(BundleRule, void, folder, bundle)
};

// What is known about a bundle from the last time.
struct PackedBundle {
    std::string name;
    std::string stamp;  // of its files' names, sizes and times
    std::string hash;
    int64_t size = 0;
    std::vector<std::string> dependencies;
    FIELDS(PackedBundle, void, name, stamp, hash, size, dependencies)
};
struct PackState {
    std::string names;  // stamp of all assets' names, on which the dependencies hang
    std::vector<PackedBundle> bundles;
    FIELDS(PackState, void, names, bundles)
};

using Files = std::vector<const ContentFile*>;

// "hero.hd" has the variant "hd"; a name without a dot has none.
std::string variantOf(std::string_view bundle) {
    const size_t dot = bundle.rfind('.');
    return dot == bundle.npos ? "" : std::string(bundle.substr(dot + 1));
}

// Looks at size and time and does not read the contents, which keeps an unchanged run quick.
// Sheets count too, so a change of sprites alone packs the bundle again.
std::string stampOf(const Files& files) {
    std::string all = std::to_string(formatVersion);
    for (const ContentFile* file : files)
        for (const std::string& part : {file->file, file->sheet}) {
            if (part.empty()) continue;
            std::error_code error;
            all += "\n" + part + "\n" + std::to_string(fs::file_size(part, error)) + " " +
                   std::to_string(fs::last_write_time(part, error).time_since_epoch().count());
        }
    return contentHash(all);
}

class Packer {
public:
    Packer(const std::string& from, const std::string& to) : m_from(from), m_to(to), m_content(listContent(from)) {}

    // The order matters: `pack` needs the owners and the stamp of names from `sortIntoBundles` as
    // well as the former state, and the index and manifest need the records that `pack` leaves in
    // `m_state`.
    PackResult run() {
        std::error_code error;
        fs::create_directories(m_to, error);
        readRules();
        sortIntoBundles();
        readState();
        for (const auto& [name, files] : m_bundles) pack(name, files);
        writeIndexAndManifest();
        removeOthers();
        return std::move(m_result);
    }

private:
    std::string place(std::string_view bundle) const { return m_to + "/" + std::string(bundle); }
    void fault(std::string text) { m_result.faults.push_back(std::move(text)); }

    void readRules() {
        std::string text, why;
        const std::string file = m_from + "/bundles.json";
        // The rules are optional, so a missing file is no fault. Without rules, each file goes by
        // its folder.
        if (!readFile(file, text)) return;
        if (auto rules = fromJson<std::vector<BundleRule>>(text, Keys::Exact, &why))
            m_rules = std::move(*rules);
        else
            fault(file + ": " + why);
    }

    // Of several rules that match, the one with the longest folder wins: for "art/Button/Ok.png",
    // "art/Button" goes before "art". The added slash keeps "art/But" from matching. Without a
    // rule the folder below the area names the bundle, so "art/UI/Button/Ok.png" goes to
    // "ui_button" and "art/Logo.png" to "art". The area is left out of such names, so "art/Button"
    // and "layouts/Button" share the bundle "button".
    std::string bundleOf(const ContentFile& file) const {
        std::string folder(file.path, 0, file.path.size() - file.name().size());
        const std::string place = file.area + "/" + folder;
        const BundleRule* nearest = nullptr;
        for (const BundleRule& rule : m_rules)
            if (place.starts_with(rule.folder + "/") && (!nearest || rule.folder.size() > nearest->folder.size()))
                nearest = &rule;
        if (nearest) return lowerCase(nearest->bundle);
        if (folder.empty()) return lowerCase(file.area);
        folder.pop_back();
        std::ranges::replace(folder, '/', '_');
        return lowerCase(folder);
    }

    void sortIntoBundles() {
        const std::string manifest = fs::path(m_to).filename().string();
        std::string names;
        std::map<std::pair<std::string, std::string>, const ContentFile*> taken;
        for (const ContentFile& file : m_content) {
            // Files directly in the content folder, `bundles.json` among them, go into no bundle.
            if (file.area.empty()) continue;
            const std::string bundle = bundleOf(file), key = lowerCase(file.name());
            // Bundles are searched by name alone, whatever the type and case, so "Ok.png" and
            // "ok.ogg" cannot share one. The first in path order stays.
            const auto [other, added] = taken.try_emplace({bundle, key}, &file);
            // These names would collide with the index or the manifest, lead into another folder,
            // or start with a dot as the state file does.
            if (bundle == indexBundle || bundle == manifest || bundle.find('/') != bundle.npos || bundle[0] == '.') {
                fault(file.file + ": \"" + bundle + "\" cannot be a bundle's name");
            } else if (!added) {
                fault(file.file + ": the bundle \"" + bundle + "\" has that name already, from " + other->second->file);
            } else {
                m_bundles[bundle].push_back(&file);
            }
        }
        for (const auto& [bundle, files] : m_bundles)
            for (const ContentFile* file : files) {
                const std::string key = lowerCase(file->name());
                // Text assets own no name, so naming one creates no dependency. When several
                // bundles have an asset of the same name, the first bundle in alphabetical order
                // is its owner.
                if (file->type != AssetType::Text) m_owners.try_emplace(key, bundle);
                names += bundle + "/" + key + "\n";
            }
        // Moving or renaming an asset can change what an untouched layout depends on, so the names
        // of the whole content are stamped together.
        m_state.names = contentHash(names);
    }

    void readState() {
        std::string text;
        // A state that is missing or cannot be parsed counts as empty, and everything is packed
        // afresh.
        if (readFile(place(stateFile), text)) m_former = fromJson<PackState>(text).value_or(PackState());
    }

    const PackedBundle* former(std::string_view name) const {
        const auto found = std::ranges::find(m_former.bundles, name, &PackedBundle::name);
        return found == m_former.bundles.end() ? nullptr : &*found;
    }

    bool isThere(const PackedBundle& bundle) const {
        std::error_code error;
        return int64_t(fs::file_size(place(bundle.name), error)) == bundle.size && !error;
    }

    // There are three ways through. If the files and all names are as before, the old record is
    // copied. If only names changed elsewhere, just the templates are read, to find their
    // dependencies again, while hash and size stay. Otherwise the bundle is built from all its
    // files.
    void pack(const std::string& name, const Files& files) {
        PackedBundle packed{name, stampOf(files)};
        const PackedBundle* last = former(name);
        const bool same = last && last->stamp == packed.stamp && isThere(*last);
        if (same && m_former.names == m_state.names) {
            m_state.bundles.push_back(*last);
            return;
        }
        BundleWriter writer;
        std::set<std::string> dependencies;
        bool complete = true;
        for (const ContentFile* file : files) {
            if (same && file->type != AssetType::Template) continue;
            std::string why;
            const auto asset = readContent(*file, &why);
            if (!asset) {
                // The remaining files are still packed, so that one run reports the faults of them
                // all.
                fault(why);
                complete = false;
                continue;
            }
            if (!same) writer.add(*asset, file->path);
            if (file->type == AssetType::Template) complete &= findNames(*asset, dependencies);
        }
        // Templates often name assets of their own bundle, which is no dependency.
        dependencies.erase(name);
        packed.dependencies.assign(dependencies.begin(), dependencies.end());
        if (same) {
            packed.hash = last->hash;
            packed.size = last->size;
        } else {
            write(packed, writer.finish());
        }
        // An empty stamp never equals a computed one, so the next run tries this bundle again and
        // repeats its faults even if no file has changed.
        if (!complete) packed.stamp.clear();
        m_state.bundles.push_back(std::move(packed));
    }

    // A template needs the bundles of all assets that its values name.
    bool findNames(const Asset& layout, std::set<std::string>& bundles) {
        std::string why;
        const auto tree = fromJson<JsonValue>(layout.bytes, Keys::Exact, &why);
        if (tree)
            findNames(*tree, bundles);
        else
            fault(layout.file + ": " + why);
        return tree.has_value();
    }
    // Matches each text value by its last part, without case: "Button/Ok" and "OK" both find the
    // asset "ok". A caption that happens to equal an asset's name counts as well; the keys of
    // members do not.
    void findNames(const JsonValue& value, std::set<std::string>& bundles) const {
        if (value.isText()) {
            const auto owner = m_owners.find(lowerCase(lastPart(value.toText())));
            if (owner != m_owners.end()) bundles.insert(owner->second);
        }
        for (const JsonValue& item : value.items()) findNames(item, bundles);
        for (const JsonValue::Member& member : value.members()) findNames(member.value, bundles);
    }

    // Fills in hash and size even when nothing is written, because the index and manifest are made
    // from them. A bundle whose bytes came out as last time is left untouched on disk and does not
    // count as written.
    void write(PackedBundle& packed, const std::string& bytes) {
        packed.hash = contentHash(bytes);
        packed.size = int64_t(bytes.size());
        const PackedBundle* last = former(packed.name);
        if (last && last->hash == packed.hash && isThere(*last)) return;
        std::string why;
        if (!writeFile(place(packed.name), bytes, &why)) return fault(why);
        ++m_result.written;
    }

    void writeText(const std::string& bundle, std::string_view name, std::string text) {
        Asset asset;
        asset.name = name;
        asset.bytes = std::move(text);
        BundleWriter writer;
        writer.add(asset, asset.name);
        // Has no stamp, as it is made anew in each run; the hash from the last run still spares
        // writing the same bytes again.
        PackedBundle packed{bundle};
        write(packed, writer.finish());
        m_state.bundles.push_back(std::move(packed));
    }

    // Each step sees only the records made before it. The index lists the content bundles without
    // itself; the manifest also lists the index bundle, but cannot contain its own hash. The state
    // comes last and records both.
    void writeIndexAndManifest() {
        std::vector<IndexBundle> index;
        for (const PackedBundle& packed : m_state.bundles) {
            IndexBundle& added =
                index.emplace_back(IndexBundle{packed.name, variantOf(packed.name), {}, std::to_string(packed.size)});
            for (const ContentFile* file : m_bundles[packed.name])
                added.assets.push_back({packed.name, std::string(file->name()), file->path});
        }
        m_result.bundles = int(index.size());
        writeText(std::string(indexBundle), indexAsset, toJson(index));

        Manifest manifest;
        for (const PackedBundle& packed : m_state.bundles)
            manifest.bundles.push_back({packed.name, variantOf(packed.name), packed.hash, packed.dependencies});
        writeText(fs::path(m_to).filename().string(), Manifest::assetName, toJson(manifest));

        std::string why;
        if (!writeFile(place(stateFile), toJson(m_state), &why)) fault(why);
    }

    // Deletes only what the last run recorded and this one no longer makes. Other files in the
    // folder stay, and without a former state nothing is removed.
    void removeOthers() const {
        for (const PackedBundle& last : m_former.bundles) {
            std::error_code error;
            if (std::ranges::find(m_state.bundles, last.name, &PackedBundle::name) == m_state.bundles.end())
                fs::remove(place(last.name), error);
        }
    }

    std::string m_from, m_to;
    std::vector<ContentFile> m_content;
    std::vector<BundleRule> m_rules;
    std::map<std::string, Files> m_bundles;
    std::unordered_map<std::string, std::string> m_owners;  // asset -> its bundle
    PackState m_former, m_state;
    PackResult m_result;
};

}  // namespace

// The slash is cut because `filename` gives an empty name for a path that ends in one.
PackResult packContent(const std::string& from, const std::string& to) {
    // "out/Android/" and "out/Android" are one folder; its name is the manifest's.
    return Packer(from, to.ends_with('/') ? to.substr(0, to.size() - 1) : to).run();
}

}  // namespace engine
