// The end of a fight in the arena: it is reported with its record, or not at all when it was a test.

#include "battle/end/BattleEnd.h"
#include "battle/end/BattleRewards.h"
#include "battle/end/ReplayManager.h"
#include "battle/end/ResultRequest.h"
#include "battle/field/GameManager.h"
#include "battle/field/PlayerManager.h"
#include "data/item/ItemID.h"
#include "data/quest/DataQuest_Achievement.h"
#include "engine/base/Format.h"
#include "framework/device/Attribution.h"
#include "framework/scenes/SSSceneManager.h"
#include "net/NetworkManager.h"
#include "net/requests/Reply.h"
#include "net/requests/arena/ArenaRecordRequests.h"
#include "net/requests/hero/HeroGrowth.h"
#include "net/requests/item/Gains.h"
#include "net/requests/quest/QuestCounters.h"
#include "net/wire/PacketProtocol.h"
#include "state/Defaults.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/OptionData.h"
#include "state/account/TicketData.h"
#include "state/arena/ArenaData.h"
#include "state/arena/ArenaMatchUserData.h"
#include "state/arena/ArenaReportData.h"
#include "state/arena/ArenaResultData.h"
#include "state/arena/ArenaStore.h"
#include "state/item/InventoryData.h"
#include "state/item/ItemStore.h"
#include "state/quest/QuestData.h"
#include "state/quest/QuestStore.h"
#include "state/social/OtherUserData.h"
#include "state/stage/BattleResultData.h"
#include "util/arena/ArenaDeeds.h"
#include "util/quest/QuestRequire.h"

