/*
 * Answers the client's questions about the device from SDL and the system, and starts the program
 * that opens addresses. `Now` gathers the facts once, then refreshes the screen at each call and
 * the battery from time to time; with the test clock it leaves them alone. Facts, notices and the
 * kept clipboard text share `s_device`. `OpenUrl` puts each started process into `s_openers`, and
 * `WatchOpeners`, registered with `Frame`, collects it and tells `done`. Notices, vibration and
 * the settings page end in the log.
 */
#include "engine/device/Device.h"

#include <SDL.h>
#include <fcntl.h>
#include <spawn.h>
#include <sys/utsname.h>
#include <sys/wait.h>
#include <unistd.h>

#include <fstream>

#include "engine/base/Checksum.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/device/NewFile.h"
#include "engine/objects/Frame.h"

namespace {

struct State {
    std::optional<Device::Facts> facts;  // found out by the first question
    double nextLook = 0;
    std::string clipboard;  // where there is no window
    std::map<int, Device::Notice> notices;
};
Static<State> s_device;

std::string Id() {
    std::ifstream file("/etc/machine-id");  // is to stay on this machine, so only its check sums leave it
    std::string machine(std::istreambuf_iterator<char>(file), {});
    return Format("{0:x8}{1:x8}", Crc32("Tarrowind" + machine), Crc32(machine + "Tarrowind"));
}

std::string Language() {
    SDL_Locale* locales = SDL_GetPreferredLocales();
    // SDL's list ends with an entry without a language, so the first may be that one already. The
    // strings are copied because `SDL_free` takes them away.
    std::string language = locales && locales->language ? locales->language : "";
    std::string country = locales && locales->country ? locales->country : "";
    SDL_free(locales);
    if (language == "zh")
        return country == "TW" || country == "HK" ? "ChineseTraditional" : "ChineseSimplified";
    static const std::map<std::string, std::string> names = {
        {"ko", "Korean"},  {"ja", "Japanese"},   {"de", "German"},     {"fr", "French"},
        {"es", "Spanish"}, {"it", "Italian"},    {"pt", "Portuguese"}, {"ru", "Russian"},
        {"th", "Thai"},    {"vi", "Vietnamese"}, {"id", "Indonesian"}, {"tr", "Turkish"}};
    // English, which is not in the table, comes from here like any unknown language.
    auto found = names.find(language);
    return found != names.end() ? found->second : "English";
}

void LookAtBattery(Device::Facts& facts) {
    int percent = -1;
    SDL_PowerState state = SDL_GetPowerInfo(nullptr, &percent);
    // SDL gives -1 when it cannot tell, as it does without a battery, and that counts as full; 85
    // becomes 0.85.
    facts.battery = percent < 0 ? 1 : static_cast<float>(percent) / 100;
    facts.charge = state == SDL_POWERSTATE_CHARGING     ? Device::Charge::CHARGING
                   : state == SDL_POWERSTATE_ON_BATTERY ? Device::Charge::DISCHARGING
                   : state == SDL_POWERSTATE_CHARGED    ? Device::Charge::FULL
                                                        : Device::Charge::UNKNOWN;
}

/// The shape of the window says it on every device; only a phone knows its left from its right.
void LookAtScreen(Device::Facts& facts) {
    using Device::Orientation;
    SDL_Window* window = SDL_GL_GetCurrentWindow();
    if (!window) return;
    int width = 0, height = 0;
    SDL_GetWindowSize(window, &width, &height);
    SDL_DisplayOrientation display = SDL_GetDisplayOrientation(SDL_GetWindowDisplayIndex(window));
    // A square window counts as landscape.
    if (height > width)
        facts.screenOrientation =
            display == SDL_ORIENTATION_PORTRAIT_FLIPPED ? Orientation::UPSIDE_DOWN : Orientation::PORTRAIT;
    else
        facts.screenOrientation = display == SDL_ORIENTATION_LANDSCAPE_FLIPPED ? Orientation::LANDSCAPE_RIGHT
                                                                               : Orientation::LANDSCAPE_LEFT;
}

Device::Facts FindOut() {
    Device::Facts facts;
    if (Clock::IsTestClock()) return facts;
    facts.id = Id();
    facts.language = Language();
    utsname system{};
    if (uname(&system) == 0) facts.system = Format("{0} {1}", system.sysname, system.release);
    facts.memory = SDL_GetSystemRAM();
    float dpi = 0;
    if (SDL_GetDisplayDPI(0, nullptr, &dpi, nullptr) == 0 && dpi > 0) facts.dpi = dpi;
    // Without HOME both folders stay empty, and `SavePicture` then reports failure.
    if (const char* home = std::getenv("HOME")) {
        facts.gallery = std::string(home) + "/Pictures/Tarrowind";
        facts.temporary = std::string(home) + "/.cache/tarrowind";
    }
    LookAtBattery(facts);
    return facts;
}

// Asks only whether SDL's video part is running, which its clipboard needs; a window need not be
// open.
bool HasWindow() {
    return SDL_WasInit(SDL_INIT_VIDEO) != 0;
}

void Say(const std::string& what) {
    Log::Info("Device: " + what);
}

/// The system's own program for opening addresses, until it ends. It finds out which browser there is.
struct Opener {
    // A child of the client, so its entry stays until `waitpid` has collected it.
    pid_t process = 0;
    double start = 0;
    Device::Done done;  // empty once it was told
};
std::vector<Opener> s_openers;

/// Without a shell, and apart from the client, so that both end on their own. 0 when there is no such
/// program.
pid_t StartOpener(std::string url) {
    std::string program = "xdg-open";
    // The address is one argument, so signs such as & or ; in it mean nothing special. The call
    // wants writable text, hence the copies.
    char* words[] = {program.data(), url.data(), nullptr};
    posix_spawn_file_actions_t quiet;
    posix_spawn_file_actions_init(&quiet);
    for (int stream : {STDIN_FILENO, STDOUT_FILENO, STDERR_FILENO})
        posix_spawn_file_actions_addopen(&quiet, stream, "/dev/null", O_RDWR, 0);
    posix_spawnattr_t apart;
    posix_spawnattr_init(&apart);
    // In a group of its own it does not get the signals that a terminal sends to the client's
    // group, such as Ctrl+C.
    posix_spawnattr_setflags(&apart, POSIX_SPAWN_SETPGROUP);
    pid_t process = 0;
    bool hasStarted = posix_spawnp(&process, program.c_str(), &quiet, &apart, words, environ) == 0;
    posix_spawnattr_destroy(&apart);
    posix_spawn_file_actions_destroy(&quiet);
    return hasStarted ? process : 0;
}

void WatchOpeners() {
    constexpr double SURELY_OPEN = 20;  // seconds: some browsers end only when the player closes them
    for (size_t i = 0; i < s_openers.size();) {
        Opener& opener = s_openers[i];
        int status = 0;
        // 0 means that it still runs. An error counts as an end too, with `status` still 0, so
        // that no entry stays for ever.
        bool hasEnded = waitpid(opener.process, &status, WNOHANG) != 0;
        bool isKnown = hasEnded || Clock::RealTime() > opener.start + SURELY_OPEN;
        // Taken out so that it is told once: a program that runs past 20 seconds counts as open,
        // and its entry then waits only to be collected.
        Device::Done done = isKnown ? std::exchange(opener.done, {}) : nullptr;
        if (hasEnded)
            s_openers.erase(s_openers.begin() + static_cast<std::ptrdiff_t>(i));
        else
            ++i;
        // Comes last, because `done` may call `OpenUrl`, whose `push_back` can move the list and
        // leave `opener` dangling.
        if (done) done(!hasEnded || status == 0);
    }
}
[[maybe_unused]] const bool s_watches = Frame::AlwaysRun(&WatchOpeners);

}  // namespace

