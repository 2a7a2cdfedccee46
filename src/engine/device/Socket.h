#pragma once
#include <cstdint>
#include <span>
#include <stdexcept>
#include <string>
#include <vector>

/// A TCP connection, a port that takes connections in, or a way for datagrams. It never blocks by itself: it
/// is asked again, and who has to wait does so through `Clock::Sleep`, in short steps.
///
/// What fails throws `Socket::Error` and leaves the socket for its owner to close.
class Socket {
public:
    struct Error : std::runtime_error {
        Error(const std::string& what, int errorCode);
        int code;  // the system's
    };

    Socket() = default;  // none
    Socket(Socket&& other) noexcept : m_handle(other.m_handle), m_isConnected(other.m_isConnected) {
        other.m_handle = -1;
    }
    Socket& operator=(Socket&& other) noexcept;
    ~Socket() { Close(); }

    /// The addresses of a host, as texts; an address text gives itself. Blocks while the system looks it up.
    static std::vector<std::string> LookUp(const std::string& host);
    static bool IsAddress(const std::string& host);  // nobody has to look it up

    /// Begins to connect; `Connect` finishes it.
    static Socket Open(const std::string& address, int port);
    /// True once it is connected. Waits up to so many seconds for that; below 0 as long as the system tries.
    bool Connect(float seconds = 0);

    /// Takes connections from this machine only. Port 0: any free one.
    static Socket Listen(int port);
    /// Sends and takes datagrams of that address: each `Write` is one, and so is each `Read`.
    static Socket OpenDatagrams(const std::string& address, int port);
    /// Keeps a port from everybody else; `Listen` still gets it. Who connects meanwhile is refused.
    static Socket Hold(int port);
    Socket Accept();  // none when nobody waits
    int Port() const;

    /// How many bytes were there; -1 when there are none yet, 0 when the other side has closed.
    int Read(std::span<uint8_t> to);
    /// How many went without waiting.
    int Write(std::span<const uint8_t> bytes);
    /// Writes all; false when the other side did not take them within so many seconds.
    bool WriteAll(std::span<const uint8_t> bytes, float seconds);

    void Close();

    /// Sleeps until one of them has something to read or to take in, or takes what waits to be written, or
    /// for so many seconds: for a program that does nothing else. It knows no test clock.
    struct Awaited {
        const Socket* socket;
        bool isWriting = false;
    };
    static void WaitForAny(std::span<const Awaited> sockets, float seconds);

    bool IsConnected() const { return m_isConnected; }
    explicit operator bool() const { return m_handle >= 0; }
    int Handle() const { return m_handle; }

private:
    static Socket Open(const std::string& address, int port, int kind);

    int m_handle = -1;
    bool m_isConnected = false;
};
