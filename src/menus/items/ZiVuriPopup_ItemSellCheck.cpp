/*
 * Asks for a yes or no before a sale and hands the answer to the callback it was opened with.
 * OnSet brings both ways of opening into one list and fills the labels and cards from it. The two
 * buttons and the back key all end in Decide, which closes the popup before it answers.
 */
#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/values/Callback.h"
#include "menus/shared/CardList.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "menus/shared/items/RewardDetails.h"

using namespace UtilFunction;

/// Shows what is about to be sold, and asks. Opened with a list of `ItemShowData`; or with such a list, a
/// `CallbackValue<int>` that gets 1 for yes and 0 for no, the price, and a text.
class ZiVuriPopup_ItemSellCheck : public MenuScene {
public:
    void OnSet(const Value& opened) override {
        constexpr int REALLY_SELL_THESE = 20021;
        MenuScene::OnSet(opened);
        bool isBare = opened.Is<List>() && Param<Value>(opened, 0).Is<Ptr<ItemShowData>>();
        // A bare list of items becomes element 0 of a full list, so the callback, price and text
        // below fall back to their defaults.
        Value data = isBare ? Value(List{opened}) : opened;
        callbackHandler = Param<Ptr<CallbackValue<int>>>(data, 1);
        SetUI_TextNumber(SellMoney, Param(data, 2, 0));
        SetUI_Text(noticeText, Param(data, 3, ResManagerMessage::GetMsg(REALLY_SELL_THESE)));
        m_List->Show<SlotItemCard>(Param<List>(data, 0), [](SlotItemCard& card, const Value& entry) {
            auto item = New<ItemShowData>(entry.As<Ptr<ItemShowData>>());
            if (item->Is(_tagITEMTYPE::RUNE) || IsRuneGem(*item))
                item->slotClickHandler = [](auto& tapped) { ShowRewardDetail(*tapped, true); };
            card.SetCardData(item);
        });
    }

    void OnKeyBack() override { OnCancelButton(); }

protected:
    void OnOkButton() {
        // Without a callback a yes does nothing, and the popup stays open until it is cancelled.
        if (callbackHandler) Decide(1);
    }
    void OnCancelButton() { Decide(0); }

    Ref<CardList> m_List;
    Ref<Label> noticeText, SellMoney;

private:
    void Decide(int answer) {
        if (CheckSceneWaitKey()) return;
        Close();
        // The field is emptied before the call, so one opening gives at most one answer.
        if (auto handler = std::exchange(callbackHandler, nullptr)) handler->call(answer);
    }

    Ptr<CallbackValue<int>> callbackHandler;
};

COMPONENT(ZiVuriPopup_ItemSellCheck, MenuScene)
FIELDS(m_List, noticeText, SellMoney) HANDLERS(OnOkButton, OnCancelButton) NEEDS(m_List);
