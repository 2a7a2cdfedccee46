#pragma once
#include <atomic>
#include <memory>
#include <string>

#include "engine/device/Worker.h"

/// Where a server is. The name of its host is looked up in the background, for that can take seconds.
class HostAddress {
public:
    void Set(const std::string& host, int port);
    bool IsSet() const { return !m_host.empty() && m_port != 0; }

    void LookUp();  // anew, unless it is known
    bool IsLookingUp() const { return m_search && !m_search->isDone; }
    /// For `Socket::Open`; empty when nobody knows the host.
    const std::string& Address() const;
    int Port() const { return m_port; }

private:
    struct Search {
        const std::string host;
        std::string address;  // to be read when it is done
        std::atomic<bool> isDone = false;
    };
    std::string m_host;
    int m_port = 0;
    std::shared_ptr<Search> m_search;
    std::unique_ptr<Worker> m_worker;
};
