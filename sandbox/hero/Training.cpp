/*
 * Moves heroes between the inventory and a separate training record, and sells training that pays
 * its experience at the start. HeroTrainnigCoolTime ties the answers together: starting sets it,
 * and until it has passed RestingTrainees refuses both moves and another start. The player's level
 * row gives the slots, the experience and the price.
 */
#include "data/main/DataMain_PlayerLv.h"
#include "engine/base/Describe.h"
#include "net/Tuning.h"
#include "net/requests/hero/HeroTraining.h"
#include "sandbox/account/Character.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/item/Pay.h"
#include "sandbox/server/Answer.h"
#include "sandbox/world/Now.h"
#include "state/hero/Fairy.h"

struct TrainingGround : Record {
    Ptr<HeroDatas> heroes = New<HeroDatas>();
};
DESCRIBE(TrainingGround, heroes)

/// Refuses while a training runs.
static HeroMap& RestingTrainees(Account& player) {
    Need(Now() >= Character(player).HeroTrainnigCoolTime, Refusal::NOT_NOW);
    return player.Part<TrainingGround>().heroes->Datas;
}

ANSWER(CI_GetHeroTrainning, RESULT) {
    reply << player.Part<TrainingGround>().heroes;
}

ANSWER(CI_UseHeroTrainning, RESULT) {
    int direction = request.Decode4();
    auto named = Read<HeroDatas>(request);  // whole records, of which only the serials are believed
    bool isIn = direction == static_cast<int>(NetworkManager::TrainingMove::IN);
    HeroMap& trainees = RestingTrainees(player);
    // Room in the inventory is checked before the heroes come back, whereas the trainer's slots
    // are checked after they went in, on the full count.
    if (!isIn) NeedRoom(player, named->Datas.Count(), 0);
    HeroDatas moved;
    for (auto& [serial, ignored] : named->Datas) {
        HeroMap& from = isIn ? Heroes(player) : trainees;
        Ptr<HeroData> hero = Need(DataAt(from, serial));
        if (isIn) NeedOffDuty(player, *hero);
        // Fairies are refused in both directions.
        Need(FairyOf(hero->HeroID) == Fairy::NONE);
        from.Remove(serial);
        (isIn ? trainees : Heroes(player)).Set(serial, hero);
        moved.Datas.Set(serial, hero);
    }
    Need(!isIn || trainees.Count() <= NeedRow<DataMain_PlayerLv>(LevelOf(player)).TrainerSlot,
         Refusal::NO_ROOM);
    reply << direction << moved;
}

/// The experience comes at once: the client asks nothing when the time is over.
ANSWER(CI_StartHeroTrainning, RESULT) {
    auto& trainer = NeedRow<DataMain_PlayerLv>(LevelOf(player));
    HeroMap& trainees = RestingTrainees(player);
    Need(trainees.Count() > 0);
    for (auto& [serial, hero] : trainees) AddExp(*hero, trainer.TrainerEXP);
    int end = Character(player).HeroTrainnigCoolTime = Now() + Tuning("c_training_time");
    // The price grows with the number of trainees: at 5 AP each, four heroes cost 20.
    reply << Pay(player, _tagITEMID::AP, trainer.TrainerAP * trainees.Count()) << end
          << player.Part<TrainingGround>().heroes;
}
