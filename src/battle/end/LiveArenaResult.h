#pragma once

class InPacket;

/// The end of a real-time battle, which goes to the arena's own server.
namespace LiveArenaResult {

/// It also comes unasked, when the other player has been away too long.
void OnResponsePVP_ResultStage(InPacket& iPacket);

}  // namespace LiveArenaResult
