/*
 * Describes the rune in one slot of a hero and offers to take it off, upgrade or lock it, or to
 * put it back into a preview. OnSet takes over the slot's own record and marks it as selected, and
 * OnUpdate watches that record for another rune. The buttons depend on two questions: whether the
 * popup was opened from the preview, and whether the rune is really worn or still lies in the bag.
 * Preview changes stay on the page, the others go to the server.
 */
#include "data/ResManagerMessage.h"
#include "data/item/ItemID.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "menus/runes/equip/RuneInfoPopup.h"
#include "menus/runes/equip/RunePopups.h"
#include "menus/runes/equip/ZiVuriPopup_HeroRune_TabPage0.h"
#include "menus/shared/Prices.h"
#include "menus/shared/runes/RuneDescription.h"
#include "net/requests/item/RuneEquip.h"
#include "state/hero/CurrentHero.h"
#include "util/item/RunePrices.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// The rune in a slot of the current hero, or of its preview, and what can be done with it. Opened with
/// List{slot, the slot's ItemShowData, changeRuneGubun, owner}; it follows that record. With slot 0 it only
/// describes.
class ZiVuriPopup_Rune_SlotInfo : public RuneInfoPopup {
public:
    void OnSet(const Value& data) override;
    void OnUpdate() override;
    void OnDisable() override;

protected:
    void Draw() override;
    void OnButton_Equip();
    void OnButton_UnEquip();
    void OnButton_Upgrade();
    void OnButton_Lock();

    Ref<Button> m_UnEquipButton;
    Ref<Image> m_UnEquipIcon;
    Ref<Object> m_EventMarker;

private:
    bool IsPreview() const { return changeRuneGubun == RunePopups::FROM_PREVIEW; }
    bool IsInventoryRune() const;  // it is only being tried on

    int nEquipSlotIndex = 0;
    // Starts as an empty record and not as null, so that the first OnSet and OnDisable can clear
    // its selection without a check.
    Ptr<ItemShowData> equipShowData = New<ItemShowData>();
    Ptr<RuneData> slotRuneData;  // as it was drawn
};

COMPONENT(ZiVuriPopup_Rune_SlotInfo, RuneInfoPopup)
FIELDS(m_UnEquipButton, m_UnEquipIcon, m_EventMarker)
HANDLERS(OnButton_Equip, OnButton_UnEquip, OnButton_Upgrade, OnButton_Lock);

void ZiVuriPopup_Rune_SlotInfo::OnSet(const Value& data) {
    RuneInfoPopup::OnSet(data);
    nEquipSlotIndex = Param(data, 0, 0);
    // The old record is released before the new one is marked. With the same slot opened twice,
    // the other order would leave it unmarked.
    equipShowData->SetSelect(false);
    equipShowData = Param(data, 1, New<ItemShowData>());
    equipShowData->SetSelect(true);
}

void ZiVuriPopup_Rune_SlotInfo::OnUpdate() {
    // Compares pointers, so it notices that the record got another rune object, not a change
    // inside the same one. Before the first draw slotRuneData is null and nothing happens.
    if (slotRuneData && slotRuneData != equipShowData->sRuneData) Redraw();
}

void ZiVuriPopup_Rune_SlotInfo::OnDisable() {
    RuneInfoPopup::OnDisable();
    equipShowData->SetSelect(false);
}

bool ZiVuriPopup_Rune_SlotInfo::IsInventoryRune() const {
    // The rune shown differs from the one worn in that slot, so it comes from the bag. Without the
    // page that tries runes on, the answer is no.
    return screenHeroRune && equipShowData->ISN != screenHeroRune->WornIn(nEquipSlotIndex);
}

void ZiVuriPopup_Rune_SlotInfo::Draw() {
    constexpr int TAKE_OFF = 20179, REMOVE = 21297;
    // Stored before the check below, so that OnUpdate compares with what this draw has seen.
    slotRuneData = equipShowData->sRuneData;
    if (!equipShowData->itemBaseData) return Close();
    m_Description->Show(slotRuneData);
    ShowButtons(nEquipSlotIndex > 0);
    SetUI_ActiveSelf(m_LockButtons, nEquipSlotIndex > 0);
    // Offered only if the preview has something else in this slot; putting back the rune that is
    // already there would change nothing.
    SetUI_ActiveSelf(m_EquipButton,
                     screenHeroRune && screenHeroRune->TriedOnIn(nEquipSlotIndex) != slotRuneData->ISN);
    SetUI_ButtonText(m_UnEquipButton, GetMsg(IsPreview() ? REMOVE : TAKE_OFF));
    SetUI_SetImage(m_UnEquipIcon, IsPreview() ? "i_use_green" : "i_use");
    // The marker belongs to the price of removal, and taking a rune out of the preview has no
    // price.
    SetUI_ActiveSelf(m_EventMarker, !IsPreview() && RuneRemovalEventPercent());
}

/// Back into the preview.
void ZiVuriPopup_Rune_SlotInfo::OnButton_Equip() {
    // The page is used without a check because Draw shows this button only when there is one.
    screenHeroRune->TryOn(nEquipSlotIndex, equipShowData->ISN);
    Close();
}

void ZiVuriPopup_Rune_SlotInfo::OnButton_UnEquip() {
    constexpr int TAKE_OFF = 20179, TAKE_IT_OFF = 20171;
    if (IsPreview()) {
        // An ISN of 0 empties the slot in the preview.
        screenHeroRune->TryOn(nEquipSlotIndex, 0);
        return Close();
    }
    AskPrice(
        this, GetMsg(TAKE_IT_OFF), {_tagITEMID::SILVER, RuneRemovalPrice(*slotRuneData)},
        [rune = slotRuneData] {
            NetworkManager::SendPacket_RuneUnEquip(CurrentHero::GetSelectHeroHSN(), rune->ISN, rune->ItemID);
        },
        GetMsg(TAKE_OFF));
}

void ZiVuriPopup_Rune_SlotInfo::OnButton_Upgrade() {
    // A rune that is only tried on is not in the hero's slot, so it must be opened by its ISN; a
    // worn one is found by the slot.
    IsInventoryRune() ? RunePopups::OpenLevelPopupInBag(equipShowData->ISN)
                      : RunePopups::OpenLevelPopupOnHero(nEquipSlotIndex);
}

void ZiVuriPopup_Rune_SlotInfo::OnButton_Lock() {
    // With slot 0 there is no slot of a hero to name in the request.
    if (nEquipSlotIndex < 1) return;
    if (IsInventoryRune()) return NetworkManager::SendPacket_InventoryRuneLock(equipShowData->ISN);
    NetworkManager::SendPacket_HeroRuneLock(CurrentHero::GetSelectHeroHSN(), nEquipSlotIndex);
}
