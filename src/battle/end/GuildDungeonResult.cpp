// The end of a run through the guild's dungeon.

#include "battle/end/BattleEnd.h"
#include "battle/end/ResultRequest.h"
#include "battle/field/GameManager.h"
#include "framework/scenes/SSSceneManager.h"
#include "net/NetworkManager.h"
#include "net/requests/Reply.h"
#include "net/requests/hero/HeroGrowth.h"
#include "net/requests/item/Gains.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildDungeonData.h"
#include "state/guild/GuildStore.h"
#include "state/item/InventoryData.h"
#include "state/stage/BattleResultData.h"
#include "util/social/ChatNotices.h"
#include "util/stage/RaidDeeds.h"

namespace GuildDungeonResult {
namespace {

using namespace NetworkManager;

// Changes the shared battle result before packing it: nRID is cleared ahead of AddResult. The
// weekly reward number goes last, after the flags.
void Report(bool isEscape) {
    GameManager& game = *GameManager::GetInstance();
    game.m_sBattleResultData->nRID = 0;
    OutPacket packet(PacketProtocol::ECLIENTINTER::CI_GuildDungeonResult);
    ResultRequest::AddResult(packet);
    ResultRequest::AddFlags(packet, isEscape);
    packet.Encode4(game.m_nGuildRaidWeekReward);
    ResultRequest::Send(packet);
}

/// True when the player has come further than before on that day.
bool ReadProgress(InPacket& iPacket) {
    auto today = Read<GuildDungeonData>(iPacket);
    // The player's own progress is stored even if the guild's member list does not know the
    // player; in that case only the comparison is skipped and no record is claimed.
    UserData::mMyGuildDungeonDatas->SetData(today);
    Ptr<FriendData> member = UserData::sGuildData->GetGuildMemberData(UserData::sCharacterData->CSN);
    if (!member) return false;
    // Must be looked up before SetData stores the new entry, or the run would be compared with
    // itself and could not count as a record.
    Ptr<GuildDungeonData> before = member->mGuildDungeonDatas->GetData(today->nWeekDay);
    member->mGuildDungeonDatas->SetData(today);
    // With 7 as the earlier best, 9 is a record and 7 again is not. On a day without an entry the
    // earlier best is 0, so one round is enough.
    return today->nShowMyBestRound > (before ? before->nShowMyBestRound : 0);
}

void OnResponseGuildDungeonResult(InPacket& iPacket) {
    if (ResultRequest::IsRefused(iPacket, ResultRequest::HOME)) return;
    Ptr<BattleResultData> result = ResultRequest::ReadResult(iPacket);
    bool bNewRecord = ReadProgress(iPacket);
    // The heroes are not needed here, but the call has to stay: it moves the packet on to the
    // gains.
    ResultRequest::ReadHeroes(iPacket);
    // Three lists follow each other and are told apart by position alone. The third goes to the
    // chat notice with the others but is left out of the popup.
    Ptr<ListInventoryDatas> boxes = TakeGains(iPacket);
    Ptr<ListInventoryDatas> rewards = TakeGains(iPacket);
    Ptr<ListInventoryDatas> unshown = TakeGains(iPacket);
    UtilFunction::SendGetRareItem(_tagChatItemGetType::AREAMODE_GUILD_DUNGEON, {boxes, rewards, unshown});
    bool hasClosed = iPacket.Decode1() != 0;
    CountDeeds(DeedsOfGuildDungeon(result->nStageIndex));
    SetHeroLevelQuest();
    SSSceneManager::PopUp("ZiVuriPopup_Guild_Dungeon_BattleResult",
                          List{result, rewards, boxes, bNewRecord, hasClosed});
}

const ModeEnd s_end(AreaModeType::GuildDungeon, Report);
const PacketFamily s_reply([] {
    AddPacketHandler(PacketProtocol::EINTERCLIENT::IC_GuildDungeonResult, OnResponseGuildDungeonResult);
});

}  // namespace
}  // namespace GuildDungeonResult
