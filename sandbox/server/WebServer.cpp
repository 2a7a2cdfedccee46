#include "sandbox/server/WebServer.h"

#include <charconv>
#include <filesystem>
#include <fstream>
#include <optional>

#include "engine/base/Log.h"

namespace {

constexpr size_t LONGEST_REQUEST = 16 * 1024;

std::string Reply(const char* status, std::string_view content, bool withContent) {
    std::string reply = std::string("HTTP/1.1 ") + status +
                        "\r\nContent-Length: " + std::to_string(content.size()) +
                        "\r\nConnection: close\r\n\r\n";
    if (withContent) reply += content;
    return reply;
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
        if (i + 3 > target.size() || std::from_chars(digits, digits + 2, code, 16).ptr != digits + 2)
            return {};
        path += static_cast<char>(code);
        i += 2;
    }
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
    if (visit.reply.empty()) {
        std::array<uint8_t, 4096> bytes;
        int count = visit.socket.Read(bytes);
        if (count == 0) return false;
        if (count > 0) visit.request.append(bytes.begin(), bytes.begin() + count);
        if (visit.request.find("\r\n\r\n") != std::string::npos)
            visit.reply = Answer(visit.request);
        else if (visit.request.size() > LONGEST_REQUEST)
            return false;
    }
    auto* rest = reinterpret_cast<const uint8_t*>(visit.reply.data()) + visit.sent;
    visit.sent += static_cast<size_t>(visit.socket.Write({rest, visit.reply.size() - visit.sent}));
    return visit.reply.empty() || visit.sent < visit.reply.size();
}

void WebServer::ListSockets(std::vector<const Socket*>& sockets) const {
    sockets.push_back(&m_port);
    for (auto& visit : m_visits) sockets.push_back(&visit->socket);
}

std::string WebServer::Answer(std::string_view request) const {
    std::string_view method = request.substr(0, request.find(' '));
    std::string_view rest = request.substr(std::min(method.size() + 1, request.size()));
    bool isGet = method == "GET";
    if (!isGet && method != "HEAD") return Reply("405 Method Not Allowed", "", true);
    auto path = Path(rest.substr(0, rest.find(' ')));
    if (!path) return Reply("400 Bad Request", "", isGet);
    std::string content;
    if (Find(*path, content)) return Reply("200 OK", content, isGet);
    Log::Info("The web server has no " + *path);
    return Reply("404 Not Found", "", isGet);
}

bool WebServer::Find(const std::string& path, std::string& content) const {
    if (auto page = m_pages.find(path); page != m_pages.end()) {
        content = page->second();
        return true;
    }
    std::string name = m_folder + path;
    std::ifstream file(name, std::ios::binary);
    if (!std::filesystem::is_regular_file(name) || !file) return false;
    content.assign(std::istreambuf_iterator<char>(file), {});
    return true;
}
