/*
 * Writes the common start of result requests from the records that GameManager holds, and reads
 * the common start of their replies. A reply is read strictly in sequence: IsRefused takes the
 * success flag, then ReadResult, ReadHeroes and ReadPlayerExp each go on where the last one
 * stopped in the packet. Calling them in another order would read one value as another. What they
 * read goes straight into the shared stores of UserData, so the caller gets only what the result
 * display still needs.
 */
#include "battle/end/ResultRequest.h"

#include "battle/field/GameManager.h"
#include "battle/flow/InGamePlay03.h"
#include "engine/base/Clock.h"
#include "engine/device/Device.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/settings/PlayerPrefManager.h"
#include "framework/time/ServerTime.h"
#include "net/NetworkManager.h"
#include "net/ResultPopup.h"
#include "net/WhenFree.h"
#include "net/requests/Reply.h"
#include "net/requests/hero/HeroGrowth.h"
#include "state/ValueData.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/hero/DeckData.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"
#include "state/stage/BattleResultData.h"
#include "state/stage/LastBattleData.h"
#include "state/stage/StageStore.h"
#include "util/stage/StageDeeds.h"

namespace ResultRequest {

void AddResult(OutPacket& packet) {
    BattleResultData& result = *GameManager::GetInstance()->m_sBattleResultData;
    // The time has to be set before EncodeData, because the packet takes it from this same record.
    result.nGMTime = UtilFunction::GetNowGmTimeSecond();
    result.EncodeData(packet);
}

void AddQuestCounters(OutPacket& packet) {
    GameManager::GetInstance()->m_dQuestDatas->EncodeData(packet);
}

void AddFlags(OutPacket& packet, bool isEscape) {
    packet.Encode4(isEscape);
    packet.Encode4(UserData::sLastBattleData->isContinueGame);
    packet.Encode4(GameManager::GetInstance()->m_bAuto);
}

void AddSlotOrder(OutPacket& packet) {
    int stage = GameManager::GetInstance()->StageIndex();
    packet.EncodeStr(UserData::sCharacterData->mStageDeckData->LookAt(stage)->GetSlotOrderString());
}

void AddStageResult(OutPacket& packet, bool isEscape) {
    AddResult(packet);
    AddQuestCounters(packet);
    AddFlags(packet, isEscape);
    AddSlotOrder(packet);
}

int PlayTime() {
    const BattleResultData& result = *GameManager::GetInstance()->m_sBattleResultData;
    // A start of 0 means that no time was recorded; without this case the bare end time would pass
    // for the duration. Start 5000 and end 65000 give 60000.
    return result.nRecordStartTime != 0 ? result.nRecordEndTime - result.nRecordStartTime : 0;
}

void Send(const OutPacket& packet) {
    // The lambda keeps its own copy of the packet, since it may run after the caller's local one
    // is gone.
    NetworkManager::SendWhenFree([packet] { NetworkManager::SendPacket(packet); });
}

void ForgetLastBattle() {
    Clock::SetTimeScale(1);
    LastBattleData& battle = *UserData::sLastBattleData;
    // The time scale is already back to 1 here, even when the remembered battle is on another
    // stage and stays as it is.
    if (battle.StageIndex != GameManager::Battle().StageIndex()) return;  // it still waits
    battle.StageIndex = battle.DungeonSN = 0;
    battle.isContinueGame = false;
}

bool IsRefused(InPacket& packet) {
    ForgetLastBattle();
    // Any flag but 0 is a success and leaves the packet at the first value after the flag. Only a
    // refusal has its message number read.
    if (packet.Decode1() != 0) return false;
    ShowRefusal(packet.Decode4());
    return true;
}

bool IsRefused(InPacket& packet, const std::string& screen) {
    ForgetLastBattle();
    if (packet.Decode1() != 0) return false;
    NetworkManager::ShowResultAndLeave(packet.Decode4(), screen);
    return true;
}

void ShowRefusal(int message) {
    ShowResultPopup(message, [](SSController&) {
        SSSceneManager::CheckSceneClose("OpTypedPopup");
        LeaveToWorldMap();
    });
}

void LeaveToWorldMap() {
    // The battle scene is closed first, then the home screen is set, and the area screen is laid
    // on top of it.
    SSSceneManager::CheckSceneClose(InGamePlay03::SCENE);
    SSSceneManager::Screen(HOME);
    SSSceneManager::AddScreen("ZiVuriScreen_Area", {}, true);
}

void Buzz() {
    if (PlayerPrefManager::Setting_Vibrate == 1 && !GameManager::IsRepeatRun()) Device::Vibrate();
}

Ptr<BattleResultData> ReadResult(InPacket& packet) {
    Buzz();
    return Read<BattleResultData>(packet);
}

Ptr<HeroDatas> ReadHeroes(InPacket& packet) {
    auto heroes = Read<HeroDatas>(packet);
    // The heroes enter the account's store before their deeds are counted, and only those marked
    // as levelled up are counted.
    UserData::dHeroDatas->SetDatas(*heroes, true);
    for (auto& [hsn, hero] : heroes->Datas)
        if (hero->isLevelUp) CountDeeds(DeedsOfNewLevel(*hero, NetworkManager::IsEventHero(hsn)));
    return heroes;
}

bool ReadPlayerExp(InPacket& packet, BattleResultData& result) {
    CharacterData& player = *UserData::sCharacterData;
    int level = player.GetPlayerLevel();
    // The level is taken on both sides of this exchange. If experience goes from 900 to 1100,
    // nPrevUserExp becomes 900 and PlayerExp 1100, and the return value says whether that crossed
    // a level.
    result.nPrevUserExp = std::exchange(player.PlayerExp, packet.Decode4());
    return player.GetPlayerLevel() != level;
}

}  // namespace ResultRequest
