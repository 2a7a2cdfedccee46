#pragma once
#include <cstdint>

namespace PacketDefine {

inline constexpr uint16_t INITIAL_BUFFSIZE = 128;     // a writer's first buffer
inline constexpr int HEADERSIZE = 18;                 // of a frame
inline constexpr int KEYPACKETSIZE = 12;              // the first bytes that a server sends
inline constexpr int SOCKET_BUFFSIZE = 1460;          // the largest piece handed to one write
inline constexpr int RECVDATA_MAXSIZE = 1024 * 1024;  // of received bytes that wait on a connection
inline constexpr int MAX_BODYSIZE = RECVDATA_MAXSIZE - HEADERSIZE;  // a longer one could never arrive whole

}  // namespace PacketDefine
