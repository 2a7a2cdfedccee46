/*
 * Runs the program from the check of the address to the closed window. Play sets up settings,
 * window, content, folders, screens and sound in that order, loads the first scene, and then runs
 * frames until somebody asks to quit. RunFrame sleeps through what a frame leaves of its time. The
 * result is 2 for an address that is not one of the web, 1 when the window or the content cannot
 * be opened, and 0 after a normal end.
 */
#include "boot/Play.h"

#include <chrono>
#include <cstdio>
#include <cstdlib>

#include "boot/Content.h"
#include "boot/WindowMemory.h"
#include "boot/ZiVuriManager.h"
#include "boot/diagnostics/ErrorReports.h"
#include "boot/diagnostics/LogConsole.h"
#include "boot/patch/BundleKeeper.h"
#include "data/UICacheTexture.h"
#include "engine/base/Clock.h"
#include "engine/base/Heap.h"
#include "engine/base/Log.h"
#include "engine/base/Settings.h"
#include "engine/draw/ShaderCache.h"
#include "engine/draw/Sprites.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Lifecycle.h"
#include "engine/objects/Scenes.h"
#include "engine/screen/Screens.h"
#include "engine/sound/Sounds.h"
#include "framework/Application.h"
#include "framework/settings/GameConfig.h"
#include "framework/settings/ServerList.h"

/// A frame, and what is left of its time: not every window waits for its screen.
static void RunFrame(const Window& window) {
    constexpr float EARLY = 0.0005f;  // seconds, so that a window that waits for its screen does not miss it
    // The steady clock does not jump when the system's time is set.
    auto start = std::chrono::steady_clock::now();
    Frame::Run();
    std::chrono::duration<float> taken = std::chrono::steady_clock::now() - start;
    // With a length of 0.0167 s and 0.005 s of work, 0.0112 s are slept. A frame that took too
    // long gives a negative rest and no sleep.
    float left = Frame::Length(window.ScreenRate()) - EARLY - taken.count();
    if (left > 0) Clock::Sleep(left);
}

std::string DataFolder() {
    const char* data = std::getenv("XDG_DATA_HOME");
    // A relative path is ignored, as the XDG rules demand, and the folder under HOME is taken
    // instead.
    if (data && *data == '/') return std::string(data) + "/tarrowind";
    const char* home = std::getenv("HOME");
    return std::string(home ? home : "") + "/.local/share/tarrowind";
}

int Play(const std::string& server, const std::string& page) {
    if (!server.starts_with("http://") && !server.starts_with("https://")) {
        std::fprintf(stderr, "'%s' is no web address: name the one under which the status file lies.\n",
                     server.c_str());
        return 2;
    }
    Log::ShowInfo(!page.empty());  // GameConfig.ini can ask for it
    ShaderCache::FillAside();
    Heap::UseLargePages();
    // Has to come before the window, whose size and state WindowMemory::Recall reads from the
    // settings.
    Settings::Open(DataFolder());
    Window window;
    if (!window.Open(WindowMemory::Recall())) {
        std::fputs(
            "If the graphics card is too old, 'LIBGL_ALWAYS_SOFTWARE=1 ./run' plays without it.\n"
            "'./run --gallery DIR' needs no display: it writes a picture of every scene.\n",
            stderr);
        return 1;
    }
    UtilFunction::ReadGameConfig(DataFolder());
    UICacheTexture::Open(DataFolder() + "/pictures");
    // The game loads its tables in a scene of its own, which the intro opens; a page skips the
    // intro and so needs them made here.
    if (!(page.empty() ? Content::OpenBundles() : Content::Open())) return 1;
    // Needs the bundles, so it cannot be done when the window opens.
    if (auto icon = Sprites::Find("Emblem_107")) window.SetIcon(*icon);
    // Cuts all slashes at the end, so that "game//" becomes "game".
    UtilFunction::ChosenWebBase() = server.substr(0, server.find_last_not_of('/') + 1);
    BundleKeeper::Instance()->SetFolders(Content::Folder(), DataFolder() + "/bundles");
    ErrorReports::Open(DataFolder());
    // The screens get a pointer to a local variable, so the window has to stay until the loop and
    // the clean-up below are done.
    Screens::Start(&window);
    Sounds::OpenDevice();
    UtilFunction::WatchApplication();
    LogConsole::Watch();
    if (page.empty())
        Scenes::Load("ZiVuriIntro");
    else if (page == "DemoSceneManager")  // which is a manager itself
        Templates::Make(page);
    else
        Scenes::Load("ZiVuriManager")->Get<ZiVuriManager>()->BeginWithPage(page);
    WindowMemory memory;
    while (!Screens::IsQuitAsked()) {
        RunFrame(window);
        // After the frame, so that it sees the size and state the window has by then.
        memory.Watch(window);
    }
    // The objects end while the sound device and the window still exist; the window goes last,
    // when Play returns.
    Lifecycle::EndAll();
    Sounds::CloseDevice();
    return 0;
}
