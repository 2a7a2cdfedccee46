/*
 * Picks the servers and the page from the command line, hands them to Play and returns its result
 * as the exit code. Arguments that fit no form print the help and end with 2.
 */
#include <cstdio>

#include "boot/Play.h"

static const char Help[] =
    "tarrowind               plays in a window, on the stand-in servers of this machine\n"
    "tarrowind --server URL  plays on the servers that URL/gameserver_android.txt names\n"
    "tarrowind --pages       shows the developers' pages in place of the game\n"
    "tarrowind --pages NAME  shows one of their trials: docs/trials.md names them\n";

int main(int argc, char** argv) {
    constexpr char STAND_IN[] = "http://127.0.0.1:27080";
    std::string_view option = argc > 1 ? argv[1] : "";
    if (argc == 1) return Play(STAND_IN);
    if (option == "--server" && argc == 3) return Play(argv[2]);
    if (option == "--pages" && argc <= 3) return Play(STAND_IN, argc == 3 ? argv[2] : "WidgetsPage");
    bool isAsked = option == "--help" || option == "-h";
    // Help that was asked for is normal output; after a mistake it goes to stderr.
    std::fputs(Help, isAsked ? stdout : stderr);
    return isAsked ? 0 : 2;
}
