/*
 * Turns each typed operation of the bridge into a named facade call with a positional argument
 * list. Operations with a handler first store it through registerCallback and send the key it
 * returns; the answer under that key arrives in a later update. Results that are needed at once
 * are unpacked from the returned LPValue with std::get, which throws if the facade gave another
 * type. Some operations also keep the handler in a member such as OnLogin, where it outlives the
 * one answer and serves events under the key "main". The order of the list is the contract with
 * the facade, which knows arguments only by place.
 */
#include <glm/glm.hpp>

#include "engine/base/Format.h"
#include "engine/draw/Picture.h"
#include "framework/sdk/LPPlugController.h"

// The enum value is the index into NAMES, so the enum has to count from zero in the order of
// LP_PERMISSIONS.
static std::string PermissionName(Constants::Android::Permission permission) {
// Turns each entry of the permission list into its own text, so the names need no second list to
// keep in step.
#define LP_NAME(name) #name,
    constexpr const char* NAMES[] = {LP_PERMISSIONS(LP_NAME)};
#undef LP_NAME
    return std::string("android.permission.") + NAMES[static_cast<size_t>(permission)];
}

static std::string ConsentsText(bool adTermsAgree, bool adNightAgree) {
    return Format(" - adTermsAgree:{0}, adNightAgree:{1}", adTermsAgree, adNightAgree);
}

// Sends "setProperties", as SetProperties does; the facade's "initialize" was already called when
// Instance made the bridge. The log gets the text that went through WithoutSecrets, the facade
// gets jsonString unchanged.
void LPPlugController::Initialize(Text jsonString) {
    Call("Initialize - jsonString:\n" + LPUtils::ArrangeJSON(LPUtils::WithoutSecrets(jsonString)),
         "setProperties", {jsonString});
}

void LPPlugController::SetProperties(Text jsonString) {
    Call("SetProperties\n" + LPUtils::ArrangeJSON(LPUtils::WithoutSecrets(jsonString)), "setProperties",
         {jsonString});
}

// The key goes last, at place 5, where the other operations put it first; the facade reads it from
// there. An absent extraInfo still fills its place, so the key does not move.
void LPPlugController::Request(Text path, Text jsonParam, Text method, bool requireAccessToken,
                               const LPText& extraInfo, Handler handler) {
    Call(Format("Request - path:{0}, jsonParam: {1}, method:{2}, requireAccessToken:{3}, extraInfo: {4}",
                path, jsonParam, method, requireAccessToken, extraInfo.value_or("")),
         "request",
         {path, jsonParam, method, requireAccessToken, LPValueOf(extraInfo), registerCallback(handler)});
}

void LPPlugController::CheckInspection() {
    Call("CheckInspection", "checkInspection");
}

// The facade stores the status as an int32_t, which is the int asked for here; a wider type would
// make std::get throw.
int LPPlugController::CheckNetworkStatus() {
    return std::get<int>(Call("CheckNetworkStatus", "checkNetworkStatus"));
}

std::string LPPlugController::GetAdvertisingID() {
    return std::get<std::string>(Call("GetAdvertisingID", "getAdvertisingID"));
}

// The three optional values fill their places even when absent, so the later ones keep their
// index. Without provider_user_srl the facade makes the member from the device's id.
void LPPlugController::LoginByProviderSNS(Text provider, const LPText& provider_user_srl,
                                          const LPText& accesstoken, const LPText& accesstoken_secret,
                                          Handler handler) {
    OnLogin = handler;
    Call("LoginByProviderSNS", "LoginByProviderSNS",
         {registerCallback(handler), provider, LPValueOf(provider_user_srl), LPValueOf(accesstoken),
          LPValueOf(accesstoken_secret)});
}

void LPPlugController::LogoutByProviderSNS() {
    Call("LoginByProviderSNS UDID Cache Delete", "LogoutByProviderSNS");
}

void LPPlugController::LoginByGamePlayIdGuest(Handler handler) {
    OnLogin = handler;
    Call("LoginByGamePlayIdGuest", "loginByGamePlayIdGuest", {registerCallback(handler)});
}

// The caller hears of the member twice: at once by the return value, and later through handler.
// The facade returns text only because the method name ends in "Cache"; for the other guest logins
// it returns nothing, and std::get would throw.
std::string LPPlugController::LoginByGamePlayIdGuestCache(Handler handler) {
    OnLogin = handler;
    return std::get<std::string>(
        Call("LoginByGamePlayIdGuestCache", "loginByGamePlayIdGuestCache", {registerCallback(handler)}));
}

// For the facade this is one more guest login, with the same member as LoginByGamePlayIdGuest on
// the same device.
void LPPlugController::LoginByGamePlayIdGuest_QTX(Handler handler) {
    OnLogin = handler;
    Call("LoginByGamePlayIdGuest_QTX", "loginByGamePlayIdGuest_QTX", {registerCallback(handler)});
}

void LPPlugController::LoginByGlobalGuest(Handler handler) {
    OnLogin = handler;
    Call("LoginByGlobalGuest", "loginByGlobalGuest", {registerCallback(handler)});
}

