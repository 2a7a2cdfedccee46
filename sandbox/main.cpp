// The stand-in servers in a process of their own, on the ports that the client looks for on this machine.
#include <sys/prctl.h>
#include <csignal>
#include <cstdio>
#include <exception>

#include "sandbox/Sandbox.h"

static volatile std::sig_atomic_t s_isEnding = 0;

int main() {
    std::signal(SIGTERM, [](int) { s_isEnding = 1; });
    std::signal(SIGINT, [](int) { s_isEnding = 1; });
    prctl(PR_SET_PDEATHSIG, SIGTERM);  // ends with who started it
    try {
        Sandbox sandbox({.web = 27080, .login = 27001, .game = 27002, .pvp = 30001, .chat = 26001},
                        "build/content");
        std::puts("The stand-in servers are up: http://127.0.0.1:27080");
        std::fflush(stdout);
        while (!s_isEnding) {
            sandbox.Wait(0.1f);
            sandbox.Poll();
        }
    } catch (const std::exception& error) {
        std::fprintf(stderr, "The stand-in servers cannot start, perhaps because others still run: %s\n",
                     error.what());
        return 1;
    }
}
