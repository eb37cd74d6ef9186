#pragma once

#include <atomic>
#include <deque>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/assets/asset.h"
#include "engine/assets/asset_slot.h"

namespace engine {

// Many assets in one file: a mark, an index as JSON text, then the contents, compressed where that pays.
class Bundle {
public:
    struct Entry {
        std::string name;
        std::string path;  // the asset's path among the packaged resources
        AssetType type = AssetType::Text;
        int64_t offset = 0;  // from the end of the index
        int64_t stored = 0;  // bytes in the file
        int64_t size = 0;    // bytes once unpacked; differs from `stored` for compressed contents
        std::vector<SheetSprite> sprites;
        FIELDS(Entry, void, name, path, type, offset, stored, size, sprites)
    };

    // None when the file is missing, damaged or no bundle; `why` then names the file, the place and the reason.
    static std::shared_ptr<Bundle> open(const std::string& file, std::string* why = nullptr);
    ~Bundle();
    Bundle(const Bundle&) = delete;
    Bundle& operator=(const Bundle&) = delete;

    const std::string& file() const { return m_file; }
    const std::vector<Entry>& entries() const { return m_entries; }

    // By name alone, whatever the type, without regard to case. None when the bundle lacks it or is closed; `why` is
    // set only when the contents could not be read. May be called from any thread.
    AssetPtr load(std::string_view name, std::string* why = nullptr);

    // Gives nothing more afterwards. Assets taken from it live on with whoever holds them, or are emptied.
    enum class Objects { Keep, Destroy };
    void close(Objects objects = Objects::Keep);
    bool isOpen() const { return m_open; }

    // Forgets what nobody else holds; a later load reads it again.
    void releaseUnused();

private:
    explicit Bundle(std::string file) : m_file(std::move(file)) {}
    std::string readIndex();
    std::string readContents(const Entry& entry, std::string& bytes) const;

    std::string m_file;
    int m_handle = -1;
    int64_t m_contents = 0;  // where they begin
    std::vector<Entry> m_entries;
    std::unordered_map<std::string, size_t> m_byName;
    std::deque<AssetSlot> m_slots;
    std::atomic<bool> m_open = true;
};

// Collects assets and writes them as a bundle. The same assets in the same order give the same bytes.
class BundleWriter {
public:
    void add(const Asset& asset, std::string path);
    std::string finish() const;

private:
    std::vector<Bundle::Entry> m_entries;
    std::string m_contents;
};

}  // namespace engine
