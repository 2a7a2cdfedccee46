#pragma once
#include <string>
#include <vector>

#include "content/pack/Faults.h"
#include "engine/device/BundleWriter.h"

/// The packer has a namespace of its own: its tests are linked with the client, which has other images and
/// frames.
namespace Packing {

/// What a recipe works with: where its sources are, and the bundle that it fills.
struct Workbench {
    std::string content;  // the folder with the sources
    std::string art;      // the art package, or empty: emblems take its place
    Faults& faults;
    BundleWriter writer;
};

/// One kind of source: the folders that feed it, and the function that makes its bundle. A recipe runs again
/// when something in its folders has changed.
struct Recipe {
    std::string bundle;
    std::vector<std::string> folders;  // in content/
    void (*fill)(Workbench&);
};

/// All of them, in the order in which the client loads the bundles.
const std::vector<Recipe>& Recipes();

void PackSkin(Workbench& bench);
void PackPictures(Workbench& bench);
void PackFigures(Workbench& bench);
void PackSounds(Workbench& bench);
void PackScenes(Workbench& bench);
void PackTables(Workbench& bench);
void PackTexts(Workbench& bench);
void PackSystemTexts(Workbench& bench);
void PackMaps(Workbench& bench);

}  // namespace Packing
