/*
 * Builds the phone's parts from one profile and keeps the living devices in a chain, newest first,
 * whose head is the one in use. Each step moves the clock, then the web, and then runs the answers
 * waiting in m_later, which the activity and the services share.
 */
#include "engine/device/device.h"

#include <stdexcept>

#include "engine/objects/world.h"

namespace engine {
namespace {

Device* s_device = nullptr;

std::filesystem::path storeFile(const DeviceProfile& profile, const char* name) {
    if (profile.dataFolder.empty()) return {};
    return std::filesystem::path(profile.dataFolder) / "settings" / name;
}

}  // namespace

Device& device() {
    if (!s_device) throw std::logic_error("no device is in use");
    return *s_device;
}

// Members are built in the order of their declaration: m_storeBooks reads `given` before it is
// moved into `profile`, and the parts after that read `profile`.
Device::Device(DeviceProfile given)
    : m_former(std::exchange(s_device, this)),
      m_storeBooks(storeFile(given, "purchases.jsonl"), Settings::Disk::AtOnce),
      profile(std::move(given)),
      identity(identityIn(profile.dataFolder)),
      clock(profile.timeZone),
      settings(storeFile(profile, "settings.jsonl")),
      credentials(storeFile(profile, "credentials.jsonl"), Settings::Disk::AtOnce),
      web(profile),
      activity(m_later),
      services(profile.services, m_later, clock, m_storeBooks) {}

Device::~Device() {
    // Walks the links rather than the devices, so the head and a device further down are taken out
    // alike, and devices may end in any order.
    Device** link = &s_device;
    while (*link != this) link = &(*link)->m_former;
    *link = m_former;
}

void Device::step(float seconds) {
    clock.step(seconds);
    web.step();
    m_later.run();
}

bool Device::hasPermission(std::string_view name) const { return std::ranges::count(profile.permissions, name) > 0; }

void Device::requestPermission(std::string name) {
    if (hasPermission(name)) return;
    world().setFocus(false);
    m_later.add([this, name = std::move(name)] {
        if (std::ranges::count(profile.refusedPermissions, name) == 0) profile.permissions.push_back(name);
        // The focus comes back after a refusal too.
        world().setFocus(true);
    });
}

}  // namespace engine
