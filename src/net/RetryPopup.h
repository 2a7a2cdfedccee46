#pragma once
#include <functional>
#include <optional>

#include "net/wire/OutPacket.h"

/// Asks the player about a request that got no answer: send it again, or begin the game anew. Whatever else
/// he is being told or asked goes first. Only the buttons answer.
///
/// `lockSeconds`: for so long the buttons do not react.
void DrawRetryPopup(const OutPacket& sLastPacket, float lockSeconds = 0);
/// The answer has come after all: closes that question, if it is about this request.
void SettleRetryPopup(PacketProtocol::ECLIENTINTER request);

/// Runs what reads that reply. When it was the answer to the request and cannot be read, nobody knows what
/// the player has now. So the question comes whether to try again, if that is safe; else he is told, and logs
/// in anew.
void ReadAnswer(const std::optional<OutPacket>& request, PacketProtocol::EINTERCLIENT reply,
                const std::function<void()>& read);

/// Leaves all servers, and starts the game from its beginning.
void BeginAnew();

/// Whether that reply ends the wait of the request. Any does, for the server is there; but the question
/// whether somebody else has logged in goes on beside what the player does, and says nothing about it.
bool EndsWait(const OutPacket& request, PacketProtocol::EINTERCLIENT reply);

/// Whether a request has waited for its answer long enough. On a slow line a long one comes in parts, and
/// each of them begins the wait anew, up to a minute in all. Both times are on the log clock.
bool IsOverdue(const OutPacket& request, float sent, float lastReceived);
