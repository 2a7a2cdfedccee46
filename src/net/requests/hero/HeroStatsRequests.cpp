/*
 * Asks the server for the statistics and comments of a kind of hero, and keeps the answers in the
 * shared store `UserData::dHeroStatsDatas`. The send functions only build requests; the handlers
 * registered at the end do the rest when a reply comes. A stats reply puts a new record into the
 * store and opens the popup, while replies about writing or liking a comment alter the comment
 * lists inside that record. Those later replies therefore find lists to alter only when the hero's
 * stats have been stored before.
 */
#include "net/requests/hero/HeroStatsRequests.h"

#include "framework/scenes/SSSceneManager.h"
#include "framework/settings/PlayerPrefManager.h"
#include "framework/time/ServerTime.h"
#include "net/Tuning.h"
#include "net/requests/Reply.h"
#include "net/requests/Request.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/SystemLanguage.h"
#include "state/hero/HeroShowData.h"
#include "state/hero/HeroStatsData.h"
#include "state/hero/HeroStore.h"
#include "state/stage/PreLocalStatus.h"

using enum PacketProtocol::ECLIENTINTER;
using enum PacketProtocol::EINTERCLIENT;
using PreLocalStatus::g_SelectStageInfo;

namespace NetworkManager {

// The stored record's `tReadTime`, set when a stats reply is handled, is measured against the
// tuned span `c_herostats_readtime`. On false no reply will come and so no popup opens, and a
// caller that wants one must show the stored record itself.
bool SendPacket_Hero_Stats(int nHeroID, int nLanguage) {
    auto known = UserData::dHeroStatsDatas->GetData(nHeroID);
    if (known && IsRecent(known->tReadTime, Tuning("c_herostats_readtime"))) return false;
    SendRequest(CI_Hero_Stats, nHeroID, nLanguage);
    return true;
}

void SendPacket_HeroStatsMessageInfo(int nHeroID) {
    SendRequest(CI_HeroStatsMessageInfo, nHeroID);
}

void SendPacket_HeroStatsMessageWrite(int nHeroID, int nLanguage, const std::string& sMessage) {
    // The comment goes out with the writer's name and level as they are at the moment of sending,
    // so the character data must be there already.
    const CharacterData& author = *UserData::sCharacterData;
    SendRequest(CI_Hero_Stats_Message_Write, nHeroID, nLanguage, author.Name, author.GetPlayerLevel(),
                sMessage);
}

void SendPacket_HeroStatsMessageLike(int nSN, int nHeroID, HeroMessageAppraisal nAppraisal) {
    SendRequest(CI_HeroStatsMessageLike, nSN, nHeroID, nAppraisal);
}

namespace {

constexpr int COMMENT_WRITTEN = 20755, COMMENT_CHANGED = 20756, COMMENT_LIKED = 20745,
              COMMENT_REPORTED = 20748;

/// The lists that are here of comments on a hero: in that language, and in all.
std::vector<Ptr<HeroStatsMessageDatas>> CommentLists(int heroID, int language) {
    // The pointers lead to the lists in the store, so what the callers change through them changes
    // the stored record. Without a record for the hero the result is empty and the callers' loops
    // do nothing.
    std::vector<Ptr<HeroStatsMessageDatas>> lists;
    if (auto stats = UserData::dHeroStatsDatas->GetData(heroID))
        for (auto& [key, list] : stats->mHeroStatsLanguageMessageDatas->Datas)
            if (key == language || key == HeroStatsMessageDatas::ALL_LANGUAGES) lists.push_back(list);
    return lists;
}

void OnResponseHero_Stats(InPacket& iPacket) {
    auto stats = New<HeroStatsData>();
    stats->nHeroID = iPacket.Decode4();
    // Read although unused, because the fields behind it are found only by their position.
    [[maybe_unused]] int language = iPacket.Decode4();
    // On a zero byte the stored record stays as it was and no popup opens.
    if (!iPacket.Decode1()) return;

    stats->tReadTime = UtilFunction::GetNowGmTimeSecond();
    stats->mHeroRecommendRuneStatsDatas->SetDatas(*Read<HeroRecommendRuneStatsDatas>(iPacket));
    stats->mHeroRecommendRuneStatsMainOpDatas->DecodeData(iPacket);
    // Two comment lists lie one behind the other in the packet, hence two equal reads.
    // `CommentLists` later tells the stored lists apart by their key.
    stats->mHeroStatsLanguageMessageDatas->SetData(Read<HeroStatsMessageDatas>(iPacket));
    stats->mHeroStatsLanguageMessageDatas->SetData(Read<HeroStatsMessageDatas>(iPacket));
    UserData::dHeroStatsDatas->SetData(stats);

    // The popup gets a show record made from the hero ID alone, since the statistics concern a
    // kind of hero and not one that the player has.
    auto hero = New<HeroShowData>();
    hero->HeroID = stats->nHeroID;
    hero->FindBaseData();
    SSSceneManager::PopUp("ZiVuriPopup_HeroStats", hero);
}

void OnResponse_HeroStatsMessageWrite(InPacket& iPacket) {
    // A positive result is the message to show, and such a reply is read no further.
    if (int nResult = iPacket.Decode4(); nResult > 0) return ShowResultPopup(nResult);
    int replaced = iPacket.Decode4();
    int heroID = iPacket.Decode4();
    auto comment = Read<HeroStatsMessageData>(iPacket);
    for (auto& list : CommentLists(heroID, comment->nLanguageCode)) {
        // Above zero, `replaced` is the serial of the comment that the new one supersedes. With 7,
        // entry 7 leaves each list before the new comment goes in, so the two never stand side by
        // side; with 0 nothing is deleted.
        if (replaced > 0) list->DelData(replaced);
        list->SetData(CopyDeep(comment));  // each list counts the likes of its own
    }
    g_SelectStageInfo->SaveUseHeroMessageWrite(heroID);
    Announce(IC_HeroStatsMessageWrite, heroID);
    ShowResultToast(replaced > 0 ? COMMENT_CHANGED : COMMENT_WRITTEN);
}

void OnResponse_HeroStatsMessageLike(InPacket& iPacket) {
    // Result, serial and appraisal are read before the result is tested, because a refusal needs
    // them too. Only the hero ID is read on success alone.
    int nResult = iPacket.Decode4();
    int serial = iPacket.Decode4();
    auto appraisal = static_cast<HeroMessageAppraisal>(iPacket.Decode4());
    bool isLike = appraisal == HeroMessageAppraisal::LIKE,
         isReport = appraisal == HeroMessageAppraisal::REPORT;
    // Also after a refusal, which says that it was done before.
    if (isLike) g_SelectStageInfo->SaveUseHeroMessageLike(serial);
    if (isReport) g_SelectStageInfo->SaveUseHeroMessageAccusation(serial);

    if (nResult > 0) {
        ShowResultToast(nResult);
    } else {
        int heroID = iPacket.Decode4();
        // The reply names no language, so the player's own setting chooses the list beside the one
        // for all languages. Each list has its own copy of the comment, so both are counted up: 4
        // likes become 5 in each. A report changes no count.
        for (auto& list : CommentLists(heroID, LanguageCode(PlayerPrefManager::Setting_Language.Get())))
            if (auto comment = list->GetData(serial); comment && isLike) ++comment->nLikeCount;
        if (isLike || isReport) ShowResultToast(isLike ? COMMENT_LIKED : COMMENT_REPORTED);
    }
    // Announced after a refusal as well, so that listeners hear the end of the request either way.
    Announce(IC_HeroStatsMessageLike, serial);
}

void OnResponseHeroStatsMessageInfo(InPacket& iPacket) {
    auto comment = Read<HeroStatsMessageData>(iPacket);
    // The hero ID travels behind the comment record and has to be put into it by hand.
    comment->nHeroID = iPacket.Decode4();
    SSSceneManager::PopUp("ZiVuriPopup_HeroStatsMessageWrite", List{comment, Value()});
}

const PacketFamily s_heroStats([] {
    AddPacketHandler(IC_HeroStats, OnResponseHero_Stats);
    AddPacketHandler(IC_HeroStatsMessageWrite, OnResponse_HeroStatsMessageWrite);
    AddPacketHandler(IC_HeroStatsMessageLike, OnResponse_HeroStatsMessageLike);
    AddPacketHandler(IC_HeroStatsMessageInfo, OnResponseHeroStatsMessageInfo);
});

}  // namespace
}  // namespace NetworkManager
