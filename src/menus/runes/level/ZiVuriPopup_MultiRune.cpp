/*
 * Lets the player pick a target level for a set of runes, and shows what the first round of tries
 * would cost. `OnSet` builds the popup's own entries from the given runes and derives the lowest
 * and the first proposed target from their levels. Changes of target go through `SetTarget`, which
 * keeps them in range and redraws. Starting swaps the choice page for the run page, which reads
 * the entries and the target from here and hands raised runes back through `ShowRisen`.
 */
#include "menus/runes/level/ZiVuriPopup_MultiRune.h"

#include "data/item/ItemID.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Toggle.h"
#include "framework/elements/UiElements.h"
#include "menus/runes/level/ZiVuriPopup_MultiRune_TabPage1.h"
#include "menus/shared/Prices.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "menus/shared/runes/RuneWearer.h"
#include "net/wire/PacketProtocol.h"
#include "state/hero/HeroShowData.h"
#include "util/item/RunePrices.h"

using namespace UtilFunction;

COMPONENT(ZiVuriPopup_MultiRune, MenuScene)
FIELDS(uiSilverAmount, m_AutoCountText, m_firstPrice, m_AlarmEndToggle, listChoiceCard, slotItemCard,
       tabPage0, tabPage1, closeButton)
HANDLERS(OnButton_AutoPrev, OnButton_AutoNext, OnButton_AutoMinPrev, OnButton_AutoMaxNext,
         OnButton_AutoMaxLevel, OnButton_Start)
NEEDS(m_firstPrice, m_AlarmEndToggle, slotItemCard, tabPage0, tabPage1);

void ZiVuriPopup_MultiRune::OnEnable() {
    MenuScene::OnEnable();
    OnReply(this, PacketProtocol::EINTERCLIENT::IC_MultiRuneUpgrade, &MenuScene::Redraw);
}

void ZiVuriPopup_MultiRune::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    listChoiceRuneData.clear();
    int lowest = RuneData::MAX_LEVEL, highest = 0;
    List runes = Param<List>(data, 0);
    for (size_t i = 0; i < runes.size(); ++i) {
        auto rune = Param<Ptr<ItemShowData>>(runes, i);
        // Empty places and runes without a positive `ISN` are left out, so positions in
        // `listChoiceRuneData` can differ from those in the given list.
        if (!rune || rune->sRuneData->ISN < 1) continue;
        // Each rune gets a new entry, so that `ShowRisen` replaces the rune here and not in the
        // caller's entry.
        listChoiceRuneData.push_back(New<ItemShowData>(rune));
        listChoiceRuneData.back()->itemCardCustomParms = rune->itemCardCustomParms;
        lowest = std::min(lowest, rune->sRuneData->RuneLevel);
        highest = std::max(highest, rune->sRuneData->RuneLevel);
    }
    // Runes at 2, 4 and 7 give a minimum of 3, and (7 + 3) / 3 * 3 = 9 as the first target, capped
    // at `MAX_LEVEL`. With no runes, `highest` stays 0 and the minimum becomes 1.
    nChoiceLevelMin = std::min(lowest, highest) + 1;
    SetTarget(StepAbove(highest));
    ShowRunPage(false);
    auto first = listChoiceRuneData.empty() ? nullptr : listChoiceRuneData.front();
    slotItemCard->SetCardData(first);
    ShowRuneWearer(*slotItemCard, first ? first->GetCustomHeroData() : nullptr);
}

void ZiVuriPopup_MultiRune::OnKeyBack() {
    // While the run page is up the back key does nothing; that page closes the popup itself when
    // its run ends.
    if (!tabPage1->IsActive()) MenuScene::OnKeyBack();
}

void ZiVuriPopup_MultiRune::Draw() {
    SetUI_TextNumber(uiSilverAmount, AmountOwned(_tagITEMID::SILVER));
    SetUI_Text(m_AutoCountText, Format("+{0}", nAutoRuneLevel));
    m_firstPrice->Show(PriceOfFirstRound());
    for (size_t i = 0; i < listChoiceCard.size(); ++i) {
        SlotItemCard& card = *listChoiceCard[i];
        card.GetObject().SetActive(i < listChoiceRuneData.size());
        if (i >= listChoiceRuneData.size()) continue;
        // The handler reads the target when it is called, so cards whose rune has reached it
        // follow each change. It is set before the card gets its data.
        card.checkDisableHandler = [this](auto& rune) {
            return rune->sRuneData->RuneLevel >= nAutoRuneLevel;
        };
        card.SetCardData(listChoiceRuneData[i], true);
        ShowRuneWearer(card, listChoiceRuneData[i]->GetCustomHeroData());
    }
}

Price ZiVuriPopup_MultiRune::PriceOfFirstRound() const {
    int silver = 0;
    // One try for each rune below the target; later rounds are priced by the run page.
    for (auto& rune : listChoiceRuneData)
        if (rune->sRuneData->RuneLevel < nAutoRuneLevel) silver += RuneUpgradePrice(*rune->sRuneData);
    return {_tagITEMID::SILVER, silver};
}

void ZiVuriPopup_MultiRune::SelectChoiceCard(int index) {
    for (int i = 0; auto& rune : listChoiceRuneData) rune->SetSelect(i++ == index);
}

void ZiVuriPopup_MultiRune::ShowRisen(int index, const Ptr<RuneData>& rune) {
    listChoiceRuneData.at(static_cast<size_t>(index))->sRuneData = rune;
    Redraw();
}

bool ZiVuriPopup_MultiRune::isAutoAlarmEnd() const {
    return m_AlarmEndToggle->IsOn();
}

void ZiVuriPopup_MultiRune::SetTarget(int level) {
    // The upper bound is applied last: when the lowest rune is already at `MAX_LEVEL` the minimum
    // is one above it, and the target must still end at `MAX_LEVEL`.
    nAutoRuneLevel = std::min(std::max(level, nChoiceLevelMin), RuneData::MAX_LEVEL);
    Redraw();
}

void ZiVuriPopup_MultiRune::ShowRunPage(bool isShown) {
    for (auto& part : {tabPage0, closeButton}) SetUI_ActiveSelf(part, !isShown);
    SetUI_ActiveSelf(tabPage1, isShown);
}

void ZiVuriPopup_MultiRune::OnButton_Start() {
    ShowRunPage(true);
    // No rune was below the target, so no run has begun and the choice page comes back.
    if (!tabPage1->Start_MultiRuneUpgrade()) ShowRunPage(false);
}
