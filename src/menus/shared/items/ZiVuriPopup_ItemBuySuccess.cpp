#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "menus/shared/MenuScene.h"
#include "net/requests/shop/ShopRequests.h"

/// Says that a purchase has worked, with the text that it is opened with or the usual one.
class ZiVuriPopup_ItemBuySuccess : public MenuScene {
public:
    void OnSet(const Value& data) override {
        MenuScene::OnSet(data);
        m_Text->SetText(Param(data, 0, ResManagerMessage::GetMsg(NetworkManager::PURCHASE_DONE)));
    }

protected:
    Ref<Label> m_Text;
};

COMPONENT(ZiVuriPopup_ItemBuySuccess, MenuScene) FIELDS(m_Text) NEEDS(m_Text);
