#pragma once

/// The three requests by which a player enters the game, in this order; the second only for an account
/// without a character. Their replies fill the player's state and show nothing: whoever leads the login hears
/// of each by `checkPacketResponse`, with its result.
namespace NetworkManager {

/// The results that have names.
namespace _tagERRORCODE {
inline constexpr int APP_UPDATE = 996;
inline constexpr int KICK_USER = 21014;
inline constexpr int MAINTENANCE = 21331;
inline constexpr int GUEST_LOGIN_BLOCK = 21884;
inline constexpr int SERVER_REGION = 50038;
}  // namespace _tagERRORCODE

/// `isTermsAgree`: the player has just answered the terms, and the two push switches go along. False, and
/// nothing is sent, when nobody is signed in.
///
/// After a success `UserData::USN` is 0 or less for an account without a character. `KICK_USER` comes with
/// {when the player may come back, in GMT seconds or 0; the number of the text that says why}.
bool RequestPreLogin(bool isTermsAgree);

/// `UserData::VaskID` must be known by then.
void RequestNewCharacter();

/// False as for the pre-login. A success comes with {above 0 on a new day; whether no account has ever logged
/// in on this device}.
bool RequestPostLogin();

}  // namespace NetworkManager
