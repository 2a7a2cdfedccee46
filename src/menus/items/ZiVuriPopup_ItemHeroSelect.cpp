/*
 * Lets the player choose a hero from a list, for a box, the monthly summon or the spirit summon.
 * `OnSet` settles which of these it is: `m_sInventoryData` is set for a box, `m_spirits` for the
 * spirit summon, and neither for the monthly one. Taps and the toggle change the state and ask for
 * a redraw; `Draw` then filters the candidates, mends the choice and fills the cards from it. A
 * box is opened by a request after a question, while the monthly choice goes to the preferences
 * and the spirit choice saves itself.
 */
#include "menus/items/ZiVuriPopup_ItemHeroSelect.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/controls/Toggle.h"
#include "framework/elements/UiElements.h"
#include "framework/settings/UserPrefs.h"
#include "menus/shared/CardList.h"
#include "menus/shared/HeroDetail.h"
#include "menus/shared/heroes/SlotSelectHeroCard.h"
#include "menus/shared/items/NewHeroCard.h"
#include "menus/summon/SlotSpiritChoiceCard.h"
#include "net/requests/hero/HeroRequests.h"
#include "net/requests/item/ItemUse.h"
#include "net/requests/shop/Summons.h"
#include "net/wire/PacketProtocol.h"
#include "state/hero/HeroShowData.h"
#include "state/hero/HeroStatsData.h"
#include "state/hero/HeroStore.h"
#include "ui/popups/Ask.h"
#include "util/item/Boxes.h"
#include "util/item/StorageLimits.h"
#include "util/item/UseItem.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

COMPONENT(ZiVuriPopup_ItemHeroSelect, MenuScene)
FIELDS(m_Title, m_Desc, m_List, m_HideOwned, m_Hero, m_Stranger, m_OwnedMark, m_RateText, m_SlotPanel,
       m_OkButton, m_ChoiceButton, m_lSpiritChoiceSlot)
HANDLERS(OnToggle, OnButtonOK, OnButtonChoice, OnButtonInfo) NEEDS(m_List, m_HideOwned, m_Hero);

// Has to be set before the popup opens, as `OnSet` reads it to hide the OK button of a box.
// `OnDestroy` sets it back to false, so it doesn't carry over to the next box.
StoredValue<bool> ZiVuriPopup_ItemHeroSelect::IsInfoPopup;

// Looks among the heroes at hand and in the storage. The storage may not have been loaded yet, so
// the answer can change when its reply arrives.
static bool OwnsHeroOfKind(int heroID) {
    return UserData::dHeroDatas->GetDataByHeroID(heroID) ||
           UserData::dHeroStorageDatas->GetDataByHeroID(heroID);
}

void ZiVuriPopup_ItemHeroSelect::OnCreate() {
    MenuScene::OnCreate();
    // The owned mark and the filter both depend on the storage, so its arrival needs a redraw.
    OnReply(this, PacketProtocol::EINTERCLIENT::IC_GetHeroStorage, &MenuScene::Redraw);
}

void ZiVuriPopup_ItemHeroSelect::OnSet(const Value& opened) {
    constexpr int RECEIVE = 20122, CONFIRM = 20000, MONTHLY_TITLE = 21189, MONTHLY_TEXT = 25034;
    MenuScene::OnSet(opened);
    // A value that is no list is taken as the box itself and wrapped behind the type, so that the
    // places read below are the same for both ways of opening.
    Value data = opened.Is<List>() ? opened : Value(List{int{ItemHeroSelect}, opened});
    // Stays 0 for a box, and every later test of `summon` relies on that.
    int summon = Param(data, 0, 0) == GachaHeroSelect ? Param(data, 3, 0) : 0;
    m_sInventoryData = summon ? nullptr : Param(data, 1, New<InventoryData>());
    // The last opening may have left a spirit choice or a hero here, and `Draw` would go on with
    // them.
    m_spirits.reset();
    m_chosen = {};
    bool canHideOwned = summon != SPIRIT_CHOICE_DRAW_ID;
    if (summon == SPIRIT_CHOICE_DRAW_ID) {
        m_spirits.emplace(Param(data, 4, 5), Param(data, 5, 0));
        m_candidates = CandidatesOfSpiritChoice(m_spirits->Stars());
    } else if (summon) {
        m_candidates = CandidatesOfMonthlyChoice();
        SetUI_Text(m_Title, GetMsg(MONTHLY_TITLE));
        SetUI_Text(m_Desc, GetMsg(MONTHLY_TEXT));
    } else if (m_sInventoryData->FindBaseData(); auto box = m_sInventoryData->itemBaseData) {
        m_candidates = CandidatesOfBox(*m_sInventoryData, *Param(data, 2, New<HeroSelectScoreDatas>()));
        canHideOwned = !GivesOnlyKnownHeroes(box->excelData);
        SetUI_Text(m_Title, box->excelData.name);
        SetUI_Text(m_Desc, box->excelData.desc);
    }
    SetUI_ButtonText(m_OkButton, GetMsg(summon ? CONFIRM : RECEIVE));
    // The spirit summon has its own button instead. `IsInfoPopup` hides this one for a box, but
    // not for a summon.
    SetUI_ActiveSelf(m_OkButton, !m_spirits && (summon || !IsInfoPopup));
    SetUI_ActiveSelf(m_ChoiceButton, m_spirits.has_value());
    SetUI_ActiveSelf(m_SlotPanel, m_spirits.has_value());
    SetUI_ActiveSelf(m_Desc, !m_spirits);
    SetUI_ActiveSelf(m_RateText, !summon);
    SetUI_ActiveSelf(m_HideOwned, canHideOwned);
    // Set even where the toggle is hidden, because `Listed` reads it for a box too: off shows all
    // the candidates, and the monthly summon starts with the owned ones left out.
    m_HideOwned->SetOn(summon == MONTHLY_CHOICE_DRAW_ID);
}

