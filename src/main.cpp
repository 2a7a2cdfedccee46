#include <cstdio>

#include "boot/Play.h"

static const char Help[] =
    "tarrowind                       plays in a window, on the stand-in servers of this machine\n"
    "tarrowind --server HOST[:PORT]  plays on that server\n";

int main(int argc, char** argv) {
    std::string_view option = argc > 1 ? argv[1] : "";
    if (argc == 1) return Play("127.0.0.1");
    if (option == "--server" && argc == 3) return Play(argv[2]);
    bool isAsked = option == "--help" || option == "-h";
    std::fputs(Help, isAsked ? stdout : stderr);
    return isAsked ? 0 : 2;
}
