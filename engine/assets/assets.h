#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/asset.h"

namespace engine {

class Bundle;

// The packaged resources of a folder, and the loads that answer on a later frame.
//
// `art/Button/Ok.png` is the texture "Button/Ok": the top folder only sorts the files. Paths ignore case, and a path
// that is not there is found by its last part, as in bundles. `Ok.sprites.json` beside a picture lists its sprites.
class Assets {
public:
    explicit Assets(std::string folder = "data");
    ~Assets();
    Assets(const Assets&) = delete;
    Assets& operator=(const Assets&) = delete;

    const std::string& folder() const;

    // None when there is no such file; one that cannot be read is logged.
    AssetPtr load(std::string_view path, AssetType type);

    // Read in the background. `answer` is called once, by a later `step`, in the order of the requests.
    AssetRequest loadLater(std::string_view path, AssetType type, AssetAnswer answer = {});
    AssetRequest loadLater(std::shared_ptr<Bundle> bundle, std::string_view name, AssetAnswer answer = {});

    // None when it cannot be opened, which is logged.
    std::shared_ptr<Bundle> openBundle(const std::string& file);

    // Hands over what has been loaded. Called once a frame; costs nothing when nothing is under way.
    void step();
    // Whether a load may take several frames rather than hold one up: for a window. Otherwise each answer comes on
    // the next frame, so that runs without a window repeat exactly.
    void setPatient(bool patient);

    // Forgets what nobody holds any more, in open bundles too.
    void releaseUnused();

private:
    class Folder;
    class Loader;

    std::unique_ptr<Folder> m_folder;
    std::unique_ptr<Loader> m_loader;
    std::vector<std::weak_ptr<Bundle>> m_bundles;
    Assets* m_former;
};

// Those in use: the newest alive.
Assets& assets();

}  // namespace engine
