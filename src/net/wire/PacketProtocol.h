#pragma once
#include <string>

/// The numbers of the packets. A file that sends or answers some begins with
///
///     using enum PacketProtocol::ECLIENTINTER;
namespace PacketProtocol {

#define PACKET(number, request, reply) request = number,
/// What the client asks for.
enum class ECLIENTINTER : int {
#include "net/wire/PacketList.inc"
};
#undef PACKET

#define PACKET(number, request, reply) reply = number,
/// What the servers reply, and what they send unasked.
enum class EINTERCLIENT : int {
#include "net/wire/PacketList.inc"
};
#undef PACKET

enum EPACKET_VERSION { PACKET_VER = 42 };

/// "CI_ShopList"; the number when there is no such packet.
std::string Name(ECLIENTINTER request);
std::string Name(EINTERCLIENT reply);

}  // namespace PacketProtocol
