/*
 * Makes a uniquely named folder that is deleted with its owner, and uses one to pass a packed
 * bundle through a real file.
 */
#include "tests/TempFolder.h"

#include <stdlib.h>
#include <unistd.h>

#include <fstream>

#include "engine/device/BundleWriter.h"

static std::string MakeFolder() {
    std::string name = std::filesystem::temp_directory_path() / "tarrowind-XXXXXX";
    // mkdtemp writes the chosen letters over the X's, so name then holds the real path.
    if (!mkdtemp(name.data())) throw std::system_error(errno, std::generic_category(), name);
    return name;
}

TempFolder::TempFolder() : path(MakeFolder()) {}

TempFolder::~TempFolder() {
    // A client's shaders may still be written there, after its end.
    std::error_code error;
    // Tries up to 100 times, 50 ms apart.
    for (int i = 0; i < 100 && (std::filesystem::remove_all(path, error), error); ++i) usleep(50'000);
}

Ptr<Bundle> OpenAsFile(const BundleWriter& writer) {
    TempFolder folder;
    auto bytes = writer.Bytes();
    std::ofstream(folder / "bundle", std::ios::binary)
        .write(reinterpret_cast<const char*>(bytes.data()), static_cast<std::streamsize>(bytes.size()));
    return Bundle::Open(folder / "bundle");
}
