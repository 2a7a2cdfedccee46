#pragma once
#include <deque>
#include <functional>
#include <memory>
#include <vector>

#include "engine/device/Socket.h"

/// The line between a client and a server, which can cut, delay, split, join and garble what passes. The
/// client connects to its port; it connects on to the server's.
class FaultLine {
public:
    explicit FaultLine(int serverPort);

    int Port() const { return m_held.Port(); }
    void SetServer(int port) { m_serverPort = port; }
    void Poll();

    using Bytes = std::vector<uint8_t>;

    /// What happens to what passes in one direction; changes at any time.
    struct Faults {
        float delay = 0;                           // seconds
        size_t piece = 0;                          // bytes that go on at each poll; 0: all
        int cutAfter = -1;                         // so many bytes the connection ends; below 0: never
        bool isHeld = false;                       // all waits, and goes on in one piece later
        std::function<void(Bytes& bytes)> garble;  // may also add and remove
    };
    Faults toClient, toServer;

    void Cut();    // ends every connection
    void Close();  // and takes no others: the server is absent
    void Open();
    int Connections() const { return m_connections; }  // so far

private:
    struct Way {
        std::deque<std::pair<float, Bytes>> waiting;  // when it may go on
    };
    struct Pair {
        Socket client, server;
        Way toClient, toServer;
    };
    static bool Pass(Socket& from, Socket& to, Way& way, Faults& faults);

    int m_serverPort;
    const Socket m_held;  // the port, also while it is closed
    Socket m_port;
    int m_connections = 0;
    std::vector<std::unique_ptr<Pair>> m_pairs;
};
