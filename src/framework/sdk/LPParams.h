/*
 * Holds the parameters of one web API call as plain members and turns those that are set into
 * pairs of text. Numbers, flags and enums are optional, so that unset can be told from zero or
 * false; a string counts as unset when it is empty. A new member travels only once it has an entry
 * in ToDictionary.
 */
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "framework/sdk/Constants.h"

/// The parameters of a call to the platform's web API, named as they travel. What is empty stays at home.
struct LPParams {
    using Dictionary = std::vector<std::pair<std::string, std::string>>;
    // The order of the pairs is fixed, whatever the order in which the members were set.
    Dictionary ToDictionary() const;

    std::optional<int> app_id;
    std::string app_key, app_secret, app_ver, udid, access_token, check_token, email, username, passwd,
        os_ver;
    std::optional<Constants::DeviceCd> device_cd;
    std::optional<Constants::LocalCd> local_cd;
    // Travels as its number, while the enums beside it travel by name.
    std::optional<Constants::SnsCd> sns_cd;
    std::optional<Constants::Locale> locale;
    std::string extra_info, device_token, extern_user_srl, extern_nickname, extern_profile_img_url,
        extern_access_token, extern_access_token_secret, member_id, memberIds, member_ids;
    std::optional<bool> allow;
    std::string message, nickname, profile_img_url, phone_number, code;
    std::optional<bool> use;
    std::optional<bool> app_friend_only;
    std::optional<bool> lp_friend_only;
    std::optional<int64_t> score;
    // A start of 0 is sent as "0"; it is left out only when unset.
    std::optional<int> start, size;
    std::optional<bool> new_friend;
    std::optional<Constants::ServiceProvider> provider;
    std::string provider_client_id, provider_user_srl, provider_access_token, provider_refresh_token, ci,
        ci_issue_date;
    // A refusal is sent as "N"; no entry at all means that nothing was chosen.
    std::optional<bool> ad_yn, ad_night_yn;
    std::string member_ci;
    std::optional<int64_t> chosen_member_id;
    std::optional<bool> mob_svc_yn, privacy_yn;
    std::string offline;
    std::optional<bool> is_force;
    std::string gender;
    std::optional<int64_t> district_srl, country_srl;
    std::optional<int> depth;
    std::optional<bool> agree_marketing_yn, agree_mobile_service_yn, agree_lumora_yn, agree_privacy_yn;
    std::string token, package_list, imei, option1, option2, option3, option4, option5, captcha, feeling,
        account_srl;
    std::optional<bool> merge_yn;
    std::string version;
    std::optional<Constants::PlatformCd> platform_cd;
    std::optional<bool> ad_terms_agree_yn, ad_night_agree_yn;
    std::string referrer, device_id;
    std::optional<bool> is_review, reward_only;
    std::string reward_id, sns_user_srl;
    std::optional<bool> block, use_yn, delete_lp, delete_contact;
    std::string itemTitle;  // does not travel
};
