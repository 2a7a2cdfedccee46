/*
 * Asks a time server over a datagram socket and reads its answer. Connect writes the question into
 * NTPData, sends it, and receives the answer into the same bytes, from which the getters work out
 * their values at each call. RoundTripDelay and LocalClockOffset also need ReceptionTimestamp, so
 * they mean something only after Connect has taken it. The server's times are UTC and get the
 * device's zone added, to be comparable with the local time that was sent.
 */
#include "framework/time/NTPClient.h"

#include <netdb.h>
#include <netinet/in.h>

#include <cmath>

#include "engine/base/Calendar.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/device/Socket.h"

namespace {

constexpr size_t offRootDelay = 4, offRootDispersion = 8, offReferenceID = 12, offReferenceTimestamp = 16,
                 offOriginateTimestamp = 24, offReceiveTimestamp = 32, offTransmitTimestamp = 40;
// The 25567 days from 1900, where NTP starts counting, to 1970, where the device's clock does.
constexpr int64_t SECONDS_BEFORE_1970 = 2208988800;

int64_t ZoneMilliseconds() {
    return Clock::LocalOffset(Clock::DeviceTime() / 1000) * 1000;
}

int64_t WallClock() {
    return Clock::DeviceTime() + SECONDS_BEFORE_1970 * 1000 + ZoneMilliseconds();
}

}  // namespace

void NTPClient::Initialize() {
    constexpr uint8_t CLIENT_OF_VERSION_3 = 27;
    // The other 47 bytes become zero, which clears an earlier answer. 27 is 3 * 8 + 3: version 3,
    // mode 3 for a client.
    NTPData = {CLIENT_OF_VERSION_3};
    SetTransmitTimestamp(WallClock());
}

void NTPClient::Connect(bool UpdateSystemTime) {
    constexpr float LONGEST_WAIT = 3;
    Socket socket = Socket::OpenDatagrams(Socket::LookUp(TimeServer).at(0), m_port);
    // Comes after the lookup of the host, so that the time this takes does not count as part of
    // the round trip.
    Initialize();
    socket.Write(NTPData);
    int length = -1;
    // Read is tried again every hundredth of a second while it returns a negative length.
    for (float end = Clock::LogTime() + LONGEST_WAIT; (length = socket.Read(NTPData)) < 0;
         Clock::Sleep(0.01f))
        if (Clock::LogTime() >= end) throw std::runtime_error("No response from " + TimeServer);
    // A shorter answer would leave bytes of the question in place, to be read as the server's.
    if (length < std::ssize(NTPData) || !IsResponseValid())
        throw std::runtime_error("Invalid response from " + TimeServer);
    ReceptionTimestamp = WallClock();
    if (UpdateSystemTime) SetTime();
}

void NTPClient::SetTime() {
    throw std::runtime_error("The clock of this device cannot be set");
}

// The packet has its high byte in front. The caller keeps `at` at 44 or below, since the array
// does not check it.
uint32_t NTPClient::Word(size_t at) const {
    uint32_t word = 0;
    for (size_t i = 0; i < 4; ++i) word = word << 8 | NTPData[at + i];
    return word;
}

// The second word counts parts of 2^32 of a second: 0x80000000 gives 500 ms.
int64_t NTPClient::Stamp(size_t at) const {
    return int64_t{Word(at)} * 1000 + (int64_t{Word(at + 4)} * 1000 >> 32);
}

// The reverse of Stamp: 1500 becomes second 1 and fraction 0x80000000. Both directions round down,
// so a time may read back 1 ms earlier.
void NTPClient::SetTransmitTimestamp(int64_t time) {
    auto stamp = static_cast<uint64_t>(time / 1000) << 32 | (static_cast<uint64_t>(time % 1000) << 32) / 1000;
    for (size_t i = 8; i-- > 0; stamp >>= 8) NTPData[offTransmitTimestamp + i] = static_cast<uint8_t>(stamp);
}

// The packet counts modes from 1 and the enum from 0: a first byte of 28 has mode 4, which is
// Server. 0, 6 and 7 are Unknown.
NTPClient::_Mode NTPClient::Mode() const {
    int mode = NTPData[0] & 7;
    return mode >= 1 && mode <= 5 ? static_cast<_Mode>(mode - 1) : _Mode::Unknown;
}

// 2 to 15 are all secondary servers, hence the cut at 2.
NTPClient::_Stratum NTPClient::Stratum() const {
    return NTPData[1] > 15 ? _Stratum::Reserved : static_cast<_Stratum>(std::min<int>(NTPData[1], 2));
}

