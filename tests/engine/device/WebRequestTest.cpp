/*
 * Runs web requests, the file cache and the bundle store against a small server in the same
 * thread. The fixture's server gets its turn when the clock sleeps, which happens while frames
 * run, so a test sets `reply`, sends a request, runs frames until it is done and then looks at the
 * result or at `asked`. Files go to a folder inside a temporary one. The last test puts the
 * sandbox's own server in place of the fixture's and fetches real packed content from it.
 */
#include "engine/device/WebRequest.h"

#include <sys/resource.h>

#include <csignal>
#include <filesystem>
#include <fstream>

#include "boot/Content.h"
#include "engine/base/Checksum.h"
#include "engine/device/BundleStore.h"
#include "engine/device/BundleWriter.h"
#include "engine/device/FileCache.h"
#include "engine/device/Socket.h"
#include "sandbox/server/WebServer.h"
#include "tests/TempFolder.h"
#include "tests/engine/objects/ObjectsTest.h"

namespace fs = std::filesystem;

namespace {

/// A web server that answers every request with `reply`, and a folder for what arrives.
class Web : public ObjectsTest {
protected:
    Web() {
        Clock::OnSleep([this] { Serve(); });
    }

    std::string Url(const std::string& path = "/") const {
        return "http://127.0.0.1:" + std::to_string(m_port.Port()) + path;
    }
    static std::string Ok(const std::string& body) {
        return "HTTP/1.1 200 OK\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" + body;
    }

    Ptr<WebRequest> Wait(const Ptr<WebRequest>& request) {
        request->Send();
        return Finish(request);
    }
    // Runs frames until the request is done, 2000 at most, so that a request that hangs fails the
    // test instead of blocking it.
    static Ptr<WebRequest> Finish(const Ptr<WebRequest>& request) {
        for (int i = 0; i < 2000 && !request->IsDone(); ++i) Frame::Run();
        EXPECT_TRUE(request->IsDone());
        return request;
    }
    static std::string Read(const std::string& path) {
        std::ifstream file(path, std::ios::binary);
        return {std::istreambuf_iterator<char>(file), {}};
    }
    // Counts the direct entries of the folder. The check comes first because a directory_iterator
    // throws on a folder that does not exist.
    size_t Files() const {
        return fs::exists(folder) ? static_cast<size_t>(std::distance(fs::directory_iterator(folder), {}))
                                  : 0;
    }

    std::string reply = Ok("hello"), asked;
    bool isSilent = false;
    const TempFolder temp;
    const std::string folder = temp / "files";

private:
    // Takes at most one new visitor a call, then looks at all of them. Answered visitors are
    // closed but stay in the list, hence the check before Read. One read of up to 4096 bytes
    // counts as the whole request, so a test's request has to be small. While `isSilent` is set,
    // what was read is dropped, so clearing it later does not bring an answer to an earlier
    // request.
    void Serve() {
        if (Socket visitor = m_port.Accept()) m_visitors.push_back(std::move(visitor));
        for (Socket& visitor : m_visitors) {
            std::array<uint8_t, 4096> bytes;
            int count = visitor ? visitor.Read(bytes) : 0;
            if (count <= 0 || isSilent) continue;
            asked.assign(bytes.begin(), bytes.begin() + count);
            visitor.WriteAll({reinterpret_cast<const uint8_t*>(reply.data()), reply.size()}, 1);
            // Closing also marks the end of a reply that has no Content-Length.
            visitor.Close();
        }
    }
    // Port 0 lets the system pick a free one, so Url has to ask for the number.
    Socket m_port = Socket::Listen(0);
    std::vector<Socket> m_visitors;
};

}  // namespace

