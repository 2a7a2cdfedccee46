/*
 * Sets up battles from the player's own heroes, without a server. The Prepare functions write the
 * opponent, the decks and the chosen stage into the shared user state, and each sample then calls
 * Watch to open the loading screen. That call has to come last, as the battle is described by the
 * state alone. The heroes must be loaded before any of this runs.
 */
#include "battle/teams/SampleBattles.h"

#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "menus/shared/Sample.h"
#include "state/Defaults.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/SessionChoices.h"
#include "state/arena/ArenaMatchUserData.h"
#include "state/arena/ArenaStore.h"
#include "state/arena/ReplayData.h"
#include "state/arena/ReplayInGameData.h"
#include "state/guild/GuildPVPUserData.h"
#include "state/guild/GuildStore.h"
#include "state/hero/HeroStore.h"
#include "state/stage/PreLocalStatus.h"

namespace SampleBattles {
namespace {

using PreLocalStatus::g_SelectStageInfo;

constexpr size_t TEAM = 4;
constexpr int OPPONENT = 77;

// Places past the end wrap around: with 6 heroes, place 7 is the one at place 1. An account with
// fewer than 8 heroes therefore meets some of its own on the other side. The division needs at
// least one hero.
Ptr<HeroData> NthHero(size_t place) {
    const auto& heroes = UserData::dHeroDatas->Datas;
    return std::next(heroes.begin(), static_cast<ptrdiff_t>(place % static_cast<size_t>(std::distance(
                                                                        heroes.begin(), heroes.end()))))
        ->second;
}

// Overwrites the deck the player has stored for this stage, starting from an empty one so that no
// old hero stays in a later slot.
void ChooseStage(int stage, size_t first = 0) {
    Ptr<DeckData> deck = UserData::sCharacterData->mStageDeckData->GetDataByStageIndex(stage);
    deck->aSlotHero = {};
    for (size_t slot = 0; slot < TEAM; slot++) deck->aSlotHero[slot].nSlotHSN = NthHero(first + slot)->HSN;
    deck->SetSlotOrders("");
    g_SelectStageInfo->nStageIndex = stage;
}

void Watch() {
    UserData::m_bSaveIngameAuto = true;
    SSSceneManager::Screen("ZiVuriLoadingTip");
}

}  // namespace

void PrepareArena(int first) {
    auto opponent = New<ArenaMatchUserData>();
    opponent->nDefenderCSN = OPPONENT;
    opponent->sUserName = "Corwin";
    opponent->isAlive = 1;
    opponent->sDeckList->SetSlotOrders("");
    for (size_t slot = 0; slot < TEAM; slot++) {
        // With first at 0 the player fields places 0 to 3 and the opponent 4 to 7. A clone is
        // needed because the hero's owner is changed below, which would otherwise alter the
        // player's own hero.
        Ptr<HeroData> hero = NthHero(static_cast<size_t>(first) + TEAM + slot)->Clone();
        opponent->mHeroDatas->Datas.Set(hero->HSN, hero);
        opponent->sDeckList->aSlotHero[slot].nSlotHSN = hero->HSN;
        hero->UserCSN = OPPONENT;
    }
    UserData::sCurrentBattleMatchUserData = opponent;
    ChooseStage(_tagDEFAULT::ARENA_DUNGEON_STAGE_INDEX, static_cast<size_t>(first));
}

// Both guild users and their decks under these two indices must already exist; only their contents
// are filled in here.
void PrepareGuildWar() {
    constexpr int HEALTH[TEAM] = {100, 40, 0, 100};
    GuildPVPUserData &player = *UserData::sMyGuildPVPUserData, &defender = *UserData::sSelectGuildPVPUserData;
    GuildPVPDeckData& attack = *player.mGuildPVPDeckData->GetData(_tagDEFAULT::GUILD_PVP_ATTACK_DECK_INDEX);
    GuildPVPDeckData& defence = *defender.mGuildPVPDeckData->GetData(_tagDEFAULT::GUILD_PVP_FIXED_DECK_INDEX);
    for (size_t slot = 0; slot < TEAM; slot++) {
        auto inWar = New<GuildPVPHeroData>();
        inWar->sHeroData = NthHero(TEAM + slot)->Clone();
        // The deck and the hero's record need the same HSN, since the deck names its heroes by
        // nothing else.
        inWar->nHSN = defence.aSlotHeroHSN[slot] = inWar->sHeroData->HSN;
        inWar->nRemainHP = HEALTH[slot];
        defender.sHeroData->SetData(inWar);
        attack.aSlotHeroHSN[slot] = NthHero(slot)->HSN;
    }
    attack.aSlotTowerID = {1, 0};
    defence.aSlotTowerID = {3, 4};
    player.nAttackTowerLevel = defender.nTowerLevel1 = 1;
    defender.nCSN = OPPONENT;
    defender.nTowerHP2 = 70;
    g_SelectStageInfo->nStageIndex = _tagDEFAULT::GUILD_PVP_STAGE_INDEX;
}

SAMPLE(BattleInArena) {
    PrepareArena();
    Watch();
}

/// Its attacker left at his first turn.
SAMPLE(BattleReplayed) {
    // Comes first because the replay's record is built from the opponent that this puts in place.
    PrepareArena();
    auto fight = New<ReplayData>();
    fight->InitRecord(*UserData::sCurrentBattleMatchUserData);
    g_SelectStageInfo->sReplayData = fight;
    g_SelectStageInfo->sReplayInGameData = New<ReplayInGameData>();
    auto leave = New<ReplayActionData>();
    // Leaving is the only action recorded, so the replay has nothing else to play.
    leave->ActionType = ReplayActionData::eActionType::Escape;
    g_SelectStageInfo->sReplayInGameData->InitRecord(1, 0);
    g_SelectStageInfo->sReplayInGameData->AddReplayTurnActionInfo(leave);
    Watch();
}

SAMPLE(BattleOfGuildWar) {
    constexpr int SECONDS_OF_ATTACK = 600;
    PrepareGuildWar();
    // Lies 600 seconds, or ten minutes, ahead of now, so the attack is still running when the
    // battle opens.
    UserData::sSelectGuildPVPUserData->nLastOtherAttackerBattleTime =
        UtilFunction::GetNowGmTimeSecond() + SECONDS_OF_ATTACK;
    Watch();
}

SAMPLE(BattleOfBossRaid) {
    ChooseStage(120002);
    Watch();
}

SAMPLE(BattleOfTraining) {
    // No deck is chosen, so the stored ones stay untouched; the hero is named by its ID instead.
    g_SelectStageInfo->nStageIndex = 999'999'999;
    g_SelectStageInfo->nPreviewHeroID = NthHero(0)->HeroID;
    Watch();
}

}  // namespace SampleBattles
