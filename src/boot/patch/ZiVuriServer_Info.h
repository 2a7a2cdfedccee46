#pragma once
#include <optional>
#include <string>

#include "engine/base/Calendar.h"
#include "engine/objects/Component.h"

/// Fetches and applies the status file, and decides whether this build may play now.
class ZiVuriServer_Info : public Component {
public:
    using Finished = std::function<void(int8_t retCode)>;
    using Failed = std::function<void(const std::string& error)>;

    /// One of the two follows, or else a popup of the intro. `retCode` is above 0 for a tester who goes on
    /// though the servers are closed.
    void CheckGameServer(Finished finished, Failed error);

    /// On the device's clock; a time that names its zone ("…T04:00:00+09:00") is converted. Empty is now.
    static std::optional<DateTime> ReadWindowTime(const std::string& text);

private:
    Routine Check(Finished finished, Failed error);
};
