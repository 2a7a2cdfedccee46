/*
 * Shows the loading screens on their own, without playing up to a battle. Each sample first lets
 * ChooseFirstStage set a stage and a hero, because the screens read that shared state and get
 * little or nothing passed to them.
 */
#include "boot/loading/UIGameLoadingTip.h"
#include "framework/overlays/UILoading.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/Sample.h"
#include "state/Defaults.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/arena/ArenaMatchUserData.h"
#include "state/hero/HeroStore.h"
#include "state/stage/PreLocalStatus.h"

/// The first stage lies behind the loading screen. The server is not told.
static void ChooseFirstStage() {
    constexpr int FIRST_STAGE = 100101;
    DeckDatas& decks = *UserData::sCharacterData->mStageDeckData;
    int hsn = UserData::dHeroDatas->GetBeginData()->HSN;
    // The same hero takes the first slot of the stage deck and of the arena deck, so that one
    // helper serves the battle samples and the versus sample alike.
    decks.GetDataByStageIndex(FIRST_STAGE)->aSlotHero[0].nSlotHSN = hsn;
    decks.GetData(_tagDEFAULT::ARENA_ATTACK_DECK_INDEX)->aSlotHero[0].nSlotHSN = hsn;
    PreLocalStatus::g_SelectStageInfo->nStageIndex = FIRST_STAGE;
    UILoading::ShowLoading(true);
}

SAMPLE(LoadingTip) {
    ChooseFirstStage();
    SSSceneManager::Screen("ZiVuriLoadingTip");
}

SAMPLE(LoadingOverlay) {
    ChooseFirstStage();
    SSSceneManager::DestroyCurrentStack();  // an overlay takes the place of no screen
    UIGameLoadingTip::Instance()->ShowGameLoading();
}

SAMPLE(LoadingVersus) {
    auto rival = New<ArenaMatchUserData>();
    rival->sUserName = "Ravenhold";
    rival->nArenaPoint = 1480;
    rival->nAttackSuccessCount = 3;
    rival->nAttackFailCount = 1;
    rival->nDefenseFailCount = 5;
    // The rival borrows the player's own heroes, so the sample needs no second account.
    rival->mHeroDatas->Datas = UserData::dHeroDatas->Datas;
    // Each pass writes the same slot, so the last hero of the map remains in it. Without heroes
    // the slot stays as it was made.
    for (auto& [hsn, hero] : rival->mHeroDatas->Datas) rival->sDeckList->aSlotHero[1].nSlotHSN = hsn;
    ChooseFirstStage();
    SSSceneManager::Screen("ZiVuriLoading_arena", List{rival});
}
