/*
 * Sends the pre-login, new-character and post-login requests and fills `UserData` from the
 * replies. The records of a reply are read through the LOGIN_ lists, so the order of those lists
 * is the order of the bytes. The pre-login brings what belongs to the account, the post-login what
 * belongs to the character, and some later steps join the two: stage grades and the hero book
 * arrive with the first and are completed after the second. Each handler ends by passing its
 * result to `hitCheckPacketResponse`, when the state it read is already in place.
 */
#include "net/requests/account/Login.h"

#include "data/RowOf.h"
#include "data/quest/QuestValueKey.h"
#include "data/stage/DataStage_AreaBase.h"
#include "engine/base/Clock.h"
#include "engine/device/Device.h"
#include "framework/UtilEventManager.h"
#include "framework/device/Attribution.h"
#include "framework/device/SignIns.h"
#include "framework/overlays/Overlay.h"
#include "framework/settings/PlayerPrefManager.h"
#include "framework/settings/Region.h"
#include "framework/time/ServerTime.h"
#include "net/requests/Reply.h"
#include "net/requests/Request.h"
#include "net/requests/account/LoginRecordTypes.h"
#include "net/requests/account/Options.h"
#include "net/requests/hero/HeroGrowth.h"
#include "net/wire/PacketProtocol.h"
#include "state/UserData.h"
#include "state/account/RequestTimes.h"
#include "state/account/SessionChoices.h"
#include "state/hero/HeroBookData.h"
#include "state/hero/HeroData.h"
#include "state/stage/PreLocalStatus.h"
#include "util/account/LocalPush.h"
#include "util/event/EventDots.h"
#include "util/item/HeldItems.h"

using enum PacketProtocol::ECLIENTINTER;
using enum PacketProtocol::EINTERCLIENT;
using UtilEventManager::hitCheckPacketResponse;

