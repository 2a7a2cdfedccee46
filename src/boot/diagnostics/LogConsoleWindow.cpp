#include "boot/diagnostics/LogConsole.h"
#include "boot/diagnostics/MemoryReadouts.h"
#include "engine/base/Clock.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/Frame.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/ScrollView.h"
#include "framework/Logging.h"
#include "framework/Memory.h"
#include "framework/settings/ServerList.h"

/// The newest lines of the log over everything else, and what testers do with them.
class LogConsoleWindow : public Component {
public:
    void OnUpdate() override {
        constexpr double REST = 0.25;  // seconds: so many lines take their time to be set
        if (Clock::RealTime() < m_nextLook) return;
        m_nextLook = Clock::RealTime() + REST;
        m_Memory->SetText(UtilFunction::getCurrentMemory());
        int changes = LogConsole::Watch()->changes;
        if (std::exchange(m_drawn, changes) != changes) DrawLines();
    }

protected:
    void OnLogClear() { LogConsole::Watch()->ClearListLog(); }
    void ScrollToBottom() { m_List->SetPosition(1, 0); }
    void OnLogMemory() { UtilFunction::LogSceneMemory(0); }
    void OnLogSave() { LogConsole::Watch()->ConsoleSaveLog(""); }
    void OnLogHide() { LogConsole::SetDisplayConsole(false); }
    void OnUniqueID() { UtilFunction::CopyDeviceIdentity(); }

    void OnClearMemory() {
        UtilFunction::ClearMemory();
        OnLogClear();
    }

    void OnConsole(bool isOn) {
        UtilFunction::SetConsoleLog(isOn);
        if (!isOn) OnLogHide();
    }

    Ref<Label> m_Memory, m_Lines;
    Ref<ScrollView> m_List;

private:
    void DrawLines() {
        constexpr ptrdiff_t dispMaxLogs = 200;
        auto& logs = LogConsole::Watch()->listlogs;
        bool follows = m_List->Position(1) < 0.001f;
        std::string text;
        for (auto line = logs.end() - std::min(std::ssize(logs), dispMaxLogs); line != logs.end(); ++line) {
            const char* color = line->type == Log::Level::ERROR     ? "F54B69"
                                : line->type == Log::Level::WARNING ? "FFDF6B"
                                                                    : "FFFFFF";
            text += Format("<color=#{0}>{1}</color>\n", color, EscapeMarks(line->message));
        }
        m_Lines->SetText(text);
        Frame::ForceLayout();
        if (follows) ScrollToBottom();
    }

    int m_drawn = -1;
    double m_nextLook = 0;
};

COMPONENT(LogConsoleWindow, Component)
FIELDS(m_Memory, m_Lines, m_List)
HANDLERS(OnLogClear, ScrollToBottom, OnClearMemory, OnLogMemory, OnLogSave, OnLogHide, OnUniqueID, OnConsole)
NEEDS(m_Memory, m_Lines, m_List);
