#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/device/Device.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/Logging.h"
#include "framework/settings/Region.h"

/// On a label of the top bar, for developers: device, version, frames in a second and memory, while the log
/// is on the screen.
class DebugReadout : public Component {
public:
    void OnUpdate() override {
        ++m_frames;
        if (Clock::RealTime() < m_since + 1) return;
        std::string text;
        if (_showDebug || UtilFunction::isConsoleLog())
            text = Format("{0}_v{1}   {2} fps   {3}", Device::Now().model, UserVersion_kr::bundleVersion,
                          m_frames, UtilFunction::strShowMemory());
        GetObject().Get<Label>()->SetText(text);
        m_since = Clock::RealTime();
        m_frames = 0;
    }

protected:
    bool _showDebug = false;  // always

private:
    double m_since = 0;
    int m_frames = 0;
};

COMPONENT(DebugReadout, Component) FIELDS(_showDebug);
