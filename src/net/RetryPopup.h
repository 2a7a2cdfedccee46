#pragma once
#include "net/wire/OutPacket.h"

/// Asks the player about a request that got no answer: send it again, or begin the game anew.
///
/// `lockSeconds`: for so long the buttons do not react.
void DrawRetryPopup(const OutPacket& sLastPacket, float lockSeconds = 0);

/// Leaves all servers, and starts the game from its beginning.
void BeginAnew();

/// Whether that reply ends the wait of the request. Any does, for the server is there; but the question
/// whether somebody else has logged in goes on beside what the player does, and says nothing about it.
bool EndsWait(const OutPacket& request, PacketProtocol::EINTERCLIENT reply);

/// The seconds that a request may wait for its answer: logging in and making a character take the server
/// longer.
float AnswerSeconds(PacketProtocol::ECLIENTINTER request);
