#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "net/requests/shop/ShopRequests.h"

/// Says that a purchase has worked, with the text that it is opened with or the usual one. After the text, a
/// list may have what was bought, as an `InventoryData`.
class ZiVuriPopup_ItemBuySuccess : public MenuScene {
public:
    void OnSet(const Value& data) override {
        MenuScene::OnSet(data);
        m_Text->SetText(Param(data, 0, ResManagerMessage::GetMsg(NetworkManager::PURCHASE_DONE)));
        auto bought = Param<Ptr<InventoryData>>(data, 1);
        UtilFunction::SetUI_ActiveSelf(m_ItemCard, static_cast<bool>(bought));
        UtilFunction::SetUI_ActiveSelf(m_Chest, !bought);
        if (!bought) return;
        auto card = New<ItemShowData>(bought);
        card->isNewItem = false;
        m_ItemCard->SetCardData(card);
    }

protected:
    Ref<Label> m_Text;
    Ref<SlotItemCard> m_ItemCard;
    Ref<Object> m_Chest;
};

COMPONENT(ZiVuriPopup_ItemBuySuccess, MenuScene)
FIELDS(m_Text, m_ItemCard, m_Chest) NEEDS(m_Text, m_ItemCard);
