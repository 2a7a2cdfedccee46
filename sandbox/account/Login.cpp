#include "sandbox/account/Login.h"

#include "engine/base/Describe.h"
#include "framework/settings/Region.h"
#include "net/requests/account/Login.h"
#include "net/requests/account/LoginRecordTypes.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/Days.h"
#include "sandbox/account/LoginState.h"
#include "sandbox/item/Perks.h"
#include "sandbox/player/Moments.h"
#include "sandbox/server/Answer.h"
#include "sandbox/world/Now.h"

namespace {

using namespace NetworkManager::_tagERRORCODE;

Static<int> s_directPort;

struct Residence : Record {
    std::string region;
};
DESCRIBE(Residence, region)

/// The server has one account, and takes whoever comes from this machine for its owner.
void SkipWhoLogsIn(InPacket& request) {
    request.Decode4();  // platform
    Need(request.Decode4() == UserVersion_kr::serverVersion, APP_UPDATE);
    request.Decode4();    // login type
    request.DecodeStr();  // account
    request.DecodeStr();  // device
}

UntoldResets TakeUntoldResets(Account& player) {
    if (player.Part<UntoldResets>().isNewDay) SpendPackageDay(player);
    return std::exchange(player.Part<UntoldResets>(), {});
}

}  // namespace

void SetDirectPort(int port) {
    *s_directPort = port;
}

void TakeRegionOf(const Account& player) {
    const std::string& region = player.Part<Residence>().region;
    if (!region.empty()) UtilFunction::Set_Region_Server(region);
}

#define WRITE(Type, name, ...) reply << *login.name;

ANSWER(CI_PreLogin, RESULT) {
    std::string region = request.DecodeStr();
    Need(region == "kr" || region == "jp" || region == "tw" || region == "gl", SERVER_REGION);
    SkipWhoLogsIn(request);
    request.DecodeStr();  // the device of the last login
    request.DecodeStr();  // how long the start took
    if (bool hasAgreedToTerms = request.Decode4(); hasAgreedToTerms) {
        player.Part<OptionData>().PushAll = request.Decode4();
        player.Part<OptionData>().PushNight = request.Decode4();
    }
    player.Part<Residence>().region = region;
    TakeRegionOf(player);

    reply << Character(player).USN;
    if (!HasCharacter(player)) return;
    LoginState login(player);
    LOGIN_ACCOUNT_RECORDS(WRITE, WRITE)
}

ANSWER(CI_NewCharacter, RESULT) {
    request.Decode4();  // platform
    request.Decode4();  // login type
    for (int texts = 5; texts > 0; --texts)
        request.DecodeStr();  // member, account, device, its model and system
    player.Part<OptionData>().DecodeData(request);
    Need(!HasCharacter(player), Refusal::ALREADY_DONE);
    BeginCharacter(player);
}

ANSWER(CI_PostLogin, RESULT) {
    SkipWhoLogsIn(request);
    Need(HasCharacter(player));
    UntoldResets resets = TakeUntoldResets(player);
    LoginState login(player);

    reply << "127.0.0.1" << *s_directPort << Character(player).USN << Character(player).CSN;
    reply << int{resets.isNewDay} << int{resets.isNewWeek} << login.m_isShowConsecutiveLoginEvent;
    LOGIN_CHARACTER_RECORDS(WRITE, WRITE)
    reply << Now();
    LOGIN_WAR_RECORDS(WRITE, WRITE)
    reply << *login.ownMemberData << *login.sTowerStageData << login.nPrevTowerHardFloor;
    if (login.nPrevTowerHardFloor > 0) {
        reply << login.nPrevTowerHardRanking << login.nPrewTowerHardRankingRatio;
        reply << *login.m_mTowerStageRewardInventoryDatas;
    }
    LOGIN_MODE_RECORDS(WRITE, WRITE)
    Moment::Run(Moment::AFTER_LOGIN, player);
}

#undef WRITE

/// The refresh that a client asks for every few minutes.
ANSWER(CI_UpdateValue, PLAIN) {
    request.Decode4();    // platform
    request.DecodeStr();  // member
    UntoldResets resets = TakeUntoldResets(player);
    LoginState login(player);

    reply << *login.sIndicatorData << *login.lRiftDungeonDatas << *login.lGMEventDatas << *login.lNoticeDatas;
    reply << uint8_t{resets.isNewDay} << uint8_t{resets.isNewWeek};
    if (resets.isNewDay) {
        reply << *login.lBannerDatas << *login.dDailyQuestDatas << *login.dDailyQuestValueDatas;
        reply << *login.dOnceQuestValueDatas << *login.dChallengeMissionDatas << *login.lPromotionMissionData;
        reply << login.sCharacterData->lItemDrawDatas << login.m_isShowConsecutiveLoginEvent;
    }
    if (resets.isNewWeek) reply << *login.dWeeklyQuestDatas << *login.dWeeklyQuestValueDatas;
    reply << *login.sMyGuildPVPGuildData << *login.sMyGuildPVPMatchData;
}

/// Every device may play while the servers are closed for tests.
ANSWER(CI_CheckTestDevice, PLAIN) {
    request.DecodeStr();  // its id
    request.DecodeStr();  // its name
    reply << 1;
}

// The account is still this client's, or another answer would have come before.
ANSWER(CI_PVP_CheckReLogin, PLAIN) {}
