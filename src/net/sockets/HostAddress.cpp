/*
 * Looks a host name up on a worker, which shares a `Search` with this object. `isDone` is set
 * after `address` is written, and readers test it first.
 */
#include "net/sockets/HostAddress.h"

#include "engine/device/Socket.h"
#include "framework/Logging.h"

void HostAddress::Set(const std::string& host, int port) {
    m_port = port;
    if (m_host == host) return;
    m_host = host;
    m_worker.reset();
    m_search.reset();
    if (!host.empty()) LookUp();
}

void HostAddress::LookUp() {
    if (IsLookingUp() || !Address().empty()) return;
    auto search = m_search = std::make_shared<Search>(m_host);
    if (Socket::IsAddress(m_host)) {
        search->address = m_host;
        search->isDone = true;
        return;
    }
    m_worker = std::make_unique<Worker>([search] {
        try {
            if (!search->isDone) search->address = Socket::LookUp(search->host).back();
        } catch (const Socket::Error&) {
            // The address stays empty but the search still ends, so a later `LookUp` can try
            // again.
            UtilFunction::LogError("Invalid address. -> " + search->host);
        }
        search->isDone = true;
        return Worker::Rest{-1};
    });
}

const std::string& HostAddress::Address() const {
    static const std::string unknown;
    return m_search && m_search->isDone ? m_search->address : unknown;
}
