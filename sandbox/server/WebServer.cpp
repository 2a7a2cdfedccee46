/*
 * Serves each visit in steps, so that a slow visitor does not hold up a poll. Serve collects the
 * request until its head is complete, Answer chooses the reply once, and Send passes it on over as
 * many polls as it takes. A visit that is over is erased, and its socket goes with it.
 */
#include "sandbox/server/WebServer.h"

#include <charconv>
#include <filesystem>
#include <optional>

#include "engine/base/Log.h"

namespace {

constexpr size_t LONGEST_REQUEST = 16 * 1024;
constexpr size_t FILE_PIECE = 256 * 1024;  // read at one poll, so that the other servers keep their turn

std::string ReplyHead(const char* status, uintmax_t length = 0) {
    return std::string("HTTP/1.1 ") + status + "\r\nContent-Length: " + std::to_string(length) +
           "\r\nConnection: close\r\n\r\n";
}

/// The path without its query, with %20 and the like as they are meant; none when it is malformed.
std::optional<std::string> Path(std::string_view target) {
    std::string path;
    target = target.substr(0, target.find('?'));
    for (size_t i = 0; i < target.size(); ++i) {
        if (target[i] != '%') {
            path += target[i];
            continue;
        }
        unsigned code = 0;
        const char* digits = target.data() + i + 1;
        // Both digits must be there and be hexadecimal: "%20" gives 32, a space, while "%2" at the
        // end or "%2g" makes the path malformed.
        if (i + 3 > target.size() || std::from_chars(digits, digits + 2, code, 16).ptr != digits + 2)
            return {};
        path += static_cast<char>(code);
        i += 2;
    }
    // Tested after decoding, so that ".." written as "%2e%2e" is refused as well. A zero byte
    // would cut the file name short.
    bool climbs = path.find("..") != std::string::npos || path.find('\\') != std::string::npos;
    if (path.empty() || path[0] != '/' || climbs || path.find('\0') != std::string::npos) return {};
    return path;
}

}  // namespace

WebServer::WebServer(int port, std::string folder)
    : m_port(Socket::Listen(port)), m_folder(std::move(folder)) {}

void WebServer::Poll() {
    while (Socket socket = m_port.Accept())
        m_visits.push_back(std::make_unique<Visit>(Visit{std::move(socket)}));
    std::erase_if(m_visits, [this](auto& visit) {
        try {
            return !Serve(*visit);
        } catch (const Socket::Error&) {  // the visitor is gone
            return true;
        }
    });
}

/// False once the visit is over.
bool WebServer::Serve(Visit& visit) {
    if (!visit.isAnswered) {
        std::array<uint8_t, 4096> bytes;
        int count = visit.socket.Read(bytes);
        if (count == 0) return false;
        if (count > 0) visit.request.append(bytes.begin(), bytes.begin() + count);
        // The limit counts only while the head is incomplete; a visit that exceeds it is dropped
        // without a reply.
        if (visit.request.find("\r\n\r\n") == std::string::npos)
            return visit.request.size() <= LONGEST_REQUEST;
        Answer(visit);
        visit.isAnswered = true;
    }
    return Send(visit);
}

/// False when all has gone.
bool WebServer::Send(Visit& visit) {
    // Refilled only below one piece, so less than two pieces are ever in memory: 100 KiB left over
    // grow to at most 356 KiB.
    if (size_t size = visit.unsent.size(); visit.file.is_open() && size < FILE_PIECE) {
        visit.unsent.resize(size + FILE_PIECE);
        visit.file.read(&visit.unsent[size], FILE_PIECE);
        visit.unsent.resize(size + static_cast<size_t>(visit.file.gcount()));
        // A read that comes up short marks the end. A file of exactly one piece stays open until
        // the next read yields nothing.
        if (!visit.file) visit.file.close();
    }
    auto* bytes = reinterpret_cast<const uint8_t*>(visit.unsent.data());
    visit.unsent.erase(0, static_cast<size_t>(visit.socket.Write({bytes, visit.unsent.size()})));
    return !visit.unsent.empty() || visit.file.is_open();
}

void WebServer::ListSockets(std::vector<Socket::Awaited>& sockets) const {
    sockets.push_back({&m_port});
    // Before the answer a visit waits for input, afterwards for room to write.
    for (auto& visit : m_visits) sockets.push_back({&visit->socket, visit->isAnswered});
}

void WebServer::Answer(Visit& visit) const {
    std::string_view request = visit.request;
    std::string_view method = request.substr(0, request.find(' '));
    // Without a space the whole request counts as the method; the minimum keeps substr from
    // throwing then.
    std::string_view rest = request.substr(std::min(method.size() + 1, request.size()));
    auto path = Path(rest.substr(0, rest.find(' ')));
    // The alias loses all but its last slash: with "/files/", "/files/a.txt" becomes "/a.txt".
    // Each further alias is tried on the shortened path.
    for (const std::string& alias : m_aliases)
        if (path && path->starts_with(alias)) path->erase(0, alias.size() - 1);
    bool isGet = method == "GET";
    std::error_code missing;
    if (!isGet && method != "HEAD") {
        visit.unsent = ReplyHead("405 Method Not Allowed");
    } else if (!path) {
        visit.unsent = ReplyHead("400 Bad Request");
    } else if (auto page = m_pages.find(*path); page != m_pages.end()) {
        // Written for HEAD too, since the head must tell its length.
        std::string content = page->second();
        visit.unsent = ReplyHead("200 OK", content.size()) + (isGet ? content : "");
    } else if (uintmax_t size = std::filesystem::file_size(m_folder + *path, missing); !missing) {
        visit.unsent = ReplyHead("200 OK", size);
        if (isGet) visit.file.open(m_folder + *path, std::ios::binary);
    } else {
        Log::Info("The web server has no " + *path);
        visit.unsent = ReplyHead("404 Not Found");
    }
}
