/*
 * Finds content by path or by bare name and reads it at once or later, on a second thread or
 * within step. Both ways go through the slot of the file, so they share one copy. Answers to
 * loadLater are given only in step, in the order of the requests. Assets objects are chained
 * through m_former, and assets() gives the newest that still lives.
 */
#include "engine/assets/assets.h"

#include <malloc.h>

#include <atomic>
#include <deque>
#include <unordered_map>

#include "engine/assets/asset_slot.h"
#include "engine/assets/bundle.h"
#include "engine/assets/content.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/base/worker.h"
#include "engine/objects/guard.h"

namespace engine {

// The files of the content folder, listed at the first look-up.
class Assets::Folder {
public:
    explicit Folder(std::string folder) : name(std::move(folder)) {}

    const std::string name;

    struct File {
        ContentFile content;
        AssetSlot slot;

        // Sets why only if this call does the reading. A read that gave nothing leaves the slot
        // empty, so the next call tries again.
        AssetPtr read(std::string* why) {
            return slot.get([&] { return readContent(content, why); });
        }
    };

    // Files stay where they are, so that they can be read from another thread.
    File* find(std::string_view path, AssetType type) {
        // The listing has no lock: only the found File goes to the reading thread, not the search.
        if (!m_listed) list();
        const auto exact = m_byPath.find(key(path, type));
        if (exact != m_byPath.end()) return exact->second;
        // A path that fits no file is tried by its last part, so "old/coin" still finds "ui/coin".
        const auto named = m_byName.find(key(lastPart(path), type));
        return named == m_byName.end() ? nullptr : named->second;
    }

    void releaseUnused() {
        for (File& file : m_files) file.slot.releaseUnused();
    }

private:
    static std::string key(std::string_view path, AssetType type) {
        // The type is part of the key, so a texture and a sound may share a name; upper and lower
        // case do not differ.
        return lowerCase(path) + char('0' + static_cast<int>(type));
    }

    void list() {
        m_listed = true;
        for (ContentFile& content : listContent(name)) {
            File& file = m_files.emplace_back();
            file.content = std::move(content);
            // emplace keeps the first entry: of two files with the same name in different folders,
            // the bare name finds the one listed first, and the other needs its path.
            m_byPath.emplace(key(file.content.path, file.content.type), &file);
            m_byName.emplace(key(file.content.name(), file.content.type), &file);
        }
    }

    bool m_listed = false;
    std::deque<File> m_files;
    std::unordered_map<std::string, File*> m_byPath, m_byName;
};

// One thread reads in the order of the requests; the answers are given by `step`. One that is not patient would only
// wait for that thread, and reads by itself.
class Assets::Loader {
public:
    using Read = std::function<AssetPtr(std::string& why)>;

    AssetRequest add(Read read, AssetAnswer answer) {
        const auto reading = std::make_shared<Reading>();
        reading->read = std::move(read);
        const auto load = std::make_shared<AssetLoad>();
        m_waiting.push_back({reading, load, std::move(answer), patient});
        // An impatient request is not read here either but in step, so an answer never comes
        // before add has returned.
        if (patient) m_worker.add([reading] { reading->carryOut(); });
        return load;
    }

    // The number is taken beforehand, and the queue tested again, since an answer may add requests
    // or call step itself.
    void step() {
        // What the answers ask for waits for the next frame.
        for (size_t left = m_waiting.size(); left > 0 && !m_waiting.empty(); --left) {
            Reading& reading = *m_waiting.front().reading;
            if (!m_waiting.front().isInBackground) reading.carryOut();
            // Stops at the first that is not ready, even if later ones are, which keeps the order.
            if (patient && !reading.ready) return;
            // Reached unready only when patience was switched off after the request; the main
            // thread then blocks until the read is done.
            reading.ready.wait(false);
            // Taken out of the queue before the answer runs, as that may change the queue. It also
            // keeps the Reading alive.
            const Waiting waiting = std::move(m_waiting.front());
            m_waiting.pop_front();
            // Lets go here of what the reader captured, such as a bundle, and not later on the
            // reading thread.
            reading.read = {};
            if (!reading.why.empty()) logError(reading.why);
            waiting.load->asset = std::move(reading.found);
            // Set before the answer, which may look at its own request.
            waiting.load->done = true;
            if (waiting.answer) guarded(nullptr, [&] { waiting.answer(waiting.load->asset); });
        }
    }

