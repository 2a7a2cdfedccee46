/*
 * Sends a player who is short of energy on to a purchase or to the list of stored energy.
 * ProductOnOffer picks the product anew at each call, so Draw and the buy button follow one rule,
 * and what is opened fits the state at the moment of the tap. Both buttons close this popup before
 * they open the next.
 */
#include "data/ResManager.h"
#include "data/RowOf.h"
#include "data/item/ItemID.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/Prices.h"
#include "menus/shared/items/SlotAPCard.h"
#include "state/account/MailData.h"
#include "state/item/InventoryData.h"
#include "state/shop/ShopData.h"
#include "util/item/UseItem.h"
#include "util/shop/Purchases.h"

using namespace UtilFunction;

/// When energy is short: buy some, with friendship points while that offer lasts, or take what is in store.
class ZiVuriPopup_ItemBuyAp : public MenuScene {
protected:
    void Draw() override {
        // The button leads to a list of this same stock, so it is disabled when there would be
        // nothing in it.
        SetUI_ButtonInteractable(m_MailButton, !SlotAPCard::Stock().empty());
        auto product = RowOf<DataItem_shop>(ProductOnOffer());
        if (product) m_Price->Show({product->excelData.money_type, product->excelData.price});
    }

    void OnButtonBuy() {
        if (CheckSceneWaitKey()) return;
        auto product = New<ShopData>();
        product->ShopID = ProductOnOffer();
        NetworkManager::isPurchaseInShop = false;
        Close();
        // The second value lets ZiVuriPopup_ItemBuy lead to the shop when the money is short,
        // which is wanted for crystals only. Without a third value it closes no opener on the way.
        SSSceneManager::PopUp("ZiVuriPopup_ItemBuy", List{product, product->ShopID == AP_FOR_CRYSTALS});
    }

    void OnButtonMail() {
        if (CheckSceneWaitKey()) return;
        Close();
        SSSceneManager::PopUp("ZiVuriPopup_ItemAPList");
    }

    Ref<Button> m_MailButton;
    Ref<PriceTag> m_Price;

private:
    static int ProductOnOffer() {
        auto offer = FindRowOf<DataItem_shop>(AP_FOR_FRIENDSHIP);
        // A product without a limit has no value here, which also differs from 0 and passes; only
        // exactly 0 left ends the offer. Too few friendship points switch to crystals as well.
        bool isOpen = offer && offer->excelData.onsale == 1 && PurchasesLeft(offer->excelData) != 0 &&
                      HasEnoughFor({_tagITEMID::FRIENDPOINT, offer->excelData.price});
        return isOpen ? AP_FOR_FRIENDSHIP : AP_FOR_CRYSTALS;
    }
};

COMPONENT(ZiVuriPopup_ItemBuyAp, MenuScene)
FIELDS(m_MailButton, m_Price) HANDLERS(OnButtonBuy, OnButtonMail) NEEDS(m_Price);
