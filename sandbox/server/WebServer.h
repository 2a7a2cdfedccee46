#pragma once
#include <fstream>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/device/Socket.h"

/// The web host: gives the files of one folder, and pages that code writes. Answers GET and HEAD, one request
/// for each connection.
class WebServer {
public:
    using Page = std::function<std::string()>;

    WebServer(int port, std::string folder);

    int Port() const { return m_port.Port(); }
    void Poll();
    void ListSockets(std::vector<Socket::Awaited>& sockets) const;

    /// `path` begins with a slash; a page hides a file of its name.
    void SetPage(const std::string& path, Page page) { m_pages[path] = std::move(page); }
    /// The folder's files are also found under this path, which begins and ends with a slash.
    void AddAlias(std::string path) { m_aliases.push_back(std::move(path)); }
    void SetFolder(std::string folder) { m_folder = std::move(folder); }

private:
    struct Visit {
        Socket socket;
        std::string request;
        bool isAnswered = false;
        std::string unsent;
        std::ifstream file;  // follows that, piece by piece
    };
    bool Serve(Visit& visit);
    void Answer(Visit& visit) const;
    static bool Send(Visit& visit);

    Socket m_port;
    std::string m_folder;
    std::map<std::string, Page> m_pages;
    std::vector<std::string> m_aliases;
    std::vector<std::unique_ptr<Visit>> m_visits;
};
