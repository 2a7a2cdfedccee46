#pragma once
#include <string>

/// Name, password, language and the end of the account. Two of these carry passwords: their bodies belong in
/// no log.
namespace NetworkManager {

/// The one change that is free.
void SendPacket_ChangeName(const std::string& name);
void SendPacket_ChangePassword(const std::string& password);
/// Moves that account to this device. The login screen has the reply.
void SendPacket_ChangeDevice(int usn, const std::string& password);
/// Makes the member known to the support, whose desk opens with the reply.
void SendPacket_ChangeVaskID();
void SendPacket_ChangeLanguage(int language);
void SendPacket_Coupon(const std::string& code);
/// Deletes the account. With the reply the game begins anew.
void SendPacket_Resign();

/// Signs out everywhere and begins the game anew.
void Logout();
/// For what takes effect only then, such as a language or a font.
void OfferRestart();

}  // namespace NetworkManager
