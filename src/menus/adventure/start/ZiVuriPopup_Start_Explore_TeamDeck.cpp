#include "menus/adventure/start/ZiVuriPopup_Start_Explore_TeamDeck.h"

#include "engine/objects/ComponentClass.h"
#include "menus/adventure/start/TeamSlots.h"
#include "menus/shared/CardList.h"
#include "menus/shared/HeroDetail.h"
#include "menus/shared/heroes/SlotTeamDeckCard.h"
#include "state/Defaults.h"
#include "state/UserData.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/hero/DeckData.h"
#include "state/hero/HeroStore.h"
#include "state/hero/SaveDeckData.h"

COMPONENT(ZiVuriPopup_Start_Explore_TeamDeck, Component) FIELDS(m_ListContent) NEEDS(m_ListContent);

/// The first one, until it is saved, is the team that defends the player in the arena.
static Ptr<SaveDeckData> PresetOrBlank(int key) {
    if (auto saved = UserData::dSaveDeckDatas->GetData(key)) return saved;
    auto preset = New<SaveDeckData>();
    preset->nKey = key;
    auto defense =
        DataAt(UserData::sCharacterData->mStageDeckData->Datas, _tagDEFAULT::ARENA_DEFENSE_DECK_INDEX);
    if (key == 1 && defense)
        std::ranges::transform(defense->aSlotHero, preset->aSaveSlotHSN.begin(),
                               &SelectDeckHeroData::nSlotHSN);
    return preset;
}

void ZiVuriPopup_Start_Explore_TeamDeck::MakeTeamDeckUI() {
    std::vector<Ptr<SaveDeckData>> presets;
    for (int key = 1; key <= UserData::sCharacterData->SaveDeckDataSlotLimitCount; key++)
        presets.push_back(PresetOrBlank(key));
    m_ListContent->Show<SlotTeamDeckCard>(presets, [this](SlotTeamDeckCard& cell,
                                                          const Ptr<SaveDeckData>& preset) {
        cell.slotTeamDeckHandler = [this](SlotTeamDeckCard& taken) { OnClickTeamDeckClickHandler(taken); };
        cell.slotClickHandler = [](auto& hero) { ShowHeroDetail(hero); };
        cell.slotIncludeDeckHandler = [this](auto& hero) { return !team->CanJoinFromPreset(hero); };
        cell.SetCardData(preset);
    });
}

void ZiVuriPopup_Start_Explore_TeamDeck::OnClickTeamDeckClickHandler(SlotTeamDeckCard& cell) {
    std::vector<int> serials;
    for (auto& card : cell.listSlotHeroCard)
        if (card->heroShowData && team->CanJoinFromPreset(card->heroShowData))
            serials.push_back(card->heroShowData->HSN);
    if (!serials.empty()) team->OnChange_TeamDeck(serials);
}
