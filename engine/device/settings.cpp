#include "engine/device/settings.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <fstream>

#include "engine/base/json.h"
#include "engine/base/log.h"

namespace engine {

namespace fs = std::filesystem;

// The file lists changes, one a line: setting a value costs one short write, and the last line for a key holds.

Settings::Settings(fs::path file, Disk disk) : m_file(std::move(file)), m_disk(disk) {
    if (m_file.empty()) return;
    std::error_code problem;
    fs::create_directories(m_file.parent_path(), problem);
    fs::permissions(m_file.parent_path(), fs::perms::owner_all, problem);
    if (!load()) return;
    m_descriptor = open(m_file.c_str(), O_WRONLY | O_CREAT | O_APPEND | O_CLOEXEC, 0600);
    fchmod(m_descriptor, 0600);
}

Settings::~Settings() { close(m_descriptor); }

bool Settings::has(std::string_view key) const { return m_values.contains(key); }

const Settings::Value* Settings::find(std::string_view key, Kind kind) const {
    const auto found = m_values.find(key);
    return found != m_values.end() && found->second.kind == kind ? &found->second : nullptr;
}

int Settings::getInt(std::string_view key, int fallback) const {
    const Value* value = find(key, Int);
    return value ? value->number : fallback;
}

float Settings::getFloat(std::string_view key, float fallback) const {
    const Value* value = find(key, Float);
    return value ? value->real : fallback;
}

std::string Settings::getText(std::string_view key, std::string_view fallback) const {
    const Value* value = find(key, Text);
    return value ? value->text : std::string(fallback);
}

void Settings::setInt(std::string_view key, int value) { set({.key = std::string(key), .kind = Int, .number = value}); }
void Settings::setFloat(std::string_view key, float value) {
    set({.key = std::string(key), .kind = Float, .real = value});
}
void Settings::setText(std::string_view key, std::string_view value) {
    set({.key = std::string(key), .kind = Text, .text = std::string(value)});
}

void Settings::set(Value value) {
    Value& held = m_values[value.key];
    if (held == value) return;
    held = std::move(value);
    write(held);
}

void Settings::remove(std::string_view key) {
    const auto found = m_values.find(key);
    if (found == m_values.end()) return;
    m_values.erase(found);
    write({.key = std::string(key)});
}

void Settings::removeAll() {
    m_values.clear();
    writeAll();
}

// False when nothing may be added to the file, whose last line may be cut off: it is written anew.
bool Settings::load() {
    if (!fs::exists(m_file)) return true;
    std::ifstream in(m_file, std::ios::binary);
    bool broken = !in;
    for (std::string line; std::getline(in, line); ++m_lines) {
        auto value = fromJson<Value>(line);
        // The line break is written last: a line without it was cut off.
        if (!value || in.eof())
            broken = true;
        else if (value->kind == Removed)
            m_values.erase(value->key);
        else
            m_values[value->key] = std::move(*value);
    }
    if (!broken && !in.bad()) return true;
    // Its own name stays with the file until the new one takes it, which a full disk may prevent.
    const fs::path aside = m_file.string() + ".broken";
    std::error_code problem;
    fs::remove(aside, problem);
    fs::create_hard_link(m_file, aside, problem);
    if (problem) fs::copy_file(m_file, aside, problem);  // a second name is not possible everywhere
    logError(m_file.string() + " is damaged; it is kept as " + aside.string() + ", and " +
             std::to_string(m_values.size()) + " values of it stay in use");
    writeAll();
    return false;
}

void Settings::write(const Value& change) {
    if (m_file.empty()) return;
    const std::string line = toJson(change) + '\n';
    const bool crowded = ++m_lines > 2 * m_values.size() + 1000;
    if (crowded || ::write(m_descriptor, line.data(), line.size()) != ssize_t(line.size())) return writeAll();
    if (m_disk == Disk::AtOnce) fdatasync(m_descriptor);
}

// A new file takes the old one's place only when it is whole and on the disk.
void Settings::writeAll() {
    if (m_file.empty()) return;
    std::string lines;
    for (const auto& [key, value] : m_values) lines += toJson(value) + '\n';
    const std::string fresh = m_file.string() + ".new";
    close(m_descriptor);
    m_descriptor = open(fresh.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_APPEND | O_CLOEXEC, 0600);
    m_lines = m_values.size();
    if (::write(m_descriptor, lines.data(), lines.size()) == ssize_t(lines.size()) && fdatasync(m_descriptor) == 0 &&
        std::rename(fresh.c_str(), m_file.c_str()) == 0)
        return;
    close(std::exchange(m_descriptor, -1));  // the next change tries again
    logOnce(LogLevel::Error, "cannot write " + m_file.string() + "; new values last until the program ends");
}

}  // namespace engine
