/*
 * Takes a battle from the menus to its loading scene and notes what is needed to go on with it
 * later. The starts write the choice into the shared `g_SelectStageInfo` before they change the
 * scene, so it is in place when the next one opens. The notes go to `sLastBattleData`, and the
 * reply handlers make them before they call a start.
 */
#include "net/requests/stage/BattleEntry.h"

#include "engine/sound/Music.h"
#include "framework/overlays/UILoadScene.h"
#include "framework/overlays/UILoading.h"
#include "framework/scenes/Leaving.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/settings/SettingKeys.h"
#include "framework/settings/StoredValues.h"
#include "net/wire/ReadRecord.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/arena/ArenaMatchUserData.h"
#include "state/stage/LastBattleData.h"
#include "state/stage/PreLocalStatus.h"
#include "state/stage/StageStore.h"

namespace BattleEntry {

using PreLocalStatus::g_SelectStageInfo;

void Start(const BattleChoice& battle) {
    g_SelectStageInfo->Choose(battle);
    UILoading::ShowLoading(true);
    Doors::LeaveAnyway([] { SSSceneManager::Screen("ZiVuriLoadingTip"); });  // it has begun
}

void StartVersus(const BattleChoice& battle, const Ptr<ArenaMatchUserData>& opponent, OnScene onOpen) {
    g_SelectStageInfo->Choose(battle);
    UILoading::ShowLoading(true);
    Doors::LeaveAnyway(
        [&] { SSSceneManager::Screen("ZiVuriLoading_arena", List{opponent}, std::move(onOpen)); });
}

void StartTrial(int heroID, int costume, OnScene onLeft) {
    constexpr int TRAINING_GROUND = 999'999'999;
    constexpr char BATTLE[] = "ZiVuriPlay02";
    // Nothing has been changed yet when leaving is not allowed. The lambda repeats the whole call
    // and holds copies of the arguments, so it can run after this call has ended.
    if (!Doors::MayLeave(Leaving::COVERED, [=] { StartTrial(heroID, costume, onLeft); })) return;
    BattleChoice battle(TRAINING_GROUND);
    battle.nPreviewHeroID = heroID;
    battle.nPreviewHeroCostume = costume;
    g_SelectStageInfo->Choose(battle);
    Music::Pause();
    SSSceneManager::HideMenu();
    SSSceneManager::CloseAllPopUp();
    UILoadScene::ShowWaiter(BATTLE);
    SSSceneManager::AddScreen(BATTLE, {}, false, {}, std::move(onLeft));
}

// Reads at the packet's current position, so a handler must call it exactly where the team stands
// in its reply.
Ptr<DeckData> ReadDeck(InPacket& iPacket) {
    auto deck = Read<DeckData>(iPacket);
    UserData::sCharacterData->mStageDeckData->SetData(deck);
    return deck;
}

void NoteForResume(int nStageIndex, const Ptr<DeckData>& deck, int dungeonSN, int rewardCrystal,
                   int rewardAP) {
    LastBattleData& battle = *UserData::sLastBattleData;
    battle.StageIndex = nStageIndex;
    battle.DungeonSN = dungeonSN;
    battle.sLastDeckData = deck;
    // Both rewards are written each time: a raid passes none, and the default 0 wipes out what the
    // battle before had noted.
    NoteDrops(rewardCrystal, rewardAP);
}

void NoteDrops(int rewardCrystal, int rewardAP) {
    UserData::sLastBattleData->RewardCrystal = rewardCrystal;
    UserData::sLastBattleData->RewardAP = rewardAP;
}

// Kept twice: in memory for this run, and as text in the local settings.
void RememberOnWorldMap(int nStageIndex) {
    g_SelectStageInfo->nLastWorldMapModeStageIndex = nStageIndex;
    UtilFunction::SaveLocalValue(Setting::UserPrefs_LastWorldMapModeStageIndex(),
                                 std::to_string(nStageIndex));
}

}  // namespace BattleEntry