TEST_F(Web, AsksAndAnswers) {
    auto request = WebRequest::Post(Url("/login"), "a=1&b=2");
    request->SetHeader("Pragma", "no-cache");
    // Header names are compared without regard to case, so this replaces the value above instead
    // of adding a second line.
    request->SetHeader("pragma", "akamai");
    // A line break inside a value would start a header of its own, and nothing of that may reach
    // the server.
    request->SetHeader("Bad", "x\r\nInjected: yes");
    std::string heard;
    request->Send([&](WebRequest& done) { heard = done.Body(); });
    // The callback runs in a later frame, not inside Send.
    EXPECT_EQ(heard, "");
    EXPECT_TRUE(Finish(request)->IsFine());
    EXPECT_EQ(heard, "hello");
    EXPECT_EQ(request->Status(), 200);
    EXPECT_EQ(request->Progress(), 1);
    EXPECT_TRUE(asked.starts_with("POST /login HTTP/1.1\r\n")) << asked;
    EXPECT_TRUE(asked.ends_with("\r\n\r\na=1&b=2")) << asked;
    EXPECT_NE(asked.find("pragma: akamai\r\n"), std::string::npos) << asked;
    EXPECT_EQ(asked.find("no-cache"), std::string::npos) << asked;
    EXPECT_EQ(asked.find("Injected"), std::string::npos) << asked;
}

TEST_F(Web, SaysWhatWentWrong) {
    // A 404 is still an answer: it has a status and a body and leaves Error empty, but it does not
    // count as fine.
    reply = "HTTP/1.1 404 Not Found\r\nContent-Length: 4\r\n\r\nnone";
    auto missing = Wait(WebRequest::Get(Url()));
    EXPECT_EQ(missing->Status(), 404);
    EXPECT_EQ(missing->Body(), "none");
    EXPECT_EQ(missing->Error(), "");
    EXPECT_FALSE(missing->IsFine());

    // Nine bytes arrive of the 100 that were promised, and then the connection closes.
    reply = "HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\ncut short";
    EXPECT_NE(Wait(WebRequest::Get(Url()))->Error(), "");

    auto longer = WebRequest::Get(Url());
    longer->SetLimit(4);
    // Without a length the limit can only be noticed while the body arrives: five bytes against
    // four allowed.
    reply = "HTTP/1.1 200 OK\r\n\r\nhello";
    EXPECT_NE(Wait(longer)->Error(), "");

    // Neither a redirect nor a direct request may lead to a local file.
    reply = "HTTP/1.1 302 Found\r\nLocation: file:///etc/hostname\r\n\r\n";
    EXPECT_FALSE(Wait(WebRequest::Get(Url()))->IsFine());
    EXPECT_FALSE(Wait(WebRequest::Get("file:///etc/hostname"))->IsFine());
}

TEST_F(Web, GivesUpInTimeAndWhenTold) {
    isSilent = true;
    auto late = WebRequest::Get(Url());
    late->SetTimeout(2);
    late->Send();
    // Done after 21 frames but not after 19 means that a frame takes about a tenth of a second of
    // test time: 1.9 and 2.1 seconds around the limit of 2.
    for (int i = 0; i < 19; ++i) Frame::Run();
    EXPECT_FALSE(late->IsDone());
    for (int i = 0; i < 2; ++i) Frame::Run();
    EXPECT_EQ(late->Error(), "no answer in time");

    auto cancelled = WebRequest::Get(Url());
    // Cancelling ends the request without calling back, so reaching this callback at all is a
    // failure.
    cancelled->Send([](WebRequest&) { FAIL(); });
    Frame::Run();
    cancelled->Cancel();
    Frame::Run();
    EXPECT_TRUE(cancelled->IsDone());
    EXPECT_FALSE(cancelled->IsFine());
}

