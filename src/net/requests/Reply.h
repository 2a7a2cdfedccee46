#pragma once
#include <string>

#include "net/NetworkManager.h"
#include "net/ResultPopup.h"
#include "net/wire/ReadRecord.h"

/// What nearly every handler of a reply does:
///
///     static void OnResponseHeroLock(InPacket& iPacket) {
///         if (Refused(iPacket)) return;
///         UserData::dHeroDatas->SetData(Read<HeroData>(iPacket), true);
///         Announce(IC_HeroLock);
///     }
namespace NetworkManager {

/// Reads the result. When it is not 0, nothing follows it, and the player is shown the text of that number.
bool Refused(InPacket& iPacket);
/// The same, for who passes the result on.
int ReadResult(InPacket& iPacket);
/// The same for a reply that begins with a byte for success, and has the number only when that is 0.
bool RefusedByFlag(InPacket& iPacket);

/// Other ways to show a result: as a toast; as a popup that leads to another screen when it is closed.
void ShowResultToast(int nResult);
void ShowResultAndLeave(int nResult, const std::string& screen);

/// Replaces the screen, behind the cover that hides its loading.
void GoToScreen(const std::string& screen);

/// Tells the screens that the reply has been applied.
void Announce(PacketProtocol::EINTERCLIENT reply, int nResult = 0);

}  // namespace NetworkManager
