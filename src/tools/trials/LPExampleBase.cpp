#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/InputField.h"
#include "framework/Logging.h"
#include "framework/sdk/LumoraPlusSettings.h"
#include "tools/trials/SdkSample.h"

/// The larger sample of the SDK: its subjects at the left, their operations at the right, and the last result
/// between them.
class LPExampleBase : public SdkSample {
public:
    void OnStart() override;

protected:
    void input_ok();
    void input_cancel();

    Ref<Object> InputPanel;
    Ref<InputField> InputParameter;
    Ref<Label> LogResult;
    // Settings of the sample.
    std::string m_ProviderSerial, m_OldMember, m_OldPassword, m_Leaderboard;

private:
    using TakeText = std::function<void(const std::string&)>;

    void Init();
    void Membership();
    void ETC();
    void Consents();
    void Platforms();
    void AskFor(const std::string& caption, TakeText take);
    LPEventHandler Login(const std::string& operation);
    void Tell(bool answer) { LPUtils::Log(Format("result: {0}", answer)); }
    void OnViewError(const std::string& msg) { LPUtils::Log("OnViewError" + msg); }
    void OnReceiveNotification(const std::string& msg) { LPUtils::Log("OnReceiveNotification" + msg); }

    TakeText func_name;
};

COMPONENT(LPExampleBase, SdkSample)
FIELDS(InputPanel, InputParameter, LogResult, m_ProviderSerial, m_OldMember, m_OldPassword, m_Leaderboard)
HANDLERS(input_ok, input_cancel) NEEDS(InputPanel, InputParameter, LogResult);

void LPExampleBase::OnStart() {
    SdkSample::OnStart();
    m_logPrefix = "LP::";
    Listen(Sdk()->OnViewClose, &LPExampleBase::OnViewClose);
    Listen(Sdk()->OnViewError, &LPExampleBase::OnViewError);
    Listen(Sdk()->OnReceiveNotification, &LPExampleBase::OnReceiveNotification);
    Offer(*m_Left, "Init", [this] { Init(); });
    for (auto [name, show] : {std::pair{"Membership", &LPExampleBase::Membership},
                              {"ETC", &LPExampleBase::ETC},
                              {"Consents", &LPExampleBase::Consents},
                              {"Platforms", &LPExampleBase::Platforms}})
        m_Left->AddButton(name, [this, subject = show] {
            m_Right->Clear();
            (this->*subject)();
        });
    Init();
}

void LPExampleBase::Init() {
    Sdk()->Initialize(LumoraPlusSettings::Instance().Builder().ShareUdid(true).USE_Urlsession(true).ToJSON());
    LogResult->SetText("init Success!! \n");
}

LPEventHandler LPExampleBase::Login(const std::string& operation) {
    auto listener = [&](std::string prefix, std::string result) {
        return Safe([this, prefix, result](const std::string& reply) {
            LPUtils::Log(prefix, reply);
            LogResult->SetText(result + "\n" + reply);
        });
    };
    return {listener(operation + " succ: ", "Login Success "),
            listener(operation + " fail: ", "Login fail ")};
}

void LPExampleBase::Membership() {
    TrialPanel& panel = *m_Right;
    auto logIn = [this](const std::string& serial) {
        Sdk()->LoginByProviderSNS(serial.empty() ? "GUEST" : "GOOGLE", serial, {}, {},
                                  Login("LoginByProviderSNS"));
    };
    Offer(panel, "LoginByPlayIDGuest",
          [this] { Sdk()->LoginByGamePlayIdGuest(Login("LoginByGamePlayIDGuest")); });
    Offer(panel, "LoginByPlayIDGuestCache", [this] {
        std::string member = Sdk()->LoginByGamePlayIdGuestCache(Login("LoginByGamePlayIDGuestCache"));
        LPUtils::Log("LP::LoginByPlayIDGuestCache - member_id : " + member);
    });
    Offer(panel, "LoginByPlayIDGuest_DOV",
          [this] { Sdk()->LoginByGamePlayIdGuest_QTX(Login("LoginByGamePlayIDGuest_DOV")); });
    Offer(panel, "LogoutWithGooglePlay",
          [this] { Sdk()->LogoutWithGooglePlay(Login("LogoutWithGooglePlay")); });
    AskFor("loginByProviderSNS", logIn);
    Offer(panel, "loginByProviderSNSTEST", [=, this] { logIn(m_ProviderSerial); });
    Offer(panel, "logoutByProviderSNS", [] { Sdk()->LogoutByProviderSNS(); });
    Offer(panel, "checkOldMemeber", [this] {
        Sdk()->CheckOldMember(m_OldMember, m_OldPassword,
                              Logging("LP:: -checkOldMember Success : ", "LP:: -checkOldMember Fail : "));
    });
    for (auto caption :
         {"Login", "AutoLogin", "AuthLoginWithSNS", "LoginByGuest", "ExportContacts", "ResetDevice",
          "OpenFriendBlock", "GetProfileAll", "CheckDeviceContacts", "OpenMergeToLumoraId", "CheckSMSEnable",
          "OpenMemberApprove", "SetExternReferrer", "UnregisterAnonymousUser"})
        Offer(panel, caption);
}

