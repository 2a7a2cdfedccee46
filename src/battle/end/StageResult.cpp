/*
 * Reports a finished battle to the server and takes over its answer. Report leaves out floors that
 * were cleared before and sends the rest; the reply comes back through the packet handler to
 * OnResponseStageResult. That reads the common start, then either the long block of a win or the
 * short one of a defeat, in the exact order of the packet. A BattleRewards object gathers what the
 * result display needs while the stores of UserData are updated alongside. Quests are counted only
 * after the reply has been read, and the story or the result follows last.
 */
#include "battle/end/StageResult.h"

#include "battle/end/BattleRewards.h"
#include "battle/end/ResultRequest.h"
#include "battle/end/StageProgress.h"
#include "battle/field/GameManager.h"
#include "data/main/DataMain_Story.h"
#include "data/quest/DataQuest_Achievement.h"
#include "data/stage/StageRows.h"
#include "engine/base/Format.h"
#include "framework/device/Attribution.h"
#include "framework/overlays/UILoadScene.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/settings/StoredValues.h"
#include "framework/values/RecordHelpers.h"
#include "net/NetworkManager.h"
#include "net/requests/Reply.h"
#include "net/requests/hero/HeroGrowth.h"
#include "net/requests/quest/QuestCounters.h"
#include "net/wire/PacketProtocol.h"
#include "state/ValueData.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/SessionChoices.h"
#include "state/account/TicketData.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "state/hero/HeroStore.h"
#include "state/item/ItemStore.h"
#include "state/quest/ChallengeMissionData.h"
#include "state/quest/QuestStore.h"
#include "state/stage/BattleReportData.h"
#include "state/stage/LastBattleData.h"
#include "state/stage/PreLocalStatus.h"
#include "state/stage/RiftDungeonData.h"
#include "state/stage/SpecialDungeonTicketData.h"
#include "state/stage/StageClearAreaProgressData.h"
#include "state/stage/StageStore.h"
#include "state/stage/TowerStageData.h"
#include "util/stage/StageDeeds.h"
#include "util/stage/StageQueries.h"

