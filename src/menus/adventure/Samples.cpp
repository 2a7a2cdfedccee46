/*
 * Sets up shared state by hand and then opens a screen or sends a request, so that situations
 * which normally need a long way through the game can be seen at once. Each sample fills in what
 * its screen reads from UserData or g_SelectStageInfo before that screen is added. The two battle
 * samples build a rival from the player's own data and choose the mode through the stage index.
 */
#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/Sample.h"
#include "net/NetworkManager.h"
#include "net/requests/stage/StageRequests.h"
#include "state/Defaults.h"
#include "state/UserData.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/arena/ArenaMatchUserData.h"
#include "state/arena/ArenaStore.h"
#include "state/guild/GuildPVPUserData.h"
#include "state/guild/GuildStore.h"
#include "state/hero/DeckData.h"
#include "state/hero/HeroStore.h"
#include "state/stage/PreLocalStatus.h"

using PreLocalStatus::g_SelectStageInfo;

// Asks for the celebration of the second star at place 6, which the world map looks up as area
// 206.
SAMPLE(AllStarsOfAnArea) {
    g_SelectStageInfo->Open_Clear_All_Stage_AreaId = 6;
    g_SelectStageInfo->Open_Clear_All_Stage_Star = 2;
    SSSceneManager::AddScreen("ZiVuriScreen_Area", List{true});
}

/// Against the player's own defence.
SAMPLE(StartInArena) {
    ArenaMatchUserData& rival = *UserData::sCurrentBattleMatchUserData;
    rival.nDefenderCSN = UserData::sCharacterData->CSN;
    rival.sUserName = UserData::sCharacterData->Name;
    rival.sDeckList =
        UserData::sCharacterData->mStageDeckData->GetData(_tagDEFAULT::ARENA_DEFENSE_DECK_INDEX);
    rival.mHeroDatas->Datas = UserData::dHeroDatas->Datas;
    g_SelectStageInfo->nStageIndex = _tagDEFAULT::ARENA_DUNGEON_STAGE_INDEX;
    SSSceneManager::AddScreen("ZiVuriPopup_Start_Explore");
}

/// Against the player's own heroes, wounded.
SAMPLE(StartInGuildWar) {
    GuildPVPUserData& rival = *UserData::sSelectGuildPVPUserData;
    rival.sUserName = "Odalys";
    auto own = UserData::dHeroDatas->Datas.begin();
    for (int health = 99;
         int& serial :
         rival.mGuildPVPDeckData->GetData(_tagDEFAULT::GUILD_PVP_FIXED_DECK_INDEX)->aSlotHeroHSN) {
        auto defender = New<GuildPVPHeroData>();
        defender->sHeroData = own->second;
        // The exchange hands out the old value and lowers the next, so the defenders get 99, 66,
        // 33 and so on.
        defender->nRemainHP = std::exchange(health, health - 33);
        // The slot is a reference into the rival's deck. Slot, nHSN and hero data must carry the
        // same serial, or the deck would not lead to the defender stored below.
        serial = defender->nHSN = defender->sHeroData->HSN;
        rival.sHeroData->SetData(defender);
        ++own;
    }
    g_SelectStageInfo->nStageIndex = _tagDEFAULT::GUILD_PVP_STAGE_INDEX;
    SSSceneManager::AddScreen("ZiVuriPopup_Start_Explore");
}

SAMPLE(MostUsedHeroes) {
    NetworkManager::SendPacket_StageClear_HeroDeck_Stats(200106, 0);
}
