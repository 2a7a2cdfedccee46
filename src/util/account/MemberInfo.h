#pragma once
#include <string>

/// The player as the publisher knows him.
namespace NetworkManager {

/// Takes the member's id and country from the platform's answer to a login. False, with a line in the log,
/// when it holds no member.
bool ParseVaskMemberInfo(const std::string& msg);

/// In Japan a letter that is filled in as far as can be; elsewhere the publisher's help desk.
void OpenCustomerCenter();
std::string SupportMailBody();

}  // namespace NetworkManager
