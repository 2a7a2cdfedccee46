#pragma once
#include <string>

/// The client tells its operators of its own failures, when the status file asks for that. Errors are written
/// to a file and mailed at once, at most every 3 seconds; exceptions wait in theirs for the next start. A
/// file goes only when its mail has been accepted.
namespace ErrorReports {

/// As the status file has it: each enciphered with the key of GameConfig.ini.
struct MailAccount {
    std::string logmsg_From, logmsg_To, logmsg_Server, logmsg_ID, logmsg_PW;
};
MailAccount& Account();

/// From here on it hears the log. The reports lie in that folder.
void Open(const std::string& folder);
/// Mails what earlier runs have left; only the first call does. Nothing is recorded before it.
void SendLeftOvers();

/// Writes these lines under a report's head, and mails them.
void SendConsoleLog(const std::string& strLogName, const std::string& lines);

// Empty when there is no key, or when it does not fit.
std::string DecryptMessage(const std::string& strData);
std::string EncryptMessage(const std::string& strData);

}  // namespace ErrorReports
