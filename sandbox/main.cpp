// The stand-in servers in a process of their own, on the ports that the client looks for on this machine.
#include <fcntl.h>
#include <sys/file.h>
#include <sys/prctl.h>

#include <csignal>
#include <cstdio>
#include <filesystem>

#include "boot/Content.h"
#include "boot/Play.h"
#include "engine/base/Log.h"
#include "engine/base/Settings.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Lifecycle.h"
#include "engine/objects/Object.h"
#include "engine/screen/Screens.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/settings/PlayerPrefManager.h"
#include "sandbox/Sandbox.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/Login.h"
#include "sandbox/live/RivalClient.h"
#include "sandbox/player/AccountFile.h"
#include "sandbox/player/Samples.h"
#include "sandbox/quest/ToldQuests.h"
#include "sandbox/world/EventCalendar.h"
#include "state/account/SystemLanguage.h"

static const char Help[] =
    "tarrowind_sandbox                        serves the account of whoever plays here\n"
    "tarrowind_sandbox --account SAMPLE       one of its own: 'new', 'ordinary' or 'advanced'\n"
    "tarrowind_sandbox --account SAMPLE anew  the same from its beginning\n"
    "tarrowind_sandbox --any-ports …          on ports that are free; its first line is its web address\n";

static volatile std::sig_atomic_t s_isEnding = 0;

/// Until this process ends. Two that played one account would overwrite each other's.
static void KeepOthersFrom(const std::filesystem::path& file) {
    std::filesystem::create_directories(file.parent_path());
    int lock = open((file.string() + ".lock").c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0600);
    if (lock >= 0 && flock(lock, LOCK_EX | LOCK_NB) != 0)
        throw std::runtime_error("another client plays this account just now");
}

/// An empty name: the player's own, which begins without a character.
static void OpenAccount(Sandbox& sandbox, const std::string& sample, bool isAnew) {
    std::string file = DataFolder() + "/sandbox/" + (sample.empty() ? "account" : sample) + ".json";
    KeepOthersFrom(file);
    if (isAnew && std::filesystem::exists(file)) AccountFile::SetAside(file, "earlier");
    if (sandbox.account.Open(file))
        TakeRegionOf(sandbox.account);
    else if (!sample.empty())
        sandbox.Change([&](Account& player) {
            MakeSample(player, sample, LanguageCode(PlayerPrefManager::Setting_Language.Get()));
            if (!HasCharacter(player)) return;
            Settings::Open(DataFolder());  // of the client, which starts after this
            RememberQuestsAsTold(player);
            Settings::Open("");
        });
}

/// Until the process is told to end. In the live arena the player meets a client that runs between the polls.
static void Serve(Sandbox& sandbox) {
    constexpr float IDLE_SECONDS = 0.1f, FRAME_SECONDS = 1 / 30.f;
    Screens::Start(nullptr);
    Object::Make("ZiVuriManager")->Add<SSSceneManager>();
    Ref<RivalClient> rival = RivalClient::Make(sandbox.pvp.Port());
    std::function<void()> challenge;
    sandbox.pvp.callOpponent = [&](const OtherPlayer& who, int friendlyKey) {
        if (rival->IsBusy()) return;
        challenge = [=, &who, events = Events(sandbox.account)] {
            rival->Challenge(who, events, friendlyKey);
        };
    };
    while (!s_isEnding) {
        sandbox.Wait(rival->IsBusy() ? FRAME_SECONDS : IDLE_SECONDS);
        sandbox.Poll();
        if (challenge) {
            Frame::Run();  // its clock has stood still since the last duel
            std::exchange(challenge, {})();
        }
        if (rival->IsBusy()) Frame::Run();
    }
    Lifecycle::EndAll();
}

int main(int argc, char** argv) {
    std::vector<std::string> words(argv + 1, argv + argc);
    bool takesAnyPorts = std::erase(words, "--any-ports") > 0;
    bool isAnew = words.size() == 3 && words[2] == "anew";
    bool hasSample = words.size() == (isAnew ? 3 : 2) && words[0] == "--account" && IsSample(words[1]);
    if (!words.empty() && !hasSample) {
        std::fputs(Help, stderr);
        return 2;
    }
    Log::ShowInfo(false);  // it shares its terminal with the player
    std::signal(SIGTERM, [](int) { s_isEnding = 1; });
    std::signal(SIGINT, [](int) { s_isEnding = 1; });
    prctl(PR_SET_PDEATHSIG, SIGTERM);  // ends with who started it
    try {
        const Sandbox::Ports USUAL{.web = 27080, .login = 27001, .game = 27002, .pvp = 30001, .chat = 26001};
        Sandbox sandbox(takesAnyPorts ? Sandbox::Ports() : USUAL, Content::Folder());
        if (!Content::Open()) return 1;
        OpenAccount(sandbox, hasSample ? words[1] : "", isAnew);
        std::puts(sandbox.WebAddress().c_str());
        std::fflush(stdout);
        Serve(sandbox);
    } catch (const Socket::Error& error) {
        std::fprintf(stderr, "The stand-in servers cannot start, perhaps because others still run: %s\n",
                     error.what());
        return 1;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "The stand-in servers end: %s\n", error.what());
        return 1;
    }
}
