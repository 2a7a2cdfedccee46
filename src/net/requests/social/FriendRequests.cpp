/*
 * Sends the player's requests about friends and works the replies into two shared stores:
 * `dFriendDatas`, where friendships and open questions lie together and differ by `Status`, and
 * `dRecommendFriends`, the candidates. The senders leave both stores alone; they change when the
 * reply comes in and `s_friends` has led it to its handler. A handler reads the packet's fields in
 * the order they were written, updates the store, and only then sets the indicator and sends the
 * event, so that whoever listens finds the new state.
 */
#include "net/requests/social/FriendRequests.h"

#include "data/ResManagerMessage.h"
#include "framework/UtilEventManager.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "net/chat/NetworkChatManager.h"
#include "net/requests/Reply.h"
#include "net/requests/Request.h"
#include "net/requests/quest/QuestCounters.h"
#include "net/requests/social/Farewell.h"
#include "net/requests/social/ProfileUpdate.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/IndicatorData.h"
#include "state/account/IndicatorType.h"
#include "state/account/LobbyStore.h"
#include "state/account/RequestTimes.h"
#include "state/hero/HeroStore.h"
#include "state/item/InventoryData.h"
#include "state/item/ItemStore.h"
#include "state/social/OtherUserData.h"
#include "state/social/OtherUserDetailData.h"
#include "state/social/SocialStore.h"
#include "ui/overlays/UIToastMsg.h"

using enum PacketProtocol::ECLIENTINTER;
using enum PacketProtocol::EINTERCLIENT;

