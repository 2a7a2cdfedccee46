/*
 * Sends changes to the account and applies them to UserData once the server accepts them. Each
 * handler begins with Refused, which reads the result and shows a failure, so after a refusal the
 * old values stand. Name and password changes end in ConfirmAccountChange; language, logout and
 * resignation lead to a restart of the game. s_accountFamily registers the handlers.
 */
#include "net/requests/account/AccountRequests.h"

#include "data/ResManagerMessage.h"
#include "engine/device/Device.h"
#include "framework/Application.h"
#include "framework/UtilEventManager.h"
#include "framework/device/SignIns.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/scenes/SceneStore.h"
#include "framework/sdk/LPPlugController.h"
#include "framework/settings/PlayerPrefManager.h"
#include "net/requests/Reply.h"
#include "net/requests/Request.h"
#include "net/requests/account/Options.h"
#include "net/requests/quest/QuestCounters.h"
#include "net/wire/PacketProtocol.h"
#include "state/UserData.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/IndicatorData.h"
#include "state/account/IndicatorType.h"
#include "state/account/LobbyStore.h"
#include "state/account/OptionData.h"
#include "ui/popups/Ask.h"
#include "ui/popups/ZiVuriPopup_InputText.h"
#include "util/account/LocalPush.h"
#include "util/account/MemberInfo.h"

using enum PacketProtocol::ECLIENTINTER;
using enum PacketProtocol::EINTERCLIENT;

namespace NetworkManager {

// Callers write the new value to UserData first, because Announce tells the screens that it has
// been applied.
static void ConfirmAccountChange(PacketProtocol::EINTERCLIENT reply, _tagQUESTCATEGORY deed) {
    constexpr int CHANGED = 20254;
    ShowResultToast(CHANGED);
    AddQuestValueData(deed);
    Announce(reply);
    UtilEventManager::hitCheckIndicator(eIndicatorType::OptionCount);
}

void SendPacket_ChangeName(const std::string& name) {
    SendRequest(CI_ChangeName, UserData::sCharacterData->Name, name);
}

static void OnResponseChangeName(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    // Reached after a success, so a refused name leaves the input open for another try.
    ZiVuriPopup_InputText::Done();
    UserData::sCharacterData->Name = iPacket.DecodeStr();
    UserData::sOptionData->ChangeName = 1;
    ConfirmAccountChange(IC_ChangeName, _tagQUESTCATEGORY::CHANGE_NAME);
}

void SendPacket_ChangePassword(const std::string& password) {
    // The stored hash goes along with the new password, so the request depends on the last value
    // that the server returned.
    SendRequest(CI_ChangePassword, UserData::sCharacterData->HashPassword, password);
}

static void OnResponseChangePassword(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    // Without this the next change would send the hash of the previous password.
    UserData::sCharacterData->HashPassword = iPacket.DecodeStr();
    ConfirmAccountChange(IC_ChangePassword, _tagQUESTCATEGORY::CHANGE_PASSWORD);
}

void SendPacket_ChangeDevice(int usn, const std::string& password) {
    SendRequest(CI_ChangeDevice, usn, password, GetPlatform(), Device::Now().id);
}

void SendPacket_ChangeVaskID() {
    // EncodeField chooses the encoding by the static type; bound as a std::string, the member
    // travels as text.
    const std::string& member = UserData::VaskID;
    SendRequest(CI_ChangeVaskID, GetPlatform(), member);
}

static void OnResponseChangeVaskID(InPacket& iPacket) {
    if (!Refused(iPacket)) OpenCustomerCenter();
}

void OfferRestart() {
    constexpr int RESTART_NOW = 20320;
    Ask(nullptr, ResManagerMessage::GetMsg(RESTART_NOW), [] { UtilFunction::GameReStart(true); });
}

void SendPacket_ChangeLanguage(int language) {
    SendRequest(CI_ChangeLanguage, language);
}

static void OnResponseChangeLanguage(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    // The language is stored and applied before closed scenes are destroyed, so whatever is built
    // anew already uses it. The restart is offered last, when the change is complete even if the
    // player declines.
    UserData::sOptionData->Language = iPacket.Decode4();
    UserData::sOptionData->ApplyLanguage();
    // Those hold texts and rows of the last language.
    SSSceneManager::Instance()->store->DestroyClosedScenes();
    Announce(IC_ChangeLanguage);
    OfferRestart();
}

void SendPacket_Coupon(const std::string& code) {
    SendRequest(CI_Coupon, code);
}

static void OnResponseCoupon(InPacket& iPacket) {
    constexpr int GIFT_IS_IN_THE_MAIL = 20770;
    if (Refused(iPacket)) return;
    ZiVuriPopup_InputText::Done();
    // Set to 1 whatever it held before, not counted up.
    UserData::sIndicatorData->MailCount = 1;
    UtilEventManager::hitCheckIndicator(eIndicatorType::MailCount);
    ShowResultPopup(GIFT_IS_IN_THE_MAIL);
}

// Both sign-outs come before the restart, so that the new start does not find the old sign-in.
static void SignOutAndRestart() {
    LPPlugController::Instance()->LogoutByProviderSNS();
    SnsLogout();
    UtilFunction::GameReStart(true);
}

void Logout() {
    // Local notifications are cancelled here, but the stored preferences stay, unlike after a
    // resignation.
    UtilFunction::CancelAllLocalPush();
    SignOutAndRestart();
}

void SendPacket_Resign() {
    SendRequest(CI_Resign);
}

static void OnResponseResign(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    // Deleted before the restart, so that the new start does not read preferences of the account
    // that is gone.
    PlayerPrefManager::DeletePlayerPref();
    SignOutAndRestart();
}

static const PacketFamily s_accountFamily([] {
    AddPacketHandler(IC_ChangeName, OnResponseChangeName);
    AddPacketHandler(IC_ChangePassword, OnResponseChangePassword);
    AddPacketHandler(IC_ChangeVaskID, OnResponseChangeVaskID);
    AddPacketHandler(IC_ChangeLanguage, OnResponseChangeLanguage);
    AddPacketHandler(IC_Coupon, OnResponseCoupon);
    AddPacketHandler(IC_Resign, OnResponseResign);
});

}  // namespace NetworkManager