// Drawing

HeroCandidates ZiVuriPopup_ItemHeroSelect::Listed() const {
    // Works on a copy, so that `m_candidates` stays whole and the hidden heroes come back when the
    // toggle is turned off. In the spirit summon the toggle has no say; what fits the current
    // place decides.
    HeroCandidates listed = m_candidates;
    std::erase_if(listed, [this](auto& candidate) {
        return m_spirits ? !m_spirits->Fits(candidate.nHeroID)
                         : m_HideOwned->IsOn() && OwnsHeroOfKind(candidate.nHeroID);
    });
    return listed;
}

/// Without a choice the first that is free is chosen, and an empty place of the spirit summon takes it.
void ZiVuriPopup_ItemHeroSelect::KeepChoiceAmong(const HeroCandidates& listed) {
    // In the spirit summon the hero in the current place counts, not `m_chosen`, which follows it.
    // That is how moving to another place changes the choice. A hero that the filter has taken out
    // isn't found, and the first free one replaces it; with an empty list the choice becomes none.
    auto chosen = std::ranges::find(listed, m_spirits ? m_spirits->CurrentHero() : m_chosen.nHeroID,
                                    &ItemHeroSelectData::nHeroID);
    if (chosen == listed.end())
        chosen = std::ranges::find_if(
            listed, [this](auto& free) { return !m_spirits || !m_spirits->StandsElsewhere(free.nHeroID); });
    m_chosen = chosen == listed.end() ? ItemHeroSelectData{} : *chosen;
    if (m_spirits) m_spirits->Put(m_chosen.nHeroID);
}

void ZiVuriPopup_ItemHeroSelect::Draw() {
    constexpr int HAS_THEM_ALL = 25094;
    HeroCandidates listed = Listed();
    // Must come before the cards and the hero are drawn, since both compare with `m_chosen`.
    KeepChoiceAmong(listed);
    // The grade comes from the unfiltered candidates, because this text is needed just when
    // `listed` is empty.
    if (auto first = m_candidates.empty() ? nullptr : RowOf<DataHero_HeroBase>(m_candidates.front().nHeroID))
        m_List->SetEmptyText(GetMsg(HAS_THEM_ALL, {first->excelData.stargrade}));
    m_List->Show<SlotSelectHeroCard>(listed, [this](auto& card, auto& candidate) { Fill(card, candidate); });
    SetUI_ButtonInteractable(m_OkButton, !listed.empty());
    DrawHero();
    if (m_spirits) DrawSpirits();
}

void ZiVuriPopup_ItemHeroSelect::Fill(SlotSelectHeroCard& card, const ItemHeroSelectData& candidate) {
    card.SetPercentColor(candidate.isFavourite ? "6ee14a" : "b0d2ff");
    card.SetCardData(candidate.nItemID, candidate.percent, candidate.nSelectID,
                     static_cast<bool>(m_sInventoryData));
    card.SetSelect(candidate.nHeroID == m_chosen.nHeroID);
    card.SetSDisable(m_spirits && m_spirits->StandsElsewhere(candidate.nHeroID));
    // The handler keeps its own copy of the candidate, as the list made in `Draw` is gone by the
    // time of a tap.
    card.m_ClickHandler = Safe([this, candidate](int) {
        m_chosen = candidate;
        if (m_spirits) m_spirits->Put(candidate.nHeroID);
        Redraw();
    });
}