TEST_F(Web, AFileAppearsWhenItIsWhole) {
    const std::string path = folder + "/deep/file";
    // Downloads `answer` to `path` and returns the error; an empty text means that the request
    // itself went well.
    auto save = [&](const std::string& answer, uint32_t crc) {
        reply = answer;
        auto request = WebRequest::Get(Url());
        request->SaveTo(path, crc);
        return Wait(request)->Error();
    };
    EXPECT_EQ(save(Ok("old"), Crc32("old")), "");
    EXPECT_EQ(Read(path), "old");
    // The body is complete but its checksum is not 1, so the old file has to stay.
    EXPECT_NE(save(Ok("new"), 1), "");
    EXPECT_NE(save("HTTP/1.1 200 OK\r\nContent-Length: 9\r\n\r\nnew", Crc32("new")), "");
    // The checksum fits, but the body belongs to a 404. The error is not looked at, since a 404
    // leaves it empty; what counts is that the file stays as it was.
    save("HTTP/1.1 404 Not Found\r\n\r\nnew", Crc32("new"));
    EXPECT_EQ(Read(path), "old");
    EXPECT_EQ(save(Ok("new"), Crc32("new")), "");
    EXPECT_EQ(Read(path), "new");
    // Only the file itself may be there, with no partial download left beside it.
    EXPECT_EQ(std::distance(fs::directory_iterator(folder + "/deep"), {}), 1);

    rlimit most{};  // how a full disk looks
    getrlimit(RLIMIT_FSIZE, &most);
    // Only the soft limit drops to 1000 bytes, half of what the body needs. The hard limit stays,
    // so that the soft one can be raised again.
    rlimit little{1000, most.rlim_max};
    // Writing past the limit raises this signal, which ends the process by default. When it is
    // ignored, the write fails with an error instead.
    std::signal(SIGXFSZ, SIG_IGN);
    setrlimit(RLIMIT_FSIZE, &little);
    std::string large(2000, 'x');
    std::string error = save(Ok(large), Crc32(large));
    // The limit holds for the whole process, so it is lifted before anything else is checked or
    // written.
    setrlimit(RLIMIT_FSIZE, &most);
    EXPECT_NE(error.find("cannot be written"), std::string::npos) << error;
    EXPECT_EQ(Read(path), "new");
    EXPECT_EQ(std::distance(fs::directory_iterator(folder + "/deep"), {}), 1);
}

TEST_F(Web, AnswersFromATable) {
    // The table stands in for the network: a row gives a body or an error, and an address without
    // a row gets a 404.
    WebRequest::AnswerFrom({{"http://a/", {.body = "from a"}}, {"http://b/", {.error = "no way"}}});
    EXPECT_EQ(Wait(WebRequest::Get("http://a/"))->Body(), "from a");
    EXPECT_EQ(Wait(WebRequest::Get("http://b/"))->Error(), "no way");
    EXPECT_EQ(Wait(WebRequest::Get("http://c/"))->Status(), 404);
}

TEST_F(Web, FilesAreKeptByTheirKey) {
    FileCache cache(folder);
    EXPECT_EQ(cache.Read("http://a/1.png"), std::nullopt);
    EXPECT_TRUE(cache.Write("http://a/1.png", "one"));
    // The length is given because the text contains a zero byte, at which a plain literal would
    // end.
    EXPECT_TRUE(cache.Write("http://a/2.png", std::string("t\0wo\n", 5)));
    EXPECT_EQ(cache.Read("http://a/1.png"), "one");
    EXPECT_EQ(cache.Read("http://a/2.png"), std::string("t\0wo\n", 5));
    // With a byte missing from its end an entry must count as absent, not come back shortened.
    for (auto& file : fs::directory_iterator(folder)) fs::resize_file(file, fs::file_size(file) - 1);
    EXPECT_EQ(cache.Read("http://a/1.png"), std::nullopt);
    cache.Clear();
    EXPECT_FALSE(fs::exists(folder));
}