    bool patient = false;

private:
    // The reading thread's share; it may hold it a moment longer than the main thread.
    struct Reading {
        Read read;
        AssetPtr found;
        std::string why;
        std::atomic<bool> ready = false;

        void carryOut() {
            try {
                found = read(why);
            } catch (const std::exception& fault) {
                why = std::string("an asset could not be loaded: ") + fault.what();
            }
            // Comes last and also after an exception: step touches found and why only once this is
            // set, and would wait forever without it.
            ready = true;
            ready.notify_one();
        }
    };
    struct Waiting {
        std::shared_ptr<Reading> reading;
        std::shared_ptr<AssetLoad> load;
        AssetAnswer answer;
        bool isInBackground;
    };

    std::deque<Waiting> m_waiting;
    Worker m_worker;
};

namespace {
Assets* s_assets = nullptr;
}

Assets& assets() {
    if (!s_assets) throw std::logic_error("there are no assets");
    return *s_assets;
}

Assets::Assets(std::string folder)
    : m_folder(std::make_unique<Folder>(std::move(folder))),
      m_loader(std::make_unique<Loader>()),
      m_former(std::exchange(s_assets, this)) {}

Assets::~Assets() {
    // Walks from the newest to the link that points here and closes the gap, so they may end in
    // any order. If the middle of three goes, the newest points to the oldest.
    Assets** link = &s_assets;
    while (*link != this) link = &(*link)->m_former;
    *link = m_former;
}

const std::string& Assets::folder() const { return m_folder->name; }

AssetPtr Assets::load(std::string_view path, AssetType type) {
    Folder::File* file = m_folder->find(path, type);
    // A missing file gives null without a message; only a read that fails is logged.
    if (!file) return nullptr;
    std::string why;
    AssetPtr asset = file->read(&why);
    if (!why.empty()) logError(why);
    return asset;
}

AssetRequest Assets::loadLater(std::string_view path, AssetType type, AssetAnswer answer) {
    Folder::File* file = m_folder->find(path, type);
    // An unknown file is queued all the same and answered with none in its turn.
    return m_loader->add([file](std::string& why) { return file ? file->read(&why) : nullptr; }, std::move(answer));
}

AssetRequest Assets::loadLater(std::shared_ptr<Bundle> bundle, std::string_view name, AssetAnswer answer) {
    return m_loader->add(
        [bundle, name = std::string(name)](std::string& why) { return bundle ? bundle->load(name, &why) : nullptr; },
        std::move(answer));
}

std::shared_ptr<Bundle> Assets::openBundle(const std::string& file) {
    std::string why;
    const std::shared_ptr<Bundle> bundle = Bundle::open(file, &why);
    if (!bundle) logError(why);
    // Bundles are known only weakly, so this list keeps none open; dead entries are swept out at
    // each opening.
    std::erase_if(m_bundles, [](const auto& known) { return known.expired(); });
    if (bundle) m_bundles.push_back(bundle);
    return bundle;
}

void Assets::step() { m_loader->step(); }

// After switching it off, the next step finishes all that was waiting.
void Assets::setPatient(bool patient) { m_loader->patient = patient; }

void Assets::releaseUnused() {
    m_folder->releaseUnused();
    for (const auto& known : m_bundles)
        if (const auto bundle = known.lock()) bundle->releaseUnused();
    // What was freed would otherwise stay with the program. The next scene wants a little of it back at once.
    constexpr size_t mostIdle = 32 << 20;
    // fordblks counts free bytes that malloc still holds: 40 MiB idle are given back to the
    // system, 20 MiB stay.
    if (mallinfo2().fordblks > mostIdle) malloc_trim(0);
}

}  // namespace engine
