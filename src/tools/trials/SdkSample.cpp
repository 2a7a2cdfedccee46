#include "tools/trials/SdkSample.h"

#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/sdk/LumoraPlusSettings.h"

COMPONENT(SdkSample, Trial);

LPEventHandler SdkSample::Logging(const std::string& success, const std::string& fail) {
    return {[=](auto& reply) { LPUtils::Log(success, reply); },
            [=](auto& reply) { LPUtils::Log(fail, reply); }};
}

void SdkSample::GrantMissingPermissions(const LPEventHandler& handler) {
    using enum Constants::Android::Permission;
    auto missing = Sdk()->HasPermissions({CAMERA, READ_PHONE_STATE, GET_ACCOUNTS});
    if (!missing.empty()) Sdk()->GrantPermissions(missing, handler);
}

void SdkSample::Offer(TrialPanel& panel, const std::string& caption, TrialPanel::Action action) {
    panel.AddButton(caption, [line = m_logPrefix + caption, action] {
        LPUtils::Log(line);
        if (action) action();
    });
}

class LPMenuScript : public SdkSample {
public:
    void OnStart() override;

protected:
    std::string m_WebPage;
};

COMPONENT(LPMenuScript, SdkSample) FIELDS(m_WebPage);

void LPMenuScript::OnStart() {
    SdkSample::OnStart();
    Listen(Sdk()->OnViewClose, &LPMenuScript::OnViewClose);
    Offer(*m_Left, "init", [] { Sdk()->Initialize(LumoraPlusSettings::Instance().Properties()); });
    for (auto caption : {"login", "openDashboard", "openPromotionBanner"}) Offer(*m_Left, caption);
    Offer(*m_Left, "openCustomerCenter", [] { Sdk()->OpenCustomerCenter(); });
    Offer(*m_Left, "openWebView",
          [this] { Sdk()->OpenWebView(m_WebPage, Logging("openWebView suc: ", "openWebView fail: ")); });

    m_Right->AddButton("change scene to another scene", [] {
        SSSceneManager::Screen("LPSampleAnotherScene");
        Sdk()->LogTrackingEvent("category", "change");
    });
    m_Right->AddButton("nickname profile", [] { LPUtils::Log("[OnGUI]::openProfile for Nickname"); });
    m_Right->AddButton("image profile", [] { LPUtils::Log("[OnGUI]::openProfile for image"); });
    for (auto caption : {"LoginByExternProvider", "LogoutByExternProvider",
                         "UnregisterMemberByExternProvider", "RevokeMemberByExternProvider"})
        Offer(*m_Right, caption);
}

class LPAnotherMenuScript : public SdkSample {
public:
    void OnStart() override;
};

COMPONENT(LPAnotherMenuScript, SdkSample);

void LPAnotherMenuScript::OnStart() {
    SdkSample::OnStart();
    Listen(Sdk()->OnViewClose, &LPAnotherMenuScript::OnViewClose);
    Offer(*m_Left, "CheckPublisherPolicy", [] {
        Sdk()->CheckPublisherPolicy(Logging("CheckPublisherPolicy suc: ", "CheckPublisherPolicy fail: "));
    });
    for (auto caption : {"autologinWithSNS", "loginByGuest", "loginByFacebook", "loginByGoogle",
                         "loginByNaver", "loginByKakao"})
        Offer(*m_Left, caption);

    m_Right->AddButton("change scene to main scene", [] { SSSceneManager::Screen("LPSampleScene"); });
    Offer(*m_Right, "grantPermissions",
          [] { GrantMissingPermissions(Logging("grant permissions suc: ", "grant permission fail: ")); });
    for (auto caption :
         {"loginBySNS with access token", "loginByMemberChoice", "loginByAccessToken", "logoutWithSNS"})
        Offer(*m_Right, caption);
    Offer(*m_Right, "setAdvertisePolicy", [] {
        bool byDay = Sdk()->IsAdvertiseTerm(), byNight = Sdk()->IsAdvertiseNightTerm();
        LPUtils::Log(Format("[OnGUI]::setAdvertisePolicy adTerm:{0}, adNightTerm:{1}", byDay, byNight));
        Sdk()->SetAdvertisePolicy(!byDay, !byNight);
    });
}
