/*
 * Shows the version once and the frame rate about every second. OnStart() sets what is visible and
 * starts the clock; OnUpdate() counts frames and writes the count when a second of real time has
 * gone by.
 */
#include "framework/ShowFrameVersion.h"

#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/Logging.h"
#include "framework/Region.h"
#include "framework/UiElements.h"

using namespace UtilFunction;

COMPONENT(ShowFrameVersion, Component)
FIELDS(versionPanel, FrameText, VersionText, StatusText, isVersionText);

void ShowFrameVersion::OnStart() {
    SetUI_ActiveSelf(versionPanel, IsDebugLog());
    SetUI_ActiveSelf(FrameText, IsDebugLog());
    SetUI_ActiveSelf(VersionText, isVersionText);
    SetUI_Text(VersionText, Format("v{0}", UserVersion_kr::bundleVersion));
    SetStatusText("");
    m_since = Clock::RealTime();
}

void ShowFrameVersion::SetStatusText(const std::string& text) {
    SetUI_Text(StatusText, text);
}

void ShowFrameVersion::OnUpdate() {
    ++m_frames;
    if (Clock::RealTime() < m_since + 1) return;
    // Reading the count also sets it to 0 for the next stretch. It is not divided by the time
    // passed, so a long last frame makes the stretch longer than a second.
    SetUI_Text(FrameText, Format("{0} fps", std::exchange(m_frames, 0)));
    m_since = Clock::RealTime();
}
