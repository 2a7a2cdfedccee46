#pragma once
#include <string>

#include "state/Stored.h"

/// What the client knows of its player. The server's replies fill it; every screen reads it. Main thread
/// only. Here stands the session; each family has the rest in a header of its own, such as hero/HeroStore.h.
namespace UserData {

extern StoredValue<int> USN;         // account
extern StoredValue<int> CSN;         // character
extern StoredValue<int> SessionKey;  // as the last reply said

// As the publisher's platform knows the player.
extern StoredValue<std::string> VaskID, Country;

/// Forgets the character: at logout, and when the login screen connects. Every `UserRecord` and `UserValue`
/// begins anew, and the server's clock is the device's again; what is merely stored stays until a reply
/// replaces it.
void ClearUserKey();

}  // namespace UserData
