/*
 * Fills a row with a hero's rune sets, title and rune cards, and passes the names of its buttons
 * on to the row's handler. UpdateHeroData reads the rune callbacks while it fills the cards, so
 * they must be set before it runs. Without a hero it works on a blank HeroShowData.
 */
#include "menus/shared/runes/SlotHeroRuneItem.h"

#include "data/ResManagerMessage.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/runes/RuneSetMark.h"

COMPONENT(SlotHeroRuneItem, SlotHeroCard)
FIELDS(listHeroRuneItem, listSetOptions, runeSetNameText) HANDLERS(OnButton_EventHandler);

std::string SlotHeroRuneItem::UsualTitle(const HeroData& hero) {
    constexpr int RUNES_OF_HERO = 21836;
    return hero.heroBaseData ? ResManagerMessage::GetMsg(RUNES_OF_HERO, {hero.heroBaseData->excelData.name})
                             : "";
}

void SlotHeroRuneItem::UpdateHeroData() {
    SlotHeroCard::UpdateHeroData();
    Ptr<HeroShowData> hero = heroShowData ? heroShowData : New<HeroShowData>();
    RuneSetMark::ShowAll(listSetOptions, hero->listRuneSet);
    // A title of the hero's own is escaped, so that marks typed into it show as plain text.
    UtilFunction::SetUI_Text(
        runeSetNameText, hero->sRuneSetTitle.empty() ? UsualTitle(*hero) : EscapeMarks(hero->sRuneSetTitle));
    for (int slot = 1; auto& card : listHeroRuneItem) {
        auto rune = New<ItemShowData>(hero->dRuneDatas->GetData(slot++));
        rune->itemCardCustomParms = hero;
        rune->slotClickHandler = callbackClickRuneHandler;
        // Without a callback, or for an ISN of 0 or less, nothing is chosen.
        bool isChosen = rune->ISN > 0 && checkItemRuneHandler && checkItemRuneHandler(rune);
        rune->SetSelect(isChosen);
        rune->SetCheck(isChosen);
        card->checkDisableHandler = checkDisableRuneHandler;
        // An ISN of 0 or less means an empty slot, for which the card gets null.
        card->SetCardData(rune->ISN > 0 ? rune : nullptr);
        card->DrawIfDue();
    }
}

void SlotHeroRuneItem::OnButton_EventHandler(std::string strEventName) {
    if (auto handler = slotHeroEventHandler) handler(strEventName, *this);
}
