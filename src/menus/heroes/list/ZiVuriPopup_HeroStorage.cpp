/*
 * Shows the player's ranks and the storage side by side and moves chosen heroes between them. The
 * popup's Draw reads the counts and limits and hands each HeroStorageSide its own figures together
 * with the room left on the other side. A side keeps its choice within that room and sends the
 * move itself; the successful answer redraws both. Room is sold by the popup, through a different
 * path for each side.
 */
#include "data/ResManagerMessage.h"
#include "data/item/ItemID.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "menus/heroes/list/HeroSale.h"
#include "menus/shared/Cells.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/Prices.h"
#include "menus/shared/heroes/HeroActions.h"
#include "menus/shared/heroes/HeroFilter.h"
#include "menus/shared/heroes/HeroItemList.h"
#include "net/Tuning.h"
#include "net/requests/hero/HeroGrowth.h"
#include "net/requests/hero/HeroRoster.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/hero/HeroStore.h"
#include "ui/popups/Ask.h"
#include "util/item/StorageLimits.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// One half of the storage's popup: the player's ranks, or the storage.
class HeroStorageSide : public Component {
public:
    void OnCreate() override;
    void Show(int heroes, int slots, int roomOnOtherSide, bool canGrow);

    Ref<HeroItemList> m_Heroes;

protected:
    void OnMoveButton();

    Ref<Label> m_Count;
    Ref<Button> m_AcquestButton, m_MoveButton;
    Ref<Object> m_Lamps, m_Lamp;

private:
    void ShowChoice();

    // Free places on the other side, where the chosen heroes would go; set by Show and read by
    // ShowChoice and OnMoveButton.
    int m_room = 0;
};

/// Moves heroes into the storage and out of it, and sells room on both sides. The stored heroes must be here:
/// `HeroStorageDoor` sees to that.
class ZiVuriPopup_HeroStorage : public MenuScene {
public:
    void OnCreate() override;

protected:
    void Draw() override;
    void OnButtonInventoryAcquest() { OfferHeroSlots(this); }
    void OnButtonStorageAcquest();

    Ref<HeroStorageSide> heroInventoryPanel, heroStoragePanel;
    Ref<HeroFilter> heroFilter;
    Ref<Object> m_EmptyPanel;
};

COMPONENT(HeroStorageSide, Component)
FIELDS(m_Heroes, m_Count, m_AcquestButton, m_MoveButton, m_Lamps, m_Lamp)
HANDLERS(OnMoveButton) NEEDS(m_Heroes, m_Count, m_Lamps, m_Lamp);
COMPONENT(ZiVuriPopup_HeroStorage, MenuScene)
FIELDS(heroInventoryPanel, heroStoragePanel, heroFilter, m_EmptyPanel)
HANDLERS(OnButtonInventoryAcquest, OnButtonStorageAcquest)
NEEDS(heroInventoryPanel, heroStoragePanel, heroFilter);

void HeroStorageSide::OnCreate() {
    m_Heroes->SetSlotChoice(true);
    m_Heroes->maxChoiceCount = NetworkManager::MOST_HEROES_AT_ONCE;
    m_Heroes->isUseRequestMissionLock = true;
    // ShowChoice runs after a tap as well as after a redraw, so the button, the lamps and the
    // remaining count follow the choice in both cases.
    m_Heroes->callbackClickHandler = [this](auto&) { ShowChoice(); };
}

void HeroStorageSide::Show(int heroes, int slots, int roomOnOtherSide, bool canGrow) {
    m_room = roomOnOtherSide;
    m_Heroes->SlotMaxCount = slots;
    m_Heroes->MakeHeroList();
    m_Count->SetText(HeroCountText(heroes, slots));
    SetUI_ButtonInteractable(m_AcquestButton, canGrow);
    // Comes last, since it works from the m_room set above.
    ShowChoice();
}

