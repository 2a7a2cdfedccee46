#pragma once
#include <string>

#include "engine/objects/Value.h"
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

// Ways to other screens. They ask those that are left first, and then cover what loads.

void GoToScreen(const std::string& screen);  // in place of the present one
/// `goOn` opens the goal from that screen.
void GoByWayOf(const std::string& screen, const std::string& goal, const std::function<void()>& goOn);
/// For popups that belong over the home screen: from elsewhere they wait there.
void PopUpAtHome(const std::string& popup, const Value& atHome = {}, const Value& onArrival = {});

/// Tells the screens that the reply has been applied.
void Announce(PacketProtocol::EINTERCLIENT reply, int nResult = 0);

}  // namespace NetworkManager
