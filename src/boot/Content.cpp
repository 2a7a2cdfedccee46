/*
 * Opens bundles and makes them known to the stores of pictures, figures and sounds, and to the
 * source of scenes. OpenBundles reads a folder and passes each bundle to Use, which first closes
 * the one of the same name. The bundle "scenes" is special: without it opening fails, and a new
 * one replaces the source of scenes. Open also makes the resource manager, if there is none yet.
 */
#include "boot/Content.h"

#include <filesystem>
#include <set>
#include <unordered_map>

#include "data/LoadedBundles.h"
#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/draw/Sprites.h"
#include "engine/motion/Figures.h"
#include "engine/objects/SceneText.h"
#include "engine/objects/Scenes.h"
#include "engine/screen/Label.h"
#include "engine/sound/Sounds.h"

namespace fs = std::filesystem;

namespace {

Static<std::set<std::string>> s_openBundles;

/// Scenes are opened by the name of their file, in whichever folder it lies.
std::string SceneKey(std::string_view path) {
    // The key is the first folder and the bare name: "ui/menus/Title.txt" becomes "ui/Title". A
    // path without a slash serves as both, so "Title" becomes "Title/Title".
    std::string_view room = path.substr(0, path.find('/'));
    std::string_view name = path.substr(path.rfind('/') + 1);
    return std::string(room) + "/" + std::string(name.substr(0, name.find('.')));
}

void SetScenes(const Ptr<Bundle>& bundle) {
    std::unordered_map<std::string, std::string> files;
    // Of two files with the same key the first one stays, as emplace does not overwrite.
    for (auto& entry : bundle->Entries()) files.emplace(SceneKey(entry.name), entry.name);
    // The function holds copies of the table and of the bundle's pointer, as it is called long
    // after SetScenes has returned.
    SceneTexts::SetSource([=](std::string_view path) -> std::optional<SceneTexts::Source> {
        auto found = files.find(SceneKey(path));
        if (found == files.end()) return {};
        return SceneTexts::Source{"content/" + found->second, std::string(bundle->ReadText(found->second))};
    });
}

/// Scene files name texts by their keys: "System_Ok", "Mail_None", "20582".
std::string Translate(std::string_view text) {
    // At least five digits, so that a short number such as "100" stays the plain text it is.
    bool isNumber = text.size() >= 5 && text.find_first_not_of("0123456789") == text.npos;
    // Takes an unsigned char because isalnum is undefined for negative values, which bytes beyond
    // ASCII can be.
    auto isOfName = [](unsigned char c) { return std::isalnum(c) || c == '_'; };
    // "Mail_None" passes; a sentence does not, because of its spaces, nor does a word without an
    // underscore.
    bool isName = text.find('_') != text.npos && std::ranges::all_of(text, isOfName);
    return isNumber || isName ? ResManagerMessage::GetMsg(text) : "";
}

}  // namespace

std::string Content::Folder() {
    // The error code keeps a failure from throwing. Two steps up lead from the program's file past
    // its folder: build/bin/game gives build/content.
    std::error_code none;
    return fs::read_symlink("/proc/self/exe", none).parent_path().parent_path() / "content";
}

bool Content::OpenBundles(const std::string& folder) {
    std::error_code missing;
    // With the error code a missing folder is just an empty one, and the check for "scenes" below
    // reports it.
    for (auto& file : fs::directory_iterator(folder, missing)) {
        std::string name = file.path().filename();
        // Bundles are plain files without an extension; hidden files and folders are passed over
        // too.
        if (name[0] == '.' || file.path().has_extension() || file.is_directory()) continue;
        if (Ptr<Bundle> bundle = Bundle::Open(file.path())) Use(name, bundle);
    }
    if (!LoadedBundles::Find("scenes")) {
        Log::Error("There is no content in " + folder + "; './run' packs it.");
        return false;
    }
    Label::SetTranslator(&Translate);
    return true;
}

bool Content::Open(const std::string& folder) {
    if (!OpenBundles(folder)) return false;
    // A second call keeps the manager that is there, with its tables.
    if (!ResManager::Instance()) Object::Make("ResManager")->Add<ResManager>();
    return true;
}

void Content::Use(const std::string& name, const Ptr<Bundle>& bundle) {
    // The old bundle has to leave every store before the new one of that name enters.
    Close(name);
    s_openBundles->insert(name);
    LoadedBundles::Add(name, bundle);
    Sprites::Add(bundle);
    Figures::Add(bundle);
    Sounds::Add(bundle);
    if (name != "scenes") return;
    SetScenes(bundle);
    // Templates made from the old scenes would otherwise still be used.
    Templates::Forget();
}

void Content::Close(const std::string& name) {
    // This pointer keeps the bundle at hand for the stores below, after LoadedBundles has let go
    // of it. An unknown name ends here, so Use may call this for a name that is new.
    Ptr<Bundle> bundle = LoadedBundles::Find(name);
    if (!bundle) return;
    s_openBundles->erase(name);
    LoadedBundles::Remove(name);
    Sprites::Remove(bundle);
    Figures::Remove(bundle);
    Sounds::Remove(bundle);
}

std::vector<std::string> Content::Names() {
    return {s_openBundles->begin(), s_openBundles->end()};
}