void LPExampleBase::ETC() {
    constexpr int ALARM = 1000, MILLISECONDS = 1000;
    TrialPanel& panel = *m_Right;
    Offer(panel, "OpenCustomerCenter", [] {
        if (!Sdk()->OpenCustomerCenter("EN")) UtilFunction::LogWarning("Open customer center failed?");
    });
    Offer(panel, "OpenTermsAndPolicy", [] { Sdk()->OpenTermsAndPolicy(); });
    Offer(panel, "getAdvertisingID", [this] { LogResult->SetText(Sdk()->GetAdvertisingID()); });
    Offer(panel, "CheckNetworkStatus",
          [] { LPUtils::Log(Format("result: {0}", Sdk()->CheckNetworkStatus())); });
    Offer(panel, "RegisterAlarm", [] { Sdk()->RegisterAlarm(ALARM, MILLISECONDS, "{}"); });
    Offer(panel, "CancelAlarm", [] { Sdk()->CancelAlarm(ALARM); });
    AskFor("GeoIPRequest", [this](const std::string& ip) {
        LPEventHandler handler = Logging("GEO IP Request succ: ", "GEO IP Request fail: ");
        handler.Success = Safe([this, log = handler.Success](const std::string& reply) {
            log(reply);
            LogResult->SetText(reply);
        });
        Sdk()->Request("/geoip/country/code/info", JSON::ToJson({{"ip", ip}}), "GET", false, {}, handler);
    });
    AskFor("PushPublish", [](const std::string& memberIds) {
        Sdk()->PushPublish(memberIds, "Test", Logging("PushPublish succ: ", "PushPublish fail: "));
    });
}

void LPExampleBase::Consents() {
    TrialPanel& panel = *m_Right;
    LPEventHandler policy = Logging("CheckPublisherPolicy succ: ", "CheckPublisherPolicy fail: ");
    Offer(panel, "CheckPublisherPolicy", [=] { Sdk()->CheckPublisherPolicy(policy); });
    AskFor("CheckPublisherPolicyWithNation",
           [=](const std::string& nation) { Sdk()->CheckPublisherPolicy(nation, policy); });
    Offer(panel, "IsAdvertiseTerm", [this] { Tell(Sdk()->IsAdvertiseTerm()); });
    Offer(panel, "IsAdvertiseNightTerm", [this] { Tell(Sdk()->IsAdvertiseNightTerm()); });
    Offer(panel, "IsPushAllow", [this] { Tell(Sdk()->IsPushAllow()); });
    Offer(panel, "IsLocalPushAllow", [this] { Tell(Sdk()->IsLocalPushAllow()); });
    for (bool agree : {true, false}) {
        std::string how = agree ? " true" : " false";
        Offer(panel, "SetAdvertisePolicy" + how, [=] { Sdk()->SetAdvertisePolicy(agree, agree); });
        Offer(panel, "SetAdvertisePolicyLocal" + how, [=] { Sdk()->SetAdvertisePolicyLocal(agree, agree); });
        Offer(panel, "SetPushAllow" + how, [=] { Sdk()->SetPushAllow(agree); });
        Offer(panel, "SetLocalPushAllow" + how, [=] { Sdk()->SetLocalPushAllow(agree); });
    }
}

/// What only one kind of device has.
void LPExampleBase::Platforms() {
    TrialPanel& panel = *m_Right;
    Offer(panel, "GrantPermissions",
          [] { GrantMissingPermissions(Logging("GrantPermissions succ: ", "GrantPermissions fail: ")); });
    Offer(panel, "RequestRankList", [this] {
        Sdk()->Request(m_Leaderboard, R"({"app_friend_only":"1"})", "GET", true, "",
                       Logging("Request succ:", "Request fail:"));
    });
    for (auto caption :
         {"WebLogin", "UpdateProfileImage", "InitWebBrowser", "NavigateModal", "Navigate", "MessageBox"})
        Offer(panel, caption, [] { UtilFunction::LogWarning("Only Windows works"); });
}

void LPExampleBase::AskFor(const std::string& caption, TakeText take) {
    Offer(*m_Right, caption, [=, this] {
        func_name = take;
        InputPanel->SetActive(true);
    });
}

void LPExampleBase::input_ok() {
    std::string text = InputParameter->GetText();
    LPUtils::Log("LP:: Parameter : " + text);
    input_cancel();
    func_name(text);
}

void LPExampleBase::input_cancel() {
    InputPanel->SetActive(false);
    InputParameter->SetText("");
}
