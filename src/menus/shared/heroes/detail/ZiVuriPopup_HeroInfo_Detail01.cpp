/*
 * Shows one hero with its runes, and lets the player lock it or make it the defender if it is the
 * player's own. OnSet copies the hero it was given; OwnRecord finds the matching record in the
 * player's store, and DrawHero offers the two buttons only when there is one. While the popup is
 * enabled it listens for checkHeroReached, which renews the copy from that record and redraws. The
 * rune detail opened from a slot is closed along with it.
 */
#include "data/ResManager.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/controls/Button.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "menus/shared/heroes/HeroActions.h"
#include "menus/shared/heroes/detail/HeroPopup.h"
#include "state/UserData.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/hero/HeroStore.h"

using namespace UtilFunction;

/// A hero that somebody owns, with its runes. A second value, true, offers to tell where it is found.
class ZiVuriPopup_HeroInfo_Detail01 : public HeroPopup {
public:
    void OnSet(const Value& data) override;
    void OnEnable() override;
    void OnDisable() override;

protected:
    void DrawHero() override;
    void OnButton_EquipSlot(int nEquipSlotIndex);
    void OnButton_HeroLeader() { AskToMakeDefender(this, heroShowData->HSN); }
    void OnButton_HeroLock() { ToggleHeroLock(heroShowData->HSN); }

    Ref<Button> buttonHeroLock, buttonHeroLeader;
    std::vector<Ref<SlotItemCard>> buttonEquipSlot;

private:
    static constexpr char RUNE_DETAIL[] = "ZiVuriPopup_Rune_SlotDetail";

    Ptr<HeroData> OwnRecord() const;
    void HandleEventManagerCheckHeroReached(int id, const List&);
};

COMPONENT(ZiVuriPopup_HeroInfo_Detail01, HeroPopup)
FIELDS(buttonHeroLock, buttonHeroLeader, buttonEquipSlot)
HANDLERS(OnButton_EquipSlot, OnButton_HeroLeader, OnButton_HeroLock) NEEDS(buttonHeroLock, buttonHeroLeader);

void ZiVuriPopup_HeroInfo_Detail01::OnSet(const Value& data) {
    HeroPopup::OnSet(data);
    // The popup works on its own copy, so later changes of the record show only once the handler
    // below has taken a new one.
    if (heroShowData) heroShowData = New<HeroShowData>(heroShowData);
    isHeroTake = Param(data, 1, false);
}

void ZiVuriPopup_HeroInfo_Detail01::OnEnable() {
    HeroPopup::OnEnable();
    Listen(UtilEventManager::checkHeroReached,
           &ZiVuriPopup_HeroInfo_Detail01::HandleEventManagerCheckHeroReached);
}

void ZiVuriPopup_HeroInfo_Detail01::OnDisable() {
    HeroPopup::OnDisable();
    // The rune detail was opened with one of this popup's cards, so it should not outlast them.
    SSSceneManager::CheckSceneClose(RUNE_DETAIL);
}

/// Empty for another player's, also when one of the player's own has the same serial.
Ptr<HeroData> ZiVuriPopup_HeroInfo_Detail01::OwnRecord() const {
    // A UserCSN of 0 counts as the player's own. The owner has to be tested before the serial is
    // looked up, as the store knows the player's heroes by HSN alone.
    bool mayBeOwn = heroShowData && (heroShowData->UserCSN == 0 || heroShowData->UserCSN == UserData::CSN);
    return mayBeOwn ? UserData::dHeroDatas->GetData(heroShowData->HSN) : nullptr;
}

void ZiVuriPopup_HeroInfo_Detail01::HandleEventManagerCheckHeroReached(int id, const List&) {
    // Only news of this very hero replaces the copy, but the redraw follows in any case.
    if (auto own = OwnRecord(); own && own->HSN == id) heroShowData = New<HeroShowData>(own);
    Redraw();
}

void ZiVuriPopup_HeroInfo_Detail01::DrawHero() {
    HeroPopup::DrawHero();
    Ptr<HeroData> own = OwnRecord();
    bool leads = own && own->HSN == UserData::sCharacterData->DefenderHero;
    auto mark = [](const Ref<Button>& button, const char* sprite) {
        SetUI_ImageEnabled(button->GetObject().Find("Mark")->Get<Image>(), ResManager::GetResSprite(sprite));
    };
    SetUI_ActiveSelf(buttonHeroLeader, static_cast<bool>(own));
    // The defender has no lock button, whatever its lock says.
    SetUI_ActiveSelf(buttonHeroLock, own && !leads);
    mark(buttonHeroLeader, leads ? "i_hero_leader" : "i_hero_leader2");
    mark(buttonHeroLock, own && own->Lock > 0 ? "i_hero_lock" : "i_hero_unlock");
    // Slots count from 1, cards from 0. An empty slot gets its ItemShowData too, so that its card
    // still learns which slot it stands for.
    for (int slot = 1; auto& card : buttonEquipSlot) {
        auto rune = New<ItemShowData>(heroShowData->dRuneDatas->GetData(slot));
        rune->slotSeqNo = slot++;
        card->SetCardData(rune);
    }
}

void ZiVuriPopup_HeroInfo_Detail01::OnButton_EquipSlot(int nEquipSlotIndex) {
    if (!heroShowData->dRuneDatas->GetData(nEquipSlotIndex)) return;
    // Slot 3 is the card at index 2. Taking the shield off leaves the popup below in use while the
    // detail is open.
    SSSceneManager::CheckPopUp(RUNE_DETAIL, List{buttonEquipSlot.at(nEquipSlotIndex - 1)},
                               [](SSController&) { SSSceneManager::ShieldOff(RUNE_DETAIL); });
}
