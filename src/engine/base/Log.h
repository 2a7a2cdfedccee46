#pragma once
#include <functional>
#include <string>
#include <string_view>

/// The engine's own log: one line for each event, to stderr and to whoever listens.
/// Any thread may write; receivers are called on the thread that wrote.
namespace Log {

enum class Level { DEBUG, INFO, WARNING, ERROR };

void Debug(std::string_view line);  // written only while `ShowDebug` is on
void Info(std::string_view line);
void Warning(std::string_view line);
void Error(std::string_view line);

void ShowDebug(bool show);

using Receiver = std::function<void(Level, const std::string& line)>;

/// Calls `receiver` for every line until `RemoveReceiver` gets the number that this returns.
int AddReceiver(Receiver receiver);
void RemoveReceiver(int number);

}  // namespace Log
