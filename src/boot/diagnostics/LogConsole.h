#pragma once
#include <deque>

#include "engine/base/Log.h"
#include "engine/objects/Component.h"

/// Keeps the log in memory for the whole run. While `isConsoleLog` is on, the key ` or a shake of the device
/// shows it in a window.
class LogConsole : public Component {
public:
    struct ConsoleLog {
        std::string message;
        Log::Level type;
    };

    static Ref<LogConsole> Watch();  // the only one; it hears the log from the first call on
    static void SetDisplayConsole(bool isConsole);

    void ClearListLog();
    void ConsoleSaveLog(const std::string& strLogName);  // and mails it
    void Shake(float acceleration);                      // from the device: its square

    void OnEnable() override;
    void OnDisable() override;
    void OnUpdate() override;

    std::deque<ConsoleLog> listlogs;
    int changes = 0;  // of the list, for who draws it

private:
    void HandleLog(Log::Level type, const std::string& message);

    int m_receiver = 0;
    Ref<Object> m_window;
    double fshakeTime = 0;  // a shake before it is still the last one
};