namespace ArenaResult {
namespace {

using namespace NetworkManager;
using enum _tagGAME_RESULT_TYPE;

// A test sends no result packet: the result goes straight to the result scene. The player's
// experience is unchanged by it, so the present value also serves as the previous one.
void OnArenaDefenseTestResult(const GameManager& game) {
    ResultRequest::ForgetLastBattle();
    ResultRequest::Buzz();
    auto rewards = New<BattleRewards>();
    rewards->sBattleResultData = game.m_sBattleResultData;
    rewards->sBattleResultData->nPrevUserExp = UserData::sCharacterData->PlayerExp;
    GoBattleResult(rewards);
}

// BattleEnd gets here through the table of mode ends, after CloseResult has filled in the result.
// The opponent must still be set, as it is read without a check.
void Report(bool isEscape) {
    GameManager& game = *GameManager::GetInstance();
    const ArenaMatchUserData& opponent = *UserData::sCurrentBattleMatchUserData;
    const PlayerManager& units = *PlayerManager::GetInstance();
    // Slot 0 is the player's team and slot 1 the opponent's, the same order as the health shares
    // that BattleEnd writes.
    game.m_sArenaReportData->aRemainHeroCount = {units.GetReaminHeroCount(true),
                                                 units.GetReaminHeroCount(false)};
    game.m_sBattleResultData->nMonsterExp = opponent.nPlayerExp;
    // The lines above serve both ways out; all that follows belongs to a fight that counts.
    if (game.IsDefenseTest()) return OnArenaDefenseTestResult(game);

    ForgetArenaBattleLogTime();
    game.m_sBattleResultData->nRID = opponent.nDefenderCSN;
    ReplayManager& replay = *ReplayManager::GetInstance();
    // Must come before EncodeData below, so that the replay carries the report of this battle.
    replay.m_sReplayData->sBattleReportData = game.m_sBattleReportData;

    // The fields have no names in the packet, so the order of these writes is its layout. Changing
    // it needs the same change on the receiving side.
    OutPacket packet(PacketProtocol::ECLIENTINTER::CI_Arena_Result);
    ResultRequest::AddResult(packet);
    ResultRequest::AddQuestCounters(packet);
    packet.Encode4(opponent.nMatchSlot);
    packet.Encode4(GameManager::Battle().nRID);
    packet.Encode4(isEscape);
    packet.Encode4(game.m_bAuto);
    replay.m_sReplayData->EncodeData(packet);
    replay.m_sReplayInGameData->EncodeData(packet);
    ResultRequest::Send(packet);
}

// Reads the player's arena data first, then the points gained, so the deeds at the end are counted
// from the new total.
void ReadPoints(InPacket& iPacket) {
    Ref<GameManager> game = GameManager::GetInstance();
    // Without a GameManager the numbers go to a report that is dropped afterwards. They must be
    // read all the same, or the reads after them would start at the wrong place.
    Ptr<ArenaReportData> report = game ? game->m_sArenaReportData : New<ArenaReportData>();
    UserData::sArenaData->DecodeData(iPacket);
    for (int& points : report->aGetArenaPoint) points = iPacket.Decode4();
    report->nAddDefenseBuffArenaPoint = iPacket.Decode4();
    int& ofOpponent = UserData::sCurrentBattleMatchUserData->nArenaPoint;
    // Slot 1 holds the opponent's change. With 10 points and a change of -15 the opponent ends at
    // 0, not -5.
    ofOpponent = std::max(0, ofOpponent + report->aGetArenaPoint[1]);
    CountDeeds(DeedsOfArenaPoints(UserData::sArenaData->nArenaPoint));
}

void ReadRevenge(InPacket& iPacket, bool isWin) {
    int key = iPacket.Decode4();
    // A key below 1 stands for no revenge, and then no count follows in the packet either.
    if (key < 1) return;
    // The avenged result may no longer be in the list. The count after it is still in the packet,
    // so line by line reading goes on below in either case.
    if (Ptr<ArenaResultData> avenged = UserData::sArenaResultDatas->GetData(key)) {
        avenged->eRevengeStatus = isWin ? _tagARENA_REVENGE_STATUS::WIN : _tagARENA_REVENGE_STATUS::LOSE;
        if (isWin) AddQuestValueData(_tagQUESTCATEGORY::PVP_WIN_REVENGE);
    }
    UserData::dArenaRevengeCountDatas->SetData(Read<OtherUserCommonValueData>(iPacket));
}

/// What follows the rewards unless the fight was lost.
void ReadPrizes(InPacket& iPacket, BattleRewards& rewards, bool isWin) {
    // The reads here keep the order of the packet; the quest call between them takes nothing from
    // it.
    UserData::sCurrentBattleMatchUserData->isAlive = 0;
    rewards.lListFirstClearRewardDatas = TakeGains(iPacket);
    if (!rewards.lListFirstClearRewardDatas->Datas.empty())
        AddQuestValueData(_tagQUESTCATEGORY::PVP_GET_REWARDBOX);
    rewards.dFirstClearRewardAddHeroDatas = TakeHeroes(iPacket);
    UserData::sTicketData->DecodeData(iPacket);
    // The stars are in the packet for a win alone; reading them after a draw would shift the data
    // that follows.
    if (isWin) rewards.m_nRewardArenaStar = iPacket.Decode4();
    UserData::lArenaAllClearRewardDatas->DecodeData(iPacket);
}

// Reports silver and runes and passes over other items. Silver is measured by stage, a rune by its
// star: 500 silver at stage 3 gives "Stage = 3, Get = 500", while one rune of 5 stars gives "Stage
// = 5, Get = 1".
void MeasureConsolation(const InventoryData& item, int stage) {
    bool isSilver = item.ItemID == _tagITEMID::SILVER;
    if (!isSilver && !item.Is(_tagITEMTYPE::RUNE)) return;
    const OptionData& options = *UserData::sOptionData;
    SendAnalyticsEvent(isSilver ? "Silver" : "Rune",
                       Format("Stage = {0}, Get = {1}, {2} = 1, {3} = 1",
                              isSilver ? stage : item.itemBaseData->excelData.star, item.Amount,
                              LanguageName(options.Language), options.Country));
}

/// A streak that has met its quest is kept.
void EndWinningStreak() {
    // With 10 wins required, a count of 4 is overwritten with zeros and a count of 10 stays. If
    // the quest or its count is missing, nothing is written.
    auto quest = DataQuest_Achievement::Instance()->FindResource(_tagDEFAULT::ARENA_STREAK_QUEST);
    auto wins = quest ? UserData::dOnceQuestValueDatas->GetData(GetQuestValueKey(quest)) : nullptr;
    if (wins && wins->Count < UtilFunction::GetQuestRequire(quest))
        SetQuestValueData(_tagQUESTCATEGORY::PVP_WIN_CONTINUE, 0, 0, 0, 0, 0, true);
}

// Takes the reply apart in the order it was written: result, heroes, points, revenge, drops,
// rewards, prizes. The result decides which of the later parts exist, so it must be read first.
void OnResponseArenaResult(InPacket& iPacket) {
    // A refused reply is left here, before rewards or account data are touched.
    if (ResultRequest::IsRefused(iPacket)) return;
    auto rewards = New<BattleRewards>();
    rewards->sBattleResultData = ResultRequest::ReadResult(iPacket);
    BattleResultData& result = *rewards->sBattleResultData;
    result.nPrevUserExp = UserData::sCharacterData->PlayerExp;
    bool isWin = result.eResult == WIN;
    Ptr<HeroDatas> team = ResultRequest::ReadHeroes(iPacket);
    ReadPoints(iPacket);
    ReadRevenge(iPacket, isWin);

    if (isWin) {
        // Runs after ReadPoints, so the opponent's points already include the change from this
        // fight.
        CountDeeds(DeedsOfArenaWin(result, *team, *UserData::sCurrentBattleMatchUserData));
        // Drops come before the stage rewards and exist for a win alone; both are read by the same
        // call, so a wrong order would go unnoticed.
        rewards->lListIngameDropRewardDatas = TakeGains(iPacket);
    }
    rewards->lListStageResultRewardDatas = TakeGains(iPacket);
    if (isWin || result.eResult == DRAW) {
        ReadPrizes(iPacket, *rewards, isWin);
    } else {
        // The stage rewards are in the packet whatever the result, but they are measured as
        // consolation just after a loss.
        for (auto& item : rewards->lListStageResultRewardDatas->Datas)
            MeasureConsolation(*item, result.nStageIndex);
        EndWinningStreak();
    }
    UserData::sCharacterData->sMinGameData->nMiniGameRewardID = 0;
    SetHeroLevelQuest();
    GoBattleResult(rewards);
}

// Nothing calls Report by name: building this object enters it in the table that ModeEnd::Run
// searches.
const ModeEnd s_end(AreaModeType::PVPDungeon, Report);
const PacketFamily s_reply([] {
    AddPacketHandler(PacketProtocol::EINTERCLIENT::IC_Arena_Result, OnResponseArenaResult);
});

}  // namespace
}  // namespace ArenaResult
