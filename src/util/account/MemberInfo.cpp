/*
 * Reads the member's id and country from the answer to a login, and opens the way to customer
 * support. ParseVaskMemberInfo lets TakeMember fill UserData and turns bad JSON or a missing
 * member into false. OpenCustomerCenter goes by region: for "jp" it escapes the text of
 * SupportMailBody into a mail address, otherwise it calls the help desk with a language code.
 */
#include "util/account/MemberInfo.h"

#include <nlohmann/json.hpp>

#include "engine/device/Device.h"
#include "framework/Logging.h"
#include "framework/sdk/LPPlugController.h"
#include "framework/settings/PlayerPrefManager.h"
#include "framework/settings/Region.h"
#include "state/UserData.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/OptionData.h"
#include "ui/popups/OpenWebPage.h"

namespace NetworkManager {

namespace {

// Of the Japanese service.
constexpr const char* SUPPORT_MAILBOX = "support-jp@tarrowind.example";
constexpr const char* OPERATING_COMPANY = "タロウィンド運営事務局";

/// What is wrong with the answer; empty when it was taken.
std::string TakeMember(const std::string& text) {
    // Throws on text that is not JSON; ParseVaskMemberInfo catches that and reports it as #0.
    auto answer = nlohmann::json::parse(text);
    if (!answer.is_object()) return "#1 Dictionary jsonObject(msg)";
    if (!answer.contains("value")) return "#2 Dictionary value";
    if (!answer["value"].contains("member")) return "#3 Dictionary member";
    auto& member = answer["value"]["member"];
    if (auto id = member.find("member_id"); id != member.end() && (id->is_number() || id->is_string()))
        UserData::VaskID = id->dump();
    // Either field may be missing or of another type; the old value then stays and the answer
    // still counts as taken. Without the type test, get would throw on a null nation after the id
    // had already been stored.
    if (auto nation = member.find("reg_nation"); nation != member.end() && nation->is_string())
        UserData::Country = nation->get<std::string>();
    return {};
}

const char* LoginTypeName(int loginType) {
    constexpr int FACEBOOK = 2, GAMECENTER = 3, GOOGLEPLAY = 4;
    if (loginType == FACEBOOK) return "FACEBOOK";
    if (loginType == GAMECENTER) return "GAMECENTER";
    // A login type without a name here counts as a guest.
    return loginType == GOOGLEPLAY ? "GOOGLEPLAY" : "GUEST";
}

const char* HelpDeskLanguage(int language) {
    if (language == SystemLanguage::Korean) return "KO";
    if (language == SystemLanguage::Japanese) return "JA";
    return language == SystemLanguage::ChineseTraditional ? "ZH" : "EN";
}

std::string EscapedForUrl(std::string_view text) {
    constexpr std::string_view DIGITS = "0123456789ABCDEF", PLAIN = "-._~";
    std::string escaped;
    // Works on the bytes of the UTF-8 text: a space becomes %20, and ア, three bytes long, becomes
    // %E3%82%A2. The bytes must be unsigned, since a negative one would give a wrong index into
    // DIGITS. Left as it is, an & in the player's text would end the body field of the mail
    // address.
    for (unsigned char byte : text) {
        if ((byte < 0x80 && std::isalnum(byte)) || PLAIN.find(static_cast<char>(byte)) != PLAIN.npos)
            escaped += static_cast<char>(byte);
        else
            escaped += {'%', DIGITS[byte / 16], DIGITS[byte % 16]};
    }
    return escaped;
}

}  // namespace

bool ParseVaskMemberInfo(const std::string& msg) {
    // An empty answer is refused without a line in the log.
    if (msg.empty()) return false;
    std::string error;
    try {
        error = TakeMember(msg);
    } catch (const nlohmann::json::exception& exception) {
        error = std::string("#0 Exception=") + exception.what();
    }
    if (error.empty()) return true;
    UtilFunction::LogWarning("*** Error NetworkManager_Common::ParseVaskMemberInfo() result=" + msg +
                             ", error=" + error);
    return false;
}

std::string SupportMailBody() {
    // The places are numbered because {0}, the dividing line, recurs; {1} to {7} must keep the
    // order of the arguments passed to Format below.
    constexpr const char* FORM =
        "\uFEFFアカウント名：{1}\n{0}\n"
        "発生日時：\n{0}\n"
        "問合せ内容：\n{0}\n"
        "[端末情報］\n"
        "アカウント連動状況 : {2}\n"
        "会員番号 : {3}\n"
        "アプリバージョン : v{4} \n"
        "端末情報 : {5}\n"
        "端末OS : {6}\n"
        "ストア : GooglePlay\n{0}\n"
        "「タロウィンド」日本版のサポートは{7}が行っております。\n"
        "ご提供いただいた情報（メールアドレス、会員番号、端末情報、メール本文）は、お客様のサポートにのみ使用"
        "します。\n"
        "それ以外の目的には使用いたしません。";
    const CharacterData& me = *UserData::sCharacterData;
    // Reads sCharacterData, so the player's data must be loaded before the letter is made.
    return Format(FORM, std::string(62, '-'), me.Name, LoginTypeName(PlayerPrefManager::Setting_LoginType),
                  me.USN, UserVersion_kr::bundleVersion, Device::Now().model, Device::Now().system,
                  OPERATING_COMPANY);
}

void OpenCustomerCenter() {
    if (UtilFunction::Region_Server() == "jp")
        OpenWebPage(
            Format("mailto:{0}?subject=&body={1}", SUPPORT_MAILBOX, EscapedForUrl(SupportMailBody())));
    else
        LPPlugController::Instance()->OpenCustomerCenter(HelpDeskLanguage(UserData::sOptionData->Language),
                                                         "b");
}

}  // namespace NetworkManager
