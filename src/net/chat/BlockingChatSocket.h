#pragma once
#include "net/sockets/SessionSocket.h"

/// The connection to the chat server.
class BlockingChatSocket : public SessionSocket {
public:
    BlockingChatSocket();
};
