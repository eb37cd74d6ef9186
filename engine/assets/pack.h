#pragma once

#include <string>
#include <vector>

namespace engine {

struct PackResult {
    int bundles = 0;
    int written = 0;                  // those whose contents changed
    std::vector<std::string> faults;  // file, place and reason; what they name is left out
};

// Packs the content folder `from` into bundles in the folder `to`, with the index "ABData" in the bundle "abdata" and
// the manifest in a bundle that bears the folder's name. What has not changed since the last time is not read again.
//
// A file's folder names its bundle: `art/Common/Ui/Ok.png` goes into "common_ui". `bundles.json` beside the areas gives
// other names to folders and all that lies below them. A name's ending behind "." is the variant. Files beside the
// areas are not packed: the game needs them before there is any bundle.
PackResult packContent(const std::string& from, const std::string& to);

}  // namespace engine
