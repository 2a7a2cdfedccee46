/*
 * Shared steps for the guild reply handlers: they judge a result code, decode the raid block,
 * reset the own guild and choose the war popup. Nothing is returned through packets or kept here;
 * the functions read and write the `UserData` globals, so a caller must decode the guild and war
 * data before it asks for counts or for the popup. What has been told about a war is remembered in
 * `g_SelectStageInfo` and in a local setting.
 */
#include "net/requests/guild/GuildReplies.h"

#include "framework/settings/SettingKeys.h"
#include "framework/settings/StoredValues.h"
#include "net/requests/Reply.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/IndicatorData.h"
#include "state/account/LobbyStore.h"
#include "state/account/PopupData.h"
#include "state/account/RequestTimes.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildDonationData.h"
#include "state/guild/GuildPVPGuildData.h"
#include "state/guild/GuildRaidData.h"
#include "state/guild/GuildStore.h"
#include "state/social/RankingData.h"
#include "state/social/RankingStore.h"
#include "state/stage/PreLocalStatus.h"
#include "util/guild/GuildPVPStatus.h"

namespace NetworkManager {

Ptr<FriendData> OwnGuildMember() {
    return UserData::sGuildData->GetGuildMemberData(UserData::sCharacterData->CSN);
}

void CountGuildJoinRequests() {
    // Needs the member list already decoded. Without an own entry, or with one that is not an
    // officer's, the count becomes 0 instead of keeping its old value.
    auto own = OwnGuildMember();
    UserData::sIndicatorData->nGuildRequestJoinCount =
        own && own->IsOfficer() ? UserData::sGuildData->GetGuildMemberCount(_tagFRIENDSTATUS::INVITED) : 0;
}

bool RefusedByGuild(InPacket& iPacket) {
    if (!Refused(iPacket)) return false;
    // `AskForOwnGuild` reads this flag and clears it once a request has gone out.
    UserData::m_SendMyGuildUpdateFlag = true;
    return true;
}

bool SentHomeBy(int nResult, std::initializer_list<int> others) {
    constexpr int EXPELLED = 21910, GUILD_IS_DISSOLVED = 22089;
    if (nResult != EXPELLED && nResult != GUILD_IS_DISSOLVED && !std::ranges::count(others, nResult))
        return false;
    ShowResultAndLeave(nResult, "ZiVuriScreen02");
    return true;
}

void ReadGuildRaid(InPacket& iPacket) {
    // The four blocks are read one after another from the same packet, so their order is part of
    // the format.
    UserData::dMyGuildRaidDeckUseDatas->DecodeData(iPacket);
    UserData::dMyGuildRaidEnterUserDatas->DecodeData(iPacket);
    UserData::dMyGuildRaidDatas->DecodeData(iPacket);
    UserData::dGuildRaidMyRankingData->DecodeData(iPacket);
}

void ForgetOwnGuild() {
    // New objects replace the old ones, so a pointer fetched before this call no longer leads to
    // the current data.
    UserData::sGuildData = New<GuildData>();
    UserData::sMyGuildPVPGuildData = New<GuildPVPGuildData>();
    UserData::sOtherGuildPVPGuildData = New<GuildPVPGuildData>();
    UserData::sMyGuildPVPMatchData = New<GuildPVPMatchData>();
    UserData::mMyGuildDonationShopDatas = New<GuildDonationShopDatas>();
    UserData::mGuildBuyDonationDatas = New<GuildBuyDonationDatas>();
}

Ptr<PopupData> TakeGuildWarPopup() {
    Ptr<GuildPVPGuildData> own = UserData::sMyGuildPVPGuildData, other = UserData::sOtherGuildPVPGuildData;
    if (!own->IsMutualMatch(*other)) return {};
    auto isNews = [&](int& toldKey, const std::string& setting) {
        // The present war's key is stored and the old one compared with it: told 5 and war 6 saves
        // "6" and gives true, and the next call finds 6 and gives false.
        if (std::exchange(toldKey, own->nGuildWarKey) == own->nGuildWarKey) return false;
        UtilFunction::SaveLocalValue(setting, std::to_string(toldKey));
        return true;
    };

    using enum _tagGUILDPVPSTATUS;
    auto& told = *PreLocalStatus::g_SelectStageInfo;
    int remainTime = 0;
    auto status = UtilFunction::GetGuildPVPStatus(*own, *UserData::sMyGuildPVPMatchData, remainTime);
    // The range relies on the order of the enum. `isNews` stands last because it marks the war as
    // told, which must not happen while the status does not fit.
    if (status >= READY && status <= WAR &&
        isNews(told.nLastGuildPVPMatchStartPopupKey, Setting::UserPrefs_LastGuildPVPMatchStartPopupKey()))
        return New<PopupData>("ZiVuriPopup_GuildPVP_Match");
    if ((status == WAIT || status == WAR_CALCULATE_WAIT) &&
        isNews(told.nLastGuildPVPEndGamePopupKey, Setting::UserPrefs_LastGuildPVPEndGamePopupKey()))
        return New<PopupData>("ZiVuriPopup_GuildPVP_End", List{own, other, Value()});
    return {};
}

}  // namespace NetworkManager
