/*
 * Describes the fields of saved teams and supplies the line-up for a preset that has none yet.
 */
#include "state/hero/SaveDeckData.h"

#include "engine/base/Describe.h"
#include "state/Defaults.h"
#include "state/account/CharacterData.h"

DESCRIBE(SaveDeckData, nKey, sDeckTitle, aSaveSlotHSN)
DESCRIBE(SaveDeckDatas, Datas)

std::array<int, 6> FirstHeroesOfPreset(int number, const CharacterData& character) {
    std::array<int, 6> serials{};
    auto deck = DataAt(character.mStageDeckData->Datas, _tagDEFAULT::ARENA_DEFENSE_DECK_INDEX);
    // Other numbers, and a first preset without a defence deck, keep the six zeros, which mean
    // empty slots.
    if (number == 1 && deck)
        std::ranges::transform(deck->aSlotHero, serials.begin(), &SelectDeckHeroData::nSlotHSN);
    return serials;
}
