/*
 * Answers SDK calls by name: Call compares the method name in one long chain and reads the
 * arguments by their place in the list. Questions about the device, consents and permissions are
 * settled by the return value, while operations that carry a callback key queue a
 * "key|method|param" line in answers, which the bridge collects at a later update. Consents,
 * permissions and the push group live in the object, so what one call sets a later one reads back.
 */
#include "framework/sdk/LPFacade.h"

#include <sstream>

#include "engine/base/Checksum.h"
#include "engine/base/Format.h"
#include "engine/device/Device.h"
#include "framework/sdk/Constants.h"

/// Without a service to ask, the device's language has to tell.
static const char* CountryOfDevice() {
    // Names are matched whole, and any name other than these three gives "US".
    const std::string& language = Device::Now().language;
    if (language == "Korean") return "KR";
    if (language == "Japanese") return "JP";
    return language == "ChineseTraditional" ? "TW" : "US";
}

// Queues an answer; no listener runs from here. Without a network, or with isReachable off,
// "onLogin" goes out as "onLoginFail" and RESPONSE_TIMEOUT takes the place of whatever param the
// caller had prepared. The key must hold a string, else std::get throws.
void LPFacade::Answer(const LPValue& key, const char* method, const std::string& param) {
    bool isFine = isReachable && Device::Now().network != Device::Network::NONE;
    answers.push_back(Format("{0}|{1}{2}|{3}", std::get<std::string>(key), method, isFine ? "" : "Fail",
                             isFine ? param : Constants::RESPONSE_TIMEOUT));
}

// The id is a checksum of who, so the same text gives the same member at each call and nothing has
// to be stored.
std::string LPFacade::Member(const std::string& who) const {
    return R"({"response_code":0,"value":{"member":{"member_id":)" + std::to_string(Crc32(who)) +
           R"(,"reg_nation":")" + CountryOfDevice() + R"("}}})";
}

LPValue LPFacade::Call(const std::string& method, const Arguments& arguments) {
    using Constants::RESPONSE_SUCCESS;
    // text and flag throw when the place is beyond the list or holds another type; that is how
    // arguments that do not fit are refused.
    auto text = [&](size_t place) { return std::get<std::string>(arguments.at(place)); };
    auto flag = [&](size_t place) { return std::get<bool>(arguments.at(place)); };
    // These names have neither a result nor an answer, so they leave before any argument is read.
    static const std::set<std::string> ONLY_TOLD{
        "initialize",       "setProperties", "openTermsAndPolicy", "setPublisherPolicy",
        "logTrackingEvent", "sendelk",       "sendDownloadLog",    "LogoutByProviderSNS",
        "checkInspection",  "vibrateCancel", "openMergeToLumoraID"};
    if (ONLY_TOLD.contains(method)) return {};

    if (method == "getAdvertisingID") return Format("{0:x8}", Crc32("advertising" + Device::Now().id));
    if (method == "checkNetworkStatus") return static_cast<int32_t>(Device::Now().network);
    if (method == "hasPermission") return m_permissions.contains(text(0));
    // The subscript creates a consent that was never set as false.
    if (method == "isAdvertiseTerm") return m_consents["day"];
    if (method == "isAdvertiseNightTerm") return m_consents["night"];
    if (method == "isPushAllow") return m_consents["push"];
    if (method == "isLocalPushAllow") return m_consents["local"];
    if (method == "openCustomerCenter") {
        Device::OpenHelpDesk(arguments.empty() ? "EN" : text(0));
        return true;
    }

    if (method == "setAdvertisePolicy" || method == "setAdvertisePolicyLocal") {
        m_consents["day"] = flag(0);
        m_consents["night"] = flag(1);
    } else if (method == "setPushAllow") {
        m_consents["push"] = flag(0);
    } else if (method == "setLocalPushAllow") {
        Device::AllowNotices(m_consents["local"] = flag(0));
    } else if (method == "registerAlarm") {
        // Integer division drops the rest of a second: 90500 becomes 90. std::get does not
        // convert, so the id has to arrive as int32_t and the interval as int64_t.
        Device::Notify(std::get<int32_t>(arguments.at(0)), std::get<int64_t>(arguments.at(1)) / 1000,
                       JSON::TextAt(text(2), "title").value_or(""),
                       JSON::TextAt(text(2), "content").value_or(""));
    } else if (method == "cancelAlarm") {
        Device::CancelNotice(std::get<int32_t>(arguments.at(0)));
    } else if (method == "vibrateDevice") {
        Device::Vibrate();
    } else if (method == "request") {
        // Paths under "/geoip/" get the country as their value, others succeed with an empty one.
        // The key is at place 5 here, not at 0.
        LPValue value = text(0).starts_with("/geoip/") ? LPValue(std::string(CountryOfDevice())) : LPValue();
        Answer(arguments.at(5), "onRequest",
               JSON::ToJson({{"response_code", 0}, {"path", text(0)}, {"value", value}}));
    } else if (method == "LoginByProviderSNS") {
        // When no user id was given, get_if returns null and the device's id takes its place.
        // at(2) throws on a shorter list, so [0] below exists.
        auto* user = std::get_if<std::string>(&arguments.at(2));
        Answer(arguments[0], "onLogin", Member(text(1) + (user ? *user : Device::Now().id)));
    } else if (method.starts_with("loginBy")) {
        Answer(arguments.at(0), "onLogin", Member("GUEST" + Device::Now().id));
        // The Cache variant hands out the member twice, now as the return value and later as an
        // answer. The return value is filled even when the answer is a failure.
        if (method.ends_with("Cache")) return Member("GUEST" + Device::Now().id);
    } else if (method == "checkOldMember") {
        Answer(arguments.at(0), "onGetMember", Member(text(1)));
    } else if (method == "grantPermissions") {
        std::istringstream names(text(1));
        // Names are kept whole, prefix included, because hasPermission looks for the whole string.
        // An empty text adds nothing and is still answered.
        for (std::string name; std::getline(names, name, ':');) m_permissions.insert(name);
        Answer(arguments[0], "onGrantPermissions", RESPONSE_SUCCESS);
    } else if (method == "setPushGroup" || method == "getPushGroup") {
        if (method == "setPushGroup") m_pushGroup = text(2);
        Answer(arguments.at(0), "onPushGroup", JSON::ToJson({{"response_code", 0}, {"value", m_pushGroup}}));
    } else if (method == "logoutWithGooglePlay") {
        Answer(arguments.at(0), "onLogout", RESPONSE_SUCCESS);
    } else if (method == "checkPublisherPolicy") {
        Answer(arguments.at(0), "onCheckPublisherPolicy", RESPONSE_SUCCESS);
    } else if (method == "ConflictCheck") {
        Answer(arguments.at(0), "onConflict", RESPONSE_SUCCESS);
    } else {
        throw std::invalid_argument("the SDK has no method " + method);
    }
    return {};
}
