/*
 * Lets the player tick a fixed number of things in a package and asks for them all at once.
 * `OnSet` reads the contents and the number from the package's row. Each tap goes through
 * `CallbackClickItem`, which changes the ticks and the entry shown in detail, and then redraws.
 * `Draw` frees the OK button when the number is exactly reached, and the request goes out after
 * the player has confirmed the names.
 */
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/SharedTexts.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "menus/items/Crafting.h"
#include "menus/shared/CardList.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/cells/ItemInfoPanel.h"
#include "menus/shared/heroes/detail/HeroInfoPanel.h"
#include "menus/shared/items/SlotPackageCard.h"
#include "net/requests/item/ItemUse.h"
#include "state/hero/Fairy.h"
#include "state/item/InventoryData.h"
#include "ui/overlays/UIToastMsg.h"
#include "ui/popups/Ask.h"
#include "util/item/UseItem.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// A package of which the player picks so many things. Opened with the stack; with false after it, it is only
/// looked into.
class ZiVuriPopup_ItemSelectPackage : public MenuScene {
public:
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    void OnButtonOK();

    Ref<Label> m_Title, m_ItemDescText, m_Count;
    Ref<CardList> m_List;
    Ref<ItemInfoPanel> m_ItemInfoPanel;
    Ref<HeroInfoPanel> m_HeroInfoPanel;
    Ref<Button> m_OkButton;

private:
    bool IsChecked(int selectID) const { return std::ranges::count(m_checked, selectID) > 0; }
    void CallbackClickItem(const BoxContent& entry);

    Ptr<InventoryData> m_sInventoryData;
    std::vector<BoxContent> m_entries;
    BoxContent m_shown;  // in detail: the one tapped last, at first the package
    // The ids of the ticked entries in the order of the taps, never more than `m_nSelectableCnt`.
    std::vector<int> m_checked;
    int m_nSelectableCnt = 0;
};

COMPONENT(ZiVuriPopup_ItemSelectPackage, MenuScene)
FIELDS(m_Title, m_ItemDescText, m_Count, m_List, m_ItemInfoPanel, m_HeroInfoPanel, m_OkButton)
HANDLERS(OnButtonOK) NEEDS(m_List, m_ItemInfoPanel, m_HeroInfoPanel);

void ZiVuriPopup_ItemSelectPackage::OnSet(const Value& data) {
    constexpr int PICK_YOURS = 21854, CAN_BE_PICKED = 22638;
    MenuScene::OnSet(data);
    m_sInventoryData = Param(data, 0, New<InventoryData>());
    auto package = RowOf<DataItem_Item>(m_sInventoryData->ItemID);
    m_entries = package ? ContentsOfBox(package->excelData) : std::vector<BoxContent>();
    // An unknown package gives 0 here and no entries, so the OK button can't be pressed.
    m_nSelectableCnt = package ? package->excelData.system_efx_param2 : 0;
    m_shown = {m_sInventoryData->ItemID};
    m_checked.clear();
    bool canTake = Param(data, 1, true);
    SetUI_Text(m_Title, package ? package->excelData.name : "");
    SetUI_Text(m_ItemDescText, GetMsg(canTake ? PICK_YOURS : CAN_BE_PICKED));
    SetUI_ActiveSelf(m_OkButton, canTake);
}

void ZiVuriPopup_ItemSelectPackage::Draw() {
    m_List->Show<SlotPackageCard>(m_entries, [this](SlotPackageCard& card, const BoxContent& entry) {
        card.SetContent(entry);
        card.SetSelect(IsChecked(entry.selectID));
        card.m_ClickHandler = Safe([this, entry](int) { CallbackClickItem(entry); });
    });
    int heroID = HeroOfCard(m_shown.itemID);
    // `HeroOfCard` gives 0 for what is no hero's card. Those and the fairies go to the item panel,
    // and the other heroes to the hero panel.
    bool isHero = heroID && FairyOf(heroID) == Fairy::NONE;
    SetUI_ActiveSelf(m_HeroInfoPanel, isHero);
    SetUI_ActiveSelf(m_ItemInfoPanel, !isHero);
    isHero ? m_HeroInfoPanel->SetData(heroID) : m_ItemInfoPanel->SetData(m_shown.itemID, m_shown.amount);
    int checked = static_cast<int>(m_checked.size());
    SetUI_Text(m_Count, GetMsg(SharedText::SO_MANY_OF, {checked, m_nSelectableCnt}));
    // The test for more than 0 matters when nothing may be picked, as 0 of 0 would otherwise count
    // as complete.
    SetUI_ButtonInteractable(m_OkButton, checked > 0 && checked == m_nSelectableCnt);
}

void ZiVuriPopup_ItemSelectPackage::CallbackClickItem(const BoxContent& entry) {
    // With one thing to pick, a tap on another replaces it without having to untick the first. A
    // second tap on the same one clears it and ticks it again, so it stays.
    if (m_nSelectableCnt == 1) m_checked.clear();
    // `erase` returns how many it removed: 1 means that the entry was ticked and now isn't, 0 that
    // it is to be added. With 3 allowed and 3 ticked, a tap on a fourth shows the hint and
    // returns, so the ticks and the details stay as they were.
    if (!std::erase(m_checked, entry.selectID)) {
        if (std::ssize(m_checked) >= m_nSelectableCnt)
            return UIToastMsg::ShowToolTip(GetMsg("Bag_NoMoreThan", {m_nSelectableCnt}));
        m_checked.push_back(entry.selectID);
    }
    // An entry that was just unticked is shown as well, so the panel follows the last tap that was
    // accepted.
    m_shown = entry;
    Redraw();
}

void ZiVuriPopup_ItemSelectPackage::OnButtonOK() {
    constexpr int REALLY_THESE = 21859;
    if (CheckSceneWaitKey()) return;
    std::vector<int> ids;
    std::string names;
    // Goes through the entries rather than `m_checked`, so that the ids and names follow the order
    // of the list and not that of the taps.
    for (auto& entry : m_entries) {
        if (!IsChecked(entry.selectID)) continue;
        ids.push_back(entry.selectID);
        names += (names.empty() ? "" : ", ") + RowOf<DataItem_Item>(entry.itemID)->excelData.name;
    }
    // The ids are copied into the handler, as the local list ends with this method while the
    // answer comes later. Room is checked after the answer, right before the request; without it
    // the popup stays open with its ticks.
    Ask(this, GetMsg(REALLY_THESE, {names}), [this, ids] {
        if (!HasRoomToUse(m_sInventoryData->ItemID, 1)) return;
        NetworkManager::SendPacket_ItemSelectPackage(SomeOf(*m_sInventoryData, 1), ids);
        Close();
    });
}