namespace NetworkManager {

// With a delay of 60, a call 20 seconds after the last noted request returns false and sends
// nothing. A delay of 0 or less skips the check, which forces a fresh list.
bool SendPacket_FriendList(int nDelayTime) {
    if (nDelayTime > 0 && IsRecent(UserData::m_SendDFriendListUpdateTime, nDelayTime)) return false;
    // The time is noted only when the request went out, so a failed send does not hold back the
    // next try. True from this method therefore means "not held back", not "sent".
    if (SendRequest(CI_FriendList))
        UserData::m_SendDFriendListUpdateTime = UtilFunction::GetNowGmTimeSecond();
    return true;
}

void SendPacket_FriendInvite(int FriendCSN) {
    SendRequest(CI_FriendInvite, FriendCSN);
}
void SendPacket_FriendAgree(int FriendCSN) {
    SendRequest(CI_FriendAgree, FriendCSN);
}
void SendPacket_FriendCancel(int FriendCSN) {
    SendRequest(CI_FriendCancel, FriendCSN);
}
// INVITED marks the questions that others have put to the player, WAIT the player's own. Both mass
// cancels use the same packet and differ only in this status, which the reply carries back so that
// its handler knows which entries to drop.
void SendPacket_AllCancelReceve() {
    SendRequest(CI_FriendAllCancel, _tagFRIENDSTATUS::INVITED);
}
void SendPacket_AllCancelSend() {
    SendRequest(CI_FriendAllCancel, _tagFRIENDSTATUS::WAIT);
}
void SendPacket_FindFriend(const std::string& FriendName) {
    SendRequest(CI_FindFriend, FriendName);
}
void SendPacket_RecommendFriend() {
    SendRequest(CI_RecommendFriend);
}
void SendPacket_FriendIncome(int FriendCSN) {
    SendRequest(CI_SendFriendPoint, FriendCSN);
}
void SendPacket_FriendIncomeAll() {
    SendRequest(CI_SendFriendPointAll);
}
void SendPacket_OtherUserDetailInfo(int nCSN, const std::string& FriendName) {
    SendRequest(CI_OtherUserDetailInfo, nCSN, FriendName);
}

// Counts in `dFriendDatas`, so it has to run after a handler has changed that store. Despite its
// name `FriendCount` takes a yes or no here: one open question and five give the same result.
void CheckFriendIndicator() {
    UserData::sIndicatorData->FriendCount =
        UserData::dFriendDatas->GetStatusCount(_tagFRIENDSTATUS::INVITED) > 0;
    UtilEventManager::hitCheckIndicator(eIndicatorType::FriendCount);
}

namespace {

constexpr int FRIEND_ASKED = 20230, FRIEND_ACCEPTED = 20229, POINTS_SENT = 20252, NO_SUCH_PLAYER = 20086;

/// So that the other one sees it without asking.
void TellNewFriend(const FriendData& other) {
    // The status sent is the one on this player's record of the other. Without a chat manager the
    // message is skipped, and the friendship itself does not depend on it.
    const CharacterData& own = *UserData::sCharacterData;
    if (auto chat = NetworkChatManager::GetInstance())
        chat->SendPacket_UserGuildUpdateMessage(other.Name, _tagChatType::FREIND, own.Name, own.CSN,
                                                static_cast<int>(other.Status), 0);
}

void OnResponse_FriendList(InPacket& iPacket) {
    UserData::dFriendDatas->DecodeData(iPacket);
    CheckFriendIndicator();
    UtilEventManager::hitCheckFriend(FriendUpdate::LIST);
    Announce(IC_FriendList);
}

// The result is read by hand instead of through `Refused`, because a failure here still goes on to
// the toast and the event below. The friend's record is in the packet only when the result is 0.
void OnResponse_FriendInvite(InPacket& iPacket) {
    int nResult = iPacket.Decode4();
    if (nResult == 0) {
        auto other = Read<FriendData>(iPacket);
        UserData::dFriendDatas->SetData(other);
        // Whoever has been asked is no candidate any more; the list of recommendations would
        // otherwise go on offering them.
        UserData::dRecommendFriends->DeleteData(other->FriendCSN);
        CheckFriendIndicator();  // one who had asked is a friend at once
        TellNewFriend(*other);
    }
    // A result other than 0 is itself the number of the message to show, while 0 is replaced by
    // `FRIEND_ASKED`.
    ShowResultToast(nResult == 0 ? FRIEND_ASKED : nResult);
    UtilEventManager::hitCheckFriend(FriendUpdate::LIST);
}

// The new record takes the place of the question under the same CSN, so the indicator must be
// worked out after `SetData`: the answered question no longer counts as INVITED.
void OnResponse_FriendAgree(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    auto other = Read<FriendData>(iPacket);
    UserData::dFriendDatas->SetData(other);
    ShowResultToast(FRIEND_ACCEPTED);
    CheckFriendIndicator();
    AddQuestValueData(_tagQUESTCATEGORY::FRIEND_COUNT);
    TellNewFriend(*other);
    UtilEventManager::hitCheckFriend(FriendUpdate::LIST);
}

// One reply serves three cases: a friendship ended, a question refused and a question taken back.
// On a result other than 0 the store stays as it is, but the event still goes out.
void OnResponse_FriendCancel(InPacket& iPacket) {
    if (iPacket.Decode4() == 0) {
        int csn = iPacket.Decode4();
        // The look-up must come before `Remove`, as the old status chooses the text: WAIT gives
        // 20224, INVITED 20223, anything else 20222. For a CSN that is not in the store there is
        // no toast.
        if (auto other = UserData::dFriendDatas->GetData(csn)) ShowResultToast(FarewellText(other->Status));
        UserData::dFriendDatas->Datas.Remove(csn);
        CheckFriendIndicator();
    }
    UtilEventManager::hitCheckFriend(FriendUpdate::LIST);
}

void OnResponse_FriendAllCancel(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    auto status = static_cast<_tagFRIENDSTATUS>(iPacket.Decode4());
    // Keeps real friends out of the sweep. If the reply named the status of a settled friendship,
    // the comparison below would match those friends; with this check it removes nothing.
    bool isPending = status == _tagFRIENDSTATUS::WAIT || status == _tagFRIENDSTATUS::INVITED;
    for (auto& [csn, other] : UserData::dFriendDatas->Datas)
        if (isPending && other->Status == status) UserData::dFriendDatas->Datas.Remove(csn);
    ShowResultToast(FarewellText(status));
    CheckFriendIndicator();
    UtilEventManager::hitCheckFriend(FriendUpdate::OTHER);
}

// The old candidates go before the result is read, so a failed request leaves an empty list and
// not a stale one.
void OnResponse_RecommendFriend(InPacket& iPacket) {
    OtherUserDatas& candidates = *UserData::dRecommendFriends;
    candidates.Datas.Clear();
    if (iPacket.Decode4() == 0) candidates.DecodeData(iPacket);
    // Takes out everyone the player already has in `dFriendDatas`, open questions included. With
    // candidates 5, 8 and 9 and a friend 8, candidates 5 and 9 remain. It has to follow the
    // decoding, which would bring them back.
    for (auto& [csn, other] : UserData::dFriendDatas->Datas) candidates.DeleteData(csn);
    UtilEventManager::hitCheckFriend(FriendUpdate::OTHER);
}

void OnResponse_FindFriend(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    auto found = Read<OtherUserData>(iPacket);
    // The one player found replaces the whole list of candidates, keyed by CSN like the others.
    // After a refusal the previous candidates stay.
    UserData::dRecommendFriends->Datas = {{found->CSN, found}};
    UtilEventManager::hitCheckFriend(FriendUpdate::OTHER);
}

/// Who sends points gets some, too.
void TakeFriendPoints(const Ptr<InventoryData>& points, int sent) {
    // `Amount` is what the player gains, whereas `sent` is how many friends were given points. The
    // quest advances by `sent`, so points for seven friends at once count as seven.
    UIToastMsg::ShowToolTip(ResManagerMessage::GetMsg(POINTS_SENT, {points->Amount}));
    UserData::dInventoryDatas->AddData(points, true);
    AddQuestValueData(_tagQUESTCATEGORY::SEND_FRIENDPOINT, 0, 0, 0, sent);
    CheckFriendIndicator();
    UtilEventManager::hitCheckFriend(FriendUpdate::OTHER);
}

void OnResponse_SendFriendPoint(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    UserData::dFriendDatas->SetData(Read<FriendData>(iPacket));
    TakeFriendPoints(Read<InventoryData>(iPacket), 1);
}

void OnResponse_SendFriendPointAll(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    UserData::dFriendDatas->SetDatas(*Read<FriendDatas>(iPacket));
    // Read into a variable first, since C++ leaves open the order in which the arguments of a call
    // are evaluated. Inside the call below, the count could be read before the points and both
    // would come out wrong.
    auto points = Read<InventoryData>(iPacket);
    TakeFriendPoints(points, iPacket.Decode4());
}

void OnOtherUserDetailInfo(InPacket& iPacket) {
    if (!iPacket.Decode1()) return ShowResultPopup(NO_SUCH_PLAYER);
    auto profile = Read<OtherUserDetailData>(iPacket);
    // These two stores hold the heroes of one other player at a time and are filled before the
    // profile opens.
    UserData::dOtherHeroAccountStat->SetData(profile->sHeroAccountStat);
    UserData::dOtherHeroCostumeListDatas = profile->sHeroCostumeListDatas;
    // One profile may lead to another, which takes its place.
    static constexpr char PROFILE[] = "ZiVuriPopup_NewUserInfo";
    // The lambda holds `profile` by value, so the record lives on even if the old popup closes
    // after this handler has returned. `PROFILE` is static and needs no capture.
    SSSceneManager::CheckSceneClose(PROFILE, true, [profile] { SSSceneManager::PopUp(PROFILE, profile); });
}

void OnResponseUserInfoUpdate(InPacket& iPacket) {
    // Indexed by kind: 0 shows 25266, 1 shows 25244 and 2 shows 25247. A new kind needs its
    // message at the matching place; until then the range check below leaves out the toast, and
    // the event still goes out.
    constexpr int SAVED[] = {25266, 25244, 25247};  // by `ProfileUpdate`
    if (!iPacket.Decode1()) return ShowResultPopup(NO_SUCH_PLAYER);
    int kind = iPacket.Decode4();
    List news{kind, Read<UserInfoData>(iPacket)};
    // The heroes follow in the packet only for the showcase. Listeners thus get three entries for
    // that kind and two for the others, and must look at the kind before they reach for the third.
    if (kind == ProfileUpdate::SHOWCASE) news.push_back(Read<HeroDatas>(iPacket));
    if (kind >= 0 && kind < std::ssize(SAVED)) ShowResultToast(SAVED[kind]);
    UtilEventManager::hitCheckPacketResponse(IC_UserInfoDataUpdate, 0, news);
}

const PacketFamily s_friends([] {
    AddPacketHandler(IC_FriendList, OnResponse_FriendList);
    AddPacketHandler(IC_FriendInvite, OnResponse_FriendInvite);
    AddPacketHandler(IC_FriendAgree, OnResponse_FriendAgree);
    AddPacketHandler(IC_FriendCancel, OnResponse_FriendCancel);
    AddPacketHandler(IC_FriendAllCancel, OnResponse_FriendAllCancel);
    AddPacketHandler(IC_RecommendFriend, OnResponse_RecommendFriend);
    AddPacketHandler(IC_FindFriend, OnResponse_FindFriend);
    AddPacketHandler(IC_SendFriendPoint, OnResponse_SendFriendPoint);
    AddPacketHandler(IC_SendFriendPointAll, OnResponse_SendFriendPointAll);
    AddPacketHandler(IC_OtherUserDetailInfo, OnOtherUserDetailInfo);
    AddPacketHandler(IC_UserInfoDataUpdate, OnResponseUserInfoUpdate);
});

}  // namespace
}  // namespace NetworkManager
