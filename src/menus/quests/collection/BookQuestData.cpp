/*
 * Works out how far the player is with one collection by handing its row and the player's stored
 * data to `Collections`, and fills hero cards from the same hero book. No result is kept, so each
 * call reflects the data of that moment.
 */
#include "menus/quests/collection/BookQuestData.h"

#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "state/hero/HeroBookData.h"
#include "state/hero/HeroStore.h"
#include "state/quest/HeroCollectionQuestData.h"
#include "state/quest/QuestStore.h"

int stBookQuestData::Progress(int quest) const {
    return Collections::Progress(*dataBookQuest, quest, *UserData::dHeroBookDatas);
}

bool stBookQuestData::IsClaimed(int quest) const {
    return Collections::IsClaimed(*dataBookQuest, quest, *UserData::dHeroCollectionQuestDatas);
}

bool stBookQuestData::CanClaim(int quest) const {
    return !IsClaimed(quest) && Collections::IsReached(*dataBookQuest, quest, *UserData::dHeroBookDatas);
}

int stBookQuestData::CompleteCount() const {
    int count = 0;
    // Counts rewards taken, not goals reached; a `bool` adds 1 or 0.
    for (int quest = 0; quest < Collections::QUESTS; ++quest) count += IsClaimed(quest);
    return count;
}

bool stBookQuestData::HasClaims() const {
    return Collections::HasClaims(*dataBookQuest, *UserData::dHeroBookDatas,
                                  *UserData::dHeroCollectionQuestDatas);
}

void ShowCollectedHero(SlotHeroCard& card, int heroID) {
    constexpr int WITHOUT_A_PAGE = 2;
    Ptr<HeroShowData> hero = HeroShowData::OfKind(heroID);
    hero->isPassDisable = true;
    auto best = UserData::dHeroBookDatas->GetData(heroID);
    if (best) {
        hero->Awaken = best->Awaken;
        hero->Level = best->HighLevel;
        // The kind's own stars are the floor: with 3, a recorded 5 shows 5 and a recorded 2 still
        // shows 3.
        hero->StarGrade = std::max(hero->StarGrade, best->HighGrade);
    }
    card.ItemListType = eHeroList::HeroBook;
    // Only the flag is captured, so a hero that enters the book later stays dimmed until this
    // function is called again.
    card.checkDisableHandler = [isKnown = best != nullptr](auto&) { return !isKnown; };
    card.slotClickHandler = [](const Ptr<HeroShowData>& tapped) {
        if (tapped->heroBaseData && tapped->heroBaseData->excelData.book != WITHOUT_A_PAGE)
            SSSceneManager::PopUp("ZiVuriPopup_HeroBook_Detail", List{tapped, true});
    };
    card.SetCardData(hero);
}
