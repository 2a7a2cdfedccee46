#include "boot/diagnostics/LogConsole.h"

#include "boot/diagnostics/ErrorReports.h"
#include "engine/base/Clock.h"
#include "engine/base/Static.h"
#include "engine/objects/Scenes.h"
#include "engine/screen/input/Input.h"
#include "framework/Logging.h"
#include "framework/settings/GameConfig.h"

Ref<LogConsole> LogConsole::Watch() {
    static Static<Ref<LogConsole>> s_console;
    if (!*s_console) {
        *s_console = Object::Make("LogConsole")->Add<LogConsole>();
        Scenes::Keep((*s_console)->GetObject());
    }
    return *s_console;
}

void LogConsole::SetDisplayConsole(bool isConsole) {
    Ref<Object>& window = Watch()->m_window;
    if (window) std::exchange(window, {})->Destroy();
    if (!isConsole) return;
    window = Templates::Make("LogConsoleWindow");
    if (window) Scenes::Keep(*window);
}

void LogConsole::OnEnable() {
    m_receiver =
        Log::AddReceiver([this](Log::Level type, const std::string& message) { HandleLog(type, message); });
}

void LogConsole::OnDisable() {
    Log::RemoveReceiver(m_receiver);
}

void LogConsole::OnUpdate() {
    if (m_window && Input::IsBackPressed()) {
        Input::UseBack();
        SetDisplayConsole(false);
    }
    if (UtilFunction::isConsoleLog() && Input::IsKeyPressed(Key::BACK_QUOTE)) SetDisplayConsole(!m_window);
}

void LogConsole::Shake(float acceleration) {
    bool isHard = acceleration > UtilFunction::GetGameConfig().DebugShakeAcceleration;
    if (!isHard || !UtilFunction::isConsoleLog() || Clock::RealTime() < fshakeTime) return;
    fshakeTime = Clock::RealTime() + 1;
    SetDisplayConsole(!m_window);
}

void LogConsole::HandleLog(Log::Level type, const std::string& message) {
    constexpr ptrdiff_t LOG_LIMITMAX = 4096, LOG_LIMITMIN = 4000;
    listlogs.push_back({message, type});
    if (std::ssize(listlogs) > LOG_LIMITMAX) listlogs.erase(listlogs.begin(), listlogs.end() - LOG_LIMITMIN);
    ++changes;
}

void LogConsole::ClearListLog() {
    listlogs.clear();
    ++changes;
}

void LogConsole::ConsoleSaveLog(const std::string& strLogName) {
    std::string lines;
    for (auto& [message, type] : listlogs)
        lines += Format("\r\n({0}) {1}\n",
                        type == Log::Level::ERROR     ? "Error"
                        : type == Log::Level::WARNING ? "Warning"
                                                      : "Log",
                        message);
    ErrorReports::SendConsoleLog(strLogName, lines);
}
