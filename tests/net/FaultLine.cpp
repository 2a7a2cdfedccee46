/*
 * Relays bytes between pairs of sockets and applies the faults on the way. Poll accepts clients,
 * opens a socket to the server for each and drops a pair as soon as Pass reports its end or a
 * socket throws. Bytes move only within Poll, so the test decides when they travel. The faults
 * belong to the line and not to a pair, so a new connection meets them too.
 */
#include "tests/net/FaultLine.h"

#include "engine/base/Clock.h"

FaultLine::FaultLine(int serverPort)
    : m_serverPort(serverPort), m_held(Socket::Hold(0)), m_port(Socket::Listen(Port())) {}

void FaultLine::Poll() {
    while (Socket client = m_port.Accept()) {
        ++m_connections;
        auto pair = std::make_unique<Pair>();
        pair->client = std::move(client);
        pair->server = Socket::Open("127.0.0.1", m_serverPort);
        m_pairs.push_back(std::move(pair));
    }
    std::erase_if(m_pairs, [this](auto& pair) {
        try {
            if (!pair->server.Connect()) return false;
            return !Pass(pair->server, pair->client, pair->toClient, toClient) ||
                   !Pass(pair->client, pair->server, pair->toServer, toServer);
        } catch (const Socket::Error&) {
            return true;
        }
    });
}

/// False once the connection must end.
bool FaultLine::Pass(Socket& from, Socket& to, Way& way, Faults& faults) {
    Bytes bytes(65536);
    int count;
    while ((count = from.Read(bytes)) > 0) {
        Bytes taken(bytes.begin(), bytes.begin() + count);
        if (faults.garble) faults.garble(taken);
        way.waiting.emplace_back(Clock::LogTime() + faults.delay, taken);
    }
    if (faults.isHeld) return true;
    Bytes going;
    while (!way.waiting.empty() && way.waiting.front().first <= Clock::LogTime()) {
        auto& [due, next] = way.waiting.front();
        going.insert(going.end(), next.begin(), next.end());
        way.waiting.pop_front();
    }
    if (faults.piece && going.size() > faults.piece) {
        // The rest goes back in front, due at once, so that the order of the bytes holds.
        way.waiting.emplace_front(0,
                                  Bytes(going.begin() + static_cast<ptrdiff_t>(faults.piece), going.end()));
        going.resize(faults.piece);
    }
    bool isCut = faults.cutAfter >= 0 && going.size() >= static_cast<size_t>(faults.cutAfter);
    if (isCut) going.resize(static_cast<size_t>(faults.cutAfter));
    // Counts down over several polls: from 10, with 4 bytes passed, 6 are left. The cut sets it to
    // -1, so the next connection is spared.
    if (faults.cutAfter >= 0) faults.cutAfter = isCut ? -1 : faults.cutAfter - static_cast<int>(going.size());
    if (!going.empty()) to.WriteAll(going, 1);
    // A read of 0 is the sender's end, but what still waits is delivered first.
    return !isCut && (count != 0 || !way.waiting.empty());
}

void FaultLine::Cut() {
    m_pairs.clear();
}
void FaultLine::Close() {
    Cut();
    m_port.Close();
}
void FaultLine::Open() {
    m_port = Socket::Listen(Port());
}
