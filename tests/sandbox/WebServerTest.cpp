/*
 * Asks a running WebServer over real local sockets for files, pages and bad paths, polling it by
 * hand between the client's writes and reads.
 */
#include <filesystem>
#include <fstream>

#include "sandbox/server/WebServer.h"

#include <gtest/gtest.h>

#include "engine/base/Clock.h"
#include "engine/base/Static.h"
#include "tests/TempFolder.h"

namespace {

TEST(WebServer, GivesFilesOfItsFolderAndPagesAndNothingElse) {
    Clock::UseTestClock();
    TempFolder folder;
    std::filesystem::create_directory(folder / "inner");
    std::ofstream(folder / "inner/a b.txt") << "content";
    std::ofstream(folder / "x.secret") << "secret";
    // Port 0 lets the system choose a free one, which Port() then tells.
    WebServer server(0, folder / "inner");
    server.SetPage("/status", [] { return "up"; });

    auto ask = [&](const std::string& request) {
        Socket socket = Socket::Open("127.0.0.1", server.Port());
        EXPECT_TRUE(socket.Connect(1));
        // One byte for each poll, so the server has to gather a request over many polls.
        for (char c : request) {  // in pieces
            socket.Write({reinterpret_cast<const uint8_t*>(&c), 1});
            server.Poll();
        }
        std::vector<uint8_t> bytes(1000);
        server.Poll();
        int count = std::max(0, socket.Read(bytes));
        std::string reply(bytes.begin(), bytes.begin() + count);
        // Gives the status and the body. Without a blank line npos + 4 wraps round to 3, and min
        // keeps substr from throwing on an empty reply.
        return reply.substr(0, 12) + "|" + reply.substr(std::min(reply.size(), reply.find("\r\n\r\n") + 4));
    };
    EXPECT_EQ(ask("GET /a%20b.txt?v=3 HTTP/1.1\r\nHost: x\r\n\r\n"), "HTTP/1.1 200|content");
    EXPECT_EQ(ask("HEAD /a%20b.txt HTTP/1.1\r\n\r\n"), "HTTP/1.1 200|");
    EXPECT_EQ(ask("GET /status HTTP/1.1\r\n\r\n"), "HTTP/1.1 200|up");
    EXPECT_EQ(ask("GET /none HTTP/1.1\r\n\r\n"), "HTTP/1.1 404|");
    EXPECT_EQ(ask("GET / HTTP/1.1\r\n\r\n"), "HTTP/1.1 404|");
    // Longer than the 255 characters that common file systems allow in a name; this too must end
    // as not found.
    EXPECT_EQ(ask("GET /" + std::string(300, 'a') + " HTTP/1.1\r\n\r\n"), "HTTP/1.1 404|");
    EXPECT_EQ(ask("POST /status HTTP/1.1\r\n\r\n"), "HTTP/1.1 405|");
    // Paths that climb out, lack the leading slash or hold a broken escape are refused with 400,
    // even where a file exists there.
    for (const char* path : {"/../x.secret", "/../../x.secret", "/%2e%2e/x", "x", "/%zz", "/%4", ""})
        EXPECT_EQ(ask(std::string("GET ") + path + " HTTP/1.1\r\n\r\n"), "HTTP/1.1 400|") << path;

    // A large file comes whole, and no poll takes more than a piece of it.
    constexpr size_t LARGE = 3'000'000;
    // The different last byte shows that the very end has arrived.
    std::ofstream(folder / "inner/large") << std::string(LARGE - 1, 'x') << 'y';
    Socket socket = Socket::Open("127.0.0.1", server.Port());
    ASSERT_TRUE(socket.Connect(1));
    std::string request = "GET /large HTTP/1.1\r\n\r\n", reply;
    socket.Write({reinterpret_cast<const uint8_t*>(request.data()), request.size()});
    std::vector<uint8_t> bytes(LARGE);
    int polls = 0;
    // A negative count means nothing has come yet; 0 means the server has closed the connection,
    // which ends the reply.
    for (int count = -1; count != 0; ++polls) {
        server.Poll();
        if ((count = socket.Read(bytes)) > 0) reply.append(bytes.begin(), bytes.begin() + count);
    }
    EXPECT_EQ(reply.size() - reply.find("\r\n\r\n") - 4, LARGE);
    EXPECT_EQ(reply.back(), 'y');
    EXPECT_GT(polls, 10);
    StaticBase::ResetAll();
}

}  // namespace
