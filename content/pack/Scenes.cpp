#include "content/pack/Files.h"
#include "content/pack/Recipes.h"
#include "content/pack/XmlSource.h"
#include "engine/base/Utf.h"

namespace Packing {

/// Scenes, templates, the kit and what describes motions go into the bundle as they are, each under its path
/// in content/. They are opened by the name of their file, so that must be the only one of its folder.
void PackScenes(Workbench& bench) {
    for (std::string folder : {"scenes", "templates", "kit", "clips", "animators", "effects", "curves"}) {
        std::map<std::string, std::string> known;  // name to file
        for (auto& file : FilesIn(bench.content + "/" + folder, ".xml")) {
            std::string name = file.substr(file.rfind('/') + 1);
            auto [first, isNew] = known.emplace(Lower(name), file);
            if (!isNew) bench.faults.Add({file}, "there is a " + name + " already: " + first->second);
            auto source = ReadXml(file, bench.faults);
            if (!source || !isNew) continue;
            if (!bench.writer.Add(file.substr(bench.content.size() + 1), BundleKind::XML, source->text)) {
                bench.faults.Add({file}, "its path differs from another one only in upper and lower case");
            }
        }
    }
}

}  // namespace Packing
