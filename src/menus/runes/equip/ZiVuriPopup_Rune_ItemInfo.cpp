/*
 * Describes one rune or gem and offers to equip, upgrade, lock or sell it. OnSet settles where the
 * popup was opened from and whether it may offer buttons at all. Draw and the equip and sell
 * buttons fetch the record anew through Item, so they work on what the bag holds at that moment.
 * Equipping either changes the preview of the page that tries runes on, or asks the player and
 * sends a request.
 */
#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/scenes/TutorialGate.h"
#include "menus/runes/equip/RuneInfoPopup.h"
#include "menus/runes/equip/RunePopups.h"
#include "menus/runes/equip/ZiVuriPopup_HeroRune_TabPage0.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "menus/shared/heroes/HeroActions.h"
#include "menus/shared/items/RewardDetails.h"
#include "menus/shared/items/RuneSale.h"
#include "menus/shared/runes/RuneDescription.h"
#include "net/requests/item/RuneEquip.h"
#include "state/hero/CurrentHero.h"
#include "state/hero/HeroStore.h"
#include "state/item/ItemStore.h"
#include "ui/popups/Ask.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// A rune or a gem of the bag, and what can be done with it. Opened with its serial, or with List{serial, its
/// card, changeRuneGubun, owner}: the page that tries runes on, or the `RuneMode` of another list.
class ZiVuriPopup_Rune_ItemInfo : public RuneInfoPopup {
public:
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    void OnButton_Equip();
    void OnButton_Upgrade() { RunePopups::OpenLevelPopupInBag(invenISN); }
    void OnButton_Sell();
    void OnButton_Lock() { NetworkManager::SendPacket_InventoryRuneLock(invenISN); }

private:
    Ptr<InventoryData> Item() const;

    int invenISN = 0;
    Ptr<InventoryData> m_material;  // of a recipe, which the player need not have
    bool isButtonPanel = true;
};

COMPONENT(ZiVuriPopup_Rune_ItemInfo, RuneInfoPopup)
HANDLERS(OnButton_Equip, OnButton_Upgrade, OnButton_Sell, OnButton_Lock);

void ZiVuriPopup_Rune_ItemInfo::OnSet(const Value& data) {
    using namespace RunePopups;
    RuneInfoPopup::OnSet(data);
    invenISN = Param(data, 0, 0);
    auto runeSlot = Param<Ref<SlotItemCard>>(data, 1);
    // Only a recipe's material is taken from the card, since the bag may have no record of it.
    // Other openings set this back to null, so that Item looks in the bag.
    m_material = changeRuneGubun == FROM_PRODUCTION && runeSlot ? runeSlot->itemShowData : nullptr;

    auto owner = Param<Value>(data, 3);
    // The page that tries runes on decides the mode if there is one, then a RuneMode passed as the
    // owner; without either it is EQUIP.
    RuneMode mode = screenHeroRune         ? screenHeroRune->Mode()
                    : owner.Is<RuneMode>() ? owner.As<RuneMode>()
                                           : RuneMode::EQUIP;
    // A list that is in SELL or LOCK mode passes that mode as the owner, and the popup then only
    // describes the item.
    isButtonPanel = mode == RuneMode::EQUIP && (changeRuneGubun == FROM_HERO_SCREEN || screenHeroRune);
}

// A material is returned as it is, whatever its amount. An item of the bag counts only with an
// amount above zero and its base data; otherwise the result is null, which callers must check.
Ptr<InventoryData> ZiVuriPopup_Rune_ItemInfo::Item() const {
    auto held = UserData::dInventoryDatas->GetData(invenISN);
    return m_material ? m_material : held && held->Amount > 0 && held->itemBaseData ? held : nullptr;
}

void ZiVuriPopup_Rune_ItemInfo::Draw() {
    constexpr int EQUIP = 20177, TRY_ON = 21296;
    Ptr<InventoryData> item = Item();
    // An item that has left the bag, for instance by being sold, closes the popup at the next
    // draw.
    if (!item) return Close();
    m_Description->ShowItem(item);
    bool isRune = item->Is(_tagITEMTYPE::RUNE);
    // Gems share the button panel with runes, but the lock, upgrade and equip buttons below are
    // for runes alone.
    ShowButtons(isButtonPanel && (isRune || IsRuneGem(*item)));
    SetUI_ActiveSelf(m_LockButtons, isRune && isButtonPanel);
    SetUI_ActiveSelf(m_UpgradeButton, isRune);
    SetUI_ActiveSelf(m_EquipButton, isRune);
    SetUI_ButtonText(m_EquipButton, GetMsg(screenHeroRune ? TRY_ON : EQUIP));
    const Ptr<HeroShowData>& hero = CurrentHero::selectHero();
    SetUI_ButtonInteractable(m_EquipButton, hero && hero->HSN > 0 && IsFighter(*hero));
}

void ZiVuriPopup_Rune_ItemInfo::OnButton_Equip() {
    constexpr int IT_IS_LOCKED = 21066, REPLACE_IT = 20208, EQUIP_IT = 20170;
    Ptr<InventoryData> item = Item();
    Ptr<HeroData> hero = UserData::dHeroDatas->GetData(CurrentHero::GetSelectHeroHSN());
    if (!item || !hero) return;
    int slot = item->itemBaseData->excelData.equipSlot;
    // Trying on changes only the preview, so neither the lock of the worn rune nor a question to
    // the player comes into it.
    if (screenHeroRune) {
        screenHeroRune->TryOn(slot, invenISN);
        return RunePopups::CloseInfo();
    }
    // The new rune would push out the one in its slot, so a locked one there stops the change
    // before anything is asked. An empty slot gives null and passes.
    Ptr<RuneData> worn = hero->dRuneDatas->GetData(slot);
    if (worn && worn->RuneLock > 0) return Tell(GetMsg(IT_IS_LOCKED));
    // Hero and item are captured by value because the answer comes after this method has returned;
    // the request then still names the pair that was asked about.
    auto equip = [hero, item] {
        NetworkManager::SendPacket_RuneEquip(hero->HSN, item->ISN, item->ItemID,
                                             TutorialGate::IsShowTutorial(), IsHighRunePlayer());
    };
    bool losesPrecious = worn && IsPrecious(*worn);
    // Replacing a precious rune takes two answers, the second one about its loss. Otherwise the
    // first answer sends the request.
    Ask(this, GetMsg(worn ? REPLACE_IT : EQUIP_IT),
        [=, this] { losesPrecious ? Ask(this, GetMsg("Runes_PreciousIsLost"), equip) : equip(); });
}

void ZiVuriPopup_Rune_ItemInfo::OnButton_Sell() {
    Ptr<InventoryData> item = Item();
    if (!item) return;
    // Anything but a gem goes through OfferRune. Gems get the sale popup, which is given the name
    // just as the description shows it.
    if (!IsRuneGem(*item)) return OfferRune(this, item);
    SSSceneManager::PopUp("ZiVuriPopup_RuneWork_ItemSell", List{item, m_Description->uiItemName->GetText()});
}
