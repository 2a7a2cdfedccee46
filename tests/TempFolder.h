#pragma once
#include <filesystem>

#include "engine/base/Ptr.h"

class Bundle;
class BundleWriter;

/// A new folder, which goes with all that lies in it.
class TempFolder {
public:
    TempFolder();
    ~TempFolder();
    TempFolder(const TempFolder&) = delete;
    TempFolder& operator=(const TempFolder&) = delete;

    std::filesystem::path operator/(const std::string& file) const { return path + "/" + file; }

    const std::string path;
};

/// Packs it, and opens what comes of it.
Ptr<Bundle> OpenAsFile(const BundleWriter& writer);
