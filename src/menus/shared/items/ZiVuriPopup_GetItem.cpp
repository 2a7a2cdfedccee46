/*
 * Shows one reward in detail, together with what the player holds of it. OnSet takes the stack out
 * of the data and resolves its base data, and Draw fills both panels from it, so OnSet has to come
 * first.
 */
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/cells/ItemInfoPanel.h"
#include "menus/shared/items/ItemHoldings.h"
#include "menus/shared/items/RewardDetails.h"
#include "state/item/RewardShowData.h"

/// All about one reward that is no rune. Opened with a `RewardShowData`.
class ZiVuriPopup_GetItem : public MenuScene {
public:
    void OnSet(const Value& data) override {
        MenuScene::OnSet(data);
        m_item = Param(data, 0, New<RewardShowData>())->sInventoryData;
        m_item->FindBaseData();
        SoundLikeWorkshop(*this, "RUNE_product_ui_result_popup");
        // Ends the timer of an earlier opening, so that the new reward gets its full 2 seconds.
        StopAllRoutines();
        if (DetailsCloseByThemselves()) StartRoutine(CloseAfter(*this, 2));
    }

protected:
    void Draw() override {
        // An item that is not in the tables leaves both panels as they were.
        if (!m_item->itemBaseData) return;
        m_Info->SetData(m_item->ItemID, m_item->Amount);
        m_Holdings->Show(*m_item);
    }

    Ref<ItemInfoPanel> m_Info;
    Ref<ItemHoldings> m_Holdings;

private:
    Ptr<InventoryData> m_item;
};

COMPONENT(ZiVuriPopup_GetItem, MenuScene) FIELDS(m_Info, m_Holdings) NEEDS(m_Info, m_Holdings);