namespace NetworkManager {

namespace {

// The pre-login and the post-login share these five values, so a change here changes both packets.
// `RequestNewCharacter` sends its own selection and does not go through here.
void WriteWhoLogsIn(OutPacket& packet) {
    packet.Encode4(GetPlatform());
    packet.Encode4(UserVersion_kr::serverVersion);
    packet.Encode4(static_cast<int>(StoredLoginType()));
    packet.EncodeStr(LoginAccountID());
    packet.EncodeStr(Device::Now().id);
}

void ReadLoginRecord(InPacket& iPacket, Record& record) {
    record.DecodeData(iPacket);
}
// This overload lets the record lists treat the options like the other entries, although their
// `DecodeData` wants a flag: true at login, false in the reply to `CI_Option`.
void ReadLoginRecord(InPacket& iPacket, OptionData& options) {
    options.DecodeData(iPacket, true);
}
// The type is ignored and the overload is chosen by the field itself. The macro expects a packet
// named `iPacket` where it is used.
#define READ(Type, name) ReadLoginRecord(iPacket, *UserData::name);
// Drops the short name and follows the path: `sGuildData->dShopBuyDatas` becomes
// `*UserData::sGuildData->dShopBuyDatas`, which dereferences the inner field because `->` binds
// tighter than `*`.
#define READ_NESTED(Type, name, place) READ(Type, place)

void OnResponsePreLogin(InPacket& iPacket) {
    int nResult = iPacket.Decode4();
    // This refusal has two more numbers behind the result; they go to the listener in the order in
    // which they are read.
    if (nResult == _tagERRORCODE::KICK_USER) {
        int tPossibleLoginTime = iPacket.Decode4();
        int nKickUserString = iPacket.Decode4();
        return hitCheckPacketResponse(IC_PreLogin, nResult, List{tPossibleLoginTime, nKickUserString});
    }
    if (nResult != 0) return hitCheckPacketResponse(IC_PreLogin, nResult);

    UserData::USN = iPacket.Decode4();
    // With 0 or less no records are read and those in `UserData` stay as they were, yet the event
    // still reports success. The copy of the spirit gacha data is made after the list, because the
    // list fills its source.
    if (UserData::USN > 0) {
        LOGIN_ACCOUNT_RECORDS(READ, READ_NESTED)
        UserData::sTempHeroDrawChoiceSpiritGachaData =
            CopyDeep(Ptr<HeroDrawChoiceSpiritGachaData>(UserData::sHeroDrawChoiceSpiritGachaData));
    }
    // Saved after a success only. The next pre-login sends this id beside the current one, so the
    // server can compare the two.
    PlayerPrefManager::Setting_SavedDeviceID = Device::Now().id;
    hitCheckPacketResponse(IC_PreLogin, 0);
}

void OnResponseNewCharacter(InPacket& iPacket) {
    hitCheckPacketResponse(IC_NewCharacter, iPacket.Decode4());
}

/// The account now belongs to this device, as a guest's does.
void OnResponseChangeDevice(InPacket& iPacket) {
    // A refusal leaves the stored login type as it was.
    if (Refused(iPacket)) return;
    PlayerPrefManager::Setting_LoginType = static_cast<int>(LoginType::GUEST);
    hitCheckPacketResponse(IC_ChangeDevice, 0);
}

/// Of dungeons the server sends only how far the player has come: all stages up to there have three stars.
void FillDungeonGrades() {
    constexpr int MOST_STAGES = 1000;  // of one area, whatever the server claims
    using enum AreaModeType;
    for (auto& [key, line] : UserData::dStageClearAreaProgressDatas->Datas) {
        auto area = FindRowOf<DataStage_AreaBase>(line->nModeAreaIndex);
        if (!area) continue;
        // Areas of these three modes get no grades from their progress.
        if (auto mode = area->eAreaModeType;
            mode == Explore || mode == TowerDungeon || mode == ElementDungeon)
            continue;
        int first = area->excelData.start_stage;
        for (int stage = first; stage <= std::min(line->nHighStageIndex, first + MOST_STAGES); ++stage) {
            auto grade = New<StageClearGrade>();
            grade->nStageIndex = stage;
            grade->nTotalStar = 3;
            UserData::dStageClearGrades->SetData(grade);
        }
    }
}

/// What this device has kept for the character, and what it forgets on a new day.
void TakeUpLocalState(bool isNewDay, bool isNewWeek) {
    auto& local = *PreLocalStatus::g_SelectStageInfo;
    // Loaded before anything is forgotten: the alarms dropped below are among what was stored, and
    // loading later could bring them back.
    local.LoadStored();
    UtilFunction::SetMaxLabyrinthTicketPush();
    UtilFunction::SetFreeItemGachaPush();
    UtilFunction::SetEndArenaPush();
    if (isNewDay) {
        UtilFunction::SetConsecutiveLoginPush();
        UtilFunction::SetWelcomeBackPush();
        ResetEventShop();
        UserData::dFriendDatas->ResetFrinedPointTime();
        CheckSplitItemCount();
        local.ForgetDailyQuestAlarms();
    }
    // Judged apart from the day, by its own number in the reply.
    if (isNewWeek) local.ForgetWeeklyQuestAlarms();
}

/// True for the first one on this device.
bool RememberLogin() {
    using namespace PlayerPrefManager;
    // Must be read before the next line overwrites it; 0 means that no login has been stored here.
    bool isFirstLogin = Setting_LastLoginUSN.Get() == 0;
    Setting_LastLoginUSN = static_cast<int>(UserData::USN);
    Setting_BeforeLoginCSN = static_cast<int>(UserData::CSN);
    Setting_BeforeLoginName = UserData::sCharacterData->Name;
    return isFirstLogin;
}

/// Each count of days is told once on a device.
void ReportLogins(bool isFirstLogin) {
    using enum _tagQUESTCATEGORY;
    using namespace PlayerPrefManager;
    if (isFirstLogin) SendAttributionEvent("af_Login");

    auto total = UserData::dOnceQuestValueDatas->GetData(QuestValueKey(TOTAL_LOGIN));
    // With 2 stored and a total of 3, `af_Login_3` is sent and 3 is stored; at the next login with
    // the same total, 3 < 3 fails and nothing is sent.
    if (total && Setting_TotalLoginCount.Get() < total->Count) {
        if (total->Count == 3) SendAttributionEvent("af_Login_3");
        if (total->Count == 7) SendAttributionEvent("af_Login_7");
        Setting_TotalLoginCount = total->Count;
    }
    auto inARow = UserData::dOnceQuestValueDatas->GetData(QuestValueKey(CONSECUTIVE_LOGIN));
    // The highest count so far is what is stored. If 5 is stored and the count falls back to 1,
    // nothing happens until it reaches 6; at 7 the event for seven days can go out.
    if (inARow && Setting_ConsecutiveLoginCount.Get() < inARow->Count) {
        // An event needs both `Count` and `Flow` to equal its day. The first pair names its type
        // so that the bare braces after it can become pairs too.
        for (auto [days, event] :
             {std::pair{3, "af_Retention3"}, {5, "af_NEWrewardClear"}, {7, "af_Retention7"}})
            if (inARow->Count == days && inARow->Flow == days) SendAttributionEvent(event);
        Setting_ConsecutiveLoginCount = inARow->Count;
    }
}

void ReadTower(InPacket& iPacket) {
    UserData::sTowerStageData->DecodeData(iPacket);
    UserData::nPrevTowerHardFloor = iPacket.Decode4();
    // Below 1 the tower part ends with the floor. Reading on would take bytes that belong to the
    // mode records.
    if (UserData::nPrevTowerHardFloor < 1) return;
    UserData::nPrevTowerHardRanking = iPacket.Decode4();
    UserData::nPrewTowerHardRankingRatio = iPacket.Decode4();
    UserData::m_mTowerStageRewardInventoryDatas->DecodeData(iPacket);
}

void OnResponsePostLogin(InPacket& iPacket) {
    if (int nResult = iPacket.Decode4()) return hitCheckPacketResponse(IC_PostLogin, nResult);
    // With the difference at 0, `arrival` is this device's own time. If it is 1000 and the
    // server's time further down is 1030, the difference becomes 30. Taking `arrival` before the
    // long reading keeps the time spent on that out of the result.
    Clock::SetServerDifference(0);
    int64_t arrival = Clock::ServerTime();

    // Read in a statement of its own: C++ does not fix the order in which arguments are evaluated,
    // and the string comes before the number on the wire.
    std::string directAddress = iPacket.DecodeStr();
    SetDirectAddressInfo(directAddress, iPacket.Decode4());
    UserData::USN = iPacket.Decode4();
    UserData::CSN = iPacket.Decode4();
    int nDailyGMTInit = iPacket.Decode4();
    int nWeeklyGMTInit = iPacket.Decode4();
    UserData::m_isShowConsecutiveLoginEvent = iPacket.Decode4();
    LOGIN_CHARACTER_RECORDS(READ, READ_NESTED)
    // The book came with the pre-login, when a new character had no heroes yet.
    UserData::dHeroBookDatas->UpdateHeroBookDatas(*UserData::dHeroDatas);

    // The server's clock first: reminders are planned by it.
    Clock::SetServerDifference(iPacket.Decode4() - arrival);
    UserData::m_SendDailyUpdateTime =
        UtilFunction::GetNowGmTimeAddHour(0, UtilFunction::GetResionOffSetTime());
    FillDungeonGrades();
    TakeUpLocalState(nDailyGMTInit > 0, nWeeklyGMTInit > 0);
    // Run before `ReportLogins`, which needs the answer, and after the character has been read,
    // whose name it stores.
    bool isFirstLogin = RememberLogin();

    // The own member entry that follows these records goes into `sGuildData`, which the character
    // records have already filled.
    LOGIN_WAR_RECORDS(READ, READ_NESTED)
    UserData::sGuildData->dMemberDatas->SetData(Read<FriendData>(iPacket));
    ReadTower(iPacket);
    LOGIN_MODE_RECORDS(READ, READ_NESTED)

    Overlay::Make("UITutorial");
    UtilEventManager::hitCheckResponseTutorial(
        -1, List{Ptr<TutorialCompleteDatas>(UserData::lTutorialCompleteDatas)});
    SetHeroLevelQuest();
    ReportLogins(isFirstLogin);
    // Comes last, so that a listener finds all the records above in place.
    hitCheckPacketResponse(IC_PostLogin, 0, List{nDailyGMTInit, isFirstLogin});
}

#undef READ
#undef READ_NESTED

// A new reply needs its line here to reach its handler.
const PacketFamily s_loginFamily([] {
    AddPacketHandler(IC_PreLogin, OnResponsePreLogin);
    AddPacketHandler(IC_NewCharacter, OnResponseNewCharacter);
    AddPacketHandler(IC_ChangeDevice, OnResponseChangeDevice);
    AddPacketHandler(IC_PostLogin, OnResponsePostLogin);
});

}  // namespace

bool RequestPreLogin(bool isTermsAgree) {
    if (LoginAccountID().empty()) return false;
    OutPacket packet(CI_PreLogin);
    packet.EncodeStr(UtilFunction::Region_Server());
    WriteWhoLogsIn(packet);
    packet.EncodeStr(PlayerPrefManager::Setting_SavedDeviceID.Get());
    packet.EncodeStr("");  // how long the start took: not measured
    // The two push switches follow only when this is true, so the receiver must read the flag to
    // know how the packet ends.
    packet.Encode4(isTermsAgree);
    if (isTermsAgree) {
        packet.Encode4(UserData::sOptionData->PushAll);
        packet.Encode4(UserData::sOptionData->PushNight);
    }
    SendPacket(packet);
    // True says that a packet was handed over, not that the server has answered.
    return true;
}

void RequestNewCharacter() {
    // Country and time zone are written into the player's own options, not into a copy, before
    // these are sent.
    OptionData& options = *UserData::sOptionData;
    options.Country = UserData::Country;
    // Asked for the present moment, since daylight saving can change the offset during the year.
    options.TimeZoneOffset = static_cast<int>(Clock::LocalOffset(Clock::DeviceTime() / 1000));

    const Device::Facts& device = Device::Now();
    const std::string& member = UserData::VaskID;
    SendRequest(CI_NewCharacter, GetPlatform(), StoredLoginType(), member, LoginAccountID(), device.id,
                device.model, device.system, options);
}

bool RequestPostLogin() {
    if (LoginAccountID().empty()) return false;
    OutPacket packet(CI_PostLogin);
    WriteWhoLogsIn(packet);
    SendPacket(packet);
    return true;
}

}  // namespace NetworkManager
