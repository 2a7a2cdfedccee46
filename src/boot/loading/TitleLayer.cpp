/*
 * Fills in the title picture and gives the start sequence a line to report its progress on.
 * Version, build count and the region's logo are set on creation; later, callers change the status
 * line through Indicator_StepText, with keys from StartStepKey. ShowsDetails decides both whether
 * the memory readout runs and whether the support mark is visible.
 */
#include "boot/loading/TitleLayer.h"

#include "boot/diagnostics/MemoryReadouts.h"
#include "data/message/MessageTable.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/Logging.h"
#include "framework/settings/Region.h"
#include "framework/settings/ServerList.h"
#include "ui/overlays/UIToastMsg.h"

COMPONENT(TitleLayer, GameLoadingUI)
FIELDS(_logo_panel, _logo_kr, _logo_tw, bottomPanel, StepText, VersionText, buildCount, _memText)
NEEDS(_logo_panel, _logo_kr, _logo_tw, bottomPanel, StepText, VersionText, buildCount, _memText);

void TellOnTitle(const std::string& text, float seconds) {
    constexpr float BELOW_MOTTO = -75;
    UIToastMsg::ShowToolTip(text, seconds, BELOW_MOTTO);
}

std::string StartStepKey(int step) {
    return Format("System_Client_Status_Text_{0}", step);
}

void TitleLayer::OnCreate() {
    GameLoadingUI::OnCreate();
    VersionText->SetText(Format("v{0}", UserVersion_kr::bundleVersion));
    ShowBuild();
    // Passes the panel's present state back in, so that the logo is chosen by region while a
    // hidden panel stays hidden and a shown one stays shown.
    ShowLogo(_logo_panel->ActiveSelf());
}

/// For who looks into how the game starts.
static bool ShowsDetails() {
    return UtilFunction::IsDebugTime() || UtilFunction::isConsoleLog();
}

void TitleLayer::OnStart() {
    _memText->GetObject().SetActive(ShowsDetails());
    if (ShowsDetails()) StartRoutine(UtilFunction::showTotalMemory(_memText));
}

void TitleLayer::ShowLogo(bool isShown) {
    bool isTaiwan = UtilFunction::Region_Server() == "tw";
    _logo_tw->SetActive(isTaiwan);
    _logo_kr->SetActive(!isTaiwan);
    _logo_panel->SetActive(isShown);
}

void TitleLayer::ShowBuild() {
    buildCount->SetText(UtilFunction::strBuildCount());
}

void TitleLayer::HideFoot() {
    bottomPanel->SetActive(false);
    HideCopylight();
}

void TitleLayer::Indicator_StepText(std::string_view stepString, std::string_view subString) {
    UtilFunction::Trace(
        Format(" ---> DebugLoadTime , name={0}, Indicator_StepText(), stepString={1}, subString={2}",
               GetObject().Root().Name(), stepString, subString));
    // Until the message table exists, a "System_" key is shown as it stands instead of being
    // looked up.
    bool isKey = MessageData_StringSystem::Instance() && stepString.starts_with("System_");
    std::string text = isKey ? MessageData_StringSystem::GetSystemMsg(stepString) : std::string(stepString);
    // With details on, a mark such as "-200" follows the text directly; otherwise it goes to the
    // trace alone.
    StepText->SetText(ShowsDetails() ? text.append(subString) : text);
}
