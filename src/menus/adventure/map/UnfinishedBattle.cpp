/*
 * Handles a battle recorded in sLastBattleData that was begun and not finished.
 * OfferUnfinishedBattle sorts out the records that are not for the world map to take up and asks
 * about the rest; AskForUnfinishedBattle puts the question and leads either to ResumeBattle or to
 * giving the battle up. TakesPlaceOfUnfinishedBattle is a pure test for a start that is being
 * planned. Resuming changes g_SelectStageInfo before it sends the request, because the way back
 * after the battle depends on it.
 */
#include "menus/adventure/map/UnfinishedBattle.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/stage/AreaModeType.h"
#include "data/stage/DataStage_StageBase.h"
#include "data/stage/StageRows.h"
#include "menus/adventure/start/StartPlan.h"
#include "menus/lobby/LobbyGates.h"
#include "net/NetworkManager.h"
#include "net/WhenFree.h"
#include "net/requests/guild/GuildRaidRequests.h"
#include "net/requests/stage/BossRaidRequests.h"
#include "net/requests/stage/StageRequests.h"
#include "state/Defaults.h"
#include "state/UserData.h"
#include "state/account/SessionChoices.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "state/stage/LastBattleData.h"
#include "state/stage/PreLocalStatus.h"
#include "state/stage/StageStore.h"
#include "ui/popups/Ask.h"
#include "util/guild/GuildRaidBoss.h"
#include "util/stage/StageQueries.h"

using namespace UtilFunction;
using PreLocalStatus::g_SelectStageInfo;
using ResManagerMessage::GetMsg;

namespace {

void ResumeBattle() {
    using enum AreaModeType;
    LastBattleData& battle = *UserData::sLastBattleData;
    auto stage = RowOf<DataStage_StageBase>(battle.StageIndex);
    auto area = AreaOfStage(stage);
    // With no area the mode is None: the way back is left as it was, and the request goes out as
    // for an ordinary stage.
    AreaModeType mode = area ? area->eAreaModeType : None;

    // Where the player comes out afterwards.
    auto& choice = *g_SelectStageInfo;
    if (area) choice.nAreaIndex = area->excelData.area_index;
    if (mode == Explore) UserData::m_nExplore_Difficulty = stage->excelData.difficulty;
    constexpr std::pair<AreaModeType, int> ROOTS[] = {
        {RuneDungeon, _tagDEFAULT::RUNE_DUNGEON_ROOT_INDEX},
        {RiftDungeon, _tagDEFAULT::RIFT_DUNGEON_ROOT_INDEX},
        {AwakenDungeon, _tagDEFAULT::AWAKEN_DUNGEON_ROOT_INDEX},
        {SpecialDungeon, _tagDEFAULT::SPECIAL_DUNGEON_ROOT_INDEX},
        {BossRaidDungeon, _tagDEFAULT::BOSS_RAID_ROOT_INDEX}};
    // A mode that is not in the table, such as Explore, keeps the root index already chosen.
    for (auto [kind, root] : ROOTS)
        if (kind == mode) choice.nAreaRootIndex = root;
    if (mode == RiftDungeon) choice.m_RiftDungeonCurrentTabMenu = _tagDUNGEON_TYPE::Rift;
    if (mode == SpecialDungeon) choice.m_RiftDungeonCurrentTabMenu = _tagDUNGEON_TYPE::Speacial;
    choice.UpdateRepeatWarStatus(_tagREPEATWAR_STATUS_TYPE::STOP);  // a series may have been about to begin

    auto send = mode == BossRaidDungeon ? NetworkManager::SendPacket_BossRaidStartDungeon
                                        : NetworkManager::SendPacket_StartExploreStage;
    // Records what the request returns, so a start that returns false is not marked as a continued
    // game. The guild raid needs a call of its own because it takes no DungeonSN.
    battle.isContinueGame =
        mode == Guild_Raid
            ? NetworkManager::SendPacket_GuildRaid_StartStage(battle.StageIndex, *battle.sLastDeckData)
            : send(battle.StageIndex, battle.DungeonSN, *battle.sLastDeckData);
}

}  // namespace

void AskForUnfinishedBattle(Component* owner, std::function<void()> otherwise) {
    constexpr int GO_ON_WITH_BATTLE = 20332;
    // Giving up sends the cancellation first, and the follow-up waits until the network is free,
    // so that its own request does not collide with it. The owner must be a real component
    // whenever a follow-up is given, as it is dereferenced then.
    AskToDecide(owner, GetMsg(GO_ON_WITH_BATTLE), ResumeBattle, [owner, otherwise = std::move(otherwise)] {
        NetworkManager::SendPacket_CancelCrashStartExplore();
        if (otherwise) NetworkManager::SendWhenFree(*owner, otherwise);
    });
}

// Three outcomes are kept apart. Guild battles return with the record untouched, since their
// lobbies still need it. An arena or labyrinth battle, an empty record, or one from before the
// first stage was cleared is wiped. Whatever remains leads to the question.
void OfferUnfinishedBattle(Component* owner) {
    LastBattleData& battle = *UserData::sLastBattleData;
    if (battle.StageIndex == _tagDEFAULT::GUILD_PVP_STAGE_INDEX)
        return;  // its lobby asks, as that of the guild's raid does
    if (battle.StageIndex < 1 || battle.StageIndex == _tagDEFAULT::ARENA_DUNGEON_STAGE_INDEX ||
        !IsStageCleared(LobbyGates::FIRST_STAGE))
        return battle.ClearData();

    auto stage = RowOf<DataStage_StageBase>(battle.StageIndex);
    auto area = AreaOfStage(stage);
    if (area && area->eAreaModeType == AreaModeType::Guild_Raid) return;
    if (area && area->eAreaModeType == AreaModeType::LabyrinthDungeon) return battle.ClearData();
    AskForUnfinishedBattle(owner);
}

// Both battles must be of a kept mode before one can replace the other, so an unfinished arena or
// labyrinth battle gives false, and so does a practice game that is about to start.
bool TakesPlaceOfUnfinishedBattle(const StartPlan& next) {
    using enum AreaModeType;
    constexpr AreaModeType KEPT[] = {Explore,        RuneDungeon,     RiftDungeon,
                                     AwakenDungeon,  TowerDungeon,    SpecialDungeon,
                                     ElementDungeon, BossRaidDungeon, Guild_Raid};
    const LastBattleData& battle = *UserData::sLastBattleData;
    auto area = AreaOfStage(battle.StageIndex);
    if (!area || !std::ranges::count(KEPT, area->eAreaModeType) || !IsStageCleared(LobbyGates::FIRST_STAGE))
        return false;
    if (area->eAreaModeType == Guild_Raid &&
        (!UserData::lGMEventDatas->GetData(_tagGMEVENT_TYPE::EVENTPAGE_GUILD_RAID_RANKING) ||
         HasGuildRaidBossFallen(battle.StageIndex)))
        return false;  // nobody can go on with it
    if (!std::ranges::count(KEPT, next.m_eAreaMode) || next.m_bPracticeGame) return false;
    // With stage 200101 and DungeonSN 5 on record, starting 200101 with m_nRID 5 gives false,
    // while m_nRID 6 gives true. A raid gives true even when both numbers match.
    return next.IsRaid() || battle.StageIndex != next.m_nStageIndex || battle.DungeonSN != next.m_nRID;
}
