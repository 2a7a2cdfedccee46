/*
 * Wraps the system's TCP and datagram sockets so that reading, writing and connecting return at
 * once. `Open` takes an address in digits, so a host name goes through `LookUp` first; it starts
 * the connection, and `Connect` later learns how that went. Waiting means asking again in short
 * steps through `WaitFor`, which also gives up when the worker is to end. Errors of the system are
 * thrown by `Fail`, while "not yet" comes back as an ordinary result.
 */
#include "engine/device/Socket.h"

#include <arpa/inet.h>
#include <fcntl.h>
#include <netdb.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cerrno>
#include <memory>
#include <system_error>

#include "engine/base/Clock.h"
#include "engine/device/Worker.h"

namespace {

constexpr float STEP = 0.002f;  // seconds between two looks at a socket that somebody waits for

// `errno` is read as a default argument, at the call, before building the text here could change
// it.
[[noreturn]] void Fail(const char* what, int code = errno) {
    throw Socket::Error(std::string(what) + ": " + std::generic_category().message(code), code);
}

/// Asks `isReady` again and again; false when the time is over or the worker that waits is to end.
template <class F>
bool WaitFor(float seconds, const F& isReady) {
    // `isReady` is asked before the time is looked at, so 0 seconds still means one try. Below 0
    // the end is ignored, and just success or the end of the worker stops the wait.
    float end = Clock::LogTime() + seconds;
    while (!isReady()) {
        if ((seconds >= 0 && Clock::LogTime() >= end) || Worker::IsEnding()) return false;
        Clock::Sleep(STEP);
    }
    return true;
}

// A time of 0 lets `poll` answer at once. It reports errors and hang-ups unasked, so these count
// as ready too and the next call on the socket finds out about them.
bool IsReady(int handle, short events) {
    pollfd asked{handle, events, 0};
    return poll(&asked, 1, 0) > 0;
}

/// Nothing blocks, nothing is inherited, and small packets leave at once.
void Prepare(int handle) {
    int on = 1;
    fcntl(handle, F_SETFL, fcntl(handle, F_GETFL) | O_NONBLOCK);
    fcntl(handle, F_SETFD, FD_CLOEXEC);
    setsockopt(handle, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);
}

using Found = std::unique_ptr<addrinfo, decltype(&freeaddrinfo)>;

Found Find(const std::string& host, const char* port, int flags) {
    addrinfo wanted{};
    // Without a type the system would list each address once for every kind of socket.
    wanted.ai_socktype = SOCK_STREAM;
    wanted.ai_flags = flags;
    addrinfo* first = nullptr;
    int error = getaddrinfo(host.c_str(), port, &wanted, &first);
    // `getaddrinfo` has error codes of its own, which `Fail` would translate wrongly.
    if (error) throw Socket::Error("no address for '" + host + "': " + gai_strerror(error), error);
    return Found(first, &freeaddrinfo);
}

}  // namespace

Socket::Error::Error(const std::string& what, int errorCode) : runtime_error(what), code(errorCode) {}

Socket& Socket::operator=(Socket&& other) noexcept {
    // The old handle moves into `other` and is closed when that one goes.
    std::swap(m_handle, other.m_handle);
    std::swap(m_isConnected, other.m_isConnected);
    return *this;
}

std::vector<std::string> Socket::LookUp(const std::string& host) {
    std::vector<std::string> addresses;
    Found found = Find(host, nullptr, 0);
    for (addrinfo* one = found.get(); one; one = one->ai_next) {
        char text[NI_MAXHOST];
        // Asks for digits, so no name is looked up for the address. One that cannot be turned into
        // text is left out.
        if (getnameinfo(one->ai_addr, one->ai_addrlen, text, sizeof text, nullptr, 0, NI_NUMERICHOST) == 0)
            addresses.emplace_back(text);
    }
    return addresses;
}

bool Socket::IsAddress(const std::string& host) {
    // 16 bytes, room enough for the 4 of an IPv4 address as well.
    in6_addr bytes;
    return inet_pton(AF_INET, host.c_str(), &bytes) == 1 || inet_pton(AF_INET6, host.c_str(), &bytes) == 1;
}

