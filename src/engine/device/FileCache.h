#pragma once
#include <optional>
#include <string>
#include <string_view>

/// Files that were fetched once and are kept on the device, each under a key such as its address. What is
/// damaged counts as missing.
class FileCache {
public:
    explicit FileCache(std::string folder) : m_folder(std::move(folder)) {}

    std::optional<std::string> Read(std::string_view key) const;
    /// In place of older bytes of this key. False, with a line in the log, when they could not be written.
    bool Write(std::string_view key, std::string_view bytes);
    void Clear();

private:
    std::string PathOf(std::string_view key) const;

    std::string m_folder;
};
