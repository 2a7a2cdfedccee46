// The end of a fight in the guild's raid. A practice fight is not reported.

#include "battle/end/BattleEnd.h"
#include "battle/end/ResultRequest.h"
#include "battle/field/GameManager.h"
#include "framework/scenes/SSSceneManager.h"
#include "net/NetworkManager.h"
#include "net/requests/Reply.h"
#include "net/requests/hero/HeroGrowth.h"
#include "net/requests/item/Gains.h"
#include "net/wire/PacketProtocol.h"
#include "state/guild/GuildRaidData.h"
#include "state/guild/GuildRaidResultData.h"
#include "state/guild/GuildStore.h"
#include "state/item/InventoryData.h"
#include "state/stage/BattleReportData.h"
#include "state/stage/BattleResultData.h"

namespace GuildRaidResult {
namespace {

using namespace NetworkManager;

/// How the guild stood on that stage before this fight.
struct RaidBefore {
    // Looks up the boss, which stays null if the stage has no row, and copies the damage as a
    // plain number, so that storing newer raid data later does not change it. Without an entry for
    // the stage the damage remains 0.
    explicit RaidBefore(int stage)
        : boss(DataGuildbossraid_Guildbossraid_Boss::Instance()->GetCurResourceDataByStageIndex(stage)) {
        if (Ptr<GuildRaidData> raid = UserData::dMyGuildRaidDatas->GetData(stage)) damage = raid->nDamage;
    }

    Ptr<const BattleReportData::RaidBoss> boss;
    int damage = 0;
};

/// The boss travels as the index of its row.
void GoGuildRaidBattleResult(const Ptr<BattleResultData>& result, const Ptr<ListInventoryDatas>& rewards,
                             const RaidBefore& before, const Ptr<GuildRaidResultData>& raid,
                             int nGuildState) {
    if (Ref<GameManager> game = GameManager::GetInstance())
        SSSceneManager::PopUp(
            "ZiVuriPopup_GuildRaid_BattleResult",
            List{result, rewards, game->m_sBattleReportData, before.boss ? before.boss->excelData.index : 0,
                 before.damage, raid, nGuildState});
}

void Report(bool isEscape) {
    const GameManager& game = *GameManager::GetInstance();
    BattleResultData& result = *game.m_sBattleResultData;
    RaidBefore before(game.StageIndex());
    // Without a row for the boss there is nothing to report: no packet is sent, and the player is
    // led to the world map.
    if (!before.boss) {
        ResultRequest::ForgetLastBattle();
        return ResultRequest::LeaveToWorldMap();
    }
    // Worked out before the practice check because both paths need it: practice shows it at once
    // with a guild state of 0, a real fight sends it.
    Ptr<GuildRaidResultData> raid = game.m_sBattleReportData->GetGuildBossRaidResultData(
        *result.aMyHeroData, *before.boss, ResultRequest::PlayTime());
    raid->nStageIndex = game.StageIndex();
    if (GameManager::Battle().bPracticeGame)
        return GoGuildRaidBattleResult(game.m_sBattleResultData, New<ListInventoryDatas>(), before, raid, 0);

    // Has to be set before the result goes into the packet.
    result.nParam1 = before.boss->excelData.index;
    OutPacket packet(PacketProtocol::ECLIENTINTER::CI_GuildRaid_ResultStage);
    ResultRequest::AddStageResult(packet, isEscape);
    raid->EncodeData(packet);
    packet.Encode4(raid->nDungeonScore);
    ResultRequest::Send(packet);
}

// Forgets the last battle before looking at the answer, so this happens on refusal as well as on
// success.
void OnResponseGuildRaidResultStage(InPacket& iPacket) {
    ResultRequest::ForgetLastBattle();
    // The first number only says whether it failed. If it is not 0, a second number follows, and
    // that one is the code shown: 1 followed by 25 shows 25.
    if (iPacket.Decode4() != 0) return ShowResultAndLeave(iPacket.Decode4(), ResultRequest::HOME);
    Ptr<BattleResultData> result = ResultRequest::ReadResult(iPacket);
    ResultRequest::ReadHeroes(iPacket);
    Ptr<ListInventoryDatas> rewards = TakeGains(iPacket);
    TakeHeroes(iPacket);
    SetHeroLevelQuest();

    // Must be taken before the loop below stores the new stages. If the store holds 200 damage and
    // the reply brings 350, the popup gets 200 as the state before the fight; read after the loop
    // it would be 350.
    RaidBefore before(result->nStageIndex);
    UserData::dMyGuildRaidEnterUserDatas->SetData(Read<GuildRaidEnterUserData>(iPacket));
    auto stages = Read<GuildRaidDatas>(iPacket);
    for (auto& [key, stage] : stages->Datas)
        if (stage->nStageIndex >= 1) UserData::dMyGuildRaidDatas->SetData(stage);
    auto raid = Read<GuildRaidResultData>(iPacket);
    // The last number of the packet is read inside the call; as no other argument reads from it,
    // the order of evaluation does no harm.
    GoGuildRaidBattleResult(result, rewards, before, raid, iPacket.Decode4());
}

const ModeEnd s_end(AreaModeType::Guild_Raid, Report);
const PacketFamily s_reply([] {
    AddPacketHandler(PacketProtocol::EINTERCLIENT::IC_GuildRaid_ResultStage, OnResponseGuildRaidResultStage);
});

}  // namespace
}  // namespace GuildRaidResult