void ZiVuriPopup_ItemHeroSelect::DrawHero() {
    SetUI_ActiveSelf(m_Hero, m_chosen.nHeroID != 0);
    SetUI_ActiveSelf(m_Stranger, m_chosen.nHeroID == 0);
    SetUI_ActiveSelf(m_OwnedMark, OwnsHeroOfKind(m_chosen.nHeroID));
    // The hero is shown anew only if it differs from the one drawn last, so a redraw for another
    // reason leaves it alone. With no choice `m_drawnHero` keeps its value, and the hidden hero
    // can return as it was.
    if (m_chosen.nHeroID && std::exchange(m_drawnHero, m_chosen.nHeroID) != m_chosen.nHeroID)
        m_Hero->Show(HeroShowData::OfKind(m_chosen.nHeroID));
}

void ZiVuriPopup_ItemHeroSelect::DrawSpirits() {
    constexpr int FIVE_STAR_TITLES = 25070, FOUR_STAR_TITLES = 25072;  // light or dark, then the others
    constexpr int NEXT_PLACE = 25074, SAVE = 25075;
    // The comparison adds 0 or 1 to the first title: with five stars, place 0 gives 25070 and
    // place 2 gives 25071.
    SetUI_Text(m_Title, GetMsg((m_spirits->Stars() == 5 ? FIVE_STAR_TITLES : FOUR_STAR_TITLES) +
                               (m_spirits->Current() > 0)));
    SetUI_ButtonText(m_ChoiceButton, GetMsg(m_spirits->IsComplete() ? SAVE : NEXT_PLACE));
    auto& heroes = m_spirits->Heroes();
    // The layout may have more slots than this summon has places; those left over are hidden.
    for (size_t i = 0; i < m_lSpiritChoiceSlot.size(); ++i) {
        SlotSpiritChoiceCard& slot = *m_lSpiritChoiceSlot[i];
        slot.GetObject().SetActive(i < heroes.size());
        if (i >= heroes.size()) continue;
        slot.SetSlotUI(i == 0, m_spirits->Stars());
        slot.SetCardDataNull(static_cast<int>(i));
        slot.SetSlotEffect(!slot.SetCardData(heroes[i]));
        slot.SetSelectImage(m_spirits->Current());
        // Only the place changes here. The redraw then takes up the hero who stands in it, or puts
        // the first free one there.
        slot.slotClickHandler = Safe([this](const Ptr<HeroShowData>&, int slotNo) {
            m_spirits->MoveTo(slotNo);
            Redraw();
        });
    }
}

// Buttons

void ZiVuriPopup_ItemHeroSelect::OnToggle() {
    // Dropped so that `KeepChoiceAmong` takes the first hero of the new list.
    m_chosen = {};
    m_List->ScrollToTop();
    Redraw();
    // An empty storage may be one not yet loaded or one with nothing in it. The flag keeps the
    // second case from sending the request at each tap of the toggle.
    if (UserData::dHeroStorageDatas->Datas.Count() == 0 && !std::exchange(m_bGetHeroStorageData, true))
        NetworkManager::SendPacket_GetHeroStorage();
}

void ZiVuriPopup_ItemHeroSelect::OnButtonOK() {
    if (CheckSceneWaitKey() || !m_chosen.nHeroID) return;
    if (m_sInventoryData) return OpenBox();
    UserPrefs::PreSetInt(CHOSEN_HERO_KEY, m_chosen.nHeroID);
    Close();
}

void ZiVuriPopup_ItemHeroSelect::OpenBox() {
    constexpr int REALLY_THIS_ONE = 22415;
    // Comes before the question, so the player isn't asked about a hero for whom the check already
    // says no.
    if (CheckMaxHeroInventory(m_sInventoryData->ItemID, 1, 1)) return;
    Ask(this, GetMsg(REALLY_THIS_ONE, {RowOf<DataHero_HeroBase>(m_chosen.nHeroID)->excelData.name}), [this] {
        NetworkManager::SendPacket_ItemSelect(SomeOf(*m_sInventoryData, 1), m_chosen.nSelectID);
        Close();
    });
}

void ZiVuriPopup_ItemHeroSelect::OnButtonChoice() {
    if (CheckSceneWaitKey()) return;
    // While a place is empty the button leads to it, and the redraw fills it with the first free
    // hero who fits. Once none is empty, the same button saves and closes.
    if (m_spirits->IsComplete()) {
        m_spirits->Save();
        return Close();
    }
    m_spirits->MoveToEmpty();
    Redraw();
}

void ZiVuriPopup_ItemHeroSelect::OnButtonInfo() {
    ShowHeroDetail(HeroShowData::OfKind(m_chosen.nHeroID), UnownedHero::BOOK);
}
