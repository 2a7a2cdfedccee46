#pragma once
#include <map>

#include "engine/objects/Component.h"
#include "framework/sdk/Constants.h"
#include "framework/sdk/LPFacade.h"

struct Picture;

/// Who hears the answer to one operation of the SDK; both get its payload, as a rule JSON.
struct LPEventHandler {
    using OnListener = std::function<void(const std::string& param)>;
    OnListener Success, Fail;

    explicit operator bool() const { return Success || Fail; }
};

/// The one road to the publisher's SDK. Each operation is one call of the facade; its answer comes with a
/// later frame, under the key that the call carried.
///
///     LPPlugController::Instance()->Request(path, "", "GET", false, {}, {Safe(onAnswer), Safe(onFailure)});
class LPPlugController : public Component {
public:
    using Handler = const LPEventHandler&;
    using Text = const std::string&;
    using Permissions = std::vector<Constants::Android::Permission>;

    static Ref<LPPlugController> Instance();  // made at first use; stays for the whole run

    // The platform.
    void Initialize(Text jsonString);
    void SetProperties(Text jsonString);
    void Request(Text path, Text jsonParam, Text method, bool requireAccessToken, const LPText& extraInfo,
                 Handler handler);
    void CheckInspection();
    int CheckNetworkStatus();
    std::string GetAdvertisingID();

    // Members.
    void LoginByProviderSNS(Text provider, const LPText& provider_user_srl, const LPText& accesstoken,
                            const LPText& accesstoken_secret, Handler handler);
    void LogoutByProviderSNS();
    void LoginByGamePlayIdGuest(Handler handler);
    std::string LoginByGamePlayIdGuestCache(Handler handler);
    void LoginByGamePlayIdGuest_QTX(Handler handler);
    void LoginByGlobalGuest(Handler handler);
    void LogoutWithGooglePlay(Handler handler);
    void CheckOldMember(Text username, Text password, Handler handler);
    void ConflictCheck(Text provider, Text provider_user_srl, Handler handler);

    // Pages.
    bool OpenCustomerCenter();
    bool OpenCustomerCenter(Text nation_cd);
    bool OpenCustomerCenter(Text force_lang, Text type_cd);
    void OpenTermsAndPolicy();
    void OpenWebView(Text url, Handler handler);  // not on this platform: never answers

    // Consents.
    void SetAdvertisePolicy(bool adTermsAgree, bool adNightAgree);
    void SetAdvertisePolicy(bool adTermsAgree, bool adNightAgree, bool judge);
    void SetAdvertisePolicyLocal(bool adTermsAgree, bool adNightAgree);
    bool IsAdvertiseTerm();
    bool IsAdvertiseNightTerm();
    void CheckPublisherPolicy(Handler handler);
    void CheckPublisherPolicy(const LPText& nation_cd, Handler handler);
    void SetPublisherPolicy(bool agree);
    void GrantPermissions(const Permissions& permissions, Handler handler);
    Permissions HasPermissions(const Permissions& permissions);  // those that are NOT granted

    // Notices.
    bool IsPushAllow();
    void SetPushAllow(bool allow);
    bool IsLocalPushAllow();
    void SetLocalPushAllow(bool allow);
    void RegisterAlarm(int alarmId, int64_t intervalTime, Text jsonMessage);  // in milliseconds
    void CancelAlarm(int alarmId);
    void SetPushGroup(Text pushgroup, Text locale, Handler handler);
    void GetPushGroup(Handler handler);
    void PushPublish(Text memberIds, Text message, Handler handler);  // not on this platform: throws

    // The publisher's logs.
    void LogTrackingEvent(Text category, Text action);
    void SendELK(Text type, Text jsonParam);
    void SendDownloadLog(Text app_version, int status, int file_count, int file_size, Text jsonParam);

    /// A picture as the platform takes them: at most 300 pixels each way.
    static Picture ScaleTexture(const Picture& source, int targetWidth, int targetHeight);

    /// An answer, "key|method|param"; and one piece of a long one, "key|method|index|count|chunk".
    void OnEvent(Text msg);
    void OnEvent2(Text msg);
    void OnUpdate() override;

    // What the SDK says by itself, under the key "main".
    Event<const std::string&> OnViewClose, OnViewError, OnReceiveNotification, OnForceClose, OnInspection;
    LPEventHandler OnLogin, OnLogout, OnRequest, OnCheckPublisherPolicy, GetMemberId, OnPushGroup, OnConflict;

    Ptr<LPFacade> lpFacade = New<LPFacade>();

private:
    /// Logs "LP::" and the line, and calls the facade.
    LPValue Call(Text line, Text method, const LPFacade::Arguments& arguments = {});
    std::string registerCallback(Handler handler);
    static void invokeCallback(Text method, Text param, LPEventHandler handler);
    void OnMainEvent(Text method, Text param);

    std::map<std::string, LPEventHandler> handlerMap;                // by key, until their answer
    std::map<std::string, std::map<int, std::string>> splitMsgsMap;  // pieces by key and method
};
