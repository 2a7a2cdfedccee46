/*
 * Holds the rules that the labyrinth's screens share: whether the season lets the player in, how
 * worn the heroes are and which enemies a tile holds. The guards answer with a bool and have
 * already told the player the reason when it is false. Health is kept per kind of hero in the
 * run's records, and the functions on wounds and copies read it from there. EnemiesOf builds its
 * units from stage data and the tile's level.
 */
#include "menus/labyrinth/Labyrinth.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/stage/DataStage_StageBase.h"
#include "data/stage/DataStage_StageMonsterGroupBase.h"
#include "data/stage/StageRows.h"
#include "engine/screen/controls/Slider.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "net/requests/labyrinth/LabyrinthRequests.h"
#include "state/Defaults.h"
#include "state/hero/HeroStore.h"
#include "state/labyrinth/LabyrinthData.h"
#include "state/labyrinth/LabyrinthStore.h"
#include "state/labyrinth/LabyrinthUseHeroData.h"
#include "ui/popups/Ask.h"
#include "util/stage/Corrections.h"
#include "util/stage/Seasons.h"
#include "util/stage/StageQueries.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

namespace Labyrinth {

bool IsSeasonOpen() {
    return checkLabyrinthRewardCalulate() < 1 && !checkLabyrinthcalculate() && !checkLabyrinthReset();
}

bool PassesSeasonGuard(MenuScene* popup) {
    constexpr int LABYRINTH_IS_NEW = 40369, SEASON_IS_COUNTED = 40370, SEASON_IS_ENDING = 40371;
    if (IsSeasonOpen()) return true;
    // This state must be tested first, because it keeps the player where he is, while the others
    // call gotoArea.
    if (checkLabyrinthRewardCalulate() > 0) {
        if (popup) SSSceneManager::CheckSceneClose(popup->GetObject().Name());
        Tell(GetMsg(SEASON_IS_ENDING));
    } else {
        gotoArea(checkLabyrinthcalculate() ? SEASON_IS_COUNTED : LABYRINTH_IS_NEW);
    }
    return false;
}

bool PassesDayAndSeason() {
    // On a new day the season is not looked at, so the player does not get a second message.
    return !CheckDailyDataUpdateGotoLobby() && PassesSeasonGuard();
}

Ptr<LabyrinthTileData> CurrentTile() {
    return UserData::dLabyrinthTileDatas->GetData(UserData::sLabyrinthData->nCurrentlocationTileIndex);
}

void Complete(const LabyrinthTileData& tile, int slot) {
    NetworkManager::SendPacket_LabylinthComplete(tile.nLabyrinthTileIndex, tile.nLabyrinthTileType, slot);
}

void Pass(const LabyrinthTileData& tile) {
    Complete(tile, _tagDEFAULT::LABYRINTH_REWARD_PASS_SLOT);
}

int RemainHP(const HeroData& hero) {
    return UserData::dMyLabyrinthUseHeroData->GetRemainHP(hero.HeroID, hero.HSN);
}

bool IsOtherCopy(const HeroData& hero) {
    auto known = UserData::dMyLabyrinthUseHeroData->GetData(hero.HeroID);
    // If copy 100 has fought, copy 200 of the same hero gives true. Once copy 100 is no longer
    // among the player's heroes, it gives false.
    return known && known->nHSN != hero.HSN && UserData::dHeroDatas->GetData(known->nHSN);
}

int CountHeroesBetween(int leastPercent, int mostPercent) {
    int count = 0;
    for (auto& [kind, hero] : UserData::dMyLabyrinthUseHeroData->Datas)
        count += hero->nRemainHP >= leastPercent && hero->nRemainHP <= mostPercent &&
                 UserData::dHeroDatas->GetData(hero->nHSN);
    return count;
}

void ShowWounds(SlotHeroCard& card, int remainHP) {
    bool isDead = remainHP < 1;
    card.heroShowData->isPassDisable = isDead;
    // This is only ever switched on here, so a card that was disabled for another reason stays so.
    if (isDead) SetUI_ActiveSelf(card.heroDisableBG, true);
    SetUI_ActiveSelf(card.heroDeadBG, isDead);
    // The slider shows the damage, not the health: 70 percent left gives 30. It is hidden for the
    // unhurt and the fallen.
    SetUI_Slider(card.heroDamageSlider, static_cast<float>(UNHURT - remainHP));
    SetUI_ActiveSelf(card.heroDamageSlider, !isDead && remainHP < UNHURT);
}

void ShowOwnWounds(SlotHeroCard& card) {
    ShowWounds(card, RemainHP(*card.heroShowData));
}

std::vector<Ptr<HeroShowData>> EnemiesOf(int stageIndex, const Ptr<LabyrinthTileData>& tile) {
    constexpr int LEVEL_WITHOUT_TILE = 50;
    auto stage = RowOf<DataStage_StageBase>(stageIndex);
    auto group = MonstersOfLastRound(stage);
    if (!group) return {};

    std::vector<Ptr<HeroShowData>> enemies;
    for (auto& entry : group->listStageMonsterInfo) {
        // The slot is added before the hero is looked up. An entry without a row leaves an empty
        // pointer, so callers must test each one, and the later enemies keep their places.
        auto& enemy = enemies.emplace_back();
        if (!RowOf<DataHero_HeroBase>(entry.nIndex)) continue;
        enemy = New<HeroShowData>();
        HeroUnitData& unit = *(enemy->sHeroUnitData = New<HeroUnitData>());
        enemy->HeroID = unit.nUnitIndex = entry.nIndex;
        // The tile sets the level, and 50 stands in without one. A level below 1 is raised to 1.
        enemy->Level = unit.nUnitLevel = std::max(1, tile ? tile->nStageMonsterLevel : LEVEL_WITHOUT_TILE);
        // The entry adds to the stage's stars: 4 and 1 give 5, and the sum is never below 1.
        enemy->StarGrade = unit.nUnitStarGrade =
            std::max(1, stage->excelData.monsterstargrade + entry.nAddStarGrade);
        unit.nUnitRespawnPos = entry.nRespawn_pos;
        unit.nLeader = std::ssize(enemies) <= group->excelData.mon_leader;
        unit.bNewMonsterStatCalculate = true;
        SetCorrections(unit, *stage);
        enemy->FindBaseData();
    }
    return enemies;
}

void ShowHelp() {
    constexpr int TITLE = 40330, OF_HALLS = 40341, OF_TALISMANS = 40388;
    SSSceneManager::PopUp("ZiVuriPopup_Desc", List{GetMsg(TITLE), GetMsg(OF_HALLS) + GetMsg(OF_TALISMANS)});
}

}  // namespace Labyrinth
