/*
 * Sets up a session socket with its name and login request.
 */
#include "net/chat/BlockingChatSocket.h"

#include "net/wire/PacketProtocol.h"

BlockingChatSocket::BlockingChatSocket() : SessionSocket("BlockingChatSocket", Request::CI_ChatLogin) {}
