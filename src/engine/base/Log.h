#pragma once
#include <functional>
#include <string>
#include <string_view>

/// The engine's own log: one line for each event, to stderr and to whoever listens. Any thread may write.
namespace Log {

enum class Level { DEBUG, INFO, WARNING, ERROR };

void Debug(std::string_view line);  // written only while `ShowDebug` is on
void Info(std::string_view line);
void Warning(std::string_view line);
void Error(std::string_view line);

void ShowDebug(bool show);
/// Off, lines of `Info` go to the listeners alone: the terminal of a player is quiet.
void ShowInfo(bool show);

using Receiver = std::function<void(Level, const std::string& line)>;

/// Calls `receiver` for every line until `RemoveReceiver` gets the number that this returns. It is called on
/// the main thread, so it may fill lists and files: at once for lines of that thread, for others with the
/// next frame.
int AddReceiver(Receiver receiver);
void RemoveReceiver(int number);

/// Hands over what other threads have written; a step of the frame.
void TellReceivers();

}  // namespace Log
