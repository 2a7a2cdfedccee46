#pragma once
#include <cstdint>
#include <functional>
#include <span>
#include <string>
#include <string_view>

/// What the client asks of the phone beside its picture, its sound and its network. On a desk much of it only
/// writes a line to the log.
namespace Device {

enum class Network { NONE, MOBILE, WIFI };
enum class Orientation { UNKNOWN, PORTRAIT, UPSIDE_DOWN, LANDSCAPE_LEFT, LANDSCAPE_RIGHT };
const char* Name(Orientation orientation);
constexpr bool IsLandscape(Orientation orientation) {
    return orientation == Orientation::LANDSCAPE_LEFT || orientation == Orientation::LANDSCAPE_RIGHT;
}
enum class Charge { UNKNOWN, CHARGING, DISCHARGING, FULL };

/// What the device is and how it stands.
struct Facts {
    Network network = Network::WIFI;
    Orientation orientation = Orientation::LANDSCAPE_LEFT;        // of the device
    Orientation screenOrientation = Orientation::LANDSCAPE_LEFT;  // of the picture on it
    float battery = 1;                                            // 0 to 1
    Charge charge = Charge::UNKNOWN;
    float dpi = 100;          // pixels in an inch
    int memory = 4096;        // megabytes
    std::string id = "test";  // the same at every start
    std::string model = "PC";
    std::string system = "Linux";      // with its version
    std::string language = "English";  // English, Korean, Japanese, ChineseSimplified, ChineseTraditional …
    bool allowsGallery = true;         // the player has let the client write there
    bool hasBrowser = true;            // for tests, which start none
    std::string temporary;             // a folder of the client for what need not last; empty: there is none
    std::string gallery;               // the folder for pictures; empty: there is none
};
/// Tests find the values above here, and may write to them.
Facts& Now();

std::string Clipboard();
void SetClipboard(std::string_view text);

/// Asks for the picture to stand that way, which a phone may refuse. On a desk the window changes its shape.
void TurnScreen(Orientation orientation);

void Vibrate();

/// Shows a notice when so many seconds have passed, also when the client is closed by then; in place of an
/// earlier one of this number.
void Notify(int number, int64_t seconds, std::string_view title, std::string_view text);
void CancelNotice(int number);
/// Whether the player wants any; those that are planned stay so, and are only not shown.
void AllowNotices(bool isAllowed);

struct Notice {
    int64_t seconds = 0;
    std::string text;
};
const Notice* PlannedNotice(int number);  // as it was asked for in this run; null when there is none

/// `done` hears whether it came to that; it may be called at once.
using Done = std::function<void(bool)>;
/// Hands the picture to other programs, as a file of that name among the temporary ones.
void Share(std::span<const uint8_t> png, std::string_view fileName, const Done& done);
void SaveToGallery(std::span<const uint8_t> png, std::string_view fileName, const Done& done);

void OpenSettings();  // where the player says what the client may do

/// A page of the web, of the store, or a letter, in the program that is there for it. `done` hears whether
/// that program has started, which takes a moment; `OpenWebPage` tells the player when it has not. Addresses
/// come from servers, too: one of any other kind is refused, and `done` hears nothing.
void OpenUrl(std::string_view url, const Done& done = {});
/// The publisher's support, in that language: "EN", "KO" …
void OpenHelpDesk(std::string_view language);

}  // namespace Device
