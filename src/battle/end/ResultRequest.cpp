#include "battle/end/ResultRequest.h"

#include "battle/field/GameManager.h"
#include "battle/flow/InGamePlay03.h"
#include "data/main/DataMain_Grade.h"
#include "engine/base/Clock.h"
#include "engine/device/Device.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/settings/PlayerPrefManager.h"
#include "framework/time/ServerTime.h"
#include "net/NetworkManager.h"
#include "net/ResultPopup.h"
#include "net/requests/Reply.h"
#include "net/requests/quest/QuestCounters.h"
#include "state/ValueData.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "state/hero/DeckData.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"
#include "state/stage/BattleResultData.h"
#include "state/stage/LastBattleData.h"
#include "state/stage/StageStore.h"

namespace ResultRequest {

void AddResult(OutPacket& packet) {
    BattleResultData& result = *GameManager::GetInstance()->m_sBattleResultData;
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
    packet.EncodeStr(UserData::sCharacterData->mStageDeckData->GetDataByStageIndex(stage)->GetSlotOrderString());
}

void AddStageResult(OutPacket& packet, bool isEscape) {
    AddResult(packet);
    AddQuestCounters(packet);
    AddFlags(packet, isEscape);
    AddSlotOrder(packet);
}

static Routine SendWhenFree(OutPacket packet) {
    while (NetworkManager::GetSendingPacket()) co_await NextFrame();
    NetworkManager::SendPacket(packet);
}

void Send(const OutPacket& packet) {
    GameManager::GetInstance()->StartRoutine(SendWhenFree(packet));
}

void ForgetLastBattle() {
    Clock::SetTimeScale(1);
    UserData::sLastBattleData->StageIndex = UserData::sLastBattleData->DungeonSN = 0;
    UserData::sLastBattleData->isContinueGame = false;
}

bool IsRefused(InPacket& packet) {
    ForgetLastBattle();
    if (packet.Decode1() != 0) return false;
    ShowRefusal(packet.Decode4());
    return true;
}

void ShowRefusal(int message) {
    NetworkManager::ShowResultPopup(message, [](SSController&) {
        SSSceneManager::CheckSceneClose("OpTypedPopup");
        LeaveToWorldMap();
    });
}

void LeaveToWorldMap() {
    SSSceneManager::CheckSceneClose(InGamePlay03::SCENE);
    SSSceneManager::Screen("ZiVuriScreen02");
    SSSceneManager::AddScreen("ZiVuriScreen_Area", {}, true);
}

Ptr<BattleResultData> ReadResult(InPacket& packet) {
    if (PlayerPrefManager::Setting_Vibrate == 1 && !GameManager::IsRepeatRun()) Device::Vibrate();
    return Read<BattleResultData>(packet);
}

/// For the event's hero a grade counts as the highest level of the grade before.
static int EventLevelOf(const HeroData& hero) {
    if (hero.StarGrade == 6) return 60;
    if (hero.StarGrade == 5) return std::max(hero.Level, 50);
    return hero.StarGrade == 4 ? std::max(hero.Level, 40) : hero.Level;
}

static void CountNewLevel(const HeroData& hero) {
    using enum _tagQUESTCATEGORY;
    constexpr int HERO_GROWTH_EVENT = 21;
    auto grade = DataMain_Grade::Instance()->FindResource(hero.StarGrade);
    if (grade && hero.Level >= grade->excelData.MaxLv) NetworkManager::AddQuestValueData(HERO_MAXLEVEL, hero.StarGrade);
    NetworkManager::SetQuestValueData(HERO_LEVELUP, 0, 0, 0, hero.Level);
    if (UserData::lGMEventDatas->GetData(HERO_GROWTH_EVENT) && UserData::sCharacterData->EventHeroSN == hero.HSN)
        NetworkManager::SetQuestValueData(SELECTHERO_LEVELUP, 0, 0, 0, EventLevelOf(hero));
}

void ReadHeroes(InPacket& packet) {
    auto heroes = Read<HeroDatas>(packet);
    UserData::dHeroDatas->SetDatas(*heroes, true);
    for (auto& [hsn, hero] : heroes->Datas)
        if (hero->isLevelUp) CountNewLevel(*hero);
}

bool ReadPlayerExp(InPacket& packet, BattleResultData& result) {
    CharacterData& player = *UserData::sCharacterData;
    int level = player.GetPlayerLevel();
    result.nPrevUserExp = std::exchange(player.PlayerExp, packet.Decode4());
    return player.GetPlayerLevel() != level;
}

}  // namespace ResultRequest