void LPPlugController::LogoutWithGooglePlay(Handler handler) {
    OnLogout = handler;
    Call("LogoutWithGooglePlay", "logoutWithGooglePlay", {registerCallback(handler)});
}

void LPPlugController::CheckOldMember(Text username, Text password, Handler handler) {
    GetMemberId = handler;
    Call("CheckOldMember", "checkOldMember", {registerCallback(handler), username, password});
}

void LPPlugController::ConflictCheck(Text provider, Text provider_user_srl, Handler handler) {
    Call("ConflictCheck", "ConflictCheck", {registerCallback(handler), provider, provider_user_srl});
}

// With an empty list the facade opens the help desk in "EN".
bool LPPlugController::OpenCustomerCenter() {
    return std::get<bool>(Call("OpenCustomerCenter", "openCustomerCenter"));
}

bool LPPlugController::OpenCustomerCenter(Text nation_cd) {
    return std::get<bool>(
        Call("OpenCustomerCenter nation : " + nation_cd, "openCustomerCenter", {nation_cd}));
}

// The facade picks the help desk by the first argument, so force_lang has to stay in front of
// type_cd.
bool LPPlugController::OpenCustomerCenter(Text force_lang, Text type_cd) {
    return std::get<bool>(Call("OpenCustomerCenter force_lang : " + force_lang + " " + type_cd,
                               "openCustomerCenter", {force_lang, type_cd}));
}

void LPPlugController::OpenTermsAndPolicy() {
    Call("OpenTermsAndPolicy", "openTermsAndPolicy");
}

// The handler is not registered: with no answer to come, its entry in handlerMap would never be
// removed.
void LPPlugController::OpenWebView(Text, Handler) {
    LPUtils::Log("LP::OpenWebView");
}

void LPPlugController::SetAdvertisePolicy(bool adTermsAgree, bool adNightAgree) {
    Call("SetAdvertisePolicy" + ConsentsText(adTermsAgree, adNightAgree), "setAdvertisePolicy",
         {adTermsAgree, adNightAgree});
}

void LPPlugController::SetAdvertisePolicy(bool adTermsAgree, bool adNightAgree, bool judge) {
    Call(Format("SetAdvertisePolicy{0}\njudge:{1}", ConsentsText(adTermsAgree, adNightAgree), judge),
         "setAdvertisePolicy", {adTermsAgree, adNightAgree, judge});
}

// The facade stores both consents just as it does for setAdvertisePolicy, so the two Is methods
// below see either call.
void LPPlugController::SetAdvertisePolicyLocal(bool adTermsAgree, bool adNightAgree) {
    Call("SetAdvertisePolicyLocal" + ConsentsText(adTermsAgree, adNightAgree), "setAdvertisePolicyLocal",
         {adTermsAgree, adNightAgree});
}

// False until a consent has been set.
bool LPPlugController::IsAdvertiseTerm() {
    return std::get<bool>(Call("IsAdvertiseTerm", "isAdvertiseTerm"));
}

bool LPPlugController::IsAdvertiseNightTerm() {
    return std::get<bool>(Call("IsAdvertiseNightTerm", "isAdvertiseNightTerm"));
}

void LPPlugController::CheckPublisherPolicy(Handler handler) {
    OnCheckPublisherPolicy = handler;
    Call("CheckPublisherPolicy", "checkPublisherPolicy", {registerCallback(handler)});
}

// Without a nation the shorter overload takes over, so the list holds the key alone rather than an
// empty second place.
void LPPlugController::CheckPublisherPolicy(const LPText& nation_cd, Handler handler) {
    if (!nation_cd) return CheckPublisherPolicy(handler);
    OnCheckPublisherPolicy = handler;
    Call("CheckPublisherPolicy nation : " + *nation_cd, "checkPublisherPolicy",
         {registerCallback(handler), *nation_cd});
}

void LPPlugController::SetPublisherPolicy(bool agree) {
    Call("SetPublisherPolicy", "setPublisherPolicy", {agree});
}

// Joins the names with colons, as in "android.permission.A:android.permission.B", which the facade
// splits again. No colon goes before the first name, and an empty list gives an empty text that is
// still answered. The facade is called directly, so nothing is logged.
void LPPlugController::GrantPermissions(const Permissions& permissions, Handler handler) {
    std::string names;
    for (auto permission : permissions) names += (names.empty() ? "" : ":") + PermissionName(permission);
    lpFacade->Call("grantPermissions", {registerCallback(handler), names});
}

// Asks for one permission at a time and keeps the order of the input. An empty result means that
// nothing is missing, which also holds for an empty input.
LPPlugController::Permissions LPPlugController::HasPermissions(const Permissions& permissions) {
    Permissions missing;
    for (auto permission : permissions)
        if (!std::get<bool>(lpFacade->Call("hasPermission", {PermissionName(permission)})))
            missing.push_back(permission);
    return missing;
}

