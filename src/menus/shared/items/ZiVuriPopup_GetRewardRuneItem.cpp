/*
 * Resolves a rune's serial to its entry in the inventory and shows that entry with buttons that
 * fit the way it was opened. Opening settles the entry and the mode; Draw derives the visible
 * buttons from these two, and the sell handler works on the same entry. Without a usable entry
 * nothing is drawn and a routine closes the popup.
 */
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/TutorialGate.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/items/RewardDetails.h"
#include "menus/shared/items/RuneSale.h"
#include "menus/shared/runes/RuneDescription.h"
#include "state/item/InventoryData.h"
#include "state/item/ItemStore.h"
#include "util/stage/StageQueries.h"

using namespace UtilFunction;

/// A rune that the player has just got, to keep or to sell. Opened with its serial; with true after that it
/// is only shown.
class ZiVuriPopup_GetRewardRuneItem : public MenuScene {
public:
    void OnSet(const Value& data) override {
        MenuScene::OnSet(data);
        invenItem = UserData::dInventoryDatas->GetData(Param(data, 0, 0));
        // An entry with nothing left or without base data counts as not found, because Draw reads
        // the price through `itemBaseData` without a test.
        if (invenItem && (invenItem->Amount < 1 || !invenItem->itemBaseData)) invenItem = nullptr;
        m_bInfoPopup = Param(data, 1, false);
        SoundLikeWorkshop(*this, "RUNE_product_ui_result_popup");
        // A CloseAfter still pending from an earlier OnSet would otherwise close the popup under
        // its new rune.
        StopAllRoutines();
        // A missing rune closes it with a delay of 0. One that was found gets a delay of 2, and
        // only if DetailsCloseByThemselves() holds; otherwise the popup waits for the player.
        if (!invenItem || DetailsCloseByThemselves()) StartRoutine(CloseAfter(*this, invenItem ? 2 : 0));
    }

protected:
    void Draw() override {
        constexpr int STAGE_THAT_OPENS_SELLING = 100102, LESSON_THAT_NEEDS_A_RUNE = 50508;
        SetUI_ActiveSelf(m_Rune, static_cast<bool>(invenItem));
        if (!invenItem) return;
        m_Rune->Show(invenItem->sRuneData);
        SetUI_ActiveSelf(uiCloseButton, m_bInfoPopup);
        SetUI_ActiveSelf(uiGetButton, !m_bInfoPopup);
        SetUI_ActiveSelf(uiSellButton, !m_bInfoPopup && IsStageCleared(STAGE_THAT_OPENS_SELLING) &&
                                           TutorialGate::IsTutorialComplete(LESSON_THAT_NEEDS_A_RUNE));
        SetUI_TextNumber(uiItemRefundPrice, invenItem->itemBaseData->excelData.refundPrice);
    }

    void OnButton_Sell() {
        // Close is handed over as a callback instead of being called here, so the popup is still
        // open when SellRune receives it as `this`.
        if (invenItem && !CheckSceneWaitKey()) SellRune(this, invenItem, [this] { Close(); });
    }

    Ref<RuneDescription> m_Rune;
    Ref<Object> uiSellButton, uiGetButton, uiCloseButton;
    Ref<Label> uiItemRefundPrice;

private:
    Ptr<InventoryData> invenItem;
    bool m_bInfoPopup = false;
};

COMPONENT(ZiVuriPopup_GetRewardRuneItem, MenuScene)
FIELDS(m_Rune, uiSellButton, uiGetButton, uiCloseButton, uiItemRefundPrice)
HANDLERS(OnButton_Sell) NEEDS(m_Rune);
