#include "engine/objects/ComponentClass.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/Card.h"
#include "menus/shared/items/InvenItemList.h"

/// The player's pieces of heroes; a tap offers to put them together. The kit's `HeroPiecePanel`.
class ZiVuri_Screen_Gacha_HeroPiece : public Card {
public:
    void OnEnable() override {
        Listen(UtilEventManager::checkInvenUpdate, &ZiVuri_Screen_Gacha_HeroPiece::OnInventoryChanged);
        MarkDue();
    }

protected:
    void Draw() override {
        invenItemList->callbackClickHandler = [](auto& pieces) {
            SSSceneManager::PopUp("ZiVuriPopup_ItemCraft", pieces);
        };
        invenItemList->MakeInvenList();
    }
    void StatusSell(bool isOn) { invenItemList->IsMultiCheck = isOn; }

    Ref<InvenItemList> invenItemList;

private:
    void OnInventoryChanged(int, const List&) { MarkDue(); }
};

COMPONENT(ZiVuri_Screen_Gacha_HeroPiece, Card)
FIELDS(invenItemList) HANDLERS(StatusSell) NEEDS(invenItemList);
