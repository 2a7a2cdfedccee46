/*
 * Writes the set parameters of a web API call as pairs of key and text. Small helpers turn flags,
 * numbers and enums into text and use an empty text for what is unset; one pass at the end of
 * ToDictionary then drops all empty entries. ParamBuilder starts from that list and puts its own
 * app id in front.
 */
#include "framework/sdk/ParamBuilder.h"

namespace {

// The four tables are indexed by enum value, so their order is part of their meaning: a name put
// in the middle would shift those after it. DEVICES serves both device_cd and platform_cd.
constexpr const char* DEVICES[] = {"IPHONE", "IPAD", "ANDROID", "WEB", "WP", "WINDOWS", "WINPC"};
constexpr const char* LOCALS[] = {"KOR", "JPN", "CHN", "GLOBAL"};
constexpr const char* LOCALES[] = {"KR", "EN", "JP"};
constexpr const char* PROVIDERS[] = {"facebook",   "google", "naver",     "kakao",
                                     "lumoraplus", "bbm",    "gamecenter"};

// Unset gives an empty text and is dropped later, while false gives the text for no and travels.
// The two words differ by field: "True" and "False", "Y" and "N", or "1" and "0".
std::string Flag(std::optional<bool> flag, const char* yes, const char* no) {
    return !flag ? "" : *flag ? yes : no;
}

// The cast lets enums and integers of any size share one way to text. Zero gives "0", which is not
// empty and so is kept.
template <class T>
std::string Decimal(std::optional<T> number) {
    return number ? std::to_string(static_cast<int64_t>(*number)) : "";
}

// A value without a name travels as its number: LOCALES has three names, so 2 gives "JP" and 3
// gives "3". A negative value becomes huge as size_t and fails the same test, so it is never used
// as an index.
template <class T, size_t COUNT>
std::string NameOf(std::optional<T> value, const char* const (&names)[COUNT]) {
    return value && static_cast<size_t>(*value) < COUNT ? names[static_cast<size_t>(*value)] : Decimal(value);
}

}  // namespace

// Builds the complete table first and thins it out afterwards, so an entry needs no test of its
// own. The pairs keep the order written here. A new field needs its entry, with the spelling of
// yes and no that its key expects.
LPParams::Dictionary LPParams::ToDictionary() const {
    // clang-format off
    Dictionary all{
        {"app_id", Decimal(app_id)}, {"app_key", app_key}, {"app_secret", app_secret}, {"app_ver", app_ver},
        {"udid", udid}, {"access_token", access_token}, {"check_token", check_token}, {"email", email},
        {"username", username}, {"passwd", passwd}, {"os_ver", os_ver},
        {"device_cd", NameOf(device_cd, DEVICES)}, {"local_cd", NameOf(local_cd, LOCALS)},
        {"sns_cd", Decimal(sns_cd)}, {"locale", NameOf(locale, LOCALES)}, {"extra_info", extra_info},
        {"device_token", device_token}, {"extern_user_srl", extern_user_srl},
        {"extern_nickname", extern_nickname}, {"extern_profile_img_url", extern_profile_img_url},
        {"extern_access_token", extern_access_token},
        {"extern_access_token_secret", extern_access_token_secret}, {"member_id", member_id},
        {"memberIds", memberIds}, {"member_ids", member_ids}, {"allow", Flag(allow, "True", "False")},
        {"message", message}, {"nickname", nickname}, {"profile_img_url", profile_img_url},
        {"phone_number", phone_number}, {"code", code}, {"use", Flag(use, "True", "False")},
        {"app_friend_only", Flag(app_friend_only, "1", "0")},
        {"lp_friend_only", Flag(lp_friend_only, "Y", "N")}, {"score", Decimal(score)},
        {"start", Decimal(start)}, {"size", Decimal(size)}, {"new_friend", Flag(new_friend, "Y", "N")},
        {"provider", NameOf(provider, PROVIDERS)}, {"provider_client_id", provider_client_id},
        {"provider_user_srl", provider_user_srl}, {"provider_access_token", provider_access_token},
        {"provider_refresh_token", provider_refresh_token}, {"ci", ci}, {"ci_issue_date", ci_issue_date},
        {"ad_yn", Flag(ad_yn, "Y", "N")}, {"ad_night_yn", Flag(ad_night_yn, "Y", "N")},
        {"member_ci", member_ci}, {"chosen_member_id", Decimal(chosen_member_id)},
        {"mob_svc_yn", Flag(mob_svc_yn, "Y", "N")}, {"privacy_yn", Flag(privacy_yn, "Y", "N")},
        {"offline", offline}, {"is_force", Flag(is_force, "Y", "N")}, {"gender", gender},
        {"district_srl", Decimal(district_srl)}, {"country_srl", Decimal(country_srl)},
        {"depth", Decimal(depth)}, {"agree_marketing_yn", Flag(agree_marketing_yn, "Y", "N")},
        {"agree_mobile_service_yn", Flag(agree_mobile_service_yn, "Y", "N")},
        {"agree_lumora_yn", Flag(agree_lumora_yn, "Y", "N")},
        {"agree_privacy_yn", Flag(agree_privacy_yn, "Y", "N")}, {"token", token},
        {"package_list", package_list}, {"imei", imei}, {"option1", option1}, {"option2", option2},
        {"option3", option3}, {"option4", option4}, {"option5", option5}, {"captcha", captcha},
        {"feeling", feeling}, {"account_srl", account_srl}, {"merge_yn", Flag(merge_yn, "Y", "N")},
        {"version", version}, {"platform_cd", NameOf(platform_cd, DEVICES)},
        {"ad_terms_agree_yn", Flag(ad_terms_agree_yn, "Y", "N")},
        {"ad_night_agree_yn", Flag(ad_night_agree_yn, "Y", "N")}, {"referrer", referrer},
        {"device_id", device_id}, {"is_review", Flag(is_review, "True", "False")},
        {"reward_only", Flag(reward_only, "True", "False")}, {"reward_id", reward_id},
        {"sns_user_srl", sns_user_srl}, {"block", Flag(block, "True", "False")},
        {"use_yn", Flag(use_yn, "True", "False")}, {"delete_lp", Flag(delete_lp, "True", "False")},
        {"delete_contact", Flag(delete_contact, "True", "False")},
    };
    // clang-format on
    std::erase_if(all, [](auto& entry) { return entry.second.empty(); });
    // Zeros and flags set to false are still in the list; unset values and empty strings are gone.
    return all;
}

// Works on a fresh list and leaves m_params alone, so it can be called again. An empty m_appId
// adds nothing.
LPParams::Dictionary ParamBuilder::Build() const {
    LPParams::Dictionary all = m_params.ToDictionary();
    if (!m_appId.empty()) all.insert(all.begin(), {"app_id", m_appId});
    return all;
}
