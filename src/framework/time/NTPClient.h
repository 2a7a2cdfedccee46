#pragma once
#include <array>
#include <cstdint>
#include <string>

/// Asks one time server by SNTP, and tells all that its answer says. Times are milliseconds since 1900 on the
/// device's own wall clock. `GetNetworkTime` is for those who only want the time.
class NTPClient {
public:
    enum class _LeapIndicator { NoWarning, LastMinute61, LastMinute59, Alarm };
    enum class _Mode { SymmetricActive, SymmetricPassive, Client, Server, Broadcast, Unknown };
    enum class _Stratum { Unspecified, PrimaryReference, SecondaryReference, Reserved };

    explicit NTPClient(std::string host, int port = 123) : TimeServer(std::move(host)), m_port(port) {}

    /// Blocks for up to 3 seconds, and throws when no valid answer comes.
    void Connect(bool UpdateSystemTime);
    void Initialize();  // writes the question
    bool IsResponseValid() const { return Mode() == _Mode::Server; }
    void SetTime();  // throws: the client may not set the device's clock

    _LeapIndicator LeapIndicator() const { return static_cast<_LeapIndicator>(NTPData[0] >> 6); }
    int VersionNumber() const { return NTPData[0] >> 3 & 7; }
    _Mode Mode() const;
    _Stratum Stratum() const;
    uint32_t PollInterval() const;  // seconds
    double Precision() const;       // these in milliseconds
    double RootDelay() const;
    double RootDispersion() const;
    std::string ReferenceID() const;

    int64_t ReferenceTimestamp() const;
    int64_t OriginateTimestamp() const;
    int64_t ReceiveTimestamp() const;
    int64_t TransmitTimestamp() const;
    void SetTransmitTimestamp(int64_t time);
    int RoundTripDelay() const;
    int LocalClockOffset() const;
    std::string ToString() const;

    std::array<uint8_t, 48> NTPData{};  // the question, then the answer
    int64_t ReceptionTimestamp = 0;
    std::string TimeServer;

private:
    uint32_t Word(size_t at) const;
    int64_t Stamp(size_t at) const;

    int m_port;
};
