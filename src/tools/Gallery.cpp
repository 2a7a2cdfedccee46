/*
 * Draws the scenes into an offscreen window and writes them as PNG files, one for each scene, page
 * or popup sample. WriteGallery sets up the window, the content and the scene manager, in that
 * order, then goes through the scene names. Popups are opened over KitPage, other scenes as
 * screens. A failure doesn't stop the run: the remaining pictures are still written, and the exit
 * code tells of it at the end.
 */
#include "tools/Gallery.h"

#include <cstdio>
#include <filesystem>
#include <fstream>

#include "boot/Content.h"
#include "data/LoadedBundles.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/draw/Window.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Lifecycle.h"
#include "engine/objects/Scenes.h"
#include "engine/screen/Screens.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/scenes/SceneStore.h"
#include "tools/GalleryPages.h"
#include "tools/PopupSamples.h"

namespace {

std::vector<std::string> SceneNames() {
    std::vector<std::string> names;
    for (auto& entry : LoadedBundles::Find("scenes")->Entries())
        if (entry.name.starts_with("scenes/")) names.push_back(std::filesystem::path(entry.name).stem());
    // Only the bare name is kept: scenes/a/KitPage.x would give KitPage.
    return names;
}

/// The picture once nothing moves any more; of what never rests, that after five seconds.
Picture TakePicture() {
    constexpr int LONGEST = 300, STEP = 20;  // frames
    Picture last;
    for (int frames = 0; frames < LONGEST; frames += STEP) {
        // Runs 19 frames; the twentieth comes after the request, and the picture must have arrived
        // when that frame ends.
        for (int i = 1; i < STEP; ++i) Frame::Run();
        Picture now;
        Screens::Capture([&](Picture picture) { now = std::move(picture); });
        Frame::Run();
        // The first picture is compared with an empty one, so a still scene takes two rounds, 40
        // frames. Something that repeats exactly every 20 frames counts as still, too.
        if (now.pixels == last.pixels) break;
        last = std::move(now);
    }
    return last;
}

bool Write(const std::string& file, const Picture& picture) {
    std::vector<uint8_t> png = picture.EncodePng();
    std::ofstream stream(file, std::ios::binary);
    stream.write(reinterpret_cast<const char*>(png.data()), static_cast<std::streamsize>(png.size()));
    // Closed before the check, so an error in writing out the last buffered bytes is noticed as
    // well.
    stream.close();
    if (stream) std::printf("%s\n", file.c_str());
    if (!stream) std::fprintf(stderr, "%s could not be written.\n", file.c_str());
    return static_cast<bool>(stream);
}

GalleryPages* PagesOf(Object& root) {
    // Looks only at the components of the root itself, not at those of its children.
    for (Component* c : root.Components())
        if (auto* pages = dynamic_cast<GalleryPages*>(c)) return pages;
    return nullptr;
}

/// False for the scenes of the start-up that have no place on the screen.
bool IsSeen(const std::string& scene) {
    // Loaded just for this look and destroyed at once; WriteScreen or WritePopups opens the scene
    // properly afterwards.
    Ref<Object> root = Scenes::Load(scene);
    bool isSeen = root && root->HasRect();
    if (root) root->DestroyNow();
    return isSeen;
}

/// As the client opens it: most screens draw when they are set.
Ref<Object> Open(const std::string& screen) {
    constexpr int LONGEST = 300;  // frames
    // A screen that is already on top is not opened again; for popups this leaves KitPage standing
    // between pictures.
    if (SSSceneManager::GetTopSceneName() != screen) SSSceneManager::Screen(screen);
    // Gives up after 300 frames and goes on to ask for the root, which the caller has to check for
    // null.
    for (int i = 0; i < LONGEST && !SSSceneManager::IsSceneActive(screen); ++i) Frame::Run();
    return SSSceneManager::Instance()->store->GetRoot(screen);
}

bool WritePopup(const std::string& file, const std::string& scene, const Value& data) {
    Open("KitPage");  // what lies behind it
    SSSceneManager::PopUp(scene, data);
    bool isGood = Write(file, TakePicture());
    // Closed before the next popup is opened, or it would lie behind that one in the picture.
    SSSceneManager::CloseAllPopUp();
    return isGood;
}

/// Some popups stand empty without what they are opened with.
bool WritePopups(const std::string& folder, const std::string& scene) {
    bool isGood = true, hasSamples = false;
    for (auto& sample : PopupSamples([](auto&) {})) {
        if (sample.scene != scene) continue;
        hasSamples = true;
        // The &= doesn't short-circuit, so the other samples are written even after one has
        // failed.
        isGood &= WritePopup(folder + "/" + scene + "_" + sample.name + ".png", scene, sample.data);
    }
    // A scene without samples is opened once with an empty value.
    return hasSamples ? isGood : WritePopup(folder + "/" + scene + ".png", scene, {});
}

bool WriteScreen(const std::string& folder, const std::string& scene) {
    Ref<Object> root = Open(scene);
    if (!root) return false;
    GalleryPages* pages = PagesOf(*root);
    if (!pages) return Write(folder + "/" + scene + ".png", TakePicture());
    bool isGood = true;
    for (int i = 0; i < pages->PageCount(); ++i) {
        // The page must be shown before the picture is taken; its name becomes part of the file
        // name, so pages with equal names would overwrite each other.
        std::string page = pages->ShowPage(i);
        isGood &= Write(folder + "/" + scene + "_" + page + ".png", TakePicture());
    }
    return isGood;
}

}  // namespace

int WriteGallery(const std::string& folder, const std::string& size) {
    constexpr int LARGEST = 8192;
    int width = 0, height = 0;
    std::sscanf(size.c_str(), "%dx%d", &width, &height);
    // Both numbers start at 0, so a text such as 1138 without a height is refused here. Bad sizes
    // return 2, all other failures 1.
    if (std::min(width, height) < 1 || std::max(width, height) > LARGEST) {
        std::fprintf(stderr, "'%s' is no size of a window: write 1138x640.\n", size.c_str());
        return 2;
    }
    std::error_code failed;
    // A folder that already exists is no error.
    std::filesystem::create_directories(folder, failed);
    if (failed) {
        std::fprintf(stderr, "There is no folder %s, and none can be made.\n", folder.c_str());
        return 1;
    }
    Window window;
    if (!window.Open({.width = width, .height = height, .isOffscreen = true, .waitsForScreen = false}) ||
        !Content::Open())
        return 1;
    Clock::UseTestClock();
    Screens::Start(&window);
    bool isGood = true;
    // A warning or anything above it makes the whole run fail, even if every picture was written.
    int receiver = Log::AddReceiver([&](Log::Level level, auto&) { isGood &= level < Log::Level::WARNING; });
    Object::Make("ZiVuriManager")->Add<SSSceneManager>();
    for (auto& name : SceneNames()) {
        if (!IsSeen(name)) continue;
        // The toast is opened like a popup, though its name doesn't say so.
        bool isPopup = name.find("Popup") != name.npos || name == "OpTypedToast";
        isGood &= isPopup ? WritePopups(folder, name) : WriteScreen(folder, name);
    }
    // The receiver refers to the local isGood and must be gone before the function returns. What
    // is logged during EndAll no longer counts.
    Log::RemoveReceiver(receiver);
    Lifecycle::EndAll();
    return isGood ? 0 : 1;
}