TEST_F(Web, ANewBundleTakesTheOldOnesPlaceWhenItIsWhole) {
    auto pack = [](std::string_view text) {
        BundleWriter writer;
        EXPECT_TRUE(writer.Add("text", BundleKind::TEXT, text));
        auto bytes = writer.Bytes();
        return std::string(reinterpret_cast<const char*>(bytes.data()), bytes.size());
    };
    // Size and checksum are taken from the very bytes the server will send, so a download passes
    // only if they arrive unchanged.
    auto version = [](uint32_t number, const std::string& bytes) {
        return BundleVersion{"skin", number, Crc32(bytes), static_cast<uint32_t>(bytes.size())};
    };
    BundleStore store(folder);
    std::string oldBytes = pack("old"), newBytes = pack("new one");
    BundleVersion oldOne = version(1, oldBytes), newOne = version(2, newBytes);
    EXPECT_EQ(store.FindMissing({oldOne}).size(), 1u);
    reply = Ok(oldBytes);
    EXPECT_TRUE(Wait(store.Download(oldOne, Url()))->IsFine());
    EXPECT_TRUE(store.FindMissing({oldOne}).empty());
    EXPECT_EQ(store.Open(oldOne)->ReadText("text"), "old");

    EXPECT_EQ(store.FindMissing({newOne}).size(), 1u);
    // As long as the real bundle but with other content, so the size fits and only the checksum
    // gives it away.
    reply = Ok(std::string(newBytes.size(), 'x'));
    EXPECT_FALSE(Wait(store.Download(newOne, Url()))->IsFine());
    EXPECT_FALSE(store.Open(newOne));
    EXPECT_EQ(store.Open(oldOne)->ReadText("text"), "old");

    reply = Ok(newBytes);
    EXPECT_TRUE(Wait(store.Download(newOne, Url()))->IsFine());
    EXPECT_EQ(store.Open(newOne)->ReadText("text"), "new one");
    // Both versions share the name "skin", so the old one goes once the new one is in place, and
    // Size counts the new bytes alone.
    EXPECT_FALSE(store.Has(oldOne));
    EXPECT_EQ(store.Size(), static_cast<int64_t>(newBytes.size()));
    store.Remove("skin");
    EXPECT_EQ(Files(), 0u);
}

TEST_F(Web, ReadsTheVersionFile) {
    // The version is the largest 32-bit unsigned number, which would not survive a signed int or a
    // float. The unknown field "more" is passed over.
    auto versions = BundleStore::ReadVersions(
        R"({"bundles": [{"bundleName": "skin", "version": 4294967295, "crc": 2, "size": 3, "more": []}]})");
    ASSERT_TRUE(versions);
    ASSERT_EQ(versions->size(), 1u);
    EXPECT_EQ(versions->at(0).version, 4294967295);
    // Each of these gives no list and exactly one line in the log. The last is well formed, but
    // its name would lead out of the store's folder.
    for (const char* bad : {"", "<html>", "[]", R"({"bundles": 1})", R"({"bundles": [{"bundleName": "a"}]})",
                            R"({"bundles": [{"bundleName": "../a", "version": 1, "crc": 2, "size": 3}]})"}) {
        m_log.clear();
        EXPECT_FALSE(BundleStore::ReadVersions(bad)) << bad;
        EXPECT_EQ(m_log.size(), 1u) << bad;
    }
}

TEST_F(Web, WhatThePackerMakesArrives) {
    WebServer server(0, Content::Folder());
    // Takes the place of the fixture's callback, so from here on sleeping serves the packed
    // content.
    Clock::OnSleep([&] { server.Poll(); });
    std::string base = "http://127.0.0.1:" + std::to_string(server.Port()) + "/";
    auto versions = BundleStore::ReadVersions(Wait(WebRequest::Get(base + "Versions.txt"))->Body());
    ASSERT_TRUE(versions);
    auto isSmaller = [](auto& a, auto& b) { return a.size < b.size; };
    BundleVersion smallest = *std::min_element(versions->begin(), versions->end(), isSmaller);
    BundleStore store(folder);
    auto download = store.Download(smallest, base + smallest.name);
    EXPECT_TRUE(Wait(download)->IsFine()) << download->Error();
    EXPECT_EQ(download->Received(), smallest.size);
    EXPECT_TRUE(store.Open(smallest));
}
