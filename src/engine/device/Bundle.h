#pragma once
#include <cstddef>
#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Ptr.h"

/// What an entry of a bundle holds.
enum class BundleKind : std::uint32_t {
    TEXT = 1,   // UTF-8
    XML,        // a scene, a template or a part of the kit
    TABLE,      // a zlib stream of JSON
    PICTURE,    // pixels ready for upload: `ReadPicture`
    CATALOGUE,  // where the sprites of this bundle lie: `ReadCatalogue`
    FIGURES,    // clips of frames with named events: `ReadFigures`
    SOUND,      // an Ogg or WAV file as it is
    SOUNDS,     // volume and category of each sound: `ReadSounds`
};

/// One file of named content, as the packer writes it (`BundleWriter`) and the patcher downloads it.
/// Everything is read in place from the mapped file, so opening one costs next to nothing.
class Bundle : public Counted {
public:
    struct Entry {
        std::string_view name;  // as its source writes it
        BundleKind kind;
        std::span<const std::byte> data;
    };

    /// Empty, with one line in the log, when the file is damaged, cut short or no bundle. With
    /// `expectedCrc` the whole file is read once and compared; do that after a download, not at each start.
    static Ptr<Bundle> Open(const std::string& path, std::optional<std::uint32_t> expectedCrc = {});
    ~Bundle() override;

    /// None when the bundle has no such entry. Upper and lower case are the same.
    const Entry* Find(std::string_view name) const;

    /// The entry's bytes, valid as long as the bundle; no bytes when there is no such entry.
    std::span<const std::byte> Read(std::string_view name) const;
    std::string_view ReadText(std::string_view name) const;

    /// Reads a part of what `Read` answers from the file anew, for pictures: their bytes are needed once in a
    /// long while, and mapping and unmapping them holds up every thread. The last copy is kept, for they are
    /// often asked for twice in a row. Main thread only.
    std::shared_ptr<const std::uint8_t> Copy(std::span<const std::byte> part) const;

    const std::vector<Entry>& Entries() const { return m_entries; }  // by name, case ignored
    const std::string& Path() const { return m_path; }

private:
    const char* Map();  // these two say what is wrong, or nothing
    const char* Index();

    std::string m_path;
    int m_handle = -1;
    std::span<const std::byte> m_file;
    std::vector<Entry> m_entries;
};
