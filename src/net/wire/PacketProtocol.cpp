/*
 * Both functions are switches generated from one list, with `PACKET` redefined to pick the
 * request's or the reply's name. Two entries with the same number would not compile.
 */
#include "net/wire/PacketProtocol.h"

namespace PacketProtocol {

#define PACKET(number, request, reply) \
    case number:                       \
        return #request;
std::string Name(ECLIENTINTER packet) {
    switch (static_cast<int>(packet)) {
#include "net/wire/PacketList.inc"
    }
    // Reached by numbers that are not in the list.
    return std::to_string(static_cast<int>(packet));
}
#undef PACKET

#define PACKET(number, request, reply) \
    case number:                       \
        return #reply;
std::string Name(EINTERCLIENT packet) {
    switch (static_cast<int>(packet)) {
#include "net/wire/PacketList.inc"
    }
    return std::to_string(static_cast<int>(packet));
}
#undef PACKET

}  // namespace PacketProtocol
