/*
 * Defines the codes, ready-made JSON replies and enumerations used with the SDK, all fixed at
 * compile time and without any logic. Many enumerators take their number from their place, so
 * inserting or reordering one shifts those after it.
 */
#pragma once

/// The vocabulary of the publisher's SDK.
namespace Constants {

inline constexpr const char* LUMORAPLUS_OBJECT = "LumoraPlus";

enum class ResponseCode {
    SUCCESS = 0,
    TIMEOUT = 100,
    HTTP_STATUS_FAIL = 200,
    LOGIC_FAIL = 300,
    USER_CANCEL = 500,
    UNKNOWN = 600,
    PERMISSION_REQUIRED = 900,
};
// The numbers in these texts repeat those of ResponseCode by hand, so both have to be changed
// together. UNKNOWN has no text here.
inline constexpr const char* RESPONSE_SUCCESS = R"({"response_code":0})";
inline constexpr const char* RESPONSE_TIMEOUT = R"({"response_code":100,"result_msg":"TIMEOUT"})";
inline constexpr const char* RESPONSE_HTTP_FAIL = R"({"response_code":200,"result_msg":"HTTP_STATUS_FAIL"})";
inline constexpr const char* RESPONSE_LOGIC_FAIL = R"({"response_code":300,"result_msg":"LOGIC_FAIL"})";
inline constexpr const char* RESPONSE_USER_CANCEL = R"({"response_code":500,"result_msg":"USER_CANCEL"})";
inline constexpr const char* RESPONSE_PERMISSION_REQUIRED =
    R"({"response_code":900,"result_msg":"PERMISSION_REQUIRED"})";

// Counting goes on from the given value, so VASK_LIVE is 4.
enum class TargetServer { NONE, VASK_QA = 3, VASK_LIVE };
enum class LogLevel { DEBUG, ERROR };
// Starting at -1 makes KAKAO 0 and BAND 4.
enum class PlatformCode { NONE = -1, KAKAO, T_GAME_CENTER, DAUM, NAVER, BAND };
enum class DeviceCd { IPHONE, IPAD, ANDROID, WEB, WP, WINDOWS, WINPC };
enum class PlatformCd { IPHONE, IPAD, ANDROID, WEB, WP, WINDOWS };
enum class LocalCd { KOR, JPN, CHN, GLOBAL };
enum class Locale { KR, EN, JP };
enum class ServiceProvider { facebook, google, naver, kakao, lumoraplus, bbm, gamecenter };
enum class SnsCd {};  // 0 to 20, as the platform numbers its partners

namespace Android {
// The deprecated entries hold their places: without them ONESTORE would no longer be 5.
enum class Market {
    GOOGLEPLAY,
    TSTORE_deprecate,
    OLLEHMARKET_deprecate,
    OZSTORE_deprecate,
    NSTORE_deprecate,
    ONESTORE
};
enum class ScreenOrientation { LANDSCAPE, PORTRAIT, SENSOR_LANDSCAPE };

// clang-format off
#define LP_PERMISSIONS(X) \
    X(READ_CALENDAR) X(WRITE_CALENDAR) X(CAMERA) X(READ_CONTACTS) X(WRITE_CONTACTS) X(GET_ACCOUNTS) \
    X(ACCESS_FINE_LOCATION) X(ACCESS_COARSE_LOCATION) X(RECORD_AUDIO) X(READ_PHONE_STATE) X(CALL_PHONE) \
    X(READ_CALL_LOG) X(WRITE_CALL_LOG) X(ADD_VOICEMAIL) X(USE_SIP) X(PROCESS_OUTGOING_CALLS) \
    X(BODY_SENSORS) X(SEND_SMS) X(RECEIVE_SMS) X(READ_SMS) X(RECEIVE_WAP_PUSH) X(RECEIVE_MMS) \
    X(READ_EXTERNAL_STORAGE) X(WRITE_EXTERNAL_STORAGE)
// clang-format on
#define LP_ENUMERATOR(name) name,
// Expands the list above into enumerators numbered from 0 in its order, so CAMERA is 2. New
// permissions belong at the end if the numbers are to stay.
enum class Permission { LP_PERMISSIONS(LP_ENUMERATOR) };
#undef LP_ENUMERATOR
}  // namespace Android

namespace iOS {
// Each orientation is one bit, and ALL is their sum, 1 + 2 + 4 + 8. Combining others needs casts,
// as an enum class has no built-in bit operators.
enum class SupportedScreenOrientation {
    PORTRAIT = 1,
    PORTRAITUPSIDEDOWN = 2,
    LANDSCAPELEFT = 4,
    LANDSCAPERIGHT = 8,
    ALL = 15
};
}

}  // namespace Constants

namespace LPVersion {
inline constexpr const char* VERSION = "1.8";
inline constexpr const char* RELEASE_DATE = "161220";
}  // namespace LPVersion
