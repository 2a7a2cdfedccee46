/*
 * Sets the game's speed and the visible texts at the start, then counts frames and writes the
 * total about once a second.
 */
#include "framework/components/ShowFrameVersion.h"

#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/Logging.h"
#include "framework/elements/UiElements.h"
#include "framework/settings/Region.h"

using namespace UtilFunction;

COMPONENT(ShowFrameVersion, Component)
FIELDS(versionPanel, FrameText, VersionText, StatusText, isShowFps, isVersionText, _ftimescale);

void ShowFrameVersion::OnStart() {
    Clock::SetTimeScale(_ftimescale);
    // Logging turns the frame count on even if the scene left it off.
    isShowFps = isShowFps || IsDebugLog();
    SetUI_ActiveSelf(versionPanel, isShowFps);
    SetUI_ActiveSelf(FrameText, isShowFps);
    SetUI_ActiveSelf(VersionText, isVersionText);
    SetUI_Text(VersionText, Format("v{0}", UserVersion_kr::bundleVersion));
    SetStatusText("");
    timeA = Clock::RealTime();
}

void ShowFrameVersion::SetShowTimeScale(float scale) {
    // Compared with the last scale set here, not with the clock's, so repeating it does not undo a
    // change made elsewhere.
    if (scale == _ftimescale) return;
    _ftimescale = scale;
    Clock::SetTimeScale(scale);
}

void ShowFrameVersion::SetStatusText(const std::string& text) {
    SetUI_Text(StatusText, text);
}

void ShowFrameVersion::OnUpdate() {
    ++fps;
    // Real time keeps the count independent of the game's speed.
    if (Clock::RealTime() < timeA + 1) return;
    SetUI_Text(FrameText, Format("{0} fps", std::exchange(fps, 0)));
    // The next second starts now, so one long frame is not followed by several early writes.
    timeA = Clock::RealTime();
}
