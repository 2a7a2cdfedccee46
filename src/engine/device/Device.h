#pragma once
#include <cstdint>
#include <functional>
#include <span>
#include <string>
#include <string_view>

/// What the client asks of the phone beside its screen, its sound and its network. On a desk most of it does
/// nothing but write a line to the log.
namespace Device {

enum class Network { NONE, MOBILE, WIFI };
enum class Orientation { UNKNOWN, PORTRAIT, UPSIDE_DOWN, LANDSCAPE_LEFT, LANDSCAPE_RIGHT };
enum class Charge { UNKNOWN, CHARGING, DISCHARGING, FULL };

/// What the device is and how it stands. Tests write to it.
struct Facts {
    Network network = Network::WIFI;
    Orientation orientation = Orientation::LANDSCAPE_LEFT;  // of the device
    Orientation screen = Orientation::LANDSCAPE_LEFT;       // of the picture
    float battery = 1;                                      // 0 to 1
    Charge charge = Charge::UNKNOWN;
    float dpi = 0;         // pixels in an inch; 0: unknown
    std::string id;        // the same at every start
    std::string model;     // "PC"
    std::string system;    // "Linux 6.1"
    std::string language;  // English, Korean, Japanese, ChineseSimplified …
};
Facts& Now();

std::string Clipboard();
void SetClipboard(std::string_view text);

void Vibrate();

/// Shows a notice at that time, also when the client is closed; in place of an earlier one of this number.
void Notify(int number, int64_t secondsFromNow, std::string_view title, std::string_view text);
void CancelNotice(int number);

// `done` hears whether the player went through with it.
using Done = std::function<void(bool)>;
void Share(std::span<const uint8_t> png, std::string_view text, Done done);
void SaveToGallery(std::span<const uint8_t> png, std::string_view fileName, Done done);

/// In the browser, the store or the mail program.
void OpenUrl(std::string_view url);

}  // namespace Device
