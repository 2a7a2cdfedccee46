#pragma once
#include "framework/sdk/LPParams.h"

/// `ParamBuilder(token).Start(0).Size(20).Build()`. Screens do without: they call `LPPlugController`.
class ParamBuilder {
public:
    explicit ParamBuilder(std::string accessToken) { AccessToken(accessToken); }
    ParamBuilder(std::string appId, std::string appKey, std::string appSecret) {
        AppId(appId).AppKey(appKey).AppSecret(appSecret);
    }
    LPParams::Dictionary Build() const;

    ParamBuilder& AppId(std::string value) { return Set(m_appId, value); }
    ParamBuilder& AppKey(std::string value) { return Set(m_params.app_key, value); }
    ParamBuilder& AppSecret(std::string value) { return Set(m_params.app_secret, value); }
    ParamBuilder& AppVersion(std::string value) { return Set(m_params.app_ver, value); }
    ParamBuilder& Udid(std::string value) { return Set(m_params.udid, value); }
    ParamBuilder& AccessToken(std::string value) { return Set(m_params.access_token, value); }
    ParamBuilder& Email(std::string value) { return Set(m_params.email, value); }
    ParamBuilder& Password(std::string value) { return Set(m_params.passwd, value); }
    ParamBuilder& OsVersion(std::string value) { return Set(m_params.os_ver, value); }
    ParamBuilder& DeviceCd(Constants::DeviceCd value) { return Set(m_params.device_cd, value); }
    ParamBuilder& Locale(Constants::Locale value) { return Set(m_params.locale, value); }
    ParamBuilder& ExtraInfo(std::string value) { return Set(m_params.extra_info, value); }
    ParamBuilder& DeviceToken(std::string value) { return Set(m_params.device_token, value); }
    ParamBuilder& ExternAccessToken(std::string value) { return Set(m_params.extern_access_token, value); }
    ParamBuilder& MemberId(std::string value) { return Set(m_params.member_id, value); }
    ParamBuilder& MemberIds(std::string value) { return Set(m_params.memberIds, value); }
    ParamBuilder& Member_Ids(std::string value) { return Set(m_params.member_ids, value); }
    ParamBuilder& Allow(bool value) { return Set(m_params.allow, value); }
    ParamBuilder& Message(std::string value) { return Set(m_params.message, value); }
    ParamBuilder& Nickname(std::string value) { return Set(m_params.nickname, value); }
    ParamBuilder& ProfileImgUrl(std::string value) { return Set(m_params.profile_img_url, value); }
    ParamBuilder& PhoneNumber(std::string value) { return Set(m_params.phone_number, value); }
    ParamBuilder& Code(std::string value) { return Set(m_params.code, value); }
    ParamBuilder& Use(bool value) { return Set(m_params.use, value); }
    ParamBuilder& AppFriendOnly(bool value) { return Set(m_params.app_friend_only, value); }
    ParamBuilder& LPFriendOnly(bool value) { return Set(m_params.lp_friend_only, value); }
    ParamBuilder& Score(int64_t value) { return Set(m_params.score, value); }
    ParamBuilder& ItemTitle(std::string value) { return Set(m_params.itemTitle, value); }
    ParamBuilder& Start(int value) { return Set(m_params.start, value); }
    ParamBuilder& Size(int value) { return Set(m_params.size, value); }
    ParamBuilder& NewFriend(bool value) { return Set(m_params.new_friend, value); }
    ParamBuilder& Provider(Constants::ServiceProvider value) { return Set(m_params.provider, value); }
    ParamBuilder& ProviderClientId(std::string value) { return Set(m_params.provider_client_id, value); }
    ParamBuilder& ProviderUserSrl(std::string value) { return Set(m_params.provider_user_srl, value); }
    ParamBuilder& ProviderAccessToken(std::string value) {
        return Set(m_params.provider_access_token, value);
    }
    ParamBuilder& ProviderRefershToken(std::string value) {
        return Set(m_params.provider_refresh_token, value);
    }
    ParamBuilder& Ci(std::string value) { return Set(m_params.ci, value); }
    ParamBuilder& CiIssueDate(std::string value) { return Set(m_params.ci_issue_date, value); }
    ParamBuilder& Ad(bool value) { return Set(m_params.ad_yn, value); }
    ParamBuilder& AdNight(bool value) { return Set(m_params.ad_night_yn, value); }
    ParamBuilder& MemberCi(std::string value) { return Set(m_params.member_ci, value); }
    ParamBuilder& ChosenMemberId(int64_t value) { return Set(m_params.chosen_member_id, value); }
    ParamBuilder& MobSvc(bool value) { return Set(m_params.mob_svc_yn, value); }
    ParamBuilder& Privacy(bool value) { return Set(m_params.privacy_yn, value); }
    ParamBuilder& Offline(std::string value) { return Set(m_params.offline, value); }
    ParamBuilder& IsForce(bool value) { return Set(m_params.is_force, value); }
    ParamBuilder& Gender(std::string value) { return Set(m_params.gender, value); }
    ParamBuilder& DistrictSrl(int64_t value) { return Set(m_params.district_srl, value); }
    ParamBuilder& CountrySrl(int64_t value) { return Set(m_params.country_srl, value); }
    ParamBuilder& Depth(int value) { return Set(m_params.depth, value); }

private:
    template <class Field, class T>
    ParamBuilder& Set(Field& field, T& value) {
        field = std::move(value);
        return *this;
    }

    std::string m_appId;  // a text here, and a number there
    LPParams m_params{.device_cd = Constants::DeviceCd::IPHONE, .locale = Constants::Locale::KR};
};