namespace Device {

Facts& Now() {
    if (!s_device->facts) s_device->facts = FindOut();
    // Returns before the looks at screen and battery, so that what a test has written stays.
    if (Clock::IsTestClock()) return *s_device->facts;
    LookAtScreen(*s_device->facts);
    if (Clock::RealTime() >= s_device->nextLook) {
        LookAtBattery(*s_device->facts);
        s_device->nextLook = Clock::RealTime() + 10;  // the system reads files for it
    }
    return *s_device->facts;
}

std::string Clipboard() {
    if (!HasWindow()) return s_device->clipboard;
    char* text = SDL_GetClipboardText();
    std::string copy = text ? text : "";
    SDL_free(text);
    return copy;
}

void SetClipboard(std::string_view text) {
    // Kept with a window too: SDL needs text that ends in a zero, which a view does not promise.
    s_device->clipboard = text;
    if (HasWindow()) SDL_SetClipboardText(s_device->clipboard.c_str());
}

const char* Name(Orientation orientation) {
    // In the order of `Orientation`, whose value is the index; a new value needs its name at the
    // same place.
    constexpr const char* NAMES[] = {"Unknown", "Portrait", "PortraitUpsideDown", "LandscapeLeft",
                                     "LandscapeRight"};
    return NAMES[static_cast<int>(orientation)];
}

void TurnScreen(Orientation orientation) {
    Say(std::string("turns the screen to ") + Name(orientation));
    SDL_Window* window = SDL_GL_GetCurrentWindow();
    if (!window) return;
    int width = 0, height = 0;
    SDL_GetWindowSize(window, &width, &height);
    // Refers to `width` and `height` themselves. A window of 1920 by 1080 becomes 1080 by 1920 for
    // portrait and keeps its shape for landscape; unknown counts as portrait.
    auto [narrow, wide] = std::minmax(width, height);
    if (IsLandscape(orientation))
        SDL_SetWindowSize(window, wide, narrow);
    else
        SDL_SetWindowSize(window, narrow, wide);
}

void Vibrate() {
    Say("vibrates");
}

void Notify(int number, int64_t seconds, std::string_view title, std::string_view text) {
    // Only the plan is kept, for `PlannedNotice`: the seconds as given, not counted down, and no
    // title.
    s_device->notices[number] = {seconds, std::string(text)};
    Say(Format("notice {0} in {1} seconds: {2}, {3}", number, seconds, title, text));
}

void CancelNotice(int number) {
    if (s_device->notices.erase(number)) Say(Format("no notice {0}", number));
}

void AllowNotices(bool isAllowed) {
    Say(isAllowed ? "shows notices" : "shows no notices");
}

const Notice* PlannedNotice(int number) {
    // The pointer holds until this notice is cancelled; adding others to a map does not move it.
    auto found = s_device->notices.find(number);
    return found == s_device->notices.end() ? nullptr : &found->second;
}

static void SavePicture(std::span<const uint8_t> png, const std::string& folder, std::string_view fileName,
                        const Done& done) {
    std::string path = folder + "/" + std::string(fileName);
    NewFile file(path);
    bool isSaved = !folder.empty() && file.Write({reinterpret_cast<const char*>(png.data()), png.size()}) &&
                   file.Finish();
    Say(isSaved ? "saved the picture " + path : "no place to save the picture " + std::string(fileName));
    if (done) done(isSaved);
}

void Share(std::span<const uint8_t> png, std::string_view fileName, const Done& done) {
    SavePicture(png, Now().temporary, fileName, done);
}

void SaveToGallery(std::span<const uint8_t> png, std::string_view fileName, const Done& done) {
    SavePicture(png, Now().gallery, fileName, done);
}

void OpenSettings() {
    Say("opens the settings of the device");
}

void OpenHelpDesk(std::string_view language) {
    Say(Format("opens the help desk in {0}", language));
}

void OpenUrl(std::string_view url, const Done& done) {
    std::string place(url.substr(0, url.find('?')));  // what follows may hold secrets
    auto tell = [&](bool isOpen) {
        if (done) done(isOpen);
    };
    auto isOf = [&](std::string_view kind) { return url.starts_with(kind); };
    if (isOf("market://")) return Say("opens " + place), tell(true);  // there is no store on a desk
    if (!isOf("http://") && !isOf("https://") && !isOf("mailto:"))
        return Log::Warning("Device: will not open " + place);
    Say("opens " + place);
    // Stands ahead of `StartOpener`, so a test starts no process and `hasBrowser` gives the
    // answer.
    if (Clock::IsTestClock()) return tell(Now().hasBrowser);
    // A started program is answered for later by `WatchOpeners`, a failed start at once within
    // this call.
    if (pid_t process = StartOpener(std::string(url)))
        s_openers.push_back({process, Clock::RealTime(), done});
    else
        tell(false);
}

}  // namespace Device
