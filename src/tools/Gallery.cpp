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
#include "framework/SSSceneManager.h"
#include "tools/GalleryPages.h"
#include "tools/PopupSamples.h"

namespace {

std::vector<std::string> SceneNames() {
    std::vector<std::string> names;
    for (auto& entry : LoadedBundles::Find("scenes")->Entries())
        if (entry.name.starts_with("scenes/")) names.push_back(std::filesystem::path(entry.name).stem());
    return names;
}

/// The picture once nothing moves any more; of what never rests, that after five seconds.
Picture TakePicture() {
    constexpr int LONGEST = 300, STEP = 20;  // frames
    Picture last;
    for (int frames = 0; frames < LONGEST; frames += STEP) {
        for (int i = 1; i < STEP; ++i) Frame::Run();
        Picture now;
        Screens::Capture([&](Picture picture) { now = std::move(picture); });
        Frame::Run();
        if (now.pixels == last.pixels) break;
        last = std::move(now);
    }
    return last;
}

bool Write(const std::string& file, const Picture& picture) {
    std::vector<uint8_t> png = picture.EncodePng();
    std::ofstream stream(file, std::ios::binary);
    stream.write(reinterpret_cast<const char*>(png.data()), static_cast<std::streamsize>(png.size()));
    stream.close();
    if (stream) std::printf("%s\n", file.c_str());
    if (!stream) std::fprintf(stderr, "%s could not be written.\n", file.c_str());
    return static_cast<bool>(stream);
}

GalleryPages* PagesOf(Object& root) {
    for (Component* c : root.Components())
        if (auto* pages = dynamic_cast<GalleryPages*>(c)) return pages;
    return nullptr;
}

/// Popups stand empty without what they are opened with; false for a scene that is none.
bool WritePopup(const std::string& folder, const std::string& scene, bool& isGood) {
    bool isPopup = false;
    for (auto& sample : PopupSamples([](auto&) {})) {
        if (sample.scene != scene) continue;
        if (!std::exchange(isPopup, true)) Scenes::Load("KitPage", false);  // what lies behind it
        SSSceneManager::PopUp(scene, sample.data);
        isGood &= Write(folder + "/" + scene + "_" + sample.name + ".png", TakePicture());
        SSSceneManager::CloseAllPopUp();
    }
    return isPopup;
}

}  // namespace

int WriteGallery(const std::string& folder, const std::string& size) {
    constexpr int LARGEST = 8192;
    int width = 0, height = 0;
    std::sscanf(size.c_str(), "%dx%d", &width, &height);
    if (std::min(width, height) < 1 || std::max(width, height) > LARGEST) {
        std::fprintf(stderr, "'%s' is no size of a window: write 1138x640.\n", size.c_str());
        return 2;
    }
    std::error_code failed;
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
    int receiver = Log::AddReceiver([&](Log::Level level, auto&) { isGood &= level < Log::Level::WARNING; });
    Object::Make("ZiVuriManager")->Add<SSSceneManager>();
    for (auto& name : SceneNames()) {
        if (WritePopup(folder, name, isGood)) continue;
        Ref<Object> root = Scenes::Load(name, false);
        if (!root || !root->HasRect()) continue;  // what shows nothing
        GalleryPages* pages = PagesOf(*root);
        if (!pages) isGood &= Write(folder + "/" + name + ".png", TakePicture());
        for (int i = 0; pages && i < pages->PageCount(); ++i) {
            std::string page = pages->ShowPage(i);
            isGood &= Write(folder + "/" + name + "_" + page + ".png", TakePicture());
        }
    }
    Log::RemoveReceiver(receiver);
    Lifecycle::EndAll();
    return isGood ? 0 : 1;
}
