#pragma once

#include <filesystem>
#include <map>

#include "engine/base/fields.h"

namespace engine {

// Small values that outlive the program, under text keys. A value is in the file when the call that sets it returns.
// File and folder can be read by their user alone, so that credentials are kept in a store like any other.
class Settings {
public:
    // When values reach the disk itself, which takes longer than a frame: within seconds, or before the call returns,
    // for what even a power cut may not lose.
    enum class Disk { Soon, AtOnce };

    // Without a file the values live as long as the store. A broken file is reported and kept aside; what can still be
    // read of it stays in use.
    explicit Settings(std::filesystem::path file, Disk disk = Disk::Soon);
    ~Settings();
    Settings(const Settings&) = delete;
    Settings& operator=(const Settings&) = delete;

    bool has(std::string_view key) const;
    // The fallback stands for an absent key and for a value of another kind.
    int getInt(std::string_view key, int fallback = 0) const;
    float getFloat(std::string_view key, float fallback = 0) const;
    std::string getText(std::string_view key, std::string_view fallback = {}) const;

    void setInt(std::string_view key, int value);
    void setFloat(std::string_view key, float value);
    void setText(std::string_view key, std::string_view value);
    void remove(std::string_view key);
    void removeAll();

private:
    enum Kind { Removed, Int, Float, Text };
    struct Value {
        std::string key;
        int kind = Removed;
        int number = 0;
        float real = 0;
        std::string text;
        friend bool operator==(const Value&, const Value&) = default;
        FIELDS(Value, void, key, kind, number, real, text)
    };

    const Value* find(std::string_view key, Kind kind) const;
    void set(Value value);
    bool load();
    void write(const Value& change);
    void writeAll();

    std::filesystem::path m_file;
    Disk m_disk;
    std::map<std::string, Value, std::less<>> m_values;
    int m_descriptor = -1;
    size_t m_lines = 0;  // in the file, outdated ones included
};

}  // namespace engine
