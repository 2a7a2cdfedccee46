#pragma once
#include <string>

#include "state/Stored.h"

/// What the server-status file says about how the client should behave.
namespace UtilFunction {

/// Which connection to the game server: 0 the one on the main thread, else the one in the background.
extern StoredValue<uint16_t> checkNetworkAsyncSocket;

/// The address under which the pictures of banners lie.
extern StoredValue<std::string> urlBannerWeb;
/// The game's page in the store, and that of its community.
extern StoredValue<std::string> urlAppStore, urlAppCafe;

}  // namespace UtilFunction
