// From the start of the program to the home screen, in a process of its own and by the real clock, with
// software drawing. `docs/speed.md` explains the figures.
#include "bench/Start.h"

#include <benchmark/benchmark.h>
#include <spawn.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <filesystem>
#include <fstream>
#include <numeric>

#include "boot/Content.h"
#include "boot/Play.h"
#include "engine/base/Clock.h"
#include "engine/base/Static.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Lifecycle.h"
#include "engine/objects/Scenes.h"
#include "engine/screen/input/Input.h"
#include "framework/Application.h"
#include "framework/Memory.h"
#include "framework/scenes/SSController.h"
#include "framework/scenes/SSSceneManager.h"
#include "sandbox/Sandbox.h"
#include "sandbox/player/Samples.h"
#include "state/account/SystemLanguage.h"
#include "tests/Spent.h"
#include "tests/TempFolder.h"

namespace {

constexpr char HOME[] = "ZiVuriScreen02";
constexpr double GIVES_UP = 240;  // seconds

// In milliseconds on `Spent`'s clock. `PlayUpToHome` sets it before the first frame can run, since
// the figures are differences from it.
double s_launched = 0;
std::vector<double> s_frameStarts;  // in processor time of the main thread

// Both processes use this name: the client under its own `DataFolder()`, the benchmark under the
// folder that it gave to the client. The two must come to the same path, or no figure is found.
std::string FiguresFile(const std::string& dataFolder) {
    return dataFolder + "/figures.txt";
}

// Opens, appends and closes for each figure, so a line is written out before the client quits. The
// reader splits at white space, so `figure` must hold none.
void Tell(const char* figure, double value) {
    std::ofstream(FiguresFile(DataFolder()), std::ios::app) << figure << ' ' << value << '\n';
}

// Taps the first of these that is found and leaves the others for a later call, so the order of
// the names decides when several are there. Down and up are queued together, at the centre of the
// button.
void TapWhatIsAsked() {
    for (const char* name : {"OkButton", "AgreeAllButton", "SkipButton", "GuestButton", "TouchButton"}) {
        Ref<Object> button = Scenes::Find(name);
        if (!button) continue;
        glm::vec2 point(button->ToWorld() * glm::vec4(button->LocalRect().Center(), 0, 1));
        for (auto kind : {InputEvent::TOUCH_DOWN, InputEvent::TOUCH_UP})
            Input::Add({.kind = kind, .x = point.x, .y = point.y});
        return;
    }
}

/// What it costs to keep the picture moving, which goes on for as long as the player or a motion is awaited.
double OrdinaryFrame() {
    // The first difference is the first value itself, all the processor time before the first
    // frame. The median keeps that and other long frames out: starts at 300, 302, 304, 334 and 336
    // give 300, 2, 2, 30 and 2, so the answer is 2.
    std::vector<double> frames(s_frameStarts.size());
    std::adjacent_difference(s_frameStarts.begin(), s_frameStarts.end(), frames.begin());
    std::ranges::sort(frames);
    return frames[frames.size() / 2];
}

void TellAtHome(const Spent& now) {
    rusage used{};
    getrusage(RUSAGE_SELF, &used);
    Tell("home_s", (now.clock - s_launched) / 1000);
    double ordinary = OrdinaryFrame(), work = 0, before = 0;
    // Adds up what each frame took beyond an ordinary one, and nothing for those below it. With
    // the starts 300, 302, 304, 334 and 336 and an ordinary 2, that is 298 + 0 + 0 + 28 + 0 = 326.
    for (double start : s_frameStarts) work += std::max(0.0, start - std::exchange(before, start) - ordinary);
    Tell("work_ms", work);
    Tell("main_ms", now.thread);
    Tell("frames", Clock::FrameNumber());
    Tell("MB", static_cast<double>(UtilFunction::UsedMemory()) / 1024 / 1024);
    // Linux gives `ru_maxrss` in kilobytes, so one division is enough here, where the bytes above
    // need two.
    Tell("peak_MB", static_cast<double>(used.ru_maxrss) / 1024);
}

/// At the beginning of each frame.
void WatchTheStart() {
    constexpr double BETWEEN_TAPS = 0.5;
    static double s_nextTap = 0;
    static bool s_isOver = false;
    // Frames may still run after the quit is asked for; they must neither tell the figures again
    // nor tap.
    if (s_isOver) return;
    s_frameStarts.push_back(Spent::Now().thread);
    if (Clock::FrameNumber() == 2) {
        Tell("picture_ms", Spent::Now().clock - s_launched);
        Tell("picture_cpu_ms", Spent::Now().process);
    }
    // The manager is asked for first because there may be none yet during the intro. Home counts
    // only once its animation has ended.
    bool isHome = SSSceneManager::Instance() && SSSceneManager::IsSceneActive(HOME) &&
                  SSSceneManager::GetController(HOME)->IsAnimEnded;
    if (isHome) TellAtHome(Spent::Now());
    s_isOver = isHome || Clock::RealTime() > GIVES_UP;
    if (s_isOver && !isHome)
        std::fprintf(stderr, "the client stays at '%s'\n",
                     SSSceneManager::Instance() ? SSSceneManager::GetTopSceneName().c_str() : "the intro");
    if (s_isOver) return UtilFunction::AppQuit();
    if (Clock::RealTime() < s_nextTap) return;
    // Set even when no button is found, so the search, too, is made just twice a second.
    s_nextTap = Clock::RealTime() + BETWEEN_TAPS;
    TapWhatIsAsked();
}

/// Until the client has ended. Its files and caches lie in that folder.
benchmark::UserCounters ServeOneStart(Sandbox& sandbox, const std::string& folder) {
    // `env` sets the variables and then becomes the benchmark's own program, so the process that
    // is awaited is the client itself. `main` knows the client by `--play` and exactly two more
    // arguments. The clock is read last, close to the spawn, as the start is counted from there.
    std::string words[] = {"env",
                           "SDL_VIDEODRIVER=offscreen",
                           "SDL_AUDIODRIVER=dummy",
                           "XDG_DATA_HOME=" + folder,
                           "XDG_CACHE_HOME=" + folder,
                           std::filesystem::read_symlink("/proc/self/exe"),
                           "--play",
                           sandbox.WebAddress(),
                           std::to_string(Spent::Now().clock)};
    std::vector<char*> arguments;
    for (std::string& word : words) arguments.push_back(word.data());
    arguments.push_back(nullptr);
    pid_t client = 0;
    int result = 0;
    if (posix_spawnp(&client, "env", nullptr, nullptr, arguments.data(), environ) != 0) return {};
    // The sandbox is served from this very loop. A `waitpid` that blocks would leave the client
    // without answers.
    while (waitpid(client, &result, WNOHANG) == 0) {
        sandbox.Wait(0.1f);
        sandbox.Poll();
    }
    if (result != 0) std::fprintf(stderr, "the client ended with status %d\n", result);
    benchmark::UserCounters figures;
    std::string file = FiguresFile(folder + "/tarrowind"), name;
    std::ifstream text(file);
    // A client that failed gives no figures at all, which `StartUpToHome` then reports by the lack
    // of `home_s`.
    for (double value = 0; result == 0 && text >> name >> value;) figures[name] = value;
    // The client appends, so the next start in this folder must find no old lines.
    std::filesystem::remove(file);
    return figures;
}

/// The first start of a device has the opening and the terms, and no shader is compiled yet.
void StartUpToHome(benchmark::State& state, int starts) {
    if (!Content::Open()) return state.SkipWithError("the content is not packed");
    TempFolder folder;
    {
        Sandbox sandbox({}, Content::Folder());
        sandbox.Change([](Account& player) { MakeSample(player, "advanced", SystemLanguage::English); });
        // Each start replaces the counters, so those of the last one stay. With `starts` at 2 the
        // first only fills the folder and the account, while the benchmark's own time spans both.
        for (auto _ : state)
            for (int i = 0; i < starts; ++i) state.counters = ServeOneStart(sandbox, folder.path);
    }
    if (!state.counters.contains("home_s")) state.SkipWithError("the client has not come to the home screen");
    Lifecycle::EndAll();
    StaticBase::ResetAll();
}
BENCHMARK_CAPTURE(StartUpToHome, first, 1)->Unit(benchmark::kSecond)->Iterations(1);
BENCHMARK_CAPTURE(StartUpToHome, second, 2)->Unit(benchmark::kSecond)->Iterations(1);

}  // namespace

int PlayUpToHome(const std::string& server, double launched) {
    s_launched = launched;
    Frame::AlwaysRun(&WatchTheStart);
    return Play(server);
}
