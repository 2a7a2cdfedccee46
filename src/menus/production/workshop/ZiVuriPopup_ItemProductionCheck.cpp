/*
 * Shows the materials and the silver that a production would use up, and reports the player's
 * answer through a callback. OnSet fills one container with item cells and then hero cells, drawn
 * from copies of the entries it was given. Both buttons end in Reply, which closes the popup
 * before it hands over 1 or 0.
 */
#include "data/item/ItemID.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/AudioController.h"
#include "framework/elements/UiElements.h"
#include "framework/values/Callback.h"
#include "menus/shared/Cells.h"
#include "menus/shared/HeroDetail.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/Prices.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "menus/shared/items/RewardDetails.h"

/// The last question before something is made: all that it uses up. Opened with List{List of ItemShowData,
/// CallbackValue<int> for 1 (yes) or 0, the price, List of HeroShowData}.
class ZiVuriPopup_ItemProductionCheck : public MenuScene {
public:
    void OnSet(const Value& data) override;

protected:
    void OnOkButton();
    void OnCancelButton() { Reply(0); }

    Ref<Object> slotItemCard, slotHeroCard;  // templates
    Ref<Object> listItemContent;
    Ref<PriceTag> SellMoney;

private:
    void Reply(int check);

    Ptr<CallbackValue<int>> callbackHandler;
};

COMPONENT(ZiVuriPopup_ItemProductionCheck, MenuScene)
FIELDS(slotItemCard, slotHeroCard, listItemContent, SellMoney)
HANDLERS(OnOkButton, OnCancelButton) NEEDS(slotItemCard, slotHeroCard, listItemContent, SellMoney);

static void ShowSpentItem(SlotItemCard& card, const Ptr<ItemShowData>& material) {
    // The click handler is set on a copy, so the entry handed over by the opener keeps its own.
    auto copy = New<ItemShowData>(material);
    bool hasDetails = copy->Is(_tagITEMTYPE::RUNE) || IsRuneGem(*copy);
    if (hasDetails)
        copy->slotClickHandler = [](const Ptr<ItemShowData>& item) { ShowRewardDetail(*item, true); };
    // Runes and rune gems open their details on a tap and go without the tooltip; other items keep
    // it.
    card.SetTooltip(!hasDetails);
    card.SetCardData(copy);
}

static void ShowSpentHero(SlotHeroCard& card, const Ptr<HeroShowData>& material) {
    card.slotClickHandler = ShowHeroOrBookDetail;
    card.SetCardData(New<HeroShowData>(material));
}

void ZiVuriPopup_ItemProductionCheck::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    callbackHandler = Param<Ptr<CallbackValue<int>>>(data, 1);
    SellMoney->Show({_tagITEMID::SILVER, Param(data, 2, 0)});
    Cells::Clear(listItemContent);
    // The counter runs on across both lists: two items and one hero take places 0, 1 and 2, with
    // the hero last.
    int place = 0;
    auto add = [&](const Ref<Object>& cell, const Cells::Fill& fill) {
        Cells::Add(listItemContent, cell, place++, fill, "Item_{0:D2}");
    };
    for (const Value& item : Param<List>(data, 0))
        add(slotItemCard, [&](Object& cell, int) {
            ShowSpentItem(*cell.Get<SlotItemCard>(), item.As<Ptr<ItemShowData>>());
        });
    for (const Value& hero : Param<List>(data, 3))
        add(slotHeroCard, [&](Object& cell, int) {
            ShowSpentHero(*cell.Get<SlotHeroCard>(), hero.As<Ptr<HeroShowData>>());
        });
}

void ZiVuriPopup_ItemProductionCheck::OnOkButton() {
    // Once Reply has taken the handler, a second tap ends here, before the sound plays again.
    if (!callbackHandler || CheckSceneWaitKey()) return;
    AudioController::PlayEffect("RUNE_product_ui_progress_02");
    Reply(1);
}

void ZiVuriPopup_ItemProductionCheck::Reply(int check) {
    // Taking the handler out of the member means one OnSet leads to one answer at most. The local
    // keeps it through Close, and the call comes last, so no member is read after the popup has
    // closed.
    auto callback = std::exchange(callbackHandler, nullptr);
    Close();
    if (callback) callback->call(check);
}
