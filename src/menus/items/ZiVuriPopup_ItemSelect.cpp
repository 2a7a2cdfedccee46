/*
 * Shows the contents of a package or a box and opens one of the stack. `IsChoice` tells the two
 * apart, and the heading, the marking of cards and the request depend on it. A tap on a card
 * stores its id in `m_SelectID`, which the OK button sends for a box and ignores for a package.
 */
#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/items/Crafting.h"
#include "menus/shared/CardList.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "menus/shared/items/SlotPackageCard.h"
#include "net/requests/item/ItemUse.h"
#include "state/hero/HeroBookData.h"
#include "state/hero/HeroStore.h"
#include "ui/popups/Ask.h"
#include "util/item/UseItem.h"

using namespace UtilFunction;

/// What is in a package, which is opened whole, or in a box, of which the player picks one thing. Opened with
/// the stack; with false after it, it is only looked into.
class ZiVuriPopup_ItemSelect : public MenuScene {
public:
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    void OnButtonOK();

    Ref<SlotItemCard> m_SlotItemCard;
    Ref<Image> m_PackageIcon, m_Glow;
    Ref<Label> m_Title, m_Desc, m_Heading;
    Ref<CardList> m_List;
    Ref<Object> m_OkButton;

private:
    // Anything without this effect is treated as a box to pick from.
    bool IsChoice() const { return !m_sInventoryData->HasEffect("Cash_package"); }

    Ptr<InventoryData> m_sInventoryData;
    // The id of the content, not its place in the list; 0 while nothing is picked.
    int m_SelectID = 0;
};

COMPONENT(ZiVuriPopup_ItemSelect, MenuScene)
FIELDS(m_SlotItemCard, m_PackageIcon, m_Glow, m_Title, m_Desc, m_Heading, m_List, m_OkButton)
HANDLERS(OnButtonOK) NEEDS(m_SlotItemCard, m_Glow, m_List);

void ZiVuriPopup_ItemSelect::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    m_sInventoryData = Param(data, 0, New<InventoryData>());
    // `Draw` reads `itemBaseData`, so it is looked up here first. For an empty stack it may stay
    // null, and `Draw` then leaves everything as it is.
    m_sInventoryData->FindBaseData();
    SetUI_ActiveSelf(m_OkButton, Param(data, 1, true));
    m_SelectID = 0;
}

void ZiVuriPopup_ItemSelect::Draw() {
    const Color BLUE{0.44f, 0.71f, 1, 0.7f}, PURPLE{0.76f, 0.6f, 1, 0.7f}, RED{1, 0.45f, 0.35f, 0.7f};
    if (!m_sInventoryData->itemBaseData) return;
    auto& box = m_sInventoryData->itemBaseData->excelData;
    m_SlotItemCard->SetItem(box.index);
    // One of the two pictures is used: without a package icon the item's card is shown and the
    // image gets null.
    SetUI_ActiveSelf(m_SlotItemCard, box.package_icon.empty());
    SetUI_ImageEnabled(m_PackageIcon,
                       box.package_icon.empty() ? nullptr : ResManager::GetResSprite(box.package_icon));
    m_Glow->SetColor(box.FX_color > 3 ? RED : box.FX_color == 3 ? PURPLE : BLUE);
    SetUI_Text(m_Title, box.name);
    SetUI_Text(m_Desc, box.desc);
    SetUI_Text(m_Heading, ResManagerMessage::GetMsg(IsChoice() ? "Bag_ChooseOne" : "Buy_Contents"));

    auto contents = ContentsOfBox(box);
    // Such a box leaves out the heroes that the player's book doesn't know, so they can't be
    // picked by mistake.
    if (GivesOnlyKnownHeroes(box))
        std::erase_if(contents, [](auto& content) {
            return !IsKnownHero(HeroOfCard(content.itemID), *UserData::dHeroBookDatas);
        });
    m_List->Show<SlotPackageCard>(contents, [this](SlotPackageCard& card, const BoxContent& content) {
        card.SetContent(content);
        // A tap in a package also sets `m_SelectID`, but no card is marked, since all of it is
        // given.
        card.SetSelect(IsChoice() && content.selectID == m_SelectID);
        card.m_ClickHandler = Safe([this](int selectID) {
            m_SelectID = selectID;
            // Just the marks on the cards change with a tap, so the list is refreshed without
            // drawing the whole popup.
            m_List->Refresh();
        });
    });
}

void ZiVuriPopup_ItemSelect::OnButtonOK() {
    constexpr int CHOOSE_FIRST = 21295;
    // Room is checked before the choice, so a player whose storage is full hears of that first.
    if (CheckSceneWaitKey() || !HasRoomToUse(m_sInventoryData->ItemID, 1)) return;
    if (IsChoice() && !m_SelectID) return Tell(ResManagerMessage::GetMsg(CHOOSE_FIRST));
    // A single one is opened, however many the stack holds.
    auto one = SomeOf(*m_sInventoryData, 1);
    IsChoice() ? NetworkManager::SendPacket_ItemSelect(one, m_SelectID)
               : NetworkManager::SendPacket_ItemUse(one);
    Close();
}
