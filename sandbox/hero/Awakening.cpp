/*
 * Writes an awakening or a new star grade into a hero's data and reports it to the quest counters;
 * it takes no payment itself.
 */
#include "sandbox/hero/Awakening.h"

#include "sandbox/event/LoginGifts.h"
#include "sandbox/hero/Growth.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/quest/Quests.h"
#include "sandbox/server/Refuse.h"

void Awaken(Account& player, HeroData& hero) {
    using enum _tagQUESTCATEGORY;
    Need(hero.Awaken < 1, Refusal::ALREADY_DONE);
    hero.Awaken = 1;
    // A costume chosen earlier stays on; the awakened look replaces just the plain 0.
    if (hero.HeroCostume == 0) hero.HeroCostume = HeroData::AWAKENED_LOOK;
    Count(player, HERO_AWAKEN);
    CountByStars(
        player, NeedRow<DataHero_HeroBase>(hero.HeroID).stargrade, 2,
        {HERO_AWAKEN_STARGRADE2, HERO_AWAKEN_STARGRADE3, HERO_AWAKEN_STARGRADE4, HERO_AWAKEN_STARGRADE5});
}

void Promote(Account& player, HeroData& hero, int stars) {
    using enum _tagQUESTCATEGORY;
    Need(hero.StarGrade < stars && stars <= HeroData::MAX_STARS, Refusal::ALREADY_DONE);
    hero.StarGrade = stars;
    // Comes after the stars are set, because the level limit and the experience are looked up by
    // them.
    SetLevel(hero, 1);
    OpenPromotionMission(player, hero);
    Count(player, HERO_GRADEUP_TOTAL);
    Count(player, QuestDeed{HERO_GRADEUP_STARGRADE, stars});
    if (IsEventHero(player, hero.HSN)) CountAtLeast(player, QuestDeed{SELECTHERO_GRADEUP}, stars);
}

void CountByStars(Account& player, int stars, int firstStars,
                  std::initializer_list<_tagQUESTCATEGORY> categories, int count) {
    // With 3 stars and `firstStars` 2, the first two categories count, as 3 >= 2 and 3 >= 3, but
    // not the third.
    for (auto category : categories)
        if (stars >= firstStars++) Count(player, category, count);
}
