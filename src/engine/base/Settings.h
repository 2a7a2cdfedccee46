#pragma once
#include <cstdint>
#include <string>
#include <string_view>

/// What the client remembers between runs: numbers and texts under names. Main thread only.
///
/// Every change is written at once, as one line at the end of the file, so it survives a kill at any moment
/// after the call. What cannot be written (a full disk) stays in memory and goes along with the next change
/// or `Save`.
namespace Settings {

/// Reads what `folder` holds, and makes the folder when it is missing. Before that, settings live in memory
/// only.
void Open(const std::string& folder);

bool Has(std::string_view key);

// The stored value; `otherwise` when there is none, or one of another type.
int GetInt(std::string_view key, int otherwise = 0);
float GetFloat(std::string_view key, float otherwise = 0);
std::string GetText(std::string_view key, std::string_view otherwise = {});

void SetInt(std::string_view key, int value);
void SetFloat(std::string_view key, float value);
void SetText(std::string_view key, std::string_view value);

void Remove(std::string_view key);
void RemoveAll();

/// Waits until everything is on the disk itself, where it also survives a dead battery: for the moments when
/// the client goes to the background or ends. False when something is still only in memory.
bool Save();

/// False when the device is full: then nothing of the game can be saved.
bool HasRoom();

}  // namespace Settings
