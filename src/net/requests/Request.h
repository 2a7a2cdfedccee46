#pragma once
#include <string_view>
#include <type_traits>

#include "engine/base/Record.h"
#include "net/NetworkManager.h"

/// What nearly every builder of a request does:
///
///     void SendPacket_InviteGuild(int nFriendSN, const std::string& sFriendName) {
///         SendRequest(CI_InviteGuild, nFriendSN, sFriendName);
///     }
namespace NetworkManager {

/// Numbers and enums take four bytes; a bool takes one.
template <class T>
void EncodeField(OutPacket& packet, const T& field) {
    if constexpr (std::is_same_v<T, bool>)
        packet.Encode1(field);
    else if constexpr (std::is_base_of_v<Record, T>)
        field.EncodeData(packet);
    else if constexpr (std::is_convertible_v<T, std::string_view>)
        packet.EncodeStr(field);
    else
        packet.Encode4(static_cast<int>(field));
}

/// Sends the fields in this order; answers as `SendPacket` does.
template <class... Fields>
bool SendRequest(PacketProtocol::ECLIENTINTER request, const Fields&... fields) {
    OutPacket packet(request);
    (EncodeField(packet, fields), ...);
    return SendPacket(packet);
}

/// For lists that are not asked for too often: whether that GMT second is at most so many seconds ago.
bool IsRecent(int time, int seconds);

}  // namespace NetworkManager
