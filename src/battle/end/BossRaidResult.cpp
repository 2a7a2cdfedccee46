// The end of a boss raid. A practice fight is not reported.

#include "battle/end/BattleEnd.h"
#include "battle/end/ResultRequest.h"
#include "battle/field/GameManager.h"
#include "framework/scenes/SSSceneManager.h"
#include "net/NetworkManager.h"
#include "net/requests/Reply.h"
#include "net/requests/hero/HeroGrowth.h"
#include "net/requests/item/Gains.h"
#include "net/wire/PacketProtocol.h"
#include "state/item/InventoryData.h"
#include "state/stage/BattleReportData.h"
#include "state/stage/BattleResultData.h"
#include "state/stage/BossRaidData.h"
#include "state/stage/StageStore.h"
#include "util/social/ChatNotices.h"
#include "util/stage/RaidDeeds.h"

namespace BossRaidResult {
namespace {

using namespace NetworkManager;

void GoBossRaidBattleResult(const Ptr<BattleResultData>& result, const Ptr<ListInventoryDatas>& rewards) {
    SSSceneManager::PopUp("ZiVuriPopup_BossRaid_BattleResult", List{result, rewards});
}

// Builds the raid's figures from the local result and sends them. In practice it returns before
// any packet exists and opens the popup itself with an empty reward list, so the reply handler
// plays no part.
void Report(bool isEscape) {
    const GameManager& game = *GameManager::GetInstance();
    const BattleResultData& result = *game.m_sBattleResultData;
    if (GameManager::Battle().bPracticeGame)
        return GoBossRaidBattleResult(game.m_sBattleResultData, New<ListInventoryDatas>());

    Ptr<BossRaidResultData> raid = game.m_sBattleReportData->GetBossRaidResultData(
        *result.aMyHeroData, game.Stage()->excelData.stage, ResultRequest::PlayTime());
    // The reader expects the parts in this order: the stage result, the raid's data, then the
    // score once more as a number of its own.
    OutPacket packet(PacketProtocol::ECLIENTINTER::CI_BossRaid_Result);
    ResultRequest::AddStageResult(packet, isEscape);
    raid->EncodeData(packet);
    packet.Encode4(raid->nDungeonScore);
    ResultRequest::Send(packet);
}

// Each read moves the packet on, so these lines must keep their order even where two of them look
// independent. The stores are brought up to date before the popup opens.
void OnResponseBossRaidResult(InPacket& iPacket) {
    // Has to come first: a refused request has no result to read and must not touch the stores.
    if (ResultRequest::IsRefused(iPacket, ResultRequest::HOME)) return;
    Ptr<BattleResultData> result = ResultRequest::ReadResult(iPacket);
    Ptr<HeroDatas> team = ResultRequest::ReadHeroes(iPacket);
    Ptr<ListInventoryDatas> rewards = TakeGains(iPacket);
    UtilFunction::SendGetRareItem(_tagChatItemGetType::AREAMODE_BOSS_RAID, {rewards});
    TakeHeroes(iPacket);
    UserData::dBossRaidDungeonDatas->DecodeData(iPacket);
    // Only one argument reads the packet, so it does not matter in which order the compiler
    // evaluates them. A second read would need a line of its own before this call.
    CountDeeds(DeedsOfBossRaid(result->nStageIndex, *Read<BossRaidResultData>(iPacket), *team));
    SetHeroLevelQuest();
    GoBossRaidBattleResult(result, rewards);
}

// Nothing calls Report by name; constructing this object is what ties it to the mode.
const ModeEnd s_end(AreaModeType::BossRaidDungeon, Report);
const PacketFamily s_reply([] {
    AddPacketHandler(PacketProtocol::EINTERCLIENT::IC_BossRaid_Result, OnResponseBossRaidResult);
});

}  // namespace
}  // namespace BossRaidResult