// The byte is a signed power of two: 6 means 64 seconds. The cap at 31 keeps the shift within the
// 32 bits.
uint32_t NTPClient::PollInterval() const {
    int power = static_cast<int8_t>(NTPData[2]);
    return power < 0 ? 0 : 1u << std::min(power, 31);
}

// Also a power of two, in seconds: -10 gives 1000 / 1024, about 0.98 ms.
double NTPClient::Precision() const {
    return std::ldexp(1000.0, static_cast<int8_t>(NTPData[3]));
}
// Seconds with 16 bits after the point, so 65536 is 1000 ms. Unlike the dispersion, the delay is
// signed.
double NTPClient::RootDelay() const {
    return static_cast<int32_t>(Word(offRootDelay)) / 65.536;
}
double NTPClient::RootDispersion() const {
    return Word(offRootDispersion) / 65.536;
}

// What the four bytes mean depends on stratum and version: characters for a primary server, an
// IPv4 address for a secondary one of version 3. That address is looked up by name, which can
// block; NI_NAMEREQD makes an address without a name fail, giving "N/A".
std::string NTPClient::ReferenceID() const {
    const uint8_t* id = &NTPData[offReferenceID];
    if (Stratum() == _Stratum::Reserved) return {};
    if (Stratum() != _Stratum::SecondaryReference) return std::string(id, id + 4);
    if (VersionNumber() == 4) return Format("{0:x8}", Word(offReferenceID));
    sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(Word(offReferenceID))}};
    char host[NI_MAXHOST];
    if (VersionNumber() != 3 || getnameinfo(reinterpret_cast<sockaddr*>(&address), sizeof address, host,
                                            sizeof host, nullptr, 0, NI_NAMEREQD) != 0)
        return "N/A";
    return Format("{0} ({1}.{2}.{3}.{4})", std::string(host), int{id[0]}, int{id[1]}, int{id[2]}, int{id[3]});
}

int64_t NTPClient::ReferenceTimestamp() const {
    return Stamp(offReferenceTimestamp) + ZoneMilliseconds();
}
int64_t NTPClient::OriginateTimestamp() const {
    return Stamp(offOriginateTimestamp);  // the question's own, which was local
}
int64_t NTPClient::ReceiveTimestamp() const {
    return Stamp(offReceiveTimestamp) + ZoneMilliseconds();
}
int64_t NTPClient::TransmitTimestamp() const {
    return Stamp(offTransmitTimestamp) + ZoneMilliseconds();
}

// The way there plus the way back, so the clocks' difference cancels out. Sent at 1000, received
// at 1300, answered at 1310, back at 1050: 300 + (1050 - 1310) = 40 ms.
int NTPClient::RoundTripDelay() const {
    return static_cast<int>(ReceiveTimestamp() - OriginateTimestamp() +
                            (ReceptionTimestamp - TransmitTimestamp()));
}

// With the same times (300 + 260) / 2 = 280 ms, by which the device is behind the server. This
// takes both ways to be equally long.
int NTPClient::LocalClockOffset() const {
    return static_cast<int>(
        (ReceiveTimestamp() - OriginateTimestamp() - (ReceptionTimestamp - TransmitTimestamp())) / 2);
}

// The tables are indexed by the enums' values, so their order must follow the header. May block,
// as ReferenceID does.
std::string NTPClient::ToString() const {
    constexpr const char* LEAPS[] = {"No warning", "Last minute has 61 seconds", "Last minute has 59 seconds",
                                     "Alarm Condition (clock not synchronized)"};
    constexpr const char* MODES[] = {"Symmetric Active", "Symmetric Pasive", "Client",
                                     "Server",           "Broadcast",        "Unknown"};
    constexpr const char* STRATA[] = {"Unspecified", "Primary Reference", "Secondary Reference",
                                      "Unspecified"};
    DateTime time = DateTime::FromSeconds(TransmitTimestamp() / 1000 - SECONDS_BEFORE_1970);
    return Format(
        "Leap Indicator: {0}\r\nVersion number: {1}\r\nMode: {2}\r\nStratum: {3}\r\nLocal time: {4}\r\n"
        "Precision: {5} ms\r\nPoll Interval: {6} s\r\nReference ID: {7}\r\nRoot Dispersion: {8} ms\r\n"
        "Round Trip Delay: {9} ms\r\nLocal Clock Offset: {10} ms\r\n",
        LEAPS[static_cast<int>(LeapIndicator())], VersionNumber(), MODES[static_cast<int>(Mode())],
        STRATA[static_cast<int>(Stratum())], FormatTime("yyyy-MM-dd HH:mm:ss", time), Precision(),
        PollInterval(), ReferenceID(), RootDispersion(), RoundTripDelay(), LocalClockOffset());
}
