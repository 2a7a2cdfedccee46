#include "battle/field/GameManager.h"
#include "battle/flow/InGamePlay03.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/Sample.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/SessionChoices.h"
#include "state/hero/DeckData.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"
#include "state/stage/PreLocalStatus.h"

/// The player's first heroes fight there by themselves. The server is not told.
static void WatchStage(int stage) {
    Ptr<DeckData> deck = UserData::sCharacterData->mStageDeckData->GetDataByStageIndex(stage);
    for (size_t slot = 0; auto& [hsn, hero] : UserData::dHeroDatas->Datas)
        if (slot < 4) deck->aSlotHero[slot++].nSlotHSN = hsn;
    UserData::m_bSaveIngameAuto = true;
    PreLocalStatus::g_SelectStageInfo->nStageIndex = stage;
    SSSceneManager::CheckSceneClose("ZiVuriScreen02");  // a battle leaves that to the loading screen
    SSSceneManager::Screen(InGamePlay03::SCENE);
}

SAMPLE(BattleOfTwoRounds) {
    WatchStage(100104);
}

SAMPLE(BattleByHand) {
    WatchStage(100104);
    UserData::m_bSaveIngameAuto = false;
}

SAMPLE(BattleAgainstBoss) {
    WatchStage(100110);
}

SAMPLE(BattleInMeadow) {
    WatchStage(100103);
}

SAMPLE(BattleInSwamp) {
    WatchStage(100105);
}

SAMPLE(BattleOnCoast) {
    WatchStage(100301);
}

SAMPLE(BattleInDesert) {
    WatchStage(100601);
}

SAMPLE(BattleInSnow) {
    WatchStage(100801);
}

/// In a battle that is under way: no cut scene is left to chance.
SAMPLE(EveryCutScene) {
    GameManager::GetInstance()->m_bPassRandomPlayCutScene = true;
}