void HeroStorageSide::ShowChoice() {
    int chosen = static_cast<int>(m_Heroes->listHeroChoice.size());
    // With room for 5 and 2 chosen, 3 more may be chosen.
    m_Heroes->remainChoiceCount = m_room - chosen;
    SetUI_ButtonInteractable(m_MoveButton, chosen > 0);
    // One lamp for each hero that may be chosen at once. With 2 chosen, the lamps at index 0 and 1
    // have their first child switched on, the others off.
    Cells::Show(m_Lamps, m_Lamp, m_Heroes->maxChoiceCount,
                [chosen](Object& lamp, int index) { lamp.Child(0)->SetActive(index < chosen); });
}

void HeroStorageSide::OnMoveButton() {
    constexpr int NO_ROOM_THERE = 20938;
    // Checked before anything is sent: 3 chosen with room for 2 brings the message and keeps the
    // choice as it is.
    if (std::ssize(m_Heroes->listHeroChoice) > m_room) return Tell(GetMsg(NO_ROOM_THERE));
    HeroDatas heroes;
    for (auto& hero : m_Heroes->listHeroChoice) heroes.Datas.Set(hero->HSN, New<HeroData>(*hero));
    // Both sides share this handler. The flag is true when the list is not the storage's, so the
    // heroes go in; from the storage's own list it is false and they come out.
    NetworkManager::SendPacket_UseHeroStorage(m_Heroes->itemListType != eHeroList::HeroStorage, heroes);
}

void ZiVuriPopup_HeroStorage::OnCreate() {
    using enum PacketProtocol::EINTERCLIENT;
    MenuScene::OnCreate();
    OnSuccess(this, {IC_UseHeroStorage, IC_UpgradeHeroSlot, IC_UpgradeHeroStorageSlot}, &MenuScene::Redraw);
    // One filter serves both lists, so the two sides show heroes by the same rule.
    heroFilter->Init({heroInventoryPanel->m_Heroes, heroStoragePanel->m_Heroes});
}

void ZiVuriPopup_HeroStorage::Draw() {
    int heroes = UserData::dHeroDatas->Datas.Count(), stored = UserData::dHeroStorageDatas->Datas.Count();
    int slots = UserData::sCharacterData->HeroInventorySlotLimitCount;
    int storage = UserData::sCharacterData->HeroStorageSlotLimitCount;
    SetUI_ActiveSelf(m_EmptyPanel, storage < 1);
    SetUI_ActiveSelf(heroStoragePanel->m_Heroes, storage >= 1);
    // The rooms are crossed on purpose. With 97 heroes in 100 slots, the storage's side is told 3,
    // since its heroes would move into the ranks.
    heroInventoryPanel->Show(heroes, slots, storage - stored, CanAddHeroSlots());
    heroStoragePanel->Show(stored, storage, slots - heroes, storage < Tuning("c_unit_storage_slot_max"));
}

void ZiVuriPopup_HeroStorage::OnButtonStorageAcquest() {
    constexpr int NO_MORE_SLOTS = 20087, MORE_SLOTS = 20064, OPEN_THE_STORAGE = 20941;
    int slots = UserData::sCharacterData->HeroStorageSlotLimitCount,
        step = Tuning("c_unit_storage_slot_extend_no");
    // A step is sold whole or not at all: with 95 slots, a step of 10 and a top of 100, the player
    // gets the message and no offer.
    if (slots + step > Tuning("c_unit_storage_slot_max")) return Tell(GetMsg(NO_MORE_SLOTS));
    // At 0 slots the first purchase opens the storage and has its own question; later ones name
    // the step, the heroes stored and the present slots. The price too is worked out from the
    // present slots.
    std::string question =
        slots == 0 ? GetMsg(OPEN_THE_STORAGE)
                   : GetMsg(MORE_SLOTS, {step, UserData::dHeroStorageDatas->Datas.Count(), slots});
    AskPrice(this, question, {_tagITEMID::SILVER, HeroStoragePrice(slots)},
             NetworkManager::SendPacket_UpgradeHeroStorageSlot);
}
