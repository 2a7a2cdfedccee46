/*
 * Lets the player compare the current hero's numbers under another hero's runes, and opens the
 * popups that swap runes or name a set. A tap goes through ChangeTargetHeroRune, which records the
 * pick, has the owning popup preview it and refreshes the marks. The events of the cards go to
 * CallbackSlotHeroEventHandler instead, which leaves the work and the request to a popup. The
 * current hero is read from the owner, so both paths follow a change of hero there.
 */
#include "engine/objects/ComponentClass.h"
#include "framework/AudioController.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/runes/equip/ZiVuriPopup_HeroRune.h"
#include "menus/shared/heroes/HeroFilter.h"
#include "menus/shared/heroes/HeroItemList.h"
#include "menus/shared/runes/SlotHeroRuneItem.h"
#include "net/wire/PacketProtocol.h"
#include "ui/choices/TabPageBase.h"

using enum PacketProtocol::EINTERCLIENT;

/// The page on which the hero swaps all its runes with another one, and sets get their titles. A tap on a
/// hero shows what its runes would do.
class ZiVuriPopup_HeroRune_TabPage1 : public TabPageBase {
public:
    void OnCreate() override;
    void OnStart() override { heroFilter->Init({heroItemList}); }
    void OnDisable() override { heroFilter->CloseFilter(); }
    void OnLateUpdate() override;

protected:
    Ref<ZiVuriPopup_HeroRune> scriptPopup_HeroRune;
    Ref<HeroItemList> heroItemList;
    Ref<HeroFilter> heroFilter;
    Ref<SlotHeroRuneItem> heroRuneItem;

private:
    const Ptr<HeroShowData>& Current() const { return scriptPopup_HeroRune->before_HeroData; }
    void ChangeTargetHeroRune(const Ptr<HeroShowData>& hero);
    bool CallbackSlotHeroEventHandler(const std::string& eventName, SlotHeroCard& card);
    void OnSwapped() { AudioController::PlayEffect("RUNE_set"); }

    // Serial of the hero whose runes are being previewed, 0 for none.
    int m_pickedHSN = 0;
};

COMPONENT(ZiVuriPopup_HeroRune_TabPage1, TabPageBase)
FIELDS(heroItemList, heroFilter, heroRuneItem)
NEEDS(heroItemList, heroFilter, heroRuneItem);

void ZiVuriPopup_HeroRune_TabPage1::OnCreate() {
    scriptPopup_HeroRune = GetObject().FindAbove<ZiVuriPopup_HeroRune>();
    // The hero cannot swap with itself, so it is left out of the list and stands in its own card.
    heroItemList->checkIsSkipFilterData = [this](auto& hero) { return hero->HSN == Current()->HSN; };
    heroItemList->slotChoiceHandler = [this](auto& hero) { return hero->HSN == m_pickedHSN; };
    // One side with runes is enough: 0 and 3 raise the alarm, 0 and 0 do not.
    heroItemList->slotAlarmHandler = [this](auto& hero) {  // there is something to swap
        return Current()->dRuneDatas->Datas.Count() + hero->dRuneDatas->Datas.Count() > 0;
    };
    // A rebuilt list may lack the picked hero, so the pick is dropped and the numbers go back.
    heroItemList->callbackReload = [this] { ChangeTargetHeroRune({}); };
    heroItemList->callbackClickHandler = [this](auto& hero) { ChangeTargetHeroRune(hero); };
    heroRuneItem->slotClickHandler = [this](auto&) { ChangeTargetHeroRune({}); };
    // The hero's own card and those in the list share one handler, which tells the heroes apart by
    // the card.
    heroRuneItem->slotHeroEventHandler = heroItemList->slotHeroEventHandler = [this](auto& name, auto& card) {
        return CallbackSlotHeroEventHandler(name, card);
    };
    OnReply(this, IC_HeroRuneSwap, &ZiVuriPopup_HeroRune_TabPage1::OnSwapped);
}

void ZiVuriPopup_HeroRune_TabPage1::OnLateUpdate() {
    // Several changes within a frame lead to one rebuild. The flag is down before the work starts,
    // so a request raised during it is kept for the next frame.
    if (!std::exchange(isItemUpdate, false)) return;
    heroRuneItem->SetCardData(Current());
    heroItemList->MakeHeroList();
}

/// The same one again, or none, goes back to the hero's own runes.
void ZiVuriPopup_HeroRune_TabPage1::ChangeTargetHeroRune(const Ptr<HeroShowData>& hero) {
    // With 7 picked, a tap on 7 gives 0 and a tap on 9 gives 9; a null hero gives 0 too.
    m_pickedHSN = hero && hero->HSN != m_pickedHSN ? hero->HSN : 0;
    // Borrowed for display: the hero gets the other's runes in the preview, and no request is
    // sent.
    scriptPopup_HeroRune->Preview((m_pickedHSN ? hero : Current())->dRuneDatas);
    // After the assignment, since the choice handler reads m_pickedHSN.
    heroItemList->updateHeroList();
}

bool ZiVuriPopup_HeroRune_TabPage1::CallbackSlotHeroEventHandler(const std::string& eventName,
                                                                 SlotHeroCard& card) {
    const Ptr<HeroShowData>& hero = card.heroShowData;
    // A card without a hero, or with one that lacks base data, has nothing to name or swap, so the
    // event is reported as not handled.
    if (!hero || !hero->heroBaseData) return false;
    // Names other than this one lead to the swap, whose list puts the current hero first.
    if (eventName == "RuneSetName")
        SSSceneManager::CheckPopUp("ZiVuriPopup_HeroRuneSetName",
                                   List{hero->HSN, hero->sRuneSetTitle, SlotHeroRuneItem::UsualTitle(*hero)});
    else
        SSSceneManager::CheckPopUp("ZiVuriPopup_HeroRuneSetChange", List{Current(), hero});
    return true;
}
