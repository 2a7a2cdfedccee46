/*
 * Decides in `OnSet` whether the offer can be paid, and shows either the question with the price
 * or the panel about the shortage. The outcome is kept in `m_slot`, so that the OK button buys in
 * the first case and merely closes in the second.
 */
#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/Prices.h"
#include "net/requests/shop/AncientShop.h"
#include "state/shop/AncientShopData.h"
#include "util/item/StorageLimits.h"

using namespace UtilFunction;

/// Confirms a purchase in an ancient shop, or says that the coins are too few. Opened with the shop and the
/// place of the slot, from 0; with true after that it says only the latter.
class ZiVuriPopup_ItemLegendBuyCheck : public MenuScene {
public:
    void OnSet(const Value& data) override {
        MenuScene::OnSet(data);
        auto shop = Param(data, 0, New<AncientShopDatas>());
        // Without a place, -1 becomes the largest `size_t`, which fails the test of the range and
        // leaves the offer null.
        auto place = static_cast<size_t>(Param(data, 1, -1));
        auto offer = place < shop->Datas.size() && !Param(data, 2, false) ? shop->Datas[place] : nullptr;
        bool canPay = offer && HasEnoughFor({offer->nResouceItemID, offer->nPrice});
        m_nShopID = shop->nAncientShopID;
        // The request counts slots from 1, which leaves 0 free for nothing to buy: place 0 becomes
        // slot 1.
        m_slot = canPay ? static_cast<int>(place) + 1 : 0;
        m_offer = offer;
        SetUI_ActiveSelf(m_CheckPanel, canPay);
        SetUI_ActiveSelf(m_CancelButton, canPay);
        SetUI_ActiveSelf(m_ShortagePanel, !canPay);
        if (!canPay) return;
        if (offer->sItemBase) {
            std::string goods = offer->sItemBase->excelData.name;
            if (offer->nAmount > 1) goods += Format(" ×{0}", offer->nAmount);
            SetUI_Text(m_Question, ResManagerMessage::GetMsg("Bag_ReallyBuy", {goods}));
        }
        m_Price->Show({offer->nResouceItemID, offer->nPrice});
    }

protected:
    void OnButtonOK() {
        if (CheckSceneWaitKey()) return;
        // `m_offer` may be null, but not when `m_slot` is set, so the slot has to be tested first.
        // The popup closes even if the storage check stops the purchase.
        if (m_slot && !CheckMaxInventoryForGift(m_offer->nItemID, m_offer->nAmount))
            NetworkManager::SendPacket_AncientShopBuy(m_nShopID, m_slot);
        Close();
    }

    Ref<Object> m_CheckPanel, m_ShortagePanel, m_CancelButton;
    Ref<PriceTag> m_Price;
    Ref<Label> m_Question;

private:
    int m_nShopID = 0, m_slot = 0;  // from 1; 0: there is nothing to buy
    Ptr<AncientShopData> m_offer;
};

COMPONENT(ZiVuriPopup_ItemLegendBuyCheck, MenuScene)
FIELDS(m_CheckPanel, m_ShortagePanel, m_CancelButton, m_Price, m_Question)
HANDLERS(OnButtonOK) NEEDS(m_Price);
