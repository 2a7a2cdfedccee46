/*
 * Applies an awakening to the player's own data and then reports it. MarkAwakened has to run
 * first, because the bool it returns picks the chat notice that ReportAwakening sends.
 */
#include "net/requests/hero/Awakening.h"

#include "net/Tuning.h"
#include "net/requests/quest/QuestCounters.h"
#include "state/hero/HeroBookData.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"
#include "state/social/UserChatData.h"
#include "util/quest/StarQuests.h"
#include "util/social/ChatNotices.h"

namespace NetworkManager {

bool MarkAwakened(HeroData& hero) {
    hero.Awaken = 1;
    if (hero.HeroCostume == 0) hero.HeroCostume = HeroData::AWAKENED_LOOK;
    AnnounceLatentAbilities(hero);
    auto entry = UserData::dHeroBookDatas->GetData(hero.HeroID);
    // A missing book entry counts as not first, just as one already marked does.
    if (!entry || entry->Awaken != 0) return false;
    entry->Awaken = 1;
    return true;
}

void ReportAwakening(const HeroData& hero, bool isFirst) {
    using enum _tagQUESTCATEGORY;
    constexpr int STARS_WORTH_TELLING = 4;
    // A first awakening is told at any star grade, a later one from 4 stars up: with 3 stars it
    // only counts for quests.
    if ((isFirst || hero.StarGrade >= STARS_WORTH_TELLING) && Tuning("c_chat_char_awake") > 0)
        SendNoticeToAll(isFirst ? _tagChatType::HeroFirstAwake : _tagChatType::HeroAwake, hero.HeroID,
                        hero.Awaken, hero.HSN);
    AddQuestValueData(HERO_AWAKEN);
    if (hero.heroBaseData)
        AddStarQuests(
            hero.heroBaseData->excelData.stargrade, 2,
            {HERO_AWAKEN_STARGRADE2, HERO_AWAKEN_STARGRADE3, HERO_AWAKEN_STARGRADE4, HERO_AWAKEN_STARGRADE5});
}

}  // namespace NetworkManager
