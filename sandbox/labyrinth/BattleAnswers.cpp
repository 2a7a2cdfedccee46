// The battles of a run. One that is never reported, as after a flight or a crash, has changed nothing.
#include "sandbox/hero/Heroes.h"
#include "sandbox/labyrinth/Labyrinth.h"
#include "sandbox/server/Answer.h"
#include "sandbox/stage/Battles.h"
#include "state/hero/HeroUnitData.h"

namespace {

/// A unit enters a battle with its share of health as its whole. Who lives keeps at least one percent.
int HealthAfter(const EndGameHeroUnitData& unit, int percentBefore) {
    // Covers the fallen, and keeps a start of 0 out of the division below.
    if (unit.nEndHP < 1 || unit.nStartHP < 1) return 0;
    // Entering at 60 percent with 2000 points and leaving with 500 gives 60 * 500 / 2000 = 15.
    // Healing beyond the start does not count, so the share never rises. One point left would
    // round down to 0 and is kept as 1.
    int64_t left = int64_t{percentBefore} * std::min(unit.nEndHP, unit.nStartHP) / unit.nStartHP;
    return std::max(1, static_cast<int>(left));
}

void NoteMonstersLeft(LabyrinthRun& run, const EndGameHeroUnitDatas& units) {
    for (int slot = 0; auto& unit : units.aUnitDatas) {
        // Counted up before the skip, so that the slots, from 1, stay in step with the reported
        // list.
        auto earlier = run.monsters->GetData(++slot);
        if (unit->nUnitIndex < 1) continue;  // none, or beaten before
        NoteHealth(*run.monsters, slot, 0,
                   HealthAfter(*unit, earlier ? earlier->nRemainHP : LabyrinthRun::UNHURT));
    }
}

}  // namespace

ANSWER(CI_Labylinth_StartStage, RESULT) {
    int stage = request.Decode4();
    Ptr<DeckData> deck = ReadOwnDeck(player, request);
    LabyrinthRun& run = OpenRun(player);
    StageOfArea place(stage);
    Need(stage == run.Tile().nStageIndex && deck->nKey == place.area.excelData.area_index);
    Need(!run.place->nCurrentlocationTileIngameComplete, Refusal::ALREADY_DONE);

    std::vector<int> kinds;
    for (int slot = 0; auto& entry : deck->aSlotHero) {
        bool isOpen = slot++ < place.stage.excelData.deck_slotcount;
        if (entry.nSlotHSN == 0) continue;
        Need(isOpen && entry.nFriendCSN == 0);
        int kind = OwnHero(player, entry.nSlotHSN).HeroID;
        // Health is kept by kind, so a run knows one hero of each kind. While he is still owned,
        // he alone may stand for it, and only with health left.
        auto known = run.heroes->GetData(kind);
        if (known && !Heroes(player).Find(known->nHSN)) known = {};  // given away: another may take his place
        Need(!std::ranges::count(kinds, kind));
        Need(!known || (known->nHSN == entry.nSlotHSN && known->nRemainHP > 0));
        kinds.push_back(kind);
    }
    Need(!kinds.empty());
    // A copy, so that later changes to the player's deck leave the fighting one alone.
    run.fighting = CopyDeep(deck);
    SetDeck(player, deck);
    constexpr int NO_CRYSTALS = 0, NO_ENERGY = 0;
    reply << stage << deck << NO_CRYSTALS << NO_ENERGY << HeroUnitDatas();
}

ANSWER(CI_Labylinth_ResultStage, RESULT) {
    auto result = Read<BattleResultData>(request);
    [[maybe_unused]] int isEscape = request.Decode4(), isContinued = request.Decode4(),
                         isAuto = request.Decode4();
    LabyrinthRun& run = RunOfThisSeason(player);
    // Leaves an empty deck behind, so the same battle cannot be reported twice.
    Ptr<DeckData> deck = std::exchange(run.fighting, New<DeckData>());
    Need(deck->nKey != 0 && result->nStageIndex == run.Tile().nStageIndex, Refusal::NOT_NOW);

    LabyrinthUseHeroDatas fought;
    for (size_t slot = 0; slot < deck->aSlotHero.size(); ++slot) {
        int hsn = deck->aSlotHero[slot].nSlotHSN;
        if (hsn == 0) continue;
        int kind = OwnHero(player, hsn).HeroID;
        int health = HealthAfter(*result->aMyHeroData->aUnitDatas[slot], run.heroes->GetRemainHP(kind, hsn));
        // The run keeps the heroes of earlier battles too; `fought` has only those of this one,
        // for the reply.
        fought.SetData(NoteHealth(*run.heroes, kind, hsn, health));
    }

    Gains gains;
    if (result->eResult == _tagGAME_RESULT_TYPE::WIN) {
        run.monsters->Datas.Clear();
        run.place->nCurrentlocationTileIngameComplete = 1;
        // With offers on the tile only the battle is done, not the tile.
        run.place->nCurrentlocationTileComplete =
            run.Tile().dLabyrinthTileSelectRewardDatas->Datas.Count() == 0;
        gains = GrantTileReward(player);
    } else {
        NoteMonstersLeft(run, *result->aMonsterHeroData);
    }
    reply << result << run.place << fought << run.monsters << gains.list;
}
