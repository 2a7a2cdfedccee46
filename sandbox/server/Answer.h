#pragma once
#include <functional>

#include "net/wire/InPacket.h"
#include "net/wire/OutPacket.h"

struct Account;

/// Answers one kind of request. Any file here defines one for itself:
///
///     static const Answer s_shopList(CI_ShopList, [](Account& player, InPacket& request, OutPacket& reply) {
///         int tab = request.Decode4();
///         reply.Encode4(0);
///         …
///     });
///
/// It runs once for each request, also when the client has to send it again. What it throws closes the
/// connection.
class Answer {
public:
    using Function = std::function<void(Account& player, InPacket& request, OutPacket& reply)>;

    Answer(PacketProtocol::ECLIENTINTER id, Function answer);

    static const Function* Find(int id);  // null when nobody answers that yet
};
