#pragma once
#include "net/wire/OutPacket.h"

/// Asks the player about a request that got no answer: send it again, or begin the game anew.
///
/// `lockSeconds`: for so long the buttons do not react.
void DrawRetryPopup(const OutPacket& sLastPacket, float lockSeconds = 0);

/// Leaves all servers, and starts the game from its beginning.
void BeginAnew();

/// The seconds that a request may wait for its answer: logging in and making a character take the server
/// longer.
float AnswerSeconds(PacketProtocol::ECLIENTINTER request);