namespace StageResult {
namespace {

/// A floor of a tower, or of an element's dungeon, that is fought again: it gives nothing.
bool WasClearedBefore(const GameManager& game) {
    // Element dungeons are judged by their stored progress, other modes by GameManager's own test
    // for towers.
    if (game.m_eAreaModeType != AreaModeType::ElementDungeon) return game.GetReTryTowerMode();
    auto progress = UserData::dStageClearAreaProgressDatas->GetData(game.AreaIndex());
    // Without stored progress nothing was cleared. With a highest stage of 5, stage 5 counts as
    // cleared and stage 6 does not.
    return progress && progress->nHighStageIndex >= game.StageIndex();
}

void LeaveToTower() {
    static constexpr char FLOORS[] = "ZiVuriScreen_TowerStageList";
    UILoadScene::ShowWaiter(FLOORS);
    // The list of floors is added in the callback, so that it lies on top of the area screen.
    // FLOORS is static, which lets the lambda use it without capturing it.
    SSSceneManager::Screen("ZiVuriScreen_Area", {}, [](SSController&) { SSSceneManager::AddScreen(FLOORS); });
    // No request is sent on this path, so no reply will call ForgetLastBattle; the stage is
    // cleared here instead.
    UserData::sLastBattleData->StageIndex = 0;
}

void ReadItems(InPacket& iPacket, ListInventoryDatas& items, bool countsForGoal) {
    items.DecodeData(iPacket);
    // Items are noted for the repeat run one by one, as they came in this packet, before they are
    // merged into the inventory.
    for (const Ptr<InventoryData>& item : items.Datas) StageProgress::AddToRepeatRun(*item, countsForGoal);
    UserData::dInventoryDatas->AddDatas(items);
}

void ReadNewHeroes(InPacket& iPacket, HeroDatas& heroes) {
    heroes.DecodeData(iPacket);
    UserData::dHeroDatas->SetDatas(heroes, true);
}

void ReadFoundRift(InPacket& iPacket) {
    auto rift = Read<RiftDungeonData>(iPacket);
    // The found rift is kept as a separate copy, so later changes to the entry in the list, such
    // as its ticket count, do not reach it.
    UserData::m_sFindRiftDungeonData = UtilFunction::FieldDeepClone(rift);
    UserData::lRiftDungeonDatas->SetData(rift);
}

/// New missions count from nothing.
void ReadChallengeMissions(InPacket& iPacket) {
    UserData::dChallengeMissionDatas->DecodeData(iPacket);
    // Goes through the missions held after decoding and deletes the counter under each one's quest
    // key. Missions without a quest row are passed over.
    for (auto& [key, mission] : UserData::dChallengeMissionDatas->Datas)
        if (auto quest = DataQuest_Achievement::Instance()->FindResource(mission->nQuestIndex))
            UserData::dOnceQuestValueDatas->DeleteData(NetworkManager::GetQuestValueKey(quest));
}

void ReadWin(InPacket& iPacket, BattleRewards& rewards) {
    CharacterData& player = *UserData::sCharacterData;
    // The old area is kept because NoteWin has to see whether this win has moved the player on.
    int areaBefore = std::exchange(player.AreaClear, iPacket.Decode4());
    player.StageClear = iPacket.Decode4();
    rewards.sStageClearGrade->DecodeData(iPacket);
    // Needs the new AreaClear and the decoded grade, so it cannot move further up.
    StageProgress::NoteWin(rewards, areaBefore);

    ReadItems(iPacket, *rewards.lListIngameDropRewardDatas, true);
    ReadItems(iPacket, *rewards.lListStageResultRewardDatas, true);
    ReadNewHeroes(iPacket, *rewards.dAddHeroDatas);
    // The first clear's block is in the packet only if this byte is set. Its items are listed for
    // a repeat run but do not count towards the goal.
    if (iPacket.Decode1() != 0) {
        ReadItems(iPacket, *rewards.lListFirstClearRewardDatas, false);
        ReadNewHeroes(iPacket, *rewards.dFirstClearRewardAddHeroDatas);
    }
    UserData::sTicketData->DecodeData(iPacket);
    if (iPacket.Decode4() > 0) ReadFoundRift(iPacket);
    // These heroes go into a temporary list: they join the account's store, but not the lists of
    // the rewards.
    if (iPacket.Decode4() > 0) ReadNewHeroes(iPacket, *New<HeroDatas>());
    player.sMinGameData->nMiniGameRewardID = iPacket.Decode4();
    if (iPacket.Decode4() > 0)
        UserData::dSpecialDungeonTicketDatas->SetData(Read<SpecialDungeonTicketData>(iPacket));
    if (iPacket.Decode1() != 0) ReadChallengeMissions(iPacket);
}

/// The server has only counted them; the result shows them as an item.
void ShowTowerPoints(BattleRewards& rewards, int points) {
    constexpr int TOWER_POINT = 909033;
    if (!UserData::lGMEventDatas->GetData(_tagGMEVENT_TYPE::EVENTPAGE_TOWER_PACK)) return;
    auto item = New<InventoryData>();
    // This item is made up here, so its serial number is simply its item number. It goes into the
    // result and the repeat run but not into the inventory.
    item->ISN = item->ItemID = TOWER_POINT;
    item->Amount = points;
    item->FindBaseData();
    rewards.lListStageResultRewardDatas->Datas.push_back(item);
    StageProgress::AddToRepeatRun(*item, true);
}

void CountForQuests(BattleRewards& rewards) {
    const BattleResultData& result = *rewards.sBattleResultData;
    auto stage = DataStage_StageBase::Instance()->FindResource(result.nStageIndex);
    if (auto area = AreaOfStage(stage)) {
        Ref<GameManager> game = GameManager::GetInstance();
        // Counted before ShowTowerPoints adds its item, so the deeds see only rewards that the
        // server has sent. If GameManager is gone by now, the battle counts as not automatic.
        CountDeeds(DeedsOfStageResult(result, game && game->m_bAuto,
                                      UserData::sTowerStageData->GetCurrentFloor(area),
                                      *rewards.lListStageResultRewardDatas));
        if (area->eAreaModeType == AreaModeType::TowerDungeon && result.eResult == _tagGAME_RESULT_TYPE::WIN)
            ShowTowerPoints(rewards, TowerPointsOf(area->excelData.difficulty));
        NetworkManager::MakeAreaGetStarQuestValueData();
    }
    // Stands outside the area check, so hero levels are counted even for a stage without an area.
    NetworkManager::SetHeroLevelQuest();
}

/// After a first clear the stage's story goes on before the result.
void ShowFirstClear(const Ptr<BattleRewards>& rewards) {
    constexpr int ASK_FOR_REVIEW[] = {100306, 100606};
    int index = rewards->sBattleResultData->nStageIndex;
    if (std::ranges::count(ASK_FOR_REVIEW, index) > 0) UserData::m_isShowReviewPopup = true;

    auto stage = DataStage_StageBase::Instance()->FindResource(index);
    auto story = stage ? DataMain_Story::Instance()->FindResource(stage->excelData.story_out) : nullptr;
    // Without a story there is no popup to wait for, and the result comes at once.
    if (!story) return GoBattleResult(rewards);
    // Sent only by the stage that leads out of its area: area 3 with next area 4 sends
    // af_Explore_3, while a stage whose next area is also 3 sends nothing.
    if (int area = stage->excelData.area; area != stage->excelData.next_area)
        SendAttributionEvent(Format("af_Explore_{0}", area), "Area", std::to_string(area));
    // The lambda holds its own pointer to the rewards, which keeps them alive until the result is
    // shown.
    SSSceneManager::PopUp("ZiVuriPopup_Story", List{story->excelData.index, true, Value(), index}, {},
                          [rewards](SSController&) { GoBattleResult(rewards); });
}

// Ties the reply's packet number to its handler. Report does not name the handler, so without this
// entry the answer would not reach it.
const NetworkManager::PacketFamily s_stageResult([] {
    NetworkManager::AddPacketHandler(PacketProtocol::EINTERCLIENT::IC_ExploreStageResult,
                                     OnResponseStageResult);
});

}  // namespace

void Report(bool isEscape) {
    const GameManager& game = *GameManager::GetInstance();
    bool isFloor = game.m_eAreaModeType == AreaModeType::TowerDungeon ||
                   game.m_eAreaModeType == AreaModeType::ElementDungeon;
    // Has to come before the packet is built: a floor fought again is not reported at all.
    if (isFloor && WasClearedBefore(game)) return LeaveToTower();

    OutPacket packet(PacketProtocol::ECLIENTINTER::CI_ExploreStageResult);
    ResultRequest::AddStageResult(packet, isEscape);
    // The battle report follows the four common parts, and only floors carry it.
    if (isFloor) game.m_sBattleReportData->EncodeData(packet);
    ResultRequest::Send(packet);
}

void OnResponseStageResult(InPacket& iPacket) {
    // On a refusal the popup and the way back are already arranged, and the rest of the packet
    // must not be read.
    if (ResultRequest::IsRefused(iPacket)) return;
    auto rewards = New<BattleRewards>();
    rewards->sBattleResultData = ResultRequest::ReadResult(iPacket);
    BattleResultData& result = *rewards->sBattleResultData;
    ResultRequest::ReadHeroes(iPacket);
    rewards->bLevelUp = ResultRequest::ReadPlayerExp(iPacket, result);

    bool isWin = result.eResult == _tagGAME_RESULT_TYPE::WIN;
    // Asked before ReadWin, which stores the new progress; afterwards this stage could already
    // pass for cleared and its story would be left out.
    bool isFirstClear = isWin && !UtilFunction::IsStageCleared(result.nStageIndex);
    AutoWarSettingData& run = *PreLocalStatus::g_SelectStageInfo->sRepeatWarSettingData;
    if (GameManager::IsRepeatRun()) (isWin ? run.nRepeatWarWinCount : run.nRepeatWarLoseCount)++;
    if (isWin) {
        ReadWin(iPacket, *rewards);
    } else {
        // The reply to a defeat names no mini game reward, so the number from an earlier win is
        // cleared by hand. Only the tickets follow in the packet.
        UserData::sCharacterData->sMinGameData->nMiniGameRewardID = 0;
        UserData::sTicketData->DecodeData(iPacket);
    }
    CountForQuests(*rewards);
    isFirstClear ? ShowFirstClear(rewards) : GoBattleResult(rewards);
}

}  // namespace StageResult
