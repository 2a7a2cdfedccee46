#include "net/requests/stage/BattleEntry.h"

#include "framework/overlays/UILoading.h"
#include "framework/scenes/Leaving.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/settings/SettingKeys.h"
#include "framework/settings/StoredValues.h"
#include "net/wire/ReadRecord.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/social/FriendData.h"
#include "state/stage/LastBattleData.h"
#include "state/stage/PreLocalStatus.h"
#include "state/stage/StageStore.h"

namespace BattleEntry {

using PreLocalStatus::g_SelectStageInfo;

Ptr<DeckData> ReadDeck(InPacket& iPacket) {
    auto deck = Read<DeckData>(iPacket);
    UserData::sCharacterData->mStageDeckData->SetData(deck);
    return deck;
}

void SetStage(int nStageIndex, const Ptr<DeckData>& deck, int dungeonSN, int rewardCrystal, int rewardAP) {
    g_SelectStageInfo->nStageIndex = nStageIndex;
    g_SelectStageInfo->bUseFriend = false;
    g_SelectStageInfo->sFriendData = New<FriendData>();  // the last helper's is in the list of friends, too
    g_SelectStageInfo->sFriendHeroData = New<HeroData>();

    LastBattleData& battle = *UserData::sLastBattleData;
    battle.StageIndex = nStageIndex;
    battle.DungeonSN = dungeonSN;
    battle.sLastDeckData = deck;
    battle.RewardCrystal = rewardCrystal;
    battle.RewardAP = rewardAP;
}

void RememberOnWorldMap(int nStageIndex) {
    g_SelectStageInfo->nLastWorldMapModeStageIndex = nStageIndex;
    UtilFunction::SaveLocalValue(Setting::UserPrefs_LastWorldMapModeStageIndex(),
                                 std::to_string(nStageIndex));
}

void Load() {
    UILoading::ShowLoading(true);
    Doors::LeaveAnyway([] { SSSceneManager::Screen("ZiVuriLoadingTip"); });  // it has begun
}

}  // namespace BattleEntry
