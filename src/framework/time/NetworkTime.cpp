/*
 * Asks the listed servers for the time by NTP over UDP, one after another, and turns the first
 * useful answer into the device's local time. Ask reports each failure it finds by throwing; the
 * loop in GetNetworkTime catches that, logs it and goes on to the next server. When the list is
 * empty or used up, the device's own clock is the answer.
 */
#include "framework/time/NetworkTime.h"

#include <array>

#include "engine/base/Clock.h"
#include "engine/base/Static.h"
#include "engine/device/Socket.h"
#include "framework/Logging.h"
#include "framework/time/ServerTime.h"

namespace {

Static<std::vector<UtilFunction::TimeServer>> s_servers;

/// The server's time, in seconds since 1970. Throws when no useful answer comes.
int64_t Ask(const UtilFunction::TimeServer& server) {
    constexpr float PATIENCE = 3;                      // seconds
    constexpr int64_t FROM_1900_TO_1970 = 2208988800;  // seconds
    constexpr size_t SENT_AT = 40;                     // place of the time in the answer
    std::array<uint8_t, 48> packet{27};                // a client's question, version 3

    Socket socket = Socket::OpenDatagrams(Socket::LookUp(server.host).back(), server.port);
    socket.Write(packet);
    float end = Clock::LogTime() + PATIENCE;
    // The answer overwrites the question in the same buffer. A read of another length than 48
    // counts as no answer yet, so polling goes on until the patience ends.
    while (socket.Read(packet) != static_cast<int>(packet.size())) {
        if (Clock::LogTime() >= end) throw std::runtime_error("no answer");
        Clock::Sleep(0.01f);
    }
    uint32_t since1900 = 0;
    // The four bytes come with the highest first: 0, 0, 1, 2 make 258.
    for (size_t i = 0; i < 4; ++i) since1900 = since1900 << 8 | packet[SENT_AT + i];
    if (since1900 == 0) throw std::runtime_error("it does not know the time");
    // The count began anew in 2036; what would lie before 1968 comes from after that.
    int64_t seconds = since1900 < 0x80000000 ? since1900 + (int64_t{1} << 32) : since1900;
    // A count of 1 was raised to 4294967297 above and gives 2085978497, in February 2036.
    return seconds - FROM_1900_TO_1970;
}

}  // namespace

namespace UtilFunction {

std::vector<TimeServer>& TimeServers() {
    return *s_servers;
}

DateTime GetNetworkTime() {
    Trace(" ---> DebugLoadTime , name=UtilFunction::GetNetworkTime() #1");
    const std::vector<TimeServer>& servers = TimeServers();
    for (size_t i = 0; i < servers.size(); ++i) {
        float start = Clock::LogTime();
        try {
            int64_t seconds = Ask(servers[i]);
            Trace(" ---> DebugLoadTime , name=UtilFunction::GetNetworkTime() #9, networkDateTime=" +
                  FormatTime("yyyy-MM-dd HH:mm:ss", DateTime::FromSeconds(seconds)));
            return DateTime::FromSeconds(seconds + Clock::LocalOffset(seconds));
        } catch (const std::exception& error) {
            LogWarning(
                Format("*** Warning GetNetworkTime(), n1={0}, ntpServer={1}, nDeltaTime={2}, Length={3}: {4}",
                       i, servers[i].host, Clock::LogTime() - start, servers.size(), error.what()));
        }
    }
    // GetNowTimeSecond is local time already, so no offset is added here.
    return DateTime::FromSeconds(GetNowTimeSecond());
}

}  // namespace UtilFunction
