#pragma once
#include "framework/sdk/LPPlugController.h"
#include "tools/trials/TrialPanel.h"

/// Base of the samples of the publisher's SDK: a button for each operation, and what comes back in the log.
class SdkSample : public Trial {
protected:
    static Ref<LPPlugController> Sdk() { return LPPlugController::Instance(); }
    static LPEventHandler Logging(const std::string& success, const std::string& fail);
    static void GrantMissingPermissions(const LPEventHandler& handler);

    /// It logs `m_logPrefix` and its caption before it acts.
    void Offer(TrialPanel& panel, const std::string& caption, TrialPanel::Action action = {});
    void OnViewClose(const std::string& msg) { LPUtils::Log("OnViewClose" + msg); }

    std::string m_logPrefix = "[OnGUI]::";
};