Socket Socket::Open(const std::string& address, int port) {
    return Open(address, port, SOCK_STREAM);
}
Socket Socket::OpenDatagrams(const std::string& address, int port) {
    return Open(address, port, SOCK_DGRAM);
}
Socket Socket::Open(const std::string& address, int port, int kind) {
    // Both flags rule out a look-up: a host name throws here instead of blocking. Of the result
    // just the family and the address are used, so it serves datagrams too.
    Found to = Find(address, std::to_string(port).c_str(), AI_NUMERICHOST | AI_NUMERICSERV);
    Socket opened;
    opened.m_handle = socket(to->ai_family, kind, 0);
    if (!opened) Fail("socket");
    Prepare(opened.m_handle);
    // `EINPROGRESS` is the usual answer of a socket that does not block. When `Fail` throws,
    // `opened` closes its handle on the way out.
    if (connect(opened.m_handle, to->ai_addr, to->ai_addrlen) != 0 && errno != EINPROGRESS) Fail("connect");
    return opened;
}

bool Socket::Connect(float seconds) {
    if (m_isConnected) return true;
    if (!WaitFor(seconds, [this] { return IsReady(m_handle, POLLOUT); })) return false;
    int error = 0;
    socklen_t size = sizeof error;
    // Ready for writing means that the attempt is over, not that it went well. `SO_ERROR` holds
    // the outcome: 0, or a code such as `ECONNREFUSED`.
    getsockopt(m_handle, SOL_SOCKET, SO_ERROR, &error, &size);
    if (error) Fail("connect", error);
    m_isConnected = true;
    return true;
}

Socket Socket::Hold(int port) {
    Socket held;
    held.m_handle = socket(AF_INET, SOCK_STREAM, 0);
    if (!held) Fail("socket");
    Prepare(held.m_handle);
    int on = 1;
    // Lets the port be bound while old connections of it linger. On Linux it also lets two sockets
    // with this option share a port as long as neither listens, which `Listen` needs beside a held
    // one.
    setsockopt(held.m_handle, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_port = htons(static_cast<uint16_t>(port));
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    if (bind(held.m_handle, reinterpret_cast<sockaddr*>(&address), sizeof address) != 0) Fail("bind");
    return held;
}

Socket Socket::Listen(int port) {
    Socket listening = Hold(port);
    if (listen(listening.m_handle, SOMAXCONN) != 0) Fail("listen");
    return listening;
}

Socket Socket::Accept() {
    Socket accepted;
    accepted.m_handle = accept(m_handle, nullptr, nullptr);
    // On Linux an accepted socket does not inherit these settings from the listening one.
    if (accepted) Prepare(accepted.m_handle);
    accepted.m_isConnected = static_cast<bool>(accepted);
    return accepted;
}

int Socket::Port() const {
    sockaddr_in address{};
    socklen_t size = sizeof address;
    // The system is asked because port 0 became a real number in `bind`.
    getsockname(m_handle, reinterpret_cast<sockaddr*>(&address), &size);
    return ntohs(address.sin_port);
}

int Socket::Read(std::span<uint8_t> to) {
    ssize_t count = recv(m_handle, to.data(), to.size(), 0);
    if (count < 0 && errno != EAGAIN && errno != EINTR) Fail("read");
    return static_cast<int>(count);
}

int Socket::Write(std::span<const uint8_t> bytes) {
    // With this flag a connection that the other side closed gives an error, which is thrown, and
    // not a signal that would end the program.
    ssize_t count = send(m_handle, bytes.data(), bytes.size(), MSG_NOSIGNAL);
    if (count < 0 && errno != EAGAIN && errno != EINTR) Fail("write");
    // -1 becomes 0, else `WriteAll` would turn it into a huge offset.
    return static_cast<int>(std::max<ssize_t>(count, 0));
}

bool Socket::WriteAll(std::span<const uint8_t> bytes, float seconds) {
    return WaitFor(seconds, [&] {
        // Cuts off what the system took: when 600 of 1000 bytes went, the next look begins with
        // the other 400.
        bytes = bytes.subspan(static_cast<size_t>(Write(bytes)));
        return bytes.empty();
    });
}

void Socket::WaitForAny(std::span<const Awaited> sockets, float seconds) {
    std::vector<pollfd> asked;
    for (auto [socket, isWriting] : sockets)
        asked.push_back({socket->Handle(), static_cast<short>(isWriting ? POLLOUT : POLLIN), 0});
    // 0.25 seconds become 250 milliseconds; below 0.001 it returns at once. It does not tell which
    // socket is ready, so the caller has to ask each.
    poll(asked.data(), asked.size(), static_cast<int>(seconds * 1000));
}

void Socket::Close() {
    if (m_handle >= 0) close(m_handle);
    m_handle = -1;
    m_isConnected = false;
}
