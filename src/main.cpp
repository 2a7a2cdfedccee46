#include <cstdio>

#include "boot/Play.h"
#include "tools/Gallery.h"

static const char Help[] =
    "tarrowind                       plays in a window, on the stand-in servers of this machine\n"
    "tarrowind --server HOST[:PORT]  plays on that server\n"
    "tarrowind --gallery DIR         writes a picture of every scene to DIR; needs no display\n"
    "tarrowind --gallery DIR 900x640 the same for a window of that size\n";

int main(int argc, char** argv) {
    std::string_view option = argc > 1 ? argv[1] : "";
    if (argc == 1) return Play("127.0.0.1");
    if (option == "--server" && argc == 3) return Play(argv[2]);
    if (option == "--gallery" && (argc == 3 || argc == 4))
        return WriteGallery(argv[2], argc == 4 ? argv[3] : "1138x640");
    bool isAsked = option == "--help" || option == "-h";
    std::fputs(Help, isAsked ? stdout : stderr);
    return isAsked ? 0 : 2;
}
