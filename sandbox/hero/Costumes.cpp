/*
 * Changes the look that a hero wears and grants two items to the sample account.
 */
#include "sandbox/hero/Heroes.h"
#include "sandbox/item/Grant.h"
#include "sandbox/player/Moments.h"
#include "sandbox/server/Answer.h"

ANSWER(CI_CostumeHero, RESULT) {
    HeroData& hero = OwnHero(player, request.Decode4());
    int look = request.Decode4();
    [[maybe_unused]] int isDefender = request.Decode4();  // the defender is looked up by its serial
    // The awakened look depends on the awakening, 0 passes unchecked, and another look must be
    // found among the player's costumes for this `HeroID`.
    if (look == HeroData::AWAKENED_LOOK)
        Need(hero.Awaken > 0, Refusal::NOT_NOW);
    else if (look != 0)
        Need(Costumes(player).GetDatabyCostumeID(hero.HeroID, look), Refusal::NOT_NOW);
    hero.HeroCostume = look;
    reply << hero.HSN << look;
}

ON(ADVANCED_SAMPLE, Costumes) {
    constexpr int TOURNEY_PLATE = 722001, FIRST_OF_MAY = 722003;
    Grant(player, {{TOURNEY_PLATE, 1}, {FIRST_OF_MAY, 1}});
}
