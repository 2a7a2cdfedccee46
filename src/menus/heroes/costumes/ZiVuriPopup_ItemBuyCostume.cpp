/*
 * Presents one costume offer with its price, its conditions and the hero dressed in it, and sends
 * the purchase. OnSet goes from the offer to the shop row, the item and the costume, and Draw and
 * OnButtonBuy work from what it found. The request leaves only after the checks on money, on the
 * shop's conditions and on the costume's event.
 */
#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/DataItem_Item.h"
#include "data/item/ItemID.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/heroes/costumes/Wardrobe.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/Prices.h"
#include "menus/shared/heroes/detail/HeroSheet.h"
#include "net/requests/event/Shortcuts.h"
#include "net/requests/shop/ShopRequests.h"
#include "state/account/ScreenChoices.h"
#include "state/event/EventStore.h"
#include "state/event/EventType.h"
#include "state/event/GMEventData.h"
#include "state/hero/HeroShowData.h"
#include "state/hero/HeroStore.h"
#include "state/shop/ShopData.h"
#include "ui/overlays/UIToastMsg.h"
#include "ui/popups/Ask.h"
#include "util/shop/Purchases.h"

using ResManagerMessage::GetMsg;
using namespace UtilFunction;

/// Sells one costume. Opened with the offer's `ShopData`.
class ZiVuriPopup_ItemBuyCostume : public MenuScene {
public:
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    void OnButtonBuy();

    Ref<Label> m_ItemName, m_ItemDesc, m_ArenaRankText;
    Ref<PriceTag> m_Price;
    Ref<Object> m_NotOwnedText, m_HotMarker, m_NewMarker;

private:
    void TellOfShortage();

    Wardrobe::Product m_product;
    Ptr<const DataItem_Item::groupData> m_item;
    Wardrobe::Costume m_costume;
};

COMPONENT(ZiVuriPopup_ItemBuyCostume, MenuScene)
FIELDS(m_ItemName, m_ItemDesc, m_Price, m_ArenaRankText, m_NotOwnedText, m_HotMarker, m_NewMarker)
HANDLERS(OnButtonBuy) NEEDS(m_Price);

void ZiVuriPopup_ItemBuyCostume::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    auto offer = Param<Ptr<ShopData>>(data, 0);
    // Each lookup gives null if the one before it did. A test of m_costume therefore covers all
    // three, and a missing row leaves a popup that neither fills in nor sells anything.
    m_product = offer ? RowOf<DataItem_shop>(offer->ShopID) : nullptr;
    m_item = m_product ? RowOf<DataItem_Item>(m_product->excelData.ItemIndex) : nullptr;
    // For a costume item this parameter holds the id of the costume.
    m_costume = m_item ? Wardrobe::CostumeOf(m_item->excelData.system_efx_param1) : nullptr;
}

void ZiVuriPopup_ItemBuyCostume::Draw() {
    if (!m_costume) return;
    auto& product = m_product->excelData;
    auto& costume = m_costume->excelData;
    // The shop row's own texts go first; the costume's name and the item's description fill in
    // where they are empty.
    SetUI_Text(m_ItemName, product.name.empty() ? costume.costume_name : product.name);
    SetUI_Text(m_ItemDesc, product.shop_desc.empty() ? m_item->excelData.desc : product.shop_desc);
    m_Price->Show({product.money_type, product.price});
    SetUI_Text(m_ArenaRankText, Wardrobe::RankCondition(product));
    // Compared by kind, so any one hero of the costume's basehero hides the note.
    SetUI_ActiveSelf(m_NotOwnedText,
                     !FirstWith(UserData::dHeroDatas->Datas, &HeroData::HeroID, costume.basehero));
    auto marker = static_cast<_tagSHOPMARKER>(product.effect_marker);
    SetUI_ActiveSelf(m_HotMarker, marker == _tagSHOPMARKER::HOT);
    SetUI_ActiveSelf(m_NewMarker, marker == _tagSHOPMARKER::NEW);
    GetObject().Get<HeroSheet>()->Show(Wardrobe::Model(costume.basehero, costume.id));
}

// Only a lack of costume coins comes with a way to get more. The package tab is chosen before the
// shop is opened, so that it is in place by then.
void ZiVuriPopup_ItemBuyCostume::TellOfShortage() {
    constexpr int GO_TO_SHOP = 20395;
    int money = m_product->excelData.money_type;
    if (money != _tagITEMID::COSTUME_COIN) return Tell(TooLittleOf(money));
    Ask(this, GetMsg(GO_TO_SHOP, {RowOf<DataItem_Item>(money)->excelData.name}), [this] {
        Close();
        ScreenChoices::m_SelectPackageTabMenu = static_cast<int>(_tagEVENT_TYPE::EVENT_COSTUME_COINS);
        NetworkManager::Open_ShopList(_tagSHOPTYPE::PACKAGE);
    });
}

void ZiVuriPopup_ItemBuyCostume::OnButtonBuy() {
    constexpr int NOT_FOR_SALE = 21804;
    if (!m_costume || CheckSceneWaitKey()) return;
    auto& product = m_product->excelData;
    if (!HasEnoughFor({product.money_type, product.price})) return TellOfShortage();
    if (!CheckMayBuy(product)) return;
    // An event type of 0 binds the costume to no event. With a type of 3, the sale needs an entry
    // for 3 at the moment of the press, since the event may end while the popup is open.
    int event = m_costume->excelData.costume_event_type;
    if (event > 0 && !UserData::lGMEventDatas->GetData(event))
        return UIToastMsg::ShowToolTip(GetMsg(NOT_FOR_SALE));
    NetworkManager::SendPacket_ItemBuy(product.ID, 1);
    // Closes without waiting for the reply; the wardrobe listens for IC_ItemBuy and redraws
    // itself.
    Close();
}