bool LPPlugController::IsPushAllow() {
    return std::get<bool>(Call("IsPushAllow", "isPushAllow"));
}

void LPPlugController::SetPushAllow(bool allow) {
    Call(Format("SetPushAllow - allow:{0}", allow), "setPushAllow", {allow});
}

bool LPPlugController::IsLocalPushAllow() {
    return std::get<bool>(Call("IsLocalPushAllow", "isLocalPushAllow"));
}

void LPPlugController::SetLocalPushAllow(bool allow) {
    Call(Format("SetLocalPushAllow - allow:{0}", allow), "setLocalPushAllow", {allow});
}

// intervalTime has to stay an int64_t in the list, because the facade unpacks exactly that type.
// It takes "title" and "content" from jsonMessage, and an empty text for one that is absent.
void LPPlugController::RegisterAlarm(int alarmId, int64_t intervalTime, Text jsonMessage) {
    Call("RegisterAlarm", "registerAlarm", {alarmId, intervalTime, jsonMessage});
}

void LPPlugController::CancelAlarm(int alarmId) {
    Call("CancelAlarm", "cancelAlarm", {alarmId});
}

// The list has locale before pushgroup, the reverse of the parameters here; the facade takes the
// group from place 2.
void LPPlugController::SetPushGroup(Text pushgroup, Text locale, Handler handler) {
    OnPushGroup = handler;
    Call("SetPushGroup pushgroup : " + pushgroup + "locale : " + locale, "setPushGroup",
         {registerCallback(handler), locale, pushgroup});
}

void LPPlugController::GetPushGroup(Handler handler) {
    OnPushGroup = handler;
    Call("GetPushGroup", "getPushGroup", {registerCallback(handler)});
}

void LPPlugController::PushPublish(Text, Text, Handler) {
    LPUtils::Log("LP::PushPublish");
    throw std::logic_error("PushPublish is not implemented");
}

// This and the two methods below carry no key, so no answer follows.
void LPPlugController::LogTrackingEvent(Text category, Text action) {
    Call("logTrackingEvent category:" + category, "logTrackingEvent", {category, action});
}

void LPPlugController::SendELK(Text type, Text jsonParam) {
    Call("SendELK log : " + jsonParam, "sendelk", {type, jsonParam});
}

void LPPlugController::SendDownloadLog(Text app_version, int status, int file_count, int file_size,
                                       Text jsonParam) {
    Call("SendELK Download log: " + jsonParam, "sendDownloadLog",
         {app_version, status, file_count, file_size, jsonParam});
}

// Resizes by bilinear interpolation. Each side is limited on its own, so the proportions can
// change: a target of 600 by 200 becomes 300 by 200. A source without pixels gives an empty
// picture, and so does a target side of zero or less. The source needs four bytes for each pixel,
// row after row.
Picture LPPlugController::ScaleTexture(const Picture& source, int targetWidth, int targetHeight) {
    constexpr int TEXTURE_LIMIT = 300, CHANNELS = 4;
    Picture scaled;
    if (source.width < 1 || source.height < 1) return scaled;
    scaled.width = std::clamp(targetWidth, 0, TEXTURE_LIMIT);
    scaled.height = std::clamp(targetHeight, 0, TEXTURE_LIMIT);
    // Coordinates beyond the last column or row are pulled back to it, because the blend below
    // also asks for the neighbour at corner + 1. They are never negative here, so one bound is
    // enough.
    auto at = [&](int x, int y, int channel) {
        int pixel = std::min(y, source.height - 1) * source.width + std::min(x, source.width - 1);
        return static_cast<float>(source.pixels[static_cast<size_t>(pixel * CHANNELS + channel)]);
    };
    // With a side of zero the loop does not start, which also keeps the division by scaled.width
    // from meeting a zero.
    for (int pixel = 0; pixel < scaled.width * scaled.height; ++pixel) {
        // Maps the target pixel back into the source. From 4 columns to 8, column 3 lands on 3 * 4
        // / 8 = 1.5, so columns 1 and 2 are mixed half and half; column 7 lands on 3.5, whose
        // right neighbour is column 3 again.
        glm::vec2 place = glm::vec2(pixel % scaled.width, pixel / scaled.width) *
                          glm::vec2(source.width, source.height) / glm::vec2(scaled.width, scaled.height);
        // The cast cuts off the fraction, which is the floor for values that are not negative.
        glm::ivec2 corner(place);
        glm::vec2 share = glm::fract(place);
        for (int channel = 0; channel < CHANNELS; ++channel) {
            auto row = [&](int y) {
                return glm::mix(at(corner.x, y, channel), at(corner.x + 1, y, channel), share.x);
            };
            // Blends two rows that were each blended across. The cast cuts off decimals, so adding
            // 0.5 rounds: 11.5 becomes 12, and 255.5 still ends as 255.
            scaled.pixels.push_back(
                static_cast<uint8_t>(glm::mix(row(corner.y), row(corner.y + 1), share.y) + 0.5f));
        }
    }
    return scaled;
}
