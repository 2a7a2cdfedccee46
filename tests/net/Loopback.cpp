#include "tests/net/Loopback.h"

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>

/// A socket that is connected to itself.
static int OpenMirror() {
    int mirror = socket(AF_INET, SOCK_DGRAM | SOCK_CLOEXEC, 0);
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    auto* place = reinterpret_cast<sockaddr*>(&address);
    bind(mirror, place, size);
    getsockname(mirror, place, &size);
    EXPECT_EQ(connect(mirror, place, size), 0);
    return mirror;
}

void SettleLoopback() {
    static const int mirror = OpenMirror();
    for (int step = 0; step < 3;
         ++step) {  // a new connection takes three messages, each in answer to the last
        char byte = 1;
        if (send(mirror, &byte, 1, 0) == 1) recv(mirror, &byte, 1, 0);
    }
}
