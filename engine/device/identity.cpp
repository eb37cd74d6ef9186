/*
 * Reads the device's id and key from its store, and draws both anew when either is empty.
 */
#include "engine/device/identity.h"

#include "engine/base/encoding.h"
#include "engine/base/random.h"
#include "engine/device/settings.h"

namespace engine {

DeviceIdentity identityIn(const std::string& dataFolder) {
    Settings kept(dataFolder.empty() ? "" : dataFolder + "/identity.jsonl", Settings::Disk::AtOnce);
    if (kept.getText("id").empty() || kept.getText("key").empty()) {
        // In Base64, 12 bytes make 16 characters and 24 make 32, without padding.
        kept.setText("id", toBase64(secretBytes(12)));
        kept.setText("key", toBase64(secretBytes(24)));
    }
    return {kept.getText("id"), kept.getText("key")};
}

}  // namespace engine
