/*
 * Holds both sides of the one-file bundle format. A file is a 16-byte head (the mark, then the
 * index length), the JSON index, and the contents one after another. Opening reads and checks only
 * the head and index. The handle then stays open, and each asset's bytes are fetched by position
 * when a load needs them, through a slot that sits at the same number as its entry. The writer
 * appends contents while it gathers entries, and joins the three parts at the end.
 */
#include "engine/assets/bundle.h"

// Tables and layouts shrink to a tenth, which is what players download and keep; the pictures' library needs it anyway.
#include <zlib.h>

#include <fcntl.h>
#include <unistd.h>

#include <cerrno>
#include <cstring>

#include "engine/assets/content.h"
#include "engine/base/json.h"
#include "engine/base/text.h"

namespace engine {

namespace {

// The file begins with the mark and the length of the index, low byte first.
constexpr std::string_view mark = "BUNDLE1\n";
constexpr int64_t headSize = 16;
// No stream unpacks to more than this many times its size.
constexpr int64_t mostUnpacked = 1040;

struct Index {
    int64_t contents = 0;  // bytes behind the index
    std::vector<Bundle::Entry> assets;
    FIELDS(Index, void, contents, assets)
};

// `pread` takes the place as an argument and leaves the handle's own position alone, so loads on
// several threads can share one handle. A short read goes on where it stopped; the end of the file
// counts as failure.
bool readAt(int handle, int64_t place, char* bytes, size_t count) {
    while (count > 0) {
        const ssize_t got = pread(handle, bytes, count, place);
        if (got < 0 && errno == EINTR) continue;
        if (got <= 0) return false;
        bytes += got;
        place += got;
        count -= got;
    }
    return true;
}

// Compares by subtraction so that huge numbers in an index cannot overflow a sum: with 100 bytes
// of contents, offset 90 and stored 20 fail because 20 > 100 - 90. The ratio limits what
// `readContents` will allocate: 10 stored bytes may claim up to 11439 unpacked, since 11439 / 1040
// is 10.
bool fits(const Bundle::Entry& entry, int64_t contents) {
    if (entry.offset < 0 || entry.stored < 0 || entry.offset > contents || entry.stored > contents - entry.offset)
        return false;
    return entry.size == entry.stored || (entry.size > entry.stored && entry.size / mostUnpacked <= entry.stored);
}

}  // namespace

std::shared_ptr<Bundle> Bundle::open(const std::string& file, std::string* why) {
    // The constructor is private, so `make_shared` cannot be used. When the index turns out
    // faulty, dropping this pointer runs the destructor, which closes the handle.
    std::shared_ptr<Bundle> bundle(new Bundle(file));
    const std::string fault = bundle->readIndex();
    if (fault.empty()) return bundle;
    if (why) *why = file + ": " + fault;
    return nullptr;
}

Bundle::~Bundle() {
    if (m_handle >= 0) ::close(m_handle);
}

std::string Bundle::readIndex() {
    m_handle = ::open(m_file.c_str(), O_RDONLY | O_CLOEXEC);
    if (m_handle < 0) return std::strerror(errno);
    const int64_t fileSize = lseek(m_handle, 0, SEEK_END);
    char head[headSize];
    if (fileSize < headSize || !readAt(m_handle, 0, head, headSize) || !std::string_view(head, 8).starts_with(mark))
        return "is not a bundle";

    uint64_t indexSize = 0;
    // Low byte first: 0x10, 0x01 and six zeros give 0x0110, 272. Without the cast to unsigned
    // char, bytes above 127 could be widened as negative numbers and set all the higher bits.
    for (int i = 0; i < 8; ++i) indexSize |= uint64_t(static_cast<unsigned char>(head[8 + i])) << (8 * i);
    // Checked before the text is allocated, so a damaged length cannot ask for more memory than
    // the file has bytes.
    if (indexSize > uint64_t(fileSize - headSize))
        return "header: the index has " + std::to_string(indexSize) + " bytes, more than the file";
    std::string text(indexSize, '\0');
    if (!readAt(m_handle, headSize, text.data(), text.size())) return "index: cannot be read";
    std::string reason;
    auto index = fromJson<Index>(text, Keys::Exact, &reason);
    if (!index) return "index: " + reason;

    m_contents = headSize + int64_t(indexSize);
    // The index states how long the contents are, so a file that was cut short is noticed at
    // opening and not at some later load.
    if (index->contents != fileSize - m_contents)
        return "contents: " + std::to_string(fileSize - m_contents) + " bytes instead of " +
               std::to_string(index->contents);
    for (const Entry& entry : index->assets)
        if (!fits(entry, index->contents)) return "index: \"" + entry.name + "\" lies outside the contents";

    m_entries = std::move(index->assets);
    for (size_t i = 0; i < m_entries.size(); ++i) {
        // Of two names that differ only in case, the first keeps its place in the map, as
        // `emplace` does not overwrite. A slot is still added for each entry, which keeps both
        // lists in step.
        m_byName.emplace(lowerCase(m_entries[i].name), i);
        m_slots.emplace_back();
    }
    return "";
}

std::string Bundle::readContents(const Entry& entry, std::string& bytes) const {
    std::string stored(entry.stored, '\0');
    if (!readAt(m_handle, m_contents + entry.offset, stored.data(), stored.size())) return "cannot be read";
    // Equal sizes are the only sign of uncompressed contents; there is no flag.
    if (entry.size == entry.stored) {
        bytes = std::move(stored);
        return "";
    }
    bytes.resize(entry.size);
    uLongf size = bytes.size();
    const int result = uncompress(reinterpret_cast<Bytef*>(bytes.data()), &size,
                                  reinterpret_cast<const Bytef*>(stored.data()), stored.size());
    // `uncompress` sets `size` to what it really produced, so a stream that ends short of the size
    // in the index is refused too.
    return result == Z_OK && size == bytes.size() ? "" : "is damaged";
}

AssetPtr Bundle::load(std::string_view name, std::string* why) {
    const auto found = m_byName.find(lowerCase(name));
    if (found == m_byName.end() || !m_open) return nullptr;
    const Entry& entry = m_entries[found->second];
    return m_slots[found->second].get([&]() -> std::shared_ptr<Asset> {
        auto asset = std::make_shared<Asset>();
        if (const std::string fault = readContents(entry, asset->bytes); !fault.empty()) {
            if (why) *why = m_file + ": \"" + entry.name + "\" " + fault;
            return nullptr;
        }
        asset->name = entry.name;
        asset->file = m_file;
        asset->type = entry.type;
        asset->sprites = entry.sprites;
        return asset;
    });
}

// Clears the flag first, so that loads starting afterwards turn back before they reach a slot. The
// file handle stays open until the destructor.
void Bundle::close(Objects objects) {
    m_open = false;
    for (AssetSlot& slot : m_slots)
        if (const auto asset = slot.take(); asset && objects == Objects::Destroy) asset->clear();
}

void Bundle::releaseUnused() {
    for (AssetSlot& slot : m_slots) slot.releaseUnused();
}

// Compressed bytes are kept only below nine tenths of the original. The division comes first: 1000
// bytes must shrink below 900, and fewer than 10 bytes are always stored plain. Compressed
// contents are thus shorter than the original, which `readContents` relies on to tell them apart.
void BundleWriter::add(const Asset& asset, std::string path) {
    std::string packed(compressBound(asset.bytes.size()), '\0');
    uLongf size = packed.size();
    const bool pays =
        compress2(reinterpret_cast<Bytef*>(packed.data()), &size, reinterpret_cast<const Bytef*>(asset.bytes.data()),
                  asset.bytes.size(), Z_BEST_SPEED) == Z_OK &&
        size < asset.bytes.size() / 10 * 9;
    const std::string_view stored = pays ? std::string_view(packed).substr(0, size) : asset.bytes;
    // The offset is the length of the contents so far, so the entry has to be made before the
    // bytes are appended.
    m_entries.push_back({asset.name, std::move(path), asset.type, int64_t(m_contents.size()), int64_t(stored.size()),
                         int64_t(asset.bytes.size()), asset.sprites});
    m_contents += stored;
}

std::string BundleWriter::finish() const {
    const std::string index = toJson(Index{int64_t(m_contents.size()), m_entries});
    std::string file(mark);
    for (int i = 0; i < 8; ++i) file += char(index.size() >> (8 * i));
    return file + index + m_contents;
}

}  // namespace engine
