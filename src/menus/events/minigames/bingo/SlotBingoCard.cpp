/*
 * Stamps bingo cards, either at once or after a delay with clip and sound, and fills the hero and
 * item cards that carry the stamp. SetStamp settles what is seen now and leaves a delayed stamp to
 * the routine DrawComplete.
 */
#include "menus/events/minigames/bingo/SlotBingoCard.h"

#include "data/ResManager.h"
#include "data/RowOf.h"
#include "data/hero/DataHero_HeroBase.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "framework/AudioController.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/HeroDetail.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "state/hero/HeroShowData.h"

COMPONENT(SlotBingoCard, Component) FIELDS(m_CompletePanel, m_sound) NEEDS(m_CompletePanel);
COMPONENT(SlotBingoHeroCard, SlotBingoCard) FIELDS(m_HeroIcon) HANDLERS(OnButton);
COMPONENT(SlotBingoItemCard, SlotBingoCard) FIELDS(m_SlotItemCard) NEEDS(m_SlotItemCard);

void SlotBingoCard::SetStamp(bool isComplete, float nCompleteDelay) {
    // A card can be set again while an earlier stamp is still waiting; without this that stamp
    // would come down on the new state.
    StopAllRoutines();
    // A delayed stamp is hidden first, also when the card showed one before.
    m_CompletePanel->SetActive(isComplete && nCompleteDelay <= 0);
    if (isComplete && nCompleteDelay > 0) StartRoutine(DrawComplete(nCompleteDelay));
}

Routine SlotBingoCard::DrawComplete(float nCompleteDelay) {
    co_await Seconds(nCompleteDelay);
    m_CompletePanel->SetActive(true);
    m_CompletePanel->Get<ClipPlayer>()->Play();
    AudioController::PlayEffect(m_sound);
}

void SlotBingoHeroCard::SetCardData(int nHeroID) {
    auto hero = RowOf<DataHero_HeroBase>(nHeroID);
    // An id without a row is kept as 0, which makes OnButton do nothing.
    m_nHeroID = hero ? nHeroID : 0;
    UtilFunction::SetUI_ImageEnabled(m_HeroIcon,
                                     hero ? ResManager::GetResSprite(hero->excelData.heroIcon) : nullptr);
}

void SlotBingoHeroCard::OnButton() {
    if (m_nHeroID > 0) ShowHeroDetail(HeroShowData::OfKind(m_nHeroID), UnownedHero::BOOK);
}

void SlotBingoItemCard::SetCardData(int nItemID, int nAmount) {
    m_SlotItemCard->SetItem(nItemID, nAmount);
}
